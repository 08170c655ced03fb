// Made-up weather, computed from the place and time, so that the same request gets the same weather.
import type { EventDayWeather, EventHourWeather, WeatherObservation } from '../../src/api/records/index.ts';
import { dateTime, flag, json, list, number, readFields } from '../kit/fieldTypes.ts';
import { orNotFound } from '../kit/httpError.ts';
import { seededRandom } from '../kit/random.ts';
import type { Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { EVENT_PATH } from './eventRoute.ts';

/**
 * Computes weather from coordinates and a time instead of asking a service. `weatherAt` is the
 * single source: the day view samples it for 24 hours, the hour view for 48, and the observation
 * once at the event's start, so they agree with each other. Random numbers are seeded by the day,
 * which makes the values repeatable. The current time decides just whether a forecast or an
 * observation is given and when it was issued.
 */
const HOUR = 3_600_000;
const DAY = 24 * HOUR;
const FORECAST_DAYS = 10;

interface Coordinates {
  latitude: number;
  longitude: number;
}
/**
 * `weatherAt` tests for `weatherCode >= RAIN` to cover rain and snow, so these two have to stay
 * the highest codes.
 */
const SUNNY = 1;
const CLOUDY = 2;
const RAIN = 3;
const SNOW = 4;

/**
 * `day` counts whole UTC days. Clearness, humidity and wind depend on it and not on the hour, so
 * within a day just the temperature moves, and with it the choice between rain and snow.
 */
function weatherAt({ latitude, longitude }: Coordinates, time: number) {
  const day = Math.floor(time / DAY);
  const clearness = seededRandom(day + Math.round(latitude));
  const date = new Date(time);
  // Runs from about 1 in early July to about -1 in early January, and the other way round south of
  // the equator. Latitude 0 counts as north, as its sign would otherwise wipe out the seasons.
  const season =
    Math.cos(((date.getUTCMonth() - 6 + date.getUTCDate() / 30) / 12) * 2 * Math.PI) * Math.sign(latitude || 1);
  // Every 15 degrees of longitude shift the clock by an hour: 12:00 UTC at longitude 135 is hour
  // 21. The daily curve below peaks at hour 14.
  const solarHour = (time / HOUR + longitude / 15) % 24;
  const temp = Math.round(
    14 +
      10 * season -
      Math.abs(latitude - 35) / 3 +
      5 * Math.cos(((solarHour - 14) / 24) * 2 * Math.PI) +
      clearness * 4,
  );
  // With clearness 0.1, a temperature of -1 gives snow and 12 gives rain. A clearness of exactly
  // 0.5 is already sunny.
  const weatherCode = clearness < 0.2 ? (temp < 1 ? SNOW : RAIN) : clearness < 0.5 ? CLOUDY : SUNNY;
  // The chance of rain comes in steps of ten: for rain, a random 0.6 gives 7 + 1.2, rounded to 8,
  // so 80. Its random part and the wind ignore the place.
  return {
    temp,
    weatherCode,
    probPrecip:
      Math.round((weatherCode >= RAIN ? 70 : weatherCode === CLOUDY ? 30 : 0) / 10 + seededRandom(day) * 2) * 10,
    humidity: Math.round(45 + (1 - clearness) * 45),
    windDirection: Math.floor(seededRandom(day + 7) * 17),
    windSpeed: Math.round(seededRandom(day + 3) * 60) / 10,
  };
}
const telopByWeatherCode: Record<number, number> = { [SUNNY]: 100, [CLOUDY]: 200, [RAIN]: 300, [SNOW]: 400 };

type Event = Pick<Row<'events'>, 'startsAt' | 'endsAt'>;
/**
 * Rounds down to the last multiple of six hours in UTC, so at 14:20 the forecast dates from 12:00.
 */
const forecastIssuedAt = () => new Date(Math.floor(Date.now() / (6 * HOUR)) * 6 * HOUR).toISOString();
/**
 * An event under way still gets a forecast; one that has ended or starts ten or more days ahead
 * doesn't.
 */
const isInForecastRange = ({ startsAt, endsAt }: Event) =>
  Date.parse(endsAt) > Date.now() && Date.parse(startsAt) < Date.now() + FORECAST_DAYS * DAY;

function getDayWeather(
  eventId: number,
  event: Event,
  place: (Coordinates & { name?: string }) | undefined,
): EventDayWeather {
  const start = Date.parse(event.startsAt);
  // The 24 hours start at midnight UTC of the event's first day, so `hours[12]` is 12:00 UTC.
  // Without a place the list is empty.
  const hours = place
    ? Array.from({ length: 24 }, (_, hour) => weatherAt(place, start - (start % DAY) + hour * HOUR))
    : [];
  const noon = hours[12];
  // The extra argument of `Math.max` and `Math.min` makes both 0 without a place, where they would
  // be infinite. With a place, -99 and 99 lose to the computed temperatures.
  return {
    eventId,
    pointName: place?.name ?? '',
    initialTime: forecastIssuedAt(),
    weatherTelop: noon ? telopByWeatherCode[noon.weatherCode]! : 0,
    maxTemp: Math.max(...hours.map(({ temp }) => temp), noon ? -99 : 0),
    minTemp: Math.min(...hours.map(({ temp }) => temp), noon ? 99 : 0),
    probPrecip: noon?.probPrecip ?? 0,
    forecasts: noon && isInForecastRange(event) ? [noon] : [],
  };
}

function getHourWeather(event: Event, place: (Coordinates & { name: string }) | undefined): EventHourWeather {
  const start = Math.floor(Date.parse(event.startsAt) / HOUR) * HOUR;
  const hasForecast = place && isInForecastRange(event);
  const weatherAtStart = weatherAt(place ?? { latitude: 0, longitude: 0 }, start);
  // Without a place the values are those of latitude and longitude 0, and just the forecasts are
  // empty. Otherwise these run from 12 hours before the start to 35 after: for 15:00, from 03:00
  // that day to 02:00 two days later.
  return {
    pointName: place?.name ?? '',
    initialTime: forecastIssuedAt(),
    ...weatherAtStart,
    forecasts: hasForecast
      ? Array.from({ length: 48 }, (_, i) => start + (i - 12) * HOUR).map((time) => {
          const { temp, weatherCode, probPrecip } = weatherAt(place, time);
          return { forecastTime: new Date(time).toISOString(), temp, weatherCode, probPrecip };
        })
      : [],
  };
}

/**
 * Comparing with null keeps places on the equator or the zero meridian, where a coordinate is 0.
 */
const findEventLocation = (store: Store, { locationId }: Row<'events'>) => {
  const { name, latitude, longitude } = store.get('locations', locationId) ?? {};
  return latitude != null && longitude != null ? { name: name ?? '', latitude, longitude } : undefined;
};

/** Undefined if the event hasn't started or has no coordinates. */
export function getWeatherObservation(store: Store, event: Row<'events'>): WeatherObservation | undefined {
  const place = findEventLocation(store, event);
  if (!place || Date.parse(event.startsAt) > Date.now()) return undefined;
  // The chance of rain is dropped, as an observation tells what the weather was.
  const { probPrecip: _, ...observed } = weatherAt(place, Date.parse(event.startsAt));
  return { ...observed, locationName: place.name, isForecast: false };
}

const dayWeatherFields = {
  eventid: number,
  startsAt: dateTime,
  endsAt: dateTime,
  allDay: flag,
  longitude: number,
  latitude: number,
};

export function weatherRoutes({ route }: Router) {
  const requireEvent = (store: Store, id: number) => orNotFound(store.get('events', id));
  route('GET', `${EVENT_PATH}/dayWeather`, ({ store, params: { eventId } }) =>
    getDayWeather(eventId, requireEvent(store, eventId), findEventLocation(store, requireEvent(store, eventId))),
  );
  route('GET', `${EVENT_PATH}/hourWeather`, ({ store, params: { eventId } }) =>
    getHourWeather(requireEvent(store, eventId), findEventLocation(store, requireEvent(store, eventId))),
  );
  route('POST', 'teams/:teamId/dayWeathers', ({ body }) =>
    list(json({}))
      .read(body)
      .map((item) => {
        // The sender supplies times and coordinates, so nothing is read from the store. The same
        // object serves as the event and as its place.
        const { eventid, ...event } = readFields(dayWeatherFields, item);
        return getDayWeather(eventid, event, event);
      }),
  );
}
