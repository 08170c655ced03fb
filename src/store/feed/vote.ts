import type { PostRecord } from '@/api/records';
import { del, get, post } from '@/api/rest';
import { t } from '@/i18n/t';
import { ifSubject } from '../kit/ifSubject';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import type { LoadState } from '../kit/loads';
import type { ReadReply } from '../kit/request';
import { slice, storeData, storeError } from '../kit/slice';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, postPath } from '../shared/paths';
import { optimisticToggle } from './optimisticToggle';
import { postName } from './postForm';

/** The vote that is being cast or withdrawn. */
type VoteState = LoadState<unknown>;
const initial = (): VoteState => ({ loading: false, loaded: false, data: undefined });

const vote = slice('vote', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: storeData({ loading: false, loaded: true }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
});

export { vote as voteSlice };

const votesOf = ({ choices }: PostRecord, id: number) => choices.find((choice) => choice.id.Int64 === id)?.votes;
const ownVote = (poll: PostRecord, choiceId: number, { auth }: RootState) =>
  votesOf(poll, choiceId)?.find(({ userId }) => userId.Int64 === auth.user?.id);

const votesPath = (s: RootState, postId: number, choiceId: number) => postPath(s, `/choices/${choiceId}/votes`, postId);
const readOwnVote = async (s: RootState, readReply: ReadReply, postId: number, choiceId: number) =>
  ownVote(await readReply<PostRecord>(get(postPath(s, '', postId))), choiceId, s);

const queueOf = (postId: number) => `votes/${postId}`;

/** Waits for the poll's last queued vote: an earlier reload would hide the taps that are still to be sent. */
const reloadPoll =
  (postId: number): Thunk =>
  async (dispatch, _, actions, { queues }) => {
    if (queues.has(queueOf(postId))) return;
    actions.refreshPosts();
    await dispatch(ifSubject('post', postId, () => actions.refreshVotes(postId)));
  };

const voteOptions = (postId: number, choiceId: number) =>
  ({
    input: () => [postId, choiceId],
    failureText: (s: RootState) => t('notSaved.vote', { title: postName(s.post.data) }),
    queue: () => queueOf(postId),
    begin: 'LOAD',
    need: (s: RootState) => currentTeamId(s) && s.post.data.id === postId && votesOf(s.post.data, choiceId),
    then: (_: unknown, _actions: Actions, dispatch: Dispatch) => dispatch(reloadPoll(postId)),
  }) as const;

const withOptimisticVote =
  (postId: number, choiceId: number, isCast: boolean, send: WriteThunk): WriteThunk =>
  (dispatch, getState, actions) => {
    const show = (value: boolean) => {
      const s = getState();
      if (s.post.data.id !== postId || !!ownVote(s.post.data, choiceId, s) === value) return;
      if (value) actions.addVote(choiceId);
      else actions.removeVote(choiceId);
    };
    return dispatch(optimisticToggle(`vote/${getState().auth.user?.id}/${choiceId}`, isCast, show, send));
  };

export const selectChoice = (postId: number, choiceId: number): WriteThunk =>
  withOptimisticVote(
    postId,
    choiceId,
    true,
    write(vote, {
      ...voteOptions(postId, choiceId),
      overwrites: (s) => (s.post.data.multipleChoice ? `vote/${choiceId}` : `onlyVote/${postId}`),
      send: (s) => post(votesPath(s, postId, choiceId)),
      resend: async (s, readReply) =>
        (await readOwnVote(s, readReply, postId, choiceId)) ?? post(votesPath(s, postId, choiceId)),
    }),
  );

export const unselectChoice =
  (postId: number, choiceId: number): WriteThunk =>
  (dispatch, getState) => {
    // A vote that is only shown optimistically has no id yet, so it is looked up on the server.
    const withdraw = (knownId?: number) => async (s: RootState, readReply: ReadReply) => {
      const id = knownId || (await readOwnVote(s, readReply, postId, choiceId))?.id.Int64;
      return id ? ignoreNotFound(del(`${votesPath(s, postId, choiceId)}/${id}`)) : undefined;
    };
    const send = write(vote, {
      ...voteOptions(postId, choiceId),
      overwrites: () => `vote/${choiceId}`,
      send: withdraw(ownVote(getState().post.data, choiceId, getState())?.id.Int64),
      resend: withdraw(),
    });
    return dispatch(withOptimisticVote(postId, choiceId, false, send));
  };
