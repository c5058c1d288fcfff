import type { Form } from '../form';
import { isEmpty } from '../merging';

type Priced = { price?: string };

/**
 * For the `onChange` of a line's unit. The price that the line has is none for another unit: there the user names one. What
 * he has typed stays, since the unit may well come last, and back in its own unit the line's price holds again.
 */
export function keepPriceToUnit<V extends Priced>(
  form: Form<V>,
  line: Priced & { unit?: string },
  unit: string | undefined,
) {
  const price = form.getFieldValue('price');
  if (unit === line.unit && isEmpty(price)) form.setFieldsValue({ price: line.price } as Partial<V>);
  if (unit !== line.unit && price === line.price) form.setFieldsValue({ price: undefined } as Partial<V>);
}
