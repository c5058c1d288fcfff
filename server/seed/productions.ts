/*
 * Turns the lines of bulk and foreign orders into production plans whose status follows the
 * order's progress. Each plan gets its steps, with dates and output for the finished ones, and a
 * few are passed on to a second factory with a plan of its own. Cards for partial work are split
 * off after all plans exist. Raw cloth usage and repairs are seeded by separate functions: usage
 * needs the plans and the factories' stocks, repairs need the refunds. Offsets are days relative
 * to today, negative for the past.
 */
import { isOwnMake } from '../../App/Utilities/productionSteps.ts';
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { bring, stockAt, take } from '../rules/factoryStocks.ts';
import { addCards } from '../rules/productionDetail.ts';
import { createPlan } from '../rules/productionPlanning.ts';
import { rounded } from '../rules/quantities.ts';
import { sendAway } from '../rules/rollMoves.ts';
import { add, type Dice, day, dice, numbers, offsetOf } from './dice.ts';
import { factoriesFor } from './factories.ts';
import { raised } from './orderNotes.ts';
import { progressOf } from './orders.ts';
import { typeNamed } from './productionPlanning.ts';

/**
 * These names must match those of the order types, as they are the sole test of whether an order
 * is produced for.
 */
const produced = new Set(['大货订单', '外贸订单']);

/** The latest orders that something is made for, with how far they have come. */
export const ordersInProduction = (company: Company) =>
  company
    .all('Order')
    .slice(-250)
    .map((order) => ({ order, progress: progressOf(company, order) }))
    .filter(({ order, progress }) => progress && produced.has(company.read(order, 'orderType.name')));

/** Goods that are bought or sent by the roll. */
export type Line = { variant: Row; batchCount: number };

/**
 * The size is in the variant's own unit: 100 meters, 25 kg, or 200 of whatever else it is counted
 * in.
 */
export const rollSize = ({ quantityUnit }: Row) =>
  quantityUnit === 'meter' ? 100 : quantityUnit === 'kg' ? 25 : 200;

/** The raw cloth that an order takes, each kind once. */
export function rawLinesOf(company: Company, order: Row): Line[] {
  const lines = company.list(order, 'items');
  // Map.groupBy compares rows by identity, so two lines are joined when the read returns the very
  // same object for both.
  const kinds = Map.groupBy(
    lines,
    (line) => company.read(line, 'productVariant.rawCloth.rawProductVariant') as Row,
  );
  // 5% is added for loss and the result rounded up to whole rolls: lines of 300 and 200 need 525,
  // which is 6 rolls of 100.
  return [...kinds].map(([variant, own]) => ({
    variant,
    batchCount: Math.ceil((own.reduce((sum, { quantity }) => sum + quantity, 0) * 1.05) / rollSize(variant)),
  }));
}

/** When a step was done that was due then: never later than now. */
function doneAt(company: Company, offset: number) {
  // A step due today is set to 17:00, which may still lie ahead. In that case the present moment
  // is used.
  const [then, now] = [day(Math.min(0, offset), '17:00:00'), company.now()];
  return then < now ? then : now;
}

/** Where the follower stood when he noted that a step was done. */
const traceAt = (company: Company, { producerIds, quantity }: Row, createdAt: string) =>
  add(company, 'Trace', {
    operatorId: producerIds[0],
    action: 'Production_complete_procedure',
    longitude: 120.48 + (quantity % 7) * 0.02,
    latitude: 30.08,
    createdAt,
  }).id;

/** The steps of a plan, with what the finished ones have made. */
function addSteps(company: Company, chance: Dice, plan: Row, started: number) {
  const steps = company.records.leadingTo('ProcedureType', 'productionTypeId', plan.productionTypeId);
  const isUnderWay = plan.status === 'working';
  // The number of finished steps. A plan under way keeps at least one step open, one that is
  // picking or pending has none finished, and in the remaining statuses all are.
  const done = isUnderWay
    ? chance.between(0, steps.length - 1)
    : /picking|pending/.test(plan.status)
      ? 0
      : steps.length;
  const { quantity, batchCount } = plan;
  const made = { producedQuantity: quantity, producedBatchCount: batchCount };
  for (const [index, type] of steps.entries()) {
    // Steps finish four days apart from the sixth day on, while they are expected five days apart
    // from the eighth. A plan started at -20 has its first two steps done at -14 and -10, expected
    // at -12 and -7.
    const completedAt = doneAt(company, started + 6 + index * 4);
    // The step at index done is the one being worked on, if the plan is under way. Finished steps
    // report the plan's full quantity, and a trace is left only while the plan still runs.
    const procedure = add(company, 'Procedure', {
      productionId: plan.id,
      procedureTypeId: type.id,
      status: index < done ? 'completed' : index === done && isUnderWay ? 'working' : 'pending',
      ...(index < done && {
        completedAt,
        completerId: plan.producerIds[0],
        traceId: isUnderWay ? traceAt(company, plan, completedAt) : null,
        ...made,
      }),
      factoryId: type.factoryId ?? plan.factoryId,
      assigneeIds: isUnderWay && index === done && chance.chance(0.6) ? plan.producerIds : [],
      expectCompletedAt: day(started + 8 + index * 5),
    });
    // The second step is the dyeing or printing itself, counted by vat.
    if (index !== 1 || done < 2 || started < -60) continue;
    // Reached just for a finished second step of a plan no older than 60 days. It repeats the
    // step's output and completion time, so the two agree.
    add(company, 'DyeVatProgress', {
      procedureId: procedure.id,
      dyeVatNumber: String(chance.between(1, 60)),
      inputQuantity: quantity,
      inputBatchCount: batchCount,
      ...made,
      operatorId: plan.producerIds[0],
      operatedAt: completedAt,
      creatorId: plan.producerIds[0],
      createdAt: completedAt,
    });
  }
}

