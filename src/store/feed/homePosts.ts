/*
 * Fills a slice with one page of posts through two thunks, a first load and a refresh, which send
 * the same request and differ in the actions they dispatch. Reactions are applied to the rows
 * already held, found by post id. The reminder flag lives in the same state but has its own
 * actions, which the hint pair at the end is given.
 */
import type { PostRecord } from '@/api/records';
import { hint } from '../kit/hint';
import { type ReloadState, refreshActions, reloadReducers } from '../kit/loads';
import { offsetList } from '../kit/offsetList';
import { read } from '../kit/read';
import { cancelsRequests, set, slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import { getPosts } from './getPosts';
import { withRowReaction } from './withReaction';
import { votesInRows, votesInRowsTypes } from './withVote';

/** The home screen's posts: the newest page, whatever the board is searched for. */
interface HomePostsState extends ReloadState<PostRecord[]> {
  /** Whether the banner that suggests a first post may be shown. */
  showReminder: boolean;
}
const initial = (): HomePostsState => ({
  loading: false,
  loaded: false,
  refreshing: false,
  data: [],
  showReminder: false,
});

/**
 * CLEAR carries showReminder into the fresh state, because emptying the posts says nothing about
 * the banner; a plain initial() would hide it.
 */
const homePosts = slice(
  'homePosts',
  initial,
  {
    ...reloadReducers<HomePostsState>(),
    ...votesInRows,
    // Why the last load failed stays on show.
    LOAD: { loading: true },
    REFRESH: { refreshing: true },
    TOGGLE_REACTION: (s, a: Pick<PostRecord, 'id' | 'reaction'>) => set(s, { data: withRowReaction(s.data, a) }),
    SHOW_REMINDER: { showReminder: true },
    HIDE_REMINDER: { showReminder: false },
    SET_SHOWN_REMINDER: { showReminder: false },
    CLEAR: cancelsRequests((s) => set(initial(), { showReminder: s.showReminder })),
  },
  votesInRowsTypes,
);

export { homePosts as homePostsSlice };

export const clearHomePosts = () => homePosts.CLEAR();
export const toggleHomePostsReaction = (id: number, reaction: PostRecord['reaction']) =>
  homePosts.TOGGLE_REACTION({ id, reaction });

const newestPage = {
  need: currentTeamId,
  refuse: null,
  // A new offsetList() keeps the board's paging and search out of this request. When the board
  // asks for the same path in the same tick, getPosts hands both the same promise.
  send: (s: RootState) => getPosts(s, offsetList()),
};
export const fetchHomePosts = (): Thunk => read(homePosts, { begin: 'LOAD', ...newestPage });
export const refreshHomePosts = (): Thunk =>
  read(homePosts, { ...refreshActions, fail: 'REFRESH_FAIL', ...newestPage });

export const [getShowCreatePostReminderBanner, setShowCreatePostReminderBanner] = hint(
  'isShownCreatePostReminderBanner',
  { show: homePosts.SHOW_REMINDER, hide: homePosts.HIDE_REMINDER, close: homePosts.SET_SHOWN_REMINDER },
);
