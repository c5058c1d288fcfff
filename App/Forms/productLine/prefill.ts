import { getSettingDefaultValue } from '@/Utilities/labels';
import { type Form, isEmpty } from '../form';
import { unitOption } from '../recordOptions';
import { currencyOf, type Given, type Reads } from './lineTools';
import type { ChosenVariant, LineValues } from './ProductLine';

const textOf = (number: number | null | undefined) => (number == null ? undefined : String(number));

/** Defaults, for fields that hold nothing yet: what somebody has emptied stays so. */
export function fillEmpty(form: Form<LineValues>, values: Partial<LineValues>) {
  const empty = Object.entries(values).filter(
    ([name, value]) => value && form.getFieldValue(name as keyof LineValues) == null,
  );
  form.setFieldsValue(Object.fromEntries(empty));
}

export const unitDefaults = (given: Pick<Given, 'widthUnitSetting' | 'gramWeightUnitSetting'>) => ({
  widthUnit: getSettingDefaultValue(given.widthUnitSetting.setting?.val),
  gramWeightUnit: getSettingDefaultValue(given.gramWeightUnitSetting.setting?.val),
});

export const measuresOf = (product?: { width?: number | null; gramWeight?: number | null } | null) => ({
  width: textOf(product?.width),
  gramWeight: textOf(product?.gramWeight),
});

/** The price that a pattern brings along: the customer's last one or that of the price list, as its category says. */
function pricesOf({ data }: ChosenVariant, { form, getProps }: Reads): Partial<LineValues> {
  const { formType } = getProps('initialData');
  if (formType === 'Item') {
    return isEmpty(form.getFieldValue('price')) ? { price: textOf(data.defaultPrice?.price) } : {};
  }
  if (formType !== 'Order' && formType !== 'Shipment') return {};

  const recent = formType === 'Order' ? data.recentOrderPrice : data.recentShipmentPrice;
  if (recent && data.product?.rootCategory?.defaultOrderPrice === 'recent_order_price') {
    // An estimate that came with another pattern goes with it.
    return { price: textOf(recent), preCost: undefined };
  }
  const currency = currencyOf({ form, getProps });
  const listed = data.prices?.find(({ currencyUnit }) => currencyUnit === currency);
  return { price: textOf(listed?.price), preCost: textOf(listed?.cost) };
}

export const fillUnit = (form: Form<LineValues>, { data }: ChosenVariant) =>
  data.quantityUnitLabel && fillEmpty(form, { unit: unitOption(data.quantityUnitLabel) });

/** Fills in what a newly chosen pattern tells; of several the first one stands for all. */
export function takeOver(pattern: ChosenVariant, tools: Reads) {
  const { form, getProps } = tools;
  const { product } = pattern.data;
  form.setFieldsValue(pricesOf(pattern, tools));
  if (form.getFieldValue('product')?.type !== 'selectProduct') {
    form.setFieldsValue({
      product: product ? { value: product.id, label: product.name } : undefined,
      ...(getProps(['initialData', 'formType']) === 'Order' && measuresOf(product)),
    });
  }
  fillUnit(form, pattern);
}
