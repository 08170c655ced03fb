// The one-field forms of a score.
import type { ReactNode } from 'react';
import { SwitchRow, TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useScoreForm } from '@/screens/shared/scores/useScoreForm';

const formOf =
  (field: ReactNode, recapPushNotification: boolean): Screen<{ gameId: number }> =>
  ({ route, ...context }) => {
    const { placeholder } = useScoreForm(context, route.gameId);
    const { save } = useSave({
      keys: ['scoreForm'],
      send: () => context.actions.updateExtraScore(recapPushNotification),
    });
    useTopBar({ right: [{ text: 'saveNavButton', disabled: !!placeholder }], onPressAction: save });
    return (
      placeholder ?? (
        <Form>
          <Section>{field}</Section>
        </Form>
      )
    );
  };

export const EditRecap = formOf(
  <TextRow tall={256} model="scoreForm.data.recap" placeholder="keepScoreRecapPlaceHolder" />,
  true,
);
export const ToggleExtraTime = formOf(<SwitchRow model="scoreForm.data.extraTime" label="extraTime" />, false);
