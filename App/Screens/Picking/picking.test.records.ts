/*
 * Creates the warehouse, shipment and rolls on which the picking tests work, and reads back which
 * codes a line holds. A line has to exist before `rolls` is called, which takes the variant from
 * it. Codes are derived from small numbers, so that a test can speak of rolls 1, 2 and 3.
 */
import { company } from '@/Shell/testing';

// Records for the tests of picking.

export const code = (number: number) => String(2_609_000_000 + number);
/**
 * `codes(2, 11)` gives the codes of 11 and 12.
 */
export const codes = (count: number, from = 1) => Array.from({ length: count }, (_, at) => code(from + at));

/** A shipment that waits for two cloths, and rolls of both. */
export function shipment({ batchCategory = 'goods' } = {}) {
  const { id: warehouseId } = company.create('Warehouse', {
    name: '成品仓',
    defaultPositionId: '8000000001',
  });
  company.create('StockPosition', { id: '8000000001', name: 'A1', warehouseId });
  const shipment = company.create('Shipment', {
    status: 'picking',
    batchCategory,
    warehouseId,
    number: 'CK1',
  });
  const lines = ['红', '蓝'].map((name) => {
    const variant = company.create('ProductVariant', { name, variantCode: name, quantityUnit: 'meter' });
    const more = { quantity: 500, quantityUnit: 'meter', status: 'picking', expectedBatchCount: 10 };
    return company.create('ShipmentItem', { shipmentId: shipment.id, productVariantId: variant.id, ...more });
  });
  return { shipment, lines };
}

export type Line = ReturnType<typeof shipment>['lines'][number];

/**
 * The rolls are in stock but not yet on the line, with which they share just the variant. `more`
 * comes last, so it can replace a default such as the length of 50.
 */
export function rolls(line: Line, count: number, from = 1, more = {}) {
  return codes(count, from).map((code) =>
    company.create('BatchCloth', {
      code,
      productVariantId: line.productVariantId,
      stockStatus: 'in_stock',
      stockPositionId: '8000000001',
      unifieldLabelValue: 50,
      unifieldLabelUnit: 'meter',
      ...more,
    }),
  );
}

export const inOrder = (one: string, other: string) => Number(one) - Number(other);
/** The codes of the rolls on it. */
export const on = (line: Line) =>
  company.records
    .leadingTo('BatchCloth', 'shipmentItemId', line.id)
    .map(({ code }): string => code)
    .toSorted(inOrder);
