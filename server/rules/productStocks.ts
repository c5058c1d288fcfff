import { isFinished } from '../../App/Utilities/productionSteps.ts';
import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { isShipped } from './batchCloths.ts';
import {
  type Amount,
  asLine,
  balance,
  inUnit,
  sum,
  textIn,
  totalIn,
  totals,
  type Unit,
} from './quantities.ts';

// How much there is of a variant, where it lies, and what came and went.

export const rollsOf = (company: Company, variant: Row) =>
  company.records.leadingTo('BatchCloth', 'productVariantId', variant.id);

export const inStock = (roll: Row) => roll.stockStatus === 'in_stock' && !roll.parentId;
/** Whether a roll lies in stock, and is neither held nor picked for anything. */
const free = (roll: Row) => inStock(roll) && roll.allocStatus === 'pickable';

/** Where a stock report looks: in one warehouse, or at one factory. */
type Place = { warehouseId?: string | null; factoryId?: string | null };

/** Whether a stock counts for a variant: in a report that looks at one place, only what lies there. */
export const isReported = ({ place = {} }: Row, stock: Row) =>
  Object.entries(place as Place).every(([key, id]) => !id || !stock[key] || stock[key] === id);

/** Lets variants tell only what of them lies in that place. */
export const reportedIn =
  (place: Place, company: Company) =>
  (variant: Row): Row => {
    const reported = { ...variant, place };
    return { ...reported, warehouseStocks: unrolled(company, reported) };
  };

/** Stock that is kept without rolls (粗码). */
const unrolled = (company: Company, variant: Row, warehouseId?: string) =>
  company.records
    .leadingTo('WarehouseStock', 'productVariantId', variant.id)
    .filter((stock) => isReported(variant, stock) && (!warehouseId || stock.warehouseId === warehouseId));

const within = (company: Company, warehouseId?: string) => (roll: Row) =>
  !warehouseId || company.read(roll, 'stockPosition.warehouse.id') === warehouseId;

/** Its rolls in stock, also those that are held or picked. */
const lying = (company: Company, variant: Row) =>
  rollsOf(company, variant).filter(inStock).filter(within(company, variant.place?.warehouseId));

const quantity = (variant: Row, rolls: readonly Row[]) => totalIn(variant.quantityUnit, rolls.map(balance));

type Move = Amount & { day: string };

const dayOf = (time: string | undefined) => time?.slice(0, 10) ?? '';

/** A roll comes into stock and leaves it. */
function movesOfRoll(roll: Row): Move[] {
  const { value, unit } = balance(roll);
  const came = { day: dayOf(roll.createdAt), value, unit };
  const left = roll.shippedAt ?? roll.updatedAt ?? roll.createdAt;
  return isShipped(roll) ? [came, { day: dayOf(left), value: -value, unit }] : [came];
}

/** Of goods without rolls each move is noted, but for what lay there at first. */
function movesOfLoose(company: Company, stock: Row): Move[] {
  const { value, unit } = inUnit(stock);
  const moves = company.records
    .leadingTo('WarehouseStockHistory', 'warehouseStockId', stock.id)
    .map((note) => ({ day: dayOf(note.createdAt), value: note.quantity as number, unit }));
  return [{ day: '', value: value - sum(moves.map((move) => move.value)), unit }, ...moves];
}

/** What moved in a period and what was there before and after it, as texts with their units. */
function history(company: Company, variants: readonly Row[], args: Record<string, string | undefined>) {
  const { startDate = '', endDate = '9', warehouseId } = args;
  const moves = variants.flatMap((variant) => [
    ...rollsOf(company, variant)
      .filter((roll) => !roll.parentId && roll.stockStatus !== 'pending')
      .filter(within(company, warehouseId))
      .flatMap(movesOfRoll),
    ...unrolled(company, variant, warehouseId).flatMap((stock) => movesOfLoose(company, stock)),
  ]);
  const during = moves.filter(({ day }) => day >= startDate && day <= endDate);
  const line = (found: readonly Move[], sign = 1) =>
    asLine(
      totals(found)
        .filter(({ value }) => value)
        .map(({ value, unit }) => ({ value: sign * value, unit })),
    );
  return {
    inQuantity: line(during.filter(({ value }) => value > 0)),
    outQuantity: line(
      during.filter(({ value }) => value < 0),
      -1,
    ),
    previousQuantity: line(moves.filter(({ day }) => day < startDate)),
    remainderQuantity: line(moves.filter(({ day }) => day <= endDate)),
  };
}

