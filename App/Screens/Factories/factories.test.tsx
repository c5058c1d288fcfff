/*
 * Drives the factory screens as a user would and checks what they show against what the server's
 * engine has stored. A test puts records into `company`, opens a screen by its route name, taps
 * and types by visible text, and then reads `reports`, the requests sent or the records
 * themselves. Changes made by a colleague are played by calling `take` or `company.update` between
 * filling in a form and submitting it. Several tests compare the whole of `reports` or of a record
 * type, so they count on starting with none left over.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  answerOnce,
  company,
  hooks,
  openScreen,
  payload,
  ready,
  reports,
  secondThought,
  shoot,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';
import type { Row } from '../../../server/engine/records.ts';
import { bring, stockAt, take } from '../../../server/rules/factoryStocks.ts';

/** A factory with as much of each cloth as is named, and another one without any. */
function atFactory(held: Record<string, number>, category = 'finished') {
  // The first factory gets the goods; the second stays empty, to serve as the target of transfers
  // or as the wrong place.
  const [factory, other] = ['恒发染厂', '宏图后整理'].map((name) => company.create('Factory', { name }));
  const stocks = Object.entries(held).map(([name, quantity]) => {
    const { id } = company.create('ProductVariant', {
      name,
      variantCategory: category,
      quantityUnit: 'meter',
    });
    // The number is made from the name, so the stock of 斜纹 is 斜纹-7 and pickers show it as 斜纹 -
    // 斜纹-7.
    const stock = stockAt(company, {
      factoryId: factory!.id,
      productVariantId: id,
      quantityUnit: 'meter',
      rawNum: `${name}-7`,
    });
    // The stock is named as its own source, which makes this opening stock. Rolls are counted at
    // one per 100: 300 gives 3, 200 gives 2, and 60 rounds to 1.
    bring(company, stock, stock, { quantity, batchCount: Math.round(quantity / 100) });
    // Read after booking, so that the row handed back carries the quantity with which forms are
    // opened.
    return company.need('RawClothsStock', stock.id);
  });
  return { factory: factory!, other: other!, stocks };
}

/**
 * Looks the stock up anew by its id, because the rows that tests hold on to are from before the
 * booking under test.
 */
const left = ({ id }: { id: string }) => {
  const { quantity, batchCount } = company.need('RawClothsStock', id);
  return [quantity, batchCount];
};
/** A stock as the lists hand it over. */
const shown = (stock: Row) => ({
  ...stock,
  productVariant: { ...company.read(stock, 'productVariant'), availableImages: [] },
  quantityUnitLabel: { name: 'meter', zh_CN: '米' },
});
/** Ticks a stock, beside whose name stands what is left of it. */
const tick = async (name: string) => fireEvent.press(await screen.findByText(new RegExp(`^${name}.*剩余`)));
const sent = (name: string) => hooks.log.filter(({ operation }) => operation === name);
/**
 * The input of the latest request of that name, or undefined if none was sent.
 */
const inputOf = (name: string) => sent(name).at(-1)?.variables.input;

