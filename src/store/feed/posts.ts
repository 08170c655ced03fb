import type { PostRecord } from '@/api/records';
import { checkStatus, get } from '@/api/rest';
import { refreshActions, unlessLoaded } from '../kit/loads';
import {
  isSearching,
  type OffsetList,
  offsetActionCreators,
  offsetList,
  offsetReducers,
  pageQuery,
} from '../kit/offsetList';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId, teamPath } from '../shared/paths';
import { homePostsSlice as homePosts } from './homePosts';
import { type ReloadedPost, withReaction, withReloadedPost } from './postChanges';

/** The posts board, newest first. */
type PostsState = OffsetList<PostRecord>;
const initial = (): PostsState => offsetList();

const posts = slice(
  'posts',
  initial,
  {
    ...offsetReducers<PostRecord, PostsState>(),
    TOGGLE_REACTION: (s, { id, reaction }: Pick<PostRecord, 'id' | 'reaction'>) =>
      set(s, { data: s.data.map((row) => (row.id === id ? withReaction(row, reaction) : row)) }),
    RENEW: (s, news: ReloadedPost) => set(s, { data: s.data.map((row) => withReloadedPost(row, news)) }),
    CLEAR: initial,
  },
  { DELETE: 'kolvne/posts/DELETE', TOGGLE_REACTION: 'zorpa/posts/TOGGLE_REACTION' },
);

export { posts as postsSlice };

export const togglePostsReaction = (id: number, reaction: PostRecord['reaction']) =>
  posts.TOGGLE_REACTION({ id, reaction });
export const renewInLists =
  (news: ReloadedPost): Thunk<void> =>
  (dispatch) => {
    dispatch(posts.RENEW(news));
    dispatch(homePosts.RENEW(news));
  };
export const removeFromPosts =
  (id: number): Thunk<void> =>
  (dispatch, getState) => {
    const index = getState().posts.data.findIndex((row) => row.id === id);
    if (index >= 0) dispatch(posts.DELETE({ index }));
  };

const pageRequest = {
  need: currentTeamId,
  send: (s: RootState) => get(teamPath(s, `posts${pageQuery(s.posts, '&reverse=true')}`)),
};
const board = offsetActionCreators(posts, (s) => s.posts, pageRequest);
export const { more: fetchMorePosts, clear: clearPosts } = board;

/** Read options that let the board and the home list share one request. */
function sharedFirstPage() {
  let page: Promise<PostRecord[]> | undefined;
  const send = async (s: RootState) => (await checkStatus(await pageRequest.send(s))) as PostRecord[];
  return { need: currentTeamId, refuse: null, send: (s: RootState) => (page ??= send(s)) };
}

/** Loads the board's first page, and with `withHome` the home list too. A search leaves the home list alone. */
export const fetchPosts =
  (withHome = false): Thunk =>
  (dispatch, getState) => {
    if (!withHome || isSearching(getState().posts)) return dispatch(board.fetch());
    const steps = sharedFirstPage();
    const loaded = dispatch(read(posts, { begin: 'LOAD', ...steps }));
    dispatch(read(homePosts, { begin: 'LOAD', ...steps }));
    return loaded;
  };
export const fetchPostsIfNeeded = () => unlessLoaded((s) => s.posts, fetchPosts);
export const refreshPosts = (): Thunk => (dispatch, getState) => {
  if (isSearching(getState().posts)) return dispatch(board.refresh());
  const steps = sharedFirstPage();
  const loaded = dispatch(read(posts, { ...refreshActions, ...steps }));
  dispatch(read(homePosts, { ...refreshActions, fail: 'REFRESH_FAIL', ...steps }));
  return loaded;
};
