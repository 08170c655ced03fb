import { isPassing, SessionEndedError } from '@/api/errors';
import { appConstants } from '@/config/appConstants';
import { waitAtMost } from '@/utils/waitAtMost';
import { isOverwritten, isUndone, type Parts, partsIn, putPartsBack } from './changes';
import { isSame } from './merge';
import type { ReadReply } from './request';
import type { FollowUp, SendInfo } from './write';

/**
 * What `sendMerged` takes from the info that `send` gets. A form that stays open until all is put back leaves out `followUp`. A
 * write that calls it several times leaves out `undone`, which doesn't say to which of the values it belongs.
 */
export type MergeInfo = Partial<Pick<SendInfo, 'followUp' | 'undone'>>;

interface MergedWrite<Value, Reply> {
  readReply: Pick<ReadReply, 'first' | 'last'>;
  read: () => Promise<Value>;
  /** The same for a look while the save is on its way, if `read` also notes something. */
  look?: () => Promise<Value>;
  /** What was read just now. */
  stored?: Value;
  /** Puts what the user has changed onto what is stored. */
  merge: (stored: Value) => Value;
  /** `since`: the server has taken it once, and gets it again to put back what is gone. */
  send: (merged: Value, stored: Value, since?: FollowUp) => Promise<Response | Reply>;
  /** The reply if there is nothing to change, and so nothing to send. Without one it is sent all the same. */
  unsent?: (stored: Value) => Reply | undefined;
  /** The values that people change one by one. Default: fields, rows of lists, and lines of notes. */
  partsOf?: (value: Value) => object;
  /** Makes the change from `before` to `after` again, as far as it is gone. Default: for these parts. */
  putBack?: (now: Value, before: Value, after: Value) => Value;
  /** What is stored after the reply, if that isn't just what was sent. */
  toStored?: (reply: Reply) => Value;
  /** With its `followUp`, what follows the reply happens behind the closed form. Without it, the reply waits. */
  info?: MergeInfo;
}

/** Lets the first look reach the server before the save does. */
const LOOK_LEAD_MS = 50;
/** Between two looks, while a slow save is on its way and after it. */
const LOOK_PAUSE_MS = 3000;
/** How often a save is sent again for what is gone. */
const MAX_REPEATS = 2;
/** How long an open form waits at most before the last look, and what is known to be undone before it is put back. */
const MAX_PAUSE_MS = 1000;
/** Between two attempts at the last look. */
const REPEAT_PAUSE_MS = 1500;

/**
 * Reads a record or list, merges and sends the whole. That undoes what others have saved since it was read: if Ann reads an
 * event, Bob saves its title, and then Ann her notes, the old title is back. So it is read again
 * - while the save is on its way, which finds Bob's title,
 * - and afterwards, as Bob's save may have undone Ann's in the same way. Once the form has closed, this is done twice, as his may
 *   be seconds on its way.
 *
 * What is gone by then, theirs or the user's own, is sent again.
 */
