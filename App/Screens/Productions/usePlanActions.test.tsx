/*
 * Drives `usePlanActions` through a small page that turns each offered action into a button, then
 * taps the buttons by their labels. Tests create records in `company`, open the page on a plan,
 * and check the records, the messages in `reports` or the route afterwards. Most go through
 * `open`, which fills in a plain plan and returns once its actions are on screen.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { withData } from '@/Data/withData';
import { company, openScreen, reports, secondThought, signInAs, tap } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import { fetchProduction } from './Detail/queries';
import { usePlanActions } from './usePlanActions';

const Page = withData([fetchProduction], function Page({ production, route }) {
  // No `page` is passed, so the hook takes 'older' and never splits plans into cards. That also
  // keeps 排单 from being listed by its second entry, and the labels can serve as keys.
  const { foot, menu, act, finished } = usePlanActions({
    plan: production.production,
    route,
    refresh: production.refetch,
  });
  // Stands in for the last step of work: it sends nothing, so what matters is `next`, which is
  // worked out from the plan after `refresh`.
  const last = () => act({ send: async () => undefined, success: '切换工序成功！', next: finished });
  return (
    <View>
      <Text testID="offers">{[...foot, ...menu].map(({ label }) => label).join(' ')}</Text>
      {[...foot, ...menu].map(({ label, onPress }) => (
        <Button key={label} title={label} onPress={onPress} />
      ))}
      <Button title="下一道工序" onPress={sendsHere(last)} />
    </View>
  );
});

const pages = { Plan: { getComponent: () => Page } };

/**
 * `values` is spread last, so a test can override any default, and add a status or a flow type.
 */
async function open(values: object) {
  const plan = company.create('Production', {
    sn: 'SC1',
    productVariantId: company.create('ProductVariant', { name: 'JC01', variantCategory: 'finished' }).id,
    quantity: 100,
    quantityUnit: 'meter',
    ...values,
  });
  await openScreen('Plan', { data: { id: plan.id } }, pages);
  // 作废 is offered for a plan in any status, but the hook returns empty lists until the plan has
  // loaded. Finding it means that the buttons are there.
  await screen.findByText('作废');
  return { id: plan.id, status: () => company.need('Production', plan.id).status };
}

// Each row gives status, flow type and the expected labels in order: those at the foot of the page
// first, then the menu.
test.each([
  ['picking', 'repair', '配货 完成配货'],
  ['pending', 'outer', '排单'],
  ['pending', 'repair', '配货 排单'],
  ['working', 'outer', '投坯 工厂出厂 标记待出厂 出厂完成 发往客户 发往工厂 重新排单'],
  ['working', 'self', '投坯 生产入仓 出厂完成 发往客户 重新排单'],
  ['to_ship', 'outer', '工厂出厂 出厂完成 发往客户 发往工厂 重新排单'],
  ['shipped', 'outer', '流转创建 重新出厂'],
  ['dispatched', 'self', ''],
])('a plan that is %s (%s) offers: %s', async (status, flowType, offered) => {
  await open({ status, flowType });
  const offers = (screen.getByTestId('offers').children[0] as string).split(' ');
  // These labels are taken out before comparing, whether they show or not: 流程切换, for one, is
  // missing for a plan in 'to_ship'. For 'dispatched' nothing else remains, which gives the empty
  // string.
  const always = ['关注', '加急', '流程切换', '编辑卡号', '打印标签', '作废'];
  expect(offers.filter((label) => !always.includes(label)).join(' ')).toBe(offered);
});

test('work ends once every step is done, where the company is strict; the last step leads on to it', async () => {
  const strict = company.all('Setting').find(({ code }) => code === 'production_fine_control')!;
  company.update('Setting', strict.id, { flag: true });
  const { id, status } = await open({ status: 'working', flowType: 'outer' });
  const type = company.create('ProcedureType', { name: '染色' });
  const step = company.create('Procedure', { productionId: id, procedureTypeId: type.id, status: 'working' });
  // `mayFinish` lets work end as long as the strict setting has not arrived, since its flag is
  // undefined until then. Following the plan first puts a full round trip before the step, and its
  // message is the one that `slice(1)` skips.
  await tap('关注');
  await screen.findByText('取消关注');
  await tap('标记待出厂');
  await waitFor(() => expect(reports.slice(1)).toEqual(['error 请完成所有工序后，再标记生产完成！']));
  // Changed in the data only, behind the back of the page: `finished` can offer the switch only if
  // it sees the refreshed plan.
  company.update('Procedure', step.id, { status: 'completed' });
  await secondThought();
  await tap('下一道工序');
  await tap('确定');
  // The first message ends the step itself, the second the switch to 'to_ship' that follows from
  // it.
  await waitFor(() => expect(reports.slice(2)).toEqual(['success 切换工序成功！', 'success 切换成功']));
  expect(status()).toBe('to_ship');
});

