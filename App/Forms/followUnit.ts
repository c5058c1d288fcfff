import type { Label } from '@/Utilities/labels';
import type { Form } from './form';
import { unitOption } from './recordOptions';

type Cloth = { quantityUnitLabel?: (Label & { name: string }) | null } | null | undefined;

/**
 * The unit of a line follows the cloth until the user chooses one: 100 yards mustn't become 100 metres. In a line that is opened
 * again he has chosen any that isn't that of the cloth, and who has typed figures for one cloth keeps their unit for the next.
 */
export function followUnit<K extends string>(
  form: Form<{ [name in K]?: any }>,
  name: K,
  { cloth, former }: { cloth: Cloth; former: Cloth },
) {
  const unit = form.getFieldValue(name);
  const isChosen =
    form.isTyped(name) ||
    (unit && (form.hasTypedIn(name) || (former && unit.value !== former.quantityUnitLabel?.name)));
  if (cloth?.quantityUnitLabel && !isChosen)
    form.setFieldsValue({ [name]: unitOption(cloth.quantityUnitLabel) } as { [name in K]?: any });
}
