// What the user's own answer to an event and those of their family members share.
import type { Attendance } from '@/api/records';
import { post, put } from '@/api/rest';
import { askForReview } from '@/platform/storeReview';
import type { Actions, RootState } from '../kit/types';
import { eventPath } from '../shared/paths';

/** Going, not going, or undefined for no answer. */
export type Answer = boolean | undefined;
export const answerOf = ({ id, going }: Partial<Attendance>): Answer => (id ? going : undefined);

/** The first answer is created, a later one updated. The server takes the stored answer again as its withdrawal. */
export function sendAnswer(s: RootState, eventId: number, stored: Partial<Attendance>, going: boolean) {
  const { id, userId, teamMemberId, createdAt } = stored;
  const body = { eventId, userId, teamMemberId, going };
  return id
    ? put(eventPath(s, `/attendances/${id}`, eventId), { id, ...body, createdAt })
    : post(eventPath(s, '/attendances', eventId), body);
}

/** Gets from what the server has now to `wanted`. Simply repeating an answer that was stored would withdraw it. */
export const resendAnswer = (s: RootState, eventId: number, stored: Attendance, wanted: Answer) =>
  answerOf(stored) === wanted ? stored : sendAnswer(s, eventId, stored, wanted ?? stored.going);

/** Refreshes everything that counts or lists answers. */
export async function afterAnswer({ eventId, id, going }: Attendance, actions: Actions, s: RootState, suffix = '') {
  actions.setStatsOutdated();
  await Promise.all([
    actions.refreshAttendees(),
    actions.refreshAbsentees(),
    actions.refreshNonrespondents(),
    actions.refreshUpcomingEvents(),
    actions.refreshUnrespondedEvents(),
    actions.refreshPastEvents(),
    actions.refreshEvents(),
    actions.refreshPostEvents(),
    actions.refreshTodos(),
    actions.refreshEvent(eventId),
  ]);
  if (!id || !going) return;
  const action = 'answerAttendanceGoing';
  void askForReview(action, { screen: action + suffix, team: s.currentTeam, user: s.auth.user ?? {} });
}
