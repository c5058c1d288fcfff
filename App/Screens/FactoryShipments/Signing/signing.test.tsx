/*
 * Opens the screens that sign for a shipment line and for a transfer, and checks both the messages
 * and the input that reaches the server. The records in `company` play the server's side, so
 * changing one while a screen is open stands for a colleague's work. The cases cover a confirmed
 * difference, figures that only differ by rounding, goods already signed for, a lost answer and
 * goods without figures.
 */
import { cleanup, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, tap, type } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';
import { stockAt } from '../../../../server/rules/factoryStocks.ts';

const sent = { quantity: 100, unit: '米', batchCount: 5, rawNum: 'P1' };
/**
 * Gives the first signing mutation in the log, or undefined as long as none was sent, which is how
 * the tests prove that nothing went out.
 */
const input = () => hooks.log.find(({ operation }) => operation.startsWith('markRawCloths'))?.variables.input;

test('a line that was sent to a factory is signed for with what came, and a difference confirmed', async () => {
  const factory = company.create('Factory', { name: '恒发染厂' });
  const shipment = company.create('RawClothsShipment', { factoryId: factory.id, status: 'shipped' });
  const variant = company.create('ProductVariant', { name: '斜纹坯', variantCategory: 'raw' });
  const line = company.create('RawClothsShipmentItem', {
    shipmentId: shipment.id,
    productVariantId: variant.id,
    quantity: 100,
    quantityUnit: 'meter',
    status: 'shipped',
  });
  await openScreen('RawClothShipmentDetailShipShipmentItem', {
    ...sent,
    id: line.id,
    shipmentId: shipment.id,
    variantCode: '斜纹坯',
  });
  await tap('坯号');
  await screen.findByDisplayValue('P1');
  await tap('自动生成');
  await tap('保存');
  await type('签收数量', '98.5');
  // A part of a roll is cut off, not rounded: 4.7 is sent as 4.
  await type('匹数', '4.7');
  await tap('提交');
  await screen.findByText('货号 斜纹坯 工厂发货数量 100 米，签收数量 98.5 米，请确认是否签收。');
  // Cancelling the question must leave the server untouched, and the form must still be ready to
  // submit again.
  await tap('取消');
  expect(input()).toBeUndefined();
  await tap('提交');
  await tap('确定');
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  // The generated number ends in the 5 rolls that were sent, not in the 4 that came.
  expect(input()).toMatchObject({
    receivedQuantity: 98.5,
    receivedBatchCount: 4,
    rawNum: expect.stringMatching(/^\d{8}-5$/),
  });
  expect(company.need('RawClothsShipmentItem', line.id).status).toBe('delivered');
  expect(reports).toEqual(['success 完善成功']);
});

test.each([
  ['from a stock', undefined, { receivedQuantity: 100, receivedBatchCount: 0 }],
  ['from a plan', { id: '7' }, { receivedQuantity: 100, receivedBatchCount: 0, rawNum: 'P1' }],
])('a transfer %s is signed for', async (_, production, expected) => {
  const { id } = company.create('RawClothsTransfer', {
    status: 'shipped',
    quantity: 100,
    quantityUnit: 'meter',
  });
  // As the server adds up rolls.
  const quantity = 99.99999999999999;
  // Both sides are rounded before they are compared, so 99.99999999999999 counts as 100 and no
  // question comes up.
  await openScreen('RawClothsTransferDetailShipShipmentItem', { ...sent, quantity, id, production });
  // An emptied roll count goes out as 0 for a transfer. The raw number is sent only with a
  // production, as the field is hidden otherwise.
  await type('匹数', '');
  await tap('提交');
  await waitFor(() => expect(input()).toEqual({ id, ...expected }));
});

test('a transfer for which a colleague has signed isn’t signed for again, and an own lost answer is found out', async () => {
  const [factoryId, productVariantId] = [
    company.create('Factory', { name: '恒发染厂' }).id,
    company.create('ProductVariant', { name: '斜纹坯', variantCategory: 'raw', quantityUnit: 'meter' }).id,
  ];
  const toStockId = stockAt(company, { factoryId, productVariantId, quantityUnit: 'meter' }).id;
  const goods = { status: 'shipped', quantity: 100, quantityUnit: 'meter', batchCount: 5, toStockId };
  const [first, second] = [1, 2].map(() => company.create('RawClothsTransfer', goods));
  await openScreen('RawClothsTransferDetailShipShipmentItem', { ...sent, id: first!.id });
  // The colleague's figure equals the one proposed here, and still the second signing is refused,
  // because the state is asked for before anything is sent.
  company.update('RawClothsTransfer', first!.id, { status: 'arrived', receivedQuantity: 100 });
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['error 已签收或撤回，请返回查看']));
  expect(input()).toBeUndefined();
  await cleanup();

  await openScreen('RawClothsTransferDetailShipShipmentItem', { ...sent, id: second!.id });
  // The transfer is signed for but the answer gets lost. Asking again finds it arrived with the
  // same 100 metres and 5 rolls, so success is reported.
  hooks.next({ lost: true }, 'markRawClothsTransferAsArrived');
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 签收成功'));
});

// A 0 is shown as an empty field, so both figures are missing. This is refused before the goods
// are looked up, hence no record is created here.
test('goods that nobody has counted are not signed for', async () => {
  await openScreen('RawClothShipmentDetailShipShipmentItem', {
    ...sent,
    id: '1',
    quantity: 0,
    batchCount: 0,
  });
  await tap('提交');
  expect([reports, input()]).toEqual([['error 请填写数量或匹数'], undefined]);
});
