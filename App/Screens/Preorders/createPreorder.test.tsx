/*
 * Runs the making of preorders through the screens and checks the records in company, the messages
 * in reports and the draft in the store. One group of tests starts from an order, where
 * reserveFirstLine does the usual steps, and the other from a draft that drafted puts into the
 * store. Most questions are tried by declining them first, to show that nothing is saved or lost
 * by that.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { startTasks } from '@/Shell/Tasks/tasks';
import {
  company,
  hooks,
  isClosed,
  openScreen,
  pressTwice,
  reports,
  secondThought,
  tap,
  type,
} from '@/Shell/testing';
import preOrderFormDraft from '@/Store/Drafts/preOrderFormDraft';
import { goBack } from '@/Store/navigation';
import store from '@/Store/store';
import { ordered, reserved } from './preorders.test.records';

const photos: typeof import('../../../__mocks__/expo-image-picker') = require('expo-image-picker');

beforeAll(startTasks);
// The store is shared by the tests of this file, so a draft left by one would be found by the
// next.
beforeEach(() => store.dispatch(preOrderFormDraft.preOrderFormClearDraft()));

test('lines of an order are reserved once, as completed and chosen', async () => {
  const { order, lines, warehouse, customer } = ordered();
  await openScreen('CreatePreorder', { orderID: order.id, data: {} });
  await screen.findByDisplayValue('云裳');
  expect(screen.getByLabelText('客户').props.editable).toBe(false);
  // The first submit has to fail for want of days and leave the line open, so that the days can
  // still be typed.
  await tap('完善产品信息', 0);
  await tap('提交产品信息');
  expect(reports).toEqual(['error 请填写预占天数']);
  // Part of a day is dropped: 10.5 is shown as 10 天 and saved as a holdInterval of 10.
  await type('预占天数', '10.5');
  await tap('提交产品信息');
  await screen.findByText('10 天');

  // A completed line that isn't chosen must not be enough to submit.
  await tap('取消选择');
  await tap('提交预占单');
  expect(reports.at(-1)).toBe('error 请至少选择一个产品');
  await tap('选择该产品');
  await type('备注', '先留两匹');
  // Pressed twice on purpose: the empty others below shows that only one preorder came of it.
  await pressTwice('提交预占单');
  await isClosed();
  const [preorder, ...others] = company.all('Preorder');
  expect(others).toEqual([]);
  expect(preorder).toMatchObject({
    orderId: order.id,
    customerId: customer.id,
    warehouseId: warehouse.id,
    productCategory: 'goods',
    note: '先留两匹',
  });
  const [item, ...further] = company.list(preorder!, 'items');
  expect([item.orderItemId, item.holdInterval, further]).toEqual([lines[0]!.id, 10, []]);
  expect(reports.at(-1)).toBe('success 创建预占单成功');
});

test('for an order without an address one is made on the way, and its goods may have no price yet', async () => {
  const { order, lines, customer } = ordered();
  company.update('OrderItem', lines[0]!.id, { price: null });
  company.update('Order', order.id, { addressId: null });
  // The order's address and the link of the first address to its owner are both cut, so that the
  // new one has to be made on the way. It must then belong to the customer.
  company.update('Address', company.all('Address')[0]!.id, { addressableId: null });
  await openScreen('CreatePreorder', { orderID: order.id, data: {} });
  await tap('完善产品信息', 0);
  await type('预占天数', '10');
  await tap('提交产品信息');
  await tap('新建地址');
  await type('详细地址', '新街 8 号');
  await tap('创建联系地址');
  await screen.findByText(/新街 8 号/);
  await secondThought();
  await tap('提交预占单');
  await isClosed();
  const [preorder] = company.all('Preorder');
  expect(company.read(preorder!, 'address')).toMatchObject({
    street: '新街 8 号',
    addressableId: customer.id,
  });
});

/**
 * Ends with the press on submit and doesn't wait for the screen to close, because the callers
 * expect a question first.
 */
