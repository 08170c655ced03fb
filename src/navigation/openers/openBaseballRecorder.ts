import type { ScreenContext } from '../screen';
import { loadScore } from './openScore';

/** Opens the pitch-by-pitch recorder over the game's score page, and closes the set-up that led to it. */
export async function openBaseballRecorder(context: ScreenContext, gameId: number) {
  const { navigator } = context;
  if (navigator.getCurrentRoutes().some(({ name }) => name === 'score')) await navigator.popToRoute('score');
  else {
    void loadScore(context, gameId);
    await navigator.resetTo('scores', ['score']);
  }
  return navigator.ofScreenInView().showModal('baseballPlayByPlayScore', { gameId });
}
