/*
 * Edits a stored attendance call with the same event picker as a new one, but takes `save` from
 * `useStoredPost`. The day is put before the title here, which tells events of the same name
 * apart.
 */
import dayjs from 'dayjs';
import type { ScreenProps } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { EventPicks } from './EventPicks';
import { PostForm } from './PostForm';
import { useStoredPost } from './useStoredPost';

/** Edits an attendance call. */
export function EditAttendance(props: ScreenProps<{ postId: number }>) {
  const { save } = useStoredPost(props);
  useTopBar({ onPressAction: save });
  return (
    <PostForm>
      <EventPicks
        textOf={({ startsAt, title }) => `${dayjs(startsAt).format('YYYY/MM/DD (ddd)')} ${title}`}
        {...props}
      />
    </PostForm>
  );
}
