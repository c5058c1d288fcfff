import type {
  AttachmentSimpleFragment,
  EnumerationQuery,
  LabelStyleFragment,
  ProductVariantFragment,
} from '@/Data/generated/graphql';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { handlePxToMM } from '@/Utilities/numbers';
import { getTextWithPrefix } from '@/Utilities/texts';

// How pickers and drafts name the records that are chosen in many places. Each option carries its record.

/** A record of any kind by its name alone. */
export const namedOption = ({ id, name }: { id: string; name: string }) => ({ value: id, label: name });

/** A kind of step with the factory that it is bound to. */
export const stepOption = <Step extends { id: string; name: string; factory?: { name: string } | null }>(
  step: Step,
) => ({
  value: step.id,
  label: [step.name, step.factory?.name].filter(Boolean).join(' - '),
  data: step,
});

type Coded = Partial<Pick<ProductVariantFragment, 'variantCode' | 'variantTypeLabel'>>;

/** "颜色: C0012"; the code alone for a variant of no kind. */
export const variantText = ({ variantTypeLabel, variantCode }: Coded) =>
  [typeToLabel(variantTypeLabel), variantCode].filter(Boolean).join(': ');

type Pictured = { availableImages: readonly AttachmentSimpleFragment[] };

const picturesOf = ({ availableImages }: Pictured) => availableImages.map(({ url }) => url);

/** A pattern with its raw cloth, as it is offered and shown. */
export const patternText = (variant: Coded & { name?: string; rawCloth?: { name?: string } | null }) =>
  `${variantText(variant)} ( ${variant.name ?? ''} - ${variant.rawCloth?.name ?? '暂无坯布'} )`;

/** A variant as an option. Its cost is for those whose role may see it, and only while they choose. */
export const variantOption = <V extends ProductVariantFragment & { skuCost?: number | null }>(
  variant: V,
  showsCost = false,
) => ({
  value: variant.id,
  label: patternText(variant) + (showsCost && variant.skuCost ? ` - 成本价 ${variant.skuCost} 元` : ''),
  data: variant,
  images: picturesOf(variant),
});

export const rawVariantOption = <V extends Pictured & { id: string; name: string }>(variant: V) => ({
  value: variant.id,
  label: variant.name,
  data: variant,
  images: picturesOf(variant),
});

export const productOption = ({ id, name, title }: { id: string; name: string; title?: string | null }) => ({
  value: id,
  label: name + getTextWithPrefix(title),
});

/** A unit, a status or another such value that a record has, for the field that changes it: without one it is to be chosen. */
export const unitOption = (unit: Label & { name: string }) =>
  unit.name ? { value: unit.name, label: typeToLabel(unit) } : undefined;

/** The values of an enumeration as forms keep them. */
export const enumOptions = ({ __type }: Partial<EnumerationQuery>) =>
  __type?.enumValues?.map(({ value, label }) => ({ value, label: label ?? value }));

/** The kinds of goods that are sold, of all product categories: the others are made or used on the way. */
export const soldCategories = (enumeration: Partial<EnumerationQuery>) =>
  enumOptions(enumeration)?.filter(({ value }) => value !== 'intermediary' && value !== 'material');

/** A label style with its size. */
export function labelStyleOption(style: LabelStyleFragment) {
  const { width, height, dpi } = style.labelSize ?? {};
  const millimetres = (dots?: number | null) => handlePxToMM(dots ?? 0, dpi || 1);
  return {
    value: style.id,
    label: `${style.name} - ${millimetres(width)}mm x ${millimetres(height)}mm`,
    data: style,
    images: style.previewUrl ? [style.previewUrl] : undefined,
    wholeImages: true,
  };
}

type Option<Value> = { value: Value; label: string };

/** What a request says of several choices: the ids of the chosen records. */
export const valuesIn = <Value>(options: readonly Option<Value>[] | null | undefined): Value[] =>
  options?.map(({ value }) => value) ?? [];

/** The same for tags, which are sent by their names. */
export const labelsIn = (options: readonly Option<unknown>[] | null | undefined) =>
  options?.map(({ label }) => label) ?? [];
