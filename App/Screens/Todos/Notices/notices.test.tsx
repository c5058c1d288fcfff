/*
 * Tests the notifications and the activity feed through their screens. The helper tell writes a
 * record, an activity about it and an unread notification, so one call supplies both screens.
 * Results are read from the screen, from the current route, from the variables of the last query
 * and from the stored notifications.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { blank, company, hooks, openScreen, reports, signInAs, tap } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';

/** Tells the signed-in staff member of a record; gives the notification. */
function tell(text: string, category: string, type: string, values: object = {}) {
  const receiver = company.called('Employee', '周雅琴');
  const record = company.create(type, values);
  // The same record is both what the notification is about and what it opens.
  const about = { trackableId: record.id, trackableType: type, routableId: record.id, routableType: type };
  const { id: activityId } = company.create('Activity', {
    key: 'told',
    text,
    ownerId: receiver.id,
    ...about,
  });
  return company.create('Notification', { receiverId: receiver.id, category, read: false, activityId });
}

/**
 * Looks at the stored notification rather than at the card, which already seems read before the
 * server has answered.
 */
const isRead = ({ id }: { id: string }) => company.need('Notification', id).read;

test('a touch on a notification marks it as read and opens its record', async () => {
  // An unread order keeps the list in its starting category, so the shipment is out of sight until
  // its category is tapped.
  const order = tell('客户催货', 'order', 'Order', { orderNumber: 'XS-1' });
  const shipment = tell('等待配货', 'shipment', 'Shipment', { number: 'CC-1' });
  // The route of the shipment gets a blank screen, since it matters only that it is reached.
  await openScreen('Notifications', undefined, { OutStorageDetail: blank });
  await screen.findByText('周雅琴 客户催货');
  expect(screen.queryByText('周雅琴 等待配货')).toBeNull();
  await screen.findByLabelText('订单有未读消息');

  await tap('出仓');
  await tap('周雅琴 等待配货');
  await waitFor(() => expect(currentRoute()?.name).toBe('OutStorageDetail'));
  await waitFor(() => expect(isRead(shipment)).toBe(true));
  // The order was listed but not touched, and being seen must not count as being read.
  expect(isRead(order)).toBe(false);
});

test('what is new stands open, also in a category that is out of sight', async () => {
  // Nothing is unread under 'order', so the list has to move to this category by itself.
  tell('等待审核', 'auditing', 'Refund', { number: 'TH-1' });
  await openScreen('Notifications');
  await screen.findByText('周雅琴 等待审核');
});

test('all can be marked as read at once; a failure is told and changes nothing', async () => {
  // Two categories, of which one is shown: marking all must reach the other one too.
  const told = [
    tell('催货', 'order', 'Order', { orderNumber: 'XS-1' }),
    tell('到账', 'finance', 'Customer', { name: '云裳' }),
  ];
  await openScreen('Notifications');
  // Makes the next attempt fail, and that one alone; the second try below goes through.
  hooks.next({ message: '服务器繁忙' }, 'markAllNotificationAsRead');
  await tap('全部已读');
  await tap('确定');
  await waitFor(() => expect(reports).toEqual(['error 服务器繁忙']));
  expect(told.map(isRead)).toEqual([false, false]);

  await tap('全部已读');
  await tap('确定');
  // The button goes once the number of unread notifications has come back as zero.
  await waitFor(() => expect(screen.queryByText('全部已读')).toBeNull());
  expect(reports.at(-1)).toBe('success 操作成功！');
  expect(told.map(isRead)).toEqual([true, true]);
  await waitFor(() => expect(screen.queryByText('新消息')).toBeNull());
});

const asked = () => hooks.asked('activities');

test('one filter at a time narrows the activities of the company', async () => {
  tell('改了交期', 'order', 'Order', { orderNumber: 'XS-1' });
  await openScreen('Activities');
  await screen.findByText('改了交期');

  await tap('类型');
  await tap('请输入关键词');
  await tap('发货单');
  await tap('完成');
  await waitFor(() => expect(asked()).toMatchObject({ trackableType: 'Shipment' }));
  await waitFor(() => expect(screen.queryByText('改了交期')).toBeNull());

  // The second filter replaces the first: departmentId is set and trackableType is null again,
  // rather than both holding together.
  const [department] = company.all('Department');
  await tap('部门');
  await tap('请输入关键词');
  await tap(department!.name);
  await tap('完成');
  await waitFor(() => expect(asked()).toMatchObject({ departmentId: department!.id, trackableType: null }));
});

test('whose role denies the activities sees none, and goes back', async () => {
  tell('改了交期', 'order', 'Order', { orderNumber: 'XS-1' });
  const staff = company.called('Employee', '周雅琴');
  // A name in appMenu takes the page away, so 'Timeline' here denies the activities.
  company.update('Role', staff.roleId, { appMenu: ['Timeline'] });
  await signInAs('周雅琴');
  await openScreen('Activities');
  await screen.findByText('您无权查看此页面');
  expect(screen.queryByText('改了交期')).toBeNull();
  // The way back has to work without the filter header, which is not drawn for a denied role.
  await tap('返回');
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});
