import type { SelectOption } from '@/Components/Pickers/options';
import type {
  LabelStyleFragment,
  ProductOptionsQuery,
  ProductVariantOptionsQuery,
  SoldProductFragment,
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
  'prices',
  'recentOrderPrice',
  'recentShipmentPrice',
  'product',
  'availableImages',
  'reorderCount',
  'rawCloth',
  'quantityInWarehouseStock',
  'batchCountInWarehouseStock',
  'countInStockStatus',
  'batchCloths2',
] as const satisfies (keyof Variant)[];

/** Only pickers ask for all of the product. */
export type KnownVariant = Omit<Partial<Variant>, 'product'> & {
  product?: (SoldProductFragment & Partial<Variant['product']>) | null;
};

export type LineVariant = { id: string } & Pick<KnownVariant, (typeof keptOfVariant)[number]>;

export type UnitOption = { value: string; label: string };
export type VariantOption<Data = LineVariant> = SelectOption<Data> & { value: string; data: Data };
/** A chosen variant as the form holds it: as a picker offers it or as a line has kept it. */
export type ChosenVariant = VariantOption<{ id: string } & KnownVariant>;
type LabelStyleOption = SelectOption<LabelStyleFragment> & { value: string };

export type ProductOption = {
  value: string;
  label: string;
  data?: ProductOptionsQuery['products']['nodes'][number];
  /** Chosen in the product list, and not taken over from a pattern. */
  type?: 'selectProduct' | null;
};

/** What every line has, and what the form has once for all patterns chosen. Numbers are texts, as they were typed. */
type Common = {
  product?: ProductOption;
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
};

/** An entry of a draft's `products`, which are keyed by `id`. See `customTextOf` for the company's own fields. */
export type ProductLine = Common & {
  /** The id of the variant. */
  id: string;
  whether_return: boolean;
  specification?: VariantOption;
  /** In raw-cloth mode, in place of `product` and `specification`. */
  productVariant?: VariantOption;
  yard_count?: string;
  batch_count?: string;
  price?: string;
};

/** A line of any flow, as far as previews read it. */
export type PreviewedLine = { id: string } & Partial<
  Pick<
    ProductLine,
    'product' | 'productVariant' | 'specification' | 'unit' | 'price' | 'tax_rate' | 'moreOrLessWithMark'
  >
>;

/** One text for all patterns, or in detailed mode one for each, by the pattern's id. */
export type Amount = string | { readonly [variantId: string]: string };

/** What the form holds: several patterns make several lines. A caller's `onSubmit` receives it as it is. */
export type LineValues = Common & {
  specification?: ChosenVariant | readonly ChosenVariant[];
  productVariant?: ChosenVariant;
  yard_count?: Amount;
  batch_count?: Amount;
  price?: Amount;
};

/** What a line holds in one of the company's own fields: these lie beside the others, under the attribute's id. */
export const customTextOf = (line: ProductLine, customAttrId: string) =>
  (line as Record<string, any>)[customAttrId] as string | undefined;
