import type { EventRecord } from '@/api/records';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { useOnFirstFocus } from '@/navigation/focus';
import type { ScreenProps } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useTopBar } from '@/navigation/useTopBar';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';
import { byStart, formatEventDate } from '@/utils/eventDates';

/** Picks upcoming events for an attendance call. */
export function SelectPostEvents({ actions, navigator }: ScreenProps) {
  const { dispatch } = useAppStore();
  useOnFirstFocus(() => dispatch(reload(actions.fetchUpcomingEvents))); // the events tab may have loaded several pages
  const events = useStore((s) => s.upcomingEvents);
  const [picked, setPicked] = useInput<readonly EventRecord[]>('events', []);
  const isPicked = ({ id }: EventRecord) => picked.some((it) => it.id === id);
  const toggle = (event: EventRecord) =>
    setPicked((now) => (isPicked(event) ? now.filter(({ id }) => id !== event.id) : [...now, event]));
  useTopBar({
    right: picked.length ? [{ text: 'doneNavButton' }] : [],
    onPressAction: () => {
      actions.selectPostEvents([...picked].sort(byStart));
      return navigator.dismissModal();
    },
  });
  return (
    <List
      of={events}
      rows={events.data}
      row={(event) => (
        <ItemRow
          title={event.title}
          subtitle={formatEventDate(event)}
          icon="event"
          selected={isPicked(event)}
          onPress={() => toggle(event)}
        />
      )}
      empty={{ title: 'emptyEventsTitle', button: 'createEvent' }}
      onRefresh={actions.fetchUpcomingEvents}
      onEnd={actions.fetchMoreUpcomingEvents}
      onAdd={() => void navigator.showModal('addEvent')}
    />
  );
}
