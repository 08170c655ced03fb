// Followers of a team, and who has applied, was invited or may be worth asking.
import type { FollowerApplicationRecord, FollowersResult } from '../../src/api/records/index.ts';
import { fields, text } from '../kit/kinds.ts';
import { connection, type Page } from '../kit/paging.ts';
import { found } from '../kit/refusal.ts';
import { listed } from '../kit/resource.ts';
import type { Asking, Router } from '../kit/router.ts';
import type { Row } from '../tables.ts';
import { say } from '../texts.ts';

const T = 'teams/:teamId';
type Candidate = Row<'followerCandidates'>;

const follower = ({ id, username, name, bio, avatar }: Row<'followers'>) => ({
  id,
  username,
  name,
  bio,
  avatarUrl: avatar,
});
const candidate = ({ avatar, ...row }: Candidate) => ({ ...row, avatarUrl: avatar });
const candidates = ({ store, teamId }: Asking, kind: Candidate['kind']) =>
  store.where('followerCandidates', { kind, teamId });
const candidateOf = (asking: Asking, kind: Candidate['kind'], email: string) =>
  candidates(asking, kind).find((row) => row.email === email);

/** From the list of candidates, or the address alone. */
function follow(asking: Asking, email: string) {
  const { store, teamId } = asking;
  const old = store.where('followers', { teamId }).find((row) => row.email === email);
  if (old) return old;
  const user = store.find('users', { email });
  const [known] = store.remove('followerCandidates', { teamId, email });
  const {
    name = user?.name ?? '',
    username = email.split('@')[0]!,
    bio = '',
    avatar = user?.profileImage ?? '',
  } = known ?? {};
  return store.add('followers', { teamId, userId: user?.id ?? 0, email, name, username, bio, avatar });
}
function decide(asking: Asking, application: Candidate, approve: boolean) {
  if (approve) follow(asking, application.email);
  else asking.store.remove('followerCandidates', { id: application.id });
}
function invite(asking: Asking, email: string, label: string | null = null) {
  const { store, teamId } = asking;
  const old = store.where('followerCandidates', { teamId }).find((row) => row.email === email);
  if (old) store.change('followerCandidates', old, { kind: 'invitation' });
  else store.add('followerCandidates', { teamId, kind: 'invitation', email, name: email.split('@')[0], label });
}

export const followerFields = {
  getFollowers: ({ pageParam }: { pageParam: Page }, { store, teamId }: Asking) => {
    const rows = store.where('followers', { teamId });
    return { count: rows.length, ...connection(rows, pageParam, follower) };
  },
  getFollower: ({ id }: { id: string }, { store, teamId }: Asking) => {
    const row = store.find('followers', { teamId, id: Number(id) });
    return row ? follower(row) : null;
  },
  getFollowerApplications: (_: object, asking: Asking) => candidates(asking, 'application').map(candidate),
  getFollowerInvitations: (_: object, asking: Asking) => candidates(asking, 'invitation').map(candidate),
  getFollowerSuggestions: ({ count }: { count: number }, asking: Asking) =>
    candidates(asking, 'suggestion')
      .slice(0, count || undefined)
      .map(candidate),
  getFollowerApplication: ({ email }: { email: string }, asking: Asking) => {
    const row = candidateOf(asking, 'application', email);
    return row ? candidate(row) : null;
  },
  getFollowerInvitation: ({ email }: { email: string }, asking: Asking) => {
    const row = candidateOf(asking, 'invitation', email);
    return row ? candidate(row) : null;
  },
  createFollowers: ({ input }: { input: { email: string }[] }, asking: Asking) =>
    input.map(({ email }) => follower(follow(asking, email))),
  inviteFollowers: ({ input }: { input: { mailAddress: string; candidateType?: string | null }[] }, asking: Asking) => {
    for (const { mailAddress, candidateType } of input) invite(asking, mailAddress, candidateType);
    return { message: say(asking.language, 'invited', input.length), results: input.map(() => ({ failure: false })) };
  },
  deleteFollower: ({ id }: { id: string }, { store, teamId }: Asking) =>
    follower(found(store.remove('followers', { teamId, id: Number(id) })[0])),
  cancelFollowerInvitation: ({ email }: { email: string }, asking: Asking) => {
    decide(asking, found(candidateOf(asking, 'invitation', email)), false);
    return true;
  },
  approveFollowerApplication: ({ email, approve }: { email: string; approve: boolean }, asking: Asking) => {
    decide(asking, found(candidateOf(asking, 'application', email)), approve);
    return true;
  },
  rejectSuggestedFollower: ({ targetUserEmail }: { targetUserEmail: string }, asking: Asking) => {
    decide(asking, found(candidateOf(asking, 'suggestion', targetUserEmail)), false);
    return true;
  },
};

const application = ({ id, name, username, avatar, bio }: Candidate): FollowerApplicationRecord => ({
  id,
  name,
  userName: username,
  profileImageUrl: avatar,
  bio,
});

export function followerPaths({ route }: Router) {
  route('GET', `${T}/followers`, ({ store, teamId, query }) =>
    listed(store.where('followers', { teamId }), query, { search: ['name', 'username'] }).map((row) => ({
      ...follower(row),
      id: String(row.id),
    })),
  );
  route(
    'PUT',
    `${T}/followers`,
    (call): FollowersResult => {
      const sent = (Array.isArray(call.body) ? call.body : []).map((row) => fields({ email: text }, row).email);
      for (const email of sent.filter(Boolean)) follow(call, email);
      return { code: 200, message: say(call.language, 'invited', sent.length) };
    },
    'administrator',
  );
  const one = ({ store, teamId }: Asking, id: string) => found(store.find('followers', { teamId, id: Number(id) }));
  route('GET', `${T}/followers/:follower`, (call) => ({
    ...follower(one(call, call.params.follower)),
    id: call.params.follower,
  }));
  route(
    'DELETE',
    `${T}/followers/:follower`,
    (call) => {
      const { id } = one(call, call.params.follower);
      call.store.remove('followers', { id });
      return { id: String(id) };
    },
    'administrator',
  );
  const applicationOf = (call: Asking, id: number) =>
    found(candidates(call, 'application').find((row) => row.id === id));
  route('GET', `${T}/followerApplications`, (call) =>
    listed(candidates(call, 'application'), call.query, { search: ['name', 'username'] }).map(application),
  );
  route('GET', `${T}/followerApplications/:id`, (call) => application(applicationOf(call, call.params.id)));
  for (const approve of [true, false])
    route(
      'GET',
      `${T}/followerApplications/:applicationId/${approve ? 'approve' : 'disapprove'}`,
      (call) => {
        const row = applicationOf(call, call.params.applicationId);
        decide(call, row, approve);
        return application(row);
      },
      'administrator',
    );
}