/** How a plush is blended, woven and finished; all figures follow from the plan's quantity. */
function plushOf(company: Company, quantity: number) {
  const [red, yellow] = company.all('Material');
  const [looseFibreLoss, baseSilkLoss] = [0.45, 0.12];
  // For a quantity of 1000 the loose fibre comes to 450 and the base silk to 120. The groups and
  // recipes below divide up the 450.
  const looseFibreQuantity = rounded(quantity * looseFibreLoss);
  // Recipes are embedded in the plan instead of being added as rows, so each gets its type name
  // and id here. The pattern share is the loss divided by the density of 10.
  const recipe = (material: Row, percentage: number, group: number) => {
    const loss = rounded((group * percentage) / 100);
    return {
      __typename: 'Recipe',
      id: company.newId(),
      material: material.name,
      materialRecordId: material.id,
      color: material.color,
      percentage,
      loss,
      density: 10,
      patternPercentage: rounded(loss / 10),
    };
  };
  return {
    cardingTech: {
      mixedWool: 2,
      looseFibreLoss,
      looseFibreQuantity,
      baseSilkLoss,
      baseSilkQty: rounded(quantity * baseSilkLoss),
    },
    weaveTech: {
      materialIds: [red!.id],
      rawClothLength: quantity,
      rawClothWeigthCheck: 620,
      techRequire: '毛高均匀',
    },
    finisheTech: { techRequire: '剪毛后毛高 12 毫米', starchRateText: '1:20' },
    recipeGroups: [
      ['底毛', 70],
      ['面毛', 30],
    ].map(([name, percentage]) => {
      // Of 450 loose fibre the ground takes 70%, or 315, and the pile 135. Red then gets 60% of
      // the 315, which is 189, and yellow 126.
      const loss = rounded((looseFibreQuantity * Number(percentage)) / 100);
      return {
        name,
        percentage,
        loss,
        topWoolWeight: 450,
        recipes: [recipe(red!, 60, loss), recipe(yellow!, 40, loss)],
      };
    }),
  };
}

/**
 * What is dyed or printed for the orders, by how far these have come. Spot orders and samples take what is there. Some goods go
 * on to another factory, which makes a plan of its own.
 */
