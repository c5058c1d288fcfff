/*
 * Runs the purchase screens against a simulated company whose records the tests create, change and
 * read back directly. Most cases build a purchase with the helper, open its page by id, act
 * through visible labels and then check the stored records, the reported messages or the current
 * route. Writing to the company while a form is open plays the part of a colleague, which is how
 * conflicts arise. The draft of a new purchase is shared by the tests and is cleared before each
 * of them.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { startTasks } from '@/Shell/Tasks/tasks';
import {
  blank,
  company,
  hooks,
  openScreen,
  reports,
  secondThought,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';
import { purchaseDraft } from '../Create/purchaseValue';

/** 300 metres of a raw cloth at 6.5, from a supplier. */
function purchase(more: object = {}) {
  // The fields in `more` are spread last and so replace the defaults, such as the status
  // 'purchased'. Passing items would replace the whole list, not merge with the single line.
  const supplier = company.create('Supplier', { name: '华孚色纺' });
  const buyer = company.called('Employee', '王建国');
  const variant = company.create('ProductVariant', {
    name: '斜纹坯',
    variantCategory: 'raw',
    quantityUnit: 'meter',
  });
  const type = company.create('PurchaseType', { name: '常规采购' });
  const { id } = company.create('RawClothsReception', {
    number: 'CG-1',
    status: 'purchased',
    variantCategory: 'raw',
    shipperType: 'Supplier',
    shipperId: supplier.id,
    purchaseTypeId: type.id,
    buyerIds: [buyer.id],
    currencyUnit: 'rmb',
    note: '先打样',
    items: [
      {
        productVariantId: variant.id,
        price: 6.5,
        purchasedQuantity: 300,
        purchasedBatchCount: 6,
        quantityUnit: 'meter',
        moreOrLess: 5,
        moreOrLessMark: 'all',
      },
    ],
    ...more,
  });
  // Takes the first item in the company, so it belongs to this purchase only as long as no other
  // item was created earlier in the test.
  return { id, variant, supplier, item: company.all('RawClothsReceptionItem')[0]! };
}

/**
 * Waits for the number CG-1, so that a test starts acting only once the record has been loaded and
 * drawn. A purchase with another number would never get past this.
 */
const open = async (data: object) => {
  await openScreen('RawClothReceptionPurchaseDetail', { data });
  await screen.findByText('CG-1');
};
/**
 * Reads the stored status rather than the label on the page; need is used for records that must
 * exist.
 */
const statusOf = (id: string) => company.read(company.need('RawClothsReception', id), 'status');

beforeAll(startTasks);
// Without this, a note saved by one test could turn up in the form of the next.
beforeEach(() => purchaseDraft.clear());

test('a purchase is confirmed, opened again, and voided with the rolls that were typed in for it', async () => {
  const { id, variant } = purchase();
  await open({ id });
  await tap('更多');
  await tap('标记完成');
  await fireEvent.press(await screen.findByRole('button', { name: '确认' }));
  await waitFor(() => expect(statusOf(id)).toBe('arrived'));
  // The stored status changes before the page has caught up, hence a second wait for the button
  // that passes goods on to disappear.
  await waitFor(() => expect(screen.queryByText('单据流转')).toBeNull());
  await secondThought();
  await tap('更多');
  expect(screen.queryByText('编辑采购单')).toBeNull();
  await tap('重 新 确 认');
  await tap('确认');
  await screen.findByText('单据流转');
  // Compares the full list of reports, so an additional message would fail the test as well.
  expect([statusOf(id), reports]).toEqual(['purchased', ['success 标记成功']]);
  await secondThought();
  await tap('更多');
  await tap('查看入仓单');
  await screen.findByText('产品入仓单详情');
  await tap('查看单据');
  await screen.findByText('显示对账单');
  await tap('显示码单');
  await waitFor(() => expect(currentRoute()?.name).toBe('RawClothsReceptionDocument'));
  await act(async () => goBack());
  // Two steps back: from the document to the receipt, then from the receipt to the purchase, whose
  // menu is needed next.
  await act(async () => goBack());

  // Rolls hang on a reception's item, not on the purchase itself, so a reception has to exist
  // before one can be added.
  const reception = company.create('Reception', {
    rawClothsReceptionId: id,
    items: [{ productVariantId: variant.id }],
  });
  const receptionItemId = company.list(reception, 'items')[0]!.id;
  const roll = { productVariantId: variant.id, receptionItemId, manual: true, unifieldLabelUnit: 'meter' };
  // Gives the numbers for the question below: one roll of 50 entered by hand, and reserved because
  // its allocStatus is 'holding'.
  company.create('BatchCloth', { ...roll, unifieldLabelValue: 50, allocStatus: 'holding' });
  // isSundry makes this the one extra charge which the question says will not be voided and must
  // still be paid.
  const freight = { amount: 200, currencyUnit: 'rmb', isSundry: true };
  company.create('Payable', { ...freight, payeeType: 'RawClothsReception', payeeId: id });
  await secondThought();
  await tap('更多');
  await tap('删除采购单');
  await screen.findByText(
    /^当前产品采购单已手动录入 1 匹布共计 50.*其中 1 匹已预占.* 1 笔杂费不会作废，仍需支付。$/,
  );
  // Yes takes the rolls along, so both the purchase and its only roll are gone afterwards.
  await tap('是');
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  expect([company.find('RawClothsReception', id), company.all('BatchCloth')]).toEqual([undefined, []]);
});

