/*
 * Hands the route's game id to the shared comment tabs as eventId.
 */
import type { Screen } from '@/navigation/screen';
import { CommentTabs } from '@/screens/shared/comments/CommentTabs';

export const ScoreComments: Screen<{ gameId: number }> = ({ route, ...context }) => (
  <CommentTabs {...context} of="score" eventId={route.gameId} />
);
