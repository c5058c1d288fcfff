/*
 * Drives the screens that create plans and checks the records they leave in `company`, then tests
 * some of the calculations without a screen. A test first makes a production type and order lines,
 * opens a screen and fills in the head, since the forms offer what exists by then. `hooks.next`
 * makes a coming request fail, and `reports` holds the messages shown to the user. `planDraft` is
 * shared by screens and tests, so it is emptied before each test.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { startTasks } from '@/Shell/Tasks/tasks';
import { blank, company, hooks, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import { currentRoute, navigate, reset } from '@/Store/navigation';
import store from '@/Store/store';
import { planInput } from './planInput';
import { lineOfItem, type PlanValue, planDraft, takenBy } from './planValue';
import { ratioSum } from './recipeFields';

beforeAll(startTasks);
// The draft outlives its screen, which some tests below rely on. Without this, a test could start
// with the lines of the one before.
beforeEach(() => planDraft.clear());

/**
 * Makes a type with its category and steps. `values` come last in the type and so replace its
 * defaults, and an empty `steps` gives a type without any.
 */
function typeOfProduction(values: object = {}, steps = ['染色', '定型']) {
  const category = company.create('ProductionCategory', {
    name: '染色',
    batchCategory: 'goods',
    variantCategory: 'finished',
  });
  const type = company.create('ProductionType', {
    name: '染色加工',
    categoryId: category.id,
    producerIds: [company.called('Employee', '周雅琴').id],
    checkAllProcedureTypes: true,
    ...values,
  });
  // A step of a type is a kind plus the record that ties the kind to the type, so both are made.
  for (const name of steps) {
    const kind = company.create('ProcedureKind', { name });
    company.create('ProcedureType', { productionTypeId: type.id, procedureKindId: kind.id, passMode: 'all' });
  }
  return type;
}

/** A line of an order as its card hands it over. */
function itemOf(variantCode: string, quantity = 120) {
  // Product, variant, order and line are new at each call. Two calls with the same `variantCode`
  // therefore share the colour's code but no record.
  const product = company.create('Product', { name: 'JC0001', variantCategory: 'finished' });
  const variant = company.create('ProductVariant', {
    name: 'JC0001',
    variantCode,
    productId: product.id,
    variantCategory: 'finished',
    quantityUnit: 'kg',
  });
  const order = company.create('Order', { orderNumber: `XS-${variantCode}` });
  const item = company.create('OrderItem', {
    orderId: order.id,
    productVariantId: variant.id,
    quantity,
    quantityUnit: 'kg',
  });
  // The shape in which a card passes a line on. The loss rate is in percent here: 3 becomes 0.03
  // in the plan.
  return {
    orderItemId: item.id,
    productVariant: { ...variant, product, availableImages: [] },
    quantity,
    unit: { value: 'kg', label: '公斤' },
    ratedLossRate: 3,
    moreOrLess: 5,
    moreOrLessMark: 'non_negative',
  } as any;
}

/**
 * A time without a zone is read as local time, so the plan's date is 2027-03-01 wherever the tests
 * run.
 */
const day = new Date('2027-03-01T00:00:00');

/** The first step, with what nobody can know for the user. */
async function fillHead(flow = '内部生产') {
  // The producer's name shows that the type has been loaded; tapping earlier would find a form
  // that isn't ready.
  await screen.findByText('周雅琴');
  await tap(flow);
  await tap('单号自动生成');
  // The due date goes straight into the draft, without the date picker. The values are read at
  // this moment so that the flow and number just chosen are kept.
  planDraft.saveValues({ ...planDraft.now().values, dueAt: day });
  await tap('下一步');
}

/**
 * A function, because the plans must be read anew after each step of a test.
 */
const plans = () => company.all('Production');

