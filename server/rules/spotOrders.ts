/*
 * Takes spot sales from picking to shipping or calling off, and works out their figures. A roll
 * counts for a line in one of two ways: it was held for the demand and has since been picked, or
 * it was added without having been held. The two lists of ids on the line and the roll's
 * allocStatus together say which, so picking, putting back and calling off have to keep them in
 * step. Confirming compares the picked quantity with the demand and sends larger differences to
 * approval.
 */
import { type SpotOrderStep, spotOrderSteps } from '../../App/Utilities/shipmentSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { openApproval, tell } from './approvals.ts';
import { isShipped, isStored, rollFigures } from './batchCloths.ts';
import { isGranted, permitted, staffGranted } from './permits.ts';
import { lineFor } from './picking.ts';
import { asLine, inUnit, priceUnit, rounded, sum } from './quantities.ts';
import { change, follow, free, placeOf, release, spotLineOf, unbound, withCode } from './rollMoves.ts';
import { standing, without } from './shared.ts';

/** What came back since counts as it left. */
export const picked = (line: Row, company: Company): Row[] => [
  ...company.records
    .leadingTo('BatchClothBackup', 'spotOrderShipmentItemId', line.id)
    .map(({ batchCloth }) => batchCloth),
  ...company
    .list(line, 'holdBatchClothsFromDemandOrder')
    .filter(({ allocStatus }) => allocStatus === 'picked'),
  ...company.list(line, 'allocatedWithoutDemand'),
];
/**
 * This is the balance of the rolls in the line's own unit, so it can be compared with the demand
 * directly.
 */
const pickedQuantity = (line: Row, company: Company) =>
  rollFigures(inUnit(line).unit, picked(line, company), company).balance;
/**
 * With 100 wanted and 97.5 picked, 2.5 is pending; with 105 picked it is 0 and not -5.
 */
const pending = (line: Row, company: Company) =>
  Math.max(0, rounded(inUnit(line).value - pickedQuantity(line, company)));

/** Enough is picked once the rest lies within what may be delivered less. */
const isEnough = (line: Row, company: Company) =>
  picked(line, company).length > 0 &&
  pending(line, company) <= (inUnit(line).value * (line.moreOrLess ?? 0)) / 100;

/** What leaves differs from the demand also where it is over a tenth more, or more than was agreed on. */
const isTooMuch = (line: Row, company: Company) =>
  pickedQuantity(line, company) > inUnit(line).value * (1 + Math.max(0.1, (line.moreOrLess ?? 0) / 100));

function pick(company: Company, shipment: Row, roll: Row) {
  const holder = spotLineOf(roll, company);
  // A roll that is held for this very shipment is already listed on its line. A roll held
  // elsewhere, or picked before, does not count as ours.
  const isOurs = holder?.spotOrderShipmentId === shipment.id && roll.allocStatus === 'holding';
  if (!isOurs) free(company, roll);
  // This is checked for held rolls as well, and before anything is written to the line.
  if (!isStored(roll)) throw new Refusal(`布匹 ${roll.code} 不在仓库`);
  if (!isOurs) {
    // The pending function is handed over so that the line can be chosen by what it still lacks.
    const line = lineFor(shipment, roll, company, pending);
    // A roll that was not held has to be entered here, or picked would not find it. A held one is
    // already listed, and its new allocStatus is enough to make it count.
    const allocatedWithoutDemandIds = [...(line.allocatedWithoutDemandIds ?? []), roll.id];
    company.records.put({ ...line, allocatedWithoutDemandIds });
  }
  const values = { stockStatus: 'allocate_finished', allocStatus: 'picked', allocatedAt: company.now() };
  return change(company, roll, values, '配货', shipment);
}

