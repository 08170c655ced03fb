import type { TournamentRecord } from '@/api/records';
import { ActiveForm } from '@/store/shared/activeForm';
import { getSteps } from '../keepScoreSteps';
import type { ScreenContext } from '../screen';

/** Opens the keep-score wizard for a new game, of the given tournament if there is one. */
export function startKeepScore({ actions, getState, navigator }: ScreenContext, tournament?: TournamentRecord) {
  actions.clearEvent();
  actions.clearEventForm();
  actions.clearLocations();
  actions.clearTournaments();
  actions.clearScore();
  actions.clearScoreFormData();
  actions.clearOpponentMembers();
  // Another game's players and an abandoned form's files would be saved with this one.
  actions.setSelectedPlayers([]);
  actions.clearFiles();
  actions.change('activeForm', ActiveForm.Event);
  actions.change('event.formData.eventType', 'game');
  if (tournament) actions.change('event.formData.tournament', tournament);
  return navigator.push(getSteps(getState()).date);
}
