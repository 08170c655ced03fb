// What the user's own answer to an event and those of their family members share.
import type { Attendance } from '@/api/records';
import { post, put } from '@/api/rest';
import { askForReview } from '@/platform/storeReview';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import { eventPath } from '../shared/paths';

/** Going, not going, or undefined for no answer. */
export type Answer = boolean | undefined;
export const answerOf = ({ id, going }: Partial<Attendance>): Answer => (id ? going : undefined);

/** Called once the server has the answer, also if that took a retry. */
export type OnAnswered = (answer: Answer) => unknown;

/** A tap on "Going" or "Not Going", and the answer that it leads to. */
export interface AnswerTap {
  going: boolean;
  answer: Answer;
}
/** On the answer that is shown, it takes that back. */
export const toTap = (shown: Answer, going: boolean) => ({ going, answer: shown === going ? undefined : going });

/**
 * Answers an event, or takes the answer back. `stored` is what the server has now: it takes the same answer again as its
 * withdrawal, so an answer that somebody else has given or taken back meanwhile isn't sent.
 */
export async function sendAnswer(
  s: RootState,
  readReply: ReadReply,
  eventId: number,
  stored: Attendance,
  { going, answer }: AnswerTap,
) {
  const isWithdrawal = answer === undefined;
  const isMet = (now: Attendance) => isWithdrawal !== (answerOf(now) === going);
  const { userId, teamMemberId } = stored;
  const body = { eventId, userId, teamMemberId, going };
  function send({ id, createdAt }: Attendance) {
    const reply = id
      ? put(eventPath(s, `/attendances/${id}`, eventId), { id, ...body, createdAt })
      : post(eventPath(s, '/attendances', eventId), body);
    return readReply.last<Attendance>(reply, isMet);
  }
  if (isMet(stored)) return stored;
  const reply = await send(stored);
  // If somebody else has done the same since `stored` was read, ours has undone it.
  return isMet(reply) ? reply : send(reply);
}

/** After a "Going", it may be a good moment to ask for a store review. */
export function reviewAfterAnswer(reply: Attendance, { currentTeam, auth }: RootState, suffix = '') {
  const action = 'answerAttendanceGoing';
  if (answerOf(reply)) void askForReview(action, { screen: action + suffix, team: currentTeam, user: auth.user ?? {} });
}
