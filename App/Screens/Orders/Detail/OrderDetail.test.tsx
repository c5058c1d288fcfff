/*
 * Drives the order page as a user would, against a made-up `company` whose records the page reads
 * and changes. `setup` creates an order, `open` shows it, taps act on it, and the checks look at
 * the screen, at `reports` (the messages told), at `hooks.log` (the requests sent) or at the
 * records themselves. `hooks.next` and `hooks.hold` shape or delay the answer to an operation, so
 * they have to come before the tap that sends it.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { getLongitudeAndLatitude } from '@/Platform/position';
import {
  blank,
  company,
  hooks,
  openScreen,
  reports,
  secondThought,
  signInAs,
  tap,
  tapInVain,
} from '@/Shell/testing';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import type { Screen } from '@/Store/nav';
import { currentRoute, goBack, type Params, setParams } from '@/Store/navigation';
import store from '@/Store/store';
import { take } from '../../../../__mocks__/expo-image-picker';

// The phone's position is replaced, so that a test decides whether a place is found.
jest.mock('@/Platform/position', () => ({ getLongitudeAndLatitude: jest.fn() }));

/**
 * What `ask` holds is spread last into the status record, so it can set fields that have no name
 * of their own here.
 */
type Status = { name: string; steps?: string[]; approvers?: string[]; noticers?: string[]; ask?: object };

const staff = (name: string) => company.called('Employee', name);
/**
 * Ids come back in the order of the names, and a missing list gives an empty one.
 */
const ids = (names: string[] = []) => names.map((name) => staff(name).id);

/** An order that stands in the first of these statuses. */
function setup(...statuses: Status[]) {
  // The statuses share one order type. Later ones are created too, which is what gives the order
  // somewhere to move on to, but only the first is kept as `present`.
  const { id: orderTypeId } = company.create('OrderType', { name: '大货订单' });
  const [present] = statuses.map(({ name, steps = [], approvers, noticers, ask }) => {
    const status = company.create('OrderStatus', {
      orderTypeId,
      name,
      approverIds: ids(approvers),
      noticerIds: ids(noticers),
      ...ask,
    });
    // Steps belong to their status as a plan; the order gets its own pending copies of them
    // further down.
    return {
      status,
      steps: steps.map((step) => company.create('SubStatus', { name: step, orderStatusId: status.id })),
    };
  });
  const customer = company.create('Customer', { name: '云裳服饰' });
  const receiver = company.create('Contact', {
    name: '罗艳',
    mobile: '13992933845',
  });
  const order = company.create('Order', {
    orderTypeId,
    statusId: present!.status.id,
    orderNumber: 'XS-1',
    customerId: customer.id,
    receiverId: receiver.id,
  });
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  // Several tests count on these figures: 100 metres for what is left to plan or ship and for the
  // sum in a copy, 29.6 for who may see prices.
  const line = { quantity: 100, quantityUnit: 'meter', price: 29.6, priceUnit: 'rmb_meter', cost: 20.7 };
  company.create('OrderItem', { orderId: order.id, productVariantId: variant.id, ...line });
  // The page reads its steps from the order's last status history, so without this record the
  // steps would not show.
  const history = company.create('OrderStatusHistory', { orderId: order.id, statusId: present!.status.id });
  const steps = present!.steps.map((step) =>
    company.create('SubStatusHistory', {
      orderStatusHistoryId: history.id,
      subStatusId: step.id,
      status: 'pending',
    }),
  );
  return { order, steps };
}

/**
 * What is in `more` lies beside `data` in the route's parameters, as `withoutAction` and
 * `hideCustomer` do.
 */
const open = (id: string, more: object = {}) => openScreen('OrderDetail', { data: { id }, ...more });
/**
 * Compares the whole list in its order, so a message too many fails as well. A later call in the
 * same test has to repeat the earlier messages, unless `reports` was emptied in between.
 */