export function seedProductions(company: Company) {
  const chance = dice(53);
  const followers = company.all('Employee').filter(({ position }) => position === 'merchandiser');
  const [dyed, printed, finishing, plush] = ['染色', '印花', '后整理', '毛绒'].map((name) =>
    typeNamed(company, name),
  );
  const [dyers, printers, finishers] = ['dyeing', 'printing', 'finishing'].map((kind) =>
    factoriesFor(company, kind),
  );
  const own = company.all('Company')[0]!.defaultFactoryId;
  const number = numbers('SC');

  // The first argument is the day of the order as an offset. The values are spread last in the new
  // row, so they win over the defaults set before them.
  const addPlan = (ordered: number, type: Row, values: Row | Record<string, any>) => {
    const variant = company.need('ProductVariant', values.productVariantId);
    const preset = company
      .list(variant, 'productionPresets')
      .find(({ productionTypeId }) => productionTypeId === type.id);
    // Goods with one of these statuses have left, so the plan gets a shipping time 21 days after
    // the order, yesterday at the latest.
    const isOut =
      values.status === 'shipped' || values.status === 'completed' || values.status === 'dispatched';
    // A choice among a column's options goes by the order's age: at -10 with three options, 10 % 3
    // picks the second. The offset mustn't be positive, or the index would turn negative. Columns
    // without options get the fixed text.
    const plan = add(company, 'Production', {
      sn: number(ordered),
      productionTypeId: type.id,
      productionCategoryId: type.categoryId,
      currentProductionPresetId: preset?.id,
      producerIds: [chance.one(followers).id],
      trackerIds: [followers[0]!.id],
      width: 148,
      widthUnit: 'cm',
      ratedLossRate: 0.03,
      compressionRate: 0.03,
      moreOrLess: 3,
      moreOrLessMark: 'all',
      dueAt: day(ordered + 25, '18:00:00'),
      shippedAt: isOut ? doneAt(company, Math.min(-1, ordered + 21)) : null,
      colorTag: chance.chance(0.12) ? chance.one(['red', 'yellow', 'green', 'blue']) : null,
      creatorId: followers[0]!.id,
      createdAt: day(ordered, '15:20:00'),
      ...(type.plush && plushOf(company, values.quantity)),
      // What the company asks beside that of such goods.
      optionalInputIds: company.list(type, 'optionalColumns').map(
        ({ id, collection }) =>
          add(company, 'OptionalInput', {
            columnId: id,
            value: collection?.[-ordered % collection.length] ?? '涂料',
          }).id,
      ),
      ...values,
    });
    // The steps come after the plan because they refer to its id and take their state from its
    // status, producers and quantities.
    addSteps(company, chance, plan, ordered);
    return plan;
  };

  for (const order of company.all('Order')) {
    const progress = progressOf(company, order);
    // An order still in its first status has progress 0 and is left out, as nothing is made for it
    // yet.
    if (!progress || !produced.has(company.read(order, 'orderType.name'))) continue;
    const ordered = offsetOf(order.createdAt);
    for (const line of company.list(order, 'items')) {
      const variant = company.need('ProductVariant', line.productVariantId);
      const isFleece = /毛圈/.test(company.read(variant, 'rawCloth.name') ?? '');
      // A pattern outranks the kind of cloth, so a printed fleece is printed and not planned as
      // plush.
      const type = variant.factoryPatternId ? printed! : isFleece ? plush! : dyed!;
      const isOutside = chance.chance(0.85);
      const ended = isOutside ? 'shipped' : 'completed';
      // At the last status the goods are out. Past the middle, two draws in three are, and the
      // third is about to ship or, in the own factory, still working. Up to the middle, two in
      // five are being worked on.
      const status =
        progress === 1
          ? ended
          : progress > 0.5
            ? chance.one([isOutside ? 'to_ship' : 'working', ended, ended])
            : chance.one(['picking', 'pending', 'pending', 'working', 'working']);
      const { quantity, quantityUnit, batchCount } = line;
      const goods = { productVariantId: variant.id, quantity, quantityUnit, batchCount };
      const serves = { orderId: order.id, outputOrderItemId: line.id };
      // Just plans shipped from outside factories can go on, about one in ten. They are stored as
      // dispatched instead of shipped, which addPlan also counts as gone.
      const goesOn = isOutside && status === 'shipped' && chance.chance(0.1);
      const plan = addPlan(ordered, type, {
        ...goods,
        ...serves,
        orderItemId: line.id,
        status: goesOn ? 'dispatched' : status,
        flowType: isOutside ? 'outer' : 'self',
        factoryId: isOutside ? chance.one(variant.factoryPatternId ? printers! : dyers!).id : own,
      });
      if (goesOn) {
        // The next factory has to differ from both the first one and the company's own. At least
        // one such finisher must exist, since its id is read at once.
        const factoryId = finishers!.find(({ id }) => id !== plan.factoryId && id !== own)!.id;
        sendOn(company, plan, factoryId, Math.min(-1, ordered + 21));
        // The second plan points to the first as its parent and keeps the same quantity as what
        // came in. It names the order line as its output but not as orderItemId, which the first
        // plan has.
        addPlan(ordered, finishing!, {
          ...goods,
          ...serves,
          parentId: plan.id,
          prevQuantity: quantity,
          status: progress === 1 ? 'shipped' : chance.one(['pending', 'working', 'to_ship']),
          flowType: 'outer',
          factoryId,
        });
      }
    }
  }
  // Comes last because it picks from all the working plans.
  seedCards(company, followers[0]!);
}

/** What one factory has made goes on to the next. */
function sendOn(company: Company, plan: Row, toFactoryId: string, offset: number) {
  const { quantity, batchCount, quantityUnit } = plan;
  const goods = { quantity, batchCount };
  const from = stockAt(company, plan);
  // The target is looked up with the same details as the source, with just the factory exchanged.
  const to = stockAt(company, { ...from, factoryId: toFactoryId });
  const createdAt = day(offset, '16:10:00');
  const transfer = add(company, 'RawClothsTransfer', {
    status: 'arrived',
    productionId: plan.id,
    fromStockId: from.id,
    toStockId: to.id,
    ...goods,
    quantityUnit,
    receivedQuantity: quantity,
    receivedBatchCount: batchCount,
    creatorId: plan.creatorId,
    createdAt,
  });
  // The transfer has to exist first, as the incoming stock is booked against it. What arrives
  // equals what was sent.
  bring(company, to, transfer, { ...goods, createdAt });
}

