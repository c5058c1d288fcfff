/*
 * Checks the order in which sheets call back: when they are shown, when they have gone, and when a
 * button or an action is heard. Each callback adds a word to `heard`, so one comparison covers
 * both order and number. The clock is fake, and the sheets move only as `wait` advances it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Text } from 'react-native';
import { ActionSheetModal } from './ActionSheetModal';
import { BottomSheetModal, type Sheet } from './BottomSheetModal';

const tap = (name: string) => fireEvent.press(screen.getByText(name));
const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a button of a sheet acts once the sheet has left, and only the first one pressed', async () => {
  const heard: string[] = [];
  const hear = (what: string) => () => heard.push(what);
  const sheet = createRef<Sheet>();
  await render(
    <BottomSheetModal
      ref={sheet}
      onHide={hear('hidden')}
      onPressLeft={hear('left')}
      onPressRight={hear('right')}
    >
      <Text>内容</Text>
    </BottomSheetModal>,
  );
  await act(async () => sheet.current?.show(hear('shown')));
  await wait(300);
  await tap('确定');
  await tap('取消');
  // Both buttons are pressed by now, yet neither is heard while the sheet is still leaving.
  expect(heard).toEqual(['shown']);
  await wait(300);
  expect(heard).toEqual(['shown', 'hidden', 'right']);
  expect(screen.queryByText('内容')).toBeNull();

  await act(async () => sheet.current?.show());
  await wait(300);
  // The back key.
  await fireEvent(screen.getByText('内容'), 'requestClose');
  await wait(300);
  // Skips the three entries of the first round. The back key counts as the left button, and it too
  // is heard after the sheet has gone.
  expect(heard.slice(3)).toEqual(['hidden', 'left']);
});

test('an action closes its sheet, and a count of 0 is not shown', async () => {
  const heard: string[] = [];
  const data = [
    { label: '我的报销', badgeNum: 12, onPress: () => heard.push('我的报销') },
    { label: '我的通知', badgeNum: 0 },
  ];
  await render(<ActionSheetModal visible data={data} onModalHide={() => heard.push('hidden')} />);
  expect(screen.getByText('12')).toBeOnTheScreen();
  expect(screen.queryByText('0')).toBeNull();
  await tap('我的报销');
  await wait(300);
  // Unlike the buttons above, an action is heard at once, before its sheet has gone.
  expect(heard).toEqual(['我的报销', 'hidden']);
  // `visible` is still true here: the sheet closes by itself where no one handles its closing.
  expect(screen.queryByText('我的通知')).toBeNull();
});
