import type { TeamRecord } from '@/api/records';
import type { ScreenContext } from '../screen';

/** Opens the form of the current team's profile; with 'fillRequiredTeamInfo' in two steps, the required fields first. */
export function openTeamProfileForm(
  { actions, getState, navigator }: ScreenContext,
  form: 'editTeamProfile' | 'fillRequiredTeamInfo' = 'editTeamProfile',
) {
  actions.clearFiles();
  actions.selectTeam(getState().currentTeam as TeamRecord);
  return navigator.showModal(form);
}
