/*
 * Drives the two scheduling screens by tapping and typing, and compares the reported messages and
 * the stored records. Helpers set up factories, a plan and grey cloth in company; a test that
 * changes company while a screen is open plays the colleague who works at the same time.
 * answerOnce replaces a single reply and hooks.next makes a single request fail, so that the retry
 * which follows meets normal behaviour.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  answerOnce,
  company,
  hooks,
  openScreen,
  payload,
  reports,
  secondThought,
  tap,
  type,
} from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';
import { bring, stockAt } from '../../../../../server/rules/factoryStocks.ts';

/**
 * One pattern with a different code at each of two factories: HF-1 at 恒发染厂, HY-2 at 鸿运印染. Nothing
 * lies in stock yet.
 */
function goods() {
  // The stock of the cloth is kept under this variant, which greyAt finds through
  // rawProductVariantId.
  const raw = company.create('ProductVariant', {
    name: '32支斜纹',
    variantCategory: 'raw',
    quantityUnit: 'meter',
  });
  const rawCloth = company.create('RawCloth', { name: '32支斜纹', rawProductVariantId: raw.id });
  const [first, second] = ['恒发染厂', '鸿运印染'].map((name) => company.create('Factory', { name }));
  const pattern = company.create('FactoryPattern', { variantCode: 'H8801' });
  const code = (factory: { id: string }, code: string) =>
    company.create('FactoryPatternColor', { factoryId: factory.id, factoryPatternId: pattern.id, code });
  code(first!, 'HF-1');
  code(second!, 'HY-2');
  return { rawCloth, pattern, first: first!, second: second! };
}

/**
 * A plan for 100 metres that is made outside unless a test changes it. The fields in variant are
 * spread last and so overrule the defaults of the product, not those of the plan.
 */
const planOf = (variant: object, status = 'pending') => {
  const { id } = company.create('ProductVariant', { name: 'JC01', variantCategory: 'finished', ...variant });
  return company.create('Production', {
    sn: 'SC1',
    status,
    flowType: 'outer',
    productVariantId: id,
    quantity: 100,
    quantityUnit: 'meter',
  });
};

test('each factory calls a pattern its own way: only the code of the chosen one comes, and what is typed is kept for it', async () => {
  const { rawCloth, pattern, second } = goods();
  const plan = planOf({ rawClothId: rawCloth.id, factoryPatternId: pattern.id, variantCode: 'H8801' });
  const production = {
    id: plan.id,
    productVariant: {
      id: plan.productVariantId,
      variantCode: 'H8801',
      rawCloth: { id: rawCloth.id, name: rawCloth.name },
      factoryPattern: { id: pattern.id },
    },
  };
  await openScreen('PendingProductionEdit', { ids: [plan.id], production });
  let answer = () => {};
  // Keeps the reply for the first factory back until answer() is called, so that it arrives after
  // the one for the second.
  const late = new Promise<void>((resolve) => {
    answer = resolve;
  });
  answerOnce('factoryPatternColor', async (send) => late.then(send));
  await tap('工厂');
  await tap('恒发染厂');
  await tap('工厂');
  await tap('鸿运印染');
  await waitFor(() => expect(screen.getByLabelText('工厂花号').props.value).toBe('HY-2'));
  // The late HF-1 comes in now. Waiting for the stock notice gives it time to do damage before the
  // code is compared once more.
  answer();
  await screen.findByText(/^鸿运印染 剩余 32支斜纹 数量为 0/);
  expect(screen.getByLabelText('工厂花号').props.value).toBe('HY-2');
  // An emptied code is refused, so this factory can't get the plan without one.
  await type('工厂花号', '');
  await tap('提交排单');
  await waitFor(() => expect(reports).toEqual(['error 请填写工厂花号']));
  await type('工厂花号', 'HY-3');
  answerOnce(
    'productionMaterialStockStatus',
    payload('factory', { __typename: 'Factory', id: second.id, productionMaterialStockStatus: 'no_stock' }),
  );
  await tap('提交排单');
  await screen.findByText(/未存在工艺配比中的物料库存/);
  await tap('确认');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  expect(company.need('Production', plan.id)).toMatchObject({ status: 'working', factoryId: second.id });
  // Still two codes: HY-3 took the place of HY-2, and the code of the other factory is untouched.
  expect(company.all('FactoryPatternColor').map(({ code }) => code)).toEqual(['HF-1', 'HY-3']);
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});

