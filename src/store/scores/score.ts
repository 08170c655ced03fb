import { isGone } from '@/api/errors';
import type { ScoreRecord } from '@/api/records';
import { checkStatus, get } from '@/api/rest';
import { periodListOf, sportFamily } from '@/sports/families';
import { canUseGameMvp, isIndividual } from '@/sports/team';
import { refreshActions } from '../kit/loads';
import { read } from '../kit/read';
import type { ReadReply } from '../kit/request';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { hasSameResult } from '../shared/keptRuns';
import { currentEventId, currentTeamId, eventRequest, getStoredScore, teamPath } from '../shared/paths';
import { reloadStoredScore } from '../shared/storedScore';
import { markFinalScoreOutdated } from './gameFinalScore';
import { keepNewerResult } from './keepNewerResult';
import { knowResult } from './knownResults';
import { recognizeSaves } from './recognizeSaves';
import type { RecordedPlay } from './recordedRuns';
import { tellStoredEntries } from './replacedEntries';
import { LOOK_AFTER_MS, type LoadedScore, score } from './scoreSlice';
import { recognizePlays } from './sentEntries';

export { score as scoreSlice };
export const clearScore = () => score.CLEAR();
/** Turns the slice to a game whose score is about to be requested. */
export const expectScore = (gameId: number) => score.LOAD({ subject: gameId });
export const changeScoreLikeState = (count: number, liked: boolean, gameId: number) =>
  score.CHANGE_SCORE_LIKE_STATE({ forSubject: gameId, count, liked });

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

/** The open score was changed by something that no write has named. What else shows it follows. */
const shareScore: Thunk<void> = (_, getState, _actions, { freshness }) => {
  const { data } = getState().score;
  freshness.changed(['score'], { subject: data?.id, reply: data, key: 'score' });
};

const fetchDetailsIfOpen =
  ({ gameId }: { gameId: number }): Thunk =>
  async (_, getState, actions) => {
    const state = getState();
    if (isOtherEventOpen(state, gameId)) return;
    if (state.eventAlbumFiles.filter?.event?.eventId !== gameId) actions.fetchEventAlbumFiles({ eventId: gameId });
    await fetchDetails(actions, state, gameId);
  };

/** What it has was saved, although no reply came. After a save of one's own, its result isn't another scorer's. */
const recognize =
  (record: ScoreRecord, { score: before }: RootState): Thunk<void> =>
  (dispatch) => {
    if (before.loaded && before.savedIn === record.gameId) dispatch(knowResult(record.gameId, record));
    void dispatch(recognizePlays(record));
    dispatch(recognizeSaves(record));
    dispatch(tellStoredEntries(record));
  };

/** To load the score again that the slice holds. It never creates one. */
const storedScoreRequest = (gameId?: number) => {
  const { subject, need } = eventRequest('', gameId);
  return {
    subject,
    need,
    send: (s: RootState, readReply: ReadReply) => reloadStoredScore(s, readReply, subject(s)),
    /** It may have overtaken the first load, which then loads no details. */
    then(record: ScoreRecord, _: Actions, dispatch: Dispatch, before: RootState) {
      dispatch(recognize(record, before));
      return before.score.data ? undefined : dispatch(fetchDetailsIfOpen(record));
    },
  };
};

/**
 * Loads the score of this game, or of the current event, and its details: at once if the event has a score, or else once
 * there is one. The server creates an empty score for a game that has none, unless `withoutCreateNew` is set.
 */
export const fetchScore =
  (gameId?: number, withoutCreateNew = false): Thunk =>
  async (dispatch, getState, _actions, { earlierRecords }) => {
    const { score: open, event } = getState();
    const { id, scoreId } = event.data;
    const subject = gameId || currentEventId(getState());
    const isOpen = open.loaded && open.subject === subject;
    const hasScore = !!scoreId?.Int64 && id === subject;
    /** What was read of it before another game was opened shows until the reply comes. */
    let isBack = !isOpen && !!earlierRecords.find('score', subject);
    const request = eventRequest(withoutCreateNew ? '/score?without_create_new=true' : '/score', gameId);
    const loaded = dispatch(
      read(score, {
        begin: 'LOAD',
        showsFailure: true,
        ...request,
        // Whoever opens the game again gets a new score if somebody has deleted the one that was read before.
        sendAgain: (s, readReply) => (isBack ? request.send(s) : storedScoreRequest(gameId).send(s, readReply)),
        async then(record, _, scoped, before) {
          scoped(recognize(record, before));
          const hasDetails = hasScore || isBack;
          if (!before.score.loading && !isBack) return; // loaded again, as its details are, by themselves
          isBack = false;
          if (record.new) scoped(shareScore); // the request may have created it
          const isCreated = record.new && record.id !== (before.score.data?.id ?? scoreId?.Int64); // that one has been deleted
          if (!hasDetails || isCreated) await scoped(fetchDetailsIfOpen(record));
        },
      }),
    );
    if (isBack || (hasScore && getState().score.loading)) await dispatch(fetchDetailsIfOpen({ gameId: subject }));
    await loaded;
  };

