// Baseball's batting, pitching and fielding rows: as the store holds them, and as they are sent.
import type { BoxScoreBatting, BoxScoreFielding, BoxScorePitching, BoxScores } from '@/api/records';
import { baseballStatLabel } from '@/sports/baseballStats';
import { commonParseInt } from '@/utils/numbers';
import { shallowEqual } from '@/utils/shallowEqual';
import type { RemovedPlayer } from './removedStats';

/** 5.2 innings as the texts of two inputs: '5' and '2'. */
interface InningsText {
  innings: string;
  outCounts: string;
}
export interface StatRows {
  batting: (BoxScoreBatting & { index: number; substitution: boolean })[];
  pitching: (BoxScorePitching & { index: number; IPText: InningsText })[];
  fielding: (BoxScoreFielding & { index: number; INNText: InningsText })[];
}
export type StatsType = keyof StatRows;
export const statsTypes = ['batting', 'pitching', 'fielding'] as const;

function toInningsText(value: number): InningsText {
  const [innings = '0', outCounts = '0'] = value.toFixed(1).split('.');
  return { innings, outCounts };
}

/** A batter is a substitute if the row before has the same batting order on the same side. */
export function loadBattingStats(row: BoxScoreBatting, index: number, list: readonly BoxScoreBatting[]) {
  const previous = list[index - 1];
  const substitution = previous?.battingOrder === row.battingOrder && previous.teamId.Valid === row.teamId.Valid;
  return { ...row, index, substitution };
}
export const loadPitchingStats = (row: BoxScorePitching, index: number) => ({
  ...row,
  index,
  IPText: toInningsText(row.IP),
});
export const loadFieldingStats = (row: BoxScoreFielding, index: number) => ({
  ...row,
  index,
  INNText: toInningsText(row.INN),
});

export const loadStats = ({ batting = [], pitching = [], fielding = [] }: Partial<BoxScores> = {}): StatRows => ({
  batting: batting.map(loadBattingStats),
  pitching: pitching.map(loadPitchingStats),
  fielding: fielding.map(loadFieldingStats),
});

/** A typed count of a stat. An empty input counts as 0. */
export const parseIntParameter = (value: unknown) => Math.max(commonParseInt(value) ?? 0, 0);

/** Innings and outs as one number: 5 and 2 give 5.2. More than two outs count as none. */
export function parseInning({ innings, outCounts }: InningsText) {
  const outs = parseIntParameter(outCounts);
  return Number(`${parseIntParameter(innings)}.${outs > 2 ? 0 : outs}`);
}

const countColumns: Record<StatsType, readonly string[]> = {
  batting: 'PA AB H 1B 2B 3B HR RBI R BB SO HBP ROE FC CI SB CS PIK SAC SF LOB AB/RISP H/RISP'.split(' '),
  pitching: 'BF #P TB TS H R ER BB K HBP LOB BK PIK CS SB WP HR SH SF CI'.split(' '),
  fielding: 'TC A PO E DP TP PB SB SBATT CS PIK CI'.split(' '),
};

export type StatRow = StatRows[StatsType][number];
const fieldOf = (row: StatRow, field: string) => row[field as keyof StatRow] as unknown;

/** A count that was typed and one that was loaded are a text and a number. */
const asSent = (value: unknown) => (typeof value === 'object' && value ? value : parseIntParameter(value));

const isSameFigure = (a: unknown, b: unknown) => shallowEqual(asSent(a), asSent(b));

/** The figures that were typed into a row: the field of each, its value, and the one in the row as it was before. */
function typedValues(type: StatsType, row: StatRow, rowsBefore: readonly StatRow[]) {
  const before = rowsBefore.find(({ playerId }) => playerId === row.playerId);
  if (!before || before === row) return [];
  return [...countColumns[type], 'IPText', 'INNText']
    .filter((field) => !isSameFigure(fieldOf(row, field), fieldOf(before, field)))
    .map((field) => [field, fieldOf(row, field), fieldOf(before, field)] as const);
}

/** Names all figures of a player. */
export const playerPart = (type: StatsType, { playerId }: StatRow) => `${type}/${playerId}`;
/** A slash would make "AB/RISP" a part of "AB". */
const partName = (type: StatsType, row: StatRow, field: string) =>
  `${playerPart(type, row)}/${field.replace('/', ' ')}`;
/** Names each figure that was typed. */
export const typedParts = (types: readonly StatsType[], edited = loadStats(), original = loadStats()) =>
  types.flatMap((type) =>
    (edited[type] as StatRow[]).flatMap((row) =>
      typedValues(type, row, original[type]).map(([field]) => partName(type, row, field)),
    ),
  );

/** The rows into which something was typed. */
export const findTypedRows = (type: StatsType, edited = loadStats(), original = loadStats()): StatRow[] =>
  edited[type].filter((row) => typedValues(type, row, original[type]).length > 0);

/** A figure as a number. */
export const parseFigure = (value: unknown) =>
  typeof value === 'object' ? parseInning(value as InningsText) : parseIntParameter(value);
export const toLabelAndCount = (type: StatsType, field: string, value: unknown) =>
  [baseballStatLabel(type, field.replace('Text', '')), parseFigure(value)] as const;

