import type { RootState } from '../../kit/types';
import { withPitches } from './situation';

/** The situation before the coming pitch, with the pitches that were only counted so far. */
export const selectSituation = ({ baseballPlays: { lastPlay, pitchings } }: RootState) =>
  withPitches(lastPlay.next, pitchings);
/** Whether our team is at bat. */
export const isBattingTurn = ({ baseballPlays, baseballGameSettings }: RootState) =>
  baseballGameSettings.data.half === baseballPlays.lastPlay.next.half;
