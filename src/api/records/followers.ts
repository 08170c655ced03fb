export interface FollowerRecord {
  id: string;
}

export interface FollowerApplicationRecord {
  id: number;
  name: string;
  userName: string;
  profileImageUrl: string;
  bio: string;
}

/** Outcome of adding followers; `message` is shown. */
export interface FollowersResult {
  code: number;
  message: string;
}
