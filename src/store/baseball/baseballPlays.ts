// The plays of the baseball or softball game that was opened last, and the play that the scorer is entering.

import { isPassing } from '@/api/errors';
import type { BaseballLastPlay, BaseballPlay, BaseballSituation, SituationPlayer } from '@/api/records';
import { get } from '@/api/rest';
import { hint } from '../kit/hint';
import { isSame } from '../kit/merge';
import { read } from '../kit/read';
import type { ReadReply } from '../kit/request';
import { set, slice, storeData, storeError } from '../kit/slice';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { eventPath, eventRequest } from '../shared/paths';
import {
  type BaseballPlays,
  forgetDroppedPlays,
  gameOf,
  hasLostPitches,
  initialPlays,
  isOwnChange,
  isSameAtBat,
  type OfGame,
  type OwnRecord,
  ofGame,
  receiveLastPlay,
  receiveReload,
  type UnsentPlay,
  withoutFinishedPlay,
} from './baseballPlaysState';
import { findReplacedPlays, withEarlier } from './comparePlays';
import { findLostPlays } from './failedPlays';
import {
  enterFielding,
  enterPlay,
  enterRunnerAnswer,
  enterRunnerReason,
  type FieldPoint,
  type PlayEntry,
  withoutPlay,
} from './recorder/playEntry';
import type { BallTypeName, BaseballBaserunningReason, BaseballPlayCode } from './recorder/playRules';
import { isOpen, type RunnerAnswer, type RunnerMove, type RunnerOperation } from './recorder/runners';
import { withPitches } from './recorder/situation';
import { isReset, OUTDATED, type OutdatedPlay, readLastPlay, type StoredLastPlay, unknownPlay } from './storedPlays';

interface ReadLastPlay extends StoredLastPlay {
  /** As it was when the last play was asked for. */
  changeCount: number;
}
export interface CreatedPlay extends StoredLastPlay {
  /** The last play before it, which may have been stored meanwhile. */
  before?: BaseballLastPlay;
  /** Another scorer was faster. */
  isOthers?: boolean;
}
interface Received<Data> {
  data: Data;
  receivedAt: number;
}
/** The reply may be older than what has happened here since. */
const isOutdated = (s: BaseballPlays, { changeCount }: ReadLastPlay) =>
  s.loadedLastPlay && changeCount !== s.changeCount;
const isEntering = ({ creating, layer, baserunningsOperation }: BaseballPlays) =>
  !!creating || !!layer || !!baserunningsOperation;

/** Both scorers have made the same one at the same moment. The phone that was second takes it back. */
function isRepeatedSubstitution(known: BaseballLastPlay, { current, next, plays }: StoredLastPlay) {
  const playersOf = (situation: BaseballSituation) =>
    Object.values(situation).map((it: unknown) => (it as Partial<SituationPlayer>).id);
  const isNext = known.current.id > 0 && current.prevPlay.Int64 === known.current.id;
  return isNext && !!plays?.at(-1)?.substitutions && isSame(playersOf(known.next), playersOf(next));
}

type Enter<Args> = (entry: PlayEntry, next: BaseballSituation, args: Args) => PlayEntry;
const enter =
  <Args>(change: Enter<Args>) =>
  (s: BaseballPlays, args: Args): BaseballPlays => ({ ...s, ...change(s, s.lastPlay.next, args) });

/** A play that was still being entered when the half inning ended is dropped. */
function withCreated(s: BaseballPlays, { data, receivedAt }: Received<CreatedPlay>) {
  const isComplete = { lastPitch: undefined, played: false, baserunningsOption: [] }; // only its animation is left
  const sent = s.played ? set(s, isComplete) : withoutPlay(s);
  const { before, droppedPlay = s.droppedPlay, isOthers } = data;
  const isStored = { checkedAt: receivedAt, droppedPlay, failedAt: undefined };
  const known = isOthers ? forgetDroppedPlays(sent, data) : sent;
  const followed = before ? receiveLastPlay(known, before) : known;
  const received = receiveLastPlay(set(followed, { ...isStored, layer: sent.nextLayer }), data);
  const interruption = { isAlwaysTold: true, isReset: isReset(s, data) };
  return set(received, {
    creating: false,
    unsentPlay: undefined,
    ...(isOthers && { hasOtherScorers: true, interruption }),
  });
}

