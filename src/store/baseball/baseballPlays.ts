// The plays of the baseball or softball game that was opened last, and the play that the scorer is entering.

import { isPassing } from '@/api/errors';
import type { BaseballLastPlay, BaseballPlay, BaseballPlayEntry, BaseballSituation } from '@/api/records';
import { get, post, put } from '@/api/rest';
import { appConstants } from '@/config/appConstants';
import { type WriteFailure, withFailureHandler } from '../kit/failures';
import { hint } from '../kit/hint';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import type { ReadReply } from '../kit/request';
import type { RequestContext } from '../kit/requestContext';
import { set, slice, storeData, storeError } from '../kit/slice';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { type Outcome, type WriteThunk, write } from '../kit/write';
import { countEveryTap } from '../kit/writeRecipes';
import { currentTeamId, eventPath, eventRequest } from '../shared/paths';
import { eventRecord } from '../shared/recordNames';
import { type ComparedPlay, hasSameOutcome, isSameMoment } from './comparePlays';
import {
  enterFielding,
  enterPlay,
  enterRunnerAnswer,
  enterRunnerReason,
  type FieldPoint,
  initialEntry,
  type PlayEntry,
  type RecorderLayer,
  toPlayBody,
  withoutPlay,
} from './recorder/playEntry';
import type { BallTypeName, BaseballBaserunningReason, BaseballPlayCode } from './recorder/playRules';
import { isOpen, type RunnerAnswer, type RunnerMove, type RunnerOperation } from './recorder/runners';
import { withPitches } from './recorder/situation';
import {
  dropOutdated,
  OUTDATED,
  type OutdatedPlay,
  outdatedPlay,
  readLastPlay,
  readPlays,
  type StoredLastPlay,
  takeBack,
  unknownPlay,
  withCurrent,
} from './storedPlays';

/** The pitches that were counted since the last play. */
interface CountedPitches extends Pick<PlayEntry, 'pitchings' | 'undonePitchings'> {
  /** Those with which the next play was sent, if that was undone. */
  sentPitchings: PlayEntry['pitchings'];
}
/** What only this app knows of a game. */
export interface OwnRecord extends CountedPitches {
  /** The newest play that hasn't been undone, and the situation after it. */
  lastPlay: BaseballLastPlay;
  /** By the play before them, the pitches that "Undo" and "Redo" bring back with the at-bat. */
  pitchingsAfter: Record<number, CountedPitches | undefined>;
  /** A play that "Redo" doesn't bring back: it was stored twice, or another scorer has undone it. */
  droppedPlay?: number;
  /** Somebody else records this game too. */
  hasOtherScorers?: boolean;
  unsentPlay?: UnsentPlay;
}
/** A play that was sent, until its reply comes. The app may be closed before that. */
interface UnsentPlay {
  body: Partial<BaseballPlayEntry>;
  path: string;
  /** The last play before it. */
  before: BaseballLastPlay;
}
interface BaseballPlays extends LoadState<BaseballPlay[]>, PlayEntry, OwnRecord {
  /** The game's event. */
  subject?: number;
  loadedLastPlay: boolean;
  loadingLastPlay?: boolean;
  /** When the server has last confirmed `lastPlay`. */
  checkedAt: number;
  /** A play is being sent. */
  creating?: boolean;
  /** The play whose undo has failed here. The server may have undone it all the same. */
  failedUndo?: number;
  layer: RecorderLayer;
  /** Another scorer's play has just changed the at-bat that was shown here, or stands for the one that was sent. */
  interruption?: { hadPitches: boolean };
  /** The scorer has chosen not to see the guide again. */
  baseballFieldingGuide: boolean;
  baseballBaserunningGuideStorage: boolean;
  /** By their games' ids, for when another game's recorder comes back. */
  otherGames: Record<number, OwnRecord | undefined>;
}

