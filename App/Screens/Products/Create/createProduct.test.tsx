/*
 * Drives the forms that create and edit products through their visible texts, against records that
 * each test creates for itself. The checks look at the reports shown to the user, the request
 * sent, the stored records and the draft in the store. Records have to exist before a picker can
 * offer them, and the store is shared between the tests, so the draft of a new product is emptied
 * after each one. Much of it concerns what a form may overwrite: what was typed, what was read
 * from a product or raw cloth, and what a colleague changed meanwhile.
 */
import { act, fireEvent, screen, userEvent, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, signInAs, tap, type } from '@/Shell/testing';
import { goBack, navigate } from '@/Store/navigation';
import store from '@/Store/store';
import { choose } from '@/Utilities/testing';

const input = () => hooks.asked('batchCreateProductVariants').input;
/**
 * The draft of a form opened without a product. A form opened for one keeps its draft apart, under
 * createProductVariants.
 */
const draft = () => store.getState().commonDraft.payload?.createNewProduct;
/**
 * The setting has to exist in the company already; with an unknown code the lookup of its id
 * throws.
 */
const setting = (code: string, flag: boolean) =>
  company.update('Setting', company.all('Setting').find((each) => each.code === code)!.id, { flag });
const shown = (text: string) => waitFor(() => screen.getByText(text));
/**
 * Looks at the last report only, so errors provoked earlier in a test do not matter.
 */
const sent = () => waitFor(() => expect(reports.at(-1)).toBe('success 创建成功'));

const category = () => company.create('ProductCategory', { name: '针织面料' });
/**
 * Needs category() to have run, as the picker has no such entry otherwise.
 */
const chooseCategory = async () => {
  await tap('产品分类');
  await tap('针织面料');
  await tap('完成');
};

/** The last one of several with that text: the picker lies above the form. */
const tick = async (...texts: string[]) => {
  for (const text of texts) await tap(text);
  await tap('完成');
};

// The store outlives a test, so a draft left in it would turn up in the next form that opens.
afterEach(async () => {
  store.dispatch({ type: 'COMMON_DRAFT_SUCCESS', payload: { createNewProduct: {} } });
});

test('a product is made with its colours, a category on the way and a generated number', async () => {
  const { id: parentId } = category();
  company.create('ProductCategory', { name: '汗布', parentId });
  const white = company.create('Color', { code: 'C0001' });
  await openScreen('CreateNewProduct', { variantCategory: 'finished' });
  // Nothing is filled in yet, and the category is the first required field, so it is the one
  // reported.
  await tap('提交产品信息');
  expect(reports).toEqual(['error 请选择产品分类']);
  // Generating a number depends on the category, so it is refused with a report of its own.
  await tap('生成货号');
  expect(reports.at(-1)).toBe('error 请先选择产品分类');

  await tap('产品分类');
  await tap('针织面料');
  await shown('汗布');
  // 针织面料 is selected at this point, so the category typed now is created beneath it and gets its
  // id as parent.
  await userEvent.type(screen.getByPlaceholderText('请输入产品分类'), '罗纹');
  await tap('创建');
  await shown('针织面料 > 罗纹');
  await tap('生成货号');
  await shown('JC0001');
  await tap('色号');
  await tick('C0001');
  // C0001 is taken, so the generated colour is C0002, and it joins the chosen one instead of
  // replacing it.
  await tap('生成色号');
  await shown('C0001/C0002');
  await type('标准售价', '23.5');
  await type('库存预警', '500');
  await tap('提交产品信息');
  await sent();

  const [product] = company.all('Product');
  expect(company.read(product!, 'category.name')).toBe('罗纹');
  expect(company.read(product!, 'category.parent.id')).toBe(parentId);
  expect(product).toMatchObject({ name: 'JC0001', variantCategory: 'finished' });
  expect(company.list(product!, 'variants.color.code')).toEqual([white.code, 'C0002']);
  // Nobody picked a unit or a currency: 'meter' is the initial value of the unit field, and the
  // currency is filled in from the company's setting. The typed text 23.5 goes out as a number.
  expect(input()).toMatchObject({ quantityUnit: 'meter', price: 23.5, currencyUnit: 'rmb', draft: false });
  // The unit was never entered. Typing a threshold copies the quantity unit to it.
  expect(input().product).toMatchObject({ stockAlertThreshold: 500, stockAlertThresholdUnit: 'meter' });
  expect(draft()).toEqual({});
});

