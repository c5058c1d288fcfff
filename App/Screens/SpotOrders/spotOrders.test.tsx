/*
 * Plays the spot order screens from the outside: a test creates records in a simulated company,
 * opens a screen, taps and scans, and then checks the records, the messages in `reports` and the
 * number of requests. `order` builds the common scene of one shipment with two cloths, and the
 * small helpers look records up at the moment they are called. Answers can be held back or lost
 * through `hooks.hold` and `answerOnce`, which lets the tests fix the order in which a scan, a tap
 * and an answer meet.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  answerOnce,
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
import type { StatusSpotOrderShipment } from '@/Utilities/shipmentSteps';

/**
 * Gives ten digits: `code(1)` is '2609000001' and `code(11)` is '2609000011'.
 */
const code = (number: number) => String(2_609_000_000 + number);

/** A shipment that waits for 100 metres each of two cloths, of which 50 are held for it. */
function order(status: StatusSpotOrderShipment = 'picking', more = {}) {
  // `more` is spread last, so a test can add a note or an approval or override the number.
  const shipment = company.create('SpotOrderShipment', { number: 'XH1', status, ...more });
  // The index sets the roll numbers apart: the red cloth gets 1 to 3, the blue one 11 to 13.
  const lines = ['红', '蓝'].map((name, at) => {
    const variant = company.create('ProductVariant', { name, variantCode: name, quantityUnit: 'meter' });
    // At 50 metres a roll, two rolls fill a line of 100. Number 1 of either cloth is held, the
    // other two are free to pick.
    const rolls = [1, 2, 3].map((number) =>
      company.create('BatchCloth', {
        code: code(at * 10 + number),
        productVariantId: variant.id,
        stockStatus: 'in_stock',
        unifieldLabelValue: 50,
        unifieldLabelUnit: 'meter',
        allocStatus: number === 1 ? 'holding' : 'pickable',
      }),
    );
    // Two expected rolls on each of two lines make the 4匹 in the button titles.
    return company.create('SpotOrderShipmentItem', {
      spotOrderShipmentId: shipment.id,
      productVariantId: variant.id,
      quantity: 100,
      quantityUnit: 'meter',
      expectedBatchCount: 2,
      price: 10,
      currencyUnit: 'rmb',
      holdBatchClothsFromDemandOrderIds: [rolls[0]!.id],
    });
  });
  return { shipment, lines };
}

type Shipment = ReturnType<typeof order>['shipment'];

const statusOf = ({ id }: Shipment) => company.need('SpotOrderShipment', id).status;
/**
 * Gives one count per line, red before blue, so `[2, 0]` means two red rolls and no blue one.
 */
const countsOf = ({ id }: Shipment) =>
  company
    .list(company.need('SpotOrderShipment', id), 'items')
    .map((line) => company.read(line, 'batchCount'));
const roll = (number: number) => company.all('BatchCloth').find((each) => each.code === code(number))!;

/**
 * Waits for the red cloth to appear, so that a test does not scan before the lines are there.
 */
const openPicking = async ({ id }: Shipment) => {
  await openScreen('SpotOrderShipmentPickDetailYard', { shipmentId: id });
  await screen.findByText('红', { exact: false });
};
const openDetail = async ({ id }: Shipment) => {
  await openScreen('SpotOrderShipmentDetail', { shipmentId: id });
  await screen.findByText(/^产品/);
};

test('each scanned roll goes onto its line once, and the screen below hears of it on return', async () => {
  const { shipment } = order();
  await openPicking(shipment);
  // Six scans, with roll 11 among them twice and one code that belongs to no roll.
  await shoot(code(1), code(11), code(12), code(11), code(2), '9999999999');
  await waitFor(() => expect(countsOf(shipment)).toEqual([2, 2]));
  await screen.findByText('确定(4匹/4匹)');
  await waitFor(() => expect(reports).toContain('error 当前二维码没有相匹配的布匹信息：9999999999'));
  expect(reports.filter((report) => report === 'short 布匹添加成功')).toHaveLength(4);
  // The second scan of 11 causes no request, which leaves five: four that add a roll and one that
  // is refused.
  expect(hooks.count('allocateSpotOrderShipment')).toBe(5);
  // All rolls are read anew only for the one that was refused.
  await waitFor(() => expect(hooks.count('spotOrderShipmentInYardDetail')).toBe(2));
  await tap('确定(4匹/4匹)');
  expect(currentRoute()?.name).toBe('Root');
});

