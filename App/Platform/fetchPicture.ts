import { uuid } from 'expo';
import { File, Paths } from 'expo-file-system';
import { PRINT_IMAGE_TOKEN } from './settings';

/**
 * Fetches a picture that the server has drawn into a file of its own. Whoever asks for it drops it, with `dropPicture`.
 * Nothing comes of an address that has no picture.
 */
export async function fetchPicture(url: string): Promise<string | undefined> {
  const file = new File(Paths.cache, `${uuid.v4()}.png`);
  const headers = { Authorization: `Bearer ${PRINT_IMAGE_TOKEN}` };
  try {
    return (await File.downloadFileAsync(url, file, { headers })).uri;
  } catch {
    if (file.exists) file.delete();
    return undefined;
  }
}
