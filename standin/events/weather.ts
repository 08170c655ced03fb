// Weather for every place and hour, worked out from the date: the same question has the same answer.
import type { EventDayWeather, EventHourWeather, WeatherObservation } from '../../src/api/records/index.ts';
import { chance } from '../kit/dice.ts';
import { fields, flag, list, moment, number, whole } from '../kit/kinds.ts';
import { found } from '../kit/refusal.ts';
import type { Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
const FORECAST_DAYS = 10;

interface Place {
  latitude: number;
  longitude: number;
}
const SUNNY = 1;
const CLOUDY = 2;
const RAIN = 3;
const SNOW = 4;

function weatherAt({ latitude, longitude }: Place, time: number) {
  const day = Math.floor(time / DAY);
  const sky = chance(day + Math.round(latitude));
  const date = new Date(time);
  const season =
    Math.cos(((date.getUTCMonth() - 6 + date.getUTCDate() / 30) / 12) * 2 * Math.PI) * Math.sign(latitude || 1);
  const sunHour = (time / HOUR + longitude / 15) % 24;
  const temp = Math.round(
    14 + 10 * season - Math.abs(latitude - 35) / 3 + 5 * Math.cos(((sunHour - 14) / 24) * 2 * Math.PI) + sky * 4,
  );
  const wet = sky < 0.2 ? (temp < 1 ? SNOW : RAIN) : sky < 0.5 ? CLOUDY : SUNNY;
  return {
    temp,
    weatherCode: wet,
    probPrecip: Math.round((wet >= RAIN ? 70 : wet === CLOUDY ? 30 : 0) / 10 + chance(day) * 2) * 10,
    humidity: Math.round(45 + (1 - sky) * 45),
    windDirection: Math.floor(chance(day + 7) * 17),
    windSpeed: Math.round(chance(day + 3) * 60) / 10,
  };
}
const telops: Record<number, number> = { [SUNNY]: 100, [CLOUDY]: 200, [RAIN]: 300, [SNOW]: 400 };

type Event = Pick<Row<'events'>, 'startsAt' | 'endsAt'>;
const published = () => new Date(Math.floor(Date.now() / (6 * HOUR)) * 6 * HOUR).toISOString();
const isAhead = ({ startsAt, endsAt }: Event) =>
  Date.parse(endsAt) > Date.now() && Date.parse(startsAt) < Date.now() + FORECAST_DAYS * DAY;

function dayWeather(eventId: number, event: Event, place: (Place & { name?: string }) | undefined): EventDayWeather {
  const start = Date.parse(event.startsAt);
  const hours = place
    ? Array.from({ length: 24 }, (_, hour) => weatherAt(place, start - (start % DAY) + hour * HOUR))
    : [];
  const noon = hours[12];
  return {
    eventId,
    pointName: place?.name ?? '',
    initialTime: published(),
    weatherTelop: noon ? telops[noon.weatherCode]! : 0,
    maxTemp: Math.max(...hours.map(({ temp }) => temp), noon ? -99 : 0),
    minTemp: Math.min(...hours.map(({ temp }) => temp), noon ? 99 : 0),
    probPrecip: noon?.probPrecip ?? 0,
    forecasts: noon && isAhead(event) ? [noon] : [],
  };
}

function hourWeather(event: Event, place: (Place & { name: string }) | undefined): EventHourWeather {
  const start = Math.floor(Date.parse(event.startsAt) / HOUR) * HOUR;
  const shown = place && isAhead(event);
  const at = weatherAt(place ?? { latitude: 0, longitude: 0 }, start);
  return {
    pointName: place?.name ?? '',
    initialTime: published(),
    ...at,
    forecasts: shown
      ? Array.from({ length: 48 }, (_, i) => start + (i - 12) * HOUR).map((time) => {
          const { temp, weatherCode, probPrecip } = weatherAt(place, time);
          return { forecastTime: new Date(time).toISOString(), temp, weatherCode, probPrecip };
        })
      : [],
  };
}

const placeOf = (store: Store, { locationId }: Row<'events'>) => {
  const { name, latitude, longitude } = store.get('locations', locationId) ?? {};
  return latitude != null && longitude != null ? { name: name ?? '', latitude, longitude } : undefined;
};

/** What the weather was, once the event has begun. */
export function observation(store: Store, event: Row<'events'>): WeatherObservation | undefined {
  const place = placeOf(store, event);
  if (!place || Date.parse(event.startsAt) > Date.now()) return undefined;
  const { probPrecip: _, ...observed } = weatherAt(place, Date.parse(event.startsAt));
  return { ...observed, locationName: place.name, isForecast: false };
}

const asked = { eventid: number, startsAt: moment, endsAt: moment, allDay: flag, longitude: number, latitude: number };

export function weatherPaths({ route }: Router) {
  const event = (store: Store, id: number) => found(store.get('events', id));
  route('GET', 'teams/:teamId/events/:eventId/dayWeather', ({ store, params: { eventId } }) =>
    dayWeather(eventId, event(store, eventId), placeOf(store, event(store, eventId))),
  );
  route('GET', 'teams/:teamId/events/:eventId/hourWeather', ({ store, params: { eventId } }) =>
    hourWeather(event(store, eventId), placeOf(store, event(store, eventId))),
  );
  route('POST', 'teams/:teamId/dayWeathers', ({ body }) =>
    list(whole({}))
      .read(body)
      .map((item) => {
        const { eventid, ...event } = fields(asked, item);
        return dayWeather(eventid, event, event);
      }),
  );
}
