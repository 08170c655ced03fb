/*
 * Reports the tap without waiting for it, then opens the 'addEvent' modal. Unlike addEvent, it
 * clears nothing in the store first.
 */
import type { ScreenContext } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';

/** The pressed control, for analytics. */
type Control = 'PointAddButton' | 'CreateContentReminderWidget' | 'CreateEventReminderWidget' | 'createEventLink';

export function addEventFromFeed(context: Pick<ScreenContext, 'actions' | 'navigator'>, control: Control) {
  void addUserActivity('feed', `feed/index/${control}`, 'AddEvent', ActionType.Tap);
  return context.navigator.showModal('addEvent');
}