test('a factory shows its goods by kind and name, and a stock is corrected, closed and taken back', async () => {
  // Both stocks are finished goods, the kind with which the factory's screen starts.
  const { factory, stocks } = atFactory({ 斜纹: 300, 府绸: 200 });
  await openScreen('FactoryDetail', { id: factory.id });
  await screen.findByText('在厂坯号 ( 2 )');
  await type('产品或坯号', '府绸');
  await screen.findByText('在厂坯号 ( 1 )');
  // Goods of another kind aren't searched by a word that nobody sees any more.
  const answer = hooks.hold('factory');
  await tap('坯布');
  // Until the others are there, nobody books on the wrong ones.
  await waitFor(() => expect(screen.queryByText('投料')).toBeNull());
  // Only now does the answer for the other kind arrive. Both stocks are finished goods, so nothing
  // is found among raw cloth.
  answer();
  await screen.findByText('找不到相关信息');
  // A stock that is chosen by its name shows whatever kind it is of.
  await tap('产品筛选');
  await tap('斜纹 - 斜纹-7');
  await tap('完成');
  await screen.findByText('在厂坯号 ( 1 )');
  expect(screen.getByLabelText('产品或坯号')).toHaveDisplayValue('斜纹 - 斜纹-7');

  // An amount without a direction is refused. Once 减少库存 is chosen, the same 5 that was typed
  // before is still there and goes through.
  await tap('调整');
  await type('调整数量', '5');
  await tap('完成');
  expect(reports).toEqual(['error 请选择调整理由']);
  await tap('减少库存');
  await type('调整匹数', '1.5');
  await tap('完成');
  // 300 less 5 is 295. Rolls are kept whole: 3 less the typed 1.5 is stored as 2.
  await waitFor(() => expect(left(stocks[0]!)).toEqual([295, 2]));
  await screen.findByText(/295 米/);
  await secondThought();

  await tap('完成');
  // Closing a stock that isn't used up is allowed, but the question tells how much is left.
  await screen.findByText('确定完成产品 斜纹 - 斜纹-7 吗？\n还剩 295 米');
  await tap('确定');
  await screen.findByText('已完成坯号 ( 1 )');
  await tap('已完成坯号 ( 1 )');
  await tap('恢复');
  await tap('确定');
  await waitFor(() => expect(reports.at(-1)).toBe('success 恢复成功'));
  await act(async () => goBack());
  // Taken back, the stock counts among the open ones again.
  await screen.findByText('在厂坯号 ( 1 )');
  await act(async () => goBack());
});

test('the other stocks that are done with are there again once the one that was looked up is taken back', async () => {
  const { factory, stocks } = atFactory({ 斜纹: 300, 府绸: 200 });
  // A `completerId` is what makes a stock count as closed, so both are closed here without going
  // through the dialog.
  for (const { id } of stocks) company.update('RawClothsStock', id, { completerId: factory.id });
  await openScreen('FinishedRawClothsStocks', { id: factory.id });
  await screen.findByText('府绸');
  await tap('产品筛选');
  await tap('斜纹 - 斜纹-7');
  await tap('完成');
  // The list has to be narrowed to the one stock first; otherwise finding 府绸 at the end would
  // prove nothing.
  await waitFor(() => expect(screen.queryByText('府绸')).toBeNull());
  await tap('恢复');
  await tap('确定');
  // The stock that was looked up is no longer closed. Were the list still narrowed to it, it would
  // now be empty.
  await screen.findByText('府绸');
});

test('of two who correct the same mistake in a stock the second is asked', async () => {
  const { stocks } = atFactory({ 斜纹: 300 });
  await openScreen('ChangeRawCloth', { data: shown(stocks[0]!) });
  await tap('减少库存');
  await type('调整数量', '20');
  // A colleague books the same 20 while the form is filled in but not yet sent.
  take(company, stocks[0]!, stocks[0]!, { quantity: 20, batchCount: 0 });
  await tap('完成');
  // The form compares the 300 with which it was opened to the 280 of now, and asks before it takes
  // off another 20.
  await screen.findByText('您填写时，斜纹 - 斜纹-7 在厂库存由 300 米 变为 280 米');
  await tap('取消');
  // After cancelling, the stock is at 280 from the colleague's booking alone, not at 260.
  expect(left(stocks[0]!)[0]).toBe(280);
});

test('so is the second of two who correct what a warehouse keeps without rolls', async () => {
  // Only the product is used from here; the stock under test lies in a warehouse.
  const { productVariantId } = atFactory({ 斜纹: 300 }).stocks[0]!;
  const loose = company.create('WarehouseStock', {
    warehouseId: company.create('Warehouse', { name: '坯布仓' }).id,
    productVariantId,
    quantityUnit: 'meter',
    quantity: 100,
    batchCount: 2,
  });
  // The row has no number and no unit label. The question therefore names it 斜纹 - 暂无, and still
  // has to tell its quantities in 米.
  const data = { ...loose, productVariant: { id: productVariantId, name: '斜纹' }, quantityUnitLabel: null };
  await openScreen('ChangeRawCloth', { data, type: 'warehouseStock' });
  await tap('增加库存');
  await type('调整数量', '20');
  company.update('WarehouseStock', loose.id, { quantity: 120 });
  await tap('完成');
  await screen.findByText('您填写时，斜纹 - 暂无 仓库库存由 100 米 变为 120 米');
  await tap('取消');
  // 100 and the colleague's 20 make 120; a second 20 would have made it 140.
  expect(company.need('WarehouseStock', loose.id).quantity).toBe(120);
});

