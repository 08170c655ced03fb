/*
 * Shows the comment tabs for the route's event and hands on the other screen props.
 */
import type { Screen } from '@/navigation/screen';
import { CommentTabs } from '@/screens/shared/comments/CommentTabs';

export const EventComments: Screen<{ eventId: number }> = ({ route, ...context }) => (
  <CommentTabs {...context} of="event" eventId={route.eventId} />
);