const tells = (...expected: string[]) => waitFor(() => expect(reports).toEqual(expected));
/**
 * Looks for a button, because the same word may also stand in a title or a question.
 */
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
/** Ticks people in the window that asks for them. */
async function choose(...names: string[]) {
  for (const name of names) await tap(name);
  await tap('完成');
}
/**
 * The inputs of one operation in the order they were sent, which also shows whether it was sent
 * twice.
 */
const sent = (operation: string) =>
  hooks.log.filter((one) => one.operation === operation).map(({ variables }) => variables.input);

test('the opening asks for what the first tab shows; the others ask when they are opened', async () => {
  const { order } = setup({ name: '待确认' });
  // Forgets what was asked so far, so that the list below holds the requests of the opening alone.
  hooks.log.length = 0;
  await open(order.id);
  await screen.findByText('JC01');
  // Sorted, since the order in which the requests leave doesn't matter, only which ones and how
  // often.
  const asked = hooks.log.map(({ operation }) => operation).toSorted();
  expect(asked).toEqual(['currentStaff', 'order', 'permission', 'permission']);
  await tap('订单动态');
  await screen.findByText('找不到相关信息');
  // The opened tab has asked once, while the price changes, whose tab stayed closed, have not been
  // asked for.
  expect(hooks.count('orderActivities')).toBe(1);
  expect(hooks.count('orderPriceChanges')).toBe(0);
});

test('the next plan of a line starts with what is not planned yet', async () => {
  const { order } = setup({ name: '待确认' });
  const [line] = company.all('OrderItem');
  const plan = {
    outputOrderItemId: line!.id,
    productVariantId: line!.productVariantId,
    quantityUnit: 'meter',
  };
  // 60 of the line's 100 metres are planned, so the next plan has to start with 40.
  company.create('Production', { ...plan, quantity: 60 });
  await openScreen('OrderDetail', { data: { id: order.id } }, { CreateProduction: blank });
  await tap('排产');
  await waitFor(() => expect(currentRoute()?.params).toMatchObject({ data: [{ quantity: 40 }] }));
  // Takes the first page down, so that the second opening starts afresh with the new plan.
  await cleanup();

  // Where nothing is left, the whole isn't planned once more.
  company.create('Production', { ...plan, quantity: 40 });
  // Now 60 + 40 = 100 metres are planned. The form gets `null`, an empty quantity, rather than 0
  // or the full 100.
  await openScreen('OrderDetail', { data: { id: order.id } }, { CreateProduction: blank });
  await tap('排产');
  await waitFor(() => expect(currentRoute()?.params).toMatchObject({ data: [{ quantity: null }] }));
});

test('the next status takes its approvers and those to tell from the user', async () => {
  // It is the present status that asks for people, and the next one names no approvers, so both
  // windows have to appear.
  const { order } = setup(
    { name: '待确认', ask: { needCustomApprove: true, needCustomNotice: true } },
    { name: '生产中' },
  );
  await openScreen('OrderDetail', { data: { id: order.id } });
  await tap('切换状态');
  await screen.findByText('切换到生产中 · 审核人');
  // Approvers are a must: with nobody ticked, 完成 leads nowhere and the window stays for the choice
  // below. Those to tell are optional, as their window's title says.
  await tapInVain('完成');
  await choose('陈思远');
  await screen.findByText('切换到生产中 · 可选抄送人');
  await choose('曹阿姨', '邓子轩');
  await screen.findByText('确认将订单切换到生产中状态？');
  await press('确认');
  await tells('success 订单状态切换成功');
  // The first name was ticked in the first window, the other two in the second, and they are sent
  // in the order of ticking.
  const [approver, ...noticers] = ids(['陈思远', '曹阿姨', '邓子轩']);
  expect(sent('passOrderStatus')).toEqual([
    {
      id: order.id,
      toStatusId: expect.any(String),
      customApproverIds: [approver],
      customNoticerIds: noticers,
    },
  ]);
  // The order already shows its new status while it waits for approval, and until then it can't be
  // moved on again, so the button is gone.
  await screen.findByText('生产中');
  expect(screen.getByText('订单正在等待审核，审核通过后才能切换状态')).toBeOnTheScreen();
  expect(screen.queryByText('切换状态')).toBeNull();
  await act(async () => goBack());
});

