import type { ScreenContext } from '../screen';

/** Opens an empty form for a new team. */
export function openAddTeam({ actions, navigator }: Pick<ScreenContext, 'actions' | 'navigator'>) {
  actions.clearTeam();
  return navigator.push('addTeam');
}
