import { getRandomValues } from 'expo-crypto';

/** Not globally unique: for things that never leave the device. */
export const shortId = () => Math.random().toString(36).slice(2, 11);

const ROW_KEY = '\uE000'; // which nobody can type
/** Keys a row of a form. Entered again, the row has another, so `isSameEntry` leaves it out. */
export const rowKey = () => ROW_KEY + shortId();
export const isRowKey = (value: unknown) => typeof value === 'string' && value.startsWith(ROW_KEY);

/** A random version 4 UUID. */
export const uuid = () => `${hex(4)}-${hex(2)}-4${hex(2).slice(1)}-a${hex(2).slice(1)}-${hex(6)}`;

const hex = (bytes: number) =>
  Array.from(getRandomValues(new Uint8Array(bytes)), (byte) => byte.toString(16).padStart(2, '0')).join('');