test('a new factory is handed on once it is made, and a refused one stays in its form', async () => {
  const callback = jest.fn();
  await openScreen('CreateFactory', { callback });
  await type('工厂名称', '恒发染厂');
  await type('账期时间', '0');
  await tap('创建工厂');
  // A payment term of 0 is refused, and the form keeps the name for the next try.
  expect(reports).toEqual(['error 账期时间不能为 0']);
  await type('账期时间', '30');
  // The server answers with neither a factory nor an error. That must count as a failure: it is
  // reported, and the callback isn't told of a factory that doesn't exist.
  answerOnce('createFactory', payload('createFactory', { factory: null, error: null }));
  await secondThought();
  await tap('创建工厂');
  await waitFor(() => expect(reports).toHaveLength(2));
  expect(callback).not.toHaveBeenCalled();
  await secondThought();
  await tap('创建工厂');
  await waitFor(() => expect(callback).toHaveBeenCalledTimes(1));
  // One factory is stored after three tries, with the corrected 30 and with a connector that
  // nobody typed in.
  expect(company.all('Factory')).toMatchObject([
    { name: '恒发染厂', billingInterval: 30, connectorIds: [company.called('Employee', '周雅琴').id] },
  ]);
});

test('what a plan uses is taken from a stock, also more than there is, but only for a plan', async () => {
  const { stocks } = atFactory({ 斜纹: 300 }, 'raw');
  const plan = company.create('Production', { sn: 'SC1', status: 'working' });
  const order = company.create('Order', { orderNumber: 'DD1' });
  const data = shown(stocks[0]!);
  await openScreen('CreateRawCloth', { data });
  // 350 of 300 is more than there is, which the form asks about but doesn't forbid.
  await type('使用数量', '350');
  await tap('完成');
  await screen.findByText(/投料数量 350 .*已超过 斜纹 - 斜纹-7 当前在厂库存 300/);
  await tap('确认');
  await tap('新增投料');
  await type('使用数量', '10');
  await tap('完成');
  // A stock can stand in the list only once; a second line for it is turned away with a hint to
  // edit the first.
  await waitFor(() => expect(reports).toEqual(['short 斜纹 - 斜纹-7 已添加过，请编辑原来的']));
  await secondThought();
  await tap('确认投料');
  await waitFor(() => expect(reports.at(-1)).toBe('error 请输入或扫描生产计划'));
  // A scanned code is the type of a record and its id, joined by a dollar sign. An order is read
  // correctly but refused, since only a plan can use up goods.
  await shoot(`Order$${order.id}`);
  await waitFor(() => expect(reports.at(-1)).toBe('error 这不是生产计划的编号'));
  await shoot(`Production$${plan.id}`);
  await screen.findByDisplayValue('SC1');
  await secondThought();
  // A colleague has used of it since the line was added.
  take(company, stocks[0]!, plan, { quantity: 100, batchCount: 0 });
  await tap('确认投料');
  // The colleague's 100 brought the stock from 300 to 200, so the 350 is asked about again,
  // against the new figure.
  await screen.findByText('您填写时，斜纹 - 斜纹-7 在厂库存由 300 米 变为 200 米，本次 350 米');
  await tap('仍要提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 投料成功'));
  // The refused second line left nothing behind: one item is sent, and it names the plan by id
  // because the plan was scanned.
  expect(inputOf('batchCreateRawClothsUsages').items).toEqual([
    { productionId: plan.id, rawClothsStockId: stocks[0]!.id, quantity: 350 },
  ]);
  // 300 less the colleague's 100 less 350 is −150: a stock may go below zero. The 3 rolls stay, as
  // neither booking named any.
  expect(left(stocks[0]!)).toEqual([-150, 3]);
});

