/*
 * Plays whole refunds through the screens against a make-believe company, then looks at the
 * request, the stored records and the messages shown. The tests cover refunds begun directly,
 * refunds begun from a purchase, and what happens to a refund afterwards. `setup` creates the
 * goods, and `bought` and `refund` build on it, so a test calls just one of the three. The refund
 * draft lives in a store that outlasts a single test and is cleared before each one.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, secondThought, signInAs, tap, type } from '@/Shell/testing';
import purchaseRefundFormDraft from '@/Store/Drafts/purchaseRefundFormDraft';
import { currentRoute, goBack } from '@/Store/navigation';
import store from '@/Store/store';

/**
 * Compares the complete list of messages in order, so an additional message fails the test too.
 */
const tells = (...expected: string[]) => waitFor(() => expect(reports).toEqual(expected));
/**
 * Looks at the latest message only. If the same text was already the latest, this passes at once
 * and proves nothing new.
 */
const lastTold = (expected: string) => waitFor(() => expect(reports.at(-1)).toBe(expected));
const input = () => hooks.asked('createPurchaseRefund').input;

/** A supplier, a warehouse, and two raw cloths of which something lies there. */
function setup() {
  const supplier = company.create('Supplier', { name: '华孚色纺' });
  const warehouse = company.create('Warehouse', { name: '坯布仓' });
  const position = company.create('StockPosition', { name: 'A1', warehouseId: warehouse.id });
  const variants = ['斜纹坯', '平纹坯'].map((name) => {
    const variant = company.create('ProductVariant', {
      name,
      variantCategory: 'raw',
      quantityUnit: 'meter',
    });
    // One roll of 50 metres per cloth lies in stock, on a position of the warehouse. The tests
    // that choose rolls find it by its code, such as `B-斜纹坯`.
    company.create('BatchCloth', {
      code: `B-${name}`,
      productVariantId: variant.id,
      stockPositionId: position.id,
      stockStatus: 'in_stock',
      unifieldLabelValue: 50,
      unifieldLabelUnit: 'meter',
    });
    return variant;
  });
  return { supplier, warehouse, variants };
}

// `void` drops the result of the dispatch, so the hook returns nothing.
beforeEach(() => void store.dispatch(purchaseRefundFormDraft.purchaseRefundFormClearDraft()));

test('goods go back to a supplier, once every line says how much of it and at which price', async () => {
  const { supplier, warehouse, variants } = setup();
  await openScreen('CreatePurchaseRefundDirect', {});
  await screen.findByText('坯布仓');
  await tap('下一步');
  // Going on too early reports the missing shipper kind first.
  await tells('error 请选择来源单位');
  await tap('供应商');
  await tap('请选择供应商');
  await tap('华孚色纺');
  await tap('退款');
  await tap('坯布');
  await type('退货原因', '色差');
  await tap('下一步');

  const choose = async (name: string) => {
    await tap('请选择产品');
    await tap(name);
    // Waits until the placeholder has gone, so that the next text isn't typed before the product
    // is chosen.
    await waitFor(() => expect(screen.queryByText('请选择产品')).toBeNull());
  };
  await choose('斜纹坯');
  await type('退货数量', '3');
  // The first line is left without a price. Adding another product doesn't complain about it, as
  // only the last line is checked at this point.
  await tap('继续添加产品');
  await choose('平纹坯');
  // Rolls alone will do, so no quantity is typed for the second cloth.
  await type('退货匹数', '2');
  await tap('提交');
  await lastTold('error 请填写单价！');
  await type('单价', '6.12345');
  await tap('提交');
  await screen.findByText('采购退货单预览');
  await tap('完成');
  // The first two messages are the missing shipper kind and the missing price of the second line.
  // This one has the same wording but comes from the first line, hence the slice instead of
  // `lastTold`.
  await waitFor(() => expect(reports.slice(2)).toEqual(['error 请填写单价！']));
  await tap('斜纹坯');
  // 3 metres at 50000000 come to 150 million, which is over the limit of 100 million, so the line
  // can't be saved.
  await type('单价', '50000000');
  await tap('保存');
  await lastTold('error 退货金额不能大于1亿元！');
  await type('单价', '7');
  await tap('保存');
  await secondThought();
  await tap('完成');
  await lastTold('success 创建采购退货单成功');
  // The second line shows what becomes of empty fields: its missing quantity is sent as 0, while
  // the first line's missing number of rolls is sent as null. The price keeps all five decimals.
  expect(input()).toMatchObject({
    shipperType: 'Supplier',
    shipperId: supplier.id,
    warehouseId: warehouse.id,
    refundType: 'financial',
    reason: '色差',
    items: [
      { productVariantId: variants[0]!.id, quantity: 3, price: 7, quantityUnit: 'meter', batchCount: null },
      { productVariantId: variants[1]!.id, quantity: 0, price: 6.12345, batchCount: 2 },
    ],
  });
  // No order was chosen, so the request mustn't mention one, not even as undefined.
  expect(input()).not.toHaveProperty('refundableType');
  expect(company.all('PurchaseRefund')).toHaveLength(1);
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  // Success also has to empty the draft, or the next refund would begin with these lines.
  expect(store.getState().purchaseRefundFormDraft.products).toEqual({});
});

