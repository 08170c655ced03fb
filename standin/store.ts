/** Tables of plain records in memory; a copy in one file when a file is named. */
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';

export type Row = { id: number; [field: string]: any };
export type Tables = Record<string, Row[]>;
export type State = {
  lastId: number;
  tables: Tables;
  sessions: Record<string, number>;
  chat: any;
  files: { id: number; type: string }[];
};

/** Keeps a saved demo near today: every time in it moves on by whole weeks. */
const WEEK = 7 * 86_400_000;
function refresh(json: string, savedAt: number, now: number) {
  // Rounds down to whole weeks, so weekdays stay the same: a state saved 17 days ago moves by 14
  // days. Less than a week gives 0, and the text then stays as it is.
  const shift = Math.floor((now - savedAt) / WEEK) * WEEK;
  // The pattern takes only a whole quoted string with a time and a zone, so a bare date or a time
  // inside a longer text does not move. The new time is in UTC: 09:00 at +09:00 comes out as
  // 00:00Z.
  return shift <= 0
    ? json
    : json.replace(/"\d{4}-\d\d-\d\dT[\d:.]+(Z|[+-]\d\d:\d\d)"/g, (t) =>
        JSON.stringify(new Date(Date.parse(JSON.parse(t)) + shift).toISOString()),
      );
}

export function createStore(seed: (now?: Date) => State, file?: string) {
  let state: State;
  const bytes = new Map<number, Buffer>();
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** A changed seed or shape starts the demo anew. */
  const version = createHash('sha1')
    .update(JSON.stringify(seed(new Date(0))))
    .digest('hex');
  const kept = file && existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined;
  // The version is the hash of the seed for one fixed date, so it stays equal between starts only
  // if the seed gives the same state for the same date.
  const saved = kept?.version === version ? kept : undefined;
  state = saved ? JSON.parse(refresh(JSON.stringify(saved.state), saved.savedAt, Date.now())) : seed();
  // Reads the state when the timer fires, so changes made after save was called are written too.
  const write = () => {
    timer = undefined;
    mkdirSync(dirname(file!), { recursive: true });
    // Goes to a side file first and is then renamed, so that a write broken off halfway leaves the
    // former file whole.
    writeFileSync(`${file}.new`, JSON.stringify({ version, savedAt: Date.now(), state }));
    renameSync(`${file}.new`, file!);
  };
  const store = {
    // A getter, because reset puts a new object in place of the state.
    get state() {
      return state;
    },
    rows: (table: string): Row[] => (state.tables[table] ??= []),
    // Compares with ===, so an id as text finds nothing, and an empty match gives all rows. The
    // rows are the stored objects: changing one changes the store.
    where: (table: string, match: Partial<Row>) =>
      store.rows(table).filter((row) => Object.entries(match).every(([k, v]) => row[k] === v)),
    find: (table: string, match: Partial<Row>): Row | undefined => store.where(table, match)[0],
    // The row is spread last, so an id or createdAt of its own wins. One counter serves all
    // tables.
    add<T extends object>(table: string, row: T): Row & T {
      const made = { id: ++state.lastId, createdAt: new Date().toISOString(), ...row };
      store.rows(table).push(made);
      return made;
    },
    remove(table: string, match: Partial<Row>) {
      const gone = new Set(store.where(table, match));
      state.tables[table] = store.rows(table).filter((row) => !gone.has(row));
    },
    /** Keeps the bytes of an uploaded file beside the tables; gives its record. */
    async keep(part: Blob & { name?: string }) {
      // The record is pushed before the await below, so an upload that starts meanwhile gets the
      // next id.
      const id = state.files.length + 1;
      state.files.push({ id, type: part.type });
      bytes.set(id, Buffer.from(await part.arrayBuffer()));
      if (file) writeFileSync(`${file}.${id}`, bytes.get(id)!);
      return { id, name: decodeURIComponent(part.name ?? ''), url: `files/${id}`, fileType: part.type };
    },
    upload(id: number) {
      const record = state.files.find((f) => f.id === id);
      return record && { type: record.type, body: bytes.get(id) ?? readFileSync(`${file}.${id}`) };
    },
    /** To be called after every request that may have written. */
    save() {
      if (file && !timer) timer = setTimeout(write, 200);
    },
    reset() {
      state = seed();
      bytes.clear();
      store.save();
    },
  };
  return store;
}
export type Store = ReturnType<typeof createStore>;
