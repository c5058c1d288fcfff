/*
 * Answers queries and computes fields for products, their variants and their categories, and
 * carries out two mutations: adding variants in bulk and replacing one raw cloth by another. Much
 * of a variant is borrowed when it is read: name, code, images and price fall back on its pattern,
 * colour or product, so a change to a product shows in variants that hold no value of their own.
 * The helpers at the top supply what several rules share, such as the climb through categories and
 * the choice of a price. Creating variants relies on the same fallback, since a variant stored
 * without a price is priced by its product later.
 */
import type { Company } from '../engine/company.ts';
import { contains, page } from '../engine/filters.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { byPhoto } from '../likeness.ts';
import { numbered } from './colors.ts';
import { convert, lastPrice, mainCurrency } from './currencies.ts';
import { inStock, rollsOf } from './productStocks.ts';
import { type Amount, asLine, balance, inUnit, sum, totalIn, type Unit } from './quantities.ts';

/**
 * Finds the order items that name the variant and keeps those whose order has no completion time.
 * Both the product's and the variant's quantity in orders rest on this, so a change here moves
 * both figures.
 */
const openLines = (company: Company, variant: Row) =>
  company.records
    .leadingTo('OrderItem', 'productVariantId', variant.id)
    .filter((line) => !company.read(line, 'order.completedAt'));

/** An amount over all variants of a product. */
const overVariants =
  (amounts: (company: Company, variant: Row) => Amount[]) => (product: Row, company: Company) =>
    asLine(company.list(product, 'variants').flatMap((variant) => amounts(company, variant)));

/** The category itself or any below it. */
function isIn(company: Company, categoryId: string | undefined, wanted: string): boolean {
  // Ends the climb either on a match or above the root. With no category left, the comparison
  // gives false for any wanted id that is set.
  if (!categoryId || categoryId === wanted) return categoryId === wanted;
  // Tries again one level up: a category whose parent is the wanted one fails the first call and
  // matches in the second. The parents must form no circle, or the recursion would not end.
  return isIn(company, company.find('ProductCategory', categoryId)?.parentId, wanted);
}

/**
 * Lists the category itself first and its root last. The root category rule takes the last entry,
 * so this order matters.
 */
const ancestors = (company: Company, category: Row | undefined): Row[] =>
  category ? [category, ...ancestors(company, company.find('ProductCategory', category.parentId))] : [];

const own = (row: Row | undefined, company: Company) => (row ? company.list(row, 'images') : []);

/** A variant without a price of its own costs what its product does, unless that is priced in another unit. */
function priceOf(variant: Row, company: Company): Row | null {
  // Reads the stored price of the variant first and asks the product only if there is none.
  const price: Row | undefined =
    variant.defaultPrice ?? company.find('Product', variant.productId)?.defaultPrice;
  // A price that carries no unit is accepted as it is, because there is nothing to compare it
  // with.
  const isOwn = !!variant.defaultPrice || !price?.priceUnit;
  // Compares the end of the price unit with the variant's unit: a product priced in "rmb_meter"
  // serves a variant in meters, while one in kg gets null. The underscore keeps a unit from
  // matching the tail of a longer unit name.
  return price && (isOwn || price.priceUnit.endsWith(`_${inUnit(variant).unit}`)) ? price : null;
}

const nextProductName = (company: Company) =>
  numbered(
    'JC',
    company.all('Product').map(({ name }) => name),
  );

/** The variants that a product has already of those that are to be added to it. */
function twinsOf({ productId, colorIds, factoryPatternIds, rawClothId }: Row, company: Company): Row[] {
  // When a new product is being made there is no product to find, so nothing is held and there are
  // no twins.
  const product = company.find('Product', productId);
  const held: Row[] = product ? company.list(product, 'variants') : [];
  // A twin shares a colour or a pattern and also has the same raw cloth, where null and undefined
  // both mean none. If red is held on cloth A, adding red without a cloth is therefore no
  // repetition.
  return held.filter(
    (variant) =>
      (colorIds?.includes(variant.colorId) || factoryPatternIds?.includes(variant.factoryPatternId)) &&
      (variant.rawClothId ?? null) === (rawClothId ?? null),
  );
}

/** Whatever can't be shown without the cloth that it names. */
const usesOfVariant = [
  'OrderItem',
  'BatchCloth',
  'ShipmentItem',
  'ReceptionItem',
  'RefundItem',
  'PreorderItem',
  'RawClothsReceptionItem',
  'PurchaseRefundItem',
  'TransferShipmentItem',
  'SpotOrderShipmentItem',
  'RawClothsStock',
  'RawClothsUsage',
  'WarehouseStock',
].map((type) => `${type}.productVariant`);

