import { uuid } from 'expo';
import { File, Paths } from 'expo-file-system';

/** A picture that another part of the phone reads from a file. Whoever makes it deletes it. */
export async function createPictureFile(bytes: Uint8Array) {
  const file = new File(Paths.cache, `${uuid.v4()}.jpg`);
  await file.write(bytes);
  return { path: file.uri.replace('file://', ''), delete: () => file.delete() };
}
