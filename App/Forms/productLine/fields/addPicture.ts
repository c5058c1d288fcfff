import type { Form } from '../../form';
import { addPatternPicture } from './addPatternPicture';

type Reads<List extends string> = {
  form: Form<any>;
  getProps: (name: 'createAttachment' | List) => any;
};

/** Adds a picture to the variant that is chosen in `specification`, on the server and in the form. `list` offers it. */
export async function addPicture<List extends string>(
  { form, getProps }: Reads<List>,
  list: List,
  fileName: string,
  uri: string,
) {
  const chosen = form.getFieldValue('specification');
  if (!chosen || !('value' in chosen)) return;
  const pictured = await addPatternPicture(getProps('createAttachment'), chosen, fileName, uri, () =>
    getProps(list).refetch(),
  );
  // Another variant may have been chosen meanwhile.
  if (pictured && form.getFieldValue('specification') === chosen) {
    form.setFieldsValue({ specification: pictured });
  }
}
