/*
 * Loads the list of badges from the server into a slice that starts empty and not loaded, with
 * `LOAD` as the read's first action.
 */
import type { Badge } from '@/api/records';
import { get } from '@/api/rest';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';

const initial = (): LoadState<Badge[]> => ({ loaded: false, data: [] });

export const badgesSlice = slice('badges', initial, loadReducers<LoadState<Badge[]>>());

export const getBadges = (): Thunk => read(badgesSlice, { begin: 'LOAD', send: () => get('badges') });
