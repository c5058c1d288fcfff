/*
 * Runs the refund screens from end to end: the list, the three ways to create a refund, and its
 * own page from approval to settlement. Each test puts records into the company, opens a screen
 * and acts by visible texts. It then checks the messages in reports, the input that was sent and
 * the records that resulted. Some tests change records while a form is open, or make the next
 * request fail, to see what the form does with stale figures and lost answers.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { startTasks } from '@/Shell/Tasks/tasks';
import {
  company,
  hooks,
  openScreen,
  pressTwice,
  reports,
  secondThought,
  shoot,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';
import refundDirectlyFormDraft from '@/Store/Drafts/refundDirectlyFormDraft';
import { currentRoute, goBack } from '@/Store/navigation';
import store from '@/Store/store';
import { formatDate } from '@/Utilities/dates';
import { bill } from '../../../server/rules/bills.ts';
import { move } from '../../../server/rules/refunds.ts';
import { refunded, sold } from './refunds.test.records';

/**
 * Waits for the route to change, because navigation may finish only after the tap has returned.
 */
const isAt = (name: string) => waitFor(() => expect(currentRoute()?.name).toBe(name));
const inputOf = (name: string) => hooks.asked(name).input;

beforeAll(startTasks);
// The draft lives in the store that these tests share, so products left by one test would turn up
// in the next.
beforeEach(() => store.dispatch(refundDirectlyFormDraft.refundDirectlyFormClearDraft()));

test('the list counts each status once, and keeps the tab when it is filtered or sorted', async () => {
  // All three refunds hang on one sale, so there is a single customer to look for.
  const own = sold();
  for (const [status, refundType] of [
    ['to_be_confirmed', 'return'],
    ['to_be_confirmed', 'repair'],
    ['in_store', 'return'],
  ]) {
    refunded({ status, refundType }, own);
  }
  await openScreen('Refunds');
  await screen.findByText('全部退货 ( 3 )');
  // Picks out the tabs by their count in brackets. Statuses without a refund match as well,
  // because their sum starts at 0.
  const tabs = await screen.findAllByText(/ \( \d \)$/);
  // After the tab for everything come the repair statuses, then those that only returns have. 待确认
  // belongs to both and appears once.
  expect(tabs.map(({ children }) => (children[0] as string).split(' ')[0])).toEqual([
    '全部退货',
    '待审核',
    '待确认',
    '返修中',
    '返修完成',
    '已入仓',
    '退货完成',
  ]);
  await tap('待确认 ( 2 )');
  await waitFor(() => expect(hooks.asked('refunds')).toMatchObject({ status: 'to_be_confirmed', page: 1 }));
  // The two refunds that wait for confirmation both name this customer; the stored one has dropped
  // out.
  await waitFor(() => expect(screen.getAllByText('云裳')).toHaveLength(2));

  await tap('退货时间');
  await tap('退货单号');
  await type('退货单号', 'TH');
  await waitFor(() => expect(hooks.asked('refunds')).toMatchObject({ numberCont: 'TH' }));
  await fireEvent.press(screen.getByText('退货单号'));
  await tap('退货金额');
  await tap('请输入关键词');
  await tap('降序');
  // Changing to another filter clears the number that was typed, while the chosen tab stays. The
  // sort reaches the query as orderBy, not as sumMoney.
  await waitFor(() =>
    expect(hooks.asked('refunds')).toMatchObject({
      status: 'to_be_confirmed',
      numberCont: null,
      orderBy: { field: 'SumMoney', direction: 'DESC' },
    }),
  );
});

