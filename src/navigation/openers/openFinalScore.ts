import { sportFamily } from '@/sports/families';
import type { ScreenContext } from '../screen';
import { openScore } from './openScore';

/** Opens the form for a game's result alone. A sport without one opens the score screen. */
export function openFinalScore(context: ScreenContext, gameId: number) {
  const { getState, navigator } = context;
  const form = sportFamily(getState().currentTeam).finalScoreForm;
  return form ? navigator.showModal(form, { gameId }) : openScore(context, { gameId });
}

/** The form was opened from the game's score screen or from the wizard, rather than from the home feed. */
export const isOverScorePage = ({ navigator }: ScreenContext) =>
  navigator.getCurrentRoutes().some(({ name }) => /^score$|keepScore$|SelectScore$/i.test(name));
