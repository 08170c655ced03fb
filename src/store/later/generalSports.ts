import type { CombatSportsMatchup, GameOpponentPlayer, GamePlayer } from '@/api/records';
import { slice } from '../kit/slice';

interface Matchup {
  data: Partial<CombatSportsMatchup>;
  selectedPlayer?: GamePlayer;
  selectedOpponentPlayer?: GameOpponentPlayer;
  creating?: boolean;
  created?: boolean;
  updating?: boolean;
  updated?: boolean;
  error?: unknown;
}
export const matchupSlice = slice(
  'matchup',
  (): Matchup => ({ data: { period: 1, extraPeriod: false, us: 0, opponent: 0, result: 'draw' } }),
  {},
);
