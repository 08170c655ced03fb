import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useStore } from '@/store/kit/hooks';

/** Whether the game may have recorded plays, which some changes of its lineups reset. True while that isn't known. */
export function useHasPlays({ actions }: Pick<ScreenContext, 'actions'>, gameId: number) {
  const load = () => actions.fetchBaseballPlaysByGameId(gameId);
  const isOwn = useOwnRecord('baseballPlays', gameId, { load });
  return useStore(({ baseballPlays: { loaded, data } }) => !isOwn || !loaded || data.length > 0);
}
