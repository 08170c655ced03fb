/*
 * Shows an event's forecast from a day record, an hourly record or both, and renders nothing when
 * neither suits the event. A timed event prefers the hourly record for its summary and falls back
 * to the day's; an all-day event takes its summary from the day alone. Whichever summary is
 * chosen, the strip of hours follows if there are any, and the publication time closes the
 * section.
 */
import dayjs from 'dayjs';
import { View } from 'react-native';
import type { EventDayWeather, EventHourWeather, EventRecord } from '@/api/records';
import { t, textOf } from '@/i18n/t';
import { styles } from '@/theme/theme';
import { forecastIcon, isForecast, observationIcon } from '@/utils/weather';
import { Hours } from './Hours';
import { Figure, Figures, Head, Remark, Temperature, windText } from './parts';

interface ForecastProps {
  event: EventRecord;
  day?: Partial<EventDayWeather>;
  hours?: Partial<EventHourWeather>;
}

/** An event's forecast: hourly if available, otherwise for the day. */
export function Forecast({ event, day, hours }: ForecastProps) {
  const s = useStyles();
  const hasDay = isForecast(day);
  const hasHours = !!hours?.forecasts?.length;
  // An all-day event needs the day record, since the hourly summary is about a starting hour. With
  // hours but no day, a timed event still renders while an all-day one gives null.
  if (!hasDay && (event.allDay || !hasHours)) return null;
  // Only a non-empty `forecasts` has been checked; the cast takes the record's other fields for
  // granted. `byHour` also decides whose `initialTime` is shown, so the hours win over the day
  // even for an all-day event.
  const byHour = hasHours ? (hours as EventHourWeather) : undefined;
  return (
    <View style={s.weather}>
      {byHour && !event.allDay ? <StartForecast weather={byHour} /> : hasDay && <DayForecast weather={day} />}
      {byHour && (
        <>
          <Remark>{dayjs(event.startsAt).format('MM/DD')}</Remark>
          <Hours event={event} forecasts={byHour.forecasts} />
        </>
      )}
      <Remark isRight>
        {t('weatherPublished', { date: dayjs((byHour ?? day)?.initialTime).format('MM/DD HH:mm') })}
      </Remark>
    </View>
  );
}

function DayForecast({ weather }: { weather: EventDayWeather }) {
  const { pointName, weatherTelop, maxTemp, minTemp, probPrecip } = weather;
  return (
    <>
      <Head>{t('hourWeatherTitle', { city: pointName })}</Head>
      <Remark>{textOf(`weatherTelopText.${weatherTelop}`)}</Remark>
      <Figures icon={forecastIcon(weatherTelop)}>
        <Figure isFirst name={t('maxTemp')} value={`${maxTemp}`} unit="°C" />
        <Figure name={t('minTemp')} value={`${minTemp}`} unit="°C" />
        <Figure name={t('precipitation')} value={`${probPrecip}%`} />
      </Figures>
    </>
  );
}

/** The forecast for the hour in which the event starts. */
function StartForecast({ weather }: { weather: EventHourWeather }) {
  const { pointName, weatherCode, temp, probPrecip, humidity } = weather;
  return (
    <>
      <Head>{t('hourWeatherTitle', { city: pointName })}</Head>
      <Remark>{t('eventStartWeather')}</Remark>
      <Figures icon={observationIcon(weatherCode)}>
        <Temperature temp={temp} text={textOf(`weatherCodeText.${weatherCode}`)} />
        <Figure isFirst shrinks name={t('precipitation')} value={`${probPrecip}%`} />
        <Figure name={t('humidity')} value={`${humidity}%`} />
        <Figure name={t('wind')} value={windText(weather)} />
      </Figures>
    </>
  );
}

const useStyles = styles(() => ({ weather: { padding: 16, gap: 8 } }));
