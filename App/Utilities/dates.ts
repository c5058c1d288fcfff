export type Time = Date | number | string | null | undefined;

const DAY = 24 * 60 * 60 * 1000;

/** A moment as every phone reads it: servers also write `2026-03-09 14:05:00 +0800`, or `UTC` behind it. */
const standard = (moment: string) =>
  moment
    .replace(' ', 'T')
    .replace(/ UTC$/, 'Z')
    .replace(/ ?([+-]\d\d):?(\d\d)$/, '$1:$2');

/** A text without a time zone is meant as the time here, a plain day as its midnight. Nothing for what is no time. */
export function toDate(time: Time): Date | undefined {
  if (time == null || time === '') return undefined;
  const isDay = typeof time === 'string' && /^\d{4}-\d\d-\d\d$/.test(time);
  const date = new Date(isDay ? `${time}T00:00` : typeof time === 'string' ? standard(time) : time);
  return Number.isNaN(date.getTime()) ? undefined : date;
}

/** `YYYY`, `YY`, `MM`, `DD`, `HH`, `mm` and `ss` stand for parts of the time; empty when there is none. */
export function formatDate(time: Time, pattern = 'YYYY-MM-DD'): string {
  const date = toDate(time);
  if (!date) return '';
  const parts: Record<string, number> = {
    YYYY: date.getFullYear(),
    YY: date.getFullYear() % 100,
    MM: date.getMonth() + 1,
    DD: date.getDate(),
    HH: date.getHours(),
    mm: date.getMinutes(),
    ss: date.getSeconds(),
  };
  return pattern.replace(/YYYY|YY|MM|DD|HH|mm|ss/g, (part) => String(parts[part]).padStart(part.length, '0'));
}

export const getFormatDate = formatDate;

/** A moment to the minute. */
export const formatTime = (time: Time) => formatDate(time, 'YYYY-MM-DD HH:mm');

const midnight = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate()).getTime();

/** The moment at which a day begins, for a server that takes no plain day; nothing for none. */
export function momentOf(day: Time): string | undefined {
  const date = toDate(day);
  return date && new Date(midnight(date)).toISOString();
}

export const isPastDay = (day: Time) => formatDate(day) < formatDate(new Date());

/** When something is due, as its reader counts the days. */
export function getDueAtDate(dueAt: Time): string {
  const due = toDate(dueAt);
  if (!due) return '';
  const days = Math.round((midnight(due) - midnight(new Date())) / DAY);
  if (days < 0) return '已逾期';
  return ['今天到期', '明天到期', '后天到期'][days] ?? `${formatDate(due)} 到期`;
}

export const getDayOfWeek = () => `星期${'日一二三四五六'[new Date().getDay()] ?? ''}`;

/** The current month, from its first day to its last. */
export function thisMonth() {
  const today = new Date();
  const day = (month: number, date: number) =>
    formatDate(new Date(today.getFullYear(), today.getMonth() + month, date));
  return { startDate: day(0, 1), endDate: day(1, 0) };
}
