import { type ReactElement, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { useToday } from '@/utils/useTimeDependent';
import { type AgendaEntry, AgendaList, type AgendaListRef } from './AgendaList';
import type { DayMarks } from './DayCell';
import { COLLAPSED_HEIGHT, ExpandableCalendar } from './ExpandableCalendar';

interface AgendaProps<T> {
  items: Record<string, readonly T[]>;
  marks: DayMarks;
  /** The list shows this day at its top, also when something else selects it. */
  selected: string;
  row: (item: T) => ReactElement;
  refreshing?: boolean;
  /** The user picked a day or scrolled to it. */
  onDay: (day: string) => void;
  /** Called with a day of the month that comes into view. */
  onMonth: (day: string) => void;
  onToday: () => void;
}

/** A list of days below a collapsible calendar. */
export function Agenda<T extends AgendaEntry>(props: AgendaProps<T>) {
  const { items, marks, selected, row, refreshing, onDay, onMonth, onToday } = props;
  const s = useStyles();
  const days = useRef<AgendaListRef>(null);
  const [initialDay] = useState(selected); // stays fixed, so that scrolling past a day doesn't re-render the list
  const [height, setHeight] = useState(0);
  const [isOpen, setOpen] = useState(false);
  const today = useToday();
  const shownDay = useRef(selected);
  const report = (day: string) => {
    shownDay.current = day;
    onDay(day);
  };
  const choose = (day: string) => {
    days.current?.scrollTo(day);
    report(day);
    onMonth(day);
  };
  const showSelected = useEffectEvent((day: string) => {
    if (day !== shownDay.current) choose(day);
  });
  useEffect(() => showSelected(selected), [selected]);
  return (
    <View style={s.page} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      <ExpandableCalendar
        {...{ marks, selected, refreshing, height, isOpen, onMonth }}
        onOpen={setOpen}
        onPress={choose}
      />
      <View style={s.days} aria-hidden={isOpen} collapsable={false}>
        <AgendaList ref={days} items={items} row={row} initialDay={initialDay} onDay={report} onMonth={onMonth} />
        {selected !== today && (
          <Pressable
            role="button"
            hitSlop={8}
            style={({ pressed }) => [s.today, pressed && s.pressed]}
            onPress={() => {
              choose(today);
              onToday();
            }}
          >
            <Text style={s.todayText}>{t('today')}</Text>
          </Pressable>
        )}
      </View>
    </View>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, overflow: 'hidden', backgroundColor: colors.background },
  days: { flex: 1, marginTop: COLLAPSED_HEIGHT },
  today: {
    // Beside the add button, where it leaves the picked day's first entry free.
    position: 'absolute',
    bottom: layoutMetrics.actionButtonOffsetY + 10,
    alignSelf: 'center',
    width: 100,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '3px 3px 4px rgba(0, 0, 0, 0.3)',
    backgroundColor: colors.content,
  },
  pressed: { backgroundColor: colors.selectedRow },
  todayText: { fontSize: 14, lineHeight: 19, fontWeight: '700', color: colors.mainText },
}));
