import { File } from 'expo-file-system';

/** Whether a picked file is still there: the system empties its cache when it needs room. */
export async function fileExists(uri: string): Promise<boolean> {
  return !uri.startsWith('file:') || new File(uri).exists;
}
