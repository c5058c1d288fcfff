/*
 * Drives the wizard for new receptions from its first step to the request, through the labels that
 * users tap. `setup` creates records in `company`, `open` starts the wizard, and the assertions
 * look at four things: the screen, the draft in the store, the messages in `reports` and the
 * inputs logged for createReception. The store is shared by the tests, so it is reset before each
 * one. Most cases go back and forth between the steps, since what has to be kept or dropped on the
 * way is the hard part.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, pressTwice, reports, secondThought, tap, type } from '@/Shell/testing';
import receptionFormDraft from '@/Store/Drafts/receptionFormDraft';
import { currentRoute, goBack, navigate } from '@/Store/navigation';
import printSetting from '@/Store/printSetting';
import store from '@/Store/store';
import { receptionDraft } from './receptionValue';

const draft = () => store.getState().receptionFormDraft;
/**
 * Reads the lines through the same object as the step that adds them, so the order checked is the
 * one the wizard works with.
 */
const linesInOrder = () => receptionDraft.now().lines;
/**
 * One entry for each request that went out, so its length tells how often the reception was sent.
 */
const inputs = () =>
  hooks.log
    .filter(({ operation }) => operation === 'createReception')
    .map(({ variables }) => variables.input);

/** A warehouse, and two colours of a cloth as whoever opens the wizard hands them in. */
function setup(variantCategory = 'finished') {
  const warehouse = company.create('Warehouse', { name: '成品仓' });
  const product = company.create('Product', { name: 'JC0001', variantCategory });
  const variants = ['C1', 'C2'].map((name) =>
    company.create('ProductVariant', {
      name,
      variantCode: name,
      variantCategory,
      productId: product.id,
      quantityUnit: 'meter',
    }),
  );
  // The goods are keyed by the id of their variant, and each brings 10 metres along.
  const data = Object.fromEntries(
    variants.map(({ id, variantCode }) => [
      id,
      {
        id,
        variantCode,
        name: variantCode,
        product,
        quantity: 10,
        quantityUnitLabel: { name: 'meter', zh_CN: '米' },
      },
    ]),
  );
  // With `skipAddProduct` and goods at hand, the tests get from the first step straight to the
  // preview.
  return { warehouse, product, variants, brought: { skipAddProduct: true, data } };
}

const open = async (params?: object) => {
  await openScreen('CreateIncomingStorage', params);
  // The name of the warehouse from `setup` is the sign that the form has its data, so `setup` has
  // to run before.
  await screen.findByText('成品仓');
};

beforeEach(() => {
  // The draft outlives a screen by design, so without this a test would find the lines of the one
  // before it. The shipper remembered in the print settings is emptied for the same reason.
  store.dispatch(receptionFormDraft.receptionFormClearDraft());
  store.dispatch(printSetting.printSettingSuccess({ receptionShipperType: null, labelStyleIds: null }));
});

test('goods that are handed in become one reception, however often it is sent', async () => {
  const { warehouse, variants, brought } = setup();
  // Who has delivered the last time has nothing to do with a purchase.
  const receptionShipperType = { value: 'Factory', label: '工厂' };
  store.dispatch(printSetting.printSettingSuccess({ receptionShipperType }));
  await open({ ...brought });
  await tap('下一步');
  // The category has no default: the first attempt is refused and the wizard stays where it is.
  expect(reports).toEqual(['error 请选择产品类别']);
  await tap('成品');
  await tap('下一步');
  await screen.findByText('数量总计：10 米, 10 米');
  // The second press comes on top of the first, and must not lead to a second reception.
  await pressTwice('完成');
  await waitFor(() => expect(currentRoute()?.name).toBe('IncomingStorageDetail'));

  const [reception, ...others] = company.all('Reception');
  expect(others).toEqual([]);
  // No step above chose a warehouse or touched `qc`, so both were filled in without the user.
  expect(reception).toMatchObject({ warehouseId: warehouse.id, status: 'arrived', qc: true });
  // Matching an array compares its length too, so this also proves that a single request was sent.
  expect(inputs()).toMatchObject([
    {
      variantCategory: 'finished',
      currencyUnit: 'rmb',
      exchangeRate: 1,
      items: variants.map(({ id }) => ({
        productVariantId: id,
        quantity: 10,
        quantityUnit: 'meter',
        batchCount: null,
        conversionCoefficient: null,
      })),
    },
  ]);
  // The vat mode was not switched on, so the field has to be absent, not just empty.
  expect(inputs()[0].items[0]).not.toHaveProperty('dyeVatNumber');
  // Success empties the draft, or the next reception would start with these goods.
  expect([draft().products, draft().receptionValue]).toEqual([{}, null]);
  expect(reports.at(-1)).toBe('success 创建入仓单成功');
  // Going back skips the wizard, as the detail screen has taken its place.
  goBack();
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});

