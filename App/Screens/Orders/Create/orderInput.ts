import type { CreateOrderInput, CurrencyUnit } from '@/Data/generated/graphql';
import { currencyToSend } from '@/Data/permits';
import { type CustomField, type Entry, getOptionalValues } from '@/Forms/customFields/values';
import { customTextOf, type ProductLine } from '@/Forms/productLine/ProductLine';
import { formatDate } from '@/Utilities/dates';
import { floatNumberToFixed, floatNumberToFixedInSubmit, getExchangeRate } from '@/Utilities/numbers';
import { sameValue } from '@/Utilities/sameValue';
import { depositShares, type OrderValue } from '../orderValue';
import type { Terms } from './linesToKeep';
import { priceOf, quantityOf, variantOf } from './orderLines';

type Option = { value: any; label: string };
type Input = CreateOrderInput;

/** The draft of an order, as its steps have left it. */
export type OrderDraft = {
  orderValue?: OrderValue | null;
  products: Readonly<Record<string, ProductLine>>;
  source?: {
    optionalColumns?: readonly CustomField[];
    /** For whom and for what the lines were taken down. */
    terms?: Terms;
  } | null;
  dynamicPayload?: Readonly<Record<string, Entry>> | null;
};

type Around = {
  currencies: Parameters<typeof currencyToSend>[0];
  /** Of the type of the order: the company's own fields of a line. */
  customAttrs: readonly { id: string }[];
  offerId?: string;
};

const values = (options: readonly Option[] | null | undefined) => options?.map(({ value }) => value) ?? [];
const labels = (options: readonly Option[] | null | undefined) => options?.map(({ label }) => label) ?? [];

/** The company's own fields of the chosen type of order, as its form shows them. */
export const ownFields = ({ source, dynamicPayload }: OrderDraft): Entry[] =>
  [...(source?.optionalColumns ?? [])].reverse().flatMap(({ id, name }) => {
    const entry = dynamicPayload?.[name];
    return entry?.id === id ? entry : [];
  });

const itemOf = (
  line: ProductLine,
  { taxInclusive }: OrderValue,
  { customAttrs }: Pick<Around, 'customAttrs'>,
): Input['items'][number] => ({
  productVariantId: variantOf(line)!.value,
  aliasName: line.aliasName,
  quantity: quantityOf(line),
  quantityUnit: line.unit?.value as Input['items'][number]['quantityUnit'],
  batchCount: line.batch_count ? Math.trunc(Number(line.batch_count)) : null,
  price: line.price ? priceOf(line) : undefined,
  preCost: floatNumberToFixedInSubmit(line.preCost, 2),
  taxInclusive: !!taxInclusive,
  taxRate: floatNumberToFixedInSubmit(line.tax_rate, 2),
  moreOrLess: floatNumberToFixedInSubmit(line.moreOrLessWithMark?.value, 2),
  moreOrLessMark: line.moreOrLessWithMark?.mark?.value,
  width: line.width,
  widthUnit: line.widthUnit?.value as Input['items'][number]['widthUnit'],
  gramWeight: line.gramWeight,
  gramWeightUnit: line.gramWeightUnit?.value as Input['items'][number]['gramWeightUnit'],
  labelStyleIds: values(line.labelStyleIds),
  customValues: customAttrs.map(({ id }) => ({
    customAttrId: id,
    value: customTextOf(line, id) ?? '',
  })),
});

/** Whether two lines order the same: a form writes its line anew, and each time a little differently. */
export const isSameLine = (one: ProductLine | undefined, other: ProductLine | undefined) => {
  const told = (line: ProductLine) => variantOf(line) && itemOf(line, {}, { customAttrs: [] });
  return !!one && !!other && sameValue(told(one), told(other));
};

/** What is sent to create the order of a draft. */
export function orderInput(draft: OrderDraft, around: Around): Input {
  const order = draft.orderValue ?? {};
  const currency = order.currencyUnitAndExchangeRate;
  return {
    orderNumber: order.orderNumberType ? undefined : order.orderNumber || undefined,
    orderTypeId: order.order_type!.value,
    variantCategory: order.variantCategory?.value as Input['variantCategory'],
    initStatusId: order.custom_init_status?.value,
    customApproverIds: values(order.approver_ids),
    customNoticerIds: values(order.noticer_ids),
    customerId: order.organization_id?.value,
    receiverId: order.organization_connector?.value,
    addressId: order.receiver_address?.value,
    invoiceTitleId: order.invoiceTitleId?.value,
    sellerIds: values(order.seller),
    offerId: around.offerId,
    strikeOffId: order.strikeOff?.value,
    billingType: order.billingType?.value as Input['billingType'],
    currencyUnit: currencyToSend(around.currencies, currency?.picker?.value) as CurrencyUnit,
    exchangeRate: getExchangeRate(currency?.text),
    orderedAt: formatDate(order.order_date) || undefined,
    dueAt: formatDate(order.delivery_date) || null,
    urgent: !!order.urgent,
    qc: !!order.createQCTask,
    colorTag: order.colorTag?.value as Input['colorTag'],
    tags: labels(order.orderTags),
    factoryAttentions: labels(order.factory_attention),
    warehouseAttentions: labels(order.warehouse_attention),
    depositRecipe: order.depositSwitch
      ? Object.fromEntries(depositShares.map((share) => [share, fraction(order[share])]))
      : undefined,
    optionalValues: getOptionalValues(
      draft.source?.optionalColumns ?? [],
      Object.fromEntries(ownFields(draft).map(({ name, value }) => [name, value])),
    ),
    items: Object.values(draft.products).map((line) => itemOf(line, order, around)),
  };
}

const fraction = (percent: OrderValue[(typeof depositShares)[number]]) =>
  floatNumberToFixed(Number(percent) / 100, 4);