test('a plan that was ticked in the list is scheduled under the same warning, and at no factory once it is made at home', async () => {
  const { second } = goods();
  const plan = planOf({});
  // Opened with ids alone, as from a list. The SC1 in the later message therefore can't come from
  // the route.
  await openScreen('PendingProductionEdit', { ids: [plan.id] });
  await tap('工厂');
  await tap('鸿运印染');
  answerOnce(
    'productionMaterialStockStatus',
    payload('factory', { __typename: 'Factory', id: second.id, productionMaterialStockStatus: 'no_stock' }),
  );
  await tap('提交排单');
  await screen.findByText(/未存在工艺配比中的物料库存/);
  await tap('取消');
  // The screen was opened without self and still treats the plan as made outside; the switch is
  // noticed only on submitting.
  company.update('Production', plan.id, { flowType: 'self' });
  await tap('提交排单');
  await waitFor(() => expect(reports).toEqual(['error 生产计划 SC1 已切换为内部生产，请返回后重试']));
  expect(company.need('Production', plan.id).status).toBe('pending');
});

test('what was put into a plan is told before another factory gets it', async () => {
  const { first } = goods();
  // Still pending, yet with a factory already, so that choosing another one is a change.
  const plan = company.update('Production', planOf({}).id, { factoryId: first.id });
  const { id: productVariantId } = company.create('ProductVariant', { quantityUnit: 'meter' });
  company.create('RawClothsUsage', { productionId: plan.id, productVariantId, quantity: 60 });
  await openScreen('PendingProductionEdit', { ids: [plan.id] });
  await tap('工厂');
  await tap('鸿运印染');
  await tap('提交排单');
  await screen.findByText('SC1 已在恒发染厂投坯 60 米，换厂后请核对投料记录');
  await tap('取消');
  await tap('工厂');
  await tap('恒发染厂');
  await secondThought();
  await tap('提交排单');
  // Back at the factory that holds the 60 metres there is nothing to warn of, and success is the
  // sole report.
  await waitFor(() => expect(reports).toEqual(['success 更新成功']));
});

/**
 * Cards are productions that point to the plan they were split from; the plan itself has no
 * scheduledFromId and is left out.
 */
const cards = () =>
  company
    .all('Production')
    .filter(({ scheduledFromId }) => scheduledFromId)
    .map(({ sn, quantity, batchCount, factoryId }) => ({ sn, quantity, batchCount, factoryId }));

/** Grey cloth at a factory, 300 m. */
function greyAt(factory: { id: string }, rawCloth: Record<string, any>) {
  const goods = { productVariantId: rawCloth.rawProductVariantId, quantityUnit: 'meter', rawNum: 'P1' };
  const stock = stockAt(company, { factoryId: factory.id, ...goods });
  bring(company, stock, stock, { quantity: 300, batchCount: 6 });
  // Returns a function, not a number, so that a test reads the quantity after submitting and not
  // the 300 from the start.
  return () => company.need('RawClothsStock', stock.id).quantity;
}

/**
 * 剩余 must follow the name in the text, which picks the entry in the list of stocks and not the one
 * already chosen in the form.
 */
const chooseGrey = async () => {
  await tap('产品');
  await fireEvent.press(await screen.findByText(/^32支斜纹.*剩余/));
  await tap('完成');
};

