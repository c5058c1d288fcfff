/*
 * Drives the variant screens through the app's testing shell. Records are created in `company`, a
 * screen is opened by its name and tapped by visible texts, and then the tests check what is
 * shown, what `reports` collected and what input the mutations were sent. `setup` builds the
 * records that most tests start from.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, signInAs, tap, tapInVain } from '@/Shell/testing';
import { navigate } from '@/Store/navigation';
import shoppingCart from '@/Store/shoppingCart';
import store from '@/Store/store';

/**
 * Typed by the mock rather than the real module, so that `choose` can be called on it.
 */
const photos: typeof import('../../../../__mocks__/expo-image-picker') = require('expo-image-picker');

/**
 * A function, because a constant would keep the state of the moment in which it was read.
 */
const carts = () => store.getState().shoppingCart;
const inputOf = (operation: string) => hooks.asked(operation).input;

// The tests share one store. An entry left by one of them would turn the next adding into an
// "already in the cart" error.
beforeEach(() => {
  store.dispatch(shoppingCart.removeAllItems());
  store.dispatch(shoppingCart.removeAllOfferItems());
});

/** A product in two colours; its first variant stands on an order and on a shipment. */
function setup(more: object = {}) {
  const rawCloth = company.create('RawCloth', { name: '斜纹坯' });
  const price = { price: 16.8, lowestPrice: 15, cost: 9, purchasePrice: 6, priceUnit: 'rmb_meter' };
  const rmb = { ...price, currencyUnit: 'rmb', costUnit: 'meter', purchaseUnit: 'meter' };
  const product = company.create('Product', { name: 'JC01', title: '全棉斜纹', defaultPrice: rmb });
  // `more` is spread last and into both variants, so a test can add to their fields or override
  // them.
  const [red, blue] = ['C1', 'C2'].map((code) =>
    company.create('ProductVariant', {
      productId: product.id,
      colorId: company.create('Color', { code }).id,
      rawClothId: rawCloth.id,
      ...more,
    }),
  );
  const customerId = company.create('Customer', { name: '云裳' }).id;
  const statusId = company.create('OrderStatus', { name: '待确认' }).id;
  const order = company.create('Order', { orderNumber: 'XS-1', customerId, statusId });
  // One line serves both the order and the shipment: 100 metres of `red`. `blue` stays without
  // records.
  const line = { productVariantId: red!.id, quantity: 100, quantityUnit: 'meter', price: 17 };
  company.create('OrderItem', { orderId: order.id, ...line });
  const shipment = company.create('Shipment', { number: 'CK-1', customerId });
  company.create('ShipmentItem', { shipmentId: shipment.id, ...line });
  return { product, red: red!, blue: blue!, rawCloth };
}

const open = (id: string, more?: object) =>
  openScreen('ProductVariantDetail', { data: { productVariantId: id }, ...more });

/**
 * Reads the first child of each Text inside a tab, so that all labels can be compared in their
 * order. Without tabs the result is an empty list and not an error, which lets `waitFor` try
 * again.
 */
const tabs = () =>
  screen
    .queryAllByRole('tab')
    .flatMap((tab) => tab.queryAll(({ type }) => type === 'Text'))
    .map(({ children }) => children[0]);

