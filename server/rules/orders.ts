/*
 * Works out what orders and their lines show, and carries out the changes to them. Nearly all
 * figures start from two lookups: the rolls made for a line, and the shipment lines that name it.
 * `servingRolls`, `shipped` and `billed` join these so that no roll counts twice, and the fields,
 * filters and totals below build on them. Changes run through the order's status: `enter` opens
 * its steps and approvals, and a pending or refused approval keeps the order from being passed on.
 */
import { isRepair } from '../../App/Utilities/productionSteps.ts';
import { hasLeft } from '../../App/Utilities/shipmentSteps.ts';
import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { checkVoid, openApproval, tell } from './approvals.ts';
import { counted, isElsewhere, isShipped, isStored, label, measured, rollFigures } from './batchCloths.ts';
import { convert } from './currencies.ts';
import { keepInputs } from './customFields.ts';
import { documentGroup } from './documents.ts';
import { processingOf } from './grades.ts';
import { depositsFor, heldFor, remainderOf } from './payments.ts';
import {
  type Amount,
  asCounted,
  asLine,
  asText,
  asTexts,
  balance,
  inUnit,
  moneyFigures,
  moneyLine,
  priceUnit,
  rounded,
  sum,
  summary,
  textIn,
  totalIn,
  totals,
  withTax,
} from './quantities.ts';
import { releaseWaiting } from './rollMoves.ts';
import { addressText, labelOf, settingOf, urgentFirst, without } from './shared.ts';
import { billsAbout, chargesFor } from './shares.ts';
import { inOrder, loose, looseVats, onPapers, worthOf } from './shipments.ts';

/**
 * An order stands for its lines, and a line for itself. That lets the helpers below take either.
 */
const lines = (row: Row, company: Company): Row[] =>
  row.__typename === 'Order' ? company.list(row, 'items') : [row];

/** The rolls made for an order or for one of its lines, merged ones as one; those that came back since, as they left. */
const rolls = (row: Row, company: Company): Row[] =>
  lines(row, company).flatMap(({ id }) => [
    ...company.records.leadingTo('BatchCloth', 'possibleOrderItemId', id).filter(({ parentId }) => !parentId),
    ...company.records
      .leadingTo('BatchClothBackup', 'possibleOrderItemId', id)
      .map(({ batchCloth }) => batchCloth),
  ]);

/**
 * Amounts in the units in which they were ordered, not yet added up, since lines may differ in
 * unit.
 */
const ordered = (row: Row, company: Company) =>
  lines(row, company).map(({ quantity: value, quantityUnit: unit }) => ({ value, unit }));

/**
 * Gives shipment lines whatever the status of their shipment; those who need the goods to have
 * left filter with `isGone`.
 */
const sentLines = ({ id }: Row, company: Company) =>
  company.records.leadingTo('ShipmentItem', 'orderItemId', id);

/** Made for a line, and on no shipment that names it; what is being mended serves nobody. */
const unnamed = (line: Row, company: Company) =>
  rolls(line, company).filter(
    (roll) => !isElsewhere(roll) && !company.find('ShipmentItem', roll.shipmentItemId)?.orderItemId,
  );

/** The rolls that serve an order, whatever they were made for; its own also where their shipment names no order. */
const servingRolls = (row: Row, company: Company): Row[] =>
  lines(row, company).flatMap((line) => [
    ...sentLines(line, company).flatMap((sent) => onPapers(sent, company)),
    ...unnamed(line, company),
  ]);

/**
 * Takes the company first, so that the result can be handed straight to `filter`.
 */
const isGone = (company: Company) => (sent: Row) => hasLeft(company.read(sent, 'shipment')?.status);

/**
 * Adds two kinds of goods: rolls that have left, and what went without rolls on shipments that
 * have left. A roll shows by itself that it is gone; goods without rolls have just the status of
 * their shipment to tell it. The amounts stay a list, which callers bring to one unit with
 * `totalIn`.
 */
const shipped = (row: Row, company: Company): Amount[] =>
  lines(row, company).flatMap((line) => [
    ...servingRolls(line, company)
      .filter(isShipped)
      .map(counted(inUnit(line).unit, company)),
    ...sentLines(line, company)
      .filter(isGone(company))
      .flatMap((sent) => loose(sent, company)),
  ]);

/** All that was ordered, where it has one unit: metres and kilograms have no sum. */
function wholeOf(order: Row, company: Company) {
  // Lines of 300 and 200 metres give 500 metres. One more line in kilograms makes two totals, so
  // there is no whole, and the fields that use it answer null.
  const all = totals(ordered(order, company));
  return all.length === 1 ? all[0] : undefined;
}

/** What such an amount of a line comes to, with its tax. */
const worth = (line: Row, amounts: readonly Amount[]) =>
  withTax((line.price ?? 0) * totalIn(line.quantityUnit, amounts), line);

/** What the goods of a line come to that serve it, or that have left: as they are billed; in stock, at the order's price. */
function billed(line: Row, company: Company, hasLeftOnly = false) {
  // Shipment lines that name this line are valued by `worthOf`. The remaining rolls are those from
  // `unnamed`, so nothing is billed twice.
  const sent = sentLines(line, company).filter((each) => !hasLeftOnly || isGone(company)(each));
  const others = unnamed(line, company).filter((roll) => !hasLeftOnly || isShipped(roll));
  // Rolls on a shipment line that names no order are worth that line's price. Those on no shipment
  // come under the key `undefined`, for which the default `from = line` below puts in the price of
  // the order.
  const byPrice = Map.groupBy(others, ({ shipmentItemId }) => company.find('ShipmentItem', shipmentItemId));
  const currencyOf = (row: Row): string => company.read(row, 'currencyUnit') ?? 'rmb';
  // Brings an amount into the currency of the order's line, at the rate of the shipment it comes
  // from. A line of the order has no shipment and so gives no rate of its own.
  const told = (from: Row, amount: number) =>
    convert(
      company,
      amount,
      currencyOf(from),
      currencyOf(line),
      company.find('Shipment', from.shipmentId)?.exchangeRate,
    );
  return sum([
    ...sent.map((each) => told(each, worthOf(each, company))),
    ...[...byPrice].map(([from = line, own]) =>
      told(from, worth(from, own.map(counted(inUnit(from).unit, company)))),
    ),
  ]);
}

