/*
 * Drives the product list, the product page and the category tree as a user would, by tapping and
 * typing on rendered screens backed by a company whose records the tests create. Records, spies
 * and the signed-in employee have to be in place before openScreen, since the screen loads from
 * them. Outcomes are read from the screen, from the messages gathered in reports, from the store
 * or from the company's records. Several tests compare the whole of reports or count all records
 * of a type, so they need both to start empty.
 */
import { act, screen, userEvent, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, signInAs, tap, tapInVain, type } from '@/Shell/testing';
import type { Screen } from '@/Store/nav';
import store from '@/Store/store';
import { dialogs } from '@/Utilities/dialog';
import * as pictures from '@/Utilities/pictures';
import { choose } from '@/Utilities/testing';

/**
 * A function and not a value, so that within waitFor it reads the latest request at each try.
 */
const asked = () => hooks.asked('products');
/**
 * getByText throws on several matches as well as on none, so this also demands that the text
 * appears exactly once.
 */
const shows = (text: string | RegExp) => waitFor(() => expect(screen.getByText(text)).toBeTruthy());
/**
 * Passes at once if the text was never there, so a test should have seen the list loaded
 * beforehand.
 */
const isGone = (text: string) => waitFor(() => expect(screen.queryByText(text)).toBeNull());
const search = async (placeholder: string, text: string) => {
  await userEvent.type(screen.getByPlaceholderText(placeholder), text);
};

/** Another area's screen, and what it was opened with. */
const other = (name: string) => {
  const opened = jest.fn();
  const getComponent = () =>
    function Other({ route }: Screen) {
      // Runs at each render, so one opening may be recorded repeatedly; tests match the parameters
      // and don't count calls.
      opened(route.params);
      return null;
    };
  return { opened, routes: { [name]: { getComponent } } };
};

/**
 * Three different amounts, so that a figure on the screen tells which price it is: 14 can only be
 * the cost.
 */
const price = { price: 20, lowestPrice: 18, cost: 14, currencyUnit: 'rmb', priceUnit: 'rmb_meter' };

/**
 * Gives one variant per colour code, in the order of the codes, so variants[1] belongs to
 * codes[1]. Without codes the product has no variants.
 */
function addProduct(name: string, more: object = {}, codes: string[] = []) {
  const product = company.create('Product', { name, ...more });
  const variants = codes.map((code) => {
    const colorId = company.create('Color', { code }).id;
    return company.create('ProductVariant', { productId: product.id, colorId, quantityUnit: 'meter' });
  });
  return { product, variants };
}

