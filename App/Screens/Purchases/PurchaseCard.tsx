/*
 * Draws one purchase as a card that unfolds into its lines and opens the purchase when pressed.
 * The facts come straight from the fragment; `showPrice` governs the total on the card as well as
 * the prices on the lines, so both must keep heeding it. `route` takes part in naming the goods
 * and travels on to the detail screen.
 */
import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { PurchaseCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { namesOf } from '@/Utilities/texts';
import { nameOfGoods } from './boughtGoods';

type Props = Selection<PurchaseCardFragment> & {
  data: PurchaseCardFragment;
  showPrice: boolean;
  /** The list that shows it, for the names of materials; see `fromPurchaseList`. */
  route?: string;
  /** What the goods are called where all are of one kind. */
  variantCategoryLabel?: string;
  /** Takes the place of opening the purchase. */
  onTouch?: () => void;
};

/** A purchase among others: from whom, what and how much, and what it costs. */
export function PurchaseCard({ data, showPrice, route, onTouch, ...props }: Props) {
  // Whatever is left after the label is taken out belongs to the selection and goes to
  // `RecordCard` untouched.
  const { variantCategoryLabel: goods = '产品', ...selection } = props;
  const { id, items, variantCategory, expectedArrivedAt, rawClothsShipmentBatchCount: rolls } = data;
  // A purchase without items has no first one to name, hence the guard.
  const first = items[0] && nameOfGoods(items[0].productVariant, route);
  // Without a creator the text would begin with a space, which `trim` removes.
  const made = `${data.creator?.name ?? ''} ${formatDate(data.createdAt, 'YYYY-MM-DD HH:mm')}`.trim();
  // The route is put into the data because the detail screen is given it there. The purchase's own
  // id serves as `payeeId`.
  const open = () =>
    navigate('RawClothReceptionPurchaseDetail', {
      data: { ...data, route },
      variantCategory,
      payeeId: id,
    });
  // Three items show the first name followed by 等, a single item just its name. The roll count
  // sits inside the shipment row, so it needs a shipment count other than zero to appear.
  return (
    <RecordCard
      {...selection}
      record={data}
      title={data.shipperName}
      badges={[
        [typeToLabel(data.statusLabel), 'blue'],
        [typeToLabel(data.shipperTypeLabel), 'grey'],
      ]}
      rows={[
        ['采购单号', data.number],
        [goods, [first, items.length > 1 && '等'].filter(Boolean).join(' ')],
        [['采购人', namesOf(data.buyers) || '暂无'], showPrice && ['合计', figure(data, 'amount')]],
        expectedArrivedAt && ['交付日期', formatDate(expectedArrivedAt)],
        data.rawClothsShipmentsCount && [
          ['发厂次数', `${data.rawClothsShipmentsCount} 次`],
          rolls && ['发厂匹数', `${rolls} 匹`],
        ],
        data.rawClothsShipmentQuantities && ['发厂数量', data.rawClothsShipmentQuantities],
        ['总数量', data.totalPurchasedQuantity],
      ]}
      images={data.skuImages}
      unfolds={{
        count: items.length,
        // The lines are built when `draw` is called, not with each drawing of the card.
        draw: () =>
          items.map(({ productVariant: variant, ...item }, index) => (
            <RecordLine
              key={item.id}
              index={index}
              title={nameOfGoods(variant, route)}
              rows={[
                variant.title && ['品名', variant.title],
                ['数量', figure(item, 'purchasedQuantity')],
                showPrice && ['单价', figure(item, 'price')],
                showPrice && ['总计', figure(item, 'payedAmount')],
              ]}
              images={variant.availableImages}
            />
          )),
      }}
      foot={made}
      onPress={onTouch ?? open}
    />
  );
}
