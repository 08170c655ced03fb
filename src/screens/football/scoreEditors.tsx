/*
 * Lets a coach edit a football score, either as a step of a wizard or on a page with its own save
 * button. Both screens find the game and then show the same body, whose fields write to
 * `scoreForm` in the store by their `model` paths. What differs is who fills and sends that form:
 * the step copies the score in and leaves saving to its host, while the page uses `useGameForm`
 * and `useSave`.
 */
import { useLayoutEffect } from 'react';
import { CountInput, SwitchRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { SavingNotice } from '@/screens/shared/scoreEntries/SavingNotice';
import { StaleScoreNotice } from '@/screens/shared/scoreEntries/StaleScoreNotice';
import { useGameForm, useOpenGame } from '@/screens/shared/scoreEntries/useGame';
import { useStore } from '@/store/kit/hooks';
import { restOfScoreForm } from '@/store/scores/scoreForm';
import { EntrySections } from './entries/sections';
import { GameMvp } from './GameMvp';
import { ScoreBoard } from './ScoreBoard';

/** The wizard's editor step. Its host saves the score form. */
export const KeepScoreForFootball: Screen = (context) => {
  // May be undefined, in which case just the header is shown and the form isn't touched.
  const game = useOpenGame();
  const score = game?.score;
  const { syncScoreFormData } = context.actions;
  // A layout effect runs before the screen is painted, so the fields don't first show what the
  // form held before. It runs again whenever the score is another object.
  useLayoutEffect(() => {
    if (score) syncScoreFormData(score);
  }, [score, syncScoreFormData]);
  return (
    <>
      <PageHeader title="keepScoreTitle" />
      {game && <ScoreForFootball {...context} game={game} isHiddenReactionBoard />}
    </>
  );
};

export const EditScoreForFootball: Screen<{ gameId: number }> = ({ route, ...context }) => {
  const { game, placeholder } = useGameForm(context, route.gameId);
  // Covers the score form only; goals, cards and the like have been saved by their own screens.
  const { save } = useSave({
    keys: ['scoreForm'],
    restOf: restOfScoreForm,
    send: () => context.actions.updateExtraScore(),
  });
  // Has to stay above the early return, since hooks must run in the same order on every render.
  // Until there is a game, saving is disabled.
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !game }], onPressAction: save });
  if (placeholder) return placeholder;
  return (
    <>
      <StaleScoreNotice />
      <ScoreForFootball {...context} game={game} />
    </>
  );
};

/**
 * Shared by both shoot-out counts; three characters allow up to 999.
 */
const countInput = { placeholder: '0', maxLength: 3, selectTextOnFocus: true };

/** Extra time and the shoot-out go to the score form. Entries and MVPs are saved one by one, by their own forms. */
function ScoreForFootball(props: ScreenContext & { game: Game; isHiddenReactionBoard?: boolean }) {
  const { teamName, opponent } = props.game.event;
  // Read from the store so that turning on the shoot-out switch, which writes to the same form,
  // makes the two counts appear at once.
  const form = useStore(({ scoreForm }) => scoreForm.data);
  return (
    <>
      <Form>
        <ScoreBoard {...props} form={form} />
        <Section>
          <SwitchRow model="scoreForm.data.extraTime" label="extraTime" />
          <SwitchRow model="scoreForm.data.penaltyShootout" label="penaltyShootout" />
          {form.penaltyShootout && (
            <>
              <CountInput {...countInput} model="scoreForm.data.usPenaltyShootout" label={{ text: teamName }} />
              <CountInput
                {...countInput}
                model="scoreForm.data.opponentPenaltyShootout"
                label={{ text: opponent?.name ?? t('tbd') }}
              />
            </>
          )}
        </Section>
        <EntrySections {...props} canAdd />
        <GameMvp {...props} canAdd />
      </Form>
      <SavingNotice />
    </>
  );
}
