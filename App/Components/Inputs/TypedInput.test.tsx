/*
 * Tests the kinds of input that report in different ways: a wheel on its button, a text on each
 * change, a date after a delay. Each test gathers what `onChange` receives and compares the whole
 * list, so a report too many fails as well.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { TypedInput } from './TypedInput';

const process = [
  { value: 'pending', label: '等待中' },
  { value: 'working', label: '工作中' },
];

test('a wheel starts at the present value, and only its button reports', async () => {
  const chosen: unknown[] = [];
  await render(
    <TypedInput
      type="picker"
      value="工作中"
      pickerValue={process}
      onChange={(value) => chosen.push(value)}
    />,
  );
  await fireEvent.press(screen.getByText('工作中'));
  await fireEvent.press(screen.getByRole('radio', { name: '等待中' }));
  await fireEvent.press(screen.getByLabelText('关闭'));
  await waitFor(() => expect(screen.queryByText('完成')).toBeNull());
  // Turning the wheel changed only the panel's own state, which leaving by the side throws away.
  expect(chosen).toEqual([]);

  await fireEvent.press(screen.getByText('工作中'));
  await fireEvent.press(screen.getByText('完成'));
  // The field was given the label 工作中, yet the option's value is reported. It also shows that the
  // earlier turn to 等待中 was forgotten.
  expect(chosen).toEqual(['working']);
});

test('each typed text comes with its verdict', async () => {
  const entered: unknown[] = [];
  await render(
    <TypedInput
      type="number"
      title="数量"
      validate={['required', 'numeric']}
      onChange={(value, { error }) => entered.push([value, error])}
    />,
  );
  for (const text of ['12', '1a', '']) await fireEvent.changeText(screen.getByLabelText('数量'), text);
  // Invalid texts are reported too, flagged by `error`, not held back.
  expect(entered).toEqual([
    ['12', false],
    ['1a', true],
    ['', true],
  ]);
});

test('a date arrives when the picker has left', async () => {
  const entered: Date[] = [];
  await render(
    <TypedInput
      type="date"
      dateMode="datetime"
      value="2027-03-01 08:30"
      onChange={(date) => entered.push(date)}
    />,
  );
  await fireEvent.press(screen.getByText('2027-03-01 08:30'));
  await fireEvent.press(screen.getByText('确定'));
  // The report waits 800 ms after the choice, so nothing may have come yet.
  expect(entered).toEqual([]);
  await waitFor(() => expect(entered).toEqual([new Date(2027, 2, 1, 8, 30)]));
});
