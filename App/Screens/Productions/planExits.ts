import type { ProductionFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { isOwnMake } from '@/Utilities/productionSteps';

type Leaving = {
  plan: ProductionFragment;
  /** The company counts what was inspected. */
  countsInspected: boolean;
  /** Called once all of the goods are out. */
  onAllOut: () => unknown;
};

const optionOf = (label: (Label & { name: string }) | null | undefined) =>
  label ? { value: label.name, label: typeToLabel(label) } : undefined;

/** What may still leave a plan: where the company counts what was inspected, as much of that as hasn't left. */
function goodsLeft(plan: ProductionFragment, countsInspected: boolean) {
  const inspected = countsInspected ? plan.qualityControlTask : undefined;
  const rest = (all: number, gone: number) => Math.max(0, floatNumberToFixed(all - gone));
  const quantity = inspected ? rest(inspected.completedQuantity, plan.shippedQuantity) : plan.remainQuantity;
  const batchCount = inspected
    ? rest(inspected.completedBatchCount, plan.shippedBatchCount)
    : plan.remainBatchCount;
  return {
    ...plan,
    productVariant: plan.productVariant!,
    quantity,
    batchCount,
    remainQuantity: quantity,
    remainBatchCount: batchCount,
    price: plan.orderItem?.price,
  };
}

/** Where the goods of a plan can go: each opens the form that sends them there. */
export function planExits({ plan, countsInspected, onAllOut }: Leaving) {
  const { status, order, factory } = plan;
  // A part is made of the cloth of its plan.
  const { rawNums } = plan.scheduledFrom ?? plan;
  const product = goodsLeft(plan, countsInspected);
  const orderId = order?.id ?? plan.outputOrderItem?.order?.id;
  const going = {
    fromProduction: true,
    id: orderId,
    orderItemId: plan.orderItem?.id,
    callback: onAllOut,
  };
  return {
    toWarehouse: () =>
      navigate('CreateIncomingOrder', {
        note: order?.warehouseAttentions.map(({ name }) => name).join('；'),
        data: {
          ...going,
          ...(isOwnMake(plan) && { status: 'arrived' }),
          multiUnit: true,
          defaultUnit: optionOf(plan.orderItem?.quantityUnitLabel ?? plan.quantityUnitLabel),
          colorTag: optionOf(plan.colorTagLabel),
          flowType: plan.flowType,
          factory,
          product,
        },
      }),
    /** Whoever sends the goods away also chooses where they go. */
    toWhereverTheyGo: () =>
      navigate('CreateReceptionOrFactoryStockFromProduction', {
        data: { product: [product], status, factory, id: orderId, orderItemId: plan.orderItem?.id, rawNums },
      }),
    toCustomer: () =>
      navigate('CreateOutStorageOrder', { title: '生产计划发往客户', data: { ...going, product } }),
    toFactory: () => navigate('CreateProductionRawClothsShipment', { data: { ...going, items: [product] } }),
  };
}
