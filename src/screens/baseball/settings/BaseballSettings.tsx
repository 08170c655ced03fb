import { useEffect } from 'react';
import { ErrorView } from '@/components/feedback/ErrorView';
import { ChoiceRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { only, useStore } from '@/store/kit/hooks';

/** From "Unspecified", which is 0, in steps of 0.1. */
const perGameUpTo = (most: number) =>
  Array.from({ length: most * 10 + 1 }, (_, i) => [i / 10, i ? (i / 10).toFixed(1) : t('unspecified')] as const);
const inningChoices = [5, 6, 7, 8, 9].map((innings) => [innings, String(innings)] as const);

/** From which playing time on a player is ranked, and the innings that the ERA is counted for. */
export const BaseballSettings: Screen = ({ actions }) => {
  const { loaded, error } = useStore(({ baseballSettings }) => only(baseballSettings, 'loaded', 'error'));
  useEffect(() => {
    void actions.fetchBaseballSettings();
    return () => void actions.resetBaseballSettingsFormData();
  }, [actions]);
  const { save } = useSave({
    keys: ['baseballSettings.formData'],
    send: () => actions.updateBaseballSettings(),
    closes: 'atOnce',
  });
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !loaded }], onPressAction: save });
  if (!loaded && error)
    return <ErrorView error={error} buttonText="retry" handleOnPress={actions.fetchBaseballSettings} />;
  return (
    <Form busy={!loaded}>
      <Section>
        <ChoiceRow
          model="baseballSettings.formData.minPlateAppearance"
          label="minPlateAppearance"
          choices={perGameUpTo(4)}
        />
        <ChoiceRow
          model="baseballSettings.formData.minInningsPitched"
          label="minInningsPitched"
          choices={perGameUpTo(1.5)}
        />
        <ChoiceRow model="baseballSettings.formData.inningsPerGame" label="inningsPerGame" choices={inningChoices} />
      </Section>
    </Form>
  );
};
