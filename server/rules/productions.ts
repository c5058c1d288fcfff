/*
 * Works out the figures of a production plan and answers the queries over plans. At its heart is
 * spread, which divides a planned amount into six parts. Part of a plan may have a card, a further
 * Production row tied to it by scheduledFromId, so ownSpread measures the plan without its cards
 * and spread joins theirs to it. Remaining amounts, yield and loss rate rest on the same helpers.
 * The rules also move rolls of repair plans, set a dispatched plan back when its successor is
 * voided, and keep cards out of the lists of plans.
 */
import { isFinished, isOwnMake, isRepair } from '../../App/Utilities/productionSteps.ts';
import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { label } from './batchCloths.ts';
import { type Count, leftOf, takenFromCards, wayOf, withoutCards } from './factoryStocks.ts';
import { rollsOn } from './incomingStorage.ts';
import { usedUnit } from './productionGoods.ts';
import { asLine, inUnit, rounded, sum, totalIn } from './quantities.ts';
import { callOff, callOffAll, sendAway, withCode } from './rollMoves.ts';
import { byRecord, urgentFirst } from './shared.ts';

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

/** A part with a card of its own belongs to whatever its plan belongs to. */
export function wholeOf(company: Company, plan: Row): Row {
  // Climbs until a plan was cut from no other, and gives a plan without such a tie back as it is.
  // scheduledFromId must never form a circle, or this wouldn't end.
  const whole = company.find('Production', plan.scheduledFromId);
  return whole ? wholeOf(company, whole) : plan;
}

const ofWhole = (field: string) => (plan: Row, company: Company) => {
  // The schema tells which column holds the ids, one or a list, and whether the field is a list. A
  // missing id ends in null or an empty list. Voided rows are left out of a list, while a single
  // one is still given, so a plan keeps showing an order line that was voided.
  const { key, many, target } = company.shape.relation('Production', field)!;
  const ids = [wholeOf(company, plan)[key!] ?? []].flat();
  const rows = ids.flatMap((id: string) => company.records.get(target.name, id) ?? []);
  return many ? rows.filter(({ deletedAt }) => !deletedAt) : (rows[0] ?? null);
};

/** The rolls that came out of a plan. */
const rollsOf = (plan: Row, company: Company): Row[] =>
  company.list(plan, 'ReceptionItem.production').flatMap((line) => rollsOn(line, company));

/** Raw cloth that was put in: what was weighed says nothing of a plan in metres, and dye is no cloth. */
function usedFor(plan: Row, company: Company): Count {
  const cloth = company.records
    .leadingTo('RawClothsUsage', 'productionId', plan.id)
    .filter((usage) => company.read(usage, 'productVariant.variantCategory') !== 'material');
  // Amounts in another unit than the plan's don't count: 60 kg beside 330 m give 330 for a plan in
  // metres. The rolls are added up whatever the unit.
  const amounts = cloth.map((usage) => ({ value: usage.quantity ?? 0, unit: usedUnit(usage, company) }));
  return {
    quantity: totalIn(inUnit(plan).unit, amounts),
    batchCount: sum(cloth.map(({ batchCount }) => batchCount)),
  };
}

/** What has left a plan, and all that it has made: what lies in its factory's stock, too. */
function goodsOf(plan: Row, company: Company, name: keyof Count) {
  // made is the greater of what was counted and what was sent or stored: with 0 counted and 99
  // sent it is 99, with 297 counted and none sent 297.
  const { made, sent, kept } = wayOf(company, plan);
  return { shipped: sent[name], made: rounded(Math.max(made[name], sent[name] + kept[name])) };
}

type Spread = Record<'remainder' | 'producing' | 'used' | 'shipped' | 'inStock' | 'loss', number>;
/**
 * The order matters: spread takes goods that left with the plan off its cards in this order, from
 * what is open to what is in stock.
 */
const parts = ['remainder', 'producing', 'used', 'shipped', 'inStock', 'loss'] as const;

const cardsOf = (plan: Row, company: Company) =>
  company.records.leadingTo('Production', 'scheduledFromId', plan.id);

