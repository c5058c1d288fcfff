/*
 * Drives the reception screens from outside, by opening, tapping and typing, against a simulated
 * company whose records can be changed behind the screen's back. A test usually creates a
 * reception, opens its screen, acts as a user would, and then checks both the messages shown and
 * the records left. `received` and `open` build the common starting point, and `reported` and
 * `menu` wait for the screen to catch up. Changes made directly in the records play the part of
 * colleagues working at the same time.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  company,
  hooks,
  openScreen,
  pressTwice,
  reports,
  secondThought,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';

import { currentRoute, goBack } from '@/Store/navigation';

/**
 * Typed as the mock and not as the real module, so that its `choose` is known.
 */
const photos: typeof import('../../../../__mocks__/expo-image-picker') = require('expo-image-picker');

type Values = Record<string, unknown>;

/** A roll of 40 m. */
const enterRoll = (productVariantId: string, receptionItemId: string) =>
  company.create('BatchCloth', {
    productVariantId,
    receptionItemId,
    unifieldLabelValue: 40,
    unifieldLabelUnit: 'meter',
  });

/** A reception of 100 m of one cloth, of which `rolls` rolls are made. */
function received(status: string, { rolls = 0, line = {} }: { rolls?: number; line?: Values } = {}) {
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const warehouse = company.create('Warehouse', { name: '成品仓' });
  const reception = company.create('Reception', {
    status,
    warehouseId: warehouse.id,
    arrivedAt: status === 'delivering' ? null : '2026-12-30T08:20:00+08:00',
  });
  // False for goods on their way, and spreading false adds nothing, so such a line has only
  // expected figures. `line` is spread last and can override any of the defaults.
  const arrived = status !== 'delivering' && { receivedQuantity: 100, receivedBatchCount: 3 };
  const item = company.create('ReceptionItem', {
    receptionId: reception.id,
    productVariantId: variant.id,
    quantityUnit: 'meter',
    expectedQuantity: 100,
    expectedBatchCount: 3,
    ...arrived,
    ...line,
  });
  // Each roll measures 40 m, so two of them make 80 of the 100 m received.
  for (let count = 0; count < rolls; count++) enterRoll(variant.id, item.id);
  return { reception, item, variant };
}

/**
 * The status picks the screen, and the promise yields the created records only after that screen
 * has opened. Tests that must alter records before the first read call `received` and `openScreen`
 * themselves.
 */
const open = (status: string, more?: Parameters<typeof received>[1], params: Values = {}) => {
  const made = received(status, more);
  const route = status === 'delivering' ? 'IncomingStorageShippedDetail' : 'IncomingStorageDetail';
  return openScreen(route, { data: { id: made.reception.id }, ...params }).then(() => made);
};

/**
 * Compares the whole list in order, so a test with several steps has to name its earlier messages
 * again.
 */
const reported = (...texts: string[]) => waitFor(() => expect(reports).toEqual(texts));

/** The first "更多" is the reception's own menu. */
const menu = async (entry: string, at = 0) => {
  // Menus appear as the lines load, so it waits until there are more than `at` of them. Index 1 is
  // the menu of the first line.
  await waitFor(() => expect(screen.getAllByLabelText('更多').length).toBeGreaterThan(at));
  await fireEvent.press(screen.getAllByLabelText('更多')[at]!);
  await tap(entry);
};

