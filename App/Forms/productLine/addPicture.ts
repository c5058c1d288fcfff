import { Upload } from '@/Data/Upload';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
import type { Form } from '../form';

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
  try {
    const { createAttachment: made } = await getProps('createAttachment')({
      variables: {
        input: {
          file: new Upload(uri, fileName),
          attachableType: 'ProductVariant',
          attachableId: chosen.value,
          attribute: 'images',
        },
      },
      update: () => getProps(list).refetch(),
    });
    // Another variant may have been chosen meanwhile.
    if (!made.attachment || form.getFieldValue('specification') !== chosen) return;
    const { attachment } = made;
    const data = { ...chosen.data, availableImages: [attachment] };
    form.setFieldsValue({ specification: { ...chosen, data, images: [attachment.url] } });
  } catch (error) {
    Toast.fail(getErrorMessage(error));
  }
}
