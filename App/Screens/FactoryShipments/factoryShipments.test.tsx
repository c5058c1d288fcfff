/*
 * Follows goods to and from factories through the app's screens and checks three things: what the
 * user reads, what input the server gets and what the records hold afterwards. The first tests
 * take an existing shipment through picking, sending, signing and voiding; the later ones create
 * shipments, and the last one sends goods out of a factory's stocks. Records are set up before a
 * screen opens. Where one is changed while a screen is open, the screen has to cope with figures
 * it hasn't seen.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, secondThought, signInAs, tap, type } from '@/Shell/testing';
import { currentRoute, goBack, navigate } from '@/Store/navigation';
import { bring, stockAt } from '../../../server/rules/factoryStocks.ts';

/**
 * Takes the latest call of that name, since a test may send the same mutation more than once;
 * undefined means that it was never sent.
 */
const inputOf = (name: string) => hooks.log.findLast(({ operation }) => operation === name)?.variables.input;

/**
 * Each call creates a new variant, even for a name that exists already, so a test that needs the
 * same cloth twice has to keep the result.
 */
const cloth = (name: string) =>
  company.create('ProductVariant', { name, variantCategory: 'raw', quantityUnit: 'meter' });

/** 300 metres of a raw cloth on their way from a warehouse that has 500 of it. */
function shipment(more: object = {}) {
  const factory = company.create('Factory', { name: '恒发染厂' });
  const warehouse = company.create('Warehouse', { name: '坯布仓' });
  const variant = cloth('斜纹坯');
  const goods = { productVariantId: variant.id, quantityUnit: 'meter' };
  const stock = company.create('WarehouseStock', {
    ...goods,
    warehouseId: warehouse.id,
    quantity: 500,
    batchCount: 5,
  });
  // `more` is spread last and can therefore replace the items, the status or the warehouse.
  const { id, number } = company.create('RawClothsShipment', {
    factoryId: factory.id,
    warehouseId: warehouse.id,
    variantCategory: 'raw',
    items: [{ ...goods, quantity: 300, batchCount: 3 }],
    ...more,
  });
  // Reads the record anew at each call, as the status changes while the test runs.
  const statusNow = () => company.need('RawClothsShipment', id).status;
  return { id, number, factory, stock, statusNow };
}

test.each([
  ['raw', false],
  // Also where cloth is labelled roll by roll.
  ['material', true],
])(
  '%s goods are picked by their figures, sent off and voided, and lie in the warehouse again',
  async (variantCategory, flag) => {
    const { id, number, stock, statusNow } = shipment({ variantCategory });
    // The setting is expected to exist already; only its flag is switched. Both cases then run
    // through the same steps, so the flag must not change how these goods are picked.
    const byRoll = company.all('Setting').find(({ code }) => code === 'warehouse_stock_detail_mode')!;
    company.update('Setting', byRoll.id, { flag });
    await openScreen('RawClothShipmentDetail', { data: { id } });
    await screen.findByText(number);
    await tap('编辑备注');
    await type('请填写备注', '放门口');
    await tap('保存');
    await screen.findByText('放门口');

    // While no line has been picked, this brings a warning in place of the usual question.
    await tap('完成配货');
    await screen.findByText('尚有产品未完成配货');
    await tap('取消');
    await tap('配货');
    await type('数量', '300');
    await type('匹数', '3');
    await tap('保存');
    await screen.findByText(/300 \/ 300 米/);
    // The stock goes down with the picking, not with the sending: 500 less 300 leaves 200.
    expect(company.need('WarehouseStock', stock.id).quantity).toBe(200);

    await secondThought();
    await tap('完成配货');
    await screen.findByText('确定要进行配货操作吗？');
    await tap('确定');
    await screen.findByText('确认发货');
    // A colleague is quicker.
    company.update('RawClothsShipment', id, { status: 'shipped' });
    // Lines carry a status of their own, so they have to move along with their shipment.
    for (const line of company.all('RawClothsShipmentItem'))
      company.update('RawClothsShipmentItem', line.id, { status: 'shipped' });
    await secondThought();
    await tap('确认发货');
    await screen.findByText('您确定要发货吗？');
    await tap('确认发货');
    // This entry belongs to a shipped shipment, so the screen has caught up with the colleague
    // although its own attempt failed.
    await screen.findByText('完善签收数量');
    expect([statusNow(), reports.at(-1)]).toEqual(['shipped', expect.stringMatching(/^error/)]);

    await secondThought();
    await tap('更多');
    await tap('删除出仓单');
    await tap('确认作废');
    await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
    // Voiding gives the 300 picked metres back, although the goods had been sent off.
    expect(company.need('WarehouseStock', stock.id).quantity).toBe(500);
    expect(reports.at(-1)).toBe('success 删除产品出仓单成功');
  },
);