test('a number that is kept at once becomes one product, which gets what was entered', async () => {
  category();
  company.create('Color', { code: 'C0001' });
  // With this setting on, generating a number stores the product at once. Sending must then refer
  // to that product instead of making a second one.
  setting('auto_save_product', true);
  const createNewProduct = jest.fn();
  await openScreen('CreateNewProduct', { createNewProduct, callBackMode: 'single' });
  await chooseCategory();
  await tap('生成货号');
  // The product has to be stored before going on, since the request is expected to carry its id.
  await waitFor(() => expect(company.all('Product')).toHaveLength(1));
  await type('品名', '精棉汗布');
  await tap('色号');
  await tick('C0001');
  await tap('提交产品信息');
  await sent();
  const [product, ...others] = company.all('Product');
  expect(others).toEqual([]);
  expect(product).toMatchObject({ name: 'JC0001', title: '精棉汗布' });
  // Because the product exists by now, the request holds its id and, under product, what was
  // entered beyond what the form has read.
  expect(input()).toMatchObject({ productId: product!.id, product: { title: '精棉汗布' } });
  // The unit of a width that nobody entered would change the product unseen.
  expect(input().product).not.toHaveProperty('widthUnit');
  expect(createNewProduct).toHaveBeenCalledWith({
    // A line takes over its width, also where it has none.
    product: expect.objectContaining({ value: product!.id, data: expect.objectContaining({ width: null }) }),
    specification: expect.objectContaining({ data: expect.objectContaining({ variantCode: 'C0001' }) }),
  });
});

test('a product that is chosen by its number shows what it is, and keeps it', async () => {
  const { id: categoryId } = category();
  const defaultPrice = { price: 20, currencyUnit: 'rmb' };
  // The checks below compare the stored product with these values, so whatever the form changes
  // unasked makes the test fail.
  const made = { name: 'JC0001', title: '全棉斜纹', width: 58, widthUnit: 'in', categoryId, defaultPrice };
  const { id: productId } = company.create('Product', made);
  // The new variant is to take over 'kg' from this one, in place of the form's initial 'meter'.
  company.create('ProductVariant', { productId, quantityUnit: 'kg' });
  // The width of 160 disagrees with the product's 58 on purpose. Choosing this cloth may fill only
  // empty fields, so 58 has to stay.
  const { id: rawClothId } = company.create('RawCloth', { name: '斜纹坯', variantWidth: 160 });
  company.create('Color', { code: 'C0001' });
  await openScreen('CreateNewProduct');
  await tap('货号');
  await tap('JC0001 - 全棉斜纹');
  await tap('完成');
  await shown('针织面料');
  // The width must be in the form before the cloth is chosen; while the field is still empty, the
  // cloth's 160 could fill it.
  await waitFor(() => expect(screen.getByDisplayValue('58')).toBeTruthy());
  await tap('坯布');
  await tick('斜纹坯');
  await tap('色号');
  await tick('C0001');
  await tap('提交产品信息');
  await sent();
  expect(company.all('Product')).toEqual([expect.objectContaining(made)]);
  expect(input()).toMatchObject({ productId, rawClothId, quantityUnit: 'kg' });
});

