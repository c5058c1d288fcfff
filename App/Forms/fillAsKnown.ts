import type { Defaults } from './defineForm';
import type { Form } from './form';

/** Fills each empty field whose default is known now, and wasn't `before`. */
export function fillAsKnown<Known>(form: Form, defaults: Defaults<any, Known>, now: Known, before?: Known) {
  for (const [name, read] of Object.entries(defaults)) {
    const value = !(before && read?.(before, form)) && read?.(now, form);
    if (value && !form.getFieldValue(name)) form.setFieldsValue({ [name]: value });
  }
}
