/*
 * Obtains the file's content first, so an unreadable file fails before anything is sent, then PUTs
 * it and throws unless the reply is ok.
 */
import { errors } from '@/api/errors';
import { sendFiles } from '@/api/sendFiles';
import { fileBody } from './files';
import { UnreadableFileError, type UploadOptions } from './mediaTypes';

export async function uploadFile(url: string, fileUrl: string, options: UploadOptions) {
  const body = await fileBody(fileUrl).catch(() => Promise.reject(new UnreadableFileError()));
  // The fixed values follow the spread, so the caller's options can't replace them.
  const reply = await sendFiles(url, { ...options, method: 'PUT', body, withCredentials: false });
  if (!reply.ok) throw errors(reply.status);
}