test('whoever opens a refused order sees that it has to be changed', async () => {
  const { order } = setup({ name: '待确认' }, { name: '生产中' });
  // The page takes the state of approval from this record, by way of the order's
  // `creationAuditingId`.
  const { id: creationAuditingId } = company.create('Auditing', { status: 'refused' });
  company.update('Order', order.id, { creationAuditingId });
  await open(order.id);
  await screen.findByText('订单审核未通过，修改订单后会重新提交审核');
});

test('people set for the next status are not asked for; nobody else is told without a choice', async () => {
  // The present status asks for approvers just as before, but the next one has its own, so the
  // first window is left out.
  const { order } = setup(
    { name: '待确认', ask: { needCustomApprove: true, needCustomNotice: true } },
    { name: '生产中', approvers: ['王建国'] },
  );
  await open(order.id);
  await tap('切换状态');
  await screen.findByText('切换到生产中 · 可选抄送人');
  // Leaving the window gives up the whole change: the next tap starts again from the beginning,
  // and nothing has been sent.
  await tap('返回');
  await waitFor(() => expect(screen.queryByText('切换到生产中 · 可选抄送人')).toBeNull());
  await tap('切换状态');
  await screen.findByText('切换到生产中 · 可选抄送人');
  // This time the window is finished and the question after it declined, which must not send
  // anything either.
  await tap('完成');
  await tap('取消');
  expect(hooks.count('passOrderStatus')).toBe(0);

  await tap('切换状态');
  await screen.findByText('切换到生产中 · 可选抄送人');
  await tap('完成');
  await press('确认');
  await tells('success 订单状态切换成功');
  // The set approver is sent although nobody was asked for one; no choice of people to tell goes
  // out as `null`, not as an empty list.
  expect(sent('passOrderStatus')).toMatchObject([
    { customApproverIds: ids(['王建国']), customNoticerIds: null },
  ]);
});

test('a refusal is told, and the order can be moved on again', async () => {
  const { order } = setup({ name: '待确认' }, { name: '生产中' });
  await open(order.id);
  // Only the next change is answered with this message; the one after it goes through.
  hooks.next({ message: '订单正在等待审核' }, 'passOrderStatus');
  await tap('切换状态');
  await press('确认');
  await tells('error 订单正在等待审核');
  await tap('切换状态');
  await press('确认');
  await tells('error 订单正在等待审核', 'success 订单状态切换成功');
});

