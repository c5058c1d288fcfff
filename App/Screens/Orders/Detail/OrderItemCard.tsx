/*
 * Shows one order line as a goods card, with its figures and the buttons that act on it. The
 * record of values holds what is shown, with price and cost subject to sight; the record of
 * actions holds the buttons and is empty when withoutAction is set. Two builders turn the line and
 * its order into what the edit form and the production plan start with.
 */
import { GoodsLineCard, stillMissing } from '@/Components/Display/GoodsLineCard';
import type { OrderFragment, OrderItemFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { unitOption } from '@/Forms/recordOptions';
import { useVoid } from '@/Forms/records/useVoid';
import { mayReplacePlan } from '@/Screens/Productions/mayReplacePlan';
import { restToPlan } from '@/Screens/Productions/restToPlan';
import { navigate, opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { floatToPercent } from '@/Utilities/numbers';
import { getTextWithMark } from '@/Utilities/texts';
import { lineToEdit } from '../Edit/lineToEdit';
import { deleteOrderItem } from '../orderItemQueries';
import { isOfSamples } from '../orderLookupQueries';
import type { OrderPart } from './orderRecordLists';

type Props = OrderPart & { item: OrderItemFragment };

/** What the form that changes the line starts with. */
const itemToEdit = (item: OrderItemFragment, { orderType }: OrderFragment) => ({
  formType: 'Order',
  orderType: orderType && { value: orderType.id },
  data: lineToEdit(item),
});

/** What the plan to produce the line starts with. */
const itemToProduce = (item: OrderItemFragment, order: OrderFragment) => ({
  data: [
    {
      ...item,
      ...restToPlan(item),
      unit: unitOption(item.quantityUnitLabel),
      ratedLossRate: floatToPercent(item.productVariant.rawCloth?.lossRate) ?? 0,
      productionPreset: item.productVariant.productionPresets[0],
      orderItemId: item.id,
    },
  ],
  returns: true,
  batchCategory: isOfSamples(order) ? 'samples' : 'goods',
  dueAt: order.dueAt,
  factoryAttention: order.factoryAttentions,
  colorTagLabel: order.colorTagLabel,
  autoFillOptionalInputs: true,
  optionalInputs: order.optionalInputs,
});

/** One line of an order, and what can be done with it. */
export const OrderItemCard = withData([deleteOrderItem, props<Props>()], function OrderItemCard(card) {
  const { order, item, sight, withoutAction } = card;
  const { productVariant: variant } = item;
  // The question names the product, so that the user can tell which of several lines is about to
  // go. The hook only prepares this; voids(item.id) below makes the handler for the button.
  const { voids } = useVoid({
    question: { title: '确认', message: `确认删除货号为 ${variant.name} 的订单子项吗？` },
    by: card.deleteOrderItem,
    success: '作废成功',
    blocked: { destroyingType: 'OrderItem' },
  });

  // A price of null or undefined shows stillMissing, but a price of 0 is a real one and goes
  // through figure. Cost differs: 0 counts as none and gives false. Without showPrice the value is
  // false even if the price is missing, so the marker isn't shown to those who may not see prices.
  const values = {
    数量: figure(item, 'quantity'),
    匹数: item.batchCount && `${item.batchCount} 匹`,
    已发: figure(item, 'shippedQuantity'),
    溢短装: item.moreOrLess && getTextWithMark(item.moreOrLess, item.moreOrLessMark, '%'),
    单价: sight.showPrice && (item.price == null ? stillMissing : figure(item, 'price')),
    成本: sight.showCost && !!item.cost && figure(item, 'cost'),
    门幅: item.width && figure(item, 'width'),
    克重: item.gramWeight && figure(item, 'gramWeight'),
    客户款号: item.aliasName,
    坯布: variant.rawCloth?.name,
    备注: item.note,
  };
  // For a plan, mayReplacePlan is asked first, and a refusal ends there without opening the form.
  // The spreads in itemToProduce depend on their order: what restToPlan returns replaces fields of
  // the same name from the line, and the fields named after it replace both.
  const actions = withoutAction
    ? {}
    : {
        // What a product is made of holds for every order and roll of it: it is open only until that is settled.
        ...(variant.draft && {
          编辑产品: opens('UpdateProductVariantForm', { data: variant }),
        }),
        修改: opens('UpdateOrderItem', () => itemToEdit(item, order)),
        排产: sends('createProduction', async () => {
          // The new plan takes the place of one that was left unfinished.
          if (await mayReplacePlan(item.id)) navigate('CreateProduction', itemToProduce(item, order));
        }),
        // Only the id goes along here, whereas the edit form and the plan are handed values built
        // from the line.
        码单: () => navigate('ItemYardDocument', { data: { id: item.id } }),
        作废: voids(item.id),
      };

  // The fallback to an empty string keeps a variant without a code from showing the word null in
  // its badge.
  return (
    <GoodsLineCard
      name={variant.name}
      title={variant.title}
      badges={[[`${typeToLabel(variant.variantTypeLabel)} ${variant.variantCode ?? ''}`, 'grey']]}
      images={variant.availableImages}
      values={values}
      customValues={item.customValues}
      small={actions}
    />
  );
});
