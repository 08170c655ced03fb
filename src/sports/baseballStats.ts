// Baseball's stats as columns of a table, for one game and for seasons.
import { locale, translateDynamic } from '@/i18n/t';
import { removeSlashToString } from '@/utils/text';
import { formatDecimal3Stats } from './baseball';

export type StatsGroup = 'batting' | 'pitching' | 'fielding';

const keyOf = (group: StatsGroup, stat: string) =>
  `baseball${group[0]!.toUpperCase()}${group.slice(1)}Stats${removeSlashToString(stat)}`;

/** Where the text key has another name than the server's field. */
const names: Record<string, string> = { '#P': 'TP', 'CS%': 'CSPCT' };
/** Shorter titles for tables, which Japanese doesn't have. */
const shortNames: Record<string, string> = { 'AB/RISP': 'AB_R', 'H/RISP': 'H_R' };

/** "AB/RISP", "得圏打". `stat` is the name of the server's field. */
export const baseballStatLabel = (group: StatsGroup, stat: string) =>
  translateDynamic(keyOf(group, names[stat] ?? stat), stat);

/** Japanese titles are written downwards, because their columns hold only a few digits. */
export function baseballStatColumn(group: StatsGroup, stat: string) {
  const isVertical = locale.language === 'ja';
  const title = baseballStatLabel(group, (!isVertical && shortNames[stat]) || stat);
  return { title, isVertical };
}

const rates = ['AVG', 'OBP', 'SLG', 'OPS', 'BA/RISP', 'BARISP', 'BAA', 'FPCT', 'CS%'];
const decimals: Partial<Record<string, number>> = { ERA: 2, WHIP: 2, IP: 1, INN: 1 };
const isRate = (stat: string) => rates.includes(stat);

/** A rate is given as a fraction. A count may be the text that an input has written. */
export function formatBaseballStat(stat: string, value: unknown) {
  if (typeof value !== 'number') return String(value ?? '');
  const places = decimals[stat];
  if (places !== undefined) return value.toFixed(places);
  return isRate(stat) ? formatDecimal3Stats(value) : String(value);
}

/** Not a rate or a number with decimals. */
export const isCount = (stat: string) => !isRate(stat) && decimals[stat] === undefined;

/** For the records of seasons, which have rates in percent, and null for those with nothing to divide by. */
export const formatSeasonStat = (stat: string, value?: number | null) =>
  value == null ? '-' : formatBaseballStat(stat, isRate(stat) ? value / 100 : value);

/** Reads a list such as "ERA H:HA": a record's hits (H) are in its field HA. */
export const parseStats = (list: string) =>
  list.split(' ').map((item) => {
    const [stat, field = stat] = item.split(':') as [string, string?];
    return { stat, field };
  });
