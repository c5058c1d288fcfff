/*
 * Checks the queue of dialogs and the way toasts reach their listeners. Questions are answered
 * through `choose`, while the tap guard is mocked so that a test decides what counts as a double
 * tap.
 */
import { dialog, dialogs } from './dialog';
import { events } from './events';
import { Toast } from './Toast';
import { choose } from './testing';

jest.mock('@/Platform/TapGuard', () => ({ isRepeated: jest.fn(() => false) }));
const tapGuard: { isRepeated: jest.Mock<boolean> } = jest.requireMock('@/Platform/TapGuard');

test('questions wait for each other, and leaving one counts as its cancel button', async () => {
  const seen: (string | undefined)[] = [];
  // The watcher hears four changes: two questions put in the queue, then two closed. The second
  // shows up only once the first is gone.
  const stop = dialogs.watch(() => seen.push(dialogs.shown()?.title));
  const first = dialog.confirm({ title: '作废？' });
  const second = dialog.confirm({ title: '清空？', cancel: '否' });
  choose('确认');
  choose();
  stop();
  expect(await Promise.all([first, second])).toEqual([true, false]);
  expect(seen).toEqual(['作废？', '作废？', '清空？', undefined]);
});

test('a double tap asks once, while two records may ask the same', async () => {
  const ask = () => dialog.confirm({ title: '请确认', message: '确定删除这张图吗？' });
  const answers = [ask(), ask()];
  // `dialog.choose` asks the guard before its first await, so this one answer goes to the third
  // question, which is dropped and counts as no.
  tapGuard.isRepeated.mockReturnValueOnce(true);
  answers.push(ask());
  choose('确认');
  choose('确认');
  expect(dialogs.shown()).toBeUndefined();
  expect(await Promise.all(answers)).toEqual([true, true, false]);
});

test('a second tap on a closing dialog does nothing', () => {
  const onPress = jest.fn();
  dialog.alert({ title: '提示', buttons: [{ text: '好', onPress }] });
  const shown = dialogs.shown();
  choose('好');
  // The dialog's id has left `closing`, so `close` returns before it reaches `onPress`.
  if (shown) dialogs.close(shown, shown.buttons[0]);
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('a listener that fails stops nobody', () => {
  const logged = jest.spyOn(console, 'error').mockImplementation(() => {});
  const heard = jest.fn();
  const stops = [
    events.on('showDropdownAlert', () => {
      throw new Error('broken');
    }),
    events.on('showDropdownAlert', heard),
  ];
  // The message comes first, the title second.
  Toast.fail('名称重复', '创建成功');
  for (const stop of stops) stop();
  Toast.success('已保存');
  expect(heard.mock.calls).toEqual([[{ type: 'error', title: '创建成功', message: '名称重复' }]]);
  expect(logged).toHaveBeenCalledTimes(1);
  logged.mockRestore();
});
