// Events, attendance and comments.
import type { NullBool, NullInt64, NullString } from './common';
import type { LocationRecord, OpponentRecord, SeasonRecord, TournamentRecord } from './teamInfo';
import type { WeatherObservation } from './weather';

/** What users write in the event's form. All of it is sent; `standin/tables.ts` says what the stand-in stores. */
export interface EventInput {
  title: string;
  content: string;
  allDay: boolean;
  startsAt: string;
  endsAt: string;
}

export interface EventRecord extends EventInput {
  id: number;
  teamId: number;
  /** May hold line breaks. */
  teamName: string;
  teamSportId: number;
  teamLogo: NullString;
  /** `Valid` is false for an event without an author. */
  userId: NullInt64;
  userName: NullString;
  userProfileImage: NullString;
  eventType: EventType;
  location?: LocationRecord;
  opponent?: OpponentRecord;
  season?: SeasonRecord;
  tournament?: TournamentRecord;
  files: Attachment[];
  /** Counts the comments that only members see. */
  commentsCount: number;
  /** Counts the comments that followers see too. */
  openCommentsCount: number;
  attendeesCount: number;
  absenteesCount: number;
  nonrespondentsCount: number;
  readyCount: number;
  notReadyCount: number;
  unconfirmedCount: number;
  /** 0: no score yet. */
  scoreId: NullInt64;
  scoreUs: NullInt64;
  scoreOpponent: NullInt64;
  extraScoreUs: NullInt64;
  extraScoreOpponent: NullInt64;
  /** Our team is the second side of the score. */
  latter: boolean;
  equipmentNotReady: boolean;
  /** Whether members are asked to confirm the equipment that they bring. */
  equipment: boolean;
  publishLevel: ContentPublicLevel;
  messageToFollowers: string;
  fenwixTeamEventDetailURL: string;
  liked: boolean;
  likesCount: number;
  weatherObservation?: WeatherObservation;
  createdAt: string;
}

export type EventType = 'event' | 'game';

/** "private": team members only. "fan": followers too. */
export type ContentPublicLevel = 'private' | 'fan';

export interface Attachment {
  id: NullInt64;
  name: NullString;
  url: NullString;
  /** MIME type; without one the file is not shown. */
  fileType: NullString;
}

export interface Attendance {
  /** 0: not answered. `eventId`, `userId` and `teamMemberId` are set even then. */
  id: number;
  eventId: number;
  userId: number;
  teamMemberId: NullInt64;
  going: boolean;
  createdAt: string;
  requiredEquipments: RequiredEquipment[];
}

export interface FamilyAttendance {
  /** 0: not answered. */
  id: number;
  eventId: number;
  userId: number;
  /** A plain number here, unlike in `Attendance`. */
  teamMemberId: number;
  userName: string;
  userProfileImage: NullString;
  going: NullBool;
  createdAt: string;
  requiredEquipments: RequiredEquipment[];
}

/** Equipment that the member has to bring. */
export interface RequiredEquipment {
  name: string;
}

/** A member who answered an event, or did not answer an event or poll. */
export interface Respondent {
  id: number;
  userId: number;
  teamMemberId: number;
  userName: string;
  userProfileImage: NullString;
  number: string;
  position: string;
}

/** A member's comment on a post or an event. */
export interface CommentRecord {
  id: number;
  content: string;
  createdAt: string;
  userId: number;
  userName: string;
  userProfileImage: NullString;
  /** Either `postId` or `eventId` is set. */
  postId?: number;
  eventId?: number;
}
