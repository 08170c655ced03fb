import dayjs from 'dayjs';
import { useEffect } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { ActionRow } from '@/components/rows/Row';
import type { ScreenProps } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { byStart } from '@/utils/eventDates';
import { EventPicks } from './EventPicks';
import { POST_FORM_KEYS, PostForm } from './PostForm';

/** Edits an attendance call. It can't be saved before its events have loaded, as that would remove them. */
export function EditAttendance(props: ScreenProps<{ postId: number }>) {
  const { actions, route } = props;
  const { postId } = route;
  const { loading, loaded, data } = useStore(({ postEvents }) => postEvents);
  const { save } = useSave({ keys: POST_FORM_KEYS, send: () => actions.updatePost(postId), closes: 'atOnce' });
  useTopBar({ right: [{ text: 'saveNavButton', disabled: loading || !loaded }], onPressAction: save });
  // The page below shows the same slice, and must not keep events that were only picked here.
  useEffect(() => () => void actions.refreshPostEvents(), [actions]);
  return (
    <PostForm>
      {loading ? (
        <LoadingSpinner />
      ) : !loaded ? (
        <ActionRow icon="refresh" label="retry" onPress={() => actions.fetchPostEvents(postId)} />
      ) : (
        <EventPicks
          events={[...data].sort(byStart)}
          lineOf={({ startsAt, title }) => `${dayjs(startsAt).format('YYYY/MM/DD (ddd)')} ${title}`}
          {...props}
        />
      )}
    </PostForm>
  );
}