test('the first card schedules its plan; when what is put in was refused, a retry corrects the card and makes no other', async () => {
  const { rawCloth, first } = goods();
  const left = greyAt(first, rawCloth);
  const plan = planOf({ rawClothId: rawCloth.id, variantCode: 'C1' });
  const production = {
    id: plan.id,
    status: 'pending',
    productVariant: { id: plan.productVariantId, variantCode: 'C1', rawCloth },
  };
  await openScreen('CreateSubordinateProduction', { id: plan.id, production, unit: '米' });
  // A first card is always a single one, so the form doesn't ask how many.
  expect(screen.queryByText('开卡数量')).toBeNull();
  await tap('工厂');
  await tap('恒发染厂');
  await type('排单数量', '50');
  // A vat number without a stock is enough to make the stock required, which gives the first of
  // the two errors below; the second comes once a stock is chosen but no quantity is typed.
  await type('投料缸号', 'G1');
  await tap('提交排单');
  await chooseGrey();
  await tap('提交排单');
  expect(reports).toEqual(['error 请选择产品', 'error 请填写投料数量']);
  await type('投料数量', '55');
  // What lies at one factory isn't put in at another.
  await screen.findByText(/^32支斜纹 - /);
  await tap('恒发染厂');
  await tap('鸿运印染');
  await waitFor(() => expect(screen.queryByText(/^32支斜纹 - /)).toBeNull());
  // The choice comes back with its factory, without being picked again.
  await tap('鸿运印染');
  await tap('恒发染厂');
  await screen.findByText(/^32支斜纹 - /);
  // Fails the last request of the submission, when the plan is scheduled and its card exists.
  hooks.next({ message: '正在盘点' }, 'batchCreateRawClothsUsages');
  await tap('提交排单');
  await waitFor(() => expect(reports.at(-1)).toBe('error 生产计划已保存，但没有全部完成：正在盘点'));
  // Filled in again, it would make a second card.
  await act(async () => goBack());
  await screen.findByText('现在离开，其余填写的内容将丢失。');
  await tap('取消');
  await type('排单数量', '60');
  await tap('提交排单');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  // One card, with the 60 of the retry in place of the 50 saved first. The correction sends the
  // empty batchCount as 0.
  expect(cards()).toEqual([{ sn: 'SC1-1', quantity: 60, batchCount: 0, factoryId: first.id }]);
  expect(company.need('Production', plan.id)).toMatchObject({ status: 'working', factoryId: first.id });
  // 300 less the 55 typed: the refused try took nothing and the retry took it once.
  expect(left()).toBe(245);
});

