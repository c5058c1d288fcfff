/*
 * Makes shipments from a form, from an order, from the rolls that lie ready for an order, or from
 * productions. Each way first works out its lines and then goes through `makeShipment`, which
 * writes the shipment, adds the lines and tells those concerned. Rolls are picked or plans drawn
 * on after that, because both need the stored lines. Where the goods leave at once, `move` comes
 * last, when the lines have their rolls or are marked to leave stock alone.
 */
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { tell } from './approvals.ts';
import { partOf } from './batchClothChanges.ts';
import { counted, isStored } from './batchCloths.ts';
import { billOf } from './bills.ts';
import { keepInputs } from './customFields.ts';
import { takeFromPlan } from './factoryStocks.ts';
import { isGranted } from './permits.ts';
import { proposal } from './picking.ts';
import { heldFor, takenFrom } from './preorders.ts';
import { inUnit, rounded, totalIn } from './quantities.ts';
import { pick } from './rollMoves.ts';
import { given, settingOf } from './shared.ts';
import { addLines, move } from './shipmentChanges.ts';

type Input = Record<string, any>;

/** What a line of an order gives to the one that ships it. */
const fromOrderItem = (line: Row | undefined): Input =>
  line
    ? {
        orderItemId: line.id,
        productVariantId: line.productVariantId,
        quantity: line.quantity,
        quantityUnit: line.quantityUnit,
        price: line.price,
        taxInclusive: line.taxInclusive,
        taxRate: line.taxRate,
        aliasName: line.aliasName,
      }
    : {};

/** A new shipment waits for approval, and whoever is to know of it is told. */
function makeShipment({ items, noticeIds, optionalValues, initStatus, ...input }: Input, company: Company) {
  // Checked before a number is drawn or anything is written.
  if (!items.length) throw new Refusal('请至少添加一款产品');
  // The optional columns are those of the first shipment type; with no type there are none, and
  // the values given for them are dropped.
  const [type] = company.all('ShipmentType');
  const main = settingOf(company, 'main_currency_unit')?.val ?? 'rmb';
  // Order matters here: the defaults come first, what was given replaces them, and the offer and
  // the optional inputs are set last. A shipment in `usd` so keeps its currency even where the
  // main one is `rmb`.
  const shipment = company.create('Shipment', {
    number: company.nextNumber('Shipment', 'number', 'CK'),
    status: initStatus ?? 'pending',
    batchCategory: 'goods',
    variantCategory: 'finished',
    currencyUnit: main,
    orderedAt: company.now(),
    ...given(input),
    // One that was voided since the samples were begun holds nothing up.
    offerId: company.find('Offer', input.offerId)?.id,
    optionalInputIds: type
      ? keepInputs(company, company.list(type, 'optionalColumns'), optionalValues ?? [])
      : [],
  });
  // The lines need the id of the shipment, so they follow it. Callers read them back with
  // `company.list`, as the returned row doesn't carry them.
  addLines(company, shipment.id, items.map(given));
  tell(company, noticeIds ?? [], shipment, 'shipment.create', `出仓单 ${shipment.number} 已创建`);
  return shipment;
}

/** Takes samples for all lines from stock, cut off where a whole roll is too much. */
function allocate(company: Company, shipment: Row) {
  const rolls = [...proposal(shipment, company)].map((id) => company.need('BatchCloth', id));
  // Goes through all lines before anything is refused, so that the refusal names the variant of
  // each line that is short and not just the first.
  const short = company.list(shipment, 'items').flatMap((line) => {
    const { unit, value: wanted } = inUnit(line);
    // Counts down what the line still lacks. With 5 wanted and rolls of 3 and 4, the first is
    // picked whole and leaves 2; from the second, 2 are cut off. `left` then falls to −2, which
    // ends the picking and counts as enough.
    let left = wanted;
    for (const roll of rolls.filter(({ productVariantId }) => productVariantId === line.productVariantId)) {
      // Measured on the stored roll, not on the row in `rolls`: that one was read before the first
      // cut, and an earlier line of the same goods may have taken a part since.
      const held = totalIn(unit, [counted(unit, company)(company.need('BatchCloth', roll.id))]);
      if (left <= 0 || held <= 0) continue;
      pick(company, held > left ? partOf(company, roll, { value: left, unit }, true) : roll, line);
      left = rounded(left - held);
    }
    return left > 0 ? [company.read(line, 'productVariant.variantCode')] : [];
  });
  if (short.length) throw new Refusal('样品库存不足', 20111, { variantCodes: short.join(',') });
}

