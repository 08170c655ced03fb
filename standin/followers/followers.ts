// A team's followers and follower candidates: applicants, invitees and suggestions.
import type { FollowerApplicationRecord, FollowersResult } from '../../src/api/records/index.ts';
import { readFields, text } from '../kit/fieldTypes.ts';
import { orNotFound } from '../kit/httpError.ts';
import { type PageParams, toConnection } from '../kit/paging.ts';
import { applyListQuery } from '../kit/resource.ts';
import type { RequestContext, Router } from '../kit/router.ts';
import type { Row } from '../tables.ts';
import { translate } from '../texts.ts';

/**
 * Keeps a team's followers and the people who may become followers, and offers both through
 * GraphQL resolvers and REST routes. Candidates share one table, where kind tells applications,
 * invitations and suggestions apart. resolveCandidate settles a candidate: approval goes through
 * addFollower, which carries the profile over into followers, and refusal deletes the row. Both
 * interfaces work on the same rows through these helpers and differ in the shape of their replies,
 * such as the text ids of the REST follower routes.
 */
const TEAM_PATH = 'teams/:teamId';
type Candidate = Row<'followerCandidates'>;

const toFollowerRecord = ({ id, username, name, bio, avatar }: Row<'followers'>) => ({
  id,
  username,
  name,
  bio,
  avatarUrl: avatar,
});
/**
 * Keeps the rest of the row, email and label included, whereas toFollowerRecord picks its fields.
 */
const toCandidateRecord = ({ avatar, ...row }: Candidate) => ({ ...row, avatarUrl: avatar });
const getCandidates = ({ store, teamId }: RequestContext, kind: Candidate['kind']) =>
  store.where('followerCandidates', { kind, teamId });
/**
 * Compares addresses exactly, so a difference in letter case means no match.
 */
const findCandidate = (context: RequestContext, kind: Candidate['kind'], email: string) =>
  getCandidates(context, kind).find((row) => row.email === email);

/**
 * Takes the profile from the matching candidate, else from the user with that address. Returns an existing follower as
 * is.
 */
export function addFollower(context: RequestContext, email: string) {
  const { store, teamId } = context;
  const old = store.where('followers', { teamId }).find((row) => row.email === email);
  if (old) return old;
  const user = store.find('users', { email });
  // remove hands back the deleted rows, so the candidate gives its profile and leaves the table in
  // one step, whatever its kind.
  const [candidate] = store.remove('followerCandidates', { teamId, email });
  // The defaults replace undefined alone: a candidate's empty name stays empty and does not fall
  // back to the user's. With neither candidate nor user, the name is '' and the username is the
  // part of the address before the @.
  const {
    name = user?.name ?? '',
    username = email.split('@')[0]!,
    bio = '',
    avatar = user?.profileImage ?? '',
  } = candidate ?? {};
  // userId 0 marks a follower whose address matched no user.
  return store.add('followers', { teamId, userId: user?.id ?? 0, email, name, username, bio, avatar });
}
function resolveCandidate(context: RequestContext, candidate: Candidate, approve: boolean) {
  if (approve) addFollower(context, candidate.email);
  else context.store.remove('followerCandidates', { id: candidate.id });
}
function inviteFollower(context: RequestContext, email: string, label: string | null = null) {
  const { store, teamId } = context;
  // Looks through each kind of candidate, so an applicant or a suggested person turns into an
  // invitation in the same row instead of getting a second one. label is used for new rows only.
  const old = store.where('followerCandidates', { teamId }).find((row) => row.email === email);
  if (old) store.update('followerCandidates', old, { kind: 'invitation' });
  else store.add('followerCandidates', { teamId, kind: 'invitation', email, name: email.split('@')[0], label });
}