// Without a warehouse, picking can be started again while the shipment is ready to go, but no
// longer once it is delivered. Signing again is offered only after delivery.
test.each([
  ['picking', true, ['删除出仓单'], '完成配货'],
  ['ready_to_ship', false, ['删除出仓单', '重新配货'], '确认发货'],
  ['shipped', true, ['删除出仓单', '重新配货'], undefined],
  ['delivered', true, ['删除出仓单', '重新配货', '重新签收'], undefined],
  ['delivered', false, ['删除出仓单', '重新签收'], undefined],
])('what can be done while it is %s, from a warehouse: %s', async (status, isStored, entries, next) => {
  // For a stored shipment the spread gets `false` and adds nothing; otherwise null replaces the
  // warehouse that `shipment` fills in.
  const { id, number } = shipment({ status, ...(!isStored && { warehouseId: null }) });
  company.update('RawClothsShipment', id, { status });
  await openScreen('RawClothShipmentDetail', { data: { id } });
  await screen.findByText(number);
  // The step is compared together with its visibility, so a failure names the step. 确认收货 is
  // expected in none of the cases, as no line has been signed for.
  for (const step of ['完成配货', '确认发货', '确认收货'])
    expect([step, !!screen.queryByText(step)]).toEqual([step, step === next]);
  await tap('更多');
  // The result follows the order of this array, so the entries in the table must be written in the
  // same order.
  const offered = ['删除出仓单', '重新配货', '重新签收'].filter((entry) => screen.queryByText(entry));
  expect(offered).toEqual(entries);
});

test.each([
  ['of which nothing left beside others', 300, ''],
  ['of a shipment whose goods nobody wrote down', null, '200'],
])('a line %s is signed for with what came', async (_, batchQuantity, proposed) => {
  // Only this line gets a picked figure. With 300 here, the other line counts as having had
  // nothing picked and proposes an empty field; with null, nobody wrote down anything and its
  // planned 200 is proposed.
  const line = { productVariantId: cloth('斜纹坯').id, quantity: 300, batchQuantity };
  const without = { productVariantId: cloth('府绸坯').id, quantity: 200 };
  const { id } = shipment({ items: [line, without] });
  company.update('RawClothsShipment', id, { status: 'shipped' });
  for (const each of company.list(company.need('RawClothsShipment', id), 'items'))
    company.update('RawClothsShipmentItem', each.id, { status: 'shipped' });
  await openScreen('RawClothShipmentDetail', { data: { id } });
  await screen.findByText('府绸坯');
  // The second button belongs to the line without a picked figure.
  await fireEvent.press(screen.getAllByText('完善签收数量')[1]!);
  await waitFor(() => expect(screen.getByLabelText('签收数量').props.value).toBe(proposed));
  // A typed 0 is a figure, so it isn't refused as missing.
  await type('签收数量', '0');
  await tap('提交');
  // An empty proposal stands for 0 sent, which equals the 0 received, so there is no question.
  // Against a proposal of 200, the 0 has to be confirmed.
  if (proposed) await tap('确定');
  await waitFor(() => expect(reports.at(-1)).toBe('success 完善成功'));
  expect(inputOf('markRawClothsShipmentItemAsDelivered')).toMatchObject({ receivedQuantity: 0 });
});

test('what is looked up for one order doesn’t come into the shipment for the next one, nor leads on there', async () => {
  company.create('Warehouse', { name: '坯布仓' });
  const quantityUnitLabel = { name: 'meter', zh_CN: '米' };
  const [first, next] = ['斜纹坯', '府绸坯'].map((name) => ({
    variantCategory: 'raw' as const,
    orderIndex: { value: company.create('Order', { orderNumber: name }).id, label: `订单 ${name}` },
    items: [
      { productVariant: { ...cloth(name), name, quantityUnitLabel }, quantity: 100, quantityUnitLabel },
    ],
  }));
  // Held back before the first order is opened, so its lookup is still pending when the user has
  // moved on to the next one.
  const answer = hooks.hold('sentForOrder');
  await openScreen('CreateRawClothShipment', first);
  // Goes as far as the step that leads to the preview, and is used for both orders.
  const fill = async () => {
    await tap('内部工厂');
    await tap('通知人');
    await tap('陈思远');
    await tap('完成');
    await screen.findByText('坯布仓');
    await tap('下一步');
  };
  await fill();
  await act(async () => goBack());
  await act(async () => navigate('CreateRawClothShipment', next!));
  await secondThought();
  // The first order's answer comes only now, with the second order on the screen. It must not open
  // the preview there, since nobody has pressed on for that order yet.
  answer();
  await secondThought();
  expect(screen.queryByText('出仓单预览')).toBeNull();
  await fill();
  await screen.findByText('出仓单预览');
  await screen.findByText('府绸坯');
  expect(screen.queryByText('斜纹坯')).toBeNull();
});

