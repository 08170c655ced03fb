/*
 * Loads the day forecasts of the upcoming events with a single request. The events are read from
 * the store and turned into request items, so `upcomingEvents` has to be filled before the fetch
 * runs. Other code then looks up an event's forecast in `data` by its `eventId`.
 */
import type { EventDayWeather, EventRecord } from '@/api/records';
import { post } from '@/api/rest';
import { wholeDays } from '@/utils/wholeDays';
import type { ReloadState } from '../kit/loads';
import { read } from '../kit/read';
import { slice, storeData, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId, teamPath } from '../shared/paths';

/** The daily forecasts for those upcoming events whose location has coordinates. */
type EventDayWeathersState = ReloadState<EventDayWeather[]>;
const initial = (): EventDayWeathersState => ({ loaded: false, refreshing: false, data: [] });

const weathers = slice('eventDayWeathers', initial, {
  LOAD: { loading: true, loaded: false },
  LOAD_SUCCESS: storeData({ loading: false, loaded: true }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  CLEAR: initial,
});

export { weathers as eventDayWeathersSlice };

const requestItems = ({ upcomingEvents, currentTeam }: RootState) =>
  upcomingEvents.data.flatMap((event) => toRequestItem(event, currentTeam.timeZone));
/**
 * Returns a list of one item or none, which `flatMap` joins, so an event lacking either coordinate
 * simply drops out of the request.
 */
function toRequestItem({ id, startsAt, endsAt, allDay, location }: EventRecord, timeZone: string | undefined) {
  if (!location?.longitude.Valid || !location.latitude.Valid) return [];
  const { longitude, latitude } = location;
  const [from, to] = allDay ? wholeDays(startsAt, endsAt, timeZone) : [startsAt, endsAt];
  const coordinates = { longitude: longitude.Float64, latitude: latitude.Float64 };
  return [{ eventid: id, startsAt: from, endsAt: to, allDay, ...coordinates }];
}

export const fetchEventDayWeathers = (): Thunk => async (dispatch, getState) => {
  // With a team but no event to ask about, the list is emptied without a request; otherwise
  // forecasts of earlier events would remain. Without a team it goes on to `read`, which is given
  // the team id as its `need`.
  if (currentTeamId(getState()) && requestItems(getState()).length === 0) dispatch(weathers.CLEAR());
  else
    await dispatch(
      read(weathers, {
        begin: 'LOAD',
        need: currentTeamId,
        send: (s) => post(teamPath(s, 'dayWeathers'), requestItems(s)),
      }),
    );
};
