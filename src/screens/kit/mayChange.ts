import type { EventRecord } from '@/api/records';
import type { RootState } from '@/store/kit/types';
import { isAdministrator } from '@/store/shared/selectors';

/** Whoever made an event may change it, and so may administrators. */
export const mayChange = (state: RootState, { userId }: EventRecord) =>
  isAdministrator(state) || (userId.Valid && userId.Int64 === state.auth.user?.id);
