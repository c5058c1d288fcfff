import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { add, date, day, dice, offsetOf } from './dice.ts';
import { factoriesFor } from './factories.ts';
import { progressOf } from './orders.ts';
import { typeNamed } from './productionPlanning.ts';

const produced = new Set(['大货订单', '外贸订单']);

/** The latest orders that something is made for, with how far they have come. */
export const ordersInProduction = (company: Company) =>
  company
    .all('Order')
    .slice(-250)
    .map((order) => ({ order, progress: progressOf(company, order) }))
    .filter(({ order, progress }) => progress && produced.has(company.read(order, 'orderType.name')));

/** Goods that are bought or sent by the roll. */
export type Line = { variant: Row; batchCount: number };

export const rollSize = ({ quantityUnit }: Row) =>
  quantityUnit === 'meter' ? 100 : quantityUnit === 'kg' ? 25 : 200;

/** The raw cloth that an order takes, each kind once. */
export function rawLinesOf(company: Company, order: Row): Line[] {
  const lines = company.list(order, 'items');
  const kinds = Map.groupBy(
    lines,
    (line) => company.read(line, 'productVariant.rawCloth.rawProductVariant') as Row,
  );
  return [...kinds].map(([variant, own]) => ({
    variant,
    batchCount: Math.ceil((own.reduce((sum, { quantity }) => sum + quantity, 0) * 1.05) / rollSize(variant)),
  }));
}

/** What is dyed or printed for the orders, by how far these have come. Spot orders and samples take what is there. */
export function seedProductions(company: Company) {
  const chance = dice(53);
  const followers = company.all('Employee').filter(({ position }) => position === 'merchandiser');
  const [dyed, printed] = [typeNamed(company, '染色'), typeNamed(company, '印花')];
  const [dyers, printers] = [factoriesFor(company, 'dyeing'), factoriesFor(company, 'printing')];
  const own = factoriesFor(company, 'inspection').at(-1)!;
  let number = 10_000;

  for (const order of company.all('Order')) {
    const progress = progressOf(company, order);
    if (!progress || !produced.has(company.read(order, 'orderType.name'))) continue;
    const ordered = offsetOf(order.createdAt);
    for (const line of company.list(order, 'items')) {
      const variant = company.need('ProductVariant', line.productVariantId);
      const type = variant.factoryPatternId ? printed : dyed;
      const outer = chance.chance(0.85);
      const factory = outer ? chance.one(variant.factoryPatternId ? printers : dyers) : own;
      const status =
        progress === 1
          ? 'completed'
          : progress > 0.5
            ? chance.one(['to_ship', 'shipped', 'shipped'])
            : chance.one(['picking', 'pending', 'pending', 'working', 'working']);
      const started = status !== 'picking' && status !== 'pending';
      const plan = add(company, 'Production', {
        sn: `SC${++number}`,
        orderId: order.id,
        orderItemId: line.id,
        outputOrderItemId: line.id,
        productVariantId: variant.id,
        quantity: line.quantity,
        quantityUnit: line.quantityUnit,
        batchCount: line.batchCount,
        status,
        flowType: outer ? 'outer' : 'self',
        productionTypeId: type.id,
        productionCategoryId: type.categoryId,
        factoryId: factory.id,
        producerIds: [chance.one(followers).id],
        trackerIds: [followers[0].id],
        width: 148,
        widthUnit: 'cm',
        ratedLossRate: 0.03,
        moreOrLess: 3,
        moreOrLessMark: 'all',
        dueAt: day(ordered + 25, '18:00:00'),
        creatorId: followers[0].id,
        createdAt: order.createdAt,
      });

      const steps: string[] = type.procedureTypeIds;
      const done = status === 'working' ? chance.between(0, steps.length - 1) : started ? steps.length : 0;
      for (const [index, procedureTypeId] of steps.entries()) {
        const at = day(Math.min(0, ordered + 6 + index * 4), '17:00:00');
        const procedure = add(company, 'Procedure', {
          productionId: plan.id,
          procedureTypeId,
          status: index < done ? 'completed' : index === done && started ? 'working' : 'pending',
          ...(index < done && {
            completedAt: at,
            completerId: plan.producerIds[0],
            producedQuantity: line.quantity,
            producedBatchCount: line.batchCount,
          }),
          factoryId: factory.id,
          expectCompletedAt: day(ordered + 8 + index * 5),
        });
        // The second step is the dyeing or printing itself, counted by vat.
        if (index === 1 && done > 1 && status !== 'completed') {
          const figures = { inputQuantity: line.quantity, inputBatchCount: line.batchCount };
          add(company, 'DyeVatProgress', {
            procedureId: procedure.id,
            dyeVatNumber: String(chance.between(1, 60)),
            ...figures,
            producedQuantity: line.quantity,
            producedBatchCount: line.batchCount,
            operatorId: plan.producerIds[0],
            operatedAt: at,
            creatorId: plan.producerIds[0],
            createdAt: at,
          });
        }
      }

      const rawVariantId = company.find('RawCloth', variant.rawClothId)?.rawProductVariantId;
      const stock = company.records
        .leadingTo('RawClothsStock', 'factoryId', factory.id)
        .find(({ productVariantId }) => productVariantId === rawVariantId);
      if (started && stock) {
        const quantity = Math.round(line.quantity * 1.03);
        add(company, 'RawClothsUsage', {
          productionId: plan.id,
          rawClothsStockId: stock.id,
          productVariantId: rawVariantId,
          dyeVatNumber: String(chance.between(1, 60)),
          quantity,
          batchCount: line.batchCount,
          cachedStockQuantity: stock.quantity,
          cachedStockBatchCount: stock.batchCount,
          creatorId: plan.producerIds[0],
          createdAt: day(Math.min(0, ordered + 5)),
        });
      }
    }
  }
  seedTransfers(company);
}

/** Goods that go on from the factory that dyed them to the one that finishes them. */
function seedTransfers(company: Company) {
  const chance = dice(57);
  const [finisher] = factoriesFor(company, 'finishing').slice(1);
  for (const [index, fromStock] of company.all('RawClothsStock').slice(0, 26).entries()) {
    const quantity = chance.between(2, 9) * 100;
    const arrived = index > 6;
    add(company, 'RawClothsTransfer', {
      status: arrived ? 'arrived' : 'shipped',
      fromStockId: fromStock.id,
      toStockId: add(company, 'RawClothsStock', {
        factoryId: finisher.id,
        productVariantId: fromStock.productVariantId,
        rawNum: `Z${date(-index * 2)
          .replaceAll('-', '')
          .slice(2)}`,
        quantity: arrived ? quantity : 0,
        quantityUnit: fromStock.quantityUnit,
        batchCount: arrived ? quantity / 100 : 0,
      }).id,
      quantity,
      quantityUnit: fromStock.quantityUnit,
      batchCount: quantity / 100,
      ...(arrived && { receivedQuantity: quantity, receivedBatchCount: quantity / 100 }),
      createdAt: day(-index * 2),
    });
  }
}
