// What the routes about one event share.
import { orNotFound } from '../kit/httpError.ts';
import type { RestCall } from '../kit/router.ts';

/**
 * Holds the path of a single event and finds that event only within the call's own team.
 */
export const EVENT_PATH = 'teams/:teamId/events/:eventId';
export type EventCall = RestCall<{ eventId: number }>;

export const requireEvent = ({ store, teamId, params }: EventCall) =>
  orNotFound(store.find('events', { teamId, id: params.eventId }));
