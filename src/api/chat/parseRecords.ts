// What the database holds was written by other members' devices, and one of them may run a modified app. These functions
// are the only way from there into the app. What they return has the declared types, keys that are safe in any path, and
// files of our own server only. A field that isn't as declared is left out, and a record that says nothing is skipped.
import { isMediaAddress } from '@/utils/images';
import type { ChatMember, ChatMessage, ChatRoom } from '../records';
import { MAX_MESSAGE_LENGTH } from './texts';

type Fields = Readonly<Record<string, unknown>>;

const isFields = (value: unknown): value is Fields => typeof value === 'object' && value !== null;
/** A text of a million letters would hold up the app for minutes. */
function toText(value: unknown) {
  if (typeof value !== 'string') return undefined;
  return value.length > MAX_MESSAGE_LENGTH ? `${value.slice(0, MAX_MESSAGE_LENGTH)}…` : value;
}
const toNumber = (value: unknown) => (typeof value === 'number' && Number.isFinite(value) ? value : undefined);
/** Undefined for what no date can hold. */
const toTime = (value: unknown) => (new Date(toNumber(value) ?? 0).getTime() > 0 ? (value as number) : undefined);
/** Also refuses "constructor" and the like, under which every object seems to have a value. */
const isKey = (key: string) => /^[\w-]+$/.test(key) && !(key in {});

/** The records under a path, in the order of their keys. */
export const parseRecords = <T>(stored: unknown, parse: (fields: unknown, key: string) => T | undefined): T[] =>
  Object.entries(stored ?? {})
    .filter(([key]) => isKey(key))
    .flatMap(([key, fields]) => parse(fields, key) ?? []);

/** A user's unread counter. */
export const parseCount = (value: unknown) => Math.max(0, Math.trunc(toNumber(value) ?? 0));

/**
 * A write to one field that crosses the removal of its room or member leaves that field behind, alone. Such a remnant has
 * no `_id`, and is skipped.
 */
const isWhole = (value: unknown): value is Fields => isFields(value) && value._id !== undefined;

export function parseRoom(fields: unknown, _id: string): ChatRoom | undefined {
  if (!isWhole(fields)) return undefined;
  return {
    _id,
    name: toText(fields.name) ?? '',
    createdAt: toTime(fields.createdAt),
    updatedAt: toTime(fields.updatedAt),
    badge: fields.badge === true,
    lastMessage: toText(fields.lastMessage),
  };
}

export function parseMember(fields: unknown, key: string | number | undefined): ChatMember | undefined {
  const _id = Number(key);
  if (!isWhole(fields) || !Number.isSafeInteger(_id) || String(_id) !== String(key)) return undefined;
  return {
    _id,
    name: toText(fields.name) ?? '',
    avatar: toText(fields.avatar) ?? '',
    isTyping: fields.isTyping === true,
  };
}

export function parseMessage(fields: unknown, _id: string): ChatMessage | undefined {
  if (!isFields(fields)) return undefined;
  const createdAt = toTime(fields.createdAt);
  const text = toText(fields.text);
  const file = parseFile(fields.file);
  const location = parseLocation(fields.location);
  // Without a time it is a received mark that crossed the deletion of its message.
  if (!createdAt || !(text || file || location)) return undefined;
  return {
    _id,
    createdAt,
    text,
    file,
    image: file && toText(fields.image) && file.url,
    location,
    user: isFields(fields.user) ? parseMember(fields.user, toNumber(fields.user._id)) : undefined,
    received: fields.received === true,
    system: fields.system === true,
  };
}

function parseFile(fields: unknown): ChatMessage['file'] {
  const url = isFields(fields) && toText(fields.url);
  if (!url || !isMediaAddress(url)) return undefined;
  return { name: toText(fields.name) ?? '', type: toText(fields.type) ?? '', url };
}

/** Maps crash on a place that isn't on the earth. */
function parseLocation(fields: unknown): ChatMessage['location'] {
  if (!isFields(fields)) return undefined;
  const [latitude, longitude] = [toNumber(fields.latitude), toNumber(fields.longitude)];
  if (latitude === undefined || longitude === undefined) return undefined;
  return Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180 ? { latitude, longitude } : undefined;
}
