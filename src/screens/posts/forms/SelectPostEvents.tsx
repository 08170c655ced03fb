/*
 * Picks several upcoming events and hands them to the post form. Taps collect records in the
 * `events` input, and the top bar's action sorts them by start, passes them to `selectPostEvents`
 * and closes the modal.
 */
import type { EventRecord } from '@/api/records';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { useOnFirstFocus } from '@/navigation/focus';
import type { ScreenProps } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useTopBar } from '@/navigation/useTopBar';
import { useEventList } from '@/screens/shared/events/useEventList';
import { useAppStore } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';
import { byStart, formatEventDate } from '@/utils/eventDates';

/** Picks upcoming events for an attendance call. */
export function SelectPostEvents(context: ScreenProps) {
  const { actions, navigator } = context;
  const { dispatch } = useAppStore();
  useOnFirstFocus(() => dispatch(reload(actions.fetchUpcomingEvents))); // the events tab may have loaded several pages
  const { onScroll, ...list } = useEventList(context, 'upcomingEvents'); // a search or filter of the events tab still holds
  // Holds whole records rather than ids, so a pick can still be handed over if the list no longer
  // contains it.
  const [picked, setPicked] = useInput<readonly EventRecord[]>('events', []);
  // Compares ids, as a reload can bring a new object for the same event.
  const isPicked = ({ id }: EventRecord) => picked.some((it) => it.id === id);
  // Picks stay in the order of tapping: with 3 and 5 picked, tapping 3 twice gives 5, 3.
  const toggle = (event: EventRecord) =>
    setPicked((now) => (isPicked(event) ? now.filter(({ id }) => id !== event.id) : [...now, event]));
  useTopBar({
    right: picked.length ? [{ text: 'doneNavButton' }] : [],
    onPressAction: () => {
      // Sorts a copy, because `sort` works in place and `picked` is state.
      actions.selectPostEvents([...picked].sort(byStart));
      return navigator.dismissModal();
    },
  });
  return (
    <List
      {...list}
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
      onAdd={() => void navigator.showModal('addEvent')}
    />
  );
}
