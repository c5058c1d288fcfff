/*
 * Answers what is in production, in the warehouses and at factories, by reading records and
 * changing none. Most answers follow one path: rows are found, grouped by the record they share,
 * and each group is turned into counts and summed quantities. Long lists are cut into pages after
 * that. The total for a factory carries its stock rows along in `rows`, and the FactoryTotalStock
 * fields take their stocks and histories from there.
 */
import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { type Amount, asLine, balance, sum } from './quantities.ts';

/** Rows that share one record, such as the plans of one product. */
function grouped(rows: readonly Row[], owner: (row: Row) => Row | undefined) {
  // The key is the record object itself, not its id, so `owner` has to return the same object for
  // the same record or a group would split. Groups come out in the order their first row appears.
  const groups = new Map<Row, Row[]>();
  for (const row of rows) {
    const key = owner(row);
    // A row whose owner isn't found falls out of the result without an error.
    if (key) groups.set(key, [...(groups.get(key) ?? []), row]);
  }
  return [...groups];
}

const inUnit = ({ quantity: value, quantityUnit: unit }: Row): Amount => ({ value, unit });

function planFigures(plans: readonly Row[]) {
  // Filters by one status at a time. A plan in a status other than the four asked for below still
  // counts in `productionsCount` and `productionQuantities`.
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

/** What lies at one factory of one variant, whatever its number. */
function atFactory(stocks: readonly Row[]) {
  // The first row gives the factory, variant and unit for the whole group, so the list must not be
  // empty. Groups hold at least one row, and the query for a single factory checks the length
  // first.
  const [{ factoryId, productVariantId, quantityUnit: unit }] = stocks;
  const total = (key: string) => sum(stocks.map((stock) => stock[key]));
  return {
    id: `${productVariantId}-${factoryId}`,
    factoryId,
    productVariantId,
    quantity: total('quantity'),
    quantityWithUnit: asLine([{ value: total('quantity'), unit }]),
    batchCount: total('batchCount'),
    defectiveQuantity: total('defectiveQuantity'),
    defectiveBatchCount: total('defectiveBatchCount'),
    rows: stocks,
  };
}

const stocksOf = (company: Company, variantId: string) =>
  company.records.leadingTo('RawClothsStock', 'productVariantId', variantId);

/**
 * A history row points to its stock only, so the moves are gathered stock by stock. The direction
 * is filtered before paging, so that a page is filled with moves of the wanted kind.
 */
const moves = (company: Company, stocks: readonly Row[], direction: 'in' | 'out', args: object) =>
  page(
    stocks
      .flatMap(({ id }) => company.records.leadingTo('FactoryStockHistory', 'stockId', id))
      .filter((move) => move.direction === direction),
    args,
  );

/** What is being made, lies in the warehouses and lies at factories. */
export const stocks: Rules = {
  'Query.productionProducts': (args, company) => {
    // The plans are kept apart from the groups because the two totals count different things, both
    // across all pages. Three plans for variants a, a and b of one product give a `totalCount` of
    // 1 and a `totalProductVariantsCount` of 2.
    const plans = company.search('Production', 'productionProducts', args);
    const products = grouped(plans, (plan) => company.read(plan, 'productVariant.product'));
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
      grouped(company.search('Production', 'productionProductVariants', args), ({ productVariantId }) =>
        company.find('ProductVariant', productVariantId),
      ).map(([productVariant, own]) => ({ productVariant, ...planFigures(own) })),
      args,
    ),

  'Query.warehouseProductVariants2': (args, company) => {
    // Rolls with a `parentId` are left out along with those not in stock, and every count and sum
    // below starts from this list.
    const rolls = company
      .search('BatchCloth', 'warehouseProductVariants2', args)
      .filter(({ stockStatus, parentId }) => stockStatus === 'in_stock' && !parentId);
    const variants = grouped(rolls, ({ productVariantId }) =>
      company.find('ProductVariant', productVariantId),
    );
    const nodes = variants.map(([productVariant, own]) => {
      // Only `defective` sets a roll apart, so one without any `qcStatus` counts as normal. The
      // two lists together make up the group: of 5 rolls with 2 defective, 3 are normal.
      const sound = own.filter(({ qcStatus }) => qcStatus !== 'defective');
      const defective = own.filter(({ qcStatus }) => qcStatus === 'defective');
      return {
        productVariant,
        lastInStockAt: own.reduce((latest, { createdAt }) => (createdAt > latest ? createdAt : latest), ''),
        inStockNormalQuantities: asLine(sound.map(balance)),
        inStockNormalBatchCount: sound.length,
        inStockDefectiveQuantities: asLine(defective.map(balance)),
        inStockDefectiveBatchCount: defective.length,
      };
    });
    // Taken from all rolls and variants found, not from the page, so the figures stay the same
    // while somebody pages through.
    const meta = {
      totalCount: variants.length,
      totalBatchCount: rolls.length,
      totalQuantities: asLine(rolls.map(balance)),
    };
    return { ...page(nodes, args), meta };
  },

  'BatchCloth^ProductName': (roll, company) => company.read(roll, 'productVariant.product.name'),

  'Query.factoryTotalStock': ({ productVariantId, factoryId }, company) => {
    const held = stocksOf(company, productVariantId).filter((stock) => stock.factoryId === factoryId);
    // Nothing held gives null, and `atFactory` is not called, as it would fail on an empty list.
    return held.length ? atFactory(held) : null;
  },
  'Query.factoryTotalStocks': ({ productVariantId }, company) =>
    grouped(stocksOf(company, productVariantId), ({ factoryId }) => company.find('Factory', factoryId)).map(
      ([, held]) => atFactory(held),
    ),
  'Query.productVariantsInRawClothsStock': (_, company) =>
    grouped(company.all('RawClothsStock'), ({ productVariantId }) =>
      company.find('ProductVariant', productVariantId),
    ).map(([productVariant, held]) => ({
      id: productVariant.id,
      productVariant,
      quantityInFactoryStockWithUnit: asLine(held.map(inUnit)) ?? '0',
      defectiveQuantityInFactoryStockWithUnit:
        asLine(held.map((stock) => ({ value: stock.defectiveQuantity, unit: stock.quantityUnit }))) ?? '0',
    })),
  'FactoryTotalStock.stocks': ({ rows }, _, args) => page(rows, args),
  'FactoryTotalStock.inHistories': ({ rows }, company, args) => moves(company, rows, 'in', args),
  'FactoryTotalStock.outHistories': ({ rows }, company, args) => moves(company, rows, 'out', args),
  'Query.rawClothsUsagesMeta': ({ productVariantId, rawNum }, company) => {
    const variant = company.find('ProductVariant', productVariantId);
    // Without a `rawNum` all usages of the variant count. With one, only those whose stock bears
    // that number do.
    const usages = company.records
      .leadingTo('RawClothsUsage', 'productVariantId', productVariantId)
      .filter((usage) => !rawNum || company.read(usage, 'rawClothsStock.rawNum') === rawNum);
    // The amounts take the unit of the variant, not one from the usage. The variant may not be
    // found, and the unit is then undefined.
    const amounts = usages.map(({ quantity: value }) => ({ value, unit: variant?.quantityUnit }));
    return { totalCount: usages.length, totalQuantity: asLine(amounts) };
  },
  'ProductVariant.inHistories': ({ id }, company, args) => moves(company, stocksOf(company, id), 'in', args),
  'ProductVariant.outHistories': ({ id }, company, args) =>
    moves(company, stocksOf(company, id), 'out', args),
  'ProductVariant.quantityInFactoryStock': ({ id }, company) =>
    sum(stocksOf(company, id).map(({ quantity }) => quantity)),
};
