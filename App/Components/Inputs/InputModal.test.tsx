/*
 * Checks with a mocked clock that the save control of the dialog drops presses that follow an
 * accepted one too closely.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { InputModal } from './InputModal';

test('who presses again and again is heard once a second', async () => {
  const now = jest.spyOn(Date, 'now');
  const onSave = jest.fn();
  await render(<InputModal visible title="备注" onSave={onSave} />);
  // 5000 is heard; 5400 and 5900 come 400 and 900 after it and are dropped. Dropped presses don't
  // restart the wait, so 6300, at 1300, is heard, and 6800, at 500, is not: two calls.
  for (const time of [5000, 5400, 5900, 6300, 6800]) {
    now.mockReturnValue(time);
    await fireEvent.press(screen.getByLabelText('保存'));
  }
  now.mockRestore();
  expect(onSave).toHaveBeenCalledTimes(2);
});
