/*
 * Plays transfers through their screens and checks the outcome in the company's records, the
 * reports and what is on display. `stock` lays in two warehouses and four rolls, and `transfer`
 * builds a transfer upon them with a chosen status and number of lines. `hooks` lets the next
 * answer fail, get lost or wait, which is how the tests reach the cases of refusal and delay.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  company,
  hooks,
  openScreen,
  reports,
  secondThought,
  shoot,
  signInAs,
  tap,
  tapInVain,
  type,
} from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';

/** Two warehouses, and rolls of two colours in the first. */
function stock() {
  // The position ids are fixed, 8000000001 for the first warehouse and 8000000002 for the second,
  // so that rolls can be laid there by a literal id.
  const [from, to] = ['成品仓', '样品仓'].map((name, index) => {
    const positionId = `800000000${index + 1}`;
    // Only the first warehouse has a manager; the test of the creation waits for this employee's
    // name once that warehouse is chosen.
    const managerIds = index ? [] : [company.all('Employee')[2]!.id];
    const warehouse = company.create('Warehouse', { name, defaultPositionId: positionId, managerIds });
    company.create('StockPosition', { id: positionId, name: 'A1', warehouseId: warehouse.id });
    return warehouse;
  });
  const product = company.create('Product', { name: 'JC01', title: '斜纹' });
  const variants = ['C1', 'C2'].map((code) => {
    const colorId = company.create('Color', { code }).id;
    return company.create('ProductVariant', { productId: product.id, colorId, quantityUnit: 'meter' });
  });
  // Gives four rolls of 50 metres in the order C1, C1, C2, C2, with codes from 2609000001 to
  // 2609000012. So rolls[0] and rolls[1] suit the first line of a transfer and rolls[2] the
  // second.
  const rolls = variants.flatMap((variant, colour) =>
    [1, 2].map((number) =>
      company.create('BatchCloth', {
        code: `26090000${colour}${number}`,
        productVariantId: variant.id,
        stockStatus: 'in_stock',
        stockPositionId: '8000000001',
        unifieldLabelValue: 50,
        unifieldLabelUnit: 'meter',
      }),
    ),
  );
  return { from: from!, to: to!, variants, rolls };
}

/**
 * With `lines` at 1 only C1 is wanted, while the rolls of C2 still lie in stock. Each line asks
 * for 100 metres in 2 rolls, which the two rolls of its colour fill exactly.
 */
function transfer(status = 'picking', lines = 2) {
  const { from, to, variants, rolls } = stock();
  const { id } = company.create('TransferShipment', {
    number: 'DC1',
    status,
    fromWarehouseId: from.id,
    toWarehouseId: to.id,
    items: variants.slice(0, lines).map((variant) => ({
      productVariantId: variant.id,
      quantity: 100,
      quantityUnit: 'meter',
      expectedBatchCount: 2,
    })),
  });
  // Read back from the stored transfer, because the tests need the ids that its lines were given.
  const items = company.list(company.need('TransferShipment', id), 'items');
  return { id, items, rolls, to };
}

/**
 * Follows the link from roll to line in the records, so it tells what was really picked, whatever
 * the screen shows.
 */
const codesOn = ({ id }: { id: string }) =>
  company.records.leadingTo('BatchCloth', 'transferShipmentItemId', id).map(({ code }) => code);
const statusOf = (id: string) => company.need('TransferShipment', id).status;

