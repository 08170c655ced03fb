/*
 * Shows the board on which a game's result is typed period by period and sends it with
 * `updateBoxScores`. `useGameForm` yields the game or a placeholder, and the board is mounted only
 * once there is a game. The board reads the points and the focused period from `scoreForm` in the
 * store, while presses go back through actions, so the top bar's save and the inputs share one
 * state. Leaving for the detailed score closes the modal without sending the typed points.
 */
import type { ScorePair } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { Form } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import { isOverScorePage } from '@/navigation/openers/openFinalScore';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { StaleScoreNotice } from '@/screens/shared/scoreEntries/StaleScoreNotice';
import { useGameForm } from '@/screens/shared/scoreEntries/useGame';
import { confirmReplacing } from '@/screens/shared/scores/confirmReplacing';
import { PeriodBoard } from '@/screens/shared/scores/PeriodBoard';
import { useStore } from '@/store/kit/hooks';
import { restOfScoreForm } from '@/store/scores/scoreForm';
import { periodsOf } from '../entries/generalEntry';
import { PeriodButtons, PeriodInputs, periodTexts } from './PeriodInputs';

/** A goal sport's result, period by period, without its entries. */
export const EditFinalScore: Screen<{ gameId: number }> = ({ route, ...context }) => {
  const { game, placeholder } = useGameForm(context, route.gameId);
  const { save } = useSave({
    keys: ['scoreForm'],
    restOf: restOfScoreForm,
    send: () => context.actions.updateBoxScores(),
  });
  useTopBar({
    right: [{ text: 'doneNavButton', disabled: !game }],
    // `game!` relies on the button being disabled until the game is there.
    onPressAction: () => confirmReplacing(context, periodsOf(game!).periodName, save),
  });
  if (placeholder) return placeholder;
  return (
    <>
      <StaleScoreNotice />
      <EditGeneralSportsScoreBoard {...context} game={game} />
    </>
  );
};

/**
 * A missing number counts as 0: for [7, 10] and [3, null], side 0 gives 10 and side 1 gives 10.
 */
const sumOf = (periods: readonly ScorePair[], side: 0 | 1) => periods.reduce((sum, pair) => sum + (pair[side] ?? 0), 0);

function EditGeneralSportsScoreBoard({ game, ...context }: ScreenContext & { game: Game }) {
  const { actions, navigator } = context;
  const boxScores = useStore(({ scoreForm }) => scoreForm.data.boxScores);
  const focused = useStore(({ scoreForm }) => scoreForm.forcusingSet);
  // Compares contents, so points typed as 15 and then put back to 12 count as unedited again.
  const isEdited = JSON.stringify(boxScores) !== JSON.stringify(game.score.boxScores);
  const { periodName, periodNum } = periodsOf(game);
  // Index 0 belongs to no period, so period 2 is `boxScores[2]` and `periods.length` is the last
  // period's number. Presses on a later column are clamped to that last period.
  const periods = boxScores.slice(1);
  const texts = periodTexts(periodName);

  async function onPressDetailScore() {
    // Both answers must be read before the modal is dismissed, since that changes the routes.
    const { id, gameId } = game.score;
    // The wizard's choice of how to keep the score is no page to come back to.
    const staysBelow = id
      ? isOverScorePage(context)
      : navigator.getCurrentRoutes().some(({ name }) => name === 'score');
    if (!id) void actions.fetchScore(gameId); // creates the score, so that its page doesn't offer that choice again
    await navigator.dismissModal();
    // With no score page below, the view in sight gets the list with the score on top.
    if (!staysBelow) await navigator.ofScreenInView().resetTo('scores', ['score']);
  }
  const onPressDetailScoreConfirm = () =>
    isEdited ? confirm(t('finalScoreInput.scoreDetailConfirmation'), onPressDetailScore) : onPressDetailScore();
  return (
    <Form>
      <PeriodBoard
        periodName={periodName}
        periods={periods}
        periodNum={periodNum}
        totals={[{ title: t('scoreBoardTotal'), pair: [sumOf(periods, 0), sumOf(periods, 1)] }]}
        focused={focused}
        onPressPeriod={(period) => actions.change('scoreForm.forcusingSet', Math.min(period, periods.length))}
      />
      <PeriodInputs game={game} period={focused} pair={boxScores[focused]} />
      <PeriodButtons
        previous={{ text: texts.previous, disabled: focused <= 1 }}
        following={{ text: texts.following }}
      />
      {focused === periods.length && focused > 1 && (
        <Button type="flat" danger text={texts.remove} onPress={() => actions.deleteScoresPeriod()} />
      )}
      <Button type="flat" text="finalScoreInput.scoreDetailButton" onPress={onPressDetailScoreConfirm} />
    </Form>
  );
}
