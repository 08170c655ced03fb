// Member lists, single members, and the signed-in user's family in the team.
import type { MemberInput, TeamMemberRecord } from '../../src/api/records/index.ts';
import { inviteMember, joinTeam } from '../account/invitations.ts';
import { addFollower } from '../followers/followers.ts';
import { flag, isRecord, list, number, readFields, text } from '../kit/fieldTypes.ts';
import { HttpError, orNotFound, refuse } from '../kit/httpError.ts';
import { nullString } from '../kit/nullable.ts';
import { applyListQuery, readTableFields } from '../kit/resource.ts';
import type { RequestContext, RestCall, Router } from '../kit/router.ts';
import { readFiles } from '../kit/uploads.ts';
import { getMemberStats } from '../stats/members.ts';
import type { Row } from '../tables.ts';
import { translate } from '../texts.ts';
import {
  findMember,
  findMemberOrFormer,
  getMemberName,
  getMemberPicture,
  getMembers,
  getMembersAndGuests,
  getOwnRole,
  groupByMemberType,
} from './memberQueries.ts';

type Member = Row<'members'>;
const TEAM_PATH = 'teams/:teamId';

/**
 * Follows the user's links to member rows. A link may point to a member who has left or no longer
 * exists, and such members are dropped from the result.
 */
export const getFamilyMembers = (
  { store, teamId }: Pick<RequestContext, 'store' | 'teamId'>,
  userId: number,
): Member[] =>
  store
    .where('families', { teamId, userId })
    .map(({ teamMemberId }) => store.get('members', teamMemberId))
    .filter((member) => member !== undefined && !member.leftAt) as Member[];

/**
 * The record depends on who asks: isMyFamily tells whether the signed-in user is linked to this
 * member, while familyMembersCount counts the links of the member's own account and is 0 without
 * one. The account's email goes before the one typed for the member.
 */
function toMemberRecord(member: Member, context: RequestContext): TeamMemberRecord {
  const { store, user, teamId } = context;
  return {
    id: member.id,
    userId: member.userId,
    userName: getMemberName(store, member),
    userEmail: store.get('users', member.userId)?.email ?? member.email,
    userProfileImage: nullString(getMemberPicture(store, member)),
    role: member.role,
    memberType: member.memberType,
    number: member.number,
    position: member.position,
    bio: member.bio,
    isMyFamily: !!store.find('families', { teamId, userId: user.id, teamMemberId: member.id }),
    familyMembersCount: member.userId ? getFamilyMembers(context, member.userId).length : 0,
    pushNotification: member.pushNotification ?? false,
    emailNotification: member.emailNotification,
    ...(member.leftAt && { leftAt: member.leftAt }),
  };
}
/**
 * Statistics are included unless withoutStats is exactly 'true'; any other value keeps them.
 */
const toMemberRecordWithStats = (member: Member, call: RestCall) => ({
  ...toMemberRecord(member, call),
  ...(call.query.get('withoutStats') !== 'true' && getMemberStats(call, member)),
});

/**
 * The type demands one entry for each key of MemberInput, so a field added there fails to compile
 * until it is listed here. Types do not exist at run time, and this object supplies the names.
 */
const inputFields: Record<keyof MemberInput, true> = { number: true, position: true, bio: true };
const editableFields = [...(Object.keys(inputFields) as (keyof MemberInput)[]), 'name', 'role', 'memberType'] as const;

/** Only administrators may set a role other than guest. */
function readMemberInput(call: RestCall): Partial<Member> {
  const { email, userName } = call.body as { email?: unknown; userName?: unknown };
  const [picture] = readFiles((call.body as { files?: unknown }).files);
  // The role is taken out so that it returns only after the check below. Someone who is not an
  // administrator and sends 'administrator' gets no error: the role is dropped and the other
  // fields are still saved. A userName, if sent, overrides name because it is spread later.
  const { role, ...rest } = readTableFields('members', [...editableFields], call.body);
  return {
    ...rest,
    ...(userName !== undefined && { name: text.read(userName) }),
    ...(role && (role === 'guest' || getOwnRole(call) === 'administrator') && { role }),
    ...(text.read(email) && { email: text.read(email) }), // the app sends it empty when none was typed
    ...(picture && { profileImage: picture.url }),
  };
}
/** A member without an account has no account name to fall back on. */
function requireName({ language }: RestCall, { name, userId }: Partial<Member>) {
  // A name of spaces counts as empty. Members with an account pass in any case, since
  // getMemberName falls back on the account's name.
  if (!userId && !name?.trim())
    throw new HttpError(422, [{ fieldNames: ['name'], message: translate(language, 'empty') }]);
}
/**
 * Distinguishes three cases: without a 'family' key the link stays as it is, true adds it and
 * false removes it. Users cannot be linked to their own member row.
 */
function setFamily({ store, teamId, user, body }: RestCall, member: Member) {
  if (!isRecord(body) || !('family' in body) || member.userId === user.id) return;
  const link = { teamId, userId: user.id, teamMemberId: member.id };
  // Checked first so that sending true again does not add a second link.
  const linked = store.find('families', link);
  if (flag.read(body.family) && !linked) store.add('families', link);
  else if (!flag.read(body.family)) store.remove('families', link);
}

