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
  const [own, stored] = [figures.get(target) ?? [], parseFigure(figure.stored)];
  /** "AB 4 (Kim)" */
  const textOf = (value: unknown) => {
    const result = toLabelAndCount(figure.type, figure.field, value).join(' ');
    return t('label.resultOf', { result, of: figure.player.trim() });
  };
  noteEntry(context, target, {
    stored: textOf(figure.stored),
    own: textOf(figure.typed),
    textIn: ({ stats }) => textOf(figuresIn(statsTypes, loadStats(stats))[figure.part]),
    isOthers: (isReplacing(figure) || stored === rival) && !own.includes(stored),
  });
  figures.set(target, [...own, parseFigure(figure.typed)]);
}
