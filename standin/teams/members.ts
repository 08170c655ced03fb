// Members: their lists, the single member, and the signed-in user's family in the team.
import type { TeamMemberRecord } from '../../src/api/records/index.ts';
import { invite, join } from '../account/invitations.ts';
import { fields, flag, isRecord, list, number, text } from '../kit/kinds.ts';
import { found, Refusal, refuse } from '../kit/refusal.ts';
import { given, listed } from '../kit/resource.ts';
import type { Asking, Call, Router } from '../kit/router.ts';
import { filesIn } from '../kit/uploads.ts';
import { nullText } from '../kit/wire.ts';
import { seasonStats } from '../stats/members.ts';
import type { Row } from '../tables.ts';
import { say } from '../texts.ts';
import { byType, memberOf, members, myRole, nameOf, pictureOf, present } from './people.ts';

type Member = Row<'members'>;
const T = 'teams/:teamId';

export const family = ({ store, teamId }: Pick<Asking, 'store' | 'teamId'>, userId: number): Member[] =>
  store
    .where('families', { teamId, userId })
    .map(({ teamMemberId }) => store.get('members', teamMemberId))
    .filter((member) => member !== undefined && !member.leftAt) as Member[];

function memberRecord(member: Member, asking: Asking): TeamMemberRecord {
  const { store, user, teamId } = asking;
  return {
    id: member.id,
    userId: member.userId,
    userName: nameOf(store, member),
    userEmail: store.get('users', member.userId)?.email ?? member.email,
    userProfileImage: nullText(pictureOf(store, member)),
    role: member.role,
    memberType: member.memberType,
    number: member.number,
    position: member.position,
    bio: member.bio,
    isMyFamily: !!store.find('families', { teamId, userId: user.id, teamMemberId: member.id }),
    familyMembersCount: member.userId ? family(asking, member.userId).length : 0,
    pushNotification: member.pushNotification ?? false,
    emailNotification: member.emailNotification,
    ...(member.leftAt && { leftAt: member.leftAt }),
  };
}
/** The same with the records of all seasons. */
const withStats = (member: Member, call: Call) => ({
  ...memberRecord(member, call),
  ...(call.query.get('withoutStats') !== 'true' && seasonStats(call, member)),
});

const changeable = ['name', 'number', 'position', 'bio', 'role', 'memberType'] as const;

/** The member as a form or a changed record has it. Only administrators give roles. */
function sent(call: Call): Partial<Member> {
  const { email, userName } = call.body as { email?: unknown; userName?: unknown };
  const [picture] = filesIn((call.body as { files?: unknown }).files);
  const { role, ...rest } = given('members', [...changeable], call.body);
  return {
    ...rest,
    ...(userName !== undefined && { name: text.read(userName) }),
    ...(role && (role === 'guest' || myRole(call) === 'administrator') && { role }),
    ...(text.read(email) && { email: text.read(email) }), // the app sends it empty when none was typed
    ...(picture && { profileImage: picture.url }),
  };
}
/** A member without an account has no other name to go by. */
function requireName({ language }: Call, { name, userId }: Partial<Member>) {
  if (!userId && !name?.trim()) throw new Refusal(422, [{ fieldNames: ['name'], message: say(language, 'empty') }]);
}
function setFamily({ store, teamId, user, body }: Call, member: Member) {
  if (!isRecord(body) || !('family' in body) || member.userId === user.id) return;
  const link = { teamId, userId: user.id, teamMemberId: member.id };
  const linked = store.find('families', link);
  if (flag.read(body.family) && !linked) store.add('families', link);
  else if (!flag.read(body.family)) store.remove('families', link);
}

function remove({ store, query, user, teamId }: Call, member: Member) {
  const email = store.get('users', member.userId)?.email;
  if (query.get('addFollower') === 'true' && email)
    store.add('followers', { teamId, userId: member.userId, email, name: nameOf(store, member) });
  store.remove('families', { teamMemberId: member.id });
  if (member.userId === user.id) store.remove('families', { teamId, userId: user.id });
}

