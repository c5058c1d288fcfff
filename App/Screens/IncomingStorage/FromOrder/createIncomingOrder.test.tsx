/*
 * Tests the taking in of goods through the screens themselves, against a simulated company whose
 * records and requests can be read back. `setup` creates the records and returns goods in the
 * shape that the route takes; `hooks.log` shows what was sent, `company` what was stored and
 * `reports` what the user was told. The tests go from one order to plans of several orders, then
 * to the sum of what is still to come, the codes of factories, and the line screen alone.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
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
import { currentRoute, navigate } from '@/Store/navigation';
import { type Goods, stillToCome } from './incomingGoods';

const meter = { name: 'meter', zh_CN: '米' };
/**
 * Puts the receptions of all logged requests into one list, so the newest is read with `at(-1)`.
 */
const inputs = () =>
  hooks.log
    .filter(({ operation }) => operation === 'batchCreateReceptions2')
    .flatMap(({ variables }) => variables.input.receptions);

/** Two lines of an order, and a plan for the first. */
function setup(number = 'DD001') {
  const warehouse = company.create('Warehouse', { name: '成品仓' });
  const orderTypeId = company.create('OrderType', { name: '大货' }).id;
  const order = company.create('Order', { orderNumber: number, orderTypeId });
  const factory = company.create('Factory', { name: '恒发染厂', number: 'H1' });
  const items = ['C1', 'C2'].map((code) => {
    const color = company.create('Color', { code });
    const variant = company.create('ProductVariant', {
      name: `JC-${code}`,
      variantCode: code,
      colorId: color.id,
      quantityUnit: 'meter',
    });
    const item = company.create('OrderItem', {
      aliasName: '春款',
      orderId: order.id,
      productVariantId: variant.id,
      quantity: 100,
    });
    // Put together by hand, since the screen reads the variant with its colour nested inside,
    // while the records hold only ids.
    return {
      id: item.id,
      aliasName: item.aliasName,
      quantityUnitLabel: meter,
      productVariant: { ...variant, availableImages: [], color },
    };
  });
  const [item] = items;
  const plan = company.create('Production', {
    sn: `SC-${number}`,
    orderId: order.id,
    factoryId: factory.id,
    productVariantId: item!.productVariant.id,
    quantityUnit: 'meter',
  });
  // The goods of a plan carry the id of the plan, which overrides that of the order's item; the
  // item is still reached through `orderItem`.
  const product = { ...item!, id: plan.id, sn: plan.sn, order, factory, orderItem: { id: item!.id } };
  return { warehouse, order, factory, items, plan, product };
}

/** Completes a line on its own screen. */
async function complete(name: string, quantity: string, field = '出厂数量') {
  // Waiting for the submit button of the first screen is part of the helper, so that the next tap
  // doesn't come while the line screen is still open.
  await tap(name);
  await type(field, quantity);
  await tap('提交产品信息');
  await screen.findByText('确认提交');
}

test('the goods of an order that are chosen come in once, and a corrected colour code stays', async () => {
  const { order, items } = setup();
  const data = { id: order.id, status: 'arrived', items };
  await openScreen('CreateIncomingOrder', { data, note: '轻放' });
  await screen.findByText('订单产品仓库入仓');
  await screen.findByText('成品仓');
  await tap('确认提交');
  // The missing factory is reported alone, before the missing lines are.
  expect(reports).toEqual(['error 请选择工厂']);
  await tap('工厂');
  await tap('恒发染厂 - H1');
  await tap('确认提交');
  expect(reports.at(-1)).toBe('error 请先完善并选择要入仓的产品');

  // Both lines offer this button and the last one is hit, so it is C2 that gets completed.
  await tap('完善产品信息');
  await type('色号', 'C2-新');
  await type('出厂数量', '80.25');
  await type('出厂匹数', '2');
  await type('款号', '');
  await tap('提交产品信息');
  await tap('编辑产品信息');
  await screen.findByDisplayValue('80.25');
  // A name that the user has emptied must not be filled in again with 春款 from the order.
  expect(screen.getByLabelText('款号')).toHaveDisplayValue('');
  await tap('提交产品信息');
  await screen.findByText('80.25 米');
  await tap('取消选择');
  await tap('确认提交');
  // A completed line that was deselected doesn't count as chosen.
  expect(reports.at(-1)).toBe('error 请先完善并选择要入仓的产品');
  await tap('选择该产品');
  // Two presses must still make a single reception, which is counted below.
  await pressTwice('确认提交');
  await waitFor(() => expect(currentRoute()?.name).toBe('IncomingStorageDetail'));

  expect(inputs()).toMatchObject([
    {
      orderId: order.id,
      notes: '轻放',
      currencyUnit: 'rmb',
      exchangeRate: 1,
      items: [{ orderItemId: items[1]!.id, quantity: 80.25, batchCount: 2, quantityUnit: 'meter' }],
    },
  ]);
  expect(company.all('Reception')).toHaveLength(1);
  expect(company.need('Color', items[1]!.productVariant.color.id).code).toBe('C2-新');

  // Another one hears of it.
  await act(async () => navigate('CreateIncomingOrder', { data }));
  await tap('工厂');
  await tap('恒发染厂 - H1');
  await complete('完善产品信息', '80');
  await tap('确认提交');
  // 100 ordered less the 80.25 that came in leaves 19.75, so 80 more has to be confirmed first.
  await screen.findByText('JC-C2 C2 未入仓数量只有 19.75 米，本次 80 米');
  await tap('取消');
  expect(company.all('Reception')).toHaveLength(1);
});

