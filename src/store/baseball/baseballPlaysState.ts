// What the recorder knows of a baseball or softball game, and what becomes of it when the server sends the last play.

import type { BaseballLastPlay, BaseballPlay, BaseballPlayEntry, BaseballSituation } from '@/api/records';
import type { LoadState } from '../kit/loads';
import { isSame } from '../kit/merge';
import { set } from '../kit/slice';
import type { RootState } from '../kit/types';
import { findUnsentPitches, isSameMoment } from './comparePlays';
import { PITCHING_RESULT } from './recorder/codes';
import { initialEntry, type PlayEntry, type RecorderLayer, withoutPlay } from './recorder/playEntry';
import { countRunners, withPitches } from './recorder/situation';
import { isBeginning, isReset, type StoredLastPlay, unknownPlay } from './storedPlays';

/** The pitches that were counted since the last play. */
interface CountedPitches extends Pick<PlayEntry, 'pitchings' | 'undonePitchings'> {
  /** Those with which the next play was sent, if that was undone. */
  sentPitchings: PlayEntry['pitchings'];
  /** If the play before them was undone before they were sent: its `turnAfter`, by which they find the corrected play. */
  turn?: string;
}
interface Count extends Pick<BaseballSituation, 'ball' | 'strike'> {
  /** Tells how many pitches were fouls on two strikes. Missing if there can't be any, or if that isn't known. */
  pitchCount?: number;
}
/** What only this app knows of a game, with the play that is half entered. */
export interface OwnRecord extends CountedPitches, PlayEntry {
  layer: RecorderLayer;
  /** The newest play that hasn't been undone, and the situation after it. */
  lastPlay: BaseballLastPlay;
  /** By the play before them, the pitches that "Undo" and "Redo" bring back with the at-bat. */
  pitchingsAfter: Record<number, CountedPitches | undefined>;
  /** The count on which each play was entered that another scorer has stored. */
  countsBefore: Record<number, Count | undefined>;
  /** A play that "Redo" doesn't bring back: it was stored twice, or another scorer has undone it. */
  droppedPlay?: number;
  /** Somebody else records this game too. */
  hasOtherScorers?: boolean;
  unsentPlay?: UnsentPlay;
}
/** A play that may not have arrived: its reply is still missing. The app may be closed before that comes. */
export interface UnsentPlay {
  body: Partial<BaseballPlayEntry>;
  path: string;
  /** The last play before it. */
  before: BaseballLastPlay;
  /** Other plays that have failed before it, and are sent first. */
  earlier?: UnsentPlay[];
}
export interface BaseballPlays extends LoadState<BaseballPlay[]>, OwnRecord {
  /** The game's event. */
  subject?: number;
  loadedLastPlay: boolean;
  loadingLastPlay?: boolean;
  /** Another game was open since. The last play may be old until it is loaded again. */
  isReopened?: boolean;
  /** When the server has last confirmed `lastPlay`. */
  checkedAt: number;
  /** Grows with each play, undo or redo that begins or fails here, and with each new last play. */
  changeCount: number;
  /** A play is being sent. */
  creating?: boolean;
  /** Failed plays that were undone or corrected. If they are stored all the same, the scorer is told. */
  cancelledPlays?: UnsentPlay[];
  /** The last play when a play, undo or redo has failed here. The server may have stored that all the same. */
  failedAt?: number;
  /**
   * A play of another scorer, or one that had failed here, has just changed the at-bat that was shown, or stands for the one
   * that was sent. Or all are gone. Unless it `isAlwaysTold`, only a scorer who is choosing a play reads of it.
   */
  interruption?: { isAlwaysTold: boolean; isReset?: boolean; isOwn?: boolean };
  /** The scorer has chosen not to see the guide again. */
  baseballFieldingGuide: boolean;
  baseballBaserunningGuideStorage: boolean;
  /** By their games' ids, for when another game's recorder comes back. */
  otherGames: Record<number, (OwnRecord & { loadedLastPlay?: boolean }) | undefined>;
}

const noPitches: CountedPitches = { pitchings: [], undonePitchings: [], sentPitchings: [] };
export const initialPlays = (): BaseballPlays => ({
  ...initialEntry(),
  ...noPitches,
  loaded: false,
  data: [],
  lastPlay: unknownPlay,
  pitchingsAfter: {},
  countsBefore: {},
  otherGames: {},
  loadedLastPlay: false,
  checkedAt: 0,
  changeCount: 0,
  layer: null,
  baseballFieldingGuide: false,
  baseballBaserunningGuideStorage: false,
});

