// The chat's data as it will be once the user's unsent changes are stored. Undefined is what hasn't loaded yet.
import type { MessageWindow } from '@/api/chat/messages';
import type { ChatMember, ChatRoom } from '@/api/records';
import type { ChatChange } from './chatOutbox';

type Changes = readonly ChatChange[];
const includes = (rows: readonly { _id: unknown }[], { _id }: { _id: unknown }) => rows.some((it) => it._id === _id);

/**
 * Applies the changes in order, so a room created and then renamed while offline shows its new
 * name.
 */
export const roomsWith = (rooms: ChatRoom[] | undefined, changes: Changes, ownId: number | undefined) =>
  changes.reduce((now, change) => {
    const { kind, room } = change;
    // A user who is removed loses the room, just as if they had left it.
    const isLeft = kind === 'removeMembers' && includes(change.members, { _id: ownId });
    // A room that the server already lists isn't added twice. An unloaded list stays undefined, so
    // it doesn't pass for complete.
    if (kind === 'createRoom') return !now || includes(now, room) ? now : [room, now].flat();
    if (kind === 'renameRoom') return now?.map((it) => (it._id === room._id ? { ...it, name: room.name } : it));
    if (kind === 'deleteRoom' || kind === 'leaveRoom' || isLeft) return now?.filter(({ _id }) => _id !== room._id);
    return now;
  }, rooms);

/** This and the next two get only the changes of their room. */
export function roomWith(room: ChatRoom | null | undefined, changes: Changes, ownId: number | undefined) {
  // Without a room the list starts empty, not undefined, so that a waiting `createRoom` can supply
  // it.
  const [changed] = roomsWith(room ? [room] : [], changes, ownId) ?? [];
  // A room that was deleted or left becomes null, while one that hasn't loaded stays undefined.
  return changed ?? (room && null);
}

export const membersWith = (members: ChatMember[] | undefined, changes: Changes) =>
  changes.reduce((now, change) => {
    // A new room needs no answer from the server: its members start from none.
    const known = change.kind === 'createRoom' ? (now ?? []) : now;
    if (change.kind === 'createRoom' || change.kind === 'addMembers')
      return known && [...known, ...change.members.filter((it) => !includes(known, it))];
    if (change.kind === 'removeMembers' || change.kind === 'leaveRoom')
      return known?.filter((it) => !includes(change.members, it));
    return known;
  }, members);

export function messagesWith(loaded: MessageWindow | undefined, changes: Changes): MessageWindow | undefined {
  const isNew = changes.some(({ kind }) => kind === 'createRoom');
  const deleted = changes.flatMap((it) => (it.kind === 'deleteMessage' ? it.messageId : []));
  // A room still to be created shows as empty instead of loading.
  if (!loaded) return isNew ? { messages: [], isLoadingEarlier: false } : undefined;
  // Without deletions the same object is returned, not a copy.
  return deleted.length ? { ...loaded, messages: loaded.messages.filter(({ _id }) => !deleted.includes(_id)) } : loaded;
}
