import type { ScoreSetting, TeamRecord } from '@/api/records';
import zones from '@/utils/timeZones.json';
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

/** The team's country, or else the country of its time zone. Empty if neither is known. */
export function countryCodes({
  locationCountryCode,
  timeZone,
}: TeamFields<'locationCountryCode' | 'timeZone'>): string[] {
  if (locationCountryCode) return [locationCountryCode];
  if (!timeZone) return [];
  const country = Object.entries(zones).find(([, names]) => names.split(' ').includes(timeZone));
  return country ? [country[0]] : [];
}
