/*
 * Puts an event's date and weather in a narrow column beside its title, author and publish level.
 * The author opens the member's page, the chip opens a modal for the publish status, and the
 * weather calls `onPressWeather`. The weather comes from two sources, the forecast in the store
 * and the observation in the event's record, and its place may be reserved while the forecast
 * loads.
 */
import dayjs from 'dayjs';
import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import type { EventRecord } from '@/api/records';
import { Icon, type IconName } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { openMember } from '@/navigation/openers/openMember';
import type { ScreenContext } from '@/navigation/screen';
import { PublishStatusChip } from '@/screens/shared/publishing/PublishStatusChip';
import { useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { forecastIcon, getWeatherIcon, isForecast, mayHaveForecast } from '@/utils/weather';

interface EventHeaderProps extends ScreenContext {
  event: EventRecord;
  onPressWeather: () => unknown;
}

/** The event's date and weather, beside its title, author and publish level. */
export function EventHeader({ event, onPressWeather, ...context }: EventHeaderProps) {
  const s = useStyles();
  // `userId.Int64` is used only behind the check of `userId.Valid`, so an event without an author
  // shows no name and can't open a member.
  const { title, startsAt, userId, userName, publishLevel } = event;
  const start = dayjs(startsAt);
  return (
    <View style={s.row}>
      <View style={s.date}>
        <Text style={s.month}>{start.format('MMM')}</Text>
        <Text style={s.day}>{`${start.date()}${t('day')}`}</Text>
        <Weather event={event} onPress={onPressWeather} />
      </View>
      <View style={s.texts}>
        <Text role="heading" style={s.title}>
          {title}
        </Text>
        <View style={s.about}>
          {userId.Valid && (
            <Text role="button" style={s.author} onPress={() => openMember(context, { userId: userId.Int64 })}>
              {userName.String}
            </Text>
          )}
          <View>
            <PublishStatusChip
              transparent
              level={publishLevel}
              onPress={() => context.navigator.showBottomModal('EventPublishStatusModal')}
            />
          </View>
        </View>
      </View>
    </View>
  );
}

/**
 * Shows the forecast, the observation or both in one pressable column, and isn't pressable while
 * there is neither.
 */
function Weather({ event, onPress }: { event: EventRecord; onPress: () => unknown }) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  // Data that has loaded but isn't a forecast is treated as none, so the fields read below exist
  // whenever `forecast` is set.
  const forecast = useStore(({ eventDayWeather: { loaded, data } }) => (loaded && isForecast(data) ? data : undefined));
  const isLoaded = useStore(({ eventDayWeather }) => eventDayWeather.loaded);
  // Worked out once, when the component mounts. If the slice had already loaded without a
  // forecast, no space is kept; if it was still loading, the space stays even when no forecast
  // comes, so the header doesn't shrink.
  const [isExpected] = useState(!isLoaded && mayHaveForecast(event)); // its place is kept, so that nothing moves
  // Comes with the event itself, so it can be shown before the forecast has loaded.
  const { weatherObservation: seen } = event;
  const icon = (name?: IconName) => <Icon name={name} size={24} color={secondaryText} />;
  // The reserved height of 60 is that of a forecast alone: an icon of 24, two lines of 16 and two
  // gaps of 2. A change to those sizes has to be matched in `expected`.
  if (!forecast && !seen) return isExpected && <View style={s.expected} />;
  return (
    <Pressable role="button" style={s.weather} onPress={() => onPress()}>
      {forecast && (
        <>
          {icon(forecastIcon(forecast.weatherTelop))}
          <Text style={s.degrees}>
            <Text style={s.high}>{`${forecast.maxTemp}°`}</Text>
            {' | '}
            <Text style={s.low}>{`${forecast.minTemp}°`}</Text>
          </Text>
          <Text style={s.degrees}>{`${forecast.probPrecip}%`}</Text>
        </>
      )}
      {seen && (
        <>
          {icon(getWeatherIcon(event))}
          <Text style={s.degrees}>{`${seen.temp}°`}</Text>
        </>
      )}
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  row: { flexDirection: 'row', gap: 16 },
  date: { minWidth: 56, alignItems: 'center' },
  month: { fontSize: 14, lineHeight: 19, color: colors.secondaryText },
  day: { fontSize: 28, lineHeight: 36, color: colors.primaryText },
  weather: { minHeight: 44, alignItems: 'center', justifyContent: 'center', gap: 2 },
  expected: { height: 60 },
  degrees: { fontSize: 12, lineHeight: 16, color: colors.secondaryText },
  high: { color: colors.errorText },
  low: { color: colors.textLink },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 20, lineHeight: 27, fontWeight: '600', color: colors.primaryText },
  about: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  author: { fontSize: 14, lineHeight: 20, paddingVertical: 6, color: colors.secondaryText },
}));
