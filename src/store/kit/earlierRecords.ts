import { RESET_STATE, UPDATE_RECORD, type UpdateRecordAction } from './rootActions';
import { withRecord } from './rows';
import { type Action, type Subject, subjectOf } from './slice';
import type { RootState } from './types';

interface Held {
  loaded?: boolean;
  loading?: boolean;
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
export function createEarlierRecords() {
  const records = new Map<string, Earlier>();
  /** A record can be asked for by another id than its own, such as a member by that of their account. */
  const ownIds = new Map<string, Subject>();
  /** A slice may hold one of them until it turns to another. */
  const deleted = new Set<string>();
  const nameOf = (key: string, subject: Subject) => `${key}/${subject}`;

  /** Its newest copy; without one it was deleted. */
  function update({ keys, id, record }: UpdateRecordAction) {
    if (!record) for (const key of keys) deleted.add(nameOf(key, id));
    for (const [name, { key, subject, slice }] of records) {
      if (!keys.includes(key)) continue;
      if (!record && subject === id) records.delete(name);
      else records.set(name, { key, subject, slice: withRecord(slice, id, record) });
    }
  }

  return {
    /** An action has changed the slices under these keys. With `mayFail`, they may show what is still being sent. */
    note(action: Action, [before, after]: readonly [RootState, RootState], keys: readonly string[], mayFail: boolean) {
      if (action.type === RESET_STATE) {
        records.clear();
        ownIds.clear();
        deleted.clear();
        return;
      }
      if (action.type === UPDATE_RECORD) return update(action as UpdateRecordAction);
      for (const key of keys) {
        const [last, next] = [before, after].map((state) => state[key as keyof RootState] as Held | undefined);
        const subject = subjectOf(last);
        if (!subject || subject === subjectOf(next)) continue;
        const isReplaced = !!subjectOf(next) || next?.loading; // else it was cleared
        const name = nameOf(key, subject);
        const isStored = last?.loaded && !mayFail && !deleted.has(name);
        if (isStored && isReplaced) records.set(name, { key, subject, slice: last });
      }
    },
    /** It has loaded. */
    noteId(key: string, askedFor: Subject, id = askedFor) {
      deleted.delete(nameOf(key, id));
      if (id !== askedFor) ownIds.set(nameOf(key, askedFor), id);
    },
    forget: (key: string, subject: Subject) => void records.delete(nameOf(key, subject)),
    /** Only if it is here: a page that asks by the other id doesn't know the record's own before it has loaded. */
    idOf(key: string, askedFor: Subject) {
      const id = ownIds.get(nameOf(key, askedFor));
      return id && records.has(nameOf(key, id)) ? id : askedFor;
    },
    take(key: string, subject: Subject) {
      const name = nameOf(key, subject);
      const earlier = records.get(name)?.slice;
      records.delete(name);
      return earlier;
    },
  };
}
