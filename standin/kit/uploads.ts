// Holds the bytes of uploaded files in memory, and also in a folder when the store is persisted.
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import type { Store } from './store.ts';

export interface StoredFile {
  id: number;
  name: string;
  /** A "media:…" URL, which replies expand with the server's origin. */
  url: string;
  fileType: string;
}

/** Media URLs are stored as "media:…" because the server's origin differs between a phone and a browser. */
export const resolveMediaUrls = (json: string, origin: string) => json.replaceAll('"media:', `"${origin}/media/`);
export const shortenMediaUrls = (json: string, origin: string) => json.replaceAll(`"${origin}/media/`, '"media:');

/** What `createUploads` has made. A request's JSON may hold records that only look like files, with any address. */
const storedFiles = new WeakSet<object>();

export function createUploads(store: Store, folder?: string) {
  const bytesById = new Map<number, Uint8Array>();
  const filePath = (id: number) => `${folder}/${id}`;

  /** Creates the record and URL of a file whose bytes are uploaded later. */
  function reserve(name: string, fileType: string): StoredFile {
    const { id } = store.add('uploads', { name, fileType });
    const file = { id, name, fileType, url: `media:${id}/${encodeURIComponent(name)}` };
    storedFiles.add(file);
    return file;
  }
  function write(id: number, body: Uint8Array) {
    if (!store.get('uploads', id)) return false;
    bytesById.set(id, body);
    if (folder) {
      mkdirSync(folder, { recursive: true });
      writeFileSync(filePath(id), body);
    }
    return true;
  }
  return {
    reserve,
    write,
    async save(blob: Blob, name: string): Promise<StoredFile> {
      const file = reserve(name, blob.type);
      write(file.id, new Uint8Array(await blob.arrayBuffer()));
      return file;
    },
    read(id: number) {
      const upload = store.get('uploads', id);
      const body = bytesById.get(id) ?? (folder && existsSync(filePath(id)) ? readFileSync(filePath(id)) : undefined);
      return upload && body && { type: upload.fileType, body };
    },
  };
}
export type Uploads = ReturnType<typeof createUploads>;

/** Normalises a form field that holds one file, several or none to a list. */
export const readFiles = (value: unknown): StoredFile[] =>
  [value].flat().filter((file): file is StoredFile => storedFiles.has(file as object));
