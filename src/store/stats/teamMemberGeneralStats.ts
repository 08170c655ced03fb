/*
 * Loads one team member's general stats, found either by member id or by user id. Both thunks fill
 * the same slice through the same LOAD action; they differ in the query they send and in the
 * subject they name. Each needs a current team, whose id goes along with the request.
 */
import {
  GetTeamMemberGeneralStatsByUserIdDocument,
  GetTeamMemberGeneralStatsDocument,
  type GetTeamMemberGeneralStatsQuery,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { userSubject } from '../shared/loadedMember';
import { currentTeamId } from '../shared/paths';

/**
 * Partial lets the empty object serve as data before the first load, so readers must expect fields
 * to be undefined.
 */
type MemberGeneralStats = Partial<GetTeamMemberGeneralStatsQuery['getTeamMemberGeneralStats']>;
type MemberStats = LoadState<MemberGeneralStats>;
const memberStats = slice(
  'teamMemberGeneralStats',
  (): MemberStats => ({ loading: false, loaded: false, data: {} }),
  loadReducers<MemberStats>(),
);

export { memberStats as teamMemberGeneralStatsSlice };
export const fetchTeamMemberGeneralStats = (teamMemberId: number): Thunk =>
  read(memberStats, {
    subject: () => teamMemberId,
    begin: 'LOAD',
    need: currentTeamId,
    // This query takes the id as a string, while the one by user takes the number as it is.
    send: async (s) =>
      (await request(GetTeamMemberGeneralStatsDocument, { teamMemberId: String(teamMemberId) }, currentTeamId(s)))
        .getTeamMemberGeneralStats,
  });
export const fetchTeamMemberGeneralStatsByUserId = (userId: number): Thunk =>
  read(memberStats, {
    // The bare number would be the same subject as a member with that id, and both loads share
    // this slice.
    subject: () => userSubject(userId),
    begin: 'LOAD',
    need: currentTeamId,
    send: async (s) =>
      (await request(GetTeamMemberGeneralStatsByUserIdDocument, { userId }, currentTeamId(s)))
        .getTeamMemberGeneralStatsByUserId,
  });
