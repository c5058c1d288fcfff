/*
 * Walks through buying goods, from the base information over the lines to the finished purchase,
 * against a simulated company. `setup` lays out the records, `open` and `fromSupplier` do the
 * first steps, and the tests compare the request, the stored purchase or what is left in
 * `purchaseDraft`. They cover where prices and quantities come from (raw cloth, order, cart,
 * earlier purchases) and what becomes of an unfinished draft. The draft outlives the screen, so it
 * is cleared before each test.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { cartEntries } from '@/Forms/productLine/cartEntries';
import { startTasks } from '@/Shell/Tasks/tasks';
import { company, hooks, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import { currentRoute, goBack, navigate } from '@/Store/navigation';
import shoppingCart from '@/Store/shoppingCart';
import store from '@/Store/store';
import { purchaseDraft } from './purchaseValue';

/**
 * A function, because the request exists only after a test has submitted the purchase.
 */
const input = () => hooks.asked('createRawClothsReceptionPurchase').input;

/** A supplier, a type of purchases, two raw cloths, and an order of finished cloth that is made of the first. */
function setup({ columns = [] }: { columns?: object[] } = {}) {
  const supplier = company.create('Supplier', { name: '华孚色纺' });
  // The columns hang on the type of purchases, so their fields appear with that type.
  const optionalColumnIds = columns.map((column) => company.create('OptionalColumn', column).id);
  const type = company.create('PurchaseType', { name: '常规采购', optionalColumnIds });
  // Each raw cloth is known at 6.5 and loses a twentieth, the numbers behind the prices and
  // quantities expected below.
  const cloths = ['斜纹坯', '平纹坯'].map((name) => {
    const rawCloth = company.create('RawCloth', { name, lossRate: 0.05, price: { value: 6.5 } });
    const variant = company.create('ProductVariant', {
      name,
      variantCategory: 'raw',
      rawClothId: rawCloth.id,
      quantityUnit: 'meter',
    });
    // Cloth and variant refer to each other, so the second reference can be set only after both
    // exist.
    company.update('RawCloth', rawCloth.id, { rawProductVariantId: variant.id });
    return { rawCloth, variant };
  });
  const product = company.create('Product', { name: 'JC0001' });
  // Both colours are made of the first cloth. Price and cost differ, so that a test shows which of
  // them a purchase takes.
  const colours = ['C1', 'C2'].map((name) =>
    company.create('ProductVariant', {
      name,
      productId: product.id,
      variantCategory: 'finished',
      rawClothId: cloths[0]!.rawCloth.id,
      quantityUnit: 'meter',
      prices: [{ currencyUnit: 'rmb', price: 20, cost: 12.5 }],
    }),
  );
  // 100 metres of each colour, 200 in all.
  const order = company.create('Order', {
    orderNumber: 'XS-1',
    variantCategory: 'finished',
    items: colours.map(({ id }) => ({
      productVariantId: id,
      quantity: 100,
      quantityUnit: 'meter',
      price: 20,
    })),
  });
  return { supplier, type, cloths, colours, order };
}

/**
 * Waits for the type of purchases to stand in the form, as the steps after it need its fields.
 */
const open = async (params: object = {}) => {
  await openScreen('CreateRawClothReceptionPurchase', params);
  await screen.findByText('常规采购');
};
/**
 * Resolves only when the placeholder is gone, which means that the choice has reached the form.
 */
const fromSupplier = async () => {
  await tap('供应商');
  await tap('华孚色纺');
  await waitFor(() => expect(screen.queryByText('请选择供应商')).toBeNull());
};

beforeAll(startTasks);
beforeEach(() => purchaseDraft.clear());

