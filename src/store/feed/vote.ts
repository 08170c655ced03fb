import type { PostRecord, PostVote } from '@/api/records';
import { checkStatus, del, get, post } from '@/api/rest';
import type { Loads } from '../kit/loads';
import { slice, storeData, storeError } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { heldPost, postPath } from '../shared/subjects';

/** The vote that is being cast or withdrawn. */
export type VoteState = Loads<unknown>;
const initial = (): VoteState => ({ loading: false, loaded: false, data: undefined });

const vote = slice('vote', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: storeData({ loading: false, loaded: true }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
});

export { vote as voteSlice };

const votesOf = ({ choices }: PostRecord, id: number) => choices.find((choice) => choice.id.Int64 === id)?.votes;
const mine = (votes: PostVote[] | undefined, { auth }: RootState) =>
  votes?.find(({ userId }) => userId.Int64 === auth.user?.id);

const reload = async (_: unknown, actions: Actions) => {
  const votes = actions.refreshVotes();
  actions.refreshPosts();
  await votes;
};
/** Votes that the server hasn't taken yet. */
const underWay = new Set<Promise<unknown>>();

/** The vote shows at once. */
export const selectChoice =
  (choiceId: number): Thunk =>
  async (dispatch, _, actions) => {
    const cast = dispatch(
      write(vote, {
        begin: 'LOAD',
        need: (s) => heldPost(s) && votesOf(s.post.data, choiceId),
        send: (s) => {
          actions.addVote(choiceId);
          return post(postPath(s, `/choices/${choiceId}/votes`));
        },
        then: reload,
      }),
    );
    underWay.add(cast);
    await cast;
    underWay.delete(cast);
  };

/** The vote goes at once. One that is still on its way there is withdrawn once the server has named it. */
export const unselectChoice =
  (choiceId: number): Thunk =>
  (dispatch, _, actions) =>
    dispatch(
      write(vote, {
        begin: 'LOAD',
        need: (s) => heldPost(s) && mine(votesOf(s.post.data, choiceId), s),
        send: async (s) => {
          let held = mine(votesOf(s.post.data, choiceId), s);
          actions.removeVote(choiceId);
          if (!held?.id.Int64) {
            await Promise.all(underWay);
            const stored = (await checkStatus(await get(postPath(s)))) as PostRecord;
            held = mine(votesOf(stored, choiceId), s);
          }
          if (!held) return;
          const reply = await del(postPath(s, `/choices/${choiceId}/votes/${held.id.Int64}`));
          return reply.status === 404 ? undefined : reply; // gone already: a new vote may have taken its place
        },
        then: reload,
      }),
    );
