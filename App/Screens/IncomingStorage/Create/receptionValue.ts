import type { Choice } from '@/Forms/defineForm';
import type { LineValues, ProductLine } from '@/Forms/productLine/ProductLine';
import { flowDraft, type Taken } from '@/Forms/wizard/flowDraft';
import type { LineValues as RollValues } from '../lineFields';

/** The base information of a reception that is being made, as `receptionValue` of its draft holds it. */
export type ReceptionValue = {
  variantCategory?: Choice | null;
  /** Each line is one dye vat and names it (缸号模式). */
  split?: boolean | null;
  shipperType?: Choice | null;
  factory_id?: Choice | null;
  supplierId?: Choice | null;
  reception_type?: Choice | null;
  refund_id?: Choice | null;
  purchase_refund_id?: Choice | null;
  warehouse_id?: Choice | null;
  qc?: { value: boolean; label: string } | null;
  order_index?: Choice | null;
  production_sn?: Choice | null;
  tracker_id?: Choice | null;
  noticerIds?: readonly Choice[] | null;
  colorTag?: { value: string | null; label: string } | null;
  notes?: string | null;
  currencyUnit?: Choice | null;
  exchangeRate?: string | null;
  arrivedAt?: Date | null;
};

type Own = RollValues & {
  seller?: readonly Choice[];
  vat_count?: string;
};

export type ReceptionLineValues = Omit<LineValues, 'labelStyleIds'> & Own;

export type ReceptionLine = Omit<ProductLine, 'labelStyleIds'> &
  Own & {
    /** Lines stand in the order in which they came, which the keys of an object don't keep. */
    addedAt?: number;
  };

export type TakenReception = Taken<ReceptionValue, ReceptionLine>;

/** What was taken down of a new reception. */
export const receptionDraft = flowDraft<ReceptionValue, ReceptionLine>('receptionFormDraft');

/** Goods that come out of a dye vat, and whose patterns belong to products. */
export const isDyed = ({ variantCategory }: ReceptionValue) =>
  ['finished', 'intermediary'].includes(variantCategory?.value ?? '');

/** Whether the lines name their vat, or the number of their raw cloth. */
export const isNumbered = (reception: ReceptionValue) => !isDyed(reception) || !!reception.split;
