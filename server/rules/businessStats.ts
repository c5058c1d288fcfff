/*
 * Works out the figures for one staff member over a period: shipments sold, goods taken back,
 * patterns, production plans and rolls of cloth. Rows are first picked by person and date, then
 * their lines become lists of quantities and prices, and only the returned object turns these into
 * texts and sums. Sales are net, because returns join the same lists with their sign turned.
 * Nothing is written to the company's records.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { asTexts, balance, inUnit, money, sum } from './quantities.ts';

/**
 * Either end may be missing or null, which leaves the period open on that side.
 */
type Period = [start?: string | null, end?: string | null];

/**
 * Times are compared as text, so they need the year-first form. Cutting the time to its first ten
 * characters keeps the whole last day in: 2024-05-31T18:00 still passes an end of 2024-05-31. A
 * row without a time is outside even a fully open period.
 */
const isWithin = (time: string | undefined, [start, end]: Period) =>
  !!time && (!start || time >= start) && (!end || time.slice(0, 10) <= end);

/** Lines of shipments and returns, with what they count and cost. */
function totalsOf(lines: readonly Row[], company: Company, cost: string) {
  // Nothing is added up here: each line keeps its own unit and currency, so that lists can be
  // joined later. A missing figure counts as 0 and a missing currency as rmb.
  return {
    quantities: lines.map((line) => ({
      value: company.read(line, 'batchQuantity') ?? 0,
      unit: inUnit(line).unit,
    })),
    prices: lines.map((line) => ({
      value: company.read(line, cost) ?? 0,
      currencyUnit: company.read(line, 'currencyUnit') ?? 'rmb',
    })),
  };
}

/**
 * Makes copies, since the refund lists are also shown with their positive values.
 */
const less = <T extends { value: number }>(amounts: readonly T[]) =>
  amounts.map((amount) => ({ ...amount, value: -amount.value }));