test('who sees no prices sends goods back without one', async () => {
  setup();
  await signInAs('郑国栋');
  await openScreen('CreatePurchaseRefundDirect', {});
  await screen.findByText('坯布仓');
  await tap('供应商');
  await tap('请选择供应商');
  await tap('华孚色纺');
  await tap('退款');
  await tap('坯布');
  await type('退货原因', '色差');
  await tap('下一步');
  await tap('请选择产品');
  await tap('斜纹坯');
  await type('退货数量', '3');
  // The field is gone altogether, and submitting the line doesn't ask for a price.
  expect(screen.queryByLabelText('单价')).toBeNull();
  await tap('提交');
  await tap('完成');
  await lastTold('success 创建采购退货单成功');
  expect(input().items[0].price).toBeUndefined();
});

/** A purchase of 300 metres of each of the two cloths, at 6.5. */
function bought() {
  // Builds on `setup`, so each cloth also has its roll in stock. Nothing is marked as received
  // yet.
  const { supplier, variants } = setup();
  return company.create('RawClothsReception', {
    number: 'CG-1',
    status: 'purchased',
    variantCategory: 'raw',
    shipperType: 'Supplier',
    shipperId: supplier.id,
    currencyUnit: 'rmb',
    items: variants.map(({ id }) => ({
      productVariantId: id,
      price: 6.5,
      purchasedQuantity: 300,
      quantityUnit: 'meter',
    })),
  });
}

test('of a purchase only the lines that were completed go back, each with a price', async () => {
  const purchase = bought();
  await openScreen('RawClothReceptionPurchaseDetail', { data: { id: purchase.id } });
  await screen.findAllByText('CG-1');
  await tap('更多');
  await tap('退货');
  await screen.findByText('坯布仓');
  await tap('退款');
  // No line has been completed yet, so there is nothing to send.
  await tap('提交');
  await tells('error 请至少选择一个产品');
  await tap('完善产品信息');
  expect(screen.getByLabelText('退货数量').props.value).toBe('300');
  await tap('码');
  // The quantity is converted along with the unit: 300 metres divided by 0.9144 are 328.08 yards.
  // The price isn't, and the field is empty for yards.
  expect(screen.getByLabelText('退货数量').props.value).toBe('328.08');
  expect(screen.getByLabelText('单价').props.value).toBe('');
  await tap('米');
  await type('退货数量', '12');
  await type('单价', '');
  await tap('提交产品信息');
  await lastTold('error 请填写单价');
  await type('单价', '6.5');
  await tap('提交产品信息');
  await screen.findByText('12 米');
  await tap('提交');
  await lastTold('success 产品采购单退货成功');
  // Only one of the two cloths was completed, so there is one item. It is the second of the
  // purchase, which shows that a tap without an index reached the last of the two buttons.
  // `toEqual` overlooks properties that are undefined, so a reason that wasn't typed makes no
  // difference.
  expect(input()).toEqual({
    refundableType: 'RawClothsReception',
    refundableId: purchase.id,
    refundType: 'financial',
    warehouseId: company.called('Warehouse', '坯布仓').id,
    noticerIds: [],
    items: [
      {
        quantity: 12,
        price: 6.5,
        quantityUnit: 'meter',
        itemRefundableType: 'RawClothsReceptionItem',
        itemRefundableId: company.list(purchase, 'items')[1]!.id,
      },
    ],
  });
});

