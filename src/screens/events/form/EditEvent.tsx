/*
 * Shows the event form in a modal and sends the changes with SAVE. A press on SAVE goes through
 * `saveOrAsk`, which is handed the `save` of `useSave`; the followers dialog holds the same
 * `save`, so both ways end in `updateEvent`. The bar's button and the form share one busy flag,
 * made up of the save, the event in the store and the players.
 */
import { ErrorView } from '@/components/feedback/ErrorView';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { EventForm } from './EventForm';
import { FollowersPop } from './FollowersPop';
import { saveOrAsk } from './saveOrAsk';
import { useEventForm } from './useEventForm';
import { useGamePlayersStatus } from './useGamePlayersStatus';

/** Edits the event `route.eventId`. The opener has copied the event into the form. */
export const EditEvent: Screen<{ eventId: number }> = (context) => {
  const { actions, navigator, route } = context;
  const { eventId } = route;
  useEventForm(context);
  const players = useGamePlayersStatus(context, eventId);
  const { isSaving, save } = useSave({
    keys: ['event', 'files', 'teamMembers', 'opponentMembers', 'players', 'opponentPlayers'],
    send() {
      actions.setShownReminderSettingsBadge();
      return actions.updateEvent(eventId);
    },
  });
  // The id test covers a store that still holds another event: with `eventId` 7 and a form of
  // event 3, the screen stays busy although nothing is loading.
  const isLoading = useStore(({ event }) => event.loading || event.updating || event.formData.id !== eventId);
  const isBusy = isSaving || isLoading || !players.isLoaded;
  useTopBar({
    right: [{ text: 'saveNavButton', disabled: isBusy }],
    onPressAction: () => saveOrAsk(context, save),
    onPressClose() {
      actions.clearEventForm();
      return navigator.dismissModal();
    },
  });
  if (players.error) return <ErrorView error={players.error} buttonText="retry" handleOnPress={players.load} />;
  return (
    <>
      <EventForm kind="edit" busy={isBusy} {...context} />
      <FollowersPop onSave={save} {...context} />
    </>
  );
};
