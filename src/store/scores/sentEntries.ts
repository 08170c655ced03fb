// What this app has sent of a score's entries, and which of the stored ones that is.
import { type Draft, draftOf, markDraft } from '../kit/drafts';
import { inQueue } from '../kit/otherWrites';
import type { RequestContext } from '../kit/requestContext';
import type { Thunk } from '../kit/types';
import { scoreRecord } from '../shared/recordNames';
import type { ReplacedEntries } from './replacedEntries';
import type { EntryTarget, ListEntries, StoredScore } from './scoreEntry';
import { forgetSavedPlay } from './unsavedPlays';

/** What this app has sent to a game. It outlives a team switch, as a retry does. */
interface Sent {
  /** The entries that it is known to have created, as "resource/id". */
  created: Set<string>;
  /**
   * What it has last made of an entry, by the same names: the body, or undefined for a deletion. More than one until it is
   * known which of them is stored.
   */
  lastSent: Map<string, readonly (object | undefined)[]>;
  /** The entries of which it doesn't know whether they have arrived. */
  inDoubt: Map<Attempts, EntryTarget>;
  /** The new entries of which a period has only one, by the targets of their writes. */
  ofPeriods: Map<string, EntryOfPeriod>;
  /** All figures of players' stats, by their targets. If the server has one of these, it is nobody else's. */
  figures: Map<string, number[]>;
  /** What replaces another scorer's, by its target. This phone's user is told once it is known to be stored. */
  replaced: ReplacedEntries;
}
const sentBy = new WeakMap<RequestContext, Sent>();
export function sentIn(context: RequestContext) {
  const sent: Sent = sentBy.get(context) ?? {
    created: new Set(),
    lastSent: new Map(),
    inDoubt: new Map(),
    ofPeriods: new Map(),
    figures: new Map(),
    replaced: new Map(),
  };
  sentBy.set(context, sent);
  return sent;
}

/** The server has this entry, which this phone has sent. It may have been corrected here since. */
export function noteCreated(context: RequestContext, resource: string, id: number, body: object) {
  const { created, lastSent } = sentIn(context);
  const key = `${resource}/${id}`;
  created.add(key);
  if (!lastSent.has(key)) lastSent.set(key, [body]);
}

/** An entry is about to get this `body`, or to be deleted. Call what this returns once that is stored. */
export function noteChange(context: RequestContext, resource: string, id: number, body?: object) {
  const { lastSent } = sentIn(context);
  const key = `${resource}/${id}`;
  lastSent.set(key, [...(lastSent.get(key) ?? []), body]);
  return () => void lastSent.set(key, [body]);
}

/** Plain data, so that it can be stored. */
export interface SentEntry {
  resource: string;
  body: object;
  /** The entries that the score had then. */
  earlierIds: readonly number[];
  at: number;
}

/** What the attempts at adding one entry have found out. */
export interface Attempts {
  /** What the last one has sent. Missing if it is known not to have arrived. */
  sent?: SentEntry;
  entry?: { id: number };
  /** Of a live play: finds out whether this score has it. */
  lookIn?: (score: StoredScore, loadedAt: number) => void;
}
/** A new entry of which a period has only one, such as its bout. Whoever enters it again goes on with it. */
export interface EntryOfPeriod extends Attempts {
  period: number;
  /** Its body without a period, as its user has entered it last. */
  typed: string;
  /** What has left for the server. It may have any of these. */
  bodies: object[];
}
/** A form that the end of the session has closed can be sent again. */
const attemptsOfForm = new WeakMap<Draft, Attempts>();
export function attemptsAt(context: RequestContext): Attempts {
  markDraft(context, 'scoreEntry.formData');
  const draft = draftOf(context.getState(), 'scoreEntry.formData')!;
  const earlier = attemptsOfForm.get(draft);
  const attempts = earlier && !earlier.entry ? earlier : {}; // once it is stored, the next one is another
  attemptsOfForm.set(draft, attempts);
  return attempts;
}

export type Entries = ReturnType<ListEntries>;
export type IsCreated = (entry: { id: number }) => boolean;

export function findSent(entries: Entries, { sent }: Attempts, isCreated: IsCreated) {
  const own = entries.filter(
    (it) => sent && !sent.earlierIds.includes(it.id) && !isCreated(it) && it.isEqual(sent.body),
  );
  // The oldest, because a newer one may be all that a later write of an equal entry can find.
  return own.sort((a, b) => a.id - b.id)[0];
}

/** Whether somebody else has added entries for this side, since this app added its first if it has. */
export function hasOtherScorer(entries: Entries, found: Entries[number], isCreated: IsCreated, inDoubt: Attempts[]) {
  const ownIds = entries.filter(isCreated).map(({ id }) => id);
  const firstId = ownIds.length ? Math.min(...ownIds) : 0;
  const others = new Set(entries.filter((it) => it.isSameSide && it.id > firstId && it !== found && !isCreated(it)));
  for (const { sent } of inDoubt) {
    const own = [...others].find(({ isEqual }) => sent && isEqual(sent.body));
    if (own) others.delete(own);
  }
  return others.size > 0;
}

/**
 * The game's score was loaded. The live plays that it has are saved, although their replies were lost. This waits for what
 * is being sent, as an equal play may be that.
 */
export const recognizePlays =
  (score: StoredScore): Thunk =>
  (_dispatch, _getState, _actions, context) => {
    const loadedAt = Date.now();
    return inQueue(context, scoreRecord(score.gameId), async () => {
      for (const [{ lookIn }, { gameId }] of sentIn(context).inDoubt)
        if (gameId === score.gameId) lookIn?.(score, loadedAt);
    });
  };

/** The entry of this id is about to be changed. If it is one whose reply was lost, its retry wouldn't find it afterwards. */
export async function recognizeSent(
  context: RequestContext,
  { gameId, resource }: EntryTarget,
  entries: Entries,
  id: number,
) {
  const { created, inDoubt } = sentIn(context);
  const key = `${resource}/${id}`;
  const edited = entries.filter((it) => it.id === id);
  const isSentIn = (attempts: Attempts) => !!findSent(edited, attempts, () => created.has(key));
  const found = [...inDoubt].findLast(
    ([attempts, target]) => target.gameId === gameId && target.resource === resource && isSentIn(attempts),
  );
  if (found) {
    found[0].entry = { id };
    inDoubt.delete(found[0]);
    noteCreated(context, resource, id, found[0].sent!.body);
  }
  const userId = context.getState().auth.user?.id;
  await forgetSavedPlay(userId, gameId, (sent) => (found ? sent.at === found[0].sent?.at : isSentIn({ sent })));
}