// Checks the whole way once: the messages for missing fields, the known price, the stored records
// and the emptied draft.
test('raw cloth is bought once, at the price that it is known for', async () => {
  const { supplier, type: purchaseType, cloths } = setup();
  await open({ variantCategory: 'raw' });
  await tap('下一步');
  expect(reports).toEqual(['error 请选择供应商']);
  await fromSupplier();
  await secondThought();
  await tap('下一步');
  await tap('坯布');
  await fireEvent.press(await screen.findByText(/^斜纹坯/));
  await screen.findByDisplayValue('6.5');
  await tap('提交');
  expect(reports.at(-1)).toBe('error 请填写采购数量');
  await type('采购数量', '300');
  await type('坯号', 'P-7');
  await secondThought();
  await tap('提交');
  await screen.findByText('总数量：300 米');
  const finish = screen.getByText('完成');
  // Both taps start before either is finished. The list of purchases expected below has one
  // element, so a second purchase would fail the test.
  await Promise.all([tap('完成'), tap('完成')]);
  expect(finish).toBeDefined();
  await waitFor(() => expect(currentRoute()?.name).toBe('RawClothReceptionPurchaseDetail'));
  expect(company.all('RawClothsReception')).toMatchObject([
    {
      shipperId: supplier.id,
      shipperType: 'Supplier',
      purchaseTypeId: purchaseType.id,
      variantCategory: 'raw',
    },
  ]);
  expect(company.all('RawClothsReceptionItem')).toMatchObject([
    { productVariantId: cloths[0]!.variant.id, price: 6.5, purchasedQuantity: 300, rawNum: 'P-7' },
  ]);
  // Once the purchase is made, its lines must not wait in the draft to be bought again.
  expect([reports.at(-1), purchaseDraft.now().lines]).toEqual(['success 创建产品采购单成功', []]);
});

test('what is bought in yards stays in yards when the cloth is corrected, and costs no more than was agreed', async () => {
  setup();
  await open({ variantCategory: 'raw' });
  await fromSupplier();
  await tap('下一步');
  await tap('坯布');
  await fireEvent.press(await screen.findByText(/^斜纹坯/));
  await screen.findByDisplayValue('6.5');
  // 6.5 is the price of a metre, so it must vanish when the unit becomes the yard.
  await tap('码');
  await waitFor(() => expect(screen.queryByDisplayValue('6.5')).toBeNull());
  await type('单价', '6');
  await type('采购数量', '300');
  await secondThought();
  // Another cloth is chosen after unit and price were entered. Both have to outlast that, though
  // this cloth has a known price per metre too.
  await tap('坯布');
  await fireEvent.press(await screen.findByText(/^平纹坯/));
  await secondThought();
  await tap('提交');
  await screen.findByText('总数量：300 码');
  expect(purchaseDraft.now().lines).toMatchObject([{ price: '6', unit: { value: 'yard' } }]);
});

// The first cloth is chosen beforehand on purpose: its price has to go when the new cloth takes
// its place.
test('a raw cloth that nobody has bought yet is made for the line that lacks it', async () => {
  setup();
  await open({ variantCategory: 'raw' });
  await fromSupplier();
  await tap('下一步');
  await tap('坯布');
  await fireEvent.press(await screen.findByText(/^斜纹坯/));
  await screen.findByDisplayValue('6.5');
  await tap('新建坯布');
  await type('坯布名称', '缎纹坯');
  await tap('坯布单位');
  await tap('米');
  await tap('完成');
  await secondThought();
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 创建成功']));
  await screen.findByText('缎纹坯');
  // What the other one costs says nothing of it.
  expect(screen.queryByDisplayValue('6.5')).toBeNull();
  await type('单价', '30');
  await type('采购数量', '50');
  await secondThought();
  await tap('提交');
  await screen.findByText('总数量：50 米');
  // The line is kept under the id of the new cloth's variant, with no trace of the cloth chosen
  // before.
  expect(purchaseDraft.now().lines.map(({ id }) => id)).toEqual([
    company.called('ProductVariant', '缎纹坯').id,
  ]);
});

// Two lines of 100 metres need 200 metres of the same cloth, and with the twentieth that is lost
// 210.
test('an order of finished cloth needs the raw cloth of all its lines, and what is lost of it', async () => {
  const { cloths } = setup();
  await open({ variantCategory: 'raw' });
  await fromSupplier();
  await tap('关联订单');
  await tap('XS-1');
  await tap('完成');
  await secondThought();
  await tap('下一步');
  await screen.findByText('总数量：210 米');
  await tap('完成');
  await waitFor(() => expect(hooks.count('createRawClothsReceptionPurchase')).toBe(1));
  // Both colours end in a single line, because they share the raw cloth, at the price known for
  // that cloth.
  expect(input().items).toMatchObject([
    { productVariantId: cloths[0]!.variant.id, purchasedQuantity: 210, price: 6.5 },
  ]);
});

