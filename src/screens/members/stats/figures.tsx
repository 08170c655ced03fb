/*
 * Offers two ways to draw a statistics table: large cells for the first season, or a data table
 * with a row for each season. Both read the same columns and rows, matched by position, and share
 * one heading for the season's name. The caller decides which of them fits.
 */
import { Text, View } from 'react-native';
import { DataTable } from '@/components/lists/DataTable';
import { styles } from '@/theme/theme';
import type { StatsTable } from './tables';

/** A few figures of one season, in large type. */
export function BigFigures({ columns, rows }: StatsTable) {
  const s = useStyles();
  // Rows after the first are ignored. If there are none, the heading is empty and the labels stand
  // without figures.
  const [{ season, values } = { season: '', values: [] }] = rows;
  return (
    <>
      <Season name={season} />
      <View style={s.cells}>
        {columns.map(({ name, title }, i) => (
          <View key={title} accessible style={[s.cell, i > 0 && s.next]}>
            <Text style={s.label}>{name ?? title}</Text>
            <Text style={s.big}>{values[i]}</Text>
          </View>
        ))}
      </View>
    </>
  );
}

/** With `hasSeasons` it has a row for each season, else one row below its season's name. */
export function SeasonsTable({ columns, rows, hasSeasons }: StatsTable & { hasSeasons: boolean }) {
  // The name column gets its title only with `hasSeasons`; otherwise the heading above names the
  // season. Rows use their index as id, so seasons of the same name don't clash.
  const s = useStyles();
  return (
    <View style={hasSeasons && s.below}>
      {!hasSeasons && <Season name={rows[0]?.season ?? ''} />}
      <DataTable
        nameTitle={hasSeasons ? 'season' : undefined}
        columns={columns}
        rows={rows.map(({ season, values }, id) => ({ id, name: season, values }))}
      />
    </View>
  );
}

/**
 * Used by both layouts, so that the season's name looks the same and is announced as a heading in
 * each.
 */
function Season({ name }: { name: string }) {
  const s = useStyles();
  return (
    <Text role="heading" style={s.season}>
      {name}
    </Text>
  );
}

/**
 * `next` is added from the second cell on, which puts dividers between the cells but none at the
 * left edge.
 */
const useStyles = styles((colors) => ({
  season: { padding: 16, fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.secondaryText },
  cells: { flexDirection: 'row', minHeight: 80, backgroundColor: colors.content },
  cell: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 8, paddingHorizontal: 4 },
  next: { borderLeftWidth: 1, borderLeftColor: colors.divider },
  label: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: colors.secondaryText },
  big: { fontSize: 32, lineHeight: 40, color: colors.primaryText },
  below: { marginTop: 16 },
}));
