import { t } from '@/i18n/t';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { generalSportsScoreTitle } from '@/sports/scoreHelpers';
import { periodLabelOf } from '../entries/generalEntry';
import type { Play } from './plays';

/** What the counter says about a play. */
export function playTexts(game: Game, { item, period, isOpponent, isMade, player }: Play) {
  const scoreMethodName = generalSportsScoreTitle(item.name);
  const team = isOpponent ? (game.event.opponent?.name ?? '') : game.event.teamName;
  const miss = isMade ? '' : t('missButtonText');
  return {
    /** Tells it from the other plays that are waiting: "Goal · Miss · Mia Holt · 2H". */
    summary: [scoreMethodName, miss, player?.userName ?? team, periodLabelOf(game)(period)].filter(Boolean).join(' · '),
    added: t(isMade ? 'addPBPScore' : 'missPBPScore', { team, scoreMethodName }),
    cancelled: t('cancelPBPScore', { team, scoreMethodName, miss }).replace('  ', ' '),
  };
}