/** Sends all of one line back, from the page of the purchase. */
async function complete(quantity?: string) {
  await tap('更多');
  await tap('退货');
  await screen.findByText('坯布仓');
  await tap('退款');
  await tap('完善产品信息');
  // Without an argument the proposed quantity stays as it is.
  if (quantity) await type('退货数量', quantity);
  await tap('提交产品信息');
  // The line counts as chosen once it offers to be unchosen; submitting earlier could find no
  // line.
  await screen.findByText('取消选择');
  await tap('提交');
}

test('what a colleague has sent back already goes back again only on purpose', async () => {
  const purchase = bought();
  const items = company.list(purchase, 'items').map(({ productVariantId, quantityUnit }) => ({
    productVariantId,
    quantityUnit,
    quantity: 300,
  }));
  // This refund covers the full 300 metres of both cloths, so 300 − 300 = 0 are left of each.
  company.create('PurchaseRefund', { number: 'CT-1', rawClothsReceptionId: purchase.id, items });
  await openScreen('RawClothReceptionPurchaseDetail', { data: { id: purchase.id } });
  await screen.findAllByText('CG-1');
  // Nothing is left to be proposed.
  await complete('300');
  // Exceeding the rest is a question, not a refusal. Cancelling it must leave the server without
  // any request.
  await screen.findByText(/可退数量只有 0 米，本次 300 米/);
  await tap('取消');
  expect(hooks.count('createPurchaseRefund')).toBe(0);
});

test("no more goes back than has come, for no more than was agreed, and refused returns don't count", async () => {
  const purchase = bought();
  // 160 of the 300 metres have come, and 6.2 was agreed in place of 6.5. These are the figures the
  // proposal should use.
  const line = company.update('RawClothsReceptionItem', company.list(purchase, 'items').at(-1)!.id, {
    receivedQuantity: 160,
    financialPrice: 6.2,
  });
  // The earlier refund of 160 metres was refused. If it counted, nothing would be left, and
  // `complete` would meet the question about the quantity instead of success.
  const { id: creationAuditingId } = company.create('Auditing', { status: 'refused' });
  const { productVariantId, quantityUnit } = line;
  company.create('PurchaseRefund', {
    number: 'CT-1',
    rawClothsReceptionId: purchase.id,
    creationAuditingId,
    items: [{ productVariantId, quantityUnit, quantity: 160 }],
  });
  await openScreen('RawClothReceptionPurchaseDetail', { data: { id: purchase.id } });
  await screen.findAllByText('CG-1');
  await complete();
  await lastTold('success 产品采购单退货成功');
  // `complete` was called without a quantity, so both figures are the ones proposed by the form.
  expect(input().items).toMatchObject([{ quantity: 160, price: 6.2 }]);
  await secondThought();
  await tap('更多');
  await tap('退货');
  // Of the other cloth nothing has come.
  await tap('完善产品信息', 0);
  await type('退货数量', '20');
  await tap('提交产品信息');
  await tap('退款');
  await tap('提交');
  await screen.findByText(/可退数量只有 0 米，本次 20 米/);
});

