import { useAppears } from '../kit/appear';
import { loadEvent } from '../kit/roads/openEvent';
import type { ScreenProps } from '../kit/screen';

/**
 * For the pages about one event, `route.eventId`. The store holds the event that was opened last, maybe by a push
 * message over this page: when the page comes back into view, its own is loaded again, and then what `load` asks for.
 */
export function useOwnEvent({ actions, getState, route }: ScreenProps, load?: (id: number) => unknown) {
  useAppears(async () => {
    const { eventId } = route;
    const { loading, loaded, data } = getState().event;
    if (typeof eventId !== 'number' || loading || (loaded && data.id === eventId)) return;
    await loadEvent(actions, eventId, getState());
    load?.(eventId);
  });
}
