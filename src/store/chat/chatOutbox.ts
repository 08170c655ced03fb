// What the user has changed in the chat and the server hasn't stored yet. Without a connection it waits here, not in the
// database's SDK, and is sent in order, as one change after the other. `app/keepChatOutbox.ts` keeps it over a restart.
import { Chat } from '@/api/chat/Chat';
import type { ChatClient } from '@/api/chat/createChatClient';
import { getMessageText } from '@/api/chat/texts';
import { type ApiError, isGone, NetworkError } from '@/api/errors';
import { multipart } from '@/api/multipart';
import type { ChatMember, ChatMessage, ChatNotice, ChatRoom, UploadedFile } from '@/api/records';
import { post } from '@/api/rest';
import { t } from '@/i18n/t';
import { hasFile } from '@/platform/files';
import { shortId } from '@/utils/ids';
import { encodePath } from '@/utils/paths';
import { isWriteOf, withdrawFailed } from '../kit/otherWrites';
import { STALE } from '../kit/outcome';
import type { ReadReply } from '../kit/request';
import type { WriteIdentity } from '../kit/requestContext';
import { set, slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type SendInfo, type WriteThunk, write } from '../kit/write';
import { replaceValues } from '../kit/writeRecipes';
import { excerpt, notDeletedText, notSavedText } from '../shared/failureTexts';
import { currentTeamId, teamPath } from '../shared/paths';
import { connectChat } from './chatSession';
import { requireClient } from './selectors';
import { storeChanges } from './storedChanges';

type RoomName = Pick<ChatRoom, '_id' | 'name'>;
export interface UnsentMessage {
  kind: 'sendMessage';
  id: string;
  room: RoomName;
  /** Has a new `_id` at each attempt, so that it takes its place by the time of its arrival. Its file is still local. */
  message: ChatMessage;
  /** It has been sent under its `_id`, perhaps with success. */
  wasTried?: boolean;
  hasFailed?: boolean;
}
/** Plain data, so that it can be stored. */
export type ChatChange =
  | UnsentMessage
  | { kind: 'deleteMessage'; id: string; room: RoomName; messageId: string }
  /** `room` has the new name. */
  | { kind: 'renameRoom' | 'deleteRoom'; id: string; room: RoomName }
  | {
      kind: 'createRoom' | 'addMembers' | 'removeMembers' | 'leaveRoom';
      id: string;
      room: RoomName;
      members: readonly ChatMember[];
    };
export type MessageContent = Pick<ChatMessage, 'text' | 'file' | 'image' | 'location'>;

interface OutboxState {
  data: ChatChange[];
  /** What is typed in each room, by its id. It stays when the room closes. */
  drafts: Readonly<Record<string, string>>;
}

interface OfChange {
  change: ChatChange;
}
const without = (s: OutboxState, { change }: OfChange) => set(s, { data: s.data.filter(({ id }) => id !== change.id) });
/** Whoever leaves a room, or deletes it, also leaves what failed or was typed there. */
const withoutRoom = (s: OutboxState, { change: { room } }: OfChange) =>
  set(s, { data: s.data.filter((it) => it.room._id !== room._id), drafts: { ...s.drafts, [room._id]: '' } });
const put = (s: OutboxState, { change }: OfChange) => set(s, { data: [...without(s, { change }).data, change] });
const replace = (s: OutboxState, { id }: ChatChange, next: (change: ChatChange) => ChatChange[]) =>
  set(s, { data: s.data.flatMap((it) => (it.id === id ? next(it) : [it])) });

/** Whether something is typed in a room and not sent. */
export const hasDraft = (drafts: OutboxState['drafts']) => Object.values(drafts).some((text) => text.trim());

export const chatOutboxSlice = slice('chatOutbox', (): OutboxState => ({ data: [], drafts: {} }), {
  SEND: (s, { change }: OfChange) => {
    const known = s.data.find(({ id }) => id === change.id) ?? change;
    return put(s, { change: known.kind === 'sendMessage' ? { ...known, hasFailed: false } : known });
  },
  TRY_MESSAGE: (s, { change, _id }: { change: UnsentMessage; _id: string }) =>
    replace(s, change, () => [{ ...change, message: { ...change.message, _id }, wasTried: true }]),
  SEND_SUCCESS: (s, { change }: OfChange) =>
    change.kind === 'leaveRoom' || change.kind === 'deleteRoom' ? withoutRoom(s, { change }) : without(s, { change }),
  // A failed message stays in its room, where it can be sent again or deleted, unless that is gone.
  SEND_FAIL: (s, { change, error }: OfChange & { error: unknown }) =>
    replace(s, change, (it) => (it.kind === 'sendMessage' && !isGone(error) ? [{ ...it, hasFailed: true }] : [])),
  PUT: put,
  DISCARD: without,
  SET_DRAFT: (s, { roomId, text }: { roomId: string; text: string }) =>
    set(s, { drafts: { ...s.drafts, [roomId]: text } }),
});