describe('the list', () => {
  test('is narrowed by one filter at a time or by a photo, within its kind of goods', async () => {
    addProduct('JC0001', { title: '全棉斜纹' }, ['R0001', 'R0002']);
    addProduct('JC0002', { aliasName: '全棉' });
    addProduct('BC0001', { variantCategory: 'intermediary' });
    await openScreen('Products', { defaultFilterValue: { variantCategories: ['finished'] } });
    // JC0001 has two variants and JC0002 none, hence 2 and 2. BC0001 is left out as intermediary,
    // while products created without a category count as finished.
    await shows('产品（ 2 ）规格（ 2 ）');
    // Exactly one dash: JC0002 has only an alias, which doesn't stand in for the missing title.
    await shows('品名 -');

    // R0002 is the code of a colour, so the fuzzy search finds a product through its variants.
    await search('请输入模糊查询关键字', 'R0002');
    await isGone('JC0002');
    await userEvent.press(screen.getByText('模糊查询'));
    await tap('货号或品名');
    await search('请输入货号或品名', 'JC0002');
    await isGone('JC0001');
    // The explicit null matters: the former filter has to be cleared, or R0002 would go on
    // narrowing the list.
    const narrowed = { anyCont: null, nameOrTitleCont: 'JC0002', variantCategories: ['finished'] };
    await waitFor(() => expect(asked()).toMatchObject(narrowed));

    jest
      .spyOn(pictures, 'showImagePicker')
      .mockImplementation((picked) => picked({ uri: 'photo.jpg', fileName: 'photo.jpg', data: 'QUJD' }));
    await tap('更多');
    await tap('以图搜图');
    await waitFor(() => expect(asked().image).toBe('data:image/jpeg;base64,QUJD'));
    // The photo replaces the typed filter, but the kind of goods that the screen was opened with
    // stays.
    expect(asked()).toMatchObject({ nameOrTitleCont: null, variantCategories: ['finished'] });
    // Nothing matches the photo, so the count line reads 0 and 0; tapping it drops the photo and
    // the list returns.
    await tap('产品（ 0 ）规格（ 0 ）');
    await shows('JC0001');
    expect(asked().image).toBeNull();
  });

  test('deletes what was ticked', async () => {
    for (const name of ['JC0001', 'JC0002', 'JC0003']) addProduct(name);
    await openScreen('Products');
    await shows('JC0003');
    await tap('更多');
    await tap('批量删除');
    // Nothing is ticked yet, so this only warns and asks for no confirmation.
    await tap('删除');
    expect(reports).toEqual(['warn 未选中任意产品']);

    await tap('JC0002');
    await tap('JC0003');
    await tap('删除');
    await act(async () => choose('确定'));
    // Looks at the last message because the earlier warning is still the first.
    await waitFor(() => expect(reports.at(-1)).toBe('success 删除成功'));
    await isGone('JC0002');
    expect(company.all('Product').map(({ name }) => name)).toEqual(['JC0001']);
  });

  test('deletes only what is in sight', async () => {
    for (const name of ['JC0001', 'JC0002']) addProduct(name);
    await openScreen('Products');
    await shows('JC0001');
    await tap('更多');
    await tap('批量删除');
    await tap('JC0001');
    // The search hides JC0001 while it is ticked. Only JC0002 is deleted below, so a tick doesn't
    // count once its row is out of sight.
    await search('请输入模糊查询关键字', 'JC0002');
    await isGone('JC0001');
    await tap('JC0002');
    await tap('删除');
    await act(async () => choose('确定'));
    await waitFor(() => expect(reports).toEqual(['success 删除成功']));
    expect(company.all('Product').map(({ name }) => name)).toEqual(['JC0001']);
  });

  test('says which of several products are still needed', async () => {
    for (const name of ['JC0001', 'JC0002', 'JC0003']) {
      const { variants } = addProduct(name, {}, [`C${name}`]);
      // Orders hold the first and third product, leaving JC0002 free to be deleted on its own.
      if (name !== 'JC0002') company.create('OrderItem', { productVariantId: variants[0]!.id });
    }
    await openScreen('Products');
    await shows('JC0003');
    await tap('更多');
    await tap('批量删除');
    for (const name of ['JC0001', 'JC0002', 'JC0003']) await tap(name);
    await tap('删除');
    await act(async () => choose('确定'));
    await waitFor(() => expect(reports).toEqual(['error JC0001、JC0003 有关联数据，请取消勾选后重试']));
    // The refusal covers the whole batch: JC0002 stays as well, and the ticks remain so that the
    // named products can be unticked.
    expect(company.all('Product')).toHaveLength(3);
    expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(3);
  });

  test('leads to what keeps a product', async () => {
    const { variants } = addProduct('JC0001', {}, ['C0001']);
    company.create('OrderItem', { productVariantId: variants[0]!.id });
    const { opened, routes } = other('DeleteList');
    await openScreen('Products', undefined, routes);
    await shows('JC0001');
    await tap('更多');
    await tap('批量删除');
    await tap('JC0001');
    await tap('删除');
    await act(async () => choose('确定'));
    // With a single product the refusal comes as a dialog that leads to the related records, not
    // as a message naming products.
    await waitFor(() => expect(dialogs.shown()?.title).toBe('作废失败'));
    await tap('查看关联数据');
    await waitFor(() =>
      expect(opened).toHaveBeenCalledWith(expect.objectContaining({ destroyingType: 'Product' })),
    );
  });
});

