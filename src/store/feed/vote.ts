/*
 * Casts and withdraws the user's votes in the open poll. Each tap changes the shown poll
 * optimistically and sends a write through a queue that the whole poll shares. The write reads the
 * stored poll first where the shown one can't be relied on: at a retry, for a vote without an id,
 * and in a poll with a single choice, where the other vote has to go before the new one. After the
 * last queued write the poll is loaded again, whether it succeeded or failed.
 */
import type { PostRecord } from '@/api/records';
import { del, get, post } from '@/api/rest';
import { t } from '@/i18n/t';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import type { LoadState } from '../kit/loads';
import { slice, storeData, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { countEveryTap } from '../kit/writeRecipes';
import { optimisticToggle, type ToggleOptions } from '../shared/optimisticToggle';
import { currentTeamId, postPath } from '../shared/paths';
import { addVote, removeVote } from './post';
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

/**
 * Undefined if the post has no such choice. A choice without votes gives an empty array, which
 * still passes the check in `need`.
 */
const votesOf = ({ choices }: PostRecord, id: number) => choices.find((choice) => choice.id.Int64 === id)?.votes;
/**
 * Finds nothing without a signed-in user, as no vote has an undefined user id.
 */
const ownVote = (poll: PostRecord, choiceId: number, { auth }: RootState) =>
  votesOf(poll, choiceId)?.find(({ userId }) => userId.Int64 === auth.user?.id);

/**
 * One queue per poll, while the toggle below is named per choice: `votes/12` against `votes/12/5`.
 */
const queueOf = (postId: number) => `votes/${postId}`;

/** Waits for the poll's last queued vote: its numbers would go up and down before. */
const reloadPoll =
  (postId: number): Thunk<void> =>
  (_dispatch, _getState, _actions, { queues, freshness }) => {
    if (!queues.has(queueOf(postId))) freshness.changed(['pollChoice']);
  };

const setVote =
  (postId: number, choiceId: number, isCast: boolean): WriteThunk =>
  (dispatch, getState) => {
    // Read before the toggle is dispatched, because showing a withdrawal takes the vote and its id
    // out of the state.
    const shown = ownVote(getState().post.data, choiceId, getState());
    const isOnly = ({ post }: RootState) => !post.data.multipleChoice;

    const send = (options: ToggleOptions) =>
      write(vote, {
        ...options,
        failureText: (s) => t('notSaved.vote', { title: postName(s.post.data) }),
        ...countEveryTap(queueOf(postId), (s) => [isOnly(s) ? 'only' : choiceId]),
        begin: 'LOAD',
        // The user may have opened another post by the time the write's turn comes, and the checks
        // and the message read the open one.
        need: (s) => currentTeamId(s) && s.post.data.id === postId && votesOf(s.post.data, choiceId),
        async send(s, readReply, { mayBeStored }) {
          const readPoll = () => readReply<PostRecord>(get(postPath(s, '', postId)));
          const pathOf = (id: number) => postPath(s, `/choices/${id}/votes`, postId);
          const withdraw = (id: number, voteId: number) => ignoreNotFound(del(`${pathOf(id)}/${voteId}`));
          if (!isCast) {
            // A vote that only shows optimistically has no id yet.
            const id = (!mayBeStored && shown?.id.Int64) || ownVote(await readPoll(), choiceId, s)?.id.Int64;
            // No stored vote means that it is gone already, so there is nothing to send.
            return id ? withdraw(choiceId, id) : undefined;
          }
          // The short way: votes in a multiple-choice poll don't exclude each other, and a first
          // attempt can't have left one behind.
          if (!mayBeStored && !isOnly(s)) return post(pathOf(choiceId));
          const poll = await readPoll();
          // Another vote is left if its withdrawal has failed, or if it was cast on another device.
          for (const { id } of isOnly(s) ? poll.choices : []) {
            // With a vote on choice 3 and a tap on 4, the loop withdraws 3 and skips 4.
            const other = id.Int64 !== choiceId && ownVote(poll, id.Int64, s);
            if (!other) continue;
            // Awaited before the new vote is posted: if it fails, the error ends the write and no
            // second vote is added.
            await readReply(withdraw(id.Int64, other.id.Int64));
            dispatch(removeVote(id.Int64, postId));
          }
          // The poll was read before the withdrawals, but they never touch this choice. A vote
          // found here was stored earlier, and posting again would repeat it.
          return ownVote(poll, choiceId, s) || post(pathOf(choiceId));
        },
        then(reply, actions, scoped) {
          options.then(reply, actions, scoped);
          scoped(reloadPoll(postId));
        },
        // A failure reloads too, since a withdrawal may have gone through before it.
        otherwise(error, actions, scoped) {
          options.otherwise(error, actions, scoped);
          scoped(reloadPoll(postId));
        },
      });
    const show = (value: boolean) => (value ? addVote : removeVote)(choiceId, postId);
    return dispatch(optimisticToggle({ name: `${queueOf(postId)}/${choiceId}`, isOn: isCast, show, send }));
  };

export const selectChoice = (postId: number, choiceId: number) => setVote(postId, choiceId, true);
export const unselectChoice = (postId: number, choiceId: number) => setVote(postId, choiceId, false);
