import type { SelectOption } from '@/Components/Pickers/options';
import type {
  LabelStyleFragment,
  ProductOptionsQuery,
  ProductVariantOptionsQuery,
} from '@/Data/generated/graphql';
import type { moreOrLessMark } from '@/Utilities/optionConstants';

// What the forms of product lines hold, and what they write into the drafts of the create flows.

/** A pattern or a raw cloth, as the pickers of the form offer it. */
export type Variant = ProductVariantOptionsQuery['productVariants']['nodes'][number];

/** The part of it that a line keeps: what previews show, and what the form needs when the line is edited. */
export const keptOfVariant = [
  'name',
  'variantCode',
  'variantTypeLabel',
  'quantityUnitLabel',
  'availableImages',
  'reorderCount',
  'rawCloth',
  'product',
  'quantityInWarehouseStock',
  'batchCountInWarehouseStock',
  'countInStockStatus',
  'batchCloths2',
] as const satisfies (keyof Variant)[];

export type LineVariant = { id: string } & Partial<Pick<Variant, (typeof keptOfVariant)[number]>>;

type Option<Data = never> = SelectOption<Data> & { value: string };

export type VariantOption<Data = LineVariant> = Option<Data> & { data: Data };
export type UnitOption = { value: string; label: string };
export type LabelStyleOption = Option<LabelStyleFragment>;

type ProductOption = {
  value: string;
  label: string;
  data?: ProductOptionsQuery['products']['nodes'][number];
  /** Chosen in the product list, and not taken over from a pattern. */
  type?: 'selectProduct' | null;
};

/** What every line has, and what the form has once for all patterns chosen. Numbers are texts, as they were typed. */
type Common = {
  product?: ProductOption;
  /** In raw-cloth mode, in place of `product` and `specification`. */
  productVariant?: VariantOption;
  unit?: UnitOption;
  /** In per cent. */
  tax_rate?: string;
  /** How much more or less may be delivered, in per cent. */
  moreOrLessWithMark?: { value?: string; mark: (typeof moreOrLessMark)[number] };
  /** The customer's own number for it. */
  aliasName?: string;
  preCost?: string;
  width?: string;
  widthUnit?: UnitOption;
  gramWeight?: string;
  gramWeightUnit?: UnitOption;
  labelStyleIds?: readonly LabelStyleOption[];
  /** The company's own fields, by the id of the custom attribute. */
  [customAttrId: `${number}`]: string | undefined;
};

/** An entry of a draft's `products`, which are keyed by `id`. */
export type ProductLine = Common & {
  /** The variant's. */
  id: string;
  whether_return: boolean;
  specification?: VariantOption;
  yard_count?: string;
  batch_count?: string;
  price?: string;
};

/** One text for all patterns, or in detailed mode one for each, by the pattern's id. */
export type Amount = string | { readonly [variantId: string]: string };

/** What the form holds: several patterns make several lines. A caller's `onSubmit` receives it as it is. */
export type LineValues = Common & {
  specification?: VariantOption | readonly VariantOption[];
  yard_count?: Amount;
  batch_count?: Amount;
  price?: Amount;
};
