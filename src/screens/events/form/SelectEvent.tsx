import { EventsList } from '@/screens/kit/EventsList';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';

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
