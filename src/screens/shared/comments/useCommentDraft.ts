import { useContext, useEffect, useState } from 'react';
import { isPassing } from '@/api/errors';
import { showFailure } from '@/components/feedback/showFailure';
import { createDraftPages } from '@/navigation/draftPages';
import { useOnFocus } from '@/navigation/focus';
import { useInput } from '@/navigation/useInput';
import { type FormHost, FormHostContext } from '@/navigation/useOwnForm';
import type { AppStore } from '@/store';
import { type WriteFailure, withFailureHandler } from '@/store/kit/failures';
import { useAppStore } from '@/store/kit/hooks';
import { isStored, type Outcome } from '@/store/kit/outcome';
import type { RootState } from '@/store/kit/types';

export type CreateComment = (text: string) => Promise<Outcome<unknown>>;
export type CommentDraft = ReturnType<typeof useCommentDraft>;

interface DraftPage {
  page: FormHost;
  /** What the comment is about. The page of an event has a draft for its members, and one for followers. */
  parent: string;
  setText: (next: (now: string) => string) => void;
  /** When its user has last typed there. */
  typedAt: number;
  /** Its text is that of a comment that has failed. */
  failed?: {
    /** What is sent from the same form replaces that comment, as it may have been stored all the same. */
    form: RootState['comment']['data'];
    /** Takes back the offer to send it as it was. */
    withdraw: () => void;
  };
}
const pagesOf = createDraftPages<DraftPage>();

const textOn = ({ page, parent }: DraftPage) => (page.getInput(parent) as string | undefined) ?? '';
const pendingOn = ({ page, parent }: DraftPage) => (page.getInput(`${parent} pending`) as number | undefined) ?? 0;
const isDone = (on: DraftPage) => !textOn(on) && !pendingOn(on);
const idOf = ({ getState }: AppStore, parent: string, parentId: number | string) =>
  `${getState().auth.user?.id}/${parent}/${parentId}`;

/** When the text that isn't sent was typed; -1 if there is none. */
export function draftTypedAt(store: AppStore, parent: string, parentId: number | string) {
  const last = pagesOf(store).get(idOf(store, parent, parentId));
  return last && textOn(last) ? last.typedAt : -1;
}

/**
 * The text of a new comment, which stays with its record when the page closes. Sending empties the input at once, and so
 * does "Retry". If that fails, the text comes back. Once it was corrected and sent, "Retry" leaves.
 */
export function useCommentDraft(parent: string, parentId: number | string) {
  const store = useAppStore();
  const page = useContext(FormHostContext)!;
  const [text, setText, takeText] = useInput(parent, '');
  // Until its comments are stored, a page counts as edited: the session may end before.
  const [pending, setPending] = useInput(`${parent} pending`, 0);
  const [own] = useState<DraftPage>({ page, parent, setText, typedAt: 0 });
  const [id] = useState(() => idOf(store, parent, parentId));
  const pages = pagesOf(store);

  const draftsBeside = (on: DraftPage) => [on, ...[...pages.values()].filter((it) => it.page === on.page)];
  function settle(on: DraftPage) {
    if (draftsBeside(on).every(isDone)) on.page.keepSaved();
  }
  function removeText(on: DraftPage, text: string) {
    if (textOn(on) === text) {
      on.setText(() => '');
      on.failed = undefined;
    }
    settle(on);
  }

  function takeOver() {
    const last = pages.get(id);
    pages.set(id, own);
    if (!last || last === own || pendingOn(last)) return;
    const left = textOn(last);
    if (left) {
      setText((now) => (!now || now === left ? left : `${now}\n${left}`));
      own.typedAt = Math.max(own.typedAt, last.typedAt);
    }
    if (textOn(own) === left) own.failed = last.failed;
    removeText(last, left);
  }
  useOnFocus(takeOver); // the same comments may be open beneath this page, or were above it
  // The outcome decides whether there is anything to go on with.
  useEffect(() => () => void (pendingOn(own) && own.page.setCover('saving')), [own]);

  function change(next: string) {
    // Who empties the input, or types over all of it, writes another comment.
    if (!next || (next.length === 1 && text.length > 2)) own.failed = undefined;
    own.typedAt = Date.now();
    setText(next);
  }

  async function send(create: CreateComment) {
    const text = takeText();
    if (!text) return;
    own.failed?.withdraw();
    store.actions.change('comment.data', own.failed?.form ?? { content: '', createdAt: new Date().toISOString() });
    own.failed = undefined;
    let lastFailure: WriteFailure | undefined;
    let isWithdrawn = false;
    function report(failure: WriteFailure) {
      if (isWithdrawn) return failure.close();
      lastFailure = failure;
      showFailure({ ...failure, retry: () => awaitOutcome(failure.retry) });
    }
    async function awaitOutcome(sendText: () => ReturnType<CreateComment>) {
      setPending((count) => count + 1);
      if (!page.isOpen()) page.setCover('saving');
      for (const it of new Set([own, pages.get(id)!])) removeText(it, text);
      const outcome = await sendText();
      setPending((count) => count - 1);
      if (!isStored(outcome) && !isWithdrawn) bringBack();
      settle(own);
      if (!page.isOpen() && !draftsBeside(own).some(pendingOn)) page.setCover(undefined);
      return outcome;
    }
    function bringBack() {
      const last = pages.get(id)!;
      const shown = last.page.isOpen() || textOn(last) ? last : own; // one that has closed empty isn't offered
      pages.set(id, shown);
      const typed = textOn(shown);
      const canRetry = lastFailure && isPassing(lastFailure.error);
      if (!typed) {
        shown.setText(() => text);
        const withdraw = () => {
          isWithdrawn = true;
          lastFailure?.close();
        };
        shown.failed = { form, withdraw };
      } else if (!canRetry) shown.setText(() => `${typed}\n${text}`); // it is nowhere else
    }
    const sending = awaitOutcome(() => withFailureHandler(report, () => create(text)));
    const { data: form } = store.getState().comment;
    await sending;
  }
  return { text, setText: change, send, isSending: pending > 0 };
}
