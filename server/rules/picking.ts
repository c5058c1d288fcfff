/*
 * Finds rolls of cloth for the lines of a shipment and puts them on it or takes them off. proposal
 * works out which free rolls would fill the lines, and a filter on BatchCloth shows just those.
 * The mutations take rolls singly, by package or cut to size, and leave the move itself to pick
 * and unpick. Where no line is given, lineFor is asked anew before each pick, because what a line
 * lacks is read from the records. The package mutations also keep the shipment's packageIds in
 * step.
 */
import type { Company } from '../engine/company.ts';
import { contains } from '../engine/filters.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { partOf } from './batchClothChanges.ts';
import { counted, isStored, rollRate } from './batchCloths.ts';
import { inUnit, totalIn } from './quantities.ts';
import { pick, unpick } from './rollMoves.ts';

const isFree = (roll: Row) => isStored(roll) && roll.allocStatus === 'pickable';

const lines = (shipment: Row, company: Company): Row[] => company.list(shipment, 'items');
/**
 * In the line's own unit: 100 wanted with 60 allocated leaves 40, and zero or less means that the
 * line is full.
 */
const missing = (line: Row, company: Company) => inUnit(line).value - company.read(line, 'allocatedQuantity');

const isOn = (shipment: Row, { shipmentItemId }: Row, company: Company) =>
  company.find('ShipmentItem', shipmentItemId)?.shipmentId === shipment.id;

/** Of several lines that a roll suits, the first that still lacks cloth. */
export function lineFor(shipment: Row, roll: Row, company: Company, lacking = missing) {
  const suited = lines(shipment, company).filter((line) => line.productVariantId === roll.productVariantId);
  // If two lines suit and lack 0 and 30, the second is taken. If none lacks cloth, the first is
  // taken all the same, so a full line is no reason to refuse here.
  const line = suited.find((each) => lacking(each, company) > 0) ?? suited[0];
  if (!line) throw new Refusal(`布匹 ${roll.code} 的规格不在此出仓单`);
  return line;
}

/** The rolls made for the order of a line go first, then those that have been lying longest. */
export function proposal(shipment: Row, company: Company) {
  // Shared by all lines, so that a roll proposed for one line isn't counted again for another of
  // the same variant.
  const ids = new Set<string>();
  // Packed rolls and those with a parentId stay out. A roll without the sample flag counts as
  // goods, and a shipment without a warehouse takes rolls from any.
  const suits = (roll: Row) =>
    isFree(roll) &&
    !roll.packageId &&
    !roll.parentId &&
    !!roll.sample === (shipment.batchCategory === 'samples') &&
    (!shipment.warehouseId || company.read(roll, 'stockPosition.warehouse.id') === shipment.warehouseId);
  for (const line of lines(shipment, company)) {
    // Shipments for several orders may have been merged.
    const orderIds = company.list(line, 'mergedOrders').map(({ id }) => id);
    const isOurs = ({ orderId }: Row) => orderIds.includes(orderId);
    let open = missing(line, company);
    const { unit } = inUnit(line);
    // Nobody knows how much of the line a roll fills whose label names no such unit: it can't be picked.
    const byAge = company.records
      .leadingTo('BatchCloth', 'productVariantId', line.productVariantId)
      .filter((roll) => (!roll.orderId || isOurs(roll)) && suits(roll))
      .filter((roll) => rollRate(unit, roll, company) !== undefined)
      .sort((one, other) => (one.createdAt < other.createdAt ? -1 : 1));
    // Both filters keep the order by age, so each group runs from oldest to newest.
    for (const roll of [...byAge.filter(isOurs), ...byAge.filter((each) => !isOurs(each))]) {
      // Checked before a roll is added, so the last one may overshoot: with 100 open and rolls of
      // 60 each, two are proposed, open falls to -20 and the third is left.
      if (open <= 0) break;
      // Skipped before the subtraction, since a roll that went to an earlier line fills nothing of
      // this one.
      if (ids.has(roll.id)) continue;
      ids.add(roll.id);
      open -= totalIn(unit, [counted(unit, company)(roll)]);
    }
  }
  return ids;
}

/** Worked out once for a whole list. */
const proposals = new WeakMap<object, Set<string>>();

const variantsIn = (pack: Row, company: Company): Row[] => company.list(pack, 'packedProductVariants');
/**
 * An empty search term matches everything, and a missing value is searched as empty text.
 */
const holds = (found: string | null | undefined, typed?: string | null) =>
  !typed || contains(typed)([found ?? '']);

