import { useEffect } from 'react';
import { isGone } from '@/api/errors';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { loadEvent } from '@/navigation/openers/openEvent';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useTopBar } from '@/navigation/useTopBar';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { only, useStore, useTurnedTrue } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { EventPage } from './EventPage';

/** The page of the event `route.eventId`. `route.from` names what led here, for the activity records. */
export function Event({ actions, getState, navigator, route }: ScreenProps<{ eventId: number; from?: string }>) {
  const { eventId } = route;
  const { loading, loaded, error } = useStore(({ event }) => only(event, 'loading', 'loaded', 'error'));
  const answers = useStore(({ currentTeam }) =>
    currentTeam.familyMembersCount ? 'myFamilyAttendances' : 'attendance',
  );
  const load = () => loadEvent(actions, eventId, getState());
  // A form that is restored after a link brings back the event alone, so the answers are checked too.
  const isOwn = [
    useOwnRecord('event', eventId, { load }),
    useOwnRecord(answers, eventId, { load }),
    useOwnRecord('attendees', eventId, { load }),
  ].every(Boolean);
  useTurnedTrue(isCleared, () => void navigator.pop());
  // A list may still show an event that somebody has deleted.
  useTurnedTrue(
    (state) => isGone(state[answers].error),
    () => actions.fetchEvent(eventId),
  );
  useEffect(() => {
    void addUserActivity(route.name, 'event', 'TransitionSource', ActionType.None, route.from ?? '');
  }, [route]);

  const isShown = isOwn && loaded;
  useTopBar({ right: isShown ? undefined : [] }); // the menu and "Share" need the event

  if (isShown) return <EventPage {...{ actions, getState, navigator }} />;
  if (isOwn && error && !loading) return <ErrorView error={error} buttonText="retry" handleOnPress={load} />;
  return <LoadingSpinner />;
}

/** True once the event slice was cleared, as after saving a new event. */
const isCleared = ({ event }: RootState) => !event.subject;
