/*
 * Plays through the buying side of the company: purchases for stock, purchases for orders in
 * production, and refunds on some that arrived. Purchases are created and received by running
 * actions through `by`, in the name of an employee at a given time, and their status is then set
 * directly where the scenario asks for another. seedPurchases has to run before
 * seedPurchaseRefunds, which picks from the receptions marked as arrived. Staff, suppliers,
 * warehouses, variants and the orders in production must be there before either.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { openApproval } from '../rules/approvals.ts';
import { rounded, sum } from '../rules/quantities.ts';
import { draw, add as keep } from '../rules/warehouseStocks.ts';
import { add, by, date, day, dice, numbers, offsetOf } from './dice.ts';
import { factoriesFor } from './factories.ts';
import { type Line, ordersInProduction, rawLinesOf, rollSize } from './productions.ts';
import { warehouseNamed } from './warehouse.ts';

/**
 * All optional: a purchase for stock passes none of them and goes from a supplier to a warehouse.
 */
type About = {
  orderId?: string;
  /** Where the goods go without passing a warehouse. */
  factoryId?: string;
  /** The factory that sells them; else one of the suppliers. */
  sellerId?: string;
};

/** The rolls in which a mill delivers cloth: about as long as each other. */
function rollsOf({ purchasedQuantity, purchasedBatchCount: count }: Row) {
  // The rolls differ by tenths and the last takes the remainder, so together they match the
  // purchased quantity. For 300 in 3 rolls the size is 99.5, which gives 99.5, 100.2 and a rest of
  // 100.3. A count of 1 gives a single roll with everything.
  const size = Math.round(purchasedQuantity / count) - 0.5;
  const rolls = Array.from({ length: count - 1 }, (_, at) => rounded(size + ((at * 7) % 10) / 10));
  return [...rolls, rounded(purchasedQuantity - sum(rolls))];
}