/** A roll that was held before is held again. */
function putBack(company: Company, roll: Row) {
  const line = spotLineOf(roll, company);
  // A roll that is merely held has nothing to put back, so it is refused like one without a line.
  if (!line || roll.allocStatus !== 'picked') throw new Refusal(`布匹 ${roll.code} 没有配货`);
  if (isShipped(roll)) throw new Refusal('该布匹已出仓，不能取消配货');
  const isHeld = line.holdBatchClothsFromDemandOrderIds?.includes(roll.id);
  // Only a roll that was added without a hold leaves its list; a held one stays listed, because
  // the hold goes on.
  if (!isHeld) {
    const allocatedWithoutDemandIds = without(line.allocatedWithoutDemandIds, roll.id);
    company.records.put({ ...line, allocatedWithoutDemandIds });
  }
  const allocStatus = isHeld ? 'holding' : 'pickable';
  const back = { stockStatus: 'in_stock', stockPositionId: placeOf(company, roll) };
  const values = { ...back, allocStatus, allocatedAt: null };
  change(company, roll, values, '取消配货', company.read(line, 'spotOrderShipment'));
}

/** What was picked or held for it lies free again. */
function callOff(company: Company, shipment: Row, discardByReject = false) {
  for (const line of company.list(shipment, 'items')) {
    const rolls = ['holdBatchClothsFromDemandOrder', 'allocatedWithoutDemand'];
    // Both lists are gone through, so rolls that are held but not yet picked are freed, too.
    for (const roll of rolls.flatMap((name) => company.list(line, name))) {
      const back = { stockStatus: 'in_stock', stockPositionId: placeOf(company, roll) };
      // The values of back are spread last, so its stock status and position win over those in
      // unbound.
      change(company, roll, { ...unbound, ...back }, '取消配货', shipment);
    }
    company.records.put({
      ...line,
      holdBatchClothsFromDemandOrderIds: [],
      allocatedWithoutDemandIds: [],
    });
  }
  // Nobody has to decide any more whether it may leave.
  if (company.read(shipment, 'shipAuditing.status') === 'pending') {
    company.void('Auditing', shipment.shipAuditingId);
  }
  // The flag discardByReject tells a shipment that was refused in approval from one that was
  // cancelled.
  company.update('SpotOrderShipment', shipment.id, { status: 'discard', discardByReject });
}

/** What was held for a sale that leaves without it is free for others: nobody could take it any more. */
function releaseRest(company: Company, line: Row, shipment: Row) {
  const held: Row[] = company.list(line, 'holdBatchClothsFromDemandOrder');
  const rest = held.filter(({ allocStatus }) => allocStatus === 'holding');
  for (const roll of rest) release(company, roll, () => true, shipment);
  // What is no longer holding stays listed, since picked needs these ids to find what left with
  // the line.
  const gone = held.filter((roll) => !rest.includes(roll)).map(({ id }) => id);
  company.records.put({ ...line, holdBatchClothsFromDemandOrderIds: gone });
}

function move(company: Company, id: string, step: SpotOrderStep) {
  // The table gives the states that a step may start from and the one it leads to.
  const { from, to } = spotOrderSteps[step];
  const shipment = standing(company, 'SpotOrderShipment', id, ...from);
  const lines: Row[] = company.list(shipment, 'items');
  // Cancelling does not use the target state of the table: callOff sets the status itself, after
  // it has freed the rolls.
  if (step === 'cancel') callOff(company, shipment);
  else if (
    step === 'confirmed' &&
    !lines.every((line) => isEnough(line, company) && !isTooMuch(line, company))
  ) {
    // With a demand of 100 and moreOrLess 3, 97 to 110 passes, as a tenth more is let through at
    // least; with moreOrLess 15 it is 85 to 115. One line outside its range, or without any roll,
    // sends the whole shipment to approval.
    const approvers = staffGranted(company, 'Shipment', 'approve');
    const { id: shipAuditingId } = openApproval(company, shipment, approvers, '实际配货与需求不一致');
    company.records.put({ ...shipment, status: 'audit_pending', shipAuditingId });
  } else {
    const leaves = step === 'ship';
    if (leaves) {
      for (const line of lines) releaseRest(company, line, shipment);
      // The lines in hand still name the rolls that were just released, but picked takes held
      // rolls only where allocStatus is picked, so those are not shipped along.
      const rolls = lines.flatMap((line) => picked(line, company));
      follow(company, rolls, 'shipped', shipment);
    }
    // The time of shipping is set by the ship step alone; other steps leave shippedAt as it is.
    company.update('SpotOrderShipment', id, { status: to, ...(leaves && { shippedAt: company.now() }) });
  }
  tell(company, [], shipment, `spotOrderShipment.${step}`, texts[step]);
}

