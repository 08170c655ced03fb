// The slice that the event reminders and the equipment reminders share. Times count back from each event's start.
import type { ReminderSetting } from '@/api/records';
import { get, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { reminderText } from '@/utils/reminders';
import { tellUser } from '../kit/failures';
import { type Failed, type LoadState, loadReducers } from '../kit/loads';
import { changedKeys, isSame } from '../kit/merge';
import { read } from '../kit/read';
import { sendMerged } from '../kit/sendMerged';
import { noteInForm } from '../kit/sentForms';
import { type Action, type AnySlice, set } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceRows } from '../kit/writeRecipes';
import { currentTeamId, teamPath, teamRequest } from '../shared/paths';

/** A row that was just added has no time yet. */
type ReminderRow = Partial<ReminderSetting>;
/**
 * `data` holds the stored rows and `formData` the copy being edited. Edits are found by comparing
 * `formData` with `formOriginal`, not with `data`, which a load can replace in the meantime.
 */
interface ReminderState extends LoadState<ReminderSetting[]> {
  /** What the settings page edits. */
  formData: ReminderRow[];
  /** What that was filled from. Times that may be stored or not count as edited, whatever the user makes of them. */
  formOriginal: (ReminderSetting & { isInDoubt?: boolean })[];
  /**
   * An index into `formData`, or the list's length while the row being chosen isn't in it yet.
   */
  selectedIndex: number;
  customInterval: number;
  customIntervalUnit: 'hour' | 'day' | 'week';
}
export const initial = (): ReminderState => ({
  loaded: false,
  data: [],
  formData: [],
  formOriginal: [],
  selectedIndex: 0,
  customInterval: 2,
  customIntervalUnit: 'hour',
});

export const MAX_REMINDERS = 3;
/**
 * A missing interval and 0 both count as unset. Such rows are dropped from what is loaded and from
 * what is saved.
 */
const isSet = (row: ReminderRow): row is ReminderSetting => (row.interval ?? 0) > 0;
/**
 * Rows are matched by their time when lists are merged, so changing 24 to 48 amounts to removing
 * 24 and adding 48.
 */
const timeOf = ({ interval }: ReminderRow) => interval;
/**
 * Rows without a time count here, unlike in `update`: a row that was just added already keeps a
 * load from refilling the form.
 */
const isEdited = ({ formData, formOriginal }: ReminderState) => !isSame(formData, formOriginal);
const versionsOf = ({ formData, formOriginal }: ReminderState) => ({
  original: formOriginal,
  edited: formData.filter(isSet),
});
const { LOAD, LOAD_SUCCESS, LOAD_FAIL } = loadReducers<ReminderState>();

/**
 * Drops all edits, and any marks of doubt with them, as both form lists are taken from `data`
 * again.
 */
const filled = (s: ReminderState) => set(s, { formData: s.data, formOriginal: s.data });
/** Whoever is choosing another time for a row goes on with that, or adds one if another coach has taken the row out. */
function refilled(s: ReminderState) {
  // Has to be read before the form is refilled. If 168 is chosen at index 1 and the new list is
  // 12, 24, 168, the index becomes 2. If 168 is gone, it becomes the new length, which
  // `CHANGE_INTERVAL` takes as a new row.
  const time = s.formData[s.selectedIndex]?.interval;
  const index = s.data.findIndex(({ interval }) => interval === time);
  return set(filled(s), { selectedIndex: index < 0 ? s.data.length : index });
}
const received = (s: ReminderState, { data }: { data: ReminderSetting[] }) => {
  const next = LOAD_SUCCESS(s, { data: data.filter(isSet) });
  // With edits in the form only `data` is replaced. `formOriginal` stays what the edits began
  // from, which the merge on saving needs.
  return isEdited(s) ? next : refilled(next);
};
const edited = (s: ReminderState, formData: ReminderRow[]) =>
  set(s, { loading: false, loaded: true, error: undefined, formData });

export const reminderReducers = {
  LOAD,
  LOAD_SUCCESS: received,
  LOAD_FAIL,
  CHANGE_INTERVAL: (s: ReminderState, { data: { index, interval } }: { data: { index: number; interval: number } }) => {
    // On an empty form, index 0 with 24 adds a row of 24. An index beyond the length matches no
    // row and leaves the times as they are.
    const isNew = index === s.formData.length;
    return edited(
      s,
      isNew ? [...s.formData, { interval }] : s.formData.map((row, i) => (i === index ? { ...row, interval } : row)),
    );
  },
  // At the limit the state itself is returned, so nothing changes.
  ADD: (s: ReminderState) => (s.formData.length < MAX_REMINDERS ? edited(s, [...s.formData, {}]) : s),
  DELETE: (s: ReminderState, { data: { index } }: { data: { index: number } }) =>
    edited(
      s,
      s.formData.filter((_, i) => i !== index),
    ),
  UPDATE: LOAD,
  UPDATE_SUCCESS: received,
  // Leaves `data` and the form alone, so the same edits can be sent again.
  UPDATE_FAIL: (s: ReminderState, { error }: Failed) => set(s, { loading: false, error }),
  SET_FORM_DATA: filled,
};

