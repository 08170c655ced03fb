import { wasSent } from '@/api/multipart';
import { type FormFile, getFileName } from '@/utils/files';
import { partsIn } from './changes';
import { segments, valueAt, withValueAt } from './forms';
import { changedKeys, fieldsWith, hasKeys, isSame, mergeValue } from './merge';
import { isWriteOf } from './otherWrites';
import type { ReadReply } from './request';
import { sendMerged, withUndone } from './sendMerged';
import { noteInForm, UNKNOWN, withDoubt } from './sentForms';
import { hasValues } from './storedValues';
import type { FormKey, FormPath, RootState } from './types';
import type { AfterFailedWrite, FollowUp, SendInfo } from './write';

interface Merge<Stored> {
  stored: Stored;
  /** With what the user has changed. The form holds the same, but not what is edited elsewhere. */
  merged: Stored;
  /** For a request before the last one. */
  readReply: ReadReply;
}

interface EditOptions<Stored, Reply> {
  /** Names the record, as the `overwrites` of its deletion does: "events/12". */
  record: (state: RootState) => string;
  /** Where the store holds the edited copy. `fillForm` has put `formOriginal` beside it. */
  form: FormPath;
  /** The only fields that it saves, for a sheet over a form that holds more. */
  fields?: readonly string[];
  /** Fields that are edited elsewhere than in `form`, and whether each was edited. `mergeCustom` or `send` merges these. */
  customFields?: (state: RootState) => Record<string, boolean>;
  /** Puts these onto what is stored. `isEdited`: whether this save is to write that field or row. */
  mergeCustom?: (state: RootState, stored: Stored, isEdited: (field: string) => boolean) => Partial<Stored>;
  /** Those that each save sends, so that an old copy can undo them too. */
  sentCustomFields?: readonly string[];
  /** Whether the save adds something that no later save replaces, such as files. */
  hasOtherChanges?: (state: RootState) => unknown;
  /** For picked files that each take the place of another: names it, such as "logo". */
  pictureOf?: (file: FormFile) => string;
  /** Its form has closed by then, so the reply waits for the last look of `sendMerged`. What is stored already isn't sent. */
  isShared?: boolean;
  /** What a save would reply, from the record as `load` reads it. Default: just that. */
  toReply?: (stored: Stored) => Reply;
  /** `load` also changes something, so it is only called before each attempt. */
  loadsOnce?: boolean;
  /** Reads the record as the form would hold it. */
  load: (state: RootState, readReply: ReadReply) => Promise<Stored>;
  send: (state: RootState, merge: Merge<Stored>) => Promise<Reply>;
}

let editCount = 0;

/** Tags are rows too, and may contain a slash, which would make "2026/27" a part of "2026". */
const rowName = (field: string, key: unknown) => `${field}/${encodeURIComponent(String(key))}`;

/**
 * The write options for a form over a stored record. Each save reads the record and changes only what the user has
 * changed, so that an old copy never undoes what somebody else has saved.
 */
