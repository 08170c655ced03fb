/*
 * Four wizard steps show the same entry component for different kinds of record. The first three
 * only push the step after their own, while the tournament step saves the game, and the wizard
 * moves on from there once that save has succeeded.
 */
import type { Screen } from '@/navigation/screen';
import { pushNextStep } from '@/screens/shared/scores/wizardSteps';
import { TeamEntryStep } from './TeamEntryStep';
import { useSaveGame } from './useSaveGame';

export const KeepScoreSelectLocation: Screen = (context) => (
  <TeamEntryStep kind="Location" onNext={() => pushNextStep(context, 'location')} {...context} />
);

export const KeepScoreSelectOpponent: Screen = (context) => (
  <TeamEntryStep kind="Opponent" onNext={() => pushNextStep(context, 'opponent')} {...context} />
);

export const KeepScoreSelectSeason: Screen = (context) => (
  <TeamEntryStep kind="Season" onNext={() => pushNextStep(context, 'season')} {...context} />
);

export const KeepScoreSelectTournament: Screen = (context) => {
  const { save, isSaving } = useSaveGame(context);
  return <TeamEntryStep kind="Tournament" onNext={save} busy={isSaving} {...context} />;
};
