/*
 * Drives the lists of plans through their screens, from ticking plans to the change that is made
 * of them. Each screen test first creates records in `company`, then opens a list and presses what
 * a user would press. Results are read from three places: the screen, the messages gathered in
 * `reports`, and the records themselves. Some tests change a record after the list has been read,
 * to act as a colleague whose work the screen doesn't know of yet. The table at the end calls
 * `quantityChange` directly, without a screen.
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
import { currentRoute } from '@/Store/navigation';
import { quantityChange } from './quantityChange';

type Values = Record<string, unknown>;

/** Two plans of each kind would do: each has a cloth of its own, named after its number. */
function plan(sn: string, status: string, more: Values = {}) {
  // With the plan's number in its name, the cloth that a message speaks of can be told apart: plan
  // SC1 is made of "JC-SC1 C1".
  const variant = company.create('ProductVariant', {
    name: `JC-${sn}`,
    variantCode: 'C1',
    variantCategory: 'finished',
    quantityUnit: 'meter',
  });
  // `more` is spread last, so a test can replace any of these values, such as `flowType`, or add
  // an order.
  return company.create('Production', {
    sn,
    status,
    flowType: 'outer',
    productVariantId: variant.id,
    quantity: 100,
    quantityUnit: 'meter',
    batchCount: 2,
    ...more,
  });
}
/**
 * Reads the records and not the screen, in the order in which the plans are passed, so expected
 * statuses are matched by position.
 */
const statuses = (...plans: { id: string }[]) =>
  plans.map(({ id }) => company.need('Production', id).status as string);
const lists = (...numbers: string[]) =>
  waitFor(() => {
    // The pattern spans the whole text, so a cloth named "JC-SC1" or a message that mentions a
    // plan doesn't count as a row.
    const shown = screen.queryAllByText(/^SC\d+$/).map(({ children }) => children[0]);
    // As sets, neither the order of rows nor a number shown twice matters. Called without numbers,
    // `lists` expects that no plan is shown.
    expect(new Set(shown)).toEqual(new Set(numbers));
  });
/**
 * Pressing a ticked plan again takes the tick off, and several tests below use it for that.
 */
const tick = async (...numbers: string[]) => {
  for (const number of numbers) await fireEvent.press(await screen.findByText(number));
};

test('lists open where there is something to do, count under their filters, and keep to who makes the goods', async () => {
  plan('SC1', 'pending');
  plan('SC2', 'pending', { flowType: 'self' });
  plan('SC3', 'working', { flowType: 'self' });
  // With the empty first tab left out, index 1 would no longer be the tab for pending plans; the
  // list still opens there, as `status` says.
  await openScreen('Productions', { defaultTabActiveIndex: 1, status: 'pending' });
  await lists('SC1', 'SC2');
  await screen.findByRole('tab', { name: '生产中 ( 1 )' });
  expect(screen.queryByRole('tab', { name: /待配货/ })).toBeNull();
  await tap('SC1');
  await waitFor(() => expect(currentRoute()).toMatchObject({ name: 'ProductionDetail' }));
});

test('a list without a word about its tab leaves out what nobody has picked; the own one holds only own plans', async () => {
  plan('SC1', 'pending');
  // `self_repair` counts as own make just as `self` does, so this plan stays in the list while the
  // `outer` one drops out.
  plan('SC2', 'pending', { flowType: 'self_repair' });
  await openScreen('SelfProductions');
  await lists('SC2');
  expect(screen.getByRole('tab', { name: '排单中 ( 1 )' })).toBeSelected();
  // Only the picking tab disappears when it is empty; this one stays although no plan is
  // completed. The pattern leaves open whether a count follows.
  expect(screen.getByRole('tab', { name: /^生产完成/ })).toBeTruthy();
});

test('who may not see customers reads none on the plans', async () => {
  const customerId = company.create('Customer', { name: '恒美服饰' }).id;
  plan('SC1', 'pending', { orderId: company.create('Order', { orderNumber: 'XS1', customerId }).id });
  await openScreen('Productions', { status: 'pending' });
  // Shows that the name does appear before the role is changed and another employee signs in;
  // otherwise its absence later would prove nothing.
  await screen.findByText(/恒美服饰/);
  company.update('Role', company.called('Employee', '周雅琴').roleId, { appMenu: ['Customers'] });
  await signInAs('周雅琴');
  await openScreen('Productions', { status: 'pending' });
  // Waits for the order's number first, so the plan is known to be drawn when the customer's name
  // is looked for.
  await screen.findByText(/XS1/);
  await waitFor(() => expect(screen.queryByText(/恒美服饰/)).toBeNull());
});

