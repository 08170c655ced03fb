// Tells whether the server has stored what was typed.
import { isRecord, isSame } from './merge';

export type Values<Stored> = { readonly [Field in keyof Stored]?: unknown };
/** Whether these values are stored as they were typed. What is empty equals what is missing. */
export const hasValues = <Stored extends object>(stored: Stored, typed: Values<Stored>) =>
  (Object.keys(typed) as (keyof Stored)[]).every((field) => isSame(toPlain(stored[field]), toPlain(typed[field])));
function toPlain(value: unknown) {
  const plain = isRecord(value) && 'String' in value ? value.String : value;
  return typeof plain === 'string' ? plainText(plain) : plain || '';
}

/** Browsers send other line breaks than were typed, and the server may drop blanks at the ends. */
export const isSameText = (a: string, b: string) => plainText(a) === plainText(b);
const plainText = (text: string) => text.replaceAll('\r\n', '\n').trim();
