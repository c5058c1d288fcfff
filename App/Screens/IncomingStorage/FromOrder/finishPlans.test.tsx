/*
 * Walks a user through booking finished plans out of their factory, from completing a line to the
 * records that result. A test puts plans into the shared `company` records, opens the screen with
 * them in the opener's shape, then completes lines and confirms. Results are read back from
 * `company`, from the `reports` messages or from the route. Several tests change the records while
 * the screen is open, which plays a colleague at work on the same plans, so the order of those
 * changes and the confirming tap matters.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, isClosed, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';

/** Plans for 100 m each, as the list of parts hands them over. */
function plansOf(status: 'working' | 'to_ship', ...numbers: string[]) {
  // No test picks a warehouse: the required field is filled by its default, which needs one to
  // exist.
  company.create('Warehouse', { name: '成品仓' });
  const factory = company.create('Factory', { name: '恒发染厂' });
  return numbers.map((sn) => {
    const variant = company.create('ProductVariant', { name: `JC-${sn}`, quantityUnit: 'meter' });
    const goods = { productVariantId: variant.id, quantity: 100, quantityUnit: 'meter', batchCount: 2 };
    const plan = company.create('Production', {
      sn,
      status,
      flowType: 'outer',
      factoryId: factory.id,
      ...goods,
    });
    // Has to agree with the record above: 100 m in 2 rolls with nothing shipped leaves 100 m and 2
    // rolls. The checks on confirming compare what is shown here with what the records say by
    // then.
    return {
      id: plan.id,
      sn,
      status,
      flowType: 'outer',
      factory,
      productVariant: { id: variant.id, name: variant.name },
      quantityUnitLabel: { name: 'meter', zh_CN: '米' },
      remainQuantity: 100,
      remainBatchCount: 2,
      shippedQuantity: 0,
      shippedBatchCount: 0,
    };
  });
}
/**
 * `product` is a list here even for one plan, whereas `Incoming` holds a single plan under that
 * name and several under `products`.
 */
const open = (status: string, product: object[]) =>
  openScreen('CreateReceptionOrFactoryStockFromProduction', { data: { status, product } });

/** Completes a line as it is proposed, in another unit if one is named. */
async function complete(unit?: string, code?: string) {
  // Index 0 takes the first match, so a second call reaches the next line once a completed one no
  // longer shows this text.
  await tap('完善产品信息', 0);
  // The proposal must be in the form before the unit is changed, because the amount is converted
  // along with it.
  await screen.findByDisplayValue('100');
  if (unit) await tap(unit);
  if (code) await type('色号', code);
  await tap('提交产品信息');
  await screen.findByText('确认提交');
  await secondThought();
}

/**
 * Looks the record up again on each call; the plan object given to the screen keeps the status it
 * was made with.
 */
const statusOf = ({ id }: { id: string }) => company.need('Production', id).status;

test('goods come into their factory’s stock in the unit that was chosen, also where a colleague has taken the plan on', async () => {
  const [plan] = plansOf('working', 'SC1');
  const color = company.create('Color', { code: 'R1' });
  // A colour code without a factory pattern is what makes the line ask for 色号.
  const productVariant = { ...plan!.productVariant, variantCode: 'R1', color };
  await open('working', [{ ...plan!, productVariant }]);
  await screen.findByText('生产计划生产完毕');
  await tap('入厂库存');
  await complete('码', 'R12');
  await screen.findByText('109.36 码');
  await tap('全部生产完毕');
  // The screen was opened with the plan still in work. Confirming must book the goods all the same
  // and leave the newer status as it is.
  company.update('Production', plan!.id, { status: 'to_ship' });
  await tap('确认提交');
  await waitFor(() => expect(reports).toEqual(['success 提交成功']));
  // The stock keeps the chosen unit: 100 m / 0.9144 gives 109.36 yards, and nothing is turned back
  // into metres.
  expect(company.all('RawClothsStock')).toMatchObject([{ quantity: 109.36, quantityUnit: 'yard' }]);
  expect(statusOf(plan!)).toBe('to_ship');
  expect(company.need('Color', color.id).code).toBe('R12');
});