test('what a colleague picks for another line meanwhile shows with the next scan', async () => {
  const { shipment, lines } = order();
  await openPicking(shipment);
  // Written straight into the records, as another device would do it, so the open screen has not
  // heard of it.
  for (const number of [11, 12])
    company.records.put({ ...roll(number), allocStatus: 'picked', stockStatus: 'allocate_finished' });
  // Roll 11 is on the line's held list already and counts once it is picked; roll 12 was not held
  // and has to be added to the other list.
  company.update('SpotOrderShipmentItem', lines[1]!.id, { allocatedWithoutDemandIds: [roll(12).id] });
  expect(screen.queryByText('100%')).toBeNull();
  // Scanning a red roll also brings in the two blue ones: 1 + 2 gives the 3匹 below, and blue
  // stands at 100 of 100 metres.
  await shoot(code(1));
  await screen.findByText('100%');
  await screen.findByText('确定(3匹/4匹)');
});

test('a server that tells less of a roll’s line takes each all the same, also the first', async () => {
  hooks.strict = true;
  const { shipment } = order();
  await openPicking(shipment);
  // One roll for each line, so either line is met for the first time.
  await shoot(code(1), code(11));
  await waitFor(() => expect(countsOf(shipment)).toEqual([1, 1]));
  await screen.findByText('确定(2匹/4匹)');
});

test('the picking ends once the last codes are through, unless one of them was refused', async () => {
  const { shipment } = order();
  await openPicking(shipment);
  // With the answer held back, neither code is through when the button is tapped, which is why its
  // title still counts 0.
  let answer = hooks.hold('allocateSpotOrderShipment');
  await shoot(code(1), '9999999999');
  await tap('确定(0匹/4匹)');
  answer();
  await waitFor(() => expect(reports).toContain('error 当前二维码没有相匹配的布匹信息：9999999999'));
  // Roll 1 was accepted, but the refused code keeps the screen open so that the message can be
  // acted on.
  expect(currentRoute()?.name).toBe('SpotOrderShipmentPickDetailYard');

  // The same again without a refused code; now the tap closes the screen as soon as the answer is
  // in.
  answer = hooks.hold('allocateSpotOrderShipment');
  await shoot(code(11));
  await tap('确定(1匹/4匹)');
  answer();
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  expect(countsOf(shipment)).toEqual([1, 1]);
});

test('who ends the picking and steps back as well closes only that', async () => {
  const { shipment } = order();
  await openDetail(shipment);
  await tap('配货');
  await screen.findByText('等待扫码');
  // Held back so that the tap has to wait and the step back comes first.
  const answer = hooks.hold('allocateSpotOrderShipment');
  await shoot(code(1));
  await tap('确定(0匹/4匹)');
  await act(async () => goBack());
  answer();
  await screen.findByText('配货完成(1匹/4匹)');
  // The route is checked after the answer has arrived and some time has passed; a second close
  // would by then have left the detail screen too.
  await secondThought();
  expect(currentRoute()?.name).toBe('SpotOrderShipmentDetail');
});

test('a lost answer neither drops a roll nor picks it twice', async () => {
  const { shipment } = order();
  await openPicking(shipment);
  // The request goes through before the error is thrown, so the roll is on the shipment although
  // the app sees a failed connection.
  answerOnce('allocateSpotOrderShipment', async (send) => {
    await send();
    throw new TypeError('Failed to fetch');
  });
  await shoot(code(2), code(3));
  await waitFor(() => expect(countsOf(shipment)).toEqual([2, 0]));
  await waitFor(() => expect(reports.filter((report) => report === 'short 布匹添加成功')).toHaveLength(2));
  // Two requests for two rolls, with both reported as added, even though one answer was lost.
  expect(hooks.count('allocateSpotOrderShipment')).toBe(2);
});

