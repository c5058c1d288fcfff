/*
 * Keeps the stock checks of warehouse positions and answers the reports on stock and shipments. A
 * check starts with every roll booked at its position listed as missing; each scan takes a roll
 * off that list and counts it, or notes it as surplus if it is booked elsewhere, and completing
 * the check opens an approval. Rolls can be voided or moved meanwhile, so counting and completing
 * first pass the stored check through `asItStands`. The reports search for rolls or shipment
 * lines, group them by variant or customer and total each group by unit or currency.
 */
import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { openApproval } from './approvals.ts';
import { isShipped, isStored, lies } from './batchCloths.ts';
import { bill, billOf } from './bills.ts';
import { knowsTurnover } from './permits.ts';
import { reportedIn } from './productStocks.ts';
import { asLine, balance, inUnit, moneyLine, sum } from './quantities.ts';
import { awayWith, change, comeBack, position, putInto, wholeOf } from './rollMoves.ts';
import { byRecord, settingOf, without } from './shared.ts';
import { sharesOf } from './shares.ts';

/** Whether a warehouse holds something of a variant, with rolls or without. */
const holds = (warehouseId: string) => (variant: Row, company: Company) =>
  company.records
    .leadingTo('WarehouseStock', 'productVariantId', variant.id)
    .some((stock) => stock.warehouseId === warehouseId) ||
  company.records
    .leadingTo('BatchCloth', 'productVariantId', variant.id)
    .some((roll) => isStored(roll) && company.read(roll, 'stockPosition.warehouse.id') === warehouseId);

/**
 * Times sort as text, so the last one is the latest as long as they share one format. An empty
 * list gives null.
 */
const latest = (times: readonly string[]) => times.toSorted().at(-1) ?? null;

/** Shipped rolls only remember their place, and merged or packed ones lie in their whole. */
const liesIn = (roll: Row, positionId: string) =>
  lies(roll) && !roll.parentId && roll.stockPositionId === positionId;

/** What the books place there. */
export const lyingIn = (company: Company, positionId: string) =>
  company.records
    .leadingTo('BatchCloth', 'stockPositionId', positionId)
    .filter((roll) => liesIn(roll, positionId));

/** Books a roll where it was found, or where it has arrived. */
export function transfer(company: Company, roll: Row, code: string) {
  // `code` may also be the id of a position, which is what `count` passes. The full name goes into
  // the roll's history text.
  const { id: stockPositionId, stockFullName } = position(company, code);
  const text = `调仓至 ${stockFullName}`;
  if (isShipped(roll)) {
    // A shipped roll has to come back from its document before it can lie anywhere. The purchase
    // refund it left with is looked up while the roll still counts as away, and billed only once
    // it is back, so that the bill is worked out without it.
    const refund = awayWith(roll, company).find(({ __typename }) => __typename === 'PurchaseRefund');
    const found = comeBack(company, roll, stockPositionId, text);
    if (refund) bill(company, refund);
    return found;
  }
  // A roll that never left only changes its place.
  return change(company, roll, putInto(stockPositionId, roll), text);
}

/**
 * The check as it stands: what was voided counts nowhere, and what was picked up or moved before the check was completed
 * isn't missing there.
 */
function asItStands(check: Row, company: Company): Row {
  // Either list may be absent on a check where nothing has been scanned yet.
  const { checkedBatchClothIds: counted = [], overcheckedBatchClothIds: over = [] } = check;
  const listed: string[] = check.uncheckedBatchClothIds ?? [];
  const exists = (id: string) => !!company.find('BatchCloth', id);
  // Until completion a listed roll is missing only while it is still booked here. Completion
  // freezes the list: a roll moved later stays on it, and only a voided one drops out.
  const missing = listed.filter((id) => {
    const roll = company.find('BatchCloth', id);
    return roll && (check.completedAt || liesIn(roll, check.stockPositionId));
  });
  // Surplus rolls are among the counted ones too, but they never entered inStoreCount. That is why
  // the voided ones are split: all of them lower checkedCount, and only those that belonged here
  // lower inStoreCount.
  const voided: string[] = counted.filter((id: string) => !exists(id));
  const voidedHere = voided.filter((id) => !over.includes(id));
  // Say 10 in store and 4 counted. If 2 missing rolls moved away, and one counted roll and one
  // surplus roll were voided, checkedCount becomes 4 - 2 = 2 and inStoreCount 10 - 2 - 1 = 7.
  return {
    ...check,
    checkedCount: check.checkedCount - voided.length,
    inStoreCount: check.inStoreCount - (listed.length - missing.length) - voidedHere.length,
    checkedBatchClothIds: counted.filter(exists),
    overcheckedBatchClothIds: over.filter(exists),
    uncheckedBatchClothIds: missing,
  };
}

