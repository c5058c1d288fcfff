/*
 * Turns a picture fetched with the bearer token into an object URL; a bad status and a failed
 * request both give undefined.
 */
import { PRINT_IMAGE_TOKEN } from './settings';

export async function fetchPicture(url: string): Promise<string | undefined> {
  try {
    const answer = await fetch(url, { headers: { Authorization: `Bearer ${PRINT_IMAGE_TOKEN}` } });
    return answer.ok ? URL.createObjectURL(await answer.blob()) : undefined;
  } catch {
    return undefined;
  }
}
