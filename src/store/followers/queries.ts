// The GraphQL lists that the follower screens show with `useQuery`, and that the writes keep up to date.
import {
  FetchFollowerApplicationListDocument,
  FetchFollowerCandidateSummaryDocument,
  FetchFollowerInvitationListDocument,
  FetchFollowerListDocument,
  FetchFollowerSuggestionsDocument,
} from '@/api/graphql/operations';
import type { RootState } from '../kit/types';
import { cachedQuery } from '../kit/useQuery';

/**
 * The object is shared, so whoever needs the whole list passes this constant and doesn't build the
 * variables again.
 */
export const ALL_FOLLOWERS = { param: { cursor: '', before: true, size: 999999 } };
export const ALL_SUGGESTIONS = { count: 0 };

/**
 * Takes the state on each call, so build the queries from the current state and don't keep the
 * result for later.
 */
export const followerQueries = (s: RootState) => ({
  followers: cachedQuery(s, FetchFollowerListDocument, ALL_FOLLOWERS),
  summary: cachedQuery(s, FetchFollowerCandidateSummaryDocument, {}),
  applications: cachedQuery(s, FetchFollowerApplicationListDocument, {}),
  invitations: cachedQuery(s, FetchFollowerInvitationListDocument, {}),
  suggestions: cachedQuery(s, FetchFollowerSuggestionsDocument, ALL_SUGGESTIONS),
});
export type FollowerQuery = keyof ReturnType<typeof followerQueries>;

/**
 * `as const` keeps the literal names, which lets the tuple pass as `FollowerQuery[]`. A query
 * added above isn't added here by itself, and the compiler won't report it.
 */
export const allFollowerQueries = ['followers', 'summary', 'applications', 'invitations', 'suggestions'] as const;

/**
 * The refetches start together. One that rejects rejects the whole promise, though the others run
 * on.
 */
export const refetchFollowerQueries = (s: RootState, names: readonly FollowerQuery[]) =>
  Promise.all(names.map((name) => followerQueries(s)[name].refetch()));
