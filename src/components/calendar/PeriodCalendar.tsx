/*
 * Lets the user pick a range of days in a month grid and confirm it with a button. The range lives
 * in local state: a tap turns the old range into a new one through applyDayTap, and the result
 * redraws the band in the grid and the two rows below it. The parent hears of each change through
 * onChange, if given, but gets the final range only from the apply button.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { styles } from '@/theme/theme';
import { formatDay } from '@/utils/dates';
import { useToday } from '@/utils/useTimeDependent';
import { Button } from '../buttons/Button';
import { MonthGrid } from './MonthGrid';
import { monthOf } from './month';
import { applyDayTap, type Period, periodBounds } from './period';

interface PeriodCalendarProps {
  /**
   * Read on mount only; a later change of this prop doesn't alter the range.
   */
  defaultValue?: Period;
  /** Gets what is picked so far. */
  onChange?: (period: Period) => void;
  /**
   * Gets the range as it stands, which is an empty object if nothing has been picked or it was
   * just cleared.
   */
  handleApply: (period: Period) => void;
}

/** A date range picker: two taps choose the range. */
export function PeriodCalendar({ defaultValue = {}, onChange, handleApply }: PeriodCalendarProps) {
  const s = useStyles();
  const [period, setPeriod] = useState(defaultValue);
  // Taps and the clear button both go through here, so the state and the parent get the same
  // value.
  const pick = (next: Period) => {
    setPeriod(next);
    onChange?.(next);
  };
  // Kept apart from the range: the arrows change it, while picking and clearing leave the month in
  // view.
  const [month, setMonth] = useState(() => monthOf(new Date()));
  // The grid draws from these bounds, whereas the rows below show from and to as they are stored.
  const [first, last] = periodBounds(period);
  const today = useToday();
  // Day strings put the year first and pad with zeros, so comparing them as text follows the
  // calendar. Both ends count: 2026-03-08 to 2026-03-10 fills three days. While a bound is
  // missing, no day is filled. If both bounds are the same day, its band is rounded on both sides.
  const isInPeriod = (day: string) => !!first && !!last && day >= first && day <= last;
  return (
    <View>
      <View style={s.month}>
        <MonthGrid
          month={month}
          onPrev={() => setMonth(month - 1)}
          onNext={() => setMonth(month + 1)}
          isSelected={isInPeriod}
          onPress={(day) => pick(applyDayTap(period, day))}
        >
          {(day) => (
            <View style={[s.band, isInPeriod(day) && s.chosen, day === first && s.start, day === last && s.end]}>
              <Text style={[s.day, day === today && s.today, isInPeriod(day) && s.chosenDay]}>
                {Number(day.slice(-2))}
              </Text>
            </View>
          )}
        </MonthGrid>
      </View>
      <EndpointRow name={t('periodCalendar.from')} day={period.from} />
      <EndpointRow name={t('periodCalendar.to')} day={period.to} />
      <View style={s.buttons}>
        <Button type="flat" text="periodCalendar.clear" onPress={() => pick({})} />
        <View style={s.apply}>
          <Button text="periodCalendar.apply" onPress={() => handleApply(period)} />
        </View>
      </View>
    </View>
  );
}

/**
 * An end that is null, undefined or empty shows as two dashes, so the row keeps its place.
 */
function EndpointRow({ name, day }: { name: string; day?: string | null }) {
  const s = useStyles();
  return (
    <View style={s.line}>
      <Text style={s.text}>{name}</Text>
      <Text style={s.text}>{day ? formatDay(day) : '--'}</Text>
    </View>
  );
}

const useStyles = styles((colors) => ({
  month: { minHeight: 342 }, // fits six weeks, so the content below doesn't jump
  band: { height: 36, alignItems: 'center', justifyContent: 'center' },
  chosen: { backgroundColor: colors.mainColor },
  start: { borderTopLeftRadius: 18, borderBottomLeftRadius: 18 },
  end: { borderTopRightRadius: 18, borderBottomRightRadius: 18 },
  day: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  today: { fontWeight: '700', color: colors.mainText },
  chosenDay: { color: colors.buttonText },
  line: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 16, marginTop: 16 },
  text: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 24, paddingHorizontal: 16 },
  apply: { flex: 1 },
}));