/** Raw cloths and materials have no product: where stock is reported, each stands for itself. */
const standIns = (company: Company, category: string): Row[] =>
  company
    .all('ProductVariant')
    .filter(({ variantCategory, productId }) => variantCategory === category && !productId)
    .map((variant) => ({
      __typename: 'Product',
      id: variant.id,
      name: company.read(variant, 'name'),
      title: company.read(variant, 'title'),
      variantCategory: category,
      images: company.list(variant, 'availableImages'),
      variants: [variant],
    }));

/** The period and the warehouse for which a list of products tells its stock. */
const asked = (args: Record<string, string | undefined>) => ({
  startDate: args.warehouseHistroyStartDate,
  endDate: args.warehouseHistroyEndDate,
  warehouseId: args.warehouseId,
});

/** Where stock lies, as the totals of the stock report name it: rolls, loose stock, at factories, taken for production. */
const places: Record<string, (company: Company, variant: Row) => { amount: Amount; count: number }[]> = {
  batchCloths: (company, variant) =>
    lying(company, variant).map((roll) => ({ amount: balance(roll), count: 1 })),
  warehouseStock: (company, variant) => stockedAs('WarehouseStock', company, variant),
  factory: (company, variant) => stockedAs('RawClothsStock', company, variant),
  incompletedUsages: (company, variant) =>
    company.records
      .leadingTo('RawClothsUsage', 'productVariantId', variant.id)
      .filter((usage) => !isFinished(company.find('Production', usage.productionId) ?? {}))
      .map(({ quantity: value, batchCount }) => ({
        amount: { value, unit: variant.quantityUnit },
        count: batchCount ?? 0,
      })),
};

const stockedAs = (type: string, company: Company, variant: Row) =>
  company.records
    .leadingTo(type, 'productVariantId', variant.id)
    .filter((stock) => !stock.completerId && isReported(variant, stock))
    .map((stock) => ({ amount: inUnit(stock), count: stock.batchCount ?? 0 }));

function stockTotals() {
  const rules: Rules = {};
  const total = (name: string, kinds: string[], count = `${name}BatchCount`) => {
    const found = (rows: readonly Row[], company: Company) =>
      kinds.flatMap((kind) => rows.flatMap((variant) => places[kind](company, variant)));
    const text =
      (unit: Unit) =>
      ({ rows }: { rows: Row[] }, company: Company) =>
        textIn(
          unit,
          found(rows, company).map(({ amount }) => amount),
        );
    rules[`ProductVariantPage.${count}`] = ({ rows }, company) =>
      sum(found(rows, company).map((each) => each.count));
    rules[`ProductVariantPage.${name}Length`] = text('meter');
    rules[`ProductVariantPage.${name}Weight`] = text('kg');
    rules[`ProductVariantPage.${name}Piece`] = text('piece');
  };
  for (const kind of Object.keys(places)) {
    total(kind, [kind], kind === 'batchCloths' ? 'batchClothsCount' : undefined);
  }
  total('total', ['batchCloths', 'warehouseStock', 'factory']);
  return rules;
}

