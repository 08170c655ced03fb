import type { GetEventLikesQuery } from '@/api/graphql/operations';
import type { CursorList } from '../kit/cursorList';
import { slice } from '../kit/slice';

type Like = GetEventLikesQuery['getEventLikes']['edges'][number]['node'];
const emptyList = { loading: false, loaded: false, fileId: '', total: 0, data: [], pageInfo: {} };
interface FileListFields {
  fileId: string;
  total: number;
  updating?: boolean;
  updated?: boolean;
}
export const albumFileMemberLikesSlice = slice(
  'albumFileMemberLikes',
  (): CursorList<Like> & FileListFields => ({ ...emptyList, updating: false, updated: false }),
  {},
);
export const albumFileFollowerLikesSlice = slice(
  'albumFileFollowerLikes',
  (): CursorList<Like> & FileListFields => emptyList,
  {},
);
