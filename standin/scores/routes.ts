// Registers all routes of games and scores.
import { boxScoreRoutes } from '../baseball/boxScore.ts';
import { lineupRoutes } from '../baseball/lineups.ts';
import { playRoutes } from '../baseball/plays.ts';
import { addBaseballSubstitution, substitutionRoutes } from '../baseball/substitutions.ts';
import { EVENT_PATH } from '../events/eventRoute.ts';
import type { Router } from '../kit/router.ts';
import { getSportFamily } from '../teams/sports.ts';
import { footballRoutes } from './football.ts';
import { generalRoutes } from './general.ts';
import { lacrosseRoutes } from './lacrosse.ts';
import { scoreListRoutes } from './lists.ts';
import { playerRoutes } from './players.ts';
import { scoreRoutes } from './score.ts';

/**
 * Hands the router to each group of game and score routes in turn. One route is left to register
 * here: adding a substitution, whose path two sports share. Its handler looks up the team's sport
 * at each request and passes the call on.
 */
export function gameRoutes(router: Router) {
  const { route } = router;
  scoreRoutes(router);
  scoreListRoutes(router);
  playerRoutes(router);
  generalRoutes(router);
  lacrosseRoutes(router);
  lineupRoutes(router);
  playRoutes(router);
  boxScoreRoutes(router);
  substitutionRoutes(router);
  // Besides registering its own routes, this returns the handler for adding a substitution, which
  // is called below.
  const addSubstitution = footballRoutes(router);
  // Football and baseball substitutions share this path.
  const path = `${EVENT_PATH}/substitutions`;
  route('POST', path, (call) => {
    // A team that isn't found counts as sport 1. Sports outside the baseball family go to
    // football's handler.
    const sportId = call.store.get('teams', call.teamId)?.sportId ?? 1;
    return getSportFamily(sportId) === 'baseball' ? addBaseballSubstitution(call) : addSubstitution(call);
  });
}