/** How far that of a plan is which has no card of its own. */
function ownSpread(plan: Row, company: Company, name: keyof Count): Spread {
  const cards = cardsOf(plan, company);
  const planned = withoutCards(company, plan, name);
  const { shipped, made } = goodsOf(plan, company, name);
  const open = Math.max(0, rounded(planned - made));
  // With cards the work is on them, so what is left of the plan itself counts as open until the
  // plan is finished.
  const isScheduled = !cards.length && plan.status !== 'picking' && plan.status !== 'pending';
  const isDone = isFinished(plan);
  // Raw cloth is taken to have become the goods first, so just what exceeds made counts as used,
  // up to what is open. A card of 50 with 45 put in and nothing made has 45 used and 5 producing;
  // with 10 made it has 35 and 5.
  const used = isScheduled && !isDone ? Math.min(open, Math.max(0, usedFor(plan, company)[name] - made)) : 0;
  // In a finished plan nothing is open or producing, and the difference is loss: 300 planned and
  // 297 made lose 3, while 310 made give -10.
  return {
    remainder: isScheduled || isDone ? 0 : open,
    producing: isScheduled && !isDone ? rounded(open - used) : 0,
    used: rounded(used),
    shipped,
    inStock: rounded(made - shipped),
    // Where nobody has planned how many rolls it would be, none are lost or won.
    loss: isDone && made && wholeOf(company, plan)[name] ? rounded(planned - made) : 0,
  };
}

/** How a plan spreads over its way through the factory: the six parts add up to it. */
function spread(plan: Row, company: Company, name: keyof Count): Spread {
  const own = ownSpread(plan, company, name);
  const cards = cardsOf(plan, company).map((card) => spread(card, company, name));
  // Goods sent with the plan beyond its own amount come off its cards. With one card of 300 in
  // work and 200 sent with the plan, producing falls to 300 - 200 = 100 and shipped is 200, so the
  // sum stays 300.
  let taken = takenFromCards(company, plan, name);
  const told = parts.map((part) => {
    const onCards = sum(cards.map((card) => card[part]));
    // taken shrinks from part to part, so the parts must be walked in their order. Shipped and
    // lost goods are no longer on the card and are left alone.
    const gone = part === 'shipped' || part === 'loss' ? 0 : Math.min(onCards, taken);
    taken -= gone;
    return [part, rounded(own[part] + onCards - gone)];
  });
  return Object.fromEntries(told) as Spread;
}

const figures: Record<keyof Spread, [quantity: string, batchCount: string]> = {
  remainder: ['remainderQuantity', 'remainderBatchCount'],
  producing: ['producingQuantity', 'producingBatchCount'],
  used: ['usagesAmount', 'usagesBatchCount'],
  shipped: ['shippedQuantity', 'shippedBatchCount'],
  inStock: ['inStockQuantity', 'inStockBatchCount'],
  loss: ['lossQuantity', 'lossBatchCount'],
};

/**
 * What of a plan lies in no stock yet, but for what is on cards. First what is finished, then what isn't, since nobody knows
 * that where the steps end without amounts.
 */
function unbooked(plan: Row, company: Company, name: keyof Count) {
  const { inStock, producing, used, remainder } = ownSpread(plan, company, name);
  // Goods already in the factory's stock are taken off: with 30 kept of the plan's own 100,
  // nothing finished is left here, and the 70 still open are given instead. Where some are
  // finished, the two aren't added up.
  const finished = Math.max(0, rounded(inStock - wayOf(company, plan).kept[name]));
  return finished || (isFinished(plan) ? 0 : rounded(producing + used + remainder));
}

/** What may still leave a plan: last what lies in the factory's stock already, which mustn't come there twice. */
const remaining = (name: keyof Count) => (plan: Row, company: Company) =>
  leftOf(
    company,
    plan,
    name,
    (each) =>
      unbooked(each, company, name) ||
      (unbooked(each, company, 'quantity') ? 0 : ownSpread(each, company, name).inStock),
  );

/** A plan and its parts that have cards of their own. */
const withCards = (plan: Row, company: Company) => [
  plan,
  ...company.records.leadingTo('Production', 'scheduledFromId', plan.id),
];