/**
 * What a unit of a line has cost so far: what factories are paid for it, and what was bought for its order, of which raw
 * cloth serves all lines that are made of it.
 */
function costOf(line: Row, company: Company) {
  // Costs are gathered in the order's currency, since receptions and purchases may each have
  // another.
  const order = company.need('Order', line.orderId);
  // Goes from the goods to their raw cloth and on to the variant under which that cloth is bought.
  // Goods without a raw cloth give `undefined`.
  const rawOf = ({ productVariantId }: Row): string | undefined =>
    company.find('RawCloth', company.find('ProductVariant', productVariantId)?.rawClothId)
      ?.rawProductVariantId;
  const owed = (amount: number, item: Row) =>
    convert(company, amount, company.read(item, 'currencyUnit') ?? 'rmb', order.currencyUnit ?? 'rmb');
  // What the factories are paid is known for each line directly, so it needs no sharing.
  const processed = company.records
    .leadingTo('ReceptionItem', 'orderItemId', line.id)
    .map((item) => owed(processingOf(item), item));
  const bought = company.list(order, 'RawClothsReception.order.items').map((item: Row) => {
    // A purchase serves the lines that ordered the bought goods themselves and those whose goods
    // are made of them.
    const served = lines(order, company).filter((each) =>
      [each.productVariantId, rawOf(each)].includes(item.productVariantId),
    );
    if (!served.some(({ id }) => id === line.id)) return 0;
    // The lines served are brought to the unit of this one, as a share can't be taken across
    // units.
    const whole = served.map((each) =>
      asCounted(line.quantityUnit, inUnit(each), company.read(each, 'productVariant.product')),
    );
    // With 300 metres here and 100 on another line made of the same cloth, this line bears 300 /
    // 400 = 0.75 of the purchase: 600 of 800.
    const share = line.quantity / totalIn(line.quantityUnit, whole);
    return owed(company.read(item, 'financialAmount') * share, item);
  });
  const total = sum([...processed, ...bought]);
  // Those 600 and 300 for processing make 900, or 3 for each of the 300 metres. With nothing spent
  // yet the cost is unknown, not 0, and the same goes for a line without a quantity.
  return total && line.quantity ? rounded(total / line.quantity) : null;
}

/** All that serves a line, also what was taken for it from stock without rolls. */
function possible(line: Row, company: Company) {
  // Counts rolls and goods without rolls together. The latter have one quantity, which is added to
  // the balance and to the label figure alike; the deducted figure comes from the rolls alone.
  const figures = rollFigures(line.quantityUnit, servingRolls(line, company), company);
  const vats = sentLines(line, company).flatMap((sent) => looseVats(sent, company));
  const more = sum(vats.map(({ balanceQuantity }) => balanceQuantity));
  return {
    ...figures,
    count: figures.count + sum(vats.map(({ batchCount }) => batchCount)),
    balance: rounded(figures.balance + more),
    label: rounded(figures.label + more),
  };
}

type Figure = (row: Row, company: Company) => unknown;

/** Figures that orders and their lines show alike. */
const figures: Record<string, Figure> = {
  // Counts just rolls that are stored now, while the two sums over `rolls` further down also take
  // in those that have left.
  quantityInStock: (row, company) => asLine(rolls(row, company).filter(isStored).map(balance)),
  /** What the factories say they have sent. */
  expectedQuantity: (row, company) =>
    asTexts(
      lines(row, company)
        .flatMap(({ id }) => company.records.leadingTo('ReceptionItem', 'orderItemId', id))
        .map(({ expectedQuantity: value, quantityUnit: unit }) => ({ value, unit })),
    ),
  totalActualQuantity: (row, company) => asLine(rolls(row, company).map(measured)),
  totalLabelQuantity: (row, company) => asLine(rolls(row, company).map(label)),
  shipmentBalanceQuantity: (row, company) => asLine(shipped(row, company)),
  productionsMeta: (row, company) => {
    // A plan is linked to its order and to the line it brings goods for by different keys, so the
    // key depends on which of them is asked.
    const key = row.__typename === 'Order' ? 'orderId' : 'outputOrderItemId';
    const plans = company.records.leadingTo('Production', key, row.id);
    const of = (status: string) =>
      asTexts(
        plans
          .filter((plan) => plan.status === status)
          .map((plan) => ({ value: plan.quantity, unit: plan.quantityUnit })),
      );
    // `totalCount` covers plans of whatever status, so it can be more than the plans behind the
    // four quantities.
    return {
      totalCount: plans.length,
      pendingQuantities: of('pending'),
      workingQuantities: of('working'),
      toShipQuantities: of('to_ship'),
      shippedQuantities: of('shipped'),
    };
  },
};

/**
 * Days as `YYYY-MM-DD` texts, so that they can be compared as they are; a missing one sets no
 * limit.
 */
type Period = { qcStartDate?: string | null; qcEndDate?: string | null; qcDate?: string | null };

/** The rolls of a line that were inspected in the period of a report, which its rows bring along; else all. */
function inspectedOn(line: Row, company: Company, period: Period = line.inspectedIn ?? {}) {
  // The period comes from the caller or from `inspectedIn`, which `Query.orderItems` writes onto
  // its rows. A line read in another way has neither and tells of all its rolls.
  const { qcStartDate, qcEndDate, qcDate } = period;
  return rolls(line, company).filter(({ createdAt }) => {
    // The day on which the roll was recorded counts as that of its inspection.
    const day = createdAt.slice(0, 10);
    // Both ends belong to the period. A missing start becomes an empty text, which sorts before
    // any day, and a missing end becomes `9`, which sorts after a day such as `2026-01-05`.
    return day >= (qcStartDate ?? '') && day <= (qcEndDate ?? '9') && (!qcDate || day === qcDate);
  });
}

/**
 * Passes over the single value that a filter was given and tests the whole period. The three
 * filters that use it therefore answer alike, instead of each finding a different roll of the same
 * line.
 */