/**
 * The type asks for a text for each step, so a new step does not compile without one.
 */
const texts: Record<SpotOrderStep, string> = {
  alloc_completed: '完成了配货',
  back_to_alloc: '取消了配货',
  confirmed: '同意发货',
  ship: '确认发货',
  cancel: '作废了出仓单',
};

/**
 * One check serves the three price fields of a line, so they are shown or hidden together.
 */
const seesPrice = permitted('SpotOrderShipment', 'view_price');

/** A figure of all lines of a shipment as a text with its units. */
const over = (figure: (line: Row, company: Company) => number) => (shipment: Row, company: Company) =>
  asLine(
    company
      .list(shipment, 'items')
      .map((line) => ({ value: figure(line, company), unit: inUnit(line).unit })),
  );

export const spotOrders: Rules = {
  'parts SpotOrderShipment': ['items'],

  /** A shipment whose sending is refused is called off. */
  'decided SpotOrderShipment': (shipment, { status }, company) => {
    // Any decision other than a refusal makes the shipment ready to ship, the state that
    // confirming without approval is meant to reach.
    if (status === 'refused') callOff(company, shipment, true);
    else company.update('SpotOrderShipment', shipment.id, { status: 'ready_to_ship' });
  },

  'may actionSpotOrderShipment': ({ action }, company) =>
    isGranted(company, 'SpotOrderShipment', spotOrderSteps[action as SpotOrderStep].permit),
  'Mutation.actionSpotOrderShipment': ({ shipmentId, action }, company) => move(company, shipmentId, action),
  'Mutation.batchClothsAllocateShipmentFromCustomerDemandOrder': ({ shipmentItems }, company) => ({
    batchCloths: shipmentItems.map(({ batchClothCode, shipmentId }: Record<string, string>) =>
      pick(
        company,
        standing(company, 'SpotOrderShipment', shipmentId!, 'picking'),
        withCode(company, batchClothCode!),
      ),
    ),
  }),
  'Mutation.cancelAllocShipmentFromCustomerDemandOrder': ({ batchClothCodes }, company) => {
    for (const code of batchClothCodes) putBack(company, withCode(company, code));
  },

  /** All that are sold from the yard are of one kind. */
  'SpotOrderShipment?categories': (_, wanted: string[]) => wanted.includes('special_demand_order'),
  'SpotOrderShipment?withDeleted': (shipment, wanted) => wanted || shipment.status !== 'discard',
  'shows SpotOrderShipmentItem.price': seesPrice,
  'shows SpotOrderShipmentItem.demandPrice': seesPrice,
  'shows SpotOrderShipmentItem.shippedPrice': seesPrice,

  'SpotOrderShipmentItem.shippedQuantity': pickedQuantity,
  'SpotOrderShipmentItem.pendingQuantityForDemandOrder': pending,
  'SpotOrderShipmentItem.batchCount': (line, company) => picked(line, company).length,
  'SpotOrderShipmentItem.allocateFinishedSuggestion': isEnough,
  'SpotOrderShipmentItem.priceUnit': priceUnit,
  'SpotOrderShipmentItem.demandPrice': (line) => rounded((line.price ?? 0) * inUnit(line).value),
  'SpotOrderShipmentItem.shippedPrice': (line, company) =>
    rounded((line.price ?? 0) * pickedQuantity(line, company)),
  'SpotOrderShipment.totalDemandQuantityWithUnit': over((line) => inUnit(line).value),
  'SpotOrderShipment.totalAllocatedQuantityWithUnit': over(pickedQuantity),
  'SpotOrderShipment.totalPendingQuantityWithUnit': over(pending),
  'SpotOrderShipment.expectedBatchCount': (shipment, company) =>
    sum(company.list(shipment, 'items.expectedBatchCount')),
  'SpotOrderShipment.allocatedBatchCount': (shipment, company) =>
    sum(company.list(shipment, 'items.batchCount')),
};
