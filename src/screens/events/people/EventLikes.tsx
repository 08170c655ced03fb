/*
 * Lists who likes the event in the route, with more loaded on demand. The event itself is loaded
 * and refreshed alongside, so that the count on its card keeps up with the list.
 */
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { LikesList, useLikes } from '@/screens/shared/comments/LikesList';

export const EventLikes: Screen<{ eventId: number }> = ({ route, ...context }) => {
  const { fetchEvent, fetchEventLikes: fetch, fetchMoreEventLikes: fetchMore } = context.actions;
  const loadEvent = () => fetchEvent(route.eventId);
  useOwnRecord('event', route.eventId, { load: loadEvent, refresh: loadEvent }); // its card counts them
  return <LikesList likes={useLikes('eventLikes', route.eventId, { fetch, fetchMore })} {...context} />;
};