test('plans that leave their factories become a reception for each, and only they are marked as shipped', async () => {
  const [one, other, third] = [setup('DD001'), setup('DD002'), setup('DD003')];
  const callback = jest.fn();
  // The third plan stands first and is never completed. Each tap hits the last card that is still
  // to be completed, so 50 goes to `other` and then 40 to `one`.
  const products = [third.product, one.product, other.product];
  const data = { split: true, products, id: 'DD00', fromProduction: true, factory: one.factory, callback };
  await openScreen('CreateIncomingOrder', { data });
  await screen.findByText('生产计划工厂出厂');
  await screen.findAllByText('成品仓');
  expect(screen.queryByText('底单')).toBeNull();
  // The last one first: `tap` takes the last of equal names.
  await complete('完善产品信息', '50', '正品数量');
  await complete('完善产品信息', '40', '正品数量');
  await tap('全部出厂完毕');
  hooks.next({ message: '仓库正在盘点' }, 'batchCreateReceptions2');
  await tap('确认提交');
  await waitFor(() => expect(reports).toEqual(['error 仓库正在盘点']));
  // A booking that failed must not report the plans as finished.
  expect(callback).not.toHaveBeenCalled();
  await secondThought();
  await tap('确认提交');
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  // Called once, with the completed plans in the order of the list and not in that of their
  // completion.
  expect(callback.mock.calls).toEqual([[[one.plan.id, other.plan.id]]]);
  const made = company.all('Reception').map((row) => [row.orderId, row.factoryId, row.status]);
  // One submission makes a reception for each of the two orders, and with more than one the screen
  // closes instead of opening a reception.
  expect(made).toEqual([
    [one.order.id, one.factory.id, 'delivering'],
    [other.order.id, other.factory.id, 'delivering'],
  ]);
  expect(inputs().at(-1).items).toMatchObject([{ productionId: other.plan.id, quantity: 50 }]);
});

// The last completed step counts: 80.5 less 50 received leaves 30.5, and 3 less 2 leaves 1, while
// the earlier 90 and the unfinished 10 are ignored. 40 made against 50 received stops at 0 instead
// of going below. Without a completed step the totals of 90 and 4 stand as they are, with nothing
// taken off.
test.each([
  ['nothing finished', [], { quantity: 90, batchCount: 4 }],
  [
    'the last finished step counts',
    [
      ['completed', 90, 3],
      ['completed', 80.5, 3],
      ['working', 10, 1],
    ],
    { quantity: 30.5, batchCount: 1 },
  ],
  ['more was received than made', [['completed', 40, 1]], { quantity: 0, batchCount: 0 }],
] as const)('what is still to come of a plan: %s', (_, steps, expected) => {
  const completedProcedures = steps.map(([status, producedQuantity, producedBatchCount]) => ({
    status,
    producedQuantity,
    producedBatchCount,
  }));
  const received = {
    totalReceivedQuantity: 50,
    totalReceivedBatchCount: 2,
    totalProducedQuantity: 90,
    batchCount: 4,
  };
  expect(stillToCome({ completedProcedures } as unknown as Goods, received)).toEqual(expected);
});

test('each factory keeps its own code for a pattern, whichever is chosen in the end', async () => {
  const { order, factory, items } = setup();
  const other = company.create('Factory', { name: '宏图印花' });
  const pattern = company.create('FactoryPattern', { variantCode: 'P7', color: '湖蓝' });
  const codes = () =>
    company
      .all('FactoryPatternColor')
      .map(({ factoryId, code }) => [factoryId === factory.id ? 'A' : 'B', code]);
  const name = (factoryId: string, code: string) =>
    company.create('FactoryPatternColor', { factoryPatternId: pattern.id, factoryId, code });
  name(factory.id, 'A-1');
  name(other.id, 'B-9');
  // Without a colour of its own the variant goes by its pattern, whose code differs from factory
  // to factory.
  const productVariant = { ...items[0]!.productVariant, color: null, factoryPattern: pattern };
  const data = { id: order.id, status: 'arrived', items: [{ ...items[0]!, productVariant }] };
  await openScreen('CreateIncomingOrder', { data });
  await tap('工厂');
  await tap('恒发染厂 - H1');
  await tap('完善产品信息');
  await screen.findByDisplayValue('A-1');
  await type('出厂数量', '80');
  await tap('提交产品信息');
  await tap('工厂');
  await tap('宏图印花');
  await tap('编辑产品信息');
  await screen.findByDisplayValue('B-9');
  // Only the code follows the factory; the quantity typed before stays.
  expect(screen.getByLabelText('出厂数量')).toHaveDisplayValue('80');
  await type('工厂花号', 'B-10');
  await tap('提交产品信息');
  // What was typed for a factory is still there for it.
  await tap('编辑产品信息');
  await screen.findByDisplayValue('B-10');
  await tap('提交产品信息');
  await tap('工厂');
  await tap('恒发染厂 - H1');
  await tap('确认提交');
  await waitFor(() => expect(currentRoute()?.name).toBe('IncomingStorageDetail'));
  // B-10 was typed for a factory that wasn't chosen in the end, so it must not be stored.
  expect(codes()).toEqual([
    ['A', 'A-1'],
    ['B', 'B-9'],
  ]);
});

