/*
 * Builds the company records that the preorder tests start from. An order with its customer,
 * warehouse, lines and rolls comes first; a preorder is then laid over it and linked to it by ids.
 * Calling for a preorder without handing in an order creates a new order as well.
 */
import { company } from '@/Shell/testing';

// Records for the tests of preorders.

export const meter = { quantityUnit: 'meter' };

/** An order with 100 m of each of two colours at 10, and two rolls of the first one. */
export function ordered() {
  // Warehouse and position name each other, so the position's id is fixed beforehand and used in
  // both records.
  const warehouse = company.create('Warehouse', { name: '成品仓', defaultPositionId: '8000000001' });
  company.create('StockPosition', { id: '8000000001', name: 'A1', warehouseId: warehouse.id });
  const customer = company.create('Customer', { name: '云裳' });
  const belongs = { contactableId: customer.id, contactableType: 'Customer' };
  const receiver = company.create('Contact', { name: '张三', mobile: '13800000000', ...belongs });
  const address = company.create('Address', {
    street: '轻纺路 1 号',
    addressableId: customer.id,
    addressableType: 'Customer',
  });
  const order = company.create('Order', {
    orderNumber: 'XS-1',
    customerId: customer.id,
    receiverId: receiver.id,
    addressId: address.id,
    currencyUnit: 'rmb',
  });
  const lines = ['红', '蓝'].map((variantCode) => {
    const variant = company.create('ProductVariant', { name: `JC-${variantCode}`, variantCode, ...meter });
    const goods = { productVariantId: variant.id, quantity: 100, price: 10, batchCount: 2, ...meter };
    return company.create('OrderItem', { orderId: order.id, ...goods });
  });
  // Two rolls of 50 m make up exactly the 100 m of the first line, while the second line has no
  // stock.
  const rolls = [1, 2].map((at) =>
    company.create('BatchCloth', {
      code: String(2_609_000_000 + at),
      productVariantId: lines[0]!.productVariantId,
      stockStatus: 'in_stock',
      stockPositionId: '8000000001',
      unifieldLabelValue: 50,
      unifieldLabelUnit: 'meter',
    }),
  );
  return { warehouse, customer, order, lines, rolls };
}

/** Stock that is kept for that order: so far nothing is held. */
export function reserved(more: object = {}, own = ordered()) {
  // The given values are spread last, so they replace defaults such as the status.
  const preorder = company.create('Preorder', {
    number: 'YZ1',
    status: 'picking',
    variantCategory: 'finished',
    customerId: own.customer.id,
    orderId: own.order.id,
    warehouseId: own.warehouse.id,
    currencyUnit: 'rmb',
    ...more,
  });
  // One preorder line for each order line in the same order, so items[0] belongs to lines[0], the
  // line that has rolls.
  const items = own.lines.map((line) =>
    company.create('PreorderItem', { preorderId: preorder.id, orderItemId: line.id, holdInterval: 7 }),
  );
  return { ...own, preorder, items };
}