describe('a variant', () => {
  test('shows where it was ordered and shipped, and goes into each cart once, with its product', async () => {
    const { red, product } = setup();
    await open(red.id);
    await waitFor(() => expect(tabs()).toEqual(['核价工艺', '下单记录 ( 1 )', '出仓记录 ( 1 )', '剪样记录']));
    expect(screen.getByText('100 米')).toBeOnTheScreen();
    await tap('下单记录 ( 1 )');
    await screen.findByText('订单号： XS-1');
    await screen.findByText('17 元 / 米');

    // The first tap on each button adds and the second must be refused, with a message that names
    // the cart in question.
    for (const cart of ['加入购物车', '加入询样单']) {
      await tap(cart);
      await tap(cart);
    }
    const added = 'success 产品添加成功';
    expect(reports).toEqual([added, 'error 产品已在购物车中', added, 'error 产品已在询样单中']);
    const entry = {
      product: { id: product.id, name: 'JC01' },
      price: 16.8,
      quantityUnit: { value: 'meter' },
    };
    expect(carts().items[red.id]).toMatchObject(entry);
    expect(carts().offerItems[red.id]).toMatchObject(entry);
  });

  // The origin decides which tab is open at first: costing without one, orders from the sales
  // dashboard, shipments from the warehouse dashboard. Each text looked for belongs to that tab.
  test.each([
    [undefined, '成本价：'],
    ['DashboardSale', '订单号： XS-1'],
    ['DashboardWarehouse', '出仓单： CK-1'],
  ])('opened from %s it begins with what that tells of', async (fromRoute, text) => {
    await open(setup().red.id, { fromRoute });
    await screen.findByText(text);
  });

  test.each([
    ['周雅琴', ['标准售价：', '最低售价：', '核价工艺', '客户名：', '单价：', '配货总价：']],
    ['马小军', []],
  ])('%s sees prices, costs and customers as the role permits', async (name, expected) => {
    await signInAs(name);
    // Both record tabs are opened before counting, so that a label that isn't found was withheld
    // and not merely never drawn. The filter keeps the order of the labels: full rights give all
    // six, the other role an empty list.
    await open(setup().red.id);
    await tap('下单记录 ( 1 )');
    await screen.findByText('订单号： XS-1');
    await tap('出仓记录 ( 1 )');
    await screen.findByText('出仓单： CK-1');
    const seen = () =>
      ['标准售价：', '最低售价：', '核价工艺', '客户名：', '单价：', '配货总价：'].filter(
        (text) => screen.queryAllByText(text).length,
      );
    await waitFor(() => expect(seen()).toEqual(expected));
  });

  test('its costing is told in the currency in which it was reckoned, its price in the cart is not', async () => {
    const { product } = setup();
    const usd = {
      price: 2,
      cost: 1.2,
      currencyUnit: 'usd',
      costUnit: 'meter',
      exchangeRate: 7,
      toCurrencyPrice: 14,
    };
    // Yuan come first and dollars second, and `procedureCurrencyUnit` points to the second. The
    // costing therefore tells 1.2 dollars and the converted 2 × 7 = 14 yuan, while the cart takes
    // 16.8 from the yuan price.
    const prices = [product.defaultPrice, usd];
    const { id } = company.create('ProductVariant', {
      productId: product.id,
      procedureCurrencyUnit: 'usd',
      prices,
    });
    await open(id);
    await screen.findByText('1.2 美元/米');
    expect(screen.getByText('14 元/米')).toBeOnTheScreen();
    await tap('加入购物车');
    expect(carts().items[id]).toMatchObject({ price: 16.8 });
  });

  test('gets a picture; those of its colour are not its own to remove', async () => {
    const { red } = setup();
    const imageIds = [company.create('Attachment', { url: '/files/cloth-plain-plain-ff0000-ffffff.png' }).id];
    // The picture is given to the colour, so the variant shows one without having its own. The
    // gallery opens, but must not offer 删除.
    company.update('Color', red.colorId, { imageIds });
    await open(red.id);
    await tap('查看图片，共 1 张');
    expect(screen.queryByLabelText('删除')).toBeNull();
    await tap('关闭');
    photos.choose('布样');
    await tap('添加图片');
    await tap('从照片图库中选择...');
    await waitFor(() => expect(reports).toEqual(['success 图片上传成功']));
    expect(inputOf('createAttachment')).toMatchObject({ attachableId: red.id, attribute: 'images' });

    // The count is one again, because the variant's own picture now stands in place of the
    // colour's. Removing it must leave the colour's picture where it is.
    await tap('查看图片，共 1 张');
    await tap('删除');
    await tap('确定');
    await waitFor(() => expect(reports.at(-1)).toBe('success 删除成功'));
    expect(company.list(company.find('ProductVariant', red.id)!, 'images')).toEqual([]);
    expect(company.list(company.find('Color', red.colorId)!, 'images')).toHaveLength(1);
  });

  test('records that could not be loaded before their tab was opened say so', async () => {
    // Set before the screen opens, so that the first loading of the shipment lines fails. The tab
    // then carries no count in its label, and the retry gets a regular answer.
    hooks.next({ message: '服务器忙' }, 'shipmentItems');
    await open(setup().red.id);
    await tap('出仓记录');
    await tap('重试');
    await screen.findByText('出仓单： CK-1');
  });
});

