/*
 * Checks how moments are read, shown and sent: as time passed, as due days, as the start of a day
 * and by pattern. The expected texts for `momentOf` and `formatTime` hold only where local time is
 * UTC+8, so the tests need that time zone.
 */
import { formatDate, formatTime, getDueAtDate, momentOf } from './dates';
import timeAgo from './timeAgo';

const minute = 60_000;
const hour = 60 * minute;
const day = 24 * hour;

afterEach(() => jest.useRealTimers());

test.each([
  [-hour, '刚刚'],
  [0.5 * minute, '刚刚'],
  [1.5 * minute, '1 分钟前'],
  [2 * minute, '2 分钟前'],
  [45 * minute, '1 小时前'],
  [100 * minute, '2 小时前'],
  [day, '1 天前'],
  [3 * day, '3 天前'],
  [40 * day, '1 月前'],
  [100 * day, '3 月前'],
  [400 * day, '1 年前'],
  [800 * day, '2 年前'],
  [Number.NaN, '刚刚'],
])('%p ms ago reads %p', (passed, text) => {
  // `now` is handed in, so this test needs no fake clock.
  const now = new Date(2026, 2, 9);
  expect(timeAgo(now.getTime() - passed, now)).toBe(text);
});

test.each([
  ['', ''],
  ['not a time', ''],
  [new Date(2026, 2, 8, 23, 59), '已逾期'],
  [new Date(2026, 2, 9, 0, 1), '今天到期'],
  ['2026-03-10', '明天到期'],
  [new Date(2026, 2, 11, 23, 59), '后天到期'],
  ['2026-03-12 08:00', '2026-03-12 到期'],
])('what is due at %p reads %p', (dueAt, text) => {
  // Late evening shows that midnights are compared, not hours: 00:01 today has passed but is still
  // due today, and 23:59 two days on is still 后天.
  jest.useFakeTimers({ now: new Date(2026, 2, 9, 22, 0) });
  expect(getDueAtDate(dueAt)).toBe(text);
});

test('a day is sent as the moment at which it begins here, whatever its hour', () => {
  const days = ['2026-03-09', new Date(2026, 2, 9, 23, 59), undefined].map(momentOf);
  expect(days).toEqual(['2026-03-08T16:00:00.000Z', '2026-03-08T16:00:00.000Z', undefined]);
});

test.each([
  '2026-03-09T14:05:00+08:00',
  '2026-03-09T06:05:00.000Z',
  '2026-03-09 14:05:00 +0800',
  '2026-03-09 06:05:00 UTC',
  '2026-03-09 14:05',
])('a server that writes a moment as %p means the same', (moment) => {
  expect(formatTime(moment)).toBe('2026-03-09 14:05');
});

test('dates follow their pattern', () => {
  const time = new Date(2026, 0, 5, 7, 8, 9);
  expect(formatDate(time)).toBe('2026-01-05');
  // Case matters in a pattern: `MM` is the month, `mm` the minutes.
  expect(formatDate(time, 'YYYY年MM月DD日 HH:mm:ss')).toBe('2026年01月05日 07:08:09');
  expect(formatDate('2026-01-05')).toBe('2026-01-05');
  expect(formatDate('', 'MM-DD')).toBe('');
});