test.each([
  ['with the place', [120.5, 30], { longitude: 120.5, latitude: 30 }],
  ['also where the phone finds no place', undefined, null],
])('a step gets its photo and is completed, %s', async (_, place, trace) => {
  // Both cases share this mock, so its calls are cleared first; otherwise those of the first case
  // would spoil the check below that no place was asked for. Without a `place` the promise is
  // rejected, and the step is then sent with `trace: null`.
  jest
    .mocked(getLongitudeAndLatitude)
    .mockClear()
    .mockImplementation(() =>
      place ? Promise.resolve(place as [number, number]) : Promise.reject(new Error()),
    );
  const { order, steps } = setup({ name: '生产中', steps: ['染色', '定型'] });
  const [dyeing] = steps;
  await open(order.id);
  await tap('流程管理');
  // Lays ready the picture that the camera will return, and is called again before the second try.
  take('file:///vat.jpg');
  // Tells whether a picture is drawn from data rather than from an address, which is how the new
  // photo shows during its upload. `flat` covers a `source` that is one object as well as a list.
  const shows = () =>
    screen.root!.queryAll(({ props }) =>
      [props.source].flat().some((source) => source?.uri?.startsWith('data:image')),
    ).length > 0;
  // The answer is held back so that the preview can be seen at all. Once the refusal arrives, the
  // preview has to go, as the photo was not kept.
  const answer = hooks.hold('createAttachment', { message: '图片太大' });
  await tap('图片');
  await tap('打开照相机');
  await waitFor(() => expect(shows()).toBe(true));
  answer();
  await tells('error 图片太大');
  await waitFor(() => expect(shows()).toBe(false));
  // Emptied, so that the next check needs to name the success alone.
  reports.length = 0;
  take('file:///vat.jpg');
  await tap('图片');
  await tap('打开照相机');
  await tells('success 更新成功');
  expect(company.list(company.find('SubStatusHistory', dyeing!.id)!, 'images')).toHaveLength(1);
  // A photo by itself asks for no place; only completing the step does.
  expect(getLongitudeAndLatitude).not.toHaveBeenCalled();
  await tap('显示');
  await tap('关闭');

  // The answer is lost, and the step done all the same.
  hooks.next({ lost: true }, 'updateSubStatusHistories');
  await tap('标记完成');
  await screen.findAllByText('已完成');
  // A single entry: after the lost answer the change was not sent a second time.
  expect(sent('updateSubStatusHistories')).toEqual([
    { subStatusHistories: [{ id: dyeing!.id, status: 'completed' }], trace },
  ]);
  expect(company.find('SubStatusHistory', dyeing!.id)).toMatchObject({
    completeEmployeeId: staff('周雅琴').id,
  });
});

test('a step that a colleague has completed meanwhile stays his work', async () => {
  const { order, steps } = setup({ name: '生产中', steps: ['染色'] });
  await open(order.id);
  await tap('流程管理');
  await screen.findByText('标记完成');
  const done = { status: 'completed', completeEmployeeId: staff('陈思远').id };
  // Changes the record behind the page's back, so the page still offers 标记完成 for a step that is
  // done.
  company.update('SubStatusHistory', steps[0]!.id, done);
  await tap('标记完成');
  await screen.findAllByText('已完成');
  // The tap must neither fail nor put the user's name in place of the colleague's.
  expect(company.find('SubStatusHistory', steps[0]!.id)).toMatchObject(done);

  // Set back, it is nobody's.
  await secondThought();
  await tap('已完成', 1);
  await tap('等待中');
  await tap('完成');
  // Setting the step back to pending also clears who completed it.
  await waitFor(() =>
    expect(company.find('SubStatusHistory', steps[0]!.id)).toMatchObject({
      status: 'pending',
      completeEmployeeId: null,
    }),
  );
});

test('staff is allotted to the ticked steps, as far as they are still shown', async () => {
  const { order, steps } = setup({ name: '生产中', steps: ['染色', '定型', '验布'] });
  await open(order.id);
  await tap('流程管理');
  await tap('批量分配');
  // With nothing ticked there is only a hint, and no window for choosing staff.
  await tells('short 请至少选择一个流程');
  await tap('选择定型');
  await tap('选择验布');
  // Somebody else takes a step out of the order's flow, which shows after the next change.
  company.void('SubStatusHistory', steps[1]!.id);
  // This completes the first step, and the refreshed order that follows no longer has 定型, though
  // its tick was set before.
  await tap('标记完成');
  await waitFor(() => expect(screen.queryByText('定型')).toBeNull());
  await tap('批量分配');
  await choose('陈思远');
  // The two successes belong to the completed step and to the allotment.
  await tells('short 请至少选择一个流程', 'success 更新成功', 'success 更新成功');
  // Two steps were ticked but only the third is sent: the tick of a step that has vanished must
  // not reach the server.
  expect(sent('updateSubStatusHistories').at(-1)).toEqual({
    subStatusHistories: [{ id: steps[2]!.id, allocEmployeeIds: ids(['陈思远']) }],
  });
});

