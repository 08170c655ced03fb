import { t } from '@/i18n/t';
import { isPlayByPlay } from '@/navigation/keepScoreSteps';
import type { ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { pushNextStep } from '@/screens/shared/scores/wizardSteps';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';

/** The game is named after its opponent, and again when that has changed. A player without a team stands for one. */
function titleOf({ event, opponentMembers, opponentPlayers }: RootState) {
  const { id, title, opponent } = event.formData;
  const saved = id ? event.formOriginal : undefined;
  const [player] = opponentMembers.players;
  const isSame = opponent ? opponent.id === saved?.opponent?.id : player?.id === opponentPlayers.data[0]?.playerId;
  if (isSame && typeof saved?.title === 'string') return saved.title; // after a lost reply, it isn't known
  const name = opponent?.name ?? (player?.opponentName || player?.name);
  return name ? `${t('vs')} ${name}` : title;
}

/** Creates the wizard's game, or updates it if the user has come back, and goes on once the server has it. */
export function useSaveGame(context: ScreenContext) {
  const { actions, getState } = context;

  async function send() {
    const state = getState();
    const { id } = state.event.formData;
    actions.change('event.formData.title', titleOf(state));
    actions.change('event.notifyTeam', false);
    if (!id) return actions.createGame(isPlayByPlay(state));
    const outcome = await actions.updateEvent(id);
    if (!outcome.ok) return outcome;
    // An update empties the picks, as for a form that closes. The other steps still show them.
    const { teamMembers, opponentMembers } = getState();
    if (!teamMembers.players.length) actions.setSelectedPlayers(state.teamMembers.players);
    if (!opponentMembers.players.length) actions.setSelectedOpponentPlayers(state.opponentMembers.players);
    // The next save compares the picks with the stored players.
    if (isIndividual(state.currentTeam)) await actions.fetchGamePlayers(id);
    return outcome;
  }

  const { save } = useSave({
    keys: ['event'],
    send,
    closes: 'never',
    isStep: true,
    onSaved(game) {
      // A link that was opened during the save has put its own event into the slice.
      if (getState().event.data.id !== game.id) {
        actions.selectEvent(game);
        actions.setEventFormData();
      }
      return pushNextStep(context, 'tournament', game.id);
    },
  });
  // The save may have begun before the user went back a step and came here again.
  const isSaving = useStore(({ event }) => event.updating || (event.loading && !event.formData.id));
  return { save, isSaving };
}