// Walks through the whole form for a shipment and tries a wrong amount, a wrong number, an empty
// choice and a refusal before it succeeds.
test('goods of a shipment are refunded once, as completed and chosen; a refusal keeps them', async () => {
  const { shipment, lines, warehouse } = sold();
  await openScreen('CreateRefund', {});
  await tap('请选择关联出仓单');
  await tap('CK1 - 云裳');
  await tap('完成');
  await tap('下一步');
  await tap('完善产品信息', 0);
  // At the shipment's price of 10 this makes 200 million, above the limit of 100 million.
  await type('退货数量', '20000000');
  await tap('提交产品信息');
  expect(reports).toEqual(['error 退货金额不能大于1亿元！']);
  // The comma makes this text no number, so it is refused and not read as 12.5 or 125.
  await type('退货数量', '12,5');
  await tap('提交产品信息');
  expect(reports.at(-1)).toBe('error 退货数量只能填写数字');
  // Both values have decimals, so the input checked below shows that neither is rounded on the
  // way.
  await type('退货数量', '30.5');
  await type('单价', '9.8765');
  await tap('提交产品信息');
  await screen.findByText('30.5 米');

  await type('退货原因', '色差');
  await tap('仓库');
  await tap('成品仓');
  await tap('完成');
  // Takes the only completed product out of the choice, which leaves nothing to refund. Its
  // details survive and it can be chosen again.
  await tap('取消选择');
  await tap('提交退货单');
  await waitFor(() => expect(reports.at(-1)).toBe('error 请至少选择一个产品'));
  await tap('选择该产品');
  // Makes the next createRefund answer with an error. The second attempt fills in nothing anew, so
  // it passes only if the form kept its values.
  hooks.next({ message: '服务器繁忙' }, 'createRefund');
  await tap('提交退货单');
  await waitFor(() => expect(reports.at(-1)).toBe('error 服务器繁忙'));
  await pressTwice('提交退货单');
  await isAt('Root');

  // The array must match in length too, so pressing twice may have made only one refund.
  expect(company.all('Refund')).toMatchObject([{ shipmentId: shipment.id, warehouseId: warehouse.id }]);
  expect(inputOf('createRefund')).toMatchObject({
    refundableType: 'BaseShipment',
    refundType: 'return',
    currencyUnit: 'rmb',
    reason: '色差',
    items: [{ itemRefundableId: lines[0]!.id, quantity: 30.5, price: 9.8765, quantityUnit: 'meter' }],
  });
  expect(reports.at(-1)).toBe('success 退货创建成功');
});

// Follows the quantity that can still be returned, first as a proposal and then as it changes
// under an open form.
test('a further return proposes what the customer still has, and may have been made when its answer is lost', async () => {
  const setting = company.all('Setting').find(({ code }) => code === 'multi_currency')!;
  company.update('Setting', setting.id, { flag: true });
  const own = sold();
  // Made without an order, in the company's own currency.
  company.update('Shipment', own.shipment.id, { exchangeRate: null });
  // 30.5 metres, from before the unit was corrected.
  company.update('RefundItem', refunded({}, own).line.id, { quantity: 33.35, quantityUnit: 'yard' });
  // Of these nothing has come, and nothing will.
  const { id: creationAuditingId } = company.create('Auditing', { status: 'refused' });
  // Neither of these two lowers what can be returned: the first was refused, and the second is in
  // store without any rolls.
  refunded({ status: 'pending_approval', creationAuditingId }, own);
  refunded({ status: 'in_store', inStoredAt: company.now() }, own);
  // What was deducted for a flaw, the customer hasn't paid.
  const [flawed] = company.records.leadingTo('BatchCloth', 'shipmentItemId', own.lines[0]!.id);
  company.update('BatchCloth', flawed!.id, { unifieldDeductValue: 1.5 });
  await openScreen('CreateRefundShipment', { data: { id: own.shipment.id } });
  await tap('完善产品信息', 0);
  // Of 100 m sold, 30.5 m are already being returned and 1.5 m were deducted, which leaves 68.
  await screen.findByDisplayValue('68');
  await tap('提交产品信息');
  await type('退货原因', '色差');
  await tap('仓库');
  await tap('成品仓');
  await tap('完成');
  // Created while the form is open, so the 68 it proposed is out of date by the time it is
  // submitted: 10 m more are taken and 58 remain.
  const other = refunded({}, own);
  company.update('RefundItem', other.line.id, { quantity: 10 });
  await tap('提交退货单');
  await screen.findByText(/可退数量由 68 米 变为 58 米，本次 68 米$/);
  await tap('取消');
  // Voiding the other refund brings the quantity back to 68, so the next question can only be
  // about the price.
  company.void('Refund', other.refund.id);
  company.update('ShipmentItem', own.lines[0]!.id, { price: 8 });
  await tap('提交退货单');
  await screen.findByText('您填写时，JC-红 红 出仓单价由 10 元 / 米 变为 8 元 / 米，本次 10 元 / 米');
  await tap('取消');
  // With the price restored as well, nothing differs from the form any more and the request goes
  // out.
  company.update('ShipmentItem', own.lines[0]!.id, { price: 10 });
  // Loses nine answers in a row, so that a repeated request would get none either.
  hooks.next({ lost: true, times: 9 }, 'createRefund');
  await tap('提交退货单');
  await waitFor(() => expect(reports.at(-1)).toMatch(/^error 没有收到/));
  // The refund may exist although no answer came, so leaving has to warn that the result is
  // uncertain.
  await act(async () => goBack());
  await screen.findByText('已完善的 1 个产品可能已经提交成功，离开后请先确认结果。');
  await tap('仍要离开');
});