// The numbers say how many texts on the page match each pattern, so 0 means that the role hides
// it. The second role sees that there is money involved, but no price.
test.each([
  ['周雅琴', { money: 1, price: 1, customer: 2 }],
  ['林海燕', { money: 1, price: 0, customer: 2 }],
  ['马小军', { money: 0, price: 0, customer: 0 }],
])('%s sees prices and customers as the role permits', async (name, expected) => {
  await signInAs(name);
  const { order } = setup({ name: '待确认' });
  await open(order.id);
  await tap('展开全部信息');
  const seen = (text: RegExp) => screen.queryAllByText(text).length;
  await waitFor(() =>
    expect({ money: seen(/货币单位/), price: seen(/29.6/), customer: seen(/云裳|罗艳/) }).toEqual(expected),
  );
  // The tab with price changes is offered exactly where prices are shown.
  expect(seen(/价格修改记录/)).toBe(expected.price);
});

test('those who only follow production see neither actions nor the customer', async () => {
  // There is a step to work at and a status to move on to, so the missing buttons can only come
  // from `withoutAction`.
  const { order } = setup({ name: '生产中', steps: ['染色'] }, { name: '已发货' });
  await open(order.id, { withoutAction: true, hideCustomer: true, isProduceOrder: true });
  await screen.findByText('JC01');
  expect(screen.queryByText(/云裳|罗艳/)).toBeNull();
  // The whole list is compared, so any further button on the page would fail here.
  expect(screen.getAllByRole('button').map(({ props }) => props.accessibilityLabel)).toEqual(['返回']);
});

test('whoever has found an order by its code alone looks at it, and changes nothing', async () => {
  const { order } = setup({ name: '待确认' });
  await signInAs('曹阿姨');
  await open(order.id);
  await tap('更多');
  // Waits until the menu is open; before that, the searches below would find nothing even if the
  // actions were offered.
  await screen.findByText('关注订单');
  for (const action of ['作废订单', '编辑订单', '复制订单', '一键发货', '修改', '作废'])
    expect(screen.queryByText(action)).toBeNull();
  // Goes round the page and sends the change directly, to see that the server refuses it too and
  // doesn't rely on hidden buttons.
  const { jwtToken } = company.sessions.open(staff('曹阿姨').id);
  const query = `mutation { deleteOrder(input: { id: "${order.id}" }) { id } }`;
  const answer = await fetch('http://localhost/graphql', {
    method: 'POST',
    headers: { Authorization: `Bearer ${jwtToken}`, 'Content-Type': 'application/json' },
    body: JSON.stringify({ query }),
  });
  expect(JSON.stringify(await answer.json())).toContain('40002');
  expect(company.find('Order', order.id)).toBeDefined();
});

test('who was given a step of an order works at it, whatever his role opens; the others look', async () => {
  const { order, steps } = setup({ name: '待确认', steps: ['打样', '备料'] });
  // Only the second step is given to this employee; the first one serves to show that the others
  // stay closed.
  company.update('SubStatusHistory', steps[1]!.id, { allocEmployeeIds: ids(['曹阿姨']) });
  await signInAs('曹阿姨');
  await open(order.id);
  await tap('流程管理');
  await screen.findByText('预计完成时间');
  // The first step can be looked at but not completed, and handing out steps in bulk is not
  // offered.
  expect(screen.queryByText('标记完成')).toBeNull();
  expect(screen.queryByText('批量分配')).toBeNull();
  await tap('备料');
  await tap('标记完成');
  await tells('success 更新成功');
  expect(company.need('SubStatusHistory', steps[1]!.id).status).toBe('completed');
});

test('a line is voided with its question, and what depends on it is shown', async () => {
  const { order } = setup({ name: '待确认' });
  const [line] = company.all('OrderItem');
  // A plan that hangs on the line keeps it from being voided at first, which is what leads to
  // 查看关联数据.
  const plan = company.create('Production', { orderItemId: line!.id });
  await open(order.id);
  await tap('作废');
  await screen.findByText('确认删除货号为 JC01 的订单子项吗？');
  await press('确认');
  await tap('查看关联数据');
  await screen.findByText('关联数据');
  // With the plan gone, the same question now ends in the line being removed, both on the page and
  // in the records.
  company.void('Production', plan.id);
  await act(async () => goBack());
  await tap('作废');
  await press('确认');
  await waitFor(() => expect(screen.queryByText('JC01')).toBeNull());
  expect(company.find('OrderItem', line!.id)).toBeUndefined();
});

