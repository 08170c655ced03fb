import { useEffect } from 'react';
import type { Actions } from '@/store/kit/types';

/** Reads which reminder banners were dismissed on this device. */
export function useHints(actions: Actions) {
  useEffect(() => {
    actions.getShowCreateEventReminderWidget();
    actions.getShowInviteMembetReminderWidget();
    actions.getShowCreatePostReminderBanner();
  }, [actions]);
}
