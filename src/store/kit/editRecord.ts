import { type FormFile, getFileName } from '@/utils/files';
import { change, segments, valueAt, withValueAt } from './forms';
import type { ReadReply } from './request';
import type { FormPath, RootState } from './types';
import type { ResendInfo } from './write';

/** For a `send` after the record was read. */
export interface Merge<Stored> {
  stored: Stored;
  /** Whether this save is to write that field, rather than leave it as it is stored. */
  isEdited: (field: string) => boolean;
}

interface EditOptions<Stored, Reply> {
  /** Names the record, as the `overwrites` of its deletion does: "events/12". */
  record: (state: RootState) => string;
  /** Where the store holds the edited copy. */
  form: FormPath;
  /** The record that the form was filled from. */
  original: (state: RootState) => object | undefined;
  /** Fields that can't be compared with the record's, and whether each was edited. `send` merges these itself. */
  customFields?: (state: RootState) => Record<string, boolean>;
  /** Whether the save adds something that no later save replaces, such as files. */
  hasOtherChanges?: (state: RootState) => unknown;
  /** Reads the record before its first save too. For records that several people edit, in forms filled from a list. */
  readsFirst?: boolean;
  load: (state: RootState, readReply: ReadReply) => Promise<Stored>;
  send: (state: RootState, merge?: Merge<Stored>) => Promise<Reply>;
}

let editCount = 0;

const differs = (a: unknown, b: unknown, field: string) =>
  JSON.stringify(valueAt(a, [field])) !== JSON.stringify(valueAt(b, [field]));
const pick = (from: unknown, fields: readonly string[]) =>
  Object.fromEntries(fields.map((field) => [field, valueAt(from, [field])]));

/**
 * The write options for a form that sends its record whole. The form's copy may be older than an earlier save, which
 * sending it would undo. So every save of a record after its first reads the record and changes only the edited fields.
 */
export function editRecord<Stored extends object, Reply>(options: EditOptions<Stored, Reply>) {
  const { record, original, customFields = () => ({}), hasOtherChanges, readsFirst, load, send } = options;
  const path = segments(options.form);
  const formOf = (s: RootState) => (valueAt(s, path) ?? {}) as Record<string, unknown>;
  const plainFields = (s: RootState) =>
    Object.keys({ ...original(s), ...formOf(s) }).filter((field) => !(field in customFields(s)));
  const changedFields = (s: RootState) => plainFields(s).filter((field) => differs(formOf(s), original(s), field));

  const edit = {
    record,
    overwrites(s: RootState) {
      const custom = Object.entries(customFields(s)).flatMap(([field, isEdited]) => (isEdited ? field : []));
      const fields = [...changedFields(s), ...custom];
      // A name of its own keeps the failure open, whichever fields are saved later.
      if (!fields.length || hasOtherChanges?.(s)) fields.push(`edit ${++editCount}`);
      return fields.map((field) => `${record(s)}/${field}`);
    },
    send: (s: RootState, readReply: ReadReply): Promise<Reply> =>
      readsFirst ? edit.resend(s, readReply, { targets: edit.overwrites(s), mayBeStored: false }) : send(s),
    async resend(s: RootState, readReply: ReadReply, { targets, mayBeStored }: Omit<ResendInfo, 'isSaved'>) {
      const stored = await load(s, readReply);
      const isEdited = (field: string) => targets.includes(`${record(s)}/${field}`);
      const edited = pick(formOf(s), [...plainFields(s).filter(isEdited), ...Object.keys(customFields(s))]);
      const merged = withValueAt(s, path, { ...stored, ...edited }) as RootState;
      return send(mayBeStored ? withoutStoredFiles(merged, stored, original(s)) : merged, { stored, isEdited });
    },
    /**
     * A form that stays open, or was opened again during the save, holds the old values of what it hasn't edited: those
     * that were just saved, and those that others have changed. It would show and send them.
     */
    syncForm(now: RootState, sent: RootState) {
      const form = formOf(now);
      if (form.id !== formOf(sent).id) return undefined;
      const loaded = original(now);
      const stored = {
        ...(valueAt(loaded, ['id']) === form.id && loaded),
        ...pick(formOf(sent), changedFields(sent)),
      };
      const outdated = plainFields(sent).filter(
        (field) => field in stored && !differs(form, original(sent), field) && differs(form, stored, field),
      );
      return outdated.length ? change(options.form, { ...form, ...pick(stored, outdated) }) : undefined;
    },
  };
  return edit;
}

const isNewFile = ({ id }: FormFile) => !id;
export const hasFileChanges = ({ files }: RootState) => files.deleteFiles.length || files.data.some(isNewFile);

type WithFiles = { files?: readonly { id: { Int64: number }; name: { String: string } }[] };

/** Leaves out the picked files that an attempt whose reply was lost has attached already. */
export function withoutStoredFiles(s: RootState, { files = [] }: WithFiles, { files: before = [] }: WithFiles = {}) {
  const added = files.filter(({ id }) => !before.some((it) => it.id.Int64 === id.Int64)).map(({ name }) => name.String);
  const data = s.files.data.filter((file) => !isNewFile(file) || !added.includes(getFileName(file)));
  return { ...s, files: { ...s.files, data } };
}
