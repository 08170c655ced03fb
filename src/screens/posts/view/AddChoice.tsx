/*
 * Renders the control that adds a choice to a poll: a row opening a modal for polls on dates, or a
 * text input for the others. The input hands its text to the store, starts the creation there and
 * is ready for the next choice while the request runs. A title that fails with an error a retry
 * would not cure returns to the input.
 */
import { useState } from 'react';
import { isPassing } from '@/api/errors';
import type { PostRecord } from '@/api/records';
import { FieldErrors, TextField } from '@/components/fields';
import { ActionRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { isVoteOnDates } from '@/screens/shared/posts/postKinds';
import { useHasEnded } from '../choices';

/** Lets members add a choice, if the poll allows it. */
export function AddChoice({ post, ...context }: { post: PostRecord } & ScreenContext) {
  // The hook runs before the early return, so each render calls the same hooks.
  const isOver = useHasEnded(post);
  if (!post.choiceAddable || !post.choices.length || isOver) return null;
  const addDates = () => context.navigator.showModal('selectScheduleToAdd', { postId: post.id });
  return isVoteOnDates(post) ? (
    <ActionRow icon="add-circle-outline" label="addChoice" onPress={addDates} />
  ) : (
    <AddText postId={post.id} {...context} />
  );
}

function AddText({ postId, actions }: { postId: number } & ScreenContext) {
  const [text, setText, takeText] = useInput('choice', '');
  // A count, not a flag, because additions can overlap: with two under way, the first to finish
  // takes it from 2 to 1 and the placeholder still says that it is saving.
  const [pending, setPending] = useState(0);
  async function add() {
    const title = takeText().trim();
    if (!title) return;
    // createChoice gets only the post's id, so the title has to be in the store before it is
    // called.
    actions.change('choice.data.title', title);
    const creating = actions.createChoice(postId);
    actions.clearChoice();
    setPending((count) => count + 1);
    const outcome = await creating;
    setPending((count) => count - 1);
    // What "Retry" can't store comes back, to be changed.
    if (!outcome.ok && !outcome.isStale && !isPassing(outcome.error)) setText((now) => now || title);
  }
  return (
    <>
      <TextField
        value={text}
        onChange={setText}
        placeholder={pending ? 'label.saving' : 'addChoice'}
        accessibilityLabel={t('addChoice')}
        maxLength={20}
        returnKeyType="done"
        onSubmitEditing={add}
      />
      <FieldErrors of="choice.data.title" errors={({ choice }) => choice.error} value={text} />
    </>
  );
}