// Fills the draft through the store instead of the screens, then checks that it appears in the
// form, survives an error and is emptied by success.
test('goods are refunded without their shipment, from a draft that outlives a refusal', async () => {
  const { customer, warehouse, lines } = sold();
  const variant = company.need('ProductVariant', lines[0]!.productVariantId);
  const choice = { value: variant.id, label: '红', data: { ...variant, availableImages: [] } };
  const draft = refundDirectlyFormDraft;
  store.dispatch(
    draft.refundDirectlyFormValuesDraft({
      customerId: { value: customer.id, label: '云裳' },
      reason: '门幅偏窄',
      warehouseId: { value: warehouse.id, label: '成品仓' },
      returnedAt: new Date('2026-12-25'),
    }),
  );
  // Quantities and prices are kept as typed text here and must be sent as numbers. 15 m at 18.5
  // make the 277.5 that the preview shows.
  store.dispatch(
    draft.refundDirectlyFormSaveProduct({
      id: variant.id,
      product: { value: 'product', label: 'JC' },
      specification: choice,
      yard_count: '15',
      batch_count: '2',
      price: '18.5',
      unit: { value: 'meter', label: '米' },
    }),
  );
  await openScreen('CreateRefund');
  await tap('下一步');
  await screen.findByDisplayValue('门幅偏窄');
  await tap('下一步');
  await screen.findByText('退货单预览');
  expect(screen.getAllByText(/277\.5 元/).length).toBeGreaterThan(0);
  hooks.next({ message: '服务器繁忙' }, 'createRefund');
  await tap('完成');
  await waitFor(() => expect(reports).toEqual(['error 服务器繁忙']));
  // The refusal must leave the product in the draft, or the second attempt below would have
  // nothing to send.
  expect(Object.keys(store.getState().refundDirectlyFormDraft.products)).toHaveLength(1);
  await pressTwice('完成');
  await isAt('Root');
  expect(company.all('Refund')).toMatchObject([{ customerId: customer.id, reason: '门幅偏窄' }]);
  // The date expected is that of today, not the one placed in the draft.
  expect(inputOf('createRefund')).toMatchObject({
    refundableType: 'Customer',
    refundableId: customer.id,
    returnedAt: formatDate(new Date()),
    items: [{ productVariantId: variant.id, quantity: 15, price: 18.5, expectedBatchCount: 2 }],
  });
  expect(store.getState().refundDirectlyFormDraft.products).toEqual({});
});

