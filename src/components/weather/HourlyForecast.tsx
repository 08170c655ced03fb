/*
 * Draws a horizontal strip with one fixed-width column per hour and a single temperature graph
 * laid over them. The event decides which hours are highlighted and where the strip starts; the
 * first render holds just the columns around that position, and scrolling away from it brings in
 * the rest. Graph and columns line up because both count in `HOUR_WIDTH` and follow the order of
 * `forecasts`.
 */
import dayjs from 'dayjs';
import { type ComponentRef, useRef, useState } from 'react';
import { Text, useWindowDimensions, View } from 'react-native';
import type { EventRecord, HourForecast } from '@/api/records';
import { readableTextColor } from '@/theme/contrast';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';
import { observationIcon } from '@/utils/weather';
import { Icon } from '../icons/Icon';
import { keyboardScrollProps } from '../layout/keyboardScrollProps';
import { ScrollView } from '../layout/ScrollView';
import { type Hour, highlightEventHours } from './highlightEventHours';
import { HOUR_WIDTH, TemperatureGraph } from './TemperatureGraph';

/** The hourly forecast, initially scrolled to the event. */
export function HourlyForecast({ event, forecasts }: { event: EventRecord; forecasts: readonly HourForecast[] }) {
  const s = useStyles();
  const { width } = useWindowDimensions();
  const strip = useRef<ComponentRef<typeof ScrollView>>(null);
  // A window 390 wide gives 390 / 50 = 7.8, so 8 columns.
  const visible = Math.round(width / HOUR_WIDTH);
  const { hours, first } = highlightEventHours(event, forecasts, visible);
  // Only the visible hours render until the user scrolls: the whole strip costs more than the rest of the event page.
  const [hasScrolled, setHasScrolled] = useState(false);
  // The column at the left edge once the strip has stopped at its end. `first` can equal
  // `hours.length`: with 48 hours, 8 visible and `first` 48, `left` is 40. `onScroll` compares
  // with this value, otherwise the initial jump would count as scrolling by the user.
  const left = Math.min(first, Math.max(0, hours.length - visible));
  // One spare column on each side covers a partly visible one, and `slice` cuts off an end beyond
  // the last hour. The empty view as wide as `from` columns keeps the others in place. The row is
  // as wide as all hours from the start, so rendering the rest does not change the content size
  // and trigger the jump to `first` again.
  const [from, to] = hasScrolled ? [0, hours.length] : [Math.max(0, left - 1), left + visible + 1];
  return (
    <ScrollView
      ref={strip}
      horizontal
      {...keyboardScrollProps}
      showsHorizontalScrollIndicator={false}
      style={s.strip}
      scrollEventThrottle={32}
      onScroll={({ nativeEvent }) =>
        Math.round(nativeEvent.contentOffset.x / HOUR_WIDTH) !== left && setHasScrolled(true)
      }
      onContentSizeChange={() => strip.current?.scrollTo({ x: HOUR_WIDTH * first, animated: false })}
    >
      <View style={[s.columns, { width: HOUR_WIDTH * hours.length }]}>
        <View style={s.graph} aria-hidden>
          <TemperatureGraph temperatures={forecasts.map(({ temp }) => temp)} />
        </View>
        <View style={{ width: HOUR_WIDTH * from }} />
        {hours.slice(from, to).map((hour, i) => (
          <Column
            key={hour.forecastTime}
            hour={hour}
            isFirst={!hours[from + i - 1]?.highLight}
            isLast={!hours[from + i + 1]?.highLight}
          />
        ))}
      </View>
    </ScrollView>
  );
}

/**
 * Inclusive: 50% already appears in bold.
 */
const RAIN_LIKELY_PERCENT = 50;

/**
 * `isFirst` and `isLast` matter for a highlighted hour only, where they round the outer corners of
 * the block. A single highlighted hour is both and gets all four.
 */
function Column({ hour, isFirst, isLast }: { hour: Hour; isFirst: boolean; isLast: boolean }) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  const { forecastTime, temp, weatherCode, probPrecip, highLight } = hour;
  const icon = observationIcon(weatherCode);
  return (
    <View
      accessible
      style={[s.column, highLight && s.highlighted, highLight && isFirst && s.first, highLight && isLast && s.last]}
    >
      <Text maxFontSizeMultiplier={maxTextScale.fixed} style={s.text}>
        {dayjs(forecastTime).format('HH')}
      </Text>
      <View style={s.icon}>
        <Icon name={icon} color={secondaryText} />
      </View>
      <Text
        maxFontSizeMultiplier={maxTextScale.fixed}
        style={[s.text, probPrecip >= RAIN_LIKELY_PERCENT && s.rain]}
      >{`${probPrecip}%`}</Text>
      <View style={s.band} />
      <Text maxFontSizeMultiplier={maxTextScale.fixed} style={s.text}>{`${temp}°`}</Text>
    </View>
  );
}

/**
 * The row heights are fixed because the graph's `top` is summed from them: the band starts at 8 +
 * 20 + 28 + 20 = 76, and 10 more centres the graph, 60 high, in its 80. A change to the rows above
 * the band has to go into that sum too.
 */
const LINE_HEIGHT = 20;
const ICON_HEIGHT = 28;
const useStyles = styles((colors) => ({
  strip: { marginHorizontal: -16 },
  columns: { flexDirection: 'row' },
  /** Positioned over the columns' empty `band`. */
  graph: { position: 'absolute', left: 0, top: 8 + LINE_HEIGHT + ICON_HEIGHT + LINE_HEIGHT + 10 },
  column: { width: HOUR_WIDTH, paddingVertical: 8, alignItems: 'center' },
  highlighted: { backgroundColor: colors.weather.graphHighlightColor },
  first: { borderTopLeftRadius: 4, borderBottomLeftRadius: 4 },
  last: { borderTopRightRadius: 4, borderBottomRightRadius: 4 },
  icon: { height: ICON_HEIGHT, justifyContent: 'center' },
  band: { height: 80 },
  text: { height: LINE_HEIGHT, fontSize: 13, lineHeight: LINE_HEIGHT, color: colors.primaryText },
  rain: { fontWeight: '700', color: readableTextColor('rgb(73, 167, 253)', colors.content) },
}));
