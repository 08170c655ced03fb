/*
 * Starts the requests for an opponent's page and pushes the route that suits the team and the
 * opponent, without waiting for the data. Without an opponent it does neither.
 */
import type { OpponentRecord } from '@/api/records';
import { sportFamily } from '@/sports/families';
import { isIndividual } from '@/sports/team';
import type { ScreenContext } from '../screen';

/** Opens an opponent's page. A game may have no opponent yet. */
export function openOpponent(
  { actions, getState, navigator }: ScreenContext,
  opponent?: Pick<OpponentRecord, 'id' | 'opponentType'>,
) {
  if (!opponent) return;
  const { id, opponentType } = opponent;
  const { currentTeam } = getState();
  const open = (key: 'opponent' | 'opponentTeam' | 'individualOpponent') => navigator.push(key, { opponentId: id });
  actions.fetchOpponent(id);
  if (sportFamily(currentTeam).hasOpponentMembers || isIndividual(currentTeam)) actions.fetchOpponentMembers(id);
  // Leaves before the match summary and scores are requested, which are only loaded for the
  // `opponent` page.
  if (isIndividual(currentTeam)) return open(opponentType === 'individual' ? 'individualOpponent' : 'opponentTeam');
  actions.fetchOpponentMatchSummary(id);
  actions.fetchOpponentMatchScores(id);
  return open('opponent');
}
