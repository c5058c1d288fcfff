import type { Form } from '@/Forms/form';
import { enumOptions, namedOption, soldCategories } from '@/Forms/recordOptions';
import { type OrderValue, valuesOfType } from '../orderValue';
import { type Body, chosenType, type Properties } from './orderBody';

// What a new order starts with.

type Offered = Pick<
  Properties,
  | 'orderTypes'
  | 'orderTypeId'
  | 'productVariantCategory'
  | 'currentStaffSimple'
  | 'currencyUnits'
  | 'multiCurrency'
  | 'mainCurrency'
>;

/** Fills what is still empty as soon as its options are there. */
export function fillOffered(form: Form<OrderValue>, offered: Offered) {
  const isEmpty = (name: keyof OrderValue) => !form.getFieldValue(name);

  const { viewer } = offered.currentStaffSimple;
  if (viewer && isEmpty('seller')) form.setFieldsValue({ seller: [namedOption(viewer)] });

  const category = soldCategories(offered.productVariantCategory)?.[0];
  if (category && isEmpty('variantCategory')) form.setFieldsValue({ variantCategory: category });

  const main = enumOptions(offered.currencyUnits)?.find(({ value }) => value === offered.mainCurrency);
  if (main && offered.multiCurrency && isEmpty('currencyUnitAndExchangeRate'))
    form.setFieldsValue({ currencyUnitAndExchangeRate: { picker: main, text: '1' } });

  const types = offered.orderTypes.orderTypes ?? [];
  const start = types.find(({ id }) => id === offered.orderTypeId) ?? types[0];
  if (start && isEmpty('order_type')) form.setFieldsValue(valuesOfType(start, form.getFieldsValue(), viewer));

  // A copied order brings its type along, and begins anew in it.
  const type = chosenType(form, offered.orderTypes);
  if (!type) return;
  const { custom_init_status, approver_ids } = valuesOfType(type, {}, viewer);
  if (isEmpty('custom_init_status')) form.setFieldsValue({ custom_init_status });
  if (isEmpty('approver_ids')) form.setFieldsValue({ approver_ids });
}

export function fillStart({ form, getProps }: Pick<Body, 'form' | 'getProps'>) {
  const held = form.getFieldsValue();
  form.setFieldsValue({
    split: held.split ?? getProps('orderSplit'),
    orderNumberType: held.orderNumberType ?? getProps('orderNumberType'),
    order_date: held.order_date ?? new Date(),
  });
  fillOffered(form, {
    orderTypes: getProps('orderTypes'),
    orderTypeId: getProps('orderTypeId'),
    productVariantCategory: getProps('productVariantCategory'),
    currentStaffSimple: getProps('currentStaffSimple'),
    currencyUnits: getProps('currencyUnits'),
    multiCurrency: getProps('multiCurrency'),
    mainCurrency: getProps('mainCurrency'),
  });
}
