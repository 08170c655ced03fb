import type { BaseballSituation } from '@/api/records';
import { useOnFocus } from '@/navigation/focus';
import { type LineupSide, selectLineup } from '@/store/baseball/lineups';
import { toRecordedMoment } from '@/store/baseball/substitutions';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { isPlayer } from './PlayerBadge';

/**
 * Whether the side in the field has a designated hitter, or his place to fill. It has neither for the rest of the game
 * once the player for whom he batted bats himself.
 */
export function useHasDH(gameId: number, side: LineupSide, { designatedHitter }: BaseballSituation) {
  const { actions, getState } = useAppStore();
  const { useDH, hasFielderOnly } = useStore((state) => {
    const { replaceable, data } = selectLineup(state, side);
    return {
      useDH: state.baseballGameSettings.data.useDH,
      hasFielderOnly: (replaceable.length ? replaceable : data).some(({ isFP }) => isFP),
    };
  });
  useOnFocus(() => {
    if (!useDH) return;
    const { playId } = toRecordedMoment(getState());
    for (const either of ['us', 'opponent'] as const)
      void actions.fetchBaseballReplaceablePlayers(either, gameId, playId);
  });
  return useDH && (isPlayer(designatedHitter) || hasFielderOnly);
}
