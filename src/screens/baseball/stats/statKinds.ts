// What the tables and editors of a game's batting, pitching and fielding stats have in common, and where they differ.
import type { TextKey } from '@/i18n/t';
import { CATCHER } from '@/sports/baseball';
import { formatBaseballStat } from '@/sports/baseballStats';
import type { LineupSide } from '@/store/baseball/lineups';
import { parseInning, type StatRow, type StatRows, type StatsType } from '@/store/scores/boxScoreRows';

interface StatSet {
  /** The server's names of the stats that the table shows, in order. */
  columns: readonly string[];
  /** Those that are entered. The server works out the rates. */
  inputs: readonly string[];
}
interface StatKind extends StatSet {
  title: TextKey;
  editor: 'baseballEditBattingStats' | 'baseballEditPitchingStats' | 'baseballEditFieldingStats';
  hasBattingOrder?: boolean;
  hasPositions?: boolean;
  /** The order in which its editor saves the three kinds. */
  saves: readonly StatsType[];
}

const list = (stats: string) => stats.split(' ');

export const statKinds: Record<StatsType, StatKind> = {
  batting: {
    title: 'battingResult',
    editor: 'baseballEditBattingStats',
    columns: list('AB H AVG RBI R 1B 2B 3B HR SO BB HBP OBP SLG OPS BA/RISP AB/RISP H/RISP SB CS SAC SF'),
    inputs: list('PA AB H RBI R 1B 2B 3B HR SO BB HBP SB CS SAC SF ROE FC CI PIK LOB AB/RISP H/RISP'),
    hasBattingOrder: true,
    hasPositions: true,
    saves: ['batting', 'pitching', 'fielding'],
  },
  pitching: {
    title: 'pitchingResult',
    editor: 'baseballEditPitchingStats',
    columns: list('ERA IP BF #P TB TS H R ER BB K HBP WHIP LOB BK PIK CS SB WP BAA HR SH SF CI'),
    inputs: list('IP BF #P TB TS H R ER BB K HBP LOB BK PIK CS SB WP HR SH SF CI'),
    saves: ['pitching', 'batting', 'fielding'],
  },
  fielding: {
    title: 'fieldingResult',
    editor: 'baseballEditFieldingStats',
    columns: list('TC A PO E DP TP FPCT'),
    inputs: list('TC A PO E DP TP'),
    hasPositions: true,
    saves: ['fielding', 'pitching', 'batting'],
  },
};
/** Fielding stats have a second table and a second page of inputs, for catchers. */
const catching: StatSet = {
  columns: list('INN PB SB SBATT CS CS% PIK CI'),
  inputs: list('INN PB SB SBATT CS PIK CI'),
};
export const getStatSet = (type: StatsType, isCatching: boolean): StatSet => (isCatching ? catching : statKinds[type]);

export const isCatcher = ({ positions }: StatRow) => positions.includes(CATCHER);

export const getSideRows = (stats: StatRows, type: StatsType, side: LineupSide): StatRow[] =>
  stats[type].filter(({ teamId, opponentId }) => (side === 'us' ? teamId : opponentId).Valid);

export function formatStatOf(row: StatRow, stat: string) {
  if (stat === 'IP' && 'IPText' in row) return formatBaseballStat(stat, parseInning(row.IPText));
  if (stat === 'INN' && 'INNText' in row) return formatBaseballStat(stat, parseInning(row.INNText));
  return formatBaseballStat(stat, row[stat as keyof StatRow]);
}