test('once all goods have been passed on, what is left to do stands in reach', async () => {
  const { id, variant } = purchase();
  // Covers the full 300 metres that were bought, so nothing is left to pass on. That is why the
  // action below is tapped without opening the 更多 menu first, unlike in the test above.
  const all = { expectedQuantity: 300, quantityUnit: 'meter', productVariantId: variant.id };
  company.create('Reception', { rawClothsReceptionId: id, items: [all] });
  await open({ id });
  await tap('标记完成');
  await fireEvent.press(await screen.findByRole('button', { name: '确认' }));
  await waitFor(() => expect(statusOf(id)).toBe('arrived'));
});

test('goods that pass on by themselves aren’t missed where their arrival is told', async () => {
  const { id: autoReceivingFactoryId } = company.create('Factory', { name: '恒发染厂' });
  // autoReceivingReceptionType selects the factory as destination, and its name has to appear in
  // the question before completion is confirmed.
  const { id } = purchase({
    autoReceiving: true,
    autoReceivingReceptionType: 'to_factory',
    autoReceivingFactoryId,
  });
  await open({ id });
  await tap('更多');
  await tap('标记完成');
  await screen.findByText('全部产品将自动流转到恒发染厂\n确认标记完成');
});

test('whoever voids what came of a purchase stands on neither page afterwards', async () => {
  // The receipt is opened on top of the purchase, and both show the same record. Once it is voided
  // neither page has anything to show, so the route must end at Root and not at the purchase.
  const { id } = purchase();
  await open({ id });
  await tap('更多');
  await tap('查看入仓单');
  await screen.findByText('产品入仓单详情');
  await tap('更多');
  await tap('删除入仓单');
  await tap('确认作废');
  await waitFor(() => expect(reports).toEqual(['success 删除入仓单成功']));
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});

test('a server that doesn’t tell how many rolls were typed in leaves the choice to the user', async () => {
  // The question then carries no counts, in contrast to the first test, where it names the roll
  // and its length. Answering no still deletes the purchase.
  hooks.strict = true;
  const { id } = purchase();
  await open({ id });
  await tap('更多');
  await tap('删除采购单');
  await screen.findByText('当前产品采购单已手动录入的布匹是否需要同步作废？');
  await tap('否');
  await waitFor(() => expect(company.find('RawClothsReception', id)).toBeUndefined());
});

test('an edit sends only what was changed, and leaves the purchase that is being written alone', async () => {
  const { id } = purchase();
  // This draft belongs to a different, new purchase. The edit form must show the stored note 先打样
  // instead, and submitting must leave the draft as it is.
  purchaseDraft.saveValues({ note: '新采购单的备注' });
  await open({ id });
  await tap('更多');
  await tap('编辑采购单');
  await screen.findByDisplayValue('先打样');
  // A colleague is faster.
  company.update('RawClothsReception', id, { spec: '60 支' });
  await type('备注', '急');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 更新成功']));
  // The colleague's spec is missing from the input on purpose: sending the whole form would
  // overwrite 60 支 with the old value.
  expect(hooks.asked('updateRawClothsReception').input).toEqual({ id, note: '急' });
  expect(purchaseDraft.now().values).toEqual({ note: '新采购单的备注' });
});

test('lines are corrected; who may not see prices reads none of them', async () => {
  const { id, item } = purchase();
  await open({ id });
  await screen.findByText(/6.5 元 \/ 米/);
  // The allowance is 5% of 300 metres, which is 15.
  await screen.findByText(/±5%：±15 米/);
  await tap('编辑产品');
  await type('采购数量', '280');
  await tap('提交');
  await waitFor(() => expect(company.need('RawClothsReceptionItem', item.id).purchasedQuantity).toBe(280));
  expect(hooks.asked('updateRawClothsReceptionItem').input).toEqual({ id: item.id, purchasedQuantity: 280 });
  await secondThought();
  await tap('编辑产品');
  // The line stands at 280 after the first edit. With 250 in stock it can shrink by 30 at most,
  // while going down to 200 asks for 80, hence the refusal.
  await type('采购数量', '200');
  // A colleague has passed most of it on.
  company.update('RawClothsReceptionItem', item.id, { stockQuantity: 250 });
  await tap('提交');
  await screen.findByText('斜纹坯 可减少数量只有 30 米，本次 80 米');
  await tap('取消');
  await act(async () => goBack());
  await tap('修改单价');
  await type('单价', '7');
  // Changes the price after the form was opened at 6.5 and before 7 is submitted, so the stored
  // 6.8 matches neither value and the user has to decide.
  company.update('RawClothsReceptionItem', item.id, { price: 6.8 });
  await tap('提交产品信息');
  await screen.findByText('您填写时，同事修改了：\n单价：6.8（您填写的是：7）');
  await tap('仍要保存');
  // One entry is expected because only the forced save went through the form; the colleague's 6.8
  // was written straight to the record.
  await tap('价格修改记录 ( 1 )');
  await screen.findByText('7 元 / 米');

  await act(async () => goBack());
  // Switches to an account without sight of prices. The unit stays readable and only the amount is
  // masked, and the price history isn't offered at all.
  await signInAs('马小军');
  await open({ id });
  await screen.findByText(/\*\*\* 元 \/ 米/);
  expect(screen.queryByText(/价格修改记录/)).toBeNull();
});

