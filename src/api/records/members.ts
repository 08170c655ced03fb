import type { NullString } from './common';

export type MemberRole = 'administrator' | 'member' | 'guest';
export type MemberType = 'player' | 'coach' | 'ob' | 'family' | 'staff';

/** Rows by member type. Types without rows may be left out; {} means nobody. */
export type ByMemberType<Row> = Partial<Record<MemberType, Row[]>>;

/** Like `ByMemberType`, with the team's guests as a further group. */
export type ByMemberTypeAndGuest<Row> = Partial<Record<MemberType | 'guest', Row[]>>;

/** What is written about a member in their form. Whatever is here is sent. */
export interface MemberInput {
  number: string;
  position: string;
  bio: string;
}

export interface TeamMemberRecord extends MemberInput {
  id: number;
  /** 0: registered without an account. */
  userId: number;
  userName: string;
  userEmail: string;
  userProfileImage: NullString;
  role: MemberRole | '';
  memberType: MemberType | '';
  isMyFamily: boolean;
  familyMembersCount: number;
  pushNotification: boolean;
  emailNotification: boolean;
  /** The latest season. All three stats fields are absent when the member is requested without stats. */
  stats?: MemberSeasonStats;
  careerStats?: MemberSeasonStats[];
  totalStats?: MemberSeasonStats;
  /** Set once the member has left. */
  leftAt?: string;
}

/** The reply to creating a member. Player lists and rosters read `name` and `profileImage`. */
export interface CreatedTeamMember extends TeamMemberRecord {
  name: string;
  profileImage: string;
}

/** Figures depend on the sport. Rates are percentages (.333 is 33.3), ERA and WHIP plain numbers, IP innings.outs. */
export interface MemberSeasonStats {
  /** Only in `TeamMemberRecord.stats`. */
  season?: { name: string };
  /** The season's name, only in `careerStats`. */
  name?: string;
  attendances?: number;
  gameMvps?: number;
  // Other sports
  posts?: number;
  comments?: number;
  // Football, futsal, lacrosse
  goals?: number;
  assists?: number;
  // Baseball and softball: batting
  PA?: number;
  AB?: number;
  H?: number;
  '1B'?: number;
  '2B'?: number;
  '3B'?: number;
  HR?: number;
  RBI?: number;
  R?: number;
  BB?: number;
  SO?: number;
  HBP?: number;
  SB?: number;
  CS?: number;
  SAC?: number;
  SF?: number;
  AVG?: number;
  OBP?: number;
  SLG?: number;
  OPS?: number;
  BARISP?: number;
  // Pitching
  IP?: number;
  BF?: number;
  '#P'?: number;
  HA?: number;
  RA?: number;
  ER?: number;
  BBA?: number;
  K?: number;
  HB?: number;
  WP?: number;
  HRA?: number;
  ERA?: number;
  WHIP?: number;
  BAA?: number;
  // Fielding
  E?: number;
  PB?: number;
  CSC?: number;
  FPCT?: number;
  'CS%'?: number;
}

export interface TeamMemberApplicationRecord {
  id: number;
  teamId: number;
  userId: number;
  userName: string;
  userEmail: string;
  userProfileImage: NullString;
  userEmailVerified: boolean;
  userLoginCount: number;
}

/** A row of the team's open applications. */
export interface Applicant {
  /** The user's id, not the application's. */
  id: number;
  name: string;
  email: string;
  profileImage: NullString;
}

// Request bodies

/** Somebody to invite by e-mail. */
export interface Invitee {
  email: string;
  name?: string;
}