export const followerResolvers = {
  getFenwixTeamDetailUrl: (_: object, { store, teamId }: RequestContext) =>
    store.get('teams', teamId)?.teamType === 'private' ? null : `https://www.fenwix.example/teams/${teamId}`,
  getFollowers: ({ pageParam }: { pageParam: PageParams }, { store, teamId }: RequestContext) => {
    const rows = store.where('followers', { teamId });
    return { count: rows.length, ...toConnection(rows, pageParam, toFollowerRecord) };
  },
  getFollower: ({ id }: { id: string }, { store, teamId }: RequestContext) => {
    const row = store.find('followers', { teamId, id: Number(id) });
    return row ? toFollowerRecord(row) : null;
  },
  getFollowerApplications: (_: object, context: RequestContext) =>
    getCandidates(context, 'application').map(toCandidateRecord),
  getFollowerInvitations: (_: object, context: RequestContext) =>
    getCandidates(context, 'invitation').map(toCandidateRecord),
  // A count of 0 becomes undefined, which slice reads as no limit: 3 gives the first three
  // suggestions, 0 gives them all.
  getFollowerSuggestions: ({ count }: { count: number }, context: RequestContext) =>
    getCandidates(context, 'suggestion')
      .slice(0, count || undefined)
      .map(toCandidateRecord),
  // Answers null when there is no such application, while the mutations below go through
  // orNotFound.
  getFollowerApplication: ({ email }: { email: string }, context: RequestContext) => {
    const row = findCandidate(context, 'application', email);
    return row ? toCandidateRecord(row) : null;
  },
  getFollowerInvitation: ({ email }: { email: string }, context: RequestContext) => {
    const row = findCandidate(context, 'invitation', email);
    return row ? toCandidateRecord(row) : null;
  },
  // Addresses are handled in turn, so one given twice yields the same follower twice but a single
  // row.
  createFollowers: ({ input }: { input: { email: string }[] }, context: RequestContext) =>
    input.map(({ email }) => toFollowerRecord(addFollower(context, email))),
  inviteFollowers: (
    { input }: { input: { mailAddress: string; candidateType?: string | null }[] },
    context: RequestContext,
  ) => {
    for (const { mailAddress, candidateType } of input) inviteFollower(context, mailAddress, candidateType);
    return {
      message: translate(context.language, 'invited', input.length),
      results: input.map(() => ({ failure: false })),
    };
  },
  // remove returns what it deleted, so with no match [0] is undefined and orNotFound takes over.
  // The teamId in the search keeps other teams' followers out of reach.
  deleteFollower: ({ id }: { id: string }, { store, teamId }: RequestContext) =>
    toFollowerRecord(orNotFound(store.remove('followers', { teamId, id: Number(id) })[0])),
  // Cancelling an invitation and rejecting a suggestion or an application all come down to
  // resolveCandidate with false. The kind given to findCandidate keeps each mutation to its own
  // list.
  cancelFollowerInvitation: ({ email }: { email: string }, context: RequestContext) => {
    resolveCandidate(context, orNotFound(findCandidate(context, 'invitation', email)), false);
    return true;
  },
  approveFollowerApplication: ({ email, approve }: { email: string; approve: boolean }, context: RequestContext) => {
    resolveCandidate(context, orNotFound(findCandidate(context, 'application', email)), approve);
    return true;
  },
  rejectSuggestedFollower: ({ targetUserEmail }: { targetUserEmail: string }, context: RequestContext) => {
    resolveCandidate(context, orNotFound(findCandidate(context, 'suggestion', targetUserEmail)), false);
    return true;
  },
};

/**
 * The REST shape: userName and profileImageUrl where toCandidateRecord has username and avatarUrl,
 * and no email.
 */
const toApplicationRecord = ({ id, name, username, avatar, bio }: Candidate): FollowerApplicationRecord => ({
  id,
  name,
  userName: username,
  profileImageUrl: avatar,
  bio,
});

export function followerRoutes({ route }: Router) {
  route('GET', `${TEAM_PATH}/followers`, ({ store, teamId, query }) =>
    applyListQuery(store.where('followers', { teamId }), query, { search: ['name', 'username'] }).map((row) => ({
      ...toFollowerRecord(row),
      id: String(row.id),
    })),
  );
  route(
    'PUT',
    `${TEAM_PATH}/followers`,
    (call): FollowersResult => {
      // A body that is not a list is treated as empty, and blank addresses are left out before
      // addFollower runs.
      const emails = (Array.isArray(call.body) ? call.body : []).map((row) => readFields({ email: text }, row).email);
      for (const email of emails.filter(Boolean)) addFollower(call, email);
      return { code: 200, message: translate(call.language, 'invited', emails.length) };
    },
    'administrator',
  );
  const requireFollower = ({ store, teamId }: RequestContext, id: string) =>
    orNotFound(store.find('followers', { teamId, id: Number(id) }));
  route('GET', `${TEAM_PATH}/followers/:follower`, (call) => ({
    ...toFollowerRecord(requireFollower(call, call.params.follower)),
    id: call.params.follower,
  }));
  route(
    'DELETE',
    `${TEAM_PATH}/followers/:follower`,
    (call) => {
      const { id } = requireFollower(call, call.params.follower);
      call.store.remove('followers', { id });
      return { id: String(id) };
    },
    'administrator',
  );
  // Searches applications alone, so the id of an invitation or a suggestion is not found although
  // it lies in the same table.
  const requireApplication = (call: RequestContext, id: number) =>
    orNotFound(getCandidates(call, 'application').find((row) => row.id === id));
  route('GET', `${TEAM_PATH}/followerApplications`, (call) =>
    applyListQuery(getCandidates(call, 'application'), call.query, { search: ['name', 'username'] }).map(
      toApplicationRecord,
    ),
  );
  route('GET', `${TEAM_PATH}/followerApplications/:id`, (call) =>
    toApplicationRecord(requireApplication(call, call.params.id)),
  );
  // Registers two routes with one handler body; each pass has its own `approve`, which sets both
  // the end of the path and the outcome.
  for (const approve of [true, false])
    route(
      'GET',
      `${TEAM_PATH}/followerApplications/:applicationId/${approve ? 'approve' : 'disapprove'}`,
      (call) => {
        // Fetched before resolving, because the row may be gone from the table by the time the
        // reply is built.
        const row = requireApplication(call, call.params.applicationId);
        resolveCandidate(call, row, approve);
        return toApplicationRecord(row);
      },
      'administrator',
    );
}
