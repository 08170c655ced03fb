import type { TeamMemberRecord } from '@/api/records';
import { del, post } from '@/api/rest';
import { t } from '@/i18n/t';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { dropRecord } from '../kit/rootActions';
import { set, slice, storeData, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues } from '../kit/writeRecipes';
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
  DELETE_SUCCESS: (s, { id }: { id: number }) =>
    set(s, { loading: false, data: s.data.filter((member) => member.id !== id) }),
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
const selectedMembers = ({ teamMembersWithoutMyFamily: { data } }: RootState) =>
  Object.values(data)
    .flat()
    .filter(({ selected }) => selected);
const selectedIds = (s: RootState) => selectedMembers(s).map(({ id }) => id);
/** Whoever was deleted and is added again stays, also if the deletion has had no reply, and the other way round. */
const ofFamily = (ids: (s: RootState) => readonly number[]) => replaceValues('myFamilyMembers', ids);
const added = ofFamily(selectedIds);

/** Adds the selected members to the user's family. */
export const addMyFamilyMembers = (): WriteThunk =>
  write(myFamilyMembers, {
    subject: () => MY_FAMILY,
    input: selectedIds,
    failureText: (s) => {
      const names = selectedMembers(s).map(({ userName }) => userName);
      return t('notSaved.familyMembers', { names: names.join(', ') });
    },
    ...added,
    canRepeat: 'once',
    changes: 'member', // whose records say whether they are family
    begin: 'CREATE',
    need: currentTeamId,
    send: (s, _readReply, info) => post(teamPath(s, 'myFamilyMembers'), added.latest(s, info)),
    /** The list to choose from may be open again, after a "Retry". */
    then(family, _actions, dispatch) {
      for (const { id } of family) dispatch(dropRecord(['teamMembersWithoutMyFamily'], id));
    },
  });

export const deleteMyFamilyMember = ({ id, userName }: TeamMemberRecord): WriteThunk =>
  write(myFamilyMembers, {
    subject: () => MY_FAMILY,
    input: () => [id],
    failureText: () => t('notDeleted.familyMember', { name: userName }),
    ...ofFamily(() => [id]),
    changes: 'member',
    begin: 'DELETE',
    deletes: true,
    with: { id },
    need: currentTeamId,
    send: (s) => ignoreNotFound(del(teamPath(s, `myFamilyMembers/${id}`))),
  });
