import { useEffect } from 'react';
import type { TournamentRecord } from '@/api/records';
import { ErrorView } from '@/components/feedback/ErrorView';
import { Form, Section } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import { t } from '@/i18n/t';
import { usePreload } from '@/navigation/Embedded';
import { getProgress, getSteps } from '@/navigation/keepScoreSteps';
import type { Screen } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { EventTimeRows } from '@/screens/shared/events/EventTimeRows';
import { pushNextStep, useNextButton } from '@/screens/shared/scores/wizardSteps';
import { sportFamily } from '@/sports/families';
import { only, useStore } from '@/store/kit/hooks';
import { ActiveForm } from '@/store/shared/activeForm';

/** The first step of the wizard, which begins a new game. */
export const KeepScoreSelectDate: Screen<{ tournament?: TournamentRecord | undefined }> = (context) => {
  const { actions } = context;
  // This step stays open under all the others, so it declares the keys of those that describe the game.
  useOwnForm(['event', 'teamMembers.players', 'opponentMembers.players']);
  usePreload('KeepScoreSelectLocation');

  // In a general sport, the score setting decides which steps follow.
  const needsSetting = useStore(({ currentTeam }) => sportFamily(currentTeam).hasScoreSetting);
  const setting = useStore(({ scoreSetting }) => only(scoreSetting, 'loaded', 'error'));
  useEffect(() => {
    if (needsSetting) void actions.fetchScoreSettingIfNeeded();
  }, [actions, needsSetting]);
  // A setting that comes only now may bring another wizard than the one whose route was opened.
  const step = useStore((state) => getSteps(state).date);
  useTopBar({ title: t(step) });
  const isWaiting = needsSetting && !setting.loaded;
  useNextButton(() => pushNextStep(context, 'date'), isWaiting);

  if (isWaiting && setting.error)
    return (
      <ErrorView error={setting.error} buttonText="retry" handleOnPress={() => actions.fetchScoreSettingIfNeeded()} />
    );
  return (
    <>
      <PageHeader title="selectDate" step={getProgress(step)} />
      <Form>
        <Section note="scoreLinkedEventDescription">
          <EventTimeRows />
        </Section>
      </Form>
    </>
  );
};
KeepScoreSelectDate.prepare = ({ actions, route: { tournament } }) => {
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
};
