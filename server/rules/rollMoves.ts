import { hasLeft } from '../../App/Utilities/shipmentSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import { checkUnit, isShipped, isStored, rollOf } from './batchCloths.ts';
import { numberOf, without } from './shared.ts';
import { drawFor } from './warehouseStocks.ts';

// Every way a roll moves. Where it lies and who has it are two facts. What left with a shipment is a third: it stays on
// its papers, wherever the roll goes afterwards.

/** Writes into the life of a roll; `about` is the record that the entry leads to. */
export const note = (company: Company, roll: Row, text: string, about = roll) =>
  company.create('Activity', {
    key: 'batch_cloth.change',
    text,
    ownerId: company.viewer?.id,
    trackableId: roll.id,
    trackableType: 'BatchCloth',
    routableId: about.id,
    routableType: about.__typename,
  });

export const change = (company: Company, roll: Row, values: object, text: string, about?: Row) => {
  note(company, roll, text, about);
  const next = { ...company.need('BatchCloth', roll.id), ...values, updatedAt: company.now() };
  return takeAlong(company, company.records.put(next));
};

/** What was merged lies in its whole, and is gone with it. */
export function takeAlong(company: Company, whole: Row): Row {
  const { stockStatus, stockPositionId, shippedAt } = whole;
  for (const part of company.records.leadingTo('BatchCloth', 'parentId', whole.id)) {
    takeAlong(company, company.records.put({ ...part, stockStatus, stockPositionId, shippedAt }));
  }
  return whole;
}

/** Where the cloth is that still bears the old label of a merged roll. */
export function wholeOf(company: Company, roll: Row): Row {
  const parent = company.find('BatchCloth', roll.parentId);
  return parent ? wholeOf(company, parent) : roll;
}

/** Refuses a roll that was merged: its cloth would leave twice, once in its whole. */
export const whole = (company: Company, roll: Row) => {
  if (roll.parentId) {
    throw new Refusal(`布匹 ${roll.code} 已合匹为 ${wholeOf(company, roll).code}，请先拆包`);
  }
  return roll;
};

export function withCode(company: Company, code: string) {
  const roll = rollOf(company, code);
  if (!roll) throw new Refusal(`当前二维码没有相匹配的布匹信息：${code}`);
  return roll;
}

export function position(company: Company, code: string) {
  const found = company.find('StockPosition', code);
  if (!found) throw new Refusal('您输入的仓位码无法找到对应仓位，请检查后重试');
  return found;
}

/** Where goods are put that come in without a word about their place. */
export function positionIn(company: Company, warehouseId: string | null | undefined): string | null {
  const chosen =
    company.find('Warehouse', warehouseId) ?? company.all('Warehouse').find((each) => each.default);
  if (!chosen) return null;
  return (company.read(chosen, 'defaultPosition') ?? company.read(chosen, 'firstPosition'))?.id ?? null;
}

/** What is picked already stays so, wherever it is put. */
export const putInto = (stockPositionId: string, { stockStatus }: Row) => ({
  stockPositionId,
  ...(stockStatus === 'pending' && { stockStatus: 'in_stock' }),
});

/** Refuses what is picked, held or merged. */
export const free = (company: Company, roll: Row) => {
  whole(company, roll);
  if (roll.allocStatus === 'picked') throw new Refusal(`布匹 ${roll.code} 已配货`);
  if (roll.allocStatus === 'holding') throw new Refusal(`布匹 ${roll.code} 已预占`);
  return roll;
};

/** Refuses also what doesn't lie in a warehouse. */
export const inStock = (company: Company, roll: Row) => {
  if (!isStored(roll)) throw new Refusal(`布匹 ${roll.code} 不在仓库`);
  return free(company, roll);
};

/** Under which name a roll knows the line for which it is picked, or with which it left. */
export const lineKeys: Record<string, string> = {
  ShipmentItem: 'shipmentItemId',
  TransferShipmentItem: 'transferShipmentItemId',
  RawClothsShipmentItem: 'rawClothsShipmentItemId',
};

