/*
 * Moves goods from one warehouse to another by transfers, whose lines hold the picked rolls. A
 * step first has its starting status checked, then changes the rolls, then the transfer's status,
 * and last tells those to be noticed. While picked, a roll points to its line; on arrival that
 * pointer is cleared and the line keeps the roll's id in arrivedIds instead. The figures, labels
 * and totals read both through `rollsOn`, so a received transfer still shows what it brought.
 */
import { hasLeft, type TransferStep, transferSteps } from '../../App/Utilities/shipmentSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { tell } from './approvals.ts';
import { isStored, label, rollFigures } from './batchCloths.ts';
import { isGranted } from './permits.ts';
import { asLine, inUnit, sum } from './quantities.ts';
import { change, follow, positionIn, putBack, unbound } from './rollMoves.ts';
import { picturesOrNull, standing } from './shared.ts';

/**
 * The rolls point to the line, not the other way round. Once `settle` has cleared the pointer this
 * finds nothing, so it means picked and not yet arrived.
 */
const pickedFor = ({ id }: Row, company: Company) =>
  company.records.leadingTo('BatchCloth', 'transferShipmentItemId', id);

/** What is picked for a line, and what has arrived with it. That lies free since, or is on its way elsewhere. */
const rollsOn = (line: Row, company: Company): Row[] => [
  ...pickedFor(line, company),
  ...(line.arrivedIds ?? []).flatMap((rollId: string) => company.find('BatchCloth', rollId) ?? []),
];
/**
 * Worked out from the rolls at each reading and in the line's own unit, so the count, balance,
 * label and deduction fields rest on the same rolls.
 */
const figures = (line: Row, company: Company) =>
  rollFigures(inUnit(line).unit, rollsOn(line, company), company);

/** What lies free in the warehouse that a line is taken from, oldest first. */
const suited = (line: Row, company: Company) =>
  company.records
    .leadingTo('BatchCloth', 'productVariantId', line.productVariantId)
    .filter(
      (roll) =>
        isStored(roll) &&
        roll.allocStatus === 'pickable' &&
        company.read(roll, 'stockPosition.warehouse.id') === company.read(line, 'shipment.fromWarehouseId'),
    )
    .sort((one, other) => (one.createdAt < other.createdAt ? -1 : 1))
    .slice(0, Math.max(line.expectedBatchCount ?? 0, 5));

/**
 * The permit asked for is the one the step names, looked up under 'Shipment' and not under the
 * transfer's own type.
 */
const mayDo = (step: TransferStep, company: Company) =>
  isGranted(company, 'Shipment', transferSteps[step].permit!);

/**
 * Typed by step, so a step added to TransferStep doesn't compile until it has its words here.
 */
const texts: Record<TransferStep, string> = {
  approve: '通过审核',
  refuse: '拒绝审核',
  ship: '确认发货',
  receive: '确认收货',
};

/** Goods that arrived can be picked there. */
function settle(company: Company, transfer: Row) {
  const warehouse = company.read(transfer, 'toWarehouse');
  // One position is chosen for the whole transfer, so the rolls of all its lines arrive in the
  // same place.
  const stockPositionId = positionIn(company, warehouse?.id);
  // Spread after `unbound` below, so these values win where both set a field. The null
  // transferShipmentItemId is what frees a roll for the next picking.
  const there = { stockStatus: 'in_stock', shippedAt: null, stockPositionId, transferShipmentItemId: null };
  for (const line of company.list(transfer, 'items')) {
    // Read before the loop, because the loop clears the pointers by which picked rolls are found.
    // Read afterwards, the line would forget what it has just received.
    const rolls = rollsOn(line, company);
    // Only what is still picked is moved; a roll that arrived earlier may lie elsewhere by now.
    for (const roll of pickedFor(line, company)) {
      change(company, roll, { ...unbound, ...there }, `调入 ${warehouse?.name ?? '仓库'}`, transfer);
    }
    // With a and b picked and c arrived before, the line now remembers a, b and c.
    company.records.put({ ...line, arrivedIds: rolls.map(({ id }) => id) });
  }
}

function move(company: Company, id: string, step: TransferStep) {
  const { from, to } = transferSteps[step];
  // A step may start from several statuses, and `standing` gets them all along with the id.
  const transfer = standing(company, 'TransferShipment', id, ...from);
  if (step === 'receive') settle(company, transfer);
  else {
    // Approving, refusing and shipping don't book the rolls into a new place; the rolls of all
    // lines follow the transfer to its new status together.
    const rolls = company.list(transfer, 'items').flatMap((line) => rollsOn(line, company));
    follow(company, rolls, to, transfer);
  }
  company.update('TransferShipment', id, { status: to });
  tell(company, transfer.noticerIds ?? [], transfer, `transferShipment.${step}`, texts[step]);
}