const plays = slice('baseballPlays', initialPlays, {
  LOAD: (s, { subject }: OfGame) => set(ofGame(s, subject), { loading: true, error: undefined }),
  LOAD_SUCCESS: storeData({ loading: false, loaded: true }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  /** What this app knew when it was closed counts for a game that it hasn't loaded since. */
  RESTORE: (s, { gameId, record }: { gameId: number; record: OwnRecord }) => {
    if (gameId !== s.subject) return set(s, { otherGames: { [gameId]: record, ...s.otherGames } });
    return s.lastPlay === unknownPlay ? set(s, record) : s;
  },
  LOAD_LASTPLAY: (s, { subject }: OfGame) =>
    set(ofGame(s, subject), { loadingLastPlay: true, isReopened: false, error: undefined }),
  LOAD_LASTPLAY_SUCCESS: (s, { data, receivedAt }: Received<ReadLastPlay>) => {
    if (isOutdated(s, data)) return set(s, { loadingLastPlay: false });
    const isBegunElsewhere = s.lastPlay === unknownPlay && data.current.id > 0; // whoever began it may go on
    const hasOtherScorers = s.hasOtherScorers || isBegunElsewhere || (!!data.droppedPlay && !isOwnChange(s, data));
    const received = receiveReload(s, data);
    const { droppedPlay = received.droppedPlay } = data;
    return set(received, { checkedAt: receivedAt, hasOtherScorers, droppedPlay });
  },
  FOLLOW_LASTPLAY: (s, { data, receivedAt }: Received<ReadLastPlay>) => {
    if (!s.loadedLastPlay || isOutdated(s, data) || isRepeatedSubstitution(s.lastPlay, data)) return s;
    const { id, nextPlay } = data.current;
    const isUndone = nextPlay.Valid && nextPlay.Int64 !== s.lastPlay.current.nextPlay.Int64;
    const isNews = isUndone || id !== s.lastPlay.current.id;
    const checked = set(s, { checkedAt: receivedAt });
    // What is being entered stays. Before it is sent, the last play is read again.
    if (isEntering(s)) return isNews ? set(checked, { checkedAt: 0 }) : checked;
    const received = receiveReload(checked, data);
    const isOwn = isOwnChange(s, data);
    const isUndoneByOthers = isUndone && !isOwn;
    if (received.interruption) return received;
    const followed = isUndoneByOthers
      ? set(received, { droppedPlay: nextPlay.Int64, hasOtherScorers: true })
      : received;
    const shown = withPitches(s.lastPlay.next, s.pitchings);
    const interruption = { isAlwaysTold: hasLostPitches(s, data, received), isReset: isReset(s, data), isOwn };
    if (!interruption.isReset && isSameAtBat(shown, withPitches(data.next, received.pitchings))) return followed;
    return set(followed, { hasOtherScorers: s.hasOtherScorers || !isOwn, interruption });
  },
  /** Nothing can be entered before the situation after a substitution is known, which may have taken pitches along. */
  EXPIRE_LASTPLAY: (s) => set(withoutPlay(s), { layer: null, loadedLastPlay: false }),
  /** A failed reload leaves the recorder usable with what it has. */
  LOAD_LASTPLAY_FAIL: storeError({ loadingLastPlay: false }),
  CREATE: (s, { unsentPlay }: { unsentPlay?: UnsentPlay }) => {
    const failed = [...(s.cancelledPlays ?? []), ...withEarlier(s.unsentPlay)];
    const cancelledPlays = findReplacedPlays(failed, unsentPlay);
    return set(s, { creating: true, error: undefined, unsentPlay, cancelledPlays, changeCount: s.changeCount + 1 });
  },
  CREATE_SUCCESS: withCreated,
  /** Another game was opened since the play was sent. */
  CREATED_IN_OTHER_GAME: (s, { gameId, ...reply }: Received<CreatedPlay> & { gameId: number }) =>
    set(s, { otherGames: ofGame(withCreated(ofGame(s, gameId), reply), s.subject).otherGames }),
  /** The pitches before the play stay, so that it can be entered again. So does another one that is half entered. */
  CREATE_FAIL: (s, { error }: { error: unknown }) => {
    const { code, droppedPlay = s.droppedPlay, isOwn } = error as Partial<OutdatedPlay>;
    const hasOtherScorers = s.hasOtherScorers || (code === OUTDATED && !isOwn);
    const failedAt = isPassing(error) ? s.lastPlay.current.id : s.failedAt;
    const unsentPlay = isPassing(error) ? s.unsentPlay : undefined;
    const cancelledPlays = code === OUTDATED ? undefined : s.cancelledPlays; // the message tells of them
    const failed = { error, droppedPlay, hasOtherScorers, failedAt, unsentPlay, cancelledPlays };
    return set(withoutFinishedPlay(s), { ...failed, creating: false, changeCount: s.changeCount + 1 });
  },
  DROP_UNSENT_PLAY: (s, { gameId }: { gameId: number }) => {
    if (gameId === s.subject) return set(s, { unsentPlay: undefined });
    const record = s.otherGames[gameId];
    return record ? set(s, { otherGames: { ...s.otherGames, [gameId]: { ...record, unsentPlay: undefined } } }) : s;
  },
  /** Those that have failed before it still wait. */
  CANCEL_UNSENT_PLAY: (s) => {
    const { unsentPlay, cancelledPlays = [], changeCount } = s;
    if (!unsentPlay) return s;
    const cancelled = { cancelledPlays: [...cancelledPlays, unsentPlay], unsentPlay: unsentPlay.earlier?.at(-1) };
    return set(s, { ...cancelled, changeCount: changeCount + 1 });
  },
  SHOW_NEXT_LAYER: (s) => set(s, { layer: s.nextLayer }),
  SET_RESULT: enter((s, next, { play }: { play: BaseballPlayCode }) => enterPlay(s, next, play)),
  SELECT_BATTING_BALL_TYPE: (s, { ballType }: { ballType: BallTypeName | '' }) => set(s, { ballType }),
  ADD_FIELDER: (s, { position }: { position: number }) => set(s, { fieldingList: [...s.fieldingList, position] }),
  SET_FIELDING: enter(enterFielding),
  UPDATE_RUNNING_OPTION: enter((s, next, { result, option }: { result: RunnerAnswer; option: RunnerMove }) =>
    enterRunnerAnswer(s, next, result, option),
  ),
  SET_RUNNINGS_OPERATION: (s, { operation }: { operation: RunnerOperation | null }) =>
    set(s, { baserunningsOperation: operation }),
  SET_RUNNINGS_RESULT: enter((s, next, { reason }: { reason: BaseballBaserunningReason }) =>
    enterRunnerReason(s, next, reason),
  ),
  UNDO_PITCHING: (s) => {
    const [pitch] = s.pitchings.slice(-1);
    if (!pitch || s.creating) return s;
    return set(s, { pitchings: s.pitchings.slice(0, -1), undonePitchings: [...s.undonePitchings, pitch] });
  },
  REDO_PITCHING: (s) => {
    const [pitch] = s.undonePitchings.slice(-1);
    if (!pitch || s.creating) return s;
    return set(s, { pitchings: [...s.pitchings, pitch], undonePitchings: s.undonePitchings.slice(0, -1) });
  },
  CANCEL_PLAY: (s) => set(withoutPlay(s), { layer: null }),
  CLOSE_RUNNING_ANIMATION: (s) =>
    s.baserunningsOption.some(isOpen) && !s.played && s.play
      ? set(s, { layer: 'runnerOptions' })
      : set(withoutPlay(s), { layer: null }),
  SHOW_FIELDING_GUIDE: { baseballFieldingGuide: false },
  HIDE_FIELDING_GUIDE: { baseballFieldingGuide: true },
  SHOW_BASERUNNING_GUIDE: { baseballBaserunningGuideStorage: false },
  HIDE_BASERUNNING_GUIDE: { baseballBaserunningGuideStorage: true },
});

export { plays as baseballPlaysSlice };

export const [getBaseballFieldingGuide, setBaseballFieldingGuide] = hint('baseballFieldingGuide', {
  show: plays.SHOW_FIELDING_GUIDE,
  hide: plays.HIDE_FIELDING_GUIDE,
  close: plays.HIDE_FIELDING_GUIDE,
});
export const [getBaseballBaserunningGuide, setBaseballBaserunningGuide] = hint('baseballBaserunningGuideStorage', {
  show: plays.SHOW_BASERUNNING_GUIDE,
  hide: plays.HIDE_BASERUNNING_GUIDE,
  close: plays.HIDE_BASERUNNING_GUIDE,
});

// What the scorer taps. Each is followed by `createBaseballPlays`, which sends the play or shows the next step.

export const setBaseballResult = (play: BaseballPlayCode) => plays.SET_RESULT({ play });
export const selectBattingBallType = (ballType: BallTypeName) => plays.SELECT_BATTING_BALL_TYPE({ ballType });
export const clearBaseballBallType = () => plays.SELECT_BATTING_BALL_TYPE({ ballType: '' });
/** The next fielder who had the ball. */
export const addBaseballFielder = (position: number) => plays.ADD_FIELDER({ position });
export const setBaseballFielding = (fieldingList: number[], hitBallPosition?: FieldPoint | null, location?: string) =>
  plays.SET_FIELDING({ fieldingList, hitBallPosition, location });
export const setBaseballErrorFielding = (fieldingList: number[], errorFielder: number) =>
  plays.SET_FIELDING({ fieldingList, errorFielder });
export const updateBaseballRunningOption = (result: RunnerAnswer, option: RunnerMove) =>
  plays.UPDATE_RUNNING_OPTION({ result, option });
export const setBaserunningsOperation = ({ runner, origin, destination, safe }: RunnerOperation) =>
  plays.SET_RUNNINGS_OPERATION({ operation: { runner, origin, destination, safe } });
export const setBaserunningsResult = (reason: BaseballBaserunningReason) => plays.SET_RUNNINGS_RESULT({ reason });

export const undoBaseballPitching = () => plays.UNDO_PITCHING();
export const redoBaseballPitching = () => plays.REDO_PITCHING();
/** Takes the play back that is being entered. */
export const clearBaseballSequence = () => plays.CANCEL_PLAY();
/** After the animation the scorer is asked about the runners who are still open. */
export const closeBaseballRunningAnimation = () => plays.CLOSE_RUNNING_ANIMATION();

/** The plays of a game, the oldest first. */
export const fetchBaseballPlaysByGameId = (gameId: number): Thunk =>
  read(plays, { begin: 'LOAD', ...eventRequest('/plays?reverse=false', gameId) });
/** For the recorder, whose server lists them the other way round. The slice has the oldest first all the same. */
export const fetchBaseballPlays = (gameId: number): Thunk =>
  read(plays, {
    begin: 'LOAD',
    ...eventRequest('', gameId),
    send: async (s, readReply) =>
      (await readReply<BaseballPlay[]>(get(eventPath(s, '/plays?reverse=true', gameId)))).reverse(),
  });
/** What shows the score may have loaded it while a play was stored twice. */
const reloadScores: Thunk<void> = (_dispatch, _getState, _actions, { freshness }) => freshness.changed(['score']);
const lastPlayRequest = (gameId: number) => ({
  ...eventRequest('/lastPlay', gameId),
  async send(s: RootState, readReply: ReadReply): Promise<ReadLastPlay> {
    const lastPlay = await readLastPlay(s, readReply, gameId);
    return { ...lastPlay, changeCount: s.baseballPlays.changeCount };
  },
  then: ({ droppedPlay }: ReadLastPlay, _: Actions, dispatch: Dispatch) => droppedPlay && dispatch(reloadScores),
});
export const fetchBaseballLastPlay = (gameId: number): Thunk =>
  read(plays, { begin: 'LOAD_LASTPLAY', ...lastPlayRequest(gameId) });
/** Shows what other scorers record, unless a play is being entered here. */
export const followBaseballPlays =
  (gameId: number): Thunk =>
  async (dispatch, getState, actions, { openFailures }) => {
    if (!findLostPlays(openFailures, gameId).length)
      await dispatch(read(plays, { ...lastPlayRequest(gameId), ok: 'FOLLOW_LASTPLAY' }));
    else if (!isEntering(getState().baseballPlays)) await actions.checkLostPlay();
  };

/**
 * Shows the scorer what the server has. If that has changed since a play or undo failed, a retry finds out whether the lost
 * attempt was stored. If not, a play that still fits is saved then.
 */
export const checkLostPlay =
  (): Thunk =>
  async (_, getState, actions, { openFailures }) => {
    const gameId = gameOf(getState());
    await actions.reloadLastPlay();
    const { subject, lastPlay } = getState().baseballPlays;
    if (subject !== gameId) return;
    for (const [{ input }, failure] of findLostPlays(openFailures, gameId))
      if (input.at(-1) !== lastPlay.current.id) await failure.retry();
  };
/** Shows the scorer what the server has. */
export const reloadLastPlay = (): Thunk => async (_, getState, actions) => {
  const gameId = gameOf(getState());
  if (gameId) await actions.fetchBaseballLastPlay(gameId);
};
/** After a write here that may have changed or removed plays, so that the recorder doesn't take it for another scorer's. */
export const reloadOwnChange =
  (gameId: number): Thunk =>
  async (_, getState, actions) => {
    const { subject, loadedLastPlay } = getState().baseballPlays;
    if (subject === gameId && loadedLastPlay) await actions.reloadLastPlay();
  };
/** After a substitution or a change of positions in the recorder. */
export const reloadChangedSituation =
  (gameId: number): Thunk =>
  async (dispatch, _, actions) => {
    dispatch(plays.EXPIRE_LASTPLAY({ forSubject: gameId }));
    await actions.reloadLastPlay();
  };
