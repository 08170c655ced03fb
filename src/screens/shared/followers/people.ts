// The server's followers and candidates, as rows and profiles show them.
import { translateDynamic } from '@/i18n/t';
import { thumbnail } from '@/utils/images';

export interface FollowerPerson {
  name?: string | null;
  /** The line below the name. */
  label?: string | null;
  avatarUrl?: string | null;
  bio?: string | null;
}

export interface FollowerCandidate extends FollowerPerson {
  /** The same as `email`; it keys the row. */
  id: string;
  email: string;
  name: string;
  /** The server's label, which is sent back with an invitation. */
  candidateType: string | null;
  /** When the invitation was last sent. */
  updatedAt?: string | null;
}
type CandidateReply = Omit<FollowerCandidate, 'id' | 'candidateType'>;

/** A follower without a name goes by their user name. */
export const toFollower = <T extends { name: string; username: string }>(follower: T) => ({
  ...follower,
  name: follower.name || follower.username,
  label: follower.name ? follower.username : undefined,
});

/** An applicant's label is shown as the server sends it. */
export const toApplicant = (reply: CandidateReply): FollowerCandidate => ({
  ...reply,
  id: reply.email,
  candidateType: reply.label ?? null,
});

/** Somebody who is suggested or invited. Their label is a code that says why. */
export const toCandidate = (reply: CandidateReply): FollowerCandidate => ({
  ...toApplicant(reply),
  label: translateDynamic(`followerCandidateType.${reply.label || 'invitees'}`),
});

/** A picture in the image service's media folder can't be transformed again. */
export const pictureOf = ({ avatarUrl }: FollowerPerson) =>
  avatarUrl ? (avatarUrl.includes('/image/upload/media') ? avatarUrl : thumbnail(avatarUrl)) : undefined;