test('a plan that was typed by its number gets nothing once it has ended, and is asked about where it is made elsewhere, or of another cloth', async () => {
  const { stocks, other } = atFactory({ 斜纹: 300 }, 'raw');
  const { id: rawProductVariantId } = company.create('ProductVariant', { name: '府绸' });
  // Ties the plan to another cloth: its product JC01 is made of this raw cloth, whose own goods
  // are 府绸, while the stock is 斜纹.
  const { id: rawClothId } = company.create('RawCloth', { name: '府绸', rawProductVariantId });
  const plan = company.create('Production', {
    sn: 'SC1',
    status: 'shipped',
    factoryId: other.id,
    productVariantId: company.create('ProductVariant', { name: 'JC01', rawClothId }).id,
  });
  const data = shown(stocks[0]!);
  await openScreen('CreateRawCloth', { data });
  await type('使用数量', '50');
  await tap('完成');
  await type('手动输入生产计划', 'SC1');
  await secondThought();
  await tap('确认投料');
  // A plan that has ended is refused outright, without a choice to go on.
  await waitFor(() => expect(reports).toEqual(['error 生产计划 SC1 目前为“已出厂”，请返回后重试']));
  // The plan is open again, but needs only 40 where 50 is to be used.
  company.update('Production', plan.id, { status: 'working', quantity: 40, quantityUnit: 'meter' });
  await secondThought();
  await tap('确认投料');
  // Place, cloth and quantity are all wrong here, and all three are told in one question, a line
  // for each.
  const others = ['SC1 使用 府绸，所选产品是 斜纹', 'SC1 未投坯数量只有 40 米，本次 50 米'];
  await screen.findByText(['SC1 在宏图后整理生产，所选产品在恒发染厂', ...others].join('\n'));
  await tap('取消');
  // Cancelling must leave no usage behind.
  expect(company.all('RawClothsUsage')).toEqual([]);
});

test('dye is put into a plan beside its cloth', async () => {
  const { stocks } = atFactory({ 活性红: 60 }, 'material');
  // 50 of dye goes into a plan for 40 metres. With raw cloth that would be asked about; dye isn't
  // measured against the cloth of the plan, so success is the only report.
  company.create('Production', { sn: 'SC1', status: 'working', quantity: 40, quantityUnit: 'meter' });
  await openScreen('CreateRawCloth', { data: shown(stocks[0]!) });
  await type('使用数量', '50');
  await tap('完成');
  await type('手动输入生产计划', 'SC1');
  await secondThought();
  await tap('确认投料');
  await waitFor(() => expect(reports).toEqual(['success 投料成功']));
});

test('for a plan the goods that it is made of are proposed, and further stocks of its factory', async () => {
  const { factory, stocks } = atFactory({ 府绸: 200, 斜纹: 300 }, 'intermediary');
  const plan = company.create('Production', { sn: 'SC1', status: 'working', factoryId: factory.id });
  // These parameters are what a plan passes on: its need of 120, its factory, and the product to
  // propose. With them the line for 斜纹 is there without a tap.
  await openScreen('CreateRawCloth', {
    production: {
      id: plan.id,
      sn: 'SC1',
      rawClothsUsageQuantity: { value: 120, unit: { name: 'meter', zh_CN: '米' } },
    },
    factory: { id: factory.id },
    variantCategory: 'intermediary',
    orderByProductName: '斜纹',
    productVariantId: stocks[1]!.productVariantId,
  });
  await screen.findByText('斜纹 - 斜纹-7');
  await tap('请选择产品');
  await tick('府绸 - 府绸-7');
  await tap('完成');
  await secondThought();
  await tap('完成');
  await tap('确认投料');
  // No quantity was typed, so each of the two lines took the plan's 120: 200 becomes 80 and 300
  // becomes 180. The rolls stay as they were.
  await waitFor(() =>
    expect(stocks.map(left)).toEqual([
      [80, 2],
      [180, 3],
    ]),
  );
});

