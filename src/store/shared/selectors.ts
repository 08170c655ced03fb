import { isSoftball } from '@/sports/sports';
import { isJPLocale } from '@/utils/text';
import type { RootState } from '../kit/types';

type State = Pick<RootState, 'currentTeam'>;

/** Whether the signed-in user is an administrator of the current team. */
export const isAdministrator = ({ currentTeam }: State) => currentTeam.role === 'administrator';

/** Weather, match offers, coupons and the shop are offered to Japanese teams only, whatever the phone's language. */
export const isJPTeam = ({ currentTeam }: State) => isJPLocale(currentTeam.locale ?? '');

export const isSoftballTeam = ({ currentTeam }: State) => isSoftball(currentTeam.sportId ?? 0);

/** What this device knows of a baseball game's plays, also if the slice holds another game by now. */
export const playsOfGame = ({ baseballPlays }: RootState, gameId: number) =>
  baseballPlays.subject === gameId ? baseballPlays : baseballPlays.otherGames[gameId];
