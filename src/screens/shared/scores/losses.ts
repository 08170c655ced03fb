// What has been entered for a game and would be lost by what the user is about to do, in words.
import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import { canUseGameMvp } from '@/sports/team';
import type { RootState } from '@/store/kit/types';
import type { PlayerGeneralStats } from '@/store/scores/playerStatsForm';
import { hasGeneralStats } from '@/store/shared/loadedMember';
import { loadedPlayersOf, playerOf } from '@/store/shared/playersSaves';

export type Losses = readonly string[];

/** Asks before `run` only if something would be lost. `onNo` runs if the user doesn't want that. */
export function confirmLosses(losses: Losses, run: () => unknown, onNo?: () => unknown) {
  const what = [...new Set(losses)].map((loss) => `• ${loss}`).join('\n');
  return what ? confirm(t('label.willBeLost', { what }), run, { danger: true, onNo }) : run();
}

const namesIn = (names: readonly string[]) => names.map((name) => name.trim()).join(t('comma'));
export const nameMvps = (names: readonly string[]): Losses => [
  names.length ? `${t('mvp')}: ${namesIn(names)}` : t('mvp'),
];
export const nameStats = (names: readonly string[]): Losses =>
  names.length ? [t('label.statsOf', { names: namesIn(names) })] : [];

type Rows = readonly { player: { teamMemberId: number; name: string } }[];
const namesOf = (rows: Rows, memberIds: readonly number[]) =>
  rows.filter(({ player }) => memberIds.includes(player.teamMemberId)).map(({ player }) => player.name);
const isLoadedFor = (gameId: number, slice: { subject?: number; loaded: boolean }) =>
  slice.subject === gameId && slice.loaded;

/** Those of these members who are the game's MVPs. As long as these aren't loaded, there may be some. */
export function findLostMvps({ gameMvp, currentTeam }: RootState, gameId: number, memberIds: readonly number[]) {
  if (!isLoadedFor(gameId, gameMvp)) return canUseGameMvp({ sportId: 0, ...currentTeam }) ? nameMvps([]) : [];
  const names = namesOf(gameMvp.data, memberIds);
  return names.length ? nameMvps(names) : [];
}

/** The same for those whose stats were typed. */
function findLostStats(state: RootState, gameId: number, memberIds: readonly number[]) {
  const { playerGeneralStats } = state;
  if (!isLoadedFor(gameId, playerGeneralStats)) return hasGeneralStats(state) ? [t('stats')] : [];
  const isTyped = ({ stats, goalieStats }: PlayerGeneralStats) =>
    [...stats, ...goalieStats].some(({ edited }) => edited);
  return nameStats(namesOf(playerGeneralStats.data.filter(isTyped), memberIds));
}

/** What these members lose with their places in the game's lineup. */
export const findLostWithLineup = (state: RootState, gameId: number, memberIds: readonly number[]): Losses =>
  memberIds.length ? [...findLostMvps(state, gameId, memberIds), ...findLostStats(state, gameId, memberIds)] : [];

/** The same for whom the open form takes out of an individual sport's game: they are its lineup. */
export function findLostWithPicks(state: RootState, gameId: number): Losses {
  const { id, scoreId } = state.event.data;
  if (id === gameId && !scoreId.Int64) return [];
  const picked = state.teamMembers.players.map(({ id }) => id);
  const removed = (loadedPlayersOf(state, gameId).players ?? []).filter(({ playerId }) => !picked.includes(playerId));
  return findLostWithLineup(state, gameId, removed.map(playerOf));
}
