import dayjs from 'dayjs';
import type { MatchOfferForm } from '@/store/matchOffers/matchOfferForm';
import { toLocalISOString } from '@/utils/dates';
import { endOnDay, moveDateRange } from '@/utils/moveDateRange';

type Dates = Pick<MatchOfferForm, 'allDay' | 'eventStartsAt' | 'eventEndsAt' | 'offerEndsAt'>;

export const GAME_HOURS = 2;

/** The game's start and end after the user has picked one of them. This also sets the other one if it was open. */
export function pickGameDate(
  { allDay, eventStartsAt, eventEndsAt }: Dates,
  side: 'from' | 'to',
  picked: Date,
  part: 'date' | 'time',
) {
  const length = (allDay ? 0 : GAME_HOURS) * (side === 'from' ? 1 : -1);
  const [own, other] = side === 'from' ? [eventStartsAt, eventEndsAt] : [eventEndsAt, eventStartsAt];
  const ownDate = dayjs(own ?? dayjs(other).subtract(length, 'hour')).toDate();
  const otherDate = dayjs(other ?? dayjs(picked).add(length, 'hour')).toDate();
  const [from, to] = side === 'from' ? [ownDate, otherDate] : [otherDate, ownDate];
  const moment = side === 'to' && part === 'date' ? endOnDay(picked, from) : picked;
  const moved = moveDateRange(from, to, side, moment, 'minute', allDay);
  return { eventStartsAt: toLocalISOString(moved.from), eventEndsAt: toLocalISOString(moved.to) };
}

/** Applications are due by the start of the game, or by its first day if it takes whole days. */
export const isDueTooLate = ({ allDay, eventStartsAt, offerEndsAt }: Dates) =>
  !!eventStartsAt && !!offerEndsAt && dayjs(offerEndsAt).isAfter(eventStartsAt, allDay ? 'day' : undefined);
