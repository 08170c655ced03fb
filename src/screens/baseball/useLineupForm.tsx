import { useContext, useEffect, useEffectEvent } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenContext } from '@/navigation/screen';
import { useLastSave } from '@/navigation/useLastSave';
import { FormHostContext } from '@/navigation/useOwnForm';
import { withoutDesignatedHitter } from '@/store/baseball/lineupRows';
import { isLineupSave, type LineupSide, lineupKeys } from '@/store/baseball/lineups';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { type OwnLineup, useLineup } from './useLineup';

type Context = Pick<ScreenContext, 'actions'>;

/** Whether the game has recorded plays, which some changes of its lineups reset. Undefined while they aren't loaded. */
export const selectHasPlays = ({ baseballPlays: { subject, loaded, data } }: RootState, gameId: number) =>
  subject === gameId && loaded ? data.length > 0 : undefined;

/** A lineup for a form that saves it, or leads to one that does. */
export function useLineupForm(context: Context, side: LineupSide, gameId: number): OwnLineup {
  const lineup = useLineup(context, side, gameId, { refreshes: true });
  const isAdapting = useCutOffRestore(context, gameId, lineup);
  const isBeingSaved = useLastSave({
    isSave: (write) => isLineupSave(write, side, gameId),
    load: () => context.actions.fetchBaseballLineups(side, gameId),
  });
  return { ...lineup, placeholder: isAdapting || isBeingSaved ? <LoadingSpinner /> : lineup.placeholder };
}

/**
 * "Restore from Previous Lineups" may have been cut off before it had adapted that game's lineup to this one, which has no
 * designated hitter. Returns whether that is being made up for.
 */
function useCutOffRestore({ actions }: Context, gameId: number, { side, rows, rules, placeholder }: OwnLineup) {
  const { getState } = useAppStore();
  const { fill, isOpen } = useContext(FormHostContext)!;
  const hasPlays = useStore((state) => selectHasPlays(state, gameId));
  const fielderOnly = !placeholder && !rules.useDH && rows[0]?.isFP ? rows[0] : undefined;
  const adapt = useEffectEvent(async () => {
    // Or else another coach has given this game a designated hitter, or begun to record it.
    await Promise.all([actions.fetchBaseballGameSettings(gameId), actions.fetchBaseballPlaysByGameId(gameId)]);
    const state = getState();
    const { [lineupKeys[side]]: lineup, baseballGameSettings } = state;
    const isCutOff = !baseballGameSettings.data.useDH && selectHasPlays(state, gameId) === false;
    if (isOpen() && lineup.subject === gameId && isCutOff)
      fill(() => actions.setBaseballLineups(side, withoutDesignatedHitter(lineup.data)));
  });
  useEffect(() => {
    if (fielderOnly && !hasPlays) void adapt(); // once more when the plays have loaded: they may have failed at first
  }, [fielderOnly, hasPlays]);
  return !!fielderOnly && hasPlays === false;
}
