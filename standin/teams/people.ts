// Members as other records name them.
import type { MemberType, NullString } from '../../src/api/records/index.ts';
import type { Asking } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { nullText } from '../kit/wire.ts';
import type { Row } from '../tables.ts';

type Member = Row<'members'>;
type Place = Pick<Asking, 'store' | 'teamId'>;

/** All who are in the team today, guests included. */
export const present = ({ store, teamId }: Place): Member[] =>
  store.where('members', { teamId }).filter(({ leftAt }) => !leftAt);
/** Who answers events and polls. */
export const members = (place: Place): Member[] => present(place).filter(({ role }) => role !== 'guest');
export const memberOf = ({ store, teamId }: Place, userId: number): Member | undefined =>
  userId ? store.where('members', { teamId, userId }).find(({ leftAt }) => !leftAt) : undefined;
export const myRole = (asking: Asking) => memberOf(asking, asking.user.id)?.role;

/** A member goes by the name and picture of the team, else by those of the account. */
export const nameOf = (store: Store, { name, userId }: Member) => name || (store.get('users', userId)?.name ?? '');
export const pictureOf = (store: Store, { profileImage, userId }: Member) =>
  profileImage || (store.get('users', userId)?.profileImage ?? '');

/** The picture and name of a member by its id; nobody has neither. */
export function player(store: Store, teamMemberId: number) {
  const member = store.get('members', teamMemberId);
  return member ? { name: nameOf(store, member), picture: pictureOf(store, member) } : { name: '', picture: '' };
}

/** An author: members go by their name in the team. */
export function person(place: Place, userId: number) {
  const member = memberOf(place, userId);
  const user = place.store.get('users', userId);
  return {
    name: member ? nameOf(place.store, member) : (user?.name ?? ''),
    picture: member ? pictureOf(place.store, member) : (user?.profileImage ?? ''),
  };
}
export function author(
  place: Place,
  userId: number,
): { userId: number; userName: string; userProfileImage: NullString } {
  const { name, picture } = person(place, userId);
  return { userId, userName: name, userProfileImage: nullText(picture) };
}

/** A row of a list of members. */
export const respondent = (store: Store, member: Member) => ({
  id: member.id,
  userId: member.userId,
  teamMemberId: member.id,
  userName: nameOf(store, member),
  userProfileImage: nullText(pictureOf(store, member)),
  number: member.number,
  position: member.position,
});

const types: MemberType[] = ['player', 'coach', 'ob', 'family', 'staff'];
export const byType = <Shown>(rows: Member[], show: (member: Member) => Shown): Partial<Record<MemberType, Shown[]>> =>
  Object.fromEntries(
    types
      .map((type) => [type, rows.filter(({ memberType }) => memberType === type).map(show)] as const)
      .filter(([, shown]) => shown.length),
  );