describe('a product', () => {
  const open = async (more?: object) => {
    const made = addProduct('JC0001', { title: '全棉斜纹', defaultPrice: price }, ['C0001', 'C0002']);
    await openScreen('ProductDetail', { productId: made.product.id, ...more });
    // Waits for the last variant, so that the tests don't tap before the variants are loaded.
    await shows('C0002');
    return made;
  };

  test('gives its variants to a cart, for samples too', async () => {
    const { product, variants } = await open({ isSample: true });
    await tap('批量操作');
    await tapInVain('下单');
    expect(reports).toEqual([]);
    // Selecting all and then tapping C0001 unticks it, so only variants[1] reaches the cart. Its
    // price of 20 comes from the product, as the variant was created without one.
    await tap('全选');
    await tap('选择C0001');
    await tap('下单');
    expect(reports).toEqual(['success 产品添加成功']);
    expect(store.getState().shoppingCart.items).toEqual({
      [variants[1]!.id]: expect.objectContaining({
        price: 20,
        quantityUnit: { value: 'meter', label: '米' },
        product: { id: product.id, name: 'JC0001' },
        fromSample: true,
      }),
    });
  });

  // Each row gives an employee, the texts that must appear and those that must not. The plain
  // strings match a whole text, the patterns a text that goes on with an amount.
  test.each([
    ['何美玲', [], ['成本价', /^成本 /, '标准售价', /^标准售价 /]],
    ['周雅琴', ['成本价', '标准售价', '最低售价'], []],
  ])('shows %s the prices that the role may see', async (name, seen, hidden) => {
    // Has to come before open, so that the page is loaded for this role.
    await signInAs(name);
    await open();
    for (const text of seen) await shows(text);
    for (const text of hidden) expect(screen.queryByText(text)).toBeNull();
  });

  test('with a permit for costs alone shows no selling price, neither above nor in its variants', async () => {
    const { roleId } = company.called('Employee', '何美玲');
    const permits = [{ name: 'view_cost', value: true }];
    company.create('Permission', { roleId, resource: 'Product', permits });
    await signInAs('何美玲');
    await open();
    await shows('成本价');
    // The pattern covers both the standard and the lowest selling price, wherever they would
    // stand.
    expect(screen.queryAllByText(/售价/)).toEqual([]);
    // Matches whole texts only, so it finds the product's own figure and not the two variant lines
    // counted next.
    await shows('14 元/米');
    expect(screen.getAllByText('成本 14 元/米')).toHaveLength(2);
  });

  test('takes a picture for one of its variants', async () => {
    jest
      .spyOn(pictures, 'showImagePicker')
      .mockImplementation((picked) => picked({ uri: 'data:image/jpeg;base64,QUJD', fileName: 'photo.jpg' }));
    const { variants } = await open();
    await tap('上传图片：C0001');
    await waitFor(() => expect(reports).toEqual(['success 上传成功']));
    expect(company.list(company.find('ProductVariant', variants[0]!.id)!, 'images')).toHaveLength(1);
    await waitFor(() => expect(screen.getByLabelText('查看图片，共 1 张')).toBeTruthy());
  });
});

describe('the category tree', () => {
  test('is walked, added to and changed level by level', async () => {
    const root = company.create('ProductCategory', { name: '针织面料及其他的弹力布' });
    const child = company.create('ProductCategory', { name: '汗布', code: 'HB', parentId: root.id });
    await openScreen('ProductCategories');
    // The label cuts the name after eight characters, and the number in brackets counts the direct
    // children.
    await tap('针织面料及其他的...（ 1 ）');
    await tap('编辑汗布');
    await userEvent.clear(screen.getByLabelText('代号'));
    await tap('保存');
    await waitFor(() => expect(reports).toEqual(['success 更新成功']));
    // A cleared code is stored as null and not as an empty string.
    expect(company.find('ProductCategory', child.id)).toMatchObject({ name: '汗布', code: null });

    // Holds back the server's answer until answer() is called, which keeps the form in its
    // submitting state long enough to be tapped.
    const answer = hooks.hold('createProductCategory');
    await tap('增加汗布');
    await tap('保存');
    // Reported while the answer is held, so the empty name is refused without waiting for the
    // server.
    expect(reports.at(-1)).toBe('error 请填写名称');
    await userEvent.type(screen.getByLabelText('名称'), '精棉汗布');
    await tap('保存');
    await tapInVain('提交中...');
    answer();
    await shows('汗布（ 1 ）');
    // The root, its child and one new category: the tap during submission created no second one.
    expect(company.all('ProductCategory')).toHaveLength(3);
    await tap('汗布（ 1 ）');
    await shows('精棉汗布（ 0 ）');
  });

  test('is searched by names and by codes', async () => {
    company.create('ProductCategory', { name: '汗布', code: 'HB' });
    company.create('ProductCategory', { name: '罗纹', code: 'LW' });
    await openScreen('ProductCategories');
    await shows('罗纹（ 0 ）');
    // Lower case finds the code HB, so the search ignores case.
    await type('名字', 'hb');
    await waitFor(() => expect(screen.queryByText('罗纹（ 0 ）')).toBeNull());
    await shows('汗布（ 0 ）');
  });

  test('shows a new category at its top', async () => {
    await openScreen('ProductCategories');
    await tap('创建');
    await type('名称', '梭织面料');
    await tap('保存');
    await shows('梭织面料（ 0 ）');
  });

  test('keeps a category that products lie in, and shows which', async () => {
    const { id } = company.create('ProductCategory', { name: '汗布' });
    company.create('ProductCategory', { name: '罗纹' });
    company.create('Product', { name: 'JC0001', categoryId: id });
    const { opened, routes } = other('DeleteList');
    await openScreen('ProductCategories', undefined, routes);
    // 罗纹 holds no product and goes after the confirmation; 汗布 holds JC0001, so its deletion ends
    // in the dialog with the related records.
    await tap('删除罗纹');
    await act(async () => choose('确认'));
    await isGone('罗纹（ 0 ）');
    await tap('删除汗布');
    await act(async () => choose('确认'));
    await tap('查看关联数据');
    await waitFor(() =>
      expect(opened).toHaveBeenCalledWith(expect.objectContaining({ id, destroyingType: 'ProductCategory' })),
    );
  });
});
