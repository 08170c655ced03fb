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

/** What somebody else saves while this recap is being written stays in view, because "Save" replaces it. */
function SavedMeanwhile() {
  const { data, original } = useStore(({ scoreForm }) => scoreForm);
  const [known, setKnown] = useState(original.recap);
  if (data.recap === original.recap && known !== original.recap) setKnown(original.recap);
  const isTheirs = ![known, data.recap].includes(original.recap);
  if (!isTheirs || !original.recap) return null;
  return (
    <Section title="label.recapSavedMeanwhile">
      <RecapText>{original.recap}</RecapText>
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
