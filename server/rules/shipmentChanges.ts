/*
 * Changes shipments that exist already: moves them on, edits their lines and prices, and merges
 * several into one or takes them apart again. Steps go through `move`, which carries the lines,
 * rolls and bill along with the shipment. Prices go through `setPrice`, either at once or, where
 * approval is needed, when `decided Shipment` hands over the change that `askForPrice` stored.
 * Both write their rows first and call `bill` afterwards with the shipment as it then stands. A
 * merge leaves a trail of shipment ids on lines and holds, and `cancelMergeShipment` follows it
 * back.
 */
import { rateOf } from '../../App/Utilities/clothRate.ts';
import { round } from '../../App/Utilities/numbers.ts';
import { type ShipmentStep, shipmentSteps } from '../../App/Utilities/shipmentSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { checkVoid, openApproval, tell } from './approvals.ts';
import { voidWithRolls } from './batchClothChanges.ts';
import { checkUnit, rollRate } from './batchCloths.ts';
import { bill, billed, paymentsOf } from './bills.ts';
import { withValues } from './customFields.ts';
import { finishLine } from './factoryShipments.ts';
import { undo } from './factoryStocks.ts';
import { isGranted, staffGranted } from './permits.ts';
import { inUnit, nameOf, rounded, type Unit } from './quantities.ts';
import { follow, passHolds, putBack, releaseAll, releaseWaiting } from './rollMoves.ts';
import { labelOf, settingOf, standing } from './shared.ts';
import { onPapers, rollsOn } from './shipments.ts';
import { draw, giveBack } from './warehouseStocks.ts';

const lines = (shipment: Row, company: Company): Row[] => company.list(shipment, 'items');

/**
 * A step for which the table names no permit is open to whoever asks.
 */
const mayDo = (step: ShipmentStep, company: Company) => {
  const { permit } = shipmentSteps[step];
  return !permit || isGranted(company, 'Shipment', permit);
};
/**
 * For mutations that stand for one fixed step and so have no `action` in their input.
 */
const may = (step: ShipmentStep) => (_: unknown, company: Company) => mayDo(step, company);

/**
 * Lines can be added only in these two statuses. Deleting a line, merging and undoing a merge are
 * possible in all those of `beforeLeaving`.
 */
const isOpen = ['pending', 'picking'];
const beforeLeaving = ['pending', 'picking', 'allocate_finished', 'ready_to_ship'];

const texts: Record<ShipmentStep, string> = {
  approve: '通过审核',
  refuse: '拒绝审核',
  allocate_finish: '完成配货',
  approve_ship: '同意发货',
  ship: '确认发货',
  receive: '确认收货',
  back: '重新配货',
};

/** A shipment that is picked anew begins without what was found in the warehouse since. Goods that a customer returned had left. */
function pickAnew(company: Company, shipment: Row) {
  const back = lines(shipment, company).flatMap((line) =>
    company.records.leadingTo('BatchClothBackup', 'shipmentItemId', line.id),
  );
  // All backups are looked at before the first is marked as deleted, so a refusal leaves them as
  // they were.
  if (back.some(({ refundItemId }) => refundItemId)) {
    throw new Refusal(`出仓单 ${shipment.number} 已有退货，不能重新配货`);
  }
  for (const backup of back) company.records.put({ ...backup, deletedAt: company.now() });
}

