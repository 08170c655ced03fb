// Texts of a score's date, stats and bouts. The labels of periods are in periods.ts.
import dayjs from 'dayjs';
import { type TextKey, t, translateDynamic } from '@/i18n/t';
import { combatSportScoreMethodName } from './periods';

/** "2024/05/03 (Fri)". */
export const formatScoreDate = ({ gameStartsAt }: { gameStartsAt?: string | null }) =>
  gameStartsAt ? dayjs(gameStartsAt).format('YYYY/MM/DD (ddd)') : '';

/** Minutes and seconds, without hours: 02'05". */
export function formatDuration(seconds: number) {
  const twoDigits = (value: number) => String(Math.floor(value) % 60).padStart(2, '0');
  return `${twoDigits(seconds / 60)}'${twoDigits(seconds)}"`;
}

const titleFrom = (keys: ReadonlyMap<string, TextKey>) => (name: string) => {
  const key = keys.get(name);
  return key ? t(key) : translateDynamic(name, '');
};
export const generalSportsScoreTitle = titleFrom(
  new Map([
    ['single', 'generalSingle'],
    ['save', 'generalSave'],
  ]),
);
export const generalSportsStatsTitle = titleFrom(
  new Map([
    ['save', 'successSave'],
    ['saveAttempted', 'shotsOnTarget'],
  ]),
);

type BoutPoints = readonly { point: number; scoreMethodName: string }[];
const KARATE = 3003;
const sumOf = (points: BoutPoints) => points.reduce((sum, { point }) => sum + point, 0);

/** One side's points in a bout: their sum in karate, else the mark of each. */
export const combatSportScoreText = (sportId: number, points: BoutPoints) =>
  sportId === KARATE
    ? String(sumOf(points))
    : points.map(({ scoreMethodName }) => combatSportScoreMethodName(sportId, scoreMethodName)).join(' ');

/** With equal points, the side with more entries that are worth nothing, such as a judges' decision, wins. */
export function combatSportMatchupResult(ours: BoutPoints, theirs: BoutPoints) {
  const countZeros = (points: BoutPoints) => points.filter(({ point }) => point === 0).length;
  const lead = sumOf(ours) - sumOf(theirs) || countZeros(ours) - countZeros(theirs);
  return lead > 0 ? 'win' : lead < 0 ? 'loss' : 'draw';
}
