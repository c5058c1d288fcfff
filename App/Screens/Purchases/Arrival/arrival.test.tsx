/*
 * Drives the screen for passing goods on through its visible texts, against a simulated company
 * whose records and requests can be inspected. `open` lays out one purchase and waits for it; the
 * tests then complete its line, submit, and compare the messages in `reports`, the requests
 * counted by `hooks` and the resulting quantities from `figures`. Several tests change the records
 * or hold an answer back midway, so the order of their steps is what they are about.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';

/** 300 metres of a raw cloth that were bought, a warehouse and a factory for them. */
async function open({ isKeptByRoll = false, purchasedQuantity = 300 } = {}) {
  // Warehouse and position point at each other, so the position's id is fixed beforehand.
  const warehouse = company.create('Warehouse', { name: '坯布仓', defaultPositionId: '9000000001' });
  company.create('StockPosition', { id: '9000000001', name: 'A1', warehouseId: warehouse.id });
  const factory = company.create('Factory', { name: '永盛染厂' });
  // An existing setting is switched on rather than joined by a second one with the same code.
  const setting = company.all('Setting').find(({ code }) => code === 'warehouse_stock_detail_mode');
  if (isKeptByRoll && setting) company.update('Setting', setting.id, { flag: true });
  else if (isKeptByRoll) company.create('Setting', { code: 'warehouse_stock_detail_mode', flag: true });
  const variant = company.create('ProductVariant', {
    name: '斜纹坯',
    variantCategory: 'raw',
    quantityUnit: 'meter',
  });
  // 300 metres in 6 rolls are the numbers that the expectations below start from.
  const { id } = company.create('RawClothsReception', {
    number: 'CG-1',
    status: 'purchased',
    variantCategory: 'raw',
    shipperType: 'Supplier',
    currencyUnit: 'rmb',
    items: [
      {
        productVariantId: variant.id,
        price: 6.5,
        purchasedQuantity,
        purchasedBatchCount: 6,
        quantityUnit: 'meter',
      },
    ],
  });
  // Waiting for the name of the goods makes sure that the purchase is loaded before a test taps
  // anything.
  await openScreen('MarkRawClothsReceptionAsArrived', { data: { id, note: '先打样' } });
  await screen.findByText('斜纹坯');
  return { id, warehouse, factory, variant };
}

/**
 * For each purchase line: what is in stock, what was shipped and what is still to be passed on, in
 * this order.
 */
const figures = () =>
  company
    .all('RawClothsReceptionItem')
    .map((item) =>
      ['stockQuantity', 'shippedQuantity', 'untransferredQuantity'].map((name) => company.read(item, name)),
    );

// The first submits show the order of the checks: a required field of the form is told before the
// missing product.
test('goods that have come are booked once, though the purchase could not be marked at first', async () => {
  const { id } = await open();
  await tap('提交');
  expect(reports).toEqual(['error 请选择入仓类型']);
  await tap('仓库入仓');
  await tap('提交');
  expect(reports.at(-1)).toBe('error 请至少选择一个产品');
  await tap('完善产品信息');
  await screen.findByText('当前待流转数量 300 米');
  // Submitted as it was prefilled: all 300 metres are left, so the 6 rolls bought come along.
  await tap('提交产品信息');
  await screen.findByText('300 米');
  await screen.findByText('6 匹');
  await tap('标记完成');
  await tap('自动签收');
  // Lets the request that marks the purchase fail once; the booking before it goes through.
  hooks.next({ message: '仓库盘点中' }, 'markRawClothsReceptionAsArrived');
  await secondThought();
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toMatch(/仓库盘点中$/));
  await secondThought();
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 产品采购单标记到货成功'));
  // Two submits, but one booking: the second one only repeats the marking.
  expect([hooks.count('receiveRawClothsReception'), hooks.count('markRawClothsReceptionAsArrived')]).toEqual([
    1, 2,
  ]);
  // Signed for at once, all 300 metres are in stock and none is left to pass on.
  expect([company.read(company.need('RawClothsReception', id), 'status'), figures()]).toEqual([
    'arrived',
    [[300, 0, 0]],
  ]);
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});

test('how many rolls a part of the goods is stays open, unless that is typed', async () => {
  await open();
  await tap('完善产品信息');
  // Enters a quantity and returns the roll count that the form shows afterwards. Several elements
  // may carry the label once the input is open, and the last of them is typed into.
  const part = async (quantity: string) => {
    await tap('发货数量');
    await fireEvent.changeText(screen.getAllByLabelText('发货数量').at(-1)!, quantity);
    await tap('保存');
    return screen.getByLabelText('匹数').props.value;
  };
  // The elements are awaited one after the other, so 300 follows 100: the count is emptied by the
  // part and comes back with the whole.
  expect([await part('100'), await part('300')]).toEqual(['', '6']);
  // 5 is not what 300 metres imply, so it counts as typed by hand and outlasts the change to 280.
  await type('匹数', '5');
  expect(await part('280')).toBe('5');
});