// The columns are the rolls made at first, the answer given, and the rolls left at the end. A
// reception with rolls asks whether they go too: "否" voids the reception and keeps all 3, "是"
// leaves none.
describe('voiding a reception', () => {
  test.each([
    ['without rolls', 0, '确认作废', 0],
    ['and keeping its rolls', 2, '否', 3],
    ['with its rolls', 2, '是', 0],
  ])('%s', async (_, rolls, answer, left) => {
    const { reception, item, variant } = await open('arrived', { rolls }, {});
    await screen.findByText('录入布匹');
    // A colleague enters one more meanwhile, and holds it for an order.
    if (rolls) company.records.put({ ...enterRoll(variant.id, item.id), allocStatus: 'holding' });
    // The question must count what is there now and not what was loaded: 2 rolls and the
    // colleague's one make 3, or 120 m, of which 1 is held.
    await menu('作废入仓单');
    if (rolls) await screen.findByText(/已关联 3 匹布共计 120 米，其中 1 匹已预占，/);
    await tap(answer);
    await reported('success 删除入仓单成功！');
    expect(company.find('Reception', reception.id)).toBeUndefined();
    expect(company.all('BatchCloth')).toHaveLength(left);
    await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  });

  test.each([0, 1])(
    'with %i rolls tells of the plan to which its goods go back, where that has ended',
    async (rolls) => {
      // The plan is linked before the screen opens, so that the first read already carries it. The
      // hint is expected with and without rolls, as the two cases ask different questions.
      const { reception } = received('arrived', { rolls });
      const { id: productionId } = company.create('Production', { sn: 'SC1', status: 'shipped' });
      company.update('Reception', reception.id, { productionId });
      await openScreen('IncomingStorageDetail', { data: { id: reception.id } });
      await menu('作废入仓单');
      await screen.findByText(/产品会回到生产计划 SC1，再次出厂前请先在计划中点“重新出厂”$/);
    },
  );

  test('shows what keeps it', async () => {
    const { reception, variant } = await open('arrived', { rolls: 1 });
    const shipment = company.create('Shipment', { status: 'picking' });
    const sold = company.create('ShipmentItem', { shipmentId: shipment.id, productVariantId: variant.id });
    const [roll] = company.all('BatchCloth');
    // A roll that belongs to a shipment keeps the reception from being voided, and the user is led
    // to the list of what stands in the way.
    company.records.put({ ...roll!, shipmentItemId: sold.id });
    await menu('作废入仓单');
    await tap('是');
    await tap('查看关联数据');
    await waitFor(() => expect(currentRoute()).toMatchObject({ name: 'DeleteList' }));
    expect(currentRoute()?.params).toMatchObject({ id: reception.id, destroyingType: 'Reception' });
  });
});

// The line is priced in another currency on purpose: marking it must send the id and the colour
// and leave the currency out of the input.
test('a line is marked in a colour in its own currency, and voided', async () => {
  const { item } = await open('arrived', { line: { currencyUnit: 'usd' } }, {});
  await menu('标记颜色', 1);
  await tap('绿色');
  await reported('success 标记成功');
  const sent = hooks.asked('updateReceptionItem');
  expect(sent).toEqual({ input: { id: item.id, colorTag: 'green' } });
  await menu('作废产品', 1);
  await tap('确认');
  await reported('success 标记成功', 'success 作废成功');
  await waitFor(() => expect(screen.queryByText('JC01')).toBeNull());
  // The list below is loaded once, when it comes back into sight.
  goBack();
});

// One roll of 40 m against 100 m and 3 rolls falls short by either measure, so the question comes
// up, and cancelling leaves the status untouched.
test('who has finished with a delivery of which rolls are missing is asked first', async () => {
  const { reception } = await open('arrived', { rolls: 1 });
  await menu('标记验布完成');
  await screen.findByText('JC01 只入仓 40 / 100 米\n确定要标记验布完成吗？');
  await tap('取消');
  expect(company.need('Reception', reception.id).status).toBe('arrived');
});

// In each row 80 m are entered, and no question may come up. They nearly fill the 82 m of the
// first row, whose defective 40 m are not entered. In the second they nearly fill 41 + 40 = 81 m.
// The third is far short of 100 m, but both of its 2 rolls are there, and that is enough.
test.each([
  ['without its defective rolls', { receivedQuantity: 82, receivedDefectiveQuantity: 40 }],
  ['with them', { receivedQuantity: 41, receivedDefectiveQuantity: 40 }],
  ['whose rolls are all there, and shorter than told', { receivedQuantity: 100, receivedBatchCount: 2 }],
])('the inspection of a delivery %s is done at once, and only once', async (_, line) => {
  const { reception } = await open('arrived', { rolls: 2, line });
  await menu('标记验布完成');
  await reported('success 标记验布完成成功！');
  await screen.findByText('已完成');
  await menu('修改入仓单');
  expect(screen.queryByText('标记验布完成')).toBeNull();
  expect(company.need('Reception', reception.id).status).toBe('completed');
});

