import { ErrorView } from '@/components/ErrorView';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';
import { useStore } from '@/store/kit/use';
import { EventForm } from './EventForm';
import { FollowersPop } from './FollowersPop';
import { saveOrAsk } from './saveOrAsk';
import { useForm } from './useForm';
import { useGamePlayers } from './useGamePlayers';

/** Edits the event `route.eventId`. The opener has copied the event into the form. */
export const EditEvent: Screen<{ eventId: number }> = (walker) => {
  const { actions, navigator, route } = walker;
  const { eventId } = route;
  useForm(walker);
  const players = useGamePlayers(walker, eventId);
  const { isSaving, save } = useSave({
    keys: ['event', 'files', 'teamMembers', 'opponentMembers', 'players', 'opponentPlayers'],
    send() {
      actions.setShownReminderSettingsBadge();
      return actions.updateEvent(eventId);
    },
  });
  const isLoading = useStore(({ event }) => event.loading || event.updating || event.formData.id !== eventId);
  const isBusy = isSaving || isLoading || !players.isLoaded;
  useTopBar({
    right: [{ text: 'saveNavButton', disabled: isBusy }],
    onPressAction: () => saveOrAsk(walker, save),
    onPressClose() {
      actions.clearEventForm();
      return navigator.dismissModal();
    },
  });
  if (players.error) return <ErrorView error={players.error} buttonText="retry" handleOnPress={players.load} />;
  return (
    <>
      <EventForm kind="edit" busy={isBusy} {...walker} />
      <FollowersPop onSave={save} {...walker} />
    </>
  );
};
