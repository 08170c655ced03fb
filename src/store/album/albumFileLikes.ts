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
import { type WriteThunk, write } from '../kit/write';
import { withNumericUserId } from '../shared/comments';
import { currentTeamId } from '../shared/paths';
import { albumNamespaces } from './namespaces';

type Node = FetchFileLikesQuery['getFileLikes']['edges'][number]['node'];
export type AlbumFileLike = ReturnType<typeof withNumericUserId<Node>>;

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

const showLike = (actions: Actions, fileId: string, liked: boolean) =>
  liked ? actions.likeForAlbumFileDetail(fileId) : actions.unlikeForAlbumFileDetail(fileId);

/** Skips the lists that were loaded with the like already, which would count it twice. */
const updateLists =
  (fileId: string, liked: boolean): Thunk<void> =>
  (_, getState, actions) => {
    const patch = liked ? actions.onLikedForAlbumFiles : actions.onUnlikedForAlbumFiles;
    for (const namespace of albumNamespaces)
      if (getState()[namespace].data.some((row) => row.id === fileId && row.liked !== liked)) patch(fileId, namespace);
  };

const likeActions = ['LIKE_ALBUM', 'LIKE_ALBUM_FILE_SUCCESS', 'LIKE_ALBUM_FILE_FAIL'] as const;
const unlikeActions = ['UNLIKE_ALBUM', 'UNLIKE_ALBUM_FILE_SUCCESS', 'UNLIKE_ALBUM_FILE_FAIL'] as const;

/** The open file shows it at once, and is put back if it fails. The lists wait for the server. */
const setLike =
  (fileId: string, liked: boolean): WriteThunk =>
  async (dispatch, _, actions) => {
    const [begin, ok, fail] = liked ? likeActions : unlikeActions;
    const document = liked ? LikeFileDocument : UnlikeFileDocument;
    showLike(actions, fileId, liked);
    const outcome = await dispatch(
      write(memberLikes, {
        input: () => [fileId],
        failureText: 'notSaved.fileLike',
        queue: () => `files/${fileId}/like`,
        overwrites: () => `files/${fileId}/like`,
        begin,
        ok,
        fail,
        need: currentTeamId,
        send: async (s) =>
          void (await request<unknown, LikeFileMutationVariables>(document, { fileId }, currentTeamId(s))),
        then(_, scoped, scopedDispatch) {
          showLike(scoped, fileId, liked);
          scopedDispatch(updateLists(fileId, liked));
        },
      }),
    );
    if (!outcome.ok) showLike(actions, fileId, !liked);
    return outcome;
  };
export const likeFile = (fileId: string) => setLike(fileId, true);
export const unlikeFile = (fileId: string) => setLike(fileId, false);
