/*
 * Shows the calendar slice as an agenda and loads more of it as the user moves through the months.
 * `Agenda` reports the month in view to `loadItems`, which fetches when its neighbours aren't
 * covered yet. Errors take the whole screen while there is nothing to show, and a snackbar tells
 * of them as they occur.
 */
import { useRef } from 'react';
import { getErrorMessage, isPassing } from '@/api/errors';
import { Agenda } from '@/components/calendar/Agenda';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { showSnackbar } from '@/components/feedback/snackbar';
import { useOnFocus } from '@/navigation/focus';
import type { ScreenProps } from '@/navigation/screen';
import { type AgendaItem, dayKey, monthsAround } from '@/store/calendar/days';
import { only, useStore, useTurnedTrue } from '@/store/kit/hooks';
import { AgendaCard } from './AgendaCard';
import { openAgendaItem } from './openAgendaItem';

/** The team's schedule day by day, below a month calendar. */
export function AgendaScreen({ actions, getState, navigator }: ScreenProps) {
  const show = (item: AgendaItem) => void openAgendaItem({ actions, getState, navigator }, item);
  const { loading, loaded, refreshing, error, agendaItems, eventDates, selectedAgendaDay, today } = useStore(
    ({ calendar }) =>
      only(
        calendar,
        'loading',
        'loaded',
        'refreshing',
        'error',
        'agendaItems',
        'eventDates',
        'selectedAgendaDay',
        'today',
      ),
  );
  const forecasts = useStore(({ eventDayWeathers }) => only(eventDayWeathers, 'loaded', 'data'));
  // The day last reported by `onMonth`, kept in a ref because nothing drawn depends on it. Until
  // the first report, a retry uses the selected day.
  const month = useRef<string>(undefined);
  const loadAgain = () => actions.fetchMorePastEventsOrRefresh({ dateString: month.current ?? selectedAgendaDay });
  // Retry is offered if some months have loaded and the error is a passing one. Before that, the
  // error view below has its own button.
  useTurnedTrue(
    ({ calendar }) => calendar.error,
    ({ calendar: { error, loadedMonths } }) =>
      showSnackbar(getErrorMessage(error), {
        action: loadedMonths && isPassing(error) ? { text: 'retry', run: loadAgain } : undefined,
      }),
  );

  // A part of the schedule may have failed to load while nobody was told.
  useOnFocus(() => {
    // Read from the store at the moment of focus, since the values of the last render may be out
    // of date. Without `loaded`, the error view is left to deal with it.
    const { loaded, error } = getState().calendar;
    if (loaded && error) actions.refreshEvents();
  });

  /** Loads the neighbouring months before the user gets to them. */
  const loadItems = (day: string) => {
    // Set before the early return, so that a retry refers to the month in view even if that needed
    // no loading.
    month.current = day;
    const { months } = getState().calendar;
    const wanted = monthsAround(day, 1, 1);
    // Equal bounds count as covered. If the loaded months end before `wanted.to`, or none are
    // known, the fetch goes ahead.
    if (months && !isBefore(wanted.from, months.from) && !isBefore(months.to, wanted.to)) return;
    void actions.fetchMorePastEventsOrRefresh({ dateString: day });
  };

  if (loading) return <LoadingSpinner />;
  // Once anything has loaded or there are items, the agenda stays on screen despite an error.
  if (error && !loaded && !Object.keys(agendaItems).length)
    return <ErrorView error={error} buttonText="retry" handleOnPress={actions.fetchEvents} />;
  return (
    <Agenda
      key={dayKey(today)} // a new day comes to the top
      items={agendaItems}
      marks={eventDates}
      selected={selectedAgendaDay}
      refreshing={refreshing}
      row={(item: AgendaItem) => <AgendaCard item={item} forecasts={forecasts} onPress={show} />}
      onDay={(dateString) => actions.selectAgendaDay({ dateString })}
      onMonth={loadItems}
      onToday={actions.refreshEvents}
    />
  );
}

/**
 * Compares moments rather than text, so differently written offsets don't matter.
 */
const isBefore = (one: string, other: string) => Date.parse(one) < Date.parse(other);
