/*
 * Plays the offer screens through as a user would: gathering products, making an offer, correcting
 * its lines, voiding offers and turning one into an order or a shipment. Records are created
 * through company, screens are opened by route name, and the outcome is read from the reports, the
 * current route, the store or company again. The Redux store and the form drafts are shared by the
 * tests, so the cart of offers and both drafts are emptied before each. hooks.next makes a coming
 * operation fail with the given message.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { offerOf } from '@/Forms/productLine/offerOfDraft';
import { flowDraft } from '@/Forms/wizard/flowDraft';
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
import { noteUnanswered } from '@/Store/Drafts/unanswered';
import { currentRoute, goBack } from '@/Store/navigation';
import shoppingCart from '@/Store/shoppingCart';
import store from '@/Store/store';

/**
 * The mock behind the image picker, typed as such because its choose method, which sets the
 * picture to be picked, isn't part of the real module.
 */
const photos: typeof import('../../../__mocks__/expo-image-picker') = require('expo-image-picker');

/**
 * The customer usually pays with tax included and has one contact, from whom receiver and phone
 * are expected later. The variant costs 27 rmb a metre by default.
 */
function setup() {
  const contact = company.create('Contact', { name: '张三', mobile: '13800000001' });
  const customer = company.create('Customer', { name: '华彩', taxInclusive: true, contactIds: [contact.id] });
  const product = company.create('Product', { name: 'JC0001', variantCategory: 'finished' });
  const variant = company.create('ProductVariant', {
    name: 'JC0001',
    colorId: company.create('Color', { code: 'C1' }).id,
    productId: product.id,
    variantCategory: 'finished',
    quantityUnit: 'meter',
    defaultPrice: { price: 27, currencyUnit: 'rmb' },
  });
  return { customer, variant };
}

/**
 * The offer departs from the variant's defaults in all terms: 4.5 usd a kilogram at a rate of 7,
 * against 27 rmb a metre. An assertion thus shows from which of the two a value was taken.
 */
function offer() {
  const { customer, variant } = setup();
  const made = company.create('Offer', {
    number: 'XY1',
    offerType: 'sku',
    currencyUnit: 'usd',
    exchangeRate: 7,
    customerId: customer.id,
  });
  const line = {
    offerId: made.id,
    productVariantId: variant.id,
    quantity: 3,
    quantityUnit: 'kg',
    price: 4.5,
  };
  return { offer: made, item: company.create('OfferItem', line), customer, variant };
}

beforeAll(startTasks);
// What one test leaves in the cart or in a draft would otherwise bring up questions about
// replacing it in the next.
beforeEach(() => {
  store.dispatch(shoppingCart.removeAllOfferItems());
  flowDraft('orderFormDraft').clear();
  flowDraft('shipmentFormDraft').clear();
});

test('products are gathered by their labels, also where these bear a short link', async () => {
  const { variant } = setup();
  await openScreen('BatchAddOfferItems');
  // The short link carries just the first eight characters of the variant's id, while the second
  // code has the whole id behind a shipment's mark.
  const link = `https://s.example/kvr${variant.id.slice(0, 8)}`;
  for (const data of [link, `https://former.example?Shipment$${variant.id}`]) {
    await fireEvent(await screen.findByTestId('camera'), 'barcodeScanned', { data });
  }
  await waitFor(() => expect(reports).toContain('error 该二维码不支持询样，请扫描正确的二维码'));
  // Price and unit weren't in the code: they are the variant's defaults from setup.
  expect(store.getState().shoppingCart.offerItems).toMatchObject({
    [variant.id]: { price: 27, quantityUnit: { value: 'meter' } },
  });
});

test('an offer is made once of what lies in its cart, which is empty then', async () => {
  const { customer, variant } = setup();
  // Two added fields exist, but only the first is filled in below. The input sent to the server
  // must then hold that one alone.
  for (const label of ['展会', '备注二'])
    company.create('OptionalColumn', { name: label, label, type: 'input_field', attachableType: 'Offer' });
  const meter = { value: 'meter', label: '米' };
  // The cart holds figures as typed, in strings. The saved line is expected to have numbers: "2.5"
  // becomes 2.5 and "13" becomes 13.
  store.dispatch(
    shoppingCart.addOfferItems({
      [variant.id]: { id: variant.id, quantityUnit: meter, quantity: '2.5', price: '27', tax_rate: '13' },
    }),
  );
  await openScreen('CreateOffer', {}, { OfferDetail: blank });
  await tap('请选择客户');
  await tap('华彩');
  await type('运费', '12');
  await type('展会', '广交会');
  photos.choose('色卡');
  await tap('添加图片');
  await tap('从照片图库中选择...');
  await screen.findByLabelText(/查看图片/);
  // The offer itself will be saved and its picture refused, which leaves the form open with a half
  // finished result.
  hooks.next({ message: '图片过大' }, 'createAttachment');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['error 询样单已保存，但没有全部完成：图片过大']));
  // Whoever goes back now finds nothing there to make another one of.
  expect(store.getState().shoppingCart.offerItems).toEqual({});
  // The second submission has to change the offer that exists already. The freight goes from 12 to
  // 15, and a second offer in the list would make the test fail.
  await type('运费', '15');
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建询样单成功'));

  const [made, ...others] = company.all('Offer');
  expect(others).toEqual([]);
  expect(hooks.asked('createOffer').input.optionalValues).toEqual([{ name: '展会', value: '广交会' }]);
  // The receiver's name was never typed: it is that of the customer's contact.
  expect(made).toMatchObject({
    customerId: customer.id,
    receiverName: '张三',
    freight: 15,
    currencyUnit: 'rmb',
  });
  expect(company.all('OfferItem')).toMatchObject([
    { productVariantId: variant.id, quantity: 2.5, quantityUnit: 'meter', taxRate: 13, taxInclusive: true },
  ]);
  expect(currentRoute()).toMatchObject({ name: 'OfferDetail', params: { data: { id: made!.id } } });
});

