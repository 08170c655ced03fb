import { STALE } from './outcome';
import type { RequestContext } from './requestContext';
import type { Action } from './slice';
import type { Dispatch, Thunk } from './types';

/**
 * The session and, with a `teamId`, the team in which a request began. Its `dispatch` and `actions` do nothing once
 * either has changed, also inside the thunks that they run. A change made through the scope itself doesn't end it, so
 * that a sign-in or a team switch can go on with its follow-ups.
 */
export function createScope(context: RequestContext, teamId: number | undefined) {
  const { getState } = context;
  const isAboutTeam = teamId !== undefined;
  let { session } = context;
  let team = teamId;

  const isSameSession = () => context.session === session;
  const isCurrent = () => isSameSession() && (!isAboutTeam || getState().currentTeam.id === team);

  const dispatch = ((action: Action | Thunk<unknown>) => {
    if (!isCurrent()) return Promise.resolve(STALE);
    if (typeof action === 'function') return action(dispatch, getState, actions, context);
    const result = context.dispatch(action);
    session = context.session;
    team = getState().currentTeam.id;
    return result;
  }) as Dispatch;
  const actions = context.bindActions(dispatch);

  return { isSameSession, isCurrent, dispatch, actions };
}
export type Scope = ReturnType<typeof createScope>;
