/*
 * Checks what factories and suppliers are owed, first on the pure grade functions and then through
 * the screens, against records kept in a simulated company. Most screen tests begin with setup,
 * work the form by its visible Chinese labels, and compare the first payable with a sum worked out
 * by hand. Changes made directly on the company while a form is open play the part of a colleague.
 * A screen that is opened again after saving is preceded by secondThought.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { startTasks } from '@/Shell/Tasks/tasks';
import { company, hooks, isDone, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import { bill } from '../../../../server/rules/bills.ts';
import { processingOf } from '../../../../server/rules/grades.ts';
import { asQuantities, type GradedLengths, totalsOf, withLength, withoutLength } from './gradedLengths';

beforeAll(startTasks);

/**
 * The input that was sent with the named operation, for checking what the app asked for apart from
 * what came of it.
 */
const inputOf = (name: string) => hooks.asked(name).input;

/**
 * The roll count is zero because totalsOf counts the lengths of a detailed grade and ignores this
 * field.
 */
const rollOf = (level: string | null, length: number, price = 20): GradedLengths => ({
  level,
  isDetailed: true,
  lengths: [length],
  batchCount: 0,
  price,
});
/**
 * The length is that of all rolls together and isn't multiplied by their count: 100 in 5 rolls at
 * 10 costs 1000.
 */
const wholeOf = (level: string, length: number, batchCount: number, price: number): GradedLengths => ({
  level,
  isDetailed: false,
  lengths: [length],
  batchCount,
  price,
});
/**
 * Enters the grades one after another, as the form would. reduce also passes an index and the
 * array, which withLength ignores because it takes two parameters.
 */
const enter = (...added: GradedLengths[]) => added.reduce<GradedLengths[]>(withLength, []);

// The numbers are rolls, length and amount. In the first case the price goes from 20 to 99 and
// back to 20, and the last one holds for the whole grade: 33.5 at 20 is 670. Figures for a grade
// with one length replace the earlier ones, so 90 at 11 leaves 990 and nothing of the first 1000.
// An empty level and null are the same grade.
test.each([
  ['rolls of one grade', enter(rollOf('A', 10), rollOf('A', 12.5, 99), rollOf('A', 11)), 1, [3, 33.5, 670]],
  ['two grades', enter(wholeOf('A', 100, 5, 10), wholeOf('B', 50, 2, 12)), 2, [7, 150, 1600]],
  ['a grade that is entered anew', enter(wholeOf('A', 100, 5, 10), wholeOf('A', 90, 4, 11)), 1, [4, 90, 990]],
  ['rolls of no grade', enter(rollOf('', 10), rollOf(null, 5)), 1, [2, 15, 300]],
  ['a grade whose only roll was taken out', withoutLength(enter(rollOf('A', 9)), 0, 0), 0, [0, 0, 0]],
])('what is payable for %s', (_, grades, sections, [batchCount, length, amount]) => {
  expect(grades).toHaveLength(sections);
  expect(totalsOf(grades)).toEqual({ batchCount, length, amount });
});

// Each grade is rounded before they are added: 13.965 becomes 13.97 twice and 1.005 becomes 1.01,
// together 28.95. Adding first would give 28.935 and lose a cent. The server rule gets the same
// grades in the shape the form sends, and has to reach the same sum.
test('half cents are owed as the form shows them', () => {
  const grades = enter(wholeOf('A', 10.5, 1, 1.33), wholeOf('B', 10.5, 1, 1.33), wholeOf('C', 3, 1, 0.335));
  const line = { __typename: 'ReceptionItem', id: '', financialQuantities: asQuantities(grades) };
  expect([totalsOf(grades).amount, processingOf(line)]).toEqual([28.95, 28.95]);
});

/**
 * One arrived reception with two lines, 50 and 70 metres in two rolls each, and no price yet. What
 * is owed is returned as a function, because it has to be read anew after each save; it gives
 * undefined as long as there is no payable.
 */
