/*
 * Carries goods into a warehouse: receptions are created, signed for, inspected, priced and
 * voided, and rolls or loose stock are entered against their lines. For a new reception lineOf
 * first works out where the goods of a line come from; create then stores it, takes the goods from
 * the factory's stock or the plan, sets up inspection tasks, bills and notifies, in that order.
 * The status goes from delivering to arrived to completed through pass, and arrived holds back
 * rolls and stock while goods are still on their way. Changes to received figures or prices are
 * followed by bill, so that what is owed is worked out again.
 */
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { tell } from './approvals.ts';
import { addRoll, voidWithRolls } from './batchClothChanges.ts';
import { bill } from './bills.ts';
import { bring, countedIn, isAllKept, openStock, stockAt, takeFromPlan, takeRolls } from './factoryStocks.ts';
import { agreedPrice, atPrice } from './grades.ts';
import { countOnce } from './looseGoods.ts';
import { inUnit, isLike, rounded, totalIn, type Unit } from './quantities.ts';
import { change, positionIn, wholeOf, withCode } from './rollMoves.ts';
import { store } from './warehouseStocks.ts';

type Input = Record<string, any>;

/** The way of a reception: who signs for it and who has inspected it takes it on by one status. */
const steps = {
  markReceptionAsArrived: { from: 'delivering', to: 'arrived', late: '该入仓单已签收' },
  finishReception: { from: 'arrived', to: 'completed', late: '该入仓单不在验布中' },
};

/**
 * A step is taken only from the status it expects, so repeating or skipping one is refused:
 * finishReception fails while the reception is still delivering. Without a tracker the list of
 * people to tell is empty.
 */
function pass(company: Company, id: string, name: keyof typeof steps) {
  const reception = company.need('Reception', id);
  const { from, to, late } = steps[name];
  if (reception.status !== from) throw new Refusal(late);
  tell(
    company,
    reception.trackerId ? [reception.trackerId] : [],
    reception,
    `reception.${to}`,
    company.shape.textOf('ReceptionStatus', to),
  );
  return company.update('Reception', id, { status: to });
}

/** Rolls and stock come of what is there. */
function arrived(company: Company, lineId: string) {
  const line = company.need('ReceptionItem', lineId);
  const reception = company.need('Reception', line.receptionId);
  if (reception.status === 'delivering') throw new Refusal('此入仓单尚未收货');
  return { line, reception };
}

/** Between which units a line converts. A weight is meant with the tube of the roll, or without it. */
const convertible: Record<string, { unit: Unit; weight?: 'grossWeight' | 'netWeight' }> = {
  kg_gross_weight: { unit: 'kg', weight: 'grossWeight' },
  kg_net_weight: { unit: 'kg', weight: 'netWeight' },
  meter: { unit: 'meter' },
  yard: { unit: 'yard' },
};

/** The second figure of a roll, which nobody is asked for where its line tells by how much it follows from the first. */
function converted(line: Row, roll: Input & { unit: Unit }) {
  const { conversionSourceUnit, conversionTargetUnit, conversionCoefficient: rate } = line;
  const [source, target] = [convertible[conversionSourceUnit], convertible[conversionTargetUnit]];
  if (!rate || !source || !target) return {};
  // The roll may be measured in either unit of the line, and that decides the direction. With
  // kg_net_weight to meter at 5, a roll of 20 kg net gets 100 m, and a roll of 50 m gets 10 kg.
  const isSource = isLike(source.unit, roll.unit);
  const [own, other] = isSource ? [source, target] : [target, source];
  // A roll in neither unit, such as pieces on a line of kg and metres, gets no second figure.
  if (!isLike(own.unit, roll.unit)) return {};
  // The weight that the line is meant in goes before the typed value: on a net line a roll typed
  // as 20.5 kg with a netWeight of 20 counts as 20. Without that weight the typed value is used.
  const entered = Number((own.weight && roll[own.weight]) ?? roll.value);
  const value = totalIn(own.unit, [{ value: entered, unit: roll.unit }]);
  return { secondaryValue: rounded(isSource ? value * rate : value / rate), secondaryUnit: other.unit };
}

/** The plan whose goods lie in a factory's stock, if they are all from one. */
function makerOf(company: Company, { id }: Row) {
  // Several bookings from one plan count once in the set below. With two plans, or none, the
  // origin cannot be told and no plan is given back.
  const bookings = company.records.leadingTo('FactoryStockHistory', 'stockId', id);
  const plans = new Set(
    bookings.filter(({ documentType }) => documentType === 'Production').map(({ documentId }) => documentId),
  );
  return plans.size === 1 ? company.find('Production', [...plans][0]) : undefined;
}

