import { isPassing, SessionEndedError } from '@/api/errors';
import { inTime } from '@/utils/waitAtMost';

/**
 * Awaits the reply to a new or edited record. If only that is lost, its user may already see the record in a list. So it
 * is looked for before it is said not to be saved.
 */
export async function sendNew<Reply, Stored>(
  reply: Promise<Reply>,
  find: () => Promise<Stored | false | null | undefined>,
): Promise<Reply | Stored> {
  try {
    return await reply;
  } catch (error) {
    const mayBeStored = isPassing(error) && !(error instanceof SessionEndedError);
    const stored = mayBeStored && (await inTime(find().catch(() => undefined)));
    if (stored) return stored;
    throw error;
  }
}
