import { Text, View } from 'react-native';
import { styles } from '@/theme/theme';
import type { Marks } from './Day';
import { Day } from './Day';
import { monthOf, nameOf } from './month';

/** The fixed height of weeks and month headings, which lets scroll offsets be computed. */
export const ROW = 56;

/** Used as keys, so that a recycled row keeps its cells. */
const columns = [0, 1, 2, 3, 4, 5, 6];

interface WeekProps {
  days: readonly string[];
  marks: Marks;
  selected?: string;
  /** Leaves the days of other months empty. */
  month?: number;
  onPress: (day: string) => void;
}

export function Week({ days, marks, selected, month, onPress }: WeekProps) {
  const s = useStyles();
  return (
    <View style={s.week}>
      {columns.map((column) => {
        const day = days[column]!;
        if (month !== undefined && monthOf(day) !== month) return <View key={column} style={s.empty} />;
        return <Day key={column} day={day} marks={marks[day]?.dots} isSelected={day === selected} onPress={onPress} />;
      })}
    </View>
  );
}

/** The row of weekday names. */
export function WeekDays({ of }: { of: readonly string[] }) {
  const s = useStyles();
  return (
    <View aria-hidden style={s.names}>
      {of.map((day) => (
        <Text key={day} numberOfLines={1} allowFontScaling={false} style={s.name}>
          {nameOf(day, 'ddd')}
        </Text>
      ))}
    </View>
  );
}

const useStyles = styles((colors) => ({
  week: { flexDirection: 'row', height: ROW, paddingHorizontal: 5 },
  empty: { flex: 1 },
  names: { flexDirection: 'row', height: 18, paddingHorizontal: 5 },
  name: { flex: 1, fontSize: 12, lineHeight: 16, textAlign: 'center', color: colors.secondaryText },
}));
