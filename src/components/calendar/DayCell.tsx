/*
 * Draws one day of a calendar as a pressable cell, with the day's number in a circle and below it
 * at most one line per event type. Marks are grouped by type on each render, and the keys of one
 * colour table decide which types exist, their order and their dots. The cell keeps no state:
 * whether it is selected or today comes in as props, and a press hands the day string back to the
 * caller.
 */
import { Pressable, Text, View } from 'react-native';
import { type Colors, styles, useTheme } from '@/theme/theme';
import { selectedButtonProps } from '../buttons/selectedButtonProps';
import { dayAccessibilityLabel } from './month';

/** An event's dot and title in a day cell. */
interface DayMark {
  key: string;
  eventType: keyof typeof colorOf;
  title: string;
}
/**
 * The undefined makes readers handle a key without an entry; a missing list becomes [] in the
 * cell.
 */
export type DayMarks = Record<string, { dots: readonly DayMark[] } | undefined>;

/** The key order is the display order. */
const colorOf = {
  game: (colors: Colors) => colors.gameColor,
  event: (colors: Colors) => colors.eventColor,
  matchOffer: (colors: Colors) => colors.matchOfferColor,
};
/**
 * Object.keys is typed as string[], hence the cast. String keys like these keep their insertion
 * order.
 */
const eventTypes = Object.keys(colorOf) as (keyof typeof colorOf)[];

interface DayCellProps {
  day: string;
  marks?: readonly DayMark[];
  isToday: boolean;
  isSelected: boolean;
  onPress: (day: string) => void;
}

/** A calendar cell: the day's number and one line per event type. */
export function DayCell({ day, marks = [], isToday, isSelected, onPress }: DayCellProps) {
  const s = useStyles();
  const colors = useTheme();
  // Screen readers get the title of every mark, also of those that the cell only shows as a count.
  const name = [dayAccessibilityLabel(day), ...marks.map(({ title }) => title)];
  return (
    <Pressable
      role="button"
      {...selectedButtonProps(isSelected)}
      accessibilityLabel={name.join(', ')}
      style={s.day}
      onPress={() => onPress(day)}
    >
      <View style={[s.circle, isSelected && s.selected]}>
        <Text allowFontScaling={false} style={[s.number, isToday && s.today, isSelected && s.selectedNumber]}>
          {Number(day.slice(-2))}
        </Text>
      </View>
      {eventTypes.map((kind) => {
        // One game shows its title. With three, others has length 2, so the line is a dot and "+2"
        // without a title.
        const [first, ...others] = marks.filter(({ eventType }) => eventType === kind);
        // A type without marks takes no space, so the lines below it move up.
        if (!first) return null;
        return (
          <View key={kind} style={s.mark}>
            <View style={[s.dot, { backgroundColor: colorOf[kind](colors) }]} />
            <Text numberOfLines={1} allowFontScaling={false} style={s.title}>
              {others.length ? `+${others.length}` : first.title}
            </Text>
          </View>
        );
      })}
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  day: { flex: 1, overflow: 'hidden', paddingTop: 1, outlineOffset: -2 },
  circle: {
    alignSelf: 'center',
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  selected: { backgroundColor: colors.mainColor },
  number: { fontSize: 13, lineHeight: 18, color: colors.primaryText },
  today: { fontWeight: '700', color: colors.mainText },
  selectedNumber: { fontWeight: '700', color: colors.buttonText },
  mark: { flexDirection: 'row', alignItems: 'center', height: 11, marginHorizontal: 2, overflow: 'hidden' },
  dot: { width: 8, height: 8, borderRadius: 4, marginRight: 2 },
  /** Wider than the cell, so that it is clipped: an ellipsis would take half of the space. */
  title: { width: 200, flexShrink: 0, fontSize: 9, lineHeight: 11, color: colors.primaryText },
}));
