// Baseball and softball: box scores, lineups and game settings.
import type { BaseballPitchingRecord } from './baseballPlays';
import type { NullInt64, NullString } from './common';
import type { MemberRole, MemberType } from './members';

export interface BaseballScoreFields {
  /** Our team bats second. */
  latter: boolean;
  usRun: number;
  opponentRun: number;
  stats: BoxScores;
  /** Credited players: ids of lineup entries of either side. */
  win: NullInt64;
  loss: NullInt64;
  save: NullInt64;
  gameWinningRBI: NullInt64;
  winName: string;
  lossName: string;
  saveName: string;
  gameWinningRBIName: string;
  /** The typo is the server's. */
  winProfilelImage: NullString;
  lossProfileImage: NullString;
  saveProfileImage: NullString;
  gameWinningRBIProfileImage: NullString;
}

/** Each list holds the rows of both teams. */
export interface BoxScores {
  batting: BoxScoreBatting[];
  pitching: BoxScorePitching[];
  fielding: BoxScoreFielding[];
}

export interface BoxScoreRow {
  id: number;
  /** The lineup entry's id; also used in the URL of a player's position changes. */
  playerId: number;
  playerName: string;
  playerProfileImage: string;
  number: string;
  battingOrder: number;
  /** Fielding positions held, in order: 0 none, 1 to 9, 10 designated hitter. */
  positions: number[];
  /** Valid for an own player. */
  teamId: NullInt64;
  /** Valid for an opponent's player. */
  opponentId: NullInt64;
}

/** Rates are fractions here. */
export interface BoxScoreBatting extends BoxScoreRow {
  PA: number;
  AB: number;
  H: number;
  '1B': number;
  '2B': number;
  '3B': number;
  HR: number;
  RBI: number;
  R: number;
  BB: number;
  SO: number;
  HBP: number;
  ROE: number;
  FC: number;
  CI: number;
  SB: number;
  CS: number;
  PIK: number;
  SAC: number;
  SF: number;
  LOB: number;
  'AB/RISP': number;
  'H/RISP': number;
  AVG: number;
  OBP: number;
  SLG: number;
  OPS: number;
  'BA/RISP': number;
}

export interface BoxScorePitching extends BoxScoreRow {
  /** Innings.outs: 5.2 is five innings and two outs. */
  IP: number;
  BF: number;
  '#P': number;
  TB: number;
  TS: number;
  H: number;
  R: number;
  ER: number;
  BB: number;
  K: number;
  HBP: number;
  LOB: number;
  BK: number;
  PIK: number;
  CS: number;
  SB: number;
  WP: number;
  HR: number;
  SH: number;
  SF: number;
  CI: number;
  ERA: number;
  WHIP: number;
  BAA: number;
}

export interface BoxScoreFielding extends BoxScoreRow {
  /** Innings.outs, as `IP`. */
  INN: number;
  TC: number;
  A: number;
  PO: number;
  E: number;
  DP: number;
  TP: number;
  PB: number;
  SB: number;
  SBATT: number;
  CS: number;
  PIK: number;
  CI: number;
  FPCT: number;
  'CS%': number;
}

export interface BaseballLineup {
  /** Unique over both sides' entries. */
  id: number;
  /** The member's or opponent member's id; 0: entered by name only. */
  playerId: number;
  playerName: string;
  playerProfileImage: string;
  number: string;
  /** 0: does not bat. */
  battingOrder: number;
  /** 0 none, 1 to 9 the fielders, 10 designated hitter. */
  position: number;
}

/** The reply to updating one lineup entry. */
export interface ChangedBaseballLineup extends Pick<BaseballLineup, 'id' | 'playerName' | 'number'> {
  /** Valid when the entry is the opponent's. */
  opponentPlayer: NullInt64;
}

export interface BaseballGameSettings {
  /** Our team bats in the top halves. */
  half: boolean;
  extraInnings: boolean;
  useDH: boolean;
}

/** Who could play in the game. */
export interface Rosters {
  attendees: RosterMember[];
  members: RosterMember[];
  guests: RosterMember[];
}

export interface RosterMember {
  id: number;
  name: string;
  profileImage: string;
  number: string;
  position: string;
  role: MemberRole;
  memberType: MemberType;
}

export interface PositionChange {
  id: number;
  inName: string;
  inProfileImage: string;
  inning: number;
  /** Top of the inning. */
  half: boolean;
  outCount: number;
  position: number;
}

// Request bodies. Players of both sides are identified by the ids of their lineup entries.

/** One entry of a lineup, which is always sent whole. */
export interface BaseballLineupEntry
  extends Pick<BaseballLineup, 'playerName' | 'number' | 'battingOrder' | 'position'> {
  player: NullInt64;
  gameId: number;
}

export interface BaseballSubstitutionEntry {
  /** 1 pinch hitter, 2 pinch runner, 3 relief pitcher, 4 defensive substitution, 5 change of positions. */
  substitutionType: 1 | 2 | 3 | 4 | 5;
  out?: number;
  in?: number;
  battingOrder?: number;
  position?: number;
  inning: number | null;
  outCount: number;
  description: string;
  /** The play it follows, when that is not the last one. */
  playId?: number;
  /** Pitches of the unfinished at-bat. */
  pitchings?: BaseballPitchingRecord[];
  /** Entered in the box score, not while recording. */
  scoreType?: 'box';
}
