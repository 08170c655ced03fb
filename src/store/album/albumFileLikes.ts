/*
 * Lists who liked an album file, members and followers in separate slices, and sends the user's
 * own like or unlike. Both lists share their reducers and the paged query, which differ only in
 * `userType`. A tap goes through `toggle`: `optimisticToggle` gets one function that shows a like
 * state in the open file and the album lists, and another that sends the mutation. The mutation is
 * written through the members' slice, whose `updating` names the file meanwhile.
 */
import {
  FetchFileLikesDocument,
  type FetchFileLikesQuery,
  LikeFileDocument,
  type LikeFileMutationVariables,
  UnlikeFileDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import {
  type CursorList,
  cursorActionCreators,
  cursorReducers,
  type PageInfo,
  pageParam,
  toPage,
} from '../kit/cursorList';
import { set, slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { withNumericUserId } from '../shared/comments';
import { optimisticToggle } from '../shared/optimisticToggle';
import { currentTeamId } from '../shared/paths';
import type { AlbumFileRecord } from './fileModel';
import { albumNamespaces } from './namespaces';

type Node = FetchFileLikesQuery['getFileLikes']['edges'][number]['node'];
type AlbumFileLike = ReturnType<typeof withNumericUserId<Node>>;

interface AlbumFileLikesState extends CursorList<AlbumFileLike> {
  total: number;
  /** The file of the user's last like or unlike, while that is being sent. Only the members' slice has it. */
  updating?: string | false;
}
const initial = (): AlbumFileLikesState => ({ loading: false, loaded: false, total: 0, data: [], pageInfo: {} });
/**
 * Spread into both slices. The like actions are added to the members' slice alone, as `toggle`
 * writes there for any user.
 */
const reducers = { ...cursorReducers<AlbumFileLike, AlbumFileLikesState>(), CLEAR: initial };

const begun = (s: AlbumFileLikesState, { fileId }: { fileId: string }) => set(s, { updating: fileId });
/**
 * Clears the mark only if it still names this file. If file A is liked and then file B, `updating`
 * is B; the answer for A leaves it, and only the one for B sets false.
 */
const ended = (s: AlbumFileLikesState, { fileId }: { fileId: string }) =>
  s.updating === fileId ? set(s, { updating: false }) : s;

const followerLikes = slice('albumFileFollowerLikes', initial, reducers);
const memberLikes = slice('albumFileMemberLikes', initial, {
  ...reducers,
  LIKE_ALBUM: begun,
  LIKE_ALBUM_FILE_SUCCESS: ended,
  LIKE_ALBUM_FILE_FAIL: ended,
  UNLIKE_ALBUM: begun,
  UNLIKE_ALBUM_FILE_SUCCESS: ended,
  UNLIKE_ALBUM_FILE_FAIL: ended,
});

export { followerLikes as albumFileFollowerLikesSlice, memberLikes as albumFileMemberLikesSlice };
export const clearAlbumFileMemberLikes = () => memberLikes.CLEAR();
export const clearAlbumFileFollowerLikes = () => followerLikes.CLEAR();

/**
 * The user type is fixed first, and the function returned is what the cursor kit calls for a page.
 * The file id comes last, matching the `[fileId: string]` arguments of the thunks below.
 */
const pageOf =
  (userType: 'member' | 'follower') => async (s: RootState, after: PageInfo | undefined, fileId: string) => {
    const variables = { fileId, userType, pageParam: pageParam(after) };
    return toPage((await request(FetchFileLikesDocument, variables, currentTeamId(s))).getFileLikes, withNumericUserId);
  };
export const { fetch: fetchAlbumFileMemberLikes, fetchMore: fetchMoreAlbumFileMemberLikes } = cursorActionCreators<
  AlbumFileLike,
  [fileId: string]
>(memberLikes, (s) => s.albumFileMemberLikes, pageOf('member'));
export const { fetch: fetchAlbumFileFollowerLikes, fetchMore: fetchMoreAlbumFileFollowerLikes } = cursorActionCreators<
  AlbumFileLike,
  [fileId: string]
>(followerLikes, (s) => s.albumFileFollowerLikes, pageOf('follower'));

/** Updates the file wherever it is shown. */
const showLike =
  (fileId: string, liked: boolean, count: number): Thunk<void> =>
  (_dispatch, _getState, actions) => {
    // These actions take the count before `liked`, the reverse of `showLike`'s own parameters. The
    // compiler catches a swap, since one is a number and the other a boolean.
    actions.changeAlbumFileLikeState(fileId, count, liked);
    // A file can be in more than one album list, and each holds its own row, so the change goes to
    // every namespace.
    for (const namespace of albumNamespaces) actions.changeAlbumFilesLikeState(fileId, count, liked, namespace);
  };

/**
 * `toggle` takes these apart by position: begin, success, failure. `as const` keeps the exact
 * names, so that they can be matched with the slice's actions.
 */
const likeActions = ['LIKE_ALBUM', 'LIKE_ALBUM_FILE_SUCCESS', 'LIKE_ALBUM_FILE_FAIL'] as const;
const unlikeActions = ['UNLIKE_ALBUM', 'UNLIKE_ALBUM_FILE_SUCCESS', 'UNLIKE_ALBUM_FILE_FAIL'] as const;

type Liked = Pick<AlbumFileRecord, 'id' | 'likesCount'>;

/** Takes the file as it was shown before the tap. */
function toggle({ id: fileId, likesCount }: Liked, liked: boolean) {
  const [begin, ok, fail] = liked ? likeActions : unlikeActions;
  const document = liked ? LikeFileDocument : UnlikeFileDocument;
  // The name has the file's id but not the direction, so a like and an unlike of file 7 share
  // `files/7/like`, while other files have names of their own.
  return optimisticToggle({
    name: `files/${fileId}/like`,
    of: 'albumFile',
    isOn: liked,
    count: likesCount,
    // Gets the state to show as arguments instead of using `liked`, so the same function can also
    // show the state from before the tap.
    show: (isLiked, count) => showLike(fileId, isLiked, count),
    send: (options) =>
      write(memberLikes, {
        ...options,
        failureText: 'notSaved.fileLike',
        begin,
        ok,
        fail,
        with: { fileId },
        need: currentTeamId,
        // The type arguments are given because `document` is one of two mutations with different
        // results. The result is dropped by `void`; a failure still rejects and reaches `write`.
        send: async (s) =>
          void (await request<unknown, LikeFileMutationVariables>(document, { fileId }, currentTeamId(s))),
      }),
  });
}
/**
 * `file` must carry the count from before the tap. A count that already includes this like would
 * make the number shown wrong.
 */
export const likeFile = (file: Liked) => toggle(file, true);
export const unlikeFile = (file: Liked) => toggle(file, false);
