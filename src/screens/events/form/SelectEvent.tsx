import { EventsList } from '@/screens/kit/EventsList';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';

/** Chooses an event for pictures or videos; what is done with it, the opener has said. */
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

/** The same for a form, which goes on with the choice. */
export const SelectEventInForm: Screen = (props) => <EventsList {...props} onSelectedEvent={props.navigator.pop} />;
