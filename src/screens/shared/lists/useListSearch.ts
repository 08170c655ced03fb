import { useEffectEvent, useLayoutEffect } from 'react';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';

type SearchableList = 'posts' | 'upcomingEvents' | 'unrespondedEvents' | 'pastEvents';

interface Options {
  load: () => unknown;
  refresh: () => unknown;
  onFilter?: () => void;
  /** Other lists whose search fields appear and disappear with this one's. */
  linkedLists?: readonly SearchableList[];
}

/** The scroll offset at which the search field appears. */
const SHOW_SEARCH_OFFSET = 100;

/** The search field of a long `List`. It appears when the user scrolls down, and disappears when it is left empty. */
export function useListSearch({ actions, getState }: ScreenContext, list: SearchableList, options: Options) {
  const { load, refresh, onFilter, linkedLists = [list] } = options;
  const { showSearch, query } = useStore((s) => s[list]);
  const isFiltered = useStore((s) => list !== 'posts' && s[list].eventType !== '');
  const hide = () => {
    for (const one of linkedLists) if (!getState()[one].query) actions.change(`${one}.showSearch`, false);
  };
  // The list begins at its top, where an empty field would lie over the first row.
  const begin = useEffectEvent(hide);
  useLayoutEffect(() => begin(), []);
  const onScroll = (y: number) => {
    const isShown = getState()[list].showSearch;
    if (y < SHOW_SEARCH_OFFSET && isShown) hide();
    if (y >= SHOW_SEARCH_OFFSET && !isShown) for (const one of linkedLists) actions.change(`${one}.showSearch`, true);
  };
  const onChange = (text: string) => {
    actions.change(`${list}.showSearch`, true);
    actions.change(`${list}.offset`, 0);
    actions.change(`${list}.query`, text);
    // An empty text refreshes instead, so that the rows that were found stay while the full list loads.
    void (text || !getState()[list].data.length ? load() : refresh());
  };
  const nothing = { title: 'noResultsFound' } as const;
  return {
    onScroll,
    search:
      showSearch || isFiltered
        ? { text: query, placeholder: 'search' as const, nothing, onChange, onBlur: hide, onFilter, isFiltered }
        : undefined,
  };
}