test('a product chosen by mistake takes away with it what it had told', async () => {
  category();
  // The product belongs to another category than the one chosen by hand, so it shows which of the
  // two the form holds.
  const { id: categoryId } = company.create('ProductCategory', { name: '梭织面料' });
  company.create('Product', { name: 'JC0001', title: '全棉斜纹', width: 58, widthUnit: 'in', categoryId });
  company.create('Color', { code: 'C0001' });
  await openScreen('CreateNewProduct');
  // Category and title are entered before the product is chosen. They give way to the product's
  // own and have to come back once it is gone.
  await chooseCategory();
  await type('品名', '精棉汗布');
  await tap('货号');
  await tap('JC0001 - 全棉斜纹');
  await tap('完成');
  await waitFor(() => screen.getByDisplayValue('全棉斜纹'));
  // Typed after the product was chosen, so this belongs to the user and must survive every change
  // of number below.
  await type('规格', '40×40');
  // A generated number makes another product.
  await tap('自动生成货号');
  await waitFor(() => screen.getByDisplayValue('精棉汗布'));
  // Switching back brings the chosen number into force again, and with it the product's title.
  await tap('自动生成货号');
  await waitFor(() => screen.getByDisplayValue('全棉斜纹'));

  await tap('货号');
  // A typed number that no product has yet stands for a new product, so all that came from JC0001
  // has to go.
  await userEvent.type(await waitFor(() => screen.getByPlaceholderText('请选择或填写货号')), 'JC0002');
  await tap('创建');
  await waitFor(() => screen.getByDisplayValue('精棉汗布'));
  await shown('针织面料');
  await tap('色号');
  await tick('C0001');
  await tap('提交产品信息');
  await sent();
  // The width of 58 was read from JC0001 and is sent as null, while 40×40 was typed and is sent.
  expect(input().product).toMatchObject({
    name: 'JC0002',
    title: '精棉汗布',
    specification: '40×40',
    width: null,
  });
});

test('what a colleague corrects in a product stays, also where its next colour was begun a week before', async () => {
  const { id: categoryId } = category();
  const product = company.create('Product', { name: 'JC0001', title: '全棉斜纹', categoryId });
  company.create('ProductVariant', { productId: product.id, quantityUnit: 'kg' });
  company.create('Color', { code: 'C0001' });
  await openScreen('CreateNewProduct');
  // Entered while the unit is still 'meter'. The product chosen next is counted in 'kg', for which
  // this figure means nothing.
  await type('标准售价', '23.5');
  await tap('货号');
  await tap('JC0001 - 全棉斜纹');
  await tap('完成');
  await waitFor(() => screen.getByDisplayValue('全棉斜纹'));
  // The one text of the product that the user changes, so it has to reach the product although the
  // title does not.
  await type('备注', '老客户');
  await tap('色号');
  await tick('C0001');
  await act(async () => goBack());
  // Happens while the form is closed and its draft holds values read earlier. Sending the old
  // title along would undo this correction.
  company.update('Product', product.id, { title: '全棉斜纹布' });
  await act(async () => navigate('CreateNewProduct'));
  await waitFor(() => screen.getByDisplayValue('老客户'));
  await tap('提交产品信息');
  await sent();
  // A title equal to what the form has read is left out of the request by changesTo, whereas the
  // note differs from it and is sent.
  expect(company.find('Product', product.id)).toMatchObject({ title: '全棉斜纹布', note: '老客户' });
  // The price was that of a metre.
  expect(input()).toMatchObject({ quantityUnit: 'kg' });
  expect(input().price).toBeUndefined();
});

test('a raw cloth that is made on the way leaves alone what was typed, and tells what it knows', async () => {
  category();
  await openScreen('CreateNewProduct');
  // The cloth made below has no specification. An unknown value is dropped before the form is
  // filled, so this text stays.
  await type('规格', '40×40');
  await tap('创建坯布');
  await type('坯布名称', '斜纹坯');
  await type('默认成品门幅', '160');
  await tap('坯布单位');
  await tap('米');
  await tap('完成');
  await tap('提交');
  // The new cloth comes back through the callback of the creating screen and is then treated like
  // a picked one, which is why its width of 160 arrives in this form.
  await shown('斜纹坯');
  await waitFor(() => screen.getByDisplayValue('160'));
  expect(screen.getByDisplayValue('40×40')).toBeOnTheScreen();
});

test('a further colour of one product takes nothing of the other one that was begun, and leaves it as it is', async () => {
  // Two products are needed, since the draft of a form opened for one must not show up in the form
  // for the other.
  const [productId, other] = ['JC0001', 'JC0002'].map((name) => company.create('Product', { name }).id);
  company.create('Color', { code: 'C0001' });
  // An unfinished new product lies in the other draft. Its price of 23.5 must neither reach the
  // request below nor be lost.
  const begun = { title: '精棉汗布', price: '23.5' };
  store.dispatch({ type: 'COMMON_DRAFT_SUCCESS', payload: { createNewProduct: begun } });
  await openScreen('CreateNewProduct', { productId });
  await tap('色号');
  await tap('C0001');
  await tap('完成');
  await type('成本价', '9');
  await act(async () => goBack());

  // Opening the form for the second product and leaving it untouched must not wipe out what was
  // begun for the first.
  await act(async () => navigate('CreateNewProduct', { productId: other }));
  await screen.findByText('JC0002');
  expect(screen.queryByText('C0001')).toBeNull();
  await act(async () => goBack());
  await act(async () => navigate('CreateNewProduct', { productId }));
  await screen.findByText('C0001');
  await tap('提交产品信息');
  await sent();
  expect(input()).toMatchObject({ productId, cost: 9 });
  expect(input().price).toBeUndefined();
  // Sending a colour clears the draft it came from, not that of the new product.
  expect(draft()).toEqual(begun);
});

