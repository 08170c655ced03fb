/*
 * Turns one side's rows into the titles, names and cells of a DataTable. The kind of stats and the
 * catching switch choose the columns, and each cell is formatted from its row unless its value
 * isn't known yet.
 */
import { DataTable } from '@/components/lists/DataTable';
import { positionsLabel } from '@/sports/baseball';
import { baseballStatColumn } from '@/sports/baseballStats';
import { useStore } from '@/store/kit/hooks';
import type { StatRow, StatsType } from '@/store/scores/boxScoreRows';
import { isSoftballTeam } from '@/store/shared/selectors';
import { formatStatOf, getStatSet, statKinds } from './statKinds';

interface StatsTableProps {
  type: StatsType;
  isCatching: boolean;
  /** Of one side. */
  rows: readonly StatRow[];
  /** Those with unsaved figures. Their rates stay empty until the server has worked them out. */
  typedRows?: readonly StatRow[];
  onPressPlayer?: (playerId: number) => void;
}

/** One side's stats of one kind. */
export function StatsTable({ type, isCatching, rows, typedRows = [], onPressPlayer }: StatsTableProps) {
  const isSoftball = useStore(isSoftballTeam);
  const { hasBattingOrder, hasPositions } = statKinds[type];
  const { columns, inputs } = getStatSet(type, isCatching);
  // Rows are compared by identity, so typedRows has to hold the same objects as rows. A typed
  // batting row with AB 4 and H 2 shows both, but an empty AVG.
  const isKnown = (row: StatRow, stat: string) => inputs.includes(stat) || !typedRows.includes(row);
  // A substitute shares the batting order of the player replaced, so the number isn't shown twice.
  const getBattingOrder = (row: StatRow) => ('substitution' in row && row.substitution ? '' : String(row.battingOrder));
  return (
    <DataTable
      nameTitle="playerName"
      columns={columns.map((stat) => baseballStatColumn(type, stat))}
      rows={rows.map((row) => ({
        id: row.playerId,
        name: row.playerName,
        prefix: hasBattingOrder ? getBattingOrder(row) : undefined,
        suffix: hasPositions ? positionsLabel(row.positions, isSoftball) : undefined,
        getValues: () => columns.map((stat) => (isKnown(row, stat) ? formatStatOf(row, stat) : '')),
        onPress: onPressPlayer && (() => onPressPlayer(row.playerId)),
      }))}
    />
  );
}
