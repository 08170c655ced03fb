// A plan describes a demo team. It refers to people and things by name, and to days by week and weekday relative to
// today, so that a Saturday game stays on a Saturday.
import type { Product } from '../pictures/ad.ts';
import type { Row } from '../tables.ts';

export const weekdays = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const;
export type Weekday = (typeof weekdays)[number];
/** The offset from the current week, and the weekday: "-1 sat" is last week's Saturday. "next sun" is never today. */
export type Day = `${number | 'next'} ${Weekday}`;
export type NameAndText = [name: string, words: string];

export interface PersonPlan {
  name: string;
  /** Absent for a member without an account. */
  email?: string;
  type?: Row<'members'>['memberType'];
  role?: Row<'members'>['role'];
  number?: string;
  position?: string;
  bio?: string;
  gender?: 'female' | 'male';
  birthYear?: number;
  /** The name of the member who may answer for this one. */
  familyOf?: string;
}

/** A game's result: set `innings`, `goals` or `periods`, depending on the sport, or only the `final` score. */
export interface ResultPlan {
  /** Baseball: the runs of each inning, ours first; x for a half that wasn't played. The plays are simulated. */
  innings?: [string, string];
  /** Baseball: the innings and stat lines were entered by hand, and no plays are recorded. */
  boxScore?: true;
  /** Baseball: with a designated hitter; in softball with DP and FLEX. */
  useDH?: true;
  final?: [us: number, opponent: number];
  /** Football: minute, scorer ("" for the opponent), who assisted. */
  goals?: [minute: number, scorer: string, assist?: string][];
  /** Other sports: the points of each period, set or bout. */
  periods?: [number, number][];
  recap?: string;
  mvp?: NameAndText;
  /** The number of album pictures of the game. */
  pictures?: number;
  comments?: NameAndText[];
}

export interface EventPlan {
  day: Day;
  /** Start time and hours: "18:30 2" starts at 18:30 and lasts two hours. Absent for an all-day event. */
  at?: string;
  days?: number;
  title: string;
  content?: string;
  place?: string;
  by?: string;
  /** The opponent's name; makes the event a game. */
  opponentName?: string;
  /** Individual sports: our players. They meet as many of the opponent's, in the order of its list. */
  players?: string[];
  season?: string;
  tournament?: string;
  equipment?: boolean;
  /** The number of attached pictures. */
  pictures?: number;
  /** The name of an attached PDF in `standin/pictures`. */
  document?: string;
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
  /** The candidate days and times of a date poll. */
  dates?: [Day, string][];
  /** The titles of the events that an attendance post asks about. */
  events?: string[];
  /** The probability that a member has voted on or liked the post. */
  responseRate?: number;
  comments?: NameAndText[];
}

interface FollowerPlan {
  name: string;
  email: string;
  gender?: 'female' | 'male';
  bio?: string;
  /** Makes the person a follower candidate of this kind instead of a follower. */
  as?: 'application' | 'invitation' | 'suggestion';
  label?: 'retired' | 'obog' | 'ghost' | 'invitees';
}

export interface TeamPlan {
  language: 'en' | 'ja' | 'es';
  team: Partial<Row<'teams'>> & { name: string; sportId: number };
  /** What the pictures show. */
  scene: 'baseball' | 'football' | 'hall';
  people: PersonPlan[];
  places: (Partial<Row<'locations'>> & { name: string })[];
  opponents: { name: string; description?: string; players?: string[] }[];
  seasons: { name: string; from: Day; to: Day }[];
  tournaments: string[];
  /** Events that repeat every week, from ten weeks ago to eight weeks ahead. */
  weekly: (Omit<EventPlan, 'day'> & { weekday: Weekday })[];
  events: EventPlan[];
  equipments: { name: string; description?: string; required?: boolean; owner?: string }[];
  posts: PostPlan[];
  followers: FollowerPlan[];
  /** Followers' messages, newest first. With a `status` the gift has been accepted. */
  gifts: {
    from: string;
    content: string;
    products?: (Omit<Row<'gifts'>['products'][number], 'images'> & { looks: Product })[];
    status?: 'IN_DELIVERY' | 'DELIVERED';
    comments?: NameAndText[];
  }[];
  /** The points on the team's card, if it has one. */
  points?: number;
  /** Chat rooms. A message is [minutes ago, sender's name ("" for the system), text]. */
  rooms: { name: string; members: string[]; messages: [number, string, string][] }[];
  /** E-mail addresses of users who have applied to join. */
  applicants: string[];
}
