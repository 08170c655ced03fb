import AsyncStorage from '@react-native-async-storage/async-storage';
import { Platform } from 'react-native';
import { exclusively } from '@/platform/tabLock';

/**
 * `storage` keeps JSON values in AsyncStorage, behind this cache. A read therefore sees every earlier write, even one
 * that is still under way or that the device failed to store.
 */
const cache = new Map<string, unknown>();
// In a browser, another tab has saved a value.
globalThis.window?.addEventListener?.('storage', ({ key }) => key !== null && cache.delete(key));

async function get<T>(key: string): Promise<T | undefined> {
  if (!cache.has(key)) {
    const text = await AsyncStorage.getItem(key).catch(warn);
    // A value that was saved meanwhile wins. A failed read is not cached, so the next one tries again.
    if (text !== undefined && !cache.has(key)) cache.set(key, parse(text));
  }
  return cache.get(key) as T | undefined;
}

async function save(key: string, value: unknown): Promise<void> {
  cache.set(key, value);
  await AsyncStorage.setItem(key, JSON.stringify(value)).catch(warn);
}

/** Reads, changes and saves a value. Concurrent updates don't overwrite each other, nor those of the browser's other tabs. */
const update = <T>(key: string, change: (value: T | undefined) => T): Promise<T> =>
  exclusively(`storage/${key}`, async () => {
    if (Platform.OS === 'web') cache.delete(key); // the event that tells of another tab's update may be on its way
    await get(key);
    const value = change(cache.get(key) as T | undefined);
    await save(key, value);
    return value;
  });

/** Appends to a list, creating it if needed. */
const push = (key: string, item: unknown) => update<unknown[]>(key, (list = []) => [...list, item]);

async function remove(key: string): Promise<void> {
  cache.set(key, undefined);
  await AsyncStorage.removeItem(key).catch(warn);
}

function warn(error: unknown): undefined {
  console.warn('storage:', error);
}

function parse(text: string | null): unknown {
  try {
    return text === null ? undefined : JSON.parse(text);
  } catch {
    return undefined; // the write was cut off, for example by a crash
  }
}

/** For tests: empties the cache, as a restart would. */
const clearCache = () => cache.clear();

export const storage = { get, save, update, push, delete: remove, clearCache };
