import type { ScreenContext } from '../screen';
import { returnToScore } from './returnToScore';

/** Opens the pitch-by-pitch recorder over the game's score page, and closes the set-up that led to it. */
export async function openBaseballRecorder(context: ScreenContext, gameId: number) {
  await returnToScore(context, gameId);
  return context.navigator.ofScreenInView().showModal('baseballPlayByPlayScore', { gameId });
}
