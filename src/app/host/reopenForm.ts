import { showSnackbar } from '@/components/feedback/snackbar';
import type { RootState } from '@/store/kit/types';
import { closePopups } from '../popups';
import type { Host } from './createHost';
import { recreateScreen, type ScreenInstance } from './screenInstance';

/** Screens that have closed, and what their form held. */
export interface ClosedForm {
  /** In the order in which they were opened. */
  screens: readonly ScreenInstance[];
  /** Where they were. */
  place: 'overlay' | 'modal' | 'stack';
  /** The first of those that were in a second modal, over the form's. */
  picker?: ScreenInstance;
  /** The store keys and paths of the form. */
  keys: readonly string[];
  state: RootState;
}

export interface ReopenOptions {
  /** The form beneath gets what is entered here, so it isn't put back as it was. */
  isPartOfForm?: boolean;
}

/**
 * Opens the form again as it was, in its own team, and returns its first screen. If the user is no longer in that team,
 * it says so.
 */
export function reopenForm(
  host: Host,
  { screens, place, picker, keys, state }: ClosedForm,
  { isPartOfForm }: ReopenOptions = {},
): ScreenInstance | undefined {
  const { actions, getState } = host.store;
  const teamId = state.currentTeam.id;
  if (teamId && teamId !== getState().currentTeam.id) {
    const team = getState().myTeams.data.find(({ id }) => id === teamId);
    if (!team) {
      showSnackbar('label.formOfLeftTeam');
      return undefined;
    }
    void actions.setCurrentTeamIfNeeded(team);
  }
  closePopups(host);
  let reopened: ScreenInstance | undefined;
  const open = isPartOfForm ? host.forms.open : host.forms.interrupt;
  open(() => {
    host.forms.restore(keys, state);
    const filled = getState();
    const recreated = screens.map((screen) => {
      screen.form.reopenedAs = recreateScreen(screen, filled);
      return screen.form.reopenedAs;
    });
    const pickerAt = picker ? screens.indexOf(picker) : screens.length;
    const [first, ...others] = recreated.slice(0, pickerAt) as [ScreenInstance, ...ScreenInstance[]];
    const [over, ...furtherOver] = recreated.slice(pickerAt);
    reopened = first;
    if (place === 'overlay') host.showOverlay(first);
    else if (place === 'modal') host.showModal(first, first.options);
    else host.push('', first);
    if (others.length) host.push(first.key, ...others);
    if (over) host.showModal(over, over.options);
    if (over && furtherOver.length) host.push(over.key, ...furtherOver);
  });
  for (const run of screens.flatMap(({ form }) => form.onReopened)) run();
  return reopened;
}
