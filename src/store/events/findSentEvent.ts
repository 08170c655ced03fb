// Finds the event that the server has created although the reply was lost.
import dayjs from 'dayjs';
import type { EventRecord, EventType } from '@/api/records';
import { get } from '@/api/rest';
import { toLocalISOString } from '@/utils/dates';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import { teamPath } from '../shared/paths';
import type { EventForm } from './eventForm';

/** One attempt at creating the form's event. */
export interface SentEvent {
  form: EventForm;
  files: RootState['files']['data'];
  /** The events that the app had seen by then. An earlier one of the same day can look just like this one. */
  knownIds: readonly (number | string)[];
}

export const toSentEvent = ({
  event: { data: event, formData: form },
  files,
  calendar,
  upcomingEvents,
  pastEvents,
}: RootState): SentEvent => ({
  form,
  files: files.data,
  knownIds: [event, ...calendar.data, ...upcomingEvents.data, ...pastEvents.data].map(({ id }) => id),
});

const links = ['location', 'opponent', 'season', 'tournament'] as const;

const isResultOf = (event: EventRecord, { form, knownIds }: SentEvent) =>
  !knownIds.includes(event.id) &&
  event.title === form.title &&
  event.allDay === form.allDay &&
  dayjs(event.startsAt).diff(form.startsAt, form.allDay ? 'day' : 'minute') === 0 &&
  links.every((link) => event[link]?.id === form[link]?.id);

export async function findSentEvent(s: RootState, readReply: ReadReply, eventType: EventType) {
  const { sentEvents = [] } = s.event;
  const starts = sentEvents.map(({ form }) => dayjs(form.startsAt).valueOf());
  const from = encodeURIComponent(toLocalISOString(dayjs(Math.min(...starts)).subtract(1, 'day')));
  const to = encodeURIComponent(toLocalISOString(dayjs(Math.max(...starts)).add(1, 'day')));
  const query = `q=&limit=${Number.MAX_SAFE_INTEGER}&offset=0&eventType=${eventType}&from=${from}&to=${to}`;
  const events = await readReply<EventRecord[] | null>(get(teamPath(s, `events?${query}`)));
  return events?.find(
    (event) =>
      event.userId.Int64 === s.auth.user?.id &&
      !event.scoreId.Valid &&
      sentEvents.some((sent) => isResultOf(event, sent)),
  );
}
