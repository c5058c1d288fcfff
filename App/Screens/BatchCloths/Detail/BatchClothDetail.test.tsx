/*
 * Drives the detail page of a roll the way a user does: records are created in a test company, the
 * page is opened, and its buttons are tapped by their Chinese labels. The outcome is then checked
 * in up to three places: the messages in `reports`, the stored records, and the requests in
 * `hooks.log`. Records that are changed while the page is open play the part of a colleague.
 * `setup` has to run before `open`, which looks for the roll by the code that `setup` gives it.
 */
import { act, screen, userEvent, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';

type Values = Record<string, unknown>;

/**
 * Builds a warehouse with two positions and a roll of 64.6 metres at the first of them. `values`
 * are spread last, so a test can replace a default, as `{ stockPositionId: null }` does for a roll
 * without a place. The second position is returned as a place to move to.
 */
function setup(values: Values = {}) {
  const warehouse = company.create('Warehouse', { name: '成品仓' });
  const zone = company.create('StockZone', { name: 'A 区', warehouseId: warehouse.id });
  const shelf = company.create('Shelf', { name: 'A-01', zoneId: zone.id });
  // Each position is named after the last two digits of its id, so '8000000002' gives `02`, the
  // text that the moving test taps.
  const [here, there] = ['8000000001', '8000000002'].map((id) =>
    company.create('StockPosition', {
      id,
      name: id.slice(-2),
      stockFullName: `成品仓 ${id.slice(-2)}`,
      warehouseId: warehouse.id,
      shelfId: shelf.id,
    }),
  );
  const variant = company.create('ProductVariant', {
    name: 'JC01',
    variantCode: 'C0012',
    quantityUnit: 'meter',
  });
  const roll = company.create('BatchCloth', {
    code: '2601000001',
    productVariantId: variant.id,
    unifieldLabelValue: 64.6,
    unifieldLabelUnit: 'meter',
    stockStatus: 'in_stock',
    stockPositionId: here!.id,
    sample: false,
    ...values,
  });
  return { roll, variant, there: there! };
}

/**
 * Reads the record anew, since the `roll` from `setup` doesn't show what a request has changed
 * since then. A voided or unpacked roll gives undefined.
 */
const stored = (id: string) => company.find('BatchCloth', id);
const open = (params: Values = { code: '2601000001' }) => openScreen('BatchClothDetail', params);
/**
 * Compares the whole list in its order. A later call in the same test must therefore repeat the
 * earlier messages, and a message that nobody expected fails the wait.
 */
const tells = (...expected: string[]) => waitFor(() => expect(reports).toEqual(expected));
/**
 * Gives the `input` of each logged request with that name, oldest first; `.at(-1)` is thus the
 * latest one.
 */
const sent = (operation: string) =>
  hooks.log.filter((one) => one.operation === operation).map(({ variables }) => variables.input);
/** Opens the menu, and waits for the sheet to leave after the choice. */
async function choose(entry: string) {
  await tap('更多操作');
  await tap(entry);
  // The pause runs inside `act`, so that state changes made by timers meanwhile are applied before
  // the test goes on.
  await act(() => new Promise((resolve) => setTimeout(resolve, 250)));
}
const hasLeft = () => waitFor(() => expect(currentRoute()?.name).toBe('Root'));

// The two lists name the entries that must be in the menu and those that must not. A string has to
// match a whole text, so '作废布匹' in the first list doesn't clash with '作废' in the second.
test.each<[string, Values, string[], string[]]>([
  ['an ordinary roll', {}, ['更改仓位', '转为样品布匹', '预占', '作废布匹'], ['作废', '打包详情']],
  ['a sample', { sample: true }, ['转为大货布匹'], ['转为样品布匹']],
  ['a held roll', { hold: { holdType: 'Order', holdId: '1' } }, ['更改仓位'], ['预占']],
  ['a roll without a place', { stockPositionId: null, stockStatus: 'pending' }, ['更改仓位'], []],
])('%s offers what fits it', async (_, values, there, missing) => {
  // `hold` doesn't pass through `setup`: it is put straight into the stored record once the roll
  // exists.
  const { hold, ...others } = values;
  const { roll } = setup(others);
  if (hold) company.records.put({ ...roll, hold });
  await open();
  await tap('更多操作');
  // This entry is in the menu in all four cases. It is awaited because `getByText` and
  // `queryByText` don't wait, and would otherwise look at a menu that is still opening.
  await screen.findByText('编辑布匹');
  for (const entry of there) expect(screen.getByText(entry)).toBeOnTheScreen();
  for (const entry of missing) expect(screen.queryByText(entry)).toBeNull();
});

test('a parent roll shows what it holds, and is unpacked', async () => {
  const { roll, variant } = setup();
  const child = company.create('BatchCloth', {
    code: '2601000002',
    productVariantId: variant.id,
    unifieldLabelValue: 30,
    unifieldLabelUnit: 'meter',
    stockStatus: 'in_stock',
    parentId: roll.id,
  });
  await open();
  await screen.findByText('2601000002');
  await tap('更多操作');
  // A parent roll has '作废' where an ordinary one has '作废布匹'. Waiting for it makes sure that the
  // two entries below are really missing and not just late.
  await screen.findByText('作废');
  for (const entry of ['更改仓位', '转为样品布匹']) expect(screen.queryByText(entry)).toBeNull();
  await tap('关闭');
  await tap('拆包');
  await tap('确认');
  await tells('success 拆包成功');
  await hasLeft();
  // Unpacking removes the parent's record, but the child stays and only loses its `parentId`.
  expect(stored(roll.id)).toBeUndefined();
  expect(stored(child.id)?.parentId).toBeNull();
});

test('a merged roll offers only what can still be done with it alone, and leads to the new roll', async () => {
  const { roll, variant, there } = setup();
  const parent = company.create('BatchCloth', {
    code: '2601000002',
    productVariantId: variant.id,
    unifieldLabelValue: 94.6,
    unifieldLabelUnit: 'meter',
    stockStatus: 'in_stock',
    stockPositionId: there.id,
  });
  // The `parentId` alone makes the roll a merged one. It may still be moved, unlike the parent in
  // the test above, but not cut, split, held or voided.
  company.update('BatchCloth', roll.id, { parentId: parent.id });
  await open();
  await tap('更多操作');
  await screen.findByText('更改仓位');
  for (const entry of ['可配货出仓单', '转为出仓状态', '剪样', '分匹', '预占', '作废布匹']) {
    expect(screen.queryByText(entry)).toBeNull();
  }
  await tap('关闭');
  await tap('查看新布匹');
  // The title shows that the parent's page is now on top, so that '拆包' below unpacks the parent.
  // The page of the first roll still lies underneath and comes back afterwards.
  await screen.findByText('No.2601000002');
  await tap('拆包');
  await tap('确认');
  // The roll is one of its own again.
  await screen.findByText('作废布匹');
  expect(stored(roll.id)?.parentId).toBeNull();
});

test('a parent roll that was unpacked on a page above its own is gone there, too', async () => {
  const { roll, variant } = setup();
  company.create('BatchCloth', {
    code: '2601000002',
    productVariantId: variant.id,
    unifieldLabelValue: 30,
    unifieldLabelUnit: 'meter',
    stockStatus: 'in_stock',
    parentId: roll.id,
  });
  await open();
  await tap('2601000002');
  await screen.findByText('No.2601000002');
  // This opens the parent a second time, so the pages lie in the order parent, child, parent.
  // Unpacking on the top one leads back to the child, and '返回' from there must not reveal a first
  // page that still offers '拆包'.
  await tap('查看新布匹');
  await tap('拆包');
  await tap('确认');
  await screen.findByText('作废布匹');
  await tap('返回');
  await waitFor(() => expect(screen.queryByText('拆包')).toBeNull());
});

test('a voided roll can only be read', async () => {
  const { roll } = setup();
  company.void('BatchCloth', roll.id);
  // The page learns from the route, not from the record, that the roll is voided, so `deleted` has
  // to be passed along with the id.
  await open({ id: roll.id, deleted: true });
  await screen.findByText('[已删除] No.2601000001');
  expect(screen.getByText('JC01')).toBeOnTheScreen();
  expect(screen.queryByLabelText('更多操作')).toBeNull();
  expect(screen.queryByText('作废布匹')).toBeNull();
});

test('a void closes the page and tells the caller', async () => {
  const { roll } = setup();
  await open({ code: roll.code });
  await tap('作废布匹');
  await tap('确定作废');
  await tells('success 删除布匹成功');
  await hasLeft();
  expect(stored(roll.id)).toBeUndefined();
});

test('what the server says about a void that it has taken is a warning; a refusal leaves the page open', async () => {
  const { roll } = setup();
  await open();
  // The next void is answered with this refusal instead of being carried out. The roll must
  // survive it, as its stored record is read again below.
  hooks.next({ message: '盘点中的布匹不能作废' }, 'deleteBatchCloth');
  await tap('作废布匹');
  await tap('确定作废');
  await tells('error 盘点中的布匹不能作废');
  expect(currentRoute()?.name).toBe('BatchClothDetail');

  // Now the roll has a pending approval, and the same two taps end differently: the message comes
  // as `warn` instead of `error`, and the page closes.
  const { id } = company.create('Auditing', { status: 'pending' });
  company.records.put({ ...stored(roll.id)!, delAuditingId: id });
  await tap('作废布匹');
  await tap('确定作废');
  await tells('error 盘点中的布匹不能作废', 'warn 布匹作废正在等待审核');
  await hasLeft();
});

test('after a lost answer the page shows what has become of the roll', async () => {
  const { roll } = setup();
  await open();
  // `lost` drops only the answer, while the void itself takes effect. The page hears of no success
  // and still has to find out that the roll is gone.
  hooks.next({ lost: true }, 'deleteBatchCloth');
  await tap('作废布匹');
  await tap('确定作废');
  await waitFor(() => expect(stored(roll.id)).toBeUndefined());
  await waitFor(() => expect(screen.queryByText('作废布匹')).toBeNull());
});

test('a picked roll is put back, once for a double tap', async () => {
  const { roll, variant } = setup();
  const shipment = company.create('Shipment', { number: 'CK1', status: 'picking' });
  const line = company.create('ShipmentItem', { shipmentId: shipment.id, productVariantId: variant.id });
  // Somebody has marked it as gone, and its shipment is still there.
  company.records.put({ ...roll, shipmentItemId: line.id, allocStatus: 'picked', stockStatus: 'shipped' });
  // Empties the log, so that the single request expected below can only come from what follows.
  hooks.log.length = 0;
  await open();
  await tap('取消配货');
  const confirm = await screen.findByRole('button', { name: '确定' });
  // Both presses start before either is awaited, so the second doesn't wait for the first to be
  // answered. The check for exactly one input below proves that it sent nothing.
  await Promise.all([userEvent.press(confirm), userEvent.press(confirm)]);
  await tells('success 取消配货成功');
  await hasLeft();
  expect(sent('putBatchClothBackToStock')).toEqual([
    {
      shipmentItems: [
        { batchClothCode: roll.code, shipmentItemId: line.id, shipmentItemType: 'ShipmentItem' },
      ],
    },
  ]);
  // The roll was stored as `shipped`, so putting it back has to restore the stock status as well
  // as cut the tie to the shipment.
  const back = { shipmentItemId: null, allocStatus: 'pickable', stockStatus: 'in_stock' };
  expect(stored(roll.id)).toMatchObject(back);
});

test('a roll that has left with a shipment is neither put back nor voided', async () => {
  const { roll, variant } = setup({ stockStatus: 'shipped', stockPositionId: null });
  // The status of the shipment is what differs from the test before: `picking` let the roll be put
  // back, `shipped` doesn't.
  const shipment = company.create('Shipment', { number: 'CK1', status: 'shipped' });
  const line = company.create('ShipmentItem', { shipmentId: shipment.id, productVariantId: variant.id });
  company.records.put({ ...roll, shipmentItemId: line.id });
  await open();
  // The print button sits in the same footer as the main action. Once it is there, a missing
  // '取消配货' is no longer a matter of loading.
  await screen.findByRole('button', { name: '补打不干胶' });
  expect(screen.queryByText('取消配货')).toBeNull();
  expect(screen.queryByText('作废布匹')).toBeNull();
});

test.each([
  ['a roll', {}],
  ['a roll without a place', { stockPositionId: null }],
])('%s moves to the position that is chosen', async (_, values) => {
  const { roll, there } = setup(values);
  await open();
  await choose('更改仓位');
  // Nothing is chosen in advance, even for a roll that has a position, so confirming at once is
  // refused. That error stays first in `reports` for the later check.
  await tap('确定');
  await tells('error 请选择仓位');
  await tap('仓位');
  await secondThought();
  await tap('02');
  // The wheels have this button, too; the other one ends the screen.
  await userEvent.press(screen.getAllByRole('button', { name: '确定' }).at(-1)!);
  // This text joins the names of zone, shelf and position; '成品仓 02' below is the position's
  // `stockFullName`, which the detail page shows after the move.
  await screen.findByText('A 区 A-01 02');
  await tap('确定');
  await tells('error 请选择仓位', 'success 更改仓位成功');
  await screen.findByText('成品仓 02');
  expect(stored(roll.id)?.stockPositionId).toBe(there.id);
});

test('bulk goods become a sample, and a roll that is held leaves the warehouse by hand', async () => {
  const { roll } = setup();
  // `holding` is what adds '该布匹已预占' to both questions. It outlasts the change to a sample, since
  // the second question still mentions it.
  company.update('BatchCloth', roll.id, { allocStatus: 'holding' });
  await open();
  await choose('转为样品布匹');
  await screen.findByText('该布匹已预占，确定将该布匹转为样品布匹吗？');
  await tap('确认');
  await tells('success 转为样品布匹成功');
  expect(stored(roll.id)?.sample).toBe(true);
  await secondThought();
  await choose('转为出仓状态');
  await screen.findByText('该布匹已预占，当前布匹状态为 已入仓, 您确定要转为 已出仓 吗？');
  await tap('确认');
  await tells('success 转为样品布匹成功', 'success 转为已出仓布匹成功');
  expect(stored(roll.id)?.stockStatus).toBe('shipped');
});

test('a roll is held for an order', async () => {
  const { roll } = setup();
  const order = company.create('Order', { orderNumber: 'XS-1' });
  await open();
  await choose('预占');
  await tap('保存');
  await tells('error 请选择关联订单');
  await tap('关联订单');
  await tap('XS-1');
  await tap('完成');
  await tap('保存');
  await tells('error 请选择关联订单', 'success 更新成功');
  // The hold keeps the type and id of the order, while the activity below is written with its
  // number, XS-1.
  expect(stored(roll.id)?.hold).toEqual({ holdType: 'Order', holdId: order.id });
  expect(company.all('Activity').at(-1)).toMatchObject({ text: '预占 XS-1' });
  await tap('更多操作');
  await screen.findByText('编辑布匹');
  // The entry goes only when the page has the roll's new state, hence the wait.
  await waitFor(() => expect(screen.queryByText('预占')).toBeNull());
  // Voiding the order frees the roll: its hold is cleared and it can be picked again.
  company.void('Order', order.id);
  expect(stored(roll.id)).toMatchObject({ hold: null, allocStatus: 'pickable' });
});

describe('editing', () => {
  const edit = async () => {
    await open();
    await choose('编辑布匹');
    await screen.findByLabelText('主单位');
  };

  test('sends only what was changed, so that a cut made meanwhile stays', async () => {
    const { roll } = setup({ width: 148, widthUnit: 'cm' });
    await edit();
    // The open form still holds 64.6. If the request carried that quantity along, the cut to 60
    // would be undone.
    company.update('BatchCloth', roll.id, { unifieldLabelValue: 60 });
    // A roll number alone is refused, because `vatCount` means nothing without a `vatNum`.
    await type('卷号', '12');
    await tap('提交');
    await tells('error 请输入缸号');
    await type('缸号', '7');
    await type('门幅', '');
    await tap('提交');
    await tells('error 请输入缸号', 'success 更新成功');
    // Text becomes a number ('12' is sent as 12), an emptied field is sent as null, and the
    // untouched quantity is left out altogether.
    expect(sent('updateBatchCloth').at(-1)).toEqual({
      id: roll.id,
      dyeVat: { vatNum: '7', vatCount: 12 },
      width: null,
    });
    expect(stored(roll.id)).toMatchObject({ unifieldLabelValue: 60, dyeVat: { vatNum: '7', vatCount: 12 } });
  });

  test('measures a roll without units in those that the company uses', async () => {
    const { roll } = setup();
    // Updates the setting if the company already has one, so that there are never two with the
    // same code.
    const width = company.all('Setting').find(({ code }) => code === 'width_unit');
    if (width) company.update('Setting', width.id, { val: 'in' });
    else company.create('Setting', { code: 'width_unit', val: 'in' });
    await edit();
    await type('门幅', '58');
    await tap('提交');
    await tells('success 更新成功');
    expect(stored(roll.id)).toMatchObject({ width: 58, widthUnit: 'in' });
  });

  test('asks before a corrected quantity brings back what was cut off meanwhile', async () => {
    const { roll } = setup();
    await edit();
    // Three figures now differ: the form began with 64.6, the server has 60, and the user is about
    // to type 66.4.
    company.update('BatchCloth', roll.id, { unifieldLabelValue: 60 });
    await type('主单位', '66.4');
    await tap('提交');
    await screen.findByText(/主单位：60（您填写的是：66.4）/);
    await tap('取消');
    expect(stored(roll.id)?.unifieldLabelValue).toBe(60);
    // Nothing is typed again: cancelling has to leave 66.4 in the form, and the next submit has to
    // ask once more.
    await tap('提交');
    await tap('仍要保存');
    await tells('success 更新成功');
    expect(stored(roll.id)?.unifieldLabelValue).toBe(66.4);
  });

  // The roll has 58 metres for 20 kg, that is 2.9 metres per kg, so 25 kg give 72.5. The last case
  // types the original 58 again, which must count as the user's own figure although it equals the
  // old one.
  test.each([
    ['what nobody has touched', [], 72.5],
    ['not what was measured', ['60'], 60],
    ['not what is still right', ['70', '58'], 58],
  ])('the second figure follows the main one: %s', async (_, typed, metres) => {
    const { roll } = setup({
      unifieldLabelValue: 20,
      unifieldLabelUnit: 'kg',
      secondaryLabelValue: 58,
      secondaryLabelUnit: 'meter',
    });
    await edit();
    await type('主单位', '25');
    // The derived figure has to arrive first, so that what is typed afterwards replaces it and not
    // the other way round.
    await screen.findByDisplayValue('72.5');
    for (const text of typed) await type('副单位', text);
    await tap('提交');
    await tells('success 更新成功');
    expect(stored(roll.id)).toMatchObject({ unifieldLabelValue: 25, secondaryLabelValue: metres });
  });

  test('a parent roll has a number of its own, and the quantity of what it holds', async () => {
    const { roll, variant } = setup();
    const child = { productVariantId: variant.id, unifieldLabelUnit: 'meter', sample: false };
    company.create('BatchCloth', { ...child, unifieldLabelValue: 30, parentId: roll.id });
    await edit();
    // The quantity of a parent can't be typed, and the request below accordingly carries just the
    // id and the package number, as a number.
    expect(screen.getByLabelText('主单位')).toBeDisabled();
    await type('包号', '7');
    await tap('提交');
    await tells('success 更新成功');
    expect(sent('updateBatchCloth').at(-1)).toEqual({ id: roll.id, packageNumber: 7 });
    expect(company.read(stored(roll.id)!, 'packageNumber')).toBe(7);
  });

  // An empty, zero or negative quantity gets the same message, while text that isn't a number is
  // refused with the name of the field.
  test.each([
    ['', '请输入数量'],
    ['0', '请输入数量'],
    ['-5', '请输入数量'],
    ['一', '主单位只能填写数字'],
  ])('refuses the quantity "%s"', async (quantity, refusal) => {
    setup();
    await edit();
    await type('主单位', quantity);
    await tap('提交');
    await tells(`error ${refusal}`);
  });

  test('takes the last of its staff away', async () => {
    const member = company.all('Employee').find(({ name }) => name === '陈思远');
    const { roll } = setup({ employeeIds: [member!.id] });
    const setting = company.all('Setting').find(({ code }) => code === 'digital_production')!;
    // Switched on before the page opens, so that the page already loads with it.
    company.update('Setting', setting.id, { flag: true });
    await edit();
    await tap('业绩员工');
    // The roll's only employee is ticked at first, so this press unticks the box and leaves an
    // empty list.
    await userEvent.press(await screen.findByRole('checkbox', { name: /陈思远/ }));
    await tap('完成');
    await tap('提交');
    await tells('success 更新成功');
    // An empty list is a change like any other: if it were taken for a missing value and left out,
    // the employee would stay.
    expect(stored(roll.id)?.employeeIds).toEqual([]);
  });
});
