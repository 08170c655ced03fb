/*
 * Draws one cell of a calendar: the day's number in a disc, and below it one line for each kind of
 * mark present. A table of colours by kind also sets the order of these lines and the allowed
 * values of `eventType`. The cell keeps no state; selection and marks come from the parent, and a
 * press hands back the day.
 */
import { Pressable, Text, View } from 'react-native';
import { type Colors, styles, useTheme } from '@/theme/theme';
import { dayText } from '@/utils/dates';
import { selectedButtonProps } from '../selectedButtonProps';
import { spokenDay } from './month';

/** What one thing shows of itself on a day. */
export interface Mark {
  key: string;
  eventType: keyof typeof colorOf;
  title: string;
}
/**
 * Keyed by day. A day without marks may be missing, so lookups can give undefined.
 */
export type Marks = Record<string, { dots: readonly Mark[] } | undefined>;

/** In the order in which a day shows them. */
const colorOf = {
  // Functions rather than colours, because the theme is only known when a day renders.
  game: (colors: Colors) => colors.gameColor,
  event: (colors: Colors) => colors.eventColor,
  matchOffer: (colors: Colors) => colors.matchOfferColor,
};
/**
 * Object keys keep the order in which they are written, so moving an entry above moves its line in
 * each cell.
 */
const kinds = Object.keys(colorOf) as (keyof typeof colorOf)[];

interface DayProps {
  /**
   * Must have the format that `dayText` returns, or today is not recognised, and must end in the
   * two-digit day of the month, from which the number is taken: "05" shows as 5.
   */
  day: string;
  marks?: readonly Mark[];
  isSelected: boolean;
  onPress: (day: string) => void;
}

/** A day of a calendar: its number, and a line for each kind of thing that happens on it. */
export function Day({ day, marks = [], isSelected, onPress }: DayProps) {
  const s = useStyles();
  const colors = useTheme();
  // Worked out on render only, so a cell that stays mounted past midnight changes when it next
  // renders.
  const isToday = day === dayText(new Date());
  // Has the titles of all marks, including those that the cell only shows as a count.
  const name = [spokenDay(day), ...marks.map(({ title }) => title)];
  return (
    <Pressable
      role="button"
      {...selectedButtonProps(isSelected)}
      accessibilityLabel={name.join(', ')}
      style={s.day}
      onPress={() => onPress(day)}
    >
      <View style={[s.disc, isSelected && s.selected]}>
        <Text allowFontScaling={false} style={[s.number, isToday && s.today, isSelected && s.selectedNumber]}>
          {Number(day.slice(-2))}
        </Text>
      </View>
      {kinds.map((kind) => {
        // One game shows its title; three show "+2" beside the dot. A kind without marks takes no
        // line.
        const [first, ...further] = marks.filter(({ eventType }) => eventType === kind);
        if (!first) return null;
        return (
          <View key={kind} style={s.mark}>
            <View style={[s.dot, { backgroundColor: colorOf[kind](colors) }]} />
            <Text numberOfLines={1} allowFontScaling={false} style={s.title}>
              {further.length ? `+${further.length}` : first.title}
            </Text>
          </View>
        );
      })}
    </Pressable>
  );
}

/**
 * The sizes are fixed and the texts opt out of font scaling, so large system text can't outgrow
 * the disc or the 11-point lines. `selectedNumber` is applied after `today`, so its colour wins
 * when today is selected.
 */
const useStyles = styles((colors) => ({
  day: { flex: 1, overflow: 'hidden', paddingTop: 1, outlineOffset: -2 },
  disc: {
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
  /** Cut off at the edge of the day: an ellipsis would take half of it. */
  title: { width: 200, flexShrink: 0, fontSize: 9, lineHeight: 11, color: colors.primaryText },
}));
