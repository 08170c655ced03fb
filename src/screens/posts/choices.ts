/*
 * Answers what the pages of a vote ask about a choice: how its date and time read, whether voting
 * is over, and whether a user has voted for it.
 */
import dayjs from 'dayjs';
import type { PostChoice, PostRecord } from '@/api/records';
import { formatTimeOfDay } from '@/utils/dates';
import { useTimeDependent } from '@/utils/useTimeDependent';

/** A date to vote for: "03/08 (Su) 10:00 - 12:00". Either time may be missing. */
export function choiceDate({ date, startsAt, endsAt }: Pick<PostChoice, 'date' | 'startsAt' | 'endsAt'>, day: string) {
  // With neither time this is empty, and no trailing space is added after the day.
  const time = choiceTime({ startsAt, endsAt });
  return dayjs(date).format(day) + (time && ` ${time}`);
}

/** "10:00 - 12:00", or nothing. */
export const choiceTime = ({ startsAt, endsAt }: Pick<PostChoice, 'startsAt' | 'endsAt'>) =>
  startsAt || endsAt ? `${startsAt ? formatTimeOfDay(startsAt) : ''} - ${endsAt ? formatTimeOfDay(endsAt) : ''}` : '';

/**
 * Without an end a poll never ends, and at the exact moment of its end it is still open.
 */
export const hasEnded = ({ pollEndsAt }: Pick<PostRecord, 'pollEndsAt'>) => !!pollEndsAt && dayjs().isAfter(pollEndsAt);
/** Also once it ends on an open page. */
export const useHasEnded = (post: Pick<PostRecord, 'pollEndsAt'>) => useTimeDependent(() => hasEnded(post));

/**
 * An unknown `user` matches no vote, as a valid vote carries a number.
 */
export const hasVoteOf = ({ votes }: PostChoice, user?: number) =>
  votes.some(({ userId }) => userId.Valid && userId.Int64 === user);
