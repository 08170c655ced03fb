/*
 * Lays out a month as rows of weekdays under a bar with its name and two arrow buttons. The parent
 * owns the month: the arrows only call back, and the grid changes when a new month number comes
 * in. What a day looks like is left to the render function passed as children, while the grid
 * itself handles presses and accessibility.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { animateNext } from '@/platform/animateNext';
import { styles } from '@/theme/theme';
import { IconButton } from '../buttons/IconButton';
import { selectedButtonProps } from '../buttons/selectedButtonProps';
import { dayAccessibilityLabel, daysOfWeek, firstDayOfMonth, formatHeading, monthOf, weekCount } from './month';
import { WeekdayNames } from './WeekRow';

interface MonthGridProps {
  month: number;
  onPrev: () => void;
  onNext: () => void;
  onPress: (day: string) => void;
  /** For screen readers only; `children` draws the selection. */
  isSelected: (day: string) => boolean;
  /** Renders a day cell. */
  children: (day: string) => ReactNode;
}

/** A month of pressable days, with previous and next buttons. */
export function MonthGrid({ month, onPrev, onNext, onPress, isSelected, children }: MonthGridProps) {
  const s = useStyles();
  // Wraps a callback into a press handler. The animation is requested first, so that it is in
  // place before the parent changes the month.
  const move = (by: () => void) => () => {
    animateNext(); // months differ in height
    by();
  };
  const cell = (day: string) => {
    // A week can reach into a neighbouring month. Such a day becomes an empty view that can't be
    // pressed but has the same flex, so the other days stay in their weekday columns.
    if (monthOf(day) !== month) return <View key={day} style={s.cell} />;
    return (
      <Pressable
        key={day}
        role="button"
        {...selectedButtonProps(isSelected(day))}
        accessibilityLabel={dayAccessibilityLabel(day)}
        style={s.cell}
        onPress={() => onPress(day)}
      >
        {children(day)}
      </Pressable>
    );
  };
  // The number of rows follows weekCount, so the height varies: five weeks take 5 × 46 = 230, six
  // take 276.
  return (
    <View>
      <View style={s.bar}>
        <IconButton icon="chevron-left" name={t('prevMonth')} onPress={move(onPrev)} />
        <Text role="heading" style={s.name}>
          {formatHeading(firstDayOfMonth(month), { month: 'long', year: 'numeric' })}
        </Text>
        <IconButton icon="chevron-right" name={t('nextMonth')} onPress={move(onNext)} />
      </View>
      <WeekdayNames of={daysOfWeek(month, 0)} />
      {Array.from({ length: weekCount(month) }, (_, i) => daysOfWeek(month, i)).map((days) => (
        <View key={days[0]} style={s.week}>
          {days.map(cell)}
        </View>
      ))}
    </View>
  );
}

const useStyles = styles((colors) => ({
  bar: { flexDirection: 'row', alignItems: 'center' },
  name: { flex: 1, fontSize: 16, fontWeight: '600', textAlign: 'center', color: colors.primaryText },
  week: { flexDirection: 'row', paddingHorizontal: 5 },
  cell: { flex: 1, height: 46, justifyContent: 'center', outlineOffset: -2 },
}));
