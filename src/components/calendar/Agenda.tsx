import { type ReactElement, useRef, useState } from 'react';
import { ActivityIndicator, Pressable, Text, View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { t } from '@/i18n/t';
import { Animated } from '@/platform/animated';
import { styles, useTheme } from '@/theme/theme';
import { dayText } from '@/utils/dates';
import { Icon } from '../Icon';
import type { Marks } from './Day';
import { Days, type DaysRef, type Entry } from './Days';
import { Months, type MonthsRef } from './Months';
import { dayOf, monthOf, say, weekIndex, weekOf } from './month';
import { ROW, Week, WeekDays } from './Week';

interface AgendaProps<T> {
  items: Record<string, readonly T[]>;
  marks: Marks;
  /** The chosen day, which is also the one at the top of the list. */
  selected: string;
  row: (item: T) => ReactElement;
  refreshing?: boolean;
  /** People turned to a day, in the calendar or by scrolling. */
  onDay: (day: string) => void;
  /** The month of this day comes into view. */
  onMonth: (day: string) => void;
  /** "Today" was pressed. */
  onToday: () => void;
}

const HEAD = 44 + 18;
const KNOB = 20;
/** With one week in view. */
const CLOSED = HEAD + ROW + KNOB;
/** How long a month has to stay in view before it is loaded. */
const REST = 200;

/** A list of days below a calendar of one week, which opens to months when it is pulled down. */
export function Agenda<T extends Entry>(props: AgendaProps<T>) {
  const { items, marks, selected, row, refreshing, onDay, onMonth, onToday } = props;
  const s = useStyles();
  const colors = useTheme();
  const days = useRef<DaysRef>(null);
  const list = useRef<MonthsRef>(null);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [first] = useState(selected); // the list isn't drawn anew for every day that it passes
  const [height, setHeight] = useState(0);
  const [isOpen, setOpen] = useState(false);
  /** The months are there as long as something of them can be seen. */
  const [months, setMonths] = useState<'none' | 'coming' | 'shown'>('none');
  const [month, setMonth] = useState(0);
  const open = useSharedValue(0);
  const start = useSharedValue(0);
  /** Where the selected week lies among the months: closed, it is what shows of them. */
  const top = useSharedValue(0);
  const way = Math.max(1, height - CLOSED);

  /** Where a day's week lies, so that it stays in sight while the rest folds up. */
  const placeOf = (day: string) => {
    const y = list.current?.topOf(day) ?? 0;
    return y > 0 && y < height - HEAD - KNOB ? y : 0;
  };
  const begin = () => {
    if (months === 'none') {
      setMonth(monthOf(selected));
      setMonths('coming');
      top.set(ROW * (1 + weekIndex(selected)));
    } else top.set(placeOf(selected));
  };
  const settle = (isWanted: boolean) => {
    setOpen(isWanted);
    const end = () => setMonths('none');
    open.set(
      withTiming(isWanted ? 1 : 0, { duration: 250 }, (finished) => {
        'worklet';
        if (finished && !isWanted) scheduleOnRN(end);
      }),
    );
  };
  const toggle = (isWanted: boolean) => {
    begin();
    settle(isWanted);
  };
  const choose = (day: string) => {
    top.set(placeOf(day));
    if (isOpen) settle(false);
    days.current?.scrollTo(day);
    onDay(day);
    onMonth(day);
  };
  const turnTo = (next: number) => {
    setMonth(next);
    clearTimeout(rest.current);
    rest.current = setTimeout(() => onMonth(dayText(dayOf(next))), REST); // nothing is loaded for what flies past
  };
  const today = dayText(new Date());

  const pull = usePanGesture({
    activeOffsetY: [-8, 8],
    hitSlop: isOpen ? { bottom: 0, height: 44 } : undefined, // the months scroll themselves
    onActivate: () => {
      'worklet';
      start.set(open.get());
      scheduleOnRN(begin);
    },
    onUpdate: ({ translationY }) => {
      'worklet';
      open.set(Math.min(1, Math.max(0, start.get() + translationY / way)));
    },
    onDeactivate: ({ velocityY }) => {
      'worklet';
      scheduleOnRN(settle, velocityY > 300 || (velocityY > -300 && open.get() > 0.5));
    },
  });
  const pane = useAnimatedStyle(() => ({ height: CLOSED + open.get() * way }));
  const lifted = useAnimatedStyle(() => ({ transform: [{ translateY: -top.get() * (1 - open.get()) }] }));

  return (
    <View style={s.page} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      <View style={s.days} aria-hidden={isOpen}>
        <Days ref={days} items={items} row={row} first={first} onDay={onDay} onMonth={onMonth} />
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
      <GestureDetector gesture={pull}>
        <Animated.View style={[s.pane, pane]}>
          <Pressable role="button" aria-expanded={isOpen} style={s.head} onPress={() => toggle(!isOpen)}>
            <Text role="heading" style={s.month}>
              {isOpen ? say(dayOf(month), { year: 'numeric' }) : say(selected, { year: 'numeric', month: 'long' })}
            </Text>
            <Icon name={isOpen ? 'arrow-drop-up' : 'arrow-drop-down'} color={colors.secondaryText} />
            {refreshing && <ActivityIndicator size="small" color={colors.mainColor} style={s.busy} />}
          </Pressable>
          <WeekDays of={weekOf(monthOf(selected), 0)} />
          <View style={s.body}>
            {months !== 'shown' && (
              <Week
                days={weekOf(monthOf(selected), weekIndex(selected))}
                marks={marks}
                selected={selected}
                onPress={choose}
              />
            )}
            {months !== 'none' && (
              <Animated.View
                style={[s.months, { height: height - HEAD - KNOB, opacity: months === 'shown' ? 1 : 0 }, lifted]}
              >
                <Months
                  ref={list}
                  marks={marks}
                  selected={selected}
                  onPress={choose}
                  onMonth={turnTo}
                  onLoad={() => setMonths('shown')}
                />
              </Animated.View>
            )}
          </View>
          <View style={s.foot}>
            <View style={s.knob} />
          </View>
        </Animated.View>
      </GestureDetector>
    </View>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, overflow: 'hidden', backgroundColor: colors.background },
  days: { flex: 1, marginTop: CLOSED },
  pane: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    overflow: 'hidden',
    backgroundColor: colors.calendarBackground,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
  },
  head: { flexDirection: 'row', alignItems: 'center', height: 44, paddingHorizontal: 16, outlineOffset: -3 },
  month: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.primaryText },
  busy: { marginLeft: 'auto' },
  body: { flex: 1, overflow: 'hidden' },
  months: { position: 'absolute', top: 0, left: 0, right: 0, backgroundColor: colors.calendarBackground },
  foot: { height: KNOB, alignItems: 'center', justifyContent: 'center' },
  knob: { width: 36, height: 5, borderRadius: 3, backgroundColor: colors.agendaKnobColor },
  today: {
    position: 'absolute',
    top: 16,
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
