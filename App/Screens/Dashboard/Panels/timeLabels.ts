import type { DashboardInterval } from '@/Data/generated/graphql';

type Node = { time?: string | null };

const weekdays = ['周一', '周二', '周三', '周四', '周五', '周六', '周日'];

/** Days of a month, as far apart as they can be read. */
const shownDays = [0, 4, 9, 14, 19, 24];
const shownHours = [0, 6, 12, 18, 23];

/** What stands under the points of a trend: one text each, most of them empty. */
export function timeLabels(interval: DashboardInterval, nodes: readonly Node[]): string[] {
  const texts = nodes.map(({ time }) => time ?? '');
  const last = texts.length - 1;
  const only = (shown: readonly number[], label: (time: string) => string = (time) => time) =>
    texts.map((time, at) => (shown.includes(at) ? label(time) : ''));

  if (interval === 'week') return weekdays;
  if (interval === 'month') return only([...shownDays, last], (time) => `${time.slice(-2)}号`);
  // A single day comes in hours.
  if (/^\d+:/.test(texts[0] ?? '')) return only(shownHours, (time) => `${Number.parseInt(time, 10)}时`);
  return texts.length > 5 ? only([0, Math.floor(texts.length / 2), last]) : texts;
}

/** Under a trend that comes as mere figures: twelve for a day, seven for a week, one a day for a month. */
export function figureLabels(interval: DashboardInterval, count: number): string[] {
  if (interval === 'week') return weekdays;
  const at = (labels: Record<number, string>) =>
    Array.from({ length: count }, (_, index) => labels[index] ?? '');
  if (interval !== 'month') return at({ 0: '0', 3: '8 时', 7: '16时', 11: '24 时' });
  return at(Object.fromEntries([...shownDays, count - 1].map((index) => [index, `${index + 1}号`])));
}