const noPitches: CountedPitches = { pitchings: [], undonePitchings: [], sentPitchings: [] };
const initial = (): BaseballPlays => ({
  ...initialEntry(),
  ...noPitches,
  loaded: false,
  data: [],
  lastPlay: unknownPlay,
  pitchingsAfter: {},
  otherGames: {},
  loadedLastPlay: false,
  checkedAt: 0,
  layer: null,
  baseballFieldingGuide: false,
  baseballBaserunningGuideStorage: false,
});

/** Another game starts without this one's plays and pitches. */
const ofGame = (s: BaseballPlays, subject?: number): BaseballPlays => {
  if (subject === s.subject) return s;
  const { baseballFieldingGuide, baseballBaserunningGuideStorage } = s;
  return {
    ...initial(),
    baseballFieldingGuide,
    baseballBaserunningGuideStorage,
    otherGames: { ...s.otherGames, [s.subject ?? 0]: ownRecordOf(s) },
    ...s.otherGames[subject ?? 0],
    subject,
  };
};
type OfGame = { subject?: number };

const countedPitches = ({ pitchings, undonePitchings, sentPitchings }: CountedPitches): CountedPitches => ({
  pitchings,
  undonePitchings,
  sentPitchings,
});
export const ownRecordOf = (s: OwnRecord): OwnRecord => ({
  ...countedPitches(s),
  lastPlay: s.lastPlay,
  pitchingsAfter: s.pitchingsAfter,
  droppedPlay: s.droppedPlay,
  hasOtherScorers: s.hasOtherScorers,
  unsentPlay: s.unsentPlay,
});
/** Puts the counted pitches aside: another play follows them, or the last one was undone. */
function putPitchesAside(s: BaseballPlays, isUndo = false): BaseballPlays {
  if (!s.pitchings.length && !s.undonePitchings.length) return s;
  const { pitchings } = s;
  const counted = isUndo ? countedPitches(s) : { pitchings, undonePitchings: [], sentPitchings: pitchings };
  return set(s, { ...noPitches, pitchingsAfter: { ...s.pitchingsAfter, [s.lastPlay.current.id]: counted } });
}

/** Pitches that aren't sent yet belong to the at-bat that follows the play they were thrown after. */
function receiveLastPlay(s: BaseballPlays, { current = unknownPlay.current, next }: BaseballLastPlay) {
  const isLoaded = { loadedLastPlay: true, loadingLastPlay: false };
  const received = { ...isLoaded, lastPlay: { current, next }, interruption: undefined };
  const { id, prevPlay } = s.lastPlay.current;
  if (current.id === id) return set(s, received);
  const isUndo = prevPlay.Valid && current.id === prevPlay.Int64;
  const { pitchingsAfter, ...rest } = putPitchesAside(s, isUndo);
  return { ...rest, pitchingsAfter, ...noPitches, ...pitchingsAfter[current.id], ...received };
}
/** The last play had nothing to do with the batter: somebody has taken an empty position. */
const isSameAtBat = (a: BaseballSituation, b: BaseballSituation) =>
  a.batter.id === b.batter.id &&
  (['inning', 'half', 'out', 'ball', 'strike', 'pitchCount'] as const).every((field) => a[field] === b[field]);

/** Another scorer can undo all plays within seconds. So the last one is always read then, before the next is sent. */
const isBeginning = ({ inning, half }: BaseballSituation) => inning === 1 && half;

/** The pitches of undone plays come back, but not those of plays that the server has dropped, as for a new lineup. */
function forgetDroppedPlays(s: BaseballPlays, { current = unknownPlay.current }: BaseballLastPlay) {
  const { id, nextPlay } = current;
  // After a new lineup, what was entered here has been taken back, and is all there is to redo.
  const isOnlyRefused = nextPlay.Int64 === s.droppedPlay && nextPlay.Int64 > s.lastPlay.current.id;
  const isUndone = nextPlay.Valid && (!isOnlyRefused || isBeginning(s.lastPlay.next));
  return id || isUndone ? s : set(s, { pitchingsAfter: {} });
}

