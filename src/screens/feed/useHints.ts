import { useEffect } from 'react';
import type { Actions } from '@/store/kit/types';

/** Looks which hints have been closed on this phone. */
export function useHints(actions: Actions) {
  useEffect(() => {
    actions.getShowCreateEventReminderWidget();
    actions.getShowInviteMembetReminderWidget();
    actions.getShowCreatePostReminderBanner();
  }, [actions]);
}
