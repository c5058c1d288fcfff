import type { Defaults } from '@/Forms/defineForm';
import type { Form } from '@/Forms/form';
import { namedOption, soldCategories } from '@/Forms/recordOptions';
import { type OrderValue, valuesOfType } from '../orderValue';
import { type Body, chosenType, type Properties } from './orderBody';
import { orderFlowDraft } from './orderFlowDraft';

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

/** An order that was begun from the list of one type and goes on from another one's becomes one of those listed there. */
function followList(form: Form<OrderValue>, orderTypeId: string | undefined) {
  if (!orderTypeId || orderFlowDraft.now().source?.listedAs === orderTypeId) return;
  orderFlowDraft.saveSource('listedAs', orderTypeId);
  if (form.getFieldValue('order_type')?.value !== orderTypeId) form.setFieldsValue({ order_type: undefined });
}

export function fillStart({ form, getProps }: Pick<Body, 'form' | 'getProps'>) {
  followList(form, getProps('orderTypeId'));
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
