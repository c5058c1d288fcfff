/** The files of a phone for tests, by their addresses. */
export const disk = new Set<string>();

export const Paths = { document: 'file:///documents', cache: 'file:///cache' };

class Entry {
  uri: string;

  constructor(...parts: (string | Entry)[]) {
    this.uri = parts.map((part) => (typeof part === 'string' ? part : part.uri)).join('/');
  }

  get name() {
    return this.uri.slice(this.uri.lastIndexOf('/') + 1);
  }
}

export class File extends Entry {
  get exists() {
    return disk.has(this.uri);
  }

  delete() {
    disk.delete(this.uri);
  }

  /** The pictures that tests make up lie on no disk, and stay what they are. */
  async move(to: Directory) {
    if (!disk.delete(this.uri)) return;
    this.uri = `${to.uri}/${this.name}`;
    disk.add(this.uri);
  }
}

export class Directory extends Entry {
  exists = true;

  create() {}

  list() {
    return [...disk].filter((uri) => uri.startsWith(`${this.uri}/`)).map((uri) => new File(uri));
  }
}
