// What this app has sent of a score's entries, and which of the stored ones that is.
import type { GeneralScore, ScorePair } from '@/api/records';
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
  /** By the same names, whether a score still has an entry as this phone has last saved or deleted it. */
  isAsLeft: Map<string, (score: StoredScore) => boolean>;
  /** The entries of which it doesn't know whether they have arrived. */
  inDoubt: Map<Attempts, EntryTarget>;
  /** The bodies of the entries that a period can have only once, by their targets. */
  bodies: Map<string, object[]>;
  /** All figures of players' stats, by their targets. If the server has one of these, it is nobody else's. */
  figures: Map<string, number[]>;
  /** What replaces another scorer's, by its target. This phone's user is told once it is known to be stored. */
  replaced: ReplacedEntries;
}
const sentBy = new WeakMap<RequestContext, Sent>();
export function sentIn(context: RequestContext) {
  const sent: Sent = sentBy.get(context) ?? {
    created: new Set(),
    isAsLeft: new Map(),
    inDoubt: new Map(),
    bodies: new Map(),
    figures: new Map(),
    replaced: new Map(),
  };
  sentBy.set(context, sent);
  return sent;
}

type Counted = Partial<Pick<StoredScore, 'scoreViews'>>;
const entriesIn = ({ scoreViews = {} }: Counted, period: number) =>
  Object.values(scoreViews).flatMap((views) => views.filter((it) => it.period === period));

/** The points that were counted one by one in a period. */
export function countPoints(record: Counted, period: number): ScorePair {
  const sumOf = (isOpponent: boolean) =>
    entriesIn(record, period).reduce(
      (sum, it) => sum + (it.success && it.opponentId.Valid === isOpponent ? it.point : 0),
      0,
    );
  return [sumOf(false), sumOf(true)];
}

/** The points that were counted, corrected or deleted in a period since the form was opened. */
function findRecounted(opened: Counted, record: Counted, period: number) {
  const [before, now] = [entriesIn(opened, period), entriesIn(record, period)];
  const isSameEntry = (a: GeneralScore, b: GeneralScore) =>
    (['id', 'point', 'success'] as const).every((field) => a[field] === b[field]) &&
    a.opponentId.Valid === b.opponentId.Valid;
  const missingIn = (others: GeneralScore[]) => (entry: GeneralScore) => !others.some((it) => isSameEntry(it, entry));
  return [...before.filter(missingIn(now)), ...now.filter(missingIn(before))];
}

/**
 * Whether each side's points of a period were counted here, all of them since the form was `opened`, or `sent`. The server
 * keeps the larger. In a deleted period, it keeps all that were counted, whoever did.
 */
export function isCountedHere(
  context: RequestContext,
  record: Counted,
  { period, pair, isDeleted }: { period: number; pair?: ScorePair; isDeleted?: boolean },
  { opened, sent = [] }: { opened: Counted; sent?: readonly (readonly ScorePair[])[] },
) {
  const { isAsLeft } = sentIn(context);
  const counted = countPoints(record, period);
  const recounted = findRecounted(opened, record, period);
  /** Points are in `scoreViews` alone. */
  const score = record as StoredScore;
  const isOwn = recounted.every(({ id }) => isAsLeft.get(`points/${id}`)?.(score));
  // If nothing was recounted, another scorer may have gone back to the points that were counted before.
  const own = [...(isDeleted || recounted.length ? [counted] : []), ...sent.map((periods) => periods[period])];
  const isJoined = (it: ScorePair | undefined) =>
    !!pair?.every((points, side) => Number(points) === Math.max(Number(it?.[side]), counted[side]!));
  return entriesIn(record, period).length > 0 && (isDeleted || isOwn) && own.some(isJoined);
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
    created.add(key);
  }
  const userId = context.getState().auth.user?.id;
  await forgetSavedPlay(userId, gameId, (sent) => (found ? sent.at === found[0].sent?.at : isSentIn({ sent })));
}
