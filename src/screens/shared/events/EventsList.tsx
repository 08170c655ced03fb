/*
 * Lists the events that match a word and a period, and lets the user select one. The filter, the
 * results and the selection are in the store's searchEvents state, not in the component. The first
 * focus starts a search, typing starts one after a short pause, and the calendar button opens an
 * overlay for the period. Reaching the end of the list loads more while there is a next page.
 */
import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { List } from '@/components/lists/List';
import { SearchBar } from '@/components/lists/SearchBar';
import { ItemRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import { useOnFirstFocus } from '@/navigation/focus';
import type { ScreenContext } from '@/navigation/screen';
import type { EventSearchResult } from '@/store/events/searchEvents';
import { useStore } from '@/store/kit/hooks';
import { useTheme } from '@/theme/theme';
import { formatEventDate } from '@/utils/eventDates';

interface EventsListProps extends ScreenContext {
  /** Runs when an event is selected or deselected. */
  onSelectedEvent?: () => unknown;
}

const SEARCH_DELAY_MS = 300;

/** Searches the team's events by text and period, to select one. Its screen sets the filter. */
export function EventsList({ actions, navigator, onSelectedEvent }: EventsListProps) {
  const { searchEvents: colors } = useTheme();
  // After a search without results `data` is empty, so the next search shows as loading instead of
  // repeating that nothing was found.
  const found = useStore((s) => s.searchEvents);
  const { filter, selectedEvent, pageInfo } = found;
  // One end of the period is enough to colour the calendar icon and to choose the "not found"
  // texts.
  const hasPeriod = !!(filter.from || filter.to);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // A search that is still waiting is dropped when the list goes.
  useEffect(() => () => clearTimeout(timer.current), []);
  useOnFirstFocus(actions.searchEvents);
  const search = (word: string) => {
    // The word is stored at once, because the search field shows it from the store. Only the
    // request waits.
    actions.change('searchEvents.filter.word', word);
    clearTimeout(timer.current);
    // Each letter starts the wait anew: letters at 0, 200 and 400 ms lead to one search, at 700
    // ms.
    timer.current = setTimeout(actions.searchEvents, SEARCH_DELAY_MS);
  };
  return (
    <View style={{ flex: 1 }}>
      <SearchBar placeholder="searchEvents.searchPlaceholder" text={filter.word ?? ''} onChange={search}>
        <IconButton
          icon="date-range"
          name={t('label.filter')}
          color={hasPeriod ? colors.calendarActiveColor : colors.calendarInactiveColor}
          onPress={() => navigator.showOverlay('PeriodCalendarModal')}
        />
      </SearchBar>
      <List
        of={{ ...found, loading: found.loading && !found.data.length }} // the previous results stay while the user types
        rows={found.data}
        row={(event) => (
          <EventsListItem
            event={event}
            selected={event.id === selectedEvent?.id}
            onPress={() => {
              // The selection comes before the callback, which is given no event and has to look
              // up the selection itself.
              actions.selectEventSearchResult(event.id);
              onSelectedEvent?.();
            }}
          />
        )}
        empty={hasPeriod || filter.word ? noResultsTexts : emptyTexts}
        onRefresh={actions.searchEvents}
        onEnd={() => pageInfo.hasNextPage && actions.loadMoreEventsSearchResult()}
      />
    </View>
  );
}

/**
 * For a list that is empty without any word or period. Otherwise the texts below are used.
 */
const emptyTexts = { title: 'searchEvents.emptyTitle', content: 'searchEvents.emptyContent' } as const;
const noResultsTexts = { title: 'searchEvents.notFoundTitle', content: 'searchEvents.notFoundContent' } as const;

interface EventsListItemProps {
  event: EventSearchResult;
  selected?: boolean;
  onPress?: () => void;
  /** Deselects the event. */
  handleClose?: () => void;
}

/** An event to choose, or the chosen one. */
export const EventsListItem = ({ event, handleClose, ...row }: EventsListItemProps) => (
  <ItemRow title={event.title} subtitle={formatEventDate(event)} icon="date-range" {...row}>
    {handleClose && <IconButton icon="close" name={t('label.remove')} onPress={handleClose} />}
  </ItemRow>
);
