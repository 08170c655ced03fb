import type { Screen, ScreenContext } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { EventsList } from '@/screens/shared/events/EventsList';
import { useStore } from '@/store/kit/hooks';

/** `chooseEvent` says what these do. */
interface FormParams {
  onPick?: () => unknown;
}
interface ModalParams extends FormParams {
  onSave: () => unknown;
}

/** Picks an event for pictures or videos. SAVE calls the opener's `onSave`. */
export const SelectEventModal: Screen<ModalParams> = (props) => {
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
export const SelectEventInForm: Screen<FormParams> = (props) => {
  const { navigator, route } = props;
  const pick = () => {
    route.onPick?.();
    return navigator.pop();
  };
  return <EventsList {...props} onSelectedEvent={pick} />;
};
