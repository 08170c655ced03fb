/*
 * Draws statistics as plain text in two forms: a line of large cells for one season, or a grid
 * with a header and striped rows. Both forms take columns and rows that belong together by
 * position, so `values[i]` is the figure of `columns[i]`. In the grid, the season names and the
 * figures are two blocks side by side, and only the figures scroll sideways when the table is
 * wide. Nothing ties the blocks together except that they map the same rows in the same order with
 * the same row style.
 */
import { ScrollView, Text, View } from 'react-native';
import { keyboardScrollProps } from '@/components/layout/keyboardScrollProps';
import { t } from '@/i18n/t';
import { styles } from '@/theme/theme';
import type { StatsTable } from './tables';

/** A few figures of one season, in large type. */
export function BigFigures({ columns, rows }: StatsTable) {
  const s = useStyles();
  // Only the first row is shown. With no rows the default applies: the heading is empty and the
  // cells keep their labels without figures.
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

/**
 * The two flags are independent: `hasSeasons` decides where the season's name stands, and `isWide`
 * decides about scrolling, titles and notes.
 */
interface FigureTableProps extends StatsTable {
  /** Has a row for each season, with its name in a fixed column. */
  hasSeasons: boolean;
  /** Has more columns than fit: they scroll sideways, with short titles that are explained below. */
  isWide: boolean;
}

/**
 * Without `hasSeasons` the first row's season becomes a heading above the grid, though every row
 * given is still drawn. Each figure gets an accessibility label with its column's short title,
 * such as "AVG: .300", because the header is a separate row that a screen reader wouldn't connect
 * with it.
 */
export function FigureTable({ columns, rows, hasSeasons, isWide }: FigureTableProps) {
  const s = useStyles();
  // Takes the row's index, so the first row is even. The names and the figures both use it, which
  // lets a stripe run across both blocks.
  const ground = (i: number) => (i % 2 ? s.odd : s.even);
  /** The width of the column's longest figure. */
  const columnWidth = (at: number) => {
    // A longest figure of 6 characters gives 52 + 10 * (6 - 4) = 72. With 4 characters or fewer,
    // or with no rows at all, the 0 in `Math.max` keeps the width at 52. Titles aren't measured,
    // as they may wrap onto a second line.
    const width =
      MIN_COLUMN_WIDTH +
      DIGIT_WIDTH * Math.max(0, ...rows.map(({ values }) => (values[at] ?? '').length - DIGITS_IN_MIN_WIDTH));
    // A narrow table gets `false`, which React Native ignores in a style list, so `flex: 1` shares
    // the space equally. In a wide one `minWidth` stops the columns from shrinking, while they may
    // still grow to fill a broad screen. Header and rows must both use this width to stay aligned.
    return isWide && { flexBasis: width, minWidth: width };
  };
  // Narrow tables print the full names in the header, so they need no explanations. A wide one
  // explains just the columns that have a note.
  const notes = columns.filter(({ note }) => isWide && note);
  // Built once and then placed either inside the horizontal scroll view or straight into the
  // table, so both cases show the same grid.
  const figures = (
    <View style={s.figures}>
      <View style={[s.row, s.head]}>
        {columns.map(({ title, name }, at) => (
          <Text key={title} numberOfLines={2} style={[s.column, s.title, columnWidth(at)]}>
            {isWide ? title : (name ?? title)}
          </Text>
        ))}
      </View>
      {rows.map(({ season, values }, i) => (
        <View key={season} style={[s.row, ground(i)]}>
          {columns.map(({ title }, at) => (
            <Text
              key={title}
              accessibilityLabel={`${title}: ${values[at]}`}
              numberOfLines={1}
              style={[s.column, s.value, columnWidth(at)]}
            >
              {values[at]}
            </Text>
          ))}
        </View>
      ))}
    </View>
  );
  return (
    <>
      {!hasSeasons && <Season name={rows[0]?.season ?? ''} />}
      <View style={[s.table, hasSeasons && s.below]}>
        {hasSeasons && (
          <View style={s.seasons}>
            <View style={[s.row, s.head]}>
              <Text style={[s.name, s.title]}>{t('season')}</Text>
            </View>
            {rows.map(({ season }, i) => (
              <View key={season} style={[s.row, ground(i)]}>
                <Text numberOfLines={1} style={s.name}>
                  {season}
                </Text>
              </View>
            ))}
          </View>
        )}
        {isWide ? (
          <ScrollView horizontal {...keyboardScrollProps} contentContainerStyle={s.strip}>
            {figures}
          </ScrollView>
        ) : (
          figures
        )}
      </View>
      {notes.length > 0 && (
        <View style={s.notes}>
          {notes.map(({ title, note }) => (
            <Text key={title} style={s.note}>{`${title} – ${note}`}</Text>
          ))}
        </View>
      )}
    </>
  );
}

/**
 * The heading role lets screen readers announce the name as a heading and jump to it.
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
 * This and the two numbers below are read only while rendering, when the whole module has been
 * evaluated, so they may stand after the components that use them.
 */
const MIN_COLUMN_WIDTH = 52;
/** The digits that fit into the minimum width. */
const DIGITS_IN_MIN_WIDTH = 4;
const DIGIT_WIDTH = 10;

/**
 * `row` has a fixed height because the season names and the figures are laid out separately: if
 * one block's rows grew with their content, the names would no longer stand beside their figures.
 * Two title lines of 15 take 30 and fit into the 36.
 */
const useStyles = styles((colors) => ({
  season: { padding: 16, fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.secondaryText },
  cells: { flexDirection: 'row', minHeight: 80, backgroundColor: colors.content },
  cell: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 8, paddingHorizontal: 4 },
  next: { borderLeftWidth: 1, borderLeftColor: colors.divider },
  label: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: colors.secondaryText },
  big: { fontSize: 32, lineHeight: 40, color: colors.primaryText },
  table: { flexDirection: 'row' },
  below: { marginTop: 16 },
  seasons: { width: '33%', borderRightWidth: 1, borderRightColor: colors.divider },
  strip: { flexGrow: 1 },
  figures: { flexGrow: 1, flexShrink: 1 },
  row: { flexDirection: 'row', alignItems: 'center', height: 36 },
  head: { backgroundColor: colors.dataTableHeader },
  even: { backgroundColor: colors.dataTableEven },
  odd: { backgroundColor: colors.dataTableOdd },
  column: { flex: 1, paddingHorizontal: 4, textAlign: 'center' },
  title: { fontSize: 12, lineHeight: 15, color: colors.secondaryText },
  value: { fontSize: 15, color: colors.primaryText },
  name: { flex: 1, paddingHorizontal: 8, fontSize: 14, color: colors.primaryText },
  notes: { padding: 16, gap: 4 },
  note: { fontSize: 12, lineHeight: 17, color: colors.secondaryText },
}));
