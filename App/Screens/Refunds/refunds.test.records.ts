/*
 * Creates the linked records that the refund tests start from, in the company of the test
 * environment. One function makes a delivered sale, the other a refund on its first line. The
 * second makes a new sale unless it is handed one, so a test that wants several refunds of the
 * same shipment must pass the same sale each time.
 */
import { company } from '@/Shell/testing';

// Records for the tests of refunds.

export const position = '8000000001';
/**
 * Spread into the variant, the shipment line and the refund line, so that all three are measured
 * in the same unit.
 */
const meter = { quantityUnit: 'meter' };

/** A customer who was sent two colours of a cloth, 100 m each at 10, in rolls of 50. */
export function sold() {
  // The position's id is fixed beforehand, which lets the warehouse name its default position
  // before that position is created.
  const warehouse = company.create('Warehouse', { name: '成品仓', defaultPositionId: position });
  company.create('StockPosition', { id: position, name: 'A1', warehouseId: warehouse.id });
  const customer = company.create('Customer', { name: '云裳' });
  const rawCloth = company.create('RawCloth', { name: '60 寸斜纹' });
  const shipment = company.create('Shipment', {
    number: 'CK1',
    status: 'shipped',
    shippedAt: company.now(),
    customerId: customer.id,
    warehouseId: warehouse.id,
    currencyUnit: 'rmb',
    exchangeRate: 1,
  });
  const lines = ['红', '蓝'].map((variantCode, at) => {
    const variant = company.create('ProductVariant', {
      name: `JC-${variantCode}`,
      variantCode,
      rawClothId: rawCloth.id,
      ...meter,
    });
    const line = company.create('ShipmentItem', {
      shipmentId: shipment.id,
      productVariantId: variant.id,
      quantity: 100,
      price: 10,
      ...meter,
    });
    for (const place of [1, 2]) {
      // The codes follow from both counters: red gets 2609000001 and 2609000002, blue 2609000003
      // and 2609000004. Tests scan the red ones by these literal codes.
      company.create('BatchCloth', {
        code: String(2_609_000_000 + at * 2 + place),
        productVariantId: variant.id,
        shipmentItemId: line.id,
        stockStatus: 'shipped',
        allocStatus: 'picked',
        unifieldLabelValue: 50,
        unifieldLabelUnit: 'meter',
      });
    }
    return line;
  });
  return { warehouse, customer, shipment, lines };
}

/** A refund of the red cloth. */
export function refunded(more: object = {}, { customer, shipment, lines, warehouse } = sold()) {
  // The caller's fields are spread last and so replace the defaults, such as the status or the
  // type.
  const refund = company.create('Refund', {
    number: 'TH1',
    status: 'to_be_confirmed',
    refundType: 'return',
    reason: '色差',
    currencyUnit: 'rmb',
    returnedAt: '2026-09-01',
    customerId: customer.id,
    shipmentId: shipment.id,
    warehouseId: warehouse.id,
    ...more,
  });
  const { id: shipmentItemId, productVariantId } = lines[0]!;
  const line = company.create('RefundItem', {
    refundId: refund.id,
    shipmentItemId,
    productVariantId,
    quantity: 100,
    price: 10,
    ...meter,
  });
  return { refund, line };
}