export const setChatDraft = (roomId: string, text: string) => chatOutboxSlice.SET_DRAFT({ roomId, text });
export const discardChatMessage =
  (change: UnsentMessage): Thunk<void> =>
  (dispatch, _getState, _actions, context) => {
    withdrawFailed(context, [`${recordOf(change)}/${change.id}`]);
    dispatch(chatOutboxSlice.DISCARD({ change }));
  };

export const sendChatMessage =
  ({ _id, name }: ChatRoom, content: MessageContent, user: ChatMember): WriteThunk =>
  async (dispatch, getState) => {
    const id = shortId();
    const message = { ...content, _id: id, createdAt: Date.now(), user };
    const change: ChatChange = { kind: 'sendMessage', id, room: { _id, name }, message };
    if (getState().auth.user?.id === user._id) return dispatch(sendChatChange(change));
    await storeChanges(user._id, id, [change]); // the session has ended while a picker was open
    return STALE;
  };

/** For what was left at the app's last start. A message that had failed waits for its "Retry" again. */
export const restoreChatChange =
  (change: ChatChange): Thunk<void> =>
  (dispatch) => {
    if (change.kind === 'sendMessage' && change.hasFailed) dispatch(chatOutboxSlice.PUT({ change }));
    else void dispatch(sendChatChange(change));
  };

/** Sends the change, after those before it and once there is a connection. */
export const sendChatChange =
  (change: ChatChange): WriteThunk =>
  (dispatch, getState, _actions, context) =>
    dispatch(
      write(chatOutboxSlice, {
        input: () => [change.id],
        failureText: () => failureTextOf(change),
        ...replaceValues(recordOf(change), () => valuesOf(change)),
        record: (s) => queueOf(s, change),
        outlastsSession: true,
        begin: 'SEND',
        with: { change },
        async send(s, readReply, info) {
          if (!Chat.client.get()) await readReply(dispatch(connectChat())); // a form can be continued right after the sign-in
          await whenOnline(async (client) => {
            const latest = getState().chatOutbox.data.find(({ id }) => id === change.id) ?? change;
            if (latest.kind !== 'sendMessage') return changeRoom(client, latest, info);
            const onTry = (_id: string) => dispatch(chatOutboxSlice.TRY_MESSAGE({ change: latest, _id }));
            await sendMessage(client, latest, s, readReply, onTry);
          }).catch((error) => {
            // While the "Retry" of a new room is open, its messages can still be sent later.
            const isNewRoom = (it: WriteIdentity) => isWriteOf(it, `${recordOf(change)}/${CREATION}`);
            throw isGone(error) && [...context.openFailures.keys()].some(isNewRoom) ? new NetworkError() : error;
          });
        },
      }),
    );

const recordOf = ({ room }: ChatChange) => `chat/${room._id}`;
const CREATION = 'creation';
const memberValue = ({ _id }: ChatMember) => `members/${_id}`;
/** What it sets of its room. The "Retry" of an older change of the same goes once it is stored. */
function valuesOf(change: ChatChange): readonly string[] {
  switch (change.kind) {
    case 'createRoom':
      return [CREATION];
    case 'renameRoom':
      return ['name'];
    case 'addMembers':
    case 'removeMembers':
      return change.members.map(memberValue);
    case 'deleteRoom':
    case 'leaveRoom':
      return ['name', 'members'];
    default:
      return [change.id];
  }
}

/** One by one in each room. A file may take minutes: it holds back no text, but waits for its room to be created. */
function queueOf({ chatOutbox }: RootState, change: ChatChange) {
  const roomId = change.room._id;
  const isNewRoom = chatOutbox.data.some(({ kind, room }) => kind === 'createRoom' && room._id === roomId);
  const isFile = change.kind === 'sendMessage' && !!change.message.file;
  return `${recordOf(change)}${isFile && !isNewRoom ? '/files' : ''}`;
}

