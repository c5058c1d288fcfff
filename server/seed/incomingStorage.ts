import type { Company } from '../engine/company.ts';
import { add, day, dice, doneBy, numbers, offsetOf } from './dice.ts';
import { warehouseNamed } from './warehouse.ts';

/** Finished plans bring their goods into the warehouse, those of one order and one factory together. */
export function seedReceptions(company: Company) {
  const chance = dice(59);
  const keepers = company.all('Employee').filter(({ position }) => position === 'warehouse_keeper');
  const warehouseId = warehouseNamed(company, '成品仓').id;
  const number = numbers('RK');
  const coming = company.all('Production').filter(({ status }) => /to_ship|shipped|completed/.test(status));
  for (const plans of Map.groupBy(coming, (plan) => `${plan.orderId} ${plan.factoryId}`).values()) {
    const [first] = plans;
    const order = company.need('Order', first.orderId);
    const offset = doneBy(offsetOf(order.createdAt), 22);
    const delivering = plans.some(({ status }) => status === 'to_ship');
    const keeper = chance.one(keepers).id;
    const reception = add(company, 'Reception', {
      number: number(offset),
      status: delivering ? 'delivering' : first.status === 'completed' ? 'completed' : 'arrived',
      receptionType: 'created_by_purchase',
      orderId: order.id,
      factoryId: first.factoryId,
      productionId: plans.length === 1 ? first.id : null,
      warehouseId,
      trackerId: keeper,
      arrivedAt: delivering ? null : day(offset, '10:30:00'),
      handledAt: day(offset, '11:10:00'),
      qc: true,
      creatorId: keeper,
      createdAt: day(offset, '09:40:00'),
    });
    for (const plan of plans) {
      const { quantity, quantityUnit, batchCount } = plan;
      const detailPrice = Math.round(chance.between(18, 60)) / 10;
      add(company, 'ReceptionItem', {
        receptionId: reception.id,
        productionId: plan.id,
        orderItemId: plan.orderItemId,
        productVariantId: plan.productVariantId,
        dyeVatNumber: String(chance.between(1, 60)),
        dyeVatCount: 1,
        expectedQuantity: quantity,
        expectedBatchCount: batchCount,
        ...(!delivering && { receivedQuantity: quantity, receivedBatchCount: batchCount }),
        quantityUnit,
        unifieldLabelUnit: quantityUnit,
        detailPrice,
        currencyUnit: 'rmb',
        createdAt: reception.createdAt,
      });
    }
  }
}
