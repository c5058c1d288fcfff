/*
 * Drives the shipment screens from the outside: a test writes records into `company`, opens a
 * screen, taps what a user would read there, and then looks at the records, the `reports` and the
 * requests logged by `hooks`. Many tests change a record or hold an answer while a screen is open,
 * to prove that a step goes by the present state and not by what was loaded. The order matters in
 * these: the screen has to be loaded before the change, and a text is looked for as absent only
 * after something else has shown that the work is over.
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
import { currentRoute, goBack } from '@/Store/navigation';
import { bill } from '../../../../server/rules/bills.ts';

/** A shipment for a customer; each line is `[price, rolls picked]`. */
function shipment(status: string, lines: [price: number | null, rolls: number][] = [[10, 1]], more = {}) {
  const customer = company.create('Customer', { name: '华光服饰', billingInterval: 30 });
  // The number counts the shipments that exist, so two made in one test can be told apart by the
  // number on the screen.
  const made = company.create('Shipment', {
    number: `CK${company.all('Shipment').length + 1}`,
    status,
    customerId: customer.id,
    currencyUnit: 'rmb',
    batchCategory: 'goods',
    ...more,
  });
  // The index names the goods: the second line is JC0002 with the code C2, which is how the
  // expected warnings spell it.
  for (const [index, [price, rolls]] of lines.entries()) {
    const variant = company.create('ProductVariant', {
      name: `JC000${index + 1}`,
      variantCode: `C${index + 1}`,
      variantCategory: 'finished',
      quantityUnit: 'meter',
    });
    // Each line asks for 100 metres and a roll below holds 50, so one roll leaves the line short,
    // two fill it, and none leaves it bare.
    const line = company.create('ShipmentItem', {
      shipmentId: made.id,
      productVariantId: variant.id,
      quantity: 100,
      quantityUnit: 'meter',
      price,
      status: status === 'pending' ? 'picking' : status,
    });
    for (let roll = 0; roll < rolls; roll++) {
      company.create('BatchCloth', {
        productVariantId: variant.id,
        shipmentItemId: line.id,
        allocStatus: 'picked',
        stockStatus: 'in_stock',
        unifieldLabelValue: 50,
        unifieldLabelUnit: 'meter',
      });
    }
  }
  // Handed back for its id and number; what becomes of it later is read through `now`.
  return made;
}

/**
 * Typed as the mock, because `choose` belongs to the mock and is what the tests need of it.
 */
const photos: typeof import('../../../../__mocks__/expo-image-picker') = require('expo-image-picker');

/**
 * Looks the record up at each call, so an expectation inside `waitFor` sees the newest state.
 */
const now = (id: string) => company.records.get('Shipment', id)!;
const linesOf = (id: string) => company.list(now(id), 'items');
const open = (id: string) => openScreen('OutStorageDetail', { data: { id } });

test('the office and the warehouse lead a shipment from its approval to its receipt', async () => {
  // One line costs 0 and has a single roll, the other has neither price nor roll, so that each
  // kind of warning has a line to name.
  const { id } = shipment('pending', [
    [0, 1],
    [null, 0],
  ]);
  await open(id);
  await tap('通过审核');
  const unpriced = '产品 JC0001 - C1 单价为 0 元，产品 JC0002 - C2 单价未填写，';
  await screen.findByText(`${unpriced}确定通过审核吗？`);
  await tap('确定');
  await screen.findByText('完成配货');
  await secondThought();
  await tap('完成配货');
  // Marks the end of the log, so that only requests made after the cancelling are searched.
  const asked = hooks.log.length;
  await tap('取消');
  // Nothing has changed, so nothing is asked again.
  await secondThought();
  expect(hooks.log.slice(asked).map(({ operation }) => operation)).not.toContain('shipmentBase');
  await tap('完成配货');
  // One roll of 50 against 100 makes the first line short; the second has no rolls and is named as
  // bare, after the short one.
  const short = '产品 JC0001 - C1 只配货 50 / 100 米\n';
  await screen.findByText(`${short}产品 JC0002 暂无扫描布匹, 确认继续完成配货吗？`);
  await tap('取消');
  // One short roll is all where one was ordered.
  company.update('ShipmentItem', linesOf(id)[0]!.id, { expectedBatchCount: 1 });
  await secondThought();
  // The line still holds 50 of 100 metres, but 1 roll of 1 is there, so the question now names
  // only the bare line.
  await tap('完成配货');
  await screen.findByText('产品 JC0002 暂无扫描布匹, 确认继续完成配货吗？');
  await tap('确定');
  await screen.findByText('同意发货');
  await secondThought();
  await tap('同意发货');
  // Only the price of 0 is named at this step. The question before leaving, further down, names
  // the missing price too.
  await screen.findByText('产品 JC0001 - C1 单价为 0 元，确定同意发货吗？');
  await tap('确定');
  // The bar leads on by itself.
  await tap('确认发货');
  await screen.findByText(`${unpriced}您确定要发货吗？`);
  await tap('确认发货');
  await screen.findByText('修改物流信息');
  // The same words again, but now on the form for the logistics, which does the shipping; the tap
  // before answered the question.
  await tap('确认发货');
  await waitFor(() => expect(now(id).status).toBe('shipped'));
  await screen.findByText('确认收货');
  await secondThought();
  await tap('确认收货');
  await tap('确定');
  // Compares the whole list, so a step reported twice, out of order or with an error would fail
  // here.
  await waitFor(() =>
    expect(reports).toEqual([
      'success 审核通过',
      'success 配货完成',
      'success 同意发货成功',
      'success 发货成功',
      'success 确认收货成功',
    ]),
  );
  expect(now(id).status).toBe('delivered');
  // The list behind is out of sight until then.
  await tap('返回');
});

