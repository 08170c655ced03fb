import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, Pressable, Text, View } from 'react-native';
import { Animated, scheduleOnRN, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animated';
import { GestureDetector, usePanGesture } from '@/platform/gestures';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';
import { formatDay } from '@/utils/dates';
import { Icon } from '../icons/Icon';
import type { DayMarks } from './DayCell';
import { MonthList, type MonthListRef } from './MonthList';
import { daysOfWeek, firstDayOfMonth, formatHeading, monthOf, weekIndex } from './month';
import { WEEK_HEIGHT, WeekdayNames, WeekRow } from './WeekRow';

interface ExpandableCalendarProps {
  marks: DayMarks;
  selected: string;
  refreshing?: boolean;
  /** The height when expanded. */
  height: number;
  isOpen: boolean;
  onOpen: (isOpen: boolean) => void;
  onPress: (day: string) => void;
  /** Called with a day of the month that the user has stopped at. */
  onMonth: (day: string) => void;
}

const HEADER_HEIGHT = 44 + 18;
const HANDLE_HEIGHT = 20;
/** The height when collapsed to one week. */
export const COLLAPSED_HEIGHT = HEADER_HEIGHT + WEEK_HEIGHT + HANDLE_HEIGHT;
/** How long a month has to stay in view before it is loaded. */
const MONTH_IDLE_MS = 200;

/** A one-week calendar that expands to a list of months on a pull down or a tap on its heading. */
export function ExpandableCalendar(props: ExpandableCalendarProps) {
  const { marks, selected, refreshing, height, isOpen, onOpen, onPress, onMonth } = props;
  const s = useStyles();
  const colors = useTheme();
  const list = useRef<MonthListRef>(null);
  const idleTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const pulledAt = useRef(0);
  /** The month list is only mounted while part of it is visible. */
  const [months, setMonths] = useState<'none' | 'coming' | 'shown'>('none');
  const [month, setMonth] = useState(0);
  const progress = useSharedValue(0);
  const start = useSharedValue(0);
  /** The selected week's offset in the month list. Collapsing shifts the list up by this much. */
  const top = useSharedValue(0);
  const dragRange = Math.max(1, height - COLLAPSED_HEIGHT);

  /** The offset of a day's week, or 0 if it is scrolled out of view. */
  const weekOffset = (day: string) => {
    const y = list.current?.topOf(day) ?? 0;
    return y > 0 && y < height - HEADER_HEIGHT - HANDLE_HEIGHT ? y : 0;
  };
  const prepareMonths = () => {
    if (months === 'none') {
      setMonth(monthOf(selected));
      setMonths('coming');
      top.set(WEEK_HEIGHT * (1 + weekIndex(selected)));
    } else top.set(weekOffset(selected));
  };
  const animateTo = (shouldOpen: boolean) => {
    onOpen(shouldOpen);
    const end = () => setMonths('none');
    progress.set(
      withTiming(shouldOpen ? 1 : 0, { duration: 250 }, (finished) => {
        'worklet';
        if (finished && !shouldOpen) scheduleOnRN(end);
      }),
    );
  };
  /** A mouse drag ends with a click on the element that it started on, which must be ignored. */
  const isClick = () => Date.now() - pulledAt.current > 100;
  const release = (shouldOpen: boolean) => {
    pulledAt.current = Date.now();
    animateTo(shouldOpen);
  };
  const toggle = (shouldOpen: boolean) => {
    if (!isClick()) return;
    prepareMonths();
    animateTo(shouldOpen);
  };
  const choose = (day: string) => {
    if (!isClick()) return;
    top.set(weekOffset(day));
    if (isOpen) animateTo(false);
    onPress(day);
  };
  const showWeek = useEffectEvent((day: string) => {
    if (!isOpen) return;
    top.set(weekOffset(day));
    animateTo(false);
  });
  useEffect(() => showWeek(selected), [selected]); // also when something else selects another day
  const handleMonthChange = (next: number) => {
    setMonth(next);
    clearTimeout(idleTimer.current);
    // Months that scroll past quickly aren't loaded.
    idleTimer.current = setTimeout(() => onMonth(formatDay(firstDayOfMonth(next))), MONTH_IDLE_MS);
  };

  const pull = usePanGesture({
    activeOffsetY: [-8, 8],
    hitSlop: isOpen ? { bottom: 0, height: 44 } : undefined, // the month list handles its own scrolling
    onActivate: () => {
      'worklet';
      start.set(progress.get());
      scheduleOnRN(prepareMonths);
    },
    onUpdate: ({ translationY }) => {
      'worklet';
      progress.set(Math.min(1, Math.max(0, start.get() + translationY / dragRange)));
    },
    onDeactivate: ({ velocityY }) => {
      'worklet';
      scheduleOnRN(release, velocityY > 300 || (velocityY > -300 && progress.get() > 0.5));
    },
  });
  const pane = useAnimatedStyle(() => ({ height: COLLAPSED_HEIGHT + progress.get() * dragRange }));
  const monthsShift = useAnimatedStyle(() => ({ transform: [{ translateY: -top.get() * (1 - progress.get()) }] }));

  return (
    <GestureDetector gesture={pull}>
      <Animated.View style={[s.pane, pane]}>
        <Pressable role="button" aria-expanded={isOpen} style={s.head} onPress={() => toggle(!isOpen)}>
          <Text role="heading" maxFontSizeMultiplier={maxTextScale.column} style={s.month}>
            {isOpen
              ? formatHeading(firstDayOfMonth(month), { year: 'numeric' })
              : formatHeading(selected, { year: 'numeric', month: 'long' })}
          </Text>
          <Icon name={isOpen ? 'arrow-drop-up' : 'arrow-drop-down'} color={colors.secondaryText} />
          {refreshing && <ActivityIndicator size="small" color={colors.mainColor} style={s.busy} />}
        </Pressable>
        <WeekdayNames of={daysOfWeek(monthOf(selected), 0)} />
        <View style={s.body}>
          {/* Stays mounted under the month list, so that a drag that started on one of its days continues. */}
          <View aria-hidden={months === 'shown'} collapsable={false}>
            <WeekRow
              days={daysOfWeek(monthOf(selected), weekIndex(selected))}
              marks={marks}
              selected={selected}
              onPress={choose}
            />
          </View>
          {months !== 'none' && (
            <Animated.View
              style={[
                s.months,
                { height: height - HEADER_HEIGHT - HANDLE_HEIGHT, opacity: months === 'shown' ? 1 : 0 },
                monthsShift,
              ]}
            >
              <MonthList
                ref={list}
                marks={marks}
                selected={selected}
                onPress={choose}
                onMonth={handleMonthChange}
                onLoad={() => setMonths('shown')}
              />
            </Animated.View>
          )}
        </View>
        <View style={s.footer}>
          <View style={s.knob} />
        </View>
      </Animated.View>
    </GestureDetector>
  );
}

const useStyles = styles((colors) => ({
  pane: {
    position: 'absolute',
    zIndex: 1, // above the days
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
  footer: { height: HANDLE_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  knob: { width: 36, height: 5, borderRadius: 3, backgroundColor: colors.agendaKnobColor },
}));
