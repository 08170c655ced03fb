import type { Badge } from '@/api/records';
import { get } from '@/api/rest';
import { type Loads, loads } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';

const initial = (): Loads<Badge[]> => ({ loaded: false, data: [] });

export const badgesSlice = slice('badges', initial, loads<Loads<Badge[]>>());

export const getBadges = (): Thunk => read(badgesSlice, { begin: 'LOAD', send: () => get('badges') });
