// Groups events by day for the month calendar and its agenda, in the device's time zone.
import dayjs, { type ConfigType } from 'dayjs';
import type { GetMatchOffersWithinPeriodQuery } from '@/api/graphql/operations';
import type { EventRecord } from '@/api/records';
import { t } from '@/i18n/t';
import { toLocalISOString } from '@/utils/dates';

type MatchOffer = GetMatchOffersWithinPeriodQuery['getMatchOffersWithinPeriod'][number];
/** A match offer with an event's `startsAt` and `endsAt`. */
export interface CalendarOffer extends MatchOffer {
  eventType: 'matchOffer';
  startsAt: string;
  endsAt: string;
}
export type CalendarRecord = EventRecord | CalendarOffer;
/** Empty for an offer without a date, which the calendar can't show. */
export const toCalendarOffers = (offer: MatchOffer): CalendarOffer[] =>
  offer.eventStartsAt
    ? [
        {
          ...offer,
          eventType: 'matchOffer',
          startsAt: offer.eventStartsAt,
          endsAt: offer.eventEndsAt ?? offer.eventStartsAt,
        },
      ]
    : [];

export interface CalendarDot {
  key: string;
  eventType: CalendarRecord['eventType'];
  /** For a game, the opponent's name. */
  title: string;
}
/** A record that lasts several days has one item for each day. */
export type AgendaItem = CalendarRecord & {
  /** The title, plus which day this is if the event lasts several. */
  agendaTitle: string;
  /** "9:00", "All Day", or empty on the days between. */
  from: string;
  to: string;
};

/** A range of whole months, from the start of the first to the end of the last. */
export interface MonthRange {
  from: string;
  to: string;
}
export const monthsAround = (day: ConfigType, back: number, forward: number): MonthRange => ({
  from: toLocalISOString(dayjs(day).subtract(back, 'month').startOf('month')),
  to: toLocalISOString(dayjs(day).add(forward, 'month').endOf('month')),
});
export const mergeMonthRanges = (range: MonthRange, other: MonthRange = range): MonthRange => ({
  from: dayjs(other.from).isBefore(range.from) ? other.from : range.from,
  to: dayjs(other.to).isAfter(range.to) ? other.to : range.to,
});

export const dayKey = (day: ConfigType) => dayjs(day).format('YYYY-MM-DD');

/** Avoids dayjs where possible: it is too slow for the two years of events that a load may process. */
const toPlainDate = (at: ConfigType) =>
  typeof at === 'string' && at.includes('T') ? new Date(at) : dayjs(at).toDate();
const twoDigits = (part: number) => String(part).padStart(2, '0');

/** Includes both ends. */
function eachDay(from: ConfigType, to: ConfigType): string[] {
  const days: string[] = [];
  const last = toPlainDate(to).getTime();
  const first = toPlainDate(from);
  let day = new Date(first.getFullYear(), first.getMonth(), first.getDate());
  while (day.getTime() <= last) {
    const [year, month, date] = [day.getFullYear(), day.getMonth(), day.getDate()];
    days.push(`${year}-${twoDigits(month + 1)}-${twoDigits(date)}`);
    day = new Date(year, month, date + 1);
  }
  return days;
}

/** The agenda items and dots of each day in these months, sorted by start time. */
export function groupByDay(records: readonly CalendarRecord[], months: MonthRange) {
  const agendaItems: Record<string, AgendaItem[]> = {};
  for (const day of eachDay(months.from, months.to)) agendaItems[day] = [];
  const eventDates: Record<string, { dots: CalendarDot[] }> = {};
  const sorted = records.map((record) => ({ record, at: Date.parse(record.startsAt) })).sort((a, b) => a.at - b.at);
  for (const { record } of sorted) {
    const days = eachDay(record.startsAt, record.endsAt);
    days.forEach((day, index) => {
      eventDates[day] ??= { dots: [] };
      eventDates[day].dots.push(toDot(record));
      agendaItems[day]?.push({ ...record, ...formatAgendaTitleAndDate(record, index, days.length) });
    });
  }
  return { agendaItems, eventDates };
}

const toDot = (record: CalendarRecord): CalendarDot => ({
  key: `${record.eventType}${record.id}`,
  eventType: record.eventType,
  title: (record.eventType === 'game' && record.opponent?.name) || record.title,
});

function formatAgendaTitleAndDate({ title, allDay, startsAt, endsAt }: CalendarRecord, index: number, days: number) {
  const time = (at: string, isShown: boolean) => {
    if (!isShown) return '';
    const date = toPlainDate(at);
    return `${date.getHours()}:${twoDigits(date.getMinutes())}`;
  };
  return {
    agendaTitle: days > 1 ? `${title} (${t('label.dayOfDays', { day: index + 1, days })})` : title,
    from: allDay ? t('allDay') : time(startsAt, index === 0),
    to: allDay ? '' : time(endsAt, index === days - 1),
  };
}
