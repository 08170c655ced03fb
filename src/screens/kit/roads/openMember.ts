import { isGeneralSportsExcludeCombatSports } from '@/sports/sports';
import type { Actions, RootState } from '@/store/kit/types';
import type { Walker } from '../screen';

/** Opens a member's profile, by the member's own id or by that of their account. */
export function openMember(
  { actions, getState, navigator }: Walker,
  who: { teamMemberId: number } | { userId: number },
) {
  if ('userId' in who) loadMemberOfUser(actions, who.userId, getState());
  else loadMember(actions, who.teamMemberId, getState());
  return navigator.push('teamMember');
}

export function loadMember(actions: Actions, id: number, state: RootState) {
  actions.setTeamMemberFrom('');
  actions.fetchTeamMember(id);
  if (hasStats(state)) actions.fetchTeamMemberGeneralStats(id);
}

function loadMemberOfUser(actions: Actions, userId: number, state: RootState) {
  actions.setTeamMemberFrom('');
  actions.fetchTeamMemberByUserId(userId);
  if (hasStats(state)) actions.fetchTeamMemberGeneralStatsByUserId(userId);
}

const hasStats = ({ currentTeam }: RootState) => isGeneralSportsExcludeCombatSports(currentTeam.sportId ?? 0);
