/*
 * Takes a shipment of goods to a factory from picking to delivery, and back again. Each step is
 * first checked against the table of steps, then written to the lines, their rolls and the
 * shipment. What the factory signs for is booked into its stock under the shipment line, so going
 * back or voiding can undo that booking by the same line. Quantities sent are worked out on
 * reading, from the rolls that point at a line plus the plain figure stored on it.
 */
import { type FactoryShipmentStep, factoryShipmentSteps, mayGo } from '../../App/Utilities/factorySteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { tell } from './approvals.ts';
import { voidWithRolls } from './batchClothChanges.ts';
import { rollFigures } from './batchCloths.ts';
import { bill } from './bills.ts';
import { bring, stockAt, undo } from './factoryStocks.ts';
import { asTexts, inUnit, rounded, sum } from './quantities.ts';
import { follow, putBack } from './rollMoves.ts';
import { standing } from './shared.ts';
import { giveBack } from './warehouseStocks.ts';

/**
 * The line keeps no list of its rolls: they are found by the id each roll carries.
 */
const rollsOn = (line: Row, company: Company) =>
  company.records.leadingTo('BatchCloth', 'rawClothsShipmentItemId', line.id);

const figures = (line: Row, company: Company) =>
  rollFigures(inUnit(line).unit, rollsOn(line, company), company);

/** Rolls, and beside them what was sent as a plain quantity. */
const sent = (line: Row, company: Company): number | null => {
  // Rolls of 120 beside a plain 30 give 150. Without rolls the plain figure stands as it is, so
  // null stays null for a line with nothing sent yet. The plain figure is read straight off the
  // row, because the field rule of the same name is this very function.
  const { balance } = figures(line, company);
  return balance ? rounded(balance + (line.batchQuantity ?? 0)) : (line.batchQuantity ?? null);
};

/**
 * Takes the path first and gives back a field rule, so one helper serves several totals of the
 * shipment.
 */
const total = (path: string) => (row: Row, company: Company) => sum(company.list(row, path));

/** Gives lines a status, and their rolls with them. */
function pass(lines: readonly Row[], status: string, company: Company) {
  for (const line of lines) {
    company.update('RawClothsShipmentItem', line.id, { status });
    // The rolls are looked up by the line's id and get the same status, together with the shipment
    // they belong to.
    follow(company, rollsOn(line, company), status, company.read(line, 'shipment'));
  }
}

/** The shipment, if it may take the step now. */
function ready(company: Company, id: string, step: FactoryShipmentStep) {
  const { from } = factoryShipmentSteps[step];
  const isFromWarehouse = !!company.need('RawClothsShipment', id).warehouseId;
  // The statuses a step may start from are narrowed by whether the shipment leaves a warehouse, so
  // the same step can be open to one shipment and closed to another in the same status.
  return standing(
    company,
    'RawClothsShipment',
    id,
    ...from.filter((status) => mayGo(step, status, isFromWarehouse)),
  );
}

/** Ends the picking of one line, and with the last one that of its shipment. */
export function finishLine(company: Company, id: string) {
  const line = company.need('RawClothsShipmentItem', id);
  const { to } = factoryShipmentSteps.allocate_finish;
  const shipment = ready(company, line.shipmentId, 'allocate_finish');
  pass([line], to, company);
  // Checked after the line has its new status, so that the line just finished counts. With three
  // lines, the first two leave the shipment in picking and the third moves it on.
  if (company.list(shipment, 'items').every(({ status }) => status === to)) {
    company.update('RawClothsShipment', shipment.id, { status: to });
  }
}

/** Somebody signs for a line that was sent: its goods lie at the factory from now on. */
export function sign(line: Row, signed: object, company: Company) {
  // Neither the step nor the line's status is checked here, and no bill is made: the caller does
  // the one before and the other after.
  const shipment = company.read(line, 'shipment');
  const received = company.update('RawClothsShipmentItem', line.id, {
    ...signed,
    receiverId: company.viewer?.id,
  });
  pass([received], 'delivered', company);
  const { receivedQuantity: quantity, receivedBatchCount: batchCount } = received;
  // The line tells which goods they are, but the factory stands on the shipment and has to be
  // added to find the stock.
  const stock = stockAt(company, { ...received, factoryId: shipment.factoryId });
  // The line is the document of this booking. Taking the receipt back relies on it, as it undoes
  // whatever is booked under the line.
  bring(company, stock, line, { quantity, batchCount });
}

