import type { Actions } from '@/store/kit/types';

/** Empties the form of a new post. `choices`: what the voters of a poll choose from. */
export function emptyPostForm(actions: Actions, choices?: 'text' | 'schedule') {
  actions.clearPost();
  actions.clearFiles();
  if (!choices) return;
  actions.clearSchedule();
  actions.change('post.formData.postType', 'poll');
  actions.change('post.choiceType', choices);
}