const missingIn = (check: Row, company: Company): Row[] =>
  asItStands(check, company).uncheckedBatchClothIds.flatMap(
    (id: string) => company.find('BatchCloth', id) ?? [],
  );

/** A roll counts once, however often it is scanned, and so does one that others were merged into. */
function count(company: Company, stockCheckId: string, scannedId: string) {
  // Starts from the corrected check because the result is stored below. The voided ids leave the
  // lists together with their share of the counts, so the next reading doesn't subtract them
  // again.
  const check = asItStands(company.need('StockCheck', stockCheckId), company);
  const { stockPositionId, completedAt, creationAuditingId } = check;
  const { checkedBatchClothIds: counted = [], overcheckedBatchClothIds: over = [] } = check;
  const scanned = company.need('BatchCloth', scannedId);
  // A roll that was merged into another is counted as that other one, so scanning both labels
  // counts one roll.
  let roll = wholeOf(company, scanned);
  const { id } = roll;
  // Settled means completed and with an approval that is no longer pending. Until then a surplus
  // roll is only noted, and its booking stays as it is.
  const isSettled = completedAt && company.find('Auditing', creationAuditingId)?.status !== 'pending';
  // Whoever counts a surplus roll after the check is decided keeps it here.
  if (isSettled && over.includes(id)) roll = transfer(company, roll, stockPositionId);

  const wasMissing = !!check.uncheckedBatchClothIds?.includes(id);
  const isNew = !counted.includes(id);
  // Asked after the possible transfer above, so a surplus roll that was just booked here counts as
  // being here.
  const isHere = liesIn(roll, stockPositionId);
  // Tells whether the roll adds to what should be here. With 5 in store, scanning a missing roll
  // leaves 5, since it was in the number from the start. One booked here after the start makes it
  // 6, and so does a surplus roll now kept here; scanning either again changes nothing.
  const hasArrived = isHere && !wasMissing && (isNew || over.includes(id));
  // Each list drops the id before it is added again, so no list holds it twice and the roll
  // scanned last stands last. A roll leaves the missing list even when it turns out to be surplus.
  company.records.put({
    ...check,
    checkedCount: check.checkedCount + (isNew ? 1 : 0),
    inStoreCount: check.inStoreCount + (hasArrived ? 1 : 0),
    checkedBatchClothIds: [...without(counted, id), id],
    uncheckedBatchClothIds: without(check.uncheckedBatchClothIds, id),
    overcheckedBatchClothIds: isHere ? without(over, id) : [...without(over, id), id],
  });
}

/** What has left the warehouses, as the filters of a report ask. */
function shippedLines(company: Company, report: string, args: object) {
  // The report's name tells the search whose filters to apply. Shipments without shippedAt are
  // left out, whatever the filters say.
  const shipments = company.search('Shipment', report, args).filter(({ shippedAt }) => shippedAt);
  return shipments.flatMap((shipment) => company.list(shipment, 'items'));
}

/** The rolls and the quantities of shipment lines. */
const shippedFigures = (lines: readonly Row[], company: Company) => ({
  shipmentBatchCount: sum(lines.map((line) => company.read(line, 'batchCount'))),
  shipmentQuantitiesWithUnit: asLine(
    lines.map((line) => ({ ...inUnit(line), value: company.read(line, 'batchQuantity') })),
  ),
});

/**
 * A row without a price counts as 0 and one without a currency as 'rmb'. Each value goes on with
 * its own currency, so different currencies aren't added up here.
 */
const amountOf = (rows: readonly Row[], company: Company, path: string) =>
  moneyLine(
    rows.map((row) => ({
      value: company.read(row, path) ?? 0,
      currencyUnit: company.read(row, 'currencyUnit') ?? 'rmb',
    })),
  );

/** What was billed for the goods of a shipment, and paid of that: a payment on a merged bill is for all that is on it. */
function billedFor(shipment: Row, company: Company) {
  const whole = billOf(company, shipment);
  // A merged bill has a share for each document on it. Extra charges can name the same shipment,
  // so they are passed over to find the share for the goods themselves.
  const share =
    whole && sharesOf(whole, company).find(({ document, charge }) => document?.id === shipment.id && !charge);
  const { amount = 0 } = share ?? {};
  // Payments are spread by share: with 400 received on a bill of 1000, a shipment with 250 of it
  // has 100 paid. An amount of 0 stops before the division, which also covers a shipment without a
  // bill.
  const paid = amount && (company.read(whole!, 'receivedAmount') * amount) / whole!.amount;
  return { amount, paid, currencyUnit: whole?.currencyUnit ?? 'rmb' };
}

