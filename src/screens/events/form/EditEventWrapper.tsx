/*
 * Lets the user change a stored event, together with its players when the team's sport is an
 * individual one. `useRecordForm` is given the parts of the store that make up the form, a step
 * that fills it and a step that loads it. A press on SAVE passes through the lineup question, then
 * `saveOrAsk`, then `save`, which sends the update.
 */
import { useEffect } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { Screen } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useLineupQuestion } from '@/screens/shared/scores/useLineupQuestion';
import { usePickedPlayers } from '@/screens/shared/teamInfo/usePickedPlayers';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import { ActiveForm } from '@/store/shared/activeForm';
import { takenOutPlayers } from '@/store/shared/playersSaves';
import { EditEvent } from './EventForm';
import { FollowersPop } from './FollowersPop';
import { saveOrAsk } from './saveOrAsk';
import { useEventForm } from './useEventForm';

/**
 * Kept outside the component, so that each render passes the same array.
 */
const withPlayers = ['event', 'players', 'opponentPlayers'] as const;

/** Edits the event `route.eventId`. */
export const EditEventWrapper: Screen<{ eventId: number }> = (context) => {
  const { actions, getState, navigator, route } = context;
  const { eventId } = route;
  useEventForm(context);
  const hasPlayers = useStore(({ currentTeam }) => isIndividual(currentTeam));
  const isBeingSaved = usePickedPlayers(eventId);
  useRecordForm(hasPlayers ? withPlayers : 'event', eventId, {
    fill() {
      actions.change('activeForm', ActiveForm.Event);
      actions.clearFiles();
      actions.setEventFormData(eventId);
    },
    load() {
      void actions.fetchEvent(eventId);
      // `GameRows` has a row for the players only in individual sports, so other teams need just
      // the event.
      if (!hasPlayers) return;
      void actions.fetchGamePlayers(eventId);
      void actions.fetchTeamMembers();
      void actions.fetchOpponentMembers();
    },
  });
  // Until the store holds this event, `files` is undefined and the effect below does nothing, so
  // another event's files aren't read into this form.
  const files = useStore(({ event: { data } }) => (data.id === eventId ? data.files : undefined));
  // `void` makes the effect return undefined, as React would take a returned promise for a wrong
  // cleanup.
  useEffect(() => void (files && actions.readFiles(files)), [actions, files]);

  const { save } = useSave({
    keys: [
      'event',
      'files',
      'teamMembers.players',
      'opponentMembers.players',
      'players',
      'opponentPlayers',
      'activeForm',
    ],
    send() {
      actions.setShownReminderSettingsBadge();
      return actions.updateEvent(eventId);
    },
  });
  const askAboutLosses = useLineupQuestion(context, eventId);
  // The state is read at the press, so the question is about the players taken out by then.
  const askAndSave = () =>
    askAboutLosses(takenOutPlayers(getState(), eventId), () => saveOrAsk({ actions, getState, navigator }, save));
  useTopBar({ onPressAction: isBeingSaved ? undefined : askAndSave });
  return (
    <>
      {isBeingSaved ? <LoadingSpinner /> : <EditEvent {...context} />}
      <FollowersPop onSave={save} {...context} />
    </>
  );
};