// With 0 bought, nothing is left either, yet 150 must pass without a question; the only report is
// the success.
test('of goods that were bought without a quantity any may come', async () => {
  await open({ purchasedQuantity: 0 });
  await tap('仓库入仓');
  await tap('完善产品信息');
  await tap('发货数量');
  await fireEvent.changeText(screen.getAllByLabelText('发货数量').at(-1)!, '150');
  await tap('保存');
  await tap('提交产品信息');
  await screen.findByText('150 米');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 产品采购单标记到货成功']));
});

test('goods that a colleague has passed on meanwhile are not booked again unseen', async () => {
  const { id, warehouse } = await open();
  await tap('仓库入仓');
  await tap('完善产品信息');
  await tap('提交产品信息');
  await screen.findByText('300 米');
  const { productVariantId, quantityUnit } = company.all('RawClothsReceptionItem')[0]!;
  // Made after the line was completed: of the 300 metres seen there, 200 are gone and 100 are
  // left.
  company.create('Reception', {
    rawClothsReceptionId: id,
    warehouseId: warehouse.id,
    items: [{ productVariantId, quantityUnit, expectedQuantity: 200 }],
  });
  await secondThought();
  await tap('提交');
  // Names both numbers, since what was left changed between opening the line and submitting it.
  await screen.findByText('您填写时，斜纹坯 待流转数量由 300 米 变为 100 米，本次 300 米');
  await tap('取消');
  // Cancelling books nothing; the 100 left are the colleague's doing alone.
  expect(figures()).toEqual([[0, 0, 100]]);

  // Opening the line again takes note of the 100 that are left now. The 300 entered stay, so the
  // next message speaks of too large a quantity and no longer of a change.
  await tap('编辑产品信息');
  await screen.findByText('当前待流转数量 100 米');
  await tap('提交产品信息');
  await secondThought();
  await tap('提交');
  await screen.findByText('斜纹坯 待流转数量只有 100 米，本次 300 米');
  await tap('仍要提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 产品采购单标记到货成功'));
});

// Warehouse and factory bring different kinds of documents, and both have to be counted for the
// goods.
test.each([
  ['仓库入仓', 'Reception'],
  ['发往工厂', 'RawClothsShipment'],
] as const)('two who pass the same goods on in the same moment are told: %s', async (way, made) => {
  const { id, variant } = await open();
  await tap(way);
  if (made === 'RawClothsShipment') {
    await tap('外部工厂');
    await tap('工厂');
    await fireEvent.press(await screen.findByText(/^永盛染厂/));
  }
  await tap('完善产品信息');
  await tap('提交产品信息');
  await screen.findByText('300 米');
  // Holds the answer back until `answer()` is called. The colleague's document is made only when
  // the request is out, so the comparison before sending cannot have seen it.
  const answer = hooks.hold('receiveRawClothsReception');
  await secondThought();
  await tap('提交');
  await waitFor(() => expect(hooks.count('receiveRawClothsReception')).toBe(1));
  company.create(made, {
    rawClothsReceptionId: id,
    items: [{ productVariantId: variant.id }],
  });
  answer();
  // Two new documents where one was expected: the own one and the colleague's.
  await screen.findByText(/同一时刻登记了同一笔，请核对： 斜纹坯 待流转数量：新增 2 张单据/);
  await tap('确认');
});

// Keeping rolls is switched on, and rolls of different lengths show that each is sent as it was
// entered.
test('rolls are entered one by one, are there again when the line is opened, and go to a factory', async () => {
  const { factory } = await open({ isKeptByRoll: true });
  await tap('发往工厂');
  await tap('外部工厂');
  await tap('工厂');
  await fireEvent.press(await screen.findByText(/^永盛染厂/));
  await tap('完善产品信息');
  await tap('发货数量');
  await tap('切换到细码模式');
  for (const roll of ['20', '30.5', '25']) {
    await fireEvent.changeText(screen.getAllByLabelText('发货数量').at(-1)!, roll);
    await tap('创建并提交');
  }
  // 20, 30.5 and 25 add up to 75.5.
  await screen.findByText('共计 3 匹, 75.5 米');
  await tap('保存');
  await type('坯号', 'P-7');
  await tap('提交产品信息');
  await screen.findByText('75.5 米');
  // The second visit changes only the number; the three rolls must still be there without being
  // entered again.
  await tap('编辑产品信息');
  await screen.findByText(/共 3 匹/);
  await type('坯号', 'P-8');
  await tap('提交产品信息');
  await secondThought();
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 产品采购单标记到货成功']));
  // The number of the second visit and the rolls of the first arrive together, and the warehouse
  // is null for a factory.
  expect(hooks.asked('receiveRawClothsReception').input).toMatchObject({
    receptionType: 'to_factory',
    factoryId: factory.id,
    warehouseId: null,
    items: [{ quantities: [20, 30.5, 25], rawNum: 'P-8' }],
  });
  // 75.5 of 300 are shipped, which leaves 224.5.
  expect(figures()).toEqual([[0, 75.5, 224.5]]);
});
