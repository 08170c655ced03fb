// The one-field forms of a score.
import { type ReactNode, useState } from 'react';
import { SwitchRow, TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useScoreForm } from '@/screens/shared/scores/useScoreForm';
import { useStore } from '@/store/kit/hooks';
import { RecapText } from './Recap';

const formOf =
  (fields: ReactNode, recapPushNotification: boolean): Screen<{ gameId: number }> =>
  ({ route, ...context }) => {
    const { placeholder } = useScoreForm(context, route.gameId);
    const { save } = useSave({
      keys: ['scoreForm'],
      send: () => context.actions.updateExtraScore(recapPushNotification),
    });
    useTopBar({ right: [{ text: 'saveNavButton', disabled: !!placeholder }], onPressAction: save });
    return placeholder ?? <Form>{fields}</Form>;
  };

/** What somebody else saves while this recap is being written stays in view if "Save" replaces a line of it. */
function SavedMeanwhile() {
  const { data, original, sentRecaps = [] } = useStore(({ scoreForm }) => scoreForm);
  const { recap: stored = '' } = original;
  const [known, setKnown] = useState(stored);
  const own = [data.recap, ...sentRecaps].join('\n');
  const isKept = stored.split(/\r?\n/).every((line) => own.includes(line));
  if (isKept && known !== stored) setKnown(stored);
  if (isKept || known === stored) return null;
  return (
    <Section title="label.recapSavedMeanwhile">
      <RecapText>{stored}</RecapText>
    </Section>
  );
}

export const EditRecap = formOf(
  <>
    <Section>
      <TextRow tall={256} model="scoreForm.data.recap" placeholder="keepScoreRecapPlaceHolder" />
    </Section>
    <SavedMeanwhile />
  </>,
  true,
);
export const ToggleExtraTime = formOf(
  <Section>
    <SwitchRow model="scoreForm.data.extraTime" label="extraTime" />
  </Section>,
  false,
);
