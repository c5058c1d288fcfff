/** An uploaded file, read whole before the change that holds it begins. */
export class StoredFile {
  readonly name: string;
  readonly type: string;
  readonly bytes: Uint8Array<ArrayBuffer>;

  constructor(name: string, type: string, bytes: Uint8Array<ArrayBuffer>) {
    this.name = name;
    this.type = type;
    this.bytes = bytes;
  }
}

/** Reads the files in a mutation's input. */
export async function withFiles(value: any): Promise<any> {
  if (Array.isArray(value)) return Promise.all(value.map(withFiles));
  if (!value || typeof value !== 'object') return value;
  if (typeof value.arrayBuffer === 'function') {
    return new StoredFile(value.name, value.type, new Uint8Array(await value.arrayBuffer()));
  }
  return Object.fromEntries(
    await Promise.all(Object.entries(value).map(async ([name, each]) => [name, await withFiles(each)])),
  );
}
