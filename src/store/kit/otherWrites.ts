// How a write gets along with the others of its session: those under way, and those that have failed.
import { createEmitter } from '@/utils/observable';
import { shallowEqual } from '@/utils/shallowEqual';
import { inTime } from '@/utils/waitAtMost';
import type { WriteFailure } from './failures';
import { isSameEntry } from './merge';
import { hasOwnLines, isNotes } from './notes';
import { STALE } from './outcome';
import type { RequestContext, WriteIdentity } from './requestContext';

/** A write that sends the same. Picked files aren't among the `input`. */
export const findTwin = (writes: ReadonlyMap<WriteIdentity, unknown>, { kind, teamId, input, form }: WriteIdentity) =>
  [...writes.keys()].findLast(
    (other) =>
      other.kind === kind &&
      other.teamId === teamId &&
      shallowEqual(other.input, input) &&
      other.form?.files === form?.files,
  );

/**
 * The failure of the same write: one with the same input or form, or with input that looks the same. If it names the values
 * that it sets, looks don't count.
 */
export function findOpenFailure({ openFailures }: RequestContext, identity: WriteIdentity) {
  const { kind, teamId } = identity;
  const isTwin = (other: WriteIdentity) =>
    isSameDraft(other, identity) ||
    (!other.targets.length && other.kind === kind && other.teamId === teamId && hasSameEntry(other, identity));
  const twin = findTwin(openFailures, identity) ?? [...openFailures.keys()].findLast(isTwin);
  return twin && openFailures.get(twin);
}

export const isSameDraft = (a: WriteIdentity, b: WriteIdentity) => !!a.draft && a.draft === b.draft;
export const hasSameEntry = (a: WriteIdentity, b: WriteIdentity) => isSameEntry([a.input, a.files], [b.input, b.files]);

const includes = (target: string, other: string) => target === other || other.startsWith(`${target}/`);
export const hasCommonTarget = (a: Pick<WriteIdentity, 'targets'>, b: Pick<WriteIdentity, 'targets'>) =>
  a.targets.some((one) => b.targets.some((other) => includes(one, other) || includes(other, one)));

/** Whether it sets this value, or a part of it: "events/12/players" for "events/12/players/7". */
export const isWriteOf = ({ targets }: Pick<WriteIdentity, 'targets'>, name: string) =>
  targets.some((it) => includes(name, it));
/** The writes of this value by its open form that got no reply. The server may have stored them. */
export const findUnansweredWrites = ({ unansweredWrites }: RequestContext, name: string) =>
  [...unansweredWrites].filter(({ identity }) => !identity.isLeft && isWriteOf(identity, name));

/**
 * A write's `targets`, and the other half of each swap of which it replaces one. The "Retry" of an earlier write would make
 * that half alone.
 */
export function withSwapped(
  { openFailures, pendingWrites, unansweredWrites }: RequestContext,
  teamId: number | undefined,
  targets: readonly string[],
) {
  const unanswered = [...unansweredWrites].map(({ identity }) => identity);
  const earlier = new Set([...unanswered, ...openFailures.keys(), ...pendingWrites.keys()]);
  const all = new Set(targets);
  // The newest first: it may have swapped in somebody else than an older one.
  for (const swap of [...earlier].reverse().flatMap((it) => (it.teamId === teamId && it.swaps) || []))
    if (swap.some((it) => all.has(it))) for (const it of swap) all.add(it);
  return [...all];
}

/** Runs `send` at once, or after the queue's last write has its reply. */
export function inQueue<R>({ queues }: RequestContext, name: string | undefined, send: () => Promise<R>): Promise<R> {
  if (!name) return send();
  const sent = queues.get(name)?.then(send) ?? send();
  queues.set(name, sent);
  void sent.then(() => queues.get(name) === sent && queues.delete(name));
  return sent;
}