test('a line of an order becomes one plan with its own unit and tolerances', async () => {
  typeOfProduction();
  const item = itemOf('C1');
  await openScreen('CreateProduction', { data: [item] }, { SelfProductions: blank });
  await fillHead();
  await screen.findByText('数量：120 公斤');
  await tap('完成');
  await waitFor(() => expect(currentRoute()?.name).toBe('SelfProductions'));
  expect(plans()).toHaveLength(1);
  expect(plans()[0]).toMatchObject({
    orderItemId: item.orderItemId,
    productVariantId: item.productVariant.id,
    quantity: 120,
    quantityUnit: 'kg',
    ratedLossRate: 0.03,
    moreOrLess: 5,
    moreOrLessMark: 'non_negative',
    flowType: 'self',
    dueAt: '2027-03-01',
  });
  // Once the plan is made, no line of it may wait in the store for the next one.
  expect(store.getState().productionFormDraft.products).toEqual({});
});

test('who plans a line that a colleague has planned meanwhile is asked first', async () => {
  typeOfProduction();
  const item = itemOf('C1');
  await openScreen('CreateProduction', { data: [item] }, { SelfProductions: blank });
  await fillHead();
  await screen.findByText('数量：120 公斤');
  const { orderItemId } = item;
  // Made after the form was filled in, so the quantity left can't be the one known at the opening.
  // It takes the whole 120 of the line, which leaves 0.
  company.create('Production', { orderItemId, status: 'pending', quantity: 120, quantityUnit: 'kg' });
  await tap('完成');
  await screen.findByText(/JC0001 C1 未排产数量只有 0 公斤，本次 120 公斤/);
  await tap('取消');
  // Cancelling sends nothing: the one plan is the colleague's. Confirming the same question
  // afterwards adds the second.
  expect(plans()).toHaveLength(1);
  await tap('完成');
  await tap('确认');
  await waitFor(() => expect(plans()).toHaveLength(2));
});

test('who has rolls of an order mended isn’t asked about what was planned already', async () => {
  typeOfProduction();
  const item = itemOf('C1');
  const { orderItemId } = item;
  // The line is planned and shipped in full, so an ordinary plan would lead to the question about
  // quantities left.
  company.create('Production', { orderItemId, status: 'shipped', quantity: 120, quantityUnit: 'kg' });
  await openScreen('CreateProduction', { data: [item] }, { SelfProductions: blank });
  await fillHead('内部返修');
  await screen.findByText('数量：120 公斤');
  await tap('完成');
  await waitFor(() => expect(plans()).toHaveLength(2));
  // The repair makes a second plan but doesn't count as planned: the line stays at 120 and doesn't
  // rise to 240.
  expect(company.read(company.need('OrderItem', orderItemId), 'productionQuantity')).toBe(120);
});

test('a plan that is begun in a list comes to that list', async () => {
  typeOfProduction();
  const category = company.create('ProductionCategory', { name: '印花', batchCategory: 'goods' });
  // The second type belongs to the category in the list's filter. With the dyeing type made first,
  // simply taking the first one would be noticed.
  typeOfProduction({ name: '印花加工', categoryId: category.id });
  await openScreen('Productions', {
    defaultFilterValue: { productionCategoryId: category.id, flowType: 'outer' },
  });
  await tap('新建');
  await screen.findByText('印花加工');
  await tap('单号自动生成');
  planDraft.saveValues({ ...planDraft.now().values, dueAt: day });
  await tap('下一步');
  await screen.findByText('添加产品');
  // Neither type nor flow was tapped, so both must come from the filter.
  expect(planDraft.now().values).toMatchObject({
    productionTypeId: { label: '印花加工' },
    productionFlowType: { value: 'outer' },
  });
});

