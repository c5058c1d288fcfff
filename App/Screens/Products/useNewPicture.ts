/*
 * Uploads a picture as an attachment of a product variant: `addPicture` passes through the picker
 * first and then takes the same `submit` that callers get as `sendPicture`.
 */
import { createAttachment } from '@/Data/recordQueries';
import { Upload } from '@/Data/Upload';
import { useData } from '@/Data/withData';
import { type Submission, useSubmit } from '@/Forms/useSubmit';
import type { Picture } from '@/Platform/photos';
import { showImagePicker } from '@/Utilities/pictures';

/**
 * `Required` makes callers supply both, even where `Submission` leaves them optional.
 */
type Told = Required<Pick<Submission<unknown, unknown>, 'busy' | 'success'>>;

/**
 * Gives a variant a further picture, from the camera or the library: `addPicture(variant.id)`, or one that is there
 * already: `sendPicture`.
 */
export function useNewPicture(told: Told) {
  const { createAttachment: create } = useData([createAttachment], {});
  const { submit, submitting } = useSubmit({
    ...told,
    marks: ({ uri }) => [uri],
    send: ({ id, uri, fileName }: Picture & { id: string }) => {
      const file = new Upload(uri, fileName);
      const input = {
        file,
        attachableType: 'ProductVariant',
        attachableId: id,
        attribute: 'images',
      } as const;
      return create({ variables: { input } });
    },
  });
  // `id` comes after the spread, so nothing in the picked picture can replace the variant's id.
  const addPicture = (id: string) => showImagePicker((picture) => void submit({ ...picture, id }));
  return { addPicture, sendPicture: submit, submitting };
}
