import { t } from '@/i18n/t';
import type { RequestContext } from '../kit/requestContext';
import {
  figuresIn,
  isReplacing,
  loadStats,
  parseFigure,
  statsTypes,
  type TypedFigure,
  toLabelAndCount,
} from './boxScoreRows';
import { noteEntry } from './replacedEntries';
import { sentIn } from './sentEntries';

/** Call it when a player's figure is about to be sent. `rival`: what the open form has learnt of another coach's. */
export function noteFigure(context: RequestContext, target: string, figure: TypedFigure, rival: number | undefined) {
  const { figures } = sentIn(context);
  const [own, stored, typed] = [figures.get(target) ?? [], parseFigure(figure.stored), parseFigure(figure.typed)];
  const isOthers = (isReplacing(figure) || stored === rival) && !own.includes(stored);
  noteEntry(context, target, {
    stored: [stored],
    others: isOthers ? [stored] : undefined,
    own: [typed],
    countsIn: ({ stats }) => [parseFigure(figuresIn(statsTypes, loadStats(stats))[figure.part])],
    /** "AB 4 (Kim)" */
    textOf([count]) {
      const result = toLabelAndCount(figure.type, figure.field, count).join(' ');
      return t('label.resultOf', { result, of: figure.player.trim() });
    },
  });
  figures.set(target, [...own, typed]);
}
