/*
 * Supplies the upcoming, unresponded and past events as list props, and keeps the filter by event
 * type the same in all three. useEventList joins one list's state and actions with its search. A
 * choice in the filter sheet goes through filterLists, which changes and reloads every list.
 * revealEvent uses the same path to lift a filter that hides an event.
 */
import type { EventRecord } from '@/api/records';
import { showActionSheet } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import type { Actions } from '@/store/kit/types';
import { useListSearch } from '../lists/useListSearch';

/**
 * The names are at once the keys of the store's state, of the table of actions and of the linked
 * searches, so they must agree.
 */
export const eventLists = ['upcomingEvents', 'unrespondedEvents', 'pastEvents'] as const;
export type EventListKey = (typeof eventLists)[number];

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

/** One of the three event lists, as props of a `List`. Each has its own search, and they share the type filter. */
export function useEventList(context: ScreenContext, key: EventListKey) {
  const events = useStore((s) => s[key]);
  const { load, refresh, more } = callsOf(context.actions)[key];
  const search = useListSearch(context, key, {
    load,
    refresh,
    onFilter: () => chooseKind(context),
    linkedLists: eventLists,
  });
  return { of: events, rows: events.data, onRefresh: refresh, onEnd: more, ...search };
}

/** Filters all three lists to games, or to other events. */
function filterLists(actions: Actions, eventType: '' | EventRecord['eventType']) {
  // `load` gets no arguments, so the type and the offset are set before it is called. The offset
  // returns to 0 because the old one counted in a differently filtered list.
  for (const list of eventLists) {
    actions.change(`${list}.eventType`, eventType);
    actions.change(`${list}.offset`, 0);
    // Not awaited: the three lists load side by side.
    void callsOf(actions)[list].load();
  }
}

/** Ends the list's search and the filter if they hide this event. */
export function revealEvent({ title, eventType }: EventRecord, list: EventListKey, context: ScreenContext) {
  const { actions, getState } = context;
  const shown = getState()[list];
  // Upper and lower case don't matter: "PRA" finds "Evening practice". An empty query is found in
  // every title.
  const isFound = title.toLowerCase().includes(shown.query.toLowerCase());
  // Nothing is reset or reloaded if the event passes both the query and the type.
  if (isFound && (!shown.eventType || shown.eventType === eventType)) return;
  actions.change(`${list}.query`, '');
  actions.change(`${list}.showSearch`, false);
  // Comes after the query is emptied, since it also reloads this list. The type is lifted in all
  // three, but the other two keep their queries.
  filterLists(actions, '');
}

function chooseKind({ actions, getState }: ScreenContext) {
  // The past events speak for all three lists here, as filterLists gives each the same type.
  const choice = (text: string, eventType: '' | EventRecord['eventType']) => ({
    text,
    selected: getState().pastEvents.eventType === eventType,
    run: () => filterLists(actions, eventType),
  });
  showActionSheet(t('label.filter'), [choice(t('all'), ''), choice(t('events'), 'event'), choice(t('games'), 'game')]);
}
