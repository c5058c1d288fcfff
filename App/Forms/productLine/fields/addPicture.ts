import type { Form } from '../../form';
import { addPatternPicture } from './addPatternPicture';

type Reads = { form: Form<any>; getProps: (name: 'createAttachment') => any };

/** Adds a picture to the variant that is chosen in `specification`, on the server and in the form. */
export async function addPicture({ form, getProps }: Reads, fileName: string, uri: string) {
  const chosen = form.getFieldValue('specification');
  if (!chosen || !('value' in chosen)) return;
  const pictured = await addPatternPicture(getProps('createAttachment'), chosen, fileName, uri);
  // Another variant may have been chosen meanwhile.
  if (pictured && form.getFieldValue('specification') === chosen) {
    form.setFieldsValue({ specification: pictured });
  }
}