test('a remark is edited as a colleague has left it', async () => {
  const { id } = shipment('picking', [[10, 1]], { note: '周五送' });
  await open(id);
  await screen.findByText('周五送');
  // Changed behind the open screen, which still shows the old remark; the editor has to start from
  // the new one, or saving would undo the colleague's words.
  company.update('Shipment', id, { note: '周五送，先电话' });
  await tap('编辑备注');
  await screen.findByDisplayValue('周五送，先电话');
  await type('请输入备注', '周五送，先电话，走后门');
  await tap('保存');
  await waitFor(() => expect(now(id).note).toBe('周五送，先电话，走后门'));
});

test('a refused step is never told as a success', async () => {
  const { id } = shipment('pending');
  await open(id);
  // Only the next status update is refused. The list of reports must then hold the error alone,
  // with no success beside it.
  hooks.next({ message: '客户欠款过多' }, 'updateShipmentStatus');
  await tap('通过审核');
  await tap('确定');
  await waitFor(() => expect(reports).toEqual(['error 客户欠款过多']));
});

test('what is asked before a step speaks of the lines as they are by now', async () => {
  // Two rolls of 50 fill the 100 metres, so this line gives no warning and the question can speak
  // of the added one alone.
  const { id } = shipment('picking', [[10, 2]]);
  await open(id);
  await screen.findByText('完成配货');
  // Added after the screen has loaded, so it can be in the question only if the lines are asked
  // for again on the tap.
  const added = company.create('ProductVariant', { name: 'JC0009', variantCode: 'C9' });
  const line = { shipmentId: id, productVariantId: added.id, quantity: 50, quantityUnit: 'meter' };
  company.create('ShipmentItem', { ...line, status: 'picking' });
  await tap('完成配货');
  await screen.findByText('产品 JC0009 暂无扫描布匹, 确认继续完成配货吗？');
  await tap('取消');
});

test('who voids a line is told what a colleague has picked for it meanwhile', async () => {
  const { id } = shipment('picking', [[10, 0]]);
  await open(id);
  await screen.findByText('完成配货');
  const [line] = linesOf(id);
  // The screen was loaded with no roll on this line; the 1 roll and 50 metres in the question must
  // therefore come from a fresh look.
  company.create('BatchCloth', {
    productVariantId: line!.productVariantId,
    shipmentItemId: line!.id,
    allocStatus: 'picked',
    stockStatus: 'in_stock',
    unifieldLabelValue: 50,
    unifieldLabelUnit: 'meter',
  });
  await tap('作废');
  await screen.findByText('已配 1 匹 50 米，作废后请放回仓位。\n确认作废单项吗？');
  await tap('取消');
});

