import type { PictureEntry } from '@/Components/Pictures/usePictures';
import type {
  BatchCreateProductVariantsInput,
  CurrencyUnit,
  NewProductInput,
  ProductVariantCategory,
  QuantityUnit,
} from '@/Data/generated/graphql';
import { propertyInputs } from '@/Forms/customFields/properties';
import type { Choice } from '@/Forms/defineForm';
import { pictureUploads } from '@/Forms/fields/pictures';
import { isEmpty } from '@/Forms/merging';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { sameValue } from '@/Utilities/sameValue';
import { baseInput, type ProductBase } from './productBase';

/** An article number: that of a product, or a new one, whose value is the number itself. */
export type ArticleNumber = { value: string; label: string; type?: 'new' };

/** The product that has the number already. */
export const productIdOf = (number?: ArticleNumber) => (number?.type === 'new' ? undefined : number?.value);

/** What the form of a new product holds; the company's own fields stand in it under their ids. */
export type NewProduct = ProductBase & {
  product_category?: Choice;
  product?: ArticleNumber;
  autoGenName?: boolean;
  productVariantType?: Choice;
  colorIds?: readonly Choice[];
  factoryPatternIds?: readonly Choice[];
  raw_cloths?: Choice;
  unit?: Choice;
  price?: string;
  lowestPrice?: string;
  cost?: string;
  currencyUnit?: Choice;
  images?: PictureEntry[];
  isDraft?: boolean;
  stockAlertThreshold?: string;
  stockAlertThresholdUnit?: Choice;
  lowestQuantity?: string;
  showDynamic?: boolean;
  /** What the form has filled in of the product whose number was chosen. */
  read?: Partial<NewProduct>;
};

type Properties = readonly { id: string }[];

type Context = {
  /** The product that the form was opened for. */
  productId?: string;
  variantCategory?: ProductVariantCategory;
  orderTypeId?: string;
  sample?: boolean;
  properties: { ofProduct: Properties; ofVariants: Properties };
  read?: NewProduct['read'];
};

const ids = (choices?: readonly Choice[]) => choices?.map(({ value }) => value);
const number = (text?: string) => floatNumberToFixedInSubmit(text);

function productInput(values: NewProduct, ofProduct: Properties): NewProductInput {
  const { product_category, stockAlertThreshold, stockAlertThresholdUnit } = values;
  return {
    ...baseInput(values),
    productCategoryId: product_category?.value,
    stockAlertThreshold: number(stockAlertThreshold),
    stockAlertThresholdUnit: stockAlertThresholdUnit?.value as QuantityUnit | undefined,
    properties: values.showDynamic ? propertyInputs(ofProduct, values) : undefined,
  };
}

/**
 * What was entered for a product that is there already, beside what the form has read of it. A unit alone, which the form
 * fills in itself, says nothing.
 */
function changesTo(product: NewProductInput, known: NewProductInput): NewProductInput {
  const { width, widthUnit, gramWeight, gramWeightUnit, ...others } = product;
  const { stockAlertThreshold, stockAlertThresholdUnit, ...texts } = others;
  const entered = {
    ...texts,
    ...(width && { width, widthUnit }),
    ...(gramWeight && { gramWeight, gramWeightUnit }),
    ...(stockAlertThreshold && { stockAlertThreshold, stockAlertThresholdUnit }),
  };
  const changes = Object.entries(entered).filter(
    ([name, value]) => !isEmpty(value) && !sameValue(value, known[name as keyof NewProductInput]),
  );
  const properties = product.properties?.filter(({ value }) => value);
  return { ...Object.fromEntries(changes), properties: properties?.length ? properties : undefined };
}

/** The request that makes the variants, and their product where there is none yet. */
export function newProductInput(values: NewProduct, context: Context): BatchCreateProductVariantsInput {
  const { productId: owner, variantCategory, orderTypeId, sample, properties, read = {} } = context;
  const { product, autoGenName } = values;
  const productId = owner ?? productIdOf(product);
  const details = productInput(values, properties.ofProduct);
  return {
    productId,
    product: owner
      ? undefined
      : productId
        ? changesTo(details, productInput(read, []))
        : { ...details, name: product?.label },
    autoGenName,
    orderTypeId,
    variantCategory,
    sample,
    colorIds: ids(values.colorIds),
    factoryPatternIds: ids(values.factoryPatternIds),
    rawClothId: values.raw_cloths?.value,
    quantityUnit: values.unit?.value as QuantityUnit | undefined,
    lowestQuantity: number(values.lowestQuantity),
    price: number(values.price),
    lowestPrice: number(values.lowestPrice),
    cost: number(values.cost),
    currencyUnit: values.currencyUnit?.value as CurrencyUnit | undefined,
    draft: !!values.isDraft,
    images: pictureUploads(values.images),
    properties: values.showDynamic ? propertyInputs(properties.ofVariants, values) : undefined,
  };
}
