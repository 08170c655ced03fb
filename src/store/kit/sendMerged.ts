import { isPassing, SessionEndedError } from '@/api/errors';
import { appConstants } from '@/config/appConstants';
import { waitAtMost } from '@/utils/waitAtMost';
import { isUndone, type Parts, partsIn, putBack } from './changes';
import { isSame } from './merge';
import type { ReadReply } from './request';

interface MergedWrite<Value, Reply> {
  readReply: Pick<ReadReply, 'first' | 'last'>;
  read: () => Promise<Value>;
  /** The same for a look while the save is on its way, if `read` also notes something. */
  look?: () => Promise<Value>;
  /** What was read just now. */
  stored?: Value;
  /** Puts what the user has changed onto what is stored. */
  merge: (stored: Value) => Value;
  send: (merged: Value, stored: Value) => Promise<Response | Reply>;
  /** The reply if there is nothing to change, and so nothing to send. Without one it is sent all the same. */
  unsent?: (stored: Value) => Reply | undefined;
  /** The values that people change one by one. Default: fields, rows of lists, and lines of notes. */
  partsOf?: (value: Value) => object;
  /** Its user is waiting, as a form only closes once it is saved. */
  isWaitedFor?: boolean;
}

/** Between two looks while a slow save is on its way. */
const LOOK_PAUSE_MS = 3000;
/** How long a user who is waiting waits for the last look. Who saves at exactly the same moment has a quick connection. */
const SHORT_LOOK_MS = 500;
const MAX_REPEATS = 2;
const MAX_PAUSE_MS = 1000;
const REPEAT_PAUSE_MS = 1500;

/**
 * Reads a record or list, merges and sends the whole. That undoes what others have saved since it was read. So it is read
 * again while the save is on its way, and once more afterwards, as others may do the same: what is gone by then, theirs or
 * the user's own, is sent again.
 */
export async function sendMerged<Value extends object, Reply>(options: MergedWrite<Value, Reply>): Promise<Reply> {
  const { readReply, read, look = read, merge, send, isWaitedFor } = options;
  const partsOf = (value: Value) => (options.partsOf ?? partsIn)(value) as Parts;
  let stored = options.stored ?? (await readReply.first(read));
  let latest = stored;
  for (let repeats = 0; ; repeats++) {
    const merged = merge(latest);
    const unsent = isSame(merged, stored) ? options.unsent?.(stored) : undefined;
    if (unsent) return unsent;
    const sentAt = Date.now();
    const { sending, seen } = await lookWhile(() => readReply.last(send(merged, stored)), look);
    const before = stored;
    const theirs = seen.filter((it) => !isSame(partsOf(it), partsOf(before)));
    const error = await sending.then(() => undefined, toError);
    const isOver = error && (!theirs.length || !isPassing(error));
    const sent = partsOf(merged);
    if (isOver || repeats === MAX_REPEATS || (isSame(sent, partsOf(before)) && !theirs.length)) return sending;
    // Most of those who had read it before this was sent have sent theirs by now.
    const pause = isWaitedFor ? 0 : Math.min(Date.now() - sentAt, MAX_PAUSE_MS);
    const isShort = isWaitedFor && !theirs.length;
    const after = await readAfter(pause, read, isShort ? SHORT_LOOK_MS : appConstants.LOOK_UP_TIMEOUT);
    if (!after) return sending;
    latest = theirs.reduce((all, it) => putBack(all, before, it), after);
    const now = partsOf(after);
    // An older copy comes with its sender's own changes. Without any, it was taken back, or the server has refused it.
    const isOwnGone = !isSame(now, partsOf(before)) && isUndone(partsOf(before), sent, now);
    if (isSame(latest, after) && !isOwnGone) return sending;
    stored = after;
  }
}

const toError = (error: unknown) => error;

/** Sends, and returns what `look` gives from just before that until the reply is there. */
async function lookWhile<Value, Reply>(send: () => Promise<Reply>, look: () => Promise<Value>) {
  const seen: Value[] = [];
  let looking: Promise<unknown> | undefined;
  const start = () => {
    looking = look()
      .then((value) => seen.push(value))
      .catch(() => {})
      .finally(() => {
        looking = undefined;
      });
  };
  start();
  const sending = send();
  while (!(await waitAtMost(sending, LOOK_PAUSE_MS))) if (!looking) start();
  if (looking) await waitAtMost(looking, SHORT_LOOK_MS);
  return { sending, seen };
}

/** Undefined if that fails or takes long: what was sent is saved. */
async function readAfter<Value>(pause: number, read: () => Promise<Value>, limit: number): Promise<Value | undefined> {
  const giveUpAt = Date.now() + pause + limit;
  for (let wait = pause; Date.now() + wait < giveUpAt; wait = REPEAT_PAUSE_MS) {
    if (wait) await new Promise((done) => setTimeout(done, wait));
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