export function memberPaths({ route }: Router) {
  const lists = {
    teamMembersByTypes: members,
    teamMembersWithAccountByTypes: (call: Call) => members(call).filter(({ userId }) => userId),
    teamMembersWithoutMyFamilyByTypes: (call: Call) => {
      const mine = new Set(family(call, call.user.id).map(({ id }) => id));
      return members(call).filter(({ id, userId }) => !mine.has(id) && userId !== call.user.id);
    },
  };
  const named = (call: Call, rows: Member[]) =>
    listed(
      rows.map((member) => memberRecord(member, call)),
      call.query,
      { search: ['userName', 'number', 'position'] },
    );
  const grouped = (call: Call, rows: Member[]) => {
    const shown = new Map(named(call, rows).map((record) => [record.id, record]));
    return byType(
      rows.filter(({ id }) => shown.has(id)),
      ({ id }) => shown.get(id)!,
    );
  };
  for (const [name, rows] of Object.entries(lists))
    route('GET', `${T}/${name}`, (call) => grouped(call, rows(call)), 'member');
  const guests = (call: Asking) => present(call).filter(({ role }) => role === 'guest');
  route('GET', `${T}/teamMembersAndGuestsByTypes`, (call) => ({
    ...grouped(call, members(call)),
    guest: named(call, guests(call)),
  }));
  route('GET', `${T}/guestMembers`, (call) => guests(call).map((member) => memberRecord(member, call)));

  const one = ({ store, teamId }: Asking, id: number) => found(store.find('members', { teamId, id }));
  route('GET', `${T}/teamMembers/:id`, (call) => withStats(one(call, call.params.id), call));
  route('GET', `${T}/users/:userId/teamMember`, (call) => withStats(found(memberOf(call, call.params.userId)), call));
  route(
    'POST',
    `${T}/teamMembers`,
    (call) => {
      const { store, teamId, user, body } = call;
      const created = (member: Member) => ({
        ...memberRecord(member, call),
        name: nameOf(store, member),
        profileImage: pictureOf(store, member),
      });
      if (isRecord(body) && 'userId' in body) {
        if (found(store.get('teams', teamId)).teamType !== 'demo') refuse(403);
        return created(memberOf(call, user.id) ?? join(call));
      }
      if (!memberOf(call, user.id)) refuse(403);
      requireName(call, sent(call));
      const member = store.add('members', { teamId, ...sent(call) });
      setFamily(call, member);
      return created(member);
    },
    'user',
  );
  route(
    'PUT',
    `${T}/teamMembers`,
    (call) => {
      const people = (Array.isArray(call.body) ? call.body : []).map((one) => fields({ email: text, name: text }, one));
      const invitees = people.filter(({ email }) => /^\S+@\S+$/.test(email));
      for (const { email, name } of invitees) invite(call, email.trim().toLowerCase(), name);
      return { message: say(call.language, 'invited', invitees.length) };
    },
    'administrator',
  );
  /** A member without an account can also be edited by their family. */
  const isEditableByFamily = (call: Call, { id, userId }: Member) =>
    !userId && family(call, call.user.id).some((member) => member.id === id);
  route('PUT', `${T}/teamMembers/:id`, (call) => {
    const old = one(call, call.params.id);
    const { leftAt } = fields({ leftAt: text }, call.body);
    const isOwn = old.userId === call.user.id;
    if (myRole(call) !== 'administrator' && !isOwn && (leftAt || !isEditableByFamily(call, old))) refuse(403);
    requireName(call, { ...old, ...sent(call) });
    const member = call.store.change('members', old, { ...sent(call), ...(leftAt && { leftAt }) });
    setFamily(call, member);
    if (leftAt) remove(call, member);
    else if (!member.userId && member.email && member.email !== old.email) invite(call, member.email, '', member.id);
    return withStats(member, call);
  });
  route('DELETE', `${T}/teamMembers/:id`, (call) => {
    const member = one(call, call.params.id);
    if (myRole(call) !== 'administrator' && member.userId !== call.user.id) refuse(403);
    remove(call, member);
    call.store.remove('members', { id: member.id });
    call.store.remove('attendances', { teamMemberId: member.id });
  });
  route('PUT', `${T}/emailNotification`, (call) => {
    const { emailNotification } = fields({ emailNotification: flag }, call.body);
    const me = found(memberOf(call, call.user.id));
    return memberRecord(call.store.change('members', me, { emailNotification }), call);
  });

  const myFamily = (call: Call) => family(call, call.user.id).map((member) => memberRecord(member, call));
  route('GET', `${T}/myFamilyMembers`, myFamily);
  route('POST', `${T}/myFamilyMembers`, (call) => {
    const { store, teamId, user } = call;
    for (const teamMemberId of list(number).read(call.body)) {
      const link = { teamId, userId: user.id, teamMemberId: one(call, teamMemberId).id };
      if (!store.find('families', link)) store.add('families', link);
    }
    return myFamily(call);
  });
  route('DELETE', `${T}/myFamilyMembers/:id`, ({ store, user, teamId, params: { id } }) => {
    store.remove('families', { teamId, userId: user.id, teamMemberId: id });
  });
  route('GET', `${T}/teamMembers/:teamMemberId/familyMembers`, (call) =>
    family(call, one(call, call.params.teamMemberId).userId).map((member) => memberRecord(member, call)),
  );
}
