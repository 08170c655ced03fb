/*
 * Draws the weeks of one month as rows of seven cells, Sunday first. The month follows from
 * `selected` alone and no state is held, so a tap on a day or an arrow only calls the caller, who
 * has to hand in a new `selected`. The names of the weekdays and the days go through the same
 * `row` helper, which keeps their columns in line.
 */
import dayjs, { type Dayjs } from 'dayjs';
import { Pressable, Text, View } from 'react-native';
import { locale, t } from '@/i18n/t';
import { animateNext } from '@/platform/animateNext';
import { styles } from '@/theme/theme';
import { dayText } from '@/utils/dates';
import { IconButton } from './IconButton';

interface MonthCalendarProps {
  /** The chosen day; its month shows. */
  selected?: string;
  /** Days with a mark: 2026-03-08. */
  marked: readonly string[];
  onSelect: (day: string) => void;
  /**
   * Has to move `selected` into the month before, or the same month stays.
   */
  onPrev: () => void;
  onNext: () => void;
}

/** One month, to choose days from. */
export function MonthCalendar({ selected, marked, onSelect, onPrev, onNext }: MonthCalendarProps) {
  const s = useStyles();
  // Without `selected`, dayjs takes the present moment, so the current month shows.
  const first = dayjs(selected).startOf('month');
  const sunday = first.subtract(first.day(), 'day');
  // Counts the blank cells before the first as well. May 2026 starts on a Friday, so `first.day()`
  // is 5, the grid begins on 26 April, and (5 + 31) / 7 rounds up to 6 weeks. February 2026 starts
  // on a Sunday and needs just 4.
  const weeks = Math.ceil((first.day() + first.daysInMonth()) / 7);
  const move = (by: () => void) => () => {
    animateNext(); // months differ in height
    by();
  };
  const cell = (date: Dayjs) => {
    // Compared with `marked` as text and handed to `onSelect`, so the caller's days must be
    // written just as `dayText` writes them.
    const day = dayText(date);
    // Days of the months before and after stay blank, but their cells still take up width and hold
    // the columns in place.
    if (!date.isSame(first, 'month')) return <View key={day} style={s.cell} />;
    // Without `selected` this compares with today, which is then drawn as chosen.
    const isSelected = date.isSame(selected, 'day');
    const isMarked = marked.includes(day);
    return (
      <Pressable
        key={day}
        role="button"
        aria-selected={isSelected}
        accessibilityLabel={say(date, { weekday: 'long', month: 'long', day: 'numeric' })}
        accessibilityState={{ checked: isMarked }}
        style={s.cell}
        onPress={() => onSelect(day)}
      >
        <View style={[s.disc, isSelected && s.selected]}>
          <Text style={[s.day, date.isSame(dayjs(), 'day') && s.today, isSelected && s.selectedDay]}>
            {date.date()}
          </Text>
        </View>
        {isMarked && <View style={s.mark} />}
      </Pressable>
    );
  };
  return (
    <View style={s.calendar}>
      <View style={s.bar}>
        <IconButton icon="chevron-left" name={t('prevMonth')} onPress={move(onPrev)} />
        <Text role="heading" style={s.month}>
          {say(first, { month: 'long', year: 'numeric' })}
        </Text>
        <IconButton icon="chevron-right" name={t('nextMonth')} onPress={move(onNext)} />
      </View>
      <View style={s.week}>
        {row(sunday, (date) => (
          <Text key={date.day()} style={s.name}>
            {date.format('dd')}
          </Text>
        ))}
      </View>
      {Array.from({ length: weeks }, (_, i) => sunday.add(i, 'week')).map((start) => (
        <View key={dayText(start)} style={s.week}>
          {row(start, cell)}
        </View>
      ))}
    </View>
  );
}

const say = (date: Dayjs, parts: Intl.DateTimeFormatOptions) => date.toDate().toLocaleDateString(locale.tag, parts);
/**
 * The comma in `<T,>` keeps TSX from reading it as a tag.
 */
const row = <T,>(start: Dayjs, draw: (date: Dayjs) => T) => [0, 1, 2, 3, 4, 5, 6].map((i) => draw(start.add(i, 'day')));

/**
 * `selectedDay` is applied after `today`, so its colour wins when today is chosen. Disc and mark
 * need 2 + 34 + 1 + 6 = 43 of the cell's 46, so a mark doesn't change the height of a week.
 */
const useStyles = styles((colors) => ({
  calendar: { paddingHorizontal: 8, paddingBottom: 8, backgroundColor: colors.content },
  bar: { flexDirection: 'row', alignItems: 'center' },
  month: { flex: 1, fontSize: 16, fontWeight: '600', textAlign: 'center', color: colors.primaryText },
  week: { flexDirection: 'row' },
  name: { flex: 1, paddingVertical: 6, fontSize: 12, textAlign: 'center', color: colors.secondaryText },
  cell: { flex: 1, height: 46, alignItems: 'center', paddingTop: 2 },
  disc: { width: 34, height: 34, borderRadius: 17, alignItems: 'center', justifyContent: 'center' },
  selected: { backgroundColor: colors.mainColor },
  day: { fontSize: 16, color: colors.primaryText },
  today: { color: colors.errorText, fontWeight: '700' },
  selectedDay: { color: colors.buttonText, fontWeight: '700' },
  mark: { width: 6, height: 6, borderRadius: 3, marginTop: 1, backgroundColor: '#20B2AA' },
}));
