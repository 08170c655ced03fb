// Finds the game that the keep-score wizard has created although the reply was lost.
import dayjs from 'dayjs';
import type { EventRecord } from '@/api/records';
import { get } from '@/api/rest';
import { toLocalISOString } from '@/utils/dates';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import { teamPath } from '../shared/paths';
import type { EventForm } from './eventForm';

/** One attempt at creating the game. */
export interface SentGame {
  form: EventForm;
  /** The games that the app had seen by then. An earlier game of the same day can look just like this one. */
  knownIds: readonly number[];
}

export const toSentGame = ({ event, calendar, upcomingEvents, pastEvents }: RootState): SentGame => ({
  form: event.formData,
  knownIds: [calendar, upcomingEvents, pastEvents].flatMap(({ data }) =>
    data.flatMap((it) => (it.eventType === 'game' ? it.id : [])),
  ),
});

const links = ['location', 'opponent', 'season', 'tournament'] as const;

const isResultOf = (game: EventRecord, { form, knownIds }: SentGame) =>
  !knownIds.includes(game.id) &&
  game.title === form.title &&
  game.allDay === form.allDay &&
  dayjs(game.startsAt).diff(form.startsAt, form.allDay ? 'day' : 'minute') === 0 &&
  links.every((link) => game[link]?.id === form[link]?.id);

export async function findSentGame(s: RootState, readReply: ReadReply) {
  const { sentGames = [] } = s.event;
  const starts = sentGames.map(({ form }) => dayjs(form.startsAt).valueOf());
  const from = encodeURIComponent(toLocalISOString(dayjs(Math.min(...starts)).subtract(1, 'day')));
  const to = encodeURIComponent(toLocalISOString(dayjs(Math.max(...starts)).add(1, 'day')));
  const query = `q=&limit=${Number.MAX_SAFE_INTEGER}&offset=0&eventType=game&from=${from}&to=${to}`;
  const games = await readReply<EventRecord[] | null>(get(teamPath(s, `events?${query}`)));
  return games?.find(
    (game) =>
      game.userId.Int64 === s.auth.user?.id && !game.scoreId.Valid && sentGames.some((sent) => isResultOf(game, sent)),
  );
}
