import { readFile } from '@/Platform/readFile';

/** A file of the device inside a mutation's variables. */
export class Upload {
  readonly uri: string;
  readonly name: string;
  readonly type: string;

  constructor(uri: string, name = 'image.jpg', type = 'image/jpeg') {
    this.uri = uri;
    this.name = name;
    this.type = type;
  }

  read() {
    return readFile(this);
  }
}
