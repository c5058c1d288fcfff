/*
 * Renders the tab components and checks which texts they show, which tab is selected and what the
 * callbacks hear. The helpers find tabs by role and selected state, so the components have to set
 * both. Rerenders with changed data show whether a selection survives.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { BorderedSegmentedControl } from './BorderedSegmentedControl';
import { CountSegmentTabs } from './CountSegmentTabs';
import { SegmentTabs } from './SegmentTabs';
import { SwipeTabs } from './SwipeTabs';
import { TabButtons } from './TabButtons';

/**
 * Takes the first child of each Text in a tab, so a name and a count drawn as separate Texts come
 * out as two entries.
 */
const shown = (options?: { selected: boolean }) =>
  screen
    .queryAllByRole('tab', options)
    .flatMap((tab) => tab.queryAll(({ type }) => type === 'Text'))
    .map(({ children }) => children[0]);
const active = () => shown({ selected: true });
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('tab', { name }));

test("a touch selects among the screen's own buttons, which may have new titles by then", async () => {
  const heard: string[] = [];
  const buttons = ['全部', '待配货', '已发货'].map((title) => ({
    title,
    id: title,
    isSelected: title === '全部',
    onClick: (id: string) => heard.push(id),
  }));
  const { rerender } = await render(<TabButtons buttons={buttons} />);
  await press('已发货');
  // A second touch on the selected button still has to reach `onClick`.
  await press('已发货');
  expect(heard).toEqual(['已发货', '已发货']);
  buttons[2].title = '已发货 ( 10 )';
  await rerender(<TabButtons buttons={buttons} />);
  expect(active()).toEqual(['已发货 ( 10 )']);
  expect(buttons.map(({ isSelected }) => isSelected)).toEqual([false, false, true]);
  // New objects bring their own flags: with all of them false, the earlier touch is forgotten.
  await rerender(<TabButtons buttons={buttons.map((button) => ({ ...button, isSelected: false }))} />);
  expect(active()).toEqual([]);
});

test('segments tell their counts, up to 99', async () => {
  // The last four give no suffix and so one Text each: three pairs and four single names make the
  // ten entries expected.
  const counts = [12, '99', 100, '0', '', undefined, '-'];
  await render(<SegmentTabs data={counts.map((extraString) => ({ name: '布', extraString }))} />);
  expect(shown()).toEqual(['布', '  12', '布', '  99', '布', '  99+', '布', '布', '布', '布']);
});

test('a segment is reported with its item, and only when it is not the active one', async () => {
  const onTabChange = jest.fn();
  const data = [
    { name: '收款账户', extraString: 3 },
    { name: '付款账户', extraString: 12 },
  ];
  const { rerender } = await render(<CountSegmentTabs multipleLine data={data} onTabChange={onTabChange} />);
  // The first segment is active from the start, so only the touch after this one is reported.
  await press(/收款账户/);
  await press(/付款账户/);
  expect(onTabChange.mock.calls).toEqual([[1, data[1]]]);
  expect(active()).toEqual(['付款账户', '( 12 )']);

  const onTabPress = jest.fn();
  const several = { values: ['产品', '订单'], multiple: true, selectedIndices: [0, 1], onTabPress };
  await rerender(<BorderedSegmentedControl {...several} />);
  // Already selected, yet reported because of `multiple`; the later touch on the disabled control
  // isn't.
  await press('产品');
  await rerender(<BorderedSegmentedControl {...several} enabled={false} />);
  await press('订单');
  expect(onTabPress.mock.calls).toEqual([[0]]);
});

test('the pages of a record outlive new counts and tabs that come and go', async () => {
  const built: string[] = [];
  const opened: string[] = [];
  function Page({ name }: { name: string }) {
    // A state initialiser runs when a component mounts and not when it redraws, so `built` tells
    // whether a page was built anew.
    useState(() => built.push(name));
    return <Text>{`${name}的内容`}</Text>;
  }
  const tabs = (...titles: [id: string, title?: string][]) => (
    <SwipeTabs
      pages={titles.map(([id, title = id]) => ({ id, title, page: <Page name={id} /> }))}
      initialId="发货"
      onOpen={(id) => opened.push(id)}
    />
  );
  const { rerender } = await render(tabs(['详情'], ['发货'], ['动态']));
  expect([built, active()]).toEqual([['发货'], ['发货']]);
  await press('详情');
  // The new tab in front moves the open page from index 0 to 1. It is followed by its `id`, so it
  // stays open and isn't built again.
  await rerender(tabs(['审批'], ['详情', '详情 ( 3 )'], ['发货', '发货 ( 12 )'], ['动态']));
  expect([built, active()]).toEqual([['发货', '详情'], ['详情 ( 3 )']]);
  // The open page is gone, so the one opened before it returns: of '发货' and '详情', only '发货' is
  // still there. It had stayed mounted, hence no new entry in `built`.
  await rerender(tabs(['审批'], ['发货'], ['动态']));
  expect([built, active()]).toEqual([['发货', '详情'], ['发货']]);
  await press('动态');
  // Neither the initial page nor the fallback to '发货' is heard, only the two touches.
  expect(opened).toEqual(['详情', '动态']);
});
