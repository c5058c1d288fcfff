import { type Amount, getMoneyFromAmounts } from '@/Utilities/money';

type Paid = {
  count: number;
  /** Of the query: sums that weren't asked for aren't 0. */
  total: unknown;
  paid: readonly Amount[] | undefined;
  deducted: readonly Amount[] | undefined;
};

/** What a list of payments says above its rows. */
export function paidSummary(kind: '回款' | '付款', { count, total, paid, deducted }: Paid): string {
  const records = `共计 ${count} 条${kind}记录`;
  if (!total || total === 'without_total') return `${records}。`;
  return `${records}，${kind}总计 ${getMoneyFromAmounts(paid)}，抵扣总计 ${getMoneyFromAmounts(deducted)}。`;
}
