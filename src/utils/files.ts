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
  /** In bytes. An iPhone's browser gives all photos the same name, so this tells them apart. */
  size?: number;
}

/** A team's picked pictures say by their names which of them they are. */
export const teamPictureOf = ({ fileName }: FormFile) => (fileName?.startsWith('logo') ? 'logo' : 'photo');

const types: Record<string, string> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  gif: 'image/gif',
  bmp: 'image/bmp',
  pdf: 'application/pdf',
};
const afterLast = (mark: string, text: string) => text.slice(text.lastIndexOf(mark) + 1);

/** The MIME type by file extension. */
export const getFileType = (path: string) => types[afterLast('.', path).toLowerCase()] ?? 'application/octet-stream';

/** The upload name. One with special characters, which the server may reject, becomes "file.<extension>". */
export function getFileName({ fileName, uri }: Pick<FormFile, 'fileName' | 'uri'>): string {
  const name = fileName || afterLast('/', uri);
  return /^[\w-]*\.[\w-]*$/.test(name) ? name : `file.${afterLast('.', name)}`;
}

/** Replaces the part of a picked file's name before the first dot with `base`. */
export function replaceFilename({ filename, path = '' }: { filename?: string; path?: string }, base: string): string {
  const name = filename || afterLast('/', path);
  return name.includes('.') ? base + name.slice(name.indexOf('.')) : base;
}

/** A safe local name for a downloaded file: its name is untrusted, and a timestamp avoids collisions. */
export function downloadFileName(name: string): string {
  const safe = name.replace(/[/\\:*?"<>|\p{Cc}]/gu, '_').replace(/^\.+/, '');
  const [, base = safe, extension = ''] = /^(.*)(\.[^.]{0,9})$/s.exec(safe) ?? [];
  // Phones take names of 255 bytes; a Japanese letter has three.
  return `${[...base].slice(0, 50).join('')}_${dayjs().format('YYYYMMDDHHmmss')}${extension}`;
}
