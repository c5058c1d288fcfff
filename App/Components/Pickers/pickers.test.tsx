import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { useState } from 'react';
import { SelectField } from './SelectField';

const options = ['棉布', '麻布', '绸缎'].map((label, value) => ({ label, value }));

const settle = (time = 600) => act(() => new Promise((done) => setTimeout(done, time)));
const tap = (label: string) => userEvent.press(screen.getByText(label));
const ticked = () =>
  screen.queryAllByRole('radio', { checked: true }).map((row) => row.props['aria-label'] ?? row);

test('select', async () => {
  const heard: unknown[][] = [];
  function Form() {
    const [value, setValue] = useState<any>();
    const [, redraw] = useState(0);
    return (
      <SelectField
        label="面料"
        placeholder="请选择"
        optionsData={options}
        value={value}
        onChange={setValue}
        onChangeText={(...given) => {
          heard.push(given);
          redraw(heard.length);
        }}
      />
    );
  }
  await render(<Form />);
  await tap('面料');
  await settle(50);
  await tap('麻布');
  await fireEvent.changeText(screen.getByRole('searchbox'), '布');
  await settle();
  expect(ticked()).toHaveLength(1);
  await tap('完成');
  await settle();
  expect(heard).toEqual([['布'], ['', 'finished', options[1]]]);
});