export async function sendMerged<Value extends object, Reply>(options: MergedWrite<Value, Reply>): Promise<Reply> {
  const { readReply, read, look = read, merge, info } = options;
  const { followUp } = info ?? {};
  const putBack: NonNullable<typeof options.putBack> = options.putBack ?? putPartsBack;
  const partsOf = (value: Value) => (options.partsOf ?? partsIn)(value) as Parts;

  /** `since`: as for `options.send`. */
  async function send(stored: Value, merged: Value, repeats = 0, since?: FollowUp): Promise<Reply> {
    const unsent = isSame(merged, stored) ? options.unsent?.(stored) : undefined;
    if (unsent) return unsent;
    const sentAt = Date.now();
    const { sending, looks } = lookWhile(readReply, () => options.send(merged, stored, since), look);
    const error = await sending.then(() => undefined, toError);
    if (repeats === MAX_REPEATS || (error && !isPassing(error))) return sending;
    const duration = Date.now() - sentAt;

    /** Undefined if nothing is gone. Without `now`, the server may not have taken the save yet. */
    async function sendGone(now?: FollowUp): Promise<{ reply: Reply } | undefined> {
      const isBehind = followUp && now;
      const saved = error ? merged : (options.toStored?.(await sending) ?? merged);
      const [before, sent] = [partsOf(stored), partsOf(saved)];
      const seen = await looks();
      // A late look has also found what was just sent. That isn't theirs, and may have been taken back since. The first one only
      // has theirs: while the form is open, `merge` has to see what they have entered in the same place.
      const others = seen.map((it, i) => (isBehind || i ? putBack(it, saved, stored) : it));
      // The last look before the server had the save tells what they had by then: in older ones is also what they have taken back
      // since. Of two later looks, the last counts first.
      const from = Math.max(
        seen.findLastIndex((it) => isUndone(before, sent, partsOf(it))),
        0,
      );
      const latest = others.slice(from).reverse();
      const theirs = latest.filter((it) => !isSame(partsOf(putBack(saved, stored, it)), sent));
      const withTheirs = (it: Value) => theirs.reduce((all, one) => putBack(all, stored, one), it);
      // If no reply comes, a later attempt puts them back, as far as this one has reached the server. What only later looks have
      // found was saved on top of it, and may be taken back on purpose by then.
      const undone = theirs.find((it) => it === others[from]);
      if (error && !now && undone)
        info?.undone?.add((it: Value) => (isUndone(before, sent, partsOf(it)) ? it : putBack(it, stored, undone)));
      if (!theirs.length && (!now || isSame(sent, before))) return undefined;
      // What is known to be undone is put back soon, and is worth a long wait for the reply, also in an open form.
      const limit = appConstants[isBehind || theirs.length ? 'TIMEOUT' : 'LOOK_UP_TIMEOUT'];
      // Most of those who had read it before this was sent have sent theirs by the first look, and others by the second.
      const pauses = isBehind && !theirs.length ? [duration, LOOK_PAUSE_MS] : [Math.min(duration, MAX_PAUSE_MS)];
      if (!theirs.length) now?.allowLogout();
      for (const pause of pauses) {
        const after = await readAfter(pause, read, limit, isBehind ? now.isSignedIn : undefined);
        if (!after) return undefined;
        const restored = withTheirs(after);
        const isGone = error ? isUndone : isOverwritten;
        const isOwnGone = now?.isNewest() !== false && isGone(before, sent, partsOf(after));
        if (isSame(restored, after) && !isOwnGone) continue;
        const isOnlyTheirs = isBehind && !isOwnGone; // if that is refused, their own phone says so
        if (isOnlyTheirs) return send(after, restored, repeats + 1, now).then(toResult, () => undefined);
        // Once the form has closed, the same may have been changed again, by others or in a form opened anew. That stays.
        const withOwn = isBehind ? (it: Value) => putBack(it, stored, saved) : merge;
        return toResult(await sendRestored(after, restored, withOwn, repeats + 1, now));
      }
      return undefined;
    }
    if (followUp && !error) {
      followUp(sendGone);
      return sending;
    }
    const again = await sendGone(since ?? (error ? undefined : UNCHANGED));
    return again ? again.reply : sending;
  }

  /** `restored` is what is `stored`, with what was undone of others' changes. If that is refused, the user's are sent alone. */
  async function sendRestored(stored: Value, restored: Value, withOwn = merge, repeats = 0, since?: FollowUp) {
    try {
      return await send(stored, withOwn(restored), repeats, since);
    } catch (error) {
      if (isPassing(error) || isSame(restored, stored)) throw error;
      return send(stored, withOwn(stored), repeats, since);
    }
  }
  const stored = options.stored ?? (await readReply.first(read));
  return sendRestored(stored, withUndone(stored, info));
}

/** What is stored, with what attempts without a reply have undone of others' changes. */
export const withUndone = <Value>(stored: Value, info?: MergeInfo) =>
  ((info?.undone?.all() ?? []) as ((it: Value) => Value)[]).reduce((it, putBack) => putBack(it), stored);

/** While the form is open, its user can neither save the same again nor sign out. */
const UNCHANGED: FollowUp = { isNewest: () => true, isSignedIn: () => true, allowLogout: () => {} };
const toResult = <Reply>(reply: Reply) => ({ reply });
const toError = (error: unknown) => error;

/** Sends. `looks` resolves with what `look` gives from just before that until the reply is there. */
function lookWhile<Value, Reply>(
  readReply: MergedWrite<Value, Reply>['readReply'],
  send: () => Promise<Response | Reply>,
  look: () => Promise<Value>,
) {
  const seen: Value[] = [];
  const start = () =>
    look().then(
      (value) => void seen.push(value),
      () => {},
    );
  let last = start();
  // With `first`, nothing is sent if the session ends meanwhile.
  const sending = readReply.first(() => waitAtMost(last, LOOK_LEAD_MS)).then(() => readReply.last(send()));
  async function lookOn() {
    while (!(await waitAtMost(sending, LOOK_PAUSE_MS))) {
      const hasEnded = await waitAtMost(last, 0);
      if (hasEnded) last = start();
    }
  }
  const looking = lookOn();
  async function looks() {
    await looking;
    await waitAtMost(last, MAX_PAUSE_MS);
    return seen;
  }
  return { sending, looks };
}

/** Reads after a `pause`, and again after passing errors. Undefined if that fails or takes long. */
async function readAfter<Value>(
  pause: number,
  read: () => Promise<Value>,
  limit: number,
  isWanted = () => true,
): Promise<Value | undefined> {
  const giveUpAt = Date.now() + pause + limit;
  for (let wait = pause; Date.now() + wait < giveUpAt; wait = REPEAT_PAUSE_MS) {
    await new Promise((done) => setTimeout(done, wait));
    if (!isWanted()) return undefined;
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
