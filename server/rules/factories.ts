/*
 * Answers what cloth lies at factories, how it came and went, and what production used of it. The
 * figures start from RawClothsStock rows, found by factory or by variant, and follow links to
 * their histories and usages. Stocks still held and stocks closed by a completer are gathered
 * separately, because lists and totals want one or the other, and usages want both. Amounts may be
 * in different units, so they are added through totalIn for one given unit or through asLine for a
 * text. Filters on stocks, usages and shipment lines share sifted.
 */
import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { bookingsOf, figures, isHeld } from './factoryStocks.ts';
import { isReported } from './productStocks.ts';
import { asLine, inUnit, sum, totalIn } from './quantities.ts';
import { byRecord, numberOf } from './shared.ts';
import { byInitial, isOwed, numbered, paidAhead } from './suppliers.ts';

/** What lies at one factory of one variant, whatever its number: in the unit of the variant. */
function atFactory(company: Company, stocks: readonly Row[]) {
  // The stocks must be at least one and share factory and variant, since both ids are read from
  // the first row. factoryTotalStock checks for an empty list before it calls this.
  const [{ factoryId, productVariantId }] = stocks as [Row];
  const { unit } = inUnit(company.need('ProductVariant', productVariantId));
  // Batch counts have no unit and are simply added, unlike the quantities below.
  const total = (key: string) => sum(stocks.map((stock) => stock[key]));
  // inUnit brings the unit and the value of a stock's own quantity; the value is then replaced by
  // the figure under key, so defective goods are converted by the same unit as good ones.
  const amount = (key: string) =>
    totalIn(
      unit,
      stocks.map((stock) => ({ ...inUnit(stock), value: stock[key] ?? 0 })),
    );
  // The total is no stored record, so its id is put together from variant and factory, such as
  // twill-dyer. The rows travel along because the fields of FactoryTotalStock page through them
  // and their histories.
  return {
    id: `${productVariantId}-${factoryId}`,
    factoryId,
    productVariantId,
    quantity: amount('quantity'),
    quantityWithUnit: asLine(stocks.map(inUnit)),
    batchCount: total('batchCount'),
    defectiveQuantity: amount('defectiveQuantity'),
    defectiveBatchCount: total('defectiveBatchCount'),
    rows: stocks,
  };
}

/** What of a variant lies at factories: in a report, at the one where it looks. */
const reported = (company: Company, variant: Row) =>
  stocksOf(company, variant.id).filter((stock) => isReported(variant, stock));

/**
 * reported, above, may use this before its declaration because it is called only once the module
 * has loaded.
 */
const stocksOf = (company: Company, variantId: string) =>
  company.records
    .leadingTo('RawClothsStock', 'productVariantId', variantId)
    .filter((stock) => isHeld(stock, company));

/**
 * Filtering by direction comes before paging, so a page holds moves of one direction only. The
 * moves are gathered stock after stock, not merged by time.
 */
const moves = (company: Company, stocks: readonly Row[], direction: 'in' | 'out', args: object) =>
  page(
    stocks
      .flatMap(({ id }) => company.records.leadingTo('FactoryStockHistory', 'stockId', id))
      .filter((move) => move.direction === direction),
    args,
  );

const open = (company: Company, { id }: Row) =>
  company.records.leadingTo('RawClothsStock', 'factoryId', id).filter((stock) => isHeld(stock, company));
/**
 * A completer marks a stock as closed; isHeld is not asked here. atAll joins both lists without
 * removing doubles, so a stock must not count as open and closed at once, or its usages would be
 * listed twice.
 */
const closed = (company: Company, { id }: Row) =>
  company.records.leadingTo('RawClothsStock', 'factoryId', id).filter(({ completerId }) => completerId);
/** Closed ones, too: what was used of them stays told. */
const atAll = (company: Company, factory: Row) => [...open(company, factory), ...closed(company, factory)];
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

type Sifting = {
  variantCategory?: string;
  stockId?: string;
  rawNumOrProductVariantRawClothNameCont?: string;
};

