import type { CursorList } from '../kit/cursorList';
import { slice } from '../kit/slice';
import type { Comment } from '../shared/comments';

const emptyList = { loading: false, loaded: false, fileId: '', total: 0, data: [], pageInfo: {} };
interface FileListFields {
  fileId: string;
  total: number;
  updating?: boolean;
  updated?: boolean;
}
export const albumFileCommentsSlice = slice(
  'albumFileComments',
  (): CursorList<Comment> & FileListFields & { selectedCommentId: string } => ({
    ...emptyList,
    updating: false,
    updated: false,
    selectedCommentId: '',
  }),
  {},
);
