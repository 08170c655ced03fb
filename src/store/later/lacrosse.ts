/*
 * Holds the list of foul types, adding an optional `selected` mark to each server record.
 */
import type { FoulType } from '@/api/records';
import type { ReloadState } from '../kit/loads';
import { slice } from '../kit/slice';

export const foulTypesSlice = slice(
  'foulTypes',
  (): ReloadState<(FoulType & { selected?: boolean })[]> => ({ loaded: false, refreshing: false, data: [] }),
  {},
);