function setup() {
  const factory = company.create('Factory', { name: '鸿运印染' });
  const variant = company.create('ProductVariant', { name: 'JC-1', quantityUnit: 'meter' });
  const reception = company.create('Reception', {
    number: 'RK1',
    status: 'arrived',
    arrivedAt: company.now(),
    factoryId: factory.id,
    items: [50, 70].map((receivedQuantity) => ({
      productVariantId: variant.id,
      quantityUnit: 'meter',
      expectedQuantity: receivedQuantity,
      expectedBatchCount: 2,
      receivedQuantity,
      receivedBatchCount: 2,
      currencyUnit: 'rmb',
    })),
  });
  return { lines: company.list(reception, 'items'), owed: () => company.all('Payable')[0]?.amount };
}

// The price has four decimals so that rounding shows: 62.5 at 2.0004 is 125.025, owed as 125.03.
// Without the roll of 50, 12.5 metres make 25.005, owed as 25.01.
test('a line is paid roll by roll, and what is entered later stands beside what was there', async () => {
  const { lines, owed } = setup();
  const [line] = lines;
  await openScreen('updaterReceptionItemDetail', { data: { id: line!.id } });
  await tap('细码');
  await type('等级', 'A');
  await type('单价', '2.0004');
  await tap('开始创建');
  await screen.findByText('创建');
  // The 50 metres received are those of the whole line, so they must not be offered as the length
  // of a single roll.
  expect(screen.queryByDisplayValue('50.00')).toBeNull();
  await type('长度', '50');
  await tap('创建');
  // A zero is refused with a message and adds no roll, which is why the count below is 2 and not
  // 3.
  await type('长度', '0');
  await tap('创建');
  expect(reports).toEqual(['error 请输入长度']);
  await type('长度', '12.5');
  await tap('创建');
  await tap('关闭');
  await screen.findByText('当前已创建 2 匹 62.5 米，共计 125.03 元');
  await tap('保存');
  await isDone();
  expect(owed()).toBe(125.03);

  // Opened again, the form has to show the saved rolls. The first tile removed is the roll of 50.
  await secondThought();
  await openScreen('updaterReceptionItemDetail', { data: { id: line!.id } });
  await screen.findByText('当前已创建 2 匹 62.5 米，共计 125.03 元');
  await fireEvent.press(screen.getAllByLabelText('移除')[0]!);
  await tap('保存');
  await isDone();
  expect(owed()).toBe(25.01);
});

// A is 10 at 20 and B 12.5 at 25, together 512.5. Another 11 of A add 220. The last metre of A
// comes with a price of 22, which then holds for all its 22 metres: 484 and 312.5 make 796.5.
test('rolls of two grades that lie mixed cost what was agreed for each', async () => {
  const { lines, owed } = setup();
  await openScreen('updaterReceptionItemDetail', { data: { id: lines[0]!.id } });
  await tap('细码');
  const enterRoll = async (level: string, length: string, price?: string) => {
    await type('等级', level);
    if (price) await type('单价', price);
    await tap('开始创建');
    await type('长度', length);
    await tap('创建');
    await tap('关闭');
  };
  await enterRoll('A', '10', '20');
  await enterRoll('B', '12.5', '25');
  // Naming A again must not carry over the price that was last typed for B, so the sum stays as it
  // was.
  await type('等级', 'A');
  await screen.findByText('当前已创建 2 匹 22.5 米，共计 512.5 元');
  await enterRoll('A', '11');
  await screen.findByText('当前已创建 3 匹 33.5 米，共计 732.5 元');
  // What is corrected holds for all rolls of the grade, also when one more follows.
  await enterRoll('A', '1', '22');
  // One that was entered by mistake is taken out again, and its grade still stands above.
  await enterRoll('C', '9');
  // The last tile is the only roll of C, so the grade disappears with it.
  await fireEvent.press(screen.getAllByLabelText('移除').at(-1)!);
  await tap('保存');
  await isDone();
  await secondThought();
  await openScreen('updaterReceptionItemDetail', { data: { id: lines[0]!.id } });
  // A level typed without any new length or price changes nothing in what is owed.
  await type('等级', 'B');
  await tap('保存');
  await isDone();
  expect(owed()).toBe(22 * 22 + 12.5 * 25);
});