describe('who goes back', () => {
  // Leaves the form with a request still unsettled and tries the same refund again from the page
  // of the purchase.
  const leaveAndComplete = async () => {
    await act(async () => goBack());
    await tap('仍要离开');
    await waitFor(() => expect(currentRoute()?.name).toBe('RawClothReceptionPurchaseDetail'));
    await secondThought();
    await complete('300');
  };
  // Runs after the outer hook, so the draft is already empty when the purchase is opened.
  beforeEach(async () => {
    await openScreen('RawClothReceptionPurchaseDetail', { data: { id: bought().id } });
    await screen.findAllByText('CG-1');
  });
  // In both tests the first request does reach the company, and the second try is given up. More
  // than one refund would mean that the goods went back twice.
  afterEach(() => expect(company.all('PurchaseRefund')).toHaveLength(1));

  test('while the answer is due sends nothing back a second time', async () => {
    // Holds the answer back until `answer()` is called, so the user can leave and submit again in
    // between.
    const answer = hooks.hold('createPurchaseRefund');
    await complete();
    await waitFor(() => expect(hooks.count('createPurchaseRefund')).toBe(1));
    await leaveAndComplete();
    await secondThought();
    answer();
    // The held answer is in by now, yet the second try still stops at a question.
    await screen.findByText('上次操作可能已经成功');
    await tap('取消');
  });

  test('after a lost answer is asked before anything goes back again', async () => {
    // The refund is stored, but its answer never arrives, so the app can't tell success from
    // failure.
    hooks.next({ lost: true }, 'createPurchaseRefund');
    await complete();
    await waitFor(() => expect(reports.at(-1)).toMatch(/^error 没有收到服务器的答复/));
    await leaveAndComplete();
    // Insisting once isn't enough: a second question warns that the earlier attempt may have
    // succeeded.
    await tap('仍要提交');
    await screen.findByText('上次操作可能已经成功');
    await tap('取消');
  });
});

test('who may not see prices sends goods back for what they were bought', async () => {
  const purchase = bought();
  await signInAs('郑国栋');
  await openScreen('RawClothReceptionPurchaseDetail', { data: { id: purchase.id } });
  await screen.findAllByText('CG-1');
  await tap('更多');
  await tap('退货');
  await screen.findByText('坯布仓');
  await tap('退款');
  await tap('完善产品信息');
  await type('退货数量', '12');
  // No text with the currency may show, neither while typing nor, below, once the line is
  // completed.
  expect(screen.queryByText(/元/)).toBeNull();
  await tap('提交产品信息');
  await screen.findByText('12 米');
  expect(screen.queryByText(/元/)).toBeNull();
  await tap('提交');
  // Looks at the stored item instead of the request, because what matters is that the purchase
  // price of 6.5 ends up there although this user never saw it.
  await waitFor(() =>
    expect(company.all('PurchaseRefundItem')).toMatchObject([
      { quantity: 12, quantityUnit: 'meter', price: 6.5 },
    ]),
  );
});

/**
 * By default an exchange waiting to be confirmed, with 100 metres at 6. `more` is spread last and
 * so overrides any of these.
 */
const refund = (more: object = {}) => {
  const { supplier, warehouse, variants } = setup();
  return company.create('PurchaseRefund', {
    number: 'CT-1',
    status: 'to_be_confirmed',
    refundType: 'exchange',
    shipperType: 'Supplier',
    shipperId: supplier.id,
    warehouseId: warehouse.id,
    currencyUnit: 'rmb',
    items: [{ productVariantId: variants[0]!.id, quantity: 100, quantityUnit: 'meter', price: 6 }],
    ...more,
  });
};
/**
 * Switches the company's setting for keeping rolls. The setting has to exist already, as a missing
 * one isn't handled.
 */
const keepRolls = (flag: boolean) => {
  const setting = company.all('Setting').find(({ code }) => code === 'warehouse_stock_detail_mode')!;
  company.update('Setting', setting.id, { flag });
};

test('a refund is found by its number, opened and led on', async () => {
  const { id } = refund();
  await openScreen('PurchaseRefunds');
  // The list asks for finished goods at first, so the raw cloth refund appears only after changing
  // the tab.
  await waitFor(() => expect(hooks.asked('purchaseRefunds')).toMatchObject({ category: 'finished' }));
  await tap('坯布采购退货');
  await tap('供应商 - 华孚色纺');
  await screen.findByText('待换货');
  await tap('操作');
  await tap('开始换货');
  await tells('success 操作成功');
  await screen.findByText('换货中');
  expect(company.need('PurchaseRefund', id).status).toBe('exchanging');
});

