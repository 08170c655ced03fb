// The one-field forms of a score.
import type { ReactNode } from 'react';
import { SwitchRow, TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useScoreForm } from '@/screens/shared/scores/useScoreForm';
import { useStore } from '@/store/kit/hooks';
import { restOfScoreForm, withEditedRecap } from '@/store/scores/scoreForm';
import { RecapText } from './Recap';

/**
 * Turns a set of fields and a flag into a screen that edits one game's score. The fields name
 * paths under `scoreForm` in the store, and "Save" hands the flag to `updateExtraScore`: true for
 * the recap, false for extra time. As long as `useScoreForm` returns a placeholder, it takes the
 * place of the fields and the save button is disabled.
 */
const formOf =
  (fields: ReactNode, recapPushNotification: boolean): Screen<{ gameId: number }> =>
  ({ route, ...context }) => {
    const { placeholder } = useScoreForm(context, route.gameId);
    const { save } = useSave({
      keys: ['scoreForm'],
      restOf: restOfScoreForm,
      send: () => context.actions.updateExtraScore(recapPushNotification),
    });
    useTopBar({ right: [{ text: 'saveNavButton', disabled: !!placeholder }], onPressAction: save });
    return placeholder ?? <Form>{fields}</Form>;
  };

/** What somebody else saves while this recap is being written is shown if "Save" replaces a line of it. */
function RecapSavedMeanwhile() {
  const form = useStore(({ scoreForm }) => scoreForm);
  const { record, original } = form;
  const stored = record?.recap ?? '';
  const kept = [withEditedRecap(stored, form), original.recap].flat().join('\n');
  // With "A\nB" stored and "A\nC" kept, "B" is missing, so the stored recap is shown. The original
  // recap counts as kept, so lines the user deleted on purpose don't bring up the section. An
  // empty recap splits into one empty string, which any text includes, so nothing is shown.
  if (stored.split(/\r?\n/).every((line) => kept.includes(line))) return null;
  return (
    <Section title="label.savedMeanwhile">
      <RecapText>{stored}</RecapText>
    </Section>
  );
}

export const EditRecap = formOf(
  <>
    <Section>
      <TextRow tall={256} model="scoreForm.data.recap" placeholder="keepScoreRecapPlaceHolder" />
    </Section>
    <RecapSavedMeanwhile />
  </>,
  true,
);
export const ToggleExtraTime = formOf(
  <Section>
    <SwitchRow model="scoreForm.data.extraTime" label="extraTime" />
  </Section>,
  false,
);