const isInspected = (line: Row, _: unknown, company: Company, period: Period) =>
  inspectedOn(line, company, period).length > 0;

/** What a line tells of some of its rolls: their number, length and weight. */
const inspected = (
  name: string,
  found: (line: Row, company: Company) => Row[],
  total: typeof totalIn | typeof textIn = totalIn,
): Record<string, Figure> => {
  // The name becomes the start of three fields: `completed` gives `completedBatchCount`,
  // `completedLength` and `completedWeight`. Length and weight ask the same rolls in two units.
  return {
    [`${name}BatchCount`]: (line, company) => found(line, company).length,
    [`${name}Length`]: (line, company) => total('meter', found(line, company).map(balance)),
    [`${name}Weight`]: (line, company) => total('kg', found(line, company).map(balance)),
  };
};

const isOnItsWay = ({ stockStatus }: Row) => stockStatus === 'pending';

/**
 * Puts the type before each name, so that `quantityInStock` becomes `Order.quantityInStock`. One
 * set of figures can thus serve orders and lines.
 */
function on(type: string, fields: Record<string, Figure>) {
  const rules: Rules = {};
  for (const [field, figure] of Object.entries(fields)) rules[`${type}.${field}` as const] = figure;
  return rules;
}

/** Whether a bill of the order is open past its day. */
const isOwedTooLong = (order: Row, company: Company) =>
  billsAbout(company, order.id).some(
    (bill) =>
      bill.takeIntoOverdue !== false &&
      !!bill.dueAt &&
      bill.dueAt.slice(0, 10) < company.today() &&
      remainderOf(bill, company) > 0,
  );

/**
 * An open bill past its day makes an order overdue even when it is completed. Late goods count
 * just while the order is open and not fully shipped, from the day after it was due.
 */
const isOverdue = (order: Row, company: Company) =>
  isOwedTooLong(order, company) ||
  (!order.completedAt && !!order.dueAt && order.dueAt < company.today() && !isShippedInFull(order, company));

/**
 * Each line has to be full by itself: 20 too many of one colour don't make up for 20 missing of
 * another.
 */
const isShippedInFull = (order: Row, company: Company) =>
  lines(order, company).every((line) => totalIn(line.quantityUnit, shipped(line, company)) >= line.quantity);

/**
 * The names are those by which lists are filtered and counted; `Order?issueType` looks them up
 * here, so a type has to be one of these keys.
 */
const issues: Record<string, (order: Row, company: Company) => boolean> = {
  // An order that is late and also has an overdue bill counts as `receivable_overdue` alone, so
  // these two counts don't overlap.
  overdue: (order, company) => isOverdue(order, company) && !isOwedTooLong(order, company),
  receivable_overdue: isOwedTooLong,
  issue: (order) => !!order.issue,
};
const hasIssue = (order: Row, company: Company) => Object.values(issues).some((is) => is(order, company));

/**
 * The keys are the events that the filter `Order?events` accepts. An order passes when at least
 * one of those asked for has happened.
 */
const events: Record<string, (order: Row, company: Company) => boolean> = {
  production_create: (order, company) =>
    company.records.leadingTo('Production', 'orderId', order.id).length > 0,
  reception_create: (order, company) => rolls(order, company).length > 0,
  delivering_reception_create: (order, company) =>
    rolls(order, company).some(({ stockStatus }) => stockStatus === 'pending'),
  arrived_reception_create: (order, company) => rolls(order, company).some(isStored),
  shipment_create: (order, company) => shipped(order, company).length > 0,
};

/**
 * The order in which these come is the order in which a status follows another, unless one has its
 * own transitions.
 */
const statuses = (company: Company, orderTypeId: string) =>
  company.records.leadingTo('OrderStatus', 'orderTypeId', orderTypeId);

/** What was set by `updateOrderStatusTransition`, else the next one of the order's type. */
function nextStatuses(order: Row, company: Company): Row[] {
  // Transitions that were set replace the natural one, and an empty list means that nothing
  // follows. A status that isn't among those of the type has the place −1, so the first one comes
  // next.
  const all = statuses(company, order.orderTypeId);
  const at = all.findIndex(({ id }) => id === order.statusId);
  const set = all[at]?.nextStatusIds;
  return set ? all.filter(({ id }) => set.includes(id)) : all.slice(at + 1, at + 2);
}

/**
 * Puts the order into a status: its steps begin, approvers are asked, and those concerned are told. Who is in charge of a
 * new order approves it only where its status asks for that.
 */
function enter(
  order: Row,
  status: Row,
  company: Company,
  chosen: { approverIds?: string[]; noticerIds?: string[] },
  needsApproval = true,
) {
  // People named by the status go before those chosen in the form, who count just where the status
  // names none. The same holds for those who are told.
  const approverIds = status.approverIds?.length ? status.approverIds : (chosen.approverIds ?? []);
  const noticerIds = status.noticerIds?.length ? status.noticerIds : (chosen.noticerIds ?? []);
  // Each entry gets a history of its own, with the people who were finally settled on. The steps
  // below hang on it, so an order that returns to a status begins its steps anew.
  const history = company.create('OrderStatusHistory', {
    orderId: order.id,
    statusId: status.id,
    customApproverIds: approverIds,
    customNoticerIds: noticerIds,
  });
  for (const step of company.list(status, 'subStatuses')) {
    company.create('SubStatusHistory', {
      orderStatusHistoryId: history.id,
      subStatusId: step.id,
      status: 'pending',
    });
  }
  // Without approvers there is nobody to ask, so the order simply goes on.
  const approval =
    needsApproval && approverIds.length ? openApproval(company, order, approverIds) : undefined;
  tell(company, noticerIds, order, 'order.pass', `订单 ${order.orderNumber} 已到「${status.name}」`);
  // The status is written at once, also while the approval is still pending; it is the next step
  // that waits for it. Where no approval was opened, the order keeps the one it had.
  return company.update('Order', order.id, {
    statusId: status.id,
    ...(approval && { creationAuditingId: approval.id }),
  });
}

