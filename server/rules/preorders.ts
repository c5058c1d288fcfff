import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { change, hold, partOf, withCode } from './batchClothChanges.ts';
import { isStored, rollFigures } from './batchCloths.ts';
import { documentGroup } from './documents.ts';
import { asLine, asTexts, balance, daysSince, inUnit, moneyLine, sum } from './quantities.ts';

/** Held rolls name the line, or the order line that it serves. */
export const heldFor = (line: Row, company: Company) =>
  company.records
    .leadingTo('BatchCloth', 'productVariantId', line.productVariantId)
    .filter(({ hold }) => hold && (hold.holdId === line.id || hold.holdId === line.orderItemId));

const lines = (preorder: Row, company: Company): Row[] => company.list(preorder, 'items');
const held = (preorder: Row, company: Company) =>
  lines(preorder, company).flatMap((line) => heldFor(line, company));

/** A line for an order costs what the order's does. */
const priceOf = (line: Row, company: Company) =>
  line.price ?? company.find('OrderItem', line.orderItemId)?.price ?? null;

/** Whoever releases rolls of an order names its line. */
function holdFor(line: Row, roll: Row, company: Company) {
  if (!isStored(roll)) throw new Refusal(`布匹 ${roll.code} 不在仓库`);
  if (roll.productVariantId !== line.productVariantId) throw new Refusal(`布匹 ${roll.code} 的规格不符`);
  const served = company.find('OrderItem', line.orderItemId) ?? line;
  return hold(company, roll, served, company.need('Preorder', line.preorderId));
}

export const preorders: Rules = {
  'parts Preorder': ['items'],
  'voided PreorderItem': (line, company) => {
    for (const roll of heldFor(line, company)) {
      change(company, roll, { hold: null, allocStatus: 'pickable' }, '取消预占');
    }
  },
  'BatchCloth?preorderItemId': ({ hold: held }, id, company) =>
    !!held && (held.holdId === id || held.holdId === company.find('PreorderItem', id)?.orderItemId),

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
    const wanted = { value: Number(divide), unit: quantityUnit ?? inUnit(line).unit };
    holdFor(line, partOf(company, company.need('BatchCloth', id), wanted), company);
  },

  'new PreorderItem': ({ orderItemId }, company) => {
    const served = company.find('OrderItem', orderItemId);
    return served
      ? {
          productVariantId: served.productVariantId,
          quantity: served.quantity,
          quantityUnit: served.quantityUnit,
          batchCount: served.batchCount ?? 0,
        }
      : {};
  },
  'PreorderItem.price': priceOf,
  'PreorderItem.remainderDays': ({ holdInterval, createdAt }, company) =>
    Math.max(0, (holdInterval ?? 0) - daysSince(company, createdAt)),

  /** What is held, or what is to be as long as nothing was picked. */
  'Preorder.totalQuantities': (preorder, company) => {
    const rolls = held(preorder, company);
    return asTexts(rolls.length ? rolls.map(balance) : lines(preorder, company).map(inUnit));
  },
  'Preorder.totalBatchCount': (preorder, company) => held(preorder, company).length,
  'Preorder.totalBalanceQuantity': (preorder, company) => asLine(held(preorder, company).map(balance)),
  'Preorder.totalShippedPrice': (preorder, company) =>
    sum(
      lines(preorder, company).map(
        (line) =>
          (priceOf(line, company) ?? 0) * rollFigures(inUnit(line).unit, heldFor(line, company)).balance,
      ),
    ),
  'Preorder.receivables': (preorder, company) => {
    const order = company.find('Order', preorder.orderId);
    return order ? company.list(order, 'manualReceivables') : [];
  },
  'Preorder.totalReceivablesAmountWithoutIntern': (preorder, company) =>
    moneyLine(
      company
        .list(preorder, 'receivables')
        .map(({ amount, currencyUnit }) => ({ value: amount, currencyUnit: currencyUnit ?? 'rmb' })),
    ),
  'Preorder.groupedBatchCloths': (preorder, company) =>
    lines(preorder, company).map((line) =>
      documentGroup({ ...line, price: priceOf(line, company) }, heldFor(line, company), company, {
        currencyUnit: preorder.currencyUnit ?? 'rmb',
      }),
    ),
};
