import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { grouped } from './customers.ts';
import { asLine, inUnit, sum } from './quantities.ts';
import { byRecord, numberOf } from './shared.ts';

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

const isOpen = ({ completerId }: Row) => !completerId;
const ofFactory = (company: Company, { id }: Row) =>
  company.records.leadingTo('RawClothsStock', 'factoryId', id);
const usagesOf = (company: Company, stocks: readonly Row[]) =>
  stocks.flatMap(({ id }) => company.records.leadingTo('RawClothsUsage', 'rawClothsStockId', id));

/** Documents without a number are named for what they do. */
const unnumbered: Record<string, string> = {
  RawClothsStock: '期初库存',
  RawClothsTransfer: '转厂',
  RawClothsChange: '库存调整',
};

/** The lines of shipments that were signed for into a stock. */
const receipts = (stock: Row, company: Company): Row[] => [
  ...new Set(
    company
      .list(stock, 'FactoryStockHistory.stock.document')
      .filter(({ __typename }) => __typename === 'RawClothsShipmentItem'),
  ),
];

/** Keeps goods of one category, or those that belong to one of the factory's stocks. */
function sifted(
  rows: readonly Row[],
  company: Company,
  { variantCategory, stockId }: Record<string, string>,
) {
  const stock = company.find('RawClothsStock', stockId);
  return rows.filter(
    (row) =>
      (!variantCategory || company.read(row, 'productVariant.variantCategory') === variantCategory) &&
      (!stock ||
        (row.productVariantId === stock.productVariantId && (row.rawNum ?? stock.rawNum) === stock.rawNum)),
  );
}

export const factories: Rules = {
  'keeps Factory': ['Production.factory', 'Reception.factory', 'RawClothsStock.factory'],

  'Factory.factoryTypes': ({ factoryTypes }, company) =>
    (factoryTypes ?? []).map((type: string) => ({ name: company.shape.textOf('FactoryType', type) })),
  'Factory.allRawClothsStocks': (factory, company) => ofFactory(company, factory).filter(isOpen),
  'Factory.rawClothsStocks': (factory, company, args) =>
    sifted(
      ofFactory(company, factory).filter((stock) => isOpen(stock) === !args.completed),
      company,
      args,
    ),
  'Factory.completedRawClothsStocksCount': (factory, company) =>
    ofFactory(company, factory).filter((stock) => !isOpen(stock)).length,
  'Factory.completedRawClothsStocksUsageQuantity': (factory, company) => {
    const closed = ofFactory(company, factory).filter((stock) => !isOpen(stock));
    return asLine(
      closed.flatMap((stock) =>
        usagesOf(company, [stock]).map((usage) => ({ ...inUnit(stock), value: usage.quantity })),
      ),
    );
  },
  'Factory.rawClothsShipmentItems': ({ id }, company, args) =>
    sifted(
      company.records
        .leadingTo('RawClothsShipment', 'factoryId', id)
        .flatMap((shipment) => company.list(shipment, 'items')),
      company,
      args,
    ),
  'Factory.rawClothsUsages': (factory, company, args) =>
    sifted(usagesOf(company, ofFactory(company, factory)), company, args),
  /** Whether it holds what the recipes of a plan need. */
  'Factory.productionMaterialStockStatus': (factory, company, { productionId }) => {
    const plan = company.find('Production', productionId);
    if (!plan) return null;
    const needed = new Set(company.list(plan, 'recipeGroups.recipes.materialRecord.productVariant.id'));
    const held = ofFactory(company, factory).filter(
      (stock) => isOpen(stock) && needed.has(stock.productVariantId),
    );
    if (needed.size && !held.length) return 'no_stock';
    return held.every((stock) => inUnit(stock).unit === 'kg') ? 'pass' : 'unit_inconformity';
  },
  'RawClothsStock.rawClothsUsagesQuantity': (stock, company) =>
    sum(usagesOf(company, [stock]).map(({ quantity }) => quantity)),
  'ProductVariant.rawClothsStocksQuantity': ({ id }, company) =>
    sum(
      stocksOf(company, id)
        .filter(isOpen)
        .map(({ quantity }) => quantity),
    ),
  'ProductVariant.rawClothsStocksBatchCount': ({ id }, company) =>
    sum(
      stocksOf(company, id)
        .filter(isOpen)
        .map(({ batchCount }) => batchCount),
    ),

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
  /** The record that people know: of a line its document, of a usage its plan. */
  'FactoryStockHistory.trackable': (booking, company) => {
    const document = company.read(booking, 'document');
    const owner = ['production', 'shipment', 'reception'].find((name) => document?.[`${name}Id`]);
    const known =
      owner && document.__typename !== 'RawClothsTransfer' ? company.read(document, owner) : document;
    if (!known) return null;
    const { id, __typename: type, sn = null } = known;
    return { id, type, sn, number: numberOf(company, type, id) ?? unnumbered[type] ?? null };
  },
  'RawClothsStock.rawClothsShipmentItems': receipts,
  'RawClothsStock.factoryNumbers': (stock, company) => [
    ...new Set(receipts(stock, company).flatMap(({ factoryNumber }) => factoryNumber || [])),
  ],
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
  'ProductVariant.quantitiesInFactory': ({ id }, company) => asLine(stocksOf(company, id).map(inUnit)),
  'ProductVariant.quantityInFactoryStock': ({ id }, company) =>
    sum(stocksOf(company, id).map(({ quantity }) => quantity)),
};
