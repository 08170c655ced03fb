import type { ScoreSetting, TeamRecord } from '@/api/records';
import { isGeneralSports, isNetSports, isOtherSport } from './sports';

// Predicates on a team. Those that need only a sport id are in sports.ts.

type TeamFields<K extends keyof TeamRecord> = Partial<Pick<TeamRecord, K>>;

export const isSettedCity = ({ city }: TeamFields<'city'>) => !!city;
export const isSettedPlaceId = ({ placeId }: TeamFields<'placeId'>) => !!placeId;
/** Level 1 stands for none. */
export const isTeamLevelSelected = ({ levelId }: TeamFields<'levelId'>) => !!levelId && levelId !== 1;
/** Whether the profile fields that other teams need to see are filled in. */
export const isExistRequiredTeamInfo = (team: TeamFields<'city' | 'levelId' | 'ageGroup' | 'gender'>) =>
  isSettedCity(team) && isTeamLevelSelected(team) && !!team.ageGroup && !!team.gender;

export const isIndividual = ({ sportType }: TeamFields<'sportType'>) => sportType === 'individual';
export const canUseGameMvp = (team: Pick<TeamRecord, 'sportId'> & TeamFields<'sportType'>) =>
  !isOtherSport(team.sportId) && !isIndividual(team);

/** PBP: play by play. */
export function canUseGeneralScorePBP(
  { sportId }: Pick<TeamRecord, 'sportId'>,
  { scoreMethods }: Partial<Pick<ScoreSetting, 'scoreMethods'>>,
) {
  const [first] = scoreMethods ?? [];
  return isGeneralSports(sportId) && !!first?.success && (!first.goalie || first.bulkEdit);
}
export const canFetchScoreWithoutCreateNew = canUseGeneralScorePBP;
export const isRelatedVolleyballSport = (
  { sportId }: Pick<TeamRecord, 'sportId'>,
  { statsCriteria }: Partial<Pick<ScoreSetting, 'statsCriteria'>>,
) => isNetSports(sportId) && !!statsCriteria?.[0]?.failure;
