import { getSettingDefaultValue, type Label } from '@/Utilities/labels';
import { numberText } from '@/Utilities/numbers';
import type { Form } from '../form';
import { isEmpty } from '../merging';
import { unitOption } from '../recordOptions';
import { currencyOf, type Given, type Reads } from './lineTools';
import type { ChosenVariant, LineValues, ProductLine, UnitOption, Variant } from './ProductLine';

/** Defaults, for fields that hold nothing yet: what somebody has emptied stays so. */
export function fillEmpty<V extends object>(form: Form<V>, values: Partial<V>) {
  const empty = Object.entries(values).filter(
    ([name, value]) => value && form.getFieldValue(name as keyof V & string) == null,
  );
  form.setFieldsValue(Object.fromEntries(empty) as Partial<V>);
}

export const unitDefaults = (given: Pick<Given, 'widthUnitSetting' | 'gramWeightUnitSetting'>) => ({
  widthUnit: getSettingDefaultValue(given.widthUnitSetting.setting?.val),
  gramWeightUnit: getSettingDefaultValue(given.gramWeightUnitSetting.setting?.val),
});

export const measuresOf = (product?: { width?: number | null; gramWeight?: number | null } | null) => ({
  width: numberText(product?.width),
  gramWeight: numberText(product?.gramWeight),
});

type Measured = {
  width?: number | null;
  gramWeight?: number | null;
  widthUnitLabel?: Label | null;
  gramWeightUnitLabel?: Label | null;
};

/** The measures of a product with their units, where it names them: what a line of an order begins with. */
export const measuresWithUnits = (product: Measured) => ({
  ...measuresOf(product),
  ...(product.widthUnitLabel && { widthUnit: getSettingDefaultValue(product.widthUnitLabel.name) }),
  ...(product.gramWeightUnitLabel && {
    gramWeightUnit: getSettingDefaultValue(product.gramWeightUnitLabel.name),
  }),
});

type Priced = Pick<Partial<Variant>, 'prices' | 'recentOrderPrice' | 'recentShipmentPrice'> & {
  product?: Pick<NonNullable<Variant['product']>, 'rootCategory'> | null;
};

/** What a flow asks for a pattern: the customer's last price or that of the price list, as its category says. */
export function priceIn(
  data: Priced,
  formType: 'Order' | 'Shipment',
  currency: string | null | undefined,
): Pick<ProductLine, 'price' | 'preCost'> {
  const recent = formType === 'Order' ? data.recentOrderPrice : data.recentShipmentPrice;
  if (recent && data.product?.rootCategory?.defaultOrderPrice === 'recent_order_price') {
    // An estimate that came with another pattern goes with it.
    return { price: numberText(recent), preCost: undefined };
  }
  const listed = data.prices?.find(({ currencyUnit }) => currencyUnit === currency);
  return { price: numberText(listed?.price), preCost: numberText(listed?.cost) };
}

/** Prices are those of the unit in which the pattern is kept: in any other the user has to name one. */
export const isPricedIn = (
  unit: UnitOption | undefined,
  { quantityUnitLabel }: Pick<Partial<Variant>, 'quantityUnitLabel'>,
) => !unit || !quantityUnitLabel || unit.value === quantityUnitLabel.name;

function pricesOf({ data }: ChosenVariant, { form, getProps }: Reads): Partial<LineValues> {
  const { formType, isBought } = getProps('initialData');
  const fits = isPricedIn(form.getFieldValue('unit'), data);
  if (formType === 'Item') {
    const currency = getProps('currency')?.value;
    const wanted = currency ?? getProps('currencySetting').mainCurrencyUnit?.val;
    const listed = [data.defaultPrice, ...(data.prices ?? [])].find(
      (price) => price && (!wanted || (price.currencyUnit ?? wanted) === wanted),
    );
    return fits && !isBought && isEmpty(form.getFieldValue('price'))
      ? { price: numberText(listed?.price) }
      : {};
  }
  if (formType !== 'Order' && formType !== 'Shipment') return {};
  return fits
    ? priceIn(data, formType, currencyOf({ form, getProps }))
    : { price: undefined, preCost: undefined };
}

/**
 * A price that was filled in is none for another unit: there the user names one. What he has typed stays, since the unit
 * may well come last.
 */
export function followUnit(unit: UnitOption | undefined, { data }: ChosenVariant, tools: Reads) {
  const formType = tools.getProps(['initialData', 'formType']);
  if (formType !== 'Order' && formType !== 'Shipment') return;
  const { form } = tools;
  const filled = priceIn(data, formType, currencyOf(tools));
  const fits = isPricedIn(unit, data);
  for (const name of ['price', 'preCost'] as const) {
    const value = form.getFieldValue(name);
    if (fits && isEmpty(value)) form.setFieldsValue({ [name]: filled[name] });
    if (!fits && value === filled[name]) form.setFieldsValue({ [name]: undefined });
  }
}

/** The unit follows the cloth until the user chooses one. */
export const fillUnit = (
  form: Pick<Form<Pick<LineValues, 'unit'>>, 'getFieldValue' | 'setFieldsValue'>,
  { data }: ChosenVariant,
) => {
  if (data.quantityUnitLabel && !form.getFieldValue('unit')?.chosen)
    form.setFieldsValue({ unit: unitOption(data.quantityUnitLabel) });
};

/** Fills in what a newly chosen pattern tells; of several the first one stands for all. */
export function takeOver(pattern: ChosenVariant, tools: Reads) {
  const { form, getProps } = tools;
  const { product } = pattern.data;
  fillUnit(form, pattern);
  form.setFieldsValue(pricesOf(pattern, tools));
  if (form.getFieldValue('product')?.type !== 'selectProduct') {
    form.setFieldsValue({
      product: product ? { value: product.id, label: product.name } : undefined,
      ...(getProps(['initialData', 'formType']) === 'Order' && measuresOf(product)),
    });
  }
}