/** Another scorer may have changed the game. Pitches that were counted stay if their at-bat goes on. */
function receiveReload(before: BaseballPlays, data: BaseballLastPlay) {
  if (data.current?.id === before.lastPlay.current.id) return receiveLastPlay(before, data);
  const s = forgetDroppedPlays(before, data);
  const received = receiveLastPlay(set(withoutPlay(s), { layer: null }), data);
  const isUnsent = s.pitchings.length > 0 && isSameAtBat(s.lastPlay.next, data.next);
  return isUnsent ? set(received, { pitchings: s.pitchings, pitchingsAfter: s.pitchingsAfter }) : received;
}
interface ReadLastPlay extends StoredLastPlay {
  /** The last play here when it was asked for. */
  knownId: number;
}
interface CreatedPlay extends StoredLastPlay {
  /** Another scorer was faster. */
  isOthers?: boolean;
}
interface Received<Data> {
  data: Data;
  receivedAt: number;
}
/** A play was stored meanwhile, and its reply is newer. */
const isOutdated = (s: BaseballPlays, { knownId }: ReadLastPlay) => knownId !== s.lastPlay.current.id;
const isEntering = ({ creating, layer, baserunningsOperation }: BaseballPlays) =>
  !!creating || !!layer || !!baserunningsOperation;

type Enter<Args> = (entry: PlayEntry, next: BaseballSituation, args: Args) => PlayEntry;
const enter =
  <Args>(change: Enter<Args>) =>
  (s: BaseballPlays, args: Args): BaseballPlays => ({ ...s, ...change(s, s.lastPlay.next, args) });