test('a category that is there already is taken, not made twice, and stays after a mere look around', async () => {
  const { id } = category();
  await openScreen('CreateNewProduct');
  await tap('产品分类');
  // The space at the end is deliberate: the name still has to match the existing category.
  await userEvent.type(screen.getByPlaceholderText('请输入产品分类'), '针织面料 ');
  await tap('创建');
  await shown('针织面料');
  expect(company.all('ProductCategory').map((each) => each.id)).toEqual([id]);
  // Nothing is selected on this visit, so 完成 gives a warning and the earlier choice is kept.
  await tap('产品分类');
  await tap('完成');
  expect(reports).toEqual(['warn 未选中产品分类']);
  await shown('针织面料');
});

test('a typed colour that the list has yet to show is taken, not made twice', async () => {
  const { id: productId } = company.create('Product', { name: 'JC0001' });
  const old = company.create('ProductVariant', { productId, quantityUnit: 'kg' });
  const color = company.create('Color', { code: 'C0001' });
  // Newer ones that begin alike fill the first page.
  const longer = Array.from({ length: 30 }, (_, index) => company.create('Color', { code: `C0001${index}` }));
  await openScreen('CreateNewProduct', { productId });
  await shown('JC0001');
  // The product is given, so the fields that describe a new one are hidden.
  expect(screen.queryByText('产品分类')).toBeNull();
  // Holds back the list of colours, so that 创建 is tapped before the form could have seen that
  // C0001 exists.
  const answer = hooks.hold('colors', { times: 2 });
  await tap('色号');
  await fireEvent.changeText(screen.getByPlaceholderText('请选择色号'), 'C0001');
  await tap('创建');
  answer();
  await waitFor(() => expect(screen.queryByPlaceholderText('请选择色号')).toBeNull());
  await shown('C0001');
  await tap('提交产品信息');
  await sent();
  // The one colour and its 30 lookalikes make 31; a colour made twice would give 32.
  expect(company.all('Color')).toHaveLength(1 + longer.length);
  const made = company.all('ProductVariant').find(({ id }) => id !== old.id);
  expect(made).toMatchObject({ productId, colorId: color.id, quantityUnit: 'kg' });
});

test('what could be sent is there again after leaving, the rest and what was sent are not', async () => {
  category();
  company.create('Color', { code: 'C0001' });
  const reopen = () => act(async () => navigate('CreateNewProduct'));
  await openScreen('CreateNewProduct');
  // A title alone lacks the category, number and colour that are required, so this draft lasts
  // while the form is open and is dropped on leaving.
  await type('品名', '没填完');
  // The phone may end the app at any time.
  expect(draft()).toMatchObject({ title: '没填完' });
  await act(async () => goBack());
  expect(draft()).toEqual({});

  await reopen();
  await chooseCategory();
  // Takes the place of a number, which is otherwise required; without it this form could not be
  // sent and its draft would not be kept.
  await tap('自动生成货号');
  await type('品名', '精棉汗布');
  await tap('色号');
  await tick('C0001');
  await act(async () => goBack());
  expect(draft()).toMatchObject({ title: '精棉汗布', colorIds: [{ label: 'C0001' }] });

  await reopen();
  await waitFor(() => expect(screen.getByDisplayValue('精棉汗布')).toBeTruthy());
  // The number field shows only while the switch for a generated number is off, so the switch does
  // not come back with the draft.
  expect(screen.getByText('货号')).toBeTruthy();
  await tap('清空草稿');
  await act(async () => choose('确定'));
  await waitFor(() => expect(screen.queryByDisplayValue('精棉汗布')).toBeNull());
  expect(draft()).toEqual({});
});

