import type { NullFloat64, NullInt64, NullString } from './common';
import type { Pair, PairOfPairs } from './scores';

/** The per-period lists have as many elements as `scores`. */
export interface LacrosseScoreFields {
  shots: Shot[];
  draws: Draw[];
  faceOffs: FaceOff[];
  groundBalls: GroundBall[];
  possessions: Possession[];
  intercepts: Intercept[];
  clears: Clear[];
  fouls: Foul[];
  saves: Save[];
  shootingPercentage: Pair[];
  drawPercentage: Pair[];
  faceOffPercentage: Pair[];
  groundBallPercentage: Pair[];
  possessionPercentage: Pair[];
  interceptPercentage: Pair[];
  clearPercentage: Pair[];
  foulPercentage: Pair[];
  savingPercentage: Pair[];
  shotsTotal: PairOfPairs[];
  drawsTotal: PairOfPairs[];
  faceOffsTotal: PairOfPairs[];
  groundBallsTotal: PairOfPairs[];
  /** Seconds. */
  possessionsTotal: Pair[];
  interceptsTotal: PairOfPairs[];
  clearsTotal: PairOfPairs[];
  foulsTotal: PairOfPairs[];
  savesTotal: PairOfPairs[];
}

/** An entry of one side; period 0 is the whole game. */
export interface LacrosseEntry {
  id: number;
  period: number;
  /** Valid for an entry of our team. */
  teamId: NullInt64;
  /** Valid for an entry of the opponent. */
  opponentId: NullInt64;
  description: string;
  createdAt: string;
  updatedAt: string;
}

export interface LacrossePlayerEntry extends LacrosseEntry {
  userId: NullInt64;
  teamMemberId: NullInt64;
  userName: NullString;
  userProfileImage: NullString;
  /** Name or number as typed. */
  opponentPlayer: NullString;
}

export interface Shot extends LacrosseEntry {
  /** Seconds. */
  time: number;
  shootUserId: NullInt64;
  shootTeamMemberId: NullInt64;
  shootUserName: NullString;
  shootUserProfileImage: NullString;
  assist1UserId: NullInt64;
  assist1TeamMemberId: NullInt64;
  assist1UserName: NullString;
  assist1UserProfileImage: NullString;
  assist2UserId: NullInt64;
  assist2TeamMemberId: NullInt64;
  assist2UserName: NullString;
  assist2UserProfileImage: NullString;
  /** Our goalie, for an opponent's shot. */
  goalieUserId: NullInt64;
  goalieTeamMemberId: NullInt64;
  goalieUserName: NullString;
  goalieUserProfileImage: NullString;
  opponentShoot: NullString;
  opponentAssist1: NullString;
  opponentAssist2: NullString;
  point: number;
  success: boolean;
  onTarget: boolean;
  extraMan: boolean;
  pointX: NullFloat64;
  pointY: NullFloat64;
  targetX?: NullFloat64;
  targetY?: NullFloat64;
  /** Shown after a successful shot. */
  goalCount: number;
}

/** One record covers both teams. */
export interface FaceOff {
  id: number;
  period: number;
  time: number;
  won: boolean;
  userId: NullInt64;
  teamMemberId: NullInt64;
  userName: NullString;
  userProfileImage: NullString;
  pickupUserId: NullInt64;
  pickupTeamMemberId: NullInt64;
  pickupUserName: NullString;
  pickupUserProfileImage: NullString;
  opponentPlayer: NullString;
  opponentPickup: NullString;
  description: string;
  createdAt: string;
  updatedAt: string;
}

export interface Draw extends FaceOff {
  pointX: NullFloat64;
  pointY: NullFloat64;
}

interface GroundBall extends LacrossePlayerEntry {
  count: number;
}

export interface Possession extends LacrosseEntry {
  /** Seconds into the period. */
  startsAt: number;
  endsAt: number;
}

interface Intercept extends LacrossePlayerEntry {
  successCount: number;
  failureCount: number;
}

type Clear = Intercept;

export interface Foul extends LacrossePlayerEntry {
  time: number;
  /** Id of a `FoulType`. */
  foulType: NullInt64;
  foulName: NullString;
  penalty: number;
}

/** Counted by the server. */
export interface Save {
  id: number;
  period: number;
  /** Valid for saves of the opponent's goalkeeper. */
  teamId: NullInt64;
  /** Valid for saves of our goalkeeper. */
  opponentId: NullInt64;
  userName: NullString;
  count: number;
}

export interface FoulType {
  id: number;
  name: string;
  /** Women's lacrosse: "minor", "major", "goalcircle". Men's: "technical", "personal". */
  foulType: 'minor' | 'major' | 'goalcircle' | 'technical' | 'personal';
}