test('a question that had to be looked up isn’t asked of whoever has gone on to another shipment', async () => {
  const [other, { id }] = [shipment('picking'), shipment('picking')];
  // The earlier creation time puts this shipment behind the opened one, which is what makes 下一单
  // lead to it.
  company.records.put({ ...now(other.id), createdAt: '2026-01-01T09:00:00+08:00' });
  await open(id);
  await screen.findByText('完成配货');
  // Holds the answer open until the test resolves it, so that the user can move on while the
  // question is still being prepared.
  const answer = Promise.withResolvers<void>();
  hooks.next({ delay: answer.promise }, 'shipmentProducts');
  await tap('完成配货');
  await tap('下一单');
  await screen.findByText(`出仓单号 ${other.number}`);
  answer.resolve();
  // The button being enabled again shows that the lookup is over; before that, a missing question
  // would prove nothing.
  await waitFor(() => expect(screen.getByRole('button', { name: '完成配货' })).toBeEnabled());
  expect(screen.queryByText('确认操作')).toBeNull();
});

// Each row pairs an entry with the request it waits for, which is the one held back below.
test.each([
  ['选择布匹', 'recommandedBatchCloths'],
  ['作废出仓单', 'shipmentBase'],
  ['一键发货', 'shipmentProducts'],
])('%s, looked up for one shipment, doesn’t open over the next', async (entry, lookUp) => {
  const [other, { id }] = [shipment('picking'), shipment('picking')];
  company.records.put({ ...now(other.id), createdAt: '2026-01-01T09:00:00+08:00' });
  const { productVariantId } = linesOf(id)[0]!;
  // A roll of the same variant that isn't assigned to the line, so that there is something to
  // choose from.
  company.create('BatchCloth', { productVariantId, allocStatus: 'pickable', stockStatus: 'in_stock' });
  await open(id);
  await screen.findByText('完成配货');
  const answer = hooks.hold(lookUp);
  // Choosing rolls has its own button on the screen, while the other two entries lie in the menu.
  if (entry !== '选择布匹') await tap('更多');
  await tap(entry);
  // Makes sure that the lookup has begun before the user goes on; otherwise the late answer
  // wouldn't be tested.
  await screen.findByText('加载中...');
  await tap('下一单');
  await screen.findByText(`出仓单号 ${other.number}`);
  answer();
  await waitFor(() => expect(screen.queryByText('加载中...')).toBeNull());
  // Catches the entry that would open another screen; the pattern in the next expectation catches
  // the two that would open a question.
  expect(currentRoute()?.name).toBe('OutStorageDetail');
  expect(screen.queryByText(/^当前出仓单已关联|一键发货吗？$/)).toBeNull();
});

test.each([
  ['一键发货', '您确认要将该出仓单一键发货吗？'],
  ['直接发货', '确定发货吗？'],
])('%s tells what isn’t picked by now', async (way, question) => {
  // The first line has no roll and must be named, the second is filled by two rolls of 50.
  const { id } = shipment('picking', [
    [0, 0],
    [10, 2],
  ]);
  await open(id);
  await screen.findByText('完成配货');
  await tap('更多');
  await tap(way);
  // The gap in the pattern leaves room for other warnings, such as the one about a price of 0,
  // between the bare line and the question.
  await screen.findByText(new RegExp(`^产品 \\S+ 暂无扫描布匹, .*${question}$`));
  await tap('取消');
  expect(now(id).status).toBe('picking');
});

test.each(['重新配货', '一键发货'])('%s is refused for what has left meanwhile', async (way) => {
  const { id } = shipment('allocate_finished');
  await open(id);
  await tap('更多');
  await tap(way);
  // Waits for the question to be open, so that the status changes between asking and confirming.
  await ready('确认');
  company.update('Shipment', id, { status: 'shipped' });
  await tap('确认');
  await waitFor(() => expect(reports).toEqual(['error 出仓单的状态已经变化，请核对后重试']));
  // The refusal must also leave the record alone: neither way may pull a shipped shipment back or
  // ship it again.
  expect(now(id).status).toBe('shipped');
});

test('who may not approve finds the step grey and whose turn it is, and no prices', async () => {
  const { id } = shipment('pending');
  await signInAs('马小军');
  await open(id);
  // The step is found but disabled. Awaiting it first also means that the missing prices below are
  // checked on a loaded screen.
  expect(await screen.findByRole('button', { name: '通过审核' })).toBeDisabled();
  await screen.findByText('等待有权限的同事通过审核');
  expect(screen.queryByText(/单价/)).toBeNull();
  expect(screen.queryByText('修改')).toBeNull();
  await tap('更多');
  await tap('添加产品');
  // The form has to be there before the price field can be called absent.
  await screen.findByText('需求数量');
  expect(screen.queryByText('价格')).toBeNull();
});

