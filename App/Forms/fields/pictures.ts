import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { Upload } from '@/Data/Upload';

type Stored = { id: string; url: string };

/** The stored pictures of a record, as the field of an edit form takes them. */
export const storedPictures = (images?: readonly Stored[] | null): PictureEntry[] =>
  (images ?? []).map(({ id, url }) => ({ id, url }));

/** The new pictures of a field, as a request carries them: also those that a record takes over from another one. */
export const pictureUploads = (pictures?: readonly PictureEntry[] | null) =>
  (pictures ?? []).flatMap(({ id, uri, url, fileName }) => {
    const address = uri ?? url;
    return id || !address ? [] : [new Upload(address, fileName)];
  });

/**
 * What a change sends: those that are new, and the ids of stored ones that the user has taken away.
 *
 *     pictureChanges(form.stored('images'), images)
 */
export function pictureChanges(
  before: readonly PictureEntry[] | null | undefined,
  pictures: readonly PictureEntry[] | null | undefined,
) {
  const left = new Set(pictures?.map(({ id }) => id));
  return {
    added: pictureUploads(pictures),
    removed: (before ?? []).flatMap(({ id }) => (id && !left.has(id) ? [id] : [])),
  };
}
