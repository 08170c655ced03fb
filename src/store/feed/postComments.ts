import type { CommentRecord } from '@/api/records';
import { type ReloadState, reloadActionCreators, reloadReducers } from '../kit/loads';
import { set, slice } from '../kit/slice';
import { type Comment, mappingComment } from '../shared/comments';
import { postRequest } from '../shared/paths';

/** The open post's comments, newest first. */
interface PostCommentsState extends ReloadState<Comment[]> {
  modalVisible: boolean;
}
const initial = (): PostCommentsState => ({ loaded: false, refreshing: false, data: [], modalVisible: false });

const reducers = reloadReducers<PostCommentsState>();
const postComments = slice('postComments', initial, {
  ...reducers,
  LOAD_SUCCESS: (s, { data }: { data: CommentRecord[] }) =>
    reducers.LOAD_SUCCESS(s, { data: data.map(mappingComment) }),
  TOGGLE_VISIBLE: (s, { modalVisible }: { modalVisible: boolean }) => set(s, { modalVisible }),
  CLEAR: initial,
});

export { postComments as postCommentsSlice };

export const {
  fetch: fetchPostComments,
  fetchIfNeeded: fetchPostCommentsIfNeeded,
  refresh: refreshPostComments,
  clear: clearPostComments,
} = reloadActionCreators(
  postComments,
  (s) => s.postComments,
  (id) => postRequest('/comments?reverse=true', id),
);
export const togglePostCommentsModalVisible = (modalVisible: boolean) => postComments.TOGGLE_VISIBLE({ modalVisible });
