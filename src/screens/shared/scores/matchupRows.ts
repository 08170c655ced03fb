import type { GameSettings, ScorePair } from '@/api/records';
import { t } from '@/i18n/t';
import { sportFamily } from '@/sports/families';
import { periodStr } from '@/sports/periods';
import type { LoadedScore } from '@/store/scores/scoreSlice';

export interface Periods {
  periodName: string;
  /** The number of regular periods; of all bouts, in a combat sport. */
  periodNum: number;
}
interface MatchupRow {
  label: string;
  pair: ScorePair;
}

/** A team match shows the sum of its regular bouts, and the deciding bout once it has been fought. */
function boutRows(score: LoadedScore, settings: GameSettings, boutCount: number): MatchupRow[] {
  const { scores, matchups } = score; // without a bout, the server may send null
  if (settings.competition !== 'team' || score.new) return [];
  const regular = scores.slice(1, settings.extraPeriod ? -1 : undefined);
  const sumOf = (side: 0 | 1) => regular.reduce((sum, pair) => sum + (pair[side] ?? 0), 0);
  const extra = settings.extraPeriod && matchups?.length === boutCount && scores.at(-1);
  return [
    { label: '-', pair: [sumOf(0), sumOf(1)] },
    ...(extra ? [{ label: t('extraPeriod').charAt(0), pair: extra }] : []),
  ];
}

/** The lines below the totals of a matchup card: periods or bouts, then a shoot-out. */
export function matchupRows(score: LoadedScore, settings: GameSettings, { periodName, periodNum }: Periods) {
  const source = sportFamily(score).matchupRows;
  const shootout: ScorePair = [score.usPenaltyShootout, score.opponentPenaltyShootout];
  if (source === 'shootout') return score.penaltyShootout ? [{ label: 'PK', pair: shootout }] : [];
  const rows =
    source === 'bouts'
      ? boutRows(score, settings, periodNum)
      : (score[source] ?? []).slice(1).map((pair, i) => ({ label: periodStr(i + 1, periodName, periodNum), pair }));
  return shootout.some(Boolean) ? [...rows, { label: 'PS', pair: shootout }] : rows;
}
