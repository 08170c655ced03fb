import dayjs from 'dayjs';

/** One attachment of the open form. `id` is the server's; a file picked here has none yet. */
export interface FormFile {
  id?: number | string;
  type?: string;
  fileName?: string;
  uri: string;
  width?: number;
  height?: number;
  creationDate?: string;
}

const types: Record<string, string> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  gif: 'image/gif',
  bmp: 'image/bmp',
  pdf: 'application/pdf',
};
const afterLast = (mark: string, text: string) => text.slice(text.lastIndexOf(mark) + 1);

/** The MIME type that a path or name tells. */
export const getFileType = (path: string) => types[afterLast('.', path).toLowerCase()] ?? 'application/octet-stream';

/** The name that a file is uploaded under: its own, or a plain one where that could trouble the server. */
export function getFileName({ fileName, uri }: Pick<FormFile, 'fileName' | 'uri'>): string {
  const name = fileName || afterLast('/', uri);
  return /^[\w-]*\.[\w-]*$/.test(name) ? name : `file.${afterLast('.', name)}`;
}

/** A picked picture's name, with another word before its first dot. */
export function replaceFilename({ filename, path = '' }: { filename?: string; path?: string }, base: string): string {
  const name = filename || afterLast('/', path);
  return name.includes('.') ? base + name.slice(name.indexOf('.')) : base;
}

/** The name under which a received file is kept. It came from somebody else, and the same name may come again. */
export function savedName(name: string): string {
  const safe = name.replace(/[/\\:*?"<>|\p{Cc}]/gu, '_').replace(/^\.+/, '');
  const dot = safe.lastIndexOf('.');
  const now = dayjs().format('YYYYMMDDHHmmss');
  return dot < 0 ? `${safe}_${now}` : `${safe.slice(0, dot)}_${now}${safe.slice(dot)}`;
}
