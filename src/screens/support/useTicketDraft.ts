import { useState } from 'react';
import { showFailure } from '@/components/feedback/showFailure';
import { pickPhotos } from '@/components/media/pickFiles';
import { type WriteFailure, withFailureHandler } from '@/store/kit/failures';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { AttachFile } from '@/store/support/ticketRequest';
import type { TicketDraft } from '@/store/support/zendeskTicket';

const blank: TicketDraft = {};

/** The ticket or reply that is being written. Don't send while `isBusy`: a picture would be left behind. */
export function useTicketDraft(id: string) {
  const { actions } = useAppStore();
  const draft = useStore(({ zendeskTicket }) => zendeskTicket.ticketParam[id]) ?? blank;
  const [pendingCount, setPendingCount] = useState(0);

  async function track(request: Promise<unknown>) {
    setPendingCount((count) => count + 1);
    await request;
    setPendingCount((count) => count - 1);
  }
  const report = (failure: WriteFailure) => showFailure(failure, { text: 'retry', run: () => track(failure.retry()) });
  const run = (start: () => Promise<unknown>) => track(withFailureHandler(report, start));

  return {
    draft,
    isBusy: pendingCount > 0,
    change: (fields: TicketDraft) => actions.setTicketDraft(id, fields),
    attach: () => pickPhotos((pictures) => run(() => actions.uploadZendeskAttachFile(id, pictures))),
    remove: (file: AttachFile) => run(() => actions.deleteAttachFile(id, file)),
  };
}
