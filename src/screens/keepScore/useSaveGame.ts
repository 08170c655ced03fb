import { t } from '@/i18n/t';
import { isPlayByPlay } from '@/navigation/keepScoreSteps';
import type { ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { pushNextStep } from './steps';

/** The server needs a title, so it names an opponent player who has no team. */
function getOpponentName({ event, opponentMembers }: RootState) {
  const [player] = opponentMembers.players;
  return event.formData.opponent?.name ?? (player?.opponentName || player?.name);
}

/** Creates the wizard's game, or updates it if the user has come back, and goes on once the server has it. */
export function useSaveGame(context: ScreenContext) {
  const { actions, getState } = context;

  async function send() {
    const state = getState();
    const name = getOpponentName(state);
    if (name) actions.change('event.formData.title', `${t('vs')} ${name}`);
    actions.change('event.notifyTeam', false);
    const { id } = state.event.formData;
    if (!id) return actions.createGame(isPlayByPlay(state));
    const outcome = await actions.updateEvent(id);
    // An update empties the picks, as for a form that closes. The other steps still show them.
    if (outcome.ok) {
      actions.setSelectedPlayers(state.teamMembers.players);
      actions.setSelectedOpponentPlayers(state.opponentMembers.players);
    }
    return outcome;
  }

  const { save, isSaving } = useSave({
    keys: ['event'],
    send,
    closes: 'never',
    onSaved(game) {
      // A link that was opened during the save has put its own event into the slice.
      if (getState().event.data.id !== game.id) {
        actions.selectEvent(game);
        actions.setEventFormData();
      }
      if (isIndividual(getState().currentTeam)) {
        void actions.fetchPlayers();
        void actions.fetchOpponentPlayers();
      }
      return pushNextStep(context, 'tournament');
    },
  });
  // The save may have begun before the user went back a step and came here again.
  const isPending = useStore(({ event }) => event.updating || (event.loading && !event.formData.id));
  return { save, isSaving: isSaving || isPending };
}