export const productStocks: Rules = {
  ...stockTotals(),
  'Query.products': (args, company) => {
    const { variantCategory: category, warehouseHistroyStartDate: isReport } = args;
    const hasNone = isReport && (category === 'raw' || category === 'material');
    const rows = hasNone ? standIns(company, category) : company.all('Product');
    return page(company.search('Product', 'products', args, rows), args);
  },
  'ProductVariant.incompletedUsagesQuantity': (variant, company) =>
    sum(places.incompletedUsages(company, variant).map(({ amount }) => amount.value)),
  'ProductVariant.incompletedUsagesBatchCount': (variant, company) =>
    sum(places.incompletedUsages(company, variant).map(({ count }) => count)),
  'ProductVariantPage.count': ({ rows }) => rows.length,
  'ProductPage.totalCount': ({ rows }) => rows.length,
  'ProductPage.warehouseHistoryMeta': ({ rows, args }, company) =>
    history(
      company,
      rows.flatMap((product: Row) => company.list(product, 'variants')),
      asked(args),
    ),
  /** Neither of these says which products are meant, but of what their stock is told. */
  'Product?warehouseId': () => true,
  'Product?warehouseHistroyStartDate': () => true,
  'Product?warehouseHistroyEndDate': () => true,
  'Product?filterAllZero': (product, wanted, company, args) =>
    !wanted || Object.values(history(company, company.list(product, 'variants'), asked(args))).some(Boolean),
  'Product.warehouseHistoryMeta': (product, company, args) =>
    history(company, company.list(product, 'variants'), args),
  'ProductVariant.warehouseHistoryMeta': (variant, company, args) => history(company, [variant], args),
  'ProductVariant.sampleQuantitiesInStockDetail': (variant, company, args) =>
    page(
      rollsOf(company, variant).filter((roll) => free(roll) && roll.sample),
      args,
    ),
  'ProductVariant.sampleWarehouses': (variant, company) => [
    ...new Set(
      rollsOf(company, variant)
        .filter((roll) => inStock(roll) && roll.sample)
        .flatMap((roll) => company.list(roll, 'stockPosition.warehouse')),
    ),
  ],
  'ProductVariant.countInStock': (variant, company) => lying(company, variant).length,
  'ProductVariant.quantityInStock': (variant, company) => quantity(variant, lying(company, variant)),
  'ProductVariant.countInStockStatus': (variant, company, args) =>
    rollsOf(company, variant).filter(free).filter(within(company, args?.warehouseId)).length,
  'ProductVariant.quantityInStockStatus': (variant, company) =>
    quantity(variant, rollsOf(company, variant).filter(free)),
  'ProductVariant.warehouseCountInStockStatus': (variant, company, { warehouseId }) =>
    rollsOf(company, variant).filter(free).filter(within(company, warehouseId)).length,
  'ProductVariant.quantityInWarehouseStock': (variant, company, args) =>
    totalIn(variant.quantityUnit, unrolled(company, variant, args?.warehouseId).map(inUnit)),
  'ProductVariant.batchCountInWarehouseStock': (variant, company, args) =>
    sum(unrolled(company, variant, args?.warehouseId).map(({ batchCount }) => batchCount)),
  'ProductVariant.quantitiesInWarehouseStock': (variant, company) =>
    asLine(unrolled(company, variant).map(inUnit)),
  /** What can be picked; a report tells all that lies there, as it counts it. */
  'ProductVariant.batchCloths2': (variant, company, { warehouseId, sample, ...args }) =>
    page(
      (variant.place ? lying(company, variant) : rollsOf(company, variant).filter(free))
        .filter(within(company, warehouseId))
        .filter((roll) => typeof sample !== 'boolean' || !!roll.sample === sample),
      args,
    ),

  /** Goods lie there as rolls, or without any. */
  'ProductVariant?stockStatuses': (variant, _, company, { warehouseId, sample }) =>
    rollsOf(company, variant)
      .filter((roll) => typeof sample !== 'boolean' || !!roll.sample === sample)
      .some((roll) => free(roll) && within(company, warehouseId)(roll)) ||
    (!sample && unrolled(company, variant, warehouseId).some(({ quantity }) => quantity > 0)),
  /** What is in stock is a sample by itself: pieces are cut of any goods, and what was first sampled is made in bulk later. */
  'ProductVariant?sample': (variant, sample, _, { stockStatuses }) =>
    !!stockStatuses || !!variant.sample === sample,
  /** Says only which stock `stockStatuses` means. */
  'ProductVariant?warehouseId': () => true,
};
