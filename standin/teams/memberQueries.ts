// Looks up members, and their names and pictures, for other features' records.
import type { MemberType, NullString } from '../../src/api/records/index.ts';
import { nullString } from '../kit/nullable.ts';
import type { RequestContext } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';

type Member = Row<'members'>;
type TeamContext = Pick<RequestContext, 'store' | 'teamId'>;

/** Excludes those who have left the team. */
export const getMembersAndGuests = ({ store, teamId }: TeamContext): Member[] =>
  store.where('members', { teamId }).filter(({ leftAt }) => !leftAt);
/** Excludes guests and those who have left: these are the members who answer events and polls. */
export const getMembers = (context: TeamContext): Member[] =>
  getMembersAndGuests(context).filter(({ role }) => role !== 'guest');
export const findMember = ({ store, teamId }: TeamContext, userId: number): Member | undefined =>
  userId ? store.where('members', { teamId, userId }).find(({ leftAt }) => !leftAt) : undefined;
/** Also finds who has left the team, as their records stay. */
export const findMemberOrFormer = (context: TeamContext, userId: number): Member | undefined =>
  findMember(context, userId) ??
  (userId ? context.store.find('members', { teamId: context.teamId, userId }) : undefined);
export const getOwnRole = (context: RequestContext) => findMember(context, context.user.id)?.role;

/** The member's name in the team, falling back to the account's. `getMemberPicture` does the same. */
export const getMemberName = (store: Store, { name, userId }: Member) =>
  name || (store.get('users', userId)?.name ?? '');
export const getMemberPicture = (store: Store, { profileImage, userId }: Member) =>
  profileImage || (store.get('users', userId)?.profileImage ?? '');

/** Empty strings for an unknown id. */
export function getMemberProfile(store: Store, teamMemberId: number) {
  const member = store.get('members', teamMemberId);
  return member
    ? { name: getMemberName(store, member), picture: getMemberPicture(store, member) }
    : { name: '', picture: '' };
}

/** The user's name and picture in this team, or the account's if the user was never a member. */
export function getUserProfile(context: TeamContext, userId: number) {
  const member = findMemberOrFormer(context, userId);
  const user = context.store.get('users', userId);
  return {
    name: member ? getMemberName(context.store, member) : (user?.name ?? ''),
    picture: member ? getMemberPicture(context.store, member) : (user?.profileImage ?? ''),
  };
}
export function getAuthorFields(
  context: TeamContext,
  userId: number,
): { userId: number; userName: string; userProfileImage: NullString } {
  const { name, picture } = getUserProfile(context, userId);
  return { userId, userName: name, userProfileImage: nullString(picture) };
}

export const toMemberListItem = (store: Store, member: Member) => ({
  id: member.id,
  userId: member.userId,
  teamMemberId: member.id,
  userName: getMemberName(store, member),
  userProfileImage: nullString(getMemberPicture(store, member)),
  number: member.number,
  position: member.position,
});

const memberTypes: MemberType[] = ['player', 'coach', 'ob', 'family', 'staff'];
export const groupByMemberType = <Item>(
  rows: Member[],
  toItem: (member: Member) => Item,
): Partial<Record<MemberType, Item[]>> =>
  Object.fromEntries(
    memberTypes
      .map((type) => [type, rows.filter(({ memberType }) => memberType === type).map(toItem)] as const)
      .filter(([, items]) => items.length),
  );