test('what an order needs of one raw cloth goes to the own factory together', async () => {
  const own = company.create('Factory', { name: '自有车间' });
  const warehouse = company.create('Warehouse', { name: '坯布仓' });
  const order = company.create('Order', { orderNumber: 'XS-1' });
  const unit = (name: string, zh_CN: string) => ({ name, zh_CN });
  const quantityUnitLabel = unit('meter', '米');
  const [productVariant, other] = ['斜纹坯', '府绸坯'].map((name) => ({ ...cloth(name), quantityUnitLabel }));
  // Metres and yards of one cloth can be added up, kilograms can't. The last item has no unit of
  // its own and takes the one of its variant.
  const items = [
    { productVariant, quantity: 100, batchCount: 1, quantityUnitLabel },
    { productVariant, quantity: 200, batchCount: 2, quantityUnitLabel: unit('yard', '码') },
    { productVariant, quantity: 50, quantityUnitLabel: unit('kg', '公斤') },
    { productVariant: other, quantity: 7 },
  ];
  await openScreen('CreateRawClothShipment', {
    variantCategory: 'raw',
    orderIndex: { value: order.id, label: 'XS-1' },
    items,
  });
  await tap('内部工厂');
  await tap('通知人');
  await tap('陈思远');
  await tap('完成');
  await screen.findByText('坯布仓');
  await tap('下一步');
  await screen.findByText('出仓单预览');
  // 200 yards are 182.88 metres, and with the other 100 metres that makes 282.88.
  await screen.findByText('数量：282.88 米');
  await tap('完成');
  // The company has no factory of its own set yet, so the shipment is stopped before anything is
  // sent.
  await waitFor(() => expect(reports.at(-1)).toBe('error 请选择工厂'));
  expect(inputOf('createRawClothsShipment')).toBeUndefined();

  company.update('Company', company.all('Company')[0]!.id, { defaultFactoryId: own.id });
  await signInAs('王建国');
  // Created while the preview is open: 200 of the needed 282.88 metres are now on their way, which
  // leaves 82.88.
  company.create('RawClothsShipment', {
    orderId: order.id,
    items: [{ productVariantId: productVariant!.id, quantity: 200, quantityUnit: 'meter' }],
  });
  await secondThought();
  await tap('完成');
  await screen.findByText('斜纹坯 待发厂数量只有 82.88 米，本次 282.88 米');
  await tap('仍要提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建产品出仓单成功'));
  // The rolls are added up as well, 1 and 2 making 3. The lines in kilograms and of the other
  // cloth named none and send 0.
  const line = {
    productVariantId: productVariant!.id,
    quantityUnit: 'meter',
    quantity: 282.88,
    batchCount: 3,
  };
  expect(inputOf('createRawClothsShipment')).toMatchObject({
    factoryId: own.id,
    warehouseId: warehouse.id,
    orderId: order.id,
    notifierIds: [company.called('Employee', '陈思远').id],
    items: [
      line,
      { ...line, quantityUnit: 'kg', quantity: 50, batchCount: 0 },
      { productVariantId: other!.id, quantityUnit: 'meter', quantity: 7, batchCount: 0 },
    ],
  });

  // Of what is on its way already, whoever sends more says how much.
  await openScreen('CreateRawClothShipment', {
    variantCategory: 'raw',
    orderIndex: { value: order.id, label: 'XS-1' },
    items,
  });
  await tap('内部工厂');
  await tap('通知人');
  await tap('陈思远');
  await tap('完成');
  await screen.findByText('坯布仓');
  await tap('下一步');
  await screen.findByText('出仓单预览');
  // The order has shipments by now, so the three lines come without a proposed quantity, and
  // submitting them as they are is refused.
  expect(screen.getAllByText('数量：未填写')).toHaveLength(3);
  await secondThought();
  await tap('完成');
  await waitFor(() => expect(reports.at(-1)).toBe('error 请完善产品信息'));
});

