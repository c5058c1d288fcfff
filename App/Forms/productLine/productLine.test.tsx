/*
 * Plays the form for a line of goods as its user would: the tests tap labels and type figures,
 * then look at the draft in the store, the texts on the screen and the reported messages. goods
 * creates a product with colours and stock, open shows the form, choose picks the colours, and
 * linesOf reads what was saved. edit takes a shorter way and opens a line that is already
 * complete. The store outlives a single test, so the drafts are emptied before each one.
 */
import { act, screen, userEvent, waitFor } from '@testing-library/react-native';
import { Button } from '@/Components/Button';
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
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import refundDirectlyFormDraft from '@/Store/Drafts/refundDirectlyFormDraft';
import shipmentFormDraft from '@/Store/Drafts/shipmentFormDraft';
import type { Screen } from '@/Store/nav';
import { goBack, navigate, paramsOf } from '@/Store/navigation';
import { pack, unpack } from '@/Store/packing';
import printSetting from '@/Store/printSetting';
import store from '@/Store/store';
import { ProductItemFormScreen } from './ProductItemFormScreen';
import type { LineValues, ProductLine, VariantOption } from './ProductLine';
import { productItemFields } from './productItemFields';

/**
 * The type is that of the mock, because its choose function, which decides the next picture, isn't
 * part of the real library.
 */
const photos: typeof import('../../../__mocks__/expo-image-picker') = require('expo-image-picker');

const Product = (screen: Screen) => <ProductItemFormScreen {...screen} goOn={() => navigate('result')} />;
/**
 * The result screen draws nothing. Its title 预览 is what the tests wait for to know that the form
 * has moved on.
 */
const steps = {
  product: { getComponent: () => Product, options: { headerShown: false } },
  result: { getComponent: () => () => null, options: { title: '预览' } },
};
const open = (params: object) => openScreen('product', params, steps);

const drafts = {
  Order: 'orderFormDraft',
  Shipment: 'shipmentFormDraft',
  Refund: 'refundDirectlyFormDraft',
} as const;
type Flow = keyof typeof drafts;
/**
 * The draft keeps its products in an object, so the lines come in the order of its keys. The tests
 * compare that order with the one in which the colours were chosen.
 */
const linesOf = (flow: Flow = 'Order') =>
  Object.values(store.getState()[drafts[flow]].products) as ProductLine[];

beforeEach(() => {
  store.dispatch(orderFormDraft.orderFormClearDraft());
  store.dispatch(shipmentFormDraft.shipmentFormClearDraft());
  store.dispatch(refundDirectlyFormDraft.refundDirectlyFormClearDraft());
  // Tapping a unit writes it to the print settings. Left there, it would be the starting unit of
  // the next test's line.
  store.dispatch(printSetting.printSettingSuccess({ selectedUnit: null }));
});

/** A product in the colours C1, C2…; so much of each lies in stock, on rolls of 40 metres. */
function goods(...metres: number[]) {
  // The prices are numbers here, while the lines are expected to hold strings such as '16.8'.
  const price = { price: 16.8, cost: 9, currencyUnit: 'rmb' };
  const product = company.create('Product', {
    name: 'JC0001',
    title: '全棉斜纹',
    width: 150,
    defaultPrice: price,
  });
  return colours(product.id, metres);
}

function colours(productId: string, metres: number[]) {
  // The codes start at C1 on each call, so the colours of two products differ by the product's
  // name and not by their code.
  return metres.map((length, index) => {
    const color = company.create('Color', { code: `C${index + 1}` });
    const variant = company.create('ProductVariant', {
      productId,
      colorId: color.id,
      skuCost: 9,
    });
    // Cuts the length into rolls: 120 gives three of 40, and 100 would give 40, 40 and 20. A
    // length of 0 leaves the colour without stock.
    for (let left = length; left > 0; left -= 40) {
      company.create('BatchCloth', {
        productVariantId: variant.id,
        stockStatus: 'in_stock',
        allocStatus: 'pickable',
        unifieldLabelValue: Math.min(left, 40),
        unifieldLabelUnit: 'meter',
      });
    }
    return variant.id;
  });
}

/**
 * The text of a colour in the list for someone who may see costs. The 9 is the skuCost from
 * colours; a cost of 12 in a colour's own prices doesn't change it.
 */
const label = (code: string) => `色号: ${code} ( JC0001 - 暂无坯布 ) - 成本价 9 元`;