describe('stock without rolls', () => {
  // Only the quantity and the vat are typed. The number of rolls stays empty and is booked as 0.
  const typeStock = async () => {
    await tap('粗码入仓');
    await type('数量', '60.5');
    await type('缸号', '12');
  };

  test('is booked once, however often it is saved, in the vat of its line', async () => {
    // Part of what came is defective.
    const came = { receivedQuantity: 40, receivedDefectiveQuantity: 20.5 };
    // 40 m and 20.5 m defective make exactly the 60.5 m typed below, so the booking fits what came
    // and raises no question about the amount.
    await open('arrived', { line: { dyeVatNumber: '12', ...came } });
    await tap('粗码入仓');
    await tap('保存');
    await reported('error 请输入数量或匹数');
    await secondThought();
    await secondThought();
    await type('数量', '60.5');
    await pressTwice('保存');
    await reported('error 请输入数量或匹数', 'success 手动入仓成功');
    // Matching against a list of one also checks its length, so a second booking from the double
    // press would fail here.
    expect(company.all('WarehouseStock')).toMatchObject([{ quantity: 60.5, rawNum: '12' }]);
    await screen.findByText('粗码库存');
  });

  test('is booked once and told so when the answer gets lost', async () => {
    await open('arrived');
    await typeStock();
    // Only the answer is lost and the booking itself is stored. The modal has to find it by
    // reading the line again, report success and not book a second time.
    hooks.next({ lost: true }, 'updateReceptionItemStock');
    await tap('保存');
    await waitFor(() => expect(reports.at(-1)).toBe('success 手动入仓成功'));
    expect(company.all('WarehouseStock')).toMatchObject([{ quantity: 60.5 }]);
  });

  test('stands beside the rolls, and comes in twice only when that is meant', async () => {
    await open('arrived');
    // The first round books 60.5 m, which the card then shows beside 0 rolls. The second finds
    // only 100 - 60.5 = 39.5 m open and asks, and cancelling must leave the one entry.
    for (const answer of ['60.5 米 / 0 匹', '待入仓数量只有 39.5 米，本次 60.5 米']) {
      await typeStock();
      await tap('保存');
      await screen.findByText(answer);
      await secondThought();
    }
    await tap('取消');
    expect(company.all('WarehouseStock')).toMatchObject([{ quantity: 60.5 }]);
  });

  // The first value ends in the letter o, not in a zero. `typeStock` fills in a valid quantity
  // beforehand, so in each row only the field under test is wrong.
  test.each([
    ['数量', '6o', '数量只能填写数字'],
    ['匹数', '2.5', '匹数只能填写整数'],
  ])('takes no %s of %s', async (field, typed, refusal) => {
    await open('arrived');
    await typeStock();
    await type(field, typed);
    await tap('保存');
    await reported(`error ${refusal}`);
    expect(company.all('WarehouseStock')).toEqual([]);
  });
});

describe('rolls are entered for a line', () => {
  // Stands in for the target screen and draws nothing, as only the route and its parameters are
  // checked.
  const entry = { getComponent: () => () => null };

  test.each([
    ['with the day of its inspection', undefined, 'ManualReception'],
    ['not without that day', { code: 500, message: '查询失败' }, 'IncomingStorageDetail'],
  ])('%s', async (_, answer, shown) => {
    const { item, reception } = received('arrived');
    const task = company.create('QualityControlTask', {});
    company.update('ReceptionItem', item.id, { qualityControlTaskId: task.id });
    await openScreen('IncomingStorageDetail', { data: { id: reception.id } }, { ManualReception: entry });
    // The failure is set up after the screen has opened, so that it meets the query started by the
    // button.
    if (answer) hooks.next(answer, 'vatDate');
    await tap('录入布匹');
    await waitFor(() => expect(hooks.count('vatDate')).toBe(1));
    if (answer) await reported('error 查询失败');
    await waitFor(() => expect(currentRoute()?.name).toBe(shown));
    if (answer) return;
    // The task is created during the test, so its day is today, and the parameter has no dashes:
    // 2026-12-30 becomes 20261230.
    const dyeVatDate = company.today().replaceAll('-', '');
    expect(currentRoute()!.params).toMatchObject({ data: { id: item.id }, dyeVatDate });
  });
});

