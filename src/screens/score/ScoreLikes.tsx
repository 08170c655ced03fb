/*
 * Feeds the shared likes list with one game's score likes, naming the actions that fetch them and
 * fetch more.
 */
import type { Screen } from '@/navigation/screen';
import { LikesList, useLikes } from '@/screens/shared/comments/LikesList';

export const ScoreLikes: Screen<{ gameId: number }> = ({ route, ...context }) => {
  const { fetchScoreLikes: fetch, fetchMoreScoreLikes: fetchMore } = context.actions;
  return <LikesList likes={useLikes('scoreLikes', route.gameId, { fetch, fetchMore })} {...context} />;
};