/** Lines of yard sales name their rolls themselves. */
const spotKeys = ['holdBatchClothsFromDemandOrderIds', 'allocatedWithoutDemandIds'];

/** The line of a yard sale that holds a roll, for which it is picked, or with which it left. */
export const spotLineOf = ({ id }: Row, company: Company) =>
  spotKeys.flatMap((key) => company.records.leadingTo('SpotOrderShipmentItem', key, id)).at(0);

/** What nobody has picked or holds. */
export const unbound = {
  allocStatus: 'pickable',
  allocatedAt: null,
  hold: null,
  preorderItemId: null,
  heldBefore: null,
};

/** A gun picks several a second. Each leaves an entry, so the next number is always a higher one. */
const nextTurn = (company: Company) => company.records.count('Activity');

// Held

type Hold = {
  holdType: string;
  holdId: string;
  /** The shipments that were merged into the one for which it is held now. */
  mergedFromIds?: readonly string[];
};
type Held = { hold: Hold; preorderItemId: string | null };

/** `about` is where the entry in the roll's life leads. */
export function hold(company: Company, roll: Row, holder: Row, about: Row, preorderItemId?: string) {
  const held: Held = {
    hold: { holdType: holder.__typename, holdId: holder.id },
    preorderItemId: preorderItemId ?? null,
  };
  const values = { ...held, allocStatus: 'holding', allocatedNumber: nextTurn(company) };
  const number = numberOf(company, about.__typename, about.id);
  return change(company, free(company, roll), values, `预占 ${number ?? ''}`.trim(), about);
}

/** Ends those holds of a roll's that are meant: what is picked already stays picked, but isn't held again later. */
export function release(company: Company, roll: Row, isMeant: (held: Held) => boolean, about?: Row) {
  if (roll.allocStatus === 'holding' && roll.hold && isMeant(roll as Row & Held)) {
    // Nobody has done what the passing of days does.
    change(company, roll, unbound, company.viewer ? '取消预占' : '预占到期，已自动取消', about);
  } else if (roll.heldBefore && isMeant(roll.heldBefore)) {
    company.records.put({ ...company.need('BatchCloth', roll.id), heldBefore: null });
  }
}

/** Nobody could take a roll any more that is held for something voided. */
export const releaseAll = (document: Row, company: Company) => {
  const isMeant = ({ hold: held }: Held) => held.holdId === document.id;
  for (const roll of company.all('BatchCloth')) release(company, roll, isMeant, document);
};

/** The same for what still waits when a document has come to its end, such as a shipment that left without it. */
export const releaseWaiting = (document: Row, company: Company) => {
  const waiting = company.all('BatchCloth').filter(({ allocStatus }) => allocStatus === 'holding');
  for (const roll of waiting) release(company, roll, (held) => held.hold.holdId === document.id, document);
};

/** What is held for one document is held for another one from now on, also once it is put back from its line. */
export function passHolds(company: Company, holdId: string, next: (hold: Hold) => Hold) {
  for (const roll of company.all('BatchCloth')) {
    const { hold: held, heldBefore } = roll;
    if (held?.holdId === holdId) company.records.put({ ...roll, hold: next(held) });
    else if (heldBefore?.hold.holdId === holdId) {
      company.records.put({ ...roll, heldBefore: { ...heldBefore, hold: next(heldBefore.hold) } });
    }
  }
}