// Cancelling the question must keep the user on the form, and only the explicit choice to keep the
// prices leads to the preview.
test('prices that were typed for one currency pass into another one only when that is meant', async () => {
  const setting = company.all('Setting').find(({ code }) => code === 'multi_currency')!;
  company.update('Setting', setting.id, { flag: true });
  const { customer, warehouse, lines } = sold();
  const id = lines[0]!.productVariantId;
  const draft = refundDirectlyFormDraft;
  store.dispatch(
    draft.refundDirectlyFormValuesDraft({
      customerId: { value: customer.id, label: '云裳' },
      reason: '门幅偏窄',
      warehouseId: { value: warehouse.id, label: '成品仓' },
      currencyUnit: { value: 'usd', label: '美元' },
      exchangeRate: '7.1',
    }),
  );
  // Records yuan as the currency of the typed prices, while the draft's values already say
  // dollars. This mismatch raises the question.
  store.dispatch(draft.refundDirectlyFormDraftSourceSuccess('currency', { value: 'rmb', label: '元' }));
  store.dispatch(draft.refundDirectlyFormSaveProduct({ id, yard_count: '15', price: '18.5' }));
  await openScreen('CreateRefundWithoutShipment');
  await screen.findByDisplayValue('7.1');
  await tap('下一步');
  await screen.findByText('已添加的 1 款产品的单价是按元填写的，现在将按美元计算。');
  await tap('取消');
  expect(screen.queryByText('退货单预览')).toBeNull();
  await secondThought();
  await tap('下一步');
  await tap('保留单价');
  await screen.findByText('退货单预览');
});

// Takes one return through its whole course: storing without rolls, scanning, storing, rounding,
// finishing and the resulting receivable.
test('what came back is scanned, stored and settled, and the opener hears of it', async () => {
  const { refund } = refunded();
  await openScreen('RefundDetail', { id: refund.id });
  await tap('确认入仓');
  // The first tap only asks, because 0 of 100 m are back. Confirming it still fails, since a
  // refund without any rolls can't be stored.
  await screen.findByText(/^JC-红.* 只退回 0 \/ 100 米\s确定要入仓吗？$/);
  await tap('确认入仓');
  await waitFor(() => expect(reports).toEqual(['error 尚未退回布匹，请先录入退回的布匹']));
  await tap('录入布匹');
  // The two red rolls of 50 m each cover the whole line, which gives the 100% below.
  await shoot('2609000001', '2609000002');
  await tap('确认退货');
  await screen.findByText('100%');
  // Nothing is lacking now, so a single tap stores the goods without a question.
  await tap('确认入仓');
  await screen.findByText('已入仓');
  await secondThought();

  await tap('操作');
  // A refund in store no longer offers to be voided, though its menu still has other entries.
  expect(screen.queryByText('作废')).toBeNull();
  await tap('金额调整');
  await tap('小数点抹零');
  await tap('确定');
  await waitFor(() => expect(reports.at(-1)).toBe('success 小数点抹零操作成功'));
  await secondThought();
  await tap('完成退货');
  await screen.findByText('退货完成');
  expect(company.need('Refund', refund.id)).toMatchObject({
    status: 'return_finished',
    internDeduction: 'decimal_floor',
  });
  await tap('应收记录');
  // The 100 m at 10 are credited to the customer, hence the negative amount.
  expect(await screen.findAllByText('-1,000 元')).toHaveLength(2);
  await tap('返回');
});

test('what is paid back before the goods are in store is paid once, and then settled', async () => {
  const { refund } = refunded();
  // Billing gives the shipment its receivable, without which the menu doesn't offer 退款.
  bill(company, company.need('Shipment', refund.shipmentId));
  company.create('Account', { name: '基本户', currencyUnit: 'rmb', initialAmount: 0 });
  await openScreen('RefundDetail', { id: refund.id });
  // Fills in the whole payment and saves it, but leaves the outcome to the caller, as it may be a
  // success or a question.
  const payBack = async (amount: string) => {
    await tap('操作');
    await tap('退款');
    await tap('元');
    await type('退款金额', amount);
    await tap('退款账户');
    await tap('基本户');
    await tap('完成');
    await tap('保存');
  };
  // Ten times what is owed: the line is worth 100 m at 10, so 1,000.
  await payBack('10000');
  await screen.findByText('待退金额只有 1,000 元，本次 10,000 元');
  await tap('取消');
  // Only the amount is typed again; the account and the rest of the form outlast the cancelled
  // question.
  await type('退款金额', '1000');
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('success 退款成功'));
  await isAt('RefundDetail');
  await secondThought();
  // The same payment again finds 0 left, which shows that the first one was counted.
  await payBack('1000');
  await screen.findByText('待退金额只有 0 元，本次 1,000 元');
  await tap('取消');
  await act(async () => goBack());
  await isAt('RefundDetail');
  // The money doesn't come back with a void.
  await tap('操作');
  await tap('作废');
  await tap('确认作废');
  // The payment that hangs on the refund blocks the void, and the dialog offers the linked records
  // instead.
  await tap('查看关联数据');
  await isAt('DeleteList');
  await tap('返回');

  await tap('录入布匹');
  await shoot('2609000001', '2609000002');
  await tap('确认退货');
  await tap('确认入仓');
  await screen.findByText('已入仓');
  // Reads the record anew at each call, so the same check can be repeated after the goods are
  // stored again.
  const left = () => company.read(refund, 'refundReceivable.remainderAmount');
  expect(left()).toBe(0);
  // Also where the goods are counted once more.
  for (const step of ['reopen', 'store'] as const) move(company, refund.id, 'return', step);
  expect(left()).toBe(0);
});

