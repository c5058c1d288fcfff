/*
 * Runs the lists of receptions and dye vats against a simulated company: records are created
 * first, a screen is opened, and taps are followed by checks on what is shown, asked for, reported
 * or opened. The helper received sets up a reception with one line, and lists waits until the
 * expected numbers are on screen. Numbers have to start with RK, since that is how lists finds
 * them.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, tap } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';

type Values = Record<string, unknown>;

/** A reception of one line; those that are there came today unless another time is named. */
function received(number: string, status: string, { line, ...more }: Values & { line?: Values } = {}) {
  const variant = company.create('ProductVariant', {
    name: `JC-${number}`,
    variantCategory: 'finished',
    quantityUnit: 'meter',
  });
  // A reception on its way hasn't arrived, so today's tab leaves it out. The spread of more comes
  // last and can name another time.
  const arrivedAt = status === 'delivering' ? null : company.now();
  const reception = company.create('Reception', { number, status, arrivedAt, ...more });
  // Received is less than expected, 98.5 against 100, so that a test can tell which of the two is
  // shown. What is passed as line overrides these values.
  company.create('ReceptionItem', {
    receptionId: reception.id,
    productVariantId: variant.id,
    quantityUnit: 'meter',
    expectedQuantity: 100,
    expectedBatchCount: 2,
    ...(status !== 'delivering' && { receivedQuantity: 98.5, receivedBatchCount: 2 }),
    ...line,
  });
  return reception;
}

/**
 * Compares sets, so neither the order nor a number shown twice matters. Without arguments it waits
 * until no reception is left on screen.
 */
const lists = (...numbers: string[]) =>
  waitFor(() =>
    expect(new Set(screen.queryAllByText(/^RK/).map(({ children }) => children[0]))).toEqual(
      new Set(numbers),
    ),
  );
const asked = () => hooks.asked('receptions');

test('opens with what came in today; a status shows all that have it, whatever is filtered', async () => {
  received('RK1', 'arrived');
  // Its status would fit today's tab, but its day doesn't: it has to turn up under "已完成" alone.
  received('RK2', 'completed', { arrivedAt: '2026-01-05T08:00:00+08:00' });
  const { id: receptionId } = received('RK3', 'delivering');
  // Metres and kilograms don't add up.
  const { productVariantId } = company.all('ReceptionItem').at(-1)!;
  // The second line makes 2 + 1 = 3 rolls, while 100 metres and 30.5 kilograms stay apart in the
  // summary.
  const weighed = { quantityUnit: 'kg', expectedQuantity: 30.5, expectedBatchCount: 1 };
  company.create('ReceptionItem', { receptionId, productVariantId, ...weighed });
  await openScreen('IncomingStorageList');
  await lists('RK1');
  await tap('已完成');
  await lists('RK2');
  await tap('待入仓');
  await lists('RK3');
  expect(screen.getByText('发货正品详情')).toBeOnTheScreen();
  expect(screen.getByText('3 匹 100 米，30.5 公斤')).toBeOnTheScreen();

  await tap('筛选');
  await tap('红色');
  await tap('完成');
  await waitFor(() =>
    expect(asked()).toMatchObject({ colorTag: 'red', statuses: ['delivering'], arriving: false }),
  );
  // No reception carries the red tag, so the list runs empty.
  await lists();
  // Sorting lifts the filters.
  await tap('入仓时间');
  await lists('RK3');
  expect(asked()).toMatchObject({
    colorTag: null,
    statuses: ['delivering'],
    orderBy: { field: 'ArrivedAt', direction: 'DESC' },
  });
  // The button's label now tells the direction, and a second tap turns it round.
  await tap('入仓时间，降序');
  await waitFor(() => expect(asked().orderBy).toEqual({ field: 'ArrivedAt', direction: 'ASC' }));
});

test('what a refund has brought back leads to the refund', async () => {
  const refund = company.create('Refund', {});
  received('RK1', 'completed', { receptionType: 'created_by_refund', refundId: refund.id });
  const RefundDetail = { getComponent: () => () => null };
  await openScreen('IncomingStorageList', undefined, { RefundDetail });
  await screen.findByText('实际入仓详情');
  expect(screen.queryByText('签收正品详情')).toBeNull();
  await tap('RK1');
  await waitFor(() =>
    expect(currentRoute()).toMatchObject({ name: 'RefundDetail', params: { id: refund.id } }),
  );
});

test('what was taken back by hand, without a refund, leads to the reception', async () => {
  // The same type as above but no refundId, which shows that the type alone doesn't decide where a
  // tap leads.
  received('RK1', 'arrived', { receptionType: 'created_by_refund' });
  await openScreen('IncomingStorageList', undefined, { RefundDetail: { getComponent: () => () => null } });
  await tap('RK1');
  await waitFor(() => expect(currentRoute()?.name).toBe('IncomingStorageDetail'));
});

test('selected receptions are voided together, or none of them', async () => {
  const [first, second] = ['RK1', 'RK2'].map((number) => received(number, 'arrived'));
  await openScreen('IncomingStorageList');
  await lists('RK1', 'RK2');
  await tap('更多');
  await tap('批量操作');
  await tap('RK1');
  await tap('RK2');
  // Made after both were ticked, so the refusal comes from the company's data and not from the
  // selection.
  const refund = company.create('Refund', { receptionId: second!.id });
  await tap('作废 ( 2 )');
  await tap('确认作废');
  await waitFor(() => expect(reports).toEqual(['error RK2 有关联数据，请取消勾选后重试']));
  // RK1 could have been voided by itself; that it is still there shows that nothing was done by
  // halves.
  expect(company.find('Reception', first!.id)).toBeDefined();

  company.void('Refund', refund.id);
  // The bar and its two ticks have outlasted the failure, so the same selection is sent again.
  await tap('作废 ( 2 )');
  await tap('确认作废');
  await lists();
  expect(reports[1]).toBe('success 删除入仓单成功！');
});

test('a voided reception leaves the list from which it was opened', async () => {
  received('RK1', 'arrived');
  await openScreen('IncomingStorageList');
  await tap('RK1');
  await waitFor(() => expect(currentRoute()?.name).toBe('IncomingStorageDetail'));
  await screen.findByText('实收正品匹数：');
  await fireEvent.press(screen.getAllByLabelText('更多').at(-2)!);
  await tap('作废入仓单');
  await tap('确认作废');
  await waitFor(() => expect(currentRoute()?.name).toBe('IncomingStorageList'));
  // The list has to drop the reception by itself: the test doesn't reload it.
  await lists();
});

test('the dye vats take the place of the list, and give it back', async () => {
  received('RK1', 'arrived', { line: { dyeVatNumber: '12' } });
  received('RK2', 'delivering');
  await openScreen('IncomingStorageList');
  await tap('缸号视图');
  await lists('RK1', 'RK2');
  expect(screen.getByText('98.5 米')).toBeOnTheScreen();
  // Neither of them has a factory, and one no vat.
  expect(screen.getAllByText('暂无')).toHaveLength(3);
  await fireEvent.changeText(screen.getByPlaceholderText('请输入缸号'), '12');
  await lists('RK1');
  await tap('入仓视图');
  await waitFor(() => expect(currentRoute()?.name).toBe('IncomingStorageList'));
  // RK2 was among the vats, but it is still on its way and so isn't part of today's tab.
  await lists('RK1');
});