/** Raw cloth, dyestuffs and finished cloth that the company buys, for its stock and for orders. */
export function seedPurchases(company: Company) {
  const chance = dice(89);
  // `buy` picks from these by position, so their order must stay: raw, finished, material.
  const types = ['坯布采购', '成品采购', '辅料采购'].map((name) => add(company, 'PurchaseType', { name }).id);
  const buyer = company.all('Employee').find(({ position }) => position === 'merchandiser')!;
  const manager = company.all('Employee')[1]!;
  const keepers = company.all('Employee').filter(({ position }) => position === 'warehouse_keeper');
  const suppliers = company.all('Supplier');
  let count = 0;

  // Makes one purchase and takes it as far as `status` says. `lines` must not be empty and must
  // hold one category only, because the first line decides the purchase type, the choice of
  // sellers, the warehouse and the price source for them all.
  const buy = (
    offset: number,
    status: string,
    lines: Line[],
    { orderId, factoryId, sellerId }: About = {},
  ) => {
    const { variantCategory } = lines[0]!.variant;
    const isMaterial = variantCategory === 'material';
    // `count` runs over stock and order purchases together, so the 23rd, the 46th and so on are in
    // usd.
    const isAbroad = ++count % 23 === 0;
    const { reception: purchase } = by(
      company,
      buyer,
      day(offset, '10:05:00'),
    )('createRawClothsReceptionPurchase', {
      orderId,
      shipperType: sellerId ? 'Factory' : 'Supplier',
      shipperId: sellerId ?? chance.one(isMaterial ? suppliers.slice(4) : suppliers.slice(0, 4)).id,
      purchaseTypeId: types[variantCategory === 'finished' ? 1 : isMaterial ? 2 : 0],
      purchasedAt: date(offset),
      expectedArrivedAt: day(offset + 10),
      buyerIds: [buyer.id],
      trackerIds: [buyer.id],
      taxRate: 13,
      currencyUnit: isAbroad ? 'usd' : 'rmb',
      exchangeRate: isAbroad ? 7.12 : 1,
      billingType: chance.chance(0.3) ? 'cash' : 'arrears',
      tags: chance.chance(0.1) ? ['加急'] : [],
      items: lines.map(({ variant, batchCount }) => {
        // Raw cloth takes the price of its RawCloth row. Other variants take that of their
        // material, and those without one fall back to `skuCost`.
        const price =
          variantCategory === 'raw'
            ? company.need('RawCloth', variant.rawClothId).price.value
            : (company.find('Material', variant.materialId)?.price ?? variant.skuCost);
        // The prices at hand are in rmb, so a purchase abroad is converted to cents: 6.5 / 7.12
        // becomes 0.91. A missing price is passed on unconverted.
        return {
          productVariantId: variant.id,
          price: isAbroad && price ? Math.round((price / 7.12) * 100) / 100 : price,
          rawNum: `P${date(offset).replaceAll('-', '').slice(2)}`,
          factoryNumber: `YS${chance.between(100, 999)}`,
          purchasedQuantity: batchCount * rollSize(variant),
          purchasedBatchCount: batchCount,
        };
      }),
    });
    if (status === 'arrived') {
      // Goods arrive nine days after the purchase, but not later than today: offset -40 arrives at
      // -31, offset -4 at 0.
      const keeper = by(company, chance.one(keepers), day(Math.min(0, offset + 9), '10:30:00'));
      // Finished cloth for a warehouse is booked roll by roll, anything else as a total with a
      // roll count. The lines come from the stored purchase because receiving refers to their ids.
      keeper('receiveRawClothsReception', {
        id: purchase.id,
        direct: true,
        ...(factoryId
          ? { receptionType: 'to_factory', factoryId }
          : {
              receptionType: 'to_warehouse',
              warehouseId: warehouseNamed(company, variantCategory === 'finished' ? '成品仓' : '坯布仓').id,
            }),
        items: company.list(purchase, 'items').map((line) => ({
          id: line.id,
          ...(variantCategory === 'finished' && !factoryId
            ? { quantities: rollsOf(line) }
            : { quantity: line.purchasedQuantity, batchCount: line.purchasedBatchCount }),
          rawNum: line.rawNum,
          factoryNumber: line.factoryNumber,
        })),
      });
    }
    // Comes after the receiving, so this status stands whatever that action left. A `purchased`
    // one stays as it was created.
    if (status !== 'purchased') company.update('RawClothsReception', purchase.id, { status });
    // A rejected purchase first gets an open approval like one under audit, which is then stored
    // again as refused.
    if (status === 'auditing' || status === 'rejected') {
      const approval = openApproval(company.as({ viewer: buyer }), purchase, [manager.id], '库存低于警戒线');
      if (status === 'rejected') company.records.put({ ...approval, status: 'refused' });
      company.update('RawClothsReception', purchase.id, { creationAuditingId: approval.id });
    }
  };

  const [raw, finished, intermediary, materials] = ['raw', 'finished', 'intermediary', 'material'].map(
    (category) => company.all('ProductVariant').filter(({ variantCategory }) => variantCategory === category),
  );
  // Purchases go back from today in steps of two days. The newest four await approval, the next
  // twelve are still under way, and the rest have arrived, except for index 20, rejected 40 days
  // ago.
  for (let index = 0; index < 60; index++) {
    // Raw cloth is listed three times to get three picks in five. Drawing the kind once per
    // purchase keeps its lines in one category, as `buy` requires.
    const kind = chance.one([raw!, raw!, raw!, finished!, materials!]);
    const status = index < 4 ? 'auditing' : index < 16 ? 'purchased' : index === 20 ? 'rejected' : 'arrived';
    const lines = chance
      .some(kind, chance.between(1, 3))
      .map((variant) => ({ variant, batchCount: chance.between(10, 60) }));
    buy(-index * 2, status, lines);
  }

  const [weaver] = factoriesFor(company, 'weaving');
  for (const [index, { order, progress }] of ordersInProduction(company).entries()) {
    // The day after the order was made, capped at today so that no purchase lies in the future.
    const offset = Math.min(0, offsetOf(order.createdAt) + 1);
    const status = progress < 0.4 ? 'purchased' : 'arrived';
    const [plan] = company.records.leadingTo('Production', 'orderId', order.id);
    // The mill sends half of the raw cloth straight to where it is dyed.
    const factoryId = index % 2 ? plan?.factoryId : undefined;
    buy(offset, status, rawLinesOf(company, order), { orderId: order.id, factoryId });
    // These extras share the date, status and order of the raw cloth purchase. The conditions
    // below overlap: the order at index 0 gets all three, the one at 15 finished cloth and
    // materials.
    const more = (variants: Row[], about: About = {}) =>
      buy(
        offset,
        status,
        variants.map((variant) => ({ variant, batchCount: chance.between(1, 6) })),
        { orderId: order.id, ...about },
      );
    // What the own factories can't make in time is bought as it is.
    if (index % 3 === 0) more(company.list(order, 'items.productVariant').slice(0, 1));
    // With a `sellerId`, the shipper becomes a factory instead of a supplier.
    if (index % 4 === 0) more(chance.some(intermediary!, 1), { sellerId: weaver!.id });
    if (index % 5 === 0) more(chance.some(materials!, 2));
  }
}

