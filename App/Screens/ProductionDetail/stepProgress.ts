import type { DyeVatProgressFragment } from '@/Data/generated/graphql';

type Amounts = Pick<
  DyeVatProgressFragment,
  'inputBatchCount' | 'inputQuantity' | 'producedBatchCount' | 'producedQuantity'
>;

/** Whether a record counts in rolls, and not in the unit of its plan. */
export const countsRolls = (record: Amounts) =>
  !!record.inputBatchCount ||
  (!!record.producedBatchCount && !record.inputQuantity && !record.producedQuantity);
