/*
 * Runs the favourites screen on a test company and checks what ends up in the store after taps and
 * drags. `favour` fills the store directly, `stored` reads back the texts in order, and `drag`
 * plays a long press on the grid. The cases cover adding and removing, the limit, sorting, and
 * sorting while part of the menu is missing.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import shoppingCart, { type WorkTabItem } from '@/Store/shoppingCart';
import store from '@/Store/store';
import { blank, company, hooks, openScreen, reports, tap } from '../testing';

const routes = { Order: blank };

const stored = () => store.getState().shoppingCart.oftenUsedWorkTabItems.map(({ text }: WorkTabItem) => text);
/**
 * The list given replaces the stored one, as the first test shows: it goes from one favourite to
 * twelve and finds twelve. The text doubles as the id.
 */
const favour = (texts: string[], route = 'Order') =>
  store.dispatch(shoppingCart.addOftenUsedWorkTabItems(texts.map((text) => ({ id: text, text, route }))));

const touch = (name: string, pageX: number, pageY: number) =>
  fireEvent(screen.getByTestId('sortable-grid'), name, { nativeEvent: { pageX, pageY } });
/**
 * The finger rests 200 ms before it moves, long enough to pick the tile up. The way from (50, 50)
 * to (250, 150) takes the first favourite to the last place, both among six and among three. Fake
 * timers are on just for this, as the queries around it wait in real time.
 */
const drag = async () => {
  jest.useFakeTimers();
  await touch('responderGrant', 50, 50);
  await act(() => jest.advanceTimersByTimeAsync(200));
  await touch('responderMove', 250, 150);
  await touch('responderRelease', 250, 150);
  jest.useRealTimers();
};

const names = ['大货订单', '现货订单', '外贸订单', '加工订单', '样品订单', '来料订单'];

// The menu then holds one entry for each of these order types, all with the route `Order`, the one
// page the role permits.
beforeEach(() => {
  for (const name of names) company.create('OrderType', { name });
  const root = company.called('Role', 'root');
  company.update('Role', root.id, { appMenuAllowed: ['Order'] });
});

test('entries of the menu become favourites, at most twelve, and can be removed', async () => {
  favour([]);
  await openScreen('WorkTabSetting', undefined, routes);
  await screen.findByText('点击对应的功能即可添加到常用');
  await tap('添加现货订单');
  await tap('添加大货订单');
  expect(stored()).toEqual(['现货订单', '大货订单']);
  expect(screen.queryByLabelText('添加现货订单')).toBeNull();
  await tap('移除现货订单');
  await screen.findByLabelText('添加现货订单');
  expect(stored()).toEqual(['大货订单']);

  // Those that the role no longer permits count, too.
  await act(async () => favour(Array.from({ length: 12 }, (_, index) => `以前的功能 ${index}`)));
  await tap('添加现货订单');
  expect(reports).toEqual(['error 超过最大限制，请删除部分后重试']);
  expect(stored()).toHaveLength(12);
});

test('a long press picks a favourite up, and the others make room for it', async () => {
  favour([...names, '以前的功能']);
  await openScreen('WorkTabSetting', undefined, routes);
  await screen.findByLabelText('移除大货订单');

  jest.useFakeTimers();
  // A finger that moves on at once scrolls the page.
  await touch('responderGrant', 50, 50);
  await touch('responderMove', 50, 90);
  await act(() => jest.advanceTimersByTimeAsync(300));
  await touch('responderMove', 700, 50);
  await touch('responderRelease', 700, 50);
  jest.useRealTimers();
  // All seven are still there: a finished drag would have saved the order and thereby dropped the
  // seventh, which has no entry in the menu.
  expect(stored()).toHaveLength(7);

  await drag();
  // Sorting saves what the grid shows, so the favourite without a menu entry is gone.
  expect(stored()).toEqual(['现货订单', '外贸订单', '加工订单', '样品订单', '来料订单', '大货订单']);
});

test('favourites stay in order while one whose menu entry is not loaded yet could get lost', async () => {
  const all = ['成品布匹', '大货订单', '半成品布匹'];
  const items = all.map((text) => ({
    id: text,
    text,
    route: text === '大货订单' ? 'Order' : 'RawBatchCloths',
  }));
  store.dispatch(shoppingCart.addOftenUsedWorkTabItems(items));
  company.update('Role', company.called('Role', 'root').id, {
    appMenuAllowed: ['Order', 'RawBatchCloths'],
  });
  // The entry 大货订单 comes from the order types. While their answer is an error, the grid shows two
  // of the three favourites, and saving its order would lose the third.
  hooks.next({ message: '服务器繁忙' }, 'orderTypes');
  await openScreen('WorkTabSetting', undefined, routes);
  await screen.findByLabelText('移除半成品布匹');
  await drag();
  expect(stored()).toEqual(all);
  await tap('重试');
  await screen.findByLabelText('移除大货订单');
  await drag();
  expect(stored()).toEqual(['大货订单', '半成品布匹', '成品布匹']);
});
