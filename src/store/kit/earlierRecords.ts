import { isOutOfReach } from '@/api/errors';
import type { AnyCatalogue } from './reducer';
import { RESET_STATE, UPDATE_RECORD, type UpdateRecordAction } from './rootActions';
import { withRecord } from './rows';
import { type Action, type ActionMeta, type Subject, subjectOf } from './slice';
import type { RootState } from './types';

interface Held {
  loaded?: boolean;
  loading?: boolean;
  error?: unknown;
  query?: string;
}
interface Earlier {
  key: string;
  subject: Subject;
  slice: Held;
}

/**
 * What the slices held of the records that were open before. Whoever comes back to one sees that until the newest copy
 * comes, also on a dead line.
 */
export function createEarlierRecords(catalogue: AnyCatalogue) {
  const records = new Map<string, Earlier>();
  /** A slice can still hold one of them. */
  const deleted = new Set<string>();
  /** A record can be asked for by another id than its own, such as a member by that of their account. */
  const ownIds = new Map<string, Subject>();
  const nameOf = (key: string, subject: Subject) => `${key}/${subject}`;
  function keep(key: string, subject: Subject, slice: Held) {
    if (slice.query) return; // the rows of a search would pass for all
    if (slice.loaded && !deleted.has(nameOf(key, subject))) records.set(nameOf(key, subject), { key, subject, slice });
    else records.delete(nameOf(key, subject));
  }

  /** Its newest copy; without one it was deleted. */
  function update({ keys, id, record }: UpdateRecordAction) {
    if (!record) for (const key of keys) deleted.add(nameOf(key, id));
    for (const [name, { key, subject, slice }] of records) {
      if (!keys.includes(key)) continue;
      if (!record && subject === id) records.delete(name);
      else records.set(name, { key, subject, slice: withRecord(slice, id, record) });
    }
  }

  /** The action is about this record alone, such as a like. The slices may have turned to another one. */
  function follow(action: Action & ActionMeta) {
    for (const { key, subject, slice } of [...records.values()]) {
      const { definition, namespace } = catalogue[key]!;
      const reduce = definition.reducers[action.type];
      const isForSlice = !namespace || namespace === action.namespace;
      if (subject === action.forSubject && reduce && isForSlice)
        keep(key, subject, reduce(slice as never, action) as Held);
    }
  }

  return {
    follow,
    /**
     * An action may have changed the slices under these keys. While something is being sent they may show it, and it can
     * fail. What counts then is what the last reply has brought.
     */
    note(
      action: Action & ActionMeta,
      [before, after]: readonly [RootState, RootState],
      keys: readonly string[],
      isSending: (key?: string) => boolean,
    ) {
      if (action.type === RESET_STATE) {
        records.clear();
        deleted.clear();
        ownIds.clear();
        return;
      }
      if (action.type === UPDATE_RECORD) return update(action as UpdateRecordAction);
      if (action.forSubject && !action.request) follow(action); // what a request shows can fail
      for (const key of keys) {
        const [last, next] = [before, after].map((state) => state[key as keyof RootState] as Held | undefined);
        const [subject, nextSubject] = [subjectOf(last), subjectOf(next)];
        if (nextSubject && next && action.receivedAt && !isSending(key)) keep(key, nextSubject, next);
        if (nextSubject && !next?.loaded && isOutOfReach(next?.error)) records.delete(nameOf(key, nextSubject));
        if (!subject || subject === nextSubject) continue;
        const isCleared = !nextSubject && !next?.loading;
        if (isCleared) records.delete(nameOf(key, subject));
        else if (last?.loaded && !isSending()) keep(key, subject, last);
      }
    },
    /** The record has loaded, so it isn't deleted. Its own `id` may be another than the one that it was asked for by. */
    noteLoaded(key: string, askedFor: Subject, id = askedFor) {
      deleted.delete(nameOf(key, id));
      if (id !== askedFor) ownIds.set(nameOf(key, askedFor), id);
    },
    /** Only if something is known of it: a page that asks by the other id learns the record's own when it has loaded. */
    idOf(key: string, askedFor: Subject) {
      const id = ownIds.get(nameOf(key, askedFor));
      return id && records.has(nameOf(key, id)) ? id : askedFor;
    },
    find: (key: string, subject: Subject) => records.get(nameOf(key, subject))?.slice,
  };
}
