import type { TeamMemberRecord } from '@/api/records';
import { del, post } from '@/api/rest';
import { type Loads, loads } from '../kit/loads';
import { once } from '../kit/once';
import { read } from '../kit/read';
import { set, slice, storeData, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { ofTeam, team, teamPath } from '../shared/subjects';
import { refreshHeldMember } from './heldMember';

/** The family of the user, or of the member whose profile is open. */
interface MyFamilyMembers extends Loads<TeamMemberRecord[]> {
  /** Where the list was opened from. */
  from?: 'teamMember' | '';
  /** It is the user's own family, which they can change. */
  showAddMyFamily?: boolean;
}
const initial = (): MyFamilyMembers => ({ loaded: false, data: [] });

const myFamilyMembers = slice('myFamilyMembers', initial, {
  ...loads<MyFamilyMembers>(),
  LOAD: { loading: true, loaded: false, error: undefined, data: [] }, // what is held may be somebody else's family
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

export const fetchMyFamilyMembers = (): Thunk => read(myFamilyMembers, { begin: 'LOAD', ...ofTeam('myFamilyMembers') });
export const fetchFamilyMembers = (teamMemberId: number): Thunk =>
  read(myFamilyMembers, { begin: 'LOAD', ...ofTeam(`teamMembers/${teamMemberId}/familyMembers`) });

const chosen = ({ teamMembersWithoutMyFamily: { data } }: RootState) =>
  Object.values(data)
    .flat()
    .filter(({ selected }) => selected)
    .map(({ id }) => id);

/** Takes the chosen members into the user's family. */
export const addMyFamilyMembers = (): Thunk =>
  once(
    (s) => ['addMyFamilyMembers', s.teamMembersWithoutMyFamily.data],
    write(myFamilyMembers, {
      begin: 'CREATE',
      need: (s) => team(s) && s.teamMembersWithoutMyFamily.loaded,
      send: (s) => post(teamPath(s, 'myFamilyMembers'), chosen(s)),
      then: (_, actions, dispatch, before) => {
        dispatch(refreshHeldMember(before));
        return actions.fetchMyTeams();
      },
    }),
  );

/** Takes the member in the form out of the user's family. */
export const deleteMyFamilyMember = (): Thunk =>
  once(
    (s) => ['deleteMyFamilyMember', s.teamMember.formData.id],
    write(myFamilyMembers, {
      begin: 'DELETE',
      need: (s) => team(s) && s.teamMember.formData.id,
      send: (s) => del(teamPath(s, `myFamilyMembers/${s.teamMember.formData.id}`)),
      then: (_, actions, dispatch, before) => {
        dispatch(refreshHeldMember(before));
        return Promise.all([actions.fetchMyFamilyMembers(), actions.fetchMyTeams()]);
      },
    }),
  );
