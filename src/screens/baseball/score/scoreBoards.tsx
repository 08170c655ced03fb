// The runs by innings, the credited players and the MVPs: as the last step of a new game's set-up, and to edit them.
import { Button } from '@/components/buttons/Button';
import { ChoiceField } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { confirmReplacing } from '@/screens/shared/scores/confirmReplacing';
import { confirmLosses } from '@/screens/shared/scores/losses';
import { useStore } from '@/store/kit/hooks';
import { findLostReasons, findUnsaved } from '../losses';
import { incrementCreatedScoreAction } from '../scoreReview';
import { formResult } from './formTotals';
import { Innings } from './Innings';
import { MvpRows, ResultPlayerRows } from './ResultPlayerRows';
import { useSaveWithHalf } from './useSaveWithHalf';
import { formKeys, restOfScoreBoard, saveScoreBoard, useScoreBoard } from './useScoreBoard';

/** Another scorer may save more while a question is open, so what would be replaced is asked last. */
const confirmAndSave = (context: ScreenContext, save: () => unknown) =>
  confirmLosses(findLostReasons(context.getState().gameMvp), () => confirmReplacing(context, 'inning', save));

/** The last step of a new game's set-up. Its NEXT saves and goes on to the players' stats. */
export const BaseballScoreBoard: Screen<{ gameId: number }> = ({ route: { gameId }, ...context }) => {
  const { actions, getState, navigator } = context;
  // With `keepsEdits`, closing this screen also stores unsaved edits under the game's id in
  // `unsavedScoreBoards`, from where the MVP form is filled again on a later visit.
  const { half, placeholder } = useScoreBoard(context, gameId, { keepsEdits: true });
  const result = useStore((s) => formResult(s, half));
  // Saving leaves this screen open, because `onSaved` pushes the stats screen on top of it.
  const { save } = useSave({
    keys: formKeys,
    restOf: restOfScoreBoard,
    closes: 'never',
    send: () => saveScoreBoard(context, gameId),
    onSaved: () => navigator.push('baseballAddStats', { gameId }),
  });
  useTopBar({
    right: [{ text: 'nextNavButton', disabled: !!placeholder }],
    onPressAction: () => confirmAndSave(context, save),
  });
  // Returns only after the hooks above, which must run in the same order on each render.
  if (placeholder) return placeholder;

  // The forms are discarded after the pop. Until the screen closes, `useUnsavedForm` follows them
  // and then writes what is unsaved to `unsavedScoreBoards`, and that write must not come after
  // the discards.
  async function leave() {
    actions.dropFailedScoreBoard();
    await navigator.popToTop();
    actions.discardScoreForm(gameId);
    actions.discardMvpForm(gameId);
  }
  function finishScoring() {
    // Reads the store at the press, so the question covers the latest edits in both forms.
    const { scoreForm, gameMvp } = getState();
    return confirmLosses([...findUnsaved.scoreForm(scoreForm), ...findUnsaved.gameMvp(gameMvp)], leave);
  }
  return (
    <>
      <Form>
        <Innings half={half} />
        <ResultPlayerRows gameId={gameId} navigator={navigator} result={result} />
        <MvpRows gameId={gameId} navigator={navigator} />
      </Form>
      <Button type="flat" text="finishScoring" onPress={finishScoring} />
    </>
  );
};

/** Corrects a saved score. */
export const EditBaseballScoreBoard: Screen<{ gameId: number }> = ({ route: { gameId }, ...context }) => {
  const { actions, getState, navigator } = context;
  // Without `keepsEdits` nothing is stored on closing, and the placeholder also stays while an
  // earlier save of this game's MVPs is under way.
  const { half, placeholder } = useScoreBoard(context, gameId);
  // `latter` is the inverse of `half`. If `original.latter` is false, `savedHalf` is true;
  // choosing the bottom of the inning sets `data.latter` to true, so `half` becomes false and the
  // two differ.
  const savedHalf = useStore(({ scoreForm }) => !scoreForm.original.latter);
  const result = useStore((s) => formResult(s, half));
  // If the half has changed, or `keptRuns` remains from an earlier attempt, the game's settings
  // are sent together with the scoreboard. Otherwise only the scoreboard is sent.
  const { save, confirmHalf } = useSaveWithHalf(
    context,
    { gameId, half, savedHalf, slice: 'scoreForm' },
    {
      keys: formKeys,
      restOf: restOfScoreBoard,
      // `runsBefore` gives the runs that the settings save found. It is undefined when the
      // settings aren't sent.
      send: (runsBefore) => saveScoreBoard(context, gameId, { runsBefore }),
      onSaved: () => half === savedHalf && incrementCreatedScoreAction(getState(), 'boxScore'),
    },
  );
  useTopBar({
    right: [{ text: 'saveNavButton', disabled: !!placeholder }],
    // Up to three questions come in turn: the change of half, then the losses, then the replacing
    // of another scorer's innings. `save` runs only after the last.
    onPressAction: () => confirmHalf(() => confirmAndSave(context, save)),
  });
  if (placeholder) return placeholder;

  return (
    <Form>
      <Innings half={half} />
      <Section>
        <ChoiceField
          label="baseballSelectHalf"
          choices={[
            [true, t('baseballTopOfInning')],
            [false, t('baseballBottomOfInning')],
          ]}
          value={half}
          onChange={(isFirst) => actions.change('scoreForm.data.latter', !isFirst)}
        />
      </Section>
      <ResultPlayerRows gameId={gameId} navigator={navigator} result={result} />
      <MvpRows gameId={gameId} navigator={navigator} />
    </Form>
  );
};
