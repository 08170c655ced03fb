import { isGeneralSportsExcludeCombatSports } from '@/sports/sports';
import type { Actions, RootState } from '@/store/kit/types';
import type { Walker } from '../screen';

/** A member by their own id, or by that of their account. */
type Who = { teamMemberId: number } | { userId: number };

/** Opens a member's profile. */
export function openMember({ actions, getState, navigator }: Walker, who: Who, extras?: object) {
  actions.setTeamMemberFrom('');
  load(actions, who, getState());
  return navigator.push('teamMember', extras);
}

export function loadMember(actions: Actions, teamMemberId: number, state: RootState) {
  actions.setTeamMemberFrom('');
  load(actions, { teamMemberId }, state);
}

/** Asks once more for whom the last load was about. */
export function reloadMember({ actions, getState }: Walker) {
  const { asked } = getState().teamMember;
  if (asked) load(actions, asked, getState());
}

function load(actions: Actions, who: Who, { currentTeam }: RootState) {
  const hasStats = isGeneralSportsExcludeCombatSports(currentTeam.sportId ?? 0);
  if ('userId' in who) {
    void actions.fetchTeamMemberByUserId(who.userId);
    if (hasStats) void actions.fetchTeamMemberGeneralStatsByUserId(who.userId);
  } else {
    void actions.fetchTeamMember(who.teamMemberId);
    if (hasStats) void actions.fetchTeamMemberGeneralStats(who.teamMemberId);
  }
}
