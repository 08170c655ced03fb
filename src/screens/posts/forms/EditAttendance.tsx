import dayjs from 'dayjs';
import { useEffect, useRef } from 'react';
import { ActionRow } from '@/components/Row';
import { Spinner } from '@/components/Spinner';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';
import { byStart } from '@/utils/eventDates';
import { EventPicks } from './EventPicks';
import { PostForm } from './PostForm';

/** Changes a call for attendance. Its events arrive while the form is open: without them it can't be saved. */
export function EditAttendance(props: ScreenProps) {
  const { actions, navigator } = props;
  const { loading, error, data } = useStore(({ postEvents }) => postEvents);
  const isSaved = useRef(false);
  useTopBar({
    right: [{ text: 'saveNavButton', disabled: !!(loading || error) }],
    onPressAction: () => {
      isSaved.current = true;
      actions.updatePost();
      return navigator.dismissModal();
    },
  });
  // The page below shows the same list of events, which may have changed here.
  useEffect(() => () => void (isSaved.current || actions.refreshPostEvents()), [actions]);
  return (
    <PostForm>
      {loading ? (
        <Spinner />
      ) : error ? (
        <ActionRow icon="refresh" label="retry" onPress={() => actions.fetchPostEvents()} />
      ) : (
        <EventPicks
          events={data.toSorted(byStart)}
          lineOf={({ startsAt, title }) => `${dayjs(startsAt).format('YYYY/MM/DD (ddd)')} ${title}`}
          {...props}
        />
      )}
    </PostForm>
  );
}