test('a new transfer is made once, with a line for each colour, and the list shows it', async () => {
  const { from, variants } = stock();
  // Chosen only at the preview, in place of the first target; the stored transfer must name this
  // one.
  const corrected = company.create('Warehouse', { name: '外仓' });
  await openScreen('TransferShipments');
  await screen.findByText('全部 ( 0 )');
  await tap('新建');
  await tap('下一步');
  // The form holds the user back until a source warehouse is chosen.
  expect(reports).toContain('error 请选择来源仓库');
  await tap('来源仓库');
  await tap('成品仓');
  await tap('完成');
  await screen.findByText(company.all('Employee')[2]!.name);
  await tap('发往仓库');
  await tap('样品仓');
  await tap('完成');
  await secondThought();
  await tap('下一步');
  await tap('货号或品名');
  await tap('JC01 - 斜纹');
  await tap('完成');
  await tap('花色');
  await tap('色号: C1 ( JC01 - 暂无坯布 )');
  await tap('色号: C2 ( JC01 - 暂无坯布 )');
  await tap('完成');
  await type('数量', '-60');
  await tap('提交');
  expect(reports).toContain('error 数量不能为负数');
  await type('数量', '60');
  // The fraction is cut off and not rounded: the stored lines must say 3 rolls, where rounding
  // would give 4.
  await type('匹数', '3.7');
  await secondThought();
  await tap('提交');
  await screen.findByText('调仓单预览');
  // Whoever has chosen the wrong target corrects it here.
  await tap('修改基础信息');
  await tap('发往仓库');
  await tap('外仓');
  await tap('完成');
  await tap('保存');
  await screen.findByText('外仓');
  // Two steps back lead to the beginning of the wizard, which must show the corrected target as
  // well.
  await act(async () => goBack());
  await act(async () => goBack());
  await screen.findByText('外仓');
  await secondThought();
  await tap('下一步');
  // The transfer is made but its answer gets lost, so the user sees an error. The second press
  // must then warn that the transfer may exist already.
  hooks.next({ lost: true }, 'createTransferShipment');
  await tap('完成');
  await waitFor(() => expect(reports.at(-1)).toMatch(/^error /));
  await tap('完成');
  await screen.findByText('调仓单可能已经创建');
  await tap('取消');
  // Matching against an array also checks its length, so a second transfer would fail here.
  expect(company.all('TransferShipment')).toMatchObject([
    { fromWarehouseId: from.id, toWarehouseId: corrected.id, status: 'pending', dueAt: null },
  ]);
  // The quantity and the rolls were typed once and hold for both colours.
  const lines = company.all('TransferShipmentItem');
  expect(lines).toMatchObject(
    variants.map(({ id }) => ({ productVariantId: id, quantity: 60, expectedBatchCount: 3 })),
  );
});

test('a line that is opened again tells what lies in the warehouse from which it leaves by now', async () => {
  const { variants } = stock();
  company.create('Warehouse', { name: '外仓' });
  // Seven metres of C1 lie in the second warehouse, so the free stock depends on the source: 2 ×
  // 50 = 100 in the first, 7 here.
  company.create('BatchCloth', {
    productVariantId: variants[0]!.id,
    stockStatus: 'in_stock',
    stockPositionId: '8000000002',
    unifieldLabelValue: 7,
    unifieldLabelUnit: 'meter',
  });
  const choose = async (field: string, option: string) => {
    await tap(field);
    await tap(option);
    await tap('完成');
  };
  await openScreen('CreateTransferShipment');
  await choose('来源仓库', '成品仓');
  await choose('发往仓库', '外仓');
  await tap('下一步');
  await choose('货号或品名', 'JC01 - 斜纹');
  await choose('花色', '色号: C1 ( JC01 - 暂无坯布 )');
  await screen.findByText('可配库存 100 米');
  await tap('提交');
  await tap('修改基础信息');
  // The field is found by the name it shows by now, since it already holds a choice.
  await choose('成品仓', '样品仓');
  await secondThought();
  await tap('保存');
  // The line was entered under the old source; opened again, it must show 7 and not the 100 it was
  // entered with.
  await tap('色号: C1 ( JC01 - 暂无坯布 )');
  await screen.findByText('可配库存 7 米');
});

