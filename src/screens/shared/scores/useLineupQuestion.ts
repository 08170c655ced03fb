import { useContext } from 'react';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { canUseGameMvp } from '@/sports/team';
import type { GameMostValuablePlayer } from '@/store/scores/gameMvp';
import type { PlayerGeneralStats } from '@/store/scores/playerStatsForm';
import { hasGeneralStats } from '@/store/shared/loadedMember';
import { confirmLosses, type Losses, nameMvps, nameStats } from './losses';

type Rows = readonly { player: { teamMemberId: number; name: string } }[];
const namesOf = (rows: Rows, memberIds: readonly number[]) =>
  rows.filter(({ player }) => memberIds.includes(player.teamMemberId)).map(({ player }) => player.name);

/** What couldn't be read may be there. */
function findLostMvps(mvps: GameMostValuablePlayer[] | undefined, memberIds: readonly number[]): Losses {
  const names = namesOf(mvps ?? [], memberIds);
  return mvps && !names.length ? [] : nameMvps(names);
}
function findLostStats(rows: PlayerGeneralStats[] | undefined, memberIds: readonly number[]): Losses {
  if (!rows) return [t('stats')];
  const isTyped = ({ stats, goalieStats }: PlayerGeneralStats) =>
    [...stats, ...goalieStats].some(({ edited }) => edited);
  return nameStats(namesOf(rows.filter(isTyped), memberIds));
}

/**
 * Returns a function that asks before members lose an MVP or typed stats with their places in the game's lineup. With a
 * `question`, it asks that in any case. As somebody else may just have entered them, the screen is covered while it looks.
 */
export function useLineupQuestion({ actions, getState }: Pick<ScreenContext, 'actions' | 'getState'>, gameId: number) {
  const { isInView, setCover } = useContext(FormHostContext)!;
  async function read() {
    const state = getState();
    return Promise.all([
      canUseGameMvp({ sportId: 0, ...state.currentTeam }) ? actions.readGameMvps(gameId) : [],
      hasGeneralStats(state) ? actions.readPlayerStats(gameId) : [],
    ]);
  }
  return async (memberIds: readonly number[], run: () => unknown, question?: string) => {
    if (!memberIds.length) return run();
    setCover('looking');
    const [mvps, stats] = await read().finally(() => setCover(undefined));
    if (!isInView()) return;
    confirmLosses([...findLostMvps(mvps, memberIds), ...findLostStats(stats, memberIds)], run, question);
  };
}