test('a shipment whose lines came first is still on its way', async () => {
  const { id } = shipment('pending');
  // Holds back the shipment itself, so that its lines arrive alone.
  const answer = hooks.hold('shipmentBase');
  await open(id);
  await waitFor(() => expect(hooks.count('shipmentProducts')).toBe(1));
  // A message that must not appear can't be waited for, so the screen gets 100 milliseconds in
  // which it could wrongly show it.
  await new Promise((passed) => setTimeout(passed, 100));
  expect(screen.queryByText('找不到相关信息')).toBeNull();
  answer();
  await screen.findByText('通过审核');
});

test('one steps from a shipment to the next, and acts on the one shown', async () => {
  const [last, first] = [shipment('pending'), shipment('pending')];
  company.records.put({ ...now(last.id), createdAt: '2026-01-01T09:00:00+08:00' });
  await open(first.id);
  // Keeps the next shipment on its way while 通过审核 is tapped, when it isn't settled which shipment
  // that tap would mean.
  const answer = hooks.hold('nextShipment');
  await tap('下一单');
  await tap('通过审核');
  answer();
  await screen.findByText(`出仓单号 ${last.number}`);
  // The early tap must not turn into a question about the shipment that has just arrived.
  expect(screen.queryByText('确定通过审核吗？')).toBeNull();
  await secondThought();
  await tap('下一单');
  // The second one is the older and has none behind it, so the step is refused and the screen
  // stays where it is.
  await waitFor(() => expect(reports).toEqual(['error 当前已是最后一个出仓单']));
  await tap('拒绝审核');
  await tap('确定');
  await waitFor(() => expect(now(last.id).status).toBe('rejected'));
  // The rejection went to the shipment on the screen and not to the one that was opened first.
  expect(now(first.id).status).toBe('pending');
});

test('a shipment is voided with its rolls, or without them', async () => {
  const { id } = shipment('picking', [[10, 2]]);
  await open(id);
  await tap('更多');
  await tap('作废出仓单');
  // Two rolls of 50 metres make the 100 in the question.
  await screen.findByText('当前出仓单已关联 2 匹布共计 100 米，是否需要同步作废相关布匹数据？');
  await tap('否');
  await waitFor(() => expect(company.find('Shipment', id)).toBeUndefined());
  // Without its rolls means that they stay in the records and can be picked again, no longer held
  // by the shipment.
  expect(company.all('BatchCloth')).toMatchObject([{ allocStatus: 'pickable' }, { allocStatus: 'pickable' }]);
  await waitFor(() => expect(screen.queryByText('出仓单详情')).toBeNull());
});

test('rolls that a colleague picks while it is asked are voided with a shipment only after another question', async () => {
  const { id } = shipment('picking', [[10, 2]]);
  await open(id);
  await tap('更多');
  await tap('作废出仓单');
  await screen.findByText(/已关联 2 匹布共计 100 米/);
  // A copy of a picked roll under its own id and code, which makes 3 rolls and 150 metres while
  // the open question still says 2 and 100.
  company.records.put({ ...company.all('BatchCloth')[0]!, id: 'third', code: '2609000099' });
  await tap('是');
  await screen.findByText(/已关联 3 匹布共计 150 米/);
  // The first yes was given for two rolls and only brought the new question; this one covers all
  // three, and then they are gone.
  await tap('是');
  await waitFor(() => expect(company.find('Shipment', id)).toBeUndefined());
  expect(company.all('BatchCloth')).toEqual([]);
});

test('a refused shipping keeps what was filled in; the next try sends no photo again', async () => {
  const { id } = shipment('ready_to_ship');
  const logisticsCompany = company.create('LogisticsCompany', { name: '德邦物流' });
  // Sets what the mocked picker returns when the library is opened further down.
  photos.choose('底单');
  await openScreen('ShipShipment', { id, logisticsNumber: 'SF7', logisticsCompany });
  await tap('点击上传图片');
  await tap('从照片图库中选择...');
  // The photo has to be in the form before the first try, or the retry would have nothing to keep.
  await screen.findByLabelText(/查看图片/);
  hooks.next({ message: '客户欠款过多' }, 'shipShipment');
  await tap('确认发货');
  await waitFor(() => expect(reports).toEqual(['error 客户欠款过多']));
  // Nothing is filled in again between the two tries, so the number in the result comes from the
  // form as it was kept.
  await tap('确认发货');
  await waitFor(() => expect(now(id)).toMatchObject({ status: 'shipped', logisticsNumber: 'SF7' }));
  // One image after two tries: the retry used the photo that was already there.
  expect(company.list(now(id), 'logisticsImages')).toHaveLength(1);
});

