/*
 * Plays the preorder screens as a user would, against a made-up company whose records the tests
 * can read and change directly. A test lays down records, opens a screen, taps what is written
 * there, and then checks the records, the variables of the last query or the messages reported.
 * Answers arrive later than the taps, so results are awaited before anything is compared. Several
 * tests disturb the usual course on purpose: an answer is lost or held back, or a record changes
 * behind the open screen.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { startTasks } from '@/Shell/Tasks/tasks';
import {
  company,
  hooks,
  openScreen,
  reports,
  secondThought,
  shoot,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';
import { currentRoute, goBack, navigate } from '@/Store/navigation';
import { meter, reserved } from './preorders.test.records';

/**
 * Reads the status from the company's record, not from the screen, so it shows what was really
 * saved.
 */
const status = (id: string) => company.need('Preorder', id).status;

beforeAll(startTasks);

test('a status begins anew with its own sort and without filters, but keeps the kind of goods', async () => {
  // Three preorders differ in status or kind of goods. The list starts with finished goods still
  // being picked, which fits only the first one, hence the count of 1.
  reserved();
  reserved({ status: 'completed', completedAt: company.now() });
  reserved({ variantCategory: 'raw' });
  await openScreen('PreorderList');
  await screen.findByText('待预占 ( 1 )');
  await tap('展开全部2个产品');
  expect(await screen.findAllByText('7 天')).toHaveLength(2);

  await tap('坯布');
  await waitFor(() => expect(hooks.asked('preorders')).toMatchObject({ variantCategory: 'raw' }));
  await tap('预占天数');
  // Sorting by days is set only so that the change of status has something to undo: afterwards the
  // order is by creation again, while the raw goods stay chosen.
  const byDays = { field: 'TotalHoldInterval', direction: 'DESC' };
  await waitFor(() => expect(hooks.asked('preorders')).toMatchObject({ orderBy: byDays, page: 1 }));
  await tap('已预占 ( 0 )');
  await waitFor(() =>
    expect(hooks.asked('preorders')).toMatchObject({
      status: 'completed',
      variantCategory: 'raw',
      orderBy: { field: 'CreatedAt', direction: 'DESC' },
    }),
  );
  await screen.findByText('剩余预占天数');
});

test('of a line without a number of rolls the length that is missing is named', async () => {
  const { preorder, items, rolls } = reserved();
  // Without a number of rolls on either the order lines or the preorder lines, the question has to
  // count in metres.
  for (const { id } of company.all('OrderItem')) company.update('OrderItem', id, { batchCount: null });
  for (const { id } of items) company.update('PreorderItem', id, { batchCount: null });
  // One roll of 50 m is held for the first line and none for the second, which gives 50 / 100 and
  // 0 / 100.
  company.update('BatchCloth', rolls[0]!.id, { preorderItemId: items[0]!.id, allocStatus: 'holding' });
  await openScreen('PreorderDetail', { id: preorder.id, data: {} });
  await tap('完成预占');
  await screen.findByText('JC-红 - 红 只预占 50 / 100 米\nJC-蓝 - 蓝 只预占 0 / 100 米\n确认完成预占吗？');
  await tap('取消');
});

test('rolls are held for a line, the preorder is finished, and its rolls leave in one shipment', async () => {
  const { preorder, items, rolls, order } = reserved();
  await openScreen('PreorderDetail', { id: preorder.id, data: {} });
  // The first of the equal buttons belongs to items[0], the line whose goods the two scanned codes
  // carry.
  await fireEvent.press((await screen.findAllByText('录入布匹'))[0]!);
  await shoot('2609000001', '2609000002');
  const held = () => rolls.map(({ id }) => company.need('BatchCloth', id).preorderItemId);
  await waitFor(() => expect(held()).toEqual([items[0]!.id, items[0]!.id]));
  await act(async () => goBack());
  await screen.findByText(/2 \/ 2 匹/);

  await tap('完成预占');
  // Only the second line is named, since the first has its 2 of 2 rolls.
  await screen.findByText('JC-蓝 - 蓝 只预占 0 / 2 匹\n确认完成预占吗？');
  await tap('确定');
  await screen.findByText('查看单据');
  expect(status(preorder.id)).toBe('completed');
  await secondThought();
  await tap('创建出仓单');
  await tap('确认');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建成功'));
  const [shipment, ...others] = company.all('Shipment');
  expect([shipment?.orderId, shipment?.status, others]).toEqual([order.id, 'picking', []]);
  const [first] = company.list(shipment!, 'items');
  // Both rolls point to the same shipment line, so a line of goods isn't split by roll.
  expect(rolls.map(({ id }) => company.need('BatchCloth', id).shipmentItemId)).toEqual([first.id, first.id]);
  await screen.findByText(/已配货/);
  // What has gone into a shipment can't go into another one.
  await secondThought();
  await tap('创建出仓单');
  // The first shipment took all 100 m, so 0 m are left to send. Insisting gets past this question,
  // but the request is still refused because the rolls are already allotted.
  await screen.findByText(/^您确定要创建出仓单吗？ JC-红 红 待发货数量只有 0 米，本次 100 米/);
  await tap('仍要提交');
  await waitFor(() => expect(reports.at(-1)).toMatch(/^error 预占的布匹已配货/));
  await act(async () => goBack());
});

test('what was reserved for a sample order leaves as samples', async () => {
  const { preorder, order } = reserved({ status: 'completed', completedAt: company.now() });
  const { id: orderTypeId } = company.create('OrderType', { name: '样品订单', productCategory: 'samples' });
  // The kind of order is set before the screen opens, so that the preorder is read with it.
  company.update('Order', order.id, { orderTypeId });
  await openScreen('PreorderDetail', { id: preorder.id });
  await tap('创建出仓单');
  await tap('确认');
  await waitFor(() => expect(company.all('Shipment')).toMatchObject([{ batchCategory: 'samples' }]));
});

