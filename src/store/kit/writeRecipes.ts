// How a write gets along with others about the same record. Spread one of these among the options of a `write`; the recipe
// for a form over a stored record is `editRecord`.
import { isPassing } from '@/api/errors';
import type { ShownKind } from '../shownRecords';
import { changedKeys, mergeOwnRows, swappedKeys } from './merge';
import { isWriteOf } from './otherWrites';
import type { ReadReply } from './request';
import type { FormPath, RootState } from './types';
import type { SendInfo } from './write';

/** Names a record or one of its values, as all writes about it do: "events/12", "events/12/score". */
type Name = string | ((state: RootState) => string);
const nameOf = (name: Name, s: RootState) => (typeof name === 'string' ? name : name(s));

const valuesOf = (record: Name, values?: (state: RootState) => readonly unknown[]) => (s: RootState) =>
  values ? values(s).map((value) => `${nameOf(record, s)}/${String(value)}`) : nameOf(record, s);

interface SentOnce<Stored, Reply> {
  /** Looks for the record that the attempt from this state may have created. See `findSentRecord`. */
  find: (sent: RootState, readReply: ReadReply, info: SendInfo) => Promise<Stored | false | null | undefined>;
  send: (state: RootState, readReply: ReadReply, info: SendInfo) => Promise<Reply>;
}
interface SendOnceOptions<Stored, Reply> extends SentOnce<Stored, Reply> {
  /** The server doesn't refuse what somebody else has done already, so `find` looks for that too. */
  looksFirst?: boolean;
}
/**
 * For what must not happen twice. If an earlier attempt has carried it out, but its reply was lost, nothing is sent. If
 * the server refuses it because somebody else has just done the same, it counts as done.
 */
export const sendOnce = <Stored, Reply>({ find, send, looksFirst }: SendOnceOptions<Stored, Reply>) => ({
  find,
  async send(s: RootState, readReply: ReadReply, info: SendInfo) {
    const stored = (looksFirst || info.mayBeStored) && (await find(s, readReply, info));
    if (stored) return stored;
    try {
      return await readReply.last<Reply>(send(s, readReply, info));
    } catch (error) {
      const done = !isPassing(error) && (await find(s, readReply, info).catch(() => undefined));
      if (!done) throw error;
      return done;
    }
  },
});

interface Creation<Stored, Reply> extends SentOnce<Stored, Reply> {
  /** Where the store holds the form of the new record. */
  form: FormPath;
  /** Saves the form over the record that an earlier attempt has created. */
  update: (state: RootState, stored: Stored, readReply: ReadReply, info: SendInfo) => Promise<Reply>;
}
/**
 * For a form that creates a record. If an earlier attempt has created it already, but its reply was lost, it is found by
 * what was sent then, and updated if the user has changed the form since.
 */
export function createRecord<Stored, Reply>({ form, find, send, update }: Creation<Stored, Reply>) {
  /** `find` doesn't compare all that can be typed. So what matches an earlier attempt may still be as that has sent it. */
  async function findSent(s: RootState, readReply: ReadReply, info: SendInfo) {
    for (const sent of new Set([...info.attempts, s])) {
      const stored = await find(sent, readReply, info);
      if (stored) return { stored, isUpToDate: info.isUnchanged || sent === s };
    }
    return undefined;
  }
  return {
    draft: form,
    async find(s: RootState, readReply: ReadReply, info: SendInfo) {
      const found = await findSent(s, readReply, info);
      return found?.isUpToDate && found.stored;
    },
    async send(s: RootState, readReply: ReadReply, info: SendInfo) {
      const found = info.mayBeStored && (await findSent(s, readReply, info));
      if (!found) return send(s, readReply, info);
      return found.isUpToDate ? found.stored : update(s, found.stored, readReply, info);
    },
  };
}

/**
 * Deletes a record. It counts as done if somebody else was faster. The rows of the `subject` then go without a reload, and
 * what has failed to be saved about the record is no longer offered for a retry.
 */
export const deleteRecord = (kind: ShownKind, record: Name) => ({
  input: (s: RootState): readonly unknown[] => [nameOf(record, s)], // two deletions are no double tap
  overwrites: valuesOf(record),
  deletes: kind,
});

/**
 * Sets a record, or only these of its values, to what is sent. Unless the server refuses that, an older write of the same
 * isn't offered for a retry any more, which would undo it.
 */
export const replaceValues = <Value>(record: Name, values?: (state: RootState) => readonly Value[]) => ({
  record: (s: RootState) => nameOf(record, s),
  overwrites: valuesOf(record, values),
  /** For `send`: those of the `values` that no later write has replaced. */
  latest: (s: RootState, { targets }: Pick<SendInfo, 'targets'>) =>
    (values?.(s) ?? []).filter((value) => isWriteOf({ targets }, `${nameOf(record, s)}/${String(value)}`)),
});

interface Rows<Row> {
  original: readonly Row[];
  edited: readonly Row[];
}
/**
 * The same for a list of which only the rows that the user has changed are saved. A row that was taken out and the one that
 * came instead are replaced together.
 */
export const replaceRows = <Row>(
  record: Name,
  rowsOf: (state: RootState) => Rows<Row>,
  keyOf: (row: Row) => unknown,
) => ({
  ...replaceValues(record, (s) => {
    const { original, edited } = rowsOf(s);
    return changedKeys(original, edited, keyOf);
  }),
  swaps(s: RootState) {
    const { original, edited } = rowsOf(s);
    return swappedKeys(original, edited, keyOf).map((pair) => pair.map((key) => `${nameOf(record, s)}/${String(key)}`));
  },
  /** For `send`: the `stored` rows with those changes that no later save has replaced. */
  mergeChanges: (stored: readonly Row[], s: RootState, { targets }: SendInfo) =>
    mergeOwnRows({ stored, ...rowsOf(s) }, keyOf, (key) =>
      isWriteOf({ targets }, `${nameOf(record, s)}/${String(key)}`),
    ),
});

/**
 * For a text whose input is emptied when it is sent, such as a comment; beside `createRecord` or `sendOnce`. An equal one
 * that is sent meanwhile was typed again, and is stored too. Those to the same `receiver` are stored in the order in which
 * they were sent.
 */
export const sendEveryText = (receiver: Name) => ({
  emptiesInput: true,
  canRepeat: 'once' as const,
  record: (s: RootState) => `new texts of ${nameOf(receiver, s)}`,
});

/** For what is meant to be tapped again and again, like votes: each tap is sent, one by one and in their order. */
export const countEveryTap = (record: Name, values?: (state: RootState) => readonly unknown[]) => ({
  queue: (s: RootState) => nameOf(record, s),
  overwrites: valuesOf(record, values),
});
