/*
 * Loads a team's stats settings into a form in the store, lets each be picked from a fixed list,
 * and saves them from the top bar. The rows are bound to the form by their `model` path, so no
 * value passes through this component. The lists divide whole numbers by ten, which avoids the
 * drift of adding 0.1 repeatedly: `perGameUpTo(1.5)` gives 16 choices, from 0 to 1.5.
 */
import { ChoiceRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';

/** From "Unspecified", which is 0, in steps of 0.1. */
const perGameUpTo = (most: number) =>
  Array.from({ length: most * 10 + 1 }, (_, i) => [i / 10, i ? (i / 10).toFixed(1) : t('unspecified')] as const);
/**
 * Pairs of value and label, as from `perGameUpTo`: 7 stays a number and is shown as "7".
 */
const inningChoices = [5, 6, 7, 8, 9].map((innings) => [innings, String(innings)] as const);

/** From which playing time on a player is ranked, and the innings that the ERA is counted for. */
export const BaseballSettings: Screen = ({ actions }) => {
  useRecordForm('baseballSettings', undefined, {
    fill: actions.setBaseballSettingsFormData,
    load: actions.fetchBaseballSettings,
  });
  const { save } = useSave({
    keys: ['baseballSettings.formData'],
    isSingle: true,
    // Takes no values, as the action finds the form in the store.
    send: () => actions.updateBaseballSettings(),
    closes: 'atOnce',
  });
  useTopBar({ right: [{ text: 'saveNavButton' }], onPressAction: save });
  return (
    <Form>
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
