/*
 * A small screen keeps the field's text itself and turns a read such as `Production$SC2601` into
 * `SC2601`. Each round types a text, presses enter and waits until the field shows what the code
 * stood for.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { openScreen } from '@/Shell/testing';
import { ScanInput } from './ScanInput';
import { useCodes } from './useCodes';

test('a screen shows in the field what a code stood for, also when the same one comes again', async () => {
  const heard: string[] = [];
  function Plan() {
    const [plan, setPlan] = useState('');
    const codes = useCodes({ any: { take: (code) => setPlan(code.split('$')[1] ?? code) } }, { repeat: 0 });
    return (
      <ScanInput
        codes={codes}
        placeholder="手动输入生产计划"
        value={plan}
        onChangeText={(text) => {
          heard.push(text);
          setPlan(text);
        }}
      />
    );
  }
  await openScreen('Plan', {}, { Plan: { getComponent: () => Plan } });
  const field = screen.getByLabelText('手动输入生产计划');
  // The first two texts are equal: typing puts the prefix back into the field, so the second round
  // passes only if the repeated code is taken again.
  for (const text of ['Production$SC2601', 'Production$SC2601', 'SC2602']) {
    await fireEvent.changeText(field, text);
    await fireEvent(field, 'submitEditing', { nativeEvent: { text }, timeStamp: Date.now() });
    await waitFor(() => expect(field.props.value).toBe(text.split('$').at(-1)));
  }
  // Each round is heard twice, as typed and as emptied. The emptying has to come before `take`, or
  // it would wipe out the plan just set.
  expect(heard).toEqual(['Production$SC2601', '', 'Production$SC2601', '', 'SC2602', '']);
});
