import { Text, View } from 'react-native';
import { styles } from '@/theme/theme';
import { useToday } from '@/utils/useTimeDependent';
import type { DayMarks } from './DayCell';
import { DayCell } from './DayCell';
import { formatCalendarName, monthOf } from './month';

/** The fixed height of weeks and month headings, which lets scroll offsets be computed. */
export const WEEK_HEIGHT = 56;

/** Used as keys, so that a recycled row keeps its cells. */
const columns = [0, 1, 2, 3, 4, 5, 6];

interface WeekRowProps {
  days: readonly string[];
  marks: DayMarks;
  selected?: string;
  /** Leaves the days of other months empty. */
  month?: number;
  onPress: (day: string) => void;
}

export function WeekRow({ days, marks, selected, month, onPress }: WeekRowProps) {
  const s = useStyles();
  const today = useToday();
  return (
    <View style={s.week}>
      {columns.map((column) => {
        const day = days[column]!;
        if (month !== undefined && monthOf(day) !== month) return <View key={column} style={s.empty} />;
        return (
          <DayCell
            key={column}
            day={day}
            marks={marks[day]?.dots}
            isToday={day === today}
            isSelected={day === selected}
            onPress={onPress}
          />
        );
      })}
    </View>
  );
}

/** The row of weekday names. */
export function WeekdayNames({ of }: { of: readonly string[] }) {
  const s = useStyles();
  return (
    <View aria-hidden style={s.names}>
      {of.map((day) => (
        <Text key={day} numberOfLines={1} allowFontScaling={false} style={s.name}>
          {formatCalendarName(day, 'ddd')}
        </Text>
      ))}
    </View>
  );
}

const useStyles = styles((colors) => ({
  week: { flexDirection: 'row', height: WEEK_HEIGHT, paddingHorizontal: 5 },
  empty: { flex: 1 },
  names: { flexDirection: 'row', height: 18, paddingHorizontal: 5 },
  name: { flex: 1, fontSize: 12, lineHeight: 16, textAlign: 'center', color: colors.secondaryText },
}));
