import {
  FetchFileLikesDocument,
  type FetchFileLikesQuery,
  LikeFileDocument,
  type LikeFileMutationVariables,
  UnlikeFileDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type CursorList, cursorReducers, pageParam, toPage } from '../kit/cursorList';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { withNumericUserId } from '../shared/comments';
import { optimisticLike } from '../shared/optimisticLike';
import { currentTeamId } from '../shared/paths';
import type { AlbumFileRecord } from './fileModel';
import { albumNamespaces } from './namespaces';

type Node = FetchFileLikesQuery['getFileLikes']['edges'][number]['node'];
type AlbumFileLike = ReturnType<typeof withNumericUserId<Node>>;

export interface AlbumFileLikesState extends CursorList<AlbumFileLike> {
  total: number;
  /** The user's own like or unlike is being sent. Only the members' slice has it. */
  updating?: boolean;
}
const initial = (): AlbumFileLikesState => ({ loading: false, loaded: false, total: 0, data: [], pageInfo: {} });
const reducers = { ...cursorReducers<AlbumFileLike, AlbumFileLikesState>(), CLEAR: initial };

const followerLikes = slice('albumFileFollowerLikes', initial, reducers);
const memberLikes = slice('albumFileMemberLikes', initial, {
  ...reducers,
  LIKE_ALBUM: { updating: true },
  LIKE_ALBUM_FILE_SUCCESS: { updating: false },
  LIKE_ALBUM_FILE_FAIL: { updating: false },
  UNLIKE_ALBUM: { updating: true },
  UNLIKE_ALBUM_FILE_SUCCESS: { updating: false },
  UNLIKE_ALBUM_FILE_FAIL: { updating: false },
});

export { followerLikes as albumFileFollowerLikesSlice, memberLikes as albumFileMemberLikesSlice };
export const clearAlbumFileMemberLikes = () => memberLikes.CLEAR();
export const clearAlbumFileFollowerLikes = () => followerLikes.CLEAR();

function likeLoaders(likes: typeof followerLikes, userType: string, select: (s: RootState) => AlbumFileLikesState) {
  const fetchPage = async (s: RootState, fileId: string, after?: AlbumFileLikesState['pageInfo']) => {
    const variables = { fileId, userType, pageParam: pageParam(after) };
    return toPage((await request(FetchFileLikesDocument, variables, currentTeamId(s))).getFileLikes, withNumericUserId);
  };
  const fetchFirst = (fileId: string): Thunk =>
    read(likes, { subject: () => fileId, begin: 'LOAD', need: currentTeamId, send: (s) => fetchPage(s, fileId) });
  const fetchMore = (fileId: string): Thunk =>
    read(likes, {
      when: (s) => select(s).pageInfo.hasNextPage,
      subject: () => fileId,
      begin: 'LOAD_MORE',
      need: currentTeamId,
      send: (s) => fetchPage(s, fileId, select(s).pageInfo),
      follows: 'LOAD_SUCCESS',
    });
  return [fetchFirst, fetchMore] as const;
}
export const [fetchAlbumFileMemberLikes, fetchMoreAlbumFileMemberLikes] = likeLoaders(
  memberLikes,
  'member',
  (s) => s.albumFileMemberLikes,
);
export const [fetchAlbumFileFollowerLikes, fetchMoreAlbumFileFollowerLikes] = likeLoaders(
  followerLikes,
  'follower',
  (s) => s.albumFileFollowerLikes,
);

/** Updates the file wherever it is shown. */
function showLike(fileId: string, count: number, liked: boolean, actions: Actions) {
  actions.changeAlbumFileLikeState(fileId, count, liked);
  for (const namespace of albumNamespaces) actions.changeAlbumFilesLikeState(fileId, count, liked, namespace);
}

const likeActions = ['LIKE_ALBUM', 'LIKE_ALBUM_FILE_SUCCESS', 'LIKE_ALBUM_FILE_FAIL'] as const;
const unlikeActions = ['UNLIKE_ALBUM', 'UNLIKE_ALBUM_FILE_SUCCESS', 'UNLIKE_ALBUM_FILE_FAIL'] as const;

type Liked = Pick<AlbumFileRecord, 'id' | 'likesCount'>;

/** The file is as it was shown. */
function toggle({ id: fileId, likesCount }: Liked, liked: boolean) {
  const [begin, ok, fail] = liked ? likeActions : unlikeActions;
  const document = liked ? LikeFileDocument : UnlikeFileDocument;
  return optimisticLike({
    record: `files/${fileId}`,
    liked,
    likesCount,
    show: (...state) => showLike(fileId, ...state),
    send: (options) =>
      write(memberLikes, {
        ...options,
        failureText: 'notSaved.fileLike',
        begin,
        ok,
        fail,
        need: currentTeamId,
        send: async (s) =>
          void (await request<unknown, LikeFileMutationVariables>(document, { fileId }, currentTeamId(s))),
      }),
  });
}
export const likeFile = (file: Liked) => toggle(file, true);
export const unlikeFile = (file: Liked) => toggle(file, false);
