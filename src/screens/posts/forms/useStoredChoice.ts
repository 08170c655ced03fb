import type { ScreenProps } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import type { WriteThunk } from '@/store/kit/write';

/** For a form over the choice `route.choiceId` of a poll: fills it, and returns how to save it. */
export function useStoredChoice(
  { actions, route: { postId, choiceId } }: ScreenProps<{ postId: number; choiceId: number }>,
  send: () => ReturnType<WriteThunk>,
) {
  useRecordForm('choice', choiceId, {
    fill() {
      actions.clearChoice();
      actions.clearSchedule();
    },
    load: () => actions.fetchChoice(postId, choiceId),
  });
  return useSave({ keys: ['choice', 'schedule'], send, closes: 'atOnce' });
}
