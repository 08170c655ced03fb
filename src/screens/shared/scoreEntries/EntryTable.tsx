import type { ReactElement } from 'react';
import { Text, useWindowDimensions, View } from 'react-native';
import { useLateContent } from '@/components/layout/lateContent';
import { Row } from '@/components/rows/Row';
import { type DisplayText, resolveText } from '@/components/text/displayText';
import { useColumnScale } from '@/components/text/useColumnScale';
import { styles } from '@/theme/theme';
import { cardColors } from './entryTexts';

/** A text, a text with a second line in small type, or a drawing. */
type Cell = string | { text: string; note?: string } | ReactElement | null;

export interface Column<Entry> {
  title: DisplayText;
  /** The column without a width takes the rest. Those after it are right-aligned. */
  width?: number;
  cell: (entry: Entry) => Cell;
}

interface EntryTableProps<Entry> {
  /** Columns that are false are left out. */
  columns: readonly (Column<Entry> | false)[];
  entries: readonly Entry[];
  onPress?: (entry: Entry) => void;
}

/** Entries as the rows of a table with a header. Give it a key for what it lists, such as a period. */
export function EntryTable<Entry extends { id: number }>({ columns: all, entries, onPress }: EntryTableProps<Entry>) {
  const s = useStyles();
  useLateContent(entries.length); // a save's reply puts its row among the others
  const maxScale = useColumnScale();
  const scale = Math.min(Math.max(1, useWindowDimensions().fontScale), maxScale);
  const columns = all.filter((column) => !!column);
  const wide = columns.findIndex(({ width }) => !width);
  const isRight = (column: Column<Entry>) => columns.indexOf(column) > wide;
  const cells = (content: (column: Column<Entry>) => ReactElement | null) =>
    columns.map((column) => (
      <View
        key={resolveText(column.title)}
        style={[column.width ? { width: column.width * scale, flexShrink: 1 } : s.wide, isRight(column) && s.right]}
      >
        {content(column)}
      </View>
    ));
  return (
    <>
      <Row height={36}>
        {cells((column) => (
          <Text maxFontSizeMultiplier={maxScale} style={[s.title, isRight(column) && s.rightText]}>
            {resolveText(column.title)}
          </Text>
        ))}
      </Row>
      {entries.map((entry) => (
        <Row key={entry.id} height={52} onPress={onPress && (() => onPress(entry))}>
          {cells((column) => (
            <CellContent cell={column.cell(entry)} isRight={isRight(column)} />
          ))}
        </Row>
      ))}
    </>
  );
}

function CellContent({ cell, isRight }: { cell: Cell; isRight: boolean }) {
  const s = useStyles();
  const maxScale = useColumnScale();
  const align = isRight && s.rightText;
  if (typeof cell !== 'string' && !(cell && 'text' in cell)) return cell;
  const { text, note = '' } = typeof cell === 'string' ? { text: cell } : cell;
  return (
    <>
      <Text numberOfLines={2} maxFontSizeMultiplier={maxScale} style={[s.text, align]}>
        {text}
      </Text>
      {!!note && (
        <Text numberOfLines={2} maxFontSizeMultiplier={maxScale} style={[s.note, align]}>
          {note}
        </Text>
      )}
    </>
  );
}

/** A referee's card. `color` is its name in the score setting; `label` is for screen readers. */
export function CardSwatch({ color, label }: { color: string; label: string }) {
  const s = useStyles();
  if (!cardColors[color]) return null;
  return <View role="img" aria-label={label} style={[s.card, { backgroundColor: cardColors[color] }]} />;
}

const useStyles = styles((colors) => ({
  wide: { flex: 1, minWidth: 64 },
  right: { alignItems: 'flex-end' },
  rightText: { textAlign: 'right' },
  title: { fontSize: 12, lineHeight: 16, fontWeight: '600', color: colors.secondaryText },
  text: { fontSize: 15, lineHeight: 21, color: colors.primaryText },
  note: { fontSize: 12, lineHeight: 16, color: colors.secondaryText },
  card: { width: 16, height: 20, borderRadius: 2, borderWidth: 1, borderColor: colors.divider },
}));
