import type { GameSettings, ScorePair, ScoreSetting } from '@/api/records';
import { locale, type TextKey, t, translateDynamic } from '@/i18n/t';
import { isCombatSports, isGeneralSports, isLacrosse, isWomensLacrosse } from './sports';

const isJapaneseUser = () => locale.tag.startsWith('ja');

/** "3I" for the third inning. Periods beyond `count` are extra time: `short` for tables, long for pickers. */
export function formatGeneralPriodWithInfiniteET(period: number, name: string, count: number, short = true): string {
  if (period === 0) return t('ft');
  if (period <= count) return `${period}${name.charAt(0).toUpperCase()}`;
  return short ? `${t('et')}${period - count}` : `${t('extraTime')} ${period - count}`;
}

/** "1H", "2H", then "ET1"; 0 is the whole game. */
export const formatHalvesWithInfiniteET = (period: number) =>
  period === 1 || period === 2 ? t(`h${period}`) : formatGeneralPriodWithInfiniteET(period, '', 2);
export const formatQuartersWithInfiniteET = (period: number) => formatGeneralPriodWithInfiniteET(period, 'Q', 4);

/** A period's name in full: "Set 2". */
export function namePeriod(period: number, name: string) {
  if (name === 'set' || name === 'game' || name === 'inning') return t(`label.${name}`, { number: period });
  return `${translateDynamic(name, name)} ${period}`;
}

/** A period's short label, by the score setting's `periodName` and `periodNum`. */
export function periodStr(period: number, name: string, count: number): string {
  if (name === 'half') return formatHalvesWithInfiniteET(period);
  if (name === 'quarter') return formatQuartersWithInfiniteET(period);
  return formatGeneralPriodWithInfiniteET(period, name, count);
}

const footballPeriods = ['h1', 'h2', 'et1', 'et2'] as const;
/** Football counts its periods from 0. */
export const formatPeriod = (index: number) => (footballPeriods[index] ? t(footballPeriods[index]) : '');

const kanjiDigits = ['', '一', '二', '三', '四', '五', '六', '七', '八', '九'];
const kanjiNumeral = (n: number) =>
  n < 10 ? kanjiDigits[n]! : `${n < 20 ? '' : kanjiDigits[Math.floor(n / 10)]}十${kanjiDigits[n % 10]}`;

/** An emptied number of players is saved as 0, and counts as one. */
export const regularBoutCount = ({ playerNum }: GameSettings) => playerNum || 1;
/** With the deciding bout, if the game can have one. */
export const boutCount = (settings: GameSettings) => regularBoutCount(settings) + (settings.extraPeriod ? 1 : 0);

/** A bout's position in a team match: its number, or in Japanese its traditional name. */
export function combatSportPosition(bout = 1, settings?: GameSettings): string {
  if (!settings || settings.teamCompetition === 'tournament') return String(bout);
  const playerNum = regularBoutCount(settings);
  if (playerNum === 1) return t('individualCompetition');
  if (bout > playerNum) return t('extraPeriod');
  if (playerNum < 2 || playerNum > 101 || !isJapaneseUser()) return String(bout);
  const middle = Math.floor(playerNum / 2) + 1;
  if (bout === middle) return '中堅';
  if (bout < middle && bout <= 2) return bout === 1 ? '先鋒' : '次鋒';
  if (bout > middle && bout > playerNum - 2) return bout === playerNum ? '大将' : '副将';
  return `${kanjiNumeral(playerNum - bout + 1)}将`;
}

const kendoMarks: Record<string, string> = {
  men: 'メ',
  kote: 'コ',
  do: 'ド',
  tsuki: 'ツ',
  sune: 'ス',
  hansoku: '反',
  hantei: '判',
  fusensho: '不',
};
/** One letter, as on a kendo score sheet. */
export const kendoScoreMethodName = (name: string) =>
  isJapaneseUser() ? (kendoMarks[name] ?? '他') : translateDynamic(name).charAt(0);

const KENDO_AND_NAGINATA = [3000, 3001];
export const combatSportScoreMethodName = (sportId: number, name: string) =>
  KENDO_AND_NAGINATA.includes(sportId) ? kendoScoreMethodName(name) : translateDynamic(name);

type PeriodChoice = readonly [period: number, text: string];
const numbered = (texts: readonly string[]): PeriodChoice[] => texts.map((text, i) => [i + 1, text]);
const EXTRA_PERIOD_COUNT = 5;
const extraTimes = () => Array.from({ length: EXTRA_PERIOD_COUNT }, (_, i) => `${t('extraTime')} ${i + 1}`);
const halves = (more: readonly string[]) => ({
  label: 'half' as TextKey,
  choices: numbered([t('firstHalf'), t('secondHalf'), ...more]),
});

/** Before this date women's lacrosse was played in halves. */
const QUARTERS_SINCE = new Date(2019, 0, 1);

interface Game {
  sportId: number;
  gameStartsAt?: string | null;
}

export const isPlayedInHalves = ({ sportId, gameStartsAt }: Game) =>
  isWomensLacrosse(sportId) && !!gameStartsAt && new Date(gameStartsAt) < QUARTERS_SINCE;

/** The label and choices of the period picker in a score entry's form. */
export function getPeriodChoices({ sportId, gameStartsAt }: Game, setting: ScoreSetting, settings: GameSettings) {
  if (isLacrosse(sportId)) {
    if (isPlayedInHalves({ sportId, gameStartsAt })) return halves(extraTimes());
    return { label: 'quarter' as TextKey, choices: numbered(['1Q', '2Q', '3Q', '4Q', ...extraTimes()]) };
  }
  if (!isGeneralSports(sportId)) return halves([t('firstHalfExtraTime'), t('secondHalfExtraTime')]);
  const { periodName } = setting;
  const label = { text: translateDynamic(periodName, periodName) };
  if (isCombatSports(sportId)) {
    const bouts = Array.from({ length: boutCount(settings) }, (_, i) => combatSportPosition(i + 1, settings));
    return { label, choices: numbered(bouts) };
  }
  if (periodName === 'half') return halves(extraTimes());
  const count = Number.parseInt(String(setting.periodNum), 10) || 0;
  const periods = Array.from({ length: count + EXTRA_PERIOD_COUNT }, (_, i) =>
    formatGeneralPriodWithInfiniteET(i + 1, periodName, count, false),
  );
  return { label, choices: numbered(periods) };
}

/** A tied set counts for neither side. */
export const countWins = (sets: readonly ScorePair[]): ScorePair => [
  sets.filter(([us, opponent]) => (us ?? 0) > (opponent ?? 0)).length,
  sets.filter(([us, opponent]) => (us ?? 0) < (opponent ?? 0)).length,
];
