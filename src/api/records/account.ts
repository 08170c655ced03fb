import type { NullString } from './common';

/** What users enter in their profile. Whatever is here is sent. */
export interface UserInput {
  name: string;
  email: string;
  birthday: string | null;
  gender: Gender;
}

export interface User extends UserInput {
  id: number;
  /** "ja" or an ending "-jp" marks a Japanese user. */
  locale: string;
  profileImage: NullString;
}

export type Gender = 'male' | 'female' | '';

/** The reply to a social sign-in when the person has no account yet. */
export interface UnknownUser {
  id: 0;
  email: string;
  name: string;
}

/** Sign-in token of the chat's realtime database. */
export interface ChatToken {
  token: string;
}

/** The device as the server registered it for push messages. */
export interface Installation {
  deviceToken: string;
}

/** A menu entry whose content has changed. */
export interface Badge {
  /** The app knows "coupon", "membersShop", "campaigns" and "teamOrder". */
  position: string;
  /** The badge is shown from this time on. */
  displayAt: string;
}

// Request bodies

export interface FacebookIdentity {
  idStr: string;
  accessToken: string;
  expirationDate: string;
}

export interface AppleIdentity {
  idStr: string;
  email: string;
  name: string;
  idToken: string;
  authCode: string;
  nonce: string;
}

export interface TwitterIdentity {
  idStr: string;
  email: string;
  screenName: string;
  authToken: string;
  authTokenSecret: string;
}