/** Takes a shipment a step on, with its lines, their rolls and the bill. */
export function move(company: Company, id: string, step: ShipmentStep) {
  const { from, to } = shipmentSteps[step];
  // Refuses a step that can't start from the present status before anything is written.
  const shipment = standing(company, 'Shipment', id, ...from);
  // Comes before the lines are touched, because it may still refuse.
  if (step === 'back') pickAnew(company, shipment);
  // Until it is approved a line waits for its rolls.
  const status = to === 'rejected' ? 'picking' : to;
  for (const line of lines(shipment, company)) {
    const now = company.update('ShipmentItem', line.id, { status });
    // The rolls of the shipment are picked after all.
    if (step === 'back') company.records.put({ ...now, leavesStockAlone: false });
    // The rolls are told `to` itself, not the status of the line: after a refusal the lines say
    // `picking` while `follow` gets `rejected`.
    follow(company, rollsOn(line, company), to, shipment);
  }
  // Runs once `follow` has dealt with the rolls of every line.
  if (to === 'shipped' || to === 'rejected') releaseWaiting(shipment, company);
  // A shipping time that was entered beforehand is kept; otherwise it is now. Going back clears
  // it, so that the next `ship` sets a new one. Spreading `false` adds no field.
  const next = company.update('Shipment', id, {
    status: to,
    ...(step === 'back' && { shippedAt: null }),
    ...(step === 'ship' && { shippedAt: shipment.shippedAt ?? company.now() }),
  });
  // Must get `next`, since `shipment` still has the status from before the step.
  bill(company, next);
  tell(company, shipment.sellerIds ?? [], shipment, `shipment.${step}`, texts[step]);
}

export function addLines(company: Company, id: string, items: readonly Record<string, any>[]) {
  const { currencyUnit } = standing(company, 'Shipment', id, ...isOpen);
  for (const { customValues, ...item } of items) {
    const { quantityUnit } = company.need('ProductVariant', item.productVariantId);
    // An empty text, 0 or null counts as not filled in and isn't stored.
    const filled = customValues?.filter(({ value }: Row) => value);
    // Currency, status and shipment come after the spread, so an item can't bring its own. A
    // missing unit is that of the product variant, and missing counts are 0.
    company.create('ShipmentItem', {
      ...item,
      customValues: filled,
      quantity: item.quantity ?? 0,
      quantityUnit: item.quantityUnit ?? quantityUnit,
      expectedBatchCount: item.expectedBatchCount ?? 0,
      currencyUnit,
      status: 'picking',
      shipmentId: id,
    });
  }
}

/**
 * The fields that `changesOf` compares, with the names that readers see. Quantity isn't among
 * them, as it changes here only along with the unit.
 */
const columns = { price: '单价', quantityUnit: '数量单位' };

/**
 * A price or unit that is undefined stays as it is. The reason is used only when approval is asked
 * for.
 */
type Price = { id: string; price?: number; quantityUnit?: Unit; reason?: string };

/**
 * A new unit counts as much cloth as before. Who changes nothing else may not see the price: all of it goes on costing
 * the same.
 */
function inNewUnit(company: Company, { id, price, quantityUnit }: Price) {
  // The rate says how many new units make one old unit. At a rate of 2, a quantity of 100 at a
  // price of 6 becomes 200 at 3, and both come to 600.
  const line = company.need('ShipmentItem', id);
  const { value, unit: own } = inUnit(line);
  // Without a new unit the result has no `quantity`, so the update leaves the stored one alone.
  if (!quantityUnit || quantityUnit === own) return { id, price, quantityUnit };
  const product = company.read(line, 'productVariant.product');
  const [roll] = rollsOn(line, company);
  const ofRoll = (unit: Unit) => (roll && rollRate(unit, roll, company)) || 0;
  // The product's own rate goes first. Failing that, the first roll is measured in both units: 300
  // in the new and 100 in the old give a rate of 3.
  const rate = rateOf(quantityUnit, own, product) ?? ofRoll(quantityUnit) / ofRoll(own);
  // `ofRoll` gives 0 for what it can't tell, so the division may yield NaN, Infinity or 0. None of
  // these passes as a rate.
  const isKnown = Number.isFinite(rate) && rate > 0;
  // An unknown rate matters only if there is something to convert: a quantity, or a stored price
  // that no new price replaces. An empty line without a price may change its unit freely.
  if (!isKnown && (value || (line.price && price === undefined))) {
    // The advice to fill in the product's width and weight is left out if either unit is the
    // piece.
    const remedy = [own, quantityUnit].includes('piece') ? '' : '，请先补充产品的门幅和克重';
    throw new Refusal(`不知道 1 ${nameOf(own)}是多少${nameOf(quantityUnit)}${remedy}`);
  }
  // A quantity or price that is 0 or missing is passed on by `&&` and not calculated with a rate
  // that may be unknown. Prices are rounded to 4 places: 10 at a rate of 3 becomes 3.3333.
  return {
    id,
    quantityUnit,
    price: price ?? (line.price && round(line.price / rate, 4)),
    quantity: value && rounded(value * rate),
  };
}

