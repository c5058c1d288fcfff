import type { ReactElement } from 'react';
import { RecordCard } from '@/Components/Display/RecordCard';
import { formatDate, type Time } from '@/Utilities/dates';
import { type Amount, getMoneyFromAmounts } from '@/Utilities/money';

// What each customer owes, or each receiver is owed, over a period: how it began, what came and went, and what is left.

/** One of these sums: where it stands in a row, and what it is called there and in the totals. */
export type Figure<Field extends string> = readonly [field: Field, label: string, total?: string];

type Sums<Field extends string> = { readonly [F in Field]: readonly Amount[] };

const text = (sums: Sums<string>, field: string) =>
  // What went back is told by its name, and needs no sign.
  getMoneyFromAmounts(sums[field], field === 'refundAmounts');

/** The totals of all rows, above them. */
export const totalsText = <Field extends string>(
  figures: readonly Figure<Field>[],
  totals: Sums<Field> | null | undefined,
  count = 0,
) =>
  [
    `共计 ${count} 条记录`,
    ...figures.map(([field, label, total = label]) => `${total}总计 ${text(totals ?? ({} as never), field)}`),
  ].join('，');

export type Period = { startDate?: Time; endDate?: Time };

type Props<Field extends string, Row extends Sums<Field>> = {
  row: Row & { id: string | null };
  figures: readonly Figure<Field>[];
  period: Period;
  title: string | ReactElement;
  /** Whose it is, beside the period. */
  people?: string;
  department?: string;
  onPress?: () => void;
};

export function StatisticsCard<Field extends string, Row extends Sums<Field>>(props: Props<Field, Row>) {
  const { row, figures, period, people, department } = props;
  const [start, end] = [period.startDate, period.startDate && period.endDate].map(
    (day) => formatDate(day, 'YY-MM-DD') || '/',
  );
  const sum = (index: number) => {
    const [field, label] = figures[index] ?? [];
    return !!field && ([`${label ?? ''}：`, text(row, field)] as const);
  };
  return (
    <RecordCard
      record={row}
      title={props.title}
      labelWidth={83}
      rows={[
        ['账单周期：', `${start ?? ''} - ${end ?? ''}`],
        !!people && ['销售：', people],
        !!department && ['部门：', department],
        ...figures.flatMap((_, index) => (index % 2 ? [] : [[sum(index), sum(index + 1)] as const])),
      ]}
      onPress={props.onPress}
    />
  );
}

/** The filters that both sides have. */
export const periodFilters = [
  { dropDownTitle: '统计时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  {
    dropDownTitle: '合计过滤',
    inputType: 'dropdown',
    filterValue: 'filterAllZero',
    optionsData: [
      { label: '只显示全零', value: true },
      { label: '不显示全零', value: false },
      { label: '都显示', value: null },
    ],
  },
] as const;
