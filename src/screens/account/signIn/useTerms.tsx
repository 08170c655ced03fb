/*
 * Holds back an action until the terms are accepted. If storage has the answer, the action runs at
 * once; otherwise it waits in a ref while the dialog is open. The caller must render the returned
 * dialog, or the waiting action never runs.
 */
import { useRef, useState } from 'react';
import { storage } from '@/api/storage';
import { TermsModal } from '@/components/dialogs/TermsModal';
import { appConfig } from '@/config/appConfig';

const KEY = 'agreedWithTermsOfService';
const { protocol, domain } = appConfig;

/** Asks the user to accept the terms before an account is created, once for each device. */
export function useTerms() {
  const [isOpen, setOpen] = useState(false);
  const waiting = useRef<() => unknown>(undefined);

  async function afterTerms(start: () => unknown) {
    const answer = await storage.get<{ agreed: boolean }>(KEY);
    if (answer?.agreed) return start();
    waiting.current = start;
    setOpen(true);
  }
  function agree() {
    // The waiting action isn't started here but in onClosed, after the dialog has gone.
    void storage.save(KEY, { agreed: true });
    setOpen(false);
  }
  function cancel() {
    // Dropped before closing, because onClosed also follows a cancel and would otherwise run it.
    waiting.current = undefined;
    setOpen(false);
  }
  const dialog = (
    <TermsModal
      isOpen={isOpen}
      termsUrl={`${protocol}://${domain}/terms.html`}
      onPressAgree={agree}
      onPressCancel={cancel}
      onClosed={() => waiting.current?.()}
    />
  );
  return { afterTerms, dialog };
}
