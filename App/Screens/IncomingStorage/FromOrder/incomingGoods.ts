import type { Choice } from '@/Forms/defineForm';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import type { IncomingLine, Origin } from './incomingLineFields';

/** A plan that is finished, or a line of an order. */
export type Goods = Origin & {
  id: string;
  order?: { id: string } | null;
  orderItem?: { id?: string; aliasName?: string | null } | null;
  factory?: { id: string; name?: string } | null;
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
  refetch?: () => unknown;
  /** Marks the plans as finished. */
  callback?: () => unknown;
};

/** A line as its own screen has completed it. */
export type CompletedLine = Partial<IncomingLine> & { id: string };

export const isFromPlans = ({ product, products }: Incoming) => !!(product || products);

/** Made by the company itself, and not by an outside factory. */
export const isOwn = ({ flowType }: Incoming) => flowType === 'self' || flowType === 'self_repair';

export const goodsIn = ({ product, products, items }: Incoming): readonly Goods[] =>
  product ? [product] : (products ?? items ?? []);

export function titleOf(data: Incoming) {
  if (isFromPlans(data)) return isOwn(data) ? '生产计划生产入仓' : '生产计划工厂出厂';
  return data.status === 'arrived' ? '订单产品仓库入仓' : '订单产品工厂出厂';
}

/** What the last finished step of a plan has made, and no reception has taken in yet. */
export function stillToCome({ completedProcedures = [] }: Goods, data: Incoming) {
  const last = completedProcedures.findLast(({ status }) => status === 'completed');
  const rest = (produced: number | undefined, received: Numeric) =>
    produced === undefined ? null : Math.max(floatNumberToFixed(produced - Number(received ?? 0)), 0);
  return {
    inputQuantity: rest(last?.producedQuantity, data.totalReceivedQuantity),
    inputBatchCount: rest(last?.producedBatchCount, data.totalReceivedBatchCount),
  };
}
