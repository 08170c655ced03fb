import { get } from '@/api/rest';
import { sportFamily } from '@/sports/families';
import { canUseGameMvp, isIndividual } from '@/sports/team';
import { refreshActions } from '../kit/loads';
import { read } from '../kit/read';
import type { Actions, RootState, Thunk } from '../kit/types';
import { currentEventId, currentTeamId, eventRequest, teamPath } from '../shared/paths';
import { type LoadedScore, score } from './scoreSlice';

export { score as scoreSlice };
export const clearScore = () => score.CLEAR();
/** Turns the slice to a game whose score is about to be requested. */
export const expectScore = (gameId: number) => score.LOAD({ subject: gameId });
export const changeScoreLikeState = (count: number, liked: boolean, gameId: number) =>
  score.CHANGE_SCORE_LIKE_STATE({ id: gameId, count, liked });

/** Loads what the score's pages show beside the score itself. */
function fetchDetails(actions: Actions, { currentTeam }: RootState, gameId: number) {
  const family = sportFamily(currentTeam);
  const isIndividualTeam = isIndividual(currentTeam);
  return Promise.all([
    canUseGameMvp({ sportId: 0, ...currentTeam }) && actions.fetchGameMvps(gameId),
    family.hasScoreSetting && actions.fetchScoreSettingIfNeeded(gameId),
    isIndividualTeam && actions.fetchPlayersByGameId(gameId),
    isIndividualTeam && actions.fetchOpponentPlayersByGameId(gameId),
    family.hasPlayerStats && actions.fetchPlayerGeneralStats(gameId),
  ]);
}

/** A score can arrive after the user has gone on to another event, whose pages and forms use the same slices. */
const isOtherEventOpen = (s: RootState, gameId: number) => !!currentEventId(s) && currentEventId(s) !== gameId;

/**
 * Loads the score of this game, or of the current event, and then its details. `then` gets the stored record.
 * The server creates an empty score for a game that has none, unless `withoutCreateNew` is set.
 */
export const fetchScore =
  (gameId?: number, then?: (record: LoadedScore) => unknown, withoutCreateNew = false): Thunk =>
  (dispatch, getState) =>
    dispatch(
      read(score, {
        begin: 'LOAD',
        ...eventRequest(withoutCreateNew ? '/score?without_create_new=true' : '/score', gameId),
        then({ gameId: id }, actions) {
          const state = getState();
          const isOpen = !isOtherEventOpen(state, id);
          if (isOpen && state.eventAlbumFiles.filter?.event?.eventId !== id)
            actions.fetchEventAlbumFiles({ eventId: id });
          const details = isOpen && fetchDetails(actions, state, id);
          actions.fetchRecentEndGames();
          if (isOpen) actions.fetchGameFinalScore(id);
          actions.fetchRecentCreatedFinalScore();
          return Promise.all([details, then?.(state.score.data!)]);
        },
      }),
    );

export const fetchScoreIfNeeded = (): Thunk => async (dispatch, getState) => {
  const state = getState();
  if (!state.score.loaded || state.score.subject !== currentEventId(state)) await dispatch(fetchScore());
};

/** Loads everything on a game's score screen but the score. */
export const fetchGameWithDetails =
  (gameId: number): Thunk<void> =>
  (_, getState, actions) => {
    const family = sportFamily(getState().currentTeam);
    actions.fetchEvent(gameId);
    if (family.hasInnings) actions.fetchBaseballPlaysByGameId(gameId);
    if (family.hasFormations) actions.fetchFormations(gameId);
    void fetchDetails(actions, getState(), gameId);
  };

/**
 * Loads a score by its own id, which never creates one. Given the game's id too, the game and details start at once.
 * Without it the score screen loads them when it is in view, unless the game is the current event already.
 */
export const fetchScoreById =
  (scoreId: number, gameId?: number): Thunk =>
  (dispatch, getState, actions) => {
    const loaded = dispatch(
      read(score, {
        subject: () => gameId,
        begin: gameId ? 'LOAD' : 'LOAD_BY_ID',
        need: (s) => currentTeamId(s) && scoreId,
        send: (s) => get(teamPath(s, `scores/${scoreId}`)),
        ok: 'LOAD_SUCCESS',
        fail: 'LOAD_FAIL',
        then(record, scoped) {
          if (!gameId && currentEventId(getState()) === record.gameId) scoped.fetchGameWithDetails(record.gameId);
          scoped.changeReactionCountState(record);
        },
      }),
    );
    if (gameId) actions.fetchGameWithDetails(gameId);
    return loaded;
  };

// The loads below follow a write. They leave the slice alone if the user has opened another game's score meanwhile.

const reloadRequest = (gameId?: number) => ({
  when: (s: RootState) => !gameId || s.score.subject === gameId,
  ...eventRequest('/score', gameId),
});

/** Loads the game's score again, with its details. An open score form takes the new values, except the edited ones. */
export const reloadScore =
  (gameId: number, withoutCreateNew = false): Thunk =>
  async (_, getState, actions) => {
    if (getState().score.subject === gameId)
      return actions.fetchScore(gameId, actions.syncScoreFormData, withoutCreateNew);
    return Promise.all([actions.fetchRecentEndGames(), actions.fetchRecentCreatedFinalScore()]);
  };

/** Loads the game's event and the lists of events again, which all show its result. */
export const reloadGame =
  (gameId: number): Thunk =>
  (_, getState, actions) =>
    Promise.all([
      currentEventId(getState()) === gameId && actions.refreshEvent(gameId),
      actions.fetchEvents(),
      actions.refreshPastEvents(),
      actions.refreshUpcomingEvents(),
      actions.refreshUnrespondedEvents(),
    ]);

/** After a write that can change the game's result: loads its score again, and everything else that shows it. */
export const fetchScoreWithEvents =
  (gameId: number): Thunk =>
  (_, getState, actions) => {
    const loaded = actions.reloadScore(gameId);
    const { currentTeam, score: open } = getState();
    if (sportFamily(currentTeam).hasFormations && open.subject === gameId) actions.fetchFormations(gameId); // they count goals
    actions.reloadGame(gameId);
    actions.fetchScores();
    actions.reloadStats();
    return loaded;
  };

/** Loads the score alone again, for pull to refresh and during live scoring. */
export const refreshScore =
  (gameId?: number): Thunk =>
  (dispatch, getState) =>
    dispatch(
      read(score, {
        ...refreshActions,
        ...reloadRequest(gameId),
        then({ gameId: id }, actions) {
          if (!isOtherEventOpen(getState(), id)) actions.fetchGameFinalScore(id);
        },
      }),
    );
