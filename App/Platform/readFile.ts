import { File } from 'expo-file-system';
import { download } from './readRemote';

type Picked = { uri: string; name: string; type: string };

/**
 * The content of a picked file, as a form takes it. `fetch` reads it when the form is sent; a bare {uri} part, known
 * from React Native's own `fetch`, would be refused. What lies on the server is read at once.
 */
export async function readFile({ uri, name, type }: Picked) {
  const remote = /^https?:/.test(uri) ? await (await download(uri)).arrayBuffer() : undefined;
  const bytes = () => (remote ? new Uint8Array(remote) : new File(uri).bytes());
  return { name, type, bytes } as unknown as Blob;
}
