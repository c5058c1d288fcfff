import { getSettingDefaultValue, type Label } from '@/Utilities/labels';
import { numberText } from '@/Utilities/numbers';
import { followUnit } from '../followUnit';
import type { Form } from '../form';
import { unitOption } from '../recordOptions';
import { amountOf } from './lines';
import { chosenPatterns, currencyOf, type Given, type Reads } from './lineTools';
import type { ChosenVariant, KnownVariant, ProductLine, UnitOption } from './ProductLine';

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

/** Whether a listed price is one for that unit, as the name of its own unit tells: `usd_meter`. */
export const isPricePer = (unit: Label | null | undefined, price: { priceUnitLabel?: Label | null }) =>
  !unit?.name || !price.priceUnitLabel?.name || price.priceUnitLabel.name.endsWith(`_${unit.name}`);

type Listed = Pick<KnownVariant, 'prices' | 'quantityUnitLabel'>;

/** The price list's entry for a currency. */
export const listedIn = (currency: string | null | undefined, { prices, quantityUnitLabel }: Listed) =>
  prices?.find((price) => price.currencyUnit === currency && isPricePer(quantityUnitLabel, price));

type Priced = Listed &
  Pick<KnownVariant, 'recentOrderPrice' | 'recentShipmentPrice'> & {
    product?: Pick<NonNullable<KnownVariant['product']>, 'rootCategory'> | null;
  };

/** What a flow asks for a pattern: the customer's last price or that of the price list, as its category says. */
export function priceIn(
  data: Priced,
  formType: 'Order' | 'Shipment',
  currency: string | null | undefined,
  mainCurrency: string | null | undefined,
): Pick<ProductLine, 'price' | 'preCost'> {
  const recent = formType === 'Order' ? data.recentOrderPrice : data.recentShipmentPrice;
  // The last price names no currency.
  const isMain = currency === mainCurrency;
  if (recent && isMain && data.product?.rootCategory?.defaultOrderPrice === 'recent_order_price') {
    // An estimate that came with another pattern goes with it.
    return { price: numberText(recent), preCost: undefined };
  }
  const listed = listedIn(currency, data);
  return { price: numberText(listed?.price), preCost: numberText(listed?.cost) };
}

/** Prices are those of the unit in which the pattern is kept: in any other the user has to name one. */
export const isPricedIn = (
  unit: UnitOption | undefined,
  { quantityUnitLabel }: Pick<KnownVariant, 'quantityUnitLabel'>,
) => !unit || !quantityUnitLabel || unit.value === quantityUnitLabel.name;

/** What a pattern costs, in the unit in which it is kept. */
function pricesOf({ data }: ChosenVariant, tools: Reads): Pick<ProductLine, 'price' | 'preCost'> | undefined {
  const { getProps } = tools;
  const { formType, isBought } = getProps('initialData');
  if (isBought || !formType || formType === 'Refund') return undefined;
  const main = getProps('currencySetting').mainCurrencyUnit?.val;
  if (formType !== 'Item') return priceIn(data, formType, currencyOf(tools), main);
  const wanted = getProps('currency')?.value ?? main;
  const listed = [data.defaultPrice, ...(data.prices ?? [])].find(
    (price) =>
      price &&
      (!wanted || (price.currencyUnit ?? wanted) === wanted) &&
      isPricePer(data.quantityUnitLabel, price),
  );
  return { price: numberText(listed?.price) };
}

/** Whether the price is another one than that of the price list; a line that is changed again was priced before. */
function isAgreed(former: ChosenVariant | undefined, tools: Reads) {
  const price = tools.form.getFieldValue('price');
  if (tools.form.isTyped('price')) return !!former || !!price;
  const held = former && amountOf(price, former.value);
  return !!held && held !== pricesOf(former, tools)?.price;
}

/** Fills in what a newly chosen pattern tells; of several the first one stands for all. */
export function takeOver(pattern: ChosenVariant, tools: Reads) {
  const { form, getProps } = tools;
  const { product } = pattern.data;
  const [former] = chosenPatterns(tools);
  const held = form.getFieldValue('product');
  const isOther = held?.value !== product?.id;
  // Prices and measures that were agreed on outlive another colour. Those that came before any goods were meant for these.
  const isMeant = !held || !isOther;
  const isPriced = isMeant && isAgreed(former, tools);
  if (!isPriced || !form.getFieldValue('unit'))
    followUnit(form, 'unit', { cloth: pattern.data, former: former?.data });
  const prices = pricesOf(pattern, tools);
  if (isPriced) delete prices?.price;
  if (isMeant && form.isTyped('preCost')) delete prices?.preCost;
  const { quantityUnitLabel: kept } = pattern.data;
  if (prices) form.propose(prices, kept ? { unit: unitOption(kept) } : {});
  if (isOther && held?.type !== 'selectProduct') {
    form.setFieldsValue({
      product: product ? { value: product.id, label: product.name } : undefined,
      ...(getProps(['initialData', 'formType']) === 'Order' && measuresWithUnits(product ?? {})),
    });
  }
}

/** Beside prices that were typed for each pattern, a further one starts with its own. */
function priceFurther(patterns: readonly ChosenVariant[], tools: Reads) {
  const { form } = tools;
  const held = form.getFieldValue('price');
  if (typeof held !== 'object') return;
  const further = patterns.filter(
    ({ value, data }) => !(value in held) && isPricedIn(form.getFieldValue('unit'), data),
  );
  const own = further.map((each) => [each.value, pricesOf(each, tools)?.price ?? ''] as const);
  form.setFieldsValue({ price: { ...held, ...Object.fromEntries(own) } });
}

/**
 * Of several patterns each gets its own price; where it has none in the unit of the first, that of the first. What was typed,
 * or agreed for a line that is changed, holds for all.
 */
export function priceEach(patterns: readonly ChosenVariant[], tools: Reads) {
  const { form } = tools;
  const [first] = patterns;
  if (!first) return;
  if (form.isTyped('price')) return priceFurther(patterns, tools);
  const kept = first.data.quantityUnitLabel;
  const unit = kept ? unitOption(kept) : undefined;
  const own = patterns.map((each) =>
    isPricedIn(unit, each.data) ? pricesOf(each, tools)?.price : undefined,
  );
  const held = amountOf(form.getFieldValue('price'), first.value);
  if (held && held !== own[0]) return;
  const prices = patterns.map(({ value }, index) => [value, own[index] ?? own[0]!] as const);
  const differ = prices.some(([, price]) => price !== own[0]);
  form.propose({ price: differ ? Object.fromEntries(prices) : own[0] }, { unit });
}
