/*
 * Drives the shipment screens as a user would: a test puts records into company, opens a screen,
 * presses what is visible by its label, and then checks the screen, the variables asked for, the
 * messages in reports or the stored records. Records made before openScreen are there from the
 * start; those changed later play the part of colleagues. An answer set with hooks.next has to be
 * in place before the press that sends the mutation. Messages gather in reports in order, so a
 * comparison of the whole array also proves that nothing else was told.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  company,
  hooks,
  openScreen,
  ready,
  reports,
  secondThought,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';
import { currentRoute, goBack, navigate } from '@/Store/navigation';
import { page } from '@/Store/routes';
import { events } from '@/Utilities/events';

type Values = Record<string, unknown>;

/**
 * Picked by index through the customer option of shipment(): 0, the default, is the first name and
 * 1 the second.
 */
const customers = ['华光服饰', '美达制衣'] as const;

/** A shipment of one line; each has a product of its own, unless one is given. */
function shipment(number: string, status: string, { line, customer = 0, ...more }: Values = {}) {
  const name = customers[customer as 0 | 1];
  // A customer that exists is used again, so two shipments with the same index share one
  // customerId. The merging and grouping tests depend on that.
  const known = company.all('Customer').find((each) => each.name === name);
  const made = company.create('Shipment', {
    number,
    status,
    customerId: (known ?? company.create('Customer', { name })).id,
    currencyUnit: 'rmb',
    batchCategory: 'goods',
    ...more,
  });
  // The name comes from the number: CK1 brings JC-CK1, which the screens show with its code as
  // "JC-CK1 - C1".
  const variant = company.create('ProductVariant', {
    name: `JC-${number}`,
    variantCode: 'C1',
    variantCategory: 'finished',
    quantityUnit: 'meter',
  });
  // A pending shipment gets a line in picking; otherwise the line takes the status of its
  // shipment. What line holds is spread last and wins, as with a price of 0.
  company.create('ShipmentItem', {
    shipmentId: made.id,
    productVariantId: variant.id,
    quantity: 100,
    quantityUnit: 'meter',
    price: 10,
    status: status === 'pending' ? 'picking' : status,
    ...(line as Values),
  });
  return { id: made.id, variantId: variant.id, customerId: made.customerId as string };
}

/**
 * Gives undefined once the record is gone, which is how a merged shipment is recognised.
 */
const statusOf = ({ id }: { id: string }) => company.find('Shipment', id)?.status;
/**
 * Compares the numbers on screen in order and with repeats. The anchor keeps product names such as
 * JC-CK1 out, and a call without numbers expects an empty list.
 */
const lists = (...numbers: string[]) =>
  waitFor(() => expect(screen.queryAllByText(/^CK\d/).map(({ children }) => children[0])).toEqual(numbers));
const tab = (name: string) => screen.getByRole('tab', { name });
const asked = () => hooks.asked('shipments');

test('a company that has nothing to approve starts with what is to be picked', async () => {
  shipment('CK1', 'picking');
  await openScreen('OutStorages');
  await lists('CK1');
  expect(screen.getAllByRole('tab')).toHaveLength(6);
  expect(tab('待配货')).toBeSelected();

  // A new one that has to be approved is found in the list from which it was made.
  shipment('CK2', 'pending');
  // The list stays open beneath the chooser while "changed" is sent, so the seventh tab has to be
  // there on return, with the chosen tab left as it was.
  await tap('创建出仓单');
  await waitFor(() => expect(currentRoute()?.name).toBe('ShipmentTypeChooser'));
  events.emit('changed');
  goBack();
  await waitFor(() => expect(screen.getAllByRole('tab')).toHaveLength(7));
  expect(tab('待配货')).toBeSelected();

  // Nor does what the app remembers from before hide it.
  goBack();
  // Waits until the old list has left the screen, so that the next check reads the newly opened
  // one. That one starts with the pending CK2.
  await waitFor(() => expect(screen.queryByText('CK1')).toBeNull());
  navigate('OutStorages');
  await lists('CK2');
  await waitFor(() => expect(screen.getAllByRole('tab')).toHaveLength(7));
});

test('filters, sort and status narrow the list together; a filter without matches takes no tab away', async () => {
  shipment('CK1', 'pending');
  // Only CK2 has the alias K7. The filter therefore empties the tab of CK1, and CK2 turns up after
  // a change of tab.
  shipment('CK2', 'picking', { line: { aliasName: 'K7' } });
  await openScreen('OutStorages');
  await lists('CK1');
  await tap('客户');
  await tap('款号');
  await type('款号', 'K7');
  await lists();
  await screen.findByText('请点上面的其他标签看看');
  await tap('创建时间，降序');
  await tap('待配货');
  await lists('CK2');
  expect(tab('待审核')).toBeOnTheScreen();
  // One query has to carry all three choices. The press on the descending sort has turned its
  // direction to ASC.
  await waitFor(() =>
    expect(asked()).toMatchObject({
      status: 'picking',
      aliasNameCont: 'K7',
      orderBy: { field: 'CreatedAt', direction: 'ASC' },
    }),
  );
});