test('a list that can’t be loaded counts no plans', async () => {
  plan('SC1', 'pending');
  // The refusal is meant for the next `productions` query alone, so the retry below gets its
  // answer.
  hooks.next({ message: '服务器繁忙' }, 'productions');
  await openScreen('Productions', { status: 'pending' });
  await screen.findByText('加载失败');
  // A plain string has to match the whole name, so this fails if the tab shows any count, even a
  // zero.
  expect(screen.getByRole('tab', { name: '排单中' })).toBeTruthy();
  await tap('重试');
  await lists('SC1');
  expect(screen.getByRole('tab', { name: '排单中 ( 1 )' })).toBeTruthy();
});

test('rolls that are mended don’t come back as new goods at one press', async () => {
  plan('SC1', 'working', { flowType: 'repair' });
  await openScreen('Productions', { status: 'working' });
  await lists('SC1');
  await tap('批量操作');
  await tap('一键入仓');
  await tick('SC1');
  await tap('一键入仓 ( 1 )');
  // The whole list offers the operation and refuses it once a mended plan is ticked. The list
  // narrowed to repairs, opened next, doesn't offer it at all.
  expect(reports).toEqual(['error 返修计划 SC1 不能一键入仓，请取消选择']);
  await openScreen('Productions', { status: 'working', defaultFilterValue: { flowType: 'repair' } });
  await lists('SC1');
  await tap('批量操作');
  // Waits until the operations are shown, so that the missing one is really missing and not just
  // late.
  await screen.findByText('批量完成');
  expect(screen.queryByText('一键入仓')).toBeNull();
});

test('plans whose order has left from stock don’t ship it once more at one press', async () => {
  const orderId = company.create('Order', { orderNumber: 'XS1' }).id;
  const [gone, open] = ['SC1', 'SC2'].map((sn) => {
    const { id, productVariantId } = plan(sn, 'working', { orderId });
    // The line asks for 96 metres while the plan makes 100, so the amount still to be shipped
    // follows from the order and not from the plan.
    const line = company.create('OrderItem', {
      orderId,
      productVariantId,
      quantity: 96,
      quantityUnit: 'meter',
    });
    company.update('Production', id, { orderItemId: line.id });
    return line;
  });
  // Ships all of the first line: 96 − 96 leaves 0 metres, which the question below sets against
  // the plan's 100.
  const sent = { orderItemId: gone!.id, quantity: 96, quantityUnit: 'meter' };
  company.create('Shipment', { orderId, status: 'picking', items: [sent] });
  await openScreen('Productions', { status: 'working' });
  await lists('SC1', 'SC2');
  await tap('批量操作');
  await tap('一键出仓');
  await tick('SC1');
  await tap('一键出仓 ( 1 )');
  await screen.findByText('确定将这些生产计划一键出仓吗？\nJC-SC1 C1 待发货数量只有 0 米，本次 100 米');
  await tap('取消', -1);
  await secondThought();
  // Cancelling has kept SC1 ticked, so this unticks it and ticks SC2, and the button still counts
  // one plan.
  await tick('SC1', 'SC2');
  await tap('一键出仓 ( 1 )');
  await tap('确定');
  await waitFor(() => expect(reports).toEqual(['success 一键出仓成功']));
  // The first item is the one created above, the second comes from the operation: SC1 wasn't
  // shipped again.
  expect(company.all('ShipmentItem').map(({ orderItemId }) => orderItemId)).toEqual([gone!.id, open!.id]);
});

test('goods that a colleague has booked in meanwhile aren’t booked again at one press', async () => {
  const made = plan('SC1', 'working');
  await openScreen('Productions', { status: 'working' });
  await lists('SC1');
  await tap('批量操作');
  await tap('一键入仓');
  await tick('SC1');
  // Booked after the list was read and SC1 was ticked, so the screen still believes that 100
  // metres are open. The question has to compare with fresh figures to find 0.
  const { id: receptionId } = company.create('Reception', { status: 'delivering' });
  const line = { productionId: made.id, expectedQuantity: 100, quantityUnit: 'meter' };
  company.create('ReceptionItem', { receptionId, ...line });
  await tap('一键入仓 ( 1 )');
  await screen.findByText(
    '确定将这些生产计划一键入仓吗？\n您填写时，SC1 未出厂数量由 100 米 变为 0 米，本次 100 米',
  );
  await tap('取消');
  // The one reception is the colleague's; cancelling has added none.
  expect(company.all('Reception')).toHaveLength(1);
});

