// Two scorers enter the same figure, period or result. The later one counts, and its scorer is told both once it is known to
// be stored: with its reply, or else when the game has loaded.
import type { ScoreRecord } from '@/api/records';
import { t } from '@/i18n/t';
import { tellUser } from '../kit/failures';
import { isSame } from '../kit/merge';
import { hasCommonTarget } from '../kit/otherWrites';
import type { RequestContext, WriteIdentity } from '../kit/requestContext';
import type { Thunk } from '../kit/types';
import { scoreRecord } from '../shared/recordNames';
import { sentIn } from './sentEntries';
import type { Counts } from './twoResults';

/** Its counts are those of a result, the points of a period, or a single figure. */
interface ReplacedEntry {
  /** What another scorer has entered, and what was entered here. */
  others: Counts;
  own: Counts;
  /** What was sent: `own`, or what the server makes of both. */
  sent: Counts;
  /** What was stored until then. */
  stored: Counts;
  /** What a record has in this place. Nothing if another team bats first by now, as its innings may have changed places. */
  countsIn: (record: Partial<ScoreRecord>) => Counts;
  /** As the user reads it: "12–7 (Half 1)". */
  textOf: (counts: Counts) => string;
  /** Its user was asked, and only has to know if the others' counts all the same. */
  isConfirmed?: boolean;
}
export type ReplacedEntries = Map<string, ReplacedEntry>;

/** Names a game's result, and each of its periods. */
export const resultTarget = (gameId: number) => `${scoreRecord(gameId)}/result`;
export const periodTarget = (gameId: number, period: number) => `${scoreRecord(gameId)}/periods/${period}`;

const isAmong = (names: readonly string[], target: string) =>
  hasCommonTarget({ targets: names }, { targets: [target] });

type Entry = Omit<ReplacedEntry, 'others' | 'sent'> & { others: Counts | undefined; sent?: Counts };

/** Whether a place that has these counts `now` has got what was sent. Another scorer may have gone on with one side since. */
function hasArrived(now: Counts, { stored, sent }: ReplacedEntry) {
  const changed = sent.flatMap((count, i) => (count === stored[i] ? [] : i));
  return changed.some((i) => now[i] === sent[i]) && changed.every((i) => now[i] !== stored[i]);
}
const isStoredIn = (record: Partial<ScoreRecord>, entry: ReplacedEntry) => hasArrived(entry.countsIn(record), entry);

/** Call it when something is about to be sent in place of what is `stored`. `others`: what somebody else has entered there. */
export function noteEntry(context: RequestContext, target: string, { others: theirs, ...entry }: Entry) {
  const { stored, own } = entry;
  const { replaced } = sentIn(context);
  const earlier = replaced.get(target);
  const found = earlier && isSame(stored, earlier.sent) ? undefined : theirs; // what was joined with theirs has arrived
  // Whoever enters something else over what they see now has replaced only that, unless the earlier entry had arrived.
  const isSentAgain = earlier && (isSame(earlier.own, own) || hasArrived(stored, earlier));
  const others = found ?? (isSentAgain ? earlier.others : undefined);
  const hasGivenIn = isSame(others, own) || (!found && isSame(others, stored)); // its user has seen it since
  if (!others || hasGivenIn) replaced.delete(target);
  else if (!isSame(stored, own))
    replaced.set(target, { sent: own, ...entry, others, isConfirmed: (found ? entry : earlier)?.isConfirmed });
}

/** What it was to replace is stored again. */
export const forgetReplaced = (context: RequestContext, target: string) => sentIn(context).replaced.delete(target);

/**
 * Tells of these entries, "events/12/score/periods" for all of a game's periods, once they were `sent`, or else if the
 * `record` has them. It is what the game has now.
 */
export const tellReplaced =
  (names: readonly string[], record: Partial<ScoreRecord>, sent = names): Thunk<void> =>
  (dispatch, _getState, _actions, context) => {
    const { replaced } = sentIn(context);
    const saved = [...replaced].filter(
      ([target, entry]) => isAmong(names, target) && (isAmong(sent, target) || isStoredIn(record, entry)),
    );
    for (const [target] of saved) replaced.delete(target);
    const told = saved.flatMap(([, entry]) => (entry.isConfirmed && isStoredIn(record, entry) ? [] : entry));
    const join = (countsOf: (entry: ReplacedEntry) => Counts) =>
      told.map((it) => it.textOf(countsOf(it))).join(t('comma'));
    const texts = {
      others: join((it) => it.others),
      own: join((it) => it.own),
      result: join((it) => (it.countsIn(record).length ? it.countsIn(record) : it.sent)),
    };
    if (told.length) dispatch(tellUser(t('label.resultChanged'), t('label.bothResults', texts)));
  };

/** The game's score was loaded. What it has of them is saved, although its reply may be lost. */
export const tellStoredEntries =
  (record: ScoreRecord): Thunk<void> =>
  (dispatch, _getState, _actions, context) => {
    const game = [scoreRecord(record.gameId)];
    const hasWriteOf = (writes: ReadonlyMap<WriteIdentity, unknown>) =>
      [...writes.keys()].some((it) => hasCommonTarget(it, { targets: game }));
    if (hasWriteOf(context.pendingWrites)) return;
    dispatch(tellReplaced(game, record, []));
    // The rest hasn't arrived. A "Retry" may still send it, and finds the others' again only if the game still has that.
    const isOver = !hasWriteOf(context.openFailures);
    const { replaced } = sentIn(context);
    for (const [target, { others, countsIn }] of replaced)
      if (isAmong(game, target) && (isOver || isSame(countsIn(record), others))) replaced.delete(target);
  };