// Runs the same steps for both kinds of record that the form can open. 52.5 kilograms are owed at
// 6.2, then 5.8, then 5.7, and each time the new amount takes the place of the old.
test.each(['ReceptionItem', 'RawClothsTransfer'])(
  'a price on a %s is corrected, and owed once',
  async (kind) => {
    const { lines, owed } = setup();
    const stock = company.create('RawClothsStock', { factoryId: company.all('Factory')[0]!.id });
    const goods = { quantityUnit: 'kg', expectedQuantity: 52.5 };
    // A reception line exists from setup and is only changed to kilograms. A transfer has to be
    // created, with a stock of the same factory as its origin.
    const { id } =
      kind === 'ReceptionItem'
        ? company.update(kind, lines[0]!.id, goods)
        : company.create(kind, { ...goods, fromStockId: stock.id });
    const open = async () => {
      await secondThought();
      await openScreen('updaterReceptionItemDetail', { type: kind, data: { id } });
    };
    const enterAt = async (price: string) => {
      await type('单价', price);
      await tap('开始创建');
      await type('长度', '52.5');
      await type('匹数', '1');
      await tap('创建');
    };
    await open();
    await screen.findByText('公斤');
    // A transfer can't be told another unit than its own.
    await waitFor(() => expect(!!screen.queryByText('米')).toBe(kind === 'ReceptionItem'));
    // There is no grade yet that could carry the price, so saving it alone is refused.
    await type('单价', '6.2');
    await tap('保存');
    await waitFor(() => expect(reports).toEqual(['error 还没有应付数量，请点击“开始创建”']));
    await enterAt('6.2');
    await tap('保存');
    await isDone();
    expect(owed()).toBe(325.5);

    // Now there is exactly one grade, so a price typed without a level or a length goes to it:
    // 52.5 at 5.8 is 304.5.
    await open();
    await screen.findByDisplayValue('6.2');
    await type('单价', '5.8');
    await screen.findByText('当前已创建 1 匹 52.5 公斤，共计 304.5 元');
    await tap('保存');
    await isDone();
    expect(owed()).toBe(304.5);

    // Entering the whole length again replaces the grade. Were it added as a second one, 105
    // kilograms would be owed.
    await open();
    await enterAt('5.7');
    await tap('保存');
    await isDone();
    expect(owed()).toBe(299.25);
  },
);

// Both grades have 10 metres at 3, which is 60. With an empty level the price can't be placed,
// since there is more than one grade; given to B it makes 30 and 20, so 50.
test('a price beside two grades goes to the one that is named', async () => {
  const { lines, owed } = setup();
  const { id } = lines[0]!;
  const grades = ['A', 'B'].map((name) => ({
    name,
    mode: 'general',
    quantityUnit: 'meter',
    generalQuantity: 10,
    generalPrice: 3,
  }));
  company.update('ReceptionItem', id, { financialQuantities: grades });
  await openScreen('updaterReceptionItemDetail', { data: { id } });
  await type('单价', '2');
  await tap('保存');
  await waitFor(() => expect(reports).toEqual(['error 请填写这个单价是哪个等级的']));
  await type('等级', 'B');
  await tap('保存');
  await isDone();
  expect(owed()).toBe(50);
});

// The number stays 50 while the unit changes from metres to kilograms. Nothing is converted, so
// the form asks before it saves.
test('who gives another unit to what was agreed is asked whether the numbers hold', async () => {
  const { lines } = setup();
  const { id } = lines[0]!;
  const grade = {
    name: 'A',
    mode: 'general',
    quantityUnit: 'meter',
    generalQuantity: 50,
    generalBatchCount: 2,
    generalPrice: 3,
  };
  company.update('ReceptionItem', id, { financialQuantities: [grade] });
  await openScreen('updaterReceptionItemDetail', { data: { id } });
  await screen.findByDisplayValue('3');
  await tap('公斤');
  await type('单价', '3');
  await tap('保存');
  await screen.findByText(/原有的应付数量 50 米将变为 50 公/);
  await tap('仍要保存');
  await isDone();
});

