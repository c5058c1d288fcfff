import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { looksLike } from '../likeness.ts';
import { isShipped } from './batchCloths.ts';
import { isFinished } from './productions.ts';
import { type Amount, asLine, balance, inUnit, sum, textIn, totalIn, type Unit } from './quantities.ts';

const rollsOf = (company: Company, variant: Row) =>
  company.records.leadingTo('BatchCloth', 'productVariantId', variant.id);

const inStock = (roll: Row) => roll.stockStatus === 'in_stock' && !roll.parentId;
/** In stock, and neither held nor picked for anything. */
const free = (roll: Row) => inStock(roll) && roll.allocStatus === 'pickable';

/** Stock that is kept without rolls (粗码). */
const unrolled = (company: Company, variant: Row, warehouseId?: string) =>
  company.records
    .leadingTo('WarehouseStock', 'productVariantId', variant.id)
    .filter((stock) => !warehouseId || stock.warehouseId === warehouseId);

const within = (company: Company, warehouseId?: string) => (roll: Row) =>
  !warehouseId || company.read(roll, 'stockPosition.warehouse.id') === warehouseId;

const quantity = (variant: Row, rolls: readonly Row[]) => totalIn(variant.quantityUnit, rolls.map(balance));

const openLines = (company: Company, variant: Row) =>
  company.records
    .leadingTo('OrderItem', 'productVariantId', variant.id)
    .filter((line) => !company.read(line, 'order.completedAt'));

const lastPrice = (lines: readonly Row[], wanted: (line: Row) => unknown = () => true) =>
  lines.findLast((line) => typeof line.price === 'number' && wanted(line))?.price ?? null;

/** Its lines on shipments to customers, and the rolls that have left on them. */
const sentLines = (company: Company, variant: Row) =>
  company.records.leadingTo('ShipmentItem', 'productVariantId', variant.id);
const sent = (company: Company, variant: Row) =>
  rollsOf(company, variant)
    .filter((roll) => isShipped(roll) && roll.shipmentItemId)
    .map(balance);

const boughtLines = (company: Company, variant: Row) =>
  company.records.leadingTo('RawClothsReceptionItem', 'productVariantId', variant.id);
const onTheWay = (company: Company, variant: Row): Amount[] =>
  boughtLines(company, variant)
    .filter((line) => company.read(line, 'reception.status') === 'purchased')
    .map(({ purchasedQuantity: value, quantityUnit: unit }) => ({ value, unit }));

/** An amount over all variants of a product. */
const overVariants =
  (amounts: (company: Company, variant: Row) => Amount[]) => (product: Row, company: Company) =>
    asLine(company.list(product, 'variants').flatMap((variant) => amounts(company, variant)));

/** The category itself or any below it. */
function isIn(company: Company, categoryId: string | undefined, wanted: string): boolean {
  if (!categoryId || categoryId === wanted) return categoryId === wanted;
  return isIn(company, company.find('ProductCategory', categoryId)?.parentId, wanted);
}

const ancestors = (company: Company, category: Row | undefined): Row[] =>
  category ? [category, ...ancestors(company, company.find('ProductCategory', category.parentId))] : [];

const own = (row: Row | undefined, company: Company) => (row ? company.list(row, 'images') : []);

/** Finds records by a photo of one of the pictures that lie there. */
const byPhoto =
  (...places: string[]) =>
  (row: Row, photo: string, company: Company) =>
    looksLike(
      company,
      places.flatMap((place) => company.list(row, place)),
      photo,
    );

/** A variant without a price of its own costs what its product does. */
const priceOf = (variant: Row, company: Company) =>
  variant.defaultPrice ?? company.find('Product', variant.productId)?.defaultPrice ?? null;

const numbered = (prefix: string, taken: readonly string[]) => {
  const highest = Math.max(
    0,
    ...taken.map((text) => Number(text.startsWith(prefix) && text.slice(prefix.length)) || 0),
  );
  return prefix + String(highest + 1).padStart(4, '0');
};

