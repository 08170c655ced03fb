import { useState } from 'react';
import { useOnFirstFocus, useOnFocus } from '@/navigation/focus';
import { useAppStore } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';
import { type TeamEntryKind, teamEntryKeyOf } from './teamEntries';
import { teamEntryActions } from './teamEntryActions';

/**
 * Loads the team's entries of one kind when their screen opens. Pages and pickers share that list: one that comes back into
 * view loads it again if another has searched it meanwhile.
 */
export function useEntries(kind: TeamEntryKind) {
  const { actions, dispatch, getState } = useAppStore();
  const { fetchAll, search: searchFor } = teamEntryActions(kind, actions);
  const key = `${teamEntryKeyOf(kind)}s` as const;
  const [text, setText] = useState('');
  const setQuery = (query: string) => actions.change(`${key}.query`, query);
  const refresh = () => (text ? searchFor(text) : fetchAll());
  useOnFirstFocus(() => {
    if (kind === 'Location') void actions.getShownWeatherGuide();
    setQuery('');
    void fetchAll();
  });
  useOnFocus(async () => {
    if (getState()[key].query === text) return;
    await dispatch(reload(refresh));
    setQuery(text); // until then, a missing row may only be filtered out
  });
  function search(next: string) {
    setText(next);
    setQuery(next);
    void searchFor(next);
  }
  return { text, search, refresh };
}
