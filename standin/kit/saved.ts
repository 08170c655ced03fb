// Keeps the store in one file, so that a restart goes on where it was. A saved demo moves on by whole weeks.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import type { State } from './store.ts';

interface Saved {
  version: string;
  savedAt: number;
  state: State;
}
const WEEK = 7 * 86_400_000;
/** The chat's times are numbers. */
const numbers = /(?<=At":)\d{13}/g;
const moments = /"\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z"/g;

/** What tells that the demo or the tables have changed since: the demo then starts anew. */
export const versionOf = (state: State) =>
  createHash('sha1').update(JSON.stringify(state.lists).replace(moments, '')).digest('hex');

function movedOn(state: State, savedAt: number): State {
  const weeks = Math.floor((Date.now() - savedAt) / WEEK);
  if (weeks < 1) return state;
  const later = (time: number) => time + weeks * WEEK;
  const moved = JSON.stringify(state)
    .replace(moments, (text) => JSON.stringify(new Date(later(Date.parse(JSON.parse(text)))).toISOString()))
    .replace(numbers, (text) => String(later(Number(text))));
  return JSON.parse(moved);
}

export function savedIn(file: string, version: string) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    load(): State | undefined {
      if (!existsSync(file)) return undefined;
      try {
        const saved = JSON.parse(readFileSync(file, 'utf8')) as Saved;
        if (saved.version === version) return movedOn(saved.state, saved.savedAt);
      } catch {
        // written halfway, or by hand
      }
      rmSync(`${file}.files`, { recursive: true, force: true });
      return undefined;
    },
    /** Writes soon: many changes come together. */
    save(state: () => State) {
      if (timer) return;
      timer = setTimeout(() => {
        timer = undefined;
        const saved: Saved = { version, savedAt: Date.now(), state: state() };
        mkdirSync(dirname(file), { recursive: true });
        writeFileSync(`${file}.new`, JSON.stringify(saved));
        renameSync(`${file}.new`, file);
      }, 200);
    },
  };
}
