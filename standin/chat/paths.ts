// What the chat asks of the server beside its database: files, and pushes to the members of a room.
import type { ChatNotice, UploadedFile } from '../../src/api/records/index.ts';
import { refuse } from '../kit/refusal.ts';
import type { Router } from '../kit/router.ts';
import { filesIn } from '../kit/uploads.ts';

export function chatPaths({ route }: Router) {
  route('POST', 'chats/:room', ({ body }): UploadedFile => {
    const [file] = filesIn((body as { files?: unknown }).files);
    return file ? { url: file.url } : refuse(400, '"files" is missing');
  });
  // Nothing is pushed here: the open pages follow the database.
  route('POST', 'topics/chat_:room/users', () => {});
  route('DELETE', 'topics/chat_:room/users', () => {});
  route('POST', 'teams/:teamId/fcmsToUsers', ({ body }) => {
    if (!Array.isArray((body as ChatNotice).userIds)) refuse(400, '"userIds" is missing');
  });
}
