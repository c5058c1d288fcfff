import type { Defaults } from '@/Forms/defineForm';
import type { Form } from '@/Forms/form';
import { namedOption, soldCategories } from '@/Forms/recordOptions';
import { type OrderValue, valuesOfType } from '../orderValue';
import { type Body, chosenType, type Properties } from './orderBody';

// What a new order starts with.

export const orderDefaults: Defaults<OrderValue, Properties> = {
  seller: ({ currentStaffSimple: { viewer } }) => viewer && [namedOption(viewer)],
  variantCategory: ({ productVariantCategory }) => soldCategories(productVariantCategory)?.[0],
};

type Types = Pick<Properties, 'orderTypes' | 'orderTypeId' | 'currentStaffSimple'>;

/** The type, and what hangs on it, as soon as the types are there. */
export function fillType(form: Form<OrderValue>, { orderTypes, orderTypeId, currentStaffSimple }: Types) {
  const isEmpty = (name: keyof OrderValue) => !form.getFieldValue(name);
  const { viewer } = currentStaffSimple;
  const types = orderTypes.orderTypes ?? [];
  const start = types.find(({ id }) => id === orderTypeId) ?? types[0];
  if (start && isEmpty('order_type')) form.setFieldsValue(valuesOfType(start, form.getFieldsValue(), viewer));

  // A copied order brings its type along, and begins anew in it.
  const type = chosenType(form, orderTypes);
  if (!type) return;
  const { custom_init_status, approver_ids } = valuesOfType(type, {}, viewer);
  if (isEmpty('custom_init_status')) form.setFieldsValue({ custom_init_status });
  if (isEmpty('approver_ids')) form.setFieldsValue({ approver_ids });
}

export function fillStart({ form, getProps }: Pick<Body, 'form' | 'getProps'>) {
  const held = form.getFieldsValue();
  form.setFieldsValue({
    split: held.split ?? false,
    orderNumberType: held.orderNumberType ?? getProps('orderNumberType'),
    order_date: held.order_date ?? new Date(),
  });
  fillType(form, {
    orderTypes: getProps('orderTypes'),
    orderTypeId: getProps('orderTypeId'),
    currentStaffSimple: getProps('currentStaffSimple'),
  });
}