/**
 * Needs the product made by goods. Once a product is chosen, colours are ticked one by one and 完成
 * takes them over; tapping a ticked colour again removes it.
 */
async function choose(...codes: string[]) {
  await tap('货号或品名');
  await tap('JC0001 - 全棉斜纹');
  await tap('完成');
  await tap('花色');
  for (const code of codes) await tap(label(code));
  await tap('完成');
}

test('two colours with a quantity each make two lines, also after a restart', async () => {
  const [red, blue] = goods(120, 80);
  await open({ formType: 'Order' });
  await choose('C1', 'C2');
  await tap('需求数量');
  // The detailed mode gives each colour an input of its own, labelled with its code.
  await tap('切换到详细模式');
  await type('C1', '100');
  await type('C2', '50');
  await tap('保存');
  await tap('米');
  await tap('提交');

  await screen.findByText('预览');
  // Packing and unpacking the lines stands for the restart: what comes back has to match what was
  // typed.
  const kept = (await unpack(pack(linesOf())!)) as ProductLine[];
  const told = kept.map(({ id, yard_count, unit, price }) => [id, yard_count, unit?.value, price]);
  expect(told).toEqual([
    [red, '100', 'meter', '16.8'],
    [blue, '50', 'meter', '16.8'],
  ]);
  expect(reports).toEqual([]);
});

test('each colour goes out at its own price', async () => {
  const [, blue] = goods(120, 80);
  // C2 gets a price of its own, while C1 falls back on the 16.8 of the product.
  company.update('ProductVariant', blue!, { prices: [{ currencyUnit: 'rmb', price: 25, cost: 12 }] });
  await open({ formType: 'Order' });
  await choose('C1', 'C2');
  await screen.findByText('16.8, 25 元 / 米');
  // In another unit nobody knows it.
  await tap('公斤');
  await waitFor(() => expect(screen.queryByText(/16\.8/)).toBeNull());
  await tap('米');
  // What is taken out takes its cost along.
  expect(screen.getByLabelText('预估成本价')).toHaveDisplayValue('9');
  await tap('花色');
  // C1 was ticked, so this tap takes it out. C2 is then the first colour, and the cost changes
  // from 9 to 12.
  await tap(label('C1'));
  await tap('完成');
  await screen.findByDisplayValue('12');
  await tap('花色');
  // Ticked again, C1 comes after C2. That is why the prices now read 25, 16.8, and the lines are
  // saved in that order.
  await tap(label('C1'));
  await tap('完成');
  await screen.findByText('25, 16.8 元 / 米');
  await tap('需求数量全发');
  await tap('提交');
  await screen.findByText('预览');
  expect(linesOf().map(({ price }) => price)).toEqual(['25', '16.8']);
});

test('typed prices outlive another choice of colours, and not another product', async () => {
  const green = goods(120, 80, 40)[2];
  const dear = { prices: [{ currencyUnit: 'rmb', price: 25, cost: 12 }] };
  company.update('ProductVariant', green!, dear);
  const other = company.create('Product', { name: 'JC0002', title: '府绸', defaultPrice: { price: 9 } });
  company.update('ProductVariant', colours(other.id, [40, 40])[1]!, dear);
  await open({ formType: 'Order' });
  await tap('货号或品名');
  await tap('JC0001 - 全棉斜纹');
  await tap('完成');
  await tap('价格');
  // The price is typed before there is a colour. It then holds for both C1 and C2, and equal
  // prices are shown as a single figure.
  await type('价格', '19');
  await tap('保存');
  await tap('花色');
  await tap(label('C1'));
  await tap(label('C2'));
  await tap('完成');
  await tap('19 元 / 米');
  await tap('切换到详细模式');
  await type('C2', '18.5');
  await tap('保存');
  await tap('花色');
  // C1 goes and C3 comes. C2 keeps the 18.5 that was typed for it, and C3 brings its own 25.
  await tap(label('C1'));
  await tap(label('C3'));
  await tap('完成');
  await screen.findByText('18.5, 25 元 / 米');

  await tap('花色');
  await tap(label('C3'));
  await tap('完成');
  await screen.findByText('18.5 元 / 米');
  await tap('价格');
  await type('价格', '20');
  await tap('保存');
  await tap('花色');
  // C2 goes and C1 comes. C1 has no price of its own, so the 20 that was typed for the line stays.
  await tap(label('C2'));
  await tap(label('C1'));
  await tap('完成');
  await screen.findByText('20 元 / 米');

  await tap('货号或品名');
  await tap('JC0002 - 府绸');
  await tap('完成');
  await tap('花色');
  // label names JC0001, so the product's name has to be replaced here.
  for (const code of ['C1', 'C2']) await tap(label(code).replace('JC0001', 'JC0002'));
  await tap('完成');
  // Just the second figure is checked: C2 of the new product has to show its own 25 instead of the
  // 20 typed for the other goods.
  await screen.findByText(/, 25 元 \/ 米$/);
});

