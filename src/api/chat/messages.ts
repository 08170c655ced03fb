import {
  endAt,
  increment,
  limitToLast,
  orderByChild,
  push,
  type QueryConstraint,
  query,
  serverTimestamp,
  startAt,
} from 'firebase/database';
import type { ChatMessage } from '../records';
import type { Changes, Connection, Listener } from './connect';
import { parseMessage, parseRecords } from './parseRecords';
import { counterPath, entryPath, messagesPath } from './paths';
import { readMembers, roomGone } from './rooms';
import { getMessageText } from './texts';

const PAGE_SIZE = 20;

/** By key, as other devices have written them. */
type StoredMessages = Record<string, unknown>;

/** The messages of a room that are being followed. */
export interface MessageWindow {
  /** Newest first. */
  messages: ChatMessage[];
  isLoadingEarlier: boolean;
  /** Adds a page of older messages. Absent when there are none. */
  loadEarlier?: () => void;
}

/** The place of a message in its room. The server sets the time, whereas a sender could choose any key. */
type Place = readonly [createdAt: number, key: string];
const comparePlaces = ([time, key]: Place, [otherTime, otherKey]: Place) =>
  time - otherTime || (key < otherKey ? -1 : 1);

/** Oldest first. What has no time is the remnant of a deleted message. */
const placesOf = (stored: StoredMessages | null): Place[] =>
  Object.entries(stored ?? {})
    .flatMap(([key, fields]): Place[] => {
      const { createdAt } = Object(fields);
      return typeof createdAt === 'number' ? [[createdAt, key]] : [];
    })
    .sort(comparePlaces);

/** Newest first. An unchanged message keeps its object, so that its row needn't render again. */
function toMessages(stored: StoredMessages | null, previous: readonly ChatMessage[]) {
  const known = new Map(previous.map((message) => [message._id, message]));
  return parseRecords(stored, parseMessage)
    .sort((a, b) => comparePlaces([b.createdAt, b._id], [a.createdAt, a._id]))
    .map((message) => {
      const old = known.get(message._id);
      return old?.createdAt === message.createdAt && old.received === message.received ? old : message;
    });
}

export function messageOperations(connection: Connection, userId: number) {
  const { at, follow, readOnce, readNow, commit, note } = connection;
  /** By room, what was shown last, for when the room is opened again without a connection. */
  const lastMessages = new Map<string, ChatMessage[]>();

  /**
   * Follows the newest page. Once a new message has pushed one out of it, or the user has paged back, it follows everything
   * from the oldest loaded message on, so that nothing goes while they read it.
   */
  function followMessages(roomId: string, { onChange, onError }: Listener<MessageWindow>) {
    const byTime = (...range: QueryConstraint[]) =>
      query(at(messagesPath(roomId)), orderByChild('createdAt'), ...range);
    let messages = lastMessages.get(roomId) ?? [];
    let oldest: Place | undefined;
    let hasEarlier = false;
    let isLoadingEarlier = false;
    let isStopped = false;
    const report = () => onChange({ messages, isLoadingEarlier, loadEarlier: hasEarlier ? loadEarlier : undefined });
    const show = (stored: StoredMessages | null) => {
      messages = toMessages(stored, messages);
      lastMessages.set(roomId, messages.slice(0, PAGE_SIZE));
      report();
      if (!messages.length && hasEarlier) loadEarlier(); // a page of messages that can't be shown
    };

    if (lastMessages.has(roomId)) report();
    let page: StoredMessages = {};
    let stop = follow<StoredMessages>(byTime(limitToLast(PAGE_SIZE)), {
      onChange(stored) {
        const places = placesOf(stored);
        const [first] = places;
        const isFull = places.length === PAGE_SIZE;
        // A new message has pushed the oldest out, which may be in view. After a long outage, all of them are new.
        if (oldest && first && isFull && first[1] !== oldest[1] && first[1] in page) {
          show({ ...page, ...stored });
          return followFrom(oldest, hasEarlier);
        }
        page = stored ?? {};
        oldest = first;
        hasEarlier = isFull;
        show(stored);
      },
      onError,
    });

    function followFrom(place: Place, hasMore: boolean) {
      let isFirst = true;
      stop();
      stop = follow<StoredMessages>(byTime(startAt(...place)), {
        onChange(stored) {
          if (isFirst) [oldest, hasEarlier, isLoadingEarlier, isFirst] = [place, hasMore, false, false];
          show(stored);
        },
        onError,
      });
    }

    function loadEarlier() {
      if (isLoadingEarlier || !oldest) return;
      isLoadingEarlier = true;
      report();
      const boundary = oldest;
      readOnce<StoredMessages>(byTime(endAt(...boundary), limitToLast(PAGE_SIZE + 1))).then(
        (page) => {
          const places = placesOf(page);
          if (!isStopped) followFrom(places[0] ?? boundary, places.length > PAGE_SIZE);
        },
        (error) => isStopped || onError?.(error),
      );
    }

    return () => {
      isStopped = true;
      stop();
    };
  }

  /** The ids of the room's other members, as the server has them now. Rejects if the user isn't in the room. */
  async function readOtherMembers(roomId: string) {
    const members = await readMembers(connection, userId, roomId);
    if (!members.length) throw roomGone();
    return members.map(({ _id }) => _id).filter((id) => id !== userId);
  }

  return {
    followMessages,

    getNewMessageKey: (roomId: string) => push(at(messagesPath(roomId))).key,

    async hasMessage(roomId: string, messageId: string) {
      await readOtherMembers(roomId); // to others the message is refused, which wouldn't say why
      return !!(await readNow(`${messagesPath(roomId)}/${messageId}/createdAt`));
    },

    readOtherMembers,

    async storeMessage(roomId: string, message: ChatMessage, otherIds: readonly number[]) {
      const changes: Changes = {
        [`${messagesPath(roomId)}/${message._id}`]: { ...message, createdAt: serverTimestamp() },
      };
      for (const id of [userId, ...otherIds]) {
        changes[`${entryPath(id, roomId)}/lastMessage`] = getMessageText(message);
        changes[`${entryPath(id, roomId)}/updatedAt`] = serverTimestamp();
      }
      for (const id of otherIds) {
        changes[`${entryPath(id, roomId)}/badge`] = true;
        changes[counterPath(id)] = increment(1);
      }
      await commit(changes);
    },

    deleteMessage: (roomId: string, messageId: string) => commit({ [`${messagesPath(roomId)}/${messageId}`]: null }),

    /** Marks the other members' messages among these as received. */
    receiveMessages(roomId: string, messages: readonly ChatMessage[]) {
      const marks = messages
        .filter(({ user, received }) => user && user._id !== userId && !received)
        .map(({ _id }) => [`${messagesPath(roomId)}/${_id}/received`, true]);
      if (marks.length) note(Object.fromEntries(marks));
    },
  };
}
