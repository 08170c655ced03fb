import type { ScreenContext } from '../screen';
import { returnOrPush } from './returnOrPush';

/** Opens a team's profile, as other teams see it. */
export function openTeamProfile({ navigator }: Pick<ScreenContext, 'navigator'>, teamId: number) {
  return returnOrPush(navigator, 'matchmakingTeamProfile', { teamId });
}