test('loose goods of a warehouse are used as well, and only they', async () => {
  const warehouse = company.create('Warehouse', { name: '坯布仓' });
  const variant = company.create('ProductVariant', {
    name: '斜纹',
    variantCategory: 'raw',
    quantityUnit: 'meter',
  });
  const place = { warehouseId: warehouse.id, productVariantId: variant.id, quantityUnit: 'meter' };
  const stock = company.create('WarehouseStock', { ...place, quantity: 300, batchCount: 3 });
  const plan = company.create('Production', { sn: 'SC1', status: 'working' });
  // With these two modes the form draws on warehouse stock, and its button and message say 投坯
  // instead of 投料.
  await openScreen('CreateRawCloth', { stockMode: 'warehouseStock', mode: 'onlyRaw' });
  await tap('仓库库存');
  await tick('坯布仓 - 斜纹');
  await tap('完成');
  await type('使用数量', '120');
  await type('匹数', '1');
  await secondThought();
  await tap('完成');
  // Typed without the enter key.
  await type('手动输入生产计划', 'SC1');
  await tap('确认投坯');
  await waitFor(() => expect(reports).toEqual(['success 投坯成功']));
  // The plan was never looked up by the form, so its number is sent as typed. The server finds the
  // plan by it, as the `productionId` of the stored usage shows.
  expect(inputOf('batchCreateRawClothsUsages').items).toEqual([
    { productionSn: 'SC1', warehouseStockId: stock.id, quantity: 120, batchCount: 1 },
  ]);
  expect(company.need('WarehouseStock', stock.id).quantity).toBe(180);
  expect(company.all('RawClothsUsage')).toMatchObject([{ productionId: plan.id }]);
});

