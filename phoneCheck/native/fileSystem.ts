/*
 * Stands in for the device's files with addresses alone. Entries derive everything from their
 * address, and an upload is the one operation that reaches the HTTP client.
 */
import { nativeClass } from './fallback.ts';
import type { HttpClient } from './network.ts';

/** A file or a folder: it has an address, and nothing is stored. Only the picked photo exists. */
class Entry extends nativeClass() {
  uri: string;
  exists = false;
  size = 0;
  type = 'application/octet-stream';

  constructor(uri: string) {
    super();
    this.uri = uri;
    this.exists = uri.endsWith('/photo.jpg');
    // The existing photo has a size of 1, so it doesn't look empty. Everything else has 0.
    this.size = Number(this.exists);
  }

  createFile(name: string) {
    return new Entry(`${this.uri}/${name}`);
  }
}

const uploadTask = (send: HttpClient) =>
  class extends nativeClass() {
    start(url: string, file: Entry, { httpMethod, headers }: { httpMethod: string; headers: Record<string, string> }) {
      // An entry has no content, so its address is sent as the body.
      return send(new Request(url, { method: httpMethod, headers, body: file.uri }));
    }
  };

export const fileSystemModule = (send: HttpClient) => ({
  cacheDirectory: 'file:///cache/',
  documentDirectory: 'file:///documents/',
  FileSystemFile: Entry,
  FileSystemDirectory: Entry,
  FileSystemUploadTask: uploadTask(send),
  downloadFileAsync: async (_url: string, to: Entry) => to.uri,
});
