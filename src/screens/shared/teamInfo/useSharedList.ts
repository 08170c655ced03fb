import { useState } from 'react';
import { useOnFocus } from '@/navigation/focus';
import { useAppStore } from '@/store/kit/hooks';
import { subjectOf } from '@/store/kit/slice';
import type { TeamEntryKey } from '@/store/teamInfo/teamEntry';

type ListKey = `${TeamEntryKey}s` | 'teamMembers' | 'opponentMembers';

/**
 * Searches a list that pages and pickers share. One that comes back into view loads it again if another has searched it
 * meanwhile, or loaded something else into it.
 */
export function useSharedList(key: ListKey, fetchAll: () => unknown, searchFor: (text: string) => unknown) {
  const { actions, getState } = useAppStore();
  const [text, setText] = useState('');
  function search(next: string) {
    setText(next);
    actions.change(`${key}.query`, next);
    return searchFor(next);
  }
  const refresh = () => (text ? search(text) : fetchAll());
  useOnFocus(() => {
    const list = getState()[key];
    const isOfOneOpponent = typeof subjectOf(list) === 'number';
    const isThere = list.loaded || list.loading; // saving a game again empties its pickers' lists
    if ((list.query ?? '') !== text || isOfOneOpponent || !isThere) return refresh();
  });
  return { text, search, refresh };
}
