import type { ScreenContext } from '../screen';
import { returnOrPush } from './returnOrPush';

/** Opens a team's profile, as other teams see it. */
export function openTeamProfile({ actions, navigator }: Pick<ScreenContext, 'actions' | 'navigator'>, teamId: number) {
  void actions.fetchTeamLevelsIfNeeded();
  return returnOrPush(navigator, 'matchmakingTeamProfile', { teamId });
}
