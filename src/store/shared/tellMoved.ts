import { t } from '@/i18n/t';
import { tellUser } from '../kit/failures';
import { isWriteOf } from '../kit/otherWrites';
import type { Thunk } from '../kit/types';

interface Timed {
  id: number | string;
  title: string;
}

/**
 * After a reload: somebody else has moved what the user has open, and may just have answered or applied for. `record` is its
 * name in the writes: "events/12".
 */
export const tellIfMoved =
  <T extends Timed>(record: string, now: T, shown: T | null, format: (record: T) => string): Thunk<void> =>
  (dispatch, _getState, _actions, { pendingWrites, unansweredWrites }) => {
    if (shown?.id !== now.id || format(shown) === format(now)) return;
    const own = [...pendingWrites.keys(), ...[...unansweredWrites].map(({ identity }) => identity)];
    if (own.some((write) => isWriteOf(write, `${record}/allDay`))) return; // a time is saved as a whole
    dispatch(tellUser(t('label.moved', { title: now.title }), format(now)));
  };