test('reserved goods that have left from their order aren’t shipped once more unasked', async () => {
  const { preorder, order, lines } = reserved({ status: 'completed', completedAt: company.now() });
  // These goods leave straight from the order lines, past the preorder: 100 ordered less 100
  // shipped leaves 0 for each line, though the preorder would send 100 once more.
  const items = lines.map(({ id: orderItemId, productVariantId }) => ({
    orderItemId,
    productVariantId,
    quantity: 100,
    ...meter,
  }));
  company.create('Shipment', { orderId: order.id, status: 'picking', items });
  await openScreen('PreorderDetail', { id: preorder.id });
  await tap('创建出仓单');
  // The pattern runs to the end of the text, so both lines must be named and nothing may follow
  // them.
  await screen.findByText(
    /吗？ JC-红 红 待发货数量只有 0 米，本次 100 米 JC-蓝 蓝 待发货数量只有 0 米，本次 100 米$/,
  );
  await tap('取消');
  expect(company.all('Shipment')).toHaveLength(1);
});

test('after a lost answer nobody makes a second shipment unasked', async () => {
  const { preorder } = reserved({ status: 'completed', completedAt: company.now() });
  await openScreen('PreorderDetail', { id: preorder.id });
  // The request reaches the company and only its answer is lost. The one shipment counted at the
  // end comes from this first try, as the second is cancelled.
  hooks.next({ lost: true }, 'createShipmentFromOrder');
  await tap('创建出仓单');
  await tap('确认');
  await waitFor(() => expect(reports.at(-1)).toMatch(/^error 没有收到服务器的答复/));
  await secondThought();
  await tap('创建出仓单');
  await screen.findByText('出仓单可能已经创建');
  await tap('取消');
  expect(company.all('Shipment')).toHaveLength(1);
});

test('who goes back while the answer is due makes no second shipment', async () => {
  const { preorder } = reserved({ status: 'completed', completedAt: company.now() });
  // The list is opened first so that going back from the detail has somewhere to lead.
  await openScreen('PreorderList');
  const answer = hooks.hold('createShipmentFromOrder');
  await act(async () => navigate('PreorderDetail', { id: preorder.id }));
  await tap('创建出仓单');
  await tap('确认');
  // Going back before the request has left would test something else, so its count is awaited
  // first.
  await waitFor(() => expect(hooks.count('createShipmentFromOrder')).toBe(1));
  await act(async () => goBack());
  await secondThought();
  await act(async () => navigate('PreorderDetail', { id: preorder.id }));
  await tap('创建出仓单');
  // The usual question still appears, because the first answer hasn't come yet. It is let through
  // only while this question stands open, so the doubt must be noticed on confirming, not on
  // opening.
  await screen.findByText('您确定要创建出仓单吗？');
  answer();
  await tap('确认');
  await screen.findByText('上次操作可能已经成功');
  await tap('取消');
  expect(company.all('Shipment')).toHaveLength(1);
});

test('what a colleague has finished meanwhile shows as it stands', async () => {
  const { preorder } = reserved();
  await openScreen('PreorderDetail', { id: preorder.id });
  await screen.findByText('完成预占');
  // The record changes without the screen being told, so the button to finish is still there to be
  // tapped.
  company.update('Preorder', preorder.id, { status: 'completed', completedAt: company.now() });
  await tap('完成预占');
  await tap('确定');
  await waitFor(() => expect(reports.at(-1)).toMatch(/^error .*已预占/));
  // This action is found only if the refused attempt has made the screen show the new status;
  // carrying it out brings the preorder back to picking.
  await tap('更多');
  await tap('取消预占');
  await tap('确定');
  await screen.findByText('完成预占');
  expect(status(preorder.id)).toBe('picking');
});

test('the warehouse knows a preorder by its number, not by its customer', async () => {
  // Signing in comes before the screens open, since what they show depends on who is looking.
  await signInAs('马小军');
  const { preorder } = reserved();
  await openScreen('PreorderList');
  await tap('YZ1');
  await screen.findByText('完成预占');
  expect([preorder.number, screen.queryByText('云裳')]).toEqual(['YZ1', null]);
  await openScreen('DefaultPreorderDocument', { data: preorder });
  // Something that does appear is awaited first: a check for missing text would also pass on a
  // page that is still empty.
  await screen.findByText(/^打印日期/);
  expect(screen.queryByText(/云裳/)).toBeNull();
});

test('the days of a line are whole ones, and a line can be voided', async () => {
  const { preorder, items } = reserved();
  await openScreen('PreorderDetail', { id: preorder.id });
  await fireEvent.press((await screen.findAllByText('编辑预占天数'))[0]!);
  await screen.findByDisplayValue('7');
  await type('预占天数', '');
  await tap('保存');
  // The whole list of messages is compared, so the empty field gives exactly one error and no
  // success.
  expect(reports).toEqual(['error 请填写预占天数']);
  await type('预占天数', '15.5');
  await tap('保存');
  await waitFor(() => expect(currentRoute()?.name).toBe('PreorderDetail'));
  // The fraction is dropped, not rounded: 15.5 is saved as 15.
  expect(company.need('PreorderItem', items[0]!.id).holdInterval).toBe(15);
  await screen.findByText(/15 天/);

  // The second line is voided, which leaves one of the two.
  await fireEvent.press((await screen.findAllByText('作废单项'))[1]!);
  await tap('确定');
  await waitFor(() => expect(reports.at(-1)).toBe('success 作废单项成功'));
  expect(company.list(company.need('Preorder', preorder.id), 'items')).toHaveLength(1);
});
