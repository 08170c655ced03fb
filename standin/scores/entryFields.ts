// The member and team fields that score entries share.
import type { NullInt64, NullString } from '../../src/api/records/index.ts';
import { nullId, nullString } from '../kit/nullable.ts';
import type { Store } from '../kit/store.ts';
import { getMemberProfile } from '../teams/memberQueries.ts';

type RoleFields<Role extends string> = { [Name in `${Role}UserId` | `${Role}TeamMemberId`]: NullInt64 } & {
  [Name in `${Role}UserName` | `${Role}UserProfileImage`]: NullString;
};
/** Fields prefixed with the role: goalUserId, goalTeamMemberId and so on. */
export function getRoleFields<Role extends string>(store: Store, role: Role, userId: number, teamMemberId: number) {
  const { name, picture } = getMemberProfile(store, teamMemberId);
  return {
    [`${role}UserId`]: nullId(userId || store.get('members', teamMemberId)?.userId),
    [`${role}TeamMemberId`]: nullId(teamMemberId),
    [`${role}UserName`]: nullString(name),
    [`${role}UserProfileImage`]: nullString(picture),
  } as RoleFields<Role>;
}
/** Like `getRoleFields`, without a prefix: userId, teamMemberId and so on. */
export function getMemberFields(store: Store, userId: number, teamMemberId: number) {
  const { name, picture } = getMemberProfile(store, teamMemberId);
  return {
    userId: nullId(userId || store.get('members', teamMemberId)?.userId),
    teamMemberId: nullId(teamMemberId),
    userName: nullString(name),
    userProfileImage: nullString(picture),
  };
}

/** An entry that names the opponent, or one of its listed players, is the opponent's; any other is ours. */
export const isOpponentEntry = (entry: { opponentId: number; opponentPlayerId?: number }) =>
  !!(entry.opponentId || entry.opponentPlayerId);
export const getSideFields = (entry: { teamId: number; opponentId: number }) => ({
  teamId: nullId(isOpponentEntry(entry) ? 0 : entry.teamId),
  opponentId: nullId(entry.opponentId),
});