test('a line whose colour is corrected afterwards keeps the price that was agreed on, and no other colour’s', async () => {
  const [, byWeight, green] = goods(120, 80, 40);
  company.update('ProductVariant', green!, { prices: [{ currencyUnit: 'rmb', price: 25, cost: 12 }] });
  company.update('ProductVariant', byWeight!, { quantityUnit: 'kg' });
  await open({ formType: 'Order' });
  await choose('C1');
  await tap('需求数量全发');
  await tap('提交');
  // Reads the line anew on each call, so the second correction starts from the price that the
  // first one saved. The chosen colour is shown without its cost, hence the shortened label. In an
  // edited line, tapping another colour replaces the old one at once, without 完成.
  const correct = async (from: string, to: string) => {
    await open({ formType: 'Order', data: linesOf()[0], goBackAfterSubmit: true });
    await tap(label(from).replace(/ - 成本价.*/, ''));
    await tap(label(to));
  };
  await correct('C1', 'C3');
  await tap('25 元 / 米');
  await type('价格', '20');
  // The first 保存 closes the price dialog, the second one saves the line.
  await tap('保存');
  await tap('保存');
  await waitFor(() => expect(linesOf()).toMatchObject([{ price: '20' }]));
  // C2 is sold by weight and has no price of its own. The line keeps its 20 and also its metres.
  await correct('C3', 'C2');
  await screen.findByText('20 元 / 米');
});

test('a line at the customer’s last price takes that of the colour to which it is corrected', async () => {
  const [red, blue] = goods(120, 80);
  const { id: categoryId } = company.create('ProductCategory', { defaultOrderPrice: 'recent_order_price' });
  // goods returns the ids of the colours alone, so the product is found through one of them.
  company.update('Product', company.find('ProductVariant', red!)!.productId, { categoryId });
  const { id: customerId } = company.create('Customer', { name: '云裳' });
  const { id: orderId } = company.create('Order', { customerId });
  // The customer's earlier order has 15 for C1 and 18 for C2, both per metre. Nobody typed the 15
  // in the new line, so it gives way to 18 when the colour is corrected.
  for (const [productVariantId, price] of [
    [red, 15],
    [blue, 18],
  ])
    company.create('OrderItem', { orderId, productVariantId, price, quantityUnit: 'meter' });
  await open({ formType: 'Order', customerId });
  await choose('C1');
  await tap('需求数量全发');
  await tap('提交');
  await open({ formType: 'Order', customerId, data: linesOf()[0], goBackAfterSubmit: true });
  await screen.findByText('15 元 / 米');
  await tap(label('C1').replace(/ - 成本价.*/, ''));
  await tap(label('C2'));
  await screen.findByText('18 元 / 米');
});

test('a further line starts fresh once the last one is written, and not before', async () => {
  goods(120, 80);
  await open({ formType: 'Order' });
  await choose('C1', 'C2');
  // Without a quantity the line is refused, and the form has to keep the chosen colours.
  await tap('继续添加产品');
  expect(reports).toEqual(['error 请填写需求数量']);
  expect(screen.getByText('色号: C1/色号: C2')).toBeOnTheScreen();

  await tap('需求数量全发');
  await tap('继续添加产品');
  await screen.findByText('当前已选择2个产品');
  expect(linesOf().map(({ yard_count }) => yard_count)).toEqual(['120', '80']);

  expect(screen.getByText('请选择花色')).toBeOnTheScreen();
  await tap('需求数量');
  // With the dialog open, more than one element may carry this label, so the last one is taken.
  expect(screen.getAllByLabelText('需求数量').at(-1)!.props.value).toBe('');
});