const usedInAll = (name: keyof Count) => (plan: Row, company: Company) =>
  rounded(sum(withCards(plan, company).map((each) => usedFor(each, company)[name])));

/** Whether all that a plan has made is known: what waits in the factory, and was counted by nobody, isn't lost. */
function isCounted(plan: Row, company: Company) {
  if (isFinished(plan)) return true;
  // A made quantity of 0 is read as not counted, so the yield stays unknown until the plan is
  // finished.
  return plan.status === 'to_ship' && wayOf(company, plan).made.quantity > 0;
}

/** What came of the raw cloth, as a fraction of 1: nobody knows as long as some of it is still being made. */
function yieldOf(plan: Row, company: Company) {
  if (!withCards(plan, company).every((each) => isCounted(each, company))) return null;
  const made = sum(withCards(plan, company).map((each) => goodsOf(each, company, 'quantity').made));
  const used = usedInAll('quantity')(plan, company);
  // 297 made of 330 put in give 0.9. Zero on either side gives null, which also keeps the division
  // from having 0 below.
  return made && used ? rounded(made / used) : null;
}

function spreads() {
  const rules: Rules = {};
  for (const part of parts) {
    const [quantity, batchCount] = figures[part];
    rules[`Production.${quantity}`] = (plan, company) => spread(plan, company, 'quantity')[part];
    rules[`Production.${batchCount}`] = (plan, company) => spread(plan, company, 'batchCount')[part];
  }
  return rules;
}

/**
 * A fixed list, so that productionsMeta names a status even where its count is 0, and in this
 * order.
 */
const counted = ['picking', 'pending', 'working', 'to_ship', 'shipped', 'completed', 'dispatched'];

/** Plans without those parts that have a card of their own. */
const wholes = (company: Company, query: string, args: object) =>
  company.search('Production', query, args).filter(({ scheduledFromId }) => !scheduledFromId);

/** What was put in stays in once work has begun. */
function waiting(plan: Row) {
  if (plan.status !== 'picking' && plan.status !== 'pending') throw new Refusal('该计划已投产，不能更改布匹');
  return plan;
}