test('what the list was opened for shows in its filters, outlasts sorting, and can be lifted there', async () => {
  const { customerId } = shipment('CK1', 'shipped', { shippedAt: '2026-12-05T09:00:00+08:00' });
  shipment('CK2', 'shipped', { shippedAt: '2026-12-06T09:00:00+08:00', customer: 1 });
  const december = { shippedStartDate: '2026-12-01', shippedEndDate: '2026-12-31' };
  // A null status asks for all statuses, which is why no tab is selected below. The text belongs
  // to the customer; the dates need none.
  await openScreen('OutStorages', {
    defaultFilterValue: { status: null, customerId, ...december },
    defaultFilterText: '华光服饰',
    defaultActiveIndex: 0,
  });
  // CK2 lies in the same month, so it is the customer alone that keeps it out.
  await lists('CK1');
  expect(screen.queryByRole('tab', { selected: true })).toBeNull();
  await tap('创建时间，降序');
  await waitFor(() => expect(asked()).toMatchObject({ customerId, orderBy: { direction: 'ASC' } }));
  // The first clear button belongs to the customer. Lifting it brings CK2 in while the dates stay,
  // and the variable is sent as null, not left out.
  await fireEvent.press(screen.getAllByRole('button', { name: '清除' })[0]!);
  await lists('CK1', 'CK2');
  expect(asked()).toMatchObject({ customerId: null, ...december });
});

test('a scanned roll finds the shipments that wait for its kind; an unknown code changes nothing', async () => {
  const { variantId: productVariantId } = shipment('CK1', 'picking');
  shipment('CK2', 'picking');
  shipment('CK3', 'pending');
  // The roll has the variant of CK1. CK2 is in picking too but has a variant of its own, so
  // finding CK1 alone proves that the variant counts as well as the status.
  company.create('BatchCloth', { id: 'r', code: '270101000001', productVariantId });
  await openScreen('OutStorages');
  await lists('CK3');
  const scan = async (code: string) => {
    await tap('扫码查找待配货出仓单');
    await waitFor(() => expect(currentRoute()?.name).toBe('QrCodeScanWithCallback'));
    // Hands the code straight to the callback in the route's params, in place of a camera, and
    // then leaves the scanner.
    (currentRoute()!.params as { callback: (text: string) => void }).callback(code);
    goBack();
  };
  await scan('999999999999');
  await waitFor(() => expect(reports).toEqual(['error 当前二维码没有相匹配的布匹信息']));
  await lists('CK3');
  expect(tab('待审核')).toBeSelected();
  await scan('270101000001');
  await lists('CK1');
  expect(tab('待配货')).toBeSelected();
  // The filter bar shows it, and keeps it under the next sort.
  expect(screen.getByText('JC-CK1 - C1')).toBeOnTheScreen();
  await tap('发货日期');
  await waitFor(() => expect(asked()).toMatchObject({ productVariantId, orderBy: { field: 'ShippedAt' } }));
});

test('chosen shipments are merged, if need be against the warning', async () => {
  const [one, other] = [shipment('CK1', 'picking'), shipment('CK2', 'picking')];
  company.create('Order', { id: 'o1' });
  // Gives CK1 an order that CK2 lacks. A different order brings a warning that can be overruled,
  // unlike the differences in the next test.
  company.records.put({ ...company.need('Shipment', one.id), receiverName: null, orderId: 'o1' });
  await openScreen('OutStorages', { defaultFilterValue: { status: 'picking' } });
  // The first press starts the choosing; the second, with nothing chosen yet, brings the error.
  await tap('合并');
  await tap('合并');
  await waitFor(() => expect(reports).toEqual(['error 请选择至少一个出仓单']));
  await tap('CK1');
  await tap('CK2');
  await screen.findByText('已选 2 个');
  // While choosing, a press on a card marks it and doesn't open its detail.
  expect(currentRoute()?.name).toBe('OutStorages');
  await tap('合并');
  await screen.findByText('所选出仓单的订单不同\n确定将这些出仓单合并吗？');
  await tap('继续合并');
  await waitFor(() => expect(reports.at(-1)).toBe('success 合并出仓单成功'));
  // Both sources are gone after the merge, and a single new shipment with its own number takes
  // their place.
  expect([statusOf(one), statusOf(other)]).toEqual([undefined, undefined]);
  await screen.findByText('出仓单');
  const [merged] = company.all('Shipment');
  await lists(merged!.number);
});

