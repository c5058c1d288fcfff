/*
 * Plays the signing of a delivery from its detail screen to the arrived reception, against a
 * company held in the test. The cases cover corrected counts, an answer that gets lost, a
 * colleague who was faster, and input that must not go out. Each opens its own delivery, types as
 * a user would, and then looks at the reports, the variables sent or the stored reception.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, tap, type } from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';

type Values = Record<string, unknown>;

/**
 * Updates a setting that exists already, as a second one with the same code could be passed over
 * by a search that takes the first.
 */
const settle = (code: string, values: Values) => {
  const known = company.all('Setting').find((setting) => setting.code === code);
  if (known) company.update('Setting', known.id, values);
  else company.create('Setting', { code, ...values });
};

/**
 * By default 100 metres in 3 pieces are expected as good, 5 metres in 1 piece as flawed. `line` is
 * spread last and so overrides any of it.
 */
async function openDelivery(line: Values = {}) {
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const style = company.create('LabelStyle', { name: '标准', attachedModel: 'BatchCloth' });
  const reception = company.create('Reception', { status: 'delivering' });
  const item = company.create('ReceptionItem', {
    receptionId: reception.id,
    productVariantId: variant.id,
    quantityUnit: 'meter',
    expectedQuantity: 100,
    expectedBatchCount: 3,
    expectedDefectiveQuantity: 5,
    expectedDefectiveBatchCount: 1,
    labelStyleIds: [style.id],
    ...line,
  });
  // Goes through the detail screen, so that the form opens with the parameters the app itself
  // hands over. The wait ends when the card is drawn.
  await openScreen('IncomingStorageShippedDetail', { data: { id: reception.id } });
  await tap('签收');
  await screen.findByText('展开更多');
  return { reception, item, style };
}

/**
 * The first line of the first signing in the log, or undefined if none was sent.
 */
const sent = () =>
  hooks.log.find(({ operation }) => operation === 'markReceptionAsArrived')?.variables.input.items[0];

// The first attempt is stopped by the question about 985 metres, the second by a count that is no
// number. The third goes through.
test('a delivery is signed for with what really came, once, and then shows as arrived', async () => {
  const { reception, item, style } = await openDelivery();
  await type('实际收货正品数量', '985');
  await tap('提交产品信息');
  await screen.findByText('JC01 出厂数量只有 100 米，本次 985 米');
  await tap('取消');
  await type('实际收货正品数量', '98.5');
  await type('实际收货正品匹数', '两匹');
  await tap('提交产品信息');
  // The whole list is compared: cancelling the question must not have left a report of its own.
  expect(reports).toEqual(['error 请填写正确的正品匹数']);
  await type('实际收货正品匹数', '2.9');
  // What is flawed now left the factory as good: only what was counted stays.
  await tap('展开更多');
  await type('实际收货次品数量', '8');
  await tap('提交产品信息');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  // 98.5 was typed by hand, so 8 flawed don't turn it into 105 - 8 = 97. "2.9" pieces are cut to
  // 2, and the flawed count nobody touched goes out as the expected 1.
  expect(sent()).toMatchObject({
    id: item.id,
    receivedQuantity: 98.5,
    receivedBatchCount: 2,
    receivedDefectiveQuantity: 8,
    receivedDefectiveBatchCount: 1,
    labelStyleIds: [style.id],
  });
  await waitFor(() => expect(currentRoute()?.name).toBe('IncomingStorageDetail'));
  expect(company.need('Reception', reception.id).status).toBe('arrived');
  // The list lies below: the delivery is none any more.
  await act(async () => goBack());
  expect(currentRoute()?.name).toBe('Root');
});

// The signing takes effect, but its answer doesn't arrive. Asking again finds the reception
// arrived with the counts that were sent, so success is reported.
test('a delivery is signed for though the answer gets lost', async () => {
  const { reception } = await openDelivery();
  await tap('展开更多');
  await type('实际收货次品数量', '8');
  await type('实际收货次品匹数', '2');
  hooks.next({ lost: true }, 'markReceptionAsArrived');
  await tap('提交产品信息');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  expect(company.need('Reception', reception.id).status).toBe('arrived');
  // Neither good count was typed: 105 - 8 leaves 97 metres, and 4 - 2 leaves 2 pieces.
  expect(sent()).toMatchObject({ receivedQuantity: 97, receivedBatchCount: 2 });
});

test('who has counted something else than the colleague who signed first is told so', async () => {
  const { reception, item } = await openDelivery();
  await type('实际收货正品数量', '94');
  // While the connection is down, the colleague's counts are stored along with the new status.
  // Once it is back, 94 meets 100, and the signing is not taken for one's own.
  hooks.down = true;
  await tap('提交产品信息');
  company.update('ReceptionItem', item.id, { receivedQuantity: 100, receivedBatchCount: 3 });
  company.update('Reception', reception.id, { status: 'arrived' });
  hooks.down = false;
  await waitFor(() => expect(reports.at(-1)).toBe('error 该入仓单已签收'));
});

test('what is no quantity, and two units of a kind, are not sent, also folded away', async () => {
  // Has to be set before the delivery is opened, so that the form finds it when it loads.
  settle('reception_length_weight_coefficient_convert', { flag: true });
  await openDelivery({
    conversionSourceUnit: 'meter',
    conversionTargetUnit: 'yard',
    conversionCoefficient: 0.9,
  });
  await type('实际收货正品数量', '');
  await tap('提交产品信息');
  await type('实际收货正品数量', '-1');
  await tap('提交产品信息');
  await type('实际收货正品数量', '90');
  await tap('展开更多');
  await screen.findByText('请选择不同类型的单位');
  await tap('收起');
  await tap('提交产品信息');
  // In order: the empty quantity, the negative one, the refused folding, and the submission. The
  // last two share a message, as metres and yards are both lengths.
  expect(reports).toEqual([
    'error 请填写正品数量和匹数',
    'error 数量和匹数不能为负数',
    'error 请选择不同类型的单位',
    'error 请选择不同类型的单位',
  ]);
  // A weight beside a length is accepted, so now folding works, and the hidden conversion is still
  // sent.
  await tap('目标单位 码');
  await tap('公斤 (净重)');
  await tap('收起');
  await tap('提交产品信息');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  expect(sent()).toMatchObject({
    conversionSourceUnit: 'meter',
    conversionTargetUnit: 'kg_net_weight',
    conversionCoefficient: 0.9,
  });
});
