/*
 * Gives the shared `EntryStep` its kind and its NEXT for four choices of the wizard. Three of them
 * push the step after their own, while the tournament step saves the game.
 */
import { useEffect } from 'react';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { EntryStep } from './EntryStep';
import { pushNextStep, useNextButton } from './steps';
import { useSaveGame } from './useSaveGame';

export const KeepScoreSelectLocation: Screen = (context) => {
  const { actions } = context;
  // `void` makes the effect return nothing, since React would take a returned value for its
  // cleanup function.
  useEffect(() => void actions.getShownWeatherGuide(), [actions]);
  useNextButton(() => pushNextStep(context, 'location'));
  return <EntryStep kind="Location" {...context} />;
};

export const KeepScoreSelectOpponent: Screen = (context) => {
  const hasOpponent = useStore(({ event }) => !!event.formData.opponent);
  useNextButton(() => pushNextStep(context, 'opponent'), !hasOpponent);
  return <EntryStep kind="Opponent" {...context} />;
};

export const KeepScoreSelectSeason: Screen = (context) => {
  useNextButton(() => pushNextStep(context, 'season'));
  return <EntryStep kind="Season" {...context} />;
};

export const KeepScoreSelectTournament: Screen = (context) => {
  const { save, isSaving } = useSaveGame(context);
  // `isSaving` blocks NEXT, so that a second press can't start another save.
  useNextButton(save, isSaving);
  return <EntryStep kind="Tournament" busy={isSaving} {...context} />;
};