/** For whom something was typed who has no row of that kind in `stored` any more. */
export const findRemovedPlayers = (
  types: readonly StatsType[],
  stored: Partial<Record<StatsType, readonly { playerId: number }[]>> | undefined,
  { data, original }: StatsForm,
): (RemovedPlayer & { playerId: number })[] =>
  types.flatMap((type) =>
    findTypedRows(type, data.stats, original.stats)
      .filter(({ playerId }) => !stored?.[type]?.some((row) => row.playerId === playerId))
      .map((row) => ({
        playerId: row.playerId,
        name: row.playerName,
        figures: typedValues(type, row, original.stats?.[type] ?? []).map(([field, value]) =>
          toLabelAndCount(type, field, value),
        ),
      })),
  );

/** Whether anything was entered or counted for a player. */
export function hasFigures(type: StatsType, row: StatRow) {
  const innings = 'IPText' in row ? row.IPText : 'INNText' in row ? row.INNText : undefined;
  return (
    countColumns[type].some((column) => parseIntParameter(fieldOf(row, column))) || !!(innings && parseInning(innings))
  );
}

const mapRows = (stats: StatRows, toRows: (rows: readonly StatRow[], type: StatsType) => StatRow[]) =>
  Object.fromEntries(statsTypes.map((type) => [type, toRows(stats[type], type)])) as unknown as StatRows;

/** A figure that was typed, and the one that is stored. */
export interface TypedFigure {
  part: string;
  type: StatsType;
  field: string;
  player: string;
  typed: unknown;
  /** What it was before, or a list of all that the user knows it may have been. */
  known: unknown;
  stored: unknown;
}
/** Whether it is about to replace one that its user doesn't know. */
export const isReplacing = ({ typed, known, stored }: TypedFigure) =>
  ![typed, known].flat().some((figure) => parseFigure(figure) === parseFigure(stored));

/** What was typed into a stored row. */
function figuresTypedInto(row: StatRow, type: StatsType, edited: StatRows, original: StatRows): TypedFigure[] {
  const typed = (edited[type] as StatRow[]).find(({ playerId }) => playerId === row.playerId);
  return (typed ? typedValues(type, typed, original[type]) : []).map(([field, value, known]) => ({
    part: partName(type, row, field),
    type,
    field,
    player: row.playerName,
    typed: value,
    known,
    stored: fieldOf(row, field),
  }));
}
/** What was typed into `edited` since it was a copy of `original`, each figure with the one in `stored`. */
export const typedFigures = (stored = loadStats(), edited = loadStats(), original = loadStats()) =>
  statsTypes.flatMap((type) =>
    (stored[type] as StatRow[]).flatMap((row) => figuresTypedInto(row, type, edited, original)),
  );

/** The stored rows with these figures. `choose` can return another value, or undefined for the stored one. */
export const withTypedStats = (
  stored: StatRows,
  edited = loadStats(),
  original = loadStats(),
  choose = ({ typed }: TypedFigure): unknown => typed,
): StatRows =>
  mapRows(stored, (rows, type) =>
    rows.map((row) => {
      const values = figuresTypedInto(row, type, edited, original)
        .map((figure) => [figure.field, choose(figure)] as const)
        .filter(([, value]) => value !== undefined);
      return values.length ? { ...row, ...Object.fromEntries(values) } : row;
    }),
  );

interface StatsForm {
  data: { stats?: StatRows };
  original: { stats?: StatRows };
}
/**
 * What a form began with, once the server may have stored what was `sent` of it. It may have either figure, so whatever is
 * typed there counts.
 */
export const withStatsInDoubt = (original: StatRows, sent: StatsForm) =>
  withTypedStats(original, sent.data.stats, sent.original.stats, ({ typed, stored }) => [stored, typed].flat());

/** By their parts' names, those of the `loaded` figures that the form doesn't show, as others were typed there. */
export const findRivalFigures = (loaded: StatRows, { data, original }: StatsForm): Record<string, number> =>
  Object.fromEntries(
    typedFigures(loaded, data.stats, original.stats)
      .filter(isReplacing)
      .map(({ part, stored }) => [part, parseFigure(stored)]),
  );

/** The loaded rows, and those of players who are no longer in the game: what was typed for them has yet to be told. */
export const withRemovedPlayers = (loaded: StatRows, stats: StatRows): StatRows =>
  mapRows(loaded, (rows, type) => [
    ...rows,
    ...(stats[type] as StatRow[]).filter((row) => !rows.some(({ playerId }) => playerId === row.playerId)),
  ]);

/** The rows of one kind as a request's body, with the typed texts turned into numbers. */
export const toStatsBody = (stats: StatRows, type: StatsType) =>
  stats[type].map((row) => ({
    ...row,
    ...Object.fromEntries(countColumns[type].map((column) => [column, parseIntParameter(fieldOf(row, column))])),
    ...('IPText' in row && { IP: parseInning(row.IPText) }),
    ...('INNText' in row && { INN: parseInning(row.INNText) }),
    player: row.playerId,
  }));

/** Each figure of these kinds, by its part's name. */
export const figuresIn = (types: readonly StatsType[], stats = loadStats()) =>
  Object.fromEntries(
    types.flatMap((type) =>
      toStatsBody(stats, type).flatMap((row) =>
        Object.entries(row).map(([column, figure]) => [partName(type, row, column), figure]),
      ),
    ),
  );
