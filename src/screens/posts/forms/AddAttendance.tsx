/*
 * Connects the event picker to the saving of a new post: the top bar's action runs `save`, which
 * sends the form through `createPost` and closes at once.
 */
import type { ScreenProps } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { EventPicks } from './EventPicks';
import { emptyPostForm } from './emptyPostForm';
import { POST_FORM_KEYS, PostForm } from './PostForm';

/** The form of an attendance call for some of the team's events. */
export function AddAttendance(props: ScreenProps) {
  const { save } = useSave({ keys: POST_FORM_KEYS, send: props.actions.createPost, closes: 'atOnce' });
  useTopBar({ onPressAction: save });
  return (
    <PostForm>
      <EventPicks textOf={({ title }) => title} {...props} />
    </PostForm>
  );
}
// Passes no choice type, unlike a new text poll.
AddAttendance.prepare = ({ actions }: ScreenProps) => emptyPostForm(actions);
