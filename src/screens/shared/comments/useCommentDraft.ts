import { useInput } from '@/navigation/useInput';
import type { Outcome } from '@/store/kit/write';

/**
 * The text of a new comment. Sending empties the input at once. If that fails, the text comes back, and leaves again when
 * "Retry" has sent it.
 *
 * `create` calls `onSent` once the server has the comment.
 */
export function useCommentDraft(create: (text: string, onSent: () => void) => Promise<Outcome<unknown>>) {
  const [text, setText] = useInput('comment', '');
  const send = async () => {
    let hasFailed = false;
    setText('');
    const onSent = () => hasFailed && setText((now) => (now === text ? '' : now));
    hasFailed = !(await create(text, onSent)).ok;
    if (hasFailed) setText((now) => now || text);
  };
  return { text, setText, send };
}