test('the order as a whole is followed, hurried, completed and voided; the list behind hears of it once', async () => {
  const { order } = setup({ name: '待确认' });
  await openScreen('OrderDetail', { data: { id: order.id } });
  // Hides the outer `choose`, which ticks people: this one picks an entry of the menu and, where
  // one is asked for, confirms it.
  const choose = async (action: string, confirm?: string) => {
    await tap('更多');
    await tap(action);
    if (confirm) await tap(confirm);
    await secondThought();
  };
  await choose('关注订单');
  await tells('success 关注订单成功');
  await choose('加急订单');
  await screen.findByText('紧急');
  await choose('置为已完成', '确认更新');
  await waitFor(() => expect(company.find('Order', order.id)!.completedAt).toBeTruthy());
  await choose('作废订单', '确认作废');
  // Voiding also takes the user off the page, so the order's number disappears.
  await waitFor(() => expect(screen.queryByText('XS-1')).toBeNull());
  expect(company.find('Order', order.id)).toBeUndefined();
});

test('a shipment that may have been made in spite of a message shows with its order', async () => {
  const { order } = setup({ name: '待确认' });
  await open(order.id);
  await tap('更多');
  // Set after the page was loaded, so 紧急 can only appear if the order is fetched again after the
  // error.
  company.update('Order', order.id, { urgent: true });
  await tap('一键发货');
  await tells('error 没有可发货的库存');
  await screen.findByText('紧急');
});

test('goods that are on a shipment already don’t leave at one press', async () => {
  const { order } = setup({ name: '待确认' });
  const [line] = company.all('OrderItem');
  const { id: possibleOrderItemId, productVariantId } = line!;
  // A roll of 100 metres lies ready for the line, so stock alone would allow the shipment.
  company.create('BatchCloth', {
    productVariantId,
    possibleOrderItemId,
    stockStatus: 'in_stock',
    allocStatus: 'pickable',
    unifieldLabelValue: 100,
    unifieldLabelUnit: 'meter',
  });
  const items = [
    { orderItemId: possibleOrderItemId, productVariantId, quantity: 100, quantityUnit: 'meter' },
  ];
  // This shipment already takes all 100 metres of the line: 100 − 100 = 0 are left, yet another
  // 100 would go out. That is why the question comes.
  company.create('Shipment', { orderId: order.id, status: 'picking', items });
  await open(order.id);
  await tap('更多');
  await tap('一键发货');
  await screen.findByText('JC01 待发货数量只有 0 米，本次 100 米');
  await tap('取消');
  // Declining leaves the first shipment as the only one.
  expect(company.all('Shipment')).toHaveLength(1);
});

test.each([
  ['一键发货', 'createShipmentFromOrderAuto', '发货中...'],
  ['关注订单', 'followOrder', '提交中...'],
])('%s says that it is under way where the connection is slow', async (action, operation, said) => {
  const { order } = setup({ name: '待确认' });
  await open(order.id);
  // Held back, so that the words for the wait have time to show; they must go once the answer is
  // there.
  const answer = hooks.hold(operation);
  await tap('更多');
  await tap(action);
  await screen.findByText(said);
  answer();
  await waitFor(() => expect(screen.queryByText(said)).toBeNull());
});

