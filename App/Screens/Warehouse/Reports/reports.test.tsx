/*
 * Tests both stock reports through the screens themselves, against records made for a company in
 * the test environment. `setup` lays down a warehouse, a position, a product, a variant and its
 * rolls, and `turn` switches a company setting; both have to run before the screen opens, so that
 * its queries find them. The tests then tap as a user would and check the texts on screen, the
 * variables last asked for and the route arrived at. Expected totals follow from rolls of 50
 * metres, unless a test gives a roll other values.
 */
import { screen, userEvent, waitFor } from '@testing-library/react-native';
import { blank, company, hooks, openScreen, signInAs, tap } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';

/** A product in one colour, with rolls of 50 metres. */
function setup(rolls: object[] = [{}]) {
  const { id: warehouseId } = company.create('Warehouse', { name: '成品仓' });
  const place = company.create('StockPosition', { name: 'A-1', warehouseId, stockFullName: 'A-1' });
  const cost = { cost: 11.855, price: 20, currencyUnit: 'rmb' };
  const product = company.create('Product', { name: 'JC01', title: '斜纹', defaultPrice: cost });
  const variant = company.create('ProductVariant', {
    name: 'JC01',
    productId: product.id,
    variantCode: 'C01',
    quantityUnit: 'meter',
    variantCategory: 'finished',
  });
  // Each entry of `rolls` holds what sets that roll apart, so `[{}, {}]` makes two plain ones, R0
  // and R1.
  for (const [index, roll] of rolls.entries()) {
    const own = { productVariantId: variant.id, unifieldLabelUnit: 'meter', unifieldLabelValue: 50 };
    const made = company.create('BatchCloth', { code: `R${index}`, ...own, variantCategory: 'finished' });
    // The roll's own fields are spread last, so a test can override any value here, the length and
    // unit included.
    company.records.put({ ...made, stockStatus: 'in_stock', stockPositionId: place.id, ...roll });
  }
  return { variant, warehouseId };
}

/**
 * A setting that exists keeps its record and just gets the new flag; creating another would leave
 * two with the same code.
 */
const turn = (code: string, flag: boolean) => {
  const setting = company.all('Setting').find((each) => each.code === code);
  if (setting) company.records.put({ ...setting, flag });
  else company.create('Setting', { code, flag });
};

describe('the stock report of a kind', () => {
  test('tells sound goods from defective ones, and leads to the variant', async () => {
    // Two sound rolls make 100 米 and 2 匹, the defective one 50 米 and 1 匹, and the totals line adds
    // them to 150 米 and 3 匹.
    const { variant, warehouseId } = setup([{}, {}, { qcStatus: 'defective' }]);
    const params = { defaultFilterValue: { variantCategory: 'finished' } };
    await openScreen('WarehouseStockReport', params, { ProductVariantDetail: blank });
    await screen.findByText('共计 1 个产品，合 3 匹，150 米，投坯库存共 0 匹，/');
    for (const text of ['成品在库报表', '100 米', '2 匹', '在库次品', '50 米', '1 匹', /11.855 元/]) {
      expect(screen.getByText(text)).toBeVisible();
    }

    await tap('仓库：请输入关键词');
    await tap('成品仓');
    await tap('完成');
    await waitFor(() => expect(hooks.asked('warehouseProductVariants2')).toMatchObject({ warehouseId }));
    await tap('全部产品');
    // Clearing sends the warehouse as null, while the kind given by the route has to survive.
    await waitFor(() => expect(hooks.asked('warehouseProductVariants2').warehouseId).toBeNull());
    expect(hooks.asked('warehouseProductVariants2')).toMatchObject({ variantCategory: 'finished', page: 1 });
    await tap('100 米');
    await waitFor(() => expect(currentRoute()?.name).toBe('ProductVariantDetail'));
    expect(currentRoute()?.params).toEqual({ data: { productVariantId: variant.id } });
  });

  test('of samples can be narrowed to one product', async () => {
    const { variant } = setup([{ sample: true }]);
    // The variant moves to a second product of the same name, and the query must ask for the id of
    // this one.
    const product = company.create('Product', { name: 'JC01', variantCategory: 'finished' });
    company.update('ProductVariant', variant.id, { productId: product.id });
    await openScreen('WarehouseStockReport', { defaultFilterValue: { variantCategory: 'sample' } });
    await screen.findByText('样品在库报表');
    await tap('货号或品名：请输入关键词');
    await tap('JC01');
    // The kind 'sample' reaches the server as the flag `sample`, which is what this expects in the
    // variables.
    const asked = { productId: product.id, sample: true };
    await waitFor(() => expect(hooks.asked('warehouseProductVariants2')).toMatchObject(asked));
  });

  test('has one total where the company keeps it so, and no costs for those who may not know them', async () => {
    // One sound and one defective roll have to appear as a single 100 米, with no line for
    // defective goods.
    setup([{}, { qcStatus: 'defective' }]);
    turn('batch_cloth_warehouse_stock_mode', true);
    await signInAs('陈思远');
    await openScreen('WarehouseStockReport');
    await screen.findByText('在库数量');
    expect(screen.getByText('100 米')).toBeVisible();
    expect(screen.queryByText(/次品/)).toBeNull();
    expect(screen.queryByText(/成品单价/)).toBeNull();
    // Opening the filters shows that the customer isn't offered where stock is kept as one total.
    await tap('仓库');
    expect(screen.queryByText('客户')).toBeNull();
  });
});

