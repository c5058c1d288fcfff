/*
 * Draws one reception as a card with badges, facts, pictures and its lines folded away beneath.
 * What it shows follows from the status of the reception and from switches for the place where the
 * card stands, such as a list of costs or the page of a factory. A press leads to the reception or
 * to its refund, unless the record brings its own handler or stands among costs.
 */
import { Badges } from '@/Components/Display/Badges';
import { ColorDot } from '@/Components/Display/ColorDot';
import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import { TextButton } from '@/Components/TextButton';
import type { ReceptionCardFragment } from '@/Data/generated/graphql';
import { useSeesCustomers } from '@/Data/sight';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { openReception } from './openReception';
import { receptionAmounts } from './receptionAmounts';

/**
 * These switches travel with the record and not as props of the card. The type here says where the
 * card stands and has nothing to do with receptionTypeLabel.
 */
type Reception = ReceptionCardFragment & {
  /** Takes the place of the way to the reception. */
  onTouch?: () => void;
  /** Among costs it is neither opened nor says how far it is. */
  isCosts?: boolean;
  /** Among the records of a factory, which needn't be named. */
  type?: 'factory';
};

type Props = Selection<Reception> & {
  data: Reception;
  /** Each of its lines leads to the quality report on its rolls. */
  isShowOrderItemDocumentBtn?: boolean;
  /** On the page of an order that is followed without its customer. */
  hideCustomer?: boolean;
};

/**
 * Both conditions have to hold for the refund to open. A refund on a reception of another type
 * still leads to the reception.
 */
function open(data: Reception) {
  const { refund, receptionTypeLabel: type } = data;
  // One that was made by hand may have that type, too, and no refund.
  if (refund && type.name === 'created_by_refund') navigate('RefundDetail', { id: refund.id });
  else openReception(data);
}

/**
 * Once completed, a reception has one row with its final totals; before that it has two, for good
 * and for defective goods. A total of 120 米 with 5 rolls reads 120 米 / 5匹; with no rolls, or 0,
 * the part after the quantity is left out.
 */
function amounts(data: Reception): [label: string, amount: string][] {
  if (data.status === 'completed') {
    const rolls = data.totalBatchCount ? ` / ${data.totalBatchCount}匹` : '';
    return [['实际入仓详情', (data.totalLabelQuantities ?? '') + rolls]];
  }
  // Any status that gets here other than delivering is worded as received. On the way, 3 good
  // rolls stand under 发货正品详情, later under 签收正品详情.
  const prefix = data.status === 'delivering' ? '发货' : '签收';
  const { rolls, quantity, defectiveRolls, defectiveQuantity } = receptionAmounts(data);
  return [
    [`${prefix}正品详情`, `${rolls} 匹 ${quantity}`],
    [`${prefix}次品详情`, `${defectiveRolls} 匹 ${defectiveQuantity}`],
  ];
}

/** Goods that come into a warehouse: from whom, for which order, and how much of them. */
export function ReceptionCard({ data, isShowOrderItemDocumentBtn, hideCustomer, ...selection }: Props) {
  // The hook stands first on purpose: behind hideCustomer it would be skipped in some renders, and
  // React needs the same hooks in each of them.
  const seesCustomers = useSeesCustomers() && !hideCustomer;
  const { items, images, order, factory, isCosts, onTouch } = data;
  // Goods under way have not arrived yet, so the time of creation stands in for the arrival.
  const time = data.status === 'delivering' ? data.createdAt : data.arrivedAt;
  // Pictures of the reception itself come first, and those of the product are used only if there
  // are none. For a press, isCosts outweighs onTouch, and onTouch outweighs the usual way.
  return (
    <RecordCard
      {...selection}
      record={data}
      title={
        <Badges
          badges={[
            !isCosts && [typeToLabel(data.statusLabel), 'blue'],
            !isCosts && [typeToLabel(data.receptionTypeLabel), 'orange'],
            [data.creator?.name],
            [formatDate(time, 'YYYY-MM-DD | HH:mm')],
          ]}
        >
          <ColorDot color={data.colorTag} />
        </Badges>
      }
      rows={[
        seesCustomers && data.customerName && ['客户名', data.customerName],
        order && ['订单号', order.orderNumber],
        order?.orderType && ['订单类型', order.orderType.name],
        factory && data.type !== 'factory' && ['工厂', factory.name],
        data.supplier && ['供应商', data.supplier.name],
        ['入仓单号', data.number],
        ...amounts(data),
        data.handledAt && ['流转时间', formatDate(data.handledAt)],
      ]}
      images={images.length ? images : data.productVariant?.availableImages}
      unfolds={{
        count: items.length,
        // Handed over as a function, so the lines cost nothing until it is called, while the count
        // is known at once.
        draw: () =>
          items.map(({ productVariant: variant, ...item }, index) => {
            // Materials such as dyes keep name and color in their material record, other goods on
            // the variant, whose code then stands for the color.
            const isMaterial = variant.variantCategoryLabel?.name === 'material';
            return (
              <RecordLine
                key={item.id}
                index={index}
                title={isMaterial ? variant.material?.name : variant.name}
                rows={[
                  ['品名', variant.title],
                  ['颜色', isMaterial ? variant.material?.color : variant.variantCode],
                  item.factoryPatternColor && ['工厂花号', item.factoryPatternColor.code],
                  variant.rawCloth && ['坯布', variant.rawCloth.name],
                  item.dyeVatNumber && ['缸号', item.dyeVatNumber],
                  item.aliasName && ['款号', item.aliasName],
                ]}
                images={item.images.length ? item.images : variant.availableImages}
                side={
                  isShowOrderItemDocumentBtn && (
                    <TextButton
                      title="质检报告"
                      fontSize={13}
                      onPress={() =>
                        navigate('OrderItemBatchClothDocument', {
                          itemId: item.id,
                          itemType: 'ReceptionItem',
                        })
                      }
                    />
                  )
                }
              />
            );
          }),
      }}
      onPress={isCosts ? undefined : (onTouch ?? (() => open(data)))}
    />
  );
}
