import { type Time, toDate } from './dates';

/** From how many minutes on which text holds; a unit is preceded by the number of times that it fits. */
const steps: [from: number, text: string, unit?: number][] = [
  [0, '刚刚'],
  [1, '1 分钟前'],
  [2, ' 分钟前', 1],
  [45, '1 小时前'],
  [90, ' 小时前', 60],
  [1440, '1 天前'],
  [2880, ' 天前', 1440],
  [43_200, '1 月前'],
  [86_400, ' 月前', 43_200],
  [482_400, '1 年前'],
  [1_051_200, ' 年前', 525_960],
];

/** How long ago something happened. What lies ahead, or can't be read, counts as now. */
export default function timeAgo(time: Time, now: Time = Date.now()): string {
  const minutes = Math.max((Number(toDate(now)) - Number(toDate(time))) / 60_000 || 0, 0);
  const [, text, unit] = steps.findLast(([from]) => from <= minutes) as (typeof steps)[number];
  return unit ? Math.round(minutes / unit) + text : text;
}
