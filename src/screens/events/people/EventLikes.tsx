import type { Screen } from '@/navigation/screen';
import { LikesList, useLikes } from '@/screens/shared/comments/LikesList';

export const EventLikes: Screen<{ eventId: number }> = ({ route, ...context }) => {
  const { fetchEventLikes: fetch, fetchMoreEventLikes: fetchMore } = context.actions;
  return <LikesList likes={useLikes('eventLikes', route.eventId, { fetch, fetchMore })} {...context} />;
};
