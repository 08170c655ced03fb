import { ActionType, addUserActivity } from '@/platform/analytics';
import { openNewEvent } from '@/screens/kit/roads/openNewEvent';
import type { Walker } from '@/screens/kit/screen';

/** The pressed control, for analytics. */
type Control = 'PointAddButton' | 'CreateContentReminderWidget' | 'CreateEventReminderWidget' | 'createEventLink';

export function addEvent({ actions, navigator }: Pick<Walker, 'actions' | 'navigator'>, control: Control) {
  void addUserActivity('feed', `feed/index/${control}`, 'AddEvent', ActionType.Tap);
  actions.clearChoice();
  actions.clearTeamMembers();
  actions.clearOpponentMembers();
  return openNewEvent({ actions, navigator });
}
