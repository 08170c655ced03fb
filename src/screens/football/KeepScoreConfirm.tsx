/*
 * Shows the game as it will stand once the wizard goes on, with the cards of the score page and
 * buttons to the score editor and the event editor. The score form is shared with that editor, so
 * on focus this page fills it from the saved score and then puts back the recap that it remembered
 * when it was first rendered. NEXT stays disabled until the game is there.
 */
import { useState } from 'react';
import { Button } from '@/components/buttons/Button';
import { Form, Section } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import { useOnFocus } from '@/navigation/focus';
import { getProgress } from '@/navigation/keepScoreSteps';
import { editEvent } from '@/navigation/openers/editEvent';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { SavingNotice } from '@/screens/shared/scoreEntries/SavingNotice';
import { StaleScoreNotice } from '@/screens/shared/scoreEntries/StaleScoreNotice';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { useScoreStep } from '@/screens/shared/scores/wizardSteps';
import { currentEventId } from '@/store/shared/paths';
import { EntrySections } from './entries/sections';
import { FinalScoreCard } from './FinalScoreCard';
import { GameSummary } from './GameSummary';
import { ScoreBoard } from './ScoreBoard';

/** The wizard's summary of the game. Its NEXT saves the recap of the step before. */
export const KeepScoreConfirm: Screen<{ gameId?: number }> = (props) => {
  const { actions, getState, navigator, route } = props;
  // Fixed at the first render, so a later change of the current event can't turn this page to
  // another game.
  const [gameId] = useState(() => route.gameId ?? currentEventId(getState()));
  // Read during the first render, before the focus handler below can replace the form's contents
  // with the saved score.
  const [recap] = useState(() => getState().scoreForm.data.recap);
  const { game: stored, placeholder } = useGame(props, gameId);
  // The editor shares the score form: it takes the recap out, and leaves its own edits in when it is closed unsaved.
  useOnFocus(() => {
    // The order counts: the saved score goes in first, as it would otherwise replace the recap
    // that the next line writes.
    const saved = getState().score.data;
    if (saved?.gameId === gameId) actions.setScoreFormData(saved);
    // Reads the state anew, since the line before may just have put this game into the form. If
    // the form holds another game, the recap stays out of it.
    if (getState().scoreForm.data.gameId === gameId) actions.change('scoreForm.data.recap', recap);
  });
  const { save } = useScoreStep(props, 'confirm', gameId);
  useTopBar({ right: [{ text: 'nextNavButton', disabled: !stored }], onPressAction: save });
  // The hooks that this component calls stand above this return, so their order is the same while
  // the placeholder is shown.
  if (!stored) return placeholder;
  // NEXT makes this the result, also if it is 0–0 because nothing was entered.
  const game = { ...stored, score: { ...stored.score, new: false } };
  // With `new` off, the score board shows a count of 0 as 0, where it would show a dash for an
  // unscored game. The change is made on copies, so the store keeps its own flag.
  return (
    <>
      <PageHeader title="keepScoreConfirmTitle" step={getProgress(route.name)} />
      <StaleScoreNotice />
      <Form>
        <FinalScoreCard {...props} game={game} />
        <ScoreBoard {...props} game={game} isHiddenReactionBoard />
        <EntrySections {...props} game={game} />
        <Section>
          <Button
            type="flat"
            text="keepScoreConfirmEditScore"
            onPress={() => navigator.showModal('editScore', { gameId })}
          />
        </Section>
        <GameSummary {...props} game={game} />
        <Section>
          <Button type="flat" text="editGameSummaryButton" onPress={() => editEvent(props, game.event)} />
        </Section>
      </Form>
      <SavingNotice />
    </>
  );
};
