import type { IconName } from '@/img/icons/iconSets';
import icons from './icons.json';

/** The ids of sports with their own screens. The `…_sports` values are the first ids of ranges. */
export const SportID = {
  other: 1,
  futsal: 2,
  football: 3,
  womens_lacrosse: 4,
  mens_lacrosse: 5,
  baseball: 6,
  goal_sports: 7,
  net_sports: 1000,
  racket_sports: 2000,
  combat_sports: 3000,
  softball: 10000,
} as const;

const inRange = (start: number, end: number) => (id: number) => id >= start && id < end;

/** "Other sport": its teams keep no scores. */
export const isOtherSport = (id: number) => id === SportID.other;
export const isFutsal = (id: number) => id === SportID.futsal;
/** Futsal counts as football. */
export const isFootball = (id: number) => id === SportID.football || isFutsal(id);
export const isWomensLacrosse = (id: number) => id === SportID.womens_lacrosse;
export const isMensLacrosse = (id: number) => id === SportID.mens_lacrosse;
export const isLacrosse = (id: number) => isWomensLacrosse(id) || isMensLacrosse(id);
export const isSoftball = (id: number) => id === SportID.softball;
/** Softball counts as baseball. */
export const isBaseball = (id: number) => id === SportID.baseball || isSoftball(id);
export const isGoalSports = inRange(SportID.goal_sports, SportID.net_sports);
/** Includes the racket sports. */
export const isNetSports = inRange(SportID.net_sports, SportID.combat_sports);
export const isCombatSports = inRange(SportID.combat_sports, SportID.softball);
/** All sports that share the general score screens. */
export const isGeneralSports = inRange(SportID.goal_sports, SportID.softball);
export const isGeneralSportsExcludeCombatSports = inRange(SportID.goal_sports, SportID.combat_sports);
export const isRelatedBasketBallSport = (id: number) => [35, 36, 37, 38, 53, 54].includes(id);

export const getSportIconName = (id: number) => ((icons as Record<number, string>)[id] ?? 'undefined') as IconName;
