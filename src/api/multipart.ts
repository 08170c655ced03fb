import { namedContent } from '@/platform/files';
import { type FormFile, getFileName, getFileType } from '@/utils/files';

/**
 * A request body with files: every value as text, a list as one field for each element, an attachment with its content.
 * An absent value is left out; within a list it goes as an empty text, so that lists side by side stay in step.
 * Several objects go one after the other, for names that must alternate.
 *   send: (s) => post('posts', multipart({ title: 'Training', files: s.files.data }))
 */
export async function multipart(...groups: object[]): Promise<FormData> {
  const form = new FormData();
  for (const [name, value] of groups.flatMap((fields) => Object.entries(fields))) {
    if (value === undefined) continue;
    for (const one of [value].flat())
      form.append(name, isFile(one) ? ((await filePart(one)) as unknown as string) : String(one ?? ''));
  }
  return form;
}

/** One attachment as it goes into a form. */
export const filePart = (file: FormFile): Promise<Blob> =>
  namedContent(file.uri, getFileName(file), file.type || getFileType(file.fileName || file.uri));

const isFile = (value: unknown): value is FormFile => typeof value === 'object' && value !== null && 'uri' in value;
