import { isSame } from '../../kit/merge';
import type { RootState } from '../../kit/types';
import { findPitchesAfter } from '../baseballPlaysState';
import { withPitches } from './situation';

/** The situation before the coming pitch, with the pitches that were only counted so far. */
export const selectSituation = ({ baseballPlays: { lastPlay, pitchings } }: RootState) =>
  withPitches(lastPlay.next, pitchings);
/** What the next "Undo" takes back. */
export function selectUndo({ baseballPlays }: RootState) {
  const { lastPlay, pitchings, unsentPlay } = baseballPlays;
  const counted = unsentPlay ? findPitchesAfter(unsentPlay, baseballPlays) : pitchings;
  if (counted.length) return 'pitch';
  return unsentPlay || lastPlay.current.prevPlay.Valid ? 'play' : undefined;
}
/**
 * What "Redo" brings back. A play that was undone is gone once another pitch than before it was counted. One that wasn't
 * undone here doesn't come back.
 */
export function selectRedo({ baseballPlays }: RootState) {
  const { lastPlay, pitchings, undonePitchings, sentPitchings, droppedPlay, unsentPlay } = baseballPlays;
  const { nextPlay } = lastPlay.current;
  if (undonePitchings.length) return 'pitch';
  const isKept = nextPlay.Valid && nextPlay.Int64 !== droppedPlay && !unsentPlay;
  return isKept && isSame(pitchings, sentPitchings) ? 'play' : undefined;
}
/** Whether our team is at bat. */
export const isBattingTurn = ({ baseballPlays, baseballGameSettings }: RootState) =>
  baseballGameSettings.data.half === baseballPlays.lastPlay.next.half;
