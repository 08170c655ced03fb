import type { NullString } from './common';

export interface ReferralProgram {
  isActive: boolean;
  promotionalText: string;
  /** One rule per line. */
  descriptionText: string;
  /** "TeamName" and "ReferralCode" in it are replaced. */
  shareText: string;
  startsAt?: string;
  endsAt?: string;
}

/** A team that the current team referred. */
export interface Referral {
  id: number;
  name: string;
  logo: NullString;
  membersCount: number;
  /** Set once the goal is reached. */
  achievedAt?: string;
  /** Set once the reward is given. */
  incentivizedAt?: string;
}