test('goods that come from another factory than planned leave the planned one its own code', async () => {
  const [plan] = plansOf('to_ship', 'SC1');
  const other = company.create('Factory', { name: '宏图印花' });
  const pattern = company.create('FactoryPattern', { variantCode: 'P7' });
  // These pairs are both created and expected at the end, so the last check fails if booking
  // overwrites A-1 with B-9 or adds a third code.
  const codes = [
    [plan!.factory.id, 'A-1'],
    [other.id, 'B-9'],
  ];
  for (const [factoryId, code] of codes)
    company.create('FactoryPatternColor', { factoryPatternId: pattern.id, factoryId, code });
  const productVariant = { ...plan!.productVariant, factoryPattern: pattern };
  await open('to_ship', [{ ...plan!, productVariant, factoryPatternColor: { code: 'A-1' } }]);
  // The factory is chosen before the line is opened, because the line's form looks up the pattern
  // code when it starts, for the factory it is given then.
  await tap('工厂');
  await tap('宏图印花');
  await tap('完善产品信息');
  await screen.findByDisplayValue('B-9');
  await tap('提交产品信息');
  await tap('确认提交');
  await waitFor(() => expect(reports).toEqual(['success 提交成功']));
  expect(company.all('FactoryPatternColor').map(({ factoryId, code }) => [factoryId, code])).toEqual(codes);
  expect(company.all('Reception')).toMatchObject([{ factoryId: other.id }]);
});

test('flawed goods are taken off those that are proposed as good, and off none that were counted', async () => {
  const [plan] = plansOf('to_ship', 'SC1');
  await open('to_ship', [plan!]);
  await tap('完善产品信息');
  await screen.findByDisplayValue('100');
  // The good amount is reckoned from the proposed 100 and not from the last result: 12.5 leaves
  // 87.5, whatever 5 and the oversized 500 did before.
  for (const typed of ['5', '500', '12.5']) await type('次品数量', typed);
  await screen.findByDisplayValue('87.5');
  // An amount typed by hand counts as counted. The 8 flawed metres leave it at 90, where a
  // subtraction from the proposal would have shown 92.
  await type('正品数量', '90');
  await type('次品数量', '8');
  await screen.findByDisplayValue('90');
  await tap('提交产品信息');
  await screen.findByText('90 米');
});

test('another factory gets goods under the number that they are to have there', async () => {
  const [plan] = plansOf('working', 'SC1');
  company.create('Factory', { name: '宏图后整理' });
  // Opened directly, since `open` has no place for the numbers that go beside the plans.
  await openScreen('CreateReceptionOrFactoryStockFromProduction', {
    data: { status: 'working', product: [plan!], rawNums: ['P-7'] },
  });
  await tap('发往工厂');
  await tap('接收工厂');
  await tap('宏图后整理');
  await tap('完善产品信息');
  await screen.findByDisplayValue('100');
  // Goods that move on to another factory have one amount, not one parted into good and flawed.
  expect(screen.queryByText('次品数量')).toBeNull();
  await type('数量', '60');
  await type('坯号', 'P-8');
  await tap('提交产品信息');
  await screen.findByText('P-8');
  await secondThought();
  await tap('确认提交');
  await waitFor(() => expect(reports).toEqual(['success 提交成功']));
  const [moved] = company.all('RawClothsTransfer');
  // The number is read from the stock that the transfer leads to, so P-8 must have replaced the
  // P-7 that was handed over.
  expect([moved!.quantity, company.read(moved!, 'toStock.rawNum')]).toEqual([60, 'P-8']);
});

test('goods that a colleague has sent away meanwhile don’t leave their plan a second time', async () => {
  const plans = plansOf('to_ship', 'SC1', 'SC2');
  const [gone, left] = [plans[0]!, plans[1]!];
  await open('to_ship', plans);
  await screen.findByText('成品仓');
  await complete();
  await complete();
  await tap('全部生产完毕');
  // The colleague's reception takes the whole 100 m of SC1 after both lines were completed, so the
  // first confirmation meets a remainder of 0 and asks.
  const { id: receptionId } = company.create('Reception', { status: 'delivering' });
  company.create('ReceptionItem', { receptionId, productionId: gone.id, expectedQuantity: 100 });
  await tap('确认提交');
  await screen.findByText(/SC1 未出厂数量由 100 米 变为 0 米，本次 100 米/);
  await tap('取消');
  // Now the status has changed too. That is refused with an error instead of a question, and SC1
  // has to be deselected before SC2 can go.
  company.update('Production', gone.id, { status: 'shipped' });
  await secondThought();
  await tap('确认提交');
  await waitFor(() => expect(reports).toEqual(['error 生产计划 SC1 目前为“已出厂”，请返回后重试']));
  await fireEvent.press(screen.getAllByText('取消选择')[0]!);
  await secondThought();
  await tap('确认提交');
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  // One item is the colleague's and one comes from this screen; a second one for SC1 would make
  // the list longer.
  expect(company.all('ReceptionItem').map(({ productionId }) => productionId)).toEqual([gone.id, left.id]);
  expect(statusOf(left)).toBe('shipped');
});

