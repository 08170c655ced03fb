import type { Actions, RootState } from '@/store/kit/types';
import { hasGeneralStats } from '@/store/shared/loadedMember';
import type { ScreenContext } from '../screen';

/** A member by their own id, or by that of their account. The profile's route has the same fields. */
export type MemberId = { teamMemberId: number } | { userId: number };

/** Opens a member's profile. */
export function openMember(
  { actions, getState, navigator }: ScreenContext,
  memberId: MemberId,
  fromNewNotification?: boolean,
) {
  actions.setTeamMemberFrom('');
  fetchProfile(actions, memberId, getState());
  return navigator.push('teamMember', { ...memberId, fromNewNotification });
}

export function loadMember(actions: Actions, teamMemberId: number, state: RootState) {
  actions.setTeamMemberFrom('');
  fetchProfile(actions, { teamMemberId }, state);
}

/** Loads all that a member's profile shows. */
export function fetchProfile(actions: Actions, memberId: MemberId, state: RootState) {
  if ('userId' in memberId) {
    void actions.fetchTeamMemberByUserId(memberId.userId);
    if (hasGeneralStats(state)) void actions.fetchTeamMemberGeneralStatsByUserId(memberId.userId);
  } else {
    void actions.fetchTeamMember(memberId.teamMemberId);
    if (hasGeneralStats(state)) void actions.fetchTeamMemberGeneralStats(memberId.teamMemberId);
  }
}
