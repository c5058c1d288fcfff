/*
 * Brings goods into the warehouse in two ways. `seedReceptions` turns shipped and completed
 * production plans into receptions and writes the records itself, so the amounts of good, flawed
 * and received cloth have to be kept in step here. `seedDeliveries` goes through the functions of
 * the rules instead, acting as a warehouse keeper, and leaves today's deliveries at different
 * stages. The first needs orders and plans, the second suppliers, finished variants and label
 * styles.
 */
import type { Company } from '../engine/company.ts';
import { addRoll } from '../rules/batchClothChanges.ts';
import { createReception } from '../rules/receptionChanges.ts';
import { store } from '../rules/warehouseStocks.ts';
import { add, day, dice, doneBy, numbers, offsetOf } from './dice.ts';
import { progressOf } from './orders.ts';
import { warehouseNamed } from './warehouse.ts';

/**
 * `seedReceptions` draws from these at random, while `seedDeliveries` takes them by position, so
 * its fifth and later deliveries have no note.
 */
const notes = ['外包装有破损，已拍照', '先验布再上架', '客户急单，优先打卷', '缸差明显，请分缸堆放'];

/** Finished plans bring their goods into the warehouse, those of one order and one factory together. */
export function seedReceptions(company: Company) {
  const chance = dice(59);
  const keepers = company.all('Employee').filter(({ position }) => position === 'warehouse_keeper');
  const warehouseId = warehouseNamed(company, '成品仓').id;
  const number = numbers('RK');
  const coming = company
    .all('Production')
    .filter(({ status }) => status === 'shipped' || status === 'completed');
  // One reception for each pair of order and factory; its plans become the items.
  for (const plans of Map.groupBy(coming, (plan) => `${plan.orderId} ${plan.factoryId}`).values()) {
    const [first] = plans;
    const order = company.need('Order', first.orderId);
    const ordered = offsetOf(order.createdAt);
    // What isn't inspected yet came in these days.
    const isOpen = progressOf(company, order) < 1;
    // An open order's goods came within the last twelve days, but not sooner than eight days after
    // the order unless that would be in the future. Ordered on day -30 with a draw of 7 gives -7,
    // ordered on -10 gives -2, ordered on -3 gives 0.
    const offset = isOpen ? Math.max(Math.min(ordered + 8, 0), -chance.between(0, 12)) : doneBy(ordered, 22);
    // Goods of a plan with the flow type `self` are not put on the road, nor are those of finished
    // orders.
    const delivering = isOpen && first.flowType !== 'self' && chance.chance(0.35);
    const keeper = chance.one(keepers).id;
    // The reception names a plan of its own just when there is a single one; with several, the
    // link is found on the items.
    const reception = add(company, 'Reception', {
      number: number(offset),
      status: delivering ? 'delivering' : isOpen ? 'arrived' : 'completed',
      receptionType: 'created_by_purchase',
      orderId: order.id,
      factoryId: first.factoryId,
      productionId: plans.length === 1 ? first.id : null,
      warehouseId,
      trackerId: keeper,
      arrivedAt: delivering ? null : day(offset, '10:30:00'),
      handledAt: day(offset, '11:10:00'),
      qc: true,
      colorTag: chance.chance(0.15) ? chance.one(['red', 'yellow', 'green', 'blue']) : null,
      notes: chance.chance(0.2) ? chance.one(notes) : null,
      creatorId: keeper,
      createdAt: day(offset, '09:40:00'),
    });
    for (const plan of plans) {
      const { quantityUnit, batchCount } = plan;
      // A short line receives one percent less good cloth in the same number of rolls: 460
      // expected become 455.
      const isShort = chance.chance(0.2);
      // Flawed cloth takes up one whole roll, so a plan of a single roll has none. A plan of 500
      // in 5 rolls with 40 flawed is split into 460 in 4 rolls and 40 in 1, which together give
      // the plan again.
      const flawed = chance.chance(0.2) && batchCount > 1 ? chance.between(10, 60) : 0;
      const [good, rolls] = [plan.quantity - flawed, plan.batchCount - (flawed ? 1 : 0)];
      // Dividing after rounding leaves one decimal, from 1.8 to 6.0.
      const detailPrice = Math.round(chance.between(18, 60)) / 10;
      // The received amounts are left out while the goods are on the road, and the settled ones
      // while the order is open.
      add(company, 'ReceptionItem', {
        receptionId: reception.id,
        productionId: plan.id,
        orderItemId: plan.outputOrderItemId,
        productVariantId: plan.productVariantId,
        dyeVatNumber: String(chance.between(1, 60)),
        dyeVatCount: 1,
        expectedQuantity: good,
        expectedBatchCount: rolls,
        expectedDefectiveQuantity: flawed,
        expectedDefectiveBatchCount: flawed ? 1 : 0,
        ...(!delivering && {
          receivedQuantity: isShort ? Math.round(good * 0.99) : good,
          receivedBatchCount: rolls,
          receivedDefectiveQuantity: flawed,
          receivedDefectiveBatchCount: flawed ? 1 : 0,
        }),
        sellerIds: order.sellerIds,
        // The bookkeeper has settled what is older.
        ...(!isOpen && {
          financialQuantities: [
            {
              name: '正品',
              mode: 'general',
              generalQuantity: good,
              generalBatchCount: rolls,
              generalPrice: detailPrice,
              quantityUnit,
            },
          ],
        }),
        quantityUnit,
        unifieldLabelUnit: quantityUnit,
        detailPrice,
        currencyUnit: 'rmb',
        createdAt: reception.createdAt,
      });
    }
  }
}

