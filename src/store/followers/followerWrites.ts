// The GraphQL writes about followers and candidates. A candidate is known by their e-mail address.
import {
  ApproveFollowerApplicationDocument,
  CancelFollowerInvitationDocument,
  DeleteFollowerDocument,
  FetchFollowerApplicationDocument,
  FetchFollowerDetailDocument,
  FetchFollowerInvitationDocument,
  FetchFollowerSuggestionsDocument,
  InviteFollowersDocument,
  RejectSuggestedFollowerDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { type WriteThunk, write } from '../kit/write';
import { sendOnce } from '../kit/writeRecipes';
import { excerpt, notDeletedText } from '../shared/failureTexts';
import { currentTeamId } from '../shared/paths';
import { followersSlice, replacePeople } from './followers';
import {
  ALL_SUGGESTIONS,
  allFollowerQueries,
  type FollowerQuery,
  followerQueries,
  refetchFollowerQueries,
} from './queries';

interface Candidate {
  email: string;
  name: string;
}

interface FollowerWrite<Reply> {
  /** The operation and its variables. A second tap with the same ones joins the first. */
  input: readonly unknown[];
  /** The addresses, or the ids, of those whom it is about. */
  about: readonly string[];
  failureText: string;
  /** `about` lacks those who were rejected, or whose invitation was cancelled, since. */
  send: (teamId: number | undefined, about: readonly string[]) => Promise<Reply>;
  /** Whether somebody else was faster, or an earlier attempt whose reply was lost has done it. */
  isDone?: (teamId?: number) => Promise<boolean>;
  /** Shown after success. There is no reply if it was done already. */
  message?: (reply?: Reply) => string | undefined;
  /** Takes the row out of its list, so that it can't be acted on while the lists reload. */
  edit?: (queries: ReturnType<typeof followerQueries>) => void;
  /** The lists that it changes. If somebody else was faster, all load again: an invitee may be a follower by now. */
  refetch: readonly FollowerQuery[];
}

function followerWrite<Reply>(options: FollowerWrite<Reply>): WriteThunk {
  const { send, isDone, message, edit, refetch } = options;
  const toStatus = (reply?: Reply) => ({ code: 200, message: message?.(reply) ?? '' });
  const people = replacePeople(options.about);
  return write(followersSlice, {
    input: () => options.input,
    failureText: () => options.failureText,
    ...people,
    changes: refetch.length ? 'follower' : [],
    begin: 'UPDATE',
    need: currentTeamId,
    canRepeat: isDone && 'once',
    ...sendOnce({
      find: async (s) => (await isDone?.(currentTeamId(s))) && { ...toStatus(), wasDone: true },
      send: async (s, _readReply, info) => toStatus(await send(currentTeamId(s), people.latest(s, info))),
    }),
    then(result, _actions, _dispatch, s) {
      edit?.(followerQueries(s));
      void refetchFollowerQueries(s, result?.wasDone ? allFollowerQueries : refetch);
    },
  });
}

const without = <Row extends { email: string }>(rows: Row[], email: string) =>
  rows.filter((row) => row.email !== email);

/** Sends invitations, or sends one again. `candidateType` is the server's label of the candidate. */
export function inviteFollowers(people: readonly { email: string; candidateType?: string | null }[]) {
  const emails = people.map(({ email }) => email);
  return followerWrite({
    input: ['invite', ...emails],
    about: emails,
    failureText: t('notSaved.invitations', { emails: excerpt(emails.join(', ')) }),
    send(teamId, about) {
      const input = people
        .filter(({ email }) => about.includes(email))
        .map(({ email, candidateType }) => ({ mailAddress: email, candidateType: candidateType ?? undefined }));
      return request(InviteFollowersDocument, { input }, teamId);
    },
    message: (reply) => reply?.inviteFollowers.message,
    refetch: ['summary', 'invitations', 'suggestions'],
  });
}

export const cancelFollowerInvitation = ({ email, name }: Candidate) =>
  followerWrite({
    input: ['cancel', email],
    about: [email],
    failureText: t('notSaved.invitationCancel', { name }),
    send: (teamId) => request(CancelFollowerInvitationDocument, { email }, teamId),
    isDone: async (teamId) =>
      !(await request(FetchFollowerInvitationDocument, { email }, teamId)).getFollowerInvitation,
    edit: ({ invitations }) =>
      invitations.edit((data) => ({ getFollowerInvitations: without(data.getFollowerInvitations, email) })),
    refetch: ['summary'],
  });

export const answerFollowerApplication = ({ email, name }: Candidate, approve: boolean) =>
  followerWrite({
    input: ['answer', email, approve],
    about: [email],
    failureText: t('notSaved.followerAnswer', { name }),
    send: (teamId) => request(ApproveFollowerApplicationDocument, { email, approve }, teamId),
    isDone: async (teamId) =>
      !(await request(FetchFollowerApplicationDocument, { email }, teamId)).getFollowerApplication,
    message(reply) {
      if (!reply) return t('label.alreadyAnswered'); // nobody can tell how
      return t(approve ? 'approvedFollowerApplication' : 'disapprovedFollowerApplication', { userName: name });
    },
    edit: ({ applications }) =>
      applications.edit((data) => ({ getFollowerApplications: without(data.getFollowerApplications, email) })),
    refetch: ['summary', 'followers'],
  });

/** `isAnnounced` is for a page that closes before the reply; in a list the row just goes. */
export const rejectSuggestedFollower = ({ email, name }: Candidate, { isAnnounced = false } = {}) =>
  followerWrite({
    input: ['reject', email],
    about: [email],
    failureText: notDeletedText(name),
    send: (teamId) => request(RejectSuggestedFollowerDocument, { targetUserEmail: email }, teamId),
    async isDone(teamId) {
      const { getFollowerSuggestions } = await request(FetchFollowerSuggestionsDocument, ALL_SUGGESTIONS, teamId);
      return getFollowerSuggestions.every((row) => row.email !== email);
    },
    message: () => (isAnnounced ? t('removeSuggestionToast') : undefined),
    edit: ({ suggestions }) =>
      suggestions.edit((data) => ({ getFollowerSuggestions: without(data.getFollowerSuggestions, email) })),
    refetch: [],
  });

export const removeFollower = (id: string) =>
  followerWrite({
    input: ['remove', id],
    about: [id],
    failureText: t('notSaved.followerRemoval'),
    send: (teamId) => request(DeleteFollowerDocument, { id }, teamId),
    isDone: async (teamId) => !(await request(FetchFollowerDetailDocument, { id }, teamId)).getFollower,
    edit: ({ followers }) =>
      followers.edit(({ getFollowers: page }) => ({
        getFollowers: { ...page, edges: page.edges.filter(({ node }) => node.id !== id) },
      })),
    refetch: ['followers'],
  });