describe('transfers', () => {
  test('one stock goes whole, and the form says how much that is', async () => {
    const { stocks, other } = atFactory({ 斜纹: 300 });
    const data = { ...stocks[0]!, productVariant: { name: '斜纹' }, quantityUnitLabel: { zh_CN: '米' } };
    await openScreen('TransferRawCloth', { data });
    await screen.findByText('( 剩余数量 300 米 )');
    await tap('是');
    await tap('接收工厂');
    await tap('恒发染厂');
    await tap('全发');
    await tap('完成');
    // The goods lie at 恒发染厂 already, so sending them there is refused.
    expect(reports).toEqual(['error 产品已经在该工厂，请选择其他工厂']);
    await tap('接收工厂');
    await tap('宏图后整理');
    await secondThought();
    // 全发 had filled in 300 and 3 rolls; now a colleague takes 100 and 1 roll of them.
    take(company, stocks[0]!, stocks[0]!, { quantity: 100, batchCount: 1 });
    await tap('完成');
    await waitFor(() =>
      expect(reports.at(-1)).toBe('error 斜纹 - 斜纹-7 在恒发染厂的库存不足，只剩 200 米 / 2 匹'),
    );
    // After the refusal the form shows the new remainder, so a second 全发 fills in 200 and can
    // succeed.
    await screen.findByText('( 剩余数量 200 米 )');
    await tap('全发');
    await secondThought();
    await tap('完成');
    await waitFor(() => expect(reports.at(-1)).toBe('success 转厂成功'));
    expect(left(stocks[0]!)).toEqual([0, 0]);
    // The other factory holds exactly what the last try sent, and nothing from the refused one.
    expect(company.list(other, 'RawClothsStock.factory')).toMatchObject([{ quantity: 200, batchCount: 2 }]);
  });

  test('several stocks go to another factory at once, each whole unless told otherwise', async () => {
    const { stocks, other } = atFactory({ 斜纹: 300, 府绸: 200 }, 'raw');
    await openScreen('RawClothsTransferList');
    await tap('创建');
    await tap('来源工厂');
    await tap('恒发染厂');
    await tap('接收工厂');
    await tap('宏图后整理');
    await secondThought();
    await tap('下一步');
    await tap('产品');
    for (const name of ['斜纹 - 斜纹-7', '府绸 - 府绸-7']) await tick(name);
    await tap('完成');
    await tap('数量');
    // Only this stock gets an amount of its own; 府绸 is left alone and goes whole.
    await type('斜纹 - 斜纹-7', '120');
    await tap('保存');
    await secondThought();
    await tap('提交');
    await screen.findByText('转厂单预览');
    await screen.findByText('数量总计：120 米,200 米');
    await tap('完成');
    await waitFor(() => expect(reports.at(-1)).toBe('success 创建产品转厂单成功'));
    // Of 斜纹 120 metres left and no rolls, since only metres were typed. 府绸 went whole, so its
    // rolls went too.
    expect(stocks.map(left)).toEqual([
      [180, 3],
      [0, 0],
    ]);
    expect(company.all('RawClothsTransfer')).toMatchObject([{ quantity: 120 }, { quantity: 200 }]);

    await tap('府绸');
    await screen.findByText('产品转厂单详情');
    await tap('确认签收');
    await type('签收数量', '198');
    await tap('提交');
    await tap('确定');
    await screen.findByText('该产品签收数量与实际发货数量不符');
    // Once signed for, a transfer can't be voided any more.
    expect(screen.queryByText('作废')).toBeNull();
    // The receiving factory is credited with the 198 signed for, not with the 200 sent.
    expect(company.list(other, 'RawClothsStock.factory').map(({ quantity }) => quantity)).toContain(198);
    await act(async () => goBack());
    await tap('斜纹');
    await tap('作废');
    await tap('确认');
    // Voiding a transfer that nobody has signed for gives the goods back: 180 and 120 make 300
    // again.
    await waitFor(() => expect(left(stocks[0]!)).toEqual([300, 3]));
    await screen.findByText('找不到相关信息');
  });

  test('of a stock from which more was used than was booked in, nothing is left to go', async () => {
    const { stocks } = atFactory({ 斜纹: 300 }, 'raw');
    company.update('RawClothsStock', stocks[0]!.id, { quantity: -50 });
    await openScreen('CreateRawClothTransfer');
    await tap('来源工厂');
    await tap('恒发染厂');
    await tap('接收工厂');
    await tap('宏图后整理');
    await secondThought();
    await tap('下一步');
    await tap('产品');
    await tick('斜纹 - 斜纹-7');
    await tap('完成');
    // Going whole means 0 here, not the −50 on the books.
    await screen.findByText('0 米');
    await tap('数量');
    await type('斜纹 - 斜纹-7', '-50');
    await tap('保存');
    await secondThought();
    await tap('提交');
    // A negative amount typed by hand is refused as well.
    expect(reports).toEqual(['error 数量不能为负数']);
  });

  test('what plans have made goes to another factory, and a second try sends only what is left', async () => {
    // The factory has no stock, because here the goods come from the plans and not from what lies
    // there.
    const { factory } = atFactory({});
    const items = ['SC1', 'SC2'].map((sn) => {
      const { id: productVariantId } = company.create('ProductVariant', {
        name: `布${sn}`,
        quantityUnit: 'meter',
      });
      const made = { quantity: 320, batchCount: 4, quantityUnit: 'meter', status: 'to_ship' };
      const plan = company.create('Production', { sn, productVariantId, factoryId: factory.id, ...made });
      const unit = { name: 'meter', zh_CN: '米' };
      return {
        id: plan.id,
        sn,
        quantity: 320,
        batchCount: 4,
        quantityUnitLabel: unit,
        productVariant: { name: sn },
      };
    });
    const callback = jest.fn();
    await openScreen('CreateProductionRawClothsShipment', {
      data: { items, fromProduction: true, callback },
    });
    await tap('工厂');
    await tap('宏图后整理');
    await secondThought();
    for (const yes of screen.getAllByText('是')) await fireEvent.press(yes);
    await tap('提交');
    // Nothing is filled in for either item yet, so there is nothing to send.
    expect(reports).toEqual(['error 请至少选择一个产品']);
    for (const [index, amount] of ['320', '400'].entries()) {
      // The pattern fits both wordings of the button, so the index keeps pointing to the right
      // item after the first one has been filled in.
      await fireEvent.press(screen.getAllByText(/^(完善|编辑)产品信息$/)[index]!);
      await screen.findByText('产品详情');
      await type('数量', amount);
      await tap('提交产品信息');
      await waitFor(() => expect(currentRoute()?.name).toBe('CreateProductionRawClothsShipment'));
    }
    const answer = hooks.hold('createRawClothsTransferFromProduction');
    await secondThought();
    await tap('提交');
    // Only the second item is asked about: 400 is more than its plan's 320, while the first sends
    // exactly what there is.
    await screen.findByText(/ 未出厂数量只有 320 米，本次 400 米$/);
    await tap('仍要提交');
    // The first request has to be under way before the failure is set up, so that the failure hits
    // the one after it.
    await waitFor(() => expect(hooks.count('createRawClothsTransferFromProduction')).toBe(1));
    hooks.next({ message: '网络繁忙' }, 'createRawClothsTransferFromProduction');
    answer();
    await waitFor(() => expect(reports.at(-1)).toMatch(/网络繁忙/));
    await secondThought();
    await tap('提交');
    await tap('仍要提交');
    await waitFor(() => expect(reports.at(-1)).toBe('success 生产计划工厂出厂成功'));
    // Exactly two transfers: the item that had gone through wasn't sent again on the second try.
    expect(company.all('RawClothsTransfer')).toMatchObject([
      { productionId: items[0]!.id, status: 'arrived', quantity: 320 },
      { productionId: items[1]!.id, status: 'arrived', quantity: 400 },
    ]);
    // The callback is called once, after everything has gone, with the ids of both plans,
    // including the one sent in the first try.
    expect(callback.mock.calls).toEqual([[items.map(({ id }) => id)]]);
  });
});

