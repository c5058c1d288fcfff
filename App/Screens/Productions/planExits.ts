import type { ProductionFragment } from '@/Data/generated/graphql';
import { opens } from '@/Store/navigation';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { isFinished, isOwnMake } from '@/Utilities/productionSteps';
import { rollsLeft } from '@/Utilities/rollQuantities';
import { leftOf } from './usePlansNow';

type Leaving = {
  plan: ProductionFragment;
  /** The company counts what was inspected. */
  countsInspected: boolean;
  /** Called once all goods are out of the plan, or of the cards with these ids. */
  onAllOut: (taken: readonly string[]) => unknown;
};

const optionOf = (label: (Label & { name: string }) | null | undefined) =>
  label ? { value: label.name, label: typeToLabel(label) } : undefined;

/** What is booked from the page of a plan: the plan itself, or its open cards once all of it is on cards. */
export function openParts(plan: ProductionFragment) {
  const cards = plan.subordinates.filter((card) => !isFinished(card));
  const left = leftOf(plan, 'shippedQuantity');
  return cards.length && left !== undefined && left <= 0 ? cards : [plan];
}

/** What may still leave: where the company counts what was inspected, as much of that as hasn't left. */
function goodsLeft(plan: ProductionFragment, countsInspected: boolean) {
  const inspected = countsInspected ? plan.qualityControlTask : undefined;
  const rest = (all: number, gone: number) => Math.max(0, floatNumberToFixed(all - gone));
  const rolls = Math.max(0, leftOf(plan, 'shippedBatchCount') ?? 0);
  const parts = openParts(plan).map((part) => {
    const isCounted = part === plan && inspected;
    const quantity = isCounted
      ? rest(inspected.completedQuantity, part.shippedQuantity)
      : part.remainQuantity;
    const batchCount = isCounted
      ? rest(inspected.completedBatchCount, part.shippedBatchCount)
      : part === plan
        ? rolls
        : rollsLeft(part);
    return {
      ...part,
      // Whom the goods are for is known of the plan alone.
      order: plan.order,
      orderItem: plan.orderItem,
      productVariant: part.productVariant!,
      quantity,
      batchCount,
      remainQuantity: quantity,
      remainBatchCount: batchCount,
      price: plan.orderItem?.price,
    };
  });
  // Of what is out, mostly nothing more comes.
  return parts.toSorted((one, other) => Number(other.quantity > 0) - Number(one.quantity > 0));
}

/** Where the goods of a plan can go: each opens the form that sends them there. */
export function planExits({ plan, countsInspected, onAllOut }: Leaving) {
  const { status, order, factory } = plan;
  // A part is made of the cloth of its plan.
  const { rawNums } = plan.scheduledFrom ?? plan;
  const products = goodsLeft(plan, countsInspected);
  const [product, another] = products;
  const orderId = order?.id ?? plan.outputOrderItem?.order?.id;
  const going = {
    ...(another ? { products } : { product }),
    fromProduction: true,
    id: orderId,
    orderItemId: plan.orderItem?.id,
    callback: onAllOut,
  };
  return {
    toWarehouse: opens('CreateIncomingOrder', () => ({
      note: order?.warehouseAttentions.map(({ name }) => name).join('；'),
      data: {
        ...going,
        ...(isOwnMake(plan) && { status: 'arrived' }),
        multiUnit: true,
        defaultUnit: optionOf(plan.orderItem?.quantityUnitLabel ?? plan.quantityUnitLabel),
        colorTag: optionOf(plan.colorTagLabel),
        flowType: plan.flowType,
        factory,
      },
    })),
    /** Whoever sends the goods away also chooses where they go. */
    toWhereverTheyGo: opens('CreateReceptionOrFactoryStockFromProduction', {
      data: { product: products, status, factory, id: orderId, orderItemId: plan.orderItem?.id, rawNums },
    }),
    toCustomer: opens('CreateOutStorageOrder', { title: '生产计划发往客户', data: going }),
    toFactory: opens('CreateProductionRawClothsShipment', { data: { ...going, items: products } }),
  };
}
