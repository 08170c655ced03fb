/*
 * Holds the initial state for followers, their applications and the team's Fenwix address. The two
 * lists keep their search text and paging next to the rows, while single records start as empty
 * objects. The fetch creators are no-ops, so none of them moves a slice away from `loaded: false`.
 */
import type { FollowerApplicationRecord, FollowerRecord } from '@/api/records';
import type { LoadState } from '../kit/loads';
import { slice } from '../kit/slice';
import { noopActionCreator } from './noopActionCreator';

interface Status {
  code: number;
  message: string;
}
interface Page {
  query: string;
  limit: number;
  offset: number;
}
/**
 * The followers list and the single application start with this same object, so a new status must
 * replace it.
 */
const status: Status = { code: 0, message: '' };
/**
 * Spread into both list states, so each gets its own copy of the values. Limit 10 at offset 0
 * covers rows 0 to 9.
 */
const page: Page = { query: '', limit: 10, offset: 0 };

interface Followers extends LoadState<FollowerRecord[]>, Page {
  formData: { email: string; id: string }[];
  status: Status;
}
export const followersSlice = slice(
  'followers',
  (): Followers => ({ loaded: false, data: [], formData: [], status, ...page }),
  {},
);
export const fetchFollowers = noopActionCreator();
/**
 * `data` is partial because it starts as `{}`; any field may be undefined before a load.
 */
export const followerSlice = slice(
  'follower',
  (): LoadState<Partial<FollowerRecord>> => ({ loaded: false, data: {} }),
  {},
);

export const followerApplicationsSlice = slice(
  'followerApplications',
  (): LoadState<FollowerApplicationRecord[]> & Page => ({ loaded: false, data: [], ...page }),
  {},
);
export const fetchFollowerApplications = noopActionCreator();
interface FollowerApplication extends LoadState<Partial<FollowerApplicationRecord>> {
  approving?: boolean;
  approved?: boolean;
  disapproving?: boolean;
  disapproved?: boolean;
  status: Status;
}
export const followerApplicationSlice = slice(
  'followerApplication',
  (): FollowerApplication => ({ loaded: false, data: {}, status }),
  {},
);
export const fetchFollowerApplication = noopActionCreator<[id: number]>();

/** The URL of the team's page on Fenwix. */
export const fenwixSlice = slice(
  'fenwix',
  (): LoadState<{ teamUrl?: string }> => ({ loading: false, loaded: false, data: {} }),
  {},
);
export const fetchFenwixTeamUrl = noopActionCreator();
