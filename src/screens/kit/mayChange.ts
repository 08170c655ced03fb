import type { EventRecord } from '@/api/records';
import type { RootState } from '@/store/kit/types';

/** An event can be changed by its author and by administrators. */
export const mayChange = ({ auth, currentTeam }: RootState, { userId }: EventRecord) =>
  currentTeam.role === 'administrator' || (userId.Valid && userId.Int64 === auth.user?.id);