test('a transfer goes its way, and its rolls arrive in the other warehouse', async () => {
  const { id, items, rolls, to } = transfer('pending', 1);
  await openScreen('TransferShipmentDetail', { data: { id } });
  await tap('通过审核');
  await tap('确定');
  await tap('扫码配货');
  await screen.findByText('等待扫码');
  await shoot(rolls[0]!.code, rolls[1]!.code);
  await waitFor(() => expect(codesOn(items[0]!)).toHaveLength(2));
  await waitFor(() => expect(screen.getAllByLabelText('移除')).toHaveLength(2));
  // Of the two rolls the first one scanned remains, so the button that is tapped belongs to the
  // later one.
  await tap('移除');
  await tap('确认');
  await waitFor(() => expect(codesOn(items[0]!)).toEqual([rolls[0]!.code]));
  await act(async () => goBack());
  await screen.findByText(/50 米 \/ 1 匹/);

  await secondThought();
  await tap('确认发货');
  // One roll of two is picked, so the question warns of a shortfall, yet it does not forbid the
  // shipping.
  await screen.findByText('尚有产品未完成配货');
  await screen.findByText('JC01 - C1 只配货 1 / 2 匹\n您确定要发货吗？');
  // The button of the question bears the same caption as the one in the footer; this tap confirms.
  await tap('确认发货');
  await waitFor(() => expect(statusOf(id)).toBe('shipped'));
  await waitFor(() => expect(screen.queryByText('作废')).toBeNull());
  await secondThought();
  await tap('确认收货');
  await tap('确定');
  await waitFor(() => expect(statusOf(id)).toBe('delivered'));
  // Receiving puts the roll into the default position of the target warehouse, where it can be
  // picked again.
  expect(company.need('BatchCloth', rolls[0]!.id)).toMatchObject({
    stockStatus: 'in_stock',
    allocStatus: 'pickable',
    stockPositionId: to.defaultPositionId,
  });
  // On its way back it still counts among what has come.
  const { productVariantId, quantityUnit } = items[0]!;
  const back = company.create('TransferShipmentItem', { productVariantId, quantityUnit, quantity: 50 });
  company.records.put({ ...company.need('BatchCloth', rolls[0]!.id), transferShipmentItemId: back.id });
  expect(company.read(company.need('TransferShipmentItem', items[0]!.id), 'batchCount')).toBe(1);

  // Rolls of a delivered transfer can still be marked with a colour, by way of `markRolls`.
  await tap('已配布匹');
  await tap('选择布匹');
  await fireEvent.press(screen.getByRole('checkbox'));
  await tap('提交 ( 1 )');
  await tap('红色');
  await waitFor(() => expect(reports).toContain('success 标记成功'));
  expect(company.need('BatchCloth', rolls[0]!.id).colorTag).toBe('red');
  await act(async () => goBack());
});

test('rolls find their lines by themselves, and what is cut off is picked, too', async () => {
  const { id, items, rolls } = transfer();
  await openScreen('TransferShipmentDetail', { data: { id } });
  await tap('更多');
  await tap('批 量 配 货');
  await screen.findByText('等待扫码');
  // One roll of each colour in a single session: each has to land on the line of its own variant.
  await shoot(rolls[0]!.code, rolls[2]!.code);
  await waitFor(() => expect(items.map(codesOn)).toEqual([[rolls[0]!.code], [rolls[2]!.code]]));
  await tap(`分匹 ${rolls[2]!.code}`);
  // Cutting 20 metres off a roll of 50 leaves 30 and 20 on the same line. With the 50 of the other
  // line the total stays 100 metres, but in 3 rolls.
  await type('数量', '20');
  await tap('保存');
  await waitFor(() => expect(reports).toContain('success 分匹成功'));
  expect(codesOn(items[1]!)).toHaveLength(2);
  await screen.findByText(/总计已配: 100 米，3匹/);
});

test('two lines of one cloth are picked one by one; a roll that was made and refused can be tried again', async () => {
  const { id, items } = transfer('picking', 1);
  const { productVariantId, quantityUnit } = items[0]!;
  // With two lines of the same cloth a scanned roll could belong to either, so picking for the
  // whole transfer is refused and has to be done line by line.
  company.create('TransferShipmentItem', { shipmentId: id, productVariantId, quantityUnit, quantity: 9 });
  await openScreen('TransferShipmentDetail', { data: { id } });
  await tap('更多');
  await tap('批 量 配 货');
  expect(reports.at(-1)).toMatch(/^error .*有多项，请逐项配货$/);
  await tap('扫码配货');
  await tap('手动出仓');
  // Creating the roll succeeds and only the picking after it fails.
  hooks.next({ message: '网络繁忙' }, 'getBatchClothOutOfStock');
  await type('长度', '48');
  await tap('创建出仓');
  await waitFor(() => expect(reports.at(-1)).toMatch(/^error 布匹 \d{10} 已创建，但没有配货：网络繁忙$/));
  const [made] = company.all('BatchCloth').slice(-1);
  // The code of the new roll waits in the input, so another try picks that roll instead of making
  // a second one.
  expect(screen.getByLabelText('使用码枪或手动输入布匹编号')).toHaveDisplayValue(made!.code);
});

test('a roll that is still on its way into stock is not offered by its length', async () => {
  const { id, rolls } = transfer('picking', 1);
  // The length matches what is typed below, so only the pending stock status can keep the roll
  // from being offered.
  company.records.put({ ...rolls[0]!, stockStatus: 'pending', unifieldLabelValue: 48 });
  await openScreen('TransferShipmentDetail', { data: { id } });
  await tap('扫码配货');
  await tap('手动出仓');
  await type('长度', '48');
  await fireEvent.press(screen.getByRole('switch'));
  await tap('创建出仓');
  // Comparing the whole list shows that this was the only report.
  await waitFor(() => expect(reports).toEqual(['short 没有相关布匹，请手动创建']));
});

