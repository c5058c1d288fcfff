import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { withCode } from './batchClothChanges.ts';
import { label } from './batchCloths.ts';
import { gone } from './factoryStocks.ts';
import { asLine, inUnit, rounded, sum, totalIn } from './quantities.ts';
import { callOff, giveBack, sentAway } from './returns.ts';
import { byRecord } from './shared.ts';

function planFigures(plans: readonly Row[]) {
  const having = (status: string) => asLine(plans.filter((plan) => plan.status === status).map(inUnit));
  return {
    productionsCount: plans.length,
    productionQuantities: asLine(plans.map(inUnit)),
    productionPendingQuantities: having('pending'),
    productionWorkingQuantities: having('working'),
    productionToShipQuantities: having('to_ship'),
    productionShippedQuantities: having('shipped'),
  };
}

type Count = { quantity: number; batchCount: number };
const sumOf = (rows: readonly Row[], quantity = 'quantity', batchCount = 'batchCount'): Count => ({
  quantity: sum(rows.map((row) => row[quantity])),
  batchCount: sum(rows.map((row) => row[batchCount])),
});

/** The rolls that came out of a plan. */
const made = (plan: Row, company: Company): Row[] =>
  company.list(plan, 'ReceptionItem.production.BatchCloth.receptionItem');

const finished = new Set(['shipped', 'completed', 'dispatched']);
export const isFinished = (plan: Row | undefined) => finished.has(plan?.status);

/** How the quantity of a plan spreads over its way through the factory. */
function flow(plan: Row, company: Company) {
  const planned = sumOf([plan]);
  const used = sumOf(company.records.leadingTo('RawClothsUsage', 'productionId', plan.id));
  const output = company.list(plan, 'procedures').at(-1);
  const produced = sumOf(output ? [output] : [], 'producedQuantity', 'producedBatchCount');
  const left = gone(company, plan);
  return (name: keyof Count) => {
    const shipped = left[name];
    const isScheduled = plan.status !== 'picking' && plan.status !== 'pending';
    const isDone = isFinished(plan);
    const made = Math.max(produced[name], shipped);
    const put = used[name] || planned[name];
    return {
      remainder: isScheduled ? 0 : planned[name],
      producing: isScheduled && !isDone ? Math.max(0, rounded(planned[name] - made)) : 0,
      used: used[name],
      shipped,
      inStock: rounded(made - shipped),
      loss: isDone && made ? rounded(put - made) : 0,
      yield: made && used[name] ? rounded(made / used[name]) : 0,
    };
  };
}

const figures: Record<keyof ReturnType<ReturnType<typeof flow>>, [quantity: string, batchCount?: string]> = {
  remainder: ['remainderQuantity', 'remainderBatchCount'],
  producing: ['producingQuantity', 'producingBatchCount'],
  used: ['usagesAmount', 'usagesBatchCount'],
  shipped: ['shippedQuantity', 'shippedBatchCount'],
  inStock: ['inStockQuantity', 'inStockBatchCount'],
  loss: ['lossQuantity', 'lossBatchCount'],
  yield: ['yieldRate'],
};

function spread() {
  const rules: Rules = {};
  for (const [name, fields] of Object.entries(figures)) {
    for (const [index, field] of fields.entries()) {
      rules[`Production.${field}`] = (plan, company) =>
        flow(plan, company)(index ? 'batchCount' : 'quantity')[name as keyof typeof figures];
    }
  }
  return rules;
}

/** What was put in stays in once work has begun. */
function waiting(plan: Row) {
  if (plan.status !== 'picking' && plan.status !== 'pending') throw new Refusal('该计划已投产，不能更改布匹');
  return plan;
}

export const productions: Rules = {
  'Mutation.returnBatchClothToFactory': ({ productionId, items }, company) => {
    const plan = waiting(company.need('Production', productionId));
    for (const { batchClothCode } of items) {
      giveBack(company, plan, withCode(company, batchClothCode), sentAway(company), plan);
    }
  },
  'Mutation.batchCancelReturnFromProduction': ({ batchCloths }, company) => {
    for (const { productionId, batchClothCodes } of batchCloths) {
      const plan = waiting(company.need('Production', productionId));
      callOff(company, plan, batchClothCodes, plan);
    }
  },
  'keeps Production': ['receptions', 'rawClothsUsages', 'subordinates'],
  'parts Production': ['procedures'],

  ...spread(),
  'Production.lossRate': (plan, company) => {
    const { yield: share } = flow(plan, company)('quantity');
    return share ? rounded(1 - share) : 0;
  },
  'Production.productionCategory': (plan, company) =>
    company.find('ProductionCategory', plan.productionCategoryId) ??
    company.read(plan, 'productionType.category') ??
    null,
  'Production.completedProcedures': (plan, company) =>
    company.list(plan, 'procedures').filter(({ completedAt }) => completedAt),
  'Production.labelLengthQuantity': (plan, company) => totalIn('meter', made(plan, company).map(label)),
  'Production.labelWeightQuantity': (plan, company) => totalIn('kg', made(plan, company).map(label)),
  'Production.totalDetailQuantity': (plan, company) =>
    sum(company.list(plan, 'ReceptionItem.production.totalFinancialQuantity')),
  'Production.detailBatchCount': (plan, company) =>
    sum(company.list(plan, 'ReceptionItem.production.detailBatchCount')),
  'Production.urgent': (plan, company) => !!(company.find('Order', plan.orderId) ?? plan).urgent,
  'Production.overdue': (plan, company) =>
    !isFinished(plan) && !!plan.dueAt && plan.dueAt.slice(0, 10) < company.today(),
  'Production.followed': ({ followerIds }, { viewer }) => !!viewer && !!followerIds?.includes(viewer.id),
  'Production.currentProcedure': (plan, company) =>
    company.list(plan, 'procedures').find(({ completedAt }) => !completedAt) ?? null,
  'Production.factoryPatternColor': (plan, company) =>
    company
      .list(plan, 'productVariant.factoryPattern.factoryPatternColors')
      .find(({ factoryId }) => factoryId === plan.factoryId) ?? null,
  'Production.meterWeightUnit': () => 'g_m',
  'Production.prevQuantity': (plan, company) => {
    const parent = company.find('Production', plan.parentId);
    return parent ? flow(parent, company)('quantity').shipped : 0;
  },
  'Procedure.status': ({ status, completedAt }) => status ?? (completedAt ? 'completed' : 'pending'),
  'Query.productionProducts': (args, company) => {
    const plans = company.search('Production', 'productionProducts', args);
    const products = byRecord(plans, (plan) => company.read(plan, 'productVariant.product'));
    return {
      ...page(
        products.map(([product, own]) => ({ product, ...planFigures(own) })),
        args,
      ),
      totalCount: products.length,
      totalProductVariantsCount: new Set(plans.map(({ productVariantId }) => productVariantId)).size,
    };
  },
  'Query.productionProductVariants': (args, company) =>
    page(
      byRecord(company.search('Production', 'productionProductVariants', args), ({ productVariantId }) =>
        company.find('ProductVariant', productVariantId),
      ).map(([productVariant, own]) => ({ productVariant, ...planFigures(own) })),
      args,
    ),
};
