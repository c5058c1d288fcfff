/*
 * Moves goods from one factory to another under a transfer record. Creating one settles what
 * leaves the source stock; nothing is booked in at the destination until the transfer is signed
 * for, either at once, when it is created as arrived, or later through its own mutation. Both ways
 * end in the same signing step, which books in what was received and then bills it. Voiding is
 * refused once a transfer is no longer on its way.
 */
import { isOnItsWay } from '../../App/Utilities/factorySteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { tell } from './approvals.ts';
import { bill } from './bills.ts';
import { bring, openStock, stockAt, takeFromPlan, takeRolls, undo } from './factoryStocks.ts';
import { agreedPrice, processingOf } from './grades.ts';
import { inUnit, rounded, sum } from './quantities.ts';

type Input = Record<string, any>;

/** Goods go to another factory, out of a stock or straight from the plan that made them. */
function transfer(company: Company, input: Input) {
  const { toFactoryId, fromStockId, productionId, notifierIds, rawNum, ...values } = input;
  const { quantity = 0, batchCount = 0, status = 'shipped' } = values;
  company.need('Factory', toFactoryId);
  // A negative figure would turn the booking round: take negates what it is given, so the source
  // stock would grow.
  if (quantity < 0 || batchCount < 0) throw new Refusal('数量和匹数不能为负数');
  // Either figure is enough by itself. The comparison also refuses null, which the defaults above
  // don't replace.
  if (!(quantity > 0 || batchCount > 0)) throw new Refusal('数量和匹数请至少填写一个');
  const plan = productionId && company.need('Production', productionId);
  if (plan && !plan.factoryId) throw new Refusal(`生产计划 ${plan.sn} 没有工厂`);
  // For a plan the stock may be a new, empty one; the record needs a source stock even if the
  // goods never lay there.
  const from = plan
    ? stockAt(company, {
        ...plan,
        rawNum: rawNum ?? plan.rawNum,
        quantityUnit: values.quantityUnit ?? plan.quantityUnit,
      })
    : openStock(company, fromStockId);
  // The record comes before the bookings, as each of them names it as their document.
  let made = company.create('RawClothsTransfer', {
    ...values,
    quantity,
    batchCount,
    status,
    productionId,
    quantityUnit: from.quantityUnit,
    fromStockId: from.id,
    toStockId: stockAt(company, { ...from, factoryId: toFactoryId }).id,
  });
  // The plan's sent goods already include this transfer. With 100 planned, none recorded as made,
  // 20 sent before, 40 kept and 50 wanted now, 70 + 40 - 100 = 10 come out of the stock.
  if (plan) takeFromPlan(company, plan, made, { quantity, batchCount });
  else {
    // Taking 100 m out of 100 m with no rolls given takes all 5 rolls that lie there. The record
    // must learn of these 5 before it is signed below.
    const rolls = takeRolls(company, from, made, { quantity, batchCount });
    made = company.update('RawClothsTransfer', made.id, { batchCount: rolls });
  }
  if (status === 'arrived')
    sign(company, made, { receivedQuantity: quantity, receivedBatchCount: made.batchCount });
  tell(company, notifierIds ?? [], made, 'rawClothsTransfer.create', '创建了转厂单');
}

/** The goods lie at the other factory from now on: what was signed for, under the number that it gave them. */
function sign(company: Company, { id, toStockId }: Row, { rawNum, ...received }: Input) {
  // A new number leads to another stock at the same factory, and toStockId follows it. As stockAt
  // passes over closed stocks, goods never arrive in one that was completed meanwhile.
  const there = company.need('RawClothsStock', toStockId);
  const stock = stockAt(company, { ...there, rawNum: rawNum || there.rawNum });
  const signed = company.update('RawClothsTransfer', id, {
    ...received,
    status: 'arrived',
    toStockId: stock.id,
  });
  bring(company, stock, signed, {
    quantity: received.receivedQuantity,
    batchCount: received.receivedBatchCount,
  });
  bill(company, signed);
}

/**
 * An item's own fields win over the shared ones. Items are handled in order: of two that want 60 m
 * each from a stock of 100, the second is refused.
 */
function transferEach({ items, ...shared }: Input, company: Company) {
  if (!items.length) throw new Refusal('请至少添加一款产品');
  for (const item of items) transfer(company, { ...shared, ...item });
}

export const factoryTransfers: Rules = {
  'new RawClothsTransfer': (made, company) => ({ detailPrice: agreedPrice(company, made) }),
  'Mutation.createRawClothsTransfer': (input, company) => transfer(company, input),
  'Mutation.createRawClothsTransferFromProduction': (input, company) => transfer(company, input),
  'Mutation.batchCreateRawClothsTransfers': transferEach,
  'Mutation.batchCreateRawClothsTransferFromProduction': transferEach,
  'Mutation.markRawClothsTransferAsArrived': ({ id, ...received }, company) => {
    // Signing twice would book the same goods in twice.
    const shipped = company.need('RawClothsTransfer', id);
    if (!isOnItsWay(shipped)) throw new Refusal('该转厂单已签收');
    sign(company, shipped, received);
  },
  /** The goods are back where they came from. */
  'voided RawClothsTransfer': (voided, company) => {
    if (!isOnItsWay(voided)) throw new Refusal('该转厂单已签收，不能作废');
    undo(company, voided);
    bill(company, voided);
  },

  'RawClothsTransfer?factoryId': (row, factoryId, company) =>
    ['fromStock', 'toStock'].some((side) => company.read(row, `${side}.factory.id`) === factoryId),
  /** Goods without a title are known by their name. */
  'RawClothsTransfer?productTitle': (row, text, company) =>
    ['title', 'name'].some((name) => company.read(row, `fromStock.productVariant.product.${name}`) === text),
  'RawClothsTransfer.financialMode': (row, company) => company.read(row, 'financialQuantities.mode') ?? null,
  'RawClothsTransfer.financialAmount': processingOf,
  'RawClothsTransfer.financialLabelDiff': (row, company) => {
    // With grades that add up to 95 and 100 received, the difference is -5. Without grades it is
    // 0, not -100.
    const payable = sum(company.list(row, 'financialQuantities.quantity'));
    return payable ? rounded(payable - (row.receivedQuantity ?? inUnit(row).value)) : 0;
  },
  'RawClothsTransfer.unifiedFinancialQuantityUnit': (row, company) =>
    company.read(row, 'financialQuantities.quantityUnit') ?? inUnit(row).unit,
};