function addLines(company: Company, shipmentId: string, items: readonly Record<string, any>[]) {
  for (const item of items) {
    const { quantityUnit } = company.need('ProductVariant', item.productVariantId);
    // The order of the fields matters: an item that names its unit overrides the variant's, while
    // shipmentId comes last and can't be overridden. A missing quantity becomes 0.
    company.create('TransferShipmentItem', {
      quantityUnit,
      ...item,
      quantity: item.quantity ?? 0,
      shipmentId,
    });
  }
}

/**
 * The two createdAt filters compare only the day and include it: with 2024-05-01 at both ends,
 * everything made on that day is found.
 */
export const transfers: Rules = {
  'parts TransferShipment': ['items'],
  'TransferShipment?createdAtGt': ({ createdAt }, day: string) => createdAt.slice(0, 10) >= day.slice(0, 10),
  'TransferShipment?createdAtLt': ({ createdAt }, day: string) => createdAt.slice(0, 10) <= day.slice(0, 10),
  'Query.transferShipmentsMeta': (args, company) => {
    const found = company.search('TransferShipment', 'transferShipmentsMeta', args);
    // Counts within the one search, so the filters hold for each figure. Transfers of other
    // statuses, such as pending, are in the total only, so the three needn't add up to it.
    const having = (status: string) => found.filter((transfer) => transfer.status === status).length;
    return {
      totalCount: found.length,
      pickingCount: having('picking'),
      shippedCount: having('shipped'),
      deliveredCount: having('delivered'),
    };
  },

  'BatchCloth?transferShipmentItemId': (roll, id, company) =>
    roll.transferShipmentItemId === id ||
    company.find('TransferShipmentItem', id)?.arrivedIds?.includes(roll.id),
  'TransferShipmentItem.batchCloths': rollsOn,
  'TransferShipmentItem.batchCount': (line, company) => figures(line, company).count,
  'TransferShipmentItem.batchQuantity': (line, company) => figures(line, company).balance,
  'TransferShipmentItem.labelValue': (line, company) => figures(line, company).label,
  'TransferShipmentItem.deductValue': (line, company) => figures(line, company).deducted,
  'TransferShipmentItem.totalLabelQuantitiesWithUnit': (line, company) =>
    asLine(rollsOn(line, company).map(label)) ?? '',
  'TransferShipmentItem.images': picturesOrNull,
  'TransferShipmentItem.recommendBatchCloths': suited,
  'TransferShipment.shippedCount': (transfer, company) => sum(company.list(transfer, 'items.batchCount')),
  'TransferShipment.totalLabelQuantitiesWithUnit': (transfer, company) =>
    asLine(company.list(transfer, 'items').flatMap((line) => rollsOn(line, company).map(label))) ?? '',

  'may updateTransferShipmentStatus': ({ action }, company) => mayDo(action as TransferStep, company),
  'may shipTransferShipment': (_, company) => mayDo('ship', company),
  'Mutation.updateTransferShipmentStatus': ({ id, action }, company) => move(company, id, action),
  'Mutation.shipTransferShipment': ({ id }, company) => move(company, id, 'ship'),

  'Mutation.createTransferShipment': ({ items, noticeIds = [], ...input }, company) => {
    // Checked before anything is created, so a refusal leaves no transfer without lines.
    if (!items.length) throw new Refusal('请至少添加一款产品');
    // The input is spread first, so the number and the status are set here whatever it contains.
    const transfer = company.create('TransferShipment', {
      ...input,
      number: company.nextNumber('TransferShipment', 'number', 'DC'),
      status: 'pending',
      noticerIds: noticeIds,
    });
    addLines(company, transfer.id, items);
    tell(company, noticeIds, transfer, 'transferShipment.create', `调仓单 ${transfer.number} 已创建`);
    return { transferShipment: transfer, error: null };
  },
  'Mutation.batchCreateTransferShipmentItem': ({ id, items }, company) => {
    // Lines can be added while the transfer is pending or being picked, and not after that.
    const { status } = company.need('TransferShipment', id);
    if (status !== 'pending' && status !== 'picking') throw new Refusal('该调仓单已发货，不能添加产品');
    addLines(company, id, items);
  },
  'Mutation.deleteTransferShipmentItem': ({ id }, company) => {
    const { shipmentId } = company.need('TransferShipmentItem', id);
    const { number, status } = company.need('TransferShipment', shipmentId);
    // The rolls of a line that has left would arrive nowhere.
    if (hasLeft(status)) throw new Refusal(`调仓单 ${number} 已发货，不能作废单项`);
    // The picked rolls are dealt with by the `voided TransferShipmentItem` rule below.
    company.void('TransferShipmentItem', id);
  },
  /** What was picked for a voided line lies in stock again. */
  'voided TransferShipmentItem': (line, company) => {
    const transfer = company.read(line, 'shipment');
    // Takes the picked rolls and not all of `rollsOn`, so one that has already arrived stays where
    // it is.
    for (const roll of pickedFor(line, company)) putBack(company, roll, line, transfer);
  },
};
