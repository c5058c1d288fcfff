import { createServer } from '../createServer.ts';
import type { Row } from '../engine/records.ts';

const { company } = createServer();
const read = (row: Row, path: string) => company.read(company.need(row.__typename, row.id), path);

/** What a record shows because others point to it; screens never send these figures. */
test('figures follow from the rolls, lines and payments that lead to a record', () => {
  const variant = company.create('ProductVariant', { name: '斜纹布', quantityUnit: 'meter' });
  const line = { productVariantId: variant.id, quantity: 100, price: 12 };
  const shipment = company.create('Shipment', {
    number: 'CK1',
    items: [line, { ...line, quantityUnit: 'kg', quantity: 5 }],
  });
  const reception = company.create('Reception', {
    number: 'RC1',
    items: [{ productVariantId: variant.id, receivedQuantity: 70 }],
  });
  company.create('BatchCloth', {
    productVariantId: variant.id,
    unifieldLabelValue: 60,
    unifieldLabelUnit: 'meter',
    unifieldDeductValue: 2,
    shipmentItemId: company.list(shipment, 'items')[0].id,
    receptionItemId: company.list(reception, 'items')[0].id,
  });
  const owed = {
    amount: 1000,
    currencyUnit: 'rmb',
    items: [{ amount: 400 }, { amount: 100, deduction: true }],
  };
  const receivable = company.create('Receivable', {
    ...owed,
    receiveableType: 'Shipment',
    receiveableId: shipment.id,
  });
  const payable = company.create('Payable', { ...owed, amount: 500, number: 'YF1' });

  const shown = (row: Row, paths: string[]) =>
    Object.fromEntries(paths.map((path) => [path, read(row, path)]));
  expect(
    shown(shipment, [
      'totalQuantitiesWithUnit',
      'quantityUnitLabel',
      'shippedCount',
      'totalShippedPriceWithManual',
      'items.batchQuantity',
      'items.priceUnitLabel.zh_CN',
    ]),
  ).toEqual({
    totalQuantitiesWithUnit: '100 米、5 公斤',
    quantityUnitLabel: undefined,
    shippedCount: 1,
    totalShippedPriceWithManual: 696,
    'items.batchQuantity': 58,
    'items.priceUnitLabel.zh_CN': '元/米',
  });
  expect(
    shown(reception, ['totalReceivedQuantity', 'totalBatchCount', 'items.completedReceivedDiff']),
  ).toEqual({ totalReceivedQuantity: 70, totalBatchCount: 1, 'items.completedReceivedDiff': -10 });
  expect(
    shown(receivable, ['receiveableNumber', 'receivedAmount', 'remainderAmount', 'statusLabel.zh_CN']),
  ).toEqual({
    receiveableNumber: 'CK1',
    receivedAmount: 400,
    remainderAmount: 500,
    'statusLabel.zh_CN': '部分回款',
  });
  expect(shown(payable, ['remainderAmount', 'status'])).toEqual({ remainderAmount: 0, status: 'completed' });
});