export const picking: Rules = {
  'BatchCloth?exceptShipmentOrderId': (roll, shipmentId, company, args) => {
    // The key is the args object itself, so the proposal is reused only while the same object
    // comes with each roll; equal arguments in a new object are worked out afresh.
    let ids = proposals.get(args);
    if (!ids) {
      // An unknown shipment gives an empty set, which hides every roll.
      const shipment = company.find('Shipment', shipmentId);
      proposals.set(args, (ids = shipment ? proposal(shipment, company) : new Set()));
    }
    return ids.has(roll.id);
  },
  'Package^CreatedAt': ({ packedAt }) => packedAt,
  'Package?shipmentId': (pack, shipmentId, company) => {
    const shipment = company.find('Shipment', shipmentId);
    const wanted = shipment ? lines(shipment, company).map((line) => line.productVariantId) : [];
    const rolls: Row[] = company.list(pack, 'batchCloths');
    // The length is checked first because every is true of an empty list, which would let an
    // unpacked package through. One roll that isn't free or wanted rules out the whole package.
    return rolls.length > 0 && rolls.every((roll) => isFree(roll) && wanted.includes(roll.productVariantId));
  },
  'Package?requiredSkuIds': (pack, wanted: string[], company) => {
    const ids = variantsIn(pack, company).map(({ id }) => id);
    // The package must hold all the wanted variants and may hold others; an empty list lets every
    // package pass.
    return wanted.every((id) => ids.includes(id));
  },
  'Package?skuParams': (pack, { productTitleOrName, colorCode, patternColorCode }, company) =>
    variantsIn(pack, company).some(
      (variant) =>
        ['title', 'name'].some((name) => holds(company.read(variant, name), productTitleOrName)) &&
        holds(company.read(variant, 'color.code'), colorCode) &&
        holds(company.read(variant, 'factoryPattern.variantCode'), patternColorCode),
    ),

  'Mutation.batchGetBatchClothOutOfStock': ({ shipmentType, shipmentId, batchClothIds }, company) => {
    const shipment = company.need(shipmentType, shipmentId);
    for (const id of batchClothIds) {
      const roll = company.need('BatchCloth', id);
      pick(company, roll, lineFor(shipment, roll, company));
    }
  },
  'Mutation.pickPackage': ({ shipmentId, packageIds }, company) => {
    const shipment = company.need('Shipment', shipmentId);
    for (const id of packageIds) {
      const pack = company.need('Package', id);
      const rolls: Row[] = company.list(pack, 'batchCloths');
      if (!rolls.length) throw new Refusal(`包 ${pack.number ?? ''} 已拆包`);
      // One that was scanned by itself is here already: refused for it, the others would leave without a bill.
      const others = rolls.filter((roll) => !isOn(shipment, roll, company));
      // Only when all the rolls are on this shipment already are they handed on again, which
      // leaves the answer to pick.
      for (const roll of others.length ? others : rolls)
        pick(company, roll, lineFor(shipment, roll, company));
    }
    // The set keeps a package that is picked twice from being listed twice.
    const packageIdsOfAll = new Set([...(shipment.packageIds ?? []), ...packageIds]);
    company.records.put({ ...shipment, packageIds: [...packageIdsOfAll] });
  },
  'Mutation.unpickPackage': ({ shipmentId, packageId }, company) => {
    const shipment = company.need('Shipment', shipmentId);
    const picked = lines(shipment, company);
    const rolls: Row[] = company.list(company.need('Package', packageId), 'batchCloths');
    const isHere = rolls.some((roll) => isOn(shipment, roll, company));
    // Either sign is enough: a package whose rolls were all put back singly can still be taken off
    // the list, and one that isn't listed can be unpicked while a roll of it is here.
    if (!isHere && !shipment.packageIds?.includes(packageId)) throw new Refusal('该包裹不在此出仓单');
    for (const roll of rolls) {
      const line = picked.find(({ id }) => id === roll.shipmentItemId);
      // One that was put back by itself is there already.
      if (line) unpick(company, roll, line);
    }
    // Removed even if no roll was left to unpick, so the list doesn't keep a package that has
    // gone.
    const packageIds = (shipment.packageIds ?? []).filter((id: string) => id !== packageId);
    company.records.put({ ...shipment, packageIds });
  },
  'Mutation.batchDivideAndPickingBatchCloth': (input, company) => {
    const { shipmentItemId, ids, divide, quantityUnit, sample } = input;
    const line = company.need('ShipmentItem', shipmentItemId);
    if (!ids.length) throw new Refusal('请选择布匹');
    // The amount holds for each roll, not for all together: three ids with a divide of 20 ask for
    // 20 from each. Without a quantityUnit it is read in the line's unit.
    const wanted = { value: Number(divide), unit: quantityUnit ?? inUnit(line).unit };
    for (const id of ids) {
      // The part is made first, and what partOf returns is picked. The input names the line, so
      // lineFor isn't asked.
      pick(company, partOf(company, company.need('BatchCloth', id), wanted, sample), line);
    }
  },
};
