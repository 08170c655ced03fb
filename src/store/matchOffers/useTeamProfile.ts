/*
 * Hooks for a team's profile page: the profile itself, the offers the team hosts and the offers
 * the current team has applied for. Both offer hooks read their first page with `useQuery` and
 * hand it to `useOfferRows`, which fetches further pages. Those pages are written back into the
 * same query data with `edit`, so the rows have a single source.
 */
import { useState } from 'react';
import { errors } from '@/api/errors';
import {
  GetAppliedMatchOffersDocument,
  GetMatchOffersDocument,
  type GetMatchOffersQuery,
  GetTeamProfileDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { useAppStore } from '../kit/hooks';
import { useQuery } from '../kit/useQuery';
import { offerPageParam, toOfferPage } from './offerList';

const PAGE_SIZE = 100;
type Connection = GetMatchOffersQuery['getMatchOffers'];
type PageInfo = Partial<Connection['pageInfo']>;
/**
 * Without `after` these are the variables of the first page, which also identify the query that
 * later pages are appended to.
 */
const teamOffersVariables = (teamId: number, after?: PageInfo) => ({
  queryParam: { teamId },
  pageParam: offerPageParam(after, PAGE_SIZE),
});
const appliedOffersVariables = (after?: PageInfo) => ({ pageParam: offerPageParam(after, PAGE_SIZE) });
const shownKinds = ['matchOffer', 'matchOfferApplication'] as const;

export const useTeamProfile = (teamId: number) => {
  const query = useQuery(GetTeamProfileDocument, { teamId }, { shows: ['team'] });
  const team = query.data?.getTeamProfile;
  // `null` is a reply without a profile and becomes a 404. `undefined` means no data yet and is no
  // error. The query's own error goes first.
  return { ...query, data: team, error: query.error ?? (team === null ? errors(404) : undefined) };
};

/** The offers that a team hosts, as `rows` and other props of a `List`. */
export function useTeamOffers(teamId: number) {
  const { data, edit, ...query } = useQuery(GetMatchOffersDocument, teamOffersVariables(teamId), { shows: shownKinds });
  return useOfferRows({
    ...query,
    connection: data?.getMatchOffers,
    // `team` is the current team, which asks. `teamId` is the host whose offers are listed, and
    // the two can differ.
    request: async (team, after) =>
      (await request(GetMatchOffersDocument, teamOffersVariables(teamId, after), team)).getMatchOffers,
    append: (page) => edit(({ getMatchOffers }) => ({ getMatchOffers: withPage(getMatchOffers, page) })),
  });
}

/** The offers that the current team has applied for. */
export function useAppliedOffers() {
  const { data, edit, ...query } = useQuery(GetAppliedMatchOffersDocument, appliedOffersVariables(), {
    shows: shownKinds,
  });
  return useOfferRows({
    ...query,
    connection: data?.getAppliedMatchOffers,
    request: async (team, after) =>
      (await request(GetAppliedMatchOffersDocument, appliedOffersVariables(after), team)).getAppliedMatchOffers,
    append: (page) => edit((now) => ({ getAppliedMatchOffers: withPage(now.getAppliedMatchOffers, page) })),
  });
}

/**
 * Keeps the rows of both pages but takes `pageInfo` from the new one: 100 and 40 edges give 140,
 * and the next request continues after the last of them.
 */
const withPage = (now: Connection, next: Connection) => ({ ...next, edges: [...now.edges, ...next.edges] });

interface OfferQuery {
  connection: Connection | undefined;
  error: unknown;
  loading: boolean;
  refetch: () => Promise<void>;
  request: (teamId: number | undefined, after: PageInfo) => Promise<Connection>;
  append: (page: Connection) => void;
}
function useOfferRows({ connection, error, loading, refetch, request: requestPage, append }: OfferQuery) {
  const { getState } = useAppStore();
  const [more, setMore] = useState<{ loading: boolean; error?: unknown }>({ loading: false });

  async function loadMore() {
    // Does nothing before the first page is there or after the last one.
    if (!connection?.pageInfo.hasNextPage || more.loading) return;
    setMore({ loading: true });
    try {
      // The current team is read from the store at the time of the call, not at the last render.
      append(await requestPage(getState().currentTeam.id, connection.pageInfo));
      setMore({ loading: false });
    } catch (failure) {
      // Nothing was appended, so the rows and the cursor stay as they were, and reaching the end
      // again retries the same page.
      setMore({ loading: false, error: failure });
    }
  }
  // `loading` is true only while there are no rows to show, so a refetch leaves the list in place.
  // An error of the first page hides one of a further page in `error`, but `moreError` still has
  // the latter.
  return {
    of: {
      loading: loading && !connection,
      loaded: !!connection,
      error: error ?? more.error,
      moreError: more.error,
    },
    rows: connection ? toOfferPage(connection).rows : [],
    onRefresh: () => void refetch(),
    onEnd: () => void loadMore(),
    loadingMore: more.loading,
  };
}
