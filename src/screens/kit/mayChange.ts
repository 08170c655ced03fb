import type { EventRecord } from '@/api/records';
import type { RootState } from '@/store/kit/types';

/** Whoever made an event may change it, and so may administrators. */
export const mayChange = ({ auth, currentTeam }: RootState, { userId }: EventRecord) =>
  currentTeam.role === 'administrator' || (userId.Valid && userId.Int64 === auth.user?.id);
