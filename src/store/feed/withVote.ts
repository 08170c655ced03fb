/*
 * Adds or removes the user's own vote in a copy of a poll, for the open post and for lists of
 * posts. The list reducers find the poll by its choice id and apply the same change as for a
 * single post. Nothing is mutated, and posts and choices that the vote doesn't concern keep their
 * identity.
 */
import type { NullString, PostRecord, PostVote } from '@/api/records';
import { set } from '../kit/slice';

export interface OwnVote {
  choiceId: number;
  user: { id: number; name: string; profileImage: NullString };
}

/**
 * Compares users and not vote ids, so it also finds an optimistic vote, whose id is still 0.
 */
const isOf =
  ({ user }: OwnVote) =>
  ({ userId }: PostVote) =>
    userId.Int64 === user.id;
const withVotes = (post: PostRecord, choiceId: number, change: (votes: PostVote[]) => PostVote[]): PostRecord => ({
  ...post,
  choices: post.choices.map((choice) =>
    choice.id.Int64 === choiceId ? { ...choice, votes: change(choice.votes) } : choice,
  ),
});

/** The poll with the user's vote for this choice. */
export function withVote(post: PostRecord, own: OwnVote): PostRecord {
  const { id, name, profileImage } = own.user;
  const vote: PostVote = {
    id: { Valid: false, Int64: 0 }, // known after the next load
    userId: { Valid: true, Int64: id },
    name: { Valid: true, String: name },
    profileImage,
  };
  // Adding twice changes nothing, so a repeated action can't count the user double.
  return withVotes(post, own.choiceId, (votes) => (votes.some(isOf(own)) ? votes : [...votes, vote]));
}
export const withoutVote = (post: PostRecord, own: OwnVote): PostRecord =>
  withVotes(post, own.choiceId, (votes) => votes.filter((vote) => !isOf(own)(vote)));

/**
 * Builds a reducer from either change. The action carries no post id, so a row without the choice
 * is left as it is.
 */
const inRows =
  (change: typeof withVote) =>
  <S extends { data: PostRecord[] }>(s: S, own: OwnVote): S => {
    const isPoll = ({ choices }: PostRecord) => choices.some(({ id }) => id.Int64 === own.choiceId);
    return set(s, { data: s.data.map((post) => (isPoll(post) ? change(post, own) : post)) } as Partial<S>);
  };
/** Lists follow the open poll: its page opens with their copy. */
export const votesInRows = { ADD_VOTE: inRows(withVote), REMOVE_VOTE: inRows(withoutVote) };
/**
 * These name the open post's actions and not a list's own, so that one vote reaches both.
 */
export const votesInRowsTypes = { ADD_VOTE: 'kolvane/post/ADD_VOTE', REMOVE_VOTE: 'kolvane/post/REMOVE_VOTE' };
