import { change, segments, valueAt, withValueAt } from './forms';
import type { ReadReply } from './request';
import type { FormPath, RootState } from './types';

interface EditOptions<Stored, Reply> {
  /** Names the record, as the `overwrites` of its deletion does: "events/12". */
  record: (state: RootState) => string;
  /** Where the store holds the edited copy. */
  form: FormPath;
  /** The record that the form was filled from. */
  original: (state: RootState) => object | undefined;
  /** Fields of the form that aren't copies of the record's. */
  except?: readonly string[];
  /** Whether something besides the form's fields has changed, such as the files. */
  hasOtherChanges?: (state: RootState) => unknown;
  load: (state: RootState, readReply: ReadReply) => Promise<Stored>;
  /** `stored` is given when the record was read first. */
  send: (state: RootState, stored?: Stored) => Promise<Reply>;
}

let editCount = 0;

const differs = (a: unknown, b: unknown, field: string) =>
  JSON.stringify(valueAt(a, [field])) !== JSON.stringify(valueAt(b, [field]));
const pick = (from: unknown, fields: readonly string[]) =>
  Object.fromEntries(fields.map((field) => [field, valueAt(from, [field])]));

/**
 * The write options for a form that sends its record whole. Sent late, the whole record would undo whatever was saved
 * in between. So a retry, and a save that had to wait for another, read the record and change only the edited fields.
 */
export function editRecord<Stored extends object, Reply>(options: EditOptions<Stored, Reply>) {
  const { record, original, except = [], hasOtherChanges, load, send } = options;
  const path = segments(options.form);
  const formOf = (s: RootState) => (valueAt(s, path) ?? {}) as Record<string, unknown>;
  const changedFields = (s: RootState) =>
    Object.keys({ ...original(s), ...formOf(s) }).filter(
      (field) => !except.includes(field) && differs(formOf(s), original(s), field),
    );

  return {
    record,
    overwrites(s: RootState) {
      const fields = changedFields(s);
      // No later save replaces the other changes, so they get a name of their own.
      if (!fields.length || hasOtherChanges?.(s)) fields.push(`edit ${++editCount}`);
      return fields.map((field) => `${record(s)}/${field}`);
    },
    send: (s: RootState) => send(s),
    async resend(s: RootState, readReply: ReadReply) {
      const stored = await load(s, readReply);
      const edited = pick(formOf(s), [...changedFields(s), ...except]);
      return send(withValueAt(s, path, { ...formOf(s), ...stored, ...edited }) as RootState, stored);
    },
    /** A form that was opened again during the save holds the old values, and would send them back. */
    syncForm(now: RootState, sent: RootState) {
      if (formOf(now).id !== formOf(sent).id) return undefined;
      const outdated = changedFields(sent).filter((field) => !differs(formOf(now), original(sent), field));
      return outdated.length ? change(options.form, { ...formOf(now), ...pick(formOf(sent), outdated) }) : undefined;
    },
  };
}

export const hasFileChanges = ({ files }: RootState) => files.deleteFiles.length || files.data.some(({ id }) => !id);
