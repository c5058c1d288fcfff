/*
 * Runs the settings screens against a test company and checks both what the user sees and what is
 * stored. `hooks.next` makes the next call of a mutation fail, `hooks.count` tells how often
 * something was asked, and `reports` collects the messages shown to the user. Many steps wait for
 * a result on the screen first, because the stored data or the absence of a text proves something
 * only after that.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, secondThought, signInAs, tap, type } from '@/Shell/testing';
import customerFormDraft from '@/Store/Drafts/customerFormDraft';
import orderDraft from '@/Store/Drafts/orderDraft';
import { defineRoutes } from '@/Store/routes';
import shoppingCart from '@/Store/shoppingCart';
import store from '@/Store/store';

/**
 * `choose` belongs to the mock of the picker, not to the real module, hence the type taken from
 * the mock's own file.
 */
const { choose }: typeof import('../../../../__mocks__/expo-image-picker') = require('expo-image-picker');

/**
 * Loads the screen only when its route is opened.
 */
const tab = defineRoutes({ Setting: { getComponent: () => require('@/Shell/Setting/Setting').Setting } });

/** The question itself bears the name of its button. */
const confirm = async () => fireEvent.press((await screen.findAllByText('确认')).at(-1)!);
/**
 * The route on top of the stack, read from the store because signing out changes the screen from
 * outside the test.
 */
const shown = () => store.getState().nav.routes.at(-1)?.routeName;

test('drafts go with the one who signs out, and only once that has happened', async () => {
  store.dispatch(orderDraft.orderValuesDraft({ customer: 'c' }));
  store.dispatch(customerFormDraft.customerFormValuesDraft({ customer: 'c' }));
  store.dispatch(shoppingCart.addOfferItems({ a: { id: 'a' } }));
  store.dispatch(shoppingCart.addItems({ a: { id: 'a' } }));
  // Counts the entries of the order draft, the customer draft, the offer items and the cart items,
  // in this order. A part that was cleared to null or undefined counts as 0.
  const kept = () => {
    const { orderDraft: order, customerFormDraft: customer, shoppingCart: cart } = store.getState();
    const parts = [order.orderValue, customer.customerValue, cart.offerItems, cart.items];
    return parts.map((values) => Object.keys(values ?? {}).length);
  };

  await openScreen('Setting', undefined, tab);
  await tap('设置');
  await tap('清除草稿');
  await confirm();
  await tap('安全退出账户');
  await tap('取消');
  // The draft switch is on, yet cancelling the sign-out leaves all four.
  expect(kept()).toEqual([1, 1, 1, 1]);
  await secondThought();

  // The second way to stay signed in: the user agrees, but the server refuses.
  hooks.next({ message: '服务器繁忙' }, 'signOutUser');
  await tap('安全退出账户');
  await tap('确定退出');
  await waitFor(() => expect(reports).toEqual(['error 服务器繁忙']));
  await secondThought();
  expect(kept()).toEqual([1, 1, 1, 1]);

  await tap('安全退出账户');
  await tap('确定退出');
  await waitFor(() => expect(shown()).toBe('Login'));
  // The order draft and the offer items are gone; the customer draft and the ordinary cart items
  // are kept.
  expect(kept()).toEqual([0, 1, 0, 1]);
});

test('only the root role turns the simple mode, and is warned before', async () => {
  // Reads the stored setting at each call, so that the switch and the server's value can be
  // checked apart.
  const flag = () => company.all('Setting').find(({ code }) => code === 'simple_mode')!.flag;
  await openScreen('AppSettings');
  await tap('安全模式');
  await tap('取消');
  await secondThought();
  // Cancelling the warning must not send anything.
  expect(hooks.count('updateSetting')).toBe(0);
  await tap('安全模式');
  await confirm();
  await waitFor(() => expect(screen.getByRole('switch', { name: '安全模式' })).toBeChecked());
  expect(flag()).toBe(true);
  await secondThought();
  // Turning off needs no `confirm()`, since only turning on is asked about.
  await tap('安全模式');
  await waitFor(() => expect(screen.getByRole('switch', { name: '安全模式' })).not.toBeChecked());
  expect(flag()).toBe(false);
});

test('a seller is offered no simple mode', async () => {
  await signInAs('陈思远');
  await openScreen('AppSettings');
  await screen.findByText('清除草稿');
  // Until the staff member is known the switch is hidden from everyone, so its absence counts only
  // after this query was asked.
  await waitFor(() => expect(hooks.count('currentStaff')).toBe(1));
  expect(screen.queryByText('安全模式')).toBeNull();
});

test('push kinds turned one right after the other are all saved; a refusal shows what holds', async () => {
  const { id } = company.called('Employee', '周雅琴');
  // One kind is enabled beforehand, to show that saving others doesn't switch it off.
  company.update('Employee', id, { setting: { notification: [{ name: 'order_pass', value: 'enable' }] } });
  const overdue = () => screen.getByRole('switch', { name: '接受订单延期推送' });
  await openScreen('NotificationManager');
  await tap('接受订单延期推送');
  await tap('接受回款类推送');
  // The second save must carry the first tap's choice too, since each save sends all four kinds.
  await waitFor(() =>
    expect(company.find('Employee', id)!.setting.notification).toEqual([
      { name: 'order_update_sub_status', value: 'disable' },
      { name: 'order_pass', value: 'enable' },
      { name: 'order_overdue', value: 'enable' },
      { name: 'receivable_item_create', value: 'enable' },
    ]),
  );
  expect(overdue()).toBeChecked();

  hooks.next({ message: '服务器繁忙' }, 'updateEmployee');
  await tap('接受订单延期推送');
  await waitFor(() => expect(reports).toEqual(['error 服务器繁忙']));
  // The tap turned the switch off; after the refusal it is on again, as it was saved before.
  await waitFor(() => expect(overdue()).toBeChecked());
});

test('messages are written, changed and taken off the board; their picture stays unless another is picked', async () => {
  // Empties the board, so that the messages counted below are those made here.
  for (const { id } of company.all('Broadcast')) company.void('Broadcast', id);
  await openScreen('FactoryBroadcasts');
  await tap('新建');
  await type('标题', '停电通知');
  await type('内容', '周三上午停电');
  // Sets what the picker will return, and so must come before the tap that opens it.
  choose('配电箱');
  await tap('点击上传图片');
  await tap('从照片图库中选择...');
  await screen.findByLabelText('查看图片，共 1 张');
  hooks.next({ message: '服务器繁忙' }, 'createBroadcast');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['error 服务器繁忙']));
  // Nothing is typed or picked anew: after a refusal the form still holds the texts and the
  // picture.
  await tap('提交');
  await screen.findByText('标题：停电通知');
  expect(reports.at(-1)).toBe('success 新建成功');
  const [made] = company.all('Broadcast');
  expect(made!.imageId).toBeTruthy();

  await tap('标题：停电通知');
  await type('内容', '改到周四');
  await tap('提交');
  await screen.findByText('内容：改到周四');
  // Exactly one message with the same `imageId`: the change neither made a second one nor lost the
  // picture, though only the content was edited.
  expect(company.all('Broadcast')).toEqual([
    expect.objectContaining({ title: '停电通知', imageId: made!.imageId }),
  ]);

  await tap('删除停电通知');
  await tap('确定');
  await waitFor(() => expect(reports.at(-1)).toBe('success 删除成功'));
  await waitFor(() => expect(screen.queryByText('标题：停电通知')).toBeNull());
  expect(company.all('Broadcast')).toEqual([]);
});
