// Keeps the store in a folder between restarts. On load, dates move forward by whole weeks to keep the demo current.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { type Table, tables } from '../tables.ts';
import { readFields } from './fieldTypes.ts';
import type { StoreState } from './store.ts';

interface SavedFile {
  version: string;
  savedAt: number;
  state: StoreState;
}
const WEEK = 7 * 86_400_000;
/** The chat stores its times as epoch milliseconds. */
const EPOCH_TIMES = /(?<=At":)\d{13}/g;
/** All but those that stay: somebody's birthday, and when a team was founded. */
const ISO_DATES = /(?<!"(?:birthday|foundedAt)":)"\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z"/g;

/** Changes when the seed data or the tables change. */
export const hashState = (state: StoreState) =>
  createHash('sha1').update(JSON.stringify(state.lists).replace(ISO_DATES, '')).digest('hex');

function shiftToCurrentWeek(state: StoreState, savedAt: number): StoreState {
  const weeks = Math.floor((Date.now() - savedAt) / WEEK);
  if (weeks < 1) return state;
  /** By the clock: a practice at half past six stays there when summer time begins. */
  const shift = (time: number) => {
    const date = new Date(time);
    return date.setDate(date.getDate() + weeks * 7);
  };
  const shifted = JSON.stringify(state)
    .replace(ISO_DATES, (text) => JSON.stringify(new Date(shift(Date.parse(JSON.parse(text)))).toISOString()))
    .replace(EPOCH_TIMES, (text) => String(shift(Number(text))));
  return JSON.parse(shifted);
}

/** Rows get the fields that their table has today. */
function fitToTables(state: StoreState): StoreState {
  const fit = (table: Table) =>
    (state.lists[table] ?? []).map((row) => {
      const { id, createdAt, updatedAt } = row;
      return { id, createdAt, updatedAt, ...readFields(tables[table], row) };
    });
  const lists = Object.fromEntries((Object.keys(tables) as Table[]).map((table) => [table, fit(table)]));
  return { ...state, lists: lists as unknown as StoreState['lists'] };
}

export function createPersistence(folder: string, version: string) {
  const file = `${folder}/data.json`;
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    load(): StoreState | undefined {
      if (!existsSync(file)) return undefined;
      try {
        const saved = JSON.parse(readFileSync(file, 'utf8')) as SavedFile;
        const state = shiftToCurrentWeek(saved.state, saved.savedAt);
        if (saved.version === version) return state;
        const fitted = fitToTables(state);
        console.log(`The demo has new data. Yours is kept: to see the new, delete ${folder} and start again.`);
        return fitted;
      } catch (error) {
        console.log(`The demo starts afresh: what you changed can't be read (${(error as Error).message}).`);
        rmSync(folder, { recursive: true });
        return undefined;
      }
    },
    /** Batches the changes of 200 ms into one write. */
    save(getState: () => StoreState) {
      if (timer) return;
      timer = setTimeout(() => {
        timer = undefined;
        const saved: SavedFile = { version, savedAt: Date.now(), state: getState() };
        mkdirSync(folder, { recursive: true });
        writeFileSync(`${file}.new`, JSON.stringify(saved));
        renameSync(`${file}.new`, file);
      }, 200);
    },
  };
}
