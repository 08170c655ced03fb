import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';
import { EventForm } from './EventForm';
import { FollowersPop } from './FollowersPop';
import { useForm } from './useForm';
import { useSave } from './useSave';

/** Changes a stored event. Whoever opens it has copied the event into the form. */
export const EditEvent: Screen = (walker) => {
  const { actions, navigator } = walker;
  useForm(walker);
  const { isSaving, save, ask } = useSave(walker, () => {
    actions.setShownReminderSettingsBadge();
    return actions.updateEvent();
  });
  const isLoading = useStore(({ event }) => event.loading || event.updating);
  useTopBar({
    right: [{ text: 'saveNavButton', disabled: isSaving || isLoading }],
    onPressAction: ask,
    onPressClose() {
      actions.clearEventForm();
      actions.clearFiles();
      return navigator.dismissModal();
    },
  });
  return (
    <>
      <EventForm kind="edit" busy={isSaving || isLoading} {...walker} />
      <FollowersPop onSave={save} {...walker} />
    </>
  );
};