test('plans that were made before a refusal are corrected and not made again, and get the own fields that were refused', async () => {
  const column = company.create('OptionalColumn', { name: 'packing', label: '包装', type: 'input_field' });
  typeOfProduction({ optionalColumnIds: [column.id] });
  const items = [itemOf('C1'), itemOf('C2', 80)];
  await openScreen('CreateProduction', { data: items }, { SelfProductions: blank });
  await fillHead();
  await type('包装', '卷装');
  await tap('下一步');
  await screen.findByText('数量：80 公斤');
  // Refuses the saving of own fields, which follows the making of a plan. The first plan thus
  // exists without its field, and the second line isn't begun.
  hooks.next({ message: '服务器繁忙' }, 'saveOptionalValues');
  await tap('完成');
  await waitFor(() =>
    expect(reports.at(-1)).toMatch(/JC0001 C1 的生产计划已保存，但没有全部完成：服务器繁忙/),
  );
  expect(plans()).toHaveLength(1);

  // Its form fills in units where there is nothing to measure.
  await tap('数量：120 公斤');
  // Changed between the two attempts, so that the second has something to correct in the plan that
  // exists.
  await type('生产数量', '100');
  await tap('保存');
  await screen.findByText('数量：100 公斤');
  await secondThought();
  await tap('完成');
  await waitFor(() => expect(currentRoute()?.name).toBe('SelfProductions'));
  // Two plans and not three: the first went from 120 to 100 in place, and the second was made with
  // its 80.
  expect(plans().map(({ quantity }) => quantity)).toEqual([100, 80]);
  // The first plan gets the field that was refused, the second gets it in the ordinary way.
  for (const plan of plans())
    expect(company.list(plan, 'optionalInputs').map(({ value }) => value)).toEqual(['卷装']);
});

test('a line whose plan was made before something was refused is not planned in another colour unasked', async () => {
  const column = company.create('OptionalColumn', { name: 'packing', label: '包装', type: 'input_field' });
  typeOfProduction({ optionalColumnIds: [column.id] });
  const item = itemOf('C1');
  const { name, productId, variantCategory, quantityUnit } = item.productVariant;
  // Another colour of the same product, so that the form has something to change to.
  company.create('ProductVariant', { name, productId, variantCategory, quantityUnit, variantCode: 'C2' });
  await openScreen('CreateProduction', { data: [item] }, { SelfProductions: blank });
  await fillHead();
  await type('包装', '卷装');
  await tap('下一步');
  await screen.findByText('数量：120 公斤');
  hooks.next({ message: '服务器繁忙' }, 'saveOptionalValues');
  await tap('完成');
  await waitFor(() => expect(reports.at(-1)).toMatch(/没有全部完成：服务器繁忙/));
  await tap('数量：120 公斤');
  await tap('花色');
  await fireEvent.press(await screen.findByText(/C2/));
  await tap('保存');
  await secondThought();
  await tap('完成');
  // The plan in C1 used up the 120 of the order line, so 0 is left for C2. The message names the
  // existing plan too, or the user wouldn't know where the quantity went.
  await screen.findByText(/^JC0001 C1 的生产计划已经创建[^]*C2 未排产数量只有 0 公斤，本次 120 公斤$/);
  await tap('取消');
  expect(plans()).toHaveLength(1);
});

test('one colour on two raw cloths becomes two plans', async () => {
  typeOfProduction();
  // The same colour code twice, with different quantities. The lines must not be merged into one
  // plan of 200.
  const items = [itemOf('C1'), itemOf('C1', 80)];
  await openScreen('CreateProduction', { data: items }, { SelfProductions: blank });
  await fillHead();
  await screen.findByText('数量：80 公斤');
  await tap('完成');
  await waitFor(() => expect(currentRoute()?.name).toBe('SelfProductions'));
  expect(plans().map(({ quantity }) => quantity)).toEqual([120, 80]);
});

test('after a lost answer for one line of an order, a colleague’s plan for the next one is still asked about', async () => {
  typeOfProduction();
  const [first, next] = [itemOf('C1'), itemOf('C2', 80)];
  await openScreen('CreateProduction', { data: [first] }, { SelfProductions: blank });
  await fillHead();
  await screen.findByText('数量：120 公斤');
  // The app gets no answer and can't tell whether the plan was made, so it has to remember this
  // attempt.
  hooks.next({ lost: true }, 'createProduction');
  await tap('完成');
  await waitFor(() => expect(reports.at(-1)).toMatch(/没有收到服务器的答复/));
  const { orderItemId } = next;
  // Takes all 80 of the second line. What is remembered of the first line must not silence the
  // question about this one.
  company.create('Production', { orderItemId, status: 'pending', quantity: 80, quantityUnit: 'kg' });
  await act(async () => reset('Root'));
  await act(async () => navigate('CreateProduction', { data: [next] }));
  await screen.findByText('周雅琴');
  // No flow, number or date is filled in this time: they are still in the draft from the first
  // attempt.
  await tap('下一步');
  await screen.findByText('数量：80 公斤');
  await tap('完成');
  await screen.findByText(/JC0001 C2 未排产数量只有 0 公斤，本次 80 公斤/);
  await tap('取消');
});