test('a line tells what there is of its samples, and leaves out the stock that is sold', async () => {
  const { offer: made, variant } = offer();
  // Both cloths are in stock for the same variant, 5 metres as samples and 60 for sale. A total of
  // 65 would mean that the stock for sale had been counted as well.
  for (const [sample, unifieldLabelValue] of [
    [true, 5],
    [false, 60],
  ]) {
    company.create('BatchCloth', {
      productVariantId: variant.id,
      sample,
      stockStatus: 'in_stock',
      unifieldLabelValue,
      unifieldLabelUnit: 'meter',
    });
  }
  await openScreen('OfferDetail', { data: { id: made.id } });
  await screen.findByText('样品库存 5 米');
});

test('what was ticked among offers outlives a refusal, and is forgotten with their tab', async () => {
  offer();
  await openScreen('Offers');
  await screen.findByText('XY1');
  await tap('批量作废');
  await tap('XY1');
  hooks.next({ message: '请取消勾选后重试' }, 'batchDeleteOffers');
  await tap('作废 ( 1 )');
  await tap('确认');
  await waitFor(() => expect(reports).toEqual(['error 请取消勾选后重试']));
  // The bar still counts one, so the user can untick what was refused and try again.
  await screen.findByText('作废 ( 1 )');
  // Going to another tab and back brings the same offer into view. The button that starts the
  // batch mode is there again, which proves that the mode has ended.
  await tap('已发货 ( 0 )');
  await tap('待发货 ( 1 )');
  await screen.findByText('XY1');
  expect(screen.getByText('批量作废')).toBeOnTheScreen();
});

/** An order of 云裳 that was left unfinished: two metres of another cloth. */
function leaveUnfinished(draft: 'orderFormDraft' | 'shipmentFormDraft') {
  // The draft is returned so that a test can watch what becomes of it.
  const unfinished = flowDraft<any, any>(draft);
  unfinished.saveValues({ organization_id: { value: 'other', label: '云裳' } });
  unfinished.saveLines({ other: { id: 'other', yard_count: '2' } });
  return unfinished;
}

test('an order takes the price, the unit and the currency of its offer, and its customer', async () => {
  const { offer: made, customer, variant } = offer();
  const draft = leaveUnfinished('orderFormDraft');
  await openScreen('OfferDetail', { data: { id: made.id } });
  await tap('更多');
  await tap('一键下单');
  await waitFor(() => expect(currentRoute()?.name).toBe('ShoppingCart'));
  // The offer's terms arrive as strings, 4.5 a kilogram for 3, and not the variant's 27 a metre.
  expect(store.getState().shoppingCart.items).toMatchObject({
    [variant.id]: { price: '4.5', quantity: '3', quantityUnit: { value: 'kg' } },
  });

  // Who would rather keep the other order finds it as it was.
  await tap('下单');
  await screen.findByText('云裳的订单还没有提交（1 款产品），继续将被替换。');
  await tap('取消');
  // Cancelling must leave customer and lines of the older draft untouched.
  expect(draft.now()).toMatchObject({
    values: { organization_id: { label: '云裳' } },
    lines: [{ id: 'other' }],
  });
  // A draft that was sent without an answer gets another question, since the order may exist
  // already.
  store.dispatch(noteUnanswered('orderFormDraft', true));
  await tap('下单');
  await screen.findByText('云裳的订单提交后没有收到答复，可能已经创建（1 款产品），继续将被替换。');
  await tap('替换');
  await waitFor(() => expect(draft.now().values.organization_id?.value).toBe(customer.id));
  // Nothing was said about tax on the offered line, so the customer's own habit counts. The lines
  // of the older draft are gone.
  expect(draft.now()).toMatchObject({ values: { taxInclusive: true }, lines: [{ id: variant.id }] });
  expect(offerOf(draft.now())).toBe(made.id);

  // What was chosen for him outlives a second look at the cart.
  await act(async () => draft.saveValues({ ...draft.now().values, taxInclusive: false }));
  // On the second way through the cart the draft already belongs to this offer: no question comes
  // up, and the tax setting changed by hand stays.
  await act(async () => goBack());
  await secondThought();
  await tap('下单');
  await screen.findByText('当前抄送人');
  expect(draft.now().values).toMatchObject({ taxInclusive: false });

  // With another customer the draft no longer counts as made from the offer.
  draft.saveValues({ organization_id: { value: 'other', label: '云裳' } });
  expect(offerOf(draft.now())).toBeUndefined();
});