test('several plans are scheduled at once, and only those of one kind', async () => {
  const factory = company.create('Factory', { name: '恒发染厂', number: 'GC1' });
  const [one, other, own] = [
    plan('SC1', 'pending'),
    plan('SC2', 'pending'),
    plan('SC3', 'pending', { flowType: 'self' }),
  ];
  await openScreen('Productions', { status: 'pending' });
  await lists('SC1', 'SC2', 'SC3');
  await tap('批量操作');
  await tap('批量排单');
  await tick('SC1', 'SC2', 'SC3');
  // Own and outside plans can't share one form, since only the latter need a factory. The mixture
  // is refused before the form opens, and unticking SC3 is enough to go on.
  await tap('批量排单 ( 3 )');
  expect(reports).toEqual(['error 内部生产和外发的计划请分开排单']);
  await tick('SC3');
  await tap('批量排单 ( 2 )');
  await tap('提交排单');
  expect(reports.at(-1)).toBe('error 请选择工厂');
  await tap('工厂');
  await tap('恒发染厂 - GC1');
  await tap('提交排单');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  expect(statuses(one, other, own)).toEqual(['working', 'working', 'pending']);
  expect(company.need('Production', other.id).factoryId).toBe(factory.id);
  // Both scheduled plans have left the tab, and the button for choosing an operation is back, so
  // the ticking has ended.
  await lists('SC3');
  expect(screen.getByText('批量操作')).toBeTruthy();
});

test('plans are finished by who makes them; a refusal keeps them ticked', async () => {
  const plans = [plan('SC1', 'working'), plan('SC2', 'working', { flowType: 'self' })];
  await openScreen('Productions', { status: 'working' });
  await lists('SC1', 'SC2');
  await tap('批量操作');
  await tap('批量完成');
  await tick('SC1', 'SC2');
  // Refuses only the first attempt. The second press ticks nothing anew, so its count of 2 shows
  // that the selection outlived the error.
  hooks.next({ message: '正在盘点' }, 'updateProductionStatuses');
  await tap('批量完成 ( 2 )');
  await screen.findByText('确定切换这些生产计划的状态至待出厂或生产完成吗？');
  await tap('确定');
  await waitFor(() => expect(reports).toEqual(['error 正在盘点']));
  expect(statuses(...plans)).toEqual(['working', 'working']);
  await tap('批量完成 ( 2 )');
  await tap('确定');
  await waitFor(() => expect(reports.at(-1)).toBe('success 切换成功'));
  // One operation leads to two statuses: goods made outside still wait to be fetched, own ones are
  // completed.
  expect(statuses(...plans)).toEqual(['to_ship', 'completed']);
  await lists();
});

test('where the company is strict, plans with open steps aren’t finished in a list, either', async () => {
  const strict = company.all('Setting').find(({ code }) => code === 'production_fine_control')!;
  company.update('Setting', strict.id, { flag: true });
  const [open, done] = [plan('SC1', 'working'), plan('SC2', 'working')];
  const { id: procedureTypeId } = company.create('ProcedureType', { name: '染色' });
  // Only SC1 gets a step, and it is left open; SC2 has none and so nothing that could hold it
  // back.
  company.create('Procedure', { productionId: open.id, procedureTypeId });
  await openScreen('Productions', { status: 'working' });
  await lists('SC1', 'SC2');
  await tap('批量操作');
  await tap('批量完成');
  await tick('SC1', 'SC2');
  await tap('批量完成 ( 2 )');
  // One open step stops the whole selection, and the message names just the plan at fault.
  expect(reports).toEqual(['error 请完成所有工序后，再标记生产完成！（SC1）']);
  await tick('SC1');
  await tap('批量完成 ( 1 )');
  await tap('确定');
  await waitFor(() => expect(statuses(open, done)).toEqual(['working', 'to_ship']));
});

