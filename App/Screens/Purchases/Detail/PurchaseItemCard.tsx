/*
 * Shows one line of a purchase as a card with its quantities, and prepares the two forms that
 * change it. The item is passed through the helpers for figures and prices to fill the card, while
 * billedLine supplies the price by which it is settled. Permissions arrive as props: showsPrice
 * governs what can be read, mayUpdate which buttons exist.
 */
import { GoodsLineCard } from '@/Components/Display/GoodsLineCard';
import type { RawClothsReceptionFragment } from '@/Data/generated/graphql';
import { navigate, opens } from '@/Store/navigation';
import { figure, linePrice, priceFor, unitFor } from '@/Utilities/figure';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { getQuantityTextWithMark, getTextWithMark } from '@/Utilities/texts';
import { billedLine } from '../billedLine';
import { nameOfGoods, numberLabel } from '../boughtGoods';

type Purchase = RawClothsReceptionFragment;

type Props = {
  item: Purchase['items'][number];
  purchase: Purchase;
  /** See `fromPurchaseList`. */
  route?: string;
  showsPrice: boolean;
  /** Prices can be corrected at any time, the rest until the goods are confirmed. */
  mayUpdate: boolean;
};

/** A line of a purchase: what was bought, and where it went so far. */
export function PurchaseItemCard({ item, purchase, route, showsPrice, mayUpdate }: Props) {
  const { productVariant: variant, moreOrLess, moreOrLessMark } = item;
  const { currencyUnitLabel, status } = purchase;
  // Five per cent on 300 metres with the mark 'all' gives ±5% and ±15 米, joined below as "±5%：±15
  // 米". Null or 0 skips both texts, so the join is guarded as well.
  const allowance = moreOrLess && [
    getTextWithMark(floatNumberToFixed(moreOrLess), moreOrLessMark, '%'),
    getQuantityTextWithMark(moreOrLess, moreOrLessMark, unitFor(item, 'quantity'), item.purchasedQuantity),
  ];

  const billed = billedLine(item);
  // Settlement can follow another price than the purchase: an item bought at 6.5 with a financial
  // price of 6.2 is billed at 6.2, so the two differ here.
  const isAgreed = billed.price !== item.price;
  // The notice hangs on showsPrice too, as it spells out the billed price and would otherwise tell
  // it to someone from whom the card hides it.
  const correctPrice = opens(
    'UpdateShipmentItemPrice',
    {
      // Whoever doesn't see the price names a new one.
      data: { ...item, price: showsPrice ? item.price : null, currencyUnitLabel },
      type: 'rawClothsReception',
      purchaseId: purchase.id,
      isUpdatePrice: true,
      notice:
        showsPrice && isAgreed
          ? `应付已按 ${linePrice(billed)} 结算，不随采购单价变动，请到应付款修改`
          : undefined,
    },
    // Buyers have no part in shipments, whose prices the same form corrects.
    { change: 'updateRawClothsReceptionItemPrice' },
  );
  // Takes the item unaltered, price included, unlike the form above. The currency comes from the
  // purchase.
  const edit = opens('CreateRawClothsReceptionPurchaseProduct', {
    editData: item,
    purchaseId: purchase.id,
    variantCategory: variant.variantCategory,
    currencyUnit: unitFor(purchase, 'amount'),
  });
  // Pictures fall back to the variant's full set when none is available. A condition that fails
  // spreads false, which adds no key, so the button is absent rather than disabled; once the
  // status is 'arrived' only the price button can remain.
  return (
    <GoodsLineCard
      name={nameOfGoods(variant, route)}
      title={variant.title}
      badges={[]}
      images={variant.availableImages.length ? variant.availableImages : variant.images}
      values={{
        坯布: variant.rawCloth?.name,
        采购单价: priceFor(showsPrice, item),
        [numberLabel(variant.variantCategory)]: item.rawNum,
        纺织厂编号: item.factoryNumber,
        采购数量: figure(item, 'purchasedQuantity'),
        采购匹数: item.purchasedBatchCount && `${item.purchasedBatchCount} 匹`,
        溢短装: allowance && allowance.join('：'),
        发厂数量: figure(item, 'shippedQuantity'),
        入库数量: figure(item, 'stockQuantity'),
        待流转数量: figure(item, 'untransferredQuantity'),
      }}
      small={{
        ...(mayUpdate && { 修改单价: correctPrice }),
        ...(mayUpdate && status !== 'arrived' && { 编辑产品: edit }),
      }}
      onPress={() =>
        navigate('RawClothDetail', { data: { id: variant.id, rawClothId: variant.rawCloth?.id } })
      }
    />
  );
}
