/*
 * Renders a `TouchableArea` that holds one live and one disabled `Touchable`, and tells by the
 * counts of two mocks which handler a touch has reached.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { AreaTexts, Touchable, TouchableArea } from './Touchable';

/** What a touch, a keyboard and a screen reader each reach on a card. */
test('a card and the buttons on it answer apart, and screen readers find each', async () => {
  const open = jest.fn();
  const call = jest.fn();
  await render(
    <TouchableArea onPress={open}>
      <AreaTexts>
        <Text>JC0054</Text>
      </AreaTexts>
      <Text>在库 12 匹</Text>
      <Touchable onPress={call}>
        <Text>呼叫</Text>
      </Touchable>
      <Touchable disabled onPress={call}>
        <Text>打印</Text>
      </Touchable>
    </TouchableArea>,
  );
  // The card's own `Pressable` isn't accessible, so the first button is `AreaTexts`.
  const [card, button, off, ...others] = screen.getAllByRole('button');
  expect(others).toEqual([]);

  await fireEvent.press(button!);
  expect(off).toBeDisabled();
  await fireEvent.press(off!);
  // Had the disabled button let its touch through to the card, the first count would be 1.
  expect([open, call].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
  await fireEvent.press(card!);
  await fireEvent.press(screen.getByText('在库 12 匹'));
  await fireEvent(card!, 'accessibilityAction', { nativeEvent: { actionName: 'activate' } });
  // The screen reader's action is the third opening; it reaches the handler through `AreaTexts`.
  expect([open, call].map(({ mock }) => mock.calls.length)).toEqual([3, 1]);
});
