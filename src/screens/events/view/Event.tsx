import { useEffect } from 'react';
import { ErrorView } from '@/components/ErrorView';
import { Spinner } from '@/components/Spinner';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { loadEvent } from '@/screens/kit/roads/openEvent';
import type { ScreenProps } from '@/screens/kit/screen';
import type { RootState } from '@/store/kit/types';
import { only, useStore, useTurnedTrue } from '@/store/kit/use';
import { useOwnEvent } from '../useOwnEvent';
import { EventPage } from './EventPage';

/** One event with all that can be done about it. Whoever opens it has begun to load it. */
export function Event(props: ScreenProps) {
  const { actions, getState, navigator, route } = props;
  const { loading, loaded, error, id } = useStore(({ event }) => ({
    ...only(event, 'loading', 'loaded', 'error'),
    id: event.data.id,
  }));
  useOwnEvent(props);
  useTurnedTrue(isGone, () => void navigator.pop());
  useEffect(() => {
    void addUserActivity(route.name, 'event', 'TransitionSource', ActionType.None, String(route.from ?? ''));
  }, [route]);

  // While its own event loads anew, the page stays as it is.
  if ((loading && id !== route.eventId) || !(loaded || error)) return <Spinner />;
  if (loaded) return <EventPage {...{ actions, getState, navigator }} />;
  const retry = () => loadEvent(actions, Number(route.eventId ?? id), getState());
  return <ErrorView error={error} buttonText="retry" handleOnPress={retry} />;
}

/** A new event has been saved, and nothing is on show any more. */
const isGone = ({ event }: RootState) => !event.data.id && !event.loaded && !event.loading && !event.error;
