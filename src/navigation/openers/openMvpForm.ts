import type { GameMostValuablePlayer } from '@/store/scores/gameMvp';
import type { ScreenContext } from '../screen';

/** Opens the form that names a new MVP of the game, or changes `mvp`. */
export function openMvpForm({ actions, navigator }: ScreenContext, gameId: number, mvp?: GameMostValuablePlayer) {
  actions.resetMvpFormData();
  actions.change('gameMvp.selectedFormDataIndex', 0);
  if (mvp) actions.change('gameMvp.formData[0]', mvp);
  return navigator.showModal({ name: mvp ? 'editGameMvp' : 'selectGameMvp', component: 'SelectGameMvp' }, { gameId });
}
