import type { TeamMemberRecord } from '@/api/records';
import { del, post } from '@/api/rest';
import { t } from '@/i18n/t';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeData, storeError, subjectOf } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { refreshLoadedMember } from '../shared/loadedMember';
import { currentTeamId, teamPath, teamRequest } from '../shared/paths';
import { MY_FAMILY } from './memberGroups';

/** The family of the user, or of the member whose profile is open. */
interface MyFamilyMembers extends LoadState<TeamMemberRecord[]> {
  /** Where the list was opened from. */
  from?: 'teamMember' | '';
  /** It is the user's own family, which they can change. */
  showAddMyFamily?: boolean;
}
const initial = (): MyFamilyMembers => ({ loaded: false, data: [] });

const myFamilyMembers = slice('myFamilyMembers', initial, {
  ...loadReducers<MyFamilyMembers>(),
  CREATE: { loading: true, error: undefined },
  CREATE_SUCCESS: storeData({ loading: false, loaded: true }),
  CREATE_FAIL: storeError({ loading: false }),
  DELETE: { loading: true, error: undefined },
  DELETE_SUCCESS: { loading: false },
  DELETE_FAIL: storeError({ loading: false }),
  SET_FROM: (s, { from }: { from: MyFamilyMembers['from'] }) => set(s, { from }),
});

export { myFamilyMembers as myFamilyMembersSlice };

export const setMyFamilyMembersFrom = (from: MyFamilyMembers['from']) => myFamilyMembers.SET_FROM({ from });

export const fetchMyFamilyMembers = (): Thunk =>
  read(myFamilyMembers, { subject: () => MY_FAMILY, begin: 'LOAD', ...teamRequest('myFamilyMembers') });
export const fetchFamilyMembers = (teamMemberId: number): Thunk =>
  read(myFamilyMembers, {
    subject: () => teamMemberId,
    begin: 'LOAD',
    ...teamRequest(`teamMembers/${teamMemberId}/familyMembers`),
  });
/** For the follow-ups of a write: does nothing while the slice holds another member's family. */
export const refreshMyFamilyMembers = (): Thunk => async (dispatch, getState) => {
  if ((subjectOf(getState().myFamilyMembers) ?? MY_FAMILY) === MY_FAMILY) await dispatch(fetchMyFamilyMembers());
};

const selectedMembers = ({ teamMembersWithoutMyFamily: { data } }: RootState) =>
  Object.values(data)
    .flat()
    .filter(({ selected }) => selected);
const selectedIds = (s: RootState) => selectedMembers(s).map(({ id }) => id);

/** Adds the selected members to the user's family. */
export const addMyFamilyMembers = (): WriteThunk =>
  write(myFamilyMembers, {
    subject: () => MY_FAMILY,
    input: selectedIds,
    failureText: (s) => {
      const names = selectedMembers(s).map(({ userName }) => userName);
      return t('notSaved.familyMembers', { names: names.join(', ') });
    },
    begin: 'CREATE',
    need: (s) => currentTeamId(s) && s.teamMembersWithoutMyFamily.loaded,
    send: (s) => post(teamPath(s, 'myFamilyMembers'), selectedIds(s)),
    then: (_, actions, dispatch, before) => {
      dispatch(refreshLoadedMember(before));
      return actions.fetchMyTeams();
    },
  });

export const deleteMyFamilyMember = ({ id, userName }: TeamMemberRecord): WriteThunk =>
  write(myFamilyMembers, {
    subject: () => MY_FAMILY,
    input: () => [id],
    failureText: () => t('notDeleted.familyMember', { name: userName }),
    begin: 'DELETE',
    need: currentTeamId,
    send: (s) => del(teamPath(s, `myFamilyMembers/${id}`)),
    then: (_, actions, dispatch, before) => {
      dispatch(refreshLoadedMember(before));
      return Promise.all([actions.refreshMyFamilyMembers(), actions.fetchMyTeams()]);
    },
  });
