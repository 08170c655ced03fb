/*
 * Shows one month in which any number of days can be marked, each drawn as a filled circle. It
 * holds no state of its own: the parent supplies the marked days and the day in view, and changes
 * them in answer to the callbacks. MonthGrid does the layout, the presses and the month buttons,
 * while the render function here only draws the inside of a day.
 */
import { Text, View } from 'react-native';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { formatDay } from '@/utils/dates';
import { useToday } from '@/utils/useTimeDependent';
import { MonthGrid } from './MonthGrid';
import { monthOf } from './month';

interface MonthCalendarProps {
  /** The day in view. It decides which month is shown, and gets a ring while it isn't chosen. */
  selected?: string;
  /** The chosen days, as "2026-03-08". */
  marked: readonly string[];
  /**
   * Called for marked and unmarked days alike, so the caller decides whether a tap adds or
   * removes.
   */
  onSelect: (day: string) => void;
  onPrev: () => void;
  onNext: () => void;
}

/** A month view for choosing several days. */
export function MonthCalendar({ selected, marked, onSelect, ...move }: MonthCalendarProps) {
  const s = useStyles();
  // Brought into the grid's day format, because the cells compare it as a string.
  const inView = formatDay(selected);
  const today = useToday();
  return (
    <View style={s.calendar}>
      <MonthGrid month={monthOf(selected)} isSelected={(day) => marked.includes(day)} onPress={onSelect} {...move}>
        {(day) => {
          // Later styles win: on a chosen day in view, the borderWidth of 0 removes the ring, and
          // chosenNumber overrides the colour for today.
          const isChosen = marked.includes(day);
          return (
            <View style={[s.circle, day === inView && s.inView, isChosen && s.chosen]}>
              <Text
                maxFontSizeMultiplier={maxTextScale.line}
                style={[s.number, day === today && s.today, isChosen && s.chosenNumber]}
              >
                {Number(day.slice(-2))}
              </Text>
            </View>
          );
        }}
      </MonthGrid>
    </View>
  );
}

const useStyles = styles((colors) => ({
  calendar: { paddingBottom: 8, backgroundColor: colors.content },
  circle: {
    alignSelf: 'center',
    width: 34,
    height: 34,
    borderRadius: 17,
    alignItems: 'center',
    justifyContent: 'center',
  },
  inView: { borderWidth: 1, borderColor: colors.hintText },
  chosen: { borderWidth: 0, backgroundColor: colors.mainColor },
  number: { fontSize: 16, color: colors.primaryText },
  today: { color: colors.errorText, fontWeight: '700' },
  chosenNumber: { color: colors.buttonText, fontWeight: '700' },
}));
