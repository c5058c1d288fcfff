import type { DyeVatProgressFragment } from '@/Data/generated/graphql';

type Amounts = Pick<
  DyeVatProgressFragment,
  'inputBatchCount' | 'inputQuantity' | 'producedBatchCount' | 'producedQuantity'
>;

/** Whether a record counts in rolls, and not in the unit of its plan. */
export const countsRolls = (record: Amounts) =>
  !!record.inputBatchCount ||
  (!!record.producedBatchCount && !record.inputQuantity && !record.producedQuantity);

/** What was done, in rolls or in the plan's unit: as the record counts, unless told otherwise. */
export function amountsOf(
  record: Amounts & Subject,
  unit: string,
  inRolls = countsRolls(record),
): [label: string, value: string][] {
  const { inputQuantity, inputBatchCount, producedQuantity, producedBatchCount } = record;
  if (!isByVat(record)) {
    return [
      ['完成数量', `${producedQuantity} ${unit}`],
      ['完成匹数', `${producedBatchCount} 匹`],
    ];
  }
  return inRolls
    ? [
        ['上机匹数', `${inputBatchCount} 匹`],
        ['下机匹数', `${producedBatchCount} 匹`],
      ]
    : [
        ['上机数量', `${inputQuantity} ${unit}`],
        ['下机数量', `${producedQuantity} ${unit}`],
      ];
}

type Subject = { isOthers?: boolean | null; dyeVatNumber?: string | null };

/**
 * Whether a record is about a vat, or about what belongs to none; any other one tells what somebody has done. Both stay when
 * the company turns from one way to the other.
 */
export const isByVat = ({ isOthers, dyeVatNumber }: Subject) => !!isOthers || !!dyeVatNumber;

/** The vat of such a record. */
export const vatOf = ({ isOthers, dyeVatNumber }: Subject) =>
  isOthers ? '其他' : `缸号 ${dyeVatNumber ?? ''}`;
