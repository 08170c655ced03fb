import { Text, View } from 'react-native';
import { styles } from '@/theme/theme';
import { formatDay } from '@/utils/dates';
import { MonthGrid } from './MonthGrid';
import { monthOf } from './month';

interface MonthCalendarProps {
  /** Also decides which month is shown. */
  selected?: string;
  /** Days that get a dot, as "2026-03-08". */
  marked: readonly string[];
  onSelect: (day: string) => void;
  onPrev: () => void;
  onNext: () => void;
}

/** A month view for choosing several days. */
export function MonthCalendar({ selected, marked, onSelect, ...move }: MonthCalendarProps) {
  const s = useStyles();
  const chosen = formatDay(selected);
  const today = formatDay(new Date());
  return (
    <View style={s.calendar}>
      <MonthGrid
        month={monthOf(selected)}
        isSelected={(day) => day === chosen || marked.includes(day)}
        onPress={onSelect}
        {...move}
      >
        {(day) => (
          <View style={s.day}>
            <View style={[s.circle, day === chosen && s.selected]}>
              <Text style={[s.number, day === today && s.today, day === chosen && s.selectedNumber]}>
                {Number(day.slice(-2))}
              </Text>
            </View>
            {marked.includes(day) && <View style={s.mark} />}
          </View>
        )}
      </MonthGrid>
    </View>
  );
}

const useStyles = styles((colors) => ({
  calendar: { paddingBottom: 8, backgroundColor: colors.content },
  day: { flex: 1, alignItems: 'center', paddingTop: 2 },
  circle: { width: 34, height: 34, borderRadius: 17, alignItems: 'center', justifyContent: 'center' },
  selected: { backgroundColor: colors.mainColor },
  number: { fontSize: 16, color: colors.primaryText },
  today: { color: colors.errorText, fontWeight: '700' },
  selectedNumber: { color: colors.buttonText, fontWeight: '700' },
  mark: { width: 6, height: 6, borderRadius: 3, marginTop: 1, backgroundColor: '#20B2AA' },
}));
