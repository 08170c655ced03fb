import type { ScreenContext } from '../screen';
import { loadScore } from './openScore';

/** Closes the screens that led away from a game's score page. If it isn't open, it is shown above the list of scores. */
export function returnToScore(context: ScreenContext, gameId: number) {
  const { navigator } = context;
  if (navigator.getCurrentRoutes().some(({ name }) => name === 'score')) return navigator.popToRoute('score');
  void loadScore(context, gameId);
  return navigator.resetTo('scores', ['score']);
}
