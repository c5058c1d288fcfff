import type { MoreOrLessMark, QuantityUnit } from '@/Data/generated/graphql';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { type CustomField, type Entry, getOptionalValues } from '../customFields/values';
import { priceOf, quantityOf, variantOf } from '../productLine/lineTotals';
import { customTextOf, type ProductLine } from '../productLine/ProductLine';

/** The draft of a create flow, as its steps have left it. */
export type FlowDraft<Values> = {
  orderValue?: Values | null;
  products: Readonly<Record<string, ProductLine>>;
  source?: { optionalColumns?: readonly CustomField[] } | null;
  dynamicPayload?: Readonly<Record<string, Entry>> | null;
};

type Own = Pick<FlowDraft<unknown>, 'source' | 'dynamicPayload'>;

/** The company's own fields of the chosen type of record, as its form shows them. */
export const ownFields = ({ source, dynamicPayload }: Own): Entry[] =>
  [...(source?.optionalColumns ?? [])].reverse().flatMap(({ id, name }) => {
    const entry = dynamicPayload?.[name];
    return entry?.id === id ? entry : [];
  });

/** The same as a request carries it. */
export const ownValues = (draft: Own) =>
  getOptionalValues(
    draft.source?.optionalColumns ?? [],
    Object.fromEntries(ownFields(draft).map(({ name, value }) => [name, value])),
  );

/** What a request says of a line of any kind. `customAttrs` are the company's own fields of a line. */
export const lineInput = (line: ProductLine, customAttrs: readonly { id: string }[], decimals?: number) => ({
  productVariantId: variantOf(line)!.value,
  aliasName: line.aliasName,
  quantity: quantityOf(line, decimals),
  quantityUnit: line.unit?.value as QuantityUnit | undefined,
  price: priceOf(line),
  taxRate: floatNumberToFixedInSubmit(line.tax_rate, 2),
  moreOrLess: floatNumberToFixedInSubmit(line.moreOrLessWithMark?.value, 2),
  moreOrLessMark: line.moreOrLessWithMark?.mark?.value as MoreOrLessMark | undefined,
  customValues: customAttrs.map(({ id }) => ({ customAttrId: id, value: customTextOf(line, id) ?? '' })),
});
