// How a team of the demo is told: people and things go by their names, days by week and weekday around today, so that a
// Saturday's game stays on a Saturday.
import type { Row } from '../tables.ts';

export const weekdays = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const;
export type Weekday = (typeof weekdays)[number];
/** Weeks from this one, and the weekday: "-1 sat" is last week's Saturday. */
export type Day = `${number} ${Weekday}`;
/** Who said what. */
export type NameAndText = [name: string, words: string];

export interface PersonPlan {
  name: string;
  /** Without one the person has no account. */
  email?: string;
  type?: Row<'members'>['memberType'];
  role?: Row<'members'>['role'];
  number?: string;
  position?: string;
  bio?: string;
  gender?: 'female' | 'male';
  born?: number;
  /** The name of who answers for this member. */
  familyOf?: string;
}

/** A game's result, in the form of its sport. */
export interface ResultPlan {
  /** Baseball: the runs of each inning, ours first; x for a half that wasn't played. */
  innings?: [string, string];
  /** Football: minute, scorer ("" for the opponent), who assisted. */
  goals?: [minute: number, scorer: string, assist?: string][];
  /** Other sports: the points of each period. */
  periods?: [number, number][];
  recap?: string;
  mvp?: NameAndText;
  /** How many pictures of it are in the album. */
  pictures?: number;
  comments?: NameAndText[];
}

export interface EventPlan {
  day: Day;
  /** "18:30 2": from half past six, two hours long. Without it whole days. */
  at?: string;
  days?: number;
  title: string;
  content?: string;
  place?: string;
  by?: string;
  /** The opponent; makes it a game. */
  against?: string;
  season?: string;
  tournament?: string;
  equipment?: boolean;
  comments?: NameAndText[];
  result?: ResultPlan;
}

export interface PostPlan {
  day: Day;
  at: string;
  by: string;
  title?: string;
  content?: string;
  pictures?: number;
  choices?: string[];
  multiple?: boolean;
  /** Candidate dates of a vote. */
  dates?: [Day, string][];
  /** Titles of the events that it asks about. */
  events?: string[];
  /** How likely a member has voted or liked it. */
  echo?: number;
  comments?: NameAndText[];
}

interface FollowerPlan {
  name: string;
  email: string;
  bio?: string;
  /** Followers are in; the others still wait. */
  as?: 'application' | 'invitation' | 'suggestion';
  label?: 'retired' | 'obog' | 'ghost' | 'invitees';
}

export interface ClubPlan {
  language: 'en' | 'ja' | 'es';
  team: Partial<Row<'teams'>> & { name: string; sportId: number };
  /** What the pictures show. */
  scene: 'baseball' | 'football' | 'hall';
  people: PersonPlan[];
  places: (Partial<Row<'locations'>> & { name: string })[];
  opponents: { name: string; description?: string; players?: string[] }[];
  seasons: { name: string; from: Day; to: Day }[];
  tournaments: string[];
  /** Every week, from ten weeks ago to eight ahead. */
  weekly: (Omit<EventPlan, 'day'> & { weekday: Weekday })[];
  events: EventPlan[];
  equipments: { name: string; description?: string; required?: boolean; owner?: string }[];
  posts: PostPlan[];
  followers: FollowerPlan[];
  gifts: { from: string; content: string; products?: Omit<Row<'gifts'>['products'][number], 'images'>[] }[];
  /** Chat rooms with their messages: how many minutes ago, who, what. */
  rooms: { name: string; members: string[]; messages: [number, string, string][] }[];
  /** Addresses of users who have asked to join. */
  applicants: string[];
}