// Each row changes one property of CK2 against the defaults of shipment(), so the message can name
// just that one.
test.each([
  ['客户', { customer: 1 }],
  ['货币单位', { currencyUnit: 'usd' }],
  ['出仓类型', { batchCategory: 'samples' }],
  ['收费方式', { free: true }],
])('shipments with another %s are never merged, which is told at once', async (name, other) => {
  shipment('CK1', 'picking');
  shipment('CK2', 'picking', other);
  await openScreen('OutStorages', { defaultFilterValue: { status: 'picking' } });
  await tap('合并');
  await tap('CK1');
  await tap('CK2');
  await tap('合并');
  await waitFor(() => expect(reports).toEqual([`error 所选出仓单的${name}不同，不能合并`]));
});

test('after a lost answer nothing stays chosen that is merged by now', async () => {
  shipment('CK1', 'picking');
  shipment('CK2', 'picking');
  await openScreen('OutStorages', { defaultFilterValue: { status: 'picking' } });
  await tap('合并');
  await tap('CK1');
  await tap('CK2');
  // The merge is carried out but its answer doesn't arrive. The list has to find the merged
  // shipment by itself and drop the two chosen ones.
  hooks.next({ lost: true }, 'mergeShipment');
  await tap('合并');
  await tap('确定');
  await screen.findByText('出仓单');
  await lists(company.all('Shipment')[0]!.number);
});

test('chosen shipments are received together; a refusal keeps the choice', async () => {
  const [one, other] = [shipment('CK1', 'shipped'), shipment('CK2', 'shipped')];
  await openScreen('OutStorages', { defaultFilterValue: { status: 'shipped' } });
  await tap('批量收货');
  await tap('CK1');
  await tap('CK2');
  // Answers the next batch update with a message and no change. The same two are still chosen, so
  // the second press succeeds without choosing again.
  hooks.next({ message: '请稍后再试' }, 'batchUpdateShipmentsStatus');
  await tap('批量收货');
  await tap('确定');
  await waitFor(() => expect(reports).toEqual(['error 请稍后再试']));
  await screen.findByText('已选 2 个');
  await tap('批量收货');
  await tap('确定');
  await waitFor(() => expect([statusOf(one), statusOf(other)]).toEqual(['delivered', 'delivered']));
  await lists();
});

test('those that colleagues have received or voided meanwhile are named and given up; the rest goes on', async () => {
  const [one, other, gone] = [
    shipment('CK1', 'shipped'),
    shipment('CK2', 'shipped'),
    shipment('CK3', 'shipped'),
  ];
  await openScreen('OutStorages', { defaultFilterValue: { status: 'shipped' } });
  await tap('批量收货');
  for (const number of ['CK1', 'CK2', 'CK3']) await tap(number);
  // Changed behind the open list: CK1 is received and CK3 voided. The first attempt names both and
  // leaves CK2 as the one chosen; the second attempt delivers it.
  company.update('Shipment', one.id, { status: 'delivered' });
  company.void('Shipment', gone.id);
  await tap('批量收货');
  await tap('确定');
  await waitFor(() => expect(reports).toEqual([expect.stringMatching(/^error CK1、CK3 已有同事处理/)]));
  await screen.findByText('已选 1 个');
  await tap('批量收货');
  await tap('确定');
  await waitFor(() => expect(statusOf(other)).toBe('delivered'));
});

test('several shipments of one customer make one document', async () => {
  const [one, other] = [shipment('CK1', 'shipped'), shipment('CK2', 'shipped')];
  shipment('CK3', 'shipped', { customer: 1 });
  // A page that draws nothing is enough, as the test looks at the params of the route alone.
  const screens = { DefaultYardDocument: page(() => () => null) };
  await openScreen('OutStorages', { defaultFilterValue: { status: 'shipped' } }, screens);
  await tap('合并单据');
  await tap('CK1');
  await tap('合并单据');
  await tap('CK3');
  await tap('合并单据');
  expect(reports).toEqual(['error 请选择至少两个出仓单', 'error 请选择同一个客户']);
  // A second press takes CK3 out again. CK1 and CK2 share a customer, so their two ids go to the
  // document together.
  await tap('CK3');
  await tap('CK2');
  await tap('合并单据');
  await tap('查看码单');
  await waitFor(() => expect(currentRoute()?.name).toBe('DefaultYardDocument'));
  expect(currentRoute()!.params).toMatchObject({ ids: [one.id, other.id], merge: 'combinedShipment' });
});

