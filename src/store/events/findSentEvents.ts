// Finds the event that the server has created, with its repetitions, although the reply was lost.
import dayjs from 'dayjs';
import type { EventRecord } from '@/api/records';
import { get } from '@/api/rest';
import { toLocalISOString } from '@/utils/dates';
import { isSame } from '../kit/merge';
import type { ReadReply } from '../kit/request';
import { hasValues } from '../kit/storedValues';
import type { RootState } from '../kit/types';
import type { SendInfo } from '../kit/write';
import { hasSentContent } from '../shared/findSentRecord';
import { teamPath } from '../shared/paths';
import { type PlayerFields, pickedPlayers } from './eventForm';
import { readPlayers } from './readPlayers';

const links = ['location', 'opponent', 'season', 'tournament'] as const;

/** The event that was created from this state, followed by its repetitions. `others` are the ids of what was saved since. */
async function resultsOf(
  sent: RootState,
  events: readonly EventRecord[],
  others: readonly number[],
  readReply: ReadReply,
) {
  const form = sent.event.formData;
  const { title, allDay, messageToFollowers, startsAt, endsAt } = form;
  // The server adds the team of opposing players.
  const compared = links.filter((link) => link !== 'opponent' || !pickedPlayers(sent)?.opponentMembers.length);
  const alike = events.filter(
    (event) =>
      hasValues(event, { title, allDay, messageToFollowers }) &&
      compared.every((link) => event[link]?.id === form[link]?.id),
  );
  const repeats = sent.eventRepetitionSettings.data.isRepetition;
  for (const event of alike)
    if (
      hasValues(event, { startsAt, endsAt }) &&
      hasSentContent(event, form.content, sent) &&
      (await hasSentPlayers(event, sent, readReply))
    ) {
      // They are stored together, so those behind another event are the repetitions of that.
      const end = Math.min(...others.filter((id) => id > event.id));
      const repetitions = alike.filter(({ id }) => repeats && id > event.id && id < end);
      if (!repeats || repetitions.length) return [event, ...repetitions];
    }
  return [];
}

/** Several matches of a team's players may have the same title and begin at the same time. */
async function hasSentPlayers({ id, eventType }: EventRecord, sent: RootState, readReply: ReadReply) {
  const picked = pickedPlayers(sent);
  if (!picked || eventType !== 'game') return true;
  const sorted = (players: PlayerFields) =>
    [players.teamMembers, players.opponentMembers].map((ids) => [...ids].sort());
  return isSame(sorted(await readPlayers(sent, readReply, id)), sorted(picked));
}

/** Longer than any series of repetitions, which another series may have begun before. */
const MAX_SERIES_DAYS = 40;

export async function findSentEvents(
  s: RootState,
  readReply: ReadReply,
  { attempts, isOther }: SendInfo,
): Promise<EventRecord[]> {
  const starts = attempts.map(({ event }) => dayjs(event.formData.startsAt).valueOf());
  const from = encodeURIComponent(toLocalISOString(dayjs(Math.min(...starts)).subtract(MAX_SERIES_DAYS, 'day')));
  const to = encodeURIComponent(toLocalISOString(dayjs(Math.max(...starts)).add(MAX_SERIES_DAYS, 'day')));
  const query = `q=&limit=${Number.MAX_SAFE_INTEGER}&offset=0&eventType=&from=${from}&to=${to}`;
  const events = await readReply<EventRecord[] | null>(get(teamPath(s, `events?${query}`)));
  // An earlier event can look just like the new one, and no list has all of them.
  const { event, calendar, upcomingEvents, pastEvents } = attempts[0];
  const known = [event.data, ...calendar.data, ...upcomingEvents.data, ...pastEvents.data];
  const lastKnownId = Math.max(...known.map(({ id }) => (typeof id === 'number' ? id : 0))); // an offer's is a text
  const isNew = (id: number) => id > lastKnownId && !isOther(id);
  const own = (events ?? []).filter(
    ({ id, userId, scoreId }) => userId.Int64 === s.auth.user?.id && !scoreId.Valid && isNew(id),
  );
  const others = (events ?? []).flatMap(({ id }) => (isOther(id) ? [id] : []));
  const results = await Promise.all(attempts.map((sent) => resultsOf(sent, own, others, readReply)));
  return results.sort((a, b) => b.length - a.length)[0] ?? [];
}
