/*
 * Chooses which forecast an event gets and draws it as a block: a summary on top, the hourly list
 * if there is one, and the time of publication. A timed event with hourly data gets the summary
 * for its start; otherwise the summary is the day's. Both summaries fill the same header, note and
 * value components, so they look alike.
 */
import dayjs from 'dayjs';
import { View } from 'react-native';
import type { EventDayWeather, EventHourWeather, EventRecord } from '@/api/records';
import { t, translateDynamic } from '@/i18n/t';
import { styles } from '@/theme/theme';
import { forecastIcon, isForecast, observationIcon } from '@/utils/weather';
import { HourlyForecast } from './HourlyForecast';
import { Temperature, WeatherHeader, WeatherNote, WeatherValue, WeatherValues, windText } from './WeatherValues';

interface EventWeatherGraphProps {
  event: EventRecord;
  day?: Partial<EventDayWeather>;
  hours?: Partial<EventHourWeather>;
}

/** An event's forecast: hourly if available, otherwise for the day. */
export function EventWeatherGraph({ event, day, hours }: EventWeatherGraphProps) {
  const s = useStyles();
  const hasDay = isForecast(day);
  const hasHours = !!hours?.forecasts?.length;
  // An all-day event needs the day's forecast, even if hourly data came, because its summary is
  // built from that. A timed event can do with either. For example, an all-day event with hours
  // but no day shows nothing.
  if (!hasDay && (event.allDay || !hasHours)) return null;
  // The cast rests on `forecasts` being non-empty; the other fields are taken to be present along
  // with it.
  const byHour = hasHours ? (hours as EventHourWeather) : undefined;
  // An all-day event with both kinds shows the day's summary above the hourly list, and the
  // publication time is then that of the hourly data.
  return (
    <View style={s.weather}>
      {byHour && !event.allDay ? <StartForecast weather={byHour} /> : hasDay && <DayForecast weather={day} />}
      {byHour && (
        <>
          <WeatherNote>{dayjs(event.startsAt).format('MM/DD')}</WeatherNote>
          <HourlyForecast event={event} forecasts={byHour.forecasts} />
        </>
      )}
      <WeatherNote isRight>
        {t('weatherPublished', { date: dayjs((byHour ?? day)?.initialTime).format('MM/DD HH:mm') })}
      </WeatherNote>
    </View>
  );
}

/**
 * `weatherTelop` selects both the translated description and the icon, so the two agree.
 */
function DayForecast({ weather }: { weather: EventDayWeather }) {
  const { pointName, weatherTelop, maxTemp, minTemp, probPrecip } = weather;
  return (
    <>
      <WeatherHeader>{t('hourWeatherTitle', { city: pointName })}</WeatherHeader>
      <WeatherNote>{translateDynamic(`weatherTelopText.${weatherTelop}`)}</WeatherNote>
      <WeatherValues icon={forecastIcon(weatherTelop)}>
        <WeatherValue isFirst name={t('maxTemp')} value={`${maxTemp}`} unit="°C" />
        <WeatherValue name={t('minTemp')} value={`${minTemp}`} unit="°C" />
        <WeatherValue name={t('precipitation')} value={`${probPrecip}%`} />
      </WeatherValues>
    </>
  );
}

/** The forecast for the hour in which the event starts. */
function StartForecast({ weather }: { weather: EventHourWeather }) {
  // Here `weatherCode` selects text and icon, through `observationIcon` rather than the
  // `forecastIcon` of the day's summary.
  const { pointName, weatherCode, temp, probPrecip, humidity } = weather;
  return (
    <>
      <WeatherHeader>{t('hourWeatherTitle', { city: pointName })}</WeatherHeader>
      <WeatherNote>{t('eventStartWeather')}</WeatherNote>
      <WeatherValues
        icon={observationIcon(weatherCode)}
        temperature={<Temperature temp={temp} text={translateDynamic(`weatherCodeText.${weatherCode}`)} />}
      >
        <WeatherValue isFirst name={t('precipitation')} value={`${probPrecip}%`} />
        <WeatherValue name={t('humidity')} value={`${humidity}%`} />
        <WeatherValue name={t('wind')} value={windText(weather)} />
      </WeatherValues>
    </>
  );
}

const useStyles = styles((colors) => ({
  weather: { marginTop: 16, padding: 16, gap: 8, backgroundColor: colors.content },
}));
