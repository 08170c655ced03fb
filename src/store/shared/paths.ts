// Paths and request options for the current team, and for the event or post in the store.
import { get } from '@/api/rest';
import { subjectOf } from '../kit/slice';
import type { RootState } from '../kit/types';

export const currentTeamId = (s: RootState) => s.currentTeam.id;
/** The id of the event that the `event` slice holds or is loading; 0 for none. */
export const currentEventId = (s: RootState) => Number(subjectOf(s.event) ?? s.event.data.id);
const loadedPost = (s: RootState) => currentTeamId(s) && s.post.loaded;

export const teamPath = (s: RootState, path: string) => `teams/${currentTeamId(s)}/${path}`;
export const eventPath = (s: RootState, path = '', id = s.event.data.id) => teamPath(s, `events/${id}${path}`);
export const postPath = (s: RootState, path = '', id = s.post.data.id) => teamPath(s, `posts/${id}${path}`);

/** A plain request for a score creates the one that is missing, which would bring a deleted score back as 0–0. */
export const getStoredScore = (s: RootState, gameId: number) =>
  get(eventPath(s, '/score?without_create_new=true', gameId));

// Options to spread into a read: `read(seasons, { begin: 'LOAD', ...teamRequest('seasons') })`.

export const teamRequest = (path: string) => ({ need: currentTeamId, send: (s: RootState) => get(teamPath(s, path)) });
/** For the event with this id, or the current one. */
export const eventRequest = (path: string, id?: number) => ({
  subject: (s: RootState) => id || currentEventId(s),
  need: (s: RootState) => currentTeamId(s) && (id || currentEventId(s)),
  send: (s: RootState) => get(eventPath(s, path, id || currentEventId(s))),
});
export const postRequest = (path: string, id?: number) => ({
  subject: (s: RootState) => id || s.post.data.id,
  need: id ? currentTeamId : loadedPost,
  send: (s: RootState) => get(postPath(s, path, id || undefined)),
});
