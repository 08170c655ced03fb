// The chat's REST routes: file uploads and push notifications.
import type { ChatNotice, UploadedFile } from '../../src/api/records/index.ts';
import { refuse } from '../kit/httpError.ts';
import type { Router } from '../kit/router.ts';
import { readFiles } from '../kit/uploads.ts';

export function chatRoutes({ route }: Router) {
  route('POST', 'chats/:room', ({ body }): UploadedFile => {
    const [file] = readFiles((body as { files?: unknown }).files);
    return file ? { url: file.url } : refuse(400, '"files" is missing');
  });
  // The stand-in sends no push notifications; open clients see new messages through the database.
  route('POST', 'topics/chat_:room/users', () => {});
  route('DELETE', 'topics/chat_:room/users', () => {});
  route('POST', 'teams/:teamId/fcmsToUsers', ({ body }) => {
    if (!Array.isArray((body as ChatNotice).userIds)) refuse(400, '"userIds" is missing');
  });
}
