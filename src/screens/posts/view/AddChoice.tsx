import type { PostRecord } from '@/api/records';
import { TextRow } from '@/components/fields';
import { ActionRow } from '@/components/Row';
import { isVoteOnDates } from '@/screens/kit/postKinds';
import type { Walker } from '@/screens/kit/screen';
import { addDates } from '../addDates';
import { hasEnded } from '../choices';

/** Lets members add what they miss among the choices, where the author allows it. */
export function AddChoice({ post, actions, getState, navigator }: { post: PostRecord } & Walker) {
  if (!post.choiceAddable || !post.choices.length || hasEnded(post)) return null;
  const addText = () => {
    if (!getState().choice.data.title) return;
    actions.createChoice();
    actions.clearChoice();
  };
  return isVoteOnDates(post) ? (
    <ActionRow icon="add-circle-outline" label="addChoice" onPress={() => addDates({ actions, navigator })} />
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