/**
 * Shared by the two ways of leaving: setting leftAt, which keeps the member's row, and deleting,
 * which removes it afterwards. It therefore does only what both need.
 */
function handleMemberLeaving(call: RestCall, member: Member) {
  const { store, query, user, teamId } = call;
  // Only an account's email is used, so a member without an account is not turned into a follower,
  // even with an email of their own.
  const email = store.get('users', member.userId)?.email;
  if (query.get('addFollower') === 'true' && email) addFollower(call, email);
  // Removes the links that any user has to this member, not just those of the caller.
  store.remove('families', { teamMemberId: member.id });
  store.remove('invitations', { teamMemberId: member.id });
  // Nobody counts on them any more, nor on their equipment.
  const now = new Date().toISOString();
  // Compares ISO strings, whose alphabetical order is also their order in time as long as both use
  // the same format and UTC. An event that has already started is not ahead, so its answers are
  // kept.
  const isAhead = ({ startsAt }: Row<'events'>) => startsAt > now;
  for (const { id: eventId } of store.where('events', { teamId }).filter(isAhead))
    store.remove('attendances', { eventId, teamMemberId: member.id });
  // A user who leaves on their own also gives up the links to their family in this team.
  if (member.userId === user.id) store.remove('families', { teamId, userId: user.id });
}

