import type { PostRecord } from '@/api/records';
import { checkStatus, get } from '@/api/rest';
import { type OffsetList, pageQuery } from '../kit/offsetList';
import type { RootState } from '../kit/types';
import { teamPath } from '../shared/paths';

let latest: { path: string; page: Promise<PostRecord[]> } | undefined;

/** A page of the team's posts. The board and the home list load at the same time, and share one request for one page. */
export function getPosts(s: RootState, list: OffsetList<unknown>) {
  const path = teamPath(s, `posts${pageQuery(list, '&reverse=true')}`);
  if (latest?.path === path) return latest.page;
  latest = { path, page: get(path).then(checkStatus) as Promise<PostRecord[]> };
  queueMicrotask(() => {
    latest = undefined;
  });
  return latest.page;
}
