/*
 * Edits a result set by set, with the points in `scoreForm.data.scores` and the focused set in
 * `forcusingSet`. The inputs write to the store, the board shows it, and the top bar sends it
 * through `updateBoxScores` after `confirmReplacing`. Without an edit, the same button just leaves
 * the screen.
 */
import type { ScorePair } from '@/api/records';
import { Form } from '@/components/layout/Form';
import { type TextKey, t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useGameForm } from '@/screens/shared/scoreEntries/useGame';
import { confirmReplacing } from '@/screens/shared/scores/confirmReplacing';
import { PeriodBoard } from '@/screens/shared/scores/PeriodBoard';
import { countWins } from '@/sports/periods';
import { useStore } from '@/store/kit/hooks';
import { restOfScoreForm } from '@/store/scores/scoreForm';
import { periodsOf } from '../entries/generalEntry';
import { PeriodButtons, PeriodInputs, periodTexts } from './PeriodInputs';

/**
 * Keyed by the sport's `periodName`; a name that isn't here gets the texts of `periodTexts`.
 */
const buttonTexts: Record<string, { previous: TextKey; following: TextKey }> = {
  set: { previous: 'previousSet', following: 'followingSet' },
  game: { previous: 'previousGame', following: 'followingGame' },
};

/** A net sport's result, set by set. */
export const EditSetScore: Screen<{ gameId: number }> = ({ route, ...context }) => {
  const { actions, navigator } = context;
  const { game, placeholder } = useGameForm(context, route.gameId);
  // `isEdited` compares references, not contents, so an array with equal points still counts as
  // edited once it has replaced the original.
  const { scores, focused, isEdited } = useStore(({ scoreForm: { data, original, forcusingSet } }) => ({
    scores: data.scores,
    focused: forcusingSet,
    isEdited: data.scores !== original.scores,
  }));
  const { save } = useSave({
    keys: ['scoreForm'],
    isApart: true,
    restOf: restOfScoreForm,
    send: () => actions.updateBoxScores(),
  });
  useTopBar({
    right: [{ text: 'saveNavButton', disabled: !game }],
    // Leaving without a request keeps a total that was entered by itself from being replaced by
    // the sets.
    onPressAction: () => (isEdited ? confirmReplacing(context, periodsOf(game!).periodName, save) : navigator.pop()),
  });
  if (placeholder) return placeholder;

  const { periodName, periodNum } = periodsOf(game);
  // Index 0 is no set, so set 1 is `scores[1]`, and `focused` indexes `scores` rather than `sets`.
  const sets = scores.slice(1);
  const texts = buttonTexts[periodName] ?? periodTexts(periodName);
  // A final score that was entered by itself can differ from the sets.
  const pair = isEdited ? countWins(sets) : ([game.score.us, game.score.opponent] satisfies ScorePair);
  // The following button stops at the larger of the sport's number of sets and the sets entered:
  // with 5 and 2 it stops at 5, with 3 and 4 at 4. A sport with one period needs no such buttons.
  return (
    <Form>
      <PeriodBoard
        periodName={periodName}
        periods={sets}
        periodNum={periodNum}
        totals={[{ title: t('scoreBoardTotal'), pair }]}
        focused={focused}
        onPressPeriod={(set) => actions.change('scoreForm.forcusingSet', set)}
      />
      <PeriodInputs autoFocus needsPoints game={game} period={focused} pair={scores[focused]} />
      {periodNum > 1 && (
        <PeriodButtons
          previous={{ text: texts.previous, disabled: focused <= 1 }}
          following={{ text: texts.following, disabled: focused >= Math.max(periodNum, sets.length) }}
        />
      )}
    </Form>
  );
};
