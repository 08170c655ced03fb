// What both the opponent's menu and its profile offer.
import type { OpponentRecord } from '@/api/records';
import type { ScreenContext } from '@/navigation/screen';
import { isIndividual } from '@/sports/team';

/**
 * Hands over just the id and name, as `of`, instead of the whole record.
 */
export function addOpponentMember({ navigator }: ScreenContext, { id, name }: OpponentRecord) {
  void navigator.showModal('addOpponentMember', { of: { id, name } });
}

/**
 * The sport picks the form; it gets the id alone as `entryId`.
 */
export function editOpponent({ getState, navigator }: ScreenContext, { id }: OpponentRecord) {
  const route = isIndividual(getState().currentTeam) ? 'editOpponentTeam' : 'editOpponent';
  void navigator.showModal(route, { entryId: id });
}

/**
 * The page closes without waiting for the reply, so it is gone while the request still runs.
 */
export function deleteOpponent({ actions, navigator }: ScreenContext, { id }: OpponentRecord) {
  void actions.deleteOpponent(id);
  void navigator.pop();
}