test('only what has left can be marked as gone, in whatever unit and by whomever it was booked', async () => {
  const { id, status } = await open({ status: 'working', flowType: 'self' });
  // Nothing has left yet, so the question itself throws: an error is reported, no dialog opens and
  // the status stays.
  await tap('出厂完成');
  await waitFor(() => expect(reports).toEqual(['error 该生产计划没有相关出厂记录或出仓记录，切换失败']));
  expect(status()).toBe('working');
  const { id: receptionId } = company.create('Reception', { status: 'delivering' });
  // Booked in kg while the plan counts in meters; it still has to count as goods that left.
  company.create('ReceptionItem', {
    receptionId,
    productionId: id,
    expectedQuantity: 20,
    quantityUnit: 'kg',
  });
  company.create('Production', { sn: 'SC1-1', status: 'working', scheduledFromId: id });
  // The page still shows the plan as it was before a colleague booked that.
  await tap('出厂完成');
  // The open card is named first and the actual question follows on the next line, hence a pattern
  // tied only to the start.
  await screen.findByText(/^还有未出厂的卡：SC1-1/);
  await tap('确认切换');
  // Own work ends as 'completed', where a plan made outside becomes 'shipped', as in the next
  // test.
  await waitFor(() => expect(status()).toBe('completed'));
});

test('who takes the goods of a plan in says that they were all, too', async () => {
  const role = company.create('Role', { name: '仓管', appMenuAllowed: ['IncomingStorageByPosition'] });
  company.create('Employee', { name: '新人', roleId: role.id });
  // Signing in comes before the page opens, so that it is built for an employee with this one menu
  // entry.
  await signInAs('新人');
  const plan = company.create('Production', {
    sn: 'SC1',
    productVariantId: company.create('ProductVariant', { name: 'JC01', variantCategory: 'finished' }).id,
    quantityUnit: 'meter',
    status: 'to_ship',
    flowType: 'outer',
  });
  const { id: receptionId } = company.create('Reception', { status: 'delivering' });
  company.create('ReceptionItem', { receptionId, productionId: plan.id, expectedQuantity: 20 });
  await openScreen('Plan', { data: { id: plan.id } }, pages);
  await tap('出厂完成');
  await tap('确认切换');
  await waitFor(() => expect(company.need('Production', plan.id).status).toBe('shipped'));
  expect(screen.queryByText('重新排单')).toBeNull();
});

test('what was inspected is proposed once: less what has left already', async () => {
  const rough = company.all('Setting').find(({ code }) => code === 'production_qc_rough_mode')!;
  company.update('Setting', rough.id, { flag: true });
  const task = company.create('QualityControlTask', { completedQuantity: 80, completedBatchCount: 3 });
  const { id } = await open({ status: 'to_ship', flowType: 'outer', qualityControlTaskId: task.id });
  const { id: receptionId } = company.create('Reception', { status: 'delivering' });
  // Inspected were 80 in 3 rolls, and 30.5 in 1 roll are gone, so the form is to open with 80 -
  // 30.5 = 49.5 and 3 - 1 = 2.
  const gone = { expectedQuantity: 30.5, expectedBatchCount: 1 };
  company.create('ReceptionItem', { receptionId, productionId: id, ...gone });
  await tap('关注');
  await screen.findByText('取消关注');
  await tap('工厂出厂');
  const product = { remainQuantity: 49.5, remainBatchCount: 2 };
  await waitFor(() => expect(currentRoute()?.params).toMatchObject({ data: { product } }));
});

test('a plan of the company’s own is opened again where it was made, and is urgent with its order', async () => {
  const order = company.create('Order', { orderNumber: 'XS1' });
  // Being the company's own, the plan goes from 'completed' back to 'working', not to 'to_ship'.
  // As it has an order, the urgent mark is then looked for on that order.
  const { status } = await open({ status: 'completed', flowType: 'self', orderId: order.id });
  await tap('重新出厂');
  await screen.findByText('您确认要将该生产计划从已完成切换为生产中吗？');
  await tap('确认切换');
  await waitFor(() => expect(status()).toBe('working'));
  await secondThought();
  await tap('加急');
  await waitFor(() => expect(company.need('Order', order.id).urgent).toBe(true));
  await screen.findByText('取消加急');
});

test('a card is urgent with its plan, also where nobody has ordered that', async () => {
  const plan = company.create('Production', { sn: 'SC0', status: 'working', flowType: 'outer' });
  // The card has no order, so the mark is sent for the plan it was scheduled from, SC0, and the
  // card's own page must show it too.
  await open({ status: 'working', flowType: 'outer', scheduledFromId: plan.id });
  await tap('加急');
  await screen.findByText('取消加急');
  expect(company.need('Production', plan.id).urgent).toBe(true);
});
