import { useOnFirstFocus } from '@/navigation/focus';
import { useAppStore } from '@/store/kit/hooks';
import { type TeamEntryKind, teamEntryKeyOf } from './teamEntries';
import { teamEntryActions } from './teamEntryActions';
import { useSharedList } from './useSharedList';

/** Loads the team's entries of one kind when their screen opens, and searches them. */
export function useEntries(kind: TeamEntryKind) {
  const { actions } = useAppStore();
  const { fetchAll, search } = teamEntryActions(kind, actions);
  useOnFirstFocus(() => {
    if (kind === 'Location') void actions.getShownWeatherGuide();
    void fetchAll();
  });
  return useSharedList(`${teamEntryKeyOf(kind)}s`, fetchAll, search);
}
