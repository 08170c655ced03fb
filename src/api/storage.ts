import AsyncStorage from '@react-native-async-storage/async-storage';

/**
 * What outlives the app: JSON values under plain keys. A read sees what was written before it, and a device that
 * fails to write loses nothing while the app runs.
 */
const held = new Map<string, unknown>();

async function get<T>(key: string): Promise<T | undefined> {
  if (held.has(key)) return held.get(key) as T | undefined;
  const text = await AsyncStorage.getItem(key);
  if (held.has(key)) return held.get(key) as T | undefined; // written meanwhile
  const value = text === null ? undefined : parse(text);
  held.set(key, value);
  return value as T | undefined;
}

async function save(key: string, value: unknown): Promise<void> {
  held.set(key, value);
  await AsyncStorage.setItem(key, JSON.stringify(value)).catch(warn);
}

/** Appends to a list; a first item makes the list. */
async function push(key: string, item: unknown): Promise<void> {
  await save(key, [...((await get<unknown[]>(key)) ?? []), item]);
}

async function remove(key: string): Promise<void> {
  held.set(key, undefined);
  await AsyncStorage.removeItem(key).catch(warn);
}

const warn = (error: unknown) => console.warn('storage:', error);
function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined; // an unfinished write of a dying phone
  }
}

/** For tests: the next read asks the device again, as after a restart. */
const forget = () => held.clear();

export const storage = { get, save, push, delete: remove, forget };