/** Another game starts without this one's plays and pitches. */
export const ofGame = (s: BaseballPlays, subject?: number): BaseballPlays => {
  if (subject === s.subject) return s;
  const { baseballFieldingGuide, baseballBaserunningGuideStorage, loaded, data } = s;
  return {
    ...initialPlays(),
    baseballFieldingGuide,
    baseballBaserunningGuideStorage,
    loaded,
    data,
    otherGames: { ...s.otherGames, [s.subject ?? 0]: { ...ownRecordOf(s), loadedLastPlay: s.loadedLastPlay } },
    ...s.otherGames[subject ?? 0],
    isReopened: true,
    subject,
  };
};
export type OfGame = { subject?: number };

const countedPitches = ({ pitchings, undonePitchings, sentPitchings }: CountedPitches): CountedPitches => ({
  pitchings,
  undonePitchings,
  sentPitchings,
});
/** The last play is stored, and its runners are still moving. */
export const isAnimation = ({ layer, baserunningsOption }: OwnRecord) =>
  layer === 'runners' && !baserunningsOption.length;
/** A play that is half entered stays. */
export const withoutFinishedPlay = <S extends OwnRecord>(s: S): S =>
  s.played || isAnimation(s) ? { ...withoutPlay(s), layer: null } : s;
const ownFields = [
  ...(Object.keys(initialEntry()) as (keyof PlayEntry)[]),
  'layer',
  'sentPitchings',
  'lastPlay',
  'pitchingsAfter',
  'countsBefore',
  'droppedPlay',
  'hasOtherScorers',
  'unsentPlay',
] as const;
/** A play that is on its way is the `unsentPlay`. */
export function ownRecordOf(s: OwnRecord): OwnRecord {
  const record = withoutFinishedPlay(s);
  return Object.fromEntries(ownFields.map((field) => [field, record[field]])) as unknown as OwnRecord;
}
const countRuns = ({ totalRunsUs, totalRunsOpponent }: BaseballSituation) => totalRunsUs + totalRunsOpponent;
/** Each end of an at-bat adds an out, a run or the batter on a base. Steals and substitutions add nothing. */
const countAtBats = (next: BaseballSituation) => countRuns(next) + next.out + countRunners(next);
/** Before the first play. There may have been substitutions. */
export const isUnplayed = (next: BaseballSituation) => isBeginning(next) && !countAtBats(next);
const turnOf = (next: BaseballSituation) => [next.inning, next.half, countAtBats(next)].join();
const isSameTurn = (a: BaseballSituation, b: BaseballSituation) =>
  a.batter.id === b.batter.id || turnOf(a) === turnOf(b);
/** The at-bat that follows this play, with the id of the play before it. Both are the same for a play that corrects it. */
const turnAfter = ({ current, next }: BaseballLastPlay) => [current.prevPlay.Int64, turnOf(next)].join();
/** Puts the counted pitches aside: another play follows them, or the last one was undone. */
function putPitchesAside(s: BaseballPlays, isUndone: boolean): BaseballPlays {
  if (!s.pitchings.length && !s.undonePitchings.length) return s;
  const { pitchings } = s;
  const counted = isUndone
    ? { ...countedPitches(s), turn: turnAfter(s.lastPlay) }
    : { pitchings, undonePitchings: [], sentPitchings: pitchings };
  return set(s, { ...noPitches, pitchingsAfter: { ...s.pitchingsAfter, [s.lastPlay.current.id]: counted } });
}

/** Whether a single at-bat has ended since. A change of sides hides that. */
const isNextTurn = (a: BaseballSituation, b: BaseballSituation) =>
  a.inning === b.inning && a.half === b.half && countAtBats(b) === countAtBats(a) + 1;

/** Those that were counted after a play that has failed. */
export function findPitchesAfter({ body, before }: UnsentPlay, { lastPlay, pitchings }: OwnRecord) {
  const sent = findUnsentPitches(body, before.next, lastPlay.next);
  const first = pitchings.findIndex(({ result }, i) => result !== sent[i]?.result);
  return first < 0 ? [] : pitchings.slice(first);
}
/** Those that were counted after what the server has now, though it had failed or somebody else has entered it. */
function findLaterPitches(s: BaseballPlays, { current, next }: BaseballLastPlay, isUndone: boolean) {
  const { pitchings, unsentPlay, lastPlay } = s;
  if (isSameTurn(lastPlay.next, next)) {
    // Another scorer may have counted otherwise. Then their count stands.
    const isSent = (count: number) => {
      const { ball, strike, pitchCount } = withPitches(lastPlay.next, pitchings.slice(0, count));
      const isSameCount = isUndone || lastPlay.next.pitcher.id !== next.pitcher.id || pitchCount === next.pitchCount;
      return ball === next.ball && strike === next.strike && isSameCount;
    };
    let sent = pitchings.length;
    while (sent >= 0 && !isSent(sent)) sent--;
    return sent < 0 ? [] : pitchings.slice(sent);
  }
  const isNext = current.prevPlay.Int64 === lastPlay.current.id || isNextTurn(lastPlay.next, next);
  if (!isNext || !unsentPlay?.body.pitchings || !isSameTurn(unsentPlay.before.next, lastPlay.next)) return [];
  return findPitchesAfter(unsentPlay, s);
}