export const warehouse: Rules = {
  /** What the books place there is missing until it is counted. */
  'new StockCheck': ({ stockPositionId }, company) => {
    position(company, stockPositionId);
    // The number in store and the missing list come from this one reading, so they start out
    // equal: 12 rolls give 12 in store, 0 counted and 12 missing.
    const lying = lyingIn(company, stockPositionId);
    return {
      number: company.nextNumber('StockCheck', 'number', 'PD', 2),
      inStoreCount: lying.length,
      checkedCount: 0,
      uncheckedBatchClothIds: lying.map(({ id }) => id),
    };
  },
  'Mutation.checkBatchCloth': ({ id, stockCheckId }, company) => {
    count(company, stockCheckId, id);
  },
  'Mutation.batchCheckBatchCloths': ({ ids, stockCheckId }, company) => {
    // One after the other, because each count reads the check that the one before has stored.
    for (const id of ids) count(company, stockCheckId, id);
  },
  'Mutation.transferBatchCloth': ({ id, toStockPositionId }, company) => {
    // A roll that was merged into another can't move alone; the whole it lies in is moved.
    transfer(company, wholeOf(company, company.need('BatchCloth', id)), toStockPositionId);
  },
  /** Those who manage the warehouse decide on what was counted. */
  'Mutation.completeStockCheck': ({ id }, company) => {
    const check = asItStands(company.need('StockCheck', id), company);
    if (check.completedAt) throw new Refusal('该盘点单已完成');
    const managers = company.list(check, 'stockPosition.warehouse.managers').map((each) => each.id);
    // The approval is opened first because the check has to carry its id: `count` later looks
    // there to see whether the check is decided.
    const { id: creationAuditingId } = openApproval(company, check, managers, '仓位盘点');
    // Stores the corrected check, so the missing list is fixed as it stands at this moment.
    company.records.put({ ...check, completedAt: company.now(), creationAuditingId });
  },
  'Mutation.deleteStockCheck': ({ id }, company) => {
    // Only an open check can be voided; a completed one already has its approval.
    if (company.need('StockCheck', id).completedAt) throw new Refusal('该盘点单已完成');
    company.void('StockCheck', id);
  },
  'StockCheck?completed': ({ completedAt }, wanted) => !!completedAt === wanted,

  'Query.warehouseRawClothReport': ({ warehouseId, ...args }, company) => {
    // warehouseId is taken out of the search arguments, since whether a variant is held there is
    // found out from its stock and rolls below. factoryId stays in and is also passed on to the
    // figures.
    const found = company.search('ProductVariant', 'warehouseRawClothReport', args);
    // Without a warehouse there is nothing to test, and every variant found is shown.
    const isHeld = warehouseId && holds(warehouseId);
    const shown = isHeld ? found.filter((variant) => isHeld(variant, company)) : found;
    return page(shown.map(reportedIn({ warehouseId, factoryId: args.factoryId }, company)), args);
  },
  'StockPosition.batchCloths': ({ id }, company, args) => page(lyingIn(company, id), args),
  'WarehouseStock.vatNum': ({ vatNum, rawNum }) => vatNum ?? rawNum ?? null,
  'WarehouseStock.rawNum': ({ vatNum, rawNum }) => rawNum ?? vatNum ?? null,
  'StockCheck.overcheckedBatchClothsCount': (check, company) =>
    company.list(check, 'overcheckedBatchCloths').length,
  'StockCheck.checkedCount': (check, company) => asItStands(check, company).checkedCount,
  'StockCheck.inStoreCount': (check, company) => asItStands(check, company).inStoreCount,
  'StockCheck.uncheckedBatchCloths': (check, company, args) => page(missingIn(check, company), args),
  'StockCheck.uncheckedBatchClothsCount': (check, company) => missingIn(check, company).length,
  'StockCheckPage.incompletedCount': (_, company) =>
    company.all('StockCheck').filter(({ completedAt }) => !completedAt).length,
  'StockCheckPage.completedCount': (_, company) =>
    company.all('StockCheck').filter(({ completedAt }) => completedAt).length,

  'Query.warehouseProductVariants2': (args, company) => {
    // A roll inside another is left out, because its whole is already counted.
    const rolls = company
      .search('BatchCloth', 'warehouseProductVariants2', args)
      .filter(({ stockStatus, parentId }) => stockStatus === 'in_stock' && !parentId);
    const variants = byRecord(rolls, ({ productVariantId }) =>
      company.find('ProductVariant', productVariantId),
    );
    /** Whether the company tells all that lies there as one. */
    const isWhole = settingOf(company, 'batch_cloth_warehouse_stock_mode')?.flag;
    const nodes = variants.map(([productVariant, own]) => {
      // With the setting on, no roll counts as defective and everything goes under normal. Of 5
      // rolls with 2 defective, the report shows 3 and 2 without it, and 5 and 0 with it.
      const isDefective = ({ qcStatus }: Row) => !isWhole && qcStatus === 'defective';
      const sound = own.filter((roll) => !isDefective(roll));
      const defective = own.filter(isDefective);
      return {
        productVariant,
        lastInStockAt: latest(own.map(({ createdAt }) => createdAt)),
        inStockNormalQuantities: asLine(sound.map(balance)),
        inStockNormalBatchCount: sound.length,
        inStockDefectiveQuantities: asLine(defective.map(balance)),
        inStockDefectiveBatchCount: defective.length,
      };
    });
    // What is still to be used is read from the variant and not from its rolls, and in the
    // variant's own unit.
    const usages = variants.map(([variant]) => ({
      count: company.read(variant, 'incompletedUsagesBatchCount'),
      amount: { ...inUnit(variant), value: company.read(variant, 'incompletedUsagesQuantity') },
    }));
    // Totals are for everything found, not just for the page shown. Usages of 0 are left out so
    // that they don't add an empty entry to the quantities.
    const meta = {
      totalCount: variants.length,
      totalBatchCount: rolls.length,
      totalQuantities: asLine(rolls.map(balance)),
      incompletedUsagesBatchCount: sum(usages.map(({ count }) => count)),
      incompletedUsagesQuantities: asLine(usages.flatMap(({ amount }) => (amount.value ? [amount] : []))),
    };
    return { ...page(nodes, args), meta };
  },
  'WarehouseProductVariant.lastOutStockAt': ({ productVariant }, company) =>
    latest(company.list(productVariant, 'ShipmentItem.productVariant.shipment.shippedAt')),

  /** Says what the report tells of shipments, not which ones it is about. */
  'Shipment?showShippedPrice': () => true,
  'Query.customerShipmentReports': (args, company) => {
    const lines = shippedLines(company, 'customerShipmentReports', args);
    const shipmentOf = (line: Row) => company.find('Shipment', line.shipmentId);
    const byCustomer = byRecord(lines, (line) => company.find('Customer', shipmentOf(line)?.customerId));
    // Grouping the lines by shipment gives each shipment once, so one with three lines is counted
    // and billed a single time.
    const shipments = byRecord(lines, shipmentOf).map(([shipment]) => shipment);
    // Amounts need both the request for them and the right to know the turnover. Otherwise
    // `amounts` is false, and spreading it adds no fields to the answer.
    const isPriced = args.showShippedPrice && knowsTurnover(company);
    const billed = isPriced ? shipments.map((shipment) => billedFor(shipment, company)) : [];
    const amounts = isPriced && {
      shipmentReceivablesAmount: moneyLine(
        billed.map(({ amount: value, ...about }) => ({ value, ...about })),
      ),
      shipmentReceivableItemsAmount: moneyLine(
        billed.map(({ paid: value, ...about }) => ({ value, ...about })),
      ),
    };
    // itemsCount is the number of different variants, not of lines: 4 lines of 2 variants give 2.
    const nodes = byCustomer.map(([customer, own]) => ({
      id: customer.id,
      customer,
      itemsCount: byRecord(own, (line) => company.find('ProductVariant', line.productVariantId)).length,
      ...shippedFigures(own, company),
    }));
    // Only the customers are paged; the shipment count, the figures and the amounts are for all
    // lines found.
    return {
      ...page(nodes, args),
      shipmentCount: shipments.length,
      ...shippedFigures(lines, company),
      ...amounts,
    };
  },
  'Query.customerShipmentReportItems': (args, company) => {
    const lines = shippedLines(company, 'customerShipmentReportItems', args);
    const byVariant = byRecord(lines, (line) => company.find('ProductVariant', line.productVariantId));
    // Here the amount is the sum of the lines' shipped prices, not what was billed. It is null,
    // not 0, when prices weren't asked for or may not be known.
    const nodes = byVariant.map(([productVariant, own]) => ({
      productVariant,
      ...shippedFigures(own, company),
      shipmentAmount:
        args.showShippedPrice && knowsTurnover(company) ? amountOf(own, company, 'shippedPrice') : null,
    }));
    return { nodes };
  },
};
