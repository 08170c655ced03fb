import { useRef, useState } from 'react';
import { ActivityIndicator, Pressable, Text, View } from 'react-native';
import { Animated, scheduleOnRN, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animated';
import { GestureDetector, usePanGesture } from '@/platform/gestures';
import { styles, useTheme } from '@/theme/theme';
import { dayText } from '@/utils/dates';
import { Icon } from '../Icon';
import type { Marks } from './Day';
import { Months, type MonthsRef } from './Months';
import { dayOf, headingOf, monthOf, weekIndex, weekOf } from './month';
import { ROW, Week, WeekDays } from './Week';

interface PulledCalendarProps {
  marks: Marks;
  selected: string;
  refreshing?: boolean;
  /** Of the whole page, which it covers when it is open. */
  height: number;
  isOpen: boolean;
  onOpen: (isOpen: boolean) => void;
  onPress: (day: string) => void;
  /** The month of this day stays in view. */
  onMonth: (day: string) => void;
}

const HEAD = 44 + 18;
const KNOB = 20;
/** With one week in view. */
export const CLOSED = HEAD + ROW + KNOB;
/** How long a month has to stay in view before it is loaded. */
const REST = 200;

/** A calendar of one week, which opens to months when it is pulled down or its name is pressed. */
export function PulledCalendar(props: PulledCalendarProps) {
  const { marks, selected, refreshing, height, isOpen, onOpen, onPress, onMonth } = props;
  const s = useStyles();
  const colors = useTheme();
  const list = useRef<MonthsRef>(null);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  const pulledAt = useRef(0);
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
    onOpen(isWanted);
    const end = () => setMonths('none');
    open.set(
      withTiming(isWanted ? 1 : 0, { duration: 250 }, (finished) => {
        'worklet';
        if (finished && !isWanted) scheduleOnRN(end);
      }),
    );
  };
  /** With a mouse a pull ends as a click on what it began on. */
  const isClick = () => Date.now() - pulledAt.current > 100;
  const release = (isWanted: boolean) => {
    pulledAt.current = Date.now();
    settle(isWanted);
  };
  const toggle = (isWanted: boolean) => {
    if (!isClick()) return;
    begin();
    settle(isWanted);
  };
  const choose = (day: string) => {
    if (!isClick()) return;
    top.set(placeOf(day));
    if (isOpen) settle(false);
    onPress(day);
  };
  const turnTo = (next: number) => {
    setMonth(next);
    clearTimeout(rest.current);
    rest.current = setTimeout(() => onMonth(dayText(dayOf(next))), REST); // nothing is loaded for what flies past
  };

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
      scheduleOnRN(release, velocityY > 300 || (velocityY > -300 && open.get() > 0.5));
    },
  });
  const pane = useAnimatedStyle(() => ({ height: CLOSED + open.get() * way }));
  const lifted = useAnimatedStyle(() => ({ transform: [{ translateY: -top.get() * (1 - open.get()) }] }));

  return (
    <GestureDetector gesture={pull}>
      <Animated.View style={[s.pane, pane]}>
        <Pressable role="button" aria-expanded={isOpen} style={s.head} onPress={() => toggle(!isOpen)}>
          <Text role="heading" style={s.month}>
            {isOpen
              ? headingOf(dayOf(month), { year: 'numeric' })
              : headingOf(selected, { year: 'numeric', month: 'long' })}
          </Text>
          <Icon name={isOpen ? 'arrow-drop-up' : 'arrow-drop-down'} color={colors.secondaryText} />
          {refreshing && <ActivityIndicator size="small" color={colors.mainColor} style={s.busy} />}
        </Pressable>
        <WeekDays of={weekOf(monthOf(selected), 0)} />
        <View style={s.body}>
          {/* It stays below the months: a pull that began on one of its days goes on. */}
          <View aria-hidden={months === 'shown'}>
            <Week
              days={weekOf(monthOf(selected), weekIndex(selected))}
              marks={marks}
              selected={selected}
              onPress={choose}
            />
          </View>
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
  );
}

const useStyles = styles((colors) => ({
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
}));
