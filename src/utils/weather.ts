import dayjs from 'dayjs';
import type { EventDayWeather, EventRecord } from '@/api/records';
import type { IconName } from '@/img/icons/iconSets';

/** Forecast codes by icon name. */
const forecasts: Partial<Record<IconName, number[]>> = {
  Sunny: [100],
  SunnyCloudy: [101],
  SunnyRain: [102, 103],
  SunnySnow: [104, 105, 106, 107, 160, 170],
  'Sunny-Cloudy': [110, 111],
  'Sunny-Rain': [112, 113, 114],
  'Sunny-Snow': [115, 116, 117, 118, 181],
  Cloudy: [200],
  CloudySunny: [201],
  CloudyRain: [202, 203],
  CloudySnow: [204, 205, 206, 207, 260, 270],
  'Cloudy-Sunny': [210, 211],
  'Cloudy-Rain': [212, 213, 214],
  'Cloudy-Snow': [215, 216, 217, 218, 281],
  Rain: [300],
  RainSunny: [301],
  RainCloudy: [302],
  RainSnow: [303, 309],
  RainOSnow: [304, 340],
  Storm: [308],
  'Rain-Sunny': [311],
  'Rain-Cloudy': [313],
  'Rain-Snow': [314, 315],
  'Snow-Sunny': [316, 361, 411],
  'Snow-Cloudy': [317, 371, 413],
  Snow: [400],
  SnowSunny: [401],
  SnowCloudy: [402],
  SnowRain: [403, 409],
  Blizzard: [406, 407],
  'Snow-Rain': [414],
};
const observed: readonly IconName[] = ['Sunny', 'Cloudy', 'Rain', 'Snow', 'Snow'];

/** Undefined for an unknown code. */
export const forecastIcon = (code: number) =>
  (Object.keys(forecasts) as IconName[]).find((name) => forecasts[name]?.includes(code));
/** The icon for an observed or hourly weather code, 1 to 5. */
export const observationIcon = (code: number) => observed[code - 1];

export const getWeatherIcon = ({ weatherObservation: observation }: Pick<EventRecord, 'weatherObservation'>) =>
  observation && observationIcon(observation.weatherCode);

/** A record without hourly entries counts as having no forecast. */
export const isForecast = (weather?: Partial<EventDayWeather>): weather is EventDayWeather =>
  !!weather?.forecasts?.length;

/** About how far ahead there are forecasts. */
const FORECAST_DAYS = 10;

export function mayHaveForecast({ startsAt, location }: Pick<EventRecord, 'startsAt' | 'location'>) {
  const days = dayjs(startsAt).diff(dayjs(), 'day', true);
  return !!location?.latitude.Valid && days > 0 && days < FORECAST_DAYS;
}

export interface DayForecasts {
  loaded: boolean;
  data: readonly EventDayWeather[];
}
/** The forecast's line on an event's card. While it is still to come, a blank one keeps its place. */
export const forecastLine = (
  { loaded, data }: DayForecasts,
  event: Pick<EventRecord, 'id' | 'startsAt' | 'location'>,
): { iconName?: IconName; weatherInfoText: string } | undefined => {
  const isKnown = loaded || data.some(({ eventId }) => eventId === event.id);
  const blank = !isKnown && mayHaveForecast(event) ? { weatherInfoText: '\u00a0' } : undefined;
  return setDayWeatherInfo(data, event.id) ?? blank;
};

/** An event's day in one line: "18°/ 9° 30%". */
export function setDayWeatherInfo(list: readonly EventDayWeather[], eventId: number) {
  const weather = list.find((one) => one.eventId === eventId);
  if (!isForecast(weather)) return undefined;
  const { weatherTelop, maxTemp, minTemp, probPrecip } = weather;
  return {
    iconName: forecastIcon(weatherTelop),
    weatherInfoText: `${maxTemp}°/ ${minTemp}° ${probPrecip}%`,
    maxTemp,
    minTemp,
    probPrecip,
  };
}
