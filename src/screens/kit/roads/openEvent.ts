import dayjs from 'dayjs';
import type { EventRecord } from '@/api/records';
import type { Actions, RootState } from '@/store/kit/types';
import type { Walker } from '../screen';

interface Origin {
  /** What led there, for those who count it. */
  from: string;
  /** The event's place in the list that showed it. */
  index?: number;
}

/** Opens an event's page: at once with the record that a list shows, or any event by its id. */
export function openEvent({ actions, getState, navigator }: Walker, event: EventRecord | number, origin: Origin) {
  const isId = typeof event === 'number';
  if (isId) loadEvent(actions, event, getState());
  else showEvent(actions, event, getState(), origin.index);
  return navigator.push('event', { eventId: isId ? event : event.id, from: origin.from });
}

/** All that an event's page shows. Settles with the event itself. */
export function loadEvent(actions: Actions, id: number, state: RootState) {
  const loaded = actions.fetchEvent(id, true);
  actions.fetchEventDayWeather(id);
  actions.fetchEventHourWeather(id);
  actions.fetchOpponentRecentMatchScoreByGameId(id);
  loadAnswers(actions, id, state);
  return loaded;
}

function showEvent(actions: Actions, event: EventRecord, state: RootState, index?: number) {
  const { id, opponent, endsAt } = event;
  actions.getShownEventCoachMarks(event);
  actions.selectEvent(event, index);
  actions.selectEventDayWeather(id);
  actions.fetchEventHourWeather(id);
  if (opponent && dayjs().isBefore(endsAt)) actions.fetchOpponentRecentMatchScore(opponent.id);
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
