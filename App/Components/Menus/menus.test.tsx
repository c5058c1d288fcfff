/*
 * Drives three menus through the roles and names of their controls, and records in `heard` what
 * their callbacks receive. The order of the entries shows when each callback ran.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { DropdownMenu } from './DropdownMenu';
import { PillDropdownMenu } from './PillDropdownMenu';
import { PopoverMenu } from './PopoverMenu';

/**
 * getByRole throws unless exactly one element matches, so each tap also checks that its control is
 * there.
 */
const tap = (role: 'button' | 'menuitem' | 'radio' | 'tab', name: string) =>
  fireEvent.press(screen.getByRole(role, { name }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a popover acts once it is gone, and a touch beside it only closes it', async () => {
  const heard: string[] = [];
  // The suffix tells whether the menu was still drawn when the callback ran: handler runs before
  // the closing, onPress after it.
  const hear = (what: string) =>
    heard.push(`${what}${screen.queryByText('批量完成') ? ' under the menu' : ''}`);
  await render(
    <PopoverMenu
      data={['批量排单', { label: '批量完成', onPress: () => hear('finish') }]}
      handler={(index) => hear(`row ${index}`)}
    />,
  );
  await tap('button', '更多');
  await tap('button', '关闭');
  expect(screen.queryByText('批量完成')).toBeNull();
  await tap('button', '更多');
  await tap('menuitem', '批量完成');
  expect(heard).toEqual(['row 1 under the menu', 'finish']);
});

test('a drop-down tells what it shows whenever it closes, and follows its owner', async () => {
  const heard: unknown[] = [];
  const menu = (selectIndex?: number) => (
    <DropdownMenu
      data={['货号或品名', { label: '色号' }, '客户']}
      selectIndex={selectIndex}
      handler={(index) => heard.push(index)}
      callback={({ title }) => heard.push(title)}
    />
  );
  const { rerender } = await render(menu(0));
  await tap('button', '货号或品名');
  await tap('button', '关闭');
  await tap('button', '货号或品名');
  await tap('radio', '色号');
  // Closing without a choice reports the unchanged title; a choice gives its index first, then the
  // new title once the list has closed.
  expect(heard).toEqual(['货号或品名', 1, '色号']);
  // The owner's index goes from 0 to 2, which overrides the 1 chosen by touch.
  await rerender(menu(2));
  expect(screen.getByRole('button', { name: '客户' })).toBeOnTheScreen();
});

test('pills hand over the whole choice, and the fixed label stays', async () => {
  const heard: unknown[] = [];
  const data = [
    { label: '全部', value: null },
    { label: '待排单', value: '3' },
  ];
  await render(<PillDropdownMenu data={data} label="筛选" handler={(...choice) => heard.push(choice)} />);
  await tap('button', '筛选');
  await tap('radio', '待排单');
  expect(heard).toEqual([[1, data[1]]]);
  // The trigger is still found by its fixed label after the choice; the checked pill alone shows
  // what was chosen.
  await tap('button', '筛选');
  expect(screen.getByRole('radio', { name: '待排单' })).toBeChecked();
});
