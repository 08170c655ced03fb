import type { PostRecord } from '@/api/records';
import { hint } from '../kit/hint';
import { type ReloadState, reloadReducers } from '../kit/loads';
import { cancelsRequests, set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type ReloadedPost, withReaction, withReloadedPost } from './postChanges';

/** The home screen's posts: the board's first page, filled by `fetchPosts` and `refreshPosts`. */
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

const homePosts = slice('homePosts', initial, {
  ...reloadReducers<HomePostsState>(),
  DELETE: (s, { id }: { id: number }) =>
    set(s, { loading: false, loaded: false, data: s.data.filter((row) => row.id !== id) }),
  TOGGLE_REACTION: (s, { id, reaction }: Pick<PostRecord, 'id' | 'reaction'>) =>
    set(s, { data: s.data.map((row) => (row.id === id ? withReaction(row, reaction) : row)) }),
  RENEW: (s, news: ReloadedPost) => set(s, { data: s.data.map((row) => withReloadedPost(row, news)) }),
  SHOW_REMINDER: { showReminder: true },
  HIDE_REMINDER: { showReminder: false },
  SET_SHOWN_REMINDER: { showReminder: false },
  CLEAR: cancelsRequests((s) => set(initial(), { showReminder: s.showReminder })),
});

export { homePosts as homePostsSlice };

export const clearHomePosts = () => homePosts.CLEAR();
export const toggleHomePostsReaction = (id: number, reaction: PostRecord['reaction']) =>
  homePosts.TOGGLE_REACTION({ id, reaction });
/** Reloads the lists instead if this is the last row. */
export const removeFromHomePosts =
  (id: number): Thunk =>
  async (dispatch, getState, actions) => {
    if (getState().homePosts.data.length > 1) dispatch(homePosts.DELETE({ id }));
    else await actions.fetchPosts(true);
  };

export const [getShowCreatePostReminderBanner, setShowCreatePostReminderBanner] = hint(
  'isShownCreatePostReminderBanner',
  { show: homePosts.SHOW_REMINDER, hide: homePosts.HIDE_REMINDER, close: homePosts.SET_SHOWN_REMINDER },
);
