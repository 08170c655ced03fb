// Two scorers enter the same figure, period or result. The later one counts, and its scorer is told both once it is known to
// be stored: with its reply, or else when the game has loaded.
import type { ScoreRecord } from '@/api/records';
import { t } from '@/i18n/t';
import { finalFailure } from '../kit/failures';
import { hasCommonTarget } from '../kit/otherWrites';
import type { RequestContext } from '../kit/requestContext';
import type { Thunk } from '../kit/types';
import { hasRuns } from '../shared/keptRuns';
import { scoreRecord } from '../shared/recordNames';
import { sentIn } from './sentEntries';

/** All texts are as the user reads them, such as "12–7 (Half 1)". */
export interface ReplacedEntry {
  others: string;
  own: string;
  /** `own`, unless it was joined with the others'. */
  sent: string;
  /** What a record has in this place. */
  textIn: (record: Partial<ScoreRecord>) => string;
  /** Its user was asked, and only has to know if the others' counts all the same. */
  isConfirmed?: boolean;
}

/** Names a game's result, and each of its periods. */
export const resultTarget = (gameId: number) => `${scoreRecord(gameId)}/result`;
export const periodTarget = (gameId: number, period: number) => `${scoreRecord(gameId)}/periods/${period}`;

/** Those under these names: "events/12/score/periods" for all of the game's periods. */
const findTargets = (context: RequestContext, names: readonly string[]) =>
  [...sentIn(context).replaced.keys()].filter((it) => hasCommonTarget({ targets: names }, { targets: [it] }));

type Entry = Omit<ReplacedEntry, 'others' | 'sent'> & { sent?: string; stored: string; isOthers: boolean };

/** Call it when something is about to be sent in place of what is `stored`, which may be somebody else's. */
export function noteEntry(context: RequestContext, target: string, { stored, isOthers, ...entry }: Entry) {
  const { own, sent = own } = entry;
  const { replaced } = sentIn(context);
  const earlier = replaced.get(target);
  if (stored === own) return;
  if (isOthers) replaced.set(target, { ...entry, sent, others: stored });
  else if (earlier?.others === stored)
    replaced.delete(target); // its user has seen it since
  else if (earlier) replaced.set(target, { ...earlier, own, sent });
}

/** Once these are saved. The `record` is what the game has now. Default: what was sent. */
export const tellReplaced =
  (names: readonly string[], record?: Partial<ScoreRecord>): Thunk<void> =>
  (_dispatch, _getState, _actions, context) => {
    const { replaced } = sentIn(context);
    const targets = findTargets(context, names);
    const entries = targets
      .map((it) => replaced.get(it)!)
      .map((it) => ({ ...it, result: record ? it.textIn(record) : it.sent }))
      .filter(({ isConfirmed, result, sent }) => !isConfirmed || result !== sent);
    for (const target of targets) replaced.delete(target);
    const textOf = (which: 'others' | 'own' | 'result') => entries.map((it) => it[which]).join(t('comma'));
    const texts = { others: textOf('others'), own: textOf('own'), result: textOf('result') };
    if (entries.length) context.failures.emit(finalFailure(t('label.resultChanged'), t('label.bothResults', texts)));
  };

/** The game's score was loaded. What it has of them is saved, although its reply may be lost. */
export const tellStoredEntries =
  (record: ScoreRecord): Thunk<void> =>
  (dispatch, _getState, _actions, context) => {
    const { replaced } = sentIn(context);
    const game = [scoreRecord(record.gameId)];
    const targets = findTargets(context, game);
    if (!targets.length || [...context.pendingWrites.keys()].some((it) => hasCommonTarget(it, { targets: game })))
      return;
    const stored = targets.filter((it) => replaced.get(it)!.textIn(record) === replaced.get(it)!.sent);
    const result = resultTarget(record.gameId);
    dispatch(tellReplaced(stored.filter((it) => it !== result)));
    dispatch(tellReplaced(stored.filter((it) => it === result)));
    // The others haven't arrived. But while the game lacks its runs, their save still has to put them back.
    for (const target of findTargets(context, game)) {
      const { others, textIn } = replaced.get(target)!;
      if (hasRuns(record) || textIn(record) === others) replaced.delete(target);
    }
  };
