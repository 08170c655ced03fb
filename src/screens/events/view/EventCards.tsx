import type { EventRecord } from '@/api/records';
import { CardTitleContext } from '@/components/cards/cardTitle';
import { showActionSheet } from '@/components/dialogs/dialogs';
import { List } from '@/components/lists/List';
import { useImageViewer } from '@/components/media/useImageViewer';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { eventListAd } from '@/screens/shared/ads/eventListAd';
import { useListSearch } from '@/screens/shared/lists/useListSearch';
import { useStore } from '@/store/kit/hooks';
import type { Actions } from '@/store/kit/types';
import { formatDay } from '@/utils/dates';
import { EventCard } from './EventCard';

const lists = ['upcomingEvents', 'unrespondedEvents', 'pastEvents'] as const;
export type ListKey = (typeof lists)[number];

const callsOf = (actions: Actions) => ({
  upcomingEvents: {
    load: actions.fetchUpcomingEvents,
    refresh: actions.refreshUpcomingEvents,
    more: actions.fetchMoreUpcomingEvents,
  },
  unrespondedEvents: {
    load: actions.fetchUnrespondedEvents,
    refresh: actions.refreshUnrespondedEvents,
    more: actions.fetchMoreUnrespondedEvents,
  },
  pastEvents: {
    load: actions.fetchPastEvents,
    refresh: actions.refreshPastEvents,
    more: actions.fetchMorePastEvents,
  },
});

/** One of the three event lists. Each has its own search, and they share the type filter. */
export function EventCards({ of: key, ...context }: { of: ListKey } & ScreenContext) {
  const { actions } = context;
  const events = useStore((s) => s[key]);
  const hasNone = useStore((s) => lists.every((list) => s[list].loaded && !s[list].data.length));
  const { show, viewer } = useImageViewer();
  const calls = callsOf(actions)[key];

  const search = useListSearch(context, key, {
    load: calls.load,
    refresh: calls.refresh,
    onFilter: () => chooseKind(context),
    linkedLists: lists,
  });
  return (
    <>
      <List
        of={events}
        rows={events.data}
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
        onRefresh={calls.refresh}
        onEnd={calls.more}
        {...search}
      />
      {viewer}
    </>
  );
}

/** Filters all three lists to games, or to other events. */
function chooseKind({ actions, getState }: ScreenContext) {
  const choice = (text: string, eventType: '' | EventRecord['eventType']) => ({
    text,
    selected: getState().pastEvents.eventType === eventType,
    run: () => {
      for (const list of lists) {
        actions.change(`${list}.eventType`, eventType);
        actions.change(`${list}.offset`, 0);
        void callsOf(actions)[list].load();
      }
    },
  });
  showActionSheet(t('label.filter'), [choice(t('all'), ''), choice(t('events'), 'event'), choice(t('games'), 'game')]);
}