const waits = { message: '订单已提交，等待审核' };
const waitsAgain = { message: '修改已保存，订单等待重新审核' };

/** A refused order waits for the same people again once it is changed. */
function askAgain(order: Row, company: Company) {
  const refused = company.find('Auditing', order.creationAuditingId);
  // Just a refused approval is opened anew. A pending or granted one is left as it is, and the
  // answer `false` tells the caller that nobody was asked.
  if (refused?.status !== 'refused') return false;
  const { id } = openApproval(company, order, refused.approverIds ?? []);
  // The order points to the new approval from here on, which lifts the refusal but blocks the
  // order until it is decided.
  company.update('Order', order.id, { creationAuditingId: id });
  return true;
}

function createOrder(input: Record<string, any>, company: Company) {
  const { customApproverIds, customNoticerIds, optionalValues, qc: wantsInspection, ...values } = input;
  // Checked before anything is written. Where no number was given there is nothing to check, and
  // the next free one is drawn below.
  if (
    values.orderNumber &&
    company.all('Order').some(({ orderNumber }) => orderNumber === values.orderNumber)
  ) {
    throw new Refusal('订单编号已存在');
  }
  const type = company.need('OrderType', values.orderTypeId);
  const all = statuses(company, type.id);
  // A chosen status counts just when it belongs to the type of the order; else the initial one is
  // taken, and failing that the first.
  const status = all.find(({ id }) => id === values.statusId) ?? all.find(({ isInit }) => isInit) ?? all[0];
  const order = company.create('Order', {
    ...values,
    // Nobody has chosen it in a form, where he could choose another one instead of one that was voided.
    offerId: company.find('Offer', values.offerId)?.id,
    orderNumber: values.orderNumber || company.nextNumber('Order', 'orderNumber', 'XS'),
    statusId: status.id,
    optionalInputIds: keepInputs(company, company.list(type, 'optionalColumns'), optionalValues),
    depositRecipe: values.depositRecipe && { enabled: true, ...values.depositRecipe },
  });
  if (wantsInspection) {
    company.create('Todo', {
      name: `验货：${order.orderNumber}`,
      desc: `验货：${order.orderNumber}`,
      dueAt: order.dueAt,
    });
  }
  const chosen = { approverIds: customApproverIds, noticerIds: customNoticerIds };
  // The last argument opens an approval just where the status asks for one.
  // `Mutation.passOrderStatus` leaves it out, so there the approvers are asked whenever some are
  // known.
  return enter(order, status, company, chosen, !!status.needCustomApprove);
}

/**
 * The part is a fraction, not a number of percent: 0.3 of lines worth 2000 and 1000 gives 900. Tax
 * is left out, and a line without a price counts as 0. Without an enabled recipe the answer is
 * null, which differs from a deposit of 0.
 */
const shareOf = (recipe: Row | undefined, part: string, order: Row, company: Company) =>
  recipe?.enabled
    ? rounded(recipe[part] * sum(lines(order, company).map((line) => line.quantity * (line.price ?? 0))))
    : null;

/** What was paid in advance for an order; of a deposit that several share, its part. */
const depositsOf = ({ id }: Row, company: Company, type: string) =>
  depositsFor(company, id)
    .filter(({ depositType }) => (depositType ?? 'normal') === type)
    .map((deposit): Row => ({ ...deposit, held: heldFor(deposit, id) }));

/** Whether somebody has allowed the order to go on without it. */
const isSkipped = ({ id }: Row, company: Company, type: string) =>
  company.records
    .leadingTo('SkipDepositsApplication', 'orderId', id)
    .some(
      (each) => each.applicationType === type && company.read(each, 'creationAuditing.status') === 'approved',
    );

/** Why money is due before the order goes on, or null when all of it is there. */
function missing(order: Row, company: Company, type: 'normal' | 'purchase') {
  // Once the skipping has been approved, the sums don't matter.
  if (isSkipped(order, company, type)) return null;
  const part = type === 'normal' ? 'depositPercentage' : 'purchasePercentage';
  // Without a recipe 0 is due, which is reached even when nothing was paid.
  const due = shareOf(order.depositRecipe, part, order, company) ?? 0;
  const currencyUnit = order.currencyUnit ?? 'rmb';
  // Deposits in another currency aren't converted; they don't count towards what is due.
  const inCurrency = depositsOf(order, company, type).filter((each) => each.currencyUnit === currencyUnit);
  const paid = sum(inCurrency.map(({ held }) => held));
  // With 900 due and 500 paid, the reason names the 400 that are left. Paying too much is no
  // reason to wait.
  if (paid >= due) return null;
  const left = moneyLine([{ value: due - paid, currencyUnit }]);
  return `${company.shape.textOf('DepositType', type)}还差 ${left}`;
}

/** What of a line can be changed later, as its history and its order's news call it. */
const columnNames: Record<string, string> = { price: '单价', quantity: '下单数量', quantityUnit: '数量单位' };

/** Prices change with their unit and their currency, too. */
function notePriceChange(company: Company, line: Row, dataChangeAttributes: object[]) {
  // Expects the line as it is after the change, since its price and unit are what the entry keeps.
  // A signed-in viewer is needed, as the entry names who made it.
  const { id } = company.create('OrderItemPriceChange', {
    orderItemId: line.id,
    operatorId: company.viewer!.id,
    productVariantId: line.productVariantId,
    price: line.price,
    dataChangeAttributes,
  });
  const { currencyUnit, priceChangeIds = [] } = company.need('Order', line.orderId);
  // The entry is written a second time with unit and currency as they are called, not as codes.
  company.records.put({
    ...company.records.get('OrderItemPriceChange', id)!,
    unit: labelOf(company, 'QuantityUnit', inUnit(line).unit),
    currencyUnit: labelOf(company, 'CurrencyUnit', currencyUnit ?? 'rmb'),
  });
  // The newest entry goes to the front of the order's list.
  company.update('Order', line.orderId, { priceChangeIds: [id, ...priceChangeIds] });
}

/**
 * A key with a dot works out a field or carries out a query or mutation; one with a question mark
 * decides whether a row stays in a list. The figures are spread in first, so a rule below with the
 * same name would replace one of them.
 */