test('goods of an order are bought at their cost, with its own fields; an unfinished purchase is replaced only when asked', async () => {
  const column = { name: 'season', label: '季节', type: 'text_field' };
  const { colours, order } = setup({ columns: [column] });
  // Equal in name to the column of the purchase type but a record of its own, with another id. The
  // value brought along must still find its field.
  const theirs = company.create('OptionalColumn', column);
  // An unfinished purchase from before, which makes the screen ask whether it may be replaced.
  purchaseDraft.saveLines({
    x: { id: 'x', productVariant: { value: 'x', label: '旧产品', data: { id: 'x' } } },
  });
  // What an order hands over when its goods are to be bought, including the value of an optional
  // column.
  const brought = {
    variantCategory: 'finished',
    orderId: order.id,
    receptionFromOrder: true,
    items: colours.map((variant) => ({
      productVariant: { ...variant, variantCode: variant.name, availableImages: [] },
      quantity: 100,
      unit: { value: 'meter', label: '米' },
    })),
    autoFillOptionalInputs: true,
    optionalInputs: [{ column: { ...theirs }, value: '秋冬' }],
  };
  await open(brought);
  await tap('替换');
  await fromSupplier();
  // The purchase belongs to its order already, so no other one can be linked.
  expect(screen.queryByText('关联订单')).toBeNull();
  await secondThought();
  await tap('下一步');
  await screen.findByDisplayValue('秋冬');
  await tap('提交');
  // Each of the two lines shows the cost of 12.5, not the sales price of 20.
  await waitFor(() => expect(screen.getAllByText('12.5')).toHaveLength(2));
  // Bought by someone else while this purchase is being filled in: 60 of the first colour's 100
  // metres, which leaves 40.
  const items = [{ productVariantId: colours[0]!.id, purchasedQuantity: 60, quantityUnit: 'meter' }];
  company.create('RawClothsReception', { orderId: order.id, status: 'purchased', items });
  await tap('完成');
  await screen.findByText(/待采购数量只有 40 米，本次 100 米$/);
  await tap('仍要提交');
  await waitFor(() => expect(hooks.count('createRawClothsReceptionPurchase')).toBe(1));
  // Going on regardless sends the full 100 metres of both colours, not the 40 that were left.
  expect(input()).toMatchObject({
    orderId: order.id,
    optionalValues: [{ name: 'season', value: '秋冬' }],
    items: colours.map(({ id }) => ({ productVariantId: id, purchasedQuantity: 100, price: 12.5 })),
  });
});

// The draft remembers what it was made for. Lines of an order must not slip into a purchase that
// was opened without one.
test('goods that were to be bought for an order become part of no other purchase unasked', async () => {
  const { colours, order } = setup();
  const items = colours.map((variant) => ({ productVariant: variant, quantity: 100 }));
  const forOrder = { variantCategory: 'finished', orderId: order.id, items };
  await open(forOrder);
  // Leaving earlier would leave an empty draft, and then there would be nothing to ask about.
  await waitFor(() => expect(purchaseDraft.now().lines).toHaveLength(2));
  await act(async () => goBack());
  await act(async () => navigate('CreateRawClothReceptionPurchase', { variantCategory: 'finished' }));
  await screen.findByText(/还没有提交（2 款产品），继续将被替换。$/);
  await tap('替换');
  await waitFor(() => expect(purchaseDraft.now().lines).toEqual([]));
  // The counterpart: this line belongs to no order, so the same kind of purchase takes it up again
  // without a question.
  purchaseDraft.saveLines({ x: { id: 'x', productVariant: { value: 'x', label: 'X', data: { id: 'x' } } } });
  await act(async () => goBack());
  await act(async () => navigate('CreateRawClothReceptionPurchase', { variantCategory: 'finished' }));
  await secondThought();
  // No question was asked, and the line is still there.
  expect([screen.queryByText('替换'), purchaseDraft.now().lines.length]).toEqual([null, 1]);
});

