// Tells whether the server has stored what was typed.
import dayjs from 'dayjs';
import { hasKeys, idOf, isRecord, isSame, isTime } from './merge';

export type Values<Stored> = { readonly [Field in keyof Stored]?: unknown };
/** Whether these values are stored as they were typed. What is empty equals what is missing. */
export const hasValues = <Stored extends object>(stored: Stored, typed: Values<Stored>) =>
  (Object.keys(typed) as (keyof Stored)[]).every((field) => isStoredAs(toPlain(stored[field]), toPlain(typed[field])));

/** Of a day, only the date was typed. */
const isStoredAs = (stored: unknown, typed: unknown) =>
  isTime(stored) && isTime(typed)
    ? dayjs(stored).isSame(typed, /T(00:00:00|23:59:59)[+-]/.test(stored) ? 'day' : 'minute')
    : isSame(stored, typed);

/** A record that was picked has other fields in its list. */
function toPlain(value: unknown): unknown {
  if (hasKeys(value)) return value.length ? value.map(idOf) : '';
  if (isRecord(value)) return 'String' in value ? toPlain(value.String) : 'id' in value ? idOf(value) : value;
  if (typeof value === 'string') return plainText(value);
  return typeof value === 'number' && value ? String(value) : value || '';
}

/** Browsers send other line breaks than were typed, and the server may drop blanks at the ends. */
export const isSameText = (a: string, b: string) => plainText(a) === plainText(b);
const plainText = (text: string) => text.replaceAll('\r\n', '\n').trim();