/**
 * The status in which each type of refund ends. Within seedPurchases the name is hidden by a local
 * list of variants.
 */
const finished = {
  return: 'return_finished',
  financial: 'financial_finished',
  exchange: 'exchange_finished',
};

/** What goes back to a supplier because it wasn't as ordered. */
export function seedPurchaseRefunds(company: Company) {
  const chance = dice(97);
  const number = numbers('CT');
  const arrived = company.all('RawClothsReception').filter(({ status }) => status === 'arrived');
  const manager = company.all('Employee')[1]!;
  for (const [index, purchase] of chance.some(arrived, 22).entries()) {
    const offset = -index * 4;
    const createdAt = day(offset, '14:10:00');
    // A purchase that was sent straight to a factory may have no warehouse of its own, but the
    // stock movements below need one.
    const warehouseId = purchase.warehouseId ?? warehouseNamed(company, '坯布仓').id;
    const [line] = company.list(purchase, 'items');
    // At most two rolls, and only those that existed before the refund. The list can be empty,
    // which decides between the two ways of returning goods below.
    const rolls = company
      .list(line, 'manualBatchCloths')
      .filter((roll) => roll.createdAt < createdAt)
      .slice(0, 2);
    const refundType = chance.one(['return', 'return', 'financial', 'exchange'] as const);
    // The index decides first: 0 and 1 await approval, 2 to 6 confirmation. From 7 to 9 only
    // exchanges are still open, so a `return` at index 8 is already `return_finished`.
    const status =
      index < 2
        ? 'pending_approval'
        : index < 7
          ? 'to_be_confirmed'
          : index < 10 && refundType === 'exchange'
            ? 'exchanging'
            : finished[refundType];
    const refund = add(company, 'PurchaseRefund', {
      number: number(offset),
      status,
      refundType,
      reason: chance.one(['破洞较多', '门幅不足', '色差超标']),
      rawClothsReceptionId: purchase.id,
      orderId: purchase.orderId,
      warehouseId,
      shipperType: purchase.shipperType,
      shipperId: purchase.shipperId,
      currencyUnit: purchase.currencyUnit,
      creatorId: purchase.creatorId,
      createdAt,
    });
    const { productVariantId, quantityUnit, price, rawNum, purchasedQuantity } = line;
    // Capped at what was bought: of a line of 30 kg, 30 are refunded and not 50.
    const quantity = Math.min(quantityUnit === 'meter' ? 200 : 50, purchasedQuantity);
    const returned = add(company, 'PurchaseRefundItem', {
      purchaseRefundId: refund.id,
      productVariantId,
      quantity,
      quantityUnit,
      price,
      rawNum,
    });
    // Known rolls go back through the regular action, by their codes. It runs at 16:00 because the
    // refund itself dates from 14:10 that day.
    if (refundType === 'return' && status !== 'pending_approval' && rolls.length) {
      const items = rolls.map(({ code }) => ({ batchClothCode: code }));
      const creator = company.need('Employee', purchase.creatorId);
      by(
        company,
        creator,
        day(offset, '16:00:00'),
      )('returnBatchClothToShipper', { refundItemId: returned.id, items });
    }
    // Without rolls the goods are booked by quantity. They are put into stock first and then drawn
    // for the refund item, so the same amount goes in and out.
    if (status === 'return_finished' && !rolls.length) {
      const goods = { quantity, batchCount: 2 };
      keep(company, { warehouseId, productVariantId, quantityUnit }, goods);
      draw(company, returned, company.need('Warehouse', warehouseId), goods);
    }
    // Neither branch above moves goods for these refunds; they only get an approval, linked by its
    // id.
    if (status === 'pending_approval') {
      const viewer = company.find('Employee', purchase.creatorId);
      const approval = openApproval(company.as({ viewer }), refund, [manager.id], refund.reason);
      company.records.put({ ...refund, creationAuditingId: approval.id });
    }
  }
}
