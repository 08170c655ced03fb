// A recorded game's plays as the server has them, without those that were entered in place of others.
import { type ApiError, SessionEndedError } from '@/api/errors';
import type { BaseballLastPlay, BaseballPlay, BaseballSituation } from '@/api/records';
import { get } from '@/api/rest';
import { t } from '@/i18n/t';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import { eventPath } from '../shared/paths';
import { getLater, hasCancelled, isOutdatedPlay } from './comparePlays';

const nobody = { id: 0 } as const;
const none = { Int64: 0, Valid: false };
/** Before the server has said anything about the game. */
export const unknownPlay: BaseballLastPlay = {
  current: {
    id: 0,
    inning: 1,
    half: true,
    prevPlay: none,
    nextPlay: none,
    battingResult: none,
    baserunningResult: none,
    fieldingResult: none,
  },
  next: {
    totalRunsUs: 0,
    totalRunsOpponent: 0,
    inning: 1,
    half: true,
    runs: 0,
    out: 0,
    ball: 0,
    strike: 0,
    pitchCount: 0,
    batter: nobody,
    firstBase: nobody,
    secondBase: nobody,
    thirdBase: nobody,
    pitcher: nobody,
    catcher: nobody,
    firstBaseman: nobody,
    secondBaseman: nobody,
    thirdBaseman: nobody,
    shortstop: nobody,
    leftFielder: nobody,
    centerFielder: nobody,
    rightFielder: nobody,
    designatedHitter: nobody,
  },
};

/** As the server has it. */
export interface StoredLastPlay extends BaseballLastPlay {
  /** It was taken back just now. */
  droppedPlay?: number;
  /** A failed play that was undone here is stored all the same, or somebody else has entered it too. */
  isBack?: boolean;
  /** All plays, if others have been stored since this app last looked. */
  plays?: BaseballPlay[];
}

/** The server sends no `current` before the first play. */
export const withCurrent = ({ current = unknownPlay.current, next }: BaseballLastPlay): BaseballLastPlay => ({
  current,
  next,
});
const toLastPlay = async (readReply: ReadReply, reply: Promise<Response>) =>
  withCurrent(await readReply<BaseballLastPlay>(reply));
export const readPlays = (s: RootState, readReply: ReadReply, gameId: number) =>
  readReply<BaseballPlay[]>(get(eventPath(s, '/plays?reverse=false', gameId)));
/** Does nothing if other plays have followed. */
export async function takeBack(
  s: RootState,
  readReply: ReadReply,
  gameId: number,
  playId: number,
): Promise<StoredLastPlay> {
  const lastPlay = await toLastPlay(readReply, get(eventPath(s, `/plays/${playId}/undo`, gameId)));
  return { ...lastPlay, droppedPlay: playId };
}
/**
 * A scorer who hadn't seen the last play known here may have entered another in its place, and have lost the connection
 * before taking that back. Whoever sees it first does it. A failed play that was undone here stays, but is pointed out.
 */
export async function dropOutdated(s: RootState, readReply: ReadReply, gameId: number, stored: StoredLastPlay) {
  const { lastPlay, cancelledPlays } = s.baseballPlays;
  const { current, next } = lastPlay;
  const isNext = current.id > 0 && stored.current.prevPlay.Int64 === current.id;
  const isChecked = !!cancelledPlays?.length || isNext;
  if (stored.current.id === current.id || !(isChecked || stored.current.id > current.id)) return stored;
  const plays = await readPlays(s, readReply, gameId).catch((error) => {
    if (isChecked || error instanceof SessionEndedError) throw error; // else only the counts before them are missing
  });
  const [last, previous] = plays?.slice(-2).reverse() ?? [];
  if (!plays || last?.id !== stored.current.id) return stored;
  const isWrong = isNext && previous && isOutdatedPlay(last, previous, next);
  if (isWrong) return takeBack(s, readReply, gameId, last.id);
  return { ...stored, plays, isBack: hasCancelled(getLater(plays, lastPlay), cancelledPlays) };
}
export const readLastPlay = async (s: RootState, readReply: ReadReply, gameId: number) =>
  dropOutdated(s, readReply, gameId, await toLastPlay(readReply, get(eventPath(s, '/lastPlay', gameId))));
/** False if another scorer has changed the game between this play and the one that was stored just now. */
export async function isNextPlay(s: RootState, readReply: ReadReply, gameId: number, playId: number) {
  const { current } = await toLastPlay(readReply, get(eventPath(s, '/lastPlay', gameId)));
  return current.prevPlay.Int64 === playId;
}

/** Another scorer can undo all plays within seconds. So the last one is always read then, before the next is sent. */
export const isBeginning = ({ inning, half }: BaseballSituation) => inning === 1 && half;

/** The game has no lineups, or no longer. */
export const lacksPlayers = ({ next: { batter, pitcher } }: BaseballLastPlay) => !batter.id && !pitcher.id;

/** The server has dropped all plays, as for a new lineup. They weren't undone. */
export function isReset(
  { lastPlay, droppedPlay }: { lastPlay: BaseballLastPlay; droppedPlay?: number },
  { current = unknownPlay.current }: BaseballLastPlay,
) {
  const { id, nextPlay } = current;
  // After a new lineup, what was entered here has been taken back, and is all there is to redo.
  const isOnlyRefused = nextPlay.Int64 === droppedPlay && nextPlay.Int64 > lastPlay.current.id;
  const isUndone = nextPlay.Valid && (!isOnlyRefused || isBeginning(lastPlay.next));
  return lastPlay.current.id > 0 && !id && !isUndone;
}

export const OUTDATED = 409;
export interface OutdatedPlay extends ApiError, Pick<StoredLastPlay, 'droppedPlay'> {
  /** What has changed the game was entered here. */
  isOwn: boolean;
}
export function outdatedPlay(
  lastPlay: BaseballLastPlay,
  { droppedPlay, ...stored }: StoredLastPlay,
  /** `isShown`: what has changed is on the screen already. */
  { isOwn = false, isShown = false } = {},
): OutdatedPlay {
  const changedText = isShown ? 'notSaved.changedSince' : 'notSaved.outdatedPlay';
  const othersText = isReset({ lastPlay, droppedPlay }, stored) ? 'label.playsReset' : changedText;
  return { code: OUTDATED, message: t(isOwn ? 'notSaved.afterOwnPlay' : othersText), droppedPlay, isOwn };
}