test('a parcel number that was taken out belongs to the former company', async () => {
  const [former, logisticsCompany] = ['德邦物流', '顺丰'].map((name) =>
    company.create('LogisticsCompany', { name }),
  );
  // The stored number and company belong together; the screen is opened with that number but with
  // the other company.
  const { id } = shipment('ready_to_ship', [[10, 1]], {
    logisticsNumber: 'DB7',
    logisticsCompanyId: former!.id,
  });
  await openScreen('ShipShipment', { id, logisticsNumber: 'DB7', logisticsCompany });
  await tap('物流单号');
  await type('编辑物流单号', '');
  await tap('保存');
  await tap('确认发货');
  await waitFor(() => expect(now(id).status).toBe('shipped'));
  // The emptied number is stored as null and doesn't come back from the record, while the newly
  // chosen company is kept.
  expect(now(id)).toMatchObject({ logisticsNumber: null, logisticsCompanyId: logisticsCompany!.id });
});

test('of a shipment only what was changed is sent, and an address that a colleague has corrected stays', async () => {
  const { id } = shipment('shipped', [[10, 1]], { shippedAt: '2026-12-01T09:00:00+08:00' });
  await open(id);
  await tap('更多');
  await tap('编辑出仓单');
  await screen.findByText('发货时间');
  // A customer without any contact.
  await waitFor(() => expect(screen.queryByText('联系人')).toBeNull());
  // Corrected while the form is open, so the form still knows the shipment without this address.
  const address = company.create('Address', { street: '人民路 44 号' });
  company.update('Shipment', id, { addressId: address.id });
  await tap('是否含税');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 更新成功']));
  expect(now(id).addressId).toBe(address.id);
  // The exact input shows why the address survives: besides the id, only the field that was tapped
  // is sent.
  expect(hooks.asked('updateShipment').input).toEqual({ id, taxInclusive: true });
});

test('goods that were sent back to be picked anew leave only when asked about; a lost answer is looked up', async () => {
  const { id } = shipment('ready_to_ship');
  await openScreen('ShipShipment', { id, status: 'ready_to_ship' });
  await screen.findByText('修改物流信息');
  // The screen was opened for goods that were ready; the question below can come only from the
  // status as it is now.
  company.update('Shipment', id, { status: 'picking' });
  await tap('确认发货');
  await screen.findByText('尚未完成配货');
  await tap('取消');
  expect(now(id).status).toBe('picking');

  await tap('确认发货');
  await screen.findByText('尚未完成配货');
  // Only the answer goes missing: the shipment ends up shipped although the app never hears so
  // from this request.
  hooks.next({ lost: true }, 'shipShipment');
  // Both the form's button and the one in the dialog carry these words; the dialog's is the last.
  await fireEvent.press(screen.getAllByText('确认发货').at(-1)!);
  await waitFor(() => expect(reports.at(-1)).toBe('success 发货成功'));
  // A count of 1 shows that the success was found by looking and not by shipping a second time.
  expect([now(id).status, hooks.count('shipShipment')]).toEqual(['shipped', 1]);
});

test('what a colleague has shipped meanwhile keeps its parcel number', async () => {
  const { id } = shipment('ready_to_ship', [[10, 1]], { logisticsNumber: 'SF7' });
  const logisticsCompany = company.create('LogisticsCompany', { name: '德邦物流' });
  // Opened with DB8 while the record holds SF7, so that it can be seen which number survives.
  await openScreen('ShipShipment', { id, status: 'ready_to_ship', logisticsNumber: 'DB8', logisticsCompany });
  await screen.findByText('修改物流信息');
  company.update('Shipment', id, { status: 'shipped' });
  await tap('确认发货');
  await waitFor(() => expect(reports).toEqual(['error 该出仓单已经发货，请返回核对物流信息']));
  expect(now(id).logisticsNumber).toBe('SF7');

  // One that left without a number gets it here, or nowhere.
  company.update('Shipment', id, { logisticsNumber: null });
  await secondThought();
  await tap('确认发货');
  await waitFor(() => expect(reports.at(-1)).toBe('success 发货成功'));
  // The number is filled in, yet the shipping request was never sent, as the goods had already
  // left.
  expect([now(id).logisticsNumber, hooks.count('shipShipment')]).toEqual(['DB8', 0]);
});

