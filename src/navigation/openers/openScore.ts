import { sportFamily } from '@/sports/families';
import { canFetchScoreWithoutCreateNew } from '@/sports/team';
import { currentEventId } from '@/store/shared/paths';
import type { ScreenContext } from '../screen';

/** A game by the id of its event, with its score's id if a list of scores has shown it. */
interface Game {
  gameId: number;
  scoreId?: number;
}

/** Opens a game's score screen. */
export function openScore(context: ScreenContext, { gameId, scoreId }: Game) {
  if (scoreId) context.actions.fetchScoreById(scoreId, gameId);
  else void loadScore(context, gameId);
  return context.navigator.push('score', { gameId });
}

/** Loads everything on a game's score screen. */
export async function loadScore({ actions, getState }: Omit<ScreenContext, 'navigator'>, gameId: number) {
  const { currentTeam, event, scoreSetting } = getState();
  const family = sportFamily(currentTeam);
  if (currentEventId(getState()) !== gameId || !event.loaded) actions.fetchEvent(gameId);
  if (family.hasFormations) actions.fetchFormations(gameId);
  if (family.hasInnings) actions.fetchBaseballPlaysByGameId(gameId);
  // The setting says whether the user first chooses a way of keeping score; the score mustn't be created before that.
  if (family.hasScoreSetting && !scoreSetting.loaded) {
    actions.expectScore(gameId);
    await actions.fetchScoreSettingIfNeeded();
    if (getState().score.subject !== gameId) return;
  }
  const { loaded, data } = getState().scoreSetting;
  const mayChoose =
    family.hasScoreSetting && (!loaded || canFetchScoreWithoutCreateNew({ sportId: 0, ...currentTeam }, data));
  return actions.fetchScore(gameId, undefined, mayChoose);
}