describe('the list', () => {
  test('collects for a cart with one search after the other', async () => {
    const { red } = setup();
    const { id: productId } = company.create('Product', { name: 'JC02', title: '府绸' });
    const found = company.create('ProductVariant', { productId });
    await openScreen('ProductVariantList');
    await screen.findByText('规格（ 3 ）');
    await tap('批量操作');
    // C1 is ticked before the search and 全选 ticks the only row found after it. Both must land in
    // the cart, so a tick has to outlive its row's leaving the list.
    await tap('C1');
    await tap('货号或品名：请输入关键词');
    await tap('JC02 - 府绸');
    await screen.findByText('规格（ 1 ）');
    await tap('全选');
    await tap('下单');
    expect(Object.keys(carts().items).sort()).toEqual([red.id, found.id].sort());
  });

  test('collects variants for a cart under their product, and merges two or more', async () => {
    const { red, blue, product } = setup();
    company.update('ProductVariant', blue.id, { defaultPrice: { price: 5, currencyUnit: 'usd' } });
    await openScreen('ProductVariantList');
    await screen.findByText('规格（ 2 ）');
    await tap('批量操作');
    // Nothing is ticked yet, so the button must not act. The single report expected further down
    // confirms it.
    await tapInVain('下单');
    await tap('全选');
    await tap('下单');
    expect(reports).toEqual(['success 产品添加成功']);
    expect(Object.keys(carts().items).sort()).toEqual([red.id, blue.id].sort());
    expect(carts().items[red.id]!.product).toEqual({ id: product.id, name: 'JC01' });
    // The cart is in the company's currency: a price in dollars would be taken for one in yuan.
    expect([red, blue].map(({ id }) => carts().items[id]!.price)).toEqual([16.8, '']);
    // Adding clears the ticks but stays in batch mode, so the next variant can be ticked at once.
    expect(screen.queryAllByRole('checkbox', { checked: true })).toEqual([]);

    // Stands for a quantity typed in the cart. Adding the same variant again must be refused and
    // must leave the 30 as it is.
    store.dispatch(shoppingCart.addItems({ [red.id]: { ...carts().items[red.id]!, quantity: '30' } }));
    await tap('C1');
    await tap('下单');
    expect([reports.at(-1), carts().items[red.id]!.quantity]).toEqual(['error 产品已在购物车中', '30']);

    // The refused adding cleared the ticks as well, so C1 is ticked anew. Alone it is turned down,
    // but it stays ticked, and C2 makes the two.
    await tap('C1');
    await tap('合并');
    expect(reports.at(-1)).toBe('error 请选择至少两个规格进行合并');
    await tap('C2');
    await tap('合并');
    await screen.findByText('选择规格');
    // The variant chosen here is the one that stays. The other is deleted, which brings the count
    // from 2 to 1.
    await tap('JC01 - C1');
    await tap('合并');
    await waitFor(() => expect(reports.at(-1)).toBe('success 合并成功'));
    await screen.findByText('规格（ 1 ）');
    // The cart itself says what has gone, with what was typed for it.
    expect(Object.keys(carts().items)).toHaveLength(2);
    // Navigating from outside of a tap changes React state, so it has to be wrapped in `act`.
    await act(async () => navigate('ShoppingCart', { defaultSelectedTab: 2 }));
    await tap('下单');
    await screen.findByText('JC01 C2 已被删除，不能再下单。');
  });

  test('of one colourway shows nothing else', async () => {
    const { product } = setup();
    const patternId = company.create('Pattern', {}).id;
    // Two colourways of the same pattern get one variant each. Opened for the first, the list must
    // show one row and not two.
    const ways = [1, 2].map(() => company.create('FactoryPattern', { patternId }).id);
    for (const factoryPatternId of ways)
      company.create('ProductVariant', { productId: product.id, factoryPatternId });
    await openScreen('SimpleVariants', { factoryPatternId: ways[0] });
    expect(await screen.findAllByText('货号：JC01')).toHaveLength(1);
  });
});

describe('what a variant is made of', () => {
  const openForm = (id: string) => openScreen('UpdateProductVariantForm', { data: { id } });

  test('is changed once, from what the server holds', async () => {
    // `draft` is set explicitly, because the form sends back the untouched fields too and the
    // expected input has to name their values.
    const { red, rawCloth } = setup({ draft: false });
    await openForm(red.id);
    await tap('产品规格');
    await tap('C2');
    // Only the first sending is answered with this error. The form must keep the choice of C2, so
    // that a second tap without any new input succeeds.
    hooks.next({ message: '规格已存在' }, 'updateProductVariant');
    await tap('提交更新');
    await waitFor(() => expect(reports).toEqual(['error 规格已存在']));
    await tap('提交更新');
    await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
    const colorId = company.all('Color').find(({ code }) => code === 'C2')!.id;
    const made = { rawClothId: rawCloth.id, draft: false, colorId, patternColorId: null };
    expect(inputOf('updateProductVariant')).toEqual({ id: red.id, ...made });
    // One request was refused and one went through; neither tap sent twice.
    expect(hooks.count('updateProductVariant')).toBe(2);
  });

  test('has no raw cloth where the company keeps none for variants', async () => {
    // The setting may already be among the records, so it is switched on in place or else created.
    const setting = company.all('Setting').find(({ code }) => code === 'sku_need_raw_cloth');
    if (setting) company.update('Setting', setting.id, { flag: true });
    else company.create('Setting', { code: 'sku_need_raw_cloth', flag: true });
    await openForm(setup().red.id);
    await screen.findByText('C1');
    await waitFor(() => expect(screen.queryByText('坯布')).toBeNull());
    await tap('提交更新');
    await waitFor(() => expect(reports).toEqual(['success 更新成功']));
    // The variant does have a raw cloth, and it was loaded with the rest. Once its field is
    // hidden, the value must not be sent along.
    expect(inputOf('updateProductVariant')).not.toHaveProperty('rawClothId');
  });
});