test('what lies in the cart is bought at its cost, and leaves the cart with that', async () => {
  const { colours } = setup();
  const { id, name } = colours[0]!;
  const quantityUnitLabel = { name: 'meter', zhHans: '米', enUs: 'm' };
  // Carries only the sales price; the 12.5 expected in the end is the cost of the variant.
  const chosen = { id, name, quantityUnitLabel, defaultPrice: { price: 20 } };
  const [entry] = Object.values(cartEntries([chosen as never], { isBought: true }));
  const yards = { value: 'yard', label: '码' };
  store.dispatch(shoppingCart.addPurchaseItems({ [id]: { ...entry!, quantity: '30' } }));
  // An entry in yards with a price of its own, which must be kept instead of the cost that is
  // known per metre.
  const other = {
    id: colours[1]!.id,
    name: 'C2',
    quantityUnit: yards,
    unit: yards,
    quantity: '5',
    price: '11',
  };
  store.dispatch(shoppingCart.addPurchaseItems({ [other.id]: other }));
  await openScreen('ShoppingCart', { defaultSelectedTab: 1 });
  await secondThought();
  await fireEvent.press(await screen.findByRole('button', { name: '采购' }));
  await screen.findByText('常规采购');
  await fromSupplier();
  await secondThought();
  await tap('下一步');
  await tap('完成');
  // The cart is emptied only by the purchase that succeeds, so this also waits for the request to
  // be through.
  await waitFor(() => expect(store.getState().shoppingCart.purchaseItems).toEqual({}));
  // The quantities, texts in the cart, are sent as numbers, each with the unit of its entry.
  expect(input().items).toMatchObject([
    { productVariantId: id, purchasedQuantity: 30, quantityUnit: 'meter', price: 12.5 },
    { productVariantId: other.id, purchasedQuantity: 5, quantityUnit: 'yard', price: 11 },
  ]);
});

test('goods are priced as this supplier sold them last, and what was free of charge stays so', async () => {
  const { supplier, colours, order } = setup();
  // Makes the last price of a purchase the one to propose for products of this category.
  const category = company.create('ProductCategory', { defaultOrderPrice: 'recent_order_price' });
  company.update('Product', colours[0]!.productId, { categoryId: category.id });
  const another = company.create('Supplier', { name: '另一家' });
  // The other supplier's purchase comes second and is cheaper, so the test fails if the latest
  // price of just anyone is taken.
  for (const [{ id }, price] of [
    [supplier, 11],
    [another, 9],
  ] as const) {
    company.create('RawClothsReception', {
      shipperType: 'Supplier',
      shipperId: id,
      items: [{ productVariantId: colours[0]!.id, purchasedQuantity: 1, price }],
    });
  }
  // The first line has no price and gets one looked up. The second has 0, which is a price and
  // must not be treated as a missing one.
  const items = colours.map((variant, index) => ({
    productVariant: { ...variant, variantCode: variant.name, availableImages: [] },
    quantity: 100,
    price: index ? 0 : undefined,
    unit: { value: 'meter', label: '米' },
  }));
  await open({ variantCategory: 'finished', orderId: order.id, items });
  await fromSupplier();
  await secondThought();
  await tap('下一步');
  await screen.findByText('11');
  await tap('完成');
  await waitFor(() => expect(hooks.count('createRawClothsReceptionPurchase')).toBe(1));
  // 11 is what this supplier took last; 0 stays 0.
  expect(input().items).toMatchObject([{ price: 11 }, { price: 0 }]);
});

test('the goods of an order stay, and further ones can be chosen', async () => {
  const { colours } = setup();
  const { id, name } = colours[0]!;
  const unit = { value: 'meter', label: '米' };
  const data = { id, productVariant: { value: id, label: name, data: { id, name } }, price: '9', unit };
  const params = { variantCategory: 'finished', isFixed: true, data: { ...data, purchasedQuantity: '300' } };
  // Opens the line screen directly, with the line's values as its parameters.
  await openScreen('CreateRawClothReceptionPurchase', { screen: 'product', params });
  await tap('码');
  // A yard is 0.9144 metres, so 300 metres are 328.08 yards. The price of 9 was for a metre and is
  // emptied, not converted.
  expect(screen.getByLabelText('采购数量')).toHaveDisplayValue('328.08');
  expect(screen.getByLabelText('单价')).toHaveDisplayValue('');
  await tap('米');
  // The given goods stay fixed, but after this step the product can be chosen freely.
  await tap('继续添加产品');
  await tap('请选择货号或品名');
  await screen.findByText(/^JC0001/);
});
