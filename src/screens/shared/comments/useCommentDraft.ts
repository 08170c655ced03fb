import { useContext, useEffect, useRef } from 'react';
import { useInput } from '@/navigation/useInput';
import { FormHostContext } from '@/navigation/useOwnForm';
import type { Outcome } from '@/store/kit/write';

/** Sends the text. `onSent` is to run once the server has the comment, also after "Retry". */
export type CreateComment = (text: string, onSent: () => void) => Promise<Outcome<unknown>>;
export type CommentDraft = ReturnType<typeof useCommentDraft>;

/**
 * The text of a new comment. Sending empties the input at once. If that fails, the text comes back, and leaves again when
 * "Retry" has sent it.
 */
export function useCommentDraft() {
  const page = useContext(FormHostContext)!;
  const [text, setText] = useInput('comment', '');
  const pendingCount = useRef(0);
  // Something else than its user has closed the screen: the outcome decides whether there is anything to go on with.
  useEffect(() => () => void (pendingCount.current && page.setCover('saving')), [page]);

  async function send(create: CreateComment) {
    const onSent = () => {
      setText((now) => (now === text ? '' : now));
      if (!page.getInput('comment')) page.keepSaved();
    };
    setText('');
    page.setInput('comment', text, false); // not shown, but still there if the session ends before the comment is stored
    pendingCount.current += 1;
    const { ok } = await create(text, onSent);
    pendingCount.current -= 1;
    if (!ok) setText((now) => now || text);
    if (!page.isOpen() && !pendingCount.current) page.setCover(undefined);
  }
  return { text, setText, send };
}
