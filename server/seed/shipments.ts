/*
 * Derives shipments from the orders' progress, one for each order that is far enough along, with a
 * line for every order line. Finished orders give shipments that have left, while those from 0.6
 * on may give one still being prepared in the warehouse. Orders, employees and warehouses are read
 * here, so they must be stored first.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { add, day, dice, numbers, offsetOf } from './dice.ts';
import { progressOf } from './orders.ts';
import { warehouseNamed } from './warehouse.ts';

/** What orders have sent, and for those that are nearly done what is being picked. */
export function seedShipments(company: Company) {
  const chance = dice(67);
  const logistics = ['顺丰速运', '德邦物流', '中通快递', '佳吉快运'].map(
    (name) => add(company, 'LogisticsCompany', { name }).id,
  );
  const shipmentType = add(company, 'ShipmentType', { name: '普通发货' });
  add(company, 'CustomAttr', { name: '箱唛', attachableType: 'ShipmentType', attachableId: shipmentType.id });
  const keepers = company.all('Employee').filter(({ position }) => position === 'warehouse_keeper');
  const number = numbers('CK');
  // `picking` stands twice to make it the likelier draw.
  const under = ['pending', 'picking', 'picking', 'allocate_finished', 'ready_to_ship'];

  for (const order of company.all('Order')) {
    const progress = progressOf(company, order);
    const shipped = progress === 1;
    // Orders below 0.6 are left out, and so are about 40% of the unfinished ones above it.
    // Finished orders always pass.
    if (!shipped && (progress < 0.6 || chance.chance(0.4))) continue;
    // A finished order ships on its own date, while the others were started within the last few
    // days.
    const offset = shipped ? offsetOf(order.shippedAt) : -chance.between(0, 4);
    const samples = company.read(order, 'orderType.productCategory') === 'samples';
    // Shipped on day -10 counts as delivered, but day -6 is still under way because the comparison
    // is strict.
    const status = shipped ? (offset < -6 ? 'delivered' : 'shipped') : chance.one(under);
    // Carrier, tracking number and `shippedAt` are set only for goods that left. `seedReceivables`
    // relies on this and bills nothing that lacks `shippedAt`. Only samples can be free, about
    // half of them.
    const shipment = add(company, 'Shipment', {
      number: number(offset),
      status,
      orderId: order.id,
      customerId: order.customerId,
      sellerIds: order.sellerIds,
      contactId: order.receiverId,
      addressId: order.addressId,
      warehouseId: warehouseNamed(company, samples ? '样品仓' : '成品仓').id,
      batchCategory: samples ? 'samples' : 'goods',
      variantCategory: 'finished',
      free: samples && chance.chance(0.5),
      currencyUnit: order.currencyUnit,
      exchangeRate: order.exchangeRate,
      ...(shipped && {
        logisticsCompanyId: chance.one(logistics),
        logisticsNumber: `SF${chance.between(10_000_000, 99_999_999)}`,
        shippedAt: order.shippedAt,
      }),
      orderedAt: order.createdAt,
      creatorId: chance.one(keepers).id,
      createdAt: day(offset, '08:50:00'),
    });
    for (const line of company.list(order, 'items')) addLine(company, shipment, line);
  }
}

/**
 * Copies quantity, price and variant from the order line. A line takes the status of its shipment,
 * except that under a `pending` shipment it is already `picking`. In a free shipment the price
 * becomes 0 whatever the order says.
 */
function addLine(company: Company, shipment: Row, line: Row) {
  const { productVariantId, quantity, quantityUnit, price, taxInclusive, batchCount } = line;
  add(company, 'ShipmentItem', {
    shipmentId: shipment.id,
    orderItemId: line.id,
    productVariantId,
    status: shipment.status === 'pending' ? 'picking' : shipment.status,
    quantity,
    quantityUnit,
    expectedBatchCount: batchCount,
    price: shipment.free ? 0 : price,
    currencyUnit: shipment.currencyUnit,
    taxInclusive,
    createdAt: shipment.createdAt,
  });
}
