import { sportFamily } from '@/sports/families';
import { subjectOf } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';

/** In these sports a member's statistics are loaded separately from the member. */
export const hasGeneralStats = ({ currentTeam }: RootState) => sportFamily(currentTeam).hasPlayerStats;

/** The subject of a record that was asked for by its user's id, while its own id is unknown. */
export const userSubject = (userId: number) => `user:${userId}`;

/** The subject that a slice has for this user's record: the record's id once `data` is theirs. */
export const subjectForUser = (userId: number, data: { id?: number; userId: number }) =>
  data.userId === userId ? data.id : userSubject(userId);

/**
 * Reloads the member whose profile was open when a write began, for its family count, unless another was opened since.
 * `createdId` is a new member whose reply has taken that member's place in the slice.
 */
export const refreshLoadedMember =
  (before: RootState, createdId?: number): Thunk<void> =>
  (_, getState, actions) => {
    const { id } = before.teamMember.data;
    const subject = subjectOf(getState().teamMember);
    if (!id || !subject || (subject !== id && subject !== createdId)) return;
    actions.fetchTeamMember(id);
    if (hasGeneralStats(before)) actions.fetchTeamMemberGeneralStats(id);
  };
