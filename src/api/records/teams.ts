import type { Gender } from './account';
import type { FilePart, NullInt64, NullString } from './common';
import type { MemberRole } from './members';

/** What users enter in a team's forms. Whatever is here is sent. */
interface TeamInput {
  name: string;
  /** 1 is "other sport", which has no scores. */
  sportId: number;
  /** Anybody may join a demo team at once. */
  teamType: 'public' | 'private' | 'demo';
  /** 1: none chosen. */
  levelId: number;
  gender: Gender | 'coed';
  ageGroup: 'under13' | '13-18' | 'college' | 'adult' | '';
  city: string;
  /** Empty unless `city` was picked from the suggestions. */
  placeId: string;
  foundedAt: string | null;
  description: string;
  autoApproveFollow: boolean;
  feedLink: string;
  facebookUsername: string;
  twitterUsername: string;
  instagramUsername: string;
  contactAdmin: boolean;
  showMemberProfileImage: boolean;
  profileMembersCount: number;
  /** Who may manage chat rooms. */
  manageChatRoom: 'member' | 'administrator';
}

export interface TeamRecord extends TeamInput {
  id: number;
  sportName: string;
  sportType: 'team' | 'individual';
  /** The signed-in user's role in the team. */
  role: MemberRole;
  /** "ja" or an ending "-jp" marks a Japanese team. */
  locale: string;
  timeZone: string;
  locationCountryCode: string;
  /** Decimal degrees as text. */
  locationLatitude: string;
  locationLongitude: string;
  logo: NullString;
  photo: NullString;
  referralCode: string;
  /** Code of the team that invited this one; empty when none did. */
  inviterCode: string;
  /** null: never set; the app then switches it on. */
  pushNotification: boolean | null;
  emailNotification: boolean;
  membersCount: number;
  /** The signed-in user's own family members in the team. */
  familyMembersCount: number;
  guestsCount: number;
  equipmentsCount: number;
  followersCount: number;
  followerApplicationsCount: number;
  followerInvitationsCount: number;
  applicationsCount: NullInt64;
  locationsCount: NullInt64;
  opponentsCount: NullInt64;
  seasonsCount: NullInt64;
  tournamentsCount: NullInt64;
  hasCreatedEvent: boolean;
  hasCreatedPost: boolean;
}

export interface CitySuggestion {
  description: string;
  place_id: string;
}

export interface SportRecord {
  id: number;
  name: string;
}

// Request bodies

export interface TeamForm extends TeamInput {
  /** Sent while `placeId` is empty. */
  timeZone?: string;
  logo?: FilePart;
  photo?: FilePart;
}
