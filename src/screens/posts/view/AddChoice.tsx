import type { PostRecord } from '@/api/records';
import { TextRow } from '@/components/fields';
import { ActionRow } from '@/components/rows/Row';
import type { ScreenContext } from '@/navigation/screen';
import { isVoteOnDates } from '@/screens/shared/posts/postKinds';
import { addDates } from '../addDates';
import { hasEnded } from '../choices';

/** Lets members add a choice, if the poll allows it. */
export function AddChoice({ post, actions, getState, navigator }: { post: PostRecord } & ScreenContext) {
  if (!post.choiceAddable || !post.choices.length || hasEnded(post)) return null;
  const addText = () => {
    if (!getState().choice.data.title.trim()) return;
    actions.createChoice(post.id);
    actions.clearChoice();
  };
  return isVoteOnDates(post) ? (
    <ActionRow icon="add-circle-outline" label="addChoice" onPress={() => addDates({ actions, navigator }, post.id)} />
  ) : (
    <TextRow
      model="choice.data.title"
      placeholder="addChoice"
      maxLength={20}
      returnKeyType="done"
      onSubmitEditing={addText}
    />
  );
}