test('whether goods have left after a lost answer is asked also after other changes', async () => {
  const { order } = setup({ name: '待确认' });
  await open(order.id);
  const choose = async (action: string) => {
    await tap('更多');
    await tap(action);
  };
  // The server's answer gets lost, so the page can't know whether the goods have left.
  hooks.next({ lost: true }, 'createShipmentFromOrderAuto');
  await choose('一键发货');
  await waitFor(() => expect(reports).toHaveLength(2));
  await choose('关注订单');
  await waitFor(() => expect(reports).toContain('success 关注订单成功'));
  // The change in between must not wipe out that doubt: a second try brings a question instead of
  // a second request.
  await choose('一键发货');
  await tap('取消');
  expect(hooks.count('createShipmentFromOrderAuto')).toBe(1);
});

test('a copy starts with what was agreed and ordered', async () => {
  const { order } = setup({ name: '待确认' });
  const [line] = company.all('OrderItem');
  const { orderId, productVariantId } = line!;
  const label = company.create('LabelStyle', { name: '客户标签' });
  // Together with the line below this makes 4 + 1 = 5 rolls and 100 + 20.5 = 120.5 metres, since
  // lines of one product are added up in the copy.
  company.update('OrderItem', line!.id, { batchCount: 4, labelStyleIds: [label.id] });
  const more = { quantity: 20.5, quantityUnit: 'meter', batchCount: 1 };
  company.create('OrderItem', { orderId, productVariantId, ...more });
  const other = company.create('ProductVariant', { name: 'JC02', quantityUnit: 'meter' }).id;
  // Metres and kilograms can't be added, so this product arrives with a quantity of 0. The third
  // line, in metres again, must not bring a sum back.
  for (const quantityUnit of ['meter', 'kg', 'meter'])
    company.create('OrderItem', { orderId, productVariantId: other, quantity: 30, quantityUnit });
  let params: Params | undefined;
  // Stands in for the form and merely keeps the parameters it was opened with.
  const Wizard = ({ route }: Screen) => {
    params = route.params;
    return null;
  };
  await openScreen(
    'OrderDetail',
    { data: { id: order.id } },
    { CreateOrder: { getComponent: () => Wizard } },
  );
  // An order that was left unfinished is given up only by who wants that.
  const unfinished = { id: 'unfinished', yard_count: '5' };
  store.dispatch(orderFormDraft.orderFormSaveProducts({ unfinished }));
  await tap('更多');
  await tap('复制订单');
  await tap('取消');
  // Declining keeps the unfinished draft as it was.
  expect(store.getState().orderFormDraft.products).toEqual({ unfinished });
  await tap('更多');
  await tap('复制订单');
  await tap('替换');
  await waitFor(() => expect(params).toBeDefined());
  // The draft's products are emptied because the copied lines travel in the route's parameters;
  // customer, order type and phone go through the draft.
  expect(store.getState().orderFormDraft.products).toEqual({});
  expect(store.getState().orderFormDraft.orderValue).toMatchObject({
    order_type: { label: '大货订单' },
    organization_id: { label: '云裳服饰' },
    connector_phone: { value: '13992933845' },
  });
  expect(params).toMatchObject({ skipAddProduct: true, route: 'OrderDetail' });
  expect(params!.data).toEqual({
    [productVariantId]: expect.objectContaining({
      name: 'JC01',
      quantity: 120.5,
      price: 29.6,
      batch_count: '5',
      labelStyleIds: [expect.objectContaining({ value: label.id })],
    }),
    [other]: expect.objectContaining({ name: 'JC02', quantity: 0 }),
  });
  // Once to leave the form, once to leave the order.
  await act(async () => goBack());
  await act(async () => goBack());
});

test('an order that is out of reach can be asked for again, one that is gone is not there, and leaves the list', async () => {
  const { order } = setup({ name: '待确认' });
  // Only the first request fails, so 重试 brings the order.
  hooks.next({ message: '服务器繁忙' }, 'order');
  await open(order.id);
  await tap('重试');
  await screen.findByText('JC01');
  company.void('Order', order.id);
  // Makes the same page ask for another order, one that doesn't exist, and this ends in a plain
  // notice.
  await act(async () => setParams({ data: { id: 'unknown' } }));
  await screen.findByText('找不到相关信息');
  await act(async () => goBack());
});
