import type { ScreenContext } from '../screen';

/** Opens the form that names a new MVP of the game, or changes the one with this id. */
export const openMvpForm = ({ navigator }: Pick<ScreenContext, 'navigator'>, gameId: number, mvpId?: number) =>
  navigator.showModal(mvpId ? 'editGameMvp' : 'selectGameMvp', { gameId, mvpId });
