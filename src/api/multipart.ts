import { formFilePart } from '@/platform/files';
import { type FormFile, getFileName, getFileType } from '@/utils/files';

const sentFiles = new WeakSet<FormFile>();
/** Whether an earlier request has carried this very file, with or without success. Its name can't tell. */
export const wasSent = (file: FormFile) => sentFiles.has(file);

/**
 * Builds a multipart body: every value as a string, a list as one field per element, a `FormFile` with its content.
 * An undefined value is left out; inside a list it becomes '', so that parallel lists keep their indexes.
 * Pass several objects when field names must alternate: they are appended in order.
 *   send: (s) => post('posts', multipart({ title: 'Training', files: s.files.data }))
 */
export async function multipart(...groups: object[]): Promise<FormData> {
  const form = new FormData();
  for (const [name, value] of groups.flatMap((fields) => Object.entries(fields))) {
    if (value === undefined) continue;
    for (const item of [value].flat()) form.append(name, isFile(item) ? await filePart(item) : String(item ?? ''));
  }
  return form;
}

/** A picked file's content, with its name and MIME type. */
function filePart(file: FormFile): Promise<Blob> {
  sentFiles.add(file);
  return formFilePart(file.uri, getFileName(file), file.type || getFileType(file.fileName || file.uri));
}

const isFile = (value: unknown): value is FormFile => typeof value === 'object' && value !== null && 'uri' in value;