describe('the stock report by category', () => {
  // The stock is the same in both cases: 2 rolls with 100 米 and a loose 700 米 in 7 匹, together 9 匹
  // and 800 米. The mode decides which part the card and the totals line name.
  test.each([
    [true, '细码库存共 2 匹，100 米，0 公斤，0 件。', '细码库存数量：', '100 米'],
    [false, '粗码库存共 7 匹，700 米，0 公斤，0 件。', '粗码库存数量：', '700 米'],
  ])('single rolls are kept: %s', async (detail, total, label, quantity) => {
    // The second roll is already picked for an allocation and still counts as stock.
    const { variant, warehouseId } = setup([{}, { allocStatus: 'picked' }]);
    turn('warehouse_stock_detail_mode', detail);
    const kept = { quantity: 700, quantityUnit: 'meter', batchCount: 7, rawNum: '53' };
    company.create('WarehouseStock', { productVariantId: variant.id, warehouseId, ...kept });
    await openScreen('CategoryStockReport', undefined, { ChangeRawCloth: blank });
    await screen.findByText('合 9 匹，800 米，0 公斤，0 件。');
    await screen.findByText(total);
    await screen.findByText(label);
    // Figures on the cards have a no-break space before the unit, while the line of totals uses a
    // plain one.
    expect(screen.getByText(quantity.replace(' ', '\u00a0'))).toBeVisible();
    await tap('展开 ( 1 )');
    expect(screen.getByText('53')).toBeVisible();
    await tap('调整');
    await waitFor(() => expect(currentRoute()?.name).toBe('ChangeRawCloth'));
    // The kept stock travels to the next screen with its `rawNum`, so the correction starts from
    // the right record.
    expect(currentRoute()?.params).toMatchObject({ type: 'warehouseStock', data: { rawNum: kept.rawNum } });
  });

  test('tells how much there is of dyes, where cloth is kept by the roll', async () => {
    const { warehouseId } = setup();
    turn('warehouse_stock_detail_mode', true);
    const dye = company.create('ProductVariant', {
      name: '活性红',
      variantCategory: 'material',
      quantityUnit: 'kg',
    });
    // Weight without any rolls: the loose total has to appear in detail mode because of the 25 公斤,
    // although its count is 0.
    const kept = { quantity: 25, quantityUnit: 'kg', batchCount: 0 };
    company.create('WarehouseStock', { productVariantId: dye.id, warehouseId, ...kept });
    await openScreen('CategoryStockReport');
    await tap('物料');
    await screen.findByText('粗码库存共 0 匹，0 米，25 公斤，0 件。');
    await screen.findByText('粗码库存数量：');
    expect(screen.getByText('25\u00a0公斤')).toBeVisible();
  });

  test('tells of a warehouse only what lies there, and whose stock is corrected', async () => {
    // One roll of 50 metres and one of 20 kg; lengths and weights are summed apart and never
    // converted.
    const { variant, warehouseId } = setup([{}, { unifieldLabelValue: 20, unifieldLabelUnit: 'kg' }]);
    turn('warehouse_stock_detail_mode', true);
    const other = company.create('Warehouse', { name: 'B仓' });
    const place = company.create('StockPosition', { name: 'B-1', warehouseId: other.id });
    const roll = company.all('BatchCloth')[0]!;
    // A copy of the first roll under a new id lies in the other warehouse, which makes 3 rolls
    // with 100 米 and 20 公斤 before filtering.
    company.records.put({ ...roll, id: 'elsewhere', code: 'R9', stockPositionId: place.id });
    // Both warehouses keep a loose 300 米, so a filter that missed the unfolded stocks would show
    // two of them.
    for (const id of [warehouseId, other.id]) {
      const kept = { quantity: 300, quantityUnit: 'meter', batchCount: 6 };
      company.create('WarehouseStock', { productVariantId: variant.id, warehouseId: id, ...kept });
    }
    await openScreen('CategoryStockReport');
    await screen.findByText('细码库存共 3 匹，100 米，20 公斤，0 件。');
    expect(screen.getByText('100\u00a0米、20\u00a0公斤')).toBeVisible();
    await userEvent.press(screen.getByText('名称'));
    await tap('仓库');
    await tap('仓库：请输入关键词');
    await tap('B仓');
    await tap('完成');
    // Of the three rolls just the copy lies in B仓, which leaves 1 匹 and 50 米.
    await screen.findByText('细码库存共 1 匹，50 米，0 公斤，0 件。');
    expect(screen.getByText('50\u00a0米')).toBeVisible();
    await tap('展开 ( 1 )');
    await tap('调整');
    // The name of the warehouse proves that the correction is for the filtered one, as the
    // quantities are equal.
    await screen.findByText('B仓 现有 300 米');
  });

  test('keeps its filters from one category to the next', async () => {
    const { warehouseId } = setup();
    await openScreen('CategoryStockReport');
    await screen.findByText(/^共计 1 个/);
    await userEvent.press(screen.getByText('名称'));
    await tap('仓库');
    await tap('仓库：请输入关键词');
    await tap('成品仓');
    await tap('完成');
    await waitFor(() => expect(hooks.asked('warehouseRawClothReport')).toMatchObject({ warehouseId }));
    await tap('坯布');
    await waitFor(() => expect(hooks.asked('warehouseRawClothReport').variantCategory).toBe('raw'));
    // The warehouse stays among the variables when the category changes, and the list begins again
    // at page 1.
    expect(hooks.asked('warehouseRawClothReport')).toMatchObject({ warehouseId, page: 1 });
    await screen.findByText('合 0 匹，0 米，0 公斤，0 件。');
  });
});
