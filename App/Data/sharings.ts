import type { createAttachment } from './recordQueries';
import { Upload } from './Upload';

type CreateAttachment = NonNullable<(typeof createAttachment)['gives']>;

/** Keeps the pictures that a staff member shares. Gives the address of each. */
export const keepSharing =
  (createAttachment: CreateAttachment, staffId: string | undefined) => async (uri: string, name: string) => {
    const file = new Upload(uri, name);
    const { createAttachment: made } = await createAttachment({
      variables: {
        input: { file, attachableType: 'Employee', attachableId: staffId ?? '', attribute: 'sharings' },
      },
    });
    return made.attachment?.url ?? '';
  };
