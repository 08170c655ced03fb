import { useEffect, useState } from 'react';
import { showFailure } from '@/components/feedback/showFailure';
import { pickPhotos } from '@/components/media/pickFiles';
import { type WriteFailure, withFailureHandler } from '@/store/kit/failures';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { AttachFile } from '@/store/support/ticketRequest';

/** The pictures of the ticket or reply that is being written. Don't send while `isBusy`: one would be left behind. */
export function useAttachments() {
  const { actions } = useAppStore();
  const files = useStore(({ zendeskTicket }) => zendeskTicket.ticketParam.attachFiles);
  const [pendingCount, setPendingCount] = useState(0);
  // A "Retry" that outlived the screen would attach its picture to another ticket.
  const [screen] = useState(() => ({ isOpen: true, failures: new Set<WriteFailure>() }));
  useEffect(() => {
    screen.isOpen = true;
    return () => {
      screen.isOpen = false;
      for (const failure of screen.failures) failure.close();
    };
  }, [screen]);

  async function track(request: Promise<unknown>) {
    setPendingCount((count) => count + 1);
    await request;
    setPendingCount((count) => count - 1);
  }
  function report(failure: WriteFailure) {
    if (!screen.isOpen) return failure.close();
    screen.failures.add(failure);
    showFailure(failure, { text: 'retry', run: () => track(failure.retry()) });
  }
  const run = (start: () => Promise<unknown>) => track(withFailureHandler(report, start));

  return {
    files,
    isBusy: pendingCount > 0,
    add: () => pickPhotos((pictures) => run(() => actions.uploadZendeskAttachFile(pictures))),
    remove: (file: AttachFile) => run(() => actions.deleteAttachFile(file)),
  };
}