test('what is on its way to the server is not there to be sent again, unless it is refused', async () => {
  const { id: productId } = company.create('Product', { name: 'JC0001' });
  company.create('Color', { code: 'C0001' });
  // The empty function gives the variable a value from the start, as TypeScript does not see that
  // the promise assigns it at once.
  let answer = () => {};
  const delay = new Promise<void>((resolve) => (answer = resolve));
  // The next request waits until answer() is called and is then refused with this message.
  hooks.next({ delay, message: '系统繁忙' }, 'batchCreateProductVariants');
  const ofColours = () => store.getState().commonDraft.payload?.createProductVariants;
  await openScreen('CreateNewProduct', { productId });
  await tap('色号');
  await tick('C0001');
  await tap('提交产品信息');
  await act(async () => goBack());
  // While the request is under way the draft names its product and nothing more, so reopening the
  // form offers no colours to send twice.
  expect(ofColours()).toEqual({ of: productId });
  answer();
  await waitFor(() => expect(reports).toEqual(['error 系统繁忙']));
  // After the refusal the colours are back in the draft, although the form itself was left long
  // before.
  expect(ofColours()).toMatchObject({ colorIds: [{ label: 'C0001' }] });
});

test('who may not set prices has no fields for them, and a refused form keeps what was typed', async () => {
  category();
  company.create('Color', { code: 'C0001' });
  // Makes the number typed below a duplicate, which is found out only when the form is sent.
  company.create('Product', { name: 'JC0009' });
  await signInAs('何美玲');
  await openScreen('CreateNewProduct');
  await chooseCategory();
  await tap('货号');
  await userEvent.type(await waitFor(() => screen.getByPlaceholderText('请选择或填写货号')), 'JC0009');
  await tap('创建');
  await tap('色号');
  await tick('C0001');
  expect(screen.queryByText('标准售价')).toBeNull();
  await tap('提交产品信息');
  await waitFor(() => expect(reports).toEqual(['error 货号已存在']));
  // The refusal covers the whole request: no variant is left behind without its product.
  expect(company.all('ProductVariant')).toEqual([]);
  expect(screen.getByText('JC0009')).toBeTruthy();
});

test('a product gets a colour only once', async () => {
  const { id: colorId } = company.create('Color', { code: 'C0001' });
  const { id: productId } = company.create('Product', { name: 'JC0001' });
  company.create('ProductVariant', { productId, colorId });
  await openScreen('CreateNewProduct', { productId });
  await tap('色号');
  await tick('C0001');
  await tap('提交产品信息');
  // The colour can be ticked in the picker all the same; the message comes on sending and names
  // the code.
  await waitFor(() => expect(reports).toEqual(['error 该产品已有 C0001，无需重复添加']));
  expect(company.all('ProductVariant')).toHaveLength(1);
});

test('the base of a product is changed only once it is there, and its units stay its own', async () => {
  const product = company.create('Product', {
    name: 'JC0001',
    note: '老客户',
    width: 58,
    widthUnit: 'in',
    tagIds: [company.create('Tag', { name: '热卖', tagType: 'product' }).id],
  });
  const { id: productVariantId } = company.create('ProductVariant', { productId: product.id });
  await openScreen('ProductVariantDetail', { data: { productVariantId } });
  await tap('更多');
  // Keeps the product from arriving, to show that there is nothing to submit before it is there.
  const show = hooks.hold('productVariant');
  await tap('修改产品信息');
  expect(screen.queryByText('提交产品信息')).toBeNull();
  show();
  await type('品名', '全棉斜纹');
  // An emptied text is a change as well and has to be saved as an empty string, not passed over as
  // missing.
  await type('备注', '');
  // A colleague has the same product open.
  company.update('Product', product.id, { specification: '40×40' });
  await tap('提交产品信息');
  await sent();
  // The default units fill only empty fields, so 'in' stays, and the tags are untouched as nobody
  // edited them.
  expect(company.find('Product', product.id)).toMatchObject({
    name: 'JC0001',
    title: '全棉斜纹',
    specification: '40×40',
    note: '',
    width: 58,
    widthUnit: 'in',
    tagIds: product.tagIds,
  });
  await screen.findByText(/全棉斜纹/);
});
