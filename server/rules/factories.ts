import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { grouped } from './customers.ts';
import { asLine, inUnit, sum } from './quantities.ts';
import { byRecord } from './shared.ts';

const byInitial = (type: string, field: string) => (args: object, company: Company) =>
  grouped(
    company.search(type, field, args).map(({ id, name, number = null, phone = null }) => ({
      id,
      name: name as string,
      number,
      phone,
    })),
  );

/** What lies at one factory of one variant, whatever its number. */
function atFactory(stocks: readonly Row[]) {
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

const moves = (company: Company, stocks: readonly Row[], direction: 'in' | 'out', args: object) =>
  page(
    stocks
      .flatMap(({ id }) => company.records.leadingTo('FactoryStockHistory', 'stockId', id))
      .filter((move) => move.direction === direction),
    args,
  );

export const factories: Rules = {
  'Query.factoriesGrouped': byInitial('Factory', 'factoriesGrouped'),
  'Query.suppliersGrouped': byInitial('Supplier', 'suppliersGrouped'),

  'Query.factoryTotalStock': ({ productVariantId, factoryId }, company) => {
    const held = stocksOf(company, productVariantId).filter((stock) => stock.factoryId === factoryId);
    return held.length ? atFactory(held) : null;
  },
  'Query.factoryTotalStocks': ({ productVariantId }, company) =>
    byRecord(stocksOf(company, productVariantId), ({ factoryId }) => company.find('Factory', factoryId)).map(
      ([, held]) => atFactory(held),
    ),
  'Query.productVariantsInRawClothsStock': (_, company) =>
    byRecord(company.all('RawClothsStock'), ({ productVariantId }) =>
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
    const usages = company.records
      .leadingTo('RawClothsUsage', 'productVariantId', productVariantId)
      .filter((usage) => !rawNum || company.read(usage, 'rawClothsStock.rawNum') === rawNum);
    const amounts = usages.map(({ quantity: value }) => ({ value, unit: variant?.quantityUnit }));
    return { totalCount: usages.length, totalQuantity: asLine(amounts) };
  },
  'ProductVariant.inHistories': ({ id }, company, args) => moves(company, stocksOf(company, id), 'in', args),
  'ProductVariant.outHistories': ({ id }, company, args) =>
    moves(company, stocksOf(company, id), 'out', args),
  'ProductVariant.quantityInFactoryStock': ({ id }, company) =>
    sum(stocksOf(company, id).map(({ quantity }) => quantity)),
};
