// What the buttons and counts on an event's card and page do.
import type { EventRecord } from '@/api/records';
import { loadRespondents } from '@/navigation/openers/openEvent';
import type { ScreenContext } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { capture } from '@/platform/viewShot';
import { onPressShareEvent, type TapOrigin } from '@/screens/shared/sharing/share';

/** The tab indexes of the attendance status screen. */
export const AttendanceTab = { going: 0, notGoing: 1, noReply: 2 } as const;

/**
 * The event id comes from the store and not from a parameter, so the event must already be the
 * selected one when this runs. openAttendees selects it first for that reason.
 */
export function openRespondents({ actions, getState, navigator }: ScreenContext, tab: number) {
  actions.onPressAttendanceStatus(tab);
  return navigator.push('attendanceStatus', { eventId: getState().event.data.id });
}

/** For a card, whose event's respondents aren't loaded yet. */
export function openAttendees(context: ScreenContext, event: EventRecord) {
  // Has to stay ahead of openRespondents, which reads the id to show from the selected event in
  // the store.
  context.actions.selectEvent(event);
  loadRespondents(context.actions, event.id);
  return openRespondents(context, AttendanceTab.going);
}

export function openEquipment({ actions, navigator }: ScreenContext, { id }: EventRecord, tab: number) {
  actions.onPressEquipmentAttendanceStatus(tab);
  return navigator.push('equipmentAttendanceStatus', { eventId: id });
}

export function openComments({ actions, getState, navigator }: ScreenContext, event: EventRecord) {
  // An event that the store already holds isn't selected again; for another one the store is
  // switched before the comments open.
  if (getState().event.data.id !== event.id) actions.selectEvent(event);
  return navigator.push('eventComments', { eventId: event.id });
}

/** Shares the event with a screenshot of its card or page. */
export function shareEvent(
  { getState }: ScreenContext,
  event: EventRecord,
  shown: Parameters<typeof capture>[0],
  tap: TapOrigin,
) {
  // A current team without a type is shared as a private one.
  const team = { id: event.teamId, teamType: getState().currentTeam.teamType ?? 'private' };
  // The screenshot is handed over as a function, so nothing is captured until onPressShareEvent
  // calls it.
  return onPressShareEvent(team, event, () => capture(shown), tap);
}

export const openLikes = ({ navigator }: ScreenContext, { id }: EventRecord) =>
  navigator.push('eventLikes', { eventId: id });

export function openLocation({ actions, navigator }: ScreenContext, { location }: EventRecord) {
  // Without a location nothing is counted and nothing opens.
  if (!location) return;
  void addUserActivity('event', 'event', 'event/Location', ActionType.Tap);
  actions.selectLocation(location);
  return navigator.push('location', { entryId: location.id });
}
/**
 * An event without a season returns that empty value and opens nothing; openTournament does the
 * same.
 */
export const openSeason = ({ navigator }: ScreenContext, { season }: EventRecord) =>
  season && navigator.push('season', { entryId: season.id });
export const openTournament = ({ navigator }: ScreenContext, { tournament }: EventRecord) =>
  tournament && navigator.push('tournament', { entryId: tournament.id });