/** Whether a roll is held for this line, for its shipment or its order, or for the customer whom it goes to. */
function isHeldFor({ hold: held, preorderItemId }: Row, line: Row, company: Company) {
  if (!held) return false;
  const shipment = company.read(line, 'shipment');
  // Its shipment may have been merged of those for several orders.
  const orderId =
    company.find('OrderItem', line.orderItemId)?.orderId ?? line.mergedOrderIds?.[0] ?? shipment?.orderId;
  if ([line.id, line.shipmentId, orderId].includes(held.holdId)) return true;
  if (orderId && company.find('OrderItem', held.holdId)?.orderId === orderId) return true;
  const isHis = (document: Row | undefined) =>
    !!document?.customerId && document.customerId === shipment?.customerId;
  // Mended goods go back to their owner.
  const refund = held.holdType === 'Refund' ? company.find('Refund', held.holdId) : undefined;
  if (refund) return refund.status === 'repair_finished' && isHis(refund);
  const preorder = company.find('Preorder', company.find('PreorderItem', preorderItemId)?.preorderId);
  return preorder?.orderId ? preorder.orderId === orderId : isHis(preorder);
}

// Picked, and put back

/** What the office has sent on, nobody in the warehouse changes any more. */
function documentOf(line: Row, company: Company): Row | undefined {
  const shipment = company.read(line, 'shipment');
  if (shipment && isShipped({ ...shipment, stockStatus: shipment.status })) {
    throw new Refusal('该单据已出仓，不能再配货');
  }
  if (shipment?.status === 'allocate_finished' || shipment?.status === 'ready_to_ship') {
    throw new Refusal('该单据已完成配货，请先退回');
  }
  return shipment;
}

/** For a line of a shipment, of a transfer or of a raw-cloth shipment. */
export function pick(company: Company, roll: Row, line: Row) {
  const shipment = documentOf(line, company);
  if (!isHeldFor(roll, line, company)) free(company, roll);
  if (!isStored(roll)) throw new Refusal(`布匹 ${roll.code} 不在仓库`);
  if (line.productVariantId !== roll.productVariantId) throw new Refusal(`布匹 ${roll.code} 的规格不符`);
  checkUnit(company, roll, line.quantityUnit);
  const values = {
    ...unbound,
    [lineKeys[line.__typename]!]: line.id,
    allocStatus: 'picked',
    allocatedAt: company.now(),
    allocatedNumber: nextTurn(company),
    heldBefore: roll.hold ? { hold: roll.hold, preorderItemId: roll.preorderItemId ?? null } : null,
  };
  drawFor(company, roll, line);
  return change(company, roll, values, '配货', shipment);
}

/** Where a roll lies again. Who marks one as gone by hand takes its place away. */
export const placeOf = (company: Company, { stockPositionId }: Row, document?: Row) =>
  stockPositionId ?? positionIn(company, document?.warehouseId ?? document?.fromWarehouseId);

/** Takes a roll off its line into stock: whoever held it before holds it again. */
export function putBack(company: Company, roll: Row, line: Row, about?: Row) {
  const { heldBefore } = roll;
  return change(
    company,
    roll,
    {
      ...unbound,
      ...(heldBefore && { ...heldBefore, allocStatus: 'holding' }),
      [lineKeys[line.__typename]!]: null,
      stockStatus: 'in_stock',
      shippedAt: null,
      stockPositionId: placeOf(company, roll, company.read(line, 'shipment')),
    },
    '取消配货',
    about,
  );
}

export function unpick(company: Company, roll: Row, line: Row) {
  if (roll[lineKeys[line.__typename]!] !== line.id) throw new Refusal('该布匹不在此出仓单');
  return putBack(company, roll, line, documentOf(line, company));
}

/** Rolls go where their document goes: they leave and arrive with it, and lie in stock again when it is taken back. */
export function follow(company: Company, rolls: readonly Row[], status: string, document: Row) {
  const stockStatus = status === 'shipped' || status === 'delivered' ? status : 'in_stock';
  for (const roll of rolls) {
    if (roll.stockStatus === stockStatus) continue;
    const text = company.shape.textOf('BatchClothStockStatus', stockStatus);
    const values =
      stockStatus === 'in_stock'
        ? { shippedAt: null, stockPositionId: placeOf(company, roll, document) }
        : { shippedAt: roll.shippedAt ?? company.now() };
    change(company, roll, { stockStatus, ...values }, text, document);
  }
}