/** What suppliers bring today: some is still on the road, some is being turned into rolls and stock. */
export function seedDeliveries(company: Company) {
  const chance = dice(61);
  const keeper = company.all('Employee').find(({ position }) => position === 'warehouse_keeper')!;
  // The rules below are called with this view of the company, in which the keeper is the viewer.
  const own = company.as({ viewer: keeper });
  const warehouseId = warehouseNamed(company, '成品仓').id;
  const suppliers = company.all('Supplier');
  const variants = company
    .all('ProductVariant')
    .filter(({ variantCategory, sample }) => variantCategory === 'finished' && !sample);
  const labelStyleIds = company
    .all('LabelStyle')
    .filter(({ attachedModel }) => attachedModel === 'BatchCloth')
    .map(({ id }) => id);
  for (let count = 0; count < 8; count++) {
    // The first five have arrived, at 04:20 to 08:20 today, and the last three have no arrival
    // time. The hour is written behind a fixed 0, so it must stay a single digit. The number of
    // items goes 1, 2, 3 and starts over.
    const reception = createReception(
      {
        supplierId: suppliers[count % suppliers.length].id,
        warehouseId,
        trackerId: keeper.id,
        qc: count % 2 === 0,
        notes: notes[count],
        arrivedAt: count < 5 ? day(0, `0${count + 4}:20:00`) : undefined,
        items: chance.some(variants, 1 + (count % 3)).map((variant) => ({
          productVariantId: variant.id,
          quantity: chance.between(3, 9) * 100,
          batchCount: chance.between(4, 9),
          dyeVatCount: 1,
          dyeVatNumber: String(chance.between(1, 60)),
          labelStyleIds: labelStyleIds.slice(0, 1),
        })),
      },
      own,
    );
    const [line] = company.list(reception, 'items');
    // The first delivery is partly in stock. A line has at least 300 in 4 rolls, so 200 in 2 rolls
    // leaves a rest to be stored.
    if (count === 0) store(own, line, warehouseId, { quantity: 200, batchCount: 2 });
    // The second and third deliveries get three rolls on their first line, numbered 1 to 3 within
    // the vat and 48 to 62 long. Since a line expects at least four, it isn't complete yet.
    for (let each = 1; each <= 3 && (count === 1 || count === 2); each++) {
      addRoll(own, {
        productVariantId: line.productVariantId,
        receptionItemId: line.id,
        value: chance.between(480, 620) / 10,
        unit: line.quantityUnit,
        dyeVat: { vatNum: line.dyeVatNumber, vatCount: each },
        manual: true,
      });
    }
  }
}