test('only rolls of this shipment come off it, and what was held is held again', async () => {
  const { shipment, lines } = order();
  const other = company.create('SpotOrderShipment', { number: 'XH2', status: 'picking' });
  const taken = { allocStatus: 'picked', stockStatus: 'allocate_finished' };
  // All three red rolls are picked, but in different ways: 1 through the held list of its line, 2
  // through the list without demand, 3 on the other shipment.
  for (const number of [1, 2, 3]) company.records.put({ ...roll(number), ...taken });
  company.update('SpotOrderShipmentItem', lines[0]!.id, { allocatedWithoutDemandIds: [roll(2).id] });
  company.create('SpotOrderShipmentItem', {
    spotOrderShipmentId: other.id,
    productVariantId: lines[0]!.productVariantId,
    quantity: 50,
    quantityUnit: 'meter',
    allocatedWithoutDemandIds: [roll(3).id],
  });
  await openPicking(shipment);
  await tap('移除模式');
  await shoot(code(3), code(1));
  // The messages keep the order of the scans: roll 3 is refused first, then roll 1 comes off.
  await waitFor(() => expect(reports).toEqual([`error 该布匹不在此出仓单`, 'short 布匹删除成功']));
  expect(countsOf(shipment)).toEqual([1, 0]);
  expect(countsOf(other)).toEqual([1]);
  // Roll 1 is on the held list of its line, so it goes back to being held rather than free.
  expect(roll(1)).toMatchObject({ allocStatus: 'holding', stockStatus: 'in_stock' });

  // Just roll 2 is left, so the label 移除 names a single button for the tap that follows.
  await waitFor(() => expect(screen.getAllByLabelText('移除')).toHaveLength(1));
  await tap('移除');
  await tap('确定');
  await waitFor(() => expect(countsOf(shipment)).toEqual([0, 0]));
  // Roll 2 had not been held, so it becomes free for others.
  expect(roll(2)).toMatchObject({ allocStatus: 'pickable', stockStatus: 'in_stock' });
});

test('whoever is asked to approve a shipment does so, though his role opens no page', async () => {
  const visitor = company.called('Employee', '曹阿姨');
  // The approval names the employee as approver, and that alone has to bring up the button.
  const approval = company.create('Auditing', { status: 'pending', approverIds: [visitor.id] });
  const { shipment } = order('audit_pending', { shipAuditingId: approval.id });
  await signInAs(visitor.name);
  await openDetail(shipment);
  await tap('审核通过');
  await waitFor(() => expect(currentRoute()?.name).toBe('AuditingEdit'));
});

test('far more cloth than was ordered needs an approval, too', async () => {
  const { shipment, lines } = order();
  // Two rolls of 50 metres against 40 ordered make 100 of 40, or 250%, hence the three digits that
  // the question must contain below.
  for (const { id } of lines) company.update('SpotOrderShipmentItem', id, { quantity: 40 });
  await openDetail(shipment);
  await tap('配货');
  await screen.findByText('批量配货-配货模式');
  await shoot(code(1), code(2), code(11), code(12));
  await tap('确定(4匹/4匹)');
  for (const step of ['配货完成(4匹/4匹)', '同意发货']) {
    await tap(step);
    // The question about the percentage belongs to the end of picking; agreeing to ship asks
    // something else.
    if (step !== '同意发货') await screen.findByText(/^\S+ - \S+ 已配 \d{3}%.*确定配货完成吗？$/);
    await tap('确定');
    await secondThought();
  }
  await waitFor(() => expect(statusOf(shipment)).toBe('audit_pending'));
});

