/*
 * Binds rolls of cloth to the lines of a preorder, tells its figures, and ends it by finishing or
 * cancelling. The bond is kept on the roll, as `preorderItemId` while it is held and under
 * `heldBefore` once a shipment took it, so totals are worked out anew from both sets. `holdFor`
 * makes the bond and `letGo` undoes it, when a preorder is cancelled, a line is voided, or a
 * finished preorder outlives the days of a line. Where a line serves an order item, its variant,
 * amounts and price are taken from there.
 */
import { type PreorderStep, preorderSteps } from '../../App/Utilities/preorderSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { tell } from './approvals.ts';
import { partOf } from './batchClothChanges.ts';
import { rollFigures } from './batchCloths.ts';
import { documentGroup } from './documents.ts';
import { asLine, asTexts, balance, daysSince, inUnit, moneyLine, sum } from './quantities.ts';
import { hold, inStock, release, withCode } from './rollMoves.ts';
import { settingOf, standing } from './shared.ts';
import { chargesFor } from './shares.ts';

type Input = Record<string, any>;

/** What a line holds. */
export const heldFor = ({ id }: Row, company: Company) =>
  company.records.leadingTo('BatchCloth', 'preorderItemId', id);

/** What it held, until a shipment took it. */
export const takenFrom = ({ id, productVariantId }: Row, company: Company) =>
  company.records
    .leadingTo('BatchCloth', 'productVariantId', productVariantId)
    .filter(({ heldBefore }) => heldBefore?.preorderItemId === id);

const lines = (preorder: Row, company: Company): Row[] => company.list(preorder, 'items');
/** The papers go on telling of what was sent since. */
const reserved = (line: Row, company: Company) => [...heldFor(line, company), ...takenFrom(line, company)];
const allReserved = (preorder: Row, company: Company) =>
  lines(preorder, company).flatMap((line) => reserved(line, company));

/** A line for an order costs what the order's does. */
const priceOf = (line: Row, company: Company) =>
  line.price ?? company.find('OrderItem', line.orderItemId)?.price ?? null;

/** Whoever releases rolls of an order names its line. */
function holdFor(line: Row, roll: Row, company: Company) {
  // Compared before `hold` runs, so a roll of another variant is refused with nothing held by this
  // call.
  if (inStock(company, roll).productVariantId !== line.productVariantId) {
    throw new Refusal(`布匹 ${roll.code} 的规格不符`);
  }
  // A line for an order holds the roll in the name of the order item, a line without one in its
  // own name. The line's id goes along in both cases.
  const served = company.find('OrderItem', line.orderItemId) ?? line;
  return hold(company, roll, served, company.need('Preorder', line.preorderId), line.id);
}

/** Lets go of what a line holds, and of nothing else. */
function letGo(line: Row, company: Company) {
  // `reserved` also brings rolls that this line held only in the past and that another line may
  // hold by now. The test looks at the line's id, so that `release` can tell the two apart.
  const isOurs = ({ preorderItemId }: { preorderItemId: string | null }) => preorderItemId === line.id;
  for (const roll of reserved(line, company)) {
    release(company, roll, isOurs, company.find('Preorder', line.preorderId));
  }
}

function makePreorder(company: Company, { items, ...input }: Input) {
  // Asked before anything is created, so an empty choice uses up no number.
  if (!items.length) throw new Refusal('请至少选择一个产品');
  const order = input.orderId && company.need('Order', input.orderId);
  const main = settingOf(company, 'main_currency_unit')?.val ?? 'rmb';
  // Nulls are dropped because `given` is spread last and would wipe the defaults. With an order in
  // `usd`, an input of `currencyUnit: null` still gives `usd`, while `rmb` in the input wins.
  const given = Object.fromEntries(Object.entries(input).filter(([, value]) => value != null));
  const preorder = company.create('Preorder', {
    number: company.nextNumber('Preorder', 'number', 'YZ'),
    status: 'picking',
    variantCategory: order?.variantCategory ?? 'finished',
    currencyUnit: order?.currencyUnit ?? main,
    addressId: order?.addressId,
    ...given,
  });
  for (const item of items as Input[]) {
    const line = company.find('OrderItem', item.orderItemId);
    // An order item must belong to the preorder's own order: one of order A is refused in a
    // preorder for B, and also in one without an order. Where no order item is found, the item has
    // to name a variant itself.
    if (line ? line.orderId !== input.orderId : !item.productVariantId) {
      throw new Refusal('找不到该产品，可能已被删除');
    }
    company.create('PreorderItem', { ...item, preorderId: preorder.id });
  }
  tell(company, order?.sellerIds ?? [], preorder, 'preorder.create', `预占单 ${preorder.number} 已创建`);
  return preorder;
}

const texts: Record<PreorderStep, string> = { finish: '完成预占', cancel: '取消预占' };

/**
 * Ends a preorder by a step whose entry in `preorderSteps` says from which statuses it may start
 * and which one it leads to.
 */
export function move(company: Company, id: string, step: PreorderStep) {
  const { from, to } = preorderSteps[step];
  const preorder = standing(company, 'Preorder', id, ...from);
  const isDone = step === 'finish';
  // Only cancelling lets the rolls go at once. Finishing keeps them held, and the ageing rule
  // below frees them later.
  if (!isDone) for (const line of lines(preorder, company)) letGo(line, company);
  tell(company, [], preorder, `preorder.${step}`, texts[step]);
  // `completedAt` starts the clock for the remaining days. A cancelled preorder gets null, which
  // also makes the ageing rule pass it over.
  return company.records.put({
    ...preorder,
    status: to,
    completedAt: isDone ? company.now() : null,
    allocateFinishedById: isDone ? company.viewer?.id : null,
  });
}

