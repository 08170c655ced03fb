import type { ScreenContext } from '../screen';

/** Opens an empty form for a new team. */
export function openAddTeam({ actions, navigator }: Pick<ScreenContext, 'actions' | 'navigator'>) {
  actions.clearTeam();
  void actions.fetchTeamLevelsIfNeeded();
  return navigator.push('addTeam');
}