test('who sends more to a factory than lies in the warehouse, or from a wrong one, is asked', async () => {
  const { id } = company.create('ProductVariant', {
    name: '斜纹坯',
    variantCategory: 'raw',
    quantityUnit: 'meter',
  });
  const [warehouse] = ['坯布仓', '成品仓'].map((name) => company.create('Warehouse', { name }));
  const kept = { productVariantId: id, quantityUnit: 'meter', quantity: 300, batchCount: 3 };
  company.create('WarehouseStock', { ...kept, warehouseId: warehouse!.id });
  const own = company.create('Factory', { name: '自有车间' });
  company.update('Company', company.all('Company')[0]!.id, { defaultFactoryId: own.id });
  // `cloth` creates a second variant of that name. The id stands after the spread so that the line
  // points at the variant that has the stock.
  const productVariant = { ...cloth('斜纹坯'), id, quantityUnitLabel: { name: 'meter', zh_CN: '米' } };
  await openScreen('CreateRawClothShipment', {
    variantCategory: 'raw',
    items: [{ productVariant, quantity: 3000 }],
  });
  await tap('内部工厂');
  await tap('通知人');
  await tap('陈思远');
  await tap('完成');
  await screen.findByText('坯布仓');
  await tap('下一步');
  await screen.findByText('出仓单预览');
  await tap('完成');
  await screen.findByText('斜纹坯 可配库存只有 300 米，本次 3,000 米');
  await tap('取消');
  // After the question is cancelled, no shipment may exist.
  expect(company.all('RawClothsShipment')).toEqual([]);
});

test('goods leave several stocks of a factory, each with its own figures, which a further stock lets stand', async () => {
  const factory = company.create('Factory', { name: '恒发染厂' });
  company.create('Factory', { name: '兴达染整' });
  const warehouse = company.create('Warehouse', { name: '成品仓' });
  const stocks = ['斜纹', '府绸'].map((name) => {
    const { id } = company.create('ProductVariant', {
      name,
      variantCategory: 'raw',
      quantityUnit: 'meter',
    });
    const stock = stockAt(company, { factoryId: factory.id, productVariantId: id, quantityUnit: 'meter' });
    // Puts the figures on the stock: 300 metres in 3 rolls, with 5 flawed ones counted apart.
    return bring(company, stock, stock, { quantity: 300, batchCount: 3, defectiveQuantity: 5 });
  });
  // The pattern includes what is left, so ticking a row also checks the figures shown for that
  // stock.
  const tick = async (name: string) =>
    fireEvent.press(await screen.findByText(new RegExp(`^${name}.*剩余 300 米，3 匹`)));

  await openScreen('FactoryExitOrderWizard');
  await tap('来源工厂');
  await tap('恒发染厂');
  await tap('坯布');
  await screen.findByText('成品仓');
  await tap('下一步');
  await tap('缸号库存');
  await screen.findByText('恒发染厂 - 缸号库存');
  await tick('斜纹');
  await tap('完成');
  await tap('正品数量');
  // Set by hand for one stock only, before the second is added. Neither the further stock nor the
  // flawed quantity typed later may change it.
  await type('斜纹 - 暂无', '120');
  await tap('保存');
  await secondThought();
  await tap('缸号库存');
  await tick('府绸');
  await tap('完成');
  // Flawed goods lie beside the good ones, but for those that nobody has counted yet: of 300, 299 are left.
  await type('次品数量', '6');
  await type('分缸数', '2');
  await secondThought();
  await tap('提交');
  await screen.findByText('工厂出厂单预览');
  // Of the 6 flawed, 5 are on record already, so just one more comes off the good ones: 300 less 1
  // is 299. The typed 120 stays.
  await screen.findByText('数量总计：120 米, 299 米');
  await tap('修改基础信息');
  // Who adds somebody to tell doesn't send the goods elsewhere.
  await screen.findByText('恒发染厂');
  await tap('保存');
  await secondThought();
  // Who names another factory hears from where they would leave.
  await tap('修改基础信息');
  // Changing the factory doesn't move goods that were already chosen, hence the question whether
  // to keep them.
  await tap('来源工厂');
  await tap('兴达染整');
  await tap('保存');
  await screen.findByText('已添加的 2 款产品在恒发染厂，保留后仍从那里出厂。');
  await tap('保留产品');
  await secondThought();
  await tap('完成');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建工厂出厂单成功'));
  // The flawed quantity and the number of vats were typed once and are expected on both lines.
  const line = { expectedDefectiveQuantity: 6, expectedDefectiveBatchCount: null, dyeVatCount: 2 };
  // The stock ids are still those of the first factory, although another one was named in between.
  expect(inputOf('batchCreateReceptionsFromRawClothsStock')).toMatchObject({
    warehouseId: warehouse.id,
    isBilling: false,
    noticerIds: [],
    items: [
      { ...line, rawClothsStockId: stocks[0]!.id, quantity: 120, batchCount: null, sellerIds: [] },
      { ...line, rawClothsStockId: stocks[1]!.id, quantity: 299 },
    ],
  });
});
