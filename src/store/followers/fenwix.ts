/*
 * Asks the GraphQL API for a team's Fenwix page and keeps the answer in a slice of its own, with
 * the load flags around it.
 */
import { GetFenwixTeamDetailUrlDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';

/** The URL of the team's page on Fenwix. It stays missing for a team that has no page there. */
const initial = (): LoadState<{ teamUrl?: string }> => ({ loading: false, loaded: false, data: {} });

const fenwix = slice('fenwix', initial, {
  LOAD_TEAM_DETAIL_URL: { loading: true, loaded: false, error: undefined },
  // A `null` reply still counts as loaded, with `teamUrl` undefined, so `loaded` is what tells
  // "has no page" from "not asked yet".
  LOAD_TEAM_DETAIL_URL_SUCCESS: (s, { data }: { data: string | null }) =>
    set(s, { loading: false, loaded: true, data: { teamUrl: data || undefined } }),
  LOAD_TEAM_DETAIL_URL_FAIL: storeError({ loading: false, loaded: false }),
});

export { fenwix as fenwixSlice };

export const fetchFenwixTeamUrl = (): Thunk =>
  read(fenwix, {
    begin: 'LOAD_TEAM_DETAIL_URL',
    need: currentTeamId,
    // The team goes in as the third argument of `request`, so the query's own variables stay
    // empty.
    send: async (s) => (await request(GetFenwixTeamDetailUrlDocument, {}, currentTeamId(s))).getFenwixTeamDetailUrl,
  });