/**
 * The shape of a key tells what its function gets: a dot computes a field from a row, a question
 * mark tests a row against a search argument, and "new" supplies starting values. Plain property
 * access inside a rule, such as variant.prices in the rule for prices, reads the stored value and
 * so doesn't call the rule again.
 */
export const products: Rules = {
  'ProductVariant.firstImage': (variant, company) => company.list(variant, 'availableImages').slice(0, 1),
  'ProductVariant.unitType': ({ unitType, quantityUnit }) =>
    unitType ?? ({ kg: 'weight', piece: 'piece' }[quantityUnit as string] || 'length'),

  'new Product': () => ({ variantCategory: 'finished', sample: false }),
  'keeps Product': usesOfVariant.map((use) => `variants.${use}`),
  'parts Product': ['variants'],
  'Product?anyCont': (product, text, company) =>
    ['name', 'title', 'aliasName', 'specification', 'variants.variantCode'].some((path) =>
      contains(text)(company.list(product, path)),
    ),
  'Product?name': ({ name }, text) => contains(text)([name]),
  'FactoryPattern?variantCode': ({ variantCode }, text) => contains(text)([variantCode]),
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

  'new ProductVariant': ({ productId }, company) => {
    // Category and sample mark are taken over from the product, with the same fallbacks that a new
    // product starts with. The unit is meter whatever the product says.
    const product = company.find('Product', productId);
    return {
      variantCategory: product?.variantCategory ?? 'finished',
      sample: product?.sample ?? false,
      quantityUnit: 'meter',
    };
  },
  'keeps ProductVariant': usesOfVariant,
  'ProductVariant.name': (variant, company) =>
    company.records.get('Product', variant.productId)?.name ?? variant.name,
  'ProductVariant.title': (variant, company) =>
    company.records.get('Product', variant.productId)?.title ?? variant.title,
  'ProductVariant.variantType': ({ factoryPatternId }) => (factoryPatternId ? 'pattern' : 'color'),
  'ProductVariant.variantCode': (variant, company) =>
    company.find('FactoryPattern', variant.factoryPatternId)?.variantCode ??
    company.find('Color', variant.colorId)?.code ??
    variant.variantCode,
  'ProductVariant.availableImages': (variant, company) => {
    // The order is the priority: the variant's own pictures, then the pattern's, the colour's and
    // the product's.
    const sources = [
      variant,
      company.find('FactoryPattern', variant.factoryPatternId),
      company.find('Color', variant.colorId),
      company.find('Product', variant.productId),
    ];
    // Takes the first source that has pictures and doesn't mix sources. With none anywhere the
    // result is an empty list, which the first image rule can slice without a check.
    return sources.map((row) => own(row, company)).find((images) => images.length) ?? [];
  },
  'ProductVariant.defaultPrice': (variant, company, args) =>
    (args?.currencyUnit && variant.prices?.find((price: Row) => price.currencyUnit === args.currencyUnit)) ||
    priceOf(variant, company),
  'ProductVariant.prices': (variant, company) =>
    variant.prices ?? [priceOf(variant, company)].filter((price) => price),
  'ProductVariant.recentOrderPrice': (variant, company, { customerId }) =>
    lastPrice(
      company,
      variant,
      company.records
        .leadingTo('OrderItem', 'productVariantId', variant.id)
        .filter(({ orderId }) => !customerId || company.find('Order', orderId)?.customerId === customerId),
    ),
  'ProductVariant.quantityInOrders': (variant, company) =>
    totalIn(variant.quantityUnit as Unit, openLines(company, variant).map(inUnit)),
  /** Narrows nothing: what the customer has ordered comes first. */
  'ProductVariant?customerId': () => true,
  'Query.productVariants': (args, company) => {
    const found = company.search('ProductVariant', 'productVariants', args);
    // Marks copies with the supplier asked for, so that the mark belongs to this answer and not to
    // the rows that were found.
    const rows = args.shipperId ? found.map((row) => ({ ...row, askedFor: args.shipperId })) : found;
    if (!args.customerId) return page(rows, args);
    // Collects the variants from all orders of the customer. The set drops repeats and makes the
    // two lookups per row below cheap.
    const ordered = new Set(
      company.records
        .leadingTo('Order', 'customerId', args.customerId)
        .flatMap((order) => company.list(order, 'items.productVariant.id')),
    );
    // Sorting comes before paging, since otherwise ordered variants could only move up within
    // their own page. Both groups keep the order of the search: from a, b, c with c ordered comes
    // c, a, b.
    return page(
      [...rows.filter(({ id }) => ordered.has(id)), ...rows.filter(({ id }) => !ordered.has(id))],
      args,
    );
  },
  'ProductVariant?shipperType': () => true,
  /** The variants that are named are priced for him, and not left out. */
  'ProductVariant?shipperId': (variant, id, company, { shipperType, skuIds }) =>
    shipperType === 'Factory' ||
    !!skuIds ||
    company.list(variant, 'productVariantSuppliers').some(({ supplierId }) => supplierId === id),
  /** Pickers show the number beside the name, and people know raw cloth by it. */
  'ProductVariant?nameCont': (variant, text, company) =>
    contains(text)(['name', 'variantCode'].map((name) => company.read(variant, name) ?? '')),
  'ProductVariant?productCategoryId': (variant, id, company) =>
    isIn(company, company.find('Product', variant.productId)?.categoryId, id),
  'ProductVariant?image': byPhoto('availableImages'),
  'Query.autoProductName': (_, company) => nextProductName(company),

  'ProductCategory?productCategoryAncestorId': (category, id) => category.parentId === id,
  'Query.productCategories': ({ productCategoryAncestorId: parent }, company) =>
    company.all('ProductCategory').filter(({ parentId }) => (parentId || null) === (parent || null)),
  'ProductCategory.childrenCount': (category, company) => company.list(category, 'children').length,
  'ProductCategory.selfAndAncestors': (category, company) => ancestors(company, category),
  'keeps ProductCategory': ['children', 'Product.category'],

  'Mutation.batchCreateProductVariants': (input, company) => {
    // What is named here is kept out of the rest, which ends up in the variants. The automatic
    // name flag is taken out only to be dropped.
    const {
      productId,
      product: values,
      colorIds = [],
      factoryPatternIds = [],
      autoGenName: _,
      ...rest
    } = input;
    // Whatever remains in "variant" is stored on each new variant, so an input field that doesn't
    // belong there has to be taken out here, as the order type is.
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
      throw new Refusal('货号已存在');
    }
    // Checked before anything is written. One twin is enough to refuse the whole request,
    // including the colours and patterns that would have been new.
    const twins = twinsOf(input, company);
    if (twins.length) {
      const codes = twins.map((twin) => company.read(twin, 'variantCode')).join('、');
      throw new Refusal(`该产品已有 ${codes}，无需重复添加`);
    }
    const currency = currencyUnit ?? 'rmb';
    // Joins currency and unit in the form that priceOf compares, "rmb_meter" when neither is
    // given.
    const priceUnit = `${currency}_${variant.quantityUnit ?? 'meter'}`;
    // Variants for which no price is named cost what their product does.
    const isPriced = [price, lowestPrice, cost].some((amount) => amount != null);
    // A price of 0 counts as named, because only null and undefined are left out. Without any
    // amount the variants get no price object, which leaves priceOf free to use the product's.
    const defaultPrice = isPriced
      ? { price, lowestPrice, cost, currencyUnit: currency, priceUnit, costUnit: variant.quantityUnit }
      : undefined;
    // An existing product takes only the values meant for it, and the price goes to the new
    // variants alone. A new product also gets the price and images, and a generated name if the
    // given one is empty.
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
    // One variant arises for each colour and one for each pattern, not for each pair: two colours
    // and one pattern make three. With neither, only the product is written.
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
      // This one names no currency.
      skuCost: cost == null ? undefined : convert(company, cost, currency, mainCurrency(company)),
      productId: product.id,
    };
    return {
      product,
      productVariants: kinds.map((kind) => company.create('ProductVariant', { ...common, ...kind })),
    };
  },
  'Mutation.replaceRawCloth': ({ ids, replaceWith }, company) => {
    if (ids.includes(replaceWith)) throw new Refusal('不能用坯布替换其自身');
    // The replacement comes first so that its goods are the ones kept. The ids are read before the
    // cloths are merged, so they don't depend on what the merge leaves behind.
    const goods = [replaceWith, ...ids].map((id) => company.need('RawCloth', id).rawProductVariantId);
    company.merge('RawCloth', replaceWith, ids);
    // What lies in stock and was bought is kept under the goods, not under the cloth.
    const [kept, ...others] = new Set<string>(goods);
    // The set has removed repeats, so goods shared by several cloths aren't merged into
    // themselves, and cloths without goods are filtered out. Goods g1, g2, g1 and none merge g2
    // into g1.
    if (kept) company.merge('ProductVariant', kept, others.filter(Boolean));
  },
};
