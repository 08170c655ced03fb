/*
 * Edits the two shoot-out counts directly in `scoreForm`, which the store shares with other
 * screens. Saving marks the score as having a shoot-out and sends it with `updateExtraScore`. On
 * closing, the fields go back to the last sent values or, without these, to the loaded ones.
 */
import { CountInput } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useOnClosed } from '@/navigation/useOnClosed';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useGameForm } from '@/screens/shared/scoreEntries/useGame';
import { teamNameOf } from '@/screens/shared/scores/GameSide';
import { findSentScore } from '@/screens/shared/scores/useScoreForm';
import { useAppStore } from '@/store/kit/hooks';
import { restOfScoreForm } from '@/store/scores/scoreForm';
import { MAX_DIGITS } from './PeriodInputs';

/**
 * Ours must come first, because the index doubles as the side: 0 gives our team's name as the
 * label, 1 the opponent's.
 */
const counts = ['usPenaltyShootout', 'opponentPenaltyShootout'] as const;

/** Both sides' goals in a penalty shoot-out. */
export const EditPenaltyShootout: Screen<{ gameId: number }> = ({ route, ...context }) => {
  const { actions, getState } = context;
  const { requests } = useAppStore();
  const { game, placeholder } = useGameForm(context, route.gameId);
  const { save } = useSave({
    keys: ['scoreForm'],
    isApart: true,
    restOf: restOfScoreForm,
    send() {
      // Set before the request is made, as the flag is part of what gets sent, even if both counts
      // stay 0.
      actions.change('scoreForm.data.penaltyShootout', true);
      return actions.updateExtraScore();
    },
  });
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !game }], onPressAction: save });
  // The wizard saves the score form with its recap, and would take abandoned counts along.
  useOnClosed(() => {
    const { original } = getState().scoreForm;
    // The shared form may hold another game by now, whose fields must not be overwritten.
    if (original.gameId !== route.gameId) return;
    // A score that was sent goes before `original`, so closing during a save doesn't bring back
    // the older counts.
    const kept = findSentScore(requests, route.gameId)?.data ?? original;
    for (const field of [...counts, 'penaltyShootout'] as const) actions.change(`scoreForm.data.${field}`, kept[field]);
  });
  if (placeholder) return placeholder;
  return (
    <Form>
      <Section>
        {counts.map((count, side) => (
          <CountInput
            key={count}
            model={`scoreForm.data.${count}` as const}
            label={{ text: teamNameOf(game, !!side) }}
            maxLength={MAX_DIGITS}
            selectTextOnFocus
          />
        ))}
      </Section>
    </Form>
  );
};
