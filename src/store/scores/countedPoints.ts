// The points that are counted one by one, and what this phone has made of them.
import type { GeneralScore, ScorePair } from '@/api/records';
import type { RequestContext } from '../kit/requestContext';
import type { StoredScore } from './scoreEntry';
import { sentIn } from './sentEntries';

type Counted = Partial<Pick<StoredScore, 'scoreViews'>>;
const allEntries = ({ scoreViews = {} }: Counted) => Object.values(scoreViews).flat();
const entriesIn = (record: Counted, period: number) => allEntries(record).filter((it) => it.period === period);

/** The points that were counted one by one in a period. */
export function countPoints(record: Counted, period: number): ScorePair {
  const sumOf = (isOpponent: boolean) =>
    entriesIn(record, period).reduce(
      (sum, it) => sum + (it.success && it.opponentId.Valid === isOpponent ? it.point : 0),
      0,
    );
  return [sumOf(false), sumOf(true)];
}

/** What counts of a point, as it is sent. */
interface PointBody {
  period: number;
  point: number;
  success: boolean;
  opponentId?: number;
  opponentPlayerId?: number;
}
const toBody = ({ period, point, success, opponentId }: GeneralScore): PointBody => ({
  period,
  point,
  success,
  opponentId: opponentId.Valid ? opponentId.Int64 : undefined,
});
const isOpponents = ({ opponentId, opponentPlayerId }: Partial<PointBody>) => !!(opponentId || opponentPlayerId);
export const countsAlike = (a: Partial<PointBody>, b: Partial<PointBody>) =>
  (['period', 'point', 'success'] as const).every((field) => a[field] === b[field]) &&
  isOpponents(a) === isOpponents(b);

/** The ids of the points that were counted, corrected or deleted in a period since the form was opened. */
function findRecounted(opened: Counted, record: Counted, period: number) {
  const [before, now] = [entriesIn(opened, period), entriesIn(record, period)];
  const missingIn = (others: GeneralScore[]) => (entry: GeneralScore) =>
    !others.some((it) => it.id === entry.id && countsAlike(toBody(it), toBody(entry)));
  return [...before.filter(missingIn(now)), ...now.filter(missingIn(before))].map(({ id }) => id);
}

/** Whether the record has this point as this phone has left it, or lacks it because it was deleted here. */
function isAsLeft(context: RequestContext, record: Counted, id: number) {
  const entry = allEntries(record).find((it) => it.id === id);
  const sent = sentIn(context).lastSent.get(`points/${id}`) ?? [];
  return sent.some((body) => (body && entry ? countsAlike(toBody(entry), body) : !body && !entry));
}

/**
 * Whether each side's points of a period were counted here, all of them since the form was `opened`, or `sent`. The server
 * keeps the larger. In a deleted period, it keeps all that were counted, whoever did.
 */
export function isCountedHere(
  context: RequestContext,
  record: Counted,
  { period, pair, isDeleted }: { period: number; pair?: ScorePair; isDeleted?: boolean },
  { opened, sent = [] }: { opened: Counted; sent?: readonly (readonly ScorePair[])[] },
) {
  const counted = countPoints(record, period);
  const recounted = findRecounted(opened, record, period);
  if (!entriesIn(record, period).length && !recounted.length) return false;
  // If nothing was recounted, another scorer may have gone back to the points that were counted before.
  const own = [...(isDeleted || recounted.length ? [counted] : []), ...sent.map((periods) => periods[period])];
  const isJoined = (it: ScorePair | undefined) =>
    !!pair?.every((points, side) => Number(points) === Math.max(Number(it?.[side]), counted[side]!));
  return (isDeleted || recounted.every((id) => isAsLeft(context, record, id))) && own.some(isJoined);
}