test('rolls are looked up once however often that is asked for, and who has gone on is not called back', async () => {
  const { id, rolls } = transfer('picking', 1);
  await openScreen('TransferShipmentDetail', { data: { id } });
  // Holds the answer back, so the look-up is still under way during the next taps.
  const answer = hooks.hold('recommandedBatchCloths');
  await tap('选择布匹');
  await secondThought();
  await tapInVain('选择布匹');
  await screen.findByText('加载中...');
  await tap('扫码配货');
  answer();
  await waitFor(() => expect(screen.queryByText('加载中...')).toBeNull());
  expect(hooks.count('recommandedBatchCloths')).toBe(1);
  // The late answer arrives after the user has gone on to scanning and must not open the list of
  // rolls over it.
  expect(currentRoute()?.name).toBe('TransferShipmentPickingStorage');
  await act(async () => goBack());
  await tap('智能配货单');
  await screen.findByText(`编号：${rolls[0]!.code}`);
});

test('products that are refused stay in their form, until the transfer has taken them', async () => {
  const { id } = transfer('picking', 1);
  await openScreen('TransferShipmentDetail', { data: { id } });
  await tap('更多');
  for (const step of ['新 增 产 品', '货号或品名', 'JC01 - 斜纹', '完成', '花色']) await tap(step);
  await tap('色号: C2 ( JC01 - 暂无坯布 )');
  await tap('完成');
  await type('数量', '30');
  // The first attempt is refused. The typed 30 must still be there, because the form goes back
  // only after a success.
  hooks.next({ message: '该调仓单已锁定' }, 'batchCreateTransferShipmentItem');
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('error 该调仓单已锁定'));
  expect(screen.getByLabelText('数量')).toHaveDisplayValue('30');
  await secondThought();
  await tap('提交');
  await screen.findByText('产品信息 ( 2 )');
  // The form has closed only now, after the second attempt was accepted.
  await waitFor(() => expect(screen.queryByLabelText('数量')).toBeNull());
});

test('a line stays when a colleague has sent the transfer meanwhile, and its rolls arrive', async () => {
  const { id, items, rolls } = transfer('picking', 1);
  company.records.put({ ...rolls[0]!, transferShipmentItemId: items[0]!.id, allocStatus: 'picked' });
  await openScreen('TransferShipmentDetail', { data: { id } });
  await screen.findByText('作废');
  // Changed behind the screen's back: it still shows the button for voiding, though the transfer
  // has left.
  company.update('TransferShipment', id, { status: 'shipped' });
  await tap('作废');
  await tap('确定');
  await waitFor(() => expect(reports).toEqual([expect.stringContaining('已发货，不能作废单项')]));
  // The roll still hangs on the line, so the refused voiding has touched neither.
  expect(codesOn(items[0]!)).toEqual([rolls[0]!.code]);
  // The screen has caught up with the new status and offers the receipt.
  await screen.findByText('确认收货');
});

test('what keeps a line is looked up for that line, and the transfer is not voided with it', async () => {
  const { id, items } = transfer('picking', 1);
  await openScreen('TransferShipmentDetail', { data: { id } });
  hooks.next({ message: '此数据与其他数据有关联', code: 40003 }, 'deleteTransferShipmentItem');
  for (const step of ['作废', '确定', '查看关联数据']) await tap(step);
  await screen.findByText('已没有关联数据，可返回重新作废单项');
  // The look-up must carry the id and type of the line; those of the transfer would lead to
  // voiding the whole.
  expect(currentRoute()?.params).toMatchObject({ id: items[0]!.id, destroyingType: 'TransferShipmentItem' });
});

test('who may not approve neither approves nor refuses', async () => {
  const { id } = transfer('pending');
  // Found by role and not by name, so the test does not depend on who holds that role.
  const keeper = company
    .all('Employee')
    .find((employee) => company.read(employee, 'role.name') === 'warehouse_keeper')!;
  await signInAs(keeper.name);
  await openScreen('TransferShipmentDetail', { data: { id } });
  await screen.findByText('通过审核');
  // Both buttons are on display, but a tap may neither open the question nor change the status.
  for (const title of ['通过审核', '拒绝审核']) await tapInVain(title);
  expect(screen.queryByText('请确认')).toBeNull();
  expect(statusOf(id)).toBe('pending');
});
