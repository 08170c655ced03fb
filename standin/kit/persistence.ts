// Saves the store to a file between restarts. On load, dates move forward by whole weeks to keep the demo current.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import type { StoreState } from './store.ts';

interface SavedFile {
  version: string;
  savedAt: number;
  state: StoreState;
}
const WEEK = 7 * 86_400_000;
/** The chat stores its times as epoch milliseconds. */
const EPOCH_TIMES = /(?<=At":)\d{13}/g;
const ISO_DATES = /"\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z"/g;

/** Changes when the seed data or the tables change; a file saved with another hash is discarded. */
export const hashState = (state: StoreState) =>
  createHash('sha1').update(JSON.stringify(state.lists).replace(ISO_DATES, '')).digest('hex');

function shiftToCurrentWeek(state: StoreState, savedAt: number): StoreState {
  const weeks = Math.floor((Date.now() - savedAt) / WEEK);
  if (weeks < 1) return state;
  const shift = (time: number) => time + weeks * WEEK;
  const shifted = JSON.stringify(state)
    .replace(ISO_DATES, (text) => JSON.stringify(new Date(shift(Date.parse(JSON.parse(text)))).toISOString()))
    .replace(EPOCH_TIMES, (text) => String(shift(Number(text))));
  return JSON.parse(shifted);
}

export function createPersistence(file: string, version: string) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    load(): StoreState | undefined {
      if (!existsSync(file)) return undefined;
      try {
        const saved = JSON.parse(readFileSync(file, 'utf8')) as SavedFile;
        if (saved.version === version) return shiftToCurrentWeek(saved.state, saved.savedAt);
      } catch {
        // An unreadable file is discarded like an outdated one.
      }
      rmSync(`${file}.files`, { recursive: true, force: true });
      return undefined;
    },
    /** Batches the changes of 200 ms into one write. */
    save(getState: () => StoreState) {
      if (timer) return;
      timer = setTimeout(() => {
        timer = undefined;
        const saved: SavedFile = { version, savedAt: Date.now(), state: getState() };
        mkdirSync(dirname(file), { recursive: true });
        writeFileSync(`${file}.new`, JSON.stringify(saved));
        renameSync(`${file}.new`, file);
      }, 200);
    },
  };
}