/**
 * Makes a rule that adds one field up over the lines. It goes through `company.read`, so
 * worked-out fields such as `remainderDays` can be added too: lines with 3 and 5 days left give 8.
 */
const total = (name: string) => (preorder: Row, company: Company) =>
  sum(lines(preorder, company).map((line) => company.read(line, name)));

export const preorders: Rules = {
  'parts Preorder': ['items'],
  'voided PreorderItem': letGo,
  /** Once its days are over, what a line holds lies free for anybody. */
  'ages Preorder': (preorder, company) => {
    // A line without `holdInterval` has 0 days left from the start, so without this check its
    // rolls would come free as soon as the preorder is finished. This way they stay for at least a
    // day.
    if (!preorder.completedAt || daysSince(company, preorder.completedAt) < 1) return;
    for (const line of lines(preorder, company)) {
      // Lines run out one by one: with intervals of 3 and 5 days, after 3 days the first lets go
      // and the second still has 2.
      if (company.read(line, 'remainderDays') === 0) letGo(line, company);
    }
  },
  'Preorder.sellers': (preorder, company) =>
    preorder.orderId ? company.list(preorder, 'order.sellers') : company.list(preorder, 'creator'),
  'Preorder^TotalHoldInterval': total('holdInterval'),
  'Preorder^TotalRemainderDays': total('remainderDays'),
  'Query.preordersMeta': (args, company) => {
    // Both counts come out of one search under the same filters. Preorders in any other status
    // enter neither.
    const found = company.search('Preorder', 'preordersMeta', args);
    const having = (status: string) => found.filter((preorder) => preorder.status === status).length;
    return { pickingCount: having('picking'), completedCount: having('completed') };
  },

  'Mutation.createPreorder': (input, company) => ({ preorder: makePreorder(company, input) }),
  'Mutation.finishPreorder': ({ id }, company) => ({ preorder: move(company, id, 'finish') }),
  'Mutation.cancelPreorder': ({ id }, company) => ({ preorder: move(company, id, 'cancel') }),
  'Mutation.allocBatchClothToPreorder': ({ preorderItemId, batchClothsInfo }, company) => {
    const line = company.need('PreorderItem', preorderItemId);
    return {
      batchCloths: batchClothsInfo.map(({ batchClothCode }: Row) =>
        holdFor(line, withCode(company, batchClothCode), company),
      ),
    };
  },
  'Mutation.divideAndHoldingBatchCloth': ({ preorderItemId, id, divide, quantityUnit }, company) => {
    const line = company.need('PreorderItem', preorderItemId);
    // Without a unit in the input the amount is read in the unit of the line. What gets held is
    // the roll that `partOf` returns for that amount.
    const wanted = { value: Number(divide), unit: quantityUnit ?? inUnit(line).unit };
    holdFor(line, partOf(company, company.need('BatchCloth', id), wanted), company);
  },

  'new PreorderItem': ({ orderItemId, productVariantId }, company) => {
    // A line for an order item starts with its variant and amounts, and a missing batch count
    // becomes 0. Without one, only the unit can be filled in, from the variant.
    const served = company.find('OrderItem', orderItemId);
    if (!served) return { quantityUnit: company.find('ProductVariant', productVariantId)?.quantityUnit };
    const { quantity, quantityUnit, batchCount } = served;
    return { productVariantId: served.productVariantId, quantity, quantityUnit, batchCount: batchCount ?? 0 };
  },
  'PreorderItem.price': priceOf,
  'PreorderItem.pickedBatchCount': (line, company) => takenFrom(line, company).length,
  'PreorderItem.remainderDays': ({ holdInterval, preorderId }, company) => {
    // The days run only from completion: an interval of 7 stays 7 while picking, is 4 three days
    // after finishing, and stops at 0 instead of going negative.
    const completedAt = company.records.get('Preorder', preorderId)?.completedAt;
    return Math.max(0, (holdInterval ?? 0) - (completedAt ? daysSince(company, completedAt) : 0));
  },

  /** What is held, or what is to be as long as nothing was picked. */
  'Preorder.totalQuantities': (preorder, company) => {
    // It is one or the other for the whole preorder: as soon as a single roll is held, the planned
    // quantities of lines that are still without rolls no longer count.
    const rolls = allReserved(preorder, company);
    return asTexts(rolls.length ? rolls.map(balance) : lines(preorder, company).map(inUnit));
  },
  'Preorder.totalBatchCount': (preorder, company) => allReserved(preorder, company).length,
  'Preorder.totalBalanceQuantity': (preorder, company) => asLine(allReserved(preorder, company).map(balance)),
  'Preorder.totalShippedPrice': (preorder, company) =>
    sum(
      lines(preorder, company).map(
        (line) =>
          (priceOf(line, company) ?? 0) *
          rollFigures(inUnit(line).unit, reserved(line, company), company).balance,
      ),
    ),
  'Preorder.receivables': (preorder, company) => {
    const order = company.find('Order', preorder.orderId);
    // What was charged for goods that have left is on the papers of their shipment.
    return order ? chargesFor(company, order.id).filter(({ shipmentId }) => !shipmentId) : [];
  },
  'Preorder.totalReceivablesAmountWithoutIntern': (preorder, company) =>
    moneyLine(
      company
        .list(preorder, 'receivables')
        .map(({ amount, currencyUnit }) => ({ value: amount, currencyUnit: currencyUnit ?? 'rmb' })),
    ),
  'Preorder.groupedBatchCloths': (preorder, company) =>
    lines(preorder, company).map((line) =>
      documentGroup({ ...line, price: priceOf(line, company) }, reserved(line, company), company, {
        currencyUnit: preorder.currencyUnit ?? 'rmb',
      }),
    ),
};
