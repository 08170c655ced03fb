/*
 * Asks for confirmation before it runs the caller's `send`, and turns the outcome into a snackbar
 * and a store cleanup. The store decides whether the button shows, while local state disables it
 * as long as the request runs.
 */
import { useState } from 'react';
import type { Message } from '@/api/records';
import { confirm, snackbar } from '@/components/ask';
import { t } from '@/i18n/t';
import type { RootState } from '@/store/kit/types';
import { useStore } from '@/store/kit/use';
import type { Outcome } from '@/store/kit/write';
import type { Walker } from './screen';
import { useTopBar } from './topBar';

/** The REMIND button of a list of those who haven't answered. It shows while the list isn't empty. */
export function useRemindButton(
  { actions }: Walker,
  list: 'nonrespondents' | 'nonvoters',
  mayRemind: (state: RootState) => boolean | undefined,
  send: () => Promise<Outcome<Message>>,
) {
  // `mayRemind` is asked last, so it runs only once the list is loaded and has an entry.
  const canRemind = useStore((s) => s[list].loaded && Object.keys(s[list].data).length > 0 && mayRemind(s));
  const [isSending, setSending] = useState(false);
  const remind = async () => {
    setSending(true);
    const outcome = await send();
    setSending(false);
    if (outcome.ok && outcome.data?.message) snackbar(outcome.data.message);
    // Runs after a failed send too, as it stands outside the check of the outcome.
    actions.omit(list, 'message');
  };
  useTopBar({
    right: canRemind ? [{ text: 'remindNavButton', disabled: isSending }] : [],
    onPressAction: () => confirm(t('remindersConfirmation'), remind),
  });
}