/** What one staff member did in a period. Patterns also count by the day on which they were designed. */
export function businessStats(company: Company, employeeId: string, period: Period, designedAt: Period) {
  // Goes by the day on which the record was created and leaves out deleted ones.
  const of = (type: string, key: string) =>
    company.records
      .leadingTo(type, key, employeeId)
      .filter(({ createdAt, deletedAt }) => !deletedAt && isWithin(createdAt, period));

  // Shipments count by the day they left; one without shippedAt drops out here.
  const shipped = company.all('Shipment').filter(({ shippedAt }) => isWithin(shippedAt, period));
  const returned = company
    .all('Refund')
    .filter(({ createdAt, status }) => isWithin(createdAt, period) && status !== 'pending_approval');
  const linesOf = (documents: readonly Row[]) => documents.flatMap((each) => company.list(each, 'items'));

  // A shipment with two sellers counts in full for each of them.
  const sold = shipped.filter(({ sellerIds }) => sellerIds?.includes(employeeId));
  const goods = sold.filter(({ batchCategory }) => batchCategory !== 'samples');
  const samples = sold.filter(({ batchCategory }) => batchCategory === 'samples');
  // A return is charged to the sellers of the shipment it came from.
  const takenBack = returned.filter((refund) =>
    company.list(refund, 'shipment.sellerIds').includes(employeeId),
  );
  const [goodsTotals, samplesTotals, refunds] = [
    totalsOf(linesOf(goods), company, 'shippedPrice'),
    totalsOf(linesOf(samples), company, 'shippedPrice'),
    totalsOf(linesOf(takenBack), company, 'money'),
  ];

  // With neither end given every pattern passes, even one without createdAt.
  const isDesigned = ({ createdAt }: Row) =>
    !(designedAt[0] || designedAt[1]) || isWithin(createdAt, designedAt);
  // The colorer stands on the colourway, the designer and drafter on the pattern above it. The
  // design date is therefore the colourway's own for a colorer, and the pattern's for the others.
  // A line without a colourway matches nobody.
  const isBy = (role: 'designerId' | 'drafterId' | 'colorerId') => (line: Row) => {
    const colourway = company.read(line, 'productVariant.factoryPattern');
    const pattern = role === 'colorerId' ? colourway : colourway && company.read(colourway, 'pattern');
    return pattern?.[role] === employeeId && isDesigned(pattern);
  };
  const patterned = (role: Parameters<typeof isBy>[0], category: 'goods' | 'samples') => {
    const lines = linesOf(
      shipped.filter(({ batchCategory }) => (batchCategory === 'samples') === (category === 'samples')),
    ).filter(isBy(role));
    // Shipments are counted, not lines: three matching lines of one shipment give a count of 1,
    // but all three add to the quantities.
    return {
      count: new Set(lines.map(({ shipmentId }) => shipmentId)).size,
      quantities: asTexts(totalsOf(lines, company, 'shippedPrice').quantities),
    };
  };
  // Someone who both designed and drafted a pattern gets its line once here, so these totals can
  // be lower than the three roles added together.
  const isTheirs = (line: Row) =>
    isBy('designerId')(line) || isBy('drafterId')(line) || isBy('colorerId')(line);
  const patternSales = totalsOf(linesOf(shipped).filter(isTheirs), company, 'shippedPrice');
  const patternRefunds = totalsOf(linesOf(returned).filter(isTheirs), company, 'money');
  const [designed, drafted, coloured] = (['designerId', 'drafterId', 'colorerId'] as const).map((role) => ({
    goods: patterned(role, 'goods'),
    samples: patterned(role, 'samples'),
  })) as [Patterned, Patterned, Patterned];

  const led = of('Production', 'producerIds');
  // The procedure's date decides here, so the plan itself may be older than the period.
  const assigned = company
    .all('Procedure')
    .filter(({ assigneeIds, createdAt }) => assigneeIds?.includes(employeeId) && isWithin(createdAt, period))
    .flatMap((procedure) => company.read(procedure, 'production') ?? []);
  // Several procedures of one plan count once. A Set compares objects by identity, so this relies
  // on getting the same row object for the same plan.
  const assignments = [...new Set(assigned)];
  // With 3 plans led, 2 assigned and 1 of them in both, this holds 4.
  const all = [...new Set([...led, ...assignments])];
  const checked = all.flatMap((plan) => company.list(plan, 'batchCloths'));
  const rolls = of('BatchCloth', 'creatorId');

  return {
    goodsShipmentCount: goods.length,
    goodsShipmentQuantities: asTexts(goodsTotals.quantities),
    goodsShipmentPrices: money(goodsTotals.prices),
    samplesShipmentCount: samples.length,
    samplesShipmentQuantities: asTexts(samplesTotals.quantities),
    samplesShipmentPrices: money(samplesTotals.prices),
    refundsQuantities: asTexts(refunds.quantities),
    refundsAmounts: money(refunds.prices),
    salesQuantities: asTexts([
      ...goodsTotals.quantities,
      ...samplesTotals.quantities,
      ...less(refunds.quantities),
    ]),
    salesPrices: money([...goodsTotals.prices, ...samplesTotals.prices, ...less(refunds.prices)]),

    patternsDesignerCount: of('Pattern', 'designerId').filter(isDesigned).length,
    patternsDrafterCount: of('Pattern', 'drafterId').filter(isDesigned).length,
    patternsColorerCount: of('FactoryPattern', 'colorerId').filter(isDesigned).length,
    goodsPatternsColorerCount: coloured.goods.count,
    goodsPatternsColorerQuantities: coloured.goods.quantities,
    samplesPatternsColorerCount: coloured.samples.count,
    samplesPatternsColorerQuantities: coloured.samples.quantities,
    draftedGoodsPatterensCount: drafted.goods.count,
    draftedGoodsPatterensQuantities: drafted.goods.quantities,
    draftedSamplesPatterensCount: drafted.samples.count,
    draftedSamplesPatterensQuantities: drafted.samples.quantities,
    designedGoodsPatterensCount: designed.goods.count,
    designedGoodsPatterensQuantities: designed.goods.quantities,
    designedSamplesPatterensCount: designed.samples.count,
    designedSamplesPatterensQuantities: designed.samples.quantities,
    patternsRefunds: asTexts(patternRefunds.quantities),
    patternsSales: asTexts([...patternSales.quantities, ...less(patternRefunds.quantities)]),
    patternsSalesPrices: money([...patternSales.prices, ...less(patternRefunds.prices)]),

    productionsProducerCount: led.length,
    productionsProducerQuantities: asTexts(led.map(inUnit)),
    productionsAssigneeCount: assignments.length,
    productionsAssigneeQuantities: asTexts(assignments.map(inUnit)),
    productionsProducerAndPasserCount: all.length,
    productionsProducerAndPasserQuantities: asTexts(all.map(inUnit)),
    productionsBatchClothsFpsPoint: checked.length
      ? sum(checked.map(({ fpsPoints }) => fpsPoints)) / checked.length
      : null,

    batchClothsCount: rolls.length,
    batchClothsQuantities: asTexts(rolls.map(balance)),
    defectsCount: rolls.flatMap((roll) => company.list(roll, 'defects')).length,
  };
}

type Patterned = Record<'goods' | 'samples', { count: number; quantities: string[] }>;