// Come back, and sent on

/** What a move of this kind changes of a roll, and calling it off restores. */
const before = (roll: Row) => ({
  stockStatus: roll.stockStatus,
  stockPositionId: roll.stockPositionId ?? null,
  shippedAt: roll.shippedAt ?? null,
  allocStatus: roll.allocStatus,
  allocatedAt: roll.allocatedAt ?? null,
  hold: roll.hold ?? null,
  preorderItemId: roll.preorderItemId ?? null,
  heldBefore: roll.heldBefore ?? null,
  shipmentItemId: roll.shipmentItemId ?? null,
  orderId: roll.orderId ?? null,
  possibleOrderItemId: roll.possibleOrderItemId ?? null,
  packageId: roll.packageId ?? null,
});

/**
 * Puts what had left into stock again, free for anybody. The papers of its shipment, and of the refund whose line is
 * given, keep it as it was.
 */
export function comeBack(
  company: Company,
  roll: Row,
  stockPositionId: string | null,
  text: string,
  { refundItem, about }: { refundItem?: Row; about?: Row } = {},
) {
  const { unifieldLabelValue: cachedRefundLabel, unifieldDeductValue } = roll;
  const label = { cachedRefundLabel, cachedRefundDeduct: unifieldDeductValue ?? 0 };
  const id = company.newId();
  const spotLine = spotLineOf(roll, company);
  if (spotLine) {
    const left = Object.fromEntries(spotKeys.map((key) => [key, without(spotLine[key], roll.id)]));
    company.records.put({ ...spotLine, ...left });
  }
  // On its way to another warehouse, it has arrived: its transfer moves it no more.
  const transferred = company.find('TransferShipmentItem', roll.transferShipmentItemId);
  if (transferred) {
    const arrivedIds = [...(transferred.arrivedIds ?? []), roll.id];
    company.records.put({ ...transferred, arrivedIds });
  }
  // What is found here hasn't gone to its supplier after all.
  for (const line of company.records.leadingTo('PurchaseRefundItem', 'batchClothIds', roll.id)) {
    company.records.put({ ...line, batchClothIds: without(line.batchClothIds, roll.id) });
  }
  company.records.put({
    __typename: 'BatchClothBackup',
    id,
    createdAt: company.now(),
    shipmentItemId: roll.shipmentItemId ?? null,
    spotOrderShipmentItemId: spotLine?.id ?? null,
    refundItemId: refundItem?.id ?? null,
    possibleOrderItemId: roll.possibleOrderItemId ?? null,
    productVariantId: roll.productVariantId,
    batchClothId: roll.id,
    // Under an id of its own: a phone that holds the roll as it is by now doesn't mix them up.
    batchCloth: { ...roll, ...label, id, defects: company.list(roll, 'defects') },
  });
  const values = {
    ...unbound,
    ...label,
    stockStatus: 'in_stock',
    stockPositionId,
    shippedAt: null,
    away: null,
    shipmentItemId: null,
    transferShipmentItemId: null,
    rawClothsShipmentItemId: null,
    orderId: null,
    possibleOrderItemId: null,
    packageId: null,
  };
  return change(company, roll, values, text, about);
}

/** Puts a roll on the line of a refund or of a plan. */
function enter(company: Company, { __typename: type, id }: Row, roll: Row) {
  const line = company.need(type, id);
  whole(company, roll);
  if (line.batchClothIds?.includes(roll.id)) throw new Refusal(`布匹 ${roll.code} 已录入`);
  company.records.put({ ...line, batchClothIds: [...(line.batchClothIds ?? []), roll.id] });
}

/** A customer returns a roll. One that is to be mended waits for the plan that mends it. */
export function takeBack(company: Company, line: Row, roll: Row, refund: Row) {
  enter(company, line, roll);
  const place = positionIn(company, refund.warehouseId);
  const back = comeBack(company, roll, place, '退货', { refundItem: line, about: refund });
  return refund.refundType === 'repair' ? hold(company, back, refund, refund) : back;
}

