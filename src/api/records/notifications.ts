export interface Todo {
  id: number;
  content: string;
  destinationObject: DestinationObject;
  destinationId: number;
  /** For "follower_message", "follower_message_comment" and "match_offer", whose ids are strings. */
  destinationStrId: string;
}

export interface Notification extends Todo {
  createdAt: string;
  /** Set when the list is opened. */
  isSeen: boolean;
  /** Set when the notification is opened. */
  isRead: boolean;
}

export type DestinationObject =
  | 'post'
  | 'event'
  | 'football_score'
  | 'futsal_score'
  | 'womens_lacrosse_score'
  | 'mens_lacrosse_score'
  | 'baseball_score'
  | 'final_score'
  | 'team_member'
  | 'team_member_application'
  | 'referrals'
  | 'follower_application'
  | 'follower_message'
  | 'follower_message_comment'
  | 'match_offer';
