import type { EventRecord } from '@/api/records';
import type { RootState } from '@/store/kit/types';
import { isAdministrator } from '@/store/shared/selectors';

/** An event can be changed by its author and by administrators. */
export const canEditEvent = (state: RootState, { userId }: EventRecord) =>
  isAdministrator(state) || (userId.Valid && userId.Int64 === state.auth.user?.id);
