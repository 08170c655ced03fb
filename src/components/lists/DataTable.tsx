import type { ReactNode } from 'react';
import { Pressable, Text, useWindowDimensions, View } from 'react-native';
import { column } from '@/theme/layoutMetrics';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { keyboardScrollProps } from '../layout/keyboardScrollProps';
import { ScrollView } from '../layout/ScrollView';
import { useHasPainted, useHasSlidIn } from '../layout/screenOpening';
import { type DisplayText, resolveText } from '../text/displayText';

export interface DataColumn {
  /** The short title, for tables with many columns. */
  title: string;
  /** What the short title means. It is listed below the table. */
  note?: string;
  /** The full title, for tables with few columns. */
  name?: string;
  /** In a table with many columns, the title is written downwards, one character a line. */
  isVertical?: boolean;
}
interface DataRow {
  id: number | string;
  name: string;
  /** Short texts before and after the name, such as a batting order and a position. An empty prefix keeps its room. */
  prefix?: string;
  suffix?: string;
  /** One for each column. They are worked out once the table's first frame has been drawn. */
  getValues: () => readonly string[];
  onPress?: () => void;
}

interface DataTableProps {
  /** The title of the name column. Without it, that column is left out. */
  nameTitle?: DisplayText;
  columns: readonly DataColumn[];
  rows: readonly DataRow[];
  /** Stands right below the table, above the columns' notes. */
  footnote?: DisplayText;
}

/** About as many as a phone has room for. The others follow once the screen has slid in. */
const ROWS_IN_SIGHT = 10;
const COLUMNS_IN_SIGHT = 5;
/** Up to this many columns share the width and show their full titles. More scroll sideways. */
export const MAX_NAMED_COLUMNS = 3;

/** On a tablet the figures get the rest. */
const MAX_NAMES_WIDTH = 260;

/** The width of a page that holds a table: that of other pages, or more if the table has many columns. */
export const tableColumn = (columnCount: number) => ({
  ...column,
  maxWidth: Math.max(column.maxWidth, MAX_NAMES_WIDTH + columnCount * 48),
});

/** Figures beside a name column that stays in place. It doesn't scroll vertically: put it in a page that does. */
export function DataTable({ nameTitle, columns, rows, footnote }: DataTableProps) {
  const s = useStyles();
  const { fontScale } = useWindowDimensions();
  const isWide = columns.length > MAX_NAMED_COLUMNS;
  const isComplete = useHasSlidIn();
  const hasFigures = useHasPainted();
  // A single name is enough for the first frame.
  const shownRows = isComplete ? rows : rows.slice(0, hasFigures ? ROWS_IN_SIGHT : 1);
  const values = hasFigures ? rows.map((row) => row.getValues()) : [];
  const titles = columns.map((column) => {
    const title = isWide ? column.title : column.name || column.title;
    return { title, lines: isWide && column.isVertical ? toVertical(title) : [title] };
  });
  const allCells = (hasFigures ? titles : []).map(({ title, lines }, at) => {
    const texts = new Set(values.map((row) => row[at] ?? ''));
    const widths = [
      ...[...texts].map((text) => estimateWidth(text, VALUE_SIZE)),
      ...lines.map((line) => estimateWidth(line, TITLE_SIZE)),
    ];
    const width = Math.max(MIN_TEXT_WIDTH, ...widths) * fontScale + 2 * CELL_PADDING;
    return {
      key: `${at} ${title}`,
      title,
      lines,
      width,
      style: [s.cell, isWide && { flexBasis: width, minWidth: width }],
    };
  });
  const cells = isComplete ? allCells : allCells.slice(0, COLUMNS_IN_SIGHT);
  const others = allCells.slice(cells.length);
  const othersWidth = others.reduce((sum, { width }) => sum + width, 0);
  /** Keeps the columns in place until the others have come. */
  const filler = others.length > 0 && (
    <View style={{ flexGrow: others.length, flexBasis: othersWidth, minWidth: othersWidth }} />
  );
  // Names and figures are separate views, so only fixed heights keep them in line.
  const titleLines = isWide ? Math.max(...titles.map(({ lines }) => lines.length)) : TITLE_LINES;
  const headHeight = Math.max(ROW_HEIGHT, titleLines * TITLE_LINE_HEIGHT + HEAD_PADDING) * fontScale;
  const head = [s.row, s.head, { height: headHeight }];
  const height = (rows.some(({ onPress }) => onPress) ? PRESSABLE_ROW_HEIGHT : ROW_HEIGHT) * Math.max(1, fontScale);
  const needsRoom = columns.length === 1 || rows.some(({ suffix }) => suffix);
  const notes = columns.filter(({ note }) => isWide && note);

  const figures = (
    <View style={s.figures}>
      <View style={head}>
        {cells.map(({ key, title, lines, style }) => (
          <Text key={key} aria-label={title} numberOfLines={titleLines} style={[style, s.title]}>
            {lines.join('\n')}
          </Text>
        ))}
        {filler}
      </View>
      {shownRows.map(({ id, onPress }, i) => (
        <TableRow key={id} index={i} height={height} onPress={onPress}>
          {cells.map(({ key, title, style }, at) => (
            <Text
              key={key}
              accessibilityLabel={`${title}: ${values[i]?.[at] ?? ''}`}
              numberOfLines={1}
              style={[style, s.value]}
            >
              {values[i]?.[at]}
            </Text>
          ))}
          {filler}
        </TableRow>
      ))}
    </View>
  );
  return (
    <>
      <View style={[s.table, { minHeight: headHeight + rows.length * height }]}>
        {nameTitle && (
          <View style={[s.names, needsRoom && s.wideNames, isWide && { maxWidth: MAX_NAMES_WIDTH * fontScale }]}>
            <View style={[head, s.nameRow]}>
              <Text style={s.title}>{resolveText(nameTitle)}</Text>
            </View>
            {shownRows.map(({ id, name, prefix, suffix, onPress }, i) => (
              <TableRow key={id} isName index={i} height={height} onPress={onPress}>
                {prefix !== undefined && <Text style={[s.title, s.prefix]}>{prefix}</Text>}
                <Text numberOfLines={2} maxFontSizeMultiplier={maxTextScale.line} style={s.name}>
                  {name}
                </Text>
                {!!suffix && (
                  <Text numberOfLines={1} style={[s.title, s.suffix]}>
                    {suffix}
                  </Text>
                )}
              </TableRow>
            ))}
          </View>
        )}
        {!hasFigures ? null : isWide ? (
          <ScrollView horizontal {...keyboardScrollProps} contentContainerStyle={s.strip}>
            {figures}
          </ScrollView>
        ) : (
          <View style={s.rest}>{figures}</View>
        )}
      </View>
      {footnote && <Text style={[s.note, s.footnote]}>{resolveText(footnote)}</Text>}
      {notes.length > 0 && (
        <View style={s.notes}>
          {notes.map(({ title, note }) => (
            <Text key={title + note} style={s.note}>{`${title} – ${note}`}</Text>
          ))}
        </View>
      )}
    </>
  );
}

