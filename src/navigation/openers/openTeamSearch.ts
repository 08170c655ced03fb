import type { ScreenContext } from '../screen';

/** Opens the search for a team to join, without the results of an earlier search. */
export function openTeamSearch({ actions, navigator }: Pick<ScreenContext, 'actions' | 'navigator'>) {
  actions.clearTeams();
  return navigator.push('teams');
}
