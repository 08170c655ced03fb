/*
 * Shows who likes a record in two steps. `useLikes` ties a slice to a record and returns its list
 * with the functions that load it, and `LikesList` draws that as rows, with a refresh that loads
 * anew and further pages at the end. The caller picks the slice and the requests.
 */
import { List } from '@/components/lists/List';
import type { ScreenContext } from '@/navigation/screen';
import { useLoadedRecord } from '@/navigation/useOwnRecord';
import type { CursorList } from '@/store/kit/cursorList';
import { useStore } from '@/store/kit/hooks';
import type { CommentAuthor } from '@/store/shared/comments';
import { ReactionListRow } from './ReactionListRow';

interface Likes {
  list: CursorList<{ id: string; user: CommentAuthor; userType?: string }>;
  load: () => unknown;
  loadMore: () => unknown;
}

/**
 * Takes the place of the slice while that still holds the likes of another record, so these are
 * never shown under the wrong one.
 */
const loadingList: Likes['list'] = { loading: true, loaded: false, data: [], pageInfo: {} };

/** The likes of the record with this id, from the slice under `key`. `LikesList` shows them. */
export function useLikes<Id extends number | string>(
  key: 'eventLikes' | 'scoreLikes' | 'albumFileMemberLikes' | 'albumFileFollowerLikes',
  id: Id,
  { fetch, fetchMore }: { fetch: (id: Id) => unknown; fetchMore: (id: Id) => unknown },
): Likes {
  const load = () => fetch(id);
  // Compares the record in the slice with `id`, and gets `load` to fetch the right one. The same
  // `load` later serves the refresh.
  const isOwn = useLoadedRecord(key, id, load);
  const list = useStore((s) => s[key]);
  return { list: isOwn ? list : loadingList, load, loadMore: () => fetchMore(id) };
}

/** Who likes a record. */
export const LikesList = ({ likes: { list, load, loadMore }, ...context }: ScreenContext & { likes: Likes }) => (
  <List
    of={list}
    rows={list.data}
    row={({ user, userType }) => <ReactionListRow user={user} userType={userType} {...context} />}
    empty={{ title: 'emptyLikesTitle' }}
    onRefresh={load}
    onEnd={loadMore}
  />
);
