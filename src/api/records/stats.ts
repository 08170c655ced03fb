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

export interface BaseballStatsThresholds {
  minPlateAppearance: number;
  minInningsPitched: number;
  inningsPerGame: number;
}
