/*
 * Loads the team's foul types into the store. Fetching and refreshing share one request and the
 * common reload reducers, which work on the state under `foulTypes`, while CLEAR puts back the
 * empty, unloaded state.
 */
import type { FoulType } from '@/api/records';
import { type ReloadState, reloadActionCreators, reloadReducers } from '../kit/loads';
import { slice } from '../kit/slice';
import { teamRequest } from '../shared/paths';

type FoulTypesState = ReloadState<FoulType[]>;
const initial = (): FoulTypesState => ({ loaded: false, refreshing: false, data: [] });

/** The team's foul types, of all categories. */
export const foulTypesSlice = slice('foulTypes', initial, { ...reloadReducers<FoulTypesState>(), CLEAR: initial });

export const { fetch: fetchFoulTypes, refresh: refreshFoulTypes } = reloadActionCreators(
  foulTypesSlice,
  (s) => s.foulTypes,
  () => teamRequest('foulTypes'),
);
