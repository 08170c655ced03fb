// Turns counted stats into the figures that are shown and ranked.
import { outsToInnings } from '../baseball/boxScore.ts';
import { percent, sum } from '../scores/pairs.ts';
import { getScoreSetting } from '../scores/settings.ts';
import { getSportFamily } from '../teams/sports.ts';
import type { Stats } from './gameStats.ts';

/** With a `total`, `rate` is the figure: what `count` is of it, in percent. ERA, WHIP and IP are plain values. */
export interface Figure {
  count: number;
  total?: number;
  rate?: number;
}
/** Undefined for a rate without attempts. */
export type GetFigure = (stats: Stats) => Figure | undefined;

export const countOf =
  (stat: string): GetFigure =>
  (stats) => ({ count: stats[stat] ?? 0 });
export const shareOf =
  (part: string, whole: string): GetFigure =>
  (stats) =>
    toShare(stats[part], stats[whole]);

/** Sports whose ways of scoring are worth different points, such as basketball and rugby, also count those. */
export const hasPoints = (sportId: number) =>
  getSportFamily(sportId) === 'goal' && getScoreSetting(sportId).scoreMethods.some(({ point }) => point > 1);
export const getPoints = (sportId: number, stats: Stats) =>
  sum(
    getScoreSetting(sportId).scoreMethods,
    ({ name, success, point }) => point * (stats[success ? `${name}Made` : name] ?? 0),
  );

const toShare = (count = 0, total = 0): Required<Figure> | undefined =>
  total > 0 ? { count, total, rate: percent([count, total]) } : undefined;

/** A baseball player's or team's averages, without those that have nothing to divide by. */
export function getBaseballRates(stats: Stats, inningsPerGame: number): Partial<Record<string, Figure>> {
  const stat = (name: string) => stats[name] ?? 0;
  const outs = stat('outs');
  const perInning = (count: number, innings = 1) =>
    outs ? { count, total: outs, rate: Math.round((count * innings * 300) / outs) / 100 } : undefined;
  const walks = stat('BB') + stat('HBP');
  const OBP = toShare(stat('H') + walks, stat('AB') + walks + stat('SF'));
  const SLG = toShare(stat('H') + stat('2B') + 2 * stat('3B') + 3 * stat('HR'), stat('AB'));
  const battersFaced = stat('BF') - stat('BBA') - stat('HB') - stat('SHA') - stat('SFA') - stat('CIA');
  return {
    AVG: toShare(stat('H'), stat('AB')),
    OBP,
    SLG,
    OPS: OBP && SLG && { ...SLG, rate: Math.round((OBP.count / OBP.total + SLG.count / SLG.total) * 1000) / 10 },
    BARISP: toShare(stat('H/RISP'), stat('AB/RISP')),
    SBPCT: toShare(stat('SB'), stat('SB') + stat('CS')),
    IP: { count: outs, total: outs, rate: outsToInnings(outs) },
    ERA: perInning(stat('ER'), inningsPerGame),
    WHIP: perInning(stat('BBA') + stat('HA')),
    BAA: toShare(stat('HA'), battersFaced),
    FPCT: toShare(stat('PO') + stat('A'), stat('TC')),
    'CS%': toShare(stat('CSC'), stat('SBATT')),
  };
}
