// Texts and rules that baseball and softball screens share.
import { locale, t, translateDynamic } from '@/i18n/t';

export const regulationInnings = (isSoftball: boolean) => (isSoftball ? 7 : 9);

/** Positions go by their number on a scorecard. */
export const PITCHER = 1;
export const CATCHER = 2;
export const DESIGNATED_HITTER = 10;

/** "SS", "遊"; "" for a player without a position. Softball calls its designated hitter a designated player. */
export const positionLabel = (position: number, isSoftball: boolean) =>
  translateDynamic(`baseballPosition${position}${position === DESIGNATED_HITTER && isSoftball ? 'dp' : ''}`);

/** For screen readers, which misread the single Japanese letters: "SS", "遊撃手". */
export const spokenPosition = (position: number, isSoftball: boolean) =>
  translateDynamic(`label.spokenPosition${position}${position === DESIGNATED_HITTER && isSoftball ? 'dp' : ''}`);

/** The positions that a player has held: "SS-P". One who came in without a position begins with a dash. */
export const positionsLabel = (positions: readonly number[], isSoftball: boolean) =>
  positions.map((position) => positionLabel(position, isSoftball)).join('-');

/** The suffix alone: 3 gives "rd". */
export function enOrdinalNumberSuffix(number: number, upperCase = false) {
  const isTeen = [11, 12, 13].includes(number % 100);
  const suffix = (!isTeen && ['th', 'st', 'nd', 'rd'][number % 10]) || 'th';
  return upperCase ? suffix.toUpperCase() : suffix;
}

/** "TOP 3RD" or "3回表". */
export const inningLabel = (inning: number, isTop: boolean) =>
  locale.language === 'ja'
    ? `${inning}${t(isTop ? 'topOfInning' : 'bottomOfInning')}`
    : `${isTop ? 'TOP' : 'BOT'} ${inning}${enOrdinalNumberSuffix(inning, true)}`;

/** A fraction as ".333" or "1.000". "" if the server has not sent it. */
export const formatDecimal3Stats = (rate?: number | null) => rate?.toFixed(3).replace(/^0/, '') ?? '';
