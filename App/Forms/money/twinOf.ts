import { formatTime } from '@/Utilities/dates';
import { figure, type Told } from '@/Utilities/figure';
import type { Money } from './moneyForm';

type Made = Told<'amount'> & { creator: { name: string } | null; createdAt: string };

/**
 * Tells of money for the same that is alike, as a colleague may have booked the very same. Who takes more than is `left` is
 * asked about that.
 */
export function twinOf(made: readonly Made[], money: Pick<Money, 'amount' | 'currencyUnit'>, left?: number) {
  const twin = made.find(
    ({ amount, currencyUnitLabel: unit }) => amount === money.amount && unit?.name === money.currencyUnit,
  );
  if (!twin || money.amount > (left ?? Infinity)) return undefined;
  return `已有一笔相同的款项：${figure(twin, 'amount')}，${twin.creator?.name ?? ''} ${formatTime(twin.createdAt)}`;
}
