import { findPicture } from '@/Platform/keptPictures';

/**
 * Turns a value of the store into text. Dates are marked, so that they come back as dates; the type names that records
 * bring along from the server serve nobody here.
 */
export function pack(value: unknown): string | undefined {
  return JSON.stringify(value, function (this: Record<string, unknown>, name, plain) {
    if (name === '__typename') return undefined;
    return this[name] instanceof Date && plain !== null ? { $date: plain } : plain;
  });
}

/** Photos whose file is gone are left out: they can be neither shown nor sent. */
export async function unpack(text: string): Promise<unknown> {
  const places = new Map<unknown, string | undefined>();
  const uris = [...text.matchAll(/"uri":("(?:[^"\\]|\\.)*")/g)].map(([, uri]) => JSON.parse(uri as string));
  await Promise.all(uris.map(async (uri) => places.set(uri, await findPicture(uri))));

  return JSON.parse(text, (_, value) => {
    if (typeof value?.$date === 'string') return new Date(value.$date);
    if (places.has(value?.uri)) {
      const uri = places.get(value.uri);
      return uri && { ...value, uri };
    }
    // Closes the gaps that left-out photos leave in their list.
    return Array.isArray(value) ? value.filter(() => true) : value;
  });
}