test('the factory that came with the steps of another type goes with them, and recipes keep their unit and what was begun', async () => {
  typeOfProduction();
  // Has no steps of its own yet; the one made below brings the factory along.
  const printing = typeOfProduction({ name: '印花加工' }, []);
  const { id: factoryId } = company.create('Factory', { name: '华美印花' });
  const { id: procedureKindId } = company.create('ProcedureKind', { name: '制版' });
  company.create('ProcedureType', {
    productionTypeId: printing.id,
    procedureKindId,
    factoryId,
    passMode: 'all',
  });
  await openScreen('CreateProduction', { data: [itemOf('C1')] }, { Productions: blank });
  await screen.findByText('周雅琴');
  // To the printing type and back again. In the second round the factory must be on the screen,
  // which proves that the first change brought it.
  for (const [now, next] of [
    ['染色加工', '印花加工'],
    ['印花加工', '染色加工'],
  ] as const) {
    if (next === '染色加工') expect(screen.getByText('华美印花')).toBeOnTheScreen();
    await fireEvent.press(screen.getByText(now));
    await tap(next);
    // Several buttons may carry this text while the list is open; the last one drawn is meant.
    await fireEvent.press(screen.getAllByText('完成').at(-1)!);
  }
  await fillHead('外发');
  await tap('新增工艺');

  await type('物料类型', '底布');
  await type('物料名称', '网布');
  await type('每仓重量', '12.5');
  await tap('米');
  await tap('返回');
  await tap('新增配比');
  await type('配比', '100');
  await type('仓数', '2');
  await tap('完成');
  await tap('确认工艺');
  await tap('返回');
  await tap('完成');
  await waitFor(() => expect(plans()).toHaveLength(1));
  // The factory was never chosen by hand, so it has to leave with the step that brought it.
  expect(plans()[0]).not.toHaveProperty('factoryId');
  // 12.5 for each of 2 at a share of 100 % makes 25, and the unit is still the metre that was
  // tapped.
  expect(plans()[0]!.recipeGroups).toMatchObject([
    { recipes: [{ material: '网布', quantityUnit: 'meter', weight: 25 }] },
  ]);
});

test('who comes back to an unfinished plan finds what he typed, unless the order has changed', async () => {
  typeOfProduction();
  const item = itemOf('C1');
  const open = (quantity: number) =>
    openScreen('CreateProduction', {
      data: [{ ...item, quantity }],
      factoryAttention: [{ id: 'a', name: '轻拿' }],
    });
  await open(120);
  await fillHead();
  await fireEvent.press(await screen.findByText('数量：120 公斤'));
  await type('生产数量', '90');
  await type('克重要求', '210');
  await tap('保存');
  await screen.findByText('数量：90 公斤');
  // Empties what the opening filled in. Opening again with the same note must not bring it back,
  // as that would undo the user's change.
  planDraft.saveValues({ ...planDraft.now().values, factory_attention: [] });

  // The same quantity as before, so the draft holds: 90 and 210 are what was typed.
  await open(120);
  await screen.findByText('周雅琴');
  expect(planDraft.now()).toMatchObject({
    values: { factory_attention: [] },
    lines: [{ yard_count: '90', meterWeight: '210' }],
  });
  // The order now says 150, so the 90 typed for the old quantity gives way.
  await open(150);
  await screen.findByText('周雅琴');
  await waitFor(() => expect(planDraft.now().lines).toMatchObject([{ yard_count: '150' }]));
});

