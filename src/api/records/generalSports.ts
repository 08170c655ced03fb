// Sports that are scored by a `ScoreSetting`: goal, net, racket and combat sports.
import type { NullInt64, NullString } from './common';
import type { Pair, PairOfPairs, ScorePair } from './scores';

/** Net and racket sports have only the `gameStats…` fields. Keys are names of score methods and stats criteria. */
export interface GeneralScoreFields {
  /** Points per period as entered on the scoreboard, the whole game first. */
  boxScores: ScorePair[];
  scoreViews: Record<string, GeneralScore[]>;
  /** Per period. */
  successRate: Record<string, Pair[]>;
  attempts: Record<string, PairOfPairs[]>;
  cardViews: GeneralCard[];
  cardPercentage: Pair[];
  cardsTotal: PairOfPairs[];
  gameStatsViews: Record<string, GameStat[]>;
  gameStatsPercentage: Record<string, Pair[]>;
  gameStatsTotal: Record<string, PairOfPairs[]>;
  /** Its keys become buttons of the live counter. The lacrosse field of this name has another shape. */
  savesTotal?: Record<string, unknown>;
}

export interface GeneralScore {
  id: number;
  teamId: NullInt64;
  opponentId: NullInt64;
  scoreMethodId: number;
  scoreMethodName: string;
  scoreMethodPoint: number;
  /** From 1; the bout in combat sports. */
  period: number;
  /** Seconds. */
  time: NullInt64;
  point: number;
  attempts: number;
  success: boolean;
  onTarget: boolean;
  extraMan: boolean;
  /** A member's id, like those of the assists and the goalkeeper. */
  playerId: NullInt64;
  playerName: NullString;
  playerProfileImage: NullString;
  assist1Id: NullInt64;
  assist1Name: NullString;
  assist2Id: NullInt64;
  assist2Name: NullString;
  goalieId: NullInt64;
  goalieName: NullString;
  opponentPlayer: NullString;
  /** Combat sports. */
  opponentPlayerProfileImage: NullString;
  opponentAssist1: NullString;
  opponentAssist2: NullString;
  description: string;
}

export interface GeneralCard {
  id: number;
  teamId: NullInt64;
  opponentId: NullInt64;
  /** Id of a `CardType`. */
  cardType: number;
  count: NullInt64;
  period: number;
  time: NullInt64;
  playerId: NullInt64;
  playerName: NullString;
  playerProfileImage: NullString;
  opponentPlayer: NullString;
  description: string;
}

export interface GameStat {
  id: number;
  criterionName: string;
  teamId: NullInt64;
  opponentId: NullInt64;
  playerId: NullInt64;
  playerName: NullString;
  playerProfileImage: NullString;
  /** Individual sports. */
  opponentPlayerId: NullInt64;
  opponentPlayer: NullString;
  opponentPlayerProfileImage: NullString;
  success: NullInt64;
  /** For "save": goals conceded. */
  failure: NullInt64;
  period: number;
  time: NullInt64;
  description: string;
}

export interface CombatScoreFields {
  matchups: CombatSportsMatchup[];
  /** By bout number. */
  scoreViewsByPeriods: Record<number, { us?: GeneralScore[]; opponent?: GeneralScore[] }>;
}

export interface CombatSportsMatchup {
  id: number;
  /** The bout's number, from 1. */
  period: number;
  extraPeriod: boolean;
  us: number;
  opponent: number;
  result: string;
  /** `playerId` of a `GamePlayer`. */
  player: number;
  /** `playerId` of a `GameOpponentPlayer`. */
  opponentPlayer: number;
}

/** Combat sports. */
export interface GameSettings {
  competition: 'individual' | 'team';
  teamCompetition: 'matchup' | 'tournament';
  playerNum: number;
  extraPeriod: boolean;
}

/** The request body of a bout. An update sends only `id` and the two players. */
export type MatchupEntry = Partial<
  Pick<CombatSportsMatchup, 'id' | 'period' | 'extraPeriod' | 'player' | 'opponentPlayer'>
>;