test('a parcel number without a company is not sent', async () => {
  const { id } = shipment('ready_to_ship');
  await openScreen('ShipShipment', { id, logisticsNumber: 'SF7' });
  await tap('确认发货');
  await waitFor(() => expect(reports).toEqual(['error 请填写物流公司']));
  // The refusal comes before anything is sent, so no number without its company reaches the
  // record.
  expect(hooks.count('updateShipment')).toBe(0);
});

test('a new price changes the bill, and says so', async () => {
  const { id } = shipment('shipped', [[10, 1]], { shippedAt: '2026-12-01T09:00:00+08:00' });
  // The bill comes from the server's own rule: one roll of 50 metres at 10 makes the 500 in the
  // warning.
  const owed = bill(company, company.need('Shipment', id))!;
  await open(id);
  await tap('修改');
  await screen.findByText(/当前出仓单已生成应收 500 元/);
  // Four decimals, to show that the price isn't rounded to cents: 50 metres at 10.0004 make
  // 500.02.
  await type('单价', '10.0004');
  await ready('提交产品信息');
  // A lower price may overpay what a colleague has booked meanwhile.
  company.create('ReceivableItem', { receivableId: owed.id, amount: 300 });
  await tap('提交产品信息');
  await screen.findByText('应收已变化');
  // The words may stand both in the notice and in the dialog, so more than one match is allowed.
  expect(screen.getAllByText(/当前实时已回款 300 元/)).not.toHaveLength(0);
  await tap('仍要提交');
  await waitFor(() => expect(reports).toEqual(['success 更新成功']));
  expect(linesOf(id)[0].price).toBe(10.0004);
  expect(company.need('Receivable', owed.id).amount).toBe(500.02);
  await tap('价格修改记录');
  await screen.findByText('10.0004 元 / 米');
});

test('a price holds for its unit only, and 0 is one where there was none', async () => {
  const { id } = shipment('shipped', [[10, 1]]);
  await open(id);
  await tap('修改');
  await tap('码');
  // A yard is 0.9144 metres, so 100 metres are 109.36 yards.
  await screen.findByText('数量由 100 米 变为 109.36 码');
  await tap('提交产品信息');
  await waitFor(() => expect(reports).toHaveLength(1));
  // Changing the unit alone saves nothing: 10 a metre must not silently become 10 a yard.
  expect(linesOf(id)[0]).toMatchObject({ price: 10, quantityUnit: 'meter' });
  // Going back to the unit for which the price was given brings the price back as well.
  await tap('米');
  expect(screen.getByLabelText('单价')).toHaveDisplayValue('10');
  // Whoever has corrected only the unit says so by typing the same again.
  await tap('码');
  await type('单价', '10');
  await secondThought();
  await tap('提交产品信息');
  await waitFor(() => expect(linesOf(id)[0]).toMatchObject({ price: 10, quantityUnit: 'yard' }));

  const free = shipment('shipped', [[10, 1]]);
  // A missing price and a price of 0 are different values here, so typing 0 has to count as a
  // change.
  company.update('ShipmentItem', linesOf(free.id)[0].id, { price: null });
  await open(free.id);
  await tap('修改');
  await type('单价', '0');
  await tap('提交产品信息');
  await waitFor(() => expect(linesOf(free.id)[0].price).toBe(0));
});

