import { t } from '@/i18n/t';
import { tellUser } from '../kit/failures';
import type { Thunk } from '../kit/types';

interface Timed {
  id: number | string;
  title: string;
}

/** For a reload: the user may have answered or applied for the time that was `shown` until now. */
export const tellIfMoved =
  <T extends Timed>(now: T, shown: T | null, format: (record: T) => string): Thunk<void> =>
  (dispatch) => {
    const isMoved = shown?.id === now.id && format(shown) !== format(now);
    if (isMoved) dispatch(tellUser(t('label.moved', { title: now.title }), format(now)));
  };