export function editRecord<Stored extends object, Reply>(options: EditOptions<Stored, Reply>) {
  const { record, hasOtherChanges, pictureOf, load, send } = options;
  const { toReply = (stored: Stored) => stored as object as Reply } = options;
  const customFields = (s: RootState): Record<string, boolean> => options.customFields?.(s) ?? {};
  const path = segments(options.form);
  type Fields = Record<string, unknown>;
  const formOf = (s: RootState) => (valueAt(s, path) ?? {}) as Fields;
  const originalOf = (s: RootState) => (valueAt(s, [path[0]!, 'formOriginal']) ?? {}) as Fields;
  const isChanged = (s: RootState, field: string) => !isSame(formOf(s)[field], originalOf(s)[field]);
  /** Whether the user has changed this field, or one that is saved together with it. */
  const isChangedWith = (s: RootState, field: string) => fieldsWith(field).some((it) => isChanged(s, it));
  /** What the save from this state changes, less what a later one has replaced. */
  const editsOf = (s: RootState, { targets }: SendInfo) => {
    const custom = customFields(s);
    const original = originalOf(s);
    const isEdited = (field: string) => targets.some((it) => `${it}/`.startsWith(`${record(s)}/${field}/`));
    const merge = (stored: Stored): Stored => {
      const edits = Object.entries(formOf(s)).flatMap(([field, edited]) => {
        if (field in custom) return [[field, edited]];
        const versions = { stored: (stored as Fields)[field], original: original[field], edited };
        const isOwn = (key: unknown) => isWriteOf({ targets }, rowName(`${record(s)}/${field}`, key));
        return isEdited(field) && isChangedWith(s, field) ? [[field, mergeValue(field, versions, isOwn)]] : [];
      });
      return { ...stored, ...Object.fromEntries(edits), ...options.mergeCustom?.(s, stored, isEdited) };
    };
    const isStored = (stored: Stored) => {
      const edits = Object.entries(merge(stored)).filter(([field]) => isEdited(field) && isChanged(s, field));
      return hasValues(stored, Object.fromEntries(edits) as Partial<Stored>);
    };
    return { isEdited, merge, isStored };
  };
  /** The record as it was before the first attempt. */
  let before: Stored | undefined;
  /** The reply to a save of which only that is missing. Nobody can tell if it adds files, or if the `original` looked the same. */
  function findReply(s: RootState, stored: Stored, info: SendInfo, original = before) {
    const { isStored } = editsOf(s, info);
    const addsFiles = hasOtherChanges?.(s) || (pictureOf && s.files.data.some(isNewFile));
    return original && !addsFiles && !isStored(original) && isStored(stored) ? toReply(stored) : undefined;
  }
  return {
    record,
    form: options.form,
    find: async (s: RootState, readReply: ReadReply, info: SendInfo) => findReply(s, await load(s, readReply), info),
    overwrites(s: RootState) {
      const custom = customFields(s);
      const all = options.fields ?? Object.keys({ ...originalOf(s), ...formOf(s), ...custom });
      const edited = all.filter((field) => custom[field] ?? isChangedWith(s, field));
      if (pictureOf) edited.push(...s.files.data.filter(isNewFile).map(pictureOf));
      // A name of its own keeps the failure open, whichever fields are saved later.
      if (!edited.length || hasOtherChanges?.(s)) edited.push(`edit ${++editCount}`);
      return edited.flatMap((field) => {
        const [before, after] = [originalOf(s)[field], formOf(s)[field]];
        const name = `${record(s)}/${field}`;
        // A later save of a list only replaces the rows that it changes.
        return hasKeys(before) && hasKeys(after) ? changedKeys(before, after).map((key) => rowName(name, key)) : name;
      });
    },
    /** The server may have stored what was sent, so the form no longer knows what it began with. */
    otherwise(...[, , dispatch, from, { mayBeStored, identity }]: Parameters<AfterFailedWrite>) {
      if (!mayBeStored) return;
      const custom = customFields(from);
      const unknown = Object.entries(custom).flatMap(([field, isEdited]) => (isEdited ? [[field, UNKNOWN]] : []));
      const note = (slice: Fields): Fields => {
        const original = (slice.formOriginal ?? {}) as Fields;
        if (original.id !== originalOf(from).id) return slice;
        // Of the others, a newer copy may have loaded meanwhile.
        const sent = Object.entries(formOf(from)).filter(([field]) => !(field in custom) && isChanged(from, field));
        const doubt = withDoubt(original, { ...original, ...Object.fromEntries(sent) });
        return { ...slice, formOriginal: { ...doubt, ...Object.fromEntries(unknown) } };
      };
      dispatch(noteInForm(path[0] as FormKey, note as never, identity));
    },
    async send(s: RootState, readReply: ReadReply, info: SendInfo) {
      const { isEdited, merge } = editsOf(s, info);
      /** A later save may have stored a newer picture. */
      const withoutReplaced = ({ files, ...rest }: RootState): RootState => {
        const isWanted = (file: FormFile) => !pictureOf || !isNewFile(file) || isEdited(pictureOf(file));
        return { ...rest, files: { ...files, data: files.data.filter(isWanted) } };
      };
      const custom = customFields(s);
      let { mayBeStored } = info;
      /** An earlier attempt has saved it, and told the team. */
      let wasSaved = false;
      const sendForm = (form: Stored, stored: Stored, since?: FollowUp) => {
        // Sent again, it adds nothing a second time, and leaves what was changed since in a form opened anew.
        const known = since ? Object.entries(stored).filter(([field]) => field in custom) : [];
        const edited = withValueAt(withoutReplaced(s), path, { ...form, ...Object.fromEntries(known) }) as RootState;
        let sent = edited;
        if (since || wasSaved) sent = withoutSideEffects(edited, path[0]!);
        else if (mayBeStored) sent = withoutStoredFiles(edited, stored, originalOf(s));
        mayBeStored = true;
        return send(sent, { stored, merged: form, readReply });
      };
      const read = () => load(s, readReply);
      const { undone } = info;
      if (options.isShared)
        return sendMerged({ readReply, read, merge, send: sendForm, unsent: toReply, info: { undone } });
      const stored = await readReply.first(read);
      const missedReply = findReply(s, stored, info);
      // SAVE or "Retry" in the open form is another write, which hasn't seen what was stored before the first.
      const [first] = info.attempts;
      wasSaved = !!(missedReply ?? (first !== s && findReply(s, stored, info, originalOf(first) as Stored)));
      before ??= stored;
      if (missedReply && isSame(withUndone(stored, info), stored)) return missedReply;
      if (options.loadsOnce) return sendForm(merge(stored), stored);
      /** Whether the record tells by this field that a change was saved. */
      const isTold = (field: string) =>
        options.sentCustomFields?.includes(field) ||
        (field in formOf(s) && !(field in custom) && (field in stored || !isChanged(s, field)));
      const partsOf = (it: Stored) =>
        partsIn(Object.fromEntries(Object.entries(it).filter(([field]) => isTold(field))));
      return sendMerged({ readReply, read, stored, merge, send: sendForm, partsOf, info });
    },
  };
}