/** Keeps goods of one category, of one of the factory's stocks, or with a word in their number or name. */
function sifted(rows: readonly Row[], company: Company, args: Sifting) {
  const { variantCategory, stockId, rawNumOrProductVariantRawClothNameCont: word } = args;
  // A word made of spaces becomes empty here and then filters nothing.
  const wanted = word?.trim().toLowerCase();
  return rows.filter((row) => {
    // A usage has its raw number on the stock it was taken from; stocks and shipment lines are
    // asked for their own.
    const stock = row.__typename === 'RawClothsUsage' ? company.read(row, 'rawClothsStock') : undefined;
    // A row belongs to the stock if it is that stock, if it is a usage of it, or if one of its
    // bookings points there. This is a function, as is texts, so that the lookups run only when
    // that filter is set.
    const isOfStock = () =>
      row.id === stockId ||
      stock?.id === stockId ||
      bookingsOf(company, row).some((booking) => booking.stockId === stockId);
    const texts = () => [
      stock?.rawNum ?? row.rawNum,
      company.read(row, 'productVariant.name'),
      company.read(row, 'productVariant.rawCloth.name'),
    ];
    // Filters that are not set let the row pass, and those that are set must hold together. The
    // word matches part of a text in either case: ' p1 ' finds the raw number P1.
    return (
      (!variantCategory || company.read(row, 'productVariant.variantCategory') === variantCategory) &&
      (!stockId || isOfStock()) &&
      (!wanted || texts().some((text) => text?.toLowerCase().includes(wanted)))
    );
  });
}

/** What factories hold of a variant, in its unit. */
const atFactories = (variant: Row, company: Company) =>
  totalIn(inUnit(variant).unit, stocksOf(company, variant.id).map(inUnit));

/** How much the finished plans made of what they took from a stock: their yields, weighed by what each took. */
function yieldOf(stock: Row, company: Company) {
  const told = usagesOf(company, [stock]).flatMap(({ productionId, quantity }) => {
    const plan = company.find('Production', productionId);
    // A usage whose plan is missing or has no yield yet is left out of both the sum and the
    // weight, so it does not pull the average down.
    const share = plan ? company.read(plan, 'yieldRate') : 0;
    return share ? [{ share, quantity }] : [];
  });
  const used = sum(told.map(({ quantity }) => quantity));
  // Yields of 0.9 on 100 and 0.8 on 300 give (90 + 240) / 400 = 0.825, kept to four decimals.
  // Without a usage that counts the answer is null, which also avoids a division by 0.
  return used
    ? Math.round((told.reduce((all, { share, quantity }) => all + share * quantity, 0) / used) * 1e4) / 1e4
    : null;
}

/**
 * A stock is empty when each figure named in figures is 0 or missing; goods that are merely
 * defective keep it in the lists if figures names them.
 */
const nothing = (stock: Row) => !figures.some((name) => stock[name]);

/**
 * sifted returns a new array, so the usages can be sorted in place without disturbing stored
 * lists. A new factory gets a generated number when the input has none or an empty one.
 */