export function openFailure(
  context: RequestContext,
  identity: WriteIdentity,
  text: string,
  error: unknown,
  retry: WriteFailure['retry'],
  lookBehind?: (failure: WriteFailure, onStored: () => unknown) => unknown,
): WriteFailure {
  const { openFailures } = context;
  const closed = createEmitter();
  const isOpen = () => openFailures.get(identity) === failure;
  const failure: WriteFailure = {
    text,
    error,
    isCreation: !!identity.draft,
    async retry() {
      if (!isOpen()) return STALE;
      failure.close();
      return retry();
    },
    again() {
      failure.close();
      return openFailure(context, identity, text, error, retry, lookBehind);
    },
    close() {
      if (!isOpen()) return;
      openFailures.delete(identity);
      closed.emit();
    },
    onClose: closed.subscribe,
    onStored: (listener) => void lookBehind?.(failure, listener),
  };
  openFailures.set(identity, failure);
  return failure;
}

/**
 * For a deletion. It may delete what a failed write has stored although no reply came, and the "Retry" of that would store it
 * again.
 */
export function watchStored({ openFailures }: RequestContext, { changes }: WriteIdentity) {
  const stored = new Set<WriteIdentity>();
  const failed = () => [...openFailures.keys()].filter((write) => write.changes.some((kind) => changes.includes(kind)));
  const isStored = async (write: WriteIdentity) => !!(await (write.findReply && inTime(write.findReply())));
  return {
    /** Runs before each attempt at the deletion: one whose reply is lost may have deleted it. */
    look: () => Promise.all(failed().map(async (write) => (await isStored(write)) && stored.add(write))),
    /** Closes the failures of those whose records are gone. */
    closeDeleted: () =>
      Promise.all([...stored].map(async (write) => (await isStored(write)) || openFailures.get(write)?.close())),
  };
}

/** Takes these values out of a write, and closes its failure if nothing is left. */
function takeOut({ openFailures }: RequestContext, write: WriteIdentity, isReplaced: (target: string) => boolean) {
  if (write.targets.some(isReplaced)) write.form = undefined; // it also holds what was replaced
  write.targets = write.targets.filter((target) => !isReplaced(target));
  write.isOverwritten = !write.targets.length;
  if (write.isOverwritten) openFailures.get(write)?.close();
}

/** Takes values that are sent anew, or were put back, out of what has `failed`. Its "Retry" would undo that. */
export function withdrawFailed(
  context: RequestContext,
  targets: readonly string[],
  failed = [...context.openFailures.keys()],
) {
  for (const write of failed) if (write.targets.length) takeOut(context, write, (target) => targets.includes(target));
}

/** Notes are merged line by line, so one that only the earlier save has added is still to be stored. */
function addsToNotes(earlier: WriteIdentity, later: WriteIdentity, target: string) {
  const field = target.split('/').at(-1)!;
  const editOf = ({ form }: WriteIdentity) => ({ original: form?.original[field], edited: form?.data[field] });
  return isNotes(field) && !!earlier.form && !!later.form && hasOwnLines(editOf(earlier), editOf(later));
}

/** The server has the values of `saved` for certain. */
export function forgetUnanswered({ unansweredWrites }: RequestContext, saved: WriteIdentity) {
  for (const it of unansweredWrites) if (hasCommonTarget(it.identity, saved)) unansweredWrites.delete(it);
}

/**
 * Takes what `newer` replaces out of the older writes, and closes the failures of which nothing is left. It has been saved,
 * or its own "Retry" stands for theirs.
 */
export function closeOverwritten(context: RequestContext, newer: WriteIdentity) {
  const { cutOffWrites, openFailures, pendingWrites } = context;
  const isWritten = (target: string) => newer.targets.some((it) => includes(it, target));
  // What belongs to no team, such as a team's own deletion, also replaces what was written from within one.
  const isOfTeam = (other: WriteIdentity) => newer.teamId === undefined || other.teamId === newer.teamId;
  for (const other of [...openFailures.keys(), ...pendingWrites.keys(), ...cutOffWrites.keys()]) {
    if (other.order > newer.order || !isOfTeam(other) || !other.targets.length) continue;
    // Whoever goes on with a record that could not be deleted may want to keep it.
    if (other.isDeletion && hasCommonTarget(other, newer)) openFailures.get(other)?.close();
    // Who was to go for somebody who is deleted now may stay. Who came instead of a deleted one is still wanted.
    const swaps = (newer.isDeletion && other.swaps) || [];
    const isReplaced = (target: string) =>
      (isWritten(target) && !addsToNotes(other, newer, target)) ||
      swaps.some(([removed = '', added = '']) => includes(removed, target) && isWritten(added));
    takeOut(context, other, isReplaced);
  }
}
