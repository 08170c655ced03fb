import type { Attendance } from '@/api/records';
import { askForReview } from '@/platform/review';
import type { Actions, RootState } from '../kit/types';

/** What follows an answer that the server has taken: everything that counts or lists answers is loaded again. */
export async function answerTaken({ eventId, id, going }: Attendance, actions: Actions, s: RootState, of = '') {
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
  void askForReview(action, { screen: action + of, team: s.currentTeam, user: s.auth.user ?? {} });
}
