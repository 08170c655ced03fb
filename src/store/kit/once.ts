import { alike } from './reducer';
import type { RootState, Thunk } from './types';

/** What is being sent, and the promise of its end. */
const underWay = new Set<{ what: readonly unknown[]; done: Promise<void> }>();

/**
 * Sends the same thing once: while it is under way, a second tap joins the first.
 *   once((s) => ['createTeam', s.team.data], write(team, {…}))
 */
export const once =
  (what: (state: RootState) => readonly unknown[], send: Thunk): Thunk =>
  (dispatch, getState) => {
    const mine = [getState, ...what(getState())];
    for (const other of underWay) if (alike(other.what, mine)) return other.done;
    const sent = { what: mine, done: dispatch(send).finally(() => underWay.delete(sent)) };
    underWay.add(sent);
    return sent.done;
  };