test('a plan for another order takes nothing of one for the same product that was left half-way', async () => {
  const column = company.create('OptionalColumn', { name: 'packing', label: '包装', type: 'input_field' });
  typeOfProduction({ optionalColumnIds: [column.id] });
  const item = itemOf('C1');
  // The same variant in another order: product and colour are equal, and the order line alone
  // tells the two apart.
  const next = company.create('OrderItem', {
    orderId: company.create('Order', { orderNumber: 'XS-2' }).id,
    productVariantId: item.productVariant.id,
    quantity: 40,
    quantityUnit: 'kg',
  });
  await openScreen(
    'CreateProduction',
    { data: [item], factoryAttention: [{ id: 'a', name: '轻拿轻放' }] },
    { SelfProductions: blank },
  );
  await fillHead();
  await type('包装', '卷装');
  await tap('下一步');
  await screen.findByText('数量：120 公斤');
  // Leaves the first plan made but unfinished, which is the state that could leak into the next
  // one.
  hooks.next({ message: '服务器繁忙' }, 'saveOptionalValues');
  await tap('完成');
  await waitFor(() => expect(reports.at(-1)).toMatch(/没有全部完成：服务器繁忙/));

  // Opened without an attention note, so one found in the new plan could have come from the first
  // alone.
  await openScreen(
    'CreateProduction',
    { data: [{ ...item, orderItemId: next.id, quantity: 40 }] },
    { SelfProductions: blank },
  );
  await screen.findByText('周雅琴');
  await tap('下一步');
  await screen.findByLabelText('包装');
  await tap('下一步');
  await screen.findByText('数量：40 公斤');
  await tap('完成');
  await waitFor(() => expect(currentRoute()?.name).toBe('SelfProductions'));
  // The first plan keeps its 120 and isn't corrected to 40; the second is a plan of its own
  // without attentions.
  expect(plans()).toMatchObject([
    { orderItemId: item.orderItemId, quantity: 120 },
    { orderItemId: next.id, quantity: 40, factoryAttentionIds: [] },
  ]);
});

test('a plush cloth goes through its technology, and its fibre is shared among groups of materials', async () => {
  typeOfProduction({ plush: true, plushMode: 'complete' });
  company.create('Material', { name: '羊毛条', variantCode: 'WM-1' });
  await openScreen('CreateProduction', { data: [itemOf('C1', 1000)] }, { SelfProductions: blank });
  await fillHead();
  await type('散纤单耗', '0.2');
  await tap('下一步');
  await type('坯布长度', '50');
  await tap('下一步');
  await type('浆料配比', '1:8');
  await tap('下一步');
  await tap('新增工艺');
  await type('组名称', '面毛');
  // The group gets half of the fibre. At 0.2 for each of 1000 that would be 100 kg.
  await type('组配比', '50');
  await tap('新增配比');
  await tap('原材料名称及规格');
  await tap('WM-1');
  // The button of the list stands above the form's own.
  await fireEvent.press(screen.getAllByText('完成').at(-2)!);
  await type('配比', '99');
  await type('仓数', '10');
  await tap('完成');
  await tap('返回');
  // Leaving the form would lose the recipe that was entered, so it warns. Cancelling stays and
  // keeps the recipe for the steps below.
  await screen.findByText('已填写的 1 条配比还没有提交，离开后需要重新填写。');
  await tap('取消');
  await tap('确认工艺');
  // The recipes within a group must add up to 100 %, though the group itself is 50 % of the whole.
  expect(reports.at(-1)).toBe('error 配比合计应为 100%，目前是 99%');
  await tap('编辑');
  await type('配比', '100');
  await secondThought();
  await tap('完成');
  await tap('确认工艺');
  await waitFor(() => expect(reports.at(-1)).toBe('success 新增工艺成功'));
  await tap('返回');
  await screen.findByText('# 1 面毛');
  await tap('修改和毛工艺');
  // Changed after the group was saved, so its share must be worked out again: 1000 × 0.3 = 300,
  // and half of it is 150 kg.
  await type('散纤单耗', '0.3');
  await tap('保存');
  await screen.findByText('150 kg');
  await tap('完成');
  await waitFor(() => expect(plans()).toHaveLength(1));
  expect(plans()[0]).toMatchObject({
    cardingTech: { looseFibreLoss: 0.3, looseFibreQuantity: 300 },
    weaveTech: { rawClothLength: 50 },
    finisheTech: { starchRateText: '1:8' },
    recipeGroups: [
      {
        name: '面毛',
        percentage: 50,
        loss: 150,
        recipes: [{ material: '羊毛条', percentage: 100, loss: 150, density: 10, patternPercentage: 15 }],
      },
    ],
  });
});