test('who only buys corrects prices, too', async () => {
  const role = company.create('Role', { name: '采购员', appMenuAllowed: ['RawClothReceptionsPurchase'] });
  // The role holds nothing but the right to update purchase items, which has to be enough for the
  // price form.
  const permits = [{ name: 'update', value: true }];
  company.create('Permission', { roleId: role.id, resource: 'RawClothsReceptionItem', permits });
  company.create('Employee', { name: '新人', roleId: role.id });
  const { id, item } = purchase();
  await signInAs('新人');
  await open({ id });
  await tap('修改单价');
  await type('单价', '7');
  await tap('提交产品信息');
  await waitFor(() => expect(company.need('RawClothsReceptionItem', item.id).price).toBe(7));
});

test('who corrects the price of goods for which another one was agreed is told that the bill keeps to that', async () => {
  const { id, item } = purchase();
  // The purchase price stays at 6.5, so the agreed 6.2 differs from it and brings up the notice.
  company.update('RawClothsReceptionItem', item.id, { financialPrice: 6.2 });
  await open({ id });
  await tap('修改单价');
  await screen.findByText(/^应付已按 6.2 元 \/ 米 结算/);
});

test('a refused purchase is handed in again under its number, and takes its place', async () => {
  const column = company.create('OptionalColumn', {
    name: 'checked',
    label: '验货照片',
    type: 'attachments_field',
  });
  const seen = company.create('OptionalInput', {
    columnId: column.id,
    values: ['/files/cloth-satin-dot-c62828-1f4fa3.png'],
  });
  const { id } = purchase({ status: 'rejected', optionalInputIds: [seen.id] });
  // The helper creates the purchase type itself, so the column can be attached only afterwards. It
  // makes the form ask for 验货照片.
  company.update('PurchaseType', company.all('PurchaseType')[0]!.id, { optionalColumnIds: [column.id] });
  // Handing in again must start from the refused purchase, not from this draft: the form shows 先打样
  // and offers no button for clearing a draft.
  purchaseDraft.saveValues({ note: '新采购单的备注' });
  await open({ id, variantCategory: 'raw' });
  await tap('更多');
  await tap('重新发起');
  await screen.findByDisplayValue('先打样');
  expect(screen.queryByLabelText('清空草稿')).toBeNull();
  await tap('下一步');
  await screen.findByText('验货照片');
  await tap('提交');
  await screen.findByText('总数量：300 米');
  await fireEvent.press(screen.getByText('斜纹坯'));
  await screen.findByText('编辑产品');
  await type('采购数量', '250');
  await tap('保存');
  await screen.findByText('总数量：250 米');
  await tap('完成');
  await waitFor(() => expect(company.find('RawClothsReception', id)).toBeUndefined());
  // The refused record is replaced by a new one with the same number, so exactly one purchase may
  // be left.
  const [again, ...others] = company.all('RawClothsReception');
  expect([again!.number, others]).toEqual(['CG-1', []]);
  // The former one takes its pictures along.
  expect(company.list(again!, 'optionalInputs.values')).toHaveLength(1);
  // The last item created belongs to the new purchase. Its quantity was changed to 250 on the way,
  // while the allowance was never touched and has to be carried over.
  expect(company.all('RawClothsReceptionItem').at(-1)).toMatchObject({
    purchasedQuantity: 250,
    moreOrLess: 5,
  });
  // The page of the replaced purchase must not remain underneath, so one step back from the new
  // one leads to Root.
  await waitFor(() => expect(currentRoute()).toMatchObject({ params: { data: { id: again!.id } } }));
  await act(async () => goBack());
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});

test('the list opens with what waits for approval, else with what is to be confirmed', async () => {
  // The one purchase is of finished goods and has the status 'purchased', so 待确认 counts 1 for 成品采购
  // and 0 for 坯布采购, and nothing waits for approval.
  purchase({ variantCategory: 'finished' });
  await openScreen('RawClothReceptionsPurchase', undefined, { RawClothReceptionPurchaseDetail: blank });
  await screen.findByText('待确认 ( 1 )');
  await screen.findByText('CG-1');
  expect(screen.queryByText(/待审核/)).toBeNull();
  await tap('坯布采购');
  await screen.findByText('待确认 ( 0 )');
  await tap('成品采购');
  await fireEvent.press(await screen.findByText('CG-1'));
  // The list passes its own name along, which the detail page can use to tell where it was opened
  // from.
  expect(currentRoute()).toMatchObject({ params: { data: { route: 'RawClothReceptionsPurchase' } } });
});