const MAX_ATTEMPTS = 3;
/**
 * Waits for the connection, also if it is lost on the way. The database also refuses what names members who have left since
 * they were read, so that is read again. What goes on failing is given up.
 */
async function whenOnline(send: (client: ChatClient) => Promise<void>) {
  for (let attempt = 1; ; attempt++) {
    const client = requireClient();
    await client.untilOnline();
    try {
      return await send(client);
    } catch (error) {
      const isSignedOut = Chat.client.get() !== client; // the next client may be another user's
      if (!(error instanceof Error) || attempt === MAX_ATTEMPTS || isSignedOut) throw error;
      if (error instanceof NetworkError) client.reconnect(); // the SDK may not have noticed yet
    }
  }
}

function changeRoom(client: ChatClient, change: Exclude<ChatChange, UnsentMessage>, info: SendInfo): Promise<void> {
  const { _id, name } = change.room;
  /** Less those whom a later change has added or removed. */
  const latest = (members: readonly ChatMember[]) =>
    members.filter((it) => isWriteOf(info, `${recordOf(change)}/${memberValue(it)}`));
  switch (change.kind) {
    case 'createRoom':
      return client.createRoom(_id, name, change.members);
    case 'renameRoom':
      return client.renameRoom(_id, name);
    case 'deleteRoom':
      return client.deleteRoom(_id);
    case 'addMembers':
      return client.addMembers(_id, latest(change.members));
    case 'removeMembers':
      return client.deleteMembers(_id, latest(change.members));
    case 'leaveRoom':
      return client.leaveRoom(_id, change.members[0]!);
    case 'deleteMessage':
      return client.deleteMessage(_id, change.messageId);
  }
}

function failureTextOf(change: ChatChange) {
  const { name } = change.room;
  switch (change.kind) {
    case 'sendMessage': {
      const { text, file } = change.message;
      if (file) return t('notSaved.chatFile', { name: file.name });
      return text ? t('notSaved.chatMessage', { text: excerpt(text) }) : t('notSaved.chatLocation');
    }
    case 'createRoom':
    case 'renameRoom':
      return notSavedText(name);
    case 'deleteRoom':
      return notDeletedText(name);
    case 'addMembers':
    case 'removeMembers':
      return t('notSaved.chatMembers', { name });
    case 'leaveRoom':
      return t('notSaved.chatLeave', { name });
    case 'deleteMessage':
      return t('notDeleted.chatMessage');
  }
}

/** `onTry` gets the id under which the message is about to be stored. */
async function sendMessage(
  client: ChatClient,
  { room, message, wasTried }: UnsentMessage,
  s: RootState,
  readReply: ReadReply,
  onTry: (_id: string) => void,
) {
  const isStored = wasTried && (await readReply(client.hasMessage(room._id, message._id)));
  const content = message.file && !isStored ? await uploadFile(room._id, message, message.file, readReply) : message;
  const otherIds = await readReply(client.readOtherMembers(room._id));
  if (!isStored) {
    const _id = client.getNewMessageKey(room._id);
    onTry(_id);
    await client.storeMessage(room._id, { ...content, _id }, otherIds);
  }
  if (Chat.client.get() === client) notifyMembers(s, room, message, otherIds);
}

/** Resolves with the message as it is stored: with the file's address on the server. */
async function uploadFile(
  roomId: string,
  message: ChatMessage,
  file: NonNullable<ChatMessage['file']>,
  readReply: ReadReply,
): Promise<ChatMessage> {
  if (!(await hasFile(file.url))) throw { code: 410, message: t('label.fileGone') } satisfies ApiError;
  const files = { uri: file.url, fileName: file.name, type: file.type };
  const { url } = await readReply<UploadedFile>(post(encodePath`chats/${roomId}`, multipart({ files })));
  return { ...message, file: { ...file, url }, ...(message.image && { image: url }) };
}

/** Asks for a push message. The chat message has arrived without it, so a failure is dropped. */
function notifyMembers(s: RootState, room: RoomName, message: ChatMessage, userIds: number[]) {
  if (!userIds.length || !currentTeamId(s)) return;
  const notice: ChatNotice = {
    userIds,
    title: room.name,
    message: getMessageText(message),
    destinationObject: 'chats',
    destinationId: room._id,
  };
  post(teamPath(s, 'fcmsToUsers'), notice).catch(() => {});
}
