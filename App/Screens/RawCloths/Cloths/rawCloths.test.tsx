/*
 * Runs the raw cloth screens against a simulated company: records are created first, a screen is
 * opened, and the test then types and taps by the visible labels. Results are checked in three
 * places: the messages gathered in `reports`, the inputs of the mutations, and what the screen
 * shows afterwards. The cases cover making and changing a cloth, its offers, merging, and stock
 * kept in several lots.
 */
import { act, screen, userEvent, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';

/**
 * Compares the complete list in order, so a surplus message fails a test just as a missing one
 * does. It waits because the messages come after asynchronous work.
 */
const tells = (...expected: string[]) => waitFor(() => expect(reports).toEqual(expected));

/**
 * Creates a raw cloth and its variant, which point at each other.
 */
const cloth = (name: string, more: object = {}) => {
  // The variant comes first because the cloth needs its id; the update below then closes the
  // circle. `more` is spread last in the cloth and can override its name.
  const variant = company.create('ProductVariant', { name, variantCategory: 'raw', quantityUnit: 'meter' });
  const raw = company.create('RawCloth', { name, rawProductVariantId: variant.id, ...more });
  company.update('ProductVariant', variant.id, { rawClothId: raw.id });
  return { raw, variant };
};

// Covers the limits of the form and both callbacks that take over the new cloth.
test('a form gets its new raw cloth with what it says of the goods that are made of it', async () => {
  const createCallBack = jest.fn();
  const createNewProduct = jest.fn();
  await openScreen('CreateRawClothProductVariant', { createCallBack, createNewProduct });
  await type('坯布名称', '斜纹坯');
  await tap('坯布单位');
  await tap('米');
  await tap('完成');
  await type('坯布价格', '6.5');
  // Above the limit of 100, so the first submit stops with the message about the rate. The price
  // has no unit yet either, but that is reported only by the second submit, once the rate is
  // right.
  await type('预设损耗率', '120');
  await type('默认成品成分', '全棉');
  await tap('提交');
  await type('预设损耗率', '2.5');
  await tap('提交');
  await tells('error 预设损耗率不允许超过 100%', 'error 请选择价格单位');
  await tap('价格单位');
  await tap('元/米');
  await tap('完成');
  await secondThought();
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建成功'));
  const made = company.called('RawCloth', '斜纹坯');
  // The typed 2.5 percent is stored as 0.025, and the price as a number beside its unit.
  expect(made).toMatchObject({ lossRate: 0.025, price: { value: 6.5, type: 'rmb_meter' } });
  // objectContaining leaves room for further keys; only the new cloth as a choice and the
  // composition note are pinned down.
  expect(createCallBack).toHaveBeenCalledWith(
    expect.objectContaining({
      raw_cloths: { value: made.id, label: '斜纹坯' },
      compositionsNote: '全棉',
    }),
  );
  // The first argument of the first call, which must hold the variant created along with the
  // cloth.
  expect(createNewProduct.mock.calls[0][0].productVariant).toMatchObject({
    value: company.called('ProductVariant', '斜纹坯').id,
  });
});

test('a change sends only itself: the last tag goes, and the own fields of the company stay', async () => {
  const property = company.create('Property', { name: '经纬', attachedModel: 'RawCloth' });
  const tag = company.create('Tag', { name: '常备', tagType: 'raw_cloth' });
  const { raw } = cloth('斜纹坯', {
    tagIds: [tag.id],
    note: '先打样',
    properties: [{ propertyId: property.id, name: '经纬', value: '40x40' }],
  });
  await openScreen('CreateRawClothProductVariant', { rawCloth: { id: raw.id } });
  await screen.findByDisplayValue('先打样');
  await tap('标签');
  // The tag is already ticked, so this press takes away the only one.
  await userEvent.press(await screen.findByRole('checkbox', { name: '常备' }));
  await tap('完成');
  await tap('显示自定义字段');
  await screen.findByDisplayValue('40x40');
  await tap('提交');
  await tells('success 更新成功');
  // The input holds the id and the changed tags. An emptied list has to go out as [], since
  // leaving it out would say that nothing changed. The note and the custom property were on screen
  // but untouched, so they must not carry a value here; toEqual would ignore keys that are
  // undefined.
  expect(hooks.asked('updateRawCloth').input).toEqual({ id: raw.id, tags: [] });
});

test('nobody is asked to keep offers for a dye, which is made of no raw cloth', async () => {
  const { id: productId } = company.create('Product', { name: '分散蓝' });
  const { id } = company.create('ProductVariant', { variantCategory: 'material', productId });
  // The route gets the id of the variant but no rawClothId, which is what sets this page apart
  // from that of a cloth.
  await openScreen('RawClothDetail', { data: { id } });
  // Waits until the page is drawn. queryByText does not wait, so without this the check below
  // would also pass on an empty screen.
  await screen.findByText('采购记录 ( 0 )');
  expect(screen.queryByText(/报价记录/)).toBeNull();
});

test('what came of a raw cloth is told by one page, where offers are kept too', async () => {
  const { raw, variant } = cloth('斜纹坯', { yarnCount: '40S' });
  const supplier = company.create('Supplier', { name: '恒力坯布' });
  const offer = company.create('RawClothOffer', {
    rawClothId: raw.id,
    supplierId: supplier.id,
    price: 6,
    priceUnit: 'rmb_meter',
  });
  // `id` is the variant and `rawClothId` the cloth; the offers are found by the second.
  await openScreen('RawClothDetail', { data: { id: variant.id, rawClothId: raw.id } });
  await tap('报价记录 ( 1 )');
  await tap('编辑报价');
  await screen.findByDisplayValue('6');
  await type('报价金额', '5.8');
  await tap('提交');
  await tells('success 更新成功');
  // Only the price was changed, so only it goes with the id, as the number 5.8 and not as text.
  expect(hooks.asked('updateRawClothOffer').input).toEqual({ id: offer.id, price: 5.8 });
  // The list shows the new price without being reopened; the space in the pattern expects
  // something to follow the figure.
  await screen.findByText(/^5\.8 /);
  await tap('删除报价');
  await tap('确认');
  await screen.findByText('报价记录 ( 0 )');
});

test('the ticks of one merge are not there at the next', async () => {
  for (const name of ['斜纹坯', '平纹坯', '缎纹坯']) cloth(name);
  await openScreen('RawClothList');
  await screen.findByText('缎纹坯');
  await tap('更多');
  await tap('合并坯布');
  await tap('斜纹坯');
  // The label counts the ticks. One is not enough, so a message appears and the selection stays
  // open for the second.
  await tap('合并坯布 ( 1 )');
  await tells('error 请至少选择两个坯布进行合并');
  await tap('平纹坯');
  await tap('合并坯布 ( 2 )');
  expect(currentRoute()?.params).toMatchObject({
    type: 'rawCloth',
    customers: [{ label: '斜纹坯' }, { label: '平纹坯' }],
  });
  // Going back changes state outside the helpers of the test library, hence the act.
  await act(async () => goBack());
  await tap('更多');
  await tap('合并坯布');
  // Looks for a ticked box after the merge mode is opened again; the two ticks from before must be
  // gone.
  expect(screen.queryByRole('checkbox', { checked: true })).toBeNull();
});

// The two lots share cloth, warehouse and quantity and differ only in rawNum, so that number must
// be visible for each.
test('the lots that a warehouse keeps of a cloth are told apart where they are corrected', async () => {
  const { variant } = cloth('斜纹坯');
  const warehouse = company.create('Warehouse', { name: '坯布仓' });
  for (const rawNum of ['P-1', 'P-2']) {
    const stock = { rawNum, quantity: 400, batchCount: 4, quantityUnit: 'meter' };
    company.create('WarehouseStock', { ...stock, productVariantId: variant.id, warehouseId: warehouse.id });
  }
  await openScreen('RawClothList', { type: 'stock' });
  // The label counts the lots, which appear only after it is tapped.
  await tap('展开 ( 2 )');
  await screen.findByText('P-1');
  await screen.findByText('P-2');
});
