import type { Screen } from '@/navigation/screen';
import { LikesList } from '@/screens/shared/comments/LikesList';

export const ScoreLikes: Screen<{ gameId: number }> = ({ route, ...context }) => (
  <LikesList {...context} of="scoreLikes" eventId={route.gameId} />
);
