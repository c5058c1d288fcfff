/*
 * Runs the sampling screens against records made through `company`, from writing a task to
 * correcting what its sample costs. A test seeds records, opens a screen, acts by visible labels,
 * then checks the records, the reports or the page. Colleagues are played by updating `company`
 * while a screen is open. `setup` makes the basic records and `task` builds a whole task on them.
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
import strikeOffFormDraft from '@/Store/Drafts/strikeOffFormDraft';
import { currentRoute, goBack, navigate } from '@/Store/navigation';
import shoppingCart, { type CartItem } from '@/Store/shoppingCart';
import store from '@/Store/store';

/**
 * The default type counts in sets and the variant is kept in metres at 27, so tests can tell the
 * two units apart.
 */
function setup() {
  const customer = company.create('Customer', { name: '华彩' });
  const set = company.create('StrikeOffType', { name: '常规打样', default: true });
  const product = company.create('Product', {
    name: 'JC0001',
    title: '全棉斜纹',
    variantCategory: 'finished',
  });
  const color = company.create('Color', { code: 'C1' });
  const variant = company.create('ProductVariant', {
    colorId: color.id,
    name: 'JC0001',
    productId: product.id,
    variantCategory: 'finished',
    quantityUnit: 'meter',
    defaultPrice: { price: 27, currencyUnit: 'rmb' },
  });
  return { customer, set, variant };
}

/** A task in that status, with what its sample has cost. */
function task(status: string, { factory = false } = {}) {
  // Calls `setup` itself, so a test that uses `task` must not call it as well, or customer, type
  // and variant would exist twice.
  const { customer, set, variant } = setup();
  // The sample's cost of 120 differs from the variant's 27, so a mix-up of the two prices is
  // noticed.
  const item = company.create('StrikeOffItem', {
    productVariantId: variant.id,
    quantity: 2,
    price: 120,
    producerIds: [company.called('Employee', '周雅琴').id],
    ...(factory && { factoryId: company.create('Factory', { name: '兴达染整' }).id }),
  });
  return company.create('StrikeOff', {
    number: 'SO1',
    status,
    customerId: customer.id,
    strikeOffTypeId: set.id,
    itemId: item.id,
  });
}

beforeAll(startTasks);
// The store outlives a test: a draft line or a cart item left over would change what the next one
// sees.
beforeEach(() => {
  store.dispatch(strikeOffFormDraft.strikeOffFormClearDraft());
  store.dispatch(shoppingCart.removeAllItems());
});

async function openLines(more: Parameters<typeof openScreen>[2]) {
  await openScreen('StrikeOffCreateWizard', {}, more);
  await screen.findByText('常规打样');
  // It leads on once the company's settings are there.
  await waitFor(async () => {
    // `waitFor` repeats this block until the expectation holds; the check before the tap keeps it
    // from pressing on once the lines are there.
    if (!screen.queryByText('货号或品名')) await tap('下一步');
    expect(screen.getByText('货号或品名')).toBeTruthy();
  });
}

test('a task is written in sets and made once', async () => {
  setup();
  company.create('Product', { name: 'BC0001', variantCategory: 'intermediary' });
  await openLines({ StrikeOffs: blank });
  await tap('货号或品名');
  await screen.findByText('BC0001');
  for (const step of ['JC0001 - 全棉斜纹', '完成', '花色']) await tap(step);
  await fireEvent.press(await screen.findByText(/^色号: C1/));
  await tap('完成');
  await type('数量', '3');
  await secondThought();
  await tap('提交');
  await screen.findByText('数量：3 套');
  expect(screen.getByText('JC0001 - 全棉斜纹')).toBeOnTheScreen();
  // Two taps at once play an impatient user; the length of 1 below shows that the second made no
  // further task.
  await Promise.all([tap('完成'), tap('完成')]);
  await waitFor(() => expect(currentRoute()?.name).toBe('StrikeOffs'));
  expect(company.all('StrikeOff')).toHaveLength(1);
  // The quantity was typed as text but has to be sent as a number.
  expect(hooks.asked('batchCreateStrikeOffs').input.items).toMatchObject([{ quantity: 3 }]);
});

test('a colour that nobody has made yet is made for the line that samples it', async () => {
  const { variant } = setup();
  await openLines({ CreateNewProduct: blank });
  await tap('创建产品');
  await waitFor(() =>
    expect(currentRoute()).toMatchObject({ name: 'CreateNewProduct', params: { sample: true } }),
  );
  // The quantity of 4 expected below comes from `colorsCount`, as none is typed in this test.
  const made = {
    value: variant.id,
    label: '色号: C1',
    data: { ...variant, factoryPattern: { colorsCount: 4 } },
  };
  // Plays the product form, which is blank here: it calls the function that the route was given
  // and then goes back.
  await act(async () => {
    currentRoute()!.params!.createNewProduct({
      product: { value: variant.productId, label: 'JC0002' },
      specification: [made],
    });
    goBack();
  });
  await screen.findByText('JC0002');
  expect(screen.getByLabelText('数量').props.value).toBe('4');
});

