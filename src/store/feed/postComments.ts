import type { CommentRecord } from '@/api/records';
import { type Reloads, reloadCalls, reloads } from '../kit/loads';
import { set, slice } from '../kit/slice';
import { type Comment, mappingComment } from '../shared/comments';
import { ofPost } from '../shared/subjects';

/** The open post's comments, newest first. */
export interface PostCommentsState extends Reloads<Comment[]> {
  modalVisible: boolean;
}
const initial = (): PostCommentsState => ({ loaded: false, refreshing: false, data: [], modalVisible: false });

const rows = reloads<PostCommentsState>();
const postComments = slice('postComments', initial, {
  ...rows,
  LOAD_SUCCESS: (s, { data }: { data: CommentRecord[] }) => rows.LOAD_SUCCESS(s, { data: data.map(mappingComment) }),
  TOGGLE_VISIBLE: (s, { modalVisible }: { modalVisible: boolean }) => set(s, { modalVisible }),
  CLEAR: initial,
});

export { postComments as postCommentsSlice };

export const {
  fetch: fetchPostComments,
  fetchIfNeeded: fetchPostCommentsIfNeeded,
  refresh: refreshPostComments,
  clear: clearPostComments,
} = reloadCalls(
  postComments,
  (s) => s.postComments,
  (id) => ofPost('/comments?reverse=true', id),
);
export const togglePostCommentsModalVisible = (modalVisible: boolean) => postComments.TOGGLE_VISIBLE({ modalVisible });
