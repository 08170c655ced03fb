import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';
import { useStore } from '@/store/kit/use';
import { EventPicks } from './EventPicks';
import { POST_FORM_KEYS, PostForm } from './PostForm';

/** The form of an attendance call for some of the team's events. */
export function AddAttendance(props: ScreenProps) {
  const { actions } = props;
  const events = useStore(({ postEvents }) => postEvents.data);
  const { save } = useSave({ keys: POST_FORM_KEYS, send: actions.createPost, closes: 'atOnce' });
  useTopBar({ onPressAction: save });
  return (
    <PostForm>
      <EventPicks events={events} lineOf={({ title }) => title} {...props} />
    </PostForm>
  );
}