/** A roll leaves for its supplier, or for the factory whose plan works on it or mends it. `about` is the refund or the plan. */
export function sendAway(company: Company, line: Row, roll: Row, about: Row) {
  const isMended = !!about.refundId && roll.hold?.holdId === about.refundId;
  if (!isMended) free(company, roll);
  if (!isStored(roll)) throw new Refusal(`布匹 ${roll.code} 不在仓库`);
  enter(company, line, roll);
  const gone = { stockStatus: 'shipped', stockPositionId: null, shippedAt: company.now() };
  const values = {
    ...unbound,
    ...gone,
    allocatedNumber: nextTurn(company),
    packageId: null,
    away: { withId: line.id, before: before(roll) },
  };
  return change(company, roll, values, '退货', about);
}

/** The refund or the plan with which a roll is away: it counts there. */
export function awayWith({ away }: Row, company: Company): Row[] {
  const line = company.find('PurchaseRefundItem', away?.withId);
  const refund = company.find('PurchaseRefund', line?.purchaseRefundId);
  return [refund ?? company.find('Production', away?.withId) ?? []].flat();
}

/** What came back with a line, as it was then. */
export const backupsOf = (line: Row, company: Company) =>
  company.records.leadingTo('BatchClothBackup', 'refundItemId', line.id);

/** Makes a return undone. `about` is the refund or the plan. */
export function callOff(company: Company, line: Row, codes: readonly string[], about: Row) {
  for (const code of codes) {
    const roll = withCode(company, code);
    const { batchClothIds, ...now } = company.records.get(line.__typename, line.id)!;
    if (!batchClothIds?.includes(roll.id)) throw new Refusal(`布匹 ${code} 不在此单据`);
    company.records.put({ ...now, batchClothIds: without(batchClothIds, roll.id) });
    // What is to be mended is held for its own refund.
    if (roll.hold?.holdId !== about.id) free(company, roll);

    const backup = backupsOf(line, company).find(({ batchClothId }) => batchClothId === roll.id);
    if (!backup) {
      if (isStored(roll)) throw new Refusal(`布匹 ${code} 已在仓库`);
      change(company, roll, { ...roll.away?.before, away: null }, '取消退货', about);
      continue;
    }
    const then: Row = backup.batchCloth;
    if (!isStored(roll)) throw new Refusal(`布匹 ${code} 已再次出仓，不能取消退货`);
    if (roll.parentId || roll.unifieldLabelValue !== then.unifieldLabelValue) {
      throw new Refusal(`布匹 ${code} 已分匹或合匹，不能取消退货`);
    }
    company.records.put({ ...backup, deletedAt: company.now() });
    const spotLine = company.find('SpotOrderShipmentItem', backup.spotOrderShipmentItemId);
    if (spotLine) {
      const allocatedWithoutDemandIds = [...(spotLine.allocatedWithoutDemandIds ?? []), roll.id];
      company.records.put({ ...spotLine, allocatedWithoutDemandIds });
    }
    // The customer may have signed for the rest meanwhile.
    const shipped = company.read(then, 'shipmentItem.shipment')?.status;
    const stockStatus = hasLeft(shipped) ? shipped : then.stockStatus;
    change(company, roll, { ...before(then), stockStatus }, '取消退货', about);
    // What was typed in for its return has never left.
    if (then.stockStatus === 'pending') company.void('BatchCloth', roll.id);
  }
}

/** What is still away with a line that was voided lies where it lay before. */
export function callOffAll(company: Company, line: Row, about: Row) {
  const rolls = company.list(line, 'batchCloths').filter(({ away }) => away?.withId === line.id);
  const codes = rolls.map(({ code }) => code);
  callOff(company, line, codes, about);
}