/** What a change of a line's price would change, as those who approve it read it. */
function changesOf(company: Company, { id, ...values }: Price) {
  const line = company.need('ShipmentItem', id);
  return Object.entries(columns).flatMap(([name, column]) => {
    const value = values[name as keyof typeof columns];
    // What wasn't sent or equals the stored value is no change. An empty result tells `setPrice`
    // and `askForPrice` that there is nothing to do.
    if (value === undefined || value === line[name]) return [];
    const text = (each?: string | number | null) => String(each ?? '');
    return [{ column, previousValue: text(line[name]), currentValue: text(value), createdAt: company.now() }];
  });
}

/** Sets a line's price and unit and leaves a trace of it; the bill follows. */
function setPrice(company: Company, change: Price) {
  const item = inNewUnit(company, change);
  // Compared while the stored line still has its old price and unit; after the update no
  // difference would be found.
  const dataChangeAttributes = changesOf(company, item);
  const before = company.need('ShipmentItem', item.id);
  if (!dataChangeAttributes.length) return before;
  const line = company.update('ShipmentItem', item.id, item);
  for (const roll of onPapers(line, company)) checkUnit(company, roll, line.quantityUnit);
  // Taken from `before`: the trace shows the unit that the line had, beside the new price.
  const { unit } = inUnit(before);
  const { id } = company.create('ShipmentItemPriceChange', {
    operatorId: company.viewer?.id,
    productVariantId: line.productVariantId,
    price: line.price,
    dataChangeAttributes,
  });
  company.records.put({
    ...company.records.get('ShipmentItemPriceChange', id)!,
    unit: labelOf(company, 'QuantityUnit', unit),
  });
  const { priceChangeIds = [] } = company.need('Shipment', line.shipmentId);
  // The latest change stands first.
  const shipment = company.update('Shipment', line.shipmentId, { priceChangeIds: [id, ...priceChangeIds] });
  bill(company, shipment);
  return line;
}

/**
 * Both must hold: the company has switched approval on, and the viewer has no permit to skip it.
 */
const needsApproval = (company: Company) =>
  !!settingOf(company, 'shipment_item_edit_auditing')?.flag &&
  !isGranted(company, 'ShipmentItem', 'skip_update_audit');

/** Whoever may approve shipments decides on their prices. */
function askForPrice(company: Company, item: Price) {
  // The unit is converted here already, so an unknown rate is refused when asking, and the
  // approvers read the price that would result.
  const editChanges = changesOf(company, inNewUnit(company, item));
  if (!editChanges.length) return false;
  const line = company.need('ShipmentItem', item.id);
  const shipment = company.need('Shipment', line.shipmentId);
  const approval = openApproval(company, shipment, staffGranted(company, 'Shipment', 'approve'), item.reason);
  // `shipmentPrice` keeps the change as it was asked for, not converted. `setPrice` converts it on
  // approval, from the quantity that the line has by then.
  company.records.put({
    ...approval,
    editChanges,
    priceUnit: company.read(line, 'priceUnit'),
    shipmentPrice: item,
  });
  return true;
}

/**
 * Looked at by `shipmentMergeCheck` only. `mergeShipment` itself goes by `mergeable` and lets
 * these differ.
 */
const differences = {
  'address.id': '收货地址',
  'warehouse.id': '发货仓库',
  'contact.id': '联系人',
  orderId: '订单',
};

/** Shipments that can leave as one. */
function mergeable(company: Company, ids: readonly string[]) {
  // An id given twice counts once, so two times the same shipment is refused as too few.
  const found = [...new Set(ids)].map((id) => standing(company, 'Shipment', id, ...beforeLeaving));
  if (found.length < 2) throw new Refusal('请至少选择两个出仓单');
  for (const [key, text] of Object.entries({
    customerId: '客户',
    status: '状态',
    currencyUnit: '货币单位',
    batchCategory: '出仓类型',
    free: '收费方式',
  })) {
    // With `|| null`, undefined, an empty text and false all count as the same: a shipment without
    // `free` goes together with one where it is false.
    if (new Set(found.map((shipment) => shipment[key] || null)).size > 1) {
      throw new Refusal(`所选出仓单的${text}不同，不能合并`);
    }
  }
  return found;
}