const thrownBy = (pitcher: number, pitchings: PlayEntry['pitchings']) =>
  pitchings.map(({ result }) => ({ pitcher, result }));

/** Whether no pitch of `other` is missing in `count`. */
const hasAllPitches = (count: Count, other: Count) =>
  count.ball >= other.ball &&
  count.strike >= other.strike &&
  (count.pitchCount ?? Number.POSITIVE_INFINITY) >= (other.pitchCount ?? 0);
/**
 * The counts on which the plays were entered that have been stored since. If two scorers have entered the same one, the second
 * entry is left out, as it is taken back. The server's list tells neither the pitches nor their number.
 */
function findCountsBefore({ lastPlay }: BaseballPlays, { current, next, plays = [] }: StoredLastPlay) {
  const isCounted = current.prevPlay.Int64 === lastPlay.current.id && lastPlay.next.pitcher.id === next.pitcher.id;
  const isRepeated = (play: BaseballPlay, previous?: BaseballPlay) => !!previous && isSameMoment(play, previous);
  const later = plays.filter((play, i) => play.id > lastPlay.current.id && !isRepeated(play, plays[i - 1]));
  const toCount = ({ ball, strike, battings }: BaseballPlay): Count => ({
    ball: Math.min(ball, 3), // the list may also count the pitch that ended the at-bat
    strike: Math.min(strike, 2),
    pitchCount: isCounted && strike > 1 ? next.pitchCount - battings.length : undefined, // without the play's own pitch
  });
  return Object.fromEntries(later.map((play) => [play.id, toCount(play)]));
}
/** Another scorer has undone the play before an at-bat, and entered a corrected one, which its pitches follow now. */
function followCorrectedPlay(pitchingsAfter: OwnRecord['pitchingsAfter'], lastPlay: BaseballLastPlay) {
  const { current, next } = lastPlay;
  const counted = Object.entries(pitchingsAfter).findLast(([, it]) => it?.turn === turnAfter(lastPlay));
  if (!counted || next.ball || next.strike) return pitchingsAfter;
  const [undoneId, pitches] = counted;
  return { ...pitchingsAfter, [undoneId]: undefined, [current.id]: pitches };
}
/** The pitches before a play that was undone: those that were counted here, unless its scorer had counted more. */
function findUndonePitches({ pitchingsAfter, countsBefore }: BaseballPlays, { current, next }: BaseballLastPlay) {
  const own = pitchingsAfter[current.id];
  const sent = countsBefore[current.nextPlay.Int64];
  if (!sent || hasAllPitches(withPitches(next, own?.pitchings ?? []), sent)) return own;
  const balls = sent.ball - next.ball;
  const strikes = sent.strike - next.strike;
  const fouls = (sent.pitchCount ?? 0) - next.pitchCount - balls - strikes; // on two strikes
  const toPitches = (result: number, count: number) =>
    Array.from({ length: Math.max(0, count) }, () => ({ pitcher: next.pitcher.id, result }));
  const { ball, calledStrike, foul } = PITCHING_RESULT;
  const pitchings = [...toPitches(ball, balls), ...toPitches(calledStrike, strikes), ...toPitches(foul, fouls)];
  return { pitchings, undonePitchings: [], sentPitchings: pitchings };
}

