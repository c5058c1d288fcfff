/*
 * Tests the cart on its screen and in the functions beneath it: syncing the first item's data,
 * deleting, changing units, asking for samples and ordering. Before each test the shared store is
 * refilled with the same three items in metres. Screen tests tap and type, then look at the store,
 * the route, the reports or the text shown. The others hand plain objects straight to the
 * functions and compare what comes back.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { blank, company, openScreen, reports, secondThought, signInAs, tap } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';
import shoppingCart, { type Cart } from '@/Store/shoppingCart';
import store from '@/Store/store';
import { enteredAgain, lendFirst, problemIn, soldIn } from './carts';

const meter = { value: 'meter', label: '米' };
const kg = { value: 'kg', label: '公斤' };
/**
 * Reads the store anew at each call, so that a test sees what its last tap has changed.
 */
const cart = (): Cart => store.getState().shoppingCart.items;

beforeEach(() => {
  // The store outlives a test, so what one leaves behind would lie in the cart of the next.
  store.dispatch(shoppingCart.removeAllItems());
  const items = ['C1', 'C2', 'C3'].map((variantCode, index) => {
    const id = String(index + 1);
    // The page of a variant puts it in with all that it knows of it.
    return [id, { id, name: 'JC01', variantCode, quantityUnit: meter, price: 16.8, lowestQuantity: '50' }];
  });
  store.dispatch(shoppingCart.addItems(Object.fromEntries(items)));
});

test('what is typed for the first goes to all, and only what is confirmed leaves the cart', async () => {
  await openScreen('ShoppingCart', { defaultSelectedTab: 2 });
  await screen.findByText('下单 (3)');
  // Only the first item gets its 30 by typing; the other two can have it from the sync alone.
  await fireEvent.changeText(screen.getAllByLabelText('数量')[0]!, '30');
  await tap('一键同步');
  await fireEvent.press(within(await screen.findByLabelText('选择要同步的数据')).getByText('数量'));
  await tap('确 认');
  expect(Object.values(cart()).map(({ quantity }) => quantity)).toEqual(['30', '30', '30']);

  // The refusal has to come first: it must leave all three, so that the second round still finds
  // item 2 to delete.
  for (const [answer, left] of [
    ['取消', ['1', '2', '3']],
    ['确定', ['1', '3']],
  ] as const) {
    await fireEvent.press(screen.getAllByLabelText('删除')[1]!);
    await screen.findByText('确定删除该项吗？');
    await tap(answer);
    await waitFor(() => expect(Object.keys(cart())).toEqual(left));
  }
});

test('an item that changes its unit loses the price that held for the other', () => {
  const items = [
    { id: '1', quantityUnit: kg, price: 60 },
    { id: '2', quantityUnit: meter, price: 16.8, quantity: '5' },
    { id: '3', quantityUnit: kg, price: 58 },
  ];
  // Item 2 goes from metres to kilos, so its 16.8 a metre no longer holds. Item 3 was in kilos
  // already and keeps 58. The first has no quantity to lend, so the '5' of item 2 stays.
  expect(lendFirst(items, ['quantityUnit', 'quantity'])).toMatchObject({
    1: { price: 60, unit: kg },
    2: { price: undefined, quantityUnit: kg, unit: kg, quantity: '5' },
    3: { price: 58 },
  });
  // With the price lent as well, item 2 takes over 60, since both are now sold by the kilo.
  expect(lendFirst(items, ['quantityUnit', 'price'])[2]).toMatchObject({ price: 60, quantityUnit: kg });
  // Without the unit, 60 a kilo reaches only item 3; item 2 stays in metres at 16.8.
  expect(lendFirst(items, ['price'])).toMatchObject({ 2: { price: 16.8 }, 3: { price: 60 } });
  const [first, ...others] = items;
  // An empty price is not lent: item 3 keeps its 58.
  expect(lendFirst([{ ...first!, price: '' }, ...others], ['price'])[3]).toMatchObject({ price: 58 });
});