export function memberRoutes({ route }: Router) {
  // Each key becomes the last part of a path in the loop below, so renaming one changes the
  // address the client has to call.
  const lists = {
    teamMembersByTypes: getMembers,
    teamMembersWithAccountByTypes: (call: RestCall) => getMembers(call).filter(({ userId }) => userId),
    // Leaves out the signed-in user as well as the linked family, which leaves those who could
    // still be added as family.
    teamMembersWithoutMyFamilyByTypes: (call: RestCall) => {
      const familyIds = new Set(getFamilyMembers(call, call.user.id).map(({ id }) => id));
      return getMembers(call).filter(({ id, userId }) => !familyIds.has(id) && userId !== call.user.id);
    },
  };
  // Rows become records before the query is applied, because the search looks at userName, which
  // may come from the account and is not a column of the member row.
  const listRecords = (call: RestCall, rows: Member[]) =>
    applyListQuery(
      rows.map((member) => toMemberRecord(member, call)),
      call.query,
      { search: ['userName', 'number', 'position'] },
    );
  // The search works on records but the grouping needs rows, so the map connects them by id. If
  // rows 1, 2 and 3 come in and the search keeps 2, only row 2 is grouped and replaced by its
  // record. Within a group the order is that of the rows.
  const listRecordsByType = (call: RestCall, rows: Member[]) => {
    const recordsById = new Map(listRecords(call, rows).map((record) => [record.id, record]));
    return groupByMemberType(
      rows.filter(({ id }) => recordsById.has(id)),
      ({ id }) => recordsById.get(id)!,
    );
  };
  for (const [name, rows] of Object.entries(lists))
    route('GET', `${TEAM_PATH}/${name}`, (call) => listRecordsByType(call, rows(call)), 'member');
  const getGuests = (call: RequestContext) => getMembersAndGuests(call).filter(({ role }) => role === 'guest');
  // Guests get a key of their own, as getMembers leaves them out whatever their memberType. The
  // 'guest' list is present even when empty, while empty member types are omitted.
  route('GET', `${TEAM_PATH}/teamMembersAndGuestsByTypes`, (call) => ({
    ...listRecordsByType(call, getMembers(call)),
    guest: listRecords(call, getGuests(call)),
  }));
  route('GET', `${TEAM_PATH}/guestMembers`, (call) => getGuests(call).map((member) => toMemberRecord(member, call)));

  // Does not look at leftAt, so former members can still be opened and edited by id.
  const requireMember = ({ store, teamId }: RequestContext, id: number) =>
    orNotFound(store.find('members', { teamId, id }));
  route('GET', `${TEAM_PATH}/teamMembers/:id`, (call) =>
    toMemberRecordWithStats(requireMember(call, call.params.id), call),
  );
  // Prefers the current membership and falls back to a former one, so a user who left and came
  // back is shown as they are now.
  route('GET', `${TEAM_PATH}/users/:userId/teamMember`, (call) =>
    toMemberRecordWithStats(orNotFound(findMemberOrFormer(call, call.params.userId)), call),
  );
  route(
    'POST',
    `${TEAM_PATH}/teamMembers`,
    (call) => {
      const { store, teamId, user, body } = call;
      // Adds name and profileImage next to userName and userProfileImage. They hold the same
      // values, except that this picture stays a plain string.
      const toCreatedRecord = (member: Member) => ({
        ...toMemberRecord(member, call),
        name: getMemberName(store, member),
        profileImage: getMemberPicture(store, member),
      });
      // The presence of the key alone selects joining, which is possible only in a demo team.
      // Without it, the request adds a member who has no account yet.
      if (isRecord(body) && 'userId' in body) {
        if (orNotFound(store.get('teams', teamId)).teamType !== 'demo') refuse(403);
        return toCreatedRecord(joinTeam(call));
      }
      // The route is open to users outside the team, so membership has to be checked here.
      if (!findMember(call, user.id)) refuse(403);
      // Runs before the row is added, so a missing name leaves nothing behind. The family link
      // comes after it because it needs the new member's id.
      requireName(call, readMemberInput(call));
      const member = store.add('members', { teamId, ...readMemberInput(call) });
      setFamily(call, member);
      return toCreatedRecord(member);
    },
    'user',
  );
  route(
    'PUT',
    `${TEAM_PATH}/teamMembers`,
    (call) => {
      // A body that is not a list counts as an empty one, and the answer then reports 0
      // invitations.
      const people = (Array.isArray(call.body) ? call.body : []).map((item) =>
        readFields({ email: text, name: text }, item),
      );
      // Only a rough check: characters without spaces on both sides of an @. Entries that fail are
      // skipped without an error, and the message counts the remaining ones.
      const invitees = people.filter(({ email }) => /^\S+@\S+$/.test(email));
      for (const { email, name } of invitees) inviteMember(call, email, name);
      return { message: translate(call.language, 'invited', invitees.length) };
    },
    'administrator',
  );
  /** A member without an account can also be edited by their family. */
  const isEditableByFamily = (call: RestCall, { id, userId }: Member) =>
    !userId && getFamilyMembers(call, call.user.id).some((member) => member.id === id);
  route('PUT', `${TEAM_PATH}/teamMembers/:id`, (call) => {
    const old = requireMember(call, call.params.id);
    const { leftAt } = readFields({ leftAt: text }, call.body);
    const isOwn = old.userId === call.user.id;
    // Administrators may change anyone and users themselves. Family may edit a member who has no
    // account but may not set leftAt, so ending that membership takes an administrator.
    if (getOwnRole(call) !== 'administrator' && !isOwn && (leftAt || !isEditableByFamily(call, old))) refuse(403);
    // The old row is merged in so that a change of, say, the position alone does not fail for want
    // of a name.
    requireName(call, { ...old, ...readMemberInput(call) });
    // An empty leftAt is not passed on, so this route can set the date but not clear it.
    const member = call.store.update('members', old, { ...readMemberInput(call), ...(leftAt && { leftAt }) });
    setFamily(call, member);
    // Someone who is leaving gets no invitation, even if the email changed in the same request.
    // Otherwise a new email for a member without an account sends one, and the member's id ties it
    // to the existing row.
    if (leftAt) handleMemberLeaving(call, member);
    else if (!member.userId && member.email && member.email !== old.email)
      inviteMember(call, member.email, '', member.id);
    return toMemberRecordWithStats(member, call);
  });
  // Unlike setting leftAt, this removes the row and all the member's attendances, those of past
  // events included.
  route('DELETE', `${TEAM_PATH}/teamMembers/:id`, (call) => {
    const member = requireMember(call, call.params.id);
    // Stricter than editing: being family is not enough to delete a member without an account.
    if (getOwnRole(call) !== 'administrator' && member.userId !== call.user.id) refuse(403);
    handleMemberLeaving(call, member);
    call.store.remove('members', { id: member.id });
    call.store.remove('attendances', { teamMemberId: member.id });
  });
  route('PUT', `${TEAM_PATH}/emailNotification`, (call) => {
    const { emailNotification } = readFields({ emailNotification: flag }, call.body);
    // The row comes from the signed-in user, so nobody can change this setting for another member.
    // Those who have left get not found.
    const me = orNotFound(findMember(call, call.user.id));
    return toMemberRecord(call.store.update('members', me, { emailNotification }), call);
  });

  const listOwnFamily = (call: RestCall) =>
    getFamilyMembers(call, call.user.id).map((member) => toMemberRecord(member, call));
  route('GET', `${TEAM_PATH}/myFamilyMembers`, listOwnFamily);
  route('POST', `${TEAM_PATH}/myFamilyMembers`, (call) => {
    const { store, teamId, user } = call;
    // Adds to the existing family and does not replace it: ids missing from the list keep their
    // links and repeated ones are skipped. Each id has to belong to this team.
    for (const teamMemberId of list(number).read(call.body)) {
      const link = { teamId, userId: user.id, teamMemberId: requireMember(call, teamMemberId).id };
      if (!store.find('families', link)) store.add('families', link);
    }
    return listOwnFamily(call);
  });
  route('DELETE', `${TEAM_PATH}/myFamilyMembers/:id`, ({ store, user, teamId, params: { id } }) => {
    // The user's id is part of the condition, so only the caller's own link can be removed, and a
    // link that is already gone is no error here.
    store.remove('families', { teamId, userId: user.id, teamMemberId: id });
  });
  // Links are stored by user and not by member, so the member is first turned into its userId.
  route('GET', `${TEAM_PATH}/teamMembers/:teamMemberId/familyMembers`, (call) =>
    getFamilyMembers(call, requireMember(call, call.params.teamMemberId).userId).map((member) =>
      toMemberRecord(member, call),
    ),
  );
}
