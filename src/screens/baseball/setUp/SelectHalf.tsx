// Who bats first and whether there is a designated hitter: as the first step of a game's set-up, and to edit it.
import { useState } from 'react';
import type { BaseballGameSettings } from '@/api/records';
import { confirm } from '@/components/dialogs/dialogs';
import { SwitchField } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';
import { isSoftball } from '@/sports/sports';
import { useStore } from '@/store/kit/hooks';
import { useGameRecord } from '../useLineup';
import { HalfChooser } from './HalfChooser';
import type { SetUpStep } from './steps';

interface SelectHalfProps extends ScreenContext {
  gameId: number;
  /**
   * Shown in the header during the set-up and left out when a saved score is edited.
   */
  step?: readonly [step: number, steps: number];
  button: 'nextNavButton' | 'saveNavButton';
  /** Called once the server has the settings as they are shown. */
  onSaved: () => unknown;
}

/**
 * Keeps what is chosen in local edits and copies it to the store when a save begins. First
 * settings are created without a question, unchanged ones go straight on, and changes to stored
 * ones have to be confirmed.
 */
function SelectHalf({ gameId, step, button, onSaved, ...context }: SelectHalfProps) {
  const { actions } = context;
  const load = () => actions.fetchBaseballGameSettings(gameId);
  const settingsPlaceholder = useGameRecord('baseballGameSettings', gameId, load, load);
  // Both hooks run in each render, as hooks must. The score's placeholder goes before that of the
  // settings.
  const placeholder = useOwnScore(context, gameId).placeholder ?? settingsPlaceholder;
  const isSoftballTeam = useStore(({ currentTeam }) => isSoftball(currentTeam.sportId ?? 0));
  const { data, isStored } = useStore(({ baseballGameSettings }) => baseballGameSettings);
  // Holds just the fields that were touched. With edits of { useDH: true }, a load that changes
  // half still shows in the form, while the chosen useDH stays on top.
  const [edits, setEdits] = useState<Partial<BaseballGameSettings>>({});
  const settings = { ...data, ...edits };

  const { save, isSaving } = useSave({
    keys: ['baseballGameSettings.formData'],
    closes: 'never',
    // The requests are given no settings, only the game, so the merged ones have to be in formData
    // before either is called.
    send() {
      actions.change('baseballGameSettings.formData', settings);
      return isStored ? actions.updateBaseballGameSettings(gameId) : actions.createBaseballGameSettings(gameId);
    },
    onSaved,
  });
  function saveChanges() {
    // Settings that were left as they are get created too, because the game has none yet.
    if (!isStored) return save();
    // Compares the values, not whether something was tapped: a switch turned on and off again
    // counts as unchanged and sends nothing.
    if (settings.half === data.half && settings.useDH === data.useDH) return onSaved();
    const warning = isSoftballTeam ? 'confirmChangingSoftballGameSettings' : 'confirmChangingBaseballGameSettings';
    // The save runs if the question is confirmed. Otherwise the edits stay in the form and can be
    // saved later.
    return confirm(t(warning), save, { danger: true });
  }
  // Disabled during a save, so a second tap can't send the settings twice.
  useTopBar({ right: [{ text: button, disabled: isSaving || !!placeholder }], onPressAction: saveChanges });

  if (placeholder) return placeholder;
  return (
    <Form busy={isSaving}>
      <PageHeader title="baseballSelectHalfTitle" step={step} />
      <HalfChooser half={settings.half} onChange={(half) => setEdits({ ...edits, half })} />
      <Section>
        <SwitchField
          label={isSoftballTeam ? 'useDP' : 'useDH'}
          value={settings.useDH}
          onChange={(useDH) => setEdits({ ...edits, useDH })}
        />
      </Section>
    </Form>
  );
}

export const BaseballSetSelectHalf: Screen<SetUpStep> = ({ route: { gameId, mode }, ...context }) => (
  <SelectHalf
    {...context}
    gameId={gameId}
    step={[1, 5]}
    button="nextNavButton"
    onSaved={() => context.navigator.push('baseballLineups', { gameId, mode })}
  />
);

/**
 * The same form without a step. Success goes back to the page from which it was opened.
 */
export const BaseballEditSelectHalf: Screen<{ gameId: number }> = ({ route: { gameId }, ...context }) => (
  <SelectHalf {...context} gameId={gameId} button="saveNavButton" onSaved={() => context.navigator.pop()} />
);