// Whether the comparison table appears depends on who is signed in. The difference is 40 m in
// rolls less 100 m, so -60 m. The order in kilograms must not be mixed into it, and kilograms are
// shown as a figure of their own.
test.each([
  ['周雅琴', true],
  ['马小军', false],
])('%s compares quantities: %s', async (name, compares) => {
  await signInAs(name);
  const { reception, variant } = received('arrived', { rolls: 1 });
  // It is sold by weight, whatever it came in by.
  const order = company.create('Order', { orderNumber: 'XS-1' });
  const sold = { orderId: order.id, productVariantId: variant.id, quantity: 20, quantityUnit: 'kg' };
  company.create('OrderItem', sold);
  company.update('Reception', reception.id, { orderId: order.id });
  await openScreen('IncomingStorageDetail', { data: { id: reception.id } });
  await screen.findByText('录入布匹');
  if (compares) {
    await screen.findByText('误差：-60 米');
    expect(screen.getByText('0 公斤')).toBeOnTheScreen();
  } else expect(screen.queryByText('正品数量对照表')).toBeNull();
});

test('a delivery shows what was sent, and is signed for only while it is on its way', async () => {
  const { reception } = await open('delivering');
  await screen.findByText('工厂发货正品匹数：');
  expect(screen.getByText('出厂正品数量：')).toBeOnTheScreen();
  expect(screen.queryByText('出厂次品数量：')).toBeNull();
  expect(screen.getByText('签收')).toBeOnTheScreen();
  // The status changes only in the records, and the open screen learns of it through the refresh
  // that follows the colour change. It must then show the received line and no longer offer to
  // sign.
  company.update('Reception', reception.id, { status: 'arrived' });
  await tap('更新颜色');
  await tap('红色');
  await screen.findByText('录入布匹');
  expect(screen.queryByText('签收')).toBeNull();
});

// The route for goods on their way is opened for a reception that has arrived, and has to give way
// to the other one.
test('a delivery that a colleague has signed for opens as what is there', async () => {
  const { reception } = received('arrived');
  await openScreen('IncomingStorageShippedDetail', { data: { id: reception.id } });
  await screen.findByText('录入布匹');
  expect(currentRoute()?.name).toBe('IncomingStorageDetail');
});

test('a reception that a colleague has voided leaves the list below', async () => {
  const { reception } = received('arrived');
  // Voided before the screen opens, so even its first read finds nothing.
  company.void('Reception', reception.id);
  await openScreen('IncomingStorageDetail', { data: { id: reception.id } });
  await screen.findByText('找不到相关信息');
  goBack();
});

test('a corrected colour leaves the time of arrival alone', async () => {
  const { reception } = await open('arrived');
  await menu('修改入仓单');
  await tap('颜色标签');
  await tap('黄色');
  await tap('完成');
  await tap('更新入仓单信息');
  await reported('success 更新成功');
  // The time of 08:20 must survive to the minute, although the form handles only the day.
  expect(company.need('Reception', reception.id)).toMatchObject({
    colorTag: 'yellow',
    arrivedAt: reception.arrivedAt,
  });
});

test('the day that is proposed for goods on their way is stored', async () => {
  const { reception } = await open('delivering');
  await menu('修改入仓单');
  await tap('更新入仓单信息');
  await reported('success 更新成功');
  // Nothing was typed: the proposed day counts as a change because the reception had none. Only
  // the day is compared, as a part of the stored text.
  expect(company.need('Reception', reception.id).arrivedAt).toMatch(`${company.today()}`);
});

test('photos of the delivery note are added, and the one that is looked at is deleted', async () => {
  const { reception } = received('arrived');
  const attachmentIds = ['first', 'second'].map(
    (name) => company.create('Attachment', { url: `/files/${name}.png` }).id,
  );
  company.records.put({ ...company.need('Reception', reception.id), attachmentIds });
  await openScreen('IncomingStorageDetail', { data: { id: reception.id } });
  // Reads the records anew on each call, so it can be used before and after a change.
  const kept = () =>
    company.list(company.need('Reception', reception.id), 'attachments').map(({ id }) => id as string);

  await tap('查看图片，共 2 张');
  await tap('删除');
  await tap('确定');
  await reported('success 删除成功');
  // The viewer opens on the first photo, so that is the one deleted and the second remains.
  expect(kept()).toEqual(attachmentIds.slice(1));

  // The choice is laid ready before the library is opened. One photo kept and one added make 2
  // again.
  photos.choose('底单');
  await tap('继续上传');
  await tap('从照片图库中选择...');
  await reported('success 删除成功', 'success 上传成功');
  expect(kept()).toHaveLength(2);
  await screen.findByLabelText('查看图片，共 2 张');
});
