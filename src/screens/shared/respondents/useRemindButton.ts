/*
 * Puts a button into the top bar that asks for confirmation, runs the caller's `send` and shows
 * the message of the reply, if it has one. The store decides whether there is anybody to remind,
 * and `mayRemind` must agree both there and in the time-dependent check.
 */
import { useState } from 'react';
import type { MessageBody } from '@/api/records';
import { confirm } from '@/components/dialogs/dialogs';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { useTimeDependent } from '@/utils/useTimeDependent';

/** The REMIND button of a list of those who haven't answered. It shows while the list isn't empty. */
export function useRemindButton(
  { actions, getState }: ScreenContext,
  list: 'nonrespondents' | 'nonvoters',
  mayRemind: (state: RootState) => boolean | undefined,
  send: (onSent: (reply: MessageBody) => unknown) => Promise<unknown>,
) {
  // Checks in this order: `mayRemind` is asked only once the list is loaded and has at least one
  // entry.
  const canRemind = useStore((s) => s[list].loaded && Object.keys(s[list].data).length > 0 && mayRemind(s));
  const isStillOpen = useTimeDependent(() => !!mayRemind(getState()));
  const [isSending, setSending] = useState(false);
  const remind = async () => {
    // Disables the button while the request is on its way, so a second press can't send the
    // reminders twice.
    setSending(true);
    await send(({ message }) => message && showSnackbar(message));
    setSending(false);
    actions.omit(list, 'message');
  };
  useTopBar({
    right: canRemind && isStillOpen ? [{ text: 'remindNavButton', disabled: isSending }] : [],
    onPressAction: () => confirm(t('remindersConfirmation'), remind),
  });
}
