import { isPassing, SessionEndedError } from '@/api/errors';
import { appConstants } from '@/config/appConstants';
import { waitAtMost } from '@/utils/waitAtMost';
import { isSame } from './merge';
import type { ReadReply } from './request';

interface MergedWrite<Value, Reply> {
  readReply: Pick<ReadReply, 'first' | 'last'>;
  read: () => Promise<Value>;
  /** Puts what the user has changed onto what is stored. */
  merge: (stored: Value) => Value;
  send: (merged: Value, stored: Value) => Promise<Response | Reply>;
  /** The reply if there is nothing to change, and so nothing to send. Without one it is sent all the same. */
  unsent: (stored: Value) => Reply | undefined;
  /** The values that people change one by one. Default: the fields. */
  partsOf?: (value: Value) => object;
}

type Parts = Readonly<Record<string, unknown>>;

const SLOW_READ_MS = 2000;
const MAX_REPEATS = 2;
const MAX_PAUSE_MS = 1000;
const REPEAT_PAUSE_MS = 1500;

/**
 * For what several people save at the same moment. Each reads it, merges and sends the whole, so the last one can undo
 * the others. That is why nothing is sent that is stored already, and why it is read once more afterwards: if a change is
 * gone again, it is sent again.
 */
export async function sendMerged<Value extends object, Reply>(options: MergedWrite<Value, Reply>): Promise<Reply> {
  const { readReply, read, merge, send } = options;
  const partsOf = (value: Value) => (options.partsOf?.(value) ?? value) as Parts;
  const startedAt = Date.now();
  let stored = await readReply.first(read);
  // A slow reply is old once it is here. What others have saved since would be undone after they have looked once more.
  if (Date.now() - startedAt > SLOW_READ_MS) stored = await readReply.first(read);
  for (let repeats = 0; ; repeats++) {
    const readAt = Date.now();
    const merged = merge(stored);
    const unsent = isSame(merged, stored) ? options.unsent(stored) : undefined;
    if (unsent) return unsent;
    const reply = await readReply.last(send(merged, stored));
    const [before, sent] = [partsOf(stored), partsOf(merged)];
    if (isSame(sent, before) || repeats === MAX_REPEATS) return reply;
    // Most of those who had read it before this was sent have sent theirs by now.
    const after = await readAfter(Math.min(Date.now() - readAt, MAX_PAUSE_MS), read);
    // An older copy comes with its sender's own changes. Without any, it was taken back, or the server has refused it.
    if (!after || isSame(partsOf(after), before) || !isUndone(before, sent, partsOf(after))) return reply;
    stored = after;
  }
}

/** Undefined if that fails or takes long: the user is waiting, and what was sent is saved. */
async function readAfter<Value>(pause: number, read: () => Promise<Value>): Promise<Value | undefined> {
  const giveUpAt = Date.now() + pause + appConstants.LOOK_UP_TIMEOUT;
  for (let wait = pause; Date.now() + wait < giveUpAt; wait = REPEAT_PAUSE_MS) {
    await new Promise((done) => setTimeout(done, wait));
    const reading = read();
    if (!(await waitAtMost(reading, giveUpAt - Date.now()))) return undefined;
    try {
      return await reading;
    } catch (error) {
      if (!isPassing(error) || error instanceof SessionEndedError) return undefined;
    }
  }
  return undefined;
}

/** Whether a value that was changed is what it was before. A third value is somebody's later change. */
export function isUndone(stored: Parts, merged: Parts, after: Parts) {
  return Object.keys({ ...stored, ...merged }).some(
    (part) => !isSame(merged[part], stored[part]) && isSame(after[part], stored[part]),
  );
}