test('samples are sent to whom they were offered, after one question about the shipment that was left', async () => {
  const { offer: made, customer, variant } = offer();
  const draft = leaveUnfinished('shipmentFormDraft');
  await openScreen('OfferDetail', { data: { id: made.id } });
  await tap('更多');
  await tap('一键寄样');
  await tap('出仓');
  await screen.findByText('云裳的出仓单还没有提交（1 款产品），继续将被替换。');
  // One confirmation suffices: the draft is then filled for the customer of the offer, with the
  // phone of his contact.
  await tap('替换');
  await waitFor(() => expect(draft.now().values.organization_id?.value).toBe(customer.id));
  expect(draft.now()).toMatchObject({
    values: { connector_phone: { value: '13800000001' }, taxInclusive: true },
    lines: [{ id: variant.id }],
  });
});

test.each([
  ['一键下单', '下单', 'orderFormDraft'],
  ['一键寄样', '出仓', 'shipmentFormDraft'],
] as const)('%s: prices that were offered without tax hold without it', async (entry, button, name) => {
  const { offer: made, item, customer } = offer();
  // The line now says itself that its price is without tax, unlike in the tests before.
  company.update('OfferItem', item.id, { taxInclusive: false, taxRate: 13 });
  // Something was begun for him and left, with the tax that he usually pays.
  const draft = flowDraft<any, any>(name);
  // The draft is for the same customer, so nothing has to be replaced, yet its tax setting
  // contradicts the offer. The offer has to win in both flows.
  draft.saveValues({ organization_id: { value: customer.id, label: '华彩' }, taxInclusive: true });
  await openScreen('OfferDetail', { data: { id: made.id } });
  await tap('更多');
  await tap(entry);
  await waitFor(() => expect(currentRoute()?.name).toBe('ShoppingCart'));
  await tap(button);
  await waitFor(() => expect(offerOf(draft.now())).toBe(made.id));
  expect(draft.now().values).toMatchObject({ taxInclusive: false });
});

test('goods of an offer keep its currency when the cart is opened from elsewhere, and others never get it', async () => {
  const { offer: made, variant } = offer();
  await openScreen('OfferDetail', { data: { id: made.id } }, { ShoppingCart: blank });
  await fireEvent.press(await screen.findByLabelText('更多'));
  await tap('一键下单');
  await waitFor(() => expect(currentRoute()?.name).toBe('ShoppingCart'));

  // The cart is opened anew by a route that doesn't mention the offer. Number, rate and currency
  // must therefore come from the goods lying in it.
  await openScreen('ShoppingCart', { defaultSelectedTab: 2 }, { CreateOrder: blank });
  await tap('下单');
  await waitFor(() => expect(currentRoute()?.name).toBe('CreateOrder'));
  expect(currentRoute()?.params).toMatchObject({
    offerId: made.id,
    exchangeRate: 7,
    mainCurrencyUnit: { value: 'usd' },
  });

  goBack();
  // The same variant is added once more, this time without an offer. Neither the offer nor its
  // currency may then reach the new order.
  store.dispatch(shoppingCart.addItems({ [variant.id]: { id: variant.id, name: 'JC01' } }));
  await tap('下单');
  await waitFor(() => expect(currentRoute()?.params).toMatchObject({ skipAddProduct: true }));
  expect(currentRoute()?.params).toMatchObject({ offerId: undefined, mainCurrencyUnit: undefined });
});

test('who may not see prices puts a line right without being told its price', async () => {
  await signInAs('林海燕');
  const { offer: made, item } = offer();
  company.update('Offer', made.id, { status: 'ready_to_ship' });
  await openScreen('Offers');
  await tap('展开全部1个产品');
  await screen.findByText('数量：3 公斤');
  // Checked after the card has unfolded, as its lines aren't drawn before and the absence would
  // prove nothing.
  expect(screen.queryByText(/单价|大货价格/)).toBeNull();
  await openScreen('OfferDetail', { data: { id: made.id } });
  await tap('编辑');
  await type('数量', '5');
  expect(screen.queryByText(/单价/)).toBeNull();
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 更新询样单成功']));
  // The price was neither shown nor typed, and still has to be 4.5 after saving.
  expect(company.need('OfferItem', item.id)).toMatchObject({ price: 4.5, quantity: 5 });
});

test('a line is put right, and keeps what a colleague has changed meanwhile', async () => {
  const { offer: made, item } = offer();
  await openScreen('OfferDetail', { data: { id: made.id } });
  await tap('编辑');
  await type('单价', '5');
  // The quantity changes from 3 to 8 while the form is open with the old figure. If the form sent
  // back everything it had loaded, the 8 would be overwritten.
  company.update('OfferItem', item.id, { quantity: 8 });
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 更新询样单成功']));
  expect(company.need('OfferItem', item.id)).toMatchObject({ price: 5, quantity: 8 });
  await screen.findByText('8 公斤');
});
