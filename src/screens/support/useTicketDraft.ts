import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { showFailure } from '@/components/feedback/showFailure';
import { useFilePicker } from '@/components/media/useFilePicker';
import { createDraftPages } from '@/navigation/draftPages';
import { useInput } from '@/navigation/useInput';
import { type FormHost, FormHostContext } from '@/navigation/useOwnForm';
import { type WriteFailure, withFailureHandler } from '@/store/kit/failures';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { isStored } from '@/store/kit/outcome';
import type { AttachFile } from '@/store/support/ticketRequest';
import type { TicketDraft } from '@/store/support/zendeskTicket';

const blank: TicketDraft = {};
const noFiles: readonly AttachFile[] = [];
const noPictures: NonNullable<TicketDraft['uploads']> = [];

const isEmpty = ({ content, subject, attachFiles, uploads }: TicketDraft) =>
  !content && !subject && !attachFiles?.length && !uploads?.length;

const pagesOf = createDraftPages<FormHost>();

/** The ticket or reply that is being written. Don't send while `isBusy`: a picture would be left behind. */
export function useTicketDraft(id: string) {
  const store = useAppStore();
  const { actions } = store;
  const draft = useStore(({ zendeskTicket }) => zendeskTicket.ticketParam[id]) ?? blank;
  const { pickPhotos } = useFilePicker();
  const [pendingCount, setPendingCount] = useState(0);

  const page = useContext(FormHostContext)!;
  const takeOver = useEffectEvent(() => {
    const pages = pagesOf(store);
    const last = pages.get(id);
    pages.set(id, page);
    // At the end of the session the store was emptied, and only the closed page has the text.
    if (!last || last.isSaving() || isEmpty(draft)) return;
    last.keepSaved();
    page.keepUnfinished();
  });
  useEffect(() => takeOver(), []);

  // An upload can end while a link covers the page, so these aren't among the form's keys.
  const { attachFiles = noFiles, uploads = noPictures } = draft;
  const [keptFiles, keepFiles] = useInput('attachFiles', noFiles);
  const [keptUploads, keepUploads] = useInput('uploads', noPictures);
  const restoreFiles = useEffectEvent(() => {
    if (keptFiles.length && !attachFiles.length) actions.setTicketDraft(id, { attachFiles: keptFiles });
    // A sign-in or the end of the session has cut these off. Others may have arrived, or still do, since the page closed.
    const arrived = attachFiles.map(({ localPath }) => localPath);
    const pending = [...store.requests.pendingWrites.keys()].map(({ input }) => input.at(-1));
    const isCutOff = ({ path }: { path: string }) => ![...arrived, ...pending].includes(path);
    const picked = new Map([...keptUploads, ...uploads].map((it) => [it.path, it]));
    const left = [...picked.values()].filter(isCutOff);
    if (!left.length) return;
    actions.clearTicketDraft(id, { uploads: left });
    void upload(left);
  });
  useEffect(() => restoreFiles(), []);
  useEffect(() => keepFiles(attachFiles), [keepFiles, attachFiles]);
  useEffect(() => keepUploads(uploads), [keepUploads, uploads]);

  async function track(request: Promise<unknown>) {
    setPendingCount((count) => count + 1);
    await request;
    setPendingCount((count) => count - 1);
  }
  const report = (failure: WriteFailure) => showFailure(failure, { text: 'retry', run: () => track(failure.retry()) });
  const run = (start: () => Promise<unknown>) => track(withFailureHandler(report, start));
  const upload = (pictures: typeof uploads) => run(() => actions.uploadZendeskAttachFile(id, pictures));

  /** What was left on an earlier page may have been taken back too. Then there is nothing to go on with. */
  function forgetEmpty() {
    if (isEmpty(store.getState().zendeskTicket.ticketParam[id] ?? blank)) page.keepSaved();
  }

  return {
    draft,
    isBusy: pendingCount > 0 || uploads.length > 0,
    change(fields: TicketDraft) {
      actions.setTicketDraft(id, fields);
      forgetEmpty();
    },
    attach: () => pickPhotos(upload),
    remove: (file: AttachFile) =>
      run(async () => {
        if (isStored(await actions.deleteAttachFile(id, file))) forgetEmpty();
      }),
    /** The help desk has the ticket: neither this page nor one on which it was gone on with has to be offered. */
    keepSaved() {
      for (const it of new Set([page, pagesOf(store).get(id)!])) it.keepSaved();
      // "Retry" would attach a picture to the next ticket.
      const uploads = [...store.requests.openFailures].filter(
        ([{ input, kind }]) => input.includes(id) && kind.startsWith('zendeskTicket/UPLOAD_ATTACH/'),
      );
      for (const [, failure] of uploads) failure.close();
    },
  };
}
