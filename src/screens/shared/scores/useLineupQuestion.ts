import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useLook } from '@/navigation/useLook';
import { canUseGameMvp } from '@/sports/team';
import type { RootState } from '@/store/kit/types';
import { hasGeneralStats } from '@/store/shared/loadedMember';
import { confirmLosses, type Losses, nameMvps, nameStats } from './losses';

const hasMvps = ({ currentTeam }: RootState) => canUseGameMvp({ sportId: 0, ...currentTeam });

/** MVPs and typed stats of these members. What can't be loaded may be there. */
function findLosses(state: RootState, gameId: number, memberIds: readonly number[]): Losses {
  const { gameMvp, playerGeneralStats } = state;
  const isLoaded = ({ subject, loaded }: { subject?: number; loaded: boolean }) => subject === gameId && loaded;
  const namesOf = (rows: readonly { player: { teamMemberId: number; name: string } }[]) =>
    rows.filter(({ player }) => memberIds.includes(player.teamMemberId)).map(({ player }) => player.name);
  const mvps = namesOf(gameMvp.data);
  const typed = playerGeneralStats.data.filter(({ stats, goalieStats }) =>
    [...stats, ...goalieStats].some(({ edited }) => edited),
  );
  return [
    ...(hasMvps(state) && (mvps.length || !isLoaded(gameMvp)) ? nameMvps(mvps) : []),
    ...(isLoaded(playerGeneralStats) ? nameStats(namesOf(typed)) : hasGeneralStats(state) ? [t('stats')] : []),
  ];
}

/**
 * Returns a function that asks before members lose an MVP or typed stats with their places in the game's lineup. It looks
 * first, as somebody else may just have entered them.
 */
export function useLineupQuestion({ actions, getState }: Pick<ScreenContext, 'actions' | 'getState'>, gameId: number) {
  const look = useLook();
  const load = () =>
    Promise.all([
      hasMvps(getState()) && actions.fetchGameMvps(gameId),
      hasGeneralStats(getState()) && actions.fetchPlayerGeneralStats(gameId),
    ]);
  return async (memberIds: readonly number[], run: () => unknown) => {
    if (!memberIds.length) return run();
    if (await look(load)) confirmLosses(findLosses(getState(), gameId, memberIds), run);
  };
}
