// The slice that the event reminders and the equipment reminders share. Times count back from each event's start.
import type { ReminderSetting } from '@/api/records';
import { put } from '@/api/rest';
import { type Failed, type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { type Action, type AnySlice, cancelsRequests, set } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, teamPath, teamRequest } from '../shared/paths';

/** A row that was just added has no time yet. */
export type ReminderRow = Partial<ReminderSetting>;
interface ReminderState extends LoadState<ReminderSetting[]> {
  /** What the settings page edits. */
  formData: ReminderRow[];
  selectedIndex: number;
  customInterval: number;
  customIntervalUnit: 'hour' | 'day' | 'week';
}
export const initial = (): ReminderState => ({
  loaded: false,
  data: [],
  formData: [],
  selectedIndex: 0,
  customInterval: 2,
  customIntervalUnit: 'hour',
});

const MAX_REMINDERS = 3;
const isSet = (row: ReminderRow): row is ReminderSetting => (row.interval ?? 0) > 0;
const { LOAD, LOAD_SUCCESS } = loadReducers<ReminderState>();

/** Clears `updatedAt`, which says that the rows came from the server. Without it they can't be saved. */
const begun = cancelsRequests((s: ReminderState) => set(LOAD(s), { loaded: false, updatedAt: undefined }));
const received = (s: ReminderState, { data }: { data: ReminderSetting[] }) => {
  const rows = data.filter(isSet);
  return set(LOAD_SUCCESS(s, { data: rows }), { formData: rows });
};
const edited = (s: ReminderState, formData: ReminderRow[]) =>
  set(s, { loading: false, loaded: true, error: undefined, formData });

export const reminderReducers = {
  LOAD: begun,
  LOAD_SUCCESS: received,
  LOAD_FAIL: (s: ReminderState, { error }: Failed) =>
    set(s, { loading: false, loaded: false, data: [], formData: [], error }),
  CHANGE_INTERVAL: (s: ReminderState, { data: { index, interval } }: { data: { index: number; interval: number } }) => {
    const isFirst = s.formData.length === 0 && index === 0;
    return edited(s, isFirst ? [{ interval }] : s.formData.map((row, i) => (i === index ? { ...row, interval } : row)));
  },
  ADD: (s: ReminderState) => (s.formData.length < MAX_REMINDERS ? edited(s, [...s.formData, {}]) : s),
  DELETE: (s: ReminderState, { data: { index } }: { data: { index: number } }) =>
    edited(
      s,
      s.formData.filter((_, i) => i !== index),
    ),
  UPDATE: { loading: true, loaded: false, error: undefined },
  UPDATE_SUCCESS: received,
  /** The rows stay, for another try. */
  UPDATE_FAIL: (s: ReminderState, { error }: Failed) => set(s, { loading: false, loaded: false, error }),
  SET_FORM_DATA: (s: ReminderState) => set(s, { formData: s.data }),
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
export function reminderActionCreators(slice: ReminderSlice, type: 'event' | 'equipment') {
  const key = `${type}ReminderSetting` as const;
  return {
    fetch: (): Thunk => read(slice, { begin: 'LOAD', ...teamRequest(`reminderSettings?type=${type}`) }),
    update: (): WriteThunk =>
      write(slice, {
        input: (s) => [s[key].formData],
        failureText: `notSaved.${type}Reminders`,
        overwrites: () => key,
        begin: 'UPDATE',
        need: (s) => currentTeamId(s) && s[key].updatedAt,
        send: (s) => put(teamPath(s, 'reminderSettings'), { type, reminderSettings: s[key].formData.filter(isSet) }),
      }),
    change: (index: number, interval: number) => slice.CHANGE_INTERVAL({ data: { index, interval } }),
    add: () => slice.ADD(),
    remove: (index: number) => slice.DELETE({ data: { index } }),
    edit: () => slice.SET_FORM_DATA(),
  };
}
