import { formatTime, toDate } from '@/Utilities/dates';
import { figure, type Told } from '@/Utilities/figure';
import type { Money } from './moneyForm';

type Made = Told<'amount'> & { creator: { name: string } | null; createdAt: string };

const week = 7 * 24 * 60 * 60 * 1000;

/**
 * Tells of money for the same that is alike and was booked within a week, as a colleague may have booked the very same: the
 * parts of an order that are paid each month are alike, too. Who takes more than is `left` is asked about that.
 */
export function twinOf(made: readonly Made[], money: Pick<Money, 'amount' | 'currencyUnit'>, left?: number) {
  const twin = made.find(
    ({ amount, currencyUnitLabel: unit, createdAt }) =>
      amount === money.amount &&
      unit?.name === money.currencyUnit &&
      Date.now() - Number(toDate(createdAt)) < week,
  );
  if (!twin || money.amount > (left ?? Infinity)) return undefined;
  return `已有一笔相同的款项：${figure(twin, 'amount')}，${twin.creator?.name ?? ''} ${formatTime(twin.createdAt)}`;
}