test('goods whose unit has changed are not ordered without the price of the new one', async () => {
  await openScreen('ShoppingCart', { defaultSelectedTab: 2 });
  await fireEvent.press((await screen.findAllByText('米'))[1]!);
  await tap('公斤');
  await tap('完成');
  await tap('下单');
  await waitFor(() => expect(reports).toEqual(['error JC01 C1：请填写每公斤的单价']));
  const [first] = Object.values(cart());
  // Turned back to metres, the item has its old price of 16.8 again.
  expect(soldIn(first!, meter)).toMatchObject({ price: 16.8, quantityUnit: meter });
  // Only the cart of offers shows from which quantity on they are sold.
  const priced = [{ ...first!, price: '52' }];
  expect(problemIn(priced, 'order', true)).toBeUndefined();
  // The '50' from the setup went with metres; for kilos an offer asks for a lowest quantity again.
  expect(problemIn(priced, 'offer', true)).toBe('JC01 C1：请填写起订量');
});

test('a yard of sample is offered where a metre lies in stock, and two are questioned', async () => {
  const yard = { value: 'yard', label: '码' };
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const roll = { sample: true, stockStatus: 'in_stock', allocStatus: 'pickable', unifieldLabelUnit: 'meter' };
  company.create('BatchCloth', { ...roll, productVariantId: variant.id, unifieldLabelValue: 1 });
  const item = { id: variant.id, name: 'JC01', quantityUnit: yard, price: 10 };
  // Two yards are 1.8288 metres and exceed the one metre in stock, so a question comes up. One
  // yard is 0.9144 metres and goes through unasked.
  store.dispatch(shoppingCart.addOfferItems({ [variant.id]: { ...item, quantity: '2' } }));
  await openScreen('ShoppingCart', {}, { CreateOffer: blank });
  await secondThought();
  await tap('询样');
  await tap('取消');
  await fireEvent.changeText(screen.getByLabelText('数量'), '1');
  await tap('询样');
  await waitFor(() => expect(currentRoute()?.name).toBe('CreateOffer'));
  store.dispatch(shoppingCart.removeAllOfferItems());
});

test('goods that are entered again keep the note and the tax that were typed for them', () => {
  const held = { id: '1', quantityUnit: meter, price: 16.8, quantity: '5', note: '要剪样', tax_rate: '13' };
  const entry = { id: '1', quantityUnit: meter, quantity: '8', price: undefined, tax_rate: '0' };
  const { 1: again, 2: other } = enteredAgain({ 1: held }, { 1: entry, 2: { id: '2' } });
  // The entry's missing price and its tax of '0' don't replace 16.8 and '13'; only the quantity
  // goes from '5' to '8'. Item 2 was not held and goes in as it is.
  expect([again, other]).toMatchObject([{ ...held, quantity: '8' }, { id: '2' }]);
  const unit = { ...entry, quantityUnit: kg };
  // In another unit the held price is not kept, even though the entry brings none.
  expect(enteredAgain({ 1: held }, { 1: unit })[1]).toMatchObject({ price: undefined, quantityUnit: kg });
});

test('what was deleted meanwhile is named, and leaves the cart before an order is made of it', async () => {
  // Item 2 gets no variant here, which makes it the deleted one.
  for (const id of ['1', '3']) company.create('ProductVariant', { id, name: 'JC01' });
  await openScreen('ShoppingCart', { defaultSelectedTab: 2 });
  await secondThought();
  await tap('下单');
  await screen.findByText('JC01 C2 已被删除，不能再下单。');
  await tap('移出');
  await screen.findByText('下单 (2)');
  await tap('下单');
  await waitFor(() => expect(currentRoute()?.name).not.toBe('ShoppingCart'));
});

test('who may not see prices is shown none', async () => {
  await signInAs('林海燕');
  await openScreen('ShoppingCart', { defaultSelectedTab: 2 });
  await screen.findByText('下单 (3)');
  // Three quantity fields prove that the items are drawn, so the missing price is not due to an
  // empty list.
  expect(screen.getAllByLabelText('数量')).toHaveLength(3);
  expect(screen.queryByLabelText('单价')).toBeNull();
});