test('colours are offered of the product chosen last', async () => {
  goods(120);
  colours(company.create('Product', { name: 'JC0002', width: 150 }).id, [40, 40]);
  await open({ formType: 'Order' });
  await choose('C1');
  await tap('货号或品名');
  await tap('JC0002');
  await tap('完成');
  await screen.findByText('请选择花色');
  // The width comes from the product that was chosen last. The colours of the first product are
  // gone, both from the form and from the list.
  expect(screen.getByLabelText('门幅').props.value).toBe('150');
  await tap('花色');
  expect(await screen.findAllByText(/^色号: C\d \( JC0002 /)).toHaveLength(2);
  expect(screen.queryByText(label('C1'))).toBeNull();
});

test('a colour that was only ticked isn’t ordered with the next product', async () => {
  goods(120);
  const defaultPrice = { price: 20, currencyUnit: 'rmb' };
  const [next] = colours(company.create('Product', { name: 'JC0002', defaultPrice }).id, [40]);
  await open({ formType: 'Order' });
  const chooseProduct = async (name: string) => {
    await tap('货号或品名');
    await tap(name);
    await tap('完成');
    await tap('花色');
  };
  await chooseProduct('JC0001 - 全棉斜纹');
  await tap(label('C1'));
  // Closing the list instead of confirming with 完成 has to drop the tick. Otherwise C1 of the first
  // product would be saved beside the colour of the second.
  await tap('关闭');
  await chooseProduct('JC0002');
  await userEvent.press(await screen.findByText(/^色号: C1 \( JC0002 /));
  await tap('完成');
  await tap('需求数量全发');
  await tap('提交');
  await screen.findByText('预览');
  expect(linesOf().map(({ id }) => id)).toEqual([next]);
});

test('who comes back from the next step changes the line, and adds none', async () => {
  const [, blue] = goods(120, 80);
  await open({ formType: 'Order' });
  await choose('C1');
  await tap('需求数量全发');
  await tap('提交');
  await screen.findByText('预览');
  await act(async () => goBack());
  await tap('花色');
  await tap(label('C1'));
  await tap(label('C2'));
  await tap('完成');
  await secondThought();
  await tap('提交');
  await screen.findByText('预览');
  // The line has moved from C1 to C2 without leaving one behind. Its quantity stays at 120,
  // although just 80 metres of C2 are in stock.
  expect(linesOf()).toMatchObject([{ id: blue, yard_count: '120' }]);

  // What the preview has changed or removed is no longer what the form stands for.
  await act(async () =>
    store.dispatch(orderFormDraft.orderFormSaveProduct({ ...linesOf()[0]!, price: '9' })),
  );
  // The form has to follow the draft here: it shows the price of 9 that was set meanwhile, and
  // becomes empty once the line is removed.
  await act(async () => goBack());
  await screen.findByText('9 元 / 米');
  await act(async () => store.dispatch(orderFormDraft.orderFormRemoveProductItem(blue!)));
  await screen.findByText('请选择花色');
});

test('a colour that was added before is replaced only by who wants that', async () => {
  const [red] = goods(120);
  await open({ formType: 'Order' });
  await choose('C1');
  await tap('需求数量全发');
  await tap('继续添加产品');
  await screen.findByText('当前已选择1个产品');

  await choose('C1');
  await tap('需求数量');
  await type('需求数量', '30');
  await tap('保存');
  await secondThought();
  await tap('继续添加产品');
  // The question names the line that is already in the draft, with its 120 metres, and not the 30
  // just typed.
  await screen.findByText(/JC0001 - 全棉斜纹 色号: C1，120 米，单价 16.8$/);
  await tap('取消');
  expect(linesOf()).toMatchObject([{ id: red, yard_count: '120' }]);
  await tap('继续添加产品');
  await tap('替换');
  await waitFor(() => expect(linesOf()).toMatchObject([{ id: red, yard_count: '30' }]));

  // The fresh form that follows keeps nobody from going on.
  await screen.findByText('请选择花色');
  // The form is empty now, and submitting it would normally report missing fields. As a line has
  // been saved already, it goes on without a message.
  await tap('提交');
  await screen.findByText('预览');
  expect([linesOf().length, reports]).toEqual([1, []]);
});

// The counterpart of the next test: C2 is sold by weight, but the price of 20 was typed per metre,
// so the line stays in metres.
test('figures that were typed beside a unit keep it when the colour is corrected', async () => {
  const [, byWeight] = goods(120, 80);
  company.update('ProductVariant', byWeight!, { quantityUnit: 'kg' });
  await open({ formType: 'Order' });
  await choose('C1');
  await tap('价格');
  await type('价格', '20');
  await tap('保存');
  await tap('花色');
  await tap(label('C1'));
  await tap(label('C2'));
  await tap('完成');
  await screen.findByText('20 元 / 米');
});

test('a price goes with its unit', async () => {
  // Stands for the unit that was chosen in the line before.
  store.dispatch(printSetting.printSettingSuccess({ selectedUnit: { value: 'meter', label: '米' } }));
  const [red, blue] = goods(120, 80);
  company.update('ProductVariant', red!, { quantityUnit: 'kg' });
  await open({ formType: 'Order' });
  // No product is chosen first in this test, so a tap on a colour takes it at once and there is no
  // 完成.
  const chooseColour = async (code: string) => {
    await tap('花色');
    await tap(label(code));
  };
  // The unit of the last line gives way to that of the cloth.
  await chooseColour('C1');
  await screen.findByText('16.8 元 / 公斤');
  await chooseColour('C2');
  await screen.findByText('16.8 元 / 米');
  await type('预估成本价', '12.3');
  // The 16.8 is known per metre and disappears with yards. The cost was typed by hand and has to
  // stay.
  await tap('码');
  await waitFor(() => expect(screen.queryByText(/^16.8 /)).toBeNull());
  expect(screen.getByLabelText('预估成本价')).toHaveDisplayValue('12.3');
  await tap('米');
  await screen.findByText('16.8 元 / 米');
  // One that was chosen stays, and a price for another has to be named.
  await chooseColour('C1');
  await tap('需求数量');
  await type('需求数量', '30');
  await tap('保存');
  expect(screen.getByText('30 米')).toBeOnTheScreen();
  // C1 is sold by weight, but the chosen metres stay, and for those it has no known price. The
  // line is refused and the draft remains empty.
  await tap('提交');
  expect([reports, linesOf()]).toEqual([['error 价格应为正数！'], []]);
  // C2 is sold by the metre, so its 16.8 fits the unit and the line can be saved.
  await chooseColour('C2');
  await tap('提交');
  await waitFor(() => expect(linesOf()).toMatchObject([{ id: blue, price: '16.8' }]));
});

const common = ['需求数量', '匹数', '价格'];
const terms = ['税点', '溢短装'];
const ofOrder = ['预估成本价', '门幅', '门幅单位', '克重', '克重单位', '不干胶样式'];

test.each<[Flow, variantCategory: string, fields: string[]]>([
  ['Order', 'finished', ['货号或品名', '花色', ...common, ...terms, '客户款号', ...ofOrder]],
  ['Order', 'raw', ['坯布', ...common, ...terms, ...ofOrder]],
  ['Shipment', 'finished', ['货号或品名', '花色', ...common, ...terms, '客户款号']],
  ['Shipment', 'raw', ['坯布', ...common, ...terms]],
  ['Refund', 'finished', ['货号或品名', '花色', ...common]],
])('%s asks of %s goods no more than it needs', async (formType, variantCategory, fields) => {
  await open({ formType, variantCategory });
  await ready('提交');
  // The labels come from the form's definition and are then reduced to those on the screen, so the
  // expected lists follow the order of the definition. 单位 is left out because a heading has the
  // same text.
  const labels = productItemFields.fields.map((field) => field.label!);
  expect(labels.filter((text) => text !== '单位' && screen.queryByText(text))).toEqual(fields);
});

/**
 * An option for a colour that doesn't exist in the company, enough for tests that don't depend on
 * prices or stock.
 */
const pattern = (id: string): VariantOption => ({ value: id, label: id, data: { id, variantCode: id } });
const two = [pattern('red'), pattern('blue')];
const allowance = (value: string) => ({ value, mark: { label: '±', value: 'all' } }) as const;

/** Opens a complete line, changed by what its user has typed. */
async function edit(flow: Flow, typed: LineValues = {}) {
  // The typed values are spread last, so an explicit undefined removes a default, as { price:
  // undefined } does.
  const data = {
    id: 'red',
    whether_return: false,
    product: { value: 'p', label: 'JC0001' },
    specification: pattern('red'),
    yard_count: '7',
    price: '16.8',
    unit: { value: 'meter', label: '米' },
    ...typed,
  };
  await open({ formType: flow, goBackAfterSubmit: true, data });
}

// An order needs its quantity, and rolls alone won't do, while a shipment takes either. A figure
// that is missing for one of two colours is shown as a dash. The limit on the amount is tested
// with figures that are each allowed: 2 × 50000001 is 100000002, just above 1亿.
test.each<[Flow, message: string, typed: LineValues, stands?: string]>([
  ['Order', '请选择货号或品名', { product: undefined }],
  ['Order', '请选择花色', { specification: undefined }],
  ['Order', '请填写需求数量', { yard_count: '', batch_count: '9' }, '16.8 元 / 米'],
  ['Order', '请填写需求数量', { specification: two, yard_count: { red: '7' } }, '7, — 米'],
  ['Order', '价格应为正数！', { price: '' }],
  ['Order', '价格应为正数！', { price: '0' }, '0 元 / 米'],
  ['Order', '税点不允许超过 100%', { tax_rate: '101' }],
  ['Order', '溢短装不允许超过 100%', { moreOrLessWithMark: allowance('101') }, '±101%'],
  ['Order', '需求数量不能大于1亿', { yard_count: '100000001' }, '100000001 米'],
  ['Order', '价格不能超过1亿元！', { price: '100000001', yard_count: '1' }, '100000001 元 / 米'],
  ['Order', '价格不能超过1亿元！', { specification: two, price: { red: '1', blue: '100000001' } }],
  ['Order', '金额不能超过1亿元！', { price: '2', yard_count: '50000001' }, '50000001 米'],
  ['Shipment', '请填写需求数量或者匹数', { yard_count: '' }, '16.8 元 / 米'],
  ['Shipment', '价格必填', { price: undefined }],
  ['Shipment', '价格必填', { specification: two, price: { red: '1' } }, '1, — 元 / 米'],
  ['Refund', '请填写价格！', { price: '' }],
  ['Refund', '价格应为正数！', { price: '0' }, '0 元 / 米'],
  ['Refund', '价格应为正数！', { specification: two, price: { red: '1', blue: '0' } }, '1, 0 元 / 米'],
])('%s: %s', async (flow, message, typed, stands = '7 米') => {
  await edit(flow, typed);
  const before = store.getState()[drafts[flow]];
  await tap('保存');
  expect(reports).toEqual([`error ${message}`]);
  // toBe compares the object itself, so even a change that leaves an equal draft behind would be
  // noticed.
  expect(store.getState()[drafts[flow]]).toBe(before);
  expect(screen.getByText(stands)).toBeOnTheScreen();
});

test('a line needs its price as long as nobody knows who may see it', async () => {
  // The request for the permissions keeps failing, so it remains unknown whether the price is
  // hidden. The price has to be required in that case.
  hooks.next({ message: '服务器繁忙', times: Infinity }, 'permission');
  await edit('Order', { price: '' });
  await tap('保存');
  expect(reports).toEqual(['error 价格应为正数！']);
});

// Limits are compared without the fraction: 100000000.5 passes for a quantity and 100.9 for the
// tax. A shipment takes a price that was emptied to '', although undefined is refused in the table
// above. One quantity for two colours goes to both lines.
test.each<[Flow, what: string, typed: LineValues, lines: [quantity?: string, price?: string][]]>([
  ['Order', 'a fraction above the limit', { yard_count: '100000000.5', price: '1' }, [['100000000.5', '1']]],
  ['Order', 'tax below 0', { tax_rate: '-5' }, [['7', '16.8']]],
  ['Order', 'tax just above 100', { tax_rate: '100.9' }, [['7', '16.8']]],
  ['Shipment', 'rolls and an emptied price', { yard_count: '', batch_count: '2', price: '' }, [['', '']]],
  [
    'Refund',
    'a price for each',
    { specification: two, price: { red: '1', blue: '2' } },
    [
      ['7', '1'],
      ['7', '2'],
    ],
  ],
])('%s takes %s', async (flow, _, typed, lines) => {
  await edit(flow, typed);
  await tap('保存');
  await waitFor(() =>
    expect(linesOf(flow).map(({ yard_count, price }) => [yard_count, price])).toEqual(lines),
  );
});

test('a dialog opens with what the line holds, and saving it untouched changes nothing', async () => {
  const [, blue] = goods(120, 80);
  // Puts the line into the draft under its old id, so that the test can see it disappear when the
  // line moves to C2.
  store.dispatch(orderFormDraft.orderFormSaveProduct({ id: 'red' }));
  await edit('Order', { moreOrLessWithMark: allowance('3') });
  for (const dialog of ['需求数量', '价格', '溢短装']) {
    await tap(dialog);
    await tap('保存');
  }
  // The line moves to another colour, and leaves nothing behind under the old one.
  await tap('花色');
  await tap(label('C2'));
  await tap('保存');
  await waitFor(() => expect(linesOf().map(({ id }) => id)).toEqual([blue]));
  expect(linesOf()).toMatchObject([{ yard_count: '7', moreOrLessWithMark: { value: '3' } }]);
});

test("the company's own texts are kept with the line, and shown when it is edited", async () => {
  goods(120);
  const orderType = company.create('OrderType', { name: '大货' });
  // Ties the extra field to the order type that the form is opened with.
  const own = { attachableType: 'OrderType', attachableId: orderType.id };
  const { id } = company.create('CustomAttr', { ...own, name: '客户色号' });
  const params = { formType: 'Order', orderType: { value: orderType.id, label: '大货' } };
  await open(params);
  await choose('C1');
  await tap('需求数量全发');
  await type('税点', '6%');
  await type('客户色号', 'PANTONE 19-4024');
  await tap('提交');
  await screen.findByText('预览');
  // The text is kept under the id of its attribute. The tax was typed as 6% and is kept without
  // the sign.
  expect(linesOf()).toMatchObject([{ [id]: 'PANTONE 19-4024', tax_rate: '6' }]);

  await act(async () => navigate('product', { ...params, goBackAfterSubmit: true, data: linesOf()[0] }));
  expect((await screen.findByLabelText('客户色号')).props.value).toBe('PANTONE 19-4024');
  await tap('保存');
  // The form has to close before the draft is read, or the lines might still be those from before
  // saving.
  await waitFor(() => expect(screen.queryByText('编辑产品')).toBeNull());
  expect(linesOf()).toMatchObject([{ [id]: 'PANTONE 19-4024', yard_count: '120' }]);
});

test('all that is left is counted in the unit of the line, and a weight has no length', async () => {
  const [red] = goods(120);
  // The cloth is sold by weight, yet its rolls were measured.
  company.update('ProductVariant', red!, { quantityUnit: 'kg' });
  await open({ formType: 'Order' });
  await choose('C1');
  await tap('码');
  await tap('需求数量全发');
  // 120 metres divided by 0.9144 are 131.23 yards, rounded to two places. getByText also demands
  // that this text appears just once, while 120 米 has to appear twice after the change to metres.
  expect(screen.getByText('131.23 码')).toBeOnTheScreen();
  await tap('米');
  expect(screen.getAllByText('120 米')).toHaveLength(2);
  await tap('公斤');
  // The rolls were measured and not weighed, so there is nothing to fill in by weight. The button
  // goes, and so does the quantity, as the refused line shows.
  expect(screen.queryByLabelText('需求数量全发')).toBeNull();
  await tap('提交');
  expect(reports).toEqual(['error 请填写需求数量']);
});

test('who may not see the cost hands it on unseen', async () => {
  goods(120);
  await signInAs('李晓梅');
  await openScreen('CreateOrder', { screen: 'product', params: { formType: 'Order' } });
  await tap('花色');
  // The colour is listed without its cost. Even so the line has to carry a preCost of 9, which
  // neither the form nor the next screen shows.
  await tap('色号: C1 ( JC0001 - 暂无坯布 )');
  await tap('需求数量全发');
  await tap('提交');
  await waitFor(() => expect(linesOf()).toMatchObject([{ preCost: '9', yard_count: '120' }]));
  expect(screen.queryByLabelText('预估成本价')).toBeNull();
  await screen.findByText('产品信息');
  expect(screen.queryByText(/预估成本价/)).toBeNull();
});

test('one key redraws one field', async () => {
  // The spies have to be in place before the form is drawn. They sit on the shared field objects,
  // so they are removed at the end.
  const draws = productItemFields.fields.map((field) => jest.spyOn(field, 'render'));
  await open({ formType: 'Order' });
  await ready('提交');
  // Forgets the draws from opening the form, so that just those caused by the one key are counted.
  for (const draw of draws) draw.mockClear();
  await type('客户款号', 'K');
  expect(draws.flatMap((draw, at) => draw.mock.calls.map(() => productItemFields.fields[at]!.name))).toEqual([
    'aliasName',
  ]);
  jest.restoreAllMocks();
});

test('a line for a shipment or a cart goes to whoever asked for it', async () => {
  const [red, blue] = goods(120, 80);
  const entries: object[] = [];
  // Collects what the form hands over: one call for each colour, with the entry under the colour's
  // id. The amount is called quantity there, not yard_count.
  const callback = (entry: object) => entries.push(entry);
  await openScreen('CreateProduct', { formType: 'Shipment', callback });
  await choose('C1', 'C2');
  await tap('提交');
  expect(reports).toEqual(['error 请填写需求数量或者匹数']);
  await tap('需求数量全发');
  await tap('提交');
  const common = { price: '16.8', width: '150', variantCategory: 'finished', product: { name: 'JC0001' } };
  await waitFor(() =>
    expect(entries).toMatchObject([
      { [red!]: { ...common, quantity: '120', variantCode: 'C1' } },
      { [blue!]: { ...common, quantity: '80', variantCode: 'C2' } },
    ]),
  );
  expect(screen.queryByText('添加产品')).toBeNull();
});

test('a chosen colour gets a picture, by which it is found again', async () => {
  const [red] = goods(120, 80);
  await open({ formType: 'Order' });
  await tap('花色');
  await tap(label('C1'));
  // The same picture is chosen again for the search below, which is how the search can find C1.
  photos.choose('布样');
  await tap('添加图片');
  await tap('从照片图库中选择...');
  // The search needs the picture to be stored with the colour, so the test waits for it first.
  await waitFor(() => expect(company.list(company.find('ProductVariant', red)!, 'images')).toHaveLength(1));

  await tap('花色');
  await screen.findByText(label('C2'));
  photos.choose('布样');
  await tap('以图搜图');
  await tap('从照片图库中选择...');
  await waitFor(() => expect(screen.queryByText(label('C2'))).toBeNull());
  await waitFor(() => expect(screen.getAllByText(label('C1'))).toHaveLength(2));

  await tap('取消');
  // Opening the list again has to show C2 as well: the search by picture ends when the list is
  // closed.
  await tap('花色');
  await screen.findByText(label('C2'));
});

test('a product created from the form is taken over with its unit and price, and what was typed stays', async () => {
  const [red] = goods(120);
  const quantityUnitLabel = { name: 'meter', zh_CN: '米' };
  const prices = [{ currencyUnit: 'rmb', price: 45, cost: null }];
  const { data, ...option } = pattern(red!);
  // Adds a unit and a price to the option, as the form takes both over from a new colour. The cost
  // is null, that is, unknown.
  const specification = [{ ...option, data: { ...data, quantityUnitLabel, prices } }];
  const measures = { width: 150, gramWeight: null };
  const created = { product: { value: 'new', label: 'JC0002', data: measures }, specification };
  const CreateNewProduct = ({ navigation, route }: Screen) => (
    <Button
      title="完成创建"
      onPress={() => {
        // Hands the new product to the form through the callback in the route, then returns to it,
        // as the screen for creating products is expected to do.
        paramsOf<'CreateNewProduct'>(route).createNewProduct!(created);
        navigation.goBack();
      }}
    />
  );
  const more = { ...steps, CreateNewProduct: { getComponent: () => CreateNewProduct } };
  // Another cloth stands there already.
  const other = {
    id: 'blue',
    specification: pattern('blue'),
    price: '27',
    unit: { value: 'kg', label: '公斤' },
    width: '180',
    gramWeight: '95',
  };
  await openScreen('product', { formType: 'Order', data: other }, more);
  await type('客户款号', 'K-7');
  await ready('提交');
  await tap('创建产品');
  await tap('完成创建');
  await screen.findByText('JC0002');
  expect(screen.getByText(red!)).toBeOnTheScreen();
  expect(screen.getByLabelText('客户款号').props.value).toBe('K-7');
  await screen.findByText('45 元 / 米');
  // The measures of the other cloth are replaced: 180 by 150, and 95 by an empty field, since the
  // new product has no gramWeight. Keeping the 95 would describe the wrong cloth.
  expect(['门幅', '克重'].map((label) => screen.getByLabelText(label).props.value)).toEqual(['150', '']);
});

test('nobody has to fill in a price that is hidden from them', async () => {
  await signInAs('林海燕');
  await edit('Order', { price: undefined });
  // Until the permissions are known the price is still required, so an early press may be refused.
  // waitFor repeats the press until the line is saved, and the condition skips it once the form
  // has closed.
  await waitFor(async () => {
    // The first press may come before it is known what is hidden.
    if (screen.queryByText('保存')) await tap('保存');
    expect(linesOf()).toMatchObject([{ id: 'red', yard_count: '7' }]);
  });
});