export const productions: Rules = {
  'Mutation.returnBatchClothToFactory': ({ productionId, items }, company) => {
    const plan = waiting(company.need('Production', productionId));
    if (!isRepair(plan)) throw new Refusal(`该计划不是返修计划，不能配货`);
    for (const { batchClothCode } of items) {
      sendAway(company, plan, withCode(company, batchClothCode), plan);
    }
  },
  'Mutation.batchCancelReturnFromProduction': ({ batchCloths }, company) => {
    for (const { productionId, batchClothCodes } of batchCloths) {
      const plan = waiting(company.need('Production', productionId));
      callOff(company, plan, batchClothCodes, plan);
    }
  },
  'keeps Production': [
    'receptions',
    'shipments',
    'rawClothsTransfers',
    'rawClothsUsages',
    'subordinates',
    'followOns',
  ],
  'parts Production': ['procedures'],
  'voided Production': (plan, company) => {
    // The rolls are called off first, since a plan that followed no dispatched one returns early
    // below.
    callOffAll(company, plan, plan);
    const { parentId, scheduledFromId } = plan;
    // The goods of the plan before wait for somebody to go on with them again.
    const parent = scheduledFromId ? undefined : company.find('Production', parentId);
    // Voiding a card frees no plan before it. Where another plan still goes on with the goods, the
    // parent stays dispatched.
    if (parent?.status !== 'dispatched' || company.list(parent, 'followOns').length) return;
    // The status before dispatched isn't stored, so it is derived from who makes the goods:
    // completed for a plan made in-house, shipped for another.
    company.update('Production', parent.id, { status: isOwnMake(parent) ? 'completed' : 'shipped' });
  },

  'Production?flowType': (plan, flowType) =>
    flowType === 'self'
      ? isOwnMake(plan)
      : flowType === 'outer'
        ? !isOwnMake(plan)
        : plan.flowType === flowType,
  'Production?orderId': (plan, id, company) => wholeOf(company, plan).orderId === id,
  'Production?allOrderItemId': ({ orderItemId, outputOrderItemId }, id) =>
    orderItemId === id || outputOrderItemId === id,
  /** Narrows nothing, see the query. */
  'Production?urgentFirst': () => true,
  'Query.productions': (args, company) =>
    page(urgentFirst(company, wholes(company, 'productions', args), args), args),
  'Query.productionsMeta': (args, company) => {
    const plans = wholes(company, 'productionsMeta', args);
    return {
      statusCounts: counted.map((name) => ({
        name,
        count: plans.filter(({ status }) => status === name).length,
      })),
    };
  },
  'Query.productionSubordinates': (args, company) =>
    page(
      company
        .search('Production', 'productionSubordinates', args)
        .filter(({ scheduledFromId }) => scheduledFromId),
      args,
    ),

  ...spreads(),
  'Production.remainQuantity': remaining('quantity'),
  'Production.remainBatchCount': remaining('batchCount'),
  'Production.rawClothsUsagesQuantityCount': usedInAll('quantity'),
  'Production.rawClothsUsagesBatchCount': usedInAll('batchCount'),
  'Production.yieldRate': yieldOf,
  'Production.lossRate': (plan, company) => {
    // No yield means no loss rate either. A yield of 0.9 gives 0.1, and one above 1 gives a rate
    // below 0.
    const share = yieldOf(plan, company);
    return share === null ? null : rounded(1 - share);
  },
  'Production.order': ofWhole('order'),
  'Production.orderItem': ofWhole('orderItem'),
  'Production.outputOrderItem': ofWhole('outputOrderItem'),
  'Production.producers': ofWhole('producers'),
  'Production.trackers': ofWhole('trackers'),
  'Production.followOns': ({ id }, company) =>
    company.records.leadingTo('Production', 'parentId', id).filter(({ scheduledFromId }) => !scheduledFromId),
  'Production.optionalInputs': (plan, company) => {
    const filled: Row[] = (plan.optionalInputIds ?? []).flatMap(
      (id: string) => company.find('OptionalInput', id) ?? [],
    );
    // The columns of the type set the list and its order, so a column without an entry is shown,
    // too. The placeholder's id joins plan and column, which keeps it the same from query to query
    // and distinct between plans.
    const columns = company.list(plan, 'productionType.optionalColumns');
    return columns.map(
      ({ id }) =>
        filled.find(({ columnId }) => columnId === id) ?? {
          __typename: 'OptionalInput',
          id: `${plan.id}-${id}`,
          columnId: id,
        },
    );
  },
  'Production.completedProcedures': (plan, company) =>
    company.list(plan, 'procedures').filter(({ completedAt }) => completedAt),
  'Production.labelLengthQuantity': (plan, company) => totalIn('meter', rollsOf(plan, company).map(label)),
  'Production.labelWeightQuantity': (plan, company) => totalIn('kg', rollsOf(plan, company).map(label)),
  'Production.totalDetailQuantity': (plan, company) =>
    sum(company.list(plan, 'ReceptionItem.production.totalFinancialQuantity')),
  'Production.detailBatchCount': (plan, company) =>
    sum(company.list(plan, 'ReceptionItem.production.detailBatchCount')),
  'Production.urgent': (plan, company) => {
    // An order's urgency wins over the plan's own, which counts just where no order is found.
    const whole = wholeOf(company, plan);
    return !!(company.find('Order', whole.orderId) ?? whole).urgent;
  },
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
  'Production.prevQuantity': ({ prevQuantity, parentId }, company) => {
    // A typed value stands, even 0. Otherwise it is what the parent has shipped, its cards
    // included.
    const parent = company.find('Production', parentId);
    return prevQuantity ?? (parent ? spread(parent, company, 'quantity').shipped : 0);
  },
  'Query.productionProducts': (args, company) => {
    const plans = wholes(company, 'productionProducts', args);
    // Grouped over the plans found before paging, so the two totals below count past the page that
    // is returned.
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
      byRecord(wholes(company, 'productionProductVariants', args), ({ productVariantId }) =>
        company.find('ProductVariant', productVariantId),
      ).map(([productVariant, own]) => ({ productVariant, ...planFigures(own) })),
      args,
    ),
};
