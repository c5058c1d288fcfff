/*
 * Checks toasts and dialogs from the caller's side: each test renders `Notices`, mostly beside an
 * open modal, calls `Toast` or `dialog`, and looks at what is on screen. Where the length of stay
 * matters, fake timers stand in for the clock and are put back at the end.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { dialog } from '@/Utilities/dialog';
import { Toast } from '@/Utilities/Toast';
import { Modal } from '../Modal';
import { Notices } from './Notices';

/**
 * The modal starts open and its text closes it, so a test can take the upper window away while a
 * notice shows.
 */
function App() {
  const [open, setOpen] = useState(true);
  return (
    <View>
      <Modal visible={open} testID="modal">
        <Text onPress={() => setOpen(false)}>关闭</Text>
      </Modal>
      <Notices />
    </View>
  );
}

test('a toast shows above the open modal, outlives it, and goes by itself', async () => {
  jest.useFakeTimers();
  await render(<App />);
  // Ten characters are below the twenty from which the stay grows, so this text gets the bare 1500
  // ms.
  await act(async () => Toast.fail('价格不能超过 1 亿'));
  expect(within(screen.getByTestId('modal')).getByText('价格不能超过 1 亿')).toBeOnTheScreen();
  await fireEvent.press(screen.getByText('关闭'));
  expect(screen.getByText('价格不能超过 1 亿')).toBeOnTheScreen();
  await act(async () => jest.advanceTimersByTime(1500));
  expect(screen.queryByText('价格不能超过 1 亿')).toBeNull();
  jest.useRealTimers();
});

test('a long reason stays until it can be read', async () => {
  jest.useFakeTimers();
  await render(<Notices />);
  // These 49 characters give 1500 + 100 × 29 = 4400 ms: still there after 3000, gone after 6000.
  const reason = '60 英寸雪纺坯 - P251124 在绍兴鸿运印染厂的库存不足，只剩 4640 米 / 48 匹';
  await act(async () => Toast.fail(reason));
  await act(async () => jest.advanceTimersByTime(3000));
  expect(screen.getByText(reason)).toBeOnTheScreen();
  await act(async () => jest.advanceTimersByTime(3000));
  expect(screen.queryByText(reason)).toBeNull();
  jest.useRealTimers();
});

test('a report and a plain text stand side by side', async () => {
  await render(<App />);
  await act(async () => Toast.fail('您暂无权限进行操作'));
  await act(async () => Toast.short('请求次数太多'));
  // The two kinds are kept in separate stores, so the later one doesn't replace the earlier.
  expect(screen.getAllByRole('alert')).toHaveLength(2);
});

test("a success lies in nobody's way on a screen that stays, and a failure goes when it is touched", async () => {
  await render(<App />);
  await act(async () => Toast.success('手动入仓成功', { stays: true }));
  await fireEvent.press(screen.getByText('手动入仓成功'));
  expect(screen.getByText('手动入仓成功')).toBeOnTheScreen();
  await act(async () => Toast.fail('卷号不能重复'));
  await fireEvent.press(screen.getByText('卷号不能重复'));
  expect(screen.queryByText('卷号不能重复')).toBeNull();
});

test('a question is answered by its buttons', async () => {
  await render(<App />);
  let answer: Promise<boolean> | undefined;
  // The promise is stored and not awaited here, as it settles only once a button is pressed
  // further down.
  await act(async () => {
    answer = dialog.confirm({ title: '请确认', message: '作废该订单？' });
  });
  await fireEvent.press(screen.getByText('确认'));
  expect(await answer).toBe(true);
  expect(screen.queryByText('作废该订单？')).toBeNull();
});
