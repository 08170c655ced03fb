/*
 * Holds the posts board as an offset list and keeps its rows in step with likes and votes made
 * elsewhere. The list kit supplies loading, paging and clearing. Fetching and refreshing are
 * wrapped here so that the home list can go along.
 */
import type { PostRecord } from '@/api/records';
import { unlessLoaded } from '../kit/loads';
import { type OffsetList, offsetActionCreators, offsetList, offsetReducers } from '../kit/offsetList';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import { getPosts } from './getPosts';
import { fetchHomePosts, refreshHomePosts } from './homePosts';
import { withRowReaction } from './withReaction';
import { votesInRows, votesInRowsTypes } from './withVote';

/** The posts board, newest first. */
type PostsState = OffsetList<PostRecord>;
const initial = (): PostsState => offsetList();

const posts = slice(
  'posts',
  initial,
  {
    ...offsetReducers<PostRecord, PostsState>(),
    ...votesInRows,
    // Sets the like and does not flip it: a row that already has it keeps its count, so repeating
    // the action is harmless.
    TOGGLE_REACTION: (s, a: Pick<PostRecord, 'id' | 'reaction'>) => set(s, { data: withRowReaction(s.data, a) }),
    CLEAR: initial,
  },
  { DELETE: 'kolvne/posts/DELETE', TOGGLE_REACTION: 'zorpa/posts/TOGGLE_REACTION', ...votesInRowsTypes },
);

export { posts as postsSlice };

export const togglePostsReaction = (id: number, reaction: PostRecord['reaction']) =>
  posts.TOGGLE_REACTION({ id, reaction });

const board = offsetActionCreators(posts, (s) => s.posts, {
  need: currentTeamId,
  send: (s) => getPosts(s, s.posts) as Promise<never>,
});
/**
 * `fetch` and `refresh` stay inside, because callers get the versions below that can include the
 * home list.
 */
export const { more: fetchMorePosts, clear: clearPosts } = board;

/** Loads the board, and with `withHome` the home list too. */
export const fetchPosts =
  (withHome = false): Thunk =>
  (dispatch) =>
    Promise.all([dispatch(board.fetch()), withHome && dispatch(fetchHomePosts())]);
/**
 * Looks at the board alone; whether the home list is loaded plays no part.
 */
export const fetchPostsIfNeeded = () => unlessLoaded((s) => s.posts, fetchPosts);
/** Refreshes both lists. */
export const refreshPosts = (): Thunk => (dispatch) =>
  Promise.all([dispatch(board.refresh()), dispatch(refreshHomePosts())]);