test('of two grades that were entered in two units one is asked about, and none where the unit was corrected', async () => {
  const { lines } = setup();
  await openScreen('updaterReceptionItemDetail', { data: { id: lines[0]!.id } });
  await tap('粗码');
  const enter = async (level: string, length: string) => {
    await type('等级', level);
    await type('单价', '3');
    await tap('开始创建');
    await type('长度', length);
    await type('匹数', '1');
    await tap('创建');
  };
  // A is entered in metres and B after the switch to kilograms. Saving puts both in kilograms, so
  // the question names only the 50 of A, whose unit would change.
  await enter('A', '50');
  await tap('公斤');
  await enter('B', '20');
  await tap('保存');
  await screen.findByText('原有的应付数量 50 米将变为 50 公斤');
  await tap('取消');
  await tap('移除', 1);
  await tap('保存');
  await isDone();
});

// The form is filled from what was received, 2 rolls and 50 metres, so no length is typed: at 2
// that makes 100. The colleague's grade comes to 150. Saving anyway has to leave 100, not the 250
// of both.
test('grades that a colleague has entered meanwhile are replaced, not owed twice', async () => {
  const { lines, owed } = setup();
  const { id } = lines[0]!;
  await openScreen('updaterReceptionItemDetail', { data: { id } });
  await type('单价', '2');
  await tap('开始创建');
  await tap('创建');
  const grade = {
    mode: 'general',
    quantityUnit: 'meter',
    generalQuantity: 50,
    generalBatchCount: 2,
    generalPrice: 3,
  };
  company.update('ReceptionItem', id, { financialQuantities: [grade] });
  await tap('保存');
  await screen.findByText(/应付数量：2 匹 50，150 元（您填写的是：2 匹 50，100 元）/);
  await tap('仍要保存');
  await isDone();
  expect(owed()).toBe(100);
});

// The first line already has figures, 50 metres at 9, and the second has only its received 70.
// Both take the new price: 1.775 and 2.485 are rounded to 1.78 and 2.49, together 4.27, where
// rounding the sum would give 4.26.
test('several lines get one price, and what is owed follows', async () => {
  const { lines, owed } = setup();
  const grade = { name: 'A', mode: 'general', quantityUnit: 'meter', generalQuantity: 50, generalPrice: 9 };
  company.update('ReceptionItem', lines[0]!.id, { financialQuantities: [grade] });
  await openScreen('ProcessingPayables', {});
  await screen.findAllByText('JC-1');
  await tap('批量改价');
  // Both lines have the same product name, so pressing each match ticks both cards.
  for (const line of screen.getAllByText('JC-1')) await fireEvent.press(line);
  await tap('编辑单价 ( 2 )');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['error 请填写单价']));
  screen.getByText('元/米');
  await type('单价', '0.0355');
  await tap('提交');
  await screen.findAllByText('0.0355 元/米');
  expect([inputOf('batchUpdateReceptionItemDetailPrice').detailPrice, owed()]).toEqual([0.0355, 4.27]);

  await secondThought();
  await tap('批量改价');
  for (const line of screen.getAllByText('JC-1')) await fireEvent.press(line);
  await tap('编辑单价 ( 2 )');
  await type('单价', '2');
  // A colleague takes one of them out.
  company.void('ReceptionItem', lines[1]!.id);
  // The whole request fails because one of the two is gone. Back in the list the other is still
  // ticked, so the count is 1 and the price can be sent again.
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('error 入仓单项 JC-1 已被删除'));
  await tap('返回');
  await tap('编辑单价 ( 1 )');
});

// The list and the batch form show dollars, because the line is priced in the currency of its
// order. The form for the bookkeeper's figures is in yuan, so the 2.5 must not be filled in there
// as if it were yuan.
test('goods that came in for a dollar order are priced in dollars, until they are entered in yuan', async () => {
  const [line, other] = setup().lines;
  // With one line left, the product name matches a single card, which the tap below relies on.
  company.void('ReceptionItem', other!.id);
  company.update('ReceptionItem', line!.id, { currencyUnit: 'usd', detailPrice: 2.5 });
  await openScreen('ProcessingPayables', {});
  await screen.findByText('2.5 美元/米');
  await tap('批量改价');
  await tap('JC-1');
  await tap('编辑单价 ( 1 )');
  await screen.findByText('美元/米');
  await tap('返回');
  await tap('取消');
  await tap('财务录入');
  await screen.findByText('元 / 米');
  expect(screen.getByLabelText('单价').props.value).toBeFalsy();
});