test('colours that are created for a line bring their unit along, where they share one', async () => {
  const { product, variants } = setup();
  await open();
  await tap('成品');
  await tap('下一步');
  await tap('创建产品');
  await waitFor(() => expect(currentRoute()?.name).toBe('CreateNewProduct'));
  // The callback is taken from the params of the route, and the test plays the screen that would
  // call it with what was created.
  const { createNewProduct } = currentRoute()!.params as { createNewProduct: (made: object) => void };
  const made = (units: string[]) => ({
    product: { value: product.id, label: product.name },
    specification: variants.map(({ id, variantCode }, index) => ({
      value: id,
      label: variantCode,
      data: { id, variantCode, product, quantityUnitLabel: { name: units[index], zh_CN: units[index] } },
    })),
  });
  // Both colours come in metres, so 米 gets checked. Below, one comes in metres and one in kg;
  // there is no unit to share, and none may be left over from before.
  await act(async () => createNewProduct(made(['meter', 'meter'])));
  await act(async () => goBack());
  expect(await screen.findByRole('radio', { name: '米' })).toBeChecked();
  await act(async () => createNewProduct(made(['meter', 'kg'])));
  expect(screen.getByRole('radio', { name: '米' })).not.toBeChecked();
});

test('the next line chooses among all goods again', async () => {
  const { brought } = setup();
  const product = company.create('Product', { name: 'JC0002', variantCategory: 'finished' });
  const other = { name: 'JC0002', variantCode: 'C9', variantCategory: 'finished', quantityUnit: 'meter' };
  company.create('ProductVariant', { ...other, productId: product.id });
  await open(brought);
  await tap('成品');
  await tap('下一步');
  await tap('继续添加产品');
  await tap('货号或品名');
  // The text is found more than once, and the last match is the one to press.
  await fireEvent.press((await screen.findAllByText(/^JC0001/)).at(-1)!);
  await tap('完成');
  await tap('花色');
  await fireEvent.press(await screen.findByText(/C1 \(/));
  await tap('完成');
  await secondThought();
  // C1 is among the goods handed in and has no vat, so it has the id of a line in the draft. That
  // is why saving it asks, and 替换 agrees.
  await tap('继续添加产品');
  await tap('替换');
  await screen.findByText('请选择货号或品名');
  await tap('花色');
  // C9 belongs to the other product, so it shows up only if the choice of JC0001 no longer narrows
  // the colours.
  await screen.findByText(/C9 \(/);
});

test('a line that is changed to another vat takes its own place, and the category of the moment is sent', async () => {
  const { variants, brought } = setup();
  await open(brought);
  await tap('成品');
  await tap('缸号模式');
  await tap('下一步');
  // Both lines bear the name JC0001, and this opens the second of them.
  await tap('编辑JC0001');
  await type('缸号', 'G77');
  await type('匹数', '3');
  await tap('保存');
  await screen.findByText('入仓单预览');
  const [first, second] = variants.map(({ id }) => id);
  // `tap` takes the last of two equal names.
  expect(linesInOrder().map(({ id }) => id)).toEqual([first, `${second} - G77`]);

  await screen.findByText('缸号：G77');
  await secondThought();
  // Switching the vat mode off hides the number but leaves it in the line. Once the category is
  // raw cloth, the same G77 shows again under the label 坯号.
  await tap('修改基础信息');
  await tap('缸号模式');
  await tap('保存');
  // Nothing is told that isn't sent.
  await waitFor(() => expect(screen.queryByText('缸号：G77')).toBeNull());
  await secondThought();
  await tap('修改基础信息');
  await tap('坯布');
  await tap('保存');
  // The lines were added as finished goods, so the change of category asks about them, and this
  // keeps them.
  await tap('保留产品');
  await screen.findByText('坯号：G77');
  expect(linesInOrder().map(({ id }) => id)).toEqual([first, `${second} - G77`]);
  await tap('完成');
  await waitFor(() => expect(inputs()).toHaveLength(1));
  // The number of a raw cloth is sent, too.
  expect(inputs()[0]).toMatchObject({
    variantCategory: 'raw',
    items: [{}, { dyeVatNumber: 'G77', batchCount: 3 }],
  });
});

// Clearing from an edit must leave neither the preview nor the old steps behind: the first step
// stands there anew, and one step back leaves the wizard.
test('a draft that is emptied from the preview begins anew', async () => {
  await open(setup().brought);
  await tap('成品');
  await tap('下一步');
  await tap('修改基础信息');
  await tap('清空草稿');
  await tap('确定');
  await screen.findByText('下一步');
  await waitFor(() => expect(screen.queryByText('入仓单预览')).toBeNull());
  expect(draft()).toMatchObject({ receptionValue: null, products: {} });
  goBack();
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});

test('what was left comes back, but what it was to bring back is named anew', async () => {
  setup();
  const refund = company.create('Refund', { number: 'TH001' });
  await open();
  await tap('成品');
  await type('备注', '放三楼');
  await tap('入仓单类别');
  await tap('返修入仓');
  await tap('完成');
  await tap('关联退货记录');
  await tap(refund.number);
  await tap('完成');
  // While a return is linked, the form doesn't show the time of arrival.
  expect(screen.queryByText('入仓时间')).toBeNull();
  // Nothing was submitted up to here, so what comes back below was saved while it was being filled
  // in.
  goBack();
  await open();
  expect(screen.getByDisplayValue('放三楼')).toBeOnTheScreen();
  expect(screen.getByText('返修入仓')).toBeOnTheScreen();
  // The link to the return is dropped on opening, and with it gone the time of arrival shows
  // again.
  expect(screen.queryByText(refund.number)).toBeNull();
  expect(screen.getByText('入仓时间')).toBeOnTheScreen();
});

test('a purchase takes the place of an unfinished reception only when the user says so', async () => {
  const { variants, brought } = setup();
  const purchase = {
    purchaseId: '7',
    shipperType: { value: 'Supplier', label: '供应商' },
    shipperId: '8',
    shipperName: '华孚色纺',
  };
  await open(brought);
  await tap('成品');
  goBack();
  // Navigates directly, as the wizard is being opened from the root with a draft already lying
  // there.
  const openPurchase = () => act(async () => navigate('CreateIncomingStorage', purchase));
  await openPurchase();
  // The message counts the lines at stake, which are the two colours handed in before.
  await screen.findByText('入仓单还没有提交（2 款产品），继续将被替换。');
  await tap('取消');
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  // Refusing closes the wizard and leaves the unfinished lines untouched.
  expect(linesInOrder()).toHaveLength(variants.length);

  await openPurchase();
  await tap('替换');
  // The purchase brings no lines of its own, so after replacing there are none.
  await waitFor(() => expect(linesInOrder()).toEqual([]));
});

test('fields that no longer show are not sent, and an order brings its currency and notes', async () => {
  const { brought } = setup();
  const attention = company.create('Tag', { name: '轻放', tagType: 'warehouse_attention' });
  const order = {
    orderTypeId: company.create('OrderType', { name: '大货' }).id,
    currencyUnit: 'usd',
    colorTag: 'red',
    warehouseAttentionIds: [attention.id],
  };
  const first = company.create('Order', { ...order, orderNumber: 'DD001' });
  // The plan hangs on the first order alone, which is what makes it wrong for the second one
  // later.
  company.create('Production', { sn: 'SC001', orderId: first.id });
  company.create('Order', { ...order, orderNumber: 'DD002' });
  const refund = company.create('Refund', { number: 'TH001' });
  await open(brought);
  await tap('成品');
  await tap('入仓单类别');
  await tap('返修入仓');
  await tap('完成');
  await tap('关联退货记录');
  await tap(refund.number);
  await tap('完成');
  // Going back to a purchase hides the field of the return. The return chosen above must then not
  // be sent, as the last assertions check.
  await tap('入仓单类别');
  await tap('采购入仓');
  await tap('完成');
  await tap('关联订单号');
  await tap('DD001');
  await tap('完成');
  await screen.findByDisplayValue('轻放');
  // Nobody knows the rate of the order's currency.
  await waitFor(() => expect(draft().receptionValue?.exchangeRate).toBe('0'));
  await tap('下一步');
  expect(reports).toEqual(['error 汇率不允许为 0 或为负数']);
  await type('对主货币汇率', '7.1');
  await tap('关联生产计划');
  await tap('SC001');
  await tap('完成');
  // Another order in the same currency leaves the rate as it is, but the plan belongs to the first one.
  await tap('关联订单号');
  await tap('DD002');
  await tap('完成');
  await tap('下一步');
  await screen.findByText('入仓单预览');
  // The rate of 7.1 was typed for the first order and still stands, as the second one is in
  // dollars, too.
  expect(screen.getByText('美元，汇率 7.1')).toBeOnTheScreen();
  await tap('完成');
  // The reception is linked to an order here, and it opens on another detail screen than the one
  // in the first test.
  await waitFor(() => expect(currentRoute()?.name).toBe('IncomingStorageShippedDetail'));
  expect(inputs()[0]).toMatchObject({
    notes: '轻放',
    colorTag: 'red',
    currencyUnit: 'usd',
    exchangeRate: 7.1,
  });
  // Three things were set or shown on the way and must be absent from the input: the return, the
  // plan of the first order and the time of arrival.
  expect(inputs()[0]).not.toHaveProperty('refundId');
  expect(inputs()[0].items[0]).not.toHaveProperty('productionId');
  expect(inputs()[0]).not.toHaveProperty('arrivedAt');
});

test('goods that belong to nothing in the end come in today, in the company’s own currency', async () => {
  const { brought } = setup();
  const attention = company.create('Tag', { name: '轻放', tagType: 'warehouse_attention' });
  const orderTypeId = company.create('OrderType', { name: '大货' }).id;
  const told = { currencyUnit: 'usd', colorTag: 'red', warehouseAttentionIds: [attention.id] };
  company.create('Order', { orderNumber: 'DD001', orderTypeId, ...told });
  // This order differs from the first in every point that matters: the company's own currency, no
  // colour and no notes about care.
  company.create('Order', { orderNumber: 'DD002', orderTypeId, currencyUnit: 'rmb' });
  const refund = company.create('Refund', { number: 'TH001' });
  await open(brought);
  await tap('成品');
  await tap('入仓单类别');
  await tap('返修入仓');
  await tap('完成');
  await tap('关联退货记录');
  await tap(refund.number);
  await tap('完成');
  await tap('入仓单类别');
  await tap('采购入仓');
  await tap('完成');
  // With the return out of play again, the time of arrival is back.
  expect(screen.getByText('入仓时间')).toBeOnTheScreen();

  await tap('关联订单号');
  await tap('DD001');
  await tap('完成');
  await screen.findByDisplayValue('轻放');
  await type('对主货币汇率', '7.1');
  await tap('下一步');
  await tap('修改基础信息');
  expect(screen.queryByText('入仓时间')).toBeNull();
  // The index picks the first of the buttons to clear, which here takes the order away. The notes
  // that the order brought go with it.
  await tap('清除', 0);
  await screen.findByText('入仓时间');
  expect(screen.queryByDisplayValue('轻放')).toBeNull();
  // An order that asks for no care leaves alone what was typed.
  await type('备注', '门口卸货');
  await tap('关联订单号');
  await tap('DD002');
  await tap('完成');
  await waitFor(() => expect(screen.queryByText('入仓时间')).toBeNull());
  await tap('清除', 0);
  await screen.findByText('入仓时间');
  await tap('保存');
  await tap('完成');
  await waitFor(() => expect(currentRoute()?.name).toBe('IncomingStorageDetail'));
  // The dollars and the typed 7.1 belonged to the first order, so nothing of them may remain. The
  // notes were typed by hand and stay.
  expect(inputs()[0]).toMatchObject({ currencyUnit: 'rmb', exchangeRate: 1, notes: '门口卸货' });
  // The date goes out as text that starts with a year of four digits.
  expect(inputs()[0].arrivedAt).toMatch(/^\d{4}-/);
  for (const name of ['orderId', 'colorTag']) expect(inputs()[0]).not.toHaveProperty(name);
});

test('what was chosen in yards stays in yards, whatever else is chosen', async () => {
  const { variants } = setup();
  await open();
  await tap('成品');
  await tap('下一步');
  await tap('货号或品名');
  await fireEvent.press((await screen.findAllByText(/^JC0001/)).at(-1)!);
  await tap('完成');
  await tap('花色');
  await fireEvent.press(await screen.findByText(/C1 \(/));
  await tap('完成');
  // The colours come in metres, so yards can only be the user's own choice.
  await tap('码');
  await tap('入仓数量');
  await type('入仓数量', '100');
  await tap('保存');
  // A second colour is added to the first while new lines are being taken down, and each of them
  // gets the 100 yards.
  await tap('花色');
  await fireEvent.press(await screen.findByText(/C2 \(/));
  await tap('完成');
  await tap('提交');
  await screen.findByText('数量总计：100 码, 100 码');
  expect(linesInOrder()).toHaveLength(variants.length);
  // Also in a line that is opened again.
  await secondThought();
  await tap('编辑JC0001');
  await screen.findByText('100 码');
  // In a line that is opened again the colours exclude each other: C1 takes the place of C2
  // instead of joining it.
  await tap('花色');
  await fireEvent.press((await screen.findAllByText(/C1 \(/)).at(-1)!);
  await waitFor(() => expect(screen.queryByText(/C2/)).toBeNull());
  expect(screen.getByText('100 码')).toBeOnTheScreen();
});

test('nothing is sent without goods, and a refusal keeps everything', async () => {
  const { variants, brought } = setup();
  await open(brought);
  await tap('成品');
  await tap('下一步');
  await screen.findByText('入仓单预览');
  // Makes the next createReception fail with this message, which the user should then see as it
  // is.
  hooks.next({ message: '仓库正在盘点' }, 'createReception');
  await tap('完成');
  await waitFor(() => expect(reports).toEqual(['error 仓库正在盘点']));
  // The lines have to survive the refusal, so that the user can try again without typing them
  // anew.
  expect(linesInOrder()).toHaveLength(variants.length);
  // Each round removes one line and confirms it, until the preview is empty.
  for (const _ of variants) {
    await tap('删除JC0001');
    await tap('确认');
  }
  await secondThought();
  await tap('完成');
  expect(reports.at(-1)).toBe('error 请至少添加一款产品');
  // Neither the refused request nor the attempt without goods has left a reception behind.
  expect(company.all('Reception')).toEqual([]);
});
