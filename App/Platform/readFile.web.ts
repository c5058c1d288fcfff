/*
 * Reads the whole picked file through its address; a failed `download` rejects here too.
 */
import { download } from './readRemote';

type Picked = { uri: string; name: string; type: string };

export async function readFile({ uri, name, type }: Picked): Promise<Blob> {
  return new File([await (await download(uri)).blob()], name, { type });
}