test('a plan that a colleague has moved meanwhile stops the others only once', async () => {
  const [moved, other] = [plan('SC1', 'working'), plan('SC2', 'working')];
  await openScreen('Productions', { status: 'working' });
  await lists('SC1', 'SC2');
  await tap('批量操作');
  await tap('批量完成');
  await tick('SC1', 'SC2');
  // Changes the record behind the list's back, so SC1 is still ticked as a working plan when the
  // operation is confirmed.
  company.update('Production', moved.id, { status: 'to_ship' });
  await tap('批量完成 ( 2 )');
  await tap('确定');
  await waitFor(() => expect(reports).toEqual([expect.stringMatching(/SC1.*待出厂/)]));
  // Nothing was unticked by hand: the count has fallen from 2 to 1 because the moved plan was
  // dropped from the selection.
  await tap('批量完成 ( 1 )');
  await tap('确定');
  await waitFor(() => expect(statuses(other)).toEqual(['to_ship']));
});

test('the step that is under way goes to whom one chooses', async () => {
  const made = plan('SC1', 'working');
  const step = company.create('Procedure', {
    productionId: made.id,
    procedureTypeId: company.create('ProcedureType', { name: '染色' }).id,
  });
  plan('SC2', 'working');
  await openScreen('Productions', { status: 'working' });
  await lists('SC1', 'SC2');
  await tap('批量操作');
  await tap('批量分配');
  await tick('SC2');
  await tap('批量分配 ( 1 )');
  // SC2 has no step at all. Once SC1 is ticked as well, the same press goes through, so one plan
  // with a step under way is enough.
  expect(reports).toEqual(['error 所选生产计划没有进行中的工序']);
  await tick('SC1');
  await tap('批量分配 ( 2 )');
  await tap('林海燕');
  await tap('完成');
  await waitFor(() => expect(reports.at(-1)).toBe('success 分配计划成功'));
  expect(company.need('Procedure', step.id).assigneeIds).toEqual([company.called('Employee', '林海燕').id]);
  await screen.findByText('已分配');
});

test('of the plans that leave their factory only those that were booked count as gone', async () => {
  const factoryId = company.create('Factory', { name: '恒发染厂' }).id;
  const orderTypeId = company.create('OrderType', { name: '大货' }).id;
  const orderId = company.create('Order', { orderNumber: 'XS1', orderTypeId }).id;
  company.create('Warehouse', { name: '成品仓' });
  const plans = ['SC1', 'SC2'].map((sn) => plan(sn, 'to_ship', { factoryId, orderId }));
  await openScreen('Productions', { status: 'to_ship' });
  await lists('SC1', 'SC2');
  await tap('批量出厂');
  await tick('SC1', 'SC2');
  await tap('批量出厂 ( 2 )');
  await tap('全部出厂完毕');
  await screen.findByText('成品仓');
  // Fills in the goods of one plan only. The other is never booked, which is why it has to stay at
  // `to_ship` below.
  await tap('完善产品信息', 0);
  await ready('提交产品信息');
  await type('正品数量', '98');
  await tap('提交产品信息');
  await secondThought();
  await tap('确认提交');
  await waitFor(() => expect(reports).toContain('success 创建入仓单成功'));
  await waitFor(() => expect(statuses(...plans)).toEqual(['shipped', 'to_ship']));
  await lists('SC2');
  expect(screen.getByText('批量出厂')).toBeTruthy();
});

// Each pair holds the current value and then the previous one, with the latest change first. The
// result spans from the last previous value to the first current one: 112.5 − 100 = 12.5 reads "+
// 12", and 99.5 − 100 = −0.5 reads "- 0", so the fraction goes but the sign stays. No net change,
// values that aren't numbers and an empty list give undefined.
test.each([
  [
    [
      ['112.5', '110'],
      ['110', '100'],
    ],
    '+ 12',
  ],
  [[['99.5', '100']], '- 0'],
  [
    [
      ['100', '90'],
      ['90', '100'],
    ],
    undefined,
  ],
  [[['meter', 'yard']], undefined],
  [[], undefined],
] as const)('changes of the ordered quantity %j read %s', (changes, text) => {
  const records = changes.map(([currentValue, previousValue]) => ({
    dataChangeAttributes: [{ currentValue, previousValue }],
  }));
  expect(quantityChange(records)).toBe(text);
});