test('a plan is done with the last of its cards', async () => {
  const [gone, last, plan] = plansOf('working', 'K-1', 'K-2', 'K');
  // The plan's 200 m are the sum of its two cards of 100 m. K-1 is finished already, so finishing
  // K-2 finishes the plan as well.
  company.update('Production', plan!.id, { quantity: 200 });
  company.update('Production', gone!.id, { status: 'to_ship', scheduledFromId: plan!.id });
  company.update('Production', last!.id, { scheduledFromId: plan!.id });
  await open('working', [last!]);
  await tap('入厂库存');
  await complete();
  await tap('全部生产完毕');
  await tap('确认提交');
  await isClosed();
  expect([last!, plan!].map(statusOf)).toEqual(['to_ship', 'to_ship']);
  await open('to_ship', [last!]);
  await screen.findByText('成品仓');
  await complete();
  await tap('全部生产完毕');
  await tap('确认提交');
  await isClosed();
  expect(statusOf(last!)).toBe('shipped');
  // The other card still waits to be fetched, also when goods of the plan itself are out.
  expect(statusOf(plan!)).toBe('to_ship');
  // The cards account for 200 m, so 300 leaves 100 m that the plan can send itself, which is what
  // its opened copy proposes.
  company.update('Production', plan!.id, { quantity: 300 });
  await open('to_ship', [plan!]);
  await screen.findByText('成品仓');
  await complete();
  await tap('全部生产完毕');
  await tap('确认提交');
  await waitFor(() => expect(company.all('ReceptionItem')).toHaveLength(2));
  await waitFor(() => expect(reports.at(-1)).toBe('success 提交成功，生产计划 K 还有未完成的卡：K-1'));
  expect(statusOf(plan!)).toBe('to_ship');
});

test('a card whose goods have left before doesn’t keep its plan open', async () => {
  const [gone, last, plan] = plansOf('to_ship', 'K-1', 'K-2', 'K');
  company.update('Production', plan!.id, { quantity: 200 });
  for (const card of [gone!, last!]) company.update('Production', card.id, { scheduledFromId: plan!.id });
  const { id: receptionId } = company.create('Reception', { status: 'delivering' });
  // K-1 still has the status `to_ship`, but this item covers its whole 100 m. It therefore has
  // nothing left that could hold the plan back, and it is marked as shipped together with K-2 and
  // the plan.
  company.create('ReceptionItem', { receptionId, productionId: gone!.id, expectedQuantity: 100 });
  await open('to_ship', [last!]);
  await screen.findByText('成品仓');
  await complete();
  await tap('全部生产完毕');
  await tap('确认提交');
  await waitFor(() => expect([gone!, last!, plan!].map(statusOf)).toEqual(['shipped', 'shipped', 'shipped']));
});

test('two who send the same goods away in the same moment are told', async () => {
  const [plan] = plansOf('to_ship', 'SC1');
  await open('to_ship', [plan!]);
  await screen.findByText('成品仓');
  await complete();
  const change = 'batchCreateReceptionsFromProductionWithStock';
  const answer = hooks.hold(change);
  await tap('确认提交');
  // The request must be on its way before the colleague's reception is created; otherwise the
  // check ahead of sending would already notice it. The two new receptions in the message are this
  // screen's own and the colleague's.
  await waitFor(() => expect(hooks.count(change)).toBe(1));
  const { id: receptionId } = company.create('Reception', { status: 'delivering' });
  company.create('ReceptionItem', { receptionId, productionId: plan!.id, expectedQuantity: 100 });
  answer();
  await screen.findByText(/请核对： SC1 未出厂数量：新增 2 张单据/);
  await tap('确认');
});