/** Takes back what the factory signed for. */
function unsign(line: Row, company: Company) {
  // Comes first because it refuses once the factory has used the goods; the line then keeps its
  // received figures.
  undo(company, line);
  const unsigned = { receivedQuantity: null, receivedBatchCount: null, receiverId: null };
  company.update('RawClothsShipmentItem', line.id, unsigned);
}

/**
 * Serves both ways back: to picking, and to shipped, where only the receipt is withdrawn.
 */
function back(shipment: Row, status: 'picking' | 'shipped', company: Company) {
  const lines = company.list(shipment, 'items');
  for (const line of lines) unsign(line, company);
  // Comes after all receipts are cleared, so the bill is worked out from lines without received
  // figures.
  bill(company, shipment);
  pass(lines, status, company);
  // Goods that go back to shipped have still left, so the time of leaving stays; back in picking
  // they have not.
  const handledAt = status === 'picking' ? null : shipment.handledAt;
  company.update('RawClothsShipment', shipment.id, { status, handledAt, deliveredAt: null });
  tell(company, [], shipment, `rawClothsShipment.${status}`, status === 'picking' ? '重新配货' : '重新签收');
}

/** Stock without rolls leaves the warehouse by its figures, or returns. */
function draw(company: Company, stock: Row, { quantity, batchCount }: Row, direction: 1 | -1) {
  // Direction 1 takes and -1 returns: from a stock of 100, a quantity of 30 leaves 70 with 1 and
  // makes 130 with -1. A missing figure counts as 0.
  company.update('WarehouseStock', stock.id, {
    quantity: rounded(stock.quantity - direction * (quantity ?? 0)),
    batchCount: stock.batchCount - direction * (batchCount ?? 0),
  });
}

