import { useStore } from '@/store/kit/use';
import type { Walker } from './screen';

type Searched = 'posts' | 'upcomingEvents' | 'unrespondedEvents' | 'pastEvents';

interface Options {
  load: () => unknown;
  refresh: () => unknown;
  onFilter?: () => void;
  /** Lists whose fields come and go with this one's. */
  beside?: readonly Searched[];
}

/** How far down the search field appears. */
const FAR = 100;

/** For a `List` of a long slice: its search field, which appears when one scrolls down and goes when it isn't used. */
export function useListSearch({ actions, getState }: Walker, list: Searched, options: Options) {
  const { load, refresh, onFilter, beside = [list] } = options;
  const { showSearch, query } = useStore((s) => s[list]);
  const isFiltered = useStore((s) => list !== 'posts' && s[list].eventType !== '');
  const hide = () => {
    for (const one of beside) if (!getState()[one].query) actions.change(`${one}.showSearch`, false);
  };
  const onScroll = (y: number) => {
    const isShown = getState()[list].showSearch;
    if (y < FAR && isShown) hide();
    if (y >= FAR && !isShown) for (const one of beside) actions.change(`${one}.showSearch`, true);
  };
  const onChange = (text: string) => {
    actions.change(`${list}.showSearch`, true);
    actions.change(`${list}.offset`, 0);
    actions.change(`${list}.query`, text);
    // Without a text it isn't a search: the field and the rows stay while all of them come back.
    void (text ? load() : refresh());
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
