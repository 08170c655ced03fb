// All paths of games and their scores.
import { lineupPaths, substitute } from '../baseball/lineups.ts';
import { playPaths } from '../baseball/plays.ts';
import { fields, list, number, whole } from '../kit/kinds.ts';
import type { Router } from '../kit/router.ts';
import { familyOf } from '../teams/sports.ts';
import { footballPaths } from './football.ts';
import { generalPaths } from './general.ts';
import { lacrossePaths } from './lacrosse.ts';
import { scoreListPaths } from './lists.ts';
import { playerPaths } from './players.ts';
import { scorePaths } from './score.ts';

/**
 * Registers the routes of games and scores by handing the router to each area in turn, then adds
 * the substitution routes, whose POST picks its handler by the team's sport.
 */
export function gamePaths(router: Router) {
  const { route } = router;
  scorePaths(router);
  scoreListPaths(router);
  playerPaths(router);
  generalPaths(router);
  lacrossePaths(router);
  lineupPaths(router);
  playPaths(router);
  // Football hands back its handler instead of registering it, since the path is shared with
  // baseball.
  const addSubstitution = footballPaths(router);
  // Football and baseball substitute under the same address.
  const path = 'teams/:teamId/events/:eventId/substitutions';
  route('POST', path, (call) => {
    // A team that isn't found is treated as sport 1.
    const sportId = call.store.get('teams', call.teamId)?.sportId ?? 1;
    return familyOf(sportId) === 'baseball' ? substitute(call) : addSubstitution(call);
  });
  route('DELETE', path, ({ store, body, params: { eventId } }) => {
    // Rows are matched by eventId as well as id, so an id from another game removes nothing.
    for (const row of list(whole({})).read(body))
      store.remove('baseballMoves', { eventId, id: fields({ id: number }, row).id });
  });
}