test('what came to a factory and left it leads to the record that has moved it', async () => {
  const { factory, stocks } = atFactory({ 斜纹: 300 });
  await openScreen('ProductVariantsWithStock');
  await tap('斜纹');
  await tap('在厂库存 ( 1 )');
  await tap(factory.name);
  await screen.findByText('成品在厂库存详情');
  await tap('缸号库存 ( 1 )');
  await tap('缸号：斜纹-7');
  await screen.findByText('当前缸号正品在厂库存：');
  // The opening stock was booked with the stock itself as source, so its history entry leads to
  // that stock.
  await tap('期初库存');
  expect(currentRoute()).toMatchObject({
    name: 'RawClothInFactory',
    params: { data: { id: stocks[0]!.id } },
  });
  await act(async () => goBack());

  // Goods that leave the factory need a warehouse to go to.
  company.create('Warehouse', { name: '成品仓' });
  await tap('出厂');
  await tap('完善产品信息');
  await screen.findByDisplayValue('斜纹-7');
  await tap('提交产品信息');
  await secondThought();
  await tap('确认提交');
  await screen.findByText('出库记录 ( 1 )');
  // The form took number, metres and rolls from the stock; nothing was typed.
  expect(company.all('ReceptionItem')).toMatchObject([
    { dyeVatNumber: '斜纹-7', expectedQuantity: 300, expectedBatchCount: 3 },
  ]);
  // The stock is emptied when the goods leave, not when they are signed for.
  expect(left(stocks[0]!)).toEqual([0, 0]);
  // The goods are on their way, and there somebody signs for them.
  await tap('出库记录 ( 1 )');
  await tap(company.all('Reception')[0]!.number);
  await screen.findByText('签收');
});

test('opening stock at a factory is taken down in its form', async () => {
  const { factory } = atFactory({});
  const cloth = { name: '斜纹坯', variantCategory: 'raw', quantityUnit: 'meter' };
  const { id: productVariantId } = company.create('ProductVariant', cloth);
  const label = { unifieldLabelValue: 1, unifieldActualValue: 1, unifieldLabelUnit: 'meter' };
  company.create('BatchCloth', { ...label, productVariantId, stockStatus: 'in_stock' });
  await openScreen('CreateRawClothsStock', { data: factory });
  await tap('产品');
  await tap('斜纹坯');
  await type('坯号', 'P1');
  await type('数量', '-1');
  await tap('提交');
  expect(reports).toEqual(['error 数量不能为负数']);
  await type('数量', '88.5');
  await secondThought();
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建期初库存成功'));
  // The half metre is kept, and the unit is that of the cloth.
  expect(company.all('RawClothsStock')).toMatchObject([
    { factoryId: factory.id, rawNum: 'P1', quantity: 88.5, quantityUnit: 'meter' },
  ]);
});

test('finished goods that a factory weighs are told as they are, also where their colour is kept in metres', async () => {
  const { factory } = atFactory({});
  const colour = { name: 'JC01', variantCategory: 'finished', quantityUnit: 'meter' };
  const { id } = company.create('ProductVariant', colour);
  // The stock is counted in kg although the product is kept in metres, so its amount can't be told
  // in the product's own unit.
  const stock = stockAt(company, { factoryId: factory.id, productVariantId: id, quantityUnit: 'kg' });
  bring(company, stock, stock, { quantity: 250, batchCount: 2 });
  await openScreen('ProductVariantInStockDetail', { data: { id } });
  // Twice before any tab is tapped, so the amount is neither dropped nor turned into metres.
  await waitFor(() => expect(screen.queryAllByText('250 公斤')).toHaveLength(2));
  await tap('在厂库存 ( 1 )');
  await tap(factory.name);
  await screen.findByText('当前正品在厂库存：');
  await waitFor(() => expect(screen.queryAllByText('250 公斤').length).toBeGreaterThan(1));
});

