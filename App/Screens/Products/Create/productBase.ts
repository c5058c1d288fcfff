/*
 * Holds what the product forms have in common: the shape of their entries, the descriptions of the
 * fields, and the way from a record to a form and on to a request. `baseOf` turns a queried
 * product into starting values, and `baseInput` turns the entries into the input that is sent.
 * Units and tags are choices in between: a unit is built from its label and sent by its `value`, a
 * tag is sent by its `label`. A new entry therefore has to be added to the type, the fields and
 * both conversions.
 */
import type { GramWeightUnit, NewProductInput, ProductQuery, WidthUnit } from '@/Data/generated/graphql';
import type { Choice } from '@/Forms/defineForm';
import { measureUnit } from '@/Forms/fields/measureUnit';
import { notNegative } from '@/Forms/fields/notNegative';
import { measuresOf } from '@/Forms/productLine/prefill';
import { namedOption, unitOption } from '@/Forms/recordOptions';

/** What a product is called, made of and measured as, in the forms that make or change one. */
export type ProductBase = {
  title?: string;
  aliasName?: string;
  enName?: string;
  orderNumberPrefix?: string;
  compositionsNote?: string;
  compsNote?: string;
  specification?: string;
  note?: string;
  width?: string;
  widthUnit?: Choice;
  gramWeight?: string;
  gramWeightUnit?: Choice;
  tags?: readonly Choice[];
};

/**
 * Spread into the descriptions of width and gram weight, so both take numbers of at most 10
 * characters. Their values are still strings in `ProductBase`.
 */
const measure = { type: 'number', maxLength: 10 } as const;

/**
 * Each key equals the `name` that its description carries, and these are the keys of
 * `ProductBase`. `as const` keeps the names as literals, so that they can be checked against the
 * keys of a form.
 */
export const baseFields = {
  title: { name: 'title', label: '品名' },
  tags: { name: 'tags', label: '产品标签', type: 'tags', of: 'product' },
  compositionsNote: { name: 'compositionsNote', label: '产品成分及占比', type: 'note' },
  compsNote: { name: 'compsNote', label: '产品comp', type: 'note' },
  specification: { name: 'specification', label: '规格' },
  aliasName: { name: 'aliasName', label: '别名' },
  enName: { name: 'enName', label: '英文名' },
  orderNumberPrefix: { name: 'orderNumberPrefix', label: '订单编号前缀' },
  gramWeight: { name: 'gramWeight', label: '克重', ...measure, rules: [notNegative('克重')] },
  gramWeightUnit: measureUnit('gramWeightUnit', '克重单位'),
  width: { name: 'width', label: '门幅', ...measure, rules: [notNegative('门幅')] },
  widthUnit: measureUnit('widthUnit', '门幅单位'),
  note: { name: 'note', label: '备注' },
} as const;

/**
 * Binds `baseOf` to the query: an entry of `ProductBase` that the queried product lacks is a type
 * error here. The two units are excepted, because a record has them as labels.
 */
type Product = Pick<
  NonNullable<ProductQuery['product']>,
  Exclude<keyof ProductBase, 'widthUnit' | 'gramWeightUnit'> | 'widthUnitLabel' | 'gramWeightUnitLabel'
>;

/** What a form begins with that changes a product. */
export const baseOf = (product: Product) => ({
  title: product.title,
  aliasName: product.aliasName,
  enName: product.enName,
  orderNumberPrefix: product.orderNumberPrefix,
  specification: product.specification,
  compositionsNote: product.compositionsNote,
  compsNote: product.compsNote,
  note: product.note,
  ...measuresOf(product),
  widthUnit: product.widthUnitLabel && unitOption(product.widthUnitLabel),
  gramWeightUnit: product.gramWeightUnitLabel && unitOption(product.gramWeightUnitLabel),
  tags: product.tags.map(namedOption),
});

/** What a request says of a product: tags go by their names, and an emptied measure is none. */
export const baseInput = (base: ProductBase) =>
  ({
    title: base.title,
    aliasName: base.aliasName,
    enName: base.enName,
    orderNumberPrefix: base.orderNumberPrefix,
    specification: base.specification,
    compositionsNote: base.compositionsNote,
    compsNote: base.compsNote,
    note: base.note,
    width: base.width || null,
    widthUnit: base.widthUnit?.value as WidthUnit | undefined,
    gramWeight: base.gramWeight || null,
    gramWeightUnit: base.gramWeightUnit?.value as GramWeightUnit | undefined,
    tags: base.tags?.map(({ label }) => label),
  }) satisfies NewProductInput;
