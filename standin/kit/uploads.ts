// The bytes of uploaded files: in memory, and in a folder when the store is kept over a restart.
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import type { Store } from './store.ts';

export interface KeptFile {
  id: number;
  name: string;
  /** Where it is served; the reply puts the server's own address in front. */
  url: string;
  fileType: string;
}

export function createUploads(store: Store, folder?: string) {
  const held = new Map<number, Uint8Array>();
  const path = (id: number) => `${folder}/${id}`;

  /** A place for a file that is still to come. */
  function reserve(name: string, fileType: string): KeptFile {
    const { id } = store.add('uploads', { name, fileType });
    return { id, name, fileType, url: `media:${id}/${encodeURIComponent(name)}` };
  }
  function write(id: number, body: Uint8Array) {
    if (!store.get('uploads', id)) return false;
    held.set(id, body);
    if (folder) {
      mkdirSync(folder, { recursive: true });
      writeFileSync(path(id), body);
    }
    return true;
  }
  return {
    reserve,
    write,
    async keep(part: Blob, name: string): Promise<KeptFile> {
      const file = reserve(name, part.type);
      write(file.id, new Uint8Array(await part.arrayBuffer()));
      return file;
    },
    read(id: number) {
      const kept = store.get('uploads', id);
      const body = held.get(id) ?? (folder && existsSync(path(id)) ? readFileSync(path(id)) : undefined);
      return kept && body && { type: kept.fileType, body };
    },
  };
}
export type Uploads = ReturnType<typeof createUploads>;

/** What a form's `files` became: one file, several, or none. */
export const filesIn = (given: unknown): KeptFile[] =>
  [given].flat().filter((file): file is KeptFile => typeof file === 'object' && file !== null && 'url' in file);
