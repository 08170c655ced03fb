/*
 * Checks the weather slices against a signed-in store, and the helpers that turn forecasts into
 * icons and lines of text. The store tests rely on the upcoming events and their forecasts being
 * there once `signedIn` resolves.
 */
import { forecastIcon, forecastLine, mayHaveForecast, observationIcon, setDayWeatherInfo } from '@/utils/weather';
import { signedIn } from '../../../test/signedIn';

const { standIn } = globalThis;

test('events with a place on the map have their day’s weather', async () => {
  const { actions, getState } = await signedIn();
  const { upcomingEvents, eventDayWeathers } = getState();
  const withPlace = upcomingEvents.data.filter(({ location }) => location?.latitude.Valid);
  expect(eventDayWeathers.data.length).toBeGreaterThan(0);
  expect(eventDayWeathers.data.length).toBeLessThanOrEqual(withPlace.length);
  const day = eventDayWeathers.data.find(({ forecasts }) => forecasts.length)!;
  actions.selectEventDayWeather(day.eventId);
  expect(getState().eventDayWeather.data).toEqual(day);
  // No event has this id, so the lookup finds nothing and the slice ends up loaded but without
  // data.
  actions.selectEventDayWeather(-1);
  expect(getState().eventDayWeather).toMatchObject({ loaded: true, data: undefined });
  // Counted before the events are cleared, so an equal count afterwards shows that fetching for no
  // events sends no request.
  const { length } = standIn.calls;
  actions.clearUpcomingEvents();
  await actions.fetchEventDayWeathers();
  expect([standIn.calls.length, getState().eventDayWeathers.data]).toEqual([length, []]);
});

test('while further forecasts load, only events whose forecast isn’t known yet have a blank line', async () => {
  const { getState } = await signedIn();
  const event = getState().upcomingEvents.data.find(mayHaveForecast)!;
  // An entry with empty `forecasts` means the answer is known and there is none, hence no line.
  // For id -1 there is no entry yet, so a non-breaking space holds the line's place.
  const none = { ...getState().eventDayWeathers.data[0]!, eventId: event.id, forecasts: [] };
  expect(forecastLine({ loaded: false, data: [none] }, event)).toBeUndefined();
  expect(forecastLine({ loaded: false, data: [none] }, { ...event, id: -1 })).toEqual({ weatherInfoText: '\u00a0' });
});

test('a day in one line', () => {
  const day = { eventId: 1, pointName: '', initialTime: '', maxTemp: 18, minTemp: 9, probPrecip: 30, forecasts: [1] };
  expect(setDayWeatherInfo([{ ...day, weatherTelop: 107 }], 1)).toMatchObject({
    iconName: 'SunnySnow',
    weatherInfoText: '18°/ 9° 30%',
  });
  // Temperatures and a telop code alone don't make a forecast: with empty `forecasts` there is no
  // line.
  expect(setDayWeatherInfo([{ ...day, weatherTelop: 100, forecasts: [] }], 1)).toBeUndefined();
  expect([forecastIcon(999), observationIcon(5), observationIcon(9)]).toEqual([undefined, 'Snow', undefined]);
});