async function reserveFirstLine(order: { id: string }) {
  await openScreen('CreatePreorder', { orderID: order.id });
  await screen.findByDisplayValue('云裳');
  await tap('完善产品信息', 0);
  await type('预占天数', '10');
  await tap('提交产品信息');
  await screen.findByText('10 天');
  await tap('提交预占单');
}

test('what a colleague keeps for the order already is kept again only on purpose', async () => {
  const { order } = reserved();
  await reserveFirstLine(order);
  // YZ1 leaves 0 米 of the line unreserved, so any further length brings up the question. Declining
  // must leave that one preorder alone.
  await screen.findByText(/^JC-红 红 未预占数量（已有 YZ1）只有 0 米，本次 .* 米$/);
  await tap('取消');
  expect(company.all('Preorder')).toHaveLength(1);
});

test('more than lies free in the warehouse, on rolls and without, is reserved only on purpose', async () => {
  const { order, lines, warehouse } = ordered();
  const { productVariantId } = company.update('OrderItem', lines[0]!.id, { quantity: 5000 });
  const loose = { warehouseId: warehouse.id, productVariantId, quantityUnit: 'meter' };
  // Of the 400 米 in the question, 300 come from this stock without rolls; the other 100 come from
  // what ordered set up.
  company.create('WarehouseStock', { ...loose, quantity: 300, batchCount: 6 });
  await reserveFirstLine(order);
  await screen.findByText('JC-红 红 可配库存只有 400 米，本次 5,000 米');
  await tap('取消');
  expect(company.all('Preorder')).toEqual([]);
  // Declining keeps the filled form, so the same button asks again and this time the answer is
  // yes.
  await tap('提交预占单');
  await tap('仍要提交');
  await isClosed();
  expect(company.all('Preorder')).toHaveLength(1);
});

/** Leaves a preorder of finished goods unfinished. */
function drafted() {
  const { customer, warehouse, lines } = ordered();
  const contact = company.all('Contact').find(({ contactableId }) => contactableId === customer.id)!;
  const address = company.all('Address').find(({ addressableId }) => addressableId === customer.id)!;
  const variant = company.need('ProductVariant', lines[0]!.productVariantId);
  store.dispatch(
    preOrderFormDraft.preOrderFormValuesDraft({
      organization_id: { value: customer.id, label: '云裳' },
      organization_connector: { value: contact.id, label: '张三' },
      receiver_address: { value: address.id, label: '轻纺路 1 号' },
      warehouseId: { value: warehouse.id, label: '成品仓' },
      batchCategory: { value: 'goods', label: '大货' },
    }),
  );
  // The kind is stored apart from the form values. Opening the screen with another kind while
  // lines are left brings up a question.
  store.dispatch(preOrderFormDraft.preOrderFormDraftSourceSuccess('variantCategory', 'finished'));
  // The figures are texts, as typed. When sent, '7.9' becomes 7 days, while '44.5' and '12.3456'
  // keep their decimals.
  store.dispatch(
    preOrderFormDraft.preOrderFormSaveProduct({
      id: variant.id,
      productVariant: { value: variant.id, label: 'JC-红', data: { id: variant.id, name: 'JC-红' } },
      preOrderDay: '7.9',
      quantity: '44.5',
      quantityUnit: { value: 'kg', label: '公斤' },
      price: '12.3456',
    }),
  );
  return { customer, address, variant };
}

const linesLeft = () => Object.keys(store.getState().preOrderFormDraft.products).length;