/** Where the goods of a new line come from, and which line of the order they serve. */
function lineOf(company: Company, { rawClothsStockId, ...item }: Input, reception: Input) {
  const stock = rawClothsStockId && openStock(company, rawClothsStockId);
  const plan = item.productionId
    ? company.need('Production', item.productionId)
    : stock && makerOf(company, stock);
  // The stock goes before the plan as the source of variant, unit and factory, even when the plan
  // was named by the item.
  const source = stock || plan;
  const variant = company.need('ProductVariant', item.productVariantId ?? source?.productVariantId);
  const { quantity, batchCount, ...more } = item;
  const wanted = [quantity, batchCount, item.expectedDefectiveQuantity, item.expectedDefectiveBatchCount];
  // Figures left out are undefined and fail both comparisons: they are not negative, but they do
  // not count as filled in either. Defective goods alone are enough for a line.
  if (wanted.some((figure) => figure < 0)) throw new Refusal('数量和匹数不能为负数');
  if (!wanted.some((figure) => figure > 0)) throw new Refusal('数量和匹数请至少填写一个');
  const orderId = reception.orderId ?? (plan && company.read(plan, 'order')?.id);
  const ordered = orderId
    ? company.records
        .leadingTo('OrderItem', 'orderId', orderId)
        .find(({ productVariantId }) => productVariantId === variant.id)
    : undefined;
  // Typed values go first, then those of the place the goods come from. For orderItemId that means
  // the plan's order line, then the first line of the order with the same variant. An empty list
  // of sellers counts as not given and falls back to the order's.
  const line = {
    ...more,
    dyeVatNumber: item.dyeVatNumber ?? stock?.rawNum,
    productionId: plan?.id,
    productVariantId: variant.id,
    orderItemId: item.orderItemId ?? (plan && company.read(plan, 'orderItem')?.id) ?? ordered?.id,
    sellerIds: item.sellerIds?.length ? item.sellerIds : (company.find('Order', orderId)?.sellerIds ?? []),
    quantityUnit: item.quantityUnit ?? source?.quantityUnit ?? variant.quantityUnit,
    expectedQuantity: quantity ?? 0,
    expectedBatchCount: batchCount ?? 0,
  };
  // What was agreed for its making is in yuan, whatever the order is sold in.
  const currencyUnit = agreedPrice(company, line) == null ? reception.currencyUnit : 'rmb';
  // Goods entered as already there are taken as received in full; otherwise this adds no received
  // figures to the line.
  const came = reception.arrivedAt && {
    receivedQuantity: line.expectedQuantity,
    receivedBatchCount: line.expectedBatchCount,
    receivedDefectiveQuantity: item.expectedDefectiveQuantity,
    receivedDefectiveBatchCount: item.expectedDefectiveBatchCount,
  };
  return {
    line: { ...line, ...came, currencyUnit },
    stock,
    plan,
    orderId,
    factoryId: source?.factoryId as string | undefined,
  };
}

type Line = ReturnType<typeof lineOf>;

function create(company: Company, input: Input, lines: readonly Line[]) {
  const { noticerIds, qc, ...values } = input;
  if (!lines.length) throw new Refusal('请至少添加一款产品');
  company.need('Warehouse', values.warehouseId);
  // null stands for lines without a plan, so one line with a plan and one without make two
  // entries, and the reception then names no plan.
  const plans = new Set(lines.map(({ line }) => line.productionId ?? null));
  const reception = company.create('Reception', {
    ...values,
    // The lines of a reception keep their currency and their vats.
    currencyUnit: undefined,
    split: undefined,
    factoryId: values.factoryId ?? lines[0]!.factoryId,
    orderId: values.orderId ?? (plans.size === 1 ? lines[0]!.orderId : undefined),
    productionId: plans.size === 1 ? [...plans][0] : null,
    qc: !!qc,
    status: values.arrivedAt ? 'arrived' : 'delivering',
    items: lines.map(({ line }) => line),
  });
  // Stored lines are matched by position with what lineOf found for them, so both lists must keep
  // the same order.
  for (const [index, line] of company.list(reception, 'items').entries()) {
    const { stock, plan } = lines[index]!;
    const goods = {
      quantity: line.expectedQuantity,
      batchCount: line.expectedBatchCount,
      defectiveQuantity: line.expectedDefectiveQuantity,
      defectiveBatchCount: line.expectedDefectiveBatchCount,
    };
    // A line can have both a stock and the plan traced from it. Taking from one of them keeps the
    // same goods from being taken twice.
    if (stock) {
      const moved = countedIn(company, stock, inUnit(line).unit, goods);
      const rolls = takeRolls(company, stock, line, moved);
      // What takeRolls gives back replaces the typed count, and the received count as well if the
      // goods are already there.
      const came = line.receivedQuantity != null && { receivedBatchCount: rolls };
      company.update('ReceptionItem', line.id, { expectedBatchCount: rolls, ...came });
    } else if (plan) takeFromPlan(company, plan, line, goods);
  }
  for (const line of qc ? company.list(reception, 'items') : []) {
    const { productionId, orderItemId } = line;
    const task = company.create('QualityControlTask', {
      productionId,
      orderItemId,
      receptionId: reception.id,
    });
    company.update('ReceptionItem', line.id, { qualityControlTaskId: task.id });
  }
  // Billing waits until the counts of the lines are settled by the loop above.
  bill(company, reception);
  tell(company, noticerIds ?? [], reception, 'reception.create', '创建了入仓单');
  return reception;
}