test('a factory and its stock tell all that came there and went', async () => {
  const { factory, other, stocks } = atFactory({ 斜纹: 300 });
  const [stock] = stocks as [(typeof stocks)[0]];
  const { productVariantId } = stock;
  const warehouse = company.create('Warehouse', { name: '坯布仓' });
  const plan = company.create('Production', { sn: 'SC1', status: 'working', factoryId: factory.id });
  const goods = { productVariantId, quantityUnit: 'meter', quantity: 100, batchCount: 1 };
  company.create('RawClothsShipment', {
    factoryId: factory.id,
    warehouseId: warehouse.id,
    status: 'shipped',
    items: [{ ...goods, status: 'delivered', rawNum: '斜纹-7', factoryNumber: 'W12', receivedQuantity: 98 }],
  });
  const [line] = company.all('RawClothsShipmentItem');
  // Books the 98 that were received rather than the 100 that were sent; the screen later shows 98
  // 米.
  bring(company, stock, line!, { quantity: 98 });
  const mine = { rawClothsStockId: stock.id, productVariantId };
  const used = company.create('RawClothsUsage', {
    ...mine,
    productionId: plan.id,
    quantity: 40,
    batchCount: 1,
  });
  take(company, stock, used, { quantity: 40, batchCount: 1 });
  company.create('RawClothsChange', {
    rawClothsStockId: stock.id,
    reason: 'reduce_stock',
    note: '盘点短少',
    quantity: -5,
  });
  // Same goods and number at the other factory, so that the transfer has a stock to lead to.
  const there = stockAt(company, { ...stock, factoryId: other.id });
  company.create('RawClothsTransfer', {
    fromStockId: stock.id,
    toStockId: there.id,
    quantity: 100,
    status: 'shipped',
  });
  company.create('Reception', {
    factoryId: factory.id,
    warehouseId: warehouse.id,
    status: 'arrived',
    items: [{ productVariantId, quantityUnit: 'meter', receivedQuantity: 60 }],
  });
  company.create('Contact', { name: '陈师傅', contactableId: factory.id, contactableType: 'Factory' });

  await openScreen('FactoryDetail', { id: factory.id });
  await tap('入厂记录 （1）');
  await screen.findByText('98 米');
  await tap('工厂出厂 （1）');
  // The totals are split by unit: the 60 were in metres, so nothing is counted in kilos.
  await screen.findByText('当前筛选结果共出厂 1 次，60 米，0 公斤');
  await tap('投料记录 （1）');
  await screen.findByText('1 匹 40 米');
  await tap('更多信息');
  await screen.findByText('账期时间');
  await tap('联系人 ( 1 )');
  await screen.findByText('陈师傅');

  await openScreen('RawClothInFactory', { data: { id: stock.id } });
  // Each tab is paired with a text from its own record, so a tab that showed the wrong records
  // would fail.
  const tabs = [
    ['入厂记录（1）', 'W12'],
    ['投料记录（1）', 'SC1'],
    ['转出记录（1）', '宏图后整理'],
    ['调整记录（1）', '盘点短少'],
  ];
  for (const [tab, told] of tabs) {
    await tap(tab!);
    await screen.findByText(told!);
  }
});

test('whoever has entered a factory isn’t offered what keepers do with the goods there', async () => {
  const { factory } = atFactory({ 斜纹: 300 });
  // The employee who signs in next is made the creator of this factory, which gives rights over
  // the factory but not over its goods.
  company.update('Factory', factory.id, { creatorId: company.called('Employee', '曹阿姨').id });
  await signInAs('曹阿姨');
  await openScreen('FactoryDetail', { id: factory.id });
  await screen.findByText('斜纹');
  // The buttons for the factory itself are there.
  await ready('添加库存');
  // Means something only after the wait for 添加库存: before the buttons are drawn, 完成 would be
  // missing for everybody.
  expect(screen.queryByText('完成')).toBeNull();
});
