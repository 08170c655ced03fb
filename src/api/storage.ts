import AsyncStorage from '@react-native-async-storage/async-storage';

/**
 * What outlives the app: JSON values under plain keys. A read sees what was written before it, and a device that fails
 * to read or write loses nothing while the app runs.
 */
const held = new Map<string, unknown>();

async function get<T>(key: string): Promise<T | undefined> {
  if (!held.has(key)) {
    const text = await AsyncStorage.getItem(key).catch(warn);
    // Unless it was written meanwhile. A device that failed to read is asked again.
    if (text !== undefined && !held.has(key)) held.set(key, parse(text));
  }
  return held.get(key) as T | undefined;
}

async function save(key: string, value: unknown): Promise<void> {
  held.set(key, value);
  await AsyncStorage.setItem(key, JSON.stringify(value)).catch(warn);
}

/** Writes what becomes of the stored value, whatever else is written at the same time. */
async function update<T>(key: string, change: (value: T | undefined) => T): Promise<T> {
  await get(key);
  const value = change(held.get(key) as T | undefined);
  await save(key, value);
  return value;
}

/** Appends to a list; a first item makes the list. */
const push = (key: string, item: unknown) => update<unknown[]>(key, (list = []) => [...list, item]);

async function remove(key: string): Promise<void> {
  held.set(key, undefined);
  await AsyncStorage.removeItem(key).catch(warn);
}

function warn(error: unknown): undefined {
  console.warn('storage:', error);
}

function parse(text: string | null): unknown {
  try {
    return text === null ? undefined : JSON.parse(text);
  } catch {
    return undefined; // an unfinished write of a dying phone
  }
}

/** For tests: the next read asks the device again, as after a restart. */
const forget = () => held.clear();

export const storage = { get, save, update, push, delete: remove, forget };
