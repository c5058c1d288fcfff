import type { Choice } from '@/Forms/defineForm';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import { rollsLeft } from '@/Utilities/rollQuantities';
import type { Origin } from './incomingLineFields';

/** A plan that is finished, or a line of an order. */
export type Goods = Origin & {
  id: string;
  /** The vat of goods that lie at a factory. */
  rawNum?: string | null;
  order?: { id: string } | null;
  orderItem?: { id?: string; aliasName?: string | null } | null;
  factory?: { id: string; name?: string } | null;
  /** What may still leave the plan. */
  remainQuantity?: Numeric;
  remainBatchCount?: Numeric;
  batchCount?: Numeric;
  shippedBatchCount?: Numeric;
  quantityUnitLabel?: { name: string; zh_CN?: string | null } | null;
  completedProcedures?: readonly { status: string; producedQuantity: number; producedBatchCount: number }[];
  productVariant: Origin['productVariant'] & {
    id: string;
    name: string;
    variantCode?: string | null;
    availableImages?: readonly { url: string }[];
    color?: { id: string; code?: string | null } | null;
  };
};

/** What the opener tells as `data`. */
export type Incoming = {
  /** The order; of several plans it is none that they share. */
  id?: string;
  orderItemId?: string;
  /** "arrived": the goods are there. */
  status?: string;
  flowType?: string | null;
  factory?: { id: string; name: string } | null;
  product?: Goods | null;
  products?: readonly Goods[];
  items?: readonly Goods[];
  split?: boolean;
  fromProduction?: boolean;
  totalProducedQuantity?: Numeric;
  batchCount?: Numeric;
  /** What earlier receptions took in. */
  totalReceivedQuantity?: Numeric;
  totalReceivedBatchCount?: Numeric;
  defaultUnit?: Choice;
  colorTag?: Choice | null;
  orderCurrency?: Choice | null;
  orderexchangeRate?: Numeric;
  /** Marks plans as finished: those of which something has left. */
  callback?: (taken: readonly string[]) => unknown;
  /** Ends the selection of which they are: what is booked can't be booked again. */
  booked?: () => unknown;
};

/** Goods of a plan are dyed under its number. */
export const vatOf = ({ sn, rawNum }: Goods) => sn ?? rawNum;

/** What a line starts with, and its card shows until it is complete. */
export type Proposed = { quantity?: Numeric; batchCount?: Numeric };

export const isFromPlans = ({ product, products }: Incoming) => !!(product || products);

/** Made by the company itself, and not by an outside factory. */
export const isOwn = ({ flowType }: Incoming) => flowType === 'self' || flowType === 'self_repair';

export const goodsIn = ({ product, products, items }: Incoming): readonly Goods[] =>
  product ? [product] : (products ?? items ?? []);

export function titleOf(data: Incoming) {
  if (isFromPlans(data)) return isOwn(data) ? '生产计划生产入仓' : '生产计划工厂出厂';
  return data.status === 'arrived' ? '订单产品仓库入仓' : '订单产品工厂出厂';
}

/** The factories that have made the goods. */
export const factoriesOf = (data: Incoming) => [
  ...new Map(
    goodsIn(data).flatMap(({ factory }) => (factory ? [[factory.id, factory] as const] : [])),
  ).values(),
];

/** Goods of several factories come in apart, each from its own: one is asked for only where the goods name none. */
export const asksForFactory = (data: Incoming) =>
  !isOwn(data) && (factoriesOf(data).length < 2 || goodsIn(data).some(({ factory }) => !factory));

/** From where the goods come; a chosen factory counts where they name none, or all the same one. */
export const factoryOf = (goods: Goods, data: Incoming, chosen: string | undefined) =>
  factoriesOf(data).length < 2 ? (chosen ?? goods.factory?.id) : (goods.factory?.id ?? chosen);

/** What hasn't left a plan yet; else what its last finished step has made, and no reception has taken in. */
export function stillToCome(goods: Goods, data: Incoming): Proposed {
  if (goods.remainQuantity != null) {
    const { remainBatchCount = rollsLeft(goods) } = goods;
    return { quantity: goods.remainQuantity, batchCount: remainBatchCount };
  }
  const last = goods.completedProcedures?.findLast(({ status }) => status === 'completed');
  const rest = (produced: number | undefined, received: Numeric, otherwise: Numeric) =>
    produced === undefined ? otherwise : Math.max(floatNumberToFixed(produced - Number(received ?? 0)), 0);
  return {
    quantity: rest(last?.producedQuantity, data.totalReceivedQuantity, data.totalProducedQuantity),
    batchCount: rest(last?.producedBatchCount, data.totalReceivedBatchCount, data.batchCount),
  };
}
