/*
 * Adds and removes the pictures of the current draft, whose list lives in the store. Both actions
 * go through `run`, which counts them as pending and turns a failure into a message with "Retry".
 * The shared `screen` object tells late results whether the screen is still open.
 */
import { useEffect, useState } from 'react';
import { showFailure } from '@/components/feedback/showFailure';
import { pickPhotos } from '@/components/media/pickFiles';
import { type WriteFailure, withFailureHandler } from '@/store/kit/failures';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { Actions } from '@/store/kit/types';
import type { AttachFile } from '@/store/support/ticketRequest';

/** The pictures of the ticket or reply that is being written. Don't send while `isBusy`: one would be left behind. */
export function useAttachments() {
  const { actions, getState } = useAppStore();
  const files = useStore(({ zendeskTicket }) => zendeskTicket.ticketParam.attachFiles);
  const [pendingCount, setPendingCount] = useState(0);
  // A picture or a "Retry" that outlived the screen would end up with another ticket.
  const [screen] = useState(() => ({ isOpen: true, failures: new Set<WriteFailure>() }));
  useEffect(() => {
    // Set again because React's strict mode runs an effect, its clean-up and the effect again on
    // the same state.
    screen.isOpen = true;
    return () => {
      screen.isOpen = false;
      for (const failure of screen.failures) failure.close();
      // Read from the store at this moment, as the effect would only know the `files` of an
      // earlier render.
      actions.clearAttachFiles(getState().zendeskTicket.ticketParam.attachFiles);
    };
  }, [actions, getState, screen]);

  async function track(request: Promise<unknown>) {
    setPendingCount((count) => count + 1);
    await request;
    setPendingCount((count) => count - 1);
  }
  function report(failure: WriteFailure) {
    if (!screen.isOpen) return failure.close();
    screen.failures.add(failure);
    // The retry is tracked as well, so `isBusy` holds during it.
    showFailure(failure, { text: 'retry', run: () => track(failure.retry()) });
  }
  async function upload(pictures: Parameters<Actions['uploadZendeskAttachFile']>[0]) {
    const uploads = await actions.uploadZendeskAttachFile(pictures);
    // These arrived after the clean-up above had run, so they are cleared here.
    if (!screen.isOpen) actions.clearAttachFiles(uploads.flatMap((outcome) => (outcome.ok ? outcome.data : [])));
  }
  const run = (start: () => Promise<unknown>) => track(withFailureHandler(report, start));

  return {
    files,
    isBusy: pendingCount > 0,
    add: () => pickPhotos((pictures) => run(() => upload(pictures))),
    remove: (file: AttachFile) => run(() => actions.deleteAttachFile(file)),
  };
}