test('where prices are approved, a change waits and keeps its reason', async () => {
  // With this setting on, a changed price becomes a request for approval instead of being stored.
  const setting = company.all('Setting').find(({ code }) => code === 'shipment_item_edit_auditing')!;
  company.update('Setting', setting.id, { flag: true });
  const { id } = shipment('shipped');
  await signInAs('王建国');
  // Who is quick opens the form before that setting is there.
  const answer = hooks.hold('setting', { times: 2 });
  await open(id);
  await tap('修改');
  await type('单价', '12');
  await type('事由', '客户补差价');
  answer();
  await tap('提交产品信息');
  // A warning and not a success: the answer to the price request is preferred over that of the
  // update sent after it.
  await waitFor(() => expect(reports).toEqual(['warn 价格修改已提交审核，审核通过后生效']));
  expect(linesOf(id)[0].price).toBe(10);
  const [approval] = company.all('Auditing');
  // The approval hangs on the shipment, not on the line whose price was changed.
  expect(approval).toMatchObject({ reason: '客户补差价', auditableId: id });
  // Runs the server's rule for a decided approval directly, in place of a colleague who approves
  // it.
  company.shape.rules['decided Shipment']!(now(id), { ...approval!, status: 'approved' }, company);
  expect(linesOf(id)[0].price).toBe(12);
});

test('what is added to a shipment in dollars starts with its price in dollars', async () => {
  const { id } = shipment('picking');
  company.update('Shipment', id, { currencyUnit: 'usd' });
  // The product's default is 27 in rmb; the variant also has 3.9 in usd, and that one has to be
  // offered for this shipment.
  const defaultPrice = { price: 27, cost: 20, currencyUnit: 'rmb' };
  const { id: productId } = company.create('Product', { name: 'JC0009', title: '府绸', defaultPrice });
  const color = company.create('Color', { code: 'C9' });
  const prices = [defaultPrice, { price: 3.9, cost: 3, currencyUnit: 'usd' }];
  company.create('ProductVariant', { productId, colorId: color.id, prices });
  await open(id);
  await tap('更多');
  await tap('添加产品');
  for (const step of ['货号或品名', 'JC0009 - 府绸', '完成', '花色']) await tap(step);
  await fireEvent.press(await screen.findByText(/^色号: C9/));
  await tap('完成');
  // The word boundary keeps a longer number such as 3.95 from matching.
  await screen.findByText(/^3\.9\b/);
});

test('what is added to a shipment lies in its warehouse, raw cloth too', async () => {
  const { id } = shipment('picking');
  const { id: rawClothId } = company.create('RawCloth', { name: '斜纹坯' });
  const variant = { name: '斜纹坯', variantCategory: 'raw', rawClothId, quantityUnit: 'meter' };
  const { id: productVariantId } = company.create('ProductVariant', variant);
  // Warehouse A gets 40 metres and B gets 60; `own` takes the second, so the shipment belongs to
  // B.
  const [, own] = [40, 60].map((unifieldLabelValue, index) => {
    const warehouse = company.create('Warehouse', { name: `${'AB'[index]}仓` });
    const stockPositionId = company.create('StockPosition', { name: 'A1', warehouseId: warehouse.id }).id;
    const roll = { productVariantId, stockPositionId, unifieldLabelValue, unifieldLabelUnit: 'meter' };
    company.create('BatchCloth', { ...roll, stockStatus: 'in_stock', allocStatus: 'pickable' });
    return warehouse;
  });
  company.update('Shipment', id, { warehouseId: own!.id, variantCategory: 'raw' });
  await open(id);
  await tap('更多');
  await tap('添加产品');
  for (const step of ['坯布', '斜纹坯']) await tap(step);
  // 60 is the stock of B alone; 40 would be the wrong warehouse and 100 both together.
  await screen.findByText('可配库存 60 米');
});

test('products that are refused stay in their form, until the shipment has taken them', async () => {
  // Its only line was wrong, and has been voided.
  const { id, customerId } = shipment('picking', []);
  // Set on the customer, so that the new line can be seen to take it over in the last check.
  company.update('Customer', customerId, { taxInclusive: true });
  const defaultPrice = { price: 16.8, cost: 9, currencyUnit: 'rmb' };
  const { id: productId } = company.create('Product', { name: 'JC0009', title: '府绸', defaultPrice });
  const color = company.create('Color', { code: 'C9' });
  company.create('ProductVariant', { productId, colorId: color.id });
  await open(id);
  await tap('更多');
  await tap('添加产品');
  for (const step of ['货号或品名', 'JC0009 - 府绸', '完成', '花色']) await tap(step);
  await fireEvent.press(await screen.findByText(/^色号: C9/));
  await tap('完成');
  await tap('需求数量');
  await type('需求数量', '30');
  for (const step of ['保存', '米']) await tap(step);
  hooks.next({ message: '该出仓单已锁定' }, 'batchCreateShipmentItem');
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('error 该出仓单已锁定'));
  // `getByText` throws when nothing matches, so this line is itself the check that the quantity
  // outlived the refusal.
  screen.getByText('30 米');
  await secondThought();
  await tap('提交');
  // Matches a list of exactly one line: the refused try left none behind.
  await waitFor(() => expect(linesOf(id)).toMatchObject([{ quantity: 30, taxInclusive: true }]));
  await waitFor(() => expect(screen.queryByText('需求数量')).toBeNull());
});