export const createReception = (input: Input, company: Company) =>
  create(
    company,
    input,
    input.items.map((item: Input) => lineOf(company, item, input)),
  );

/** A factory sends its own delivery. */
function createForEachFactory(input: Input, company: Company) {
  // All lines are resolved before the first reception is written. Lines with neither stock nor
  // plan have no factoryId and share one group.
  const lines: Line[] = input.items.map((item: Input) => lineOf(company, item, input));
  const deliveries = [...Map.groupBy(lines, ({ factoryId }) => factoryId).values()];
  if (!deliveries.length) throw new Refusal('请至少添加一款产品');
  return { receptions: deliveries.map((own) => create(company, input, own)) };
}

/** What a plan has made comes into its factory's stock, each piece once. */
function keepAtFactory(company: Company, { productionId, rawNum, quantityUnit, ...goods }: Input) {
  const plan = company.need('Production', productionId);
  if (!plan.factoryId) throw new Refusal(`生产计划 ${plan.sn} 没有工厂`);
  if (isAllKept(company, plan)) throw new Refusal(`生产计划 ${plan.sn} 的货物已全部入厂库存或出厂`);
  // A typed rawNum or unit replaces the plan's, because the stock is chosen from this record.
  const place = {
    ...plan,
    rawNum: rawNum ?? plan.rawNum,
    quantityUnit: quantityUnit ?? plan.quantityUnit,
  };
  bring(company, stockAt(company, place), plan, goods);
}

/** Figures for each roll make a grade a detailed one. */
const grades = (sent: Input[], quantityUnit: string) =>
  sent.map((grade) => ({ ...grade, quantityUnit, mode: grade.detailQuantities ? 'detail' : 'general' }));

/** What was bought is paid for with its purchase, whatever its delivery says. */
function refuseBought(company: Company, line: Row) {
  const reception = company.need('Reception', line.receptionId);
  if (reception.rawClothsReceptionId) throw new Refusal('采购入仓的产品，请在采购应付中录入');
}