/** Pitches that aren't sent yet belong to the at-bat that follows the play they were thrown after. */
export function receiveLastPlay(s: BaseballPlays, { current = unknownPlay.current, next, plays }: StoredLastPlay) {
  const isLoaded = { loadedLastPlay: true, loadingLastPlay: false };
  const { id } = s.lastPlay.current;
  const received = {
    ...isLoaded,
    lastPlay: { current, next },
    droppedPlay: s.droppedPlay === current.id ? undefined : s.droppedPlay, // somebody has redone it
    interruption: undefined,
    cancelledPlays: undefined,
  };
  if (current.id === id) return set(s, received);
  const isUndone = current.id < id || (id > 0 && !!plays && !plays.some((play) => play.id === id));
  const later = current.id > id ? findLaterPitches(s, { current, next }, isUndone) : [];
  const pitchings = thrownBy(next.pitcher.id, later); // the sides may have changed
  const sent = set(s, { pitchings: s.pitchings.slice(0, s.pitchings.length - later.length) });
  const aside = putPitchesAside(sent, isUndone);
  // As with "Redo", another pitch than before the undone play means that its at-bat has gone on.
  const isCorrected = current.id > id && isSame(s.pitchings, s.sentPitchings);
  const known = set(aside, {
    pitchingsAfter: isCorrected ? followCorrectedPlay(aside.pitchingsAfter, { current, next }) : aside.pitchingsAfter,
    countsBefore: { ...s.countsBefore, ...findCountsBefore(s, { current, next, plays }) },
  });
  const counted = later.length ? { pitchings } : findUndonePitches(known, { current, next });
  return { ...known, ...noPitches, ...counted, ...received, changeCount: s.changeCount + 1 };
}
/** Another scorer has ended the at-bat that is counted here, without all of its pitches. */
export function hasLostPitches(
  { lastPlay, pitchings }: BaseballPlays,
  { current }: BaseballLastPlay,
  { countsBefore }: OwnRecord,
) {
  const sent = current.prevPlay.Int64 === lastPlay.current.id ? countsBefore[current.id] : undefined;
  return pitchings.length > 0 && !(sent && hasAllPitches(sent, withPitches(lastPlay.next, pitchings)));
}
/** The last play didn't end the at-bat: somebody has taken an empty position, or come in for the batter or pitcher. */
export function isSameAtBat(a: BaseballSituation, b: BaseballSituation) {
  const isSameCount = a.pitcher.id !== b.pitcher.id || a.pitchCount === b.pitchCount;
  const fields = ['inning', 'half', 'out', 'ball', 'strike'] as const;
  return isSameTurn(a, b) && isSameCount && fields.every((field) => a[field] === b[field]);
}

/** The pitches of undone plays come back, but not those of plays that the server has dropped. */
export const forgetDroppedPlays = (s: BaseballPlays, data: BaseballLastPlay) =>
  isReset(s, data) ? set(s, { pitchingsAfter: {} }) : s;

/** What is new is a play, undo or redo that had failed here. Of two scorers, only an undo is sure to be one's own. */
export function isOwnChange({ lastPlay, failedAt, hasOtherScorers }: BaseballPlays, { current }: BaseballLastPlay) {
  const { id } = lastPlay.current;
  const { prevPlay, nextPlay } = current;
  const isUndone = nextPlay.Valid && nextPlay.Int64 === id;
  return failedAt === id && (isUndone || (!hasOtherScorers && prevPlay.Int64 === id));
}

/** Another scorer may have changed the game. Pitches that were counted stay if their at-bat goes on. */
export function receiveReload(before: BaseballPlays, data: StoredLastPlay) {
  if (data.current?.id === before.lastPlay.current.id) return receiveLastPlay(before, data);
  const s = forgetDroppedPlays(before, data);
  const received = receiveLastPlay(set(withoutPlay(s), { layer: null }), data);
  const { current, next } = received.lastPlay;
  const isUndo = current.id < s.lastPlay.current.id;
  const earlier = isUndo ? received.pitchings : []; // an undone steal or substitution had taken them along
  const isCounted = s.pitchings.length > 0 && !isSame(s.pitchings, s.sentPitchings); // an undo may have brought them back
  const isKept = isUndo || received.pitchings.length === s.pitchings.length; // else a substitution has taken some along
  const isUnsent = isCounted && isKept && isSameAtBat(s.lastPlay.next, withPitches(next, earlier));
  const pitchings = isUndo ? [...earlier, ...thrownBy(next.pitcher.id, s.pitchings)] : s.pitchings;
  const isNamed = data.isBack && !s.unsentPlay; // else the retry that follows is refused, and says so
  return set(received, {
    ...(isUnsent && { pitchings, pitchingsAfter: s.pitchingsAfter }),
    ...(isNamed && { interruption: { isAlwaysTold: true, isOwn: true } }),
  });
}

/** The id of the game that the recorder shows. */
export const gameOf = ({ baseballPlays }: RootState) => baseballPlays.subject ?? 0;
/** A play, undo, redo or substitution is on its way. What is entered now would overtake it. */
export const isRecorderBusy = ({ baseballPlays, substitution }: RootState) =>
  !!baseballPlays.creating || substitution.recorded.some(({ gameId }) => gameId === baseballPlays.subject);
/** What has changed since the last play was loaded can be followed. Else it has to be loaded. */
export const canFollowPlays = ({ baseballPlays: { loadedLastPlay, isReopened } }: RootState) =>
  loadedLastPlay && !isReopened;
/** The recorder can't go on, and nothing is being loaded. The `error` isn't asked, as a load of all plays clears it. */
export const lacksLastPlay = ({ baseballPlays: { loadedLastPlay, loadingLastPlay } }: RootState) =>
  !loadedLastPlay && !loadingLastPlay;