test('a shipment that lacks cloth is approved before it leaves with its rolls', async () => {
  const { shipment } = order();
  await openDetail(shipment);
  await tap('配货');
  await screen.findByText('批量配货-配货模式');
  // Red gets 50 of its 100 metres and blue nothing, so the shipment falls short on both lines.
  await shoot(code(1));
  await tap('确定(1匹/4匹)');
  for (const step of ['配货完成(1匹/4匹)', '同意发货']) {
    await tap(step);
    await tap('确定');
    await secondThought();
  }
  await tap('审核通过');
  await type('审核意见', '先发一匹');
  // Opening the form and typing an opinion must not move the shipment; it takes the submission to
  // do that.
  expect(statusOf(shipment)).toBe('audit_pending');
  await tap('提交');
  await tap('确认发货');
  await tap('确定');
  await screen.findByText('出仓单-已发货');
  expect(statusOf(shipment)).toBe('shipped');
  expect(roll(1)).toMatchObject({ stockStatus: 'shipped' });
  await act(async () => goBack());
});

test('a voided shipment sets its rolls free, shows none, and waits for no approval', async () => {
  const approval = company.create('Auditing', { approverIds: [company.all('Employee')[0]!.id] });
  const { shipment } = order('audit_pending', { shipAuditingId: approval.id });
  // The roll is on the red line through the held list, so voiding has a picked roll to release.
  company.records.put({ ...roll(1), allocStatus: 'picked', stockStatus: 'allocate_finished' });
  await openDetail(shipment);
  await tap('更多');
  await tap('作废');
  await tap('确定');
  await screen.findByText('出仓单-已作废');
  // Free, not held again as after a plain removal: a voided shipment keeps no claim on its rolls.
  expect(roll(1)).toMatchObject({ allocStatus: 'pickable', stockStatus: 'in_stock' });
  expect(company.all('Auditing')).toEqual([]);
  expect(screen.queryByLabelText('更多')).toBeNull();
  // Touching a cloth would otherwise open its rolls; here a message is the last thing reported.
  await fireEvent.press(screen.getByText('红', { exact: false }));
  expect(reports.at(-1)).toBe('short 作废单据无法查看细码');
});

// The columns are buttons, other visible texts and hidden texts. Plain strings must match a whole
// text, patterns a part of it. The first role picks and ships but sees no prices; the second sees
// prices and agrees to shipping.
test.each([
  ['郑国栋', 'picking', ['配货完成(0匹/4匹)', '配货'], [/待配：/], [/应配/, /单价/]],
  ['郑国栋', 'confirming', [], [], ['同意发货', /待配：/]],
  ['郑国栋', 'ready_to_ship', ['确认发货'], [], []],
  ['陈思远', 'picking', [], [/应配/, /已配：/, /单价/], ['配货', /待配：/]],
  ['陈思远', 'confirming', ['同意发货'], [], []],
  ['陈思远', 'ready_to_ship', [], [], ['确认发货']],
] as const)(
  '%s sees of a shipment that is %s what the role permits',
  async (name, status, buttons, seen, hidden) => {
    const { shipment } = order(status);
    await signInAs(name);
    await openDetail(shipment);
    // Several matches are allowed, since a text such as 单价 appears once for each of the two lines.
    for (const text of [...buttons, ...seen])
      expect((await screen.findAllByText(text)).length).toBeGreaterThan(0);
    for (const text of hidden) expect(screen.queryByText(text)).toBeNull();
  },
);

test.each([
  ['confirming', '是否要删除布匹？'],
  ['ready_to_ship', '配货已完成，删除后不能再加入此出仓单。\n是否要删除布匹？'],
] as const)('whoever takes a roll off a shipment that is %s is asked', async (status, question) => {
  const { shipment } = order(status);
  // Turns the held roll into a picked one, so the red line counts 1 before the removal and 0 after
  // it.
  company.records.put({ ...roll(1), allocStatus: 'picked', stockStatus: 'allocate_finished' });
  await openDetail(shipment);
  await fireEvent.press(screen.getByText('红', { exact: false }));
  await tap('移除');
  await screen.findByText(question);
  await tap('确定');
  await waitFor(() => expect(countsOf(shipment)).toEqual([0, 0]));
});

