// Finds the event that the server has created, with its repetitions, although the reply was lost.
import dayjs from 'dayjs';
import type { EventRecord } from '@/api/records';
import { get } from '@/api/rest';
import { toLocalISOString } from '@/utils/dates';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import { teamPath } from '../shared/paths';
import type { EventForm } from './eventForm';

/** One attempt at creating the form's event. */
export interface SentEvent {
  form: EventForm;
  repeats: boolean;
  /** All that was sent. */
  input: readonly unknown[];
  /** The events that the app had seen by then. An earlier one of the same day can look just like this one. */
  knownIds: readonly (number | string)[];
}

export const toSentEvent = (s: RootState, input: readonly unknown[]): SentEvent => ({
  form: s.event.formData,
  repeats: s.eventRepetitionSettings.data.isRepetition,
  input,
  knownIds: [s.event.data, ...s.calendar.data, ...s.upcomingEvents.data, ...s.pastEvents.data].map(({ id }) => id),
});

const links = ['location', 'opponent', 'season', 'tournament'] as const;

/** The event that the attempt has created, followed by its repetitions. */
function resultsOf({ form, repeats, knownIds }: SentEvent, events: readonly EventRecord[]) {
  const alike = events.filter(
    (event) =>
      !knownIds.includes(event.id) &&
      event.title === form.title &&
      event.allDay === form.allDay &&
      links.every((link) => event[link]?.id === form[link]?.id),
  );
  const first = alike.find(({ startsAt }) => dayjs(startsAt).isSame(form.startsAt, form.allDay ? 'day' : 'minute'));
  return first ? [first, ...alike.filter(({ id }) => repeats && id > first.id)] : [];
}

/** Longer than any series of repetitions. */
const MAX_SERIES_DAYS = 40;

export async function findSentEvents(s: RootState, readReply: ReadReply): Promise<EventRecord[]> {
  const { sentEvents = [] } = s.event;
  const starts = sentEvents.map(({ form }) => dayjs(form.startsAt).valueOf());
  const from = encodeURIComponent(toLocalISOString(dayjs(Math.min(...starts)).subtract(1, 'day')));
  const to = encodeURIComponent(toLocalISOString(dayjs(Math.max(...starts)).add(MAX_SERIES_DAYS, 'day')));
  const query = `q=&limit=${Number.MAX_SAFE_INTEGER}&offset=0&eventType=&from=${from}&to=${to}`;
  const events = await readReply<EventRecord[] | null>(get(teamPath(s, `events?${query}`)));
  const own = (events ?? []).filter(({ userId, scoreId }) => userId.Int64 === s.auth.user?.id && !scoreId.Valid);
  const results = sentEvents.map((sent) => resultsOf(sent, own));
  return results.sort((a, b) => b.length - a.length)[0] ?? [];
}