const dyeing = { value: 'dyeing', label: '染色' };
const flow = { value: 'self', label: '内部生产' };

/**
 * Two metres wide at 250 g/m² makes 500 g a metre, by which kilograms can be turned into metres.
 */
const weighed = {
  width: '200',
  widthUnit: { value: 'cm', label: '厘米' },
  gramWeight: '250',
  gramWeightUnit: { value: 'g_m2', label: 'g/m²' },
};

// In metres the quantity counts directly: 1000 × 0.125 = 125. Given in kg it is turned into metres
// first: 1000 / 0.5 = 2000, and 2000 × 0.125 = 250. The 0.004 shows that small rates aren't
// rounded away.
test.each([
  ['0.125', '1000', 'meter', 125],
  ['0.004', '1000', 'meter', 4],
  // A metre weighs half a kilogram.
  ['0.125', '1000', 'kg', 250],
])('a plush that takes %s kg a metre takes for %s %s: %s kg', (each, yard_count, unit, total) => {
  expect(takenBy(each, { ...weighed, yard_count, unit: { value: unit, label: unit } })).toBe(total);
});

test('a small part of a recipe weighs something', () => {
  const recipe = { weightPerWarehouse: '0.004', warehouseCount: '5', percentage: '100' };
  const values = {
    productionTypeId: dyeing,
    productionFlowType: flow,
    recipeGroups: [[recipe]],
  } as PlanValue;
  const line = lineOfItem(itemOf('C1'));
  // 0.004 × 5 at 100 % is 0.02. Rounding the 0.004 to two decimals first would make it 0.
  expect(planInput(values, line, { isComplete: false, isFirst: true }).recipeGroups).toMatchObject([
    { recipes: [{ weightPerWarehouse: 0.004, weight: 0.02 }] },
  ]);
});

test('the fibre of a product that is no longer planned isn’t that of the next one', () => {
  const [first, second] = [lineOfItem(itemOf('C1', 1000)), lineOfItem(itemOf('C2', 50))];
  const values = {
    productionTypeId: dyeing,
    productionFlowType: flow,
    looseFibreLoss: '0.2',
    looseFibreQuantity: '200',
    fibreFor: first.id,
  } as PlanValue;
  const fibreOf = (line: typeof first) =>
    planInput(values, line, { isComplete: true, isFirst: true }).cardingTech?.looseFibreQuantity;
  // The first line keeps its 200 even at a quantity of 900, where the rate would give 180. The
  // second gets its own: 50 × 0.2 = 10.
  expect([fibreOf({ ...first, yard_count: '900' }), fibreOf(second)]).toEqual([200, 10]);
});

test('a plan is finished only by steps that it still has once its type has changed', () => {
  const shearing = { value: 'shearing', label: '剪毛' };
  const values = {
    productionTypeId: dyeing,
    procedureTypeId: [shearing],
    productionFlowType: flow,
    followTech: [dyeing, shearing],
  } as PlanValue;
  const plan = planInput(values, lineOfItem(itemOf('C1')), { isComplete: true, isFirst: true });
  // `followTech` still names dyeing, but the plan's steps hold shearing alone, so dyeing is left
  // out.
  expect(plan.finisheTech?.followProcedureTypeIds).toEqual(['shearing']);
});