test('note and due date are changed from what they are', async () => {
  const { shipment } = order('picking', { note: '自提', dueAt: '2027-03-09T09:00:00+08:00' });
  await openDetail(shipment);
  await tap('基础信息');
  await tap('编辑备注');
  // The field must open with the present note, or saving would overwrite what the user had not
  // seen.
  expect(screen.getByLabelText('请输入备注').props.value).toBe('自提');
  await type('请输入备注', '送货');
  await tap('保存');
  await waitFor(() => expect(company.need('SpotOrderShipment', shipment.id).note).toBe('送货'));
  await secondThought();
  await tap('编辑预计交期');
  // Confirmed without choosing another day, so the date that is saved shows what the picker
  // proposed.
  await tap('确定');
  await waitFor(() => expect(reports).toEqual(['success 编辑成功', 'success 编辑成功']));
  // Compares just the day, which leaves the form of the time open.
  expect(company.need('SpotOrderShipment', shipment.id).dueAt).toMatch(/^2027-03-09/);
  await act(async () => goBack());
});

test('the list goes by status, what has left by when it did', async () => {
  // The first shipment has no third entry, so its `shippedAt` is undefined.
  for (const [number, status, shippedAt] of [
    ['XH1', 'picking'],
    ['XH2', 'shipped', '2027-01-02T09:00:00+08:00'],
    ['XH3', 'shipped', '2027-01-03T09:00:00+08:00'],
  ]) {
    company.create('SpotOrderShipment', { number, status, shippedAt });
  }
  // Reads the number lines from top to bottom, so the comparisons check the order as well as the
  // content.
  const shown = () => screen.queryAllByText(/^出仓单号：/).map(({ props }) => props.children);
  await openScreen('SpotOrderShipments');
  await waitFor(() => expect(shown()).toEqual(['出仓单号：XH1']));
  await tap('已发货');
  // What has left starts with the latest, so XH3 of 3 January stands before XH2 of the 2nd.
  await waitFor(() => expect(shown()).toEqual(['出仓单号：XH3', '出仓单号：XH2']));
  // The label tells the present order; the tap turns descending into ascending.
  await tap('实际交期，降序');
  await waitFor(() => expect(shown()).toEqual(['出仓单号：XH2', '出仓单号：XH3']));
});

test('the scanner opens a shipment, hands back a roll, and refuses the rest', async () => {
  const { shipment } = order();
  const callback = jest.fn((scanned: string) => navigate('BatchClothDetail', { code: scanned }));
  const scan = async (data: string) =>
    fireEvent(await screen.findByTestId('camera'), 'barcodeScanned', { data });
  await openScreen('SpotOrderShipmentScanner', { callback });
  const wrong = '请扫描布匹或出仓单的二维码！';
  // The refused codes: a link of another form, ten characters with a letter among them, eleven
  // digits, and a link of the right form that leads to no shipment, which gets a message of its
  // own.
  for (const [text, problem] of [
    ['https://x.cn?Shipment$1', wrong],
    ['261000001a', wrong],
    ['26100000011', wrong],
    ['https://s.example/kvr00000000', '当前二维码没有相匹配的信息'],
  ] as const) {
    // Remembers how many messages there were, so a round checks just the one it caused.
    const before = reports.length;
    await scan(text);
    await waitFor(() => expect(reports.slice(before)).toEqual([`error ${problem}`]));
  }
  await scan('2610000001');
  await waitFor(() => expect(callback.mock.calls).toEqual([['2610000001']]));
  expect(currentRoute()?.name).toBe('BatchClothDetail');
  await act(async () => goBack());
  // Going back from the roll lands on the root, so the scanner did not stay open beneath it.
  expect(currentRoute()?.name).toBe('Root');

  await act(async () => navigate('SpotOrderShipmentScanner', {}));
  // The first eight characters of the id are enough to find the shipment, whose detail then opens
  // with its buttons.
  await scan(`https://s.example/kvr${shipment.id.slice(0, 8)}`);
  await tap('配货完成(0匹/4匹)');
  await tap('确定');
  await screen.findByText('出仓单-待确认');
  await act(async () => goBack());
});
