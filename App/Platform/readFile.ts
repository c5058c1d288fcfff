import { File } from 'expo-file-system';

type Picked = { uri: string; name: string; type: string };

/**
 * The content of a picked file, as a form takes it. `fetch` reads it when the form is sent; a bare {uri} part, known
 * from React Native's own `fetch`, would be refused.
 */
export const readFile = async ({ uri, name, type }: Picked) =>
  ({ name, type, bytes: () => new File(uri).bytes() }) as unknown as Blob;