test('cloth ordered in yards stays so with another colour, and takes fibre for its metres', async () => {
  typeOfProduction({ plush: true, plushMode: 'complete' });
  const item = itemOf('C1', 100);
  const { name, productId, variantCategory, quantityUnit } = item.productVariant;
  // Its own unit is kg, so taking the unit from the newly chosen colour would show as a change
  // from yards.
  const other = company.create('ProductVariant', {
    name,
    productId,
    variantCategory,
    quantityUnit,
    variantCode: 'C2',
  });
  await openScreen(
    'CreateProduction',
    { data: [{ ...item, unit: { value: 'yard', label: '码' } }] },
    { SelfProductions: blank },
  );
  await fillHead();
  await type('散纤单耗', '0.5');
  // Passes the three technology pages with nothing more filled in.
  for (let step = 0; step < 3; step++) await tap('下一步');
  await fireEvent.press(await screen.findByText('数量：100 码'));
  await tap('花色');
  await fireEvent.press(await screen.findByText(/C2/));
  await tap('保存');
  await screen.findByText(/C2/);
  await tap('完成');
  await waitFor(() => expect(plans()).toHaveLength(1));
  // The rate is for a metre: 100 yards are 91.44 m, and 91.44 × 0.5 = 45.72. The quantity itself
  // stays 100 yards.
  expect(plans()[0]).toMatchObject({
    orderItemId: item.orderItemId,
    productVariantId: other.id,
    quantity: 100,
    quantityUnit: 'yard',
    cardingTech: { looseFibreQuantity: 45.72 },
  });
});

test('chosen lines of an order become plans in one go, in the unit of each line', async () => {
  const column = company.create('OptionalColumn', { name: 'packing', label: '包装', type: 'input_field' });
  typeOfProduction({ optionalColumnIds: [column.id] });
  const items = [itemOf('C1'), itemOf('C2', 80)].map((item) => ({
    ...item,
    id: item.orderItemId,
    quantityUnitLabel: { name: 'kg', zh_CN: '公斤' },
  }));
  // The order's own field is called `wrapping` and the type's `packing`. They share the label 包装,
  // and the value is expected to cross over all the same.
  await openScreen('BatchCreateProductionFromOrder', {
    type: 'order',
    items,
    data: { id: 'order', factory_attention: [{ value: 'a', label: '勿混缸' }] },
    autoFillOptionalInputs: true,
    optionalInputs: [{ column: { name: 'wrapping', label: '包装', type: 'input_field' }, value: '匹装' }],
  });
  await screen.findByText('周雅琴');
  await waitFor(() => expect(screen.getByLabelText('包装').props.value).toBe('匹装'));
  await tap('内部生产');
  await tap('生产交期');
  await tap('确定');
  await screen.findByText(/^20\d\d-\d\d-\d\d$/);
  await fireEvent.press(screen.getByRole('button', { name: '创建生产计划' }));
  // Lines that were handed over aren't chosen yet; one has to be submitted with its details before
  // it counts.
  expect(reports.at(-1)).toBe('error 请至少选择一个产品');
  await tap('完善产品信息');
  await type('需求数量', '62.5');
  await tap('提交产品信息');
  await screen.findByText('62.5 公斤');
  await secondThought();
  await fireEvent.press(screen.getByRole('button', { name: '创建生产计划' }));
  await waitFor(() => expect(reports.at(-1)).toBe('success 批量创建生产计划成功'));
  expect(plans()).toHaveLength(1);
  // One plan from two lines: the line that was filled in, with the typed 62.5 in place of its 80.
  expect(plans()[0]).toMatchObject({ orderItemId: items[1]!.id, quantity: 62.5, quantityUnit: 'kg' });
  expect(company.list(plans()[0]!, 'optionalInputs').map(({ value }) => value)).toEqual(['匹装']);
  expect(company.list(plans()[0]!, 'factoryAttentions').map(({ name }) => name)).toEqual(['勿混缸']);
});

