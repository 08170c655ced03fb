import { useEffect } from 'react';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { pushNextStep, useNextButton } from './steps';
import { TeamEntryStep } from './TeamEntryStep';
import { useSaveGame } from './useSaveGame';

export const KeepScoreSelectLocation: Screen = (context) => {
  const { actions } = context;
  useEffect(() => void actions.getShownWeatherGuide(), [actions]);
  useNextButton(() => pushNextStep(context, 'location'));
  return <TeamEntryStep kind="Location" {...context} />;
};

export const KeepScoreSelectOpponent: Screen = (context) => {
  const hasOpponent = useStore(({ event }) => !!event.formData.opponent);
  useNextButton(() => pushNextStep(context, 'opponent'), !hasOpponent);
  return <TeamEntryStep kind="Opponent" {...context} />;
};

export const KeepScoreSelectSeason: Screen = (context) => {
  useNextButton(() => pushNextStep(context, 'season'));
  return <TeamEntryStep kind="Season" {...context} />;
};

export const KeepScoreSelectTournament: Screen = (context) => {
  const { save, isSaving } = useSaveGame(context);
  useNextButton(save, isSaving);
  return <TeamEntryStep kind="Tournament" busy={isSaving} {...context} />;
};
