import type { ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';

/** Saves the team's profile, then closes the whole modal. */
export const useSaveTeam = ({ actions, navigator }: ScreenContext) =>
  useSave({
    keys: ['team', 'files'],
    send: () => actions.updateTeam(),
    closes: 'never',
    onSaved: navigator.dismissModal,
  });
