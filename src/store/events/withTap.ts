import type { ActionMeta } from '../kit/slice';
import type { Answer, AnswerTap } from './answers';

/** What is held of an answer. While taps are on their way it shows the last one, and `stored` is what the server has. */
export type Tapped<T> = T & { sending?: { lastTap: number | undefined; answer: Answer; stored: T } };

/** Shows a tap at once, with these `fields`. */
export function withTap<T extends object>(
  record: Tapped<T>,
  { answer, request }: AnswerTap & ActionMeta,
  fields: Partial<T>,
): Tapped<T> {
  const stored = record.sending?.stored ?? record;
  return { ...record, ...fields, sending: { lastTap: request, answer, stored } };
}

/** What is loaded doesn't undo a tap. */
export const withStored = <T extends object>(record: Tapped<T> | undefined, stored: T): Tapped<T> =>
  record?.sending ? { ...record, sending: { ...record.sending, stored } } : stored;

/** Neither does the reply to an earlier one. A tap that has failed has no `reply`. */
export function withReply<T extends object>(record: Tapped<T>, { request }: ActionMeta, reply?: Partial<T>): Tapped<T> {
  const stored = { ...(record.sending?.stored ?? record), ...reply };
  return record.sending?.lastTap === request ? stored : withStored(record, stored);
}
