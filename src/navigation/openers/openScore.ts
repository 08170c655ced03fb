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
  void loadScore(context, gameId, scoreId);
  return context.navigator.push('score', { gameId, scoreId });
}

/** Loads everything on a game's score screen. Without `scoreId`, a game that has no score may get an empty one. */
export async function loadScore(
  { actions, getState }: Omit<ScreenContext, 'navigator'>,
  gameId: number,
  scoreId?: number,
) {
  if (scoreId) return actions.fetchScoreById(scoreId, gameId);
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
  const mayChoose = () => {
    const { loaded, data } = getState().scoreSetting;
    return family.hasScoreSetting && (!loaded || canFetchScoreWithoutCreateNew({ sportId: 0, ...currentTeam }, data));
  };
  const withoutCreateNew = mayChoose();
  await actions.fetchScore(gameId, withoutCreateNew);
  // A setting that had failed is loaded again with the score, and may say that there is nothing to choose.
  const { data: score } = getState().score;
  if (withoutCreateNew && !mayChoose() && score?.gameId === gameId && !score.id) await actions.fetchScore(gameId);
}
