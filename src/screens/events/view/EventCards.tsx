/*
 * Lists the events of the list named by `of` as cards, with ads between them and one image viewer
 * shared by all the cards. A press on a picture passes the event and the picture's index to
 * `show`, and the viewer is rendered beside the list rather than inside a row. Each card is
 * wrapped in a title made of the event's title and day.
 */
import { CardTitleContext } from '@/components/cards/cardTitle';
import { List } from '@/components/lists/List';
import { useImageViewer } from '@/components/media/useImageViewer';
import type { ScreenContext } from '@/navigation/screen';
import { eventListAd } from '@/screens/shared/ads/eventListAd';
import { type EventListKey, eventLists, useEventList } from '@/screens/shared/events/useEventList';
import { useStore } from '@/store/kit/hooks';
import { formatDay } from '@/utils/dates';
import { EventCard } from './EventCard';

export function EventCards({ of, ...context }: { of: EventListKey } & ScreenContext) {
  const list = useEventList(context, of);
  // True only when every event list has loaded and is empty. If another list has events or is
  // still loading, an empty list gets the shorter text without the hint about creating events.
  const hasNone = useStore((s) => eventLists.every((key) => s[key].loaded && !s[key].data.length));
  const { show, viewer } = useImageViewer();
  return (
    <>
      <List
        {...list}
        row={(event) => (
          <CardTitleContext value={`${event.title}, ${formatDay(event.startsAt, '/')}`}>
            <EventCard event={event} onPicture={(i) => show(event, i)} {...context} />
          </CardTitleContext>
        )}
        ad={eventListAd}
        empty={
          hasNone ? { title: 'creatingEventsTitle', content: 'creatingEventsContent' } : { title: 'emptyEventsTitle' }
        }
        hasActionButton
      />
      {viewer}
    </>
  );
}
