import { isGeneralSportsExcludeCombatSports } from '@/sports/sports';
import type { RootState, Thunk } from '../kit/types';

/** Their figures come apart from the member's record. */
export const hasGeneralStats = ({ currentTeam }: RootState) =>
  isGeneralSportsExcludeCombatSports(currentTeam.sportId ?? 0);

/** Reloads the member whose profile was open when a write began, for the family that it shows. */
export const refreshHeldMember =
  (before: RootState): Thunk<void> =>
  (_, getState, actions) => {
    const { id = 0 } = before.teamMember.data;
    if (id <= 0 || before.currentTeam.id !== getState().currentTeam.id) return;
    actions.fetchTeamMember(id);
    if (hasGeneralStats(before)) actions.fetchTeamMemberGeneralStats(id);
  };
