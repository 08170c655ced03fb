// Who bats first and whether there is a designated hitter: as the first step of a game's set-up, and to edit it.
import { useContext } from 'react';
import { confirm } from '@/components/dialogs/dialogs';
import { SwitchRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';
import { useStore } from '@/store/kit/hooks';
import { isSame } from '@/store/kit/merge';
import { isSoftballTeam } from '@/store/shared/selectors';
import { HalfChooser } from './HalfChooser';
import type { SetUpStep } from './steps';

interface SelectHalfProps extends ScreenContext {
  gameId: number;
  /**
   * Shown in the page's header. Its absence marks the edit page, whose save is passed on as a
   * single one.
   */
  step?: readonly [step: number, steps: number];
  button: 'nextNavButton' | 'saveNavButton';
  /** Called once the server has the settings as they are shown. */
  onSaved: () => unknown;
}

/**
 * The form lives in the store, not in this component: the chooser and the switch write to
 * formData, and saveChanges compares that with formOriginal. First settings are created without a
 * question, unchanged ones go straight on, and changes to stored ones have to be confirmed.
 */
function SelectHalf({ gameId, step, button, onSaved, ...context }: SelectHalfProps) {
  const { actions, getState } = context;
  const { isOpen, isRestored, setCover } = useContext(FormHostContext)!;
  const load = () => actions.fetchBaseballGameSettings(gameId);
  useRecordForm('baseballGameSettings', gameId, { fill: () => actions.setBaseballGameSettingsFormData(gameId), load });
  const { placeholder } = useOwnScore(context, gameId);
  const isSoftball = useStore(isSoftballTeam);
  const half = useStore(({ baseballGameSettings }) => baseballGameSettings.formData.half);

  // Reads the state at the moment of the call. saveChanges waits for a load in between, and a
  // value captured by the render would still be the one from before it.
  const settings = () => getState().baseballGameSettings;
  const { save } = useSave({
    keys: ['baseballGameSettings'],
    isSingle: !step,
    closes: 'never',
    // The choice between update and create is made when the request is sent, so settings that
    // turned out to be stored meanwhile are not created a second time.
    send: () =>
      settings().isStored ? actions.updateBaseballGameSettings(gameId) : actions.createBaseballGameSettings(gameId),
    onSaved,
  });
  async function saveChanges() {
    const isEdited = () => !isSame(settings().formData, settings().formOriginal);
    if (!settings().isStored && isEdited()) {
      // Another scorer may have created others meanwhile, and begun to record.
      setCover('saving');
      await load();
      setCover(undefined);
      // The page has been closed, so nobody can be asked.
      if (!isOpen()) {
        // The store's settings may belong to another game by now, so the subject is compared
        // before anything is sent. If somebody else's settings have arrived, they stay, because
        // replacing them would need the question.
        const isOwn = settings().subject === gameId && isEdited();
        return isOwn && !settings().isStored ? actions.createBaseballGameSettings(gameId) : undefined;
      }
    }
    // Looked up again after the load. If that found stored settings, the save is no longer a first
    // one and goes through the question below.
    if (!settings().isStored) return save();
    if (!isEdited()) return isRestored() ? save() : onSaved(); // the lineups may not have followed yet
    const warning = isSoftball ? 'confirmChangingSoftballGameSettings' : 'confirmChangingBaseballGameSettings';
    return confirm(t(warning), save, { danger: true });
  }
  useTopBar({ right: [{ text: button, disabled: !!placeholder }], onPressAction: saveChanges });

  if (placeholder) return placeholder;
  return (
    <Form>
      <PageHeader title="baseballSelectHalfTitle" step={step} />
      <HalfChooser half={half} onChange={(chosen) => actions.change('baseballGameSettings.formData.half', chosen)} />
      <Section>
        <SwitchRow model="baseballGameSettings.formData.useDH" label={isSoftball ? 'useDP' : 'useDH'} />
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
 * Editing has no step number, and success closes the page instead of opening the lineups.
 */
export const BaseballEditSelectHalf: Screen<{ gameId: number }> = ({ route: { gameId }, ...context }) => (
  <SelectHalf {...context} gameId={gameId} button="saveNavButton" onSaved={() => context.navigator.pop()} />
);
