// The record slice that locations, opponents, seasons and tournaments share. Their forms write into `data`.
import { errors } from '@/api/errors';
import type { LocationRecord, OpponentRecord, SeasonRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { wholeDays } from '@/utils/wholeDays';
import { editRecord } from '../kit/editRecord';
import { type Failed, type LoadState, recordReducers } from '../kit/loads';
import { read } from '../kit/read';
import { refillForm } from '../kit/recordForm';
import type { ReadReply } from '../kit/request';
import type { Action, AnySlice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { createRecord, deleteRecord } from '../kit/writeRecipes';
import { notDeletedText, notSavedText } from '../shared/failureTexts';
import { findSentRecord, knownOrNone } from '../shared/findSentRecord';
import { currentTeamId, teamPath } from '../shared/paths';

/**
 * Each key names its slice in the state and, with an "s" added, both the list's slice and the path
 * on the server. A new key has to fit all three.
 */
export type TeamEntryKey = 'location' | 'opponent' | 'season' | 'tournament';
/** A new one has no id yet. */
export type Draft<TeamEntry extends { id: number }> = Omit<TeamEntry, 'id'> & { id?: number };

export interface TeamEntryState<TeamEntry> extends LoadState<TeamEntry> {
  /** As it is stored. Pages show this, and not the unsaved input in `data`. */
  record: TeamEntry;
  /** What the form was filled from. */
  formOriginal?: TeamEntry;
  creating: boolean;
  created: boolean;
  updating?: boolean;
  updated?: boolean;
}

export const teamEntryState = <TeamEntry>(blank: TeamEntry): TeamEntryState<TeamEntry> => ({
  loaded: false,
  data: blank,
  record: blank,
  creating: false,
  created: false,
});

/** The slice with a newer copy of its record. An open form takes over what the user hasn't changed in it. */
export function withStored<S extends TeamEntryState<unknown>>(s: S, record: S['data']): S {
  // The cast gives access to the id, which the type parameter leaves open.
  const { data, formOriginal } = s as { data: Draft<{ id: number }>; formOriginal?: object };
  // If the form holds record 5 and a newer 5 arrives, the two are merged. If it holds 6, or a new
  // entry without an id, the arriving record replaces it whole.
  const isOpen = data.id === (record as typeof data).id;
  const form = isOpen ? refillForm({ formData: data, formOriginal }, record as object) : {};
  // The newer copy also becomes the form's original, so that the next merge compares the user's
  // input with this one and not with an older copy.
  return { ...s, record, data: form.formData ?? record, formOriginal: record };
}

/** `initial` returns the slice's initial state, whose `data` is the empty form. */
export const teamEntryReducers = <S extends TeamEntryState<unknown>>(initial: () => S) => {
  const { LOAD, LOAD_FAIL } = recordReducers<S>();
  return {
    LOAD,
    // Goes through withStored, so a reload that ends while the user is typing keeps what they have
    // changed.
    LOAD_SUCCESS: (s: S, { data }: { data: S['data'] }): S => ({
      ...withStored(s, data),
      loading: false,
      loaded: true,
      updatedAt: Date.now(),
    }),
    LOAD_FAIL,
    /** Fills the form with the record of this id, as far as it is loaded. */
    SET_FORM_DATA: (s: S, { id }: { id: number }): S => {
      const { record } = s as { record: { id?: number } };
      // If record 5 isn't loaded yet, the form is blank but already has id 5, and that blank is
      // its original too. When 5 arrives, withStored takes the form for open and fills the fields
      // that are still untouched.
      const data = record.id === id ? record : { ...(initial().data as object), id };
      return { ...s, data, formOriginal: data, error: undefined };
    },
    CREATE: (s: S): S => ({ ...s, creating: true, error: undefined }),
    // The reply goes into `data` alone; `record` and `loaded` stay as they were, so the new entry
    // must be fetched before its page can show it.
    CREATE_SUCCESS: (s: S, { data }: { data: S['data'] }): S => ({
      ...s,
      creating: false,
      created: true,
      updatedAt: Date.now(),
      data,
    }),
    CREATE_FAIL: (s: S, { error }: Failed): S => ({ ...s, creating: false, created: false, error }),
    /** Also begins a deletion. */
    UPDATE: (s: S): S => ({ ...s, updating: true, error: undefined }),
    // Without `data` in the action, the record and the form stay as they are and only the flags
    // and the time change.
    UPDATE_SUCCESS: (s: S, { data }: { data?: S['data'] }): S => ({
      ...(data ? withStored(s, data) : s),
      updating: false,
      updated: true,
      updatedAt: Date.now(),
    }),
    // The input in `data` is kept, so the user can save again without typing it anew.
    UPDATE_FAIL: (s: S, { error }: Failed): S => ({ ...s, updating: false, updated: false, error }),
    // Leaves `created` as it is, so the success can still be seen once the form is empty. CLEAR
    // would reset it.
    CLEAR_FORMDATA: (s: S): S => ({ ...s, data: initial().data }),
    CLEAR: initial,
  };
};

/** As it is stored: a season lasts whole days. */
function sent(s: RootState, key: TeamEntryKey) {
  const { data } = s[key];
  const { startsAt, endsAt } = data as Partial<SeasonRecord>;
  // Entries without both dates, such as locations, are sent just as they are in the form.
  if (!startsAt || !endsAt) return data;
  // The days are those of the team's time zone. In Los Angeles, a season from 1 January to 31
  // December is sent as 08:00 UTC on 1 January until 07:59:59 UTC on the next 1 January.
  const [from, to] = wholeDays(startsAt, endsAt, s.currentTeam.timeZone);
  return { ...data, startsAt: from, endsAt: to };
}

type AnyTeamEntry = Partial<LocationRecord & SeasonRecord & OpponentRecord>;
/** The server keeps a deleted opponent, as games name it. */
export function refuseDeleted(record: AnyTeamEntry) {
  if (record.deletedAt) throw errors(404);
  return record;
}

/**
 * The values by which `find` recognises an entry that was sent before. Fields that this kind of
 * entry lacks are undefined.
 */
function typedValues(s: RootState, key: TeamEntryKey) {
  const { name, description, address, website, placeId, startsAt, endsAt }: AnyTeamEntry = s[key].data;
  return { name, description, address, website, placeId, startsAt, endsAt };
}

/**
 * The fields are typed `never` so that slices with different records all fit this one interface.
 */
interface TeamEntrySlice extends AnySlice {
  LOAD(): Action;
  LOAD_SUCCESS(fields: { data: never; subject?: number }): Action;
  LOAD_FAIL(fields: Failed): Action;
  SET_FORM_DATA(fields: { id: number }): Action;
  CREATE(): Action;
  CREATE_SUCCESS(fields: { data: never }): Action;
  CREATE_FAIL(fields: Failed): Action;
  UPDATE(): Action;
  UPDATE_SUCCESS(fields: { data?: never }): Action;
  UPDATE_FAIL(fields: Failed): Action;
  CLEAR_FORMDATA(): Action;
  CLEAR(): Action;
}

export function teamEntryActionCreators(slice: TeamEntrySlice, key: TeamEntryKey) {
  const path = (s: RootState, id: number) => teamPath(s, `${key}s/${id}`);
  // Fetching and updating both read through this, so neither goes on with a deleted entry.
  const load = async (s: RootState, readReply: ReadReply, id: number) =>
    refuseDeleted(await readReply<AnyTeamEntry>(get(path(s, id))));
  const ofForm = {
    input: (s: RootState) => [s[key].data],
    failureText: (s: RootState) => notSavedText(s[key].data.name),
    changes: key,
  };
  return {
    fetch: (id: number): Thunk =>
      read(slice, {
        subject: () => id,
        begin: 'LOAD',
        need: currentTeamId,
        send: (s, readReply) => load(s, readReply, id) as never,
      }),
    fillForm: (id: number) => slice.SET_FORM_DATA({ id }),
    create: (): WriteThunk =>
      write(slice, {
        ...ofForm,
        begin: 'CREATE',
        need: currentTeamId,
        ...createRecord({
          form: `${key}.data`,
          // Looks in the team's list for an entry that an earlier attempt has made although its
          // reply was lost, so that saving again doesn't make a second one.
          async find(s, readReply, info) {
            const stored = await readReply<(AnyTeamEntry & { id: number })[] | null>(get(teamPath(s, `${key}s`)));
            const getKnown = (before: RootState) => knownOrNone(before[`${key}s`], info);
            return findSentRecord(stored, getKnown, info, typedValues(s, key)) as never;
          },
          send: (s) => post(teamPath(s, `${key}s`), sent(s, key)),
          // The id comes from the stored entry, since the form of a new one doesn't have the
          // server's id.
          update: (s, stored) => put(path(s, (stored as { id: number }).id), sent(s, key)),
        }),
        clearForm: (_, dispatch) => dispatch(slice.CLEAR_FORMDATA()),
      }),
    update: (id: number): WriteThunk =>
      write(slice, {
        subject: () => id,
        // Without the check on the form's id, the input for one entry could be written over
        // another.
        need: (s) => currentTeamId(s) && s[key].data.id === id,
        ...ofForm,
        begin: 'UPDATE',
        ...editRecord({
          record: () => `${key}/${id}`,
          form: `${key}.data`,
          load: (s, readReply) => load(s, readReply, id),
          send: (s) => put(path(s, id), sent(s, key)),
        }),
      }),
    remove: (id: number): WriteThunk =>
      write(slice, {
        subject: () => id,
        // The record must be loaded, as the failure text names it. Once a deletion has cleared the
        // slice this no longer holds, so deleting again ends in a 404 without a request.
        need: (s) => currentTeamId(s) && s[key].loaded && s[key].record.id === id,
        failureText: (s) => notDeletedText(s[key].record.name),
        ...deleteRecord(key, `${key}/${id}`),
        begin: 'UPDATE',
        send: (s) => del(path(s, id)),
        clearForm: (_, dispatch) => dispatch(slice.CLEAR()),
      }),
    clear: () => slice.CLEAR(),
  };
}
