import { nativeClass } from './fallback.ts';

/** A file or a folder: it has an address, and nothing is stored. */
class Entry extends nativeClass() {
  uri: string;
  exists = false;
  size = 0;
  type = 'application/octet-stream';

  constructor(uri: string) {
    super();
    this.uri = uri;
  }

  createFile(name: string) {
    return new Entry(`${this.uri}/${name}`);
  }
}

export const fileSystemModule = {
  cacheDirectory: 'file:///cache/',
  documentDirectory: 'file:///documents/',
  FileSystemFile: Entry,
  FileSystemDirectory: Entry,
  downloadFileAsync: async (_url: string, to: Entry) => to.uri,
};