interface TableRowProps {
  index: number;
  height: number;
  /** Both halves of a row take a press, but only the name's is a button for screen readers and the keyboard. */
  isName?: boolean;
  onPress?: () => void;
  children: ReactNode;
}

function TableRow({ index, height, isName, onPress, children }: TableRowProps) {
  const s = useStyles();
  const style = [s.row, index % 2 ? s.odd : s.even, isName && s.nameRow, { height }];
  if (!onPress) return <View style={style}>{children}</View>;
  return (
    <Pressable
      {...(isName ? { role: 'button' } : { accessible: false, tabIndex: -1 })}
      style={({ pressed }) => [style, pressed && s.pressed]}
      onPress={onPress}
    >
      {children}
    </Pressable>
  );
}

/** On the generous side. Japanese characters, and a few Latin ones, are about as wide as they are high. */
const estimateWidth = (text: string, fontSize: number) =>
  Math.ceil(
    [...text].reduce((sum, char) => sum + (/[%MW\u3000-\uffef]/.test(char) ? 1 : /[A-Z]/.test(char) ? 0.78 : 0.7), 0) *
      fontSize,
  );

/** A line for each character. The long vowel mark turns with the text. */
const toVertical = (title: string) => [...title.replaceAll('ー', '｜')];

const ROW_HEIGHT = 36;
const PRESSABLE_ROW_HEIGHT = 44;
const MIN_TEXT_WIDTH = 32;
const CELL_PADDING = 4;
const TITLE_SIZE = 12;
const TITLE_LINE_HEIGHT = 15;
/** Of a full title. */
const TITLE_LINES = 3;
const HEAD_PADDING = 5;
const VALUE_SIZE = 15;

const useStyles = styles((colors) => ({
  table: { flexDirection: 'row' },
  names: { width: '33%', borderRightWidth: 1, borderRightColor: colors.divider },
  wideNames: { width: '46%' },
  rest: { flex: 1 },
  strip: { flexGrow: 1 },
  figures: { flexGrow: 1 },
  row: { flexDirection: 'row', alignItems: 'center', outlineOffset: -3 },
  nameRow: { paddingHorizontal: 8, gap: 4 },
  head: { backgroundColor: colors.dataTableHeader },
  even: { backgroundColor: colors.dataTableEven },
  odd: { backgroundColor: colors.dataTableOdd },
  pressed: { backgroundColor: colors.selectedRow },
  cell: { flex: 1, paddingHorizontal: CELL_PADDING, textAlign: 'center' },
  title: { fontSize: TITLE_SIZE, lineHeight: TITLE_LINE_HEIGHT, color: colors.secondaryText },
  value: { fontSize: VALUE_SIZE, color: colors.primaryText },
  name: { flex: 1, fontSize: 14, lineHeight: 17, color: colors.primaryText },
  prefix: { minWidth: 14 },
  suffix: { maxWidth: '35%' },
  notes: { padding: 16, gap: 4 },
  note: { fontSize: 12, lineHeight: 17, color: colors.secondaryText },
  footnote: { paddingTop: 8, paddingHorizontal: 16, textAlign: 'right' },
}));
