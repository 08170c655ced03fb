import type { Screen, ScreenProps } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { EventsList } from '@/screens/shared/events/EventsList';
import type { EventSearchResult } from '@/store/events/searchEvents';
import { useStore } from '@/store/kit/hooks';
import { toLocalISOString } from '@/utils/dates';

interface FormParams {
  /** The event that is already linked. It is listed first and can be deselected. */
  linked?: EventSearchResult;
  /** Runs when an event is picked or given up, for a page that keeps it with its own input. */
  onPick?: () => unknown;
}
interface ModalParams extends FormParams {
  onSave: () => unknown;
}

const resetSearch = ({ actions, route }: ScreenProps<FormParams>) => {
  actions.clearSearchEvents();
  actions.initSearchEvents({ to: toLocalISOString(undefined) }, route.linked);
};

/** Picks the event that pictures or videos belong to. The result is `searchEvents.selectedEvent`. */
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
  // With `onPick`, the page beneath is the form that can be continued.
  useOwnForm(['searchEvents'], route.onPick ? { isReadOnly: true } : { isDroppedOnBack: true });
  return <EventsList {...props} onSelectedEvent={route.onPick} />;
};

SelectEventModal.prepare = resetSearch;

/** The same inside a form: a tap selects and goes back. */
export const SelectEventInForm: Screen<FormParams> = (props) => {
  const { navigator, route } = props;
  useOwnForm(['searchEvents'], { isDroppedOnBack: true });
  const pick = () => {
    route.onPick?.();
    return navigator.pop();
  };
  return <EventsList {...props} onSelectedEvent={pick} />;
};
SelectEventInForm.prepare = resetSearch;
