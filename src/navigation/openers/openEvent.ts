import type { EventRecord } from '@/api/records';
import type { Actions, RootState } from '@/store/kit/types';
import { mayHaveForecast } from '@/utils/weather';
import type { ScreenContext } from '../screen';

/**
 * Opens an event's page. Given a list's record, the page shows that at once; given an id, it loads first. `from`: what led
 * to the event, for the activity records.
 */
export function openEvent(
  { actions, getState, navigator }: ScreenContext,
  event: EventRecord | number,
  { from }: { from: string },
) {
  const isId = typeof event === 'number';
  if (isId) loadEvent(actions, event, getState());
  else showEvent(actions, event, getState());
  return navigator.push('event', { eventId: isId ? event : event.id, from });
}

/** Loads everything on an event's page. Resolves when the event itself has loaded. */
export function loadEvent(actions: Actions, id: number, state: RootState) {
  const loaded = actions.fetchEvent(id, true);
  actions.fetchEventDayWeather(id);
  actions.fetchEventHourWeather(id);
  actions.fetchOpponentRecentMatchScoreByGameId(id);
  loadAnswers(actions, id, state);
  return loaded;
}

function showEvent(actions: Actions, event: EventRecord, state: RootState) {
  const { id } = event;
  actions.getShownEventCoachMarks(event);
  actions.selectEvent(event);
  if (mayHaveForecast(event) && !state.eventDayWeathers.loaded) actions.fetchEventDayWeather(id);
  else actions.selectEventDayWeather(id);
  actions.fetchEventHourWeather(id);
  actions.fetchOpponentRecentMatchScoreByGameId(id);
  loadAnswers(actions, id, state);
}

function loadAnswers(actions: Actions, id: number, { currentTeam }: RootState) {
  if (currentTeam.familyMembersCount) actions.fetchMyFamilyAttendances(id);
  else actions.fetchAttendance(id);
  loadRespondents(actions, id);
}

export function loadRespondents(actions: Actions, id: number) {
  actions.fetchAttendees(id);
  actions.fetchAbsentees(id);
  actions.fetchNonrespondents(id);
}