test('a first card whose plan a colleague has scheduled meanwhile is a further one, at the same factory', async () => {
  const { rawCloth, first, second } = goods();
  const plan = planOf({ rawClothId: rawCloth.id, variantCode: 'C1' });
  const productVariant = { id: plan.productVariantId, variantCode: 'C1', rawCloth };
  const production = { id: plan.id, status: 'pending', productVariant };
  await openScreen('CreateSubordinateProduction', { id: plan.id, production, unit: '米' });
  await tap('工厂');
  await tap('恒发染厂');
  await type('排单数量', '50');
  // The plan is scheduled elsewhere behind the open form, which still holds it as pending.
  company.update('Production', plan.id, { status: 'working', factoryId: second.id });
  await tap('提交排单');
  await waitFor(() => expect(reports).toEqual(['error 生产计划 SC1 已安排在鸿运印染生产，请改选该工厂']));
  company.update('Production', plan.id, { factoryId: first.id });
  // The copy needs an id of its own, so the one of the plan is taken out and used as the link
  // instead.
  const { __typename: _, id, ...values } = plan;
  // With a quantity of 0 this card uses up none of the 100 metres, so no shortage would reveal it
  // and only the news does.
  company.create('Production', { ...values, sn: 'SC1-1', quantity: 0, scheduledFromId: id });
  await tap('提交排单');
  await screen.findByText('同事已为生产计划 SC1 开卡：SC1-1');
  await tap('仍要提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  expect(cards()).toMatchObject([{ quantity: 0 }, { sn: 'SC1-2', quantity: 50, factoryId: first.id }]);
});

test('a card isn’t made before the goods on it are known', async () => {
  const { pattern } = goods();
  // This factory has no code for the pattern, and the product has no raw cloth, so the form must
  // ask for both.
  company.create('Factory', { name: '宏图印花' });
  const plan = planOf({ factoryPatternId: pattern.id, variantCode: 'H8801' });
  const productVariant = { id: plan.productVariantId, variantCode: 'H8801', factoryPattern: pattern };
  const production = { id: plan.id, status: 'pending', productVariant };
  await openScreen('CreateSubordinateProduction', { id: plan.id, production, unit: '米' });
  await tap('工厂');
  await tap('宏图印花');
  await tap('提交排单');
  expect(reports).toEqual(['error 请选择坯布']);
  await tap('坯布');
  await tap('32支斜纹');
  await tap('完成');
  await tap('提交排单');
  await waitFor(() => expect(reports.at(-1)).toBe('error 请填写工厂花号'));
  // Neither refusal may leave a card behind.
  expect(cards()).toEqual([]);
});

test('metres that were typed for one cloth are no kilograms of another', async () => {
  const { rawCloth, first } = goods();
  greyAt(first, rawCloth);
  const wool = company.create('ProductVariant', { name: '绒布', variantCategory: 'raw', quantityUnit: 'kg' });
  const at = { factoryId: first.id, productVariantId: wool.id, quantityUnit: 'kg', rawNum: 'P2' };
  const stock = stockAt(company, at);
  bring(company, stock, stock, { quantity: 300, batchCount: 6 });
  const plan = planOf({ rawClothId: rawCloth.id, variantCode: 'C1' }, 'working');
  const productVariant = { id: plan.productVariantId, variantCode: 'C1', rawCloth };
  const production = { id: plan.id, status: 'working', productVariant };
  await openScreen('CreateSubordinateProduction', { id: plan.id, production, factory: first, unit: '米' });
  await type('开卡数量', '1');
  await chooseGrey();
  await type('投料数量', '90');
  // Swaps the cloth: opens the chosen entry, unticks 32支斜纹 and ticks 绒布, which is counted in
  // kilograms.
  const turn = async () => {
    await fireEvent.press(await screen.findByText(/^32支斜纹 - P1$/));
    await fireEvent.press(await screen.findByText(/^32支斜纹.*剩余/));
    await fireEvent.press(await screen.findByText(/^绒布.*剩余/));
    await tap('完成');
  };
  await turn();
  await tap('提交排单');
  // The 90 was typed in metres and gives no quantity for a cloth in kilograms, so it counts as
  // missing and isn't taken for 90 kg.
  await waitFor(() => expect(reports).toEqual(['error 请填写投料数量']));
  expect(screen.getByLabelText('投料数量').props.value).toBe('');
});

test('several cards at once share what is put in', async () => {
  const { rawCloth, first } = goods();
  const left = greyAt(first, rawCloth);
  const plan = planOf({ rawClothId: rawCloth.id, variantCode: 'C1' }, 'working');
  const production = {
    id: plan.id,
    status: 'working',
    productVariant: { id: plan.productVariantId, variantCode: 'C1', rawCloth },
  };
  await openScreen('CreateSubordinateProduction', { id: plan.id, production, factory: first, unit: '米' });
  await tap('提交排单');
  expect(reports).toEqual(['error 请填写开卡数量']);
  await type('开卡数量', '2');
  await type('排单数量', '30');
  await type('卡号', 'K1');
  await chooseGrey();
  await type('投料数量', '700');
  await tap('提交排单');
  // Two cards of 30 metres need 60, and 700 is far beyond that.
  await screen.findByText(/新开卡所需坯布只有 60 米，本次 700 米$/);
  await tap('取消');
  await type('投料数量', '65');
  await secondThought();
  await tap('提交排单');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  // The typed number is shared as a stem, and each card gets its own ending.
  expect(cards().map(({ sn, quantity }) => [sn, quantity])).toEqual([
    ['K1-1', 30],
    ['K1-2', 30],
  ]);
  // 300 less 65. Had each card taken the full amount, 170 would be left.
  expect(left()).toBe(235);
});

test('who gives a whole plan a card reads that a colleague has just done so', async () => {
  const plan = planOf({ variantCode: 'C1' }, 'working');
  const production = { id: plan.id, status: 'working', productVariant: { id: plan.productVariantId } };
  await openScreen('CreateSubordinateProduction', { id: plan.id, production, unit: '米' });
  await type('开卡数量', '1');
  await type('排单数量', '100');
  const { __typename: _, id, ...values } = plan;
  // The colleague's card takes the full 100 metres of the plan, which leaves 0 for the 100 typed
  // here.
  company.create('Production', { ...values, sn: 'SC1-1', scheduledFromId: id });
  await tap('提交排单');
  await screen.findByText('SC1 未开卡数量只有 0 米，本次 100 米');
  await tap('取消');
  // The one card is the colleague's; cancelling made no other.
  expect(cards()).toHaveLength(1);
});