/**
 * Takes lists and single values alike, skips missing ones and names each once, in order of first
 * appearance: [1, 2] and [2, 3] give [1, 2, 3].
 */
const allOf = (rows: readonly Row[], key: string): string[] => [
  ...new Set(rows.flatMap((row) => row[key] ?? [])),
];

export const shipmentChanges: Rules = {
  'may updateShipmentStatus': ({ action }, company) => mayDo(action, company),
  'may batchUpdateShipmentsStatus': ({ action }, company) => mayDo(action, company),
  'may backToPickingShipment': may('back'),
  'may directShipShipment': may('ship'),
  'may shipShipment': may('ship'),
  'may batchUpdateShipmentItemPrices': ({ items }, company) =>
    items.every(
      ({ price, quantityUnit }: Price) =>
        (price === undefined || isGranted(company, 'ShipmentItem', 'update_price')) &&
        (quantityUnit === undefined || isGranted(company, 'ShipmentItem', 'update_quantity_unit')),
    ),

  /** A new price holds once it is approved. */
  'decided Shipment': (_, { status, shipmentPrice }, company) => {
    // Other decisions about a shipment carry no `shipmentPrice` and change nothing here.
    if (status === 'approved' && shipmentPrice) setPrice(company, shipmentPrice);
  },
  'Mutation.updateShipmentStatus': ({ id, action }, company) => move(company, id, action),
  'Mutation.backToPickingShipment': ({ id }, company) => move(company, id, 'back'),
  'Mutation.directShipShipment': ({ id }, company) => move(company, id, 'ship'),
  'Mutation.shipShipment': ({ id }, company) => move(company, id, 'ship'),
  'Mutation.batchUpdateShipmentsStatus': ({ ids, customerId, status, action }, company) => {
    const group = () =>
      company.records
        .leadingTo('Shipment', 'customerId', customerId)
        .filter((shipment) => shipment.status === status)
        .map(({ id }) => id);
    // The list is complete before the first move, since moving changes the very status by which
    // `group` filters.
    const moved: string[] = ids ?? group();
    if (!moved.length) throw new Refusal('没有可操作的出仓单');
    for (const id of moved) move(company, id, action);
  },
  /** With its last line the shipment is picked, too. */
  'Mutation.updateShipmentItemStatus': ({ id }, company) => {
    const line = company.find('ShipmentItem', id);
    // An id that belongs to no `ShipmentItem` is left to `finishLine`.
    if (!line) return finishLine(company, id);
    const shipment = standing(company, 'Shipment', line.shipmentId, 'picking');
    company.update('ShipmentItem', id, { status: 'allocate_finished' });
    // The lines are listed after the update, so the one just finished counts as done.
    const isDone = lines(shipment, company).every(({ status }) => status !== 'picking');
    if (isDone) move(company, shipment.id, 'allocate_finish');
  },

  'Mutation.updateShipment': ({ id, taxInclusive, logisticsImages, ...input }, company) => {
    // The texts of a shipment name the people that it was made for.
    const receiver = input.contactId && { receiverName: null, receiverMobile: null };
    const place = input.addressId && { addressText: null };
    // A form tells the time on the company's clock.
    const left = input.shippedAt?.length === 16 && {
      shippedAt: `${input.shippedAt.replace(' ', 'T')}:00+08:00`,
    };
    // Photos are added to those that are there: without a new one these stay.
    const photos = logisticsImages?.length > 0 && { logisticsImages };
    // The derived parts come after `input` and override it: a new contact or address clears the
    // text kept of the old one, and a time from the form gets its zone.
    const shipment = company.update('Shipment', id, { ...input, ...receiver, ...place, ...left, ...photos });
    // The setting is kept on the lines. False is a valid answer, whereas null or undefined leaves
    // them alone.
    if (typeof taxInclusive === 'boolean') {
      for (const line of lines(shipment, company)) company.update('ShipmentItem', line.id, { taxInclusive });
    }
    bill(company, shipment);
  },
  'Mutation.createShipmentInternDeduction': ({ id, deductionType }, company) => {
    const shipment = company.records.put({ ...company.need('Shipment', id), internDeduction: deductionType });
    bill(company, shipment);
  },

  'Mutation.createShipmentItem': ({ id, ...item }, company) => addLines(company, id, [item]),
  'Mutation.batchCreateShipmentItem': ({ id, items }, company) => addLines(company, id, items),
  'Mutation.updateShipmentItem': ({ id, customValues, ...input }, company) => {
    const line = company.records.put(withValues(company.update('ShipmentItem', id, input), customValues));
    bill(company, company.need('Shipment', line.shipmentId));
  },
  'Mutation.batchUpdateShipmentItemPrices': ({ items }, company) => {
    if (!needsApproval(company)) {
      return { shipmentItems: items.map((item: Price) => setPrice(company, item)), error: null };
    }
    // `map` runs to the end before `some` looks at the results. Calling `some` directly would stop
    // at the first change that waits and never ask for the rest.
    const waits = items.map((item: Price) => askForPrice(company, item)).some(Boolean);
    // The lines still show their stored prices. The error is set only if an approval was opened,
    // not if nothing differed.
    return {
      shipmentItems: items.map(({ id }: Price) => company.need('ShipmentItem', id)),
      error: waits ? { code: 20800, message: '价格修改已提交审核，审核通过后生效' } : null,
    };
  },
  'Mutation.updateShipmentItemStock': ({ shipmentItemType, shipmentItemId, stockInfo }, company) => {
    const line = company.need(shipmentItemType, shipmentItemId);
    if (line.status !== 'picking') throw new Refusal('该产品已完成配货');
    for (const taken of stockInfo) {
      // The line is read anew for each portion, so that no `draw` works on a row from before the
      // previous one.
      draw(company, company.need(shipmentItemType, line.id), company.read(line, 'shipment.warehouse'), taken);
    }
  },
  'Mutation.deleteShipmentItem': ({ id }, company) => {
    standing(company, 'Shipment', company.need('ShipmentItem', id).shipmentId, ...beforeLeaving);
    company.void('ShipmentItem', id);
  },

  'Mutation.deleteShipment': ({ id, withBatchCloths }, company) => {
    const shipment = company.need('Shipment', id);
    checkVoid(company, shipment, '出仓单');
    const rolls = lines(shipment, company).flatMap((line) => rollsOn(line, company));
    voidWithRolls(company, shipment, rolls, withBatchCloths);
  },
  'keeps Shipment': ['refunds', 'items.BatchClothBackup.shipmentItem.refundItem.refund', paymentsOf],
  'parts Shipment': ['items'],
  /** Nobody could take a roll any more that was held for it. */
  'voided Shipment': (shipment, company) => {
    releaseAll(shipment, company);
    billed(shipment, company);
  },
  'keeps ShipmentItem': ['RefundItem.shipmentItem', 'BatchClothBackup.shipmentItem.refundItem'],
  /** What was taken for a voided line is back in stock. */
  'voided ShipmentItem': (line, company) => {
    const shipment = company.read(line, 'shipment');
    for (const roll of rollsOn(line, company)) putBack(company, roll, line, shipment);
    // The counterpart of `draw`, by which `updateShipmentItemStock` takes goods for the line.
    giveBack(company, line);
    undo(company, line);
  },

  'Query.shipmentMergeCheck': ({ shipmentIds }, company) => {
    // What is voided by now, the merger itself refuses.
    const known: string[] = shipmentIds.filter((id: string) => company.find('Shipment', id));
    // Voided ids are left out, and if none remains the check passes. A single one that remains is
    // refused by `mergeable`.
    const found = known.length ? mergeable(company, known) : [];
    const apart = Object.entries(differences).flatMap(([path, text]) =>
      new Set(found.map((shipment) => company.read(shipment, path) ?? null)).size > 1 ? [text] : [],
    );
    if (apart.length) throw new Refusal(`所选出仓单的${apart.join('、')}不同`);
    return {};
  },
  /** A new shipment takes over all lines; it remembers whose they are. */
  'Mutation.mergeShipment': ({ shipmentIds }, company) => {
    const found = mergeable(company, shipmentIds);
    // What isn't named below, such as address and warehouse, is taken from the first shipment
    // chosen. The new id makes it a record of its own.
    const merged = company.records.put({
      ...found[0]!,
      id: company.newId(),
      number: company.nextNumber('Shipment', 'number', 'CK'),
      mergedFromIds: found.map(({ id }) => id),
      mergedAt: company.now(),
      createdAt: company.now(),
      creatorId: company.viewer?.id,
      sellerIds: allOf(found, 'sellerIds'),
      packageIds: allOf(found, 'packageIds'),
      imageIds: allOf(found, 'imageIds'),
      note: allOf(found, 'note').join('\n') || null,
      delAuditingId: null,
    });
    for (const shipment of found) {
      for (const line of lines(shipment, company)) {
        // Used only at a line's first merge. Later the line keeps the orders noted then, because a
        // merged shipment carries just the `orderId` of its first.
        const own = shipment.orderId ? [shipment.orderId] : [];
        // `mergedFromIds` works as a stack. A line of A that was merged into M has [A]; when M is
        // merged into N, it has [A, M].
        company.records.put({
          ...line,
          shipmentId: merged.id,
          // What was merged may be merged again, and is taken apart in the same steps.
          mergedFromIds: [...(line.mergedFromIds ?? []), shipment.id],
          mergedOrderIds: line.mergedFromIds?.length ? line.mergedOrderIds : own,
        });
      }
      // Held rolls get the same stack, so that they can go back with the lines.
      passHolds(company, shipment.id, ({ mergedFromIds = [], ...held }) => ({
        ...held,
        holdId: merged.id,
        mergedFromIds: [...mergedFromIds, shipment.id],
      }));
      // Marked as deleted and not removed, because undoing the merge brings this row back.
      company.records.put({ ...shipment, deletedAt: company.now() });
    }
    tell(
      company,
      merged.sellerIds,
      merged,
      'shipment.merge',
      `由 ${found.map(({ number }) => number).join('、')} 合并`,
    );
  },
  /** Every line and every held roll goes back to its own shipment; what was added since, to the first. */
  'Mutation.cancelMergeShipment': ({ shipmentId }, company) => {
    const merged = standing(company, 'Shipment', shipmentId, ...beforeLeaving);
    if (!merged.mergedFromIds) throw new Refusal('该出仓单不是合并的出仓单');
    const [first] = merged.mergedFromIds;
    for (const id of merged.mergedFromIds) {
      // The shipments come back with the present status of the merged one, which may have moved on
      // since.
      company.records.put({
        ...company.records.get('Shipment', id)!,
        deletedAt: null,
        status: merged.status,
      });
    }
    for (const line of lines(merged, company)) {
      const mergedFromIds: string[] = line.mergedFromIds?.slice(0, -1) ?? [];
      // Takes the last id off the stack: [A, M] sends the line to M and leaves [A]. Once the stack
      // is empty, the noted orders are cleared as well.
      company.records.put({
        ...line,
        shipmentId: line.mergedFromIds?.at(-1) ?? first,
        mergedFromIds,
        mergedOrderIds: mergedFromIds.length ? line.mergedOrderIds : null,
      });
    }
    // Holds without a stack were added after the merge and go to the first shipment, as such lines
    // do.
    passHolds(company, merged.id, ({ mergedFromIds = [], ...held }) => ({
      ...held,
      holdId: mergedFromIds.at(-1) ?? first,
      mergedFromIds: mergedFromIds.slice(0, -1),
    }));
    // Comes last, after its lines and holds have been handed back.
    company.records.put({ ...merged, deletedAt: company.now() });
  },
};