export const factoryShipments: Rules = {
  'parts RawClothsShipment': ['items'],

  'new RawClothsShipment': (_, company) => ({
    number: company.nextNumber('RawClothsShipment', 'number', 'FC'),
    status: 'picking',
  }),
  'new RawClothsShipmentItem': ({ productVariantId }, company) => ({
    status: 'picking',
    quantityUnit: company.find('ProductVariant', productVariantId)?.quantityUnit,
    currencyUnit: 'rmb',
  }),
  'Mutation.createRawClothsShipment': ({ notifierIds, items, ...input }, company) => {
    // An empty shipment is refused at once, since the first line is needed below to give the
    // shipment its category.
    if (!items.length) throw new Refusal('请至少添加一款产品');
    const lines = items.map((item: Row) => {
      const stock = item.warehouseStockId && company.need('WarehouseStock', item.warehouseStockId);
      const wanted = { ...item, quantity: item.quantity ?? 0, batchCount: item.batchCount ?? 0 };
      // Without a warehouse stock nothing is drawn. The variant then has to come from the input,
      // and must exist.
      if (!stock)
        return { ...wanted, productVariantId: company.need('ProductVariant', item.productVariantId).id };
      // The stock shrinks when the shipment is made, not when it is shipped.
      draw(company, stock, wanted, 1);
      const { productVariantId, quantityUnit } = stock;
      // These goods have no rolls to be counted later, so the wanted amount is put down as sent
      // right away: 50 out of a stock gives a batchQuantity of 50.
      const taken = { batchQuantity: wanted.quantity, shippedCount: wanted.batchCount };
      return { ...wanted, ...taken, productVariantId, quantityUnit };
    });
    const { variantCategory } = company.need('ProductVariant', lines[0].productVariantId);
    const shipment = company.create('RawClothsShipment', { ...input, variantCategory, items: lines });
    tell(company, notifierIds ?? [], shipment, 'rawClothsShipment.create', '创建发厂单');
  },
  'Mutation.updateRawClothsShipmentStatus': ({ id, action }, company) => {
    // Finishing the picking and shipping differ only in their entry in the table of steps and in
    // the time of handling, which shipping alone sets.
    const { to } = factoryShipmentSteps[action as 'allocate_finish' | 'ship'];
    const shipment = ready(company, id, action);
    pass(company.list(shipment, 'items'), to, company);
    company.update('RawClothsShipment', id, {
      status: to,
      ...(to === 'shipped' && { handledAt: company.now() }),
    });
    const text = company.shape.textOf('RawClothsShipmentAction', action);
    tell(company, [], shipment, `rawClothsShipment.${action}`, text);
  },
  'Mutation.backToPickingRawClothsShipment': ({ id }, company) =>
    back(ready(company, id, 'back'), 'picking', company),
  'Mutation.revertDeliveredRawClothsShipment': ({ id }, company) =>
    back(ready(company, id, 'revert'), 'shipped', company),

  'Mutation.markRawClothsShipmentItemAsDelivered': ({ id, ...signed }, company) => {
    const line = company.need('RawClothsShipmentItem', id);
    // Called for its check alone. The shipment is read anew for the bill, after the line has been
    // signed.
    ready(company, line.shipmentId, 'deliver');
    // Signing makes the line delivered, so a second signing stops here and the goods are not
    // booked twice.
    if (line.status !== 'shipped') throw new Refusal('该产品已签收');
    sign(line, signed, company);
    bill(company, company.need('RawClothsShipment', line.shipmentId));
  },
  'Mutation.markRawClothsShipmentAsDelivered': ({ id, images, note }, company) => {
    const shipment = ready(company, id, 'deliver');
    // Closing the shipment books no goods: each line has brought its own when it was signed.
    if (company.list(shipment, 'items').some(({ status }) => status !== 'delivered')) {
      throw new Refusal('还有产品未签收，请先完善签收数量');
    }
    company.update('RawClothsShipment', id, {
      status: 'delivered',
      deliveredAt: company.now(),
      images,
      // The note from its making stays.
      note: [shipment.note, note].filter(Boolean).join('\n') || null,
    });
    tell(company, [], shipment, 'rawClothsShipment.deliver', '确认收货');
  },

  'Mutation.deleteRawClothsShipment': ({ id, withBatchCloths }, company) => {
    const shipment = company.need('RawClothsShipment', id);
    // Gathered over all lines, so the rolls are handed over together with the shipment.
    const rolls = company.list(shipment, 'items').flatMap((line) => rollsOn(line, company));
    voidWithRolls(company, shipment, rolls, withBatchCloths);
  },
  /** Everything is where it was before. */
  'voided RawClothsShipment': (shipment, company) => {
    for (const line of company.list(shipment, 'items')) {
      // The factory's stock is cleared before the warehouse gets anything back, since this is the
      // step that can refuse.
      unsign(line, company);
      giveBack(company, line);
      const stock = company.find('WarehouseStock', line.warehouseStockId);
      // Mirrors the draw made at creation with the line's own figures. Lines that named no
      // warehouse stock find none and are skipped.
      if (stock) draw(company, stock, line, -1);
      for (const roll of rollsOn(line, company)) putBack(company, roll, line, shipment);
    }
    bill(company, shipment);
  },

  'Query.rawClothsShipmentsMeta': (args, company) => {
    const found = company.search('RawClothsShipment', 'rawClothsShipmentsMeta', args);
    // All four counts are taken from the same search result, so they follow the same filters.
    const having = (status: string) => found.filter((row) => company.read(row, 'status') === status).length;
    return {
      pickingCount: having('picking'),
      readyToShipCount: having('ready_to_ship'),
      shippedCount: having('shipped'),
      deliveredCount: having('delivered'),
    };
  },
  'RawClothsShipmentItem.batchQuantity': sent,
  'RawClothsShipmentItem.balanceQuantity': (line, company) => sent(line, company) ?? 0,
  'RawClothsShipmentItem.shippedCount': (line, company) =>
    figures(line, company).count + (line.shippedCount ?? 0),
  'RawClothsShipmentItem.shippedPrice': (line, company) =>
    rounded((line.price ?? 0) * (sent(line, company) ?? 0)),
  'RawClothsShipment.variantCategory': ({ variantCategory }) => variantCategory ?? 'raw',
  'RawClothsShipment.batchCount': total('items.batchCount'),
  'RawClothsShipment.batchQuantity': total('items.batchQuantity'),
  'RawClothsShipment.shippedCount': total('items.shippedCount'),
  'RawClothsShipment.totalQuantities': (shipment, company) =>
    asTexts(company.list(shipment, 'items').map(inUnit)),
};
