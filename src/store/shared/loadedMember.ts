import { sportFamily } from '@/sports/families';
import type { RootState } from '../kit/types';

/** In these sports a member's statistics are loaded separately from the member. */
export const hasGeneralStats = ({ currentTeam }: RootState) => sportFamily(currentTeam).hasPlayerStats;

/** The subject of a record that was asked for by its user's id, while its own id is unknown. */
export const userSubject = (userId: number) => `user:${userId}`;

/** The subject that a slice has for this user's record: the record's id once `data` is theirs. */
export const subjectForUser = (userId: number, data: { id?: number; userId: number }) =>
  data.userId === userId ? data.id : userSubject(userId);
