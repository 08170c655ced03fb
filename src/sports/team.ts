import type { ScoreSetting, TeamRecord } from '@/api/records';
import zones from '@/utils/timeZones.json';
import { isGeneralSports, isNetSports, isOtherSport } from './sports';

// What screens ask about a team. Questions about its sport alone are in sports.ts.

type Some<K extends keyof TeamRecord> = Partial<Pick<TeamRecord, K>>;

export const isSettedCity = ({ city }: Some<'city'>) => !!city;
export const isSettedPlaceId = ({ placeId }: Some<'placeId'>) => !!placeId;
/** Level 1 stands for none. */
export const isTeamLevelSelected = ({ levelId }: Some<'levelId'>) => !!levelId && levelId !== 1;
/** What other teams need to know of it has been filled in. */
export const isExistRequiredTeamInfo = (team: Some<'city' | 'levelId' | 'ageGroup' | 'gender'>) =>
  isSettedCity(team) && isTeamLevelSelected(team) && !!team.ageGroup && !!team.gender;

export const isIndividual = ({ sportType }: Some<'sportType'>) => sportType === 'individual';
/** Members vote for the best player of a game. */
export const canUseGameMvp = (team: Pick<TeamRecord, 'sportId'> & Some<'sportType'>) =>
  !isOtherSport(team.sportId) && !isIndividual(team);

/** Games are recorded play by play. */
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

/** Where the team is at home: the country, or what its time zone tells. */
export function countryCodes({ locationCountryCode, timeZone }: Some<'locationCountryCode' | 'timeZone'>): string[] {
  if (locationCountryCode) return [locationCountryCode];
  if (!timeZone) return [];
  const country = Object.entries(zones).find(([, names]) => names.split(' ').includes(timeZone));
  return country ? [country[0]] : [];
}
