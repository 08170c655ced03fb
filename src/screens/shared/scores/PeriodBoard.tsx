import { type ComponentRef, type ReactNode, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { Pressable, type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { selectedButtonProps } from '@/components/buttons/selectedButtonProps';
import { ScrollView } from '@/components/layout/ScrollView';
import { useColumnScale } from '@/components/text/useColumnScale';
import { namePeriod } from '@/sports/periods';
import { readableTextColor } from '@/theme/contrast';
import { styles } from '@/theme/theme';

/** A text is shown as it is, such as an inning's "2X". */
type Points = number | string | null;
export type PeriodPair = readonly [Points, Points];

interface PeriodBoardProps {
  /** What a period is called in the score setting, such as "set". */
  periodName: string;
  /** From the first period on, without the whole game. */
  periods: readonly PeriodPair[];
  /** How many columns there are at least, played or not. */
  periodNum: number;
  /** Who the rows belong to, where nothing beside the board says so. At most 30 points wide. */
  avatars?: readonly [ReactNode, ReactNode];
  /** The columns at the right, which don't scroll. */
  totals: readonly { title: string; pair: PeriodPair }[];
  /** The highlighted period, from 1. */
  focused?: number;
  onPressPeriod?: (period: number) => void;
  minColumnWidth?: number;
  /** Scrolls to the last of `periods` when the board opens and when one is added. */
  showsLast?: boolean;
}

/** The smallest phone has room for so many. An inning is added with its first play. */
const INNINGS_IN_VIEW = 7;

/** "Set 2: 25–23" */
export const readOut = (name: string, pair?: PeriodPair) =>
  pair ? `${name}: ${pair.map((points) => points ?? '-').join('–')}` : name;

/** A line score: a column for each period, set or inning, with one side's points above the other's. */
export function PeriodBoard({
  periodName,
  periods,
  periodNum,
  avatars,
  totals,
  focused,
  onPressPeriod,
  minColumnWidth = 48,
  showsLast,
}: PeriodBoardProps) {
  const s = useStyles();
  const maxScale = useColumnScale();
  const column = [s.column, { minWidth: minColumnWidth }];
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  const count = Math.max(periodNum, periods.length);
  // The board scrolls only once its columns are at their narrowest.
  const isLaidOut = useRef(false); // until then it jumps to its place
  const showAt = (column: number, period = 1) =>
    scroll.current?.scrollTo({ x: Math.max(period - column, 0) * minColumnWidth, animated: isLaidOut.current });
  const showFocused = () => showAt(3, focused);
  const showPlace = () => (showsLast ? showAt(INNINGS_IN_VIEW, periods.length) : showFocused());
  const onMoved = useEffectEvent(() => (isLaidOut.current && focused ? showFocused() : showPlace()));
  // biome-ignore lint/correctness/useExhaustiveDependencies: the board follows them
  useLayoutEffect(() => void onMoved(), [focused, periods.length]);
  return (
    <View style={s.board}>
      {avatars && (
        <View style={s.avatars}>
          <Text maxFontSizeMultiplier={maxScale} style={s.title}>
            {' '}
          </Text>
          <View style={s.avatar}>{avatars[0]}</View>
          <View style={s.avatar}>{avatars[1]}</View>
        </View>
      )}
      <ScrollView
        ref={scroll}
        horizontal
        keyboardShouldPersistTaps="handled"
        style={{ flexGrow: count, flexBasis: 0 }}
        contentContainerStyle={s.periods}
        onContentSizeChange={() => {
          if (showsLast || focused) showPlace();
          isLaidOut.current = true;
        }}
      >
        {Array.from({ length: count }, (_, i) => i + 1).map((period) => (
          <Column
            key={period}
            name={readOut(namePeriod(period, periodName), periods[period - 1])}
            isFocused={period === focused}
            style={column}
            onPress={onPressPeriod && (() => onPressPeriod(period))}
          >
            <Cells title={String(period)} pair={periods[period - 1]} isFocused={period === focused} />
          </Column>
        ))}
      </ScrollView>
      {totals.map(({ title, pair }) => (
        <View key={title} accessible role="group" aria-label={readOut(title, pair)} style={[s.column, s.totals]}>
          <Cells title={title} pair={pair} isTotal />
        </View>
      ))}
    </View>
  );
}

interface ColumnProps {
  name: string;
  isFocused: boolean;
  style: StyleProp<ViewStyle>;
  onPress?: () => void;
  children: ReactNode;
}

/** Screen readers hear its cells as one, and as a button only if it can be pressed. */
function Column({ name, isFocused, onPress, ...props }: ColumnProps) {
  if (!onPress) return <View accessible role="group" aria-label={name} {...props} />;
  return <Pressable role="button" aria-label={name} {...selectedButtonProps(isFocused)} onPress={onPress} {...props} />;
}

interface CellsProps {
  title: string;
  pair?: PeriodPair;
  isFocused?: boolean;
  isTotal?: boolean;
}

function Cells({ title, pair, isFocused, isTotal }: CellsProps) {
  const s = useStyles();
  const maxScale = useColumnScale();
  const points = (side: 0 | 1) => (
    <Text
      numberOfLines={1}
      maxFontSizeMultiplier={maxScale}
      style={[s.points, isTotal && s.total, isFocused && s.focused]}
    >
      {pair ? (pair[side] ?? '-') : ' '}
    </Text>
  );
  return (
    <>
      <Text maxFontSizeMultiplier={maxScale} style={[s.title, isFocused && [s.focused, s.focusedTitle]]}>
        {title}
      </Text>
      {points(0)}
      {points(1)}
    </>
  );
}

const useStyles = styles((colors) => ({
  board: { flexDirection: 'row', backgroundColor: colors.content },
  avatars: { width: 38 },
  avatar: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  periods: { flexGrow: 1 },
  column: { flexGrow: 1, flexBasis: 0 },
  totals: { minWidth: 48, borderLeftWidth: 1, borderColor: colors.divider },
  title: {
    fontSize: 13,
    lineHeight: 24,
    textAlign: 'center',
    color: colors.secondaryText,
    backgroundColor: colors.dataTableHeader,
  },
  points: { fontSize: 16, lineHeight: 40, textAlign: 'center', color: colors.primaryText },
  total: { fontSize: 20, fontWeight: '700' },
  focused: { backgroundColor: colors.generalSportScoreBoardSelectColumn },
  focusedTitle: {
    fontWeight: '700',
    color: readableTextColor(colors.errorText, colors.generalSportScoreBoardSelectColumn),
  },
}));
