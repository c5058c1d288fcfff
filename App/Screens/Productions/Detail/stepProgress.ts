import type { DyeVatProgressFragment } from '@/Data/generated/graphql';

type Amounts = Pick<
  DyeVatProgressFragment,
  'inputBatchCount' | 'inputQuantity' | 'producedBatchCount' | 'producedQuantity'
>;

/** Whether a record counts in rolls, and not in the unit of its plan. */
export const countsRolls = (record: Amounts) =>
  !!record.inputBatchCount ||
  (!!record.producedBatchCount && !record.inputQuantity && !record.producedQuantity);

export function amountsOf(
  record: Amounts,
  isDigital: boolean,
  unit: string,
): [label: string, value: string][] {
  const { inputQuantity, inputBatchCount, producedQuantity, producedBatchCount } = record;
  if (isDigital) {
    return [
      ['完成数量', `${producedQuantity} ${unit}`],
      ['完成匹数', `${producedBatchCount} 匹`],
    ];
  }
  return countsRolls(record)
    ? [
        ['上机匹数', `${inputBatchCount} 匹`],
        ['下机匹数', `${producedBatchCount} 匹`],
      ]
    : [
        ['上机数量', `${inputQuantity} ${unit}`],
        ['下机数量', `${producedQuantity} ${unit}`],
      ];
}

type Vat = { isOthers?: boolean | null; dyeVatNumber?: string | null };

/** What a record is about: a vat, or whatever belongs to none. */
export const vatOf = ({ isOthers, dyeVatNumber }: Vat) => (isOthers ? '其他' : `缸号 ${dyeVatNumber ?? ''}`);