/** What left is paid at once. */
function settle(company: Company, shipment: Row, { accountId, receiveVouchers: images }: Input) {
  // A shipment without a bill, or with nothing left to pay on it, gets no payment.
  const bill = billOf(company, shipment);
  const amount = bill && company.read(bill, 'remainderAmount');
  if (amount) company.create('ReceivableItem', { receivableId: bill.id, amount, accountId, images });
}

/** What a shipment takes over from the order whose goods it brings. */
const fromOrder = ({ id, customerId, sellerIds, receiverId, addressId, ...order }: Row): Input => ({
  orderId: id,
  customerId,
  sellerIds,
  contactId: receiverId,
  addressId,
  variantCategory: order.variantCategory,
  currencyUnit: order.currencyUnit,
  exchangeRate: order.exchangeRate,
});

/**
 * What can't be done is refused by throwing. An `error` in the answer is null, save where an order
 * has no rolls ready to send.
 */
export const newShipments: Rules = {
  /** Only samples leave at once with whoever sells them. */
  'may createShipment': ({ autoShip, batchCategory }, company) =>
    !autoShip || batchCategory === 'samples' || isGranted(company, 'Shipment', 'pass_ship'),
  'Mutation.createShipment': (input, company) => {
    // These five steer the mutation and are kept out of `values`, so that they don't end up as
    // fields of the shipment.
    const { autoShip, autoAlloc, autoEven, accountId, receiveVouchers, ...values } = input;
    // Without `autoShip` the other switches have no effect: the shipment is made and nothing is
    // picked or paid.
    if (!autoShip) return { shipment: makeShipment(values, company), error: null };
    const shipment = makeShipment({ ...values, initStatus: 'picking' }, company);
    if (autoAlloc) allocate(company, shipment);
    else {
      // Has to be marked before the shipment moves on, as no rolls are picked for these lines.
      for (const line of company.list(shipment, 'items'))
        company.records.put({ ...line, leavesStockAlone: true });
    }
    move(company, shipment.id, 'ship');
    // The bill is looked up after the goods have left, so this can't come before `move`.
    if (autoEven) settle(company, shipment, { accountId, receiveVouchers });
    // Read again, because `shipment` is the row as it was made, before the move.
    return { shipment: company.need('Shipment', shipment.id), error: null };
  },

  'Mutation.createShipmentFromOrder': ({ items, ...input }, company) => {
    // Gets one entry for each item, `undefined` where no preorder is behind it, so that its places
    // match those of the shipment's lines below.
    const preordered: (Row | undefined)[] = [];
    const lines = items.map(({ preorderItemId, orderItemId, ...item }: Input) => {
      const held = company.find('PreorderItem', preorderItemId);
      // Refused where nothing is held any more but rolls were taken, so they are on a shipment
      // already. A preorder that has neither passes and ships by quantity.
      if (held && !heldFor(held, company).length && takenFrom(held, company).length) {
        throw new Refusal('预占的布匹已配货，请先作废已创建的出仓单');
      }
      preordered.push(held);
      const line = company.find('OrderItem', orderItemId ?? held?.orderItemId);
      if (!line && !held) throw new Refusal('找不到该产品，可能已被删除');
      // Goods and quantity of the preorder go before those of the order's line, while price and
      // tax still come from that line. What the item itself says goes before both.
      const { productVariantId, quantity, quantityUnit } = held ?? line!;
      return { ...fromOrderItem(line), productVariantId, quantity, quantityUnit, ...given(item) };
    });
    const order = company.need('Order', input.orderId);
    const shipment = makeShipment({ ...fromOrder(order), ...given(input), items: lines }, company);
    // Matches lines by their place, so `company.list` has to give them in the order in which
    // `items` came.
    for (const [index, line] of company.list(shipment, 'items').entries()) {
      const held = preordered[index];
      for (const roll of held ? heldFor(held, company) : []) pick(company, roll, line);
    }
    return { shipment, error: null };
  },

  /** The rolls in stock that were made for the order leave the warehouse. */
  'Mutation.createShipmentFromOrderAuto': ({ orderId }, company) => {
    const order = company.need('Order', orderId);
    // One group for each line of the order that has rolls ready; lines without any don't appear on
    // the shipment. A roll with a parent is left out.
    const ready = Map.groupBy(
      company
        .list(order, 'items')
        .flatMap((line) => company.records.leadingTo('BatchCloth', 'possibleOrderItemId', line.id))
        .filter((roll) => isStored(roll) && roll.allocStatus === 'pickable' && !roll.parentId),
      (roll): string => roll.possibleOrderItemId,
    );
    if (!ready.size) return { error: { message: '没有可发货的库存' } };
    // The quantity is what the rolls hold, in the unit of the line, not what was ordered: 50
    // ordered and one roll of 60 ready give a line of 60.
    const items = [...ready].map(([id, rolls]) => {
      const line = fromOrderItem(company.need('OrderItem', id));
      const quantity = totalIn(line.quantityUnit, rolls.map(counted(line.quantityUnit, company)));
      return { ...line, quantity, expectedBatchCount: rolls.length };
    });
    const shipment = makeShipment({ ...fromOrder(order), items, initStatus: 'picking' }, company);
    for (const line of company.list(shipment, 'items')) {
      // Finds a group for each line, since the lines were made from these very groups. The rolls
      // must be picked before `move` ships them.
      for (const roll of ready.get(line.orderItemId)!) pick(company, roll, line);
    }
    move(company, shipment.id, 'ship');
    // The order is read anew, so that setting its date doesn't write back a row from before the
    // shipping.
    company.records.put({ ...company.need('Order', orderId), shippedAt: company.now() });
    return { error: null };
  },

  'Mutation.batchCreateShipments2': ({ items, ...input }, company) => {
    // `makeShipment` checks this too, but without items there would be no group below and it would
    // not be called at all.
    if (!items.length) throw new Refusal('请至少添加一款产品');
    const lines = items.map(({ productionId, ...item }: Input) => {
      const production = company.need('Production', productionId);
      const { quantity, quantityUnit } = production;
      const order = company.read(production, 'order');
      // Whoever ordered the goods is still owed them when they go to another customer.
      const isForOrder = !input.customerId || input.customerId === order?.customerId;
      const line = isForOrder ? company.read(production, 'orderItem') : undefined;
      // For another customer the order and its line are left out, and with them the price and the
      // tax. The quantity is that of the production unless the item gives its own.
      return {
        orderId: isForOrder ? order?.id : undefined,
        variantCategory: company.read(production, 'productVariant.variantCategory'),
        item: { ...fromOrderItem(line), quantity, quantityUnit, ...given(item), productionId },
      };
    });
    // One shipment for each order: productions of orders A, B and A make two, the first with two
    // lines. Those that are for no order share a single one.
    const shipments = [...Map.groupBy(lines as Input[], ({ orderId }) => orderId)].map(([orderId, own]) => {
      const order = company.find('Order', orderId);
      // Without an order there is no customer to take over; the variant category is that of the
      // group's first item.
      const about = order ? fromOrder(order) : given({ variantCategory: own[0]!.variantCategory });
      const items = own.map(({ item }) => item);
      const shipment = makeShipment({ ...about, ...given(input), items }, company);
      for (const line of company.list(shipment, 'items')) {
        // Draws the goods from the plan of the line's own production, by the quantity that the
        // stored line ended up with.
        takeFromPlan(company, company.need('Production', line.productionId), line, {
          quantity: line.quantity,
          batchCount: line.expectedBatchCount,
        });
      }
      return shipment;
    });
    return { shipments, error: null };
  },
};