/** Loads everything on a game's score screen but the score. */
export const fetchGameWithDetails =
  (gameId: number): Thunk<void> =>
  (_dispatch, getState, actions) => {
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
  (scoreId: number, givenGameId?: number): Thunk =>
  (dispatch, getState, actions, { earlierRecords }) => {
    const name = `score:${scoreId}`;
    const known = earlierRecords.idOf('score', name); // a link's score was read before
    const gameId = givenGameId ?? (known === name ? undefined : Number(known));
    const loaded = dispatch(
      read(score, {
        subject: ({ score: { data } }) => gameId ?? (data?.id === scoreId ? data.gameId : undefined),
        begin: gameId ? 'LOAD' : 'LOAD_BY_ID',
        showsFailure: true,
        need: (s) => currentTeamId(s) && scoreId,
        send: (s) => get(teamPath(s, `scores/${scoreId}`)),
        ok: 'LOAD_SUCCESS',
        fail: 'LOAD_FAIL',
        then(record, scoped, dispatchScoped, before) {
          earlierRecords.noteLoaded('score', name, record.gameId);
          dispatchScoped(recognize(record, before));
          if (!gameId && before.score.loading && currentEventId(getState()) === record.gameId)
            scoped.fetchGameWithDetails(record.gameId);
        },
      }),
    );
    if (gameId) actions.fetchGameWithDetails(gameId);
    return loaded;
  };

/** Loads the game's score again if it is open. */
export const reloadScore = (gameId: number): Thunk =>
  read(score, {
    when: (s) => s.score.subject === gameId,
    begin: 'LOAD',
    showsFailure: true,
    ...storedScoreRequest(gameId),
  });

/**
 * The same after a write, which may have got the whole score in reply. Until it has loaded, its pages say that they may lack
 * what was saved.
 */
export const showSavedScore =
  (gameId: number, saved?: Partial<ScoreRecord>): Thunk =>
  (dispatch, getState, actions) => {
    if (saved?.gameId === gameId && getState().score.data?.gameId === gameId) {
      dispatch(score.UPDATE_SUCCESS({ data: saved as ScoreRecord, receivedAt: Date.now(), isOfRequest: true }));
      dispatch(knowResult(gameId, saved));
    } else dispatch(score.KEEP_SAVED_GAME({ savedIn: gameId, isOfRequest: true }));
    return actions.reloadScore(gameId);
  };

/** The same after a write that has changed the result. */
export const showSavedResult =
  (gameId: number): Thunk =>
  (dispatch, _, actions) => {
    dispatch(markFinalScoreOutdated(gameId));
    actions.awaitResult(gameId);
    return actions.showSavedScore(gameId);
  };

/** The same after a recorded play, whose reply tells the runs. The score is loaded once one of its pages is in view. */
export const showRecordedRuns =
  (gameId: number, play: RecordedPlay): Thunk<void> =>
  (dispatch, getState, actions, { earlierRecords, freshness }) => {
    dispatch(score.KEEP_RECORDED_RUNS({ ...play, forSubject: gameId, isOfRequest: true }));
    const open = getState().score;
    const earlier = earlierRecords.find('score', gameId) as typeof open | undefined;
    const data = open.subject === gameId ? open.data : earlier?.data;
    const recorded = { usRun: play.next.totalRunsUs, opponentRun: play.next.totalRunsOpponent };
    if (data && hasSameResult(data, recorded)) dispatch(knowResult(gameId, data));
    else dispatch(score.KEEP_SAVED_GAME({ savedIn: gameId, isOfRequest: true }));
    dispatch(markFinalScoreOutdated(gameId, data ?? recorded));
    actions.awaitResult(gameId);
    freshness.changed(['score'], { subject: data?.id, reply: data, key: 'score' });
  };

/** `keepNewerResult` for recorded plays. */
export const resultKeeper = (): Thunk<typeof keepNewerResult> => () => keepNewerResult;

/** The same for pull to refresh and during live scoring. */
export const refreshScore = (gameId?: number): Thunk =>
  read(score, {
    when: (s) => !gameId || s.score.subject === gameId,
    ...refreshActions,
    ...storedScoreRequest(gameId),
  });

/** For a page whose score was deleted. It says so until somebody has begun a new one, or deleted the game too. */
const followDeletedScore =
  (gameId: number): Thunk =>
  async (_, getState, actions) => {
    const reply = getStoredScore(getState(), gameId);
    const hasChanged = await reply.then(checkStatus).then((stored) => !!(stored as ScoreRecord).id, isGone);
    if (hasChanged) await actions.fetchScoreWithEvents(gameId);
  };

/** The periods that were saved here and have lost points again: another scorer's older points may have come. */
function findUndone(saved: RootState['score']['saved'], record: Omit<ScoreRecord, 'stats'>) {
  // Another scorer's save of who bats first drops the innings for a moment.
  if (saved?.gameId !== record.gameId || saved.latter !== record.latter) return undefined;
  const stored = record[periodListOf(record)];
  const isLost = (i: number, side: number, points: number | null) => {
    const before = saved.before[i]?.[side] ?? 0;
    const own = points ?? 0;
    const now = stored?.[i]?.[side] ?? 0;
    return own !== before && (now === before || now < own);
  };
  // The first pair is the total.
  return saved.periods.flatMap((pair, period) =>
    period > 0 && pair.some((points, side) => isLost(period, side, points)) ? { period, pair } : [],
  );
}

/**
 * The same to see what others have entered. If they have, the game's settings and MVPs may have changed too. `onUndone` tells
 * of points that are gone again, and gets a function that says whether the score has them back. They aren't sent once more,
 * because somebody may have corrected them.
 */
export const followScore =
  (
    gameId: number,
    onUndone: (periods: NonNullable<ReturnType<typeof findUndone>>, areBack: () => boolean) => void,
  ): Thunk =>
  async (dispatch, getState, _actions, { pendingRequests }) => {
    // The live counter's player picker follows it too.
    const isBusy = () => [...pendingRequests].some(({ key, isWanted }) => key === 'score' && isWanted());
    if (isBusy()) return;
    if (isGone(getState().score.error)) return dispatch(followDeletedScore(gameId));
    const request = storedScoreRequest(gameId);
    return dispatch(
      read(score, {
        ...refreshActions,
        ...request,
        // At once, so that what a list of scores has already marked as outdated isn't loaded twice.
        then(record, actions, scoped, before) {
          if (getState().score.data !== before.score.data) scoped(shareScore);
          const { saved } = before.score; // a save since then is newer than this reply
          const isNew = !!saved && saved === getState().score.saved && Date.now() - saved.at <= LOOK_AFTER_MS;
          // A look that failed is repeated by itself, maybe while a correction is being saved.
          const undone = isNew && !isBusy() ? findUndone(saved, record) : undefined;
          if (undone?.length) {
            scoped(score.KEEP_SAVED({}));
            onUndone(undone, () => {
              const { data } = getState().score;
              return !!data && findUndone(saved, data)?.length === 0;
            });
          }
          return request.then(record, actions, scoped, before);
        },
      }),
    );
  };

/** Begins a new score for a game whose score was deleted, with the same lineup. Saving that creates the score. */
export const restartScore =
  ({ gameId, lineups = [] }: LoadedScore): Thunk =>
  (_, _getState, actions) => {
    const players = lineups.map(({ teamMemberId: id, userId, userName }) => ({ id, userId, userName, selected: true }));
    return players.length ? actions.updateLineups({ id: 0, gameId }, players) : actions.fetchScore(gameId);
  };

/** After changes that no write has named, such as those of live scoring: loads the score, and what else shows it. */
export const fetchScoreWithEvents =
  (gameId: number): Thunk =>
  async (dispatch, _, actions) => {
    await actions.showSavedResult(gameId);
    dispatch(shareScore);
  };
