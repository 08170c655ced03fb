// The record slice that locations, opponents, seasons and tournaments share. `data` is also the form's input.
import { del, get, post, put } from '@/api/rest';
import { editRecord } from '../kit/editRecord';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import { type Failed, type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import type { Action, AnySlice } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { notDeletedText, notSavedText } from '../shared/failureTexts';
import { findSentRecord } from '../shared/findSentRecord';
import { currentTeamId, teamPath, teamRequest } from '../shared/paths';

export type TeamEntryKey = 'location' | 'opponent' | 'season' | 'tournament';
/** A new one has no id yet. */
export type Draft<TeamEntry extends { id: number }> = Omit<TeamEntry, 'id'> & { id?: number };

export interface TeamEntryState<TeamEntry> extends LoadState<TeamEntry> {
  creating: boolean;
  created: boolean;
  updating?: boolean;
  updated?: boolean;
}
export const teamEntryState = <TeamEntry>(data: TeamEntry): TeamEntryState<TeamEntry> => ({
  loaded: false,
  data,
  creating: false,
  created: false,
});

/** `initial` returns the slice's initial state, whose `data` is the empty form. */
export const teamEntryReducers = <S extends TeamEntryState<unknown>>(initial: () => S) => {
  const { LOAD, ...rows } = loadReducers<S>();
  return {
    ...rows,
    LOAD: (s: S): S => ({ ...LOAD(s), loaded: false }),
    CREATE: (s: S): S => ({ ...s, creating: true, error: undefined }),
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
    UPDATE_SUCCESS: (s: S, { data }: { data?: S['data'] }): S => ({
      ...s,
      updating: false,
      updated: true,
      updatedAt: Date.now(),
      data: data ?? s.data,
    }),
    UPDATE_FAIL: (s: S, { error }: Failed): S => ({ ...s, updating: false, updated: false, error }),
    CLEAR_FORMDATA: (s: S): S => ({ ...s, data: initial().data }),
    CLEAR: initial,
  };
};

type Named = { id: number; name: string; description: string };

interface TeamEntrySlice extends AnySlice {
  LOAD(): Action;
  LOAD_SUCCESS(fields: { data: never }): Action;
  LOAD_FAIL(fields: Failed): Action;
  CREATE(): Action;
  CREATE_SUCCESS(fields: { data: never }): Action;
  CREATE_FAIL(fields: Failed): Action;
  UPDATE(): Action;
  UPDATE_SUCCESS(fields: { data?: never }): Action;
  UPDATE_FAIL(fields: Failed): Action;
  CLEAR_FORMDATA(): Action;
  CLEAR(): Action;
}
export function teamEntryActionCreators(
  slice: TeamEntrySlice,
  key: TeamEntryKey,
  reloadLists: (actions: Actions) => Promise<unknown>,
) {
  const path = (s: RootState, id: number) => teamPath(s, `${key}s/${id}`);
  const aboutEntry = (id: number) => ({
    subject: () => id,
    overwrites: () => `${key}/${id}`,
    need: (s: RootState) => currentTeamId(s) && s[key].loaded && s[key].data.id === id,
  });
  const ofForm = {
    input: (s: RootState) => [s[key].data],
    failureText: (s: RootState) => notSavedText(s[key].data.name),
  };
  const send = (s: RootState) => post(teamPath(s, `${key}s`), s[key].data);
  // The current team's record counts its entries.
  const reloadTeam = (actions: Actions) => [reloadLists(actions), actions.fetchMyTeams()];
  return {
    fetch: (id: number): Thunk => read(slice, { subject: () => id, begin: 'LOAD', ...teamRequest(`${key}s/${id}`) }),
    create: (): WriteThunk =>
      write(slice, {
        ...ofForm,
        begin: 'CREATE',
        need: currentTeamId,
        send,
        /** After a lost reply it may have been created. */
        async resend(s, readReply, info) {
          const { name, description } = s[key].data;
          const stored = await readReply<Named[] | null>(get(teamPath(s, `${key}s`)));
          const sent = findSentRecord(
            stored,
            s[`${key}s`],
            info,
            (row) => row.name === name && row.description === description,
          );
          return sent ? (sent as never) : send(s);
        },
        clearForm: (_, dispatch) => dispatch(slice.CLEAR_FORMDATA()),
        then: (_, actions) => Promise.all(reloadTeam(actions)),
      }),
    /** `original` is the record that the form began with. */
    update: (original: { id: number }): WriteThunk =>
      write(slice, {
        ...aboutEntry(original.id),
        ...ofForm,
        begin: 'UPDATE',
        ...editRecord({
          record: () => `${key}/${original.id}`,
          form: `${key}.data`,
          original: () => original,
          load: (s, readReply) => readReply<object>(get(path(s, original.id))),
          send: (s) => put(path(s, original.id), s[key].data),
        }),
        then: (_, actions) => Promise.all([...reloadTeam(actions), actions.fetchEvent()]),
      }),
    remove: (id: number): WriteThunk =>
      write(slice, {
        ...aboutEntry(id),
        input: () => [],
        failureText: (s) => notDeletedText(s[key].data.name),
        begin: 'UPDATE',
        send: (s) => del(path(s, id)),
        resend: (s) => ignoreNotFound(del(path(s, id))),
        clearForm: (_, dispatch) => dispatch(slice.CLEAR()),
        then: (_, actions) => Promise.all(reloadTeam(actions)),
      }),
    clear: () => slice.CLEAR(),
  };
}
