/*
 * Works the opening-stock screen through the words and buttons a user sees, then compares the
 * records it leaves in the company and the reports it shows. setup makes the records first; after
 * that a test may change a setting or add goods, and only then opens the screen. Amounts are kept
 * either as one quantity per warehouse or as single rolls at a position, depending on a setting
 * and on the kind of goods, and the tests cover both ways.
 */
import { screen, userEvent, waitFor } from '@testing-library/react-native';
import { company, openScreen, pressTwice, reports, tap, type } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';

/** Two warehouses with a position each, and a cloth of which a roll is in stock. */
function setup() {
  // The positions share the name A1-1 and the shelves the name A1, so that only the zone in front,
  // as in 成品仓A区 A1 A1-1, tells which warehouse a position belongs to.
  const places = ['成品仓', '坯布仓'].map((name) => {
    const warehouse = company.create('Warehouse', { name });
    const zone = company.create('StockZone', { name: `${name}A区`, warehouseId: warehouse.id });
    const shelf = company.create('Shelf', { name: 'A1', zoneId: zone.id });
    const position = company.create('StockPosition', {
      name: 'A1-1',
      shelfId: shelf.id,
      warehouseId: warehouse.id,
    });
    return { warehouse, position };
  });
  const variant = company.create('ProductVariant', {
    name: '60 支府绸坯',
    variantCategory: 'raw',
    quantityUnit: 'meter',
  });
  // This roll has no stockPositionId. The test that counts by roll relies on that to tell the
  // rolls it has entered from this one.
  company.create('BatchCloth', {
    productVariantId: variant.id,
    stockStatus: 'in_stock',
    unifieldLabelValue: 1,
    unifieldActualValue: 1,
    unifieldLabelUnit: 'meter',
  });
  return { places, variant };
}

/**
 * Waits for the name of the first warehouse, which the form takes by default, so that nothing is
 * tapped before the warehouses have come.
 */
async function choose() {
  await screen.findByText('成品仓');
  await tap('产品');
  await tap('60 支府绸坯');
}

async function choosePosition(position: string) {
  await tap('仓位');
  // More than one button may be called 确定, and getByRole would throw on a second match, so the
  // first of them is taken.
  await userEvent.press(screen.getAllByRole('button', { name: '确定' })[0]!);
  await screen.findByText(position);
}

test('a quantity and its rolls come into stock once', async () => {
  const { places, variant } = setup();
  await openScreen('CreateWarehouseStock', { isWarehouseDetailMode: false });
  await choose();
  await tap('提交');
  // The whole list is compared, so a second message for the same press would fail here as well.
  expect(reports).toEqual(['error 请填写数量或匹数']);
  await tap('请填写数量');
  await type('数量', '88.5');
  await tap('保存');
  await screen.findByText('88.5 米');
  // Half a roll doesn't exist: 12.5 typed here is expected as a batchCount of 12, while the
  // quantity of 88.5 keeps its fraction.
  await type('匹数', '12.5');
  // Two presses must leave one record. toMatchObject compares the length of the array, too, so a
  // second WarehouseStock would fail below.
  await pressTwice('提交');
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  expect(company.all('WarehouseStock')).toMatchObject([
    {
      warehouseId: places[0]!.warehouse.id,
      productVariantId: variant.id,
      quantity: 88.5,
      batchCount: 12,
      quantityUnit: 'meter',
    },
  ]);
  expect(reports.at(-1)).toBe('success 创建期初库存成功');
});

test('what lies there in yards stays in yards when the cloth is corrected', async () => {
  setup();
  // This cloth is counted in meters like the first one, so a unit taken anew from the product
  // would show up as meter instead of yard.
  const other = { name: '40 支斜纹坯', variantCategory: 'raw', quantityUnit: 'meter' };
  company.create('ProductVariant', other);
  await openScreen('CreateWarehouseStock', { isWarehouseDetailMode: false });
  await choose();
  await tap('码');
  await tap('请填写数量');
  await type('数量', '100');
  await tap('保存');
  // The product changes after unit and quantity were given. Both must outlast it: 100 yards remain
  // 100 yards, neither converted nor relabelled.
  await tap('产品');
  await tap(other.name);
  await tap('提交');
  await waitFor(() =>
    expect(company.all('WarehouseStock')).toMatchObject([{ quantity: 100, quantityUnit: 'yard' }]),
  );
});

