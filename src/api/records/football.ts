// Football and futsal.
import type { NullInt64, NullString } from './common';

/** Periods of goals, cards and substitutions: 0 and 1 the halves, 2 and 3 those of extra time. */
export interface FootballScoreFields {
  usFirstHalf: number;
  opponentFirstHalf: number;
  usSecondHalf: number;
  opponentSecondHalf: number;
  usExtraTimeFirstHalf: number;
  opponentExtraTimeFirstHalf: number;
  usExtraTimeSecondHalf: number;
  opponentExtraTimeSecondHalf: number;
  usFullTime: number;
  opponentFullTime: number;
  goals: FootballGoal[];
  cards: FootballCard[];
  substitutions: FootballSubstitution[];
}

export interface FootballGoal {
  id: number;
  period: number;
  /** Minute of play. */
  time: number;
  /** Valid for a goal of the opponent. */
  opponentId: NullInt64;
  goalUserId: NullInt64;
  goalTeamMemberId: NullInt64;
  goalUserName: NullString;
  goalUserProfileImage: NullString;
  assistUserId: NullInt64;
  assistTeamMemberId: NullInt64;
  assistUserName: NullString;
  assistUserProfileImage: NullString;
  ownGoal: boolean;
  penaltyKick: boolean;
  description: string;
  createdAt: string;
  updatedAt: string;
}

export interface FootballCard {
  id: number;
  period: number;
  time: number;
  opponentId: NullInt64;
  userId: NullInt64;
  teamMemberId: NullInt64;
  userName: NullString;
  userProfileImage: NullString;
  cardType: 'yellow' | 'red';
  description: string;
  createdAt: string;
  updatedAt: string;
}

export interface FootballSubstitution {
  id: number;
  period: number;
  time: number;
  opponentId: NullInt64;
  outUserId: NullInt64;
  outTeamMemberId: NullInt64;
  outUserName: NullString;
  outUserProfileImage: NullString;
  inUserId: NullInt64;
  inTeamMemberId: NullInt64;
  inUserName: NullString;
  inUserProfileImage: NullString;
  description: string;
  createdAt: string;
  updatedAt: string;
}

export interface Formation {
  gameId: number;
  /** A member's id, not a lineup entry's. */
  playerId: number;
  /** Fractions of the pitch's width and height. */
  pointX: number;
  pointY: number;
  playerName: string;
  playerProfileImage: string;
  /** Goals in this game. */
  goals: number;
}

// Request bodies. Our players are identified by user id and member id; an opponent's entry has only `opponentId`.

export interface GoalEntry {
  period: number;
  time: number;
  opponentGoal: boolean;
  ownGoal: boolean;
  penaltyKick: boolean;
  description: string;
  /** The scorer. */
  goal?: number;
  goalTeamMemberId?: number;
  assist?: number;
  assistTeamMemberId?: number;
  opponentId?: number;
}

export interface CardEntry {
  period: number;
  time: number;
  cardType: 'yellow' | 'red';
  opponentCard?: boolean;
  description: string;
  user?: number;
  teamMemberId?: number;
  opponentId?: number;
}

export interface SubstitutionEntry {
  /** Baseball's substitutions go to the same path, with other values. */
  substitutionType: 1;
  outCount: 0;
  period: number;
  time: number;
  opponentSubstitution: boolean;
  description: string;
  out?: number;
  outTeamMemberId?: number;
  in?: number;
  inTeamMemberId?: number;
  opponentId?: number;
}

export type FormationEntry = Pick<Formation, 'gameId' | 'playerId' | 'pointX' | 'pointY'>;