test('what an offer names is planned as a sample, in the unit of its variant', async () => {
  typeOfProduction();
  // The dyeing type exists as well, so the screen has to pick by the category for samples.
  const samples = company.create('ProductionCategory', { name: '打样', batchCategory: 'samples' });
  typeOfProduction({ name: '打样加工', categoryId: samples.id });
  const { productVariant } = itemOf('C1');
  const metres = { name: 'meter', zh_CN: '米' };
  // The offer counts in yards and the variant in metres, so the quantity has to be converted.
  company.update('ProductVariant', productVariant.id, { quantityUnit: 'meter' });
  await openScreen('BatchCreateProductionFromOrder', {
    items: [
      {
        id: 'offered',
        productVariant: { ...productVariant, quantityUnitLabel: metres },
        quantity: 10,
        quantityUnitLabel: { name: 'yard', zh_CN: '码' },
      },
    ],
  });
  await screen.findByText('打样加工');
  await tap('内部生产');
  await tap('生产交期');
  await tap('确定');
  await tap('完善产品信息');
  await tap('提交产品信息');
  await fireEvent.press(screen.getByRole('button', { name: '创建生产计划' }));
  await waitFor(() => expect(plans()).toHaveLength(1));
  // 10 yards are 9.144 m, rounded to two decimals.
  expect(plans()[0]).toMatchObject({ quantity: 9.14, quantityUnit: 'meter' });
});

test('a plan that follows on takes over what the one before hands on, roll by roll, and where goods go next', async () => {
  const next = typeOfProduction();
  const item = itemOf('C1', 100);
  // The plan that hands on: 100 kg, shipped by its factory but not yet passed to the next one.
  const parent = company.create('Production', {
    sn: 'SC1',
    status: 'shipped',
    flowType: 'outer',
    orderItemId: item.orderItemId,
    productVariantId: item.productVariant.id,
    quantity: 100,
    quantityUnit: 'kg',
  });
  const factory = company.create('Factory', { name: '恒发染厂' });
  const callback = jest.fn();
  await openScreen('CreateProductionFromOrder', {
    isFromProduction: true,
    callback,
    data: {
      parentId: parent.id,
      factory,
      productionQuantity: 100,
      currentProductionQuantity: 100,
      unit: '公斤',
      unitValue: 'kg',
    },
  });
  await screen.findByText('周雅琴');
  await screen.findByText('恒发染厂');
  expect(screen.queryByText('米')).toBeNull();
  await tap('交付时间');
  await tap('确定');
  await tap('提交');
  // What is sent on has no default, although the quantity of the plan is known.
  expect(reports.at(-1)).toBe('error 请填写发货数量');
  await tap('发货数量');
  await tap('切换到细码模式');
  // In this mode a roll is entered at a time; the second is typed after the first is confirmed.
  await type('发货数量', '40');
  await tap('创建并提交');
  await type('发货数量', '20.5');
  await tap('保存');
  await tap('提交');
  await waitFor(() => expect(callback).toHaveBeenCalled());
  const made = plans().find(({ parentId }) => parentId === parent.id)!;
  expect(callback.mock.calls[0][0]).toBe(made.id);
  // The rolls add up to 40 + 20.5 = 60.5, kept apart from the planned 100, which stays whole.
  expect(made).toMatchObject({
    productionTypeId: next.id,
    factoryId: factory.id,
    prevQuantity: 60.5,
    quantity: 100,
    quantityUnit: 'kg',
    flowType: 'outer',
  });
  // Making the next plan also moves the one before from shipped to dispatched.
  expect(company.need('Production', parent.id).status).toBe('dispatched');
});

test('shares of dye with three decimals come to the whole', () => {
  // Rounding has to wait for the sum. Two decimals for each share would give 99.88 + 0.13 = 100.01
  // here, and 99.99 for the three thirds below, whose exact sum of 99.999 counts as 100.
  expect(ratioSum([{ percentage: '99.875' }, { percentage: '0.125' }])).toBe(100);
  expect(ratioSum([{ percentage: '33.333' }, { percentage: '33.333' }, { percentage: '33.333' }])).toBe(100);
});
