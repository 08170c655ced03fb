/*
 * Reports a tap on one of the feed's add controls, then runs the three clearing actions before
 * openNewEvent, so that the opener starts only after they were called.
 */
import { openNewEvent } from '@/navigation/openers/openNewEvent';
import type { ScreenContext } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';

/** The pressed control, for analytics. */
type Control = 'PointAddButton' | 'CreateContentReminderWidget' | 'CreateEventReminderWidget' | 'createEventLink';

export function addEvent({ actions, navigator }: Pick<ScreenContext, 'actions' | 'navigator'>, control: Control) {
  // Not awaited: slow analytics do not hold up the opening.
  void addUserActivity('feed', `feed/index/${control}`, 'AddEvent', ActionType.Tap);
  actions.clearChoice();
  actions.clearTeamMembers();
  actions.clearOpponentMembers();
  return openNewEvent({ actions, navigator });
}