interface ReminderSlice extends AnySlice {
  LOAD(): Action;
  LOAD_SUCCESS(fields: { data: ReminderSetting[] }): Action;
  LOAD_FAIL(fields: Failed): Action;
  CHANGE_INTERVAL(fields: { data: { index: number; interval: number } }): Action;
  ADD(): Action;
  DELETE(fields: { data: { index: number } }): Action;
  UPDATE(): Action;
  UPDATE_SUCCESS(fields: { data: ReminderSetting[] }): Action;
  UPDATE_FAIL(fields: Failed): Action;
  SET_FORM_DATA(): Action;
}
/**
 * `type` determines the state key, the query and the failure text, so it has to belong to the
 * slice that is passed with it.
 */
export function reminderActionCreators(slice: ReminderSlice, type: 'event' | 'equipment') {
  const key = `${type}ReminderSetting` as const;
  const path = `reminderSettings?type=${type}`;
  const rows = replaceRows(key, (s) => versionsOf(s[key]), timeOf);
  const save = () => {
    /** Other coaches have added theirs meanwhile. */
    let leftOut: ReminderSetting[] = [];
    return write(slice, {
      input: (s) => [s[key].formData],
      failureText: `notSaved.${type}Reminders`,
      ...rows,
      canRepeat: 'once',
      begin: 'UPDATE',
      need: currentTeamId,
      async send(s, readReply, info) {
        return sendMerged({
          readReply,
          // Merging starts from what the server has now, not from `data`, which may lack other
          // coaches' changes.
          read: async () => (await readReply<ReminderSetting[]>(get(teamPath(s, path)))).filter(isSet),
          merge(stored) {
            const merged = rows.mergeChanges(stored, s, info);
            const isStored = (row: ReminderSetting) => stored.some((it) => timeOf(it) === timeOf(row));
            // Stored rows keep their places, and new ones get what is left. If the merge gives 24,
            // 48, 168 and 12, with 24 and 48 stored, there is room for one: 168 is sent and 12
            // left out. Without the floor of 0, four stored rows would give slice(-1), which
            // leaves out just the last new row.
            const room = Math.max(MAX_REMINDERS - merged.filter(isStored).length, 0);
            leftOut = merged.filter((row) => !isStored(row)).slice(room);
            return merged.filter((row) => !leftOut.includes(row));
          },
          send: (reminderSettings) => put(teamPath(s, 'reminderSettings'), { type, reminderSettings }),
          unsent: (stored) => stored,
          info,
        });
      },
      then(data, _actions, dispatch, { [key]: sent }) {
        // The form can be gone on with if the other kind's save fails.
        const stored = data.filter(isSet);
        // Compared by identity, as each edit makes a new array: a form that was changed while the
        // save was under way keeps its rows.
        const note = (s: ReminderState) =>
          s.formData === sent.formData ? set(s, { formData: stored, formOriginal: stored }) : s;
        dispatch(noteInForm(key, note));
        if (!leftOut.length) return;
        const name = leftOut.map(({ interval }) => reminderText(interval)).join(t('comma'));
        const reason = t('notSaved.fullReminders', { limit: MAX_REMINDERS });
        dispatch(tellUser(t('notSaved.named', { name }), reason));
      },
      /** What may be stored counts as changed, whatever the user makes of it. */
      otherwise(_error, _actions, dispatch, { [key]: sent }, failed) {
        const { original, edited } = versionsOf(sent);
        // Unless the rows may have been stored, nothing is in doubt and `formOriginal` is once
        // more what the sent form began with.
        const doubtful = failed.mayBeStored ? changedKeys(original, edited, timeOf) : [];
        const known = original.filter((row) => !doubtful.includes(timeOf(row)));
        // If 48 is in doubt, it leaves the known rows and comes back marked. A form row of 48 then
        // differs from it, so `update` sends it again instead of finding nothing changed.
        const formOriginal = [
          ...known,
          ...doubtful.map((interval) => ({ interval: Number(interval), isInDoubt: true })),
        ];
        dispatch(noteInForm(key, (s) => set(s, { formOriginal }), failed.identity));
      },
    });
  };
  return {
    fetch: (): Thunk => read(slice, { begin: 'LOAD', ...teamRequest(path) }),
    /** Sends nothing if no time was changed. */
    update: (): WriteThunk => async (dispatch, getState) => {
      const { original, edited } = versionsOf(getState()[key]);
      // Rows without a time aren't compared, so saving after merely adding an empty row succeeds
      // without a request.
      return isSame(original, edited) ? { ok: true, data: undefined } : dispatch(save());
    },
    change: (index: number, interval: number) => slice.CHANGE_INTERVAL({ data: { index, interval } }),
    add: () => slice.ADD(),
    remove: (index: number) => slice.DELETE({ data: { index } }),
    edit: () => slice.SET_FORM_DATA(),
  };
}
