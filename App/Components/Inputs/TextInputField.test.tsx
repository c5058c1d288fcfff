/*
 * Tests what the text field shows, reports and refuses, as a user would meet it. Most cases run
 * through a small form that holds the value and hands it back, so a refused text shows up as an
 * unchanged value. Messages are caught from the event bus in one list that all tests share and
 * that each setup empties.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { events } from '@/Utilities/events';
import { TextInputField, type TextInputFieldProps } from './TextInputField';

const told: string[] = [];
// Registered once for the whole module, which is why `setup` clears the list instead of
// subscribing again.
events.on('showDropdownAlert', ({ message }) => told.push(message));

/** A form that takes what the field reports; `redraw` gives the field other properties. */
async function setup(props: TextInputFieldProps) {
  const reported: string[] = [];
  told.length = 0;
  function Form(next: TextInputFieldProps) {
    // Takes only the first `value`; later properties can't replace what was typed.
    const [value, setValue] = useState(next.value);
    const onChange = (text: string) => {
      reported.push(text);
      setValue(text);
    };
    return <TextInputField placeholder="input" {...next} value={value} onChange={onChange} />;
  }
  const { rerender } = await render(<Form {...props} />);
  const input = () => screen.getByPlaceholderText('input');
  return {
    reported,
    // Merges over the first properties, so a redraw names only what changes.
    redraw: (next: TextInputFieldProps) => rerender(<Form {...props} {...next} />),
    type: (text: string) => fireEvent.changeText(input(), text),
    shown: () => input().props.value,
  };
}

// Each row gives a name, the properties, what is typed, what is then shown and, only for a
// refusal, the message. The limit itself still passes: 100000000 is taken, 100000001 is not.
test.each<[string, TextInputFieldProps, typed: string, shown: string, message?: string]>([
  ['an amount', { label: '单价', keyboardType: 'numeric' }, '100000000', '100000000'],
  [
    'more than 1 亿',
    { label: '单价', keyboardType: 'numeric', value: '12' },
    '100000001',
    '12',
    '输入的单价不能超过 1 亿',
  ],
  [
    'the same without a label',
    { keyboardType: 'numeric', value: '12' },
    '100000001',
    '12',
    '输入的值不能超过 1 亿',
  ],
  [
    'a phone number',
    { label: '电话', keyboardType: 'numeric', numericType: 'mobile' },
    '13900000000',
    '13900000000',
  ],
  ['a count with other signs, for its form to refuse', { keyboardType: 'number-pad' }, '12 匹 3', '12 匹 3'],
  ['grouped thousands', { keyboardType: 'numeric' }, ' 1,280,000.5', '1280000.5'],
  ['another comma, for its rule to refuse', { keyboardType: 'numeric' }, '12,5', '12,5'],
  ['digits in full width', { label: '单价', keyboardType: 'numeric' }, '１２。５', '12.5'],
  ['such a count', { label: '匹数', keyboardType: 'number-pad' }, '１２', '12'],
  ['half a number', { label: '单价', keyboardType: 'numeric' }, '-5.', '-5.'],
])('takes or refuses %s', async (_, props, typed, shown, ...[message]) => {
  const field = await setup(props);
  await field.type(typed);
  expect(field.shown()).toBe(shown);
  // A refused text must not reach the form at all; an accepted one arrives once, already cleaned.
  expect(field.reported).toEqual(message ? [] : [shown]);
  expect(told).toEqual(message ? [message] : []);
});

// The second redraw carries the same `fixedValue`, 5.3, so it must not undo the 5.38 typed since.
// The correction itself is reported like typing, which puts 5.3 in the middle of the list.
test('takes over a corrected text once, and then follows what is typed', async () => {
  const field = await setup({ value: '' });
  await field.type('5.37');
  await field.redraw({ fixedValue: '5.3' });
  expect(field.shown()).toBe('5.3');
  await field.type('5.38');
  await field.redraw({ fixedValue: '5.3', placeholder: 'input' });
  expect(field.shown()).toBe('5.38');
  expect(field.reported).toEqual(['5.37', '5.3', '5.38']);
});

test('shows the value it is given, and keeps its own text only without one', async () => {
  const { rerender } = await render(<TextInputField label="备注" value={0} initialValue="old" />);
  const text = () => screen.getByLabelText('备注').props.value;
  expect(text()).toBe('0');
  // A `value` that is present but undefined still counts as given, so the field is empty and
  // doesn't fall back to "old".
  await rerender(<TextInputField label="备注" value={undefined} initialValue="old" />);
  expect(text()).toBe('');
  // The new key mounts a fresh field, this time without any `value`, so it starts from
  // `initialValue` and keeps its own text.
  await rerender(<TextInputField key="own" label="备注" initialValue="old" />);
  expect(text()).toBe('old');
  await fireEvent.changeText(screen.getByLabelText('备注'), '加急');
  expect(text()).toBe('加急');
});

// Five characters are one more than fit beside the input, so the unit moves into the label and is
// no longer drawn on its own.
test('a long label stands above the input and takes the unit along', async () => {
  await render(<TextInputField label="信用额度数" unit="元" />);
  expect(screen.getByText('信用额度数 (元)')).toBeOnTheScreen();
  expect(screen.queryByText('元')).toBeNull();
});
