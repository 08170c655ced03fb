// The writes of the recorded plays: each sends, undoes or redoes the last one.
import type { BaseballLastPlay, BaseballPlay, BaseballPlayEntry } from '@/api/records';
import { get, post, put } from '@/api/rest';
import { appConstants } from '@/config/appConstants';
import { type WriteFailure, withFailureHandler } from '../kit/failures';
import type { Outcome } from '../kit/outcome';
import type { ReadReply } from '../kit/request';
import type { Actions, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { countEveryTap } from '../kit/writeRecipes';
import { currentTeamId, eventPath } from '../shared/paths';
import { playsOfGame } from '../shared/selectors';
import { type CreatedPlay, baseballPlaysSlice as plays } from './baseballPlays';
import { gameOf, isOwnChange, isUnplayed, type UnsentPlay } from './baseballPlaysState';
import {
  type ComparedPlay,
  canFollow,
  findUnsentPitches,
  getLater,
  hasCancelled,
  hasPlay,
  isSameMoment,
  toComparedPlay,
  withEarlier,
} from './comparePlays';
import { findFailedPlays, lastPlayOf } from './failedPlays';
import { startFrom, toPlayBody } from './recorder/playEntry';
import {
  dropOutdated,
  hasLostPlayers,
  isBeginning,
  outdatedPlay,
  readLastPlay,
  readPlays,
  type StoredLastPlay,
  takeBack,
  withCurrent,
} from './storedPlays';
import { readResult, tellReplacedResult } from './typedResult';

interface Change {
  send: (current: BaseballLastPlay['current'], path: (rest: string) => string) => Promise<Response>;
  /** Whether the reply follows on the last play before. If not, another scorer was faster. */
  isNext: (reply: BaseballLastPlay, before: BaseballLastPlay) => boolean;
  /** Whether the server has the change already, from an attempt whose reply was lost or from another scorer. */
  isStored: (plays: BaseballPlay[], before: BaseballLastPlay, stored: BaseballLastPlay) => boolean;
  /** The new play, unless it's an undo or redo. */
  entered?: ComparedPlay;
  /** What is left to send if the game was changed since, as by `later` plays. Nothing if it no longer fits. */
  follow?: (later: BaseballPlay[], before: BaseballLastPlay, stored: BaseballLastPlay) => Change | undefined;
}
interface SentChange extends Change {
  /** The last play as it was known when the change was entered. */
  before: BaseballLastPlay;
  /** From an attempt whose reply was lost. */
  mayBeStored: boolean;
  /** Those that had failed before, and were sent first. */
  earlier?: ComparedPlay[];
  /** The write goes on with another one. */
  isFollowed?: boolean;
  /** The last play that the scorer has seen by now. */
  shownId: () => number | undefined;
}
interface LastPlayChange extends Change {
  failureText: 'notSaved.play' | 'notSaved.undo' | 'notSaved.redo';
  body: string;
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
 * Reads the last play first if another scorer may have recorded the same, or if the server may have stored it although an
 * earlier attempt failed. Who records alone doesn't wait for that, except in the first half inning. The reply tells if
 * somebody else has begun to record too, and then the change is taken back.
 */
async function sendChange(s: RootState, readReply: ReadReply, change: SentChange): Promise<CreatedPlay> {
  const { send, isNext, isStored, entered, follow, before, mayBeStored, earlier = [], isFollowed, shownId } = change;
  const { checkedAt, hasOtherScorers, pitchingsAfter } = s.baseballPlays;
  const gameId = gameOf(s);
  const mayBeginAnew = !before.current.id || (pitchingsAfter[0] && isBeginning(before.next));
  const isRecent = Date.now() - checkedAt < MAX_AGE_MS;
  const isCertain = !mayBeStored && !hasOtherScorers && !mayBeginAnew && isRecent;
  let stored: StoredLastPlay = isCertain ? before : await readLastPlay(s, readReply, gameId);
  // The second time after an outdated play of somebody else was taken back.
  for (let attempt = 0; attempt < 2 && stored.current.id === before.current.id; attempt++) {
    if (hasLostPlayers(before, stored)) throw outdatedPlay(before, stored);
    const { droppedPlay } = stored;
    const sent = send(stored.current, (rest) => eventPath(s, rest, gameId));
    const isLast = (data: BaseballLastPlay) => !isFollowed && isNext(withCurrent(data), before);
    const reply = withCurrent(await readReply.last(sent, isLast));
    if (isNext(reply, before)) return { ...reply, droppedPlay, before };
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
  const isSentFirst = (play: BaseballPlay) => earlier.some((own) => isSameMoment(own, play));
  const isBack = hasCancelled(later, s.baseballPlays.cancelledPlays);
  if (!isBack && isStored(plays, before, stored)) return { ...stored, droppedPlay, isOthers: !mayBeStored };
  const rest = isBack ? undefined : follow?.(later, before, stored);
  if (rest) return sendChange(s, readReply, { ...change, ...rest, before: stored, mayBeStored: true });
  const isOwn = isBack || isOwnChange(s.baseballPlays, stored) || (later.length > 0 && later.every(isSentFirst));
  const isShown = stored.current.id === shownId();
  throw outdatedPlay(before, { ...stored, droppedPlay }, { isOwn, isShown });
}

/** A write that changes which play is the last. One at a time: a tap while another is under way does nothing. */
const changeLastPlay =
  ({ failureText, body, then, sentAfter, ...change }: LastPlayChange): WriteThunk<BaseballLastPlay> =>
  (dispatch, getState, actions, { openFailures }) => {
    const { lastPlay, unsentPlay: failed, creating } = getState().baseballPlays;
    const { entered } = change;
    // What is entered now stands for what has failed at the same point of the game. The rest is sent first.
    const isEarlier = (play: UnsentPlay) => {
      const other = toComparedPlay(play);
      return entered && !other.endHalfInning && !isSameMoment(other, entered);
    };
    const earlier = withEarlier(failed).filter(isEarlier);
    if (!creating) for (const [, failure] of findFailedPlays(openFailures, gameOf(getState()))) failure.close();
    let isChecked = false;
    /** What the first play replaces. A later attempt leaves alone what was typed since. */
    let typedResult: ReturnType<typeof readResult> | undefined;
    let isFirstAttempt = !sentAfter;
    const before = sentAfter ?? lastPlay;
    const unsentPlay = change.unsentPlay && { ...change.unsentPlay, before, earlier };
    const keepNewerResult = actions.resultKeeper();
    const lateChange = {
      gameId: gameOf(getState()),
      isOfEarlierRun: !!sentAfter,
      /** Without a `before`, it was found stored. */
      hasReplaced: (created: CreatedPlay) => !created.before && change.isNext(created, before),
    };
    return dispatch(
      write(plays, {
        when: (s) => !s.baseballPlays.creating,
        subject: gameOf,
        input: () => [body, before.current.id],
        with: { unsentPlay },
        ...countEveryTap((s) => lastPlayOf(gameOf(s))), // a retry waits for a newer play that is under way
        failureText,
        outlastsTeam: true,
        waitsForRetry: sentAfter?.current.id === lastPlay.current.id,
        changes: 'score',
        begin: 'CREATE',
        need: (s) => currentTeamId(s) && gameOf(s) && s.baseballPlays.loadedLastPlay,
        send: keepNewerResult(lateChange, async (s, readReply, info) => {
          typedResult = isFirstAttempt && isUnplayed(before.next) ? readResult(s, gameOf(s)) : undefined;
          isFirstAttempt = false;
          const shownId = () => (sentAfter ? undefined : playsOfGame(getState(), gameOf(s))?.lastPlay.current.id);
          for (const play of earlier) {
            const sent = { ...toChange(play), before: play.before, mayBeStored: true, isFollowed: true, shownId };
            await sendChange(s, readReply, sent);
          }
          const mayBeStored = info.mayBeStored || !!sentAfter || earlier.length > 0;
          const sent = { ...change, before, mayBeStored, earlier: earlier.map(toComparedPlay), shownId };
          const created = await sendChange(s, readReply, sent);
          // The message about another scorer would be missed now. The recorder finds their change when it opens again.
          const isAway = getState().currentTeam.id !== s.currentTeam.id;
          return created.isOthers && isAway ? before : created;
        }),
        then(created, actions, scoped, before) {
          const gameId = gameOf(before);
          const play = { before: created.before ?? before.baseballPlays.lastPlay, next: created.next };
          actions.showRecordedRuns(gameId, play);
          void typedResult?.then((typed) => typed && scoped(tellReplacedResult(gameId, typed, created.next)));
          if (gameOf(getState()) !== gameId)
            scoped(plays.CREATED_IN_OTHER_GAME({ gameId, data: created, receivedAt: Date.now() }));
          // Another game was opened since, and now this one again.
          else if (getState().baseballPlays.lastPlay.current.id !== created.current.id)
            void actions.reloadOwnChange(gameId);
          then?.(actions, before);
        },
        otherwise(_, actions) {
          void (isChecked ? actions.reloadLastPlay() : actions.checkLostPlay());
          isChecked = true;
        },
      }),
    );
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

function toChange({ body, path }: Omit<UnsentPlay, 'before'>): Change {
  const entered = toComparedPlay({ body, path });
  return {
    send({ id, nextPlay }, toPath) {
      if (!nextPlay.Valid) return post(toPath(`/${path}`), body);
      return put(toPath(path === 'plays' ? `/plays/${id}` : `/plays/${id}/${path}`), body);
    },
    entered,
    isNext: ({ current }, before) => current.prevPlay.Int64 === before.current.id,
    isStored(list, before, { next }) {
      if (entered.endHalfInning) return next.half !== before.next.half || next.inning !== before.next.inning;
      return hasPlay(getLater(list, before), entered);
    },
    follow(later, before, stored) {
      const isNewest = later.at(-1)?.id === stored.current.id;
      if (!isNewest || !canFollow(entered, later, before.next, stored.next)) return undefined;
      if (entered.endHalfInning) return toChange({ path, body });
      const pitchings = findUnsentPitches(body, before.next, stored.next);
      return toChange({ path, body: startFrom(stored.next, { ...body, pitchings }) });
    },
  };
}

export const sendPlay = (
  body: Partial<BaseballPlayEntry>,
  path: string,
  sentAfter?: BaseballLastPlay,
): WriteThunk<BaseballLastPlay> => {
  const change = changeLastPlay({
    ...toChange({ body, path }),
    failureText: 'notSaved.play',
    body: JSON.stringify(body),
    unsentPlay: { body, path },
    sentAfter,
    /** The plays that were undone are gone now, and maybe the inning in which the tiebreaker began. */
    then: (actions, before) =>
      before.baseballPlays.lastPlay.current.nextPlay.Valid && actions.clearBaseballTiebreakerIfNeeded(),
  });
  return forgetIfDismissed(change);
};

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

const undoStoredPlay = changeLastPlay({
  failureText: 'notSaved.undo',
  body: 'undo',
  send: ({ id }, toPath) => get(toPath(`/plays/${id}/undo`)),
  isNext: ({ current }, before) => current.id === before.current.prevPlay.Int64,
  isStored: (list, before) => !list.some(({ id }) => id === before.current.id),
});
/** Takes back what was entered last: a play that waits for its "Retry", or else the last one that is stored. */
export const undoBaseballPlays =
  (): Thunk<Promise<Outcome<unknown>>> =>
  async (dispatch, getState, actions, { openFailures }) => {
    const { unsentPlay, creating } = getState().baseballPlays;
    if (!unsentPlay || creating) return dispatch(undoStoredPlay);
    const gameId = gameOf(getState());
    for (const [, failure] of findFailedPlays(openFailures, gameId)) failure.close();
    dispatch(plays.CANCEL_UNSENT_PLAY());
    actions.offerUnsentPlay(gameId);
    return notSent;
  };
/** Brings back the next play, and also the last one if that was undone without a reply. */
export const redoBaseballPlays = (): WriteThunk<BaseballLastPlay> => (dispatch, getState) => {
  const { lastPlay, failedAt } = getState().baseballPlays;
  const { id, nextPlay } = lastPlay.current;
  const redoneId = nextPlay.Valid ? nextPlay.Int64 : id;
  const redo: Change = {
    send: (current, toPath) => get(toPath(`/plays/${current.id}/redo`)),
    isNext: ({ current }) => current.id === redoneId,
    isStored: (list) => list.some((play) => play.id === redoneId),
    follow: (_, before, { current }) =>
      failedAt === id && current.nextPlay.Valid && current.id !== before.current.id ? redo : undefined,
  };
  return dispatch(changeLastPlay({ ...redo, failureText: 'notSaved.redo', body: 'redo' }));
};
