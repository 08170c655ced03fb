/*
 * Holds the REST list of followers, the rows of the e-mail form and the status message of the last
 * write. Suggested people are added over GraphQL by `createFollowers`, while typed addresses go
 * out over REST by `updateFollowers`. The same people also appear in the GraphQL queries, so after
 * a write both copies have to be brought up to date. Writes from elsewhere use this slice's
 * `UPDATE` actions and `replacePeople` too.
 */
import { CreateFollowersDocument, type CreateFollowersMutation } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { FollowerRecord, FollowersResult } from '@/api/records';
import { get, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { rowKey } from '@/utils/ids';
import { matchEmailRegex } from '@/utils/text';
import { type OffsetList, offsetActionCreators, offsetList, offsetReducers, pageQuery } from '../kit/offsetList';
import { appendRows } from '../kit/pagedList';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues } from '../kit/writeRecipes';
import { excerpt } from '../shared/failureTexts';
import { currentTeamId, teamPath } from '../shared/paths';
import { allFollowerQueries, followerQueries, refetchFollowerQueries } from './queries';

interface Followers extends OffsetList<FollowerRecord> {
  /** The rows of the e-mail form. */
  formData: { email: string; id: string }[];
  /** The result of the last write. The app shows its message once, wherever the user is by then. */
  status: FollowersResult;
}
const noStatus = { code: 0, message: '' };
const initial = (): Followers => ({ ...offsetList(), formData: [], status: noStatus });

const followers = slice('followers', initial, {
  ...offsetReducers<FollowerRecord, Followers>(),
  CREATE: { loading: true, error: undefined },
  // `createFollowers` doesn't fetch this list again, so the new rows have to be appended here.
  CREATE_SUCCESS: (s, { data }: { data: CreateFollowersMutation['createFollowers'] }) =>
    set(s, { loading: false, loaded: true, data: appendRows(s.data, data) }),
  CREATE_FAIL: storeError({ loading: false, loaded: false }),
  UPDATE: { loading: true, error: undefined },
  // The write's result becomes the message to show. Without a result the status is reset, so that
  // an older message doesn't come up again.
  UPDATE_SUCCESS: (s, { data }: { data: (FollowersResult & { wasDone?: boolean }) | undefined }) =>
    set(s, { loading: false, loaded: true, status: data ?? noStatus }),
  UPDATE_FAIL: storeError({ loading: false, loaded: false }),
  CREATE_DEFAULT: (s, { rows }: { rows: Followers['formData'] }) => set(s, { formData: rows, error: undefined }),
  // The code is fixed at 200, so this is for successes only; failures go through the `_FAIL`
  // actions.
  SET_STATUS: (s, { message }: { message: string }) => set(s, { status: { code: 200, message } }),
  CLEAR_STATUS: { status: noStatus },
  CLEAR: initial,
});

export { followers as followersSlice };

export const {
  fetch: fetchFollowers,
  more: fetchMoreFollowers,
  clear: clearFollowers,
} = offsetActionCreators(followers, (s) => s.followers, {
  need: currentTeamId,
  send: (s) => get(teamPath(s, `followers${pageQuery(s.followers)}`)),
});

export const clearFollowersStatus = () => followers.CLEAR_STATUS();
/**
 * The callback runs once per row, so the three blank rows are separate objects with a key each.
 * Their equal e-mail fields couldn't tell them apart.
 */
export const createDefaultFollowers = () =>
  followers.CREATE_DEFAULT({ rows: Array.from({ length: 3 }, () => ({ email: '', id: rowKey() })) });

/** For the pull to refresh of a page that shows suggestions. */
export const refreshFollowerSuggestions = (): Thunk => (_, getState) =>
  followerQueries(getState()).suggestions.refetch();

/** For a write about these addresses or ids. Writes about different people don't wait for each other. */
export const replacePeople = (people: readonly string[]) => ({
  ...replaceValues('followerCandidates', () => people),
  // Only the first entry names the record: `['a', 'b']` and `['a', 'c']` both give
  // `followerCandidates/a`. It stands after the spread so that it wins over a `record` from there.
  record: () => `followerCandidates/${people[0]}`,
});

/** Makes suggested people followers. */
export function createFollowers(people: readonly { email: string; name: string }[]): WriteThunk {
  const emails = people.map(({ email }) => email);
  const suggested = replacePeople(emails);
  // A person without a name is listed by address, so the failure text has an entry for everybody.
  const names = excerpt(people.map(({ name, email }) => name || email).join(', '));
  return write(followers, {
    input: () => emails,
    failureText: () => t('notSaved.followers', { names }),
    ...suggested,
    changes: 'follower',
    canRepeat: 'once', // who follows the team already stays as they are
    begin: 'CREATE',
    need: currentTeamId,
    async send(s, _readReply, info) {
      // Taken at sending time rather than from `emails`, because people who were rejected since
      // must not be added after all.
      const input = suggested.latest(s, info).map((email) => ({ email }));
      return (await request(CreateFollowersDocument, { input }, currentTeamId(s))).createFollowers;
    },
    then(added, _actions, dispatch, s) {
      // The refetch below leaves out the suggestions, so this edit is what removes the rows. It
      // goes by everybody who was asked for, not just by those in the reply.
      followerQueries(s).suggestions.edit(({ getFollowerSuggestions: rows }) => ({
        getFollowerSuggestions: rows.filter(({ email }) => !emails.includes(email)),
      }));
      // The message names those whom the server returned, which may be fewer than were asked for.
      const addedNames = excerpt(added.map(({ name, username }) => name || username).join(', '));
      dispatch(followers.SET_STATUS({ message: t('label.addedFollowers', { names: addedNames }) }));
      void refetchFollowerQueries(s, ['followers', 'summary', 'invitations']);
    },
  });
}

/**
 * Trimming comes first, so that two rows that differ only in outer spaces match the pattern and
 * count once. Rows that don't match are dropped without an error, and addresses that differ in
 * case stay separate.
 */
const typedEmails = (s: RootState) => [
  ...new Set(s.followers.formData.map(({ email }) => email.trim()).filter(matchEmailRegex)),
];

/** Sends the addresses of the e-mail form. */
export const updateFollowers = (): WriteThunk => (dispatch, getState) => {
  // Read once, before the write is made, because `replacePeople` needs the addresses up front. The
  // failure text then still names them if the form has changed meanwhile.
  const emails = typedEmails(getState());
  const invitees = replacePeople(emails);
  return dispatch(
    write(followers, {
      input: (s) => [s.followers.formData],
      failureText: () => t('notSaved.invitations', { emails: emails.join(', ') }),
      ...invitees,
      changes: 'follower',
      begin: 'UPDATE',
      need: currentTeamId,
      // The body is a bare array of `{ email }` objects, without the form rows' local ids.
      send: (s, _readReply, info) =>
        put(
          teamPath(s, 'followers'),
          invitees.latest(s, info).map((email) => ({ email })),
        ),
      then(_, actions, _dispatch, s) {
        // Followers are held twice, in this slice and in the GraphQL queries, so both reload.
        // Neither is awaited.
        void actions.fetchFollowers();
        void refetchFollowerQueries(s, allFollowerQueries);
      },
    }),
  );
};
