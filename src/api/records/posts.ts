// Posts and polls.
import type { NullBool, NullInt64, NullString } from './common';
import type { Attachment } from './events';

type PostType = 'post' | 'attendance' | 'poll' | 'info';

/** A vote on dates is a poll with "schedule" choices. */
type PollChoiceType = 'text' | 'schedule';

/** What users write in the forms of all kinds of post. Whatever is here is sent. */
export interface PostInput {
  title: string;
  content: string;
}

export interface PostRecord extends PostInput {
  id: number;
  /** `Valid` is false when the author is not a member. */
  userId: NullInt64;
  userName: NullString;
  userProfileImage: NullString;
  postType: PostType;
  multipleChoice: boolean;
  choiceAddable: boolean;
  pollEndsAt: string | null;
  choices: PostChoice[];
  votersCount: number;
  nonvotersCount: number;
  /** The signed-in user's reaction. */
  reaction: '' | 'like';
  reactionsCount: number;
  commentsCount: number;
  files: Attachment[];
  events: PostEvent[];
  createdAt: string;
}

export interface PostChoice {
  id: NullInt64;
  title: NullString;
  /** A `PollChoiceType`. */
  choiceType: NullString;
  /** The day of a "schedule" choice. */
  date: string;
  startsAt: string | null;
  endsAt: string | null;
  votes: PostVote[];
}

export interface PostVote {
  id: NullInt64;
  userId: NullInt64;
  name: NullString;
  profileImage: NullString;
}

/** An event embedded in a `PostRecord`. The endpoint that lists a post's events returns `EventRecord`s instead. */
export interface PostEvent {
  id: NullInt64;
  title: NullString;
  eventType: NullString;
  allDay: NullBool;
  startsAt: string;
  endsAt: string;
  nonrespondentsCount: NullInt64;
}

/** A choice as the choice endpoints return it: plain values, unlike `PostChoice`. */
export interface ChoiceRecord {
  id: number;
  postId: number;
  title: string;
  choiceType: PollChoiceType;
  date?: string;
  startsAt?: string | null;
  endsAt?: string | null;
}

export interface PostReaction {
  id: number;
  teamMemberId: number;
  userName: string;
  userProfileImage: NullString;
  number: string;
  position: string;
}
