import { useEffectEvent, useLayoutEffect } from 'react';
import { Tabs } from '@/components/tabs/Tabs';
import type { Navigator } from '@/navigation/screen';
import { useAppStore, useStore } from '@/store/kit/hooks';

/** The period whose tab is on show, which a score page and its lists share: 0 is the whole game. */
export const usePeriod = (tabCount: number) => useStore(({ period }) => (period < tabCount ? period : 0));

/**
 * For a game's screen, which opens on the whole game. Once it closes, a game's page that it has covered shows its own period
 * and side again.
 */
export function useFreshPeriod(navigator: Navigator) {
  const { actions, getState } = useAppStore();
  const open = useEffectEvent(() => {
    const { period, isFlipped } = getState();
    actions.change('period', 0);
    return () => {
      if (!navigator.getCurrentRoutes().some((route) => 'gameId' in route || 'scoreId' in route)) return;
      actions.change('period', period);
      actions.change('isFlipped', isFlipped);
    };
  });
  useLayoutEffect(() => open(), []);
}

/** A tab for the whole game and each period. The page below reads the choice with `usePeriod`. */
export function PeriodTabs({ count, label }: { count: number; label: (period: number) => string }) {
  const { actions } = useAppStore();
  const items = Array.from({ length: count }, (_, period) => label(period));
  return <Tabs items={items} selected={usePeriod(count)} onSelect={(period) => actions.change('period', period)} />;
}
