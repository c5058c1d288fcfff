import { fetchFile } from './fetchFile';
import { PRINT_IMAGE_TOKEN } from './settings';

/**
 * Fetches a picture that the server has drawn into a file of its own. Whoever asks for it drops it, with `dropPicture`.
 * Nothing comes of an address that has no picture.
 */
export async function fetchPicture(url: string): Promise<string | undefined> {
  const headers = { Authorization: `Bearer ${PRINT_IMAGE_TOKEN}` };
  return (await fetchFile(url, 'png', { headers }).catch(() => undefined))?.uri;
}