export const factories: Rules = {
  'keeps Factory': ['Production.factory', 'Reception.factory', 'RawClothsStock.factory'],

  'Factory.factoryTypes': ({ factoryTypes }, company) =>
    (factoryTypes ?? []).map((type: string) => ({ name: company.shape.textOf('FactoryType', type) })),
  'Factory.depositAmount': paidAhead,
  'Factory?factoryType': ({ factoryTypes }, type) => !!factoryTypes?.includes(type),
  'Factory?withRemainderAmount': isOwed,
  'Mutation.createFactory': (input, company) => ({
    factory: company.create('Factory', {
      ...input,
      number: input.number || numbered(company, 'Factory', 'GC'),
    }),
    error: null,
  }),
  'Factory.allRawClothsStocks': (factory, company) => open(company, factory),
  /** What was entered last is what somebody looks for. */
  'Factory.rawClothsStocks': (factory, company, args) =>
    sifted((args.completed ? closed : open)(company, factory), company, args).toReversed(),
  'Factory.completedRawClothsStocksCount': (factory, company) => closed(company, factory).length,
  'Factory.completedRawClothsStocksUsageQuantity': (factory, company) =>
    asLine(
      closed(company, factory).flatMap((stock) =>
        usagesOf(company, [stock]).map((usage) => ({ ...inUnit(stock), value: usage.quantity })),
      ),
    ),
  'Factory.rawClothsShipmentItems': ({ id }, company, args) =>
    sifted(
      company.records
        .leadingTo('RawClothsShipment', 'factoryId', id)
        .flatMap((shipment) => company.list(shipment, 'items')),
      company,
      args,
    ),
  /** The newest first. */
  'Factory.rawClothsUsages': (factory, company, args) =>
    sifted(usagesOf(company, atAll(company, factory)), company, args).sort((one, other) =>
      one.createdAt < other.createdAt ? 1 : -1,
    ),
  /** Whether it holds what the recipes of a plan need. */
  'Factory.productionMaterialStockStatus': (factory, company, { productionId }) => {
    const plan = company.find('Production', productionId);
    if (!plan) return null;
    const needed = new Set(company.list(plan, 'recipeGroups.recipes.materialRecord.productVariant.id'));
    const held = open(company, factory).filter((stock) => needed.has(stock.productVariantId));
    // no_stock means that none of the needed variants is held. A plan without needs goes on to the
    // next line and passes there, because every is true for an empty list.
    if (needed.size && !held.length) return 'no_stock';
    return held.every((stock) => inUnit(stock).unit === 'kg') ? 'pass' : 'unit_inconformity';
  },
  'RawClothsStock.rawClothsUsagesQuantity': (stock, company) =>
    sum(usagesOf(company, [stock]).map(({ quantity }) => quantity)),
  'RawClothsStock.yieldRate': yieldOf,
  'ProductVariant.rawClothsStocksQuantity': atFactories,
  'ProductVariant.rawClothsStocksBatchCount': (variant, company) =>
    sum(reported(company, variant).map(({ batchCount }) => batchCount)),

  'Query.factoriesGrouped': byInitial('Factory', 'factoriesGrouped'),

  'Query.factoryTotalStock': ({ productVariantId, factoryId }, company) => {
    // Narrowing to the factory first lets an empty result answer null instead of reaching
    // atFactory, which needs a first row.
    const held = stocksOf(company, productVariantId).filter((stock) => stock.factoryId === factoryId);
    return held.length ? atFactory(company, held) : null;
  },
  'Query.factoryTotalStocks': ({ productVariantId }, company) =>
    byRecord(stocksOf(company, productVariantId), ({ factoryId }) => company.find('Factory', factoryId)).map(
      ([, held]) => atFactory(company, held),
    ),
  'Query.productVariantsInRawClothsStock': (_, company) =>
    byRecord(
      company.all('RawClothsStock').filter((stock) => isHeld(stock, company) && !nothing(stock)),
      ({ productVariantId }) => company.find('ProductVariant', productVariantId),
    )
      .filter(([{ variantCategory }]) => variantCategory === 'finished')
      .map(([productVariant, held]) => ({
        id: productVariant.id,
        productVariant,
        quantityInFactoryStockWithUnit: asLine(held.map(inUnit)) ?? '0',
        defectiveQuantityInFactoryStockWithUnit:
          asLine(held.map((stock) => ({ ...inUnit(stock), value: stock.defectiveQuantity ?? 0 }))) ?? '0',
      })),
  'Query.rawClothsStocks': (args, company) => {
    // enableSetting lets empty stocks into the list, while the two orderBy arguments change
    // nothing but the order.
    const { enableSetting, orderByProductionId, orderByProductName } = args;
    const plan = company.find('Production', orderByProductionId);
    const cloth = plan && company.read(plan, 'productVariant.rawCloth')?.rawProductVariantId;
    /** First what the plan is made of, then its other colours. */
    const rankOf = ({ productVariantId }: Row) => {
      // Lower ranks come first. For a plan, the raw variant behind its product ranks 0, as does
      // the product itself if it bears the wanted name; other variants of that name rank 1 and the
      // rest 2.
      if (productVariantId === cloth) return 0;
      const name =
        orderByProductName && company.read(company.need('ProductVariant', productVariantId), 'name');
      if (!name || name !== orderByProductName) return 2;
      return productVariantId === plan?.productVariantId ? 0 : 1;
    };
    const found = company
      .search('RawClothsStock', 'rawClothsStocks', args)
      .filter((stock) => isHeld(stock, company) && (enableSetting || !nothing(stock)));
    // toSorted is stable, so stocks of equal rank keep the order of the search. Sorting comes
    // before paging, or the best matches could end up on a later page.
    return page(
      found.toSorted((one, other) => rankOf(one) - rankOf(other)),
      args,
    );
  },
  /** These only sort and widen the list. */
  'RawClothsStock?enableSetting': () => true,
  'RawClothsStock?orderByProductionId': () => true,
  'RawClothsStock?orderByProductName': () => true,
  'RawClothsStock?variantCategory': (stock, category, company) =>
    company.find('ProductVariant', stock.productVariantId)?.variantCategory === category,
  'RawClothsStock?rawClothNameCont': (stock, word, company) =>
    sifted([stock], company, { rawNumOrProductVariantRawClothNameCont: word }).length > 0,
  /** The record that people know: of a line its document, of a usage its plan. */
  'FactoryStockHistory.trackable': (booking, company) => {
    const document = company.read(booking, 'document');
    // The first id that is set decides, in this order: a document with both a productionId and a
    // shipmentId leads to its production.
    const owner = ['production', 'shipment', 'reception'].find((name) => document?.[`${name}Id`]);
    // A transfer stands for itself even if it carries one of these ids.
    const known =
      owner && document.__typename !== 'RawClothsTransfer' ? company.read(document, owner) : document;
    if (!known) return null;
    const { id, __typename: type, sn = null } = known;
    // Without a number the name from unnumbered is shown, such as 转厂 for a transfer, and null for
    // a type that is not listed there.
    return { id, type, sn, number: numberOf(company, type, id) ?? unnumbered[type] ?? null };
  },
  'RawClothsStock.rawClothsShipmentItems': receipts,
  'RawClothsStock.factoryNumbers': (stock, company) => [
    ...new Set(receipts(stock, company).flatMap(({ factoryNumber }) => factoryNumber || [])),
  ],
  'FactoryTotalStock.stocks': ({ rows }, _, args) => page(rows, args),
  'FactoryTotalStock.inHistories': ({ rows }, company, args) => moves(company, rows, 'in', args),
  'FactoryTotalStock.outHistories': ({ rows }, company, args) => moves(company, rows, 'out', args),
  'Query.rawClothsUsagesMeta': ({ productVariantId, rawNum, factoryId, ...args }, company) => {
    // The usages come from the first source given: the variant, else the factory with its closed
    // stocks, else the stock. These three names are handled here and the remaining arguments go to
    // sifted. rawNum must match exactly, whereas the word in sifted may match a part.
    const usages = sifted(
      productVariantId
        ? company.records.leadingTo('RawClothsUsage', 'productVariantId', productVariantId)
        : factoryId
          ? usagesOf(company, atAll(company, company.need('Factory', factoryId)))
          : company.records.leadingTo('RawClothsUsage', 'rawClothsStockId', args.stockId),
      company,
      args,
    ).filter((usage) => !rawNum || company.read(usage, 'rawClothsStock.rawNum') === rawNum);
    // The stock's unit goes before the variant's, since the quantity was drawn from that stock.
    const amounts = usages.map((usage) => ({
      value: usage.quantity,
      unit:
        company.read(usage, 'rawClothsStock.quantityUnit') ??
        company.read(usage, 'productVariant.quantityUnit'),
    }));
    return { totalCount: usages.length, totalQuantity: asLine(amounts) };
  },
  'ProductVariant.inHistories': ({ id }, company, args) => moves(company, stocksOf(company, id), 'in', args),
  'ProductVariant.outHistories': ({ id }, company, args) =>
    moves(company, stocksOf(company, id), 'out', args),
  'ProductVariant.quantitiesInFactory': (variant, company) => asLine(reported(company, variant).map(inUnit)),
  'ProductVariant.quantityInFactoryStock': atFactories,
};