export const orders: Rules = {
  ...on('Order', figures),
  ...on('OrderItem', {
    ...figures,
    ...inspected('completing', (line, company) => rolls(line, company).filter(isOnItsWay)),
    ...inspected('completed', (line, company) => rolls(line, company).filter((roll) => !isOnItsWay(roll))),
    ...inspected('inspection', inspectedOn, textIn),
  }),

  'new Order': ({ currencyUnit }, company) => ({
    variantCategory: 'finished',
    currencyUnit: currencyUnit ?? 'rmb',
    toCurrencyUnit: settingOf(company, 'main_currency_unit')?.val ?? 'rmb',
    orderedAt: company.today(),
  }),
  'keeps Order': [
    'productions',
    'batchCloths',
    'receptions',
    'shipments',
    'deposits',
    'RawClothsReception.order',
  ],
  'parts Order': ['items'],
  'keeps OrderItem': [
    'BatchCloth.possibleOrderItem',
    'Production.orderItem',
    'ReceptionItem.orderItem',
    'ShipmentItem.orderItem',
  ],

  'Order?completed': (order, wanted) => !!order.completedAt === wanted,
  'Order?issue': (order, wanted, company) => hasIssue(order, company) === wanted,
  'Order?issueType': (order, type, company) => issues[type](order, company),
  'Order?overdue': (order, wanted, company) => isOverdue(order, company) === wanted,
  'Order?events': (order, wanted, company) => wanted.some((event: string) => events[event](order, company)),
  'OrderItem?qcStartDate': isInspected,
  'OrderItem?qcEndDate': isInspected,
  'OrderItem?qcDate': isInspected,
  'Query.orderItems': (args, company) => {
    const { qcStartDate, qcEndDate, qcDate } = args;
    const inspectedIn: Period = { qcStartDate, qcEndDate, qcDate };
    const found = company.search('OrderItem', 'orderItems', args);
    // The period goes onto copies of the rows, where `inspectedOn` finds it when their inspection
    // figures are read. The stored lines stay untouched.
    return page(
      found.map((line) => ({ ...line, inspectedIn })),
      args,
    );
  },
  /** Narrows nothing, see the query. */
  'Order?urgentFirst': () => true,
  'Query.orders': (args, company) =>
    page(urgentFirst(company, company.search('Order', 'orders', args), args), args),
  'Query.ordersMeta': (args, company) => {
    // Each count below is taken from this one search, so they fit together and follow the same
    // filters.
    const rows = company.search('Order', 'ordersMeta', args);
    // Types and statuses that no order has still appear, with 0.
    const having = (key: string, id: string) => rows.filter((order) => order[key] === id).length;
    return {
      issueCount: rows.filter((order) => hasIssue(order, company)).length,
      issueTypeCounts: Object.entries(issues).map(([name, is]) => ({
        name,
        count: rows.filter((order) => is(order, company)).length,
      })),
      orderTypeCounts: company.all('OrderType').map(({ id, name }) => ({
        id,
        name,
        count: having('orderTypeId', id),
        orderStatusCounts: statuses(company, id).map((status) => ({
          id: status.id,
          name: status.name,
          count: having('statusId', status.id),
        })),
      })),
    };
  },

  'Order.completed': (order) => !!order.completedAt,
  'Order.overdue': isOverdue,
  'Order.receivableOverdue': isOwedTooLong,
  'Order.followed': ({ followerIds }, { viewer }) => !!viewer && !!followerIds?.includes(viewer.id),
  'Order.nextStatuses': nextStatuses,
  'Order.addressText': (order, company) => addressText(company.find('Address', order.addressId)),
  'Order.seller': (order, company) => company.list(order, 'sellers')[0] ?? null,
  'Order.receivables': ({ id }, company) => billsAbout(company, id),
  'Order.manualReceivables': ({ id }, company) => chargesFor(company, id),
  'Order.deposits': (order, company) => depositsOf(order, company, 'normal'),
  'Order.purchaseDeposits': (order, company) => depositsOf(order, company, 'purchase'),
  'Order.depositReason': (order, company) => missing(order, company, 'normal'),
  'Order.purchaseDepositReason': (order, company) => missing(order, company, 'purchase'),
  'Order.batchCloths': ({ id: orderId }, company, args) => {
    // The id of the order is set after the arguments, so a request can't widen the search to other
    // orders.
    const wanted = { ...args, orderId, excludeParent: true };
    return page(company.search('BatchCloth', 'batchCloths', wanted), args);
  },
  'Order.groupedBatchCloths': (order, company) =>
    lines(order, company).map((line) => {
      const sent = sentLines(line, company);
      // At the price that it was sent for.
      const { price, quantityUnit } = sent[0] ?? line;
      // Where a line went out on several shipments, the first gives the price and unit shown for
      // the group. `shippedPrice` still adds up what all of them come to.
      return documentGroup({ ...line, price, quantityUnit }, servingRolls(line, company), company, {
        orderItem: line,
        shipmentItem: sent[0],
        shippedPrice: billed(line, company),
        loose: sent.flatMap((each) => looseVats(each, company)),
      });
    }),
  /** Also those that were merged into one for another order. */
  'Order.shipments': ({ id }, company) => {
    const merged = company.records
      .leadingTo('ShipmentItem', 'mergedOrderIds', id)
      .flatMap(({ shipmentId }) => company.find('Shipment', shipmentId) ?? []);
    // The set drops a shipment that was found both ways, which works as long as both lookups give
    // the same row object.
    return [...new Set([...company.records.leadingTo('Shipment', 'orderId', id), ...merged])];
  },
  'Order.lastStatusHistory': (order, company) => company.list(order, 'statusHistories').at(-1) ?? null,
  'OrderStatusHistory.lastCompletedSubStatusHistory': (history, company) =>
    company.list(history, 'subStatusHistories').findLast(({ status }) => status === 'completed') ?? null,
  'Order.currentProcedure': (order, company) =>
    company.list(order, 'productions.procedures').find(({ completedAt }) => !completedAt) ?? null,
  'Order.rawClothsItems': (order, company) =>
    lines(order, company).flatMap((line) => {
      // Goods without a raw cloth need none to be bought, so their line yields nothing.
      const rawClothId = company.find('ProductVariant', line.productVariantId)?.rawClothId;
      if (!rawClothId) return [];
      // What was delivered without a plan came from stock.
      const isPlanned = company.records.leadingTo('Production', 'outputOrderItemId', line.id).length > 0;
      // With a plan, the full quantity is still asked for, whatever has been delivered.
      const delivered = isPlanned ? 0 : totalIn(line.quantityUnit, shipped(line, company));
      const wanted = Math.max(0, line.quantity - delivered);
      if (!wanted) return [];
      // Adds what is lost in processing: 500 ordered and 200 delivered from stock leave 300, and a
      // loss rate of 0.05 makes that 315.
      const quantity = wanted * (1 + Number(company.find('RawCloth', rawClothId)?.lossRate ?? 0));
      return [{ rawClothId, quantity, quantityUnit: line.quantityUnit }];
    }),
  'Order.totalQuantity': (order, company) => wholeOf(order, company)?.value ?? null,
  'Order.totalQuantityUnit': (order, company) => wholeOf(order, company)?.unit ?? null,
  'Order.shippedQuantity': (order, company) => {
    // Uses the unit in which the whole order is counted; with several units there is no one
    // figure, so null is given instead of 0.
    const whole = wholeOf(order, company);
    return whole ? totalIn(whole.unit, shipped(order, company)) : null;
  },
  'Order.totalQuantities': (order, company) => asTexts(ordered(order, company)),
  'Order.totalMergedQuantities': (order, company) => asTexts(ordered(order, company)),
  'Order.totalShippedPriceWithManualDecimalDeduction': (order, company) =>
    convert(
      company,
      sum(lines(order, company).map((line) => billed(line, company, true))),
      order.currencyUnit ?? 'rmb',
      order.toCurrencyUnit ?? order.currencyUnit ?? 'rmb',
      order.exchangeRate,
    ),
  'Order.expectedDepositAmount': (order, company) =>
    shareOf(order.depositRecipe, 'depositPercentage', order, company),
  'Order.purchaseDepositsAmount': (order, company) =>
    shareOf(order.depositRecipe, 'purchasePercentage', order, company),

  'OrderItem.priceUnit': priceUnit,
  'OrderItem.cost': (line, company) => line.cost ?? costOf(line, company),
  'OrderItem.mergedOrders': (line, company) => company.list(line, 'order'),
  'OrderItem.productionQuantity': (line, company) =>
    totalIn(
      line.quantityUnit,
      // Plans that go on with the same goods, or mend them, cover no more of it.
      company.records
        .leadingTo('Production', 'outputOrderItemId', line.id)
        .filter((plan) => !plan.parentId && !isRepair(plan))
        .map((plan) =>
          asCounted(line.quantityUnit, inUnit(plan), company.read(line, 'productVariant.product')),
        ),
    ),
  'OrderItem.inspectionAvgGramWeight': (line, company) => {
    // Rolls that nobody has weighed are left out, as they would pull the average down. The unit is
    // that of the first weighed roll, so all of them are taken to share it.
    const weighed = inspectedOn(line, company).filter(({ gramWeight }) => gramWeight);
    if (!weighed.length) return null;
    const average = sum(weighed.map(({ gramWeight }) => gramWeight)) / weighed.length;
    return `${rounded(average)} ${company.shape.textOf('GramWeightUnit', weighed[0].gramWeightUnit ?? 'g_m2')}`;
  },
  'OrderItem.shippedQuantity': (line, company) => totalIn(line.quantityUnit, shipped(line, company)),
  'OrderItem.shippedPrice': (line, company) => billed(line, company, true),
  /** What waits on a shipment needs no further one. */
  'OrderItem.unshipmentsQuantityWithUnit': (line, company) => {
    // Leaves out shipments that are gone, whose goods are already in `shipped`, and rejected ones,
    // which won't take anything.
    const waiting = sentLines(line, company)
      .filter((sent) => !isGone(company)(sent) && company.read(sent, 'shipment')?.status !== 'rejected')
      .map((sent) => {
        const { value, unit } = inUnit(sent);
        // The larger of the two counts: 300 planned with 320 in rolls already allocated takes 320,
        // while 300 planned with nothing allocated still takes 300.
        const amount = { value: Math.max(value, company.read(sent, 'allocatedQuantity')), unit };
        return asCounted(line.quantityUnit, amount, company.read(line, 'productVariant.product'));
      });
    const taken = totalIn(line.quantityUnit, [...shipped(line, company), ...waiting]);
    // Of 500 ordered, with 100 shipped and 300 waiting, 100 are left. When more was sent than
    // ordered, the answer is 0 and not a negative amount.
    const left = Math.max(0, line.quantity - taken);
    return asText({ value: rounded(left), unit: line.quantityUnit });
  },
  'OrderItem.moreOrLessRange': ({ quantity, quantityUnit: unit, moreOrLess, moreOrLessMark }) => {
    // Without an allowance, or with one of 0, there is no range to show.
    if (!moreOrLess) return null;
    // Here the allowance is in percent: 5 on 1000 gives 950 ~ 1050. Marked `non_negative` it is
    // 1000 ~ 1050, and `non_positive` gives 950 ~ 1000.
    const share = moreOrLess / 100;
    const least = moreOrLessMark === 'non_negative' ? quantity : rounded(quantity * (1 - share));
    const most = moreOrLessMark === 'non_positive' ? quantity : rounded(quantity * (1 + share));
    return `${least} ~ ${asText({ value: most, unit })}`;
  },
  'OrderItem.productions2': (line, company, args) =>
    page(company.records.leadingTo('Production', 'outputOrderItemId', line.id), args),
  'OrderItemPage.totalQuantitySummary': ({ rows }, company) =>
    summary(rows.flatMap((line: Row) => ordered(line, company))),
  'OrderItemPage.totalAmount': ({ rows }, company) =>
    moneyFigures(
      rows.map((line: Row) => ({
        value: worth(line, [inUnit(line)]),
        currencyUnit: company.read(line, 'order.currencyUnit'),
      })),
    ),
  'OrderItemPage.totalReceptionCount': ({ rows }, company) =>
    rows.flatMap((line: Row) => rolls(line, company)).length,
  'OrderItemPage.totalReceptionBalanceQuantities': ({ rows }, company) =>
    asTexts(rows.flatMap((line: Row) => rolls(line, company).map(balance))),
  'OrderItemPage.totalReceptionAmount': ({ rows }, company) =>
    moneyFigures(
      rows.map((line: Row) => ({
        value: company.read(line, 'receptionItemsAmount'),
        currencyUnit: company.read(line, 'order.currencyUnit'),
      })),
    ),
  'OrderItem.receptionBatchCount': (line, company) => rolls(line, company).length,
  'OrderItem.receptionBalanceQuantity': (line, company) =>
    rollFigures(line.quantityUnit, rolls(line, company), company).balance,
  'OrderItem.receptionItemsAmount': (line, company) =>
    worth(line, rolls(line, company).map(counted(line.quantityUnit, company))),
  'OrderItem.possibleBatchCloths': (line, company, args) =>
    page(inOrder(servingRolls(line, company), false, args?.orderBy?.field), args ?? {}),
  'OrderItem.possibleBatchCount': (line, company) => possible(line, company).count,
  'OrderItem.possibleBalanceQuantity': (line, company) => possible(line, company).balance,
  'OrderItem.possibleLabelQuantity': (line, company) => possible(line, company).label,
  'OrderItem.possibleDeductQuantity': (line, company) => possible(line, company).deducted,
  'OrderItem.possibleAmount': (line, company) => billed(line, company),
  'Query.orderItemsMeta': (args, company) => {
    // The rows come straight from the search and carry no `inspectedIn`, so the period is handed
    // over from the arguments.
    const found = company
      .search('OrderItem', 'orderItemsMeta', args)
      .flatMap((line) => inspectedOn(line, company, args));
    return {
      inspectionBatchCount: found.length,
      inspectionLength: textIn('meter', found.map(balance)),
      inspectionWeight: textIn('kg', found.map(balance)),
      totalInspectionPiece: textIn('piece', found.map(balance)),
    };
  },
  'Query.receptionsMeta': ({ orderId }, company) => {
    // Without an order the list of rolls is empty, and the counts are 0.
    const order = company.find('Order', orderId);
    const expected = order ? rolls(order, company) : [];
    const remaining = expected.filter(({ stockStatus }) => stockStatus === 'pending');
    // Metres and yards are both lengths and share a figure, so more than one unit can be asked
    // for.
    const inUnits = (found: Row[], ...units: string[]) =>
      asLine(found.map(balance).filter(({ unit }) => units.includes(unit)));
    return {
      totalExpectedBatchCount: expected.length,
      totalQuantityLength: inUnits(expected, 'meter', 'yard'),
      totalQuantityWeight: inUnits(expected, 'kg'),
      totalQuantityPiece: inUnits(expected, 'piece'),
      totalRemainBatchCount: remaining.length,
      totalRemainQuantityLength: inUnits(remaining, 'meter', 'yard'),
      totalRemainQuantityWeight: inUnits(remaining, 'kg'),
      totalRemainQuantityPiece: inUnits(remaining, 'piece'),
    };
  },

  'OrderStatus.uncompletedOrderCount': (status, company) =>
    company.records.leadingTo('Order', 'statusId', status.id).filter(({ completedAt }) => !completedAt)
      .length,
  'OrderStatus.orderCountByShowCompleted': (status, company) =>
    company.records
      .leadingTo('Order', 'statusId', status.id)
      .filter(({ completedAt }) => !completedAt || company.read(status, 'orderType.showCompleted')).length,

  'Mutation.createOrder': (input, company) => {
    const order = createOrder(input, company);
    // The order has been made in either case; this message just says that it waits.
    return { order, error: company.read(order, 'creationAuditing.status') === 'pending' ? waits : null };
  },
  'Mutation.batchCreateOrders': (input, company) => {
    // Goods of the same raw cloth and the same variant type go into one order, so a single request
    // can make several.
    const kinds = Map.groupBy(input.items as Row[], ({ productVariantId }) => {
      const variant = company.need('ProductVariant', productVariantId);
      return `${variant.rawClothId} ${company.read(variant, 'variantType')}`;
    });
    const made = [...kinds.values()].map((items, index) => {
      // Two kinds under the number `A` become `A-1` and `A-2`. Without the suffix `createOrder`
      // would refuse the second, as its number would exist already.
      const orderNumber =
        input.orderNumber && kinds.size > 1 ? `${input.orderNumber}-${index + 1}` : input.orderNumber;
      return createOrder({ ...input, items, orderNumber }, company);
    });
    const waiting = made.filter((order) => company.read(order, 'creationAuditing.status') === 'pending');
    // One message for each order that waits; the list is empty when none does.
    return { orders: made, errors: waiting.map(() => waits) };
  },
  'Mutation.updateOrder': ({ completed, ...input }, company) => {
    // True sets the time and false clears it. When nothing is said about completion, the field
    // isn't touched.
    const done = typeof completed === 'boolean' ? { completedAt: completed ? company.now() : null } : {};
    const order = company.need('Order', input.id);
    // The prices stay the same figures but mean something else in another currency, so each line
    // gets an entry in its price history. This comes before the update, while the old currency is
    // still on the order.
    if (input.currencyUnit && input.currencyUnit !== order.currencyUnit) {
      const change = {
        column: '货币单位',
        previousValue: order.currencyUnit,
        currentValue: input.currencyUnit,
        createdAt: company.now(),
      };
      for (const line of lines(order, company)) notePriceChange(company, line, [change]);
    }
    const next = company.update('Order', input.id, { ...input, ...done });
    // Just on completing; reopening an order takes nothing back.
    if (completed) releaseWaiting(next, company);
    // The id is among the input, so more than one key means that something besides the completion
    // was sent. Completing a refused order doesn't ask its approvers again.
    if (Object.keys(input).length > 1) askAgain(next, company);
  },
  'Mutation.deleteOrder': ({ id }, company) => {
    // Has to come before the voiding, so that it can still stop it.
    checkVoid(company, company.need('Order', id), '订单');
    company.void('Order', id);
  },
  'Mutation.passOrderStatus': ({ id, toStatusId, customApproverIds, customNoticerIds }, company) => {
    const order = company.need('Order', id);
    // Looks among the statuses that may follow, so an order can't jump to some other one by its
    // id.
    const status = nextStatuses(order, company).find((next) => next.id === toStatusId);
    if (!status) throw new Refusal('订单不能切换到该状态');
    // The status was entered before its approval was decided, so this is where an open or refused
    // one stops the order.
    const approval = company.read(order, 'creationAuditing.status');
    if (approval === 'pending') throw new Refusal('订单正在等待审核');
    if (approval === 'refused') throw new Refusal('订单审核未通过，请修改订单后重新提交审核');
    const present = company.need('OrderStatus', order.statusId);
    // It is the status being left that asks for a choice, and only where the next one names no
    // approvers of its own.
    if (present.needCustomApprove && !status.approverIds?.length && !customApproverIds?.length) {
      throw new Refusal('请选择审核人');
    }
    enter(order, status, company, { approverIds: customApproverIds, noticerIds: customNoticerIds });
  },
  'Mutation.updateSubStatusHistories': ({ subStatusHistories, trace }, company) => {
    const [now, me] = [company.now(), company.viewer!.id];
    for (const step of subStatusHistories) {
      // Whoever presses after a colleague hasn't done his work.
      const isDone = company.need('SubStatusHistory', step.id).status === 'completed';
      // The time and the person of a completion are written when the step becomes completed, not
      // again when it already was. Any other status clears both, while a change that brings no
      // status leaves them alone.
      company.update('SubStatusHistory', step.id, {
        ...step,
        ...(step.allocEmployeeIds && { allocTime: now }),
        ...(step.status === 'completed' && !isDone && { completeTime: now, completeEmployeeId: me }),
        ...(step.status && step.status !== 'completed' && { completeTime: null, completeEmployeeId: null }),
      });
    }
    // The given trace may name another action, but the operator is set last and is whoever is
    // signed in.
    if (trace) company.create('Trace', { action: 'Order_complete_sub_status', ...trace, operatorId: me });
  },
  'Mutation.followOrder': ({ id }, company) => {
    const order = company.need('Order', id);
    // The viewer is taken out before he is added, so following twice lists him once.
    const followerIds = [...without(order.followerIds, company.viewer!.id), company.viewer!.id];
    company.records.put({ ...order, followerIds });
  },
  'Mutation.unfollowOrder': ({ id }, company) => {
    const order = company.need('Order', id);
    company.records.put({ ...order, followerIds: without(order.followerIds, company.viewer!.id) });
  },
  'Mutation.updateOrderItemPriceAndQuantity': ({ id, reason, ...input }, company) => {
    const before = company.need('OrderItem', id);
    const orderItem = company.update('OrderItem', id, input);
    // Compares the input with the line from before the update, so a field that was sent with its
    // old value is no change.
    const changed = Object.keys(input).filter((name) => before[name] !== orderItem[name]);
    const hasChanged = (name: string) => changed.includes(name);
    const change = (name: string) => ({
      column: columnNames[name],
      previousValue: String(before[name] ?? ''),
      currentValue: String(orderItem[name] ?? ''),
      createdAt: company.now(),
    });
    const order = company.need('Order', before.orderId);
    if (hasChanged('quantity') || hasChanged('quantityUnit')) {
      // Quantity and unit are noted together even when one of them stayed, since an amount says
      // little without its unit. The newest entry comes first.
      const attributes = [change('quantity'), change('quantityUnit')];
      const quantityChanges = [{ dataChangeAttributes: attributes }, ...(before.quantityChanges ?? [])];
      company.update('OrderItem', id, { quantityChanges });
    }
    // A new unit changes what the price is for and enters the price history; a new quantity alone
    // doesn't.
    const columns = ['price', 'quantityUnit'].filter(hasChanged);
    if (columns.length) notePriceChange(company, orderItem, columns.map(change));
    if (changed.length) {
      // A field that has no name for display is told by its own name.
      const what = changed.map((name) => columnNames[name] ?? name).join('、');
      const why = reason ? `：${reason}` : '';
      tell(
        company,
        order.sellerIds ?? [],
        order,
        'order_item.update',
        `订单 ${order.orderNumber} 已修改${what}${why}`,
      );
    }
    const isApproved = settingOf(company, 'order_item_edit_auditing')?.flag;
    // Without the setting, a change goes back for approval just when the order had been refused.
    // `askAgain` opens that approval as it answers, so it must come last in the condition, after
    // it is certain that something changed.
    if (changed.length && !isApproved && askAgain(order, company)) return { error: waitsAgain };
    if (!changed.length || !isApproved) return {};
    // With the setting on, the approvers of the order's present status are asked, whatever became
    // of an earlier approval. The change itself is already stored.
    const approverIds = company.read(order, 'status.approverIds') ?? [];
    const approval = openApproval(company, order, approverIds, reason);
    company.update('Order', order.id, { creationAuditingId: approval.id });
    return { error: waitsAgain };
  },
  'Mutation.updateOrderStatusTransition': ({ fromStatusId, toStatusIds }, company) => {
    // These ids are what `nextStatuses` reads; an empty list leaves the status without a
    // successor.
    company.records.put({ ...company.need('OrderStatus', fromStatusId), nextStatusIds: toStatusIds });
  },
  'Mutation.createDepositRecipe': setRecipe,
  'Mutation.updateDepositRecipe': setRecipe,
};

/**
 * Serves creation and change alike, since a recipe is a field of the order type and is replaced as
 * a whole. It counts as enabled unless the input says otherwise.
 */
function setRecipe({ orderTypeId, ...depositRecipe }: Record<string, any>, company: Company) {
  company.update('OrderType', orderTypeId, { depositRecipe: { enabled: true, ...depositRecipe } });
}