test('stock is kept without an order, once, from a draft that outlives a refusal', async () => {
  const { customer, address, variant } = drafted();
  await openScreen('CreatePreorderWithoutOrder', { variantCategory: 'finished' });
  // The currencies come last, and nobody may go on without them.
  await screen.findByText('货币单位');
  await tap('下一步');
  await screen.findByText('预占单预览');
  await screen.findByText('元 / 公斤');
  // Makes the next createPreorder fail, so that the line must survive in the draft and can be sent
  // again from the same screen.
  hooks.next({ message: '服务器繁忙' }, 'createPreorder');
  await tap('完成');
  await waitFor(() => expect(reports).toEqual(['error 服务器繁忙']));
  expect(linesLeft()).toBe(1);
  await pressTwice('完成');
  await isClosed();
  const [preorder, ...others] = company.all('Preorder');
  expect(others).toEqual([]);
  expect(preorder).toMatchObject({
    customerId: customer.id,
    addressId: address.id,
    variantCategory: 'finished',
  });
  // The draft has no batchCount, and null is expected for it: toEqual wouldn't accept undefined in
  // its place.
  expect(hooks.asked('createPreorder').input.items).toEqual([
    {
      productVariantId: variant.id,
      holdInterval: 7,
      quantity: 44.5,
      quantityUnit: 'kg',
      batchCount: null,
      price: 12.3456,
    },
  ]);
  // Only success empties the draft; after the refusal above the line was still there.
  expect(linesLeft()).toBe(0);
});

test('goods of an unfinished preorder never go into one of another kind', async () => {
  drafted();
  await openScreen('CreatePreorderWithoutOrder', { variantCategory: 'raw' });
  // The draft holds finished goods and the screen was opened for raw ones. Declining closes the
  // screen and keeps the draft's line.
  await screen.findByText('有未完成的预占单');
  await tap('取消');
  await isClosed();
  expect(linesLeft()).toBe(1);
});

test('yuan become dollars only on purpose', async () => {
  drafted();
  await openScreen('CreatePreorderWithoutOrder', { variantCategory: 'finished' });
  await screen.findByText('货币单位');
  await tap('下一步');
  await screen.findByText('预占单预览');
  // Called directly and not through a press, so act is needed for React to apply the change before
  // the next step.
  await act(async () => goBack());
  await tap('美元');
  await screen.findByText('对主货币汇率');
  await type('对主货币汇率', '7.1');
  await secondThought();
  await tap('下一步');
  // The one line is the draft's, with its price entered in yuan. Declining stays at the currency
  // step, and going on again leads to the same question.
  await screen.findByText('已添加的 1 款产品的单价是按元填写的，现在将按美元计算。');
  await tap('取消');
  expect(screen.getByText('货币单位')).toBeOnTheScreen();
  await tap('下一步');
  await tap('保留单价');
  await screen.findByText('美元 / 公斤');
});

test('a raw cloth is kept by its own name', async () => {
  drafted();
  // Removes the finished goods but keeps the customer, contact, address and warehouse of the
  // draft, so the screen can open for raw cloth without the question about an unfinished preorder.
  store.dispatch(preOrderFormDraft.preOrderFormSaveProducts({}));
  const cloth = company.create('ProductVariant', {
    name: '斜纹坯',
    variantCategory: 'raw',
    quantityUnit: 'kg',
  });
  // It lies elsewhere than in the chosen warehouse.
  company.create('BatchCloth', {
    productVariantId: cloth.id,
    stockStatus: 'in_stock',
    allocStatus: 'pickable',
  });
  await openScreen('CreatePreorderWithoutOrder', { variantCategory: 'raw' });
  await screen.findByText('货币单位');
  await tap('下一步');
  await tap('产品');
  await tap('斜纹坯 ( 可配库存 0 )');
  // The picture is set before the menu is used, so that the mocked picker has something to return.
  photos.choose('布样');
  await tap('添加图片');
  await tap('从照片图库中选择...');
  // The picture is stored on the variant itself, before the line is submitted.
  await waitFor(() =>
    expect(company.list(company.need('ProductVariant', cloth.id), 'images')).toHaveLength(1),
  );
  // The roll created above must not count as stock of the chosen warehouse.
  expect(screen.queryByText('可配库存 1 匹')).toBeNull();
  await type('预占天数', '7');
  await type('需求数量', '20');
  await type('单价', '9');
  await tap('提交');
  await screen.findByText('预占单预览');
  expect(screen.getByText('斜纹坯')).toBeOnTheScreen();
});