// The plan gets its price before any of its goods arrive. Later 100 of the planned 300 metres come
// in, and what is owed goes by the 100: at 2.5 that is 250.
test('what was agreed for a plan is owed for its goods as they come', async () => {
  const { owed } = setup();
  const goods = { quantityUnit: 'meter', productVariantId: company.all('ProductVariant')[0]!.id };
  const plan = company.create('Production', { ...goods, sn: 'SC1', quantity: 300, flowType: 'outer' });
  await openScreen('ProcessingPayables', { defaultTabActiveIndex: 3 });
  await screen.findByText('未填写');
  await tap('批量改价');
  await tap('JC-1');
  await tap('编辑单价 ( 1 )');
  await type('单价', '2.5');
  await tap('提交');
  await screen.findByText('2.5 元/米');
  const factoryId = company.all('Factory')[0]!.id;
  const line = { ...goods, productionId: plan.id, receivedQuantity: 100 };
  const arrived = { status: 'arrived', arrivedAt: company.now(), factoryId };
  // The reception is created directly, so the billing rule is called by hand here instead of being
  // reached through a screen.
  bill(company, company.create('Reception', { ...arrived, items: [line] }));
  expect(owed()).toBe(250);
});

test('a line of a purchase is paid by the figures that the bookkeeper enters', async () => {
  const supplier = company.create('Supplier', { name: '华孚色纺' });
  const variant = company.create('ProductVariant', { name: 'JC-1', quantityUnit: 'meter' });
  const purchase = company.create('RawClothsReception', {
    shipperType: 'Supplier',
    shipperId: supplier.id,
    status: 'arrived',
    variantCategory: 'finished',
    currencyUnit: 'rmb',
    items: [{ productVariantId: variant.id, purchasedQuantity: 100, quantityUnit: 'meter', detailPrice: 10 }],
  });
  await openScreen('RawClothReceptionPurchasePayables', {});
  await tap('展开 ( 1 )');
  await tap('财务粗码');
  // At a price of 10 this comes to 200 million, above the limit of 100 million that the message
  // names.
  await type('布匹数量', '20000000');
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('error 金额不能超过1亿！'));
  await type('布匹数量', '90');
  await screen.findByText('共计 900 元');
  await type('单价', '');
  await screen.findByText('留空的单价和数量保持不变');
  // This is the price the line had when the form was opened, so it counts as unchanged, and the
  // colleague's 9.5 is kept and sent. The quantity was changed, so 90 at 9.5 is owed: 855.
  await type('单价', '10');
  const [line] = company.list(purchase, 'items');
  // A colleague agrees on another price.
  company.update('RawClothsReceptionItem', line!.id, { financialPrice: 9.5 });
  await tap('保存');
  await screen.findByText(/9\.5 元\/米/);
  expect(inputOf('updateFinancialRawClothsReceptionItem')).toEqual({
    id: line!.id,
    financialUnit: 'meter',
    financialPrice: 9.5,
    financialQuantity: 90,
  });
  expect(company.all('Payable')).toMatchObject([{ amount: 855, receiverId: supplier.id }]);

  // The numbers were right, the unit wasn't.
  await secondThought();
  // Only the unit is corrected. The same price and quantity must be stored with kilograms, not
  // converted.
  await tap('财务粗码');
  await tap('公斤');
  await type('单价', '9.5');
  await type('布匹数量', '90');
  await tap('保存');
  await screen.findByText(/9\.5 元\/公斤/);
  expect(company.find('RawClothsReceptionItem', line!.id)).toMatchObject({
    financialUnit: 'kg',
    financialPrice: 9.5,
    financialQuantity: 90,
  });
});

// An arrived transfer has to stay in the list, under the name of the factory whose stock it left.
test('goods that have arrived at the next factory are still owed to the one that made them', async () => {
  const { id: factoryId } = company.create('Factory', { name: '鸿运印染' });
  const { id: productVariantId } = company.create('ProductVariant', { name: 'JC-2' });
  const { id: fromStockId } = company.create('RawClothsStock', { factoryId, productVariantId });
  company.create('RawClothsTransfer', { status: 'arrived', fromStockId, quantity: 805, quantityUnit: 'kg' });
  await openScreen('ProcessingPayables', { defaultTabActiveIndex: 1 });
  await screen.findByText('鸿运印染');
});