test('who ends a return hears what is still here, and gets no money for it', async () => {
  const { id } = refund({ refundType: 'return' });
  await openScreen('PurchaseRefundDetail', { id });
  await tap('操作');
  await tap('完成退货');
  // Nothing has been returned of the 100 metres, so the first tap merely asks. The second tap on
  // the same words confirms.
  await screen.findByText(/^斜纹坯.* 只退回 0 \/ 100 米\s确定要完成退货吗？$/);
  expect(company.need('PurchaseRefund', id).status).toBe('to_be_confirmed');
  await tap('完成退货');
  await tells('success 操作成功');
  // A plain return moves goods, not money, so nothing is booked.
  expect(company.all('Payable')).toEqual([]);
});

test('a return of money alone shows what came back, and sends no rolls', async () => {
  keepRolls(true);
  const { id } = refund({ refundType: 'financial' });
  await openScreen('PurchaseRefundDetail', { id });
  await screen.findByText(/^实退金额\s+0 元$/);
  await tap('操作');
  await tap('完成退款');
  // 100 metres at 6 make 600. The same amount is booked below as a negative payable.
  await screen.findByText(/^实退金额\s+600 元$/);
  await screen.findByText('查看布匹');
  expect(screen.queryByText('选择布匹')).toBeNull();
  expect(company.all('Payable')).toMatchObject([{ amount: -600 }]);
});

test('who decides about a refund can read its papers first', async () => {
  const me = company.called('Employee', '周雅琴');
  const { id: creationAuditingId } = company.create('Auditing', { status: 'pending', approverIds: [me.id] });
  const { id } = refund({ status: 'pending_approval', creationAuditingId });
  await openScreen('PurchaseRefundDetail', { id });
  await screen.findByText('审批通过');
  await tap('查看单据');
  await screen.findByText('显示码单');
});

// Two separate reasons lead to the form without rolls: the setting is off, or the goods aren't
// cloth even though the setting is on.
test.each([
  ['cloth of a company that keeps none', 'raw', false],
  ['dyes', 'material', true],
])(
  'goods without rolls go back by their figures, and a refusal keeps what was typed: %s',
  async (...given) => {
    const [, variantCategory, keepsRolls] = given;
    const { id } = refund();
    company.update('ProductVariant', company.called('ProductVariant', '斜纹坯').id, { variantCategory });
    keepRolls(keepsRolls);
    await openScreen('PurchaseRefundDetail', { id });
    await tap('斜纹坯');
    await screen.findByText('手动粗码入仓');
    await type('数量', '20');
    await type('坯号', 'P-7');
    // Makes the next booking fail with this message. The modal has to stay open with its figures,
    // so that the user can correct them.
    hooks.next({ message: '库存不足' }, 'updatePurchaseRefundItemStock');
    await tap('保存');
    await lastTold('error 库存不足');
    expect(screen.getByLabelText('数量').props.value).toBe('20');
  },
);

// Rolls are offered once a refund is approved, for returns and exchanges alike. The test above
// covers refunds of money, where they aren't.
test.each([
  ['pending_approval', 'exchange', false],
  ['to_be_confirmed', 'return', true],
  ['to_be_confirmed', 'exchange', true],
])('of a refund that is %s for %s rolls are chosen: %s', async (status, refundType, isOffered) => {
  const { id } = refund({ status, refundType });
  await openScreen('PurchaseRefundDetail', { id });
  await screen.findByText('斜纹坯');
  await waitFor(() => expect(!!screen.queryByText('选择布匹')).toBe(isOffered));
  if (!isOffered) return;
  await tap('选择布匹');
  await waitFor(() => expect(currentRoute()?.name).toBe('PickedBatchClothDetail'));
  await tap('B-斜纹坯');
  await tells('success 退货成功');
  const roll = company.all('BatchCloth').find(({ code }) => code === 'B-斜纹坯')!;
  // Asserts only that the roll has left the stock, not which status it got.
  expect(roll.stockStatus).not.toBe('in_stock');
});

test('who may not see prices sees none of what went back, either', async () => {
  refund();
  await signInAs('郑国栋');
  await openScreen('PurchaseRefunds');
  await tap('坯布采购退货');
  await tap('供应商 - 华孚色纺');
  await screen.findByText(/100 米/);
  expect(screen.queryByText(/元/)).toBeNull();
});
