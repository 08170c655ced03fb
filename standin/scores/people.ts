// People as the entries of a score name them.
import type { NullInt64, NullString } from '../../src/api/records/index.ts';
import type { Store } from '../kit/store.ts';
import { nullId, nullText } from '../kit/wire.ts';
import { player } from '../teams/people.ts';

type Named<Role extends string> = { [Name in `${Role}UserId` | `${Role}TeamMemberId`]: NullInt64 } & {
  [Name in `${Role}UserName` | `${Role}UserProfileImage`]: NullString;
};
/** A member in a role: goalUserId, goalTeamMemberId and so on. */
export function inRole<Role extends string>(store: Store, role: Role, userId: number, teamMemberId: number) {
  const { name, picture } = player(store, teamMemberId);
  return {
    [`${role}UserId`]: nullId(userId || store.get('members', teamMemberId)?.userId),
    [`${role}TeamMemberId`]: nullId(teamMemberId),
    [`${role}UserName`]: nullText(name),
    [`${role}UserProfileImage`]: nullText(picture),
  } as Named<Role>;
}
/** The same for the one member of an entry: userId, teamMemberId and so on. */
export function member(store: Store, userId: number, teamMemberId: number) {
  const { name, picture } = player(store, teamMemberId);
  return {
    userId: nullId(userId || store.get('members', teamMemberId)?.userId),
    teamMemberId: nullId(teamMemberId),
    userName: nullText(name),
    userProfileImage: nullText(picture),
  };
}

/** Whose entry it is; without an opponent it is ours. */
export const sideOf = ({ teamId, opponentId }: { teamId: number; opponentId: number }) => ({
  teamId: nullId(opponentId ? 0 : teamId),
  opponentId: nullId(opponentId),
});