const isNewFile = ({ id }: FormFile) => !id;
export const hasFileChanges = ({ files }: RootState) => files.deleteFiles.length || files.data.some(isNewFile);

/** For what was saved once: that has told the team and brought its files. Others may have replaced a picture since. */
function withoutSideEffects({ files, ...rest }: RootState, key: string) {
  const data = files.data.filter((file) => !isNewFile(file));
  return withValueAt({ ...rest, files: { ...files, data, deleteFiles: [] } }, [key, 'notifyTeam'], false) as RootState;
}

type WithFiles = { files?: readonly { id: { Int64: number }; name: { String: string } }[] };

/** For a new record that is saved again: its picked files take the place of those that an earlier attempt has attached. */
export const replaceStoredFiles = (s: RootState, { files = [] }: WithFiles): RootState => ({
  ...s,
  files: { ...s.files, deleteFiles: files.map(({ id }) => id.Int64) },
});

/** Leaves out the picked files that an earlier attempt, whose reply was lost, has attached. */
function withoutStoredFiles(s: RootState, { files = [] }: WithFiles, { files: before = [] }: WithFiles = {}) {
  const added = files.filter(({ id }) => !before.some((it) => it.id.Int64 === id.Int64)).map(({ name }) => name.String);
  return { ...s, files: { ...s.files, data: withoutSentFiles(s.files.data, added) } };
}

/** Leaves out the picked files that were sent and are among those `added` on the server. */
export function withoutSentFiles(data: readonly FormFile[], added: readonly string[]) {
  const left = [...added];
  return data.filter((file) => {
    const index = isNewFile(file) && wasSent(file) ? left.indexOf(getFileName(file)) : -1;
    if (index < 0) return true;
    left.splice(index, 1); // many names become "file.jpg"
    return false;
  });
}
