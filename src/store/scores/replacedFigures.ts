// Two coaches enter the same figure of a player. The later one counts, and its coach is told both.
import type { ScoreRecord } from '@/api/records';
import { t } from '@/i18n/t';
import type { RequestContext } from '../kit/requestContext';
import type { Thunk } from '../kit/types';
import { scoreRecord } from '../shared/recordNames';
import {
  figuresIn,
  isReplacing,
  loadStats,
  parseFigure,
  statsTypes,
  type TypedFigure,
  toLabelAndCount,
} from './boxScoreRows';
import { tellBothResults } from './gameFinalScore';
import { sentIn } from './sentEntries';

/** Call it when a figure is about to be sent. `rival`: what the open form has learnt of another coach's. */
export function noteFigure(context: RequestContext, target: string, figure: TypedFigure, rival: number | undefined) {
  const { figures: sent, replacedFigures: replaced } = sentIn(context);
  const [own, stored] = [sent.get(target) ?? [], parseFigure(figure.stored)];
  const earlier = replaced.get(target);
  if ((isReplacing(figure) || stored === rival) && !own.includes(stored)) replaced.set(target, figure);
  else if (earlier && parseFigure(earlier.stored) === stored)
    replaced.delete(target); // its user has seen it since
  else if (earlier) replaced.set(target, { ...earlier, typed: figure.typed });
  sent.set(target, [...own, parseFigure(figure.typed)]);
}

/** Once these are saved. */
export const tellReplacedFigures =
  (targets: readonly string[]): Thunk<void> =>
  (dispatch, _getState, _actions, context) => {
    const { replacedFigures: replaced } = sentIn(context);
    const figures = targets.flatMap((target) => replaced.get(target) ?? []);
    for (const target of targets) replaced.delete(target);
    /** "AB 4 (Kim), HR 1 (Lee)" */
    const textOf = (which: 'typed' | 'stored') =>
      figures
        .map(({ type, field, player, [which]: value }) => {
          const result = toLabelAndCount(type, field, value).join(' ');
          return t('label.resultOf', { result, of: player.trim() });
        })
        .join(t('comma'));
    const own = textOf('typed');
    if (figures.length) dispatch(tellBothResults({ others: textOf('stored'), own, result: own }));
  };

/** The game's score was loaded. What it has of them is saved, although its reply may be lost. */
export const tellStoredFigures =
  ({ gameId, stats }: ScoreRecord): Thunk<void> =>
  (dispatch, _getState, _actions, context) => {
    const { replacedFigures: replaced } = sentIn(context);
    const game = scoreRecord(gameId);
    const targets = [...replaced.keys()].filter((it) => it.startsWith(`${game}/`));
    if (!targets.length) return;
    const stored = figuresIn(statsTypes, loadStats(stats));
    const isStored = (target: string) =>
      parseFigure(stored[target.slice(game.length + 1)]) === parseFigure(replaced.get(target)!.typed);
    dispatch(tellReplacedFigures(targets.filter(isStored)));
    const isUnderWay = (target: string) => [...context.pendingWrites.keys()].some((it) => it.targets.includes(target));
    for (const target of targets) if (!isUnderWay(target)) replaced.delete(target); // it hasn't arrived
  };
