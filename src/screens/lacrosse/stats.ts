import type { TextKey } from '@/i18n/t';
import { percentText } from '@/screens/shared/scoreEntries/ComparisonRow';
import type { ListPage } from '@/screens/shared/scoreEntries/EntryList';
import { isMensLacrosse } from '@/sports/sports';
import type { LoadedScore } from '@/store/scores/scoreSlice';

const stat = <const Rates, const Totals, const List>(
  label: TextKey,
  rates: Rates,
  totals: Totals,
  name: string,
  component: List,
) => ({
  label,
  rates,
  totals,
  list: { name, component },
});

/** What lacrosse counts: each stat's label, its two fields of the score, and the list of its entries. */
export const stats = {
  shot: stat('shot', 'shootingPercentage', 'shotsTotal', 'shots', 'LacrosseShots'),
  draw: stat('draw', 'drawPercentage', 'drawsTotal', 'lacrosseDraws', 'LacrosseDraws'),
  faceOff: stat('faceOff', 'faceOffPercentage', 'faceOffsTotal', 'faceOffs', 'LacrosseFaceOffs'),
  groundBall: stat('groundBall', 'groundBallPercentage', 'groundBallsTotal', 'groundBalls', 'LacrosseGroundBalls'),
  possession: stat('possession', 'possessionPercentage', 'possessionsTotal', 'possessions', 'LacrossePossessions'),
  intercept: stat('intercept', 'interceptPercentage', 'interceptsTotal', 'intercepts', 'LacrosseIntercepts'),
  clear: stat('clear', 'clearPercentage', 'clearsTotal', 'clears', 'LacrosseClears'),
  foul: stat('foul', 'foulPercentage', 'foulsTotal', 'fouls', 'LacrosseFouls'),
  save: stat('lacrosseSave', 'savingPercentage', 'savesTotal', 'saves', 'LacrosseSaves'),
};
export type StatName = keyof typeof stats;

export const statNamesOf = ({ sportId }: { sportId: number }): readonly StatName[] =>
  isMensLacrosse(sportId)
    ? ['shot', 'faceOff', 'groundBall', 'clear', 'foul', 'save']
    : ['shot', 'draw', 'groundBall', 'possession', 'intercept', 'clear', 'foul', 'save'];

export const rateText = (score: LoadedScore, name: StatName, { period, side }: ListPage) =>
  percentText(score[stats[name].rates]?.[period]?.[side]);