test('by dye vat a shipment is chosen with all its vats', async () => {
  const { id, variantId } = shipment('CK1', 'shipped', { shippedAt: '2026-12-05T09:00:00+08:00' });
  const [line] = company.list(company.need('Shipment', id), 'items');
  // Each vat gets one roll of 50 meters on the same line, so the shipment fills two rows of the
  // list.
  for (const vatNum of ['7', '8']) {
    const picked = { shipmentItemId: line!.id, unifieldLabelValue: 50, unifieldLabelUnit: 'meter' };
    const roll = company.create('BatchCloth', { productVariantId: variantId, ...picked });
    company.records.put({ ...roll, dyeVat: { id: vatNum, value: vatNum, vatNum } });
  }
  // Goods that are kept without rolls left with them.
  const warehouseStockId = company.create('WarehouseStock', { quantityUnit: 'meter', vatNum: '8' }).id;
  // Takes 30 meters of vat 8 from stock without rolls. With the roll of 50 that vat comes to the
  // 80 shown below.
  const drawn = company.create('WarehouseStockHistory', { warehouseStockId, quantity: -30, batchCount: -1 });
  company.records.put({ ...line!, warehouseStockHistoryIds: [drawn.id] });
  await openScreen('ShipmentDyeVats');
  await ready('批量收货');
  await lists('CK1', 'CK1');
  await screen.findByText('80 米');
  await tap('批量收货');
  await tap('8');
  // Pressing the row of vat 8 checks the row of vat 7 too, since both belong to CK1.
  expect(await screen.findAllByRole('checkbox', { checked: true })).toHaveLength(2);
  await tap('批量收货');
  await tap('确定');
  await waitFor(() => expect(statusOf({ id })).toBe('delivered'));
  await type('缸号', '7');
  await lists('CK1');
});

test('all that a customer has in one status goes on together, and the view behind learns of it', async () => {
  // CK2 costs 0, which brings the price warnings before the goods leave; CK1 at 10 isn't named in
  // them. CK3 belongs to another customer and has to stay pending.
  const [one, other] = [shipment('CK1', 'pending'), shipment('CK2', 'pending', { line: { price: 0 } })];
  const foreign = shipment('CK3', 'pending', { customer: 1 });
  await openScreen('ShipmentCustomers', { prevRouteName: 'OutStorages' });
  await tap('华光服饰');
  await screen.findByText('产品信息 ( 2 )');
  await tap('通过审核');
  await tap('确定');
  await screen.findByText('完成配货');
  await secondThought();
  await tap('完成配货');
  // Either product may come first, so the pattern leaves the digit open.
  await screen.findByText(/^产品 JC-CK\d 暂无扫描布匹, 产品 JC-CK\d 暂无扫描布匹, 确认继续完成配货吗？$/);
  await tap('确定');
  await screen.findByText('同意发货');
  await secondThought();
  await tap('同意发货');
  await screen.findByText('产品 JC-CK2 - C1 单价为 0 元，确定同意发货吗？');
  await tap('确定');
  await screen.findByText('确认发货');
  await secondThought();
  await tap('确认发货');
  await screen.findByText('产品 JC-CK2 - C1 单价为 0 元，您确定要发货吗？');
  await tap('确认发货');
  await screen.findByText('确认收货');
  expect([one, other, foreign].map(statusOf)).toEqual(['shipped', 'shipped', 'pending']);
  await tap('返回');
  await waitFor(() => expect(screen.queryByText('华光服饰')).toBeNull());
});

// Picking the only line moves the whole group on, so the page has to follow it out of "picking".
// After the lost answer it does so again, to ready_to_ship.
test('a group is followed when its last line is picked, and when the answer to a step is lost', async () => {
  const { id, customerId } = shipment('CK1', 'picking');
  const group = { status: 'picking', customerId, perPage: 100 };
  await openScreen('CustomerShipmentDetail', { defaultFilterValue: group });
  await tap('完成本项');
  await tap('确认');
  await screen.findByText('同意发货');
  hooks.next({ lost: true }, 'batchUpdateShipmentsStatus');
  await tap('同意发货');
  await tap('确定');
  await screen.findByText('确认发货');
  expect(statusOf({ id })).toBe('ready_to_ship');
});

test('who may not approve can’t lead a group on', async () => {
  const { customerId } = shipment('CK1', 'pending');
  await signInAs('马小军');
  await openScreen('CustomerShipmentDetail', { defaultFilterValue: { status: 'pending', customerId } });
  // Both buttons are drawn but disabled, so the test looks for their state and not for their
  // absence.
  expect(await screen.findByRole('button', { name: '通过审核' })).toBeDisabled();
  expect(screen.getByRole('button', { name: '拒绝审核' })).toBeDisabled();
});
