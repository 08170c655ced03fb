import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { EventsList } from '@/screens/shared/events/EventsList';
import { useStore } from '@/store/kit/hooks';

/** Picks an event for pictures or videos. SAVE calls the opener's `onSave`. */
export const SelectEvent: Screen<{ onSave: () => unknown }> = (props) => {
  const { navigator, route } = props;
  const isSelected = useStore(({ searchEvents }) => !!searchEvents.selectedEvent);
  useTopBar({
    right: isSelected ? [{ text: 'saveNavButton' }] : [],
    onPressAction() {
      route.onSave();
      return navigator.dismissModal();
    },
  });
  return <EventsList {...props} />;
};

/** The same inside a form: a tap selects and goes back. */
export const SelectEventInForm: Screen = (props) => <EventsList {...props} onSelectedEvent={props.navigator.pop} />;
