import { messageOf } from '@/api/errors';
import { snackbar } from '@/components/ask';
import { Agenda } from '@/components/calendar/Agenda';
import { ErrorView } from '@/components/ErrorView';
import { Spinner } from '@/components/Spinner';
import { useAppears } from '@/screens/kit/appear';
import type { ScreenProps } from '@/screens/kit/screen';
import { type AgendaItem, monthsAround } from '@/store/calendar/days';
import { only, useStore, useTurnedTrue } from '@/store/kit/use';
import { dayText } from '@/utils/dates';
import { AgendaCard } from './AgendaCard';
import { open } from './open';

/** How long a load counts as up to date. */
const FRESH = 60_000;

/** The team's schedule day by day, below a month calendar. */
export function AgendaScreen({ actions, getState, navigator }: ScreenProps) {
  const show = (item: AgendaItem) => void open({ actions, getState, navigator }, item);
  const { loading, loaded, refreshing, error, agendaItems, eventDates, selectedAgendaDay } = useStore(({ calendar }) =>
    only(calendar, 'loading', 'loaded', 'refreshing', 'error', 'agendaItems', 'eventDates', 'selectedAgendaDay'),
  );
  const forecasts = useStore(({ eventDayWeathers }) => eventDayWeathers.data);
  useTurnedTrue(
    ({ calendar }) => calendar.error,
    ({ calendar }) => snackbar(messageOf(calendar.error)),
  );

  // Others may have changed the schedule, so it is reloaded when the user comes back.
  useAppears(() => {
    const { loaded, updatedAt = 0 } = getState().calendar;
    if (loaded && Date.now() - updatedAt > FRESH) actions.refreshEvents();
  });

  /** Loads the neighbouring months before the user gets to them. */
  const loadItems = (day: string) => {
    const { months } = getState().calendar;
    const wanted = monthsAround(day, 1, 1);
    if (months && !isBefore(wanted.from, months.from) && !isBefore(months.to, wanted.to)) return;
    const isPast = isBefore(day, dayText(new Date()));
    if (isPast) {
      actions.fetchMorePastEventsOrRefresh({ dateString: day });
      actions.fetchMorePastCalendarMatchOffers({ dateString: day });
    } else {
      actions.fetchMoreUpcomingEventsOnScroll({ dateString: day });
      actions.fetchMoreUpcomingCalendarMatchOffers({ dateString: day });
    }
  };

  if (loading) return <Spinner />;
  if (error && !loaded && !Object.keys(agendaItems).length)
    return <ErrorView error={error} buttonText="retry" handleOnPress={actions.fetchEvents} />;
  return (
    <Agenda
      items={agendaItems}
      marks={eventDates}
      selected={selectedAgendaDay || dayText(new Date())}
      refreshing={refreshing}
      row={(item: AgendaItem) => <AgendaCard item={item} forecasts={forecasts} onPress={show} />}
      onDay={(dateString) => actions.selectAgendaDay({ dateString })}
      onMonth={loadItems}
      onToday={actions.refreshEvents}
    />
  );
}

const isBefore = (one: string, other: string) => Date.parse(one) < Date.parse(other);