test('a draft of yesterday goes on from today, which nobody had chosen', async () => {
  setup();
  // 86,400,000 ms are one day, so the drafted date already lies in the past when the wizard opens.
  store.dispatch(strikeOffFormDraft.strikeOffFormValuesDraft({ dueAt: new Date(Date.now() - 86_400_000) }));
  await openLines({});
  // No report means that the old date raised no complaint on the way to the lines.
  expect(reports).toEqual([]);
});

test('what was written in sets is in metres when another type is chosen after it', async () => {
  const { variant } = setup();
  company.create('StrikeOffType', { name: '大样', default: false });
  const productVariant = { value: variant.id, label: 'JC0001', data: { id: variant.id } };
  const line = { id: variant.id, quantity: '3', productVariant };
  // The line is in the draft before the screen opens, while the default type still applies. Its
  // quantity of 3 must survive the change of type, and its unit must turn from 套 to 米.
  store.dispatch(strikeOffFormDraft.strikeOffFormSaveProduct(line));
  await openScreen('StrikeOffCreateWizard');
  await tap('常规打样');
  await tap('大样');
  await tap('完成');
  await waitFor(async () => {
    if (!screen.queryByText(/^数量：/)) await tap('下一步');
    expect(screen.getByText('数量：3 米')).toBeOnTheScreen();
  });
});

test('a sample is scheduled, recorded and passed; then the cloth is ordered at its own price', async () => {
  const { id, itemId } = task('pending_sampling');
  // A fractional quantity: 2.5 is asked for, and 2 is what the recorded sample is expected to hold
  // at the end.
  company.update('StrikeOffItem', itemId, { quantity: 2.5 });
  company.create('Factory', { name: '兴达染整' });
  await openScreen('StrikeOffDetail', { strikeOffId: id }, { ShoppingCart: blank });
  await tap('排单');
  // Submitting without a factory must fail first, and the same form must still work once one is
  // chosen.
  await tap('提交排单');
  expect(reports.at(-1)).toBe('error 请选择工厂');
  await tap('工厂');
  await tap('兴达染整');
  await secondThought();
  await tap('提交排单');
  await tap('生产完成');
  await secondThought();
  await tap('保存');
  await tap('通过');
  await tap('确认');
  await waitFor(() => expect(company.find('StrikeOff', id)?.status).toBe('finished'));
  expect(company.all('Sample')).toMatchObject([{ quantity: 2 }]);

  await tap('更多');
  await tap('一键下单');
  await waitFor(() => expect(currentRoute()?.name).toBe('ShoppingCart'));
  // Two sets are no two metres.
  expect(Object.values(store.getState().shoppingCart.items)).toMatchObject([{ price: 27, quantity: '' }]);
});

test('what was collected in the cart goes for a sample only if its user says so', async () => {
  const { id } = task('finished');
  // An unrelated item makes the cart non-empty, which is what brings up the question.
  store.dispatch(shoppingCart.addItems({ other: { id: 'other', name: 'JC0002' } }));
  await openScreen('StrikeOffDetail', { strikeOffId: id }, { ShoppingCart: blank });
  const cart = () => Object.values<CartItem>(store.getState().shoppingCart.items).map(({ name }) => name);
  await tap('更多');
  await tap('一键下单');
  await screen.findByText('选样车里的 1 款待下单产品将被替换。');
  await tap('取消');
  // Declining must leave the cart as it was; the second round must replace its content rather than
  // add to it.
  expect(cart()).toEqual(['JC0002']);
  await tap('更多');
  await tap('一键下单');
  await tap('替换');
  await waitFor(() => expect(currentRoute()?.name).toBe('ShoppingCart'));
  expect(cart()).toEqual(['JC0001']);
});

test('cloth that was sampled by weight is not ordered by weight at the price of a metre', async () => {
  const { id, itemId } = task('finished');
  // The type has to be a non-default one, or the task would count in sets and the unit kg would
  // play no part.
  company.update('StrikeOff', id, {
    strikeOffTypeId: company.create('StrikeOffType', { name: '大样', default: false }).id,
  });
  company.update('StrikeOffItem', itemId, { quantityUnit: 'kg' });
  await openScreen('StrikeOffDetail', { strikeOffId: id });
  await tap('更多');
  await tap('一键下单');
  await secondThought();
  await tap('下单');
  // The 27 is a price for a metre, so it isn't carried over to kilograms, and the order stops
  // until a price is entered.
  await waitFor(() => expect(reports).toEqual(['error JC0001 C1：请填写每公斤的单价']));
});

test('a step that a colleague has taken back is not taken back twice', async () => {
  const { id } = task('to_be_confirmed', { factory: true });
  await openScreen('StrikeOffDetail', { strikeOffId: id });
  await tap('更多');
  await tap('重新打样');
  await screen.findByText('确认要回退该打样吗');
  // The change comes after the question is on screen, so the page was built with `to_be_confirmed`
  // while the record says `sampling`; the fresh status query finds the difference.
  company.update('StrikeOff', id, { status: 'sampling' });
  await tap('确认');
  await waitFor(() => expect(reports).toEqual(['error 打样的状态已经变化，请核对后重试']));
  expect(company.find('StrikeOff', id)?.status).toBe('sampling');
});

