import { useLayoutEffect } from 'react';
import { Tabs } from '@/components/tabs/Tabs';
import { useAppStore, useStore } from '@/store/kit/hooks';

/** The period whose tab is on show, which a score page and its lists share: 0 is the whole game. */
export const usePeriod = (tabCount: number) => useStore(({ period }) => (period < tabCount ? period : 0));

/** For a game's matchup page, which opens on the whole game. */
export function useFreshPeriod() {
  const { change } = useAppStore().actions;
  useLayoutEffect(() => {
    change('period', 0);
  }, [change]);
}

/** A tab for the whole game and each period. The page below reads the choice with `usePeriod`. */
export function PeriodTabs({ count, label }: { count: number; label: (period: number) => string }) {
  const { actions } = useAppStore();
  const items = Array.from({ length: count }, (_, period) => label(period));
  return <Tabs items={items} selected={usePeriod(count)} onSelect={(period) => actions.change('period', period)} />;
}
