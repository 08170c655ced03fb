// Team statistics. A reply has every leader list of its sport, even empty ones, in the order in which they are shown.
import type { NullString } from './common';

/** The stats of a season, a tournament or all time. */
export interface StatsSummary {
  sportId: number;
  seasonId?: number;
  seasonName?: string;
  tournamentId?: number;
  tournamentName?: string;
  [total: `total${string}`]: number;
  [leaders: `${string}Leaders`]: StatsLeader[];
}

export interface StatsLeader {
  rank: number;
  /** In baseball's lists the member's id, except for attendances and MVPs. */
  userId: number;
  teamMemberId: number;
  userName: string;
  userProfileImage: NullString;
  count: number;
  /** 0: a plain count; above 0 a ratio of `count` to it. */
  total: number;
  /** A percentage (.333 is 33.3), except for ERA, WHIP and IP, which are plain values. */
  rate: number;
}

type Totals<Name extends string> = { [Key in Name as `total${Key}`]: number };
/** Absent where there is nothing to divide by. */
type Rates<Name extends string> = Partial<Totals<Name>>;
type Leaders<Name extends string> = { [Key in Name as `${Key}Leaders`]: StatsLeader[] };

export type OtherStatsSummary = StatsSummary &
  Totals<'Events' | 'Posts' | 'Comments'> &
  Leaders<'attendance' | 'post' | 'comment'>;

type GameStatsSummary = StatsSummary & Totals<'Wins' | 'Draws' | 'Losses'> & Leaders<'attendance' | 'gameMvp'>;

export type FootballStatsSummary = GameStatsSummary &
  Totals<'GoalsFor' | 'GoalsAgainst' | 'GoalsByPK'> &
  Leaders<'goal' | 'assist' | 'card'>;

type LacrosseStatsSummary = GameStatsSummary &
  Totals<'GoalsFor' | 'GoalsAgainst'> &
  Rates<'ShootingPercentage' | 'GroundBallPercentage' | 'ClearPercentage' | 'FoulPercentage' | 'SavingPercentage'> &
  Leaders<
    | 'goal'
    | 'assist'
    | 'shotSuccessRate'
    | 'groundBall'
    | 'clear'
    | 'clearSuccessRate'
    | 'foul'
    | 'save'
    | 'savingPercentage'
  >;

export type WomensLacrosseStatsSummary = LacrosseStatsSummary &
  Rates<'DrawPercentage' | 'PossessionPercentage' | 'InterceptPercentage'> &
  Leaders<'draw' | 'intercept' | 'interceptSuccessRate'>;

export type MensLacrosseStatsSummary = LacrosseStatsSummary & Rates<'FaceOffPercentage'> & Leaders<'faceOff'>;

export type BaseballStatsSummary = GameStatsSummary &
  Totals<
    | 'AB'
    | 'H'
    | 'R'
    | 'RBI'
    | '1B'
    | '2B'
    | '3B'
    | 'HR'
    | 'SO'
    | 'BB'
    | 'HBP'
    | 'SB'
    | 'CS'
    | 'SAC'
    | 'SF'
    | 'HA'
    | 'RA'
    | 'ER'
    | 'BBA'
    | 'K'
    | 'HRA'
    | 'E'
    | 'PB'
    | 'CSC'
  > &
  Rates<'AVG' | 'OBP' | 'SLG' | 'OPS' | 'ERA' | 'WHIP' | 'BAA' | 'FPCT' | 'CSPCT'> &
  Leaders<
    | 'AVG'
    | 'HR'
    | 'RBI'
    | 'H'
    | 'Single'
    | 'Double'
    | 'Triple'
    | 'OBP'
    | 'SLG'
    | 'OPS'
    | 'BARISP'
    | 'R'
    | 'BB'
    | 'SO'
    | 'HBP'
    | 'SB'
    | 'SBPCT'
    | 'CS'
    | 'SAC'
    | 'SF'
    | 'IP'
    | 'BF'
    | '#P'
    | 'HA'
    | 'RA'
    | 'ER'
    | 'BBA'
    | 'K'
    | 'HB'
    | 'WHIP'
    | 'ERA'
    | 'W'
    | 'L'
    | 'SV'
    | 'WP'
    | 'BAA'
    | 'HRA'
    | 'FPCT'
    | 'E'
    | 'PB'
    | 'CSC'
    | 'CS%'
  >;

/** It also has leader lists named after the sport's score methods and stats criteria. */
export type GeneralStatsSummary = GameStatsSummary & Totals<'PointsFor' | 'PointsAgainst'>;

export interface BaseballStatsThresholds {
  minPlateAppearance: number;
  minInningsPitched: number;
  inningsPerGame: number;
}
