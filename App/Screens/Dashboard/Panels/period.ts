import type { DashboardInterval } from '@/Data/generated/graphql';
import { formatDate } from '@/Utilities/dates';

export type Days = readonly [first: Date, last: Date];

/**
 * What figures are asked for: a kind of period, whose days move on past midnight, or two days. The server works out the
 * days of a kind by itself.
 */
export type Period = Exclude<DashboardInterval, 'custom_dates'> | Days;

export const yesterday: Period = 'yesterday';

export const presets = [
  ['昨日', 'yesterday'],
  ['今日', 'day'],
  ['本周', 'week'],
  ['本月', 'month'],
] as const satisfies readonly (readonly [string, Period])[];

/** The days that a period covers by now. A week begins on Monday; weeks and months end on their last day. */
export function daysOf(period: Period, now = new Date()): Days {
  const [year, month, date] = [now.getFullYear(), now.getMonth(), now.getDate()];
  const day = (offset: number) => new Date(year, month, date + offset);
  if (period === 'yesterday') return [day(-1), day(-1)];
  if (period === 'day') return [day(0), day(0)];
  if (period === 'month') return [new Date(year, month, 1), new Date(year, month + 1, 0)];
  if (period !== 'week') return period;
  const sinceMonday = (now.getDay() + 6) % 7;
  return [day(-sinceMonday), day(6 - sinceMonday)];
}

/** "YYYY-MM-DD" of both days. */
export const datesOf = (period: Period, now?: Date) =>
  daysOf(period, now).map((day) => formatDate(day)) as [string, string];

/** The kind of period that has just these days, else the days. */
export function periodOf(days: Days, now = new Date()): Period {
  const wanted = datesOf(days).join();
  return presets.find(([, kind]) => datesOf(kind, now).join() === wanted)?.[1] ?? days;
}

export const intervalOf = (period: Period): DashboardInterval =>
  typeof period === 'string' ? period : 'custom_dates';

/** How a query asks for it. */
export function periodVariables(period: Period) {
  const [startDate, endDate] = typeof period === 'string' ? [null, null] : datesOf(period);
  return { dateInterval: intervalOf(period), startDate, endDate };
}

export function periodText(period: Period, now?: Date) {
  const [first, last] = daysOf(period, now);
  if (period === 'month') return formatDate(first, 'YYYY年MM月');
  if (formatDate(first) === formatDate(last)) return formatDate(first, 'YYYY年MM月DD日');
  return `${formatDate(first, 'YYYY.MM.DD')} - ${formatDate(last, 'YYYY.MM.DD')}`;
}
