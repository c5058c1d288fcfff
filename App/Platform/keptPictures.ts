import { Directory, File, Paths } from 'expo-file-system';

/** Whether the pictures of a draft are still there when the app is started again. */
export const picturesLast: boolean = true;

/** A draft may wait for days, and the system empties its cache whenever it needs room. */
const folder = () => new Directory(Paths.document, 'pictures');

/** Takes a new picture out of the cache. Gives its address. */
export async function keepPicture(uri: string): Promise<string> {
  folder().create({ idempotent: true });
  const file = new File(uri);
  await file.move(folder());
  return file.uri;
}

/** Where a picture lies now, if it is still there: an iPhone moves the app's folders with each update. */
export async function findPicture(uri: string): Promise<string | undefined> {
  if (!uri.startsWith('file:')) return uri;
  const file = new File(folder(), uri.slice(uri.lastIndexOf('/') + 1));
  return file.exists ? file.uri : undefined;
}

/** Deletes the pictures that no draft names any longer. */
export async function dropPictures(readDrafts: () => Promise<string[]>) {
  const files = folder().exists ? folder().list() : [];
  if (!files.length) return;
  const drafts = await readDrafts();
  for (const file of files) if (!drafts.some((draft) => draft.includes(file.name))) file.delete();
}