const nextProductName = (company: Company) =>
  numbered(
    'JC',
    company.all('Product').map(({ name }) => name),
  );

const nextColorCode = (company: Company) =>
  numbered(
    'C',
    company.all('Color').map(({ code }) => code),
  );

/** Of two colours with the same code nobody could tell which one a product has. */
function withFreeCode(color: Row, company: Company) {
  const isTaken = company.all('Color').some(({ id, code }) => code === color.code && id !== color.id);
  if (isTaken) throw new Refusal(`色号 ${color.code} 已存在`);
  return color;
}

/** A factory has one code for each colour or colourway. */
function createOrUpdate(company: Company, type: string, key: string, input: Record<string, string>) {
  const known = company.all(type).find((row) => row[key] === input[key] && row.factoryId === input.factoryId);
  if (known) company.update(type, known.id, { code: input.code });
  else company.create(type, input);
}

/** What moved in a period and what was there before and after it, as texts with their units. */
function history(company: Company, variants: readonly Row[], args: Record<string, string | undefined>) {
  const { startDate = '', endDate = '9', warehouseId } = args;
  const all = variants.flatMap((variant) => rollsOf(company, variant)).filter(within(company, warehouseId));
  const day = (time?: string) => time?.slice(0, 10) ?? '';
  const during = (time?: string) => day(time) >= startDate && day(time) <= endDate;
  const gone = (roll: Row) => (isShipped(roll) ? (roll.shippedAt ?? roll.updatedAt ?? roll.createdAt) : '9');
  const line = (found: readonly Row[]) => asLine(found.map(balance));
  return {
    inQuantity: line(all.filter((roll) => during(roll.createdAt))),
    outQuantity: line(all.filter((roll) => isShipped(roll) && during(gone(roll)))),
    previousQuantity: line(
      all.filter((roll) => day(roll.createdAt) < startDate && day(gone(roll)) >= startDate),
    ),
    remainderQuantity: line(
      all.filter((roll) => day(roll.createdAt) <= endDate && day(gone(roll)) > endDate),
    ),
  };
}

/** Where stock lies, as the totals of the stock report name it: rolls, loose stock, at factories, taken for production. */
const places: Record<string, (company: Company, variant: Row) => { amount: Amount; count: number }[]> = {
  batchCloths: (company, variant) =>
    rollsOf(company, variant)
      .filter(inStock)
      .map((roll) => ({ amount: balance(roll), count: 1 })),
  warehouseStock: (company, variant) => stockedAs('WarehouseStock', company, variant),
  factory: (company, variant) => stockedAs('RawClothsStock', company, variant),
  incompletedUsages: (company, variant) =>
    company.records
      .leadingTo('RawClothsUsage', 'productVariantId', variant.id)
      .filter((usage) => !isFinished(company.find('Production', usage.productionId)))
      .map(({ quantity: value, batchCount }) => ({
        amount: { value, unit: variant.quantityUnit },
        count: batchCount ?? 0,
      })),
};

const stockedAs = (type: string, company: Company, variant: Row) =>
  company.records
    .leadingTo(type, 'productVariantId', variant.id)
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