export const receptionChanges: Rules = {
  'new Reception': (_, company) => ({
    number: company.nextNumber('Reception', 'number', 'RK'),
    receptionType: company.shape.enumValues('ReceptionType')[0],
  }),
  'new ReceptionItem': (line, company) => ({
    sellerIds: company.find('Order', company.find('Reception', line.receptionId)?.orderId)?.sellerIds ?? [],
    detailPrice: agreedPrice(company, line),
  }),

  'Mutation.createReception': (input, company) => ({ reception: createReception(input, company) }),
  'Mutation.batchCreateReceptions2': ({ receptions }, company) => ({
    receptions: receptions.map((each: Input) => createReception(each, company)),
  }),
  'Mutation.batchCreateReceptionsFromRawClothsStock': createForEachFactory,
  'Mutation.createReceptionFromRawClothsStock': createForEachFactory,
  'Mutation.batchCreateReceptionsFromProductionWithStock': createForEachFactory,
  'Mutation.batchPutIntoRawClothsStocks': ({ items }, company) => {
    for (const item of items) keepAtFactory(company, item);
  },

  'Mutation.markReceptionAsArrived': ({ id, items }, company) => {
    // Comes first, so that a second signature is refused before a line is changed.
    pass(company, id, 'markReceptionAsArrived');
    for (const { id: lineId, ...received } of items) {
      if (company.need('ReceptionItem', lineId).receptionId !== id) throw new Refusal('该产品不在此入仓单');
      company.update('ReceptionItem', lineId, received);
    }
    // The record returned here has the new status and time, so this one is billed, and only after
    // the lines have their received figures.
    const reception = company.update('Reception', id, { arrivedAt: company.now() });
    bill(company, reception);
    return { reception };
  },
  'Mutation.finishReception': ({ id }, company) => {
    pass(company, id, 'finishReception');
  },

  'Mutation.updateReceptionItem': ({ id, financialQuantities, ...values }, company) => {
    const line = company.need('ReceptionItem', id);
    // For bought goods only new financial quantities are refused; other values of the line can
    // still be changed here.
    if (financialQuantities) refuseBought(company, line);
    const unit = values.financialQuantityUnit ?? line.financialQuantityUnit ?? inUnit(line).unit;
    company.update('ReceptionItem', id, {
      ...values,
      ...(financialQuantities && { financialQuantities: grades(financialQuantities, unit) }),
    });
    bill(company, company.need('Reception', line.receptionId));
  },
  'Mutation.batchUpdateReceptionItemDetailPrice': ({ ids, detailPrice }, company) => {
    for (const id of ids) {
      const before = company.need('ReceptionItem', id);
      refuseBought(company, before);
      const line = company.update('ReceptionItem', id, atPrice(before, detailPrice));
      bill(company, company.need('Reception', line.receptionId));
    }
  },
  'Mutation.updateRawClothsTransferFinancialQuantity': ({ id, financialQuantities }, company) => {
    const { unit } = inUnit(company.need('RawClothsTransfer', id));
    const values = { financialQuantities: grades(financialQuantities, unit) };
    bill(company, company.update('RawClothsTransfer', id, values));
  },
  'Mutation.updateReceptionItemStock': ({ receptionItemId, stockInfo }, company) => {
    const { reception } = arrived(company, receptionItemId);
    for (const { quantity, batchCount, vatNum } of stockInfo) {
      // Written as a negated test so that figures left out fail just as 0 does.
      if (!(quantity > 0 || batchCount > 0)) throw new Refusal('数量和匹数请至少填写一个');
      const goods = { quantity: quantity ?? 0, batchCount: batchCount ?? 0, vatNum };
      // The line is read anew for each entry, so that a change made while storing an earlier one
      // is seen.
      store(company, company.need('ReceptionItem', receptionItemId), reception.warehouseId, goods);
    }
  },

  'Mutation.deleteReception': ({ id, withBatchCloths }, company) => {
    const reception = company.need('Reception', id);
    const rolls = company.list(reception, 'items.BatchCloth.receptionItem');
    const ids = new Set(rolls.map((roll) => roll.id));
    // Rolls can be linked as parent and child. A relative belongs to another reception if it has a
    // reception line and is not among the rolls here; a parent without a line of its own does not
    // stand in the way.
    const isOthers = ({ id: rollId, receptionItemId }: Row) => !!receptionItemId && !ids.has(rollId);
    const shared = rolls.find((roll) =>
      [...company.list(roll, 'parent'), ...company.list(roll, 'children')].some(isOthers),
    );
    // Links to other receptions matter only if the rolls are to be voided too; otherwise the
    // reception can go without unpacking.
    if (withBatchCloths && shared) {
      throw new Refusal(`布匹 ${wholeOf(company, shared).code} 含其他入仓单的布匹，请先拆包`);
    }
    voidWithRolls(company, reception, rolls, withBatchCloths);
  },

  'Mutation.allocBatchClothToReception': ({ receptionItemId, batchClothsInfo }, company) => {
    const { line, reception } = arrived(company, receptionItemId);
    const belongs = {
      receptionItemId: line.id,
      orderId: reception.orderId,
      possibleOrderItemId: line.orderItemId,
    };
    const batchCloths = batchClothsInfo.map(({ batchClothCode, ...typed }: Row) => {
      if (batchClothCode) {
        const roll = withCode(company, batchClothCode);
        if (roll.receptionItemId) throw new Refusal(`布匹 ${roll.code} 已入仓`);
        const taken = change(company, roll, belongs, '入仓', reception);
        // Given the changed record, which carries receptionItemId, and not the roll as it was
        // read.
        countOnce(company, taken);
        return taken;
      }
      const { quantity: value, quantityUnit, secondaryQuantity, secondaryQuantityUnit, ...more } = typed;
      const unit = quantityUnit ?? inUnit(line).unit;
      // The order of the spreads matters: the line, order and variant set here win over typed
      // fields. A typed second figure is used as it is, and the conversion steps in only without
      // one.
      return addRoll(company, {
        ...more,
        ...belongs,
        productVariantId: line.productVariantId,
        value,
        unit,
        ...(secondaryQuantity
          ? { secondaryValue: secondaryQuantity, secondaryUnit: secondaryQuantityUnit }
          : converted(line, { ...more, value, unit })),
        stockPositionId: positionIn(company, reception.warehouseId),
        manual: true,
      });
    });
    return { batchCloths };
  },
};
