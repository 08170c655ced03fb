import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { styles } from '@/theme/theme';
import { dayText } from '@/utils/dates';
import { Button } from '../Button';
import { IconButton } from '../IconButton';
import { dayOf, monthOf, say, weekCount, weekOf } from './month';
import { endsOf, type Period, withDay } from './period';
import { WeekDays } from './Week';

interface PeriodCalendarProps {
  defaultValue?: Period;
  handleApply: (period: Period) => void;
}

/** A month on which two taps choose a period. */
export function PeriodCalendar({ defaultValue = {}, handleApply }: PeriodCalendarProps) {
  const s = useStyles();
  const [period, setPeriod] = useState(defaultValue);
  const [month, setMonth] = useState(() => monthOf(new Date()));
  const [first, last] = endsOf(period);
  const today = dayText(new Date());
  const cell = (day: string) => {
    if (monthOf(day) !== month) return <View key={day} style={s.cell} />;
    const isIn = !!first && !!last && day >= first && day <= last;
    return (
      <Pressable
        key={day}
        role="button"
        aria-selected={isIn}
        accessibilityLabel={say(day, { weekday: 'long', month: 'long', day: 'numeric' })}
        style={s.cell}
        onPress={() => setPeriod(withDay(period, day))}
      >
        <View style={[s.band, isIn && s.chosen, day === first && s.start, day === last && s.end]}>
          <Text style={[s.day, day === today && s.today, isIn && s.chosenDay]}>{Number(day.slice(-2))}</Text>
        </View>
      </Pressable>
    );
  };
  return (
    <View>
      <View style={s.bar}>
        <IconButton icon="chevron-left" name={t('prevMonth')} onPress={() => setMonth(month - 1)} />
        <Text role="heading" style={s.month}>
          {say(dayOf(month), { month: 'long', year: 'numeric' })}
        </Text>
        <IconButton icon="chevron-right" name={t('nextMonth')} onPress={() => setMonth(month + 1)} />
      </View>
      <WeekDays of={weekOf(month, 0)} />
      <View style={s.weeks}>
        {Array.from({ length: weekCount(month) }, (_, i) => weekOf(month, i)).map((days) => (
          <View key={days[0]} style={s.week}>
            {days.map(cell)}
          </View>
        ))}
      </View>
      <End name={t('periodCalendar.from')} day={period.from} />
      <End name={t('periodCalendar.to')} day={period.to} />
      <View style={s.buttons}>
        <Button type="flat" text="periodCalendar.clear" onPress={() => setPeriod({})} />
        <Button text="periodCalendar.apply" onPress={() => handleApply(period)} />
      </View>
    </View>
  );
}

function End({ name, day }: { name: string; day?: string | null }) {
  const s = useStyles();
  return (
    <View style={s.line}>
      <Text style={s.text}>{name}</Text>
      <Text style={s.text}>{day ? dayText(day) : '--'}</Text>
    </View>
  );
}

const useStyles = styles((colors) => ({
  bar: { flexDirection: 'row', alignItems: 'center' },
  month: { flex: 1, fontSize: 16, fontWeight: '600', textAlign: 'center', color: colors.primaryText },
  weeks: { height: 6 * 44 }, // months differ, what stands below them doesn't move
  week: { flexDirection: 'row', paddingHorizontal: 5 },
  cell: { flex: 1, height: 44, justifyContent: 'center', outlineOffset: -2 },
  band: { height: 36, alignItems: 'center', justifyContent: 'center' },
  chosen: { backgroundColor: colors.mainColor },
  start: { borderTopLeftRadius: 18, borderBottomLeftRadius: 18 },
  end: { borderTopRightRadius: 18, borderBottomRightRadius: 18 },
  day: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  today: { fontWeight: '700', color: colors.mainText },
  chosenDay: { color: colors.buttonText },
  line: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 16, marginTop: 16 },
  text: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  buttons: { flexDirection: 'row', justifyContent: 'space-evenly', marginTop: 24, paddingHorizontal: 16 },
}));
