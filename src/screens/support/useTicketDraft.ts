import { useEffect, useEffectEvent, useState } from 'react';
import { showFailure } from '@/components/feedback/showFailure';
import { pickPhotos } from '@/components/media/pickFiles';
import { useInput } from '@/navigation/useInput';
import { type WriteFailure, withFailureHandler } from '@/store/kit/failures';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { AttachFile } from '@/store/support/ticketRequest';
import type { TicketDraft } from '@/store/support/zendeskTicket';

const blank: TicketDraft = {};
const noFiles: readonly AttachFile[] = [];

/** The ticket or reply that is being written. Don't send while `isBusy`: a picture would be left behind. */
export function useTicketDraft(id: string) {
  const { actions } = useAppStore();
  const draft = useStore(({ zendeskTicket }) => zendeskTicket.ticketParam[id]) ?? blank;
  const [pendingCount, setPendingCount] = useState(0);

  // An upload can end while a link covers the page, so these aren't among the form's keys.
  const { attachFiles = noFiles } = draft;
  const [keptFiles, keepFiles] = useInput('attachFiles', noFiles);
  const restoreFiles = useEffectEvent(() => {
    if (keptFiles.length && !attachFiles.length) actions.setTicketDraft(id, { attachFiles: keptFiles });
  });
  useEffect(() => restoreFiles(), []);
  useEffect(() => keepFiles(attachFiles), [keepFiles, attachFiles]);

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