describe('a line of an incoming order', () => {
  // The defaults name factory 3 with its code F-1; a test overrides only what it is about.
  const origin = (values: Record<string, unknown> = {}) => ({
    id: '1',
    sn: 'SC-9',
    factory: { id: '3' },
    factoryPatternColor: { code: 'F-1' },
    quantityUnitLabel: { name: 'meter', zh_CN: '米' },
    orderItem: { aliasName: '春款' },
    productVariant: { name: 'JC01', color: { code: 'C01' } },
    ...values,
  });
  const onComplete = jest.fn();
  const open = (params: Record<string, unknown>) =>
    openScreen('CreateIncomingOrderProductEdit', { goods: origin(), onComplete, ...params });

  test('starts with what was made, and is kept whole', async () => {
    await open({
      fromProduction: true,
      mode: 'createReception',
      defaultUnit: { value: 'meter', label: '米' },
      proposed: { quantity: 80, batchCount: 2 },
    });
    // No vat number is given, so the field starts with the `sn` of the goods.
    await screen.findByDisplayValue('SC-9');
    await type('正品数量', '-79');
    await tap('提交产品信息');
    // `splice(0)` empties the reports as it reads them, so the next check sees only new ones.
    expect(reports.splice(0)).toEqual(['error 正品数量不能为负数']);
    await type('正品数量', '79');
    await type('色号', '');
    await tap('提交产品信息');
    expect(reports).toEqual(['error 请填写色号']);
    await type('色号', 'C02');
    await tap('提交产品信息');
    await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
    const [line] = onComplete.mock.calls[0];
    expect(line).toMatchObject({
      code: 'C02',
      qty: '79',
      batchCount: '2',
      unit: { value: 'meter' },
      aliasName: '春款',
      dyeVatNumber: 'SC-9',
    });
    // A line opened with a mode uses the 'parted' form, whose result must leave this property out
    // altogether.
    expect(line).not.toHaveProperty('labelStyleIds');
  });

  test('of the company’s own making asks for no code of a factory', async () => {
    const productVariant = { name: 'JC01', factoryPattern: { id: '7', color: '湖蓝' } };
    // The variant has a pattern, so it is the missing factory and the flow type 'self' that keep
    // the code field away.
    const goods = origin({ productVariant, flowType: 'self', factory: undefined });
    await open({ goods, fromProduction: true, defaultUnit: { value: 'meter', label: '米' } });
    await type('正品数量', '79');
    expect(screen.queryByLabelText('工厂花号')).toBeNull();
    await tap('提交产品信息');
    await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  });

  test('lets only who may edit patterns correct the colour', async () => {
    const goods = origin({ productVariant: { name: 'JC01', factoryPattern: { id: '7', color: '湖蓝' } } });
    await open({ goods });
    await waitFor(() => expect(screen.getByLabelText('颜色')).toBeEnabled());
    await screen.unmount();
    // The same goods opened by another member of staff: the colour is locked, but the factory's
    // code can still be edited.
    await signInAs('马小军');
    await open({ goods });
    expect(await screen.findByLabelText('颜色')).toBeDisabled();
    expect(screen.getByLabelText('工厂花号')).toBeEnabled();
  });

  // Factory 3 is that of the goods and keeps their code F-1; factory 4 has G-4 on record; factory
  // 5 has none, and F-1 must not slip in for it.
  test.each([
    ['its own factory', '3', 'F-1'],
    ['another factory, which calls the pattern otherwise', '4', 'G-4'],
    ['another factory that has no code for it', '5', ''],
  ])('names the pattern as %s does', async (_, value, code) => {
    const pattern = company.create('FactoryPattern', { variantCode: 'P7' });
    company.create('FactoryPatternColor', { factoryPatternId: pattern.id, factoryId: '4', code: 'G-4' });
    const productVariant = { name: 'JC01', factoryPattern: { id: pattern.id, color: '湖蓝' } };
    await open({ goods: origin({ productVariant }), factoryId: { value, label: '工厂' } });
    await screen.findByDisplayValue('湖蓝');
    await waitFor(() => expect(screen.getByLabelText('工厂花号')).toHaveDisplayValue(code));
    // With neither a mode nor `fromProduction` the 'whole' form is used, which asks for a label
    // style but not for a vat number.
    expect(screen.queryByLabelText('缸号')).toBeNull();
    expect(screen.getByText('不干胶样式')).toBeOnTheScreen();
  });
});