test('goods that are kept without rolls are taken by their figures, and the shipment list learns of it', async () => {
  // Switches stock keeping to plain figures per warehouse, where goods are taken without a roll
  // being scanned.
  const mode = company.all('Setting').find(({ code }) => code === 'batch_cloth_warehouse_stock_mode')!;
  company.update('Setting', mode.id, { flag: true });
  const { id } = shipment('picking', [[10, 0]]);
  const [line] = linesOf(id);
  const kept = {
    warehouseId: company.create('Warehouse', { name: '成品仓' }).id,
    productVariantId: line!.productVariantId,
    quantityUnit: 'meter',
    quantity: 100,
    batchCount: 4,
  };
  company.create('WarehouseStock', kept);
  await open(id);
  await tap('手动出仓');
  // The second character is the letter o, so the input isn't a number and is refused before any
  // request.
  await type('数量', '3o');
  await tap('保存');
  expect(reports).toEqual(['error 数量只能填写数字']);
  await type('数量', '30.5');
  await type('匹数', '1');
  await secondThought();
  await secondThought();
  // Keeps the first request unanswered, so that the window can be closed while it is still on its
  // way.
  const answer = hooks.hold('updateShipmentItemStock');
  await tap('保存');
  await waitFor(() => expect(hooks.count('updateShipmentItemStock')).toBe(1));
  // Who closes the window on a slow line, and enters them again, takes them once.
  await tap('关闭');
  await tap('手动出仓');
  await type('数量', '30.5');
  await secondThought();
  await tap('保存');
  answer();
  // The same figures again are met with a question whether the first try went through; cancelling
  // it leaves that one as the only taking.
  await screen.findByText('上次操作可能已经成功');
  await tap('取消');
  expect(reports.at(-1)).toBe('success 手动出仓成功');
  // 100 less 30.5 leaves 69.5 metres, and 4 rolls less 1 leave 3; a second taking would have left
  // 39.
  expect(company.all('WarehouseStock')).toMatchObject([{ quantity: 69.5, batchCount: 3 }]);
  await screen.findByText('1 匹  30.5 米');
  await tap('手动出仓');
  await type('数量', '95');
  await secondThought();
  await tap('保存');
  await screen.findByText('待出仓数量只有 69.5 米，本次 95 米');
  await tap('取消');
  expect(hooks.count('updateShipmentItemStock')).toBe(1);
  // Raised behind the open window: 72 would be too much for the 69.5 it told of, but fits into 80
  // and leaves 8.
  company.update('WarehouseStock', company.all('WarehouseStock')[0]!.id, { quantity: 80 });
  await type('数量', '72');
  await secondThought();
  await secondThought();
  await tap('保存');
  await waitFor(() => expect(company.all('WarehouseStock')).toMatchObject([{ quantity: 8 }]));
  goBack();
});

test('what was taken by its figures alone isn’t called forgotten when the picking ends', async () => {
  const mode = company.all('Setting').find(({ code }) => code === 'batch_cloth_warehouse_stock_mode')!;
  company.update('Setting', mode.id, { flag: true });
  const { id } = shipment('picking', [[10, 0]]);
  const { productVariantId } = linesOf(id)[0]!;
  const warehouseId = company.create('Warehouse', { name: '成品仓' }).id;
  // No rolls are counted in this stock, so the taking below adds metres to the line but no roll.
  const kept = { warehouseId, productVariantId, quantityUnit: 'meter', quantity: 100, batchCount: 0 };
  company.create('WarehouseStock', kept);
  await open(id);
  await tap('手动出仓');
  await type('数量', '100');
  await tap('保存');
  await waitFor(() => expect(reports).toEqual(['success 手动出仓成功']));
  await tap('完成配货');
  // The question stands without a warning: with its 100 metres allocated the line isn't bare, even
  // though it has no rolls.
  await screen.findByText('确认继续完成配货吗？');
  await tap('取消');
});
