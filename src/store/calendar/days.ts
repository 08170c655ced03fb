// What the month calendar and its agenda show on each day. Every day is the phone's own.
import dayjs, { type ConfigType } from 'dayjs';
import type { GetMatchOffersWithinPeriodQuery } from '@/api/graphql/operations';
import type { EventRecord } from '@/api/records';
import { t } from '@/i18n/t';
import { local } from '@/utils/dates';

type MatchOffer = GetMatchOffersWithinPeriodQuery['getMatchOffersWithinPeriod'][number];
/** A match offer, with its time where events have theirs. */
export interface CalendarOffer extends MatchOffer {
  eventType: 'matchOffer';
  startsAt: string;
  endsAt: string;
}
export type CalendarRecord = EventRecord | CalendarOffer;
/** An offer whose time is still open has no day. */
export const asRecords = (offer: MatchOffer): CalendarOffer[] =>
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

/** One record's mark on one day. */
export interface CalendarDot {
  key: string;
  eventType: CalendarRecord['eventType'];
  /** Of a game it is the opponent. */
  title: string;
}
/** One record's entry of one day. */
export type AgendaItem = CalendarRecord & {
  /** Says which day it is of an event that lasts several. */
  agendaTitle: string;
  /** "9:00", "All Day", or empty on the days between. */
  from: string;
  to: string;
};

/** Some whole months, from the first moment to the last. */
export interface Months {
  from: string;
  to: string;
}
export const monthsAround = (day: ConfigType, back: number, forward: number): Months => ({
  from: local(dayjs(day).subtract(back, 'month').startOf('month')),
  to: local(dayjs(day).add(forward, 'month').endOf('month')),
});
export const widest = (one: Months, other: Months = one): Months => ({
  from: dayjs(other.from).isBefore(one.from) ? other.from : one.from,
  to: dayjs(other.to).isAfter(one.to) ? other.to : one.to,
});

export const dayKey = (day: ConfigType) => dayjs(day).format('YYYY-MM-DD');

/** A moment as a plain date: two years of events are gone through at every load, which dayjs is too slow for. */
const dateOf = (at: ConfigType) => (typeof at === 'string' && at.includes('T') ? new Date(at) : dayjs(at).toDate());
const two = (part: number) => String(part).padStart(2, '0');

/** From the first day to the last, both included. */
export function eachDay(from: ConfigType, to: ConfigType): string[] {
  const days: string[] = [];
  const last = dateOf(to).getTime();
  const first = dateOf(from);
  let day = new Date(first.getFullYear(), first.getMonth(), first.getDate());
  while (day.getTime() <= last) {
    const [year, month, date] = [day.getFullYear(), day.getMonth(), day.getDate()];
    days.push(`${year}-${two(month + 1)}-${two(date)}`);
    day = new Date(year, month, date + 1);
  }
  return days;
}

/** Every day of these months with what happens on it, in the order of time. */
export function daysOf(records: readonly CalendarRecord[], months: Months) {
  const agendaItems: Record<string, AgendaItem[]> = {};
  for (const day of eachDay(months.from, months.to)) agendaItems[day] = [];
  const eventDates: Record<string, { dots: CalendarDot[] }> = {};
  const timed = records.map((record) => ({ record, at: Date.parse(record.startsAt) })).sort((a, b) => a.at - b.at);
  for (const { record } of timed) {
    const days = eachDay(record.startsAt, record.endsAt);
    days.forEach((day, index) => {
      eventDates[day] ??= { dots: [] };
      eventDates[day].dots.push(dot(record));
      agendaItems[day]?.push({ ...record, ...formatAgendaTitleAndDate(record, index, days.length) });
    });
  }
  return { agendaItems, eventDates };
}

const dot = (record: CalendarRecord): CalendarDot => ({
  key: `${record.eventType}${record.id}`,
  eventType: record.eventType,
  title: (record.eventType === 'game' && record.opponent?.name) || record.title,
});

function formatAgendaTitleAndDate({ title, allDay, startsAt, endsAt }: CalendarRecord, index: number, days: number) {
  const time = (at: string, isShown: boolean) => {
    if (!isShown) return '';
    const date = dateOf(at);
    return `${date.getHours()}:${two(date.getMinutes())}`;
  };
  return {
    agendaTitle: days > 1 ? `${title} (${t('label.dayOfDays', { day: index + 1, days })})` : title,
    from: allDay ? t('allDay') : time(startsAt, index === 0),
    to: allDay ? '' : time(endsAt, index === days - 1),
  };
}
