import type { Screen, ScreenContext } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { EventsList } from '@/screens/shared/events/EventsList';
import { useStore } from '@/store/kit/hooks';

interface SelectEventParams {
  onSave: () => unknown;
  /** Runs when an event is picked or given up, for an opener whose form holds it. */
  onPick?: () => unknown;
}

/** Picks an event for pictures or videos. SAVE calls the opener's `onSave`. */
export const SelectEvent: Screen<SelectEventParams> = (props) => {
  const { navigator, route } = props;
  const isSelected = useStore(({ searchEvents }) => !!searchEvents.selectedEvent);
  useTopBar({
    right: isSelected ? [{ text: 'saveNavButton' }] : [],
    onPressAction() {
      route.onSave();
      return navigator.dismissModal();
    },
  });
  return route.onPick ? <EventsList {...props} onSelectedEvent={route.onPick} /> : <OwnEventsList {...props} />;
};

/** The search and its result can be continued by themselves. */
function OwnEventsList(props: ScreenContext) {
  useOwnForm(['searchEvents']);
  return <EventsList {...props} />;
}

/** The same inside a form: a tap selects and goes back. */
export const SelectEventInForm: Screen = (props) => <EventsList {...props} onSelectedEvent={props.navigator.pop} />;
