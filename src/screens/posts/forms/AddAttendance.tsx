import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';
import { EventPicks } from './EventPicks';
import { PostForm } from './PostForm';

/** Asks the team who comes to some of its events. */
export function AddAttendance(props: ScreenProps) {
  const { actions, navigator } = props;
  const events = useStore(({ postEvents }) => postEvents.data);
  useTopBar({
    onPressAction: () => {
      actions.createPost();
      return navigator.dismissModal();
    },
  });
  return (
    <PostForm>
      <EventPicks events={events} lineOf={({ title }) => title} {...props} />
    </PostForm>
  );
}