/** Plans of which a part is under way already, on cards of its own. */
function seedCards(company: Company, follower: Row) {
  const by = company.as({ viewer: follower });
  // More than three batches are needed so that a quarter, rounded down, is still at least one.
  const working = company
    .all('Production')
    .filter((plan) => plan.status === 'working' && plan.batchCount > 3 && !isOwnMake(plan));
  for (const [index, plan] of working.slice(0, 12).entries()) {
    // A plan of 400 in 9 batches gives 100 in 2. The number of cards asked for runs through 1, 2
    // and 3.
    const part = { quantity: rounded(plan.quantity / 4), batchCount: Math.floor(plan.batchCount / 4) };
    const cards = addCards(by, plan, { ...part, count: 1 + (index % 3) });
    const line = company.find('OrderItem', plan.orderItemId);
    // Every fourth of these plans shows that its order line grew. With a quantity of 100, raised
    // records 80 as the earlier figure, dated by the plan.
    if (line && index % 4 === 0)
      company.update('OrderItem', line.id, { quantityChanges: [raised(line, plan)] });
    // What came out of the first one waits to be fetched.
    if (index % 2) company.update('Production', cards[0]!.id, { status: 'to_ship' });
  }
}

/** The raw cloth that was put into the plans under way, out of what their factories hold. */
export function seedUsages(company: Company) {
  const chance = dice(55);
  for (const plan of company.all('Production')) {
    // Plans that haven't begun have used nothing yet, and a plan with a parent works on goods from
    // the first factory instead of raw cloth.
    if (plan.status === 'picking' || plan.status === 'pending' || plan.parentId) continue;
    const variantId = company.read(plan, 'productVariant.rawCloth.rawProductVariant')?.id;
    // Of the factory's stocks of this raw cloth the largest is used. The filter makes a new array,
    // so sorting doesn't disturb the list it came from.
    const [stock] = company.records
      .leadingTo('RawClothsStock', 'factoryId', plan.factoryId)
      .filter(({ productVariantId }) => productVariantId === variantId)
      .sort((one, other) => other.quantity - one.quantity);
    if (!stock) continue;
    // 3% more goes in than comes out, in line with the plans' rated loss: 200 takes 206. The batch
    // count stays the same.
    const goods = { quantity: Math.round(plan.quantity * 1.03), batchCount: plan.batchCount };
    const createdAt = doneAt(company, offsetOf(plan.createdAt) + 5);
    const usage = add(company, 'RawClothsUsage', {
      productionId: plan.id,
      rawClothsStockId: stock.id,
      productVariantId: variantId,
      dyeVatNumber: String(chance.between(1, 60)),
      ...goods,
      creatorId: plan.producerIds[0],
      createdAt,
    });
    // The usage is added first because the withdrawal from stock refers to it. Both carry the same
    // figures and time.
    take(company, stock, usage, { ...goods, createdAt }, true);
  }
}

/** Goods that customers sent back to be mended go to a factory once more. */
export function seedRepairs(company: Company) {
  const refunds = company.all('Refund').filter(({ refundType }) => refundType === 'repair');
  const [finisher] = factoriesFor(company, 'finishing');
  const type = typeNamed(company, '后整理');
  for (const [index, refund] of refunds.entries()) {
    // Just the first line of a refund is planned for, so its further lines get no plan here.
    const [line] = company.list(refund, 'items');
    const isMended = refund.status === 'repairing';
    // The plan is created in the name of whoever entered the refund. Every third one is a
    // self_repair, and due dates move out by a day each, from six days on. A line without rolls
    // leaves the batch count undefined.
    const plan = createPlan(company.as({ viewer: company.find('Employee', refund.creatorId) }), {
      productionTypeId: type.id,
      productVariantId: line.productVariantId,
      outputOrderItemId: line.orderItemId,
      quantity: line.quantity,
      quantityUnit: line.quantityUnit,
      batchCount: line.batchClothIds?.length,
      flowType: index % 3 === 2 ? 'self_repair' : 'repair',
      status: isMended ? 'working' : 'picking',
      factoryId: finisher!.id,
      producerIds: type.producerIds,
      dueAt: day(6 + index, '18:00:00'),
      note: refund.reason,
    });
    // The refund is linked before any roll moves, and the updated row is what sendAway receives.
    // Rolls leave only when mending has begun; otherwise the plan stays at picking.
    const known = company.update('Production', plan.id, { refundId: refund.id });
    if (isMended) for (const roll of company.list(line, 'batchCloths')) sendAway(company, known, roll, known);
  }
}