// Covers approval, a change of the return date and the void of a refund that never receives any
// goods.
test('a refund that waits is decided on, corrected and voided', async () => {
  const { refund } = refunded({ status: 'pending_approval' });
  const approval = company.create('Auditing', {
    approverIds: [company.called('Employee', '周雅琴').id],
    auditableId: refund.id,
    auditableType: 'Refund',
  });
  // Refund and approval refer to each other, so the refund is created first and stored again once
  // the approval has an id.
  company.records.put({ ...refund, creationAuditingId: approval.id });
  await openScreen('RefundDetail', { id: refund.id });
  await screen.findByText('拒绝审批');
  // Before approval neither the menu nor the entry of rolls is there.
  expect([screen.queryByText('操作'), screen.queryByText('录入布匹')]).toEqual([null, null]);
  await tap('审批通过');
  await tap('提交');
  await screen.findByText('录入布匹');

  await tap('编辑退货时间');
  await screen.findByText('2026-09-01');
  await pressTwice('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  // The whole input is compared, so nothing but the id and the unchanged date may be sent.
  expect(inputOf('updateRefund')).toEqual({ id: refund.id, returnedAt: '2026-09-01' });
  await tap('操作');
  await tap('作废');
  await tap('确认作废');
  await isAt('Root');
  expect(company.all('Refund')).toEqual([]);
});

// Signs in an employee without the permission for prices; the page must still allow the work with
// the rolls.
test('a keeper takes goods back without seeing what they cost', async () => {
  await signInAs('马小军');
  await openScreen('RefundDetail', { id: refunded().refund.id });
  await screen.findByText('录入布匹');
  // Amounts are shown with this unit, so a single match would betray a price.
  expect(screen.queryByText(/元/)).toBeNull();
  expect(screen.queryByText('应收记录')).toBeNull();
  await tap('操作');
  // Waits for an entry that is allowed, so that the absence of the two others is checked in an
  // open menu.
  await screen.findByText('作废');
  expect([screen.queryByText('金额调整'), screen.queryByText('退款')]).toEqual([null, null]);
});

// The price can't be shown to this user, yet the refund must still carry one.
test('who may not see prices pays back what the goods were sold for', async () => {
  const { shipment, lines } = sold();
  await signInAs('马小军');
  await openScreen('CreateRefundShipment', { data: { id: shipment.id } });
  await tap('完善产品信息', 0);
  await type('退货数量', '30');
  expect(screen.queryByText(/元/)).toBeNull();
  await tap('提交产品信息');
  await screen.findByText('30 米');
  expect(screen.queryByText(/元/)).toBeNull();
  await type('退货原因', '色差');
  await tap('仓库');
  await tap('成品仓');
  await tap('完成');
  // Changes the price from 10 to 8 under the open form. No question follows here, and the refund
  // takes the price that holds when it is submitted.
  company.update('ShipmentItem', lines[0]!.id, { price: 8 });
  await tap('提交退货单');
  await waitFor(() => expect(company.all('RefundItem')).toMatchObject([{ quantity: 30, price: 8 }]));
});
