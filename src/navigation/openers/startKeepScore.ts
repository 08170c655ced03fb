import type { TournamentRecord } from '@/api/records';
import { getSteps } from '../keepScoreSteps';
import type { ScreenContext } from '../screen';

/** Opens the keep-score wizard for a new game, of the given tournament if there is one. */
export const startKeepScore = ({ getState, navigator }: ScreenContext, tournament?: TournamentRecord) =>
  navigator.push(getSteps(getState()).date, { tournament });