const plays = slice('baseballPlays', initial, {
  LOAD: (s, { subject }: OfGame) => set(ofGame(s, subject), { loading: true, error: undefined }),
  LOAD_SUCCESS: storeData({ loading: false, loaded: true }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  /** What this app knew when it was closed counts for a game that it hasn't loaded since. */
  RESTORE: (s, { gameId, record }: { gameId: number; record: OwnRecord }) => {
    if (gameId !== s.subject) return set(s, { otherGames: { [gameId]: record, ...s.otherGames } });
    return s.lastPlay === unknownPlay ? set(s, record) : s;
  },
  LOAD_LASTPLAY: (s, { subject }: OfGame) => set(ofGame(s, subject), { loadingLastPlay: true, error: undefined }),
  LOAD_LASTPLAY_SUCCESS: (s, { data, receivedAt }: Received<ReadLastPlay>) => {
    if (isOutdated(s, data)) return set(s, { loadingLastPlay: false });
    const isBegunElsewhere = s.lastPlay === unknownPlay && data.current.id > 0; // whoever began it may go on
    const { droppedPlay = s.droppedPlay } = data;
    const hasOtherScorers = s.hasOtherScorers || isBegunElsewhere || !!data.droppedPlay;
    return set(receiveReload(s, data), { checkedAt: receivedAt, hasOtherScorers, droppedPlay });
  },
  FOLLOW_LASTPLAY: (s, { data, receivedAt }: Received<ReadLastPlay>) => {
    if (!s.loadedLastPlay || isOutdated(s, data)) return s;
    const { id, nextPlay } = data.current;
    const isUndone = nextPlay.Valid && nextPlay.Int64 !== s.lastPlay.current.nextPlay.Int64;
    const isNews = isUndone || id !== s.lastPlay.current.id;
    const checked = set(s, { checkedAt: receivedAt });
    // What is being entered stays. Before it is sent, the last play is read again.
    if (isEntering(s)) return isNews ? set(checked, { checkedAt: 0 }) : checked;
    const received = receiveReload(checked, data);
    const isUndoneByOthers = isUndone && nextPlay.Int64 !== s.failedUndo;
    const followed = isUndoneByOthers
      ? set(received, { droppedPlay: nextPlay.Int64, hasOtherScorers: true })
      : received;
    const shown = withPitches(s.lastPlay.next, s.pitchings);
    if (isSameAtBat(shown, withPitches(data.next, received.pitchings))) return followed;
    return set(followed, { hasOtherScorers: true, interruption: { hadPitches: s.pitchings.length > 0 } });
  },
  /** A substitution has taken the pitches along. Nothing can be entered before the situation after it is known. */
  EXPIRE_LASTPLAY: (s) => set(withoutPlay(putPitchesAside(s)), { layer: null, loadedLastPlay: false }),
  /** A failed reload leaves the recorder usable with what it has. */
  LOAD_LASTPLAY_FAIL: storeError({ loadingLastPlay: false }),
  CREATE: (s, { unsentPlay }: { unsentPlay?: UnsentPlay }) => set(s, { creating: true, error: undefined, unsentPlay }),
  /** A play that was still being entered when the half inning ended is dropped. */
  CREATE_SUCCESS: (s, { data, receivedAt }: Received<CreatedPlay>) => {
    const isComplete = { lastPitch: undefined, played: false, baserunningsOption: [] }; // only its animation is left
    const sent = s.played ? set(s, isComplete) : withoutPlay(s);
    const { droppedPlay = s.droppedPlay, isOthers } = data;
    const isStored = {
      creating: false,
      checkedAt: receivedAt,
      droppedPlay,
      failedUndo: undefined,
      unsentPlay: undefined,
    };
    const known = isOthers ? forgetDroppedPlays(sent, data) : sent;
    const received = receiveLastPlay(set(known, { ...isStored, layer: sent.nextLayer }), data);
    return isOthers ? set(received, { hasOtherScorers: true, interruption: { hadPitches: true } }) : received;
  },
  /** The pitches before the play stay, so that it can be entered again. */
  CREATE_FAIL: (s, { error, isUndo }: { error: unknown; isUndo?: boolean }) => {
    const { code, droppedPlay = s.droppedPlay } = error as Partial<OutdatedPlay>;
    const hasOtherScorers = s.hasOtherScorers || code === OUTDATED;
    const failedUndo = isUndo && isPassing(error) ? s.lastPlay.current.id : s.failedUndo;
    const unsentPlay = isPassing(error) ? s.unsentPlay : undefined;
    const failed = { error, droppedPlay, hasOtherScorers, failedUndo, unsentPlay };
    return set(withoutPlay(s), { ...failed, creating: false, layer: null });
  },
  DROP_UNSENT_PLAY: { unsentPlay: undefined },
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

const gameOf = ({ baseballPlays }: RootState) => baseballPlays.subject ?? 0;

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
    return { ...lastPlay, knownId: s.baseballPlays.lastPlay.current.id };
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

const lastPlayOf = (gameId: number) => `${eventRecord(gameId)}/lastPlay`;
export const findFailedPlays = (openFailures: RequestContext['openFailures'], gameId: number) =>
  [...openFailures].filter(([{ targets }]) => targets.includes(lastPlayOf(gameId)));
/** Those that the server may have stored all the same. */
const findLostPlays = (openFailures: RequestContext['openFailures'], gameId: number) =>
  findFailedPlays(openFailures, gameId).filter(([, { error }]) => isPassing(error));

interface LastPlayChange {
  failureText: 'notSaved.play' | 'notSaved.undo' | 'notSaved.redo';
  body: string;
  send: (current: BaseballLastPlay['current'], path: (rest: string) => string) => Promise<Response>;
  /** Whether the reply follows on the last play before. If not, another scorer was faster. */
  isNext: (reply: BaseballLastPlay, before: BaseballLastPlay) => boolean;
  /** Whether the server has the change already, from an attempt whose reply was lost or from another scorer. */
  isStored: (plays: BaseballPlay[], before: BaseballLastPlay, stored: BaseballLastPlay) => boolean;
  /** The new play, unless it's an undo or redo. */
  entered?: ComparedPlay;
  unsentPlay?: Omit<UnsentPlay, 'before'>;
  /**
   * An earlier run of the app has sent it after this play, without a reply. If that is still the last one, the scorer is
   * offered a retry. Else it is only looked for.
   */
  sentAfter?: BaseballLastPlay;
  then?: (actions: Actions, before: RootState) => void;
}
/** The recorder asks for the last play more often than that. */
const MAX_AGE_MS = 2 * appConstants.LIVE_SCORE_INTERVAL;
/**
 * A write that changes which play is the last. One at a time: a tap while another is under way does nothing. It reads the
 * last play first if another scorer may have recorded the same, or if the server may have stored it although an earlier
 * attempt failed. Who records alone doesn't wait for that, except in the first half inning. The reply tells if somebody
 * else has begun to record too, and then the change is taken back.
 */
const changeLastPlay =
  ({
    failureText,
    body,
    send,
    isNext,
    isStored,
    entered,
    then,
    sentAfter,
    ...rest
  }: LastPlayChange): WriteThunk<BaseballLastPlay> =>
  (dispatch, getState, _actions, { openFailures }) => {
    // What is entered now stands for what has failed at the same point of the game.
    if (!getState().baseballPlays.creating)
      for (const [, failure] of findFailedPlays(openFailures, gameOf(getState()))) failure.close();
    let isChecked = false;
    const { lastPlay } = getState().baseballPlays;
    const before = sentAfter ?? lastPlay;
    const unsentPlay = rest.unsentPlay && { ...rest.unsentPlay, before };
    return dispatch(
      write(plays, {
        when: (s) => !s.baseballPlays.creating,
        subject: gameOf,
        input: () => [body, before.current.id],
        with: { isUndo: body === 'undo', unsentPlay },
        ...countEveryTap((s) => lastPlayOf(gameOf(s))), // a retry waits for a newer play that is under way
        failureText,
        waitsForRetry: sentAfter?.current.id === lastPlay.current.id,
        changes: 'score',
        begin: 'CREATE',
        need: (s) => currentTeamId(s) && gameOf(s) && s.baseballPlays.loadedLastPlay,
        async send(s, readReply, info) {
          const mayBeStored = info.mayBeStored || !!sentAfter;
          const { checkedAt, hasOtherScorers, pitchingsAfter } = s.baseballPlays;
          const gameId = gameOf(s);
          const mayBeginAnew = pitchingsAfter[0] && isBeginning(before.next);
          const isRecent = Date.now() - checkedAt < MAX_AGE_MS;
          const isCertain = !mayBeStored && !hasOtherScorers && !mayBeginAnew && isRecent;
          let stored: StoredLastPlay = isCertain ? before : await readLastPlay(s, readReply, gameId);
          // The second time after an outdated play of somebody else was taken back.
          for (let attempt = 0; attempt < 2 && stored.current.id === before.current.id; attempt++) {
            const { droppedPlay } = stored;
            const sent = send(stored.current, (rest) => eventPath(s, rest, gameId));
            const isLast = (data: BaseballLastPlay) => isNext(withCurrent(data), before);
            const reply = withCurrent(await readReply.last(sent, isLast));
            if (isNext(reply, before)) return { ...reply, droppedPlay };
            stored = entered
              ? await dropOutdated(s, readReply, gameId, await takeBack(s, readReply, gameId, reply.current.id))
              : reply;
          }
          const plays = await readPlays(s, readReply, gameId);
          const later = getLater(plays, before);
          // Another scorer's, and then from here by an attempt whose reply was lost.
          if (mayBeStored && entered && later.length === 2 && later.every((play) => isSameMoment(play, entered)))
            stored = await takeBack(s, readReply, gameId, later[1]!.id);
          // Somebody else has taken back what was stored a second time. "Redo" would bring it back.
          const { nextPlay } = stored.current;
          const droppedPlay = entered && nextPlay.Valid ? nextPlay.Int64 : stored.droppedPlay;
          if (isStored(plays, before, stored)) return { ...stored, droppedPlay, isOthers: !mayBeStored };
          throw outdatedPlay(droppedPlay);
        },
        then: (_, actions, __, before) => then?.(actions, before),
        otherwise(_, actions) {
          void (isChecked ? actions.reloadLastPlay() : actions.checkLostPlay());
          isChecked = true;
        },
      }),
    );
  };
/**
 * Shows the scorer what the server has. If that has changed since a play or undo failed, a retry sends nothing: it finds
 * out whether the lost attempt was stored.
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
/** After a substitution or a change of positions in the recorder. */
export const reloadChangedSituation =
  (gameId: number): Thunk =>
  async (dispatch, _, actions) => {
    dispatch(plays.EXPIRE_LASTPLAY({ forSubject: gameId }));
    await actions.reloadLastPlay();
  };

/** A play isn't offered again after a restart if its message was dismissed. */
const forgetIfDismissed =
  (change: WriteThunk<BaseballLastPlay>): WriteThunk<BaseballLastPlay> =>
  (dispatch, getState, actions, { failures }) => {
    const gameId = gameOf(getState());
    const userId = getState().auth.user?.id;
    function report(failure: WriteFailure) {
      // The message also closes at a retry, which has begun by then, and at the end of the session.
      const forget = () => getState().auth.user?.id === userId && actions.forgetUnsentPlay(gameId);
      failure.onClose(() => queueMicrotask(forget));
      failures.emit(failure);
    }
    return withFailureHandler(report, () => dispatch(change));
  };

export const sendPlay = (
  body: Partial<BaseballPlayEntry>,
  path: string,
  sentAfter?: BaseballLastPlay,
): WriteThunk<BaseballLastPlay> => {
  const { battings = [], baserunnings = [] } = body;
  const entered = { battings, baserunnings, endHalfInning: path !== 'plays' };
  const change = changeLastPlay({
    failureText: 'notSaved.play',
    body: JSON.stringify(body),
    send({ id, nextPlay }, toPath) {
      if (!nextPlay.Valid) return post(toPath(`/${path}`), body);
      return put(toPath(path === 'plays' ? `/plays/${id}` : `/plays/${id}/${path}`), body);
    },
    entered,
    unsentPlay: { body, path },
    sentAfter,
    isNext: ({ current }, before) => current.prevPlay.Int64 === before.current.id,
    isStored(list, before, { next }) {
      if (entered.endHalfInning) return next.half !== before.next.half || next.inning !== before.next.inning;
      const same = getLater(list, before).find((play) => isSameMoment(play, entered));
      return !!same && hasSameOutcome(same, entered);
    },
    /** The plays that were undone are gone now, and maybe the inning in which the tiebreaker began. */
    then: (actions, before) =>
      before.baseballPlays.lastPlay.current.nextPlay.Valid && actions.clearBaseballTiebreakerIfNeeded(),
  });
  return forgetIfDismissed(change);
};
/** None if `before` was undone. */
function getLater(list: BaseballPlay[], { current }: BaseballLastPlay) {
  const index = list.findIndex(({ id }) => id === current.id);
  return index < 0 && current.id ? [] : list.slice(index + 1);
}

const notSent: Outcome<undefined> = { ok: true, data: undefined };

/** Sends the entered play. One that isn't finished is kept, and the recorder goes on to its next step. */
export const createBaseballPlays = (): Thunk<Promise<Outcome<unknown>>> => async (dispatch, getState) => {
  const { played } = getState().baseballPlays;
  if (played) return dispatch(sendPlay(toPlayBody(getState().baseballPlays), 'plays'));
  dispatch(plays.SHOW_NEXT_LAYER());
  return notSent;
};
/** Ends the half inning before its third out. The pitches of an unfinished at-bat go with it. */
export const createBaseballEndHalfInning = () => sendPlay({}, 'baseballPlayEndHalfInning');

export const undoBaseballPlays = () =>
  changeLastPlay({
    failureText: 'notSaved.undo',
    body: 'undo',
    send: ({ id }, toPath) => get(toPath(`/plays/${id}/undo`)),
    isNext: ({ current }, before) => current.id === before.current.prevPlay.Int64,
    isStored: (list, before) => !list.some(({ id }) => id === before.current.id),
  });
export const redoBaseballPlays = () =>
  changeLastPlay({
    failureText: 'notSaved.redo',
    body: 'redo',
    send: ({ id }, toPath) => get(toPath(`/plays/${id}/redo`)),
    isNext: ({ current }, before) => current.id === before.current.nextPlay.Int64,
    isStored: (list, before) => list.some(({ id }) => id === before.current.nextPlay.Int64),
  });
