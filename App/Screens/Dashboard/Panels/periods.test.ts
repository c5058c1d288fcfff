/*
 * Checks the days, texts and query variables of periods, and the labels under trends. Today is
 * passed in wherever a result depends on it, so the tests do not hang on the clock.
 */
import { datesOf, daysOf, type Period, periodOf, periodText, periodVariables } from './period';
import { figureLabels, timeLabels } from './timeLabels';

/**
 * A date and time without a zone is read as local time, which matches the local year, month and
 * day that daysOf takes.
 */
const day = (text: string) => new Date(`${text}T10:00:00`);

// 2026-03-01 is a Sunday: getDay() gives 0, so Monday lies (0 + 6) % 7 = 6 days back, on 02-23.
// The next day is itself a Monday and starts a new week.
test.each<[string, Period, string, string, string]>([
  ['2026-03-01', 'yesterday', '2026-02-28', '2026-02-28', '2026年02月28日'],
  ['2026-03-01', 'week', '2026-02-23', '2026-03-01', '2026.02.23 - 2026.03.01'],
  ['2026-03-02', 'week', '2026-03-02', '2026-03-08', '2026.03.02 - 2026.03.08'],
  ['2026-12-31', 'month', '2026-12-01', '2026-12-31', '2026年12月'],
  ['2026-01-31', 'month', '2026-01-01', '2026-01-31', '2026年01月'],
])('on %s %s runs from %s to %s', (today, period, first, last, text) => {
  expect(datesOf(period, day(today))).toEqual([first, last]);
  expect(periodText(period, day(today))).toBe(text);
  // Days that were picked one by one are the same period, and move on with it.
  expect(periodOf(daysOf(period, day(today)), day(today))).toBe(period);
});

test('only days that are no known period are sent', () => {
  const [first, last] = [day('2026-03-03'), day('2026-03-05')];
  expect(periodVariables(periodOf([first, last], day('2026-03-09')))).toEqual({
    dateInterval: 'custom_dates',
    startDate: '2026-03-03',
    endDate: '2026-03-05',
  });
  expect(periodVariables('week')).toEqual({ dateInterval: 'week', startDate: null, endDate: null });
});

/**
 * Drops empty labels and puts the index before the rest: 'a', '' and 'b' become "0 a, 2 b".
 */
const shown = (labels: readonly string[]) =>
  labels.flatMap((label, at) => (label ? [`${at} ${label}`] : [])).join(', ');
const nodes = (count: number, time: (at: number) => string) =>
  Array.from({ length: count }, (_, at) => ({ time: time(at) }));
const two = (value: number) => String(value).padStart(2, '0');
const days = (count: number) => nodes(count, (at) => `26-03-${two(at + 1)}`);

// Eight days are more than five, so only the first, the middle at floor(8 / 2) = 4 and the last at
// 7 keep a label; two days keep both.
test.each([
  ['yesterday', nodes(24, (at) => `${two(at)}:00`), '0 0时, 6 6时, 12 12时, 18 18时, 23 23时'],
  ['month', days(31), '0 01号, 4 05号, 9 10号, 14 15号, 19 20号, 24 25号, 30 31号'],
  ['custom_dates', days(8), '0 26-03-01, 4 26-03-05, 7 26-03-08'],
  ['custom_dates', days(2), '0 26-03-01, 1 26-03-02'],
] as const)('a trend of %s is labelled where it can be read', (interval, given, labels) =>
  expect(shown(timeLabels(interval, given))).toBe(labels),
);

test('a trend of mere figures has labels of its own', () => {
  expect(shown(figureLabels('day', 12))).toBe('0 0, 3 8 时, 7 16时, 11 24 时');
  expect(shown(figureLabels('month', 30))).toBe('0 1号, 4 5号, 9 10号, 14 15号, 19 20号, 24 25号, 29 30号');
});
