import type { Actions } from '@/store/kit/types';

/** Loads that member's family, or without an id the user's own. */
export function loadFamily(actions: Actions, teamMemberId?: number) {
  actions.change('myFamilyMembers.showAddMyFamily', !teamMemberId);
  void (teamMemberId ? actions.fetchFamilyMembers(teamMemberId) : actions.fetchMyFamilyMembers());
}
