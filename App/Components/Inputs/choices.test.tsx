/*
 * Checks the fields in which a user picks or switches something: option buttons, toggles and check
 * boxes. The tests read the checked state from the accessibility props and collect the callbacks
 * in `told`, so that what is shown and what is reported are compared separately. They differ where
 * a screen fixes the state or a field is disabled.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { CheckField } from './CheckField';
import { OptionButtonsField } from './OptionButtonsField';
import { ToggleField } from './ToggleField';
import { ToggleRow } from './ToggleRow';

const no = { value: 0, label: '否' };
const yes = { value: 1, label: '是' };

// Each row gives the props, the label of the button that is checked, and the reports expected
// without a touch. A `value` wins over `initialValue` even if it matches no option: `{}` checks
// nothing and reports nothing.
test.each([
  ['the given option', { value: { label: '否', value: 0 } }, '否', []],
  ['none of another text', { value: { value: 0, label: '无' }, initialValue: yes }, undefined, []],
  ['none for an empty record', { value: {}, initialValue: yes }, undefined, []],
  ['the first choice, which the form is told of', { initialValue: yes }, '是', [yes]],
])('option buttons show %s', async (_, given, chosen, reported) => {
  const told: object[] = [];
  await render(<OptionButtonsField data={[no, yes]} onChange={(option) => told.push(option)} {...given} />);
  const shown = screen.getAllByRole('radio').filter((button) => button.props.accessibilityState.checked);
  expect(shown).toEqual(chosen ? [screen.getByRole('radio', { name: chosen })] : []);
  expect(told).toEqual(reported);
});

test('disabled option buttons stay as they are', async () => {
  const told: object[] = [];
  await render(<OptionButtonsField disabled data={[no, yes]} value={no} onChange={(at) => told.push(at)} />);
  await fireEvent.press(screen.getByText('是'));
  expect(told).toEqual([]);
});

const isOn = (name: string) => screen.getByLabelText(name).props.accessibilityState.checked;

test('switches and boxes turn by themselves, or as their screen says', async () => {
  const told: boolean[] = [];
  const tell = (on: boolean) => told.push(on);
  function Screen() {
    const [received, setReceived] = useState<boolean>();
    return (
      <>
        <ToggleField label="自动签收" initialValue onChange={tell} />
        <ToggleField label="安全模式" checked={false} onChange={tell} />
        <ToggleField label="标记完成" value={received} onChange={setReceived} />
        <CheckField label="是否对账" checked onChange={tell} />
        <CheckField label="是否免费" disable onChange={tell} />
        <ToggleRow title="声音提醒" onChange={tell} />
      </>
    );
  }
  await render(<Screen />);
  const names = ['自动签收', '安全模式', '标记完成', '是否对账', '是否免费', '声音提醒'];
  // "标记完成" gets an undefined `value` at first, which counts as off.
  expect(names.map(isOn)).toEqual([true, false, false, true, false, false]);
  for (const name of names) await fireEvent.press(screen.getByLabelText(name));
  // "安全模式" stays off because its screen keeps passing `checked={false}`, and "是否免费" because it is
  // disabled. "是否对账" turns off although it was given `checked`.
  expect(names.map(isOn)).toEqual([false, false, true, false, false, true]);
  // In order of touch: "自动签收" off, "安全模式" on, "是否对账" off, "声音提醒" on. "标记完成" reports to
  // `setReceived` instead, and the disabled box reports nothing.
  expect(told).toEqual([false, true, false, true]);
  // A glove doesn't aim at the switch.
  for (const name of ['自动签收', '声音提醒']) await fireEvent.press(screen.getByText(name));
  // Touching the caption turns both once more, from off and on to on and off.
  expect(['自动签收', '声音提醒'].map(isOn)).toEqual([true, false]);
});