test('from the menu goods of any kind are offered, though none of them is in stock yet', async () => {
  setup();
  // No BatchCloth is made for these goods, so a list drawn from stock alone wouldn't offer them.
  const cloth = { variantCategory: 'finished', quantityUnit: 'meter' };
  company.create('ProductVariant', { ...cloth, name: 'JC0042', variantCode: 'C0012' });
  await openScreen('CreateWarehouseStock');
  await choose();
  // Another category empties the product that was chosen, which is why the placeholder has to come
  // back.
  await tap('成品');
  await screen.findByText('请选择产品');
  await tap('产品');
  await screen.findByText('JC0042');
  // queryByText gives null where findByText would throw. The raw cloth must not stand among the
  // finished goods.
  expect(screen.queryByText('60 支府绸坯')).toBeNull();
  await tap('JC0042');
  await screen.findByText('JC0042 色号: C0012');
});

test('where the company counts by roll, each quantity becomes one at the position, also the one typed last', async () => {
  const { places, variant } = setup();
  const mode = company.all('Setting').find(({ code }) => code === 'warehouse_stock_detail_mode')!;
  // Switched on before the screen opens, so that it starts out counting by roll.
  company.update('Setting', mode.id, { flag: true });
  // From the Work menu.
  await openScreen('CreateWarehouseStock');
  await choose();
  await choosePosition('成品仓A区 A1 A1-1');
  await tap('请填写数量');
  // Pressed without a quantity it must add no roll, or the totals below would be one too high.
  await tap('创建并提交');
  expect(reports).toEqual(['error 请输入数量且数量大于 0']);
  // The sheet stays open after each press, ready for the next roll: 10 and 20.5 make 2 rolls and
  // 30.5 meters.
  for (const quantity of ['10', '20.5']) {
    await type('数量', quantity);
    await tap('创建并提交');
  }
  await screen.findByText('共计 2 匹, 30.5 米');
  // The last roll is taken over by 保存 without a press on 创建并提交: 30.5 and 30 make 60.5 meters.
  await type('数量', '30');
  await tap('保存');
  await screen.findByText(/60.5 米/);

  // Another warehouse has other positions.
  await tap('仓库');
  await tap('坯布仓');
  await tap('完成');
  // The position belonged to the warehouse before, so it has to be chosen again before anything is
  // sent.
  await tap('提交');
  expect(reports.at(-1)).toBe('error 请选择仓位');
  await choosePosition('坯布仓A区 A1 A1-1');
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建期初库存成功'));
  const rolls = company.all('BatchCloth').filter(({ stockPositionId }) => stockPositionId);
  // Three typed quantities give three rolls in the order of typing, at the position of the second
  // warehouse and not of the one chosen first.
  expect(rolls.map((roll) => [roll.productVariantId, roll.stockPositionId, roll.unifieldLabelValue])).toEqual(
    [10, 20.5, 30].map((quantity) => [variant.id, places[1]!.position.id, quantity]),
  );
});

test('dyes are taken down by their weight, also where the company counts cloth by roll', async () => {
  setup();
  const mode = company.all('Setting').find(({ code }) => code === 'warehouse_stock_detail_mode')!;
  // The setting is on, yet the form must ask for no position here, and the 25 kg end as one
  // WarehouseStock.
  company.update('Setting', mode.id, { flag: true });
  company.create('ProductVariant', { variantCategory: 'material', name: '活性红', quantityUnit: 'kg' });
  await openScreen('CreateWarehouseStock');
  await tap('物料');
  await tap('产品');
  await tap('活性红');
  await tap('请填写数量');
  await type('数量', '25');
  await tap('保存');
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建期初库存成功'));
  expect(company.all('WarehouseStock')).toMatchObject([{ quantity: 25, quantityUnit: 'kg' }]);
});
