import type { createAttachment } from '@/Data/recordQueries';
import { Upload } from '@/Data/Upload';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
import type { ChosenVariant } from '../ProductLine';

/** Adds a picture to a pattern on the server. Gives the choice as it looks now; nothing when it was refused. */
export async function addPatternPicture(
  send: NonNullable<(typeof createAttachment)['gives']>,
  chosen: ChosenVariant,
  fileName: string,
  uri: string,
): Promise<ChosenVariant | undefined> {
  try {
    const { createAttachment: made } = await send({
      variables: {
        input: {
          file: new Upload(uri, fileName),
          attachableType: 'ProductVariant',
          attachableId: chosen.value,
          attribute: 'images',
        },
      },
    });
    if (!made.attachment) return undefined;
    const { attachment } = made;
    const data = { ...chosen.data, availableImages: [attachment] };
    return { ...chosen, data, images: [attachment.url] };
  } catch (error) {
    Toast.fail(getErrorMessage(error));
    return undefined;
  }
}
