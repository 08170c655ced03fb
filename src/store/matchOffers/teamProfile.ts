// For writes that change what a team's profile shows. The profile itself reads with `useTeamProfile`.
import {
  GetAppliedMatchOffersDocument,
  GetMatchOffersDocument,
  GetTeamProfileDocument,
} from '@/api/graphql/operations';
import type { Thunk } from '../kit/types';
import { cachedQuery } from '../kit/useQuery';
import { appliedOffersVariables, teamOffersVariables } from './useTeamProfile';

export const refreshTeamProfile =
  (teamId: number): Thunk =>
  (_, getState) =>
    cachedQuery(getState(), GetTeamProfileDocument, { teamId }).refetch();

/** Reloads the offers of the current team. */
export const refreshTeamProfileMatchOffers = (): Thunk => (_, getState) =>
  cachedQuery(getState(), GetMatchOffersDocument, teamOffersVariables(getState().currentTeam.id!)).refetch();

/** Reloads the offers that the current team has applied for. */
export const refreshTeamProfileAppliedMatchOffers = (): Thunk => (_, getState) =>
  cachedQuery(getState(), GetAppliedMatchOffersDocument, appliedOffersVariables()).refetch();
