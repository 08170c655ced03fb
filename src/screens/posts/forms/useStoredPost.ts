import type { ScreenProps } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';

/** For a form over the post `route.postId`: fills it, and returns how to save it. */
export function useStoredPost({ actions, route: { postId } }: ScreenProps<{ postId: number }>) {
  useRecordForm('post', postId, {
    fill() {
      actions.clearFiles();
      actions.setPostFormData(postId);
    },
    load: () => actions.fetchPost(postId),
  });
  return useSave({ keys: ['post', 'files'], send: () => actions.updatePost(postId), closes: 'atOnce' });
}
