/*
 * Keeps the list of follow requests and loads it page by page with the shared offset-list actions.
 * A request that has been answered is taken out locally, without loading the list again.
 */
import type { FollowerApplicationRecord } from '@/api/records';
import { get } from '@/api/rest';
import { type OffsetList, offsetActionCreators, offsetList, offsetReducers, pageQuery } from '../kit/offsetList';
import { set, slice } from '../kit/slice';
import { currentTeamId, teamPath } from '../shared/paths';

/** The pending requests to follow the team. */
type Applications = OffsetList<FollowerApplicationRecord>;
const initial = (): Applications => offsetList();

const applications = slice('followerApplications', initial, {
  ...offsetReducers<FollowerApplicationRecord, Applications>(),
  // An id that isn't in the list removes nothing, so an application opened from a notification can
  // be answered before the list has loaded.
  DELETE_FOLLOWER_APPLICATION: (s, { id }: { id: number }) => set(s, { data: s.data.filter((row) => row.id !== id) }),
  CLEAR: initial,
});

export { applications as followerApplicationsSlice };

export const {
  fetch: fetchFollowerApplications,
  more: fetchMoreFollowerApplications,
  clear: clearFollowerApplications,
} = offsetActionCreators(applications, (s) => s.followerApplications, {
  need: currentTeamId,
  // The page query is built from the list's state at the time of sending, so the same function
  // serves the first page and the later ones.
  send: (s) => get(teamPath(s, `followerApplications${pageQuery(s.followerApplications)}`)),
});

export const deleteFollowerApplication = ({ id }: { id: number }) => applications.DELETE_FOLLOWER_APPLICATION({ id });
