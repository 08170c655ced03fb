import type { Screen } from '@/navigation/screen';
import { LikesList } from '@/screens/shared/comments/LikesList';

export const EventLikes: Screen<{ eventId: number }> = ({ route, ...context }) => (
  <LikesList {...context} of="eventLikes" eventId={route.eventId} />
);
