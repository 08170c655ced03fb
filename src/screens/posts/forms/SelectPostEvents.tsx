import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { useOnFirstFocus } from '@/navigation/focus';
import type { ScreenProps } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { formatEventDate } from '@/utils/eventDates';

/** Picks upcoming events for an attendance call. */
export function SelectPostEvents({ actions, navigator }: ScreenProps) {
  useOnFirstFocus(actions.fetchUpcomingEvents);
  const events = useStore((s) => s.upcomingEvents);
  const selected = events.data.filter((event) => event.selected);
  useTopBar({
    right: selected.length ? [{ text: 'doneNavButton' }] : [],
    onPressAction: () => {
      actions.selectPostEvents(selected);
      return navigator.dismissModal();
    },
  });
  return (
    <List
      of={events}
      rows={events.data}
      row={(event, index) => (
        <ItemRow
          title={event.title}
          subtitle={formatEventDate(event)}
          wrapsSubtitle
          icon="event"
          selected={!!event.selected}
          onPress={() => actions.selectUpcomingEvent(index)}
        />
      )}
      empty={{ title: 'emptyEventsTitle', button: 'createEvent' }}
      onRefresh={actions.fetchUpcomingEvents}
      onAdd={() => void navigator.showModal('addEvent')}
    />
  );
}
