import type { Form } from './form';

/**
 * Fills each field that is empty in the moment in which its value becomes known, in this order. Whoever empties it then,
 * leaves it empty. For `init` and `onPropsChange`, which knows what was there `before`.
 *
 *     fillAsKnown(form, { warehouseId: ({ warehouses }) => warehouses.warehouses?.[0] && … }, nextProps, props);
 */
export function fillAsKnown<V extends object, Known>(
  form: Form<V>,
  defaults: { [Name in keyof V & string]?: (known: Known) => V[Name] | null | undefined | false },
  now: Known,
  before?: Known,
) {
  for (const [name, read] of Object.entries(defaults) as [
    keyof V & string,
    (known: Known) => V[keyof V & string],
  ][]) {
    const value = !(before && read(before)) && read(now);
    if (value && !form.getFieldValue(name)) form.setFieldsValue({ [name]: value } as Partial<V>);
  }
}
