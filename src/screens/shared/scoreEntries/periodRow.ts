import type { ScoreSetting } from '@/api/records';
import { getPeriodChoices } from '@/sports/periods';
import type { Game } from './entryKind';

/** The form row that picks the half, quarter or bout of an entry. Periods count from 1. */
export const periodRow = ({ score, scoreSetting, gameSettings }: Game) =>
  ({
    type: 'choice',
    field: 'period',
    ...getPeriodChoices(score, scoreSetting as ScoreSetting, gameSettings),
  }) as const;
