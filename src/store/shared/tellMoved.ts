import { t } from '@/i18n/t';
import { tellUser } from '../kit/failures';
import type { Thunk } from '../kit/types';

interface Timed {
  id: number | string;
  title: string;
}

/** What was said last: the same may be found by several reloads. */
let told = '';

/** After a reload: somebody else has moved what the user has open, and may just have answered, applied for or exported. */
export const tellIfMoved =
  <T extends Timed>(now: T, shown: T | null, format: (record: T) => string): Thunk<void> =>
  (dispatch, _getState, _actions, { pendingWrites, unansweredWrites }) => {
    const time = format(now);
    if (shown?.id !== now.id || format(shown) === time) return;
    const writes = [...pendingWrites.keys(), ...[...unansweredWrites].map(({ identity }) => identity)];
    const isOwnChange = writes.some(({ form }) => form?.data.id === now.id && format(form.data as never) === time);
    const news = `${now.id} ${time}`;
    if (isOwnChange || news === told) return;
    told = news;
    dispatch(tellUser(t('label.moved', { title: now.title }), time));
  };
