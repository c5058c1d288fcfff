/*
 * Exercises the date fields and the calendar as a user would, by pressing buttons and wheel
 * entries found by their accessible names. Callbacks collect their dates as text in arrays, which
 * the tests then compare. Most steps build on the state the ones before them left, so their order
 * within a test matters.
 */
import { fireEvent, render, screen, waitFor, within } from '@testing-library/react-native';
import { formatDate } from '@/Utilities/dates';
import { events } from '@/Utilities/events';
import { DateField } from './DateField';
import { DateRangeField } from './DateRangeField';
import { RangeCalendar } from './RangeCalendar';

const tap = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));
/**
 * The wheel's name can be that of a single column or of the whole group: "操作时间" finds the group,
 * and the entry's unit then tells the column.
 */
const turn = (wheel: string, part: string) =>
  fireEvent.press(within(screen.getByLabelText(wheel)).getByRole('radio', { name: part }));
/**
 * Keeps the time of day, so a test notices when turning the day changes the hour.
 */
const minute = (date: Date) => formatDate(date, 'YYYY-MM-DD HH:mm');

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a date is picked from where it stands, and the 31st outlives February', async () => {
  const picked: string[] = [];
  await render(
    <DateField
      title="操作时间"
      mode="datetime"
      // As a draft restores it.
      value="2027-01-31T14:05:00"
      onChange={(date) => picked.push(minute(date))}
    />,
  );
  await tap(/2027-01-31 14:05/);
  await turn('操作时间', '2月');
  // January 31 was the start, and February 2027 has 28 days.
  expect(within(screen.getByLabelText('日期')).queryByText('29日')).toBeNull();
  await turn('操作时间', '3月');
  await turn('操作时间', '15时');
  // By now the wheels stand on another month and hour; leaving this way must report nothing.
  await tap('取消');
  await waitFor(() => expect(screen.queryByText('取消')).toBeNull());
  expect(picked).toEqual([]);

  // The row still shows the old text, as `onChange` here only records. Opening again starts from
  // `value`, so the 15 turned to before is gone and 14:05 is expected below.
  await tap(/2027-01-31 14:05/);
  // The day falls to 28 here, but the wheel still remembers 31, which fits again in March.
  await turn('操作时间', '2月');
  await turn('操作时间', '3月');
  await tap('确定');
  await waitFor(() => expect(picked).toEqual(['2027-03-31 14:05']));
});

test('nothing before the earliest day is offered or picked', async () => {
  const picked: string[] = [];
  await render(
    <DateField
      title="交付时间"
      placeholder="请选择交付时间"
      initialValue={new Date(2027, 4, 1)}
      minDate={new Date(2027, 4, 20)}
      onChange={(date) => picked.push(formatDate(date))}
    />,
  );
  // The initial May 1 lies before the minimum, so the picker opens on May 20. Confirming without a
  // turn has to give that day.
  await tap(/请选择交付时间/);
  expect(within(screen.getByLabelText('日期')).queryByText('19日')).toBeNull();
  await tap('确定');
  await waitFor(() => expect(picked).toEqual(['2027-05-20']));
});

test('a range needs both ends, keeps what was turned to, and leaves the given list alone', async () => {
  const told: string[] = [];
  events.on('showShortToast', (text) => told.push(text));
  const picked: string[][] = [];
  const given = [new Date(2027, 0, 5), new Date(2027, 0, 9)];
  const field = (value?: Date[]) => (
    <DateRangeField
      title="日期筛选"
      placeholder="请选择日期"
      value={value}
      initialStartValue={new Date(2027, 0, 1)}
      initialEndValue={new Date(2027, 0, 1)}
      onChange={(range) => picked.push(range.map((date) => formatDate(date)))}
    />
  );
  const { rerender } = await render(field());
  await tap(/请选择日期/);
  // Only the start is turned to. The end wheel also stands on a date, but that is no choice, so
  // confirming brings the toast and leaves the modal open.
  await turn('起始日期', '3日');
  await tap('确定');
  expect(told).toEqual(['请选择起始日期和结束日期']);

  // The range from the screen replaces the 3rd that was turned to.
  await rerender(field(given));
  await turn('起始日期', '12日');
  // A new array with the same days must not reset the wheel from the 12th to the 5th.
  await rerender(field([...given]));
  await tap('确定');
  expect(picked).toEqual([['2027-01-12', '2027-01-09']]);
  expect(given.map((date) => formatDate(date))).toEqual(['2027-01-05', '2027-01-09']);
  // The row shows the `value` prop, which this test never updates with the picked range.
  expect(screen.getByText('2027-01-05 ~ 2027-01-09')).toBeOnTheScreen();
});

// Each row holds its name, the given start and end, the touched day and the expected range, as
// days of January 2027.
test.each([
  ['a later day closes the range of a single one', '08', '08', '09', ['08', '09']],
  ['an earlier one begins anew', '08', '08', '07', ['07', '07']],
  ['a day after a range does so, too', '05', '08', '09', ['09', '09']],
])('days that count at once: %s', async (_, start, end, touched, days) => {
  const day = (of: string) => `2027-01-${of}`;
  const picked: string[] = [];
  const onChange = (...range: Date[]) => picked.push(...range.map((date) => formatDate(date)));
  // The calendar opens on the month of `endDate`, so the touched day is on the page without
  // turning it.
  await render(<RangeCalendar atOnce startDate={day(start)} endDate={day(end)} onChange={onChange} />);
  await tap(day(touched));
  expect(picked).toEqual(days.map(day));
});