test('only who may confirm sees the buttons for it', async () => {
  const { id } = task('to_be_confirmed', { factory: true });
  const role = company.create('Role', { name: 'seller', appMenu: [], appMenuAllowed: [] });
  company.create('Employee', { name: '新人', roleId: role.id });
  await signInAs('新人');
  await openScreen('StrikeOffDetail', { strikeOffId: id });
  // Waits for the number first: before the page is drawn the button is missing for everyone, and
  // the check would prove nothing.
  await screen.findByText('SO1');
  expect(screen.queryByText('通过')).toBeNull();
});

test('whoever asked for a sample sees that it was refused, and why', async () => {
  const { id: strikeOffId } = task('pending_approval');
  const approval = company.create('Auditing', { status: 'refused' });
  company.create('AuditingHistory', { auditingId: approval.id, opinion: '颜色不对' });
  company.update('StrikeOff', strikeOffId, { creationAuditingId: approval.id });
  await openScreen('StrikeOffDetail', { strikeOffId });
  await screen.findByText('审核未通过：颜色不对');
});

test('an edit leaves what a colleague has changed', async () => {
  const { id } = task('pending_sampling');
  await openScreen('StrikeOffEdit', { strikeOffId: id });
  await screen.findByText('华彩');
  const other = company.create('Customer', { name: '嘉隆' });
  // Changed after the form has loaded 华彩; a form that sent all its fields would put the old
  // customer back.
  company.update('StrikeOff', id, { customerId: other.id });
  await type('备注', '加急');
  await tap('提交');
  await waitFor(() =>
    expect(company.find('StrikeOff', id)).toMatchObject({ note: '加急', customerId: other.id }),
  );
});

test('an edit leaves the pictures and the tables of the company’s own fields, and asks for none anew', async () => {
  const { id } = task('pending_sampling');
  const [pictures, table, light] = [
    ['original', '原样照片', 'attachments_field'],
    ['sizes', '尺码表', 'table_field'],
    ['light', '对色光源', 'input_field'],
  ].map(([name, label, type]) => {
    // Only the picture field is required, so the edit also shows that pictures already held
    // satisfy it.
    const validations = { presence: type === 'attachments_field' };
    return company.create('OptionalColumn', { name, label, type, validations }).id;
  });
  const held = [
    [pictures, ['/files/1.jpg']],
    [table, ['{"尺码":"M"}']],
  ].map(([columnId, values]) => company.create('OptionalInput', { columnId, values }).id);
  company.update('StrikeOff', id, {
    strikeOffTypeId: company.create('StrikeOffType', { optionalColumnIds: [pictures, table, light] }).id,
    optionalInputIds: held,
  });
  await openScreen('StrikeOffEdit', { strikeOffId: id });
  await type('对色光源', 'D65');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 更新成功']));
  const edited = company.need('StrikeOff', id);
  // The ids already held must stay the same and in order, with one new entry for the light source
  // after them.
  expect(edited.optionalInputIds).toEqual([...held, expect.anything()]);
  expect(company.list(edited, 'optionalInputs').at(-1)).toMatchObject({ columnId: light, value: 'D65' });
});

test('what is payable for a sample is proposed once, and a corrected price isn’t put back', async () => {
  const { id, itemId } = task('finished', { factory: true });
  const sample = company.create('Sample', { strikeOffItemId: itemId, quantity: 2, price: 120 });
  // Reads the record anew for each opening, so the second one starts from what the first has
  // saved. The defaults of null cover fields the record lacks.
  const open = () => {
    const { quantity, price, actualQuantity = null, actualPrice = null } = company.need('Sample', sample.id);
    const data = { id: sample.id, quantity, price, actualQuantity, actualPrice, colorTag: null };
    return act(async () =>
      navigate('CreateStrikeOffSample', {
        isUpdateFinance: true,
        data: { ...data, colorTagLabel: null, strikeOff: { id } },
      }),
    );
  };
  await openScreen('StrikeOffDetail', { strikeOffId: id });
  await open();
  await tap('保存');
  // Nothing had been entered as payable yet, so the form proposes the sample's own 2 and 120.
  await waitFor(() =>
    expect(company.need('Sample', sample.id)).toMatchObject({ actualQuantity: 2, actualPrice: 120 }),
  );
  await secondThought();
  await open();
  await type('数量', '3');
  // The price changes after the form was opened with 120, and only the quantity was typed; 110 has
  // to survive the save.
  company.update('Sample', sample.id, { actualPrice: 110 });
  await tap('保存');
  await waitFor(() =>
    expect(company.need('Sample', sample.id)).toMatchObject({ actualQuantity: 3, actualPrice: 110 }),
  );
});
