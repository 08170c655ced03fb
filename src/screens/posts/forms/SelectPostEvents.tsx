import { ItemRow } from '@/components/ItemRow';
import { List } from '@/components/List';
import { openNewEvent } from '@/screens/kit/roads/openNewEvent';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';
import { formatEventDate } from '@/utils/eventDates';

/** Picks upcoming events for an attendance call. */
export function SelectPostEvents({ actions, navigator }: ScreenProps) {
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
          icon="event"
          selected={!!event.selected}
          onPress={() => actions.selectUpcomingEvent(index)}
        />
      )}
      empty={{ title: 'emptyEventsTitle', button: 'createEvent' }}
      onRefresh={() => actions.fetchUpcomingEvents()}
      onAdd={() => openNewEvent({ actions, navigator })}
    />
  );
}