export const products: Rules = {
  ...stockTotals(),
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
      args,
    ),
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
  'ProductVariant.firstImage': (variant, company) => company.list(variant, 'availableImages').slice(0, 1),
  'ProductVariant.unitType': ({ unitType, quantityUnit }) =>
    unitType ?? ({ kg: 'weight', piece: 'piece' }[quantityUnit as string] || 'length'),

  'new Product': () => ({ variantCategory: 'finished', sample: false }),
  'keeps Product': ['variants.OrderItem.productVariant', 'variants.BatchCloth.productVariant'],
  'parts Product': ['variants'],
  'Product?anyCont': (product, text, company) =>
    ['name', 'title', 'aliasName', 'specification', 'variants.variantCode'].some((path) =>
      company.list(product, path).some((found) => String(found).toLowerCase().includes(text.toLowerCase())),
    ),
  'Product?productCategoryId': (product, id, company) => isIn(company, product.categoryId, id),
  'Product?image': byPhoto('images', 'variants.availableImages'),
  'Product.rootCategory': (product, company) =>
    ancestors(company, company.find('ProductCategory', product.categoryId)).at(-1) ?? null,
  'Product.variantsCount': (product, company) => company.list(product, 'variants').length,
  'ProductPage.totalProductVariantsCount': ({ rows }, company) =>
    rows.reduce((count: number, row: Row) => count + company.list(row, 'variants').length, 0),
  'Product.inStockBatchCount': (product, company) => sum(company.list(product, 'variants.countInStock')),
  'Product.inStockQuantity': overVariants((company, variant) =>
    rollsOf(company, variant).filter(inStock).map(balance),
  ),
  'Product.inOrdersQuantity': overVariants((company, variant) => openLines(company, variant).map(inUnit)),
  'Product.inShipmentQuantity': overVariants((company, variant) => sentLines(company, variant).map(inUnit)),
  'Product.inPurchaseQuantity': overVariants(onTheWay),

  'new ProductVariant': ({ productId }, company) => {
    const product = company.find('Product', productId);
    return {
      variantCategory: product?.variantCategory ?? 'finished',
      sample: product?.sample ?? false,
      quantityUnit: 'meter',
    };
  },
  'keeps ProductVariant': ['OrderItem.productVariant', 'BatchCloth.productVariant'],
  'ProductVariant.name': (variant, company) =>
    company.find('Product', variant.productId)?.name ?? variant.name,
  'ProductVariant.title': (variant, company) =>
    company.find('Product', variant.productId)?.title ?? variant.title,
  'ProductVariant.variantType': ({ factoryPatternId }) => (factoryPatternId ? 'pattern' : 'color'),
  'ProductVariant.variantCode': (variant, company) =>
    company.find('FactoryPattern', variant.factoryPatternId)?.variantCode ??
    company.find('Color', variant.colorId)?.code ??
    variant.variantCode,
  'ProductVariant.availableImages': (variant, company) => {
    const sources = [
      variant,
      company.find('FactoryPattern', variant.factoryPatternId),
      company.find('Color', variant.colorId),
      company.find('Product', variant.productId),
    ];
    return sources.map((row) => own(row, company)).find((images) => images.length) ?? [];
  },
  'ProductVariant.defaultPrice': (variant, company, args) =>
    (args?.currencyUnit && variant.prices?.find((price: Row) => price.currencyUnit === args.currencyUnit)) ||
    priceOf(variant, company),
  'ProductVariant.prices': (variant, company) =>
    variant.prices ?? [priceOf(variant, company)].filter((price) => price),
  'ProductVariant.recentOrderPrice': ({ id }, company, { customerId }) =>
    lastPrice(
      company.records.leadingTo('OrderItem', 'productVariantId', id),
      (line) => !customerId || company.find('Order', line.orderId)?.customerId === customerId,
    ),
  'ProductVariant.recentShipmentPrice': (variant, company, { customerId }) =>
    lastPrice(
      sentLines(company, variant),
      (line) => !customerId || company.find('Shipment', line.shipmentId)?.customerId === customerId,
    ),
  'ProductVariant.recentRawClothsReceptionPrice': (variant, company) =>
    lastPrice(boughtLines(company, variant)),
  'ProductVariant.quantityInShipments': (variant, company) =>
    totalIn(variant.quantityUnit, sentLines(company, variant).map(inUnit)),
  'ProductVariant.shippedQuantityInShipments': (variant, company) =>
    totalIn(variant.quantityUnit, sent(company, variant)),
  'ProductVariant.shippedQuantityLengthInShipments': (variant, company) =>
    asLine(sent(company, variant).filter(({ unit }) => unit === 'meter' || unit === 'yard')),
  'ProductVariant.shippedQuantityWeightInShipments': (variant, company) =>
    asLine(sent(company, variant).filter(({ unit }) => unit === 'kg')),
  'ProductVariant.countInStock': (variant, company) => rollsOf(company, variant).filter(inStock).length,
  'ProductVariant.quantityInStock': (variant, company) =>
    quantity(variant, rollsOf(company, variant).filter(inStock)),
  'ProductVariant.countInStockStatus': (variant, company) => rollsOf(company, variant).filter(free).length,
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
  'ProductVariant.quantityInOrders': (variant, company) =>
    totalIn(variant.quantityUnit as Unit, openLines(company, variant).map(inUnit)),
  'ProductVariant.batchCloths2': (variant, company, { warehouseId, sample, ...args }) =>
    page(
      rollsOf(company, variant)
        .filter(free)
        .filter(within(company, warehouseId))
        .filter((roll) => typeof sample !== 'boolean' || !!roll.sample === sample),
      args,
    ),

  'ProductVariant?stockStatuses': (variant, _, company, { warehouseId }) =>
    rollsOf(company, variant).some((roll) => free(roll) && within(company, warehouseId)(roll)),
  /** Says only which stock `stockStatuses` means. */
  'ProductVariant?warehouseId': () => true,
  /** Narrows nothing: what the customer has ordered comes first. */
  'ProductVariant?customerId': () => true,
  'Query.productVariants': (args, company) => {
    const rows = company.search('ProductVariant', 'productVariants', args);
    if (!args.customerId) return page(rows, args);
    const ordered = new Set(
      company.records
        .leadingTo('Order', 'customerId', args.customerId)
        .flatMap((order) => company.list(order, 'items.productVariant.id')),
    );
    return page(
      [...rows.filter(({ id }) => ordered.has(id)), ...rows.filter(({ id }) => !ordered.has(id))],
      args,
    );
  },
  'ProductVariant?shipperType': () => true,
  'ProductVariant?shipperId': (variant, id, company, { shipperType }) =>
    shipperType === 'Factory' ||
    company.list(variant, 'productVariantSuppliers').some(({ supplierId }) => supplierId === id),
  'ProductVariant?productCategoryId': (variant, id, company) =>
    isIn(company, company.find('Product', variant.productId)?.categoryId, id),
  'ProductVariant?image': byPhoto('availableImages'),
  'Query.autoProductName': (_, company) => nextProductName(company),

  'Query.nextColorCode': (_, company) => nextColorCode(company),
  'Mutation.createColor': (input, company) => ({
    color: company.create('Color', withFreeCode(input, company)),
  }),
  'Mutation.updateColor': (input, company) => ({
    color: company.update('Color', input.id, withFreeCode(input, company)),
  }),
  'keeps Color': ['ProductVariant.color'],
  'keeps Pattern': ['factoryPatterns.ProductVariant.factoryPattern'],
  'parts Pattern': ['factoryPatterns'],
  'keeps FactoryPattern': ['ProductVariant.factoryPattern'],
  'Pattern?image': byPhoto('images', 'factoryPatterns.images'),
  'Pattern?filterFactoryPatternsByImage': () => true,
  /** A pattern without a picture of its own shows its first colourway. */
  'Pattern.images': ({ id, imageIds }, company) =>
    [imageIds, ...company.records.leadingTo('FactoryPattern', 'patternId', id).map((way) => way.imageIds)]
      .map((ids: string[] = []) => ids.flatMap((each) => company.find('Attachment', each) ?? []))
      .find((images) => images.length) ?? [],
  'PatternPage.count': ({ rows }) => rows.length,
  'PatternPage.patternColorsCount': ({ rows }, company) =>
    rows.reduce((count: number, row: Row) => count + company.list(row, 'factoryPatterns').length, 0),
  'new Pattern': (_, company) => {
    const name = numbered(
      'HX',
      company.all('Pattern').map((pattern) => pattern.name),
    );
    return { name, number: name };
  },
  'new FactoryPattern': ({ patternId }, company) => {
    const pattern = company.find('Pattern', patternId);
    const count = company.records.leadingTo('FactoryPattern', 'patternId', patternId).length;
    return { variantCode: `${pattern?.name ?? 'HX'}-${count + 1}` };
  },
  'Mutation.createFactoryPattern': (input, company) => ({
    factoryPattern: company.create('FactoryPattern', { ...input, syncAi: undefined }),
  }),
  'Mutation.batchCreateFactoryPatterns': ({ patternId, items }, company) => ({
    factoryPatterns: (items ?? []).map((item: object) =>
      company.create('FactoryPattern', { ...item, patternId }),
    ),
  }),
  'Mutation.updateFactoryPattern': (input, company) => {
    company.update('FactoryPattern', input.id, { ...input, syncAi: undefined });
  },
  'Mutation.createOrUpdateFactoryPatternColor': (input, company) =>
    createOrUpdate(company, 'FactoryPatternColor', 'factoryPatternId', input),
  'Mutation.createOrUpdateFactoryColor': (input, company) =>
    createOrUpdate(company, 'FactoryColor', 'colorId', input),

  'ProductCategory?productCategoryAncestorId': (category, id) => category.parentId === id,
  'Query.productCategories': ({ productCategoryAncestorId: parent }, company) =>
    company.all('ProductCategory').filter(({ parentId }) => (parentId ?? null) === (parent || null)),
  'ProductCategory.childrenCount': (category, company) => company.list(category, 'children').length,
  'ProductCategory.selfAndAncestors': (category, company) => ancestors(company, category),
  'keeps ProductCategory': ['children', 'Product.category'],

  'Mutation.batchCreateProductVariants': (input, company) => {
    const {
      productId,
      product: values,
      colorIds = [],
      factoryPatternIds = [],
      autoGenName: _,
      ...rest
    } = input;
    const {
      price,
      lowestPrice,
      cost,
      currencyUnit,
      lowestQuantity,
      properties,
      images,
      orderTypeId: __,
      ...variant
    } = rest;
    if (!productId && values?.name && company.all('Product').some(({ name }) => name === values.name)) {
      return { productVariants: [], error: { message: '货号已存在' } };
    }
    const currency = currencyUnit ?? 'rmb';
    const priceUnit = `${currency}_${variant.quantityUnit ?? 'meter'}`;
    // Variants for which no price is named cost what their product does.
    const isPriced = [price, lowestPrice, cost].some((amount) => amount != null);
    const defaultPrice = isPriced
      ? { price, lowestPrice, cost, currencyUnit: currency, priceUnit }
      : undefined;
    const product = productId
      ? company.update('Product', productId, values ?? {})
      : company.create('Product', {
          ...values,
          name: values?.name || nextProductName(company),
          variantCategory: variant.variantCategory,
          sample: variant.sample,
          images,
          defaultPrice,
        });
    const kinds = [
      ...colorIds.map((colorId: string) => ({ colorId })),
      ...factoryPatternIds.map((factoryPatternId: string) => ({ factoryPatternId })),
    ];
    const common = {
      ...variant,
      lowestQuantity,
      properties,
      images,
      defaultPrice,
      skuCost: cost,
      productId: product.id,
    };
    return {
      product,
      productVariants: kinds.map((kind) => company.create('ProductVariant', { ...common, ...kind })),
    };
  },
  'Mutation.replaceRawCloth': ({ ids, replaceWith }, company) => {
    if (ids.includes(replaceWith)) throw new Refusal('不能用坯布替换其自身');
    company.merge('RawCloth', replaceWith, ids);
  },
};
