/*
 * Lists the months around the selected day as one flat run of rows, a heading and then the weeks
 * of each month. Positions are computed, not measured: a row's index times WEEK_HEIGHT is its
 * offset, so headings and weeks must all have that height. Scrolling updates the stored offset,
 * from which the list reports the month at the top and tells its parent where a day's week lies in
 * the viewport.
 */
import { FlashList } from '@shopify/flash-list';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Text, View } from 'react-native';
import { styles } from '@/theme/theme';
import { ListScrollView } from '../layout/ScrollView';
import { Cell } from '../lists/Cell';
import type { DayMarks } from './DayCell';
import { daysOfWeek, firstDayOfMonth, formatCalendarName, monthOf, weekCount, weekIndex } from './month';
import { WEEK_HEIGHT, WeekRow } from './WeekRow';

interface Row {
  key: string;
  month: number;
  /** The week's index in the month; -1 is the month's heading. */
  week: number;
}

/** How many months are listed before and after the selected one. */
const MONTHS_AROUND = 50;

export interface MonthListRef {
  /** The distance from the top of the viewport to the day's week. */
  topOf: (day: string) => number;
}

interface MonthListProps {
  ref: Ref<MonthListRef>;
  marks: DayMarks;
  selected: string;
  onPress: (day: string) => void;
  /** Called when another month reaches the top. */
  onMonth: (month: number) => void;
  /** Called once the first rows are rendered. */
  onLoad: () => void;
}

/** A scrolling list of months that starts at the selected day's. */
export function MonthList({ ref, marks, selected, onPress, onMonth, onLoad }: MonthListProps) {
  const s = useStyles();
  // Built once, on mount. A later selection neither rebuilds the rows nor moves the list.
  const [data] = useState(() => rowsAround(monthOf(selected)));
  const [first] = useState(() => data.findIndex(({ month }) => month === monthOf(selected)));
  // Starts at the initial scroll position, so that topOf is right before the first scroll event.
  const offset = useRef(WEEK_HEIGHT * first);
  const month = useRef(monthOf(selected));
  // The 1 skips the heading. If a month's heading is row 10 and is scrolled to the top, a day with
  // week index 2 is in row 13, which gives 3 × WEEK_HEIGHT.
  useImperativeHandle(ref, () => ({
    topOf: (day) =>
      WEEK_HEIGHT * (data.findIndex((row) => row.month === monthOf(day)) + 1 + weekIndex(day)) - offset.current,
  }));
  const scroll = (y: number) => {
    offset.current = y;
    // Rounding down picks the row that crosses the upper edge: 2.5 rows down is row 2. Beyond
    // either end there is no row, and the last month stays.
    const top = data[Math.floor(y / WEEK_HEIGHT)]?.month;
    if (top === undefined || top === month.current) return;
    // Remembered before the callback, so further scrolling within this month reports nothing. The
    // opening month isn't reported either.
    month.current = top;
    onMonth(top);
  };
  return (
    <FlashList
      data={data}
      renderScrollComponent={ListScrollView}
      CellRendererComponent={Cell}
      extraData={[marks, selected]}
      initialScrollIndex={first}
      keyExtractor={({ key }) => key}
      getItemType={({ week }) => (week < 0 ? 'name' : 'week')}
      renderItem={({ item }) =>
        item.week < 0 ? (
          <View style={s.name}>
            <Text role="heading" allowFontScaling={false} style={s.text}>
              {formatCalendarName(firstDayOfMonth(item.month), 'MMMM')}
            </Text>
          </View>
        ) : (
          <MonthWeek month={item.month} week={item.week} marks={marks} selected={selected} onPress={onPress} />
        )
      }
      showsVerticalScrollIndicator={false}
      onScroll={({ nativeEvent }) => scroll(nativeEvent.contentOffset.y)}
      onLoad={onLoad}
    />
  );
}

function MonthWeek({
  month,
  week,
  selected,
  ...rest
}: Omit<Row, 'key'> & Pick<MonthListProps, 'marks' | 'selected' | 'onPress'>) {
  // Only a week that contains the selected day is told about it.
  const days = daysOfWeek(month, week);
  return <WeekRow days={days} month={month} selected={days.includes(selected) ? selected : undefined} {...rest} />;
}

/**
 * Covers 50 + 1 + 50 = 101 months. A month of five weeks gives six rows, with week running from -1
 * for the heading to 4.
 */
const rowsAround = (middle: number): Row[] =>
  Array.from({ length: 2 * MONTHS_AROUND + 1 }, (_, i) => middle - MONTHS_AROUND + i).flatMap((month) =>
    Array.from({ length: weekCount(month) + 1 }, (_, i) => ({ key: `${month} ${i}`, month, week: i - 1 })),
  );

const useStyles = styles((colors) => ({
  name: { height: WEEK_HEIGHT, justifyContent: 'flex-end', paddingHorizontal: 16, paddingBottom: 8 },
  text: { fontSize: 18, fontWeight: '600', color: colors.primaryText },
}));
