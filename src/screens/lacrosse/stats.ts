/*
 * Ties each lacrosse stat to its label and to the score's fields for its rates, its total and its
 * entries, and picks the stats that a sport shows. A stat's name is the key throughout:
 * statNamesOf lists names in a fixed order, and rateText uses one to find a percentage.
 */
import type { TextKey } from '@/i18n/t';
import { percentText } from '@/screens/shared/scoreEntries/ComparisonRow';
import type { ListPage } from '@/screens/shared/scoreEntries/EntryList';
import { isMensLacrosse } from '@/sports/sports';
import type { LoadedScore } from '@/store/scores/scoreSlice';

/**
 * The const type parameters keep each field name as a literal type, so stats[name].rates can index
 * a score.
 */
const stat = <const Rates, const Totals, const List>(label: TextKey, rates: Rates, totals: Totals, list: List) => ({
  label,
  rates,
  totals,
  list,
});

/** What lacrosse counts: each stat's label, its two fields of the score, and the list of its entries. */
export const stats = {
  shot: stat('shot', 'shootingPercentage', 'shotsTotal', 'shots'),
  draw: stat('draw', 'drawPercentage', 'drawsTotal', 'lacrosseDraws'),
  faceOff: stat('faceOff', 'faceOffPercentage', 'faceOffsTotal', 'faceOffs'),
  groundBall: stat('groundBall', 'groundBallPercentage', 'groundBallsTotal', 'groundBalls'),
  possession: stat('possession', 'possessionPercentage', 'possessionsTotal', 'possessions'),
  intercept: stat('intercept', 'interceptPercentage', 'interceptsTotal', 'intercepts'),
  clear: stat('clear', 'clearPercentage', 'clearsTotal', 'clears'),
  foul: stat('foul', 'foulPercentage', 'foulsTotal', 'fouls'),
  save: stat('lacrosseSave', 'savingPercentage', 'savesTotal', 'saves'),
};
export type StatName = keyof typeof stats;

/**
 * Men's lacrosse has face-offs; the other list has draws instead, and adds possessions and
 * intercepts.
 */
export const statNamesOf = ({ sportId }: { sportId: number }): readonly StatName[] =>
  isMensLacrosse(sportId)
    ? ['shot', 'faceOff', 'groundBall', 'clear', 'foul', 'save']
    : ['shot', 'draw', 'groundBall', 'possession', 'intercept', 'clear', 'foul', 'save'];

/**
 * For 'shot' this reads shootingPercentage, then the period, then the side. A gap on the way gives
 * percentText undefined instead of throwing.
 */
export const rateText = (score: LoadedScore, name: StatName, { period, side }: ListPage) =>
  percentText(score[stats[name].rates]?.[period]?.[side]);
