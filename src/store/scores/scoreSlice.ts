import type {
  BoxScores,
  ByMemberType,
  LineupEntry,
  MemberType,
  ScorePair,
  ScoreRecord,
  TeamMemberRecord,
} from '@/api/records';
import { t } from '@/i18n/t';
import { periodListOf, sportFamily } from '@/sports/families';
import { isSame } from '../kit/merge';
import { cancelsRequests, set, slice, storeError } from '../kit/slice';
import { type Like, withLike } from '../shared/likes';
import { loadStats, type StatRows } from './boxScoreRows';
import { type RecordedPlay, withRecordedRuns } from './recordedRuns';

/** A score as the store holds it: baseball's stat rows are prepared for their tables and editors. */
export type LoadedScore = Omit<ScoreRecord, 'stats'> & { stats?: StatRows };

/** The score of the game that was opened last. */
interface ScoreState {
  /** The id of the game's event. */
  subject?: number;
  /** A load or a write is under way. `data` stays meanwhile, so a page needs a spinner only while it has none. */
  loading?: boolean;
  /** False after a failed load. A failed write leaves it alone, so that the write can be tried again. */
  loaded: boolean;
  refreshing?: boolean;
  error?: unknown;
  updatedAt?: number;
  data?: LoadedScore;
  /** The game of which something was saved that `data` may lack, until it is loaded again. */
  savedIn?: number;
  /** The periods that were last saved here, and those that were stored `before`. */
  saved?: Pick<ScoreRecord, 'gameId' | 'latter'> & {
    before: readonly ScorePair[];
    periods: readonly ScorePair[];
    at: number;
  };
}
const initial = (): ScoreState => ({ loaded: false });

/** A match whose sets are all empty has no score, also if the server keeps its stats or recap. */
const hasSets = ({ us, opponent, scores = [] }: ScoreRecord) => [us, opponent, ...scores.flat()].some(Boolean);

function toLoadedScore(data: ScoreRecord): LoadedScore {
  const family = sportFamily(data);
  if (family.name === 'net' && !hasSets(data)) return { ...data, new: true } as LoadedScore;
  // A bout may be stored before an earlier one, which waits for its "Retry".
  if (data.matchups)
    return { ...data, matchups: [...data.matchups].sort((a, b) => a.period - b.period) } as LoadedScore;
  if (!family.hasInnings) return data as LoadedScore; // only baseball has stat rows
  const { stats, ...record } = data;
  const [whole = [0, 0], first = [0, 0], ...innings] = record.scores ?? [];
  return { ...record, scores: [whole, first, ...innings], stats: loadStats(stats) };
}

/** For how long after a save its user is told if points of it are gone again. */
export const LOOK_AFTER_MS = 30_000;

/** With the points of the save before it, as far as this one hasn't changed them. */
function withEarlier(saved: ScoreState['saved'], earlier: ScoreState['saved']): ScoreState['saved'] {
  if (saved?.gameId !== earlier?.gameId || saved?.latter !== earlier?.latter) return saved;
  if (!saved || !earlier || saved.at - earlier.at > LOOK_AFTER_MS) return saved;
  const pick = (list: 'before' | 'periods') =>
    saved.periods.map((pair, i) =>
      pair.map((points, side) => {
        const isChanged = (points ?? 0) !== (saved.before[i]?.[side] ?? 0);
        return (isChanged ? saved : earlier)[list][i]?.[side] ?? null;
      }),
    ) as ScorePair[];
  return { ...saved, before: pick('before'), periods: pick('periods') };
}

/** The reply to a save names no groups. Who was in the lineup stays in theirs; who joins it goes to that of their type. */
function groupLineup(
  lineup: readonly LineupEntry[],
  before: ByMemberType<LineupEntry> = {},
  members: readonly Partial<TeamMemberRecord>[] = [],
) {
  const groups: ByMemberType<LineupEntry> = {};
  for (const entry of lineup) {
    const isOwn = ({ teamMemberId }: LineupEntry) => teamMemberId === entry.teamMemberId;
    const known = (Object.keys(before) as MemberType[]).find((type) => before[type]?.some(isOwn));
    const type = known ?? (members.find(({ id }) => id === entry.teamMemberId)?.memberType || 'player');
    groups[type] = [...(groups[type] ?? []), entry];
  }
  return groups;
}

const begin = { loading: true, error: undefined };
/** Its pages load it again and again, and need drawing only if something has changed. */
function storeRecord(s: ScoreState, { data: record }: { data: ScoreRecord }) {
  const loaded = toLoadedScore(record);
  const data = isSame(loaded, s.data) ? s.data : loaded;
  return set(s, {
    loading: false,
    loaded: true,
    updatedAt: Date.now(),
    data,
    subject: record.gameId,
    savedIn: s.savedIn === record.gameId ? undefined : s.savedIn,
  });
}
const patch = (s: ScoreState, fields: Partial<LoadedScore>) =>
  set(s, { loading: false, updatedAt: Date.now(), data: s.data && { ...s.data, ...fields } });

export const score = slice('score', initial, {
  LOAD: begin,
  KEEP_SAVED_GAME: (s, { savedIn }: Pick<ScoreState, 'savedIn'>) => set(s, { savedIn }),
  KEEP_RECORDED_RUNS: (s, play: RecordedPlay) => set(s, { data: s.data && withRecordedRuns(s.data, play) }),
  /** Which game the score belongs to is known only from the reply. */
  LOAD_BY_ID: cancelsRequests(({ savedIn }) => set(initial(), { ...begin, savedIn })),
  LOAD_SUCCESS: storeRecord,
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  REFRESH: { refreshing: true, error: undefined },
  REFRESH_DONE: { refreshing: false },
  /** `saved` is copied, because replies from before the write are older. */
  UPDATE: (s) => set(s, { ...begin, saved: s.saved && { ...s.saved } }),
  UPDATE_SUCCESS: storeRecord,
  UPDATE_LINEUPS_SUCCESS: (
    s,
    { data, members }: { data: LineupEntry[]; members?: readonly Partial<TeamMemberRecord>[] },
  ) => patch(s, { lineups: data, lineupsByTypes: groupLineup(data, s.data?.lineupsByTypes, members) }),
  UPDATE_SCOREBOARD_SUCCESS: (s, { data }: { data: ScorePair[] }) => patch(s, { [periodListOf(s.data ?? {})]: data }),
  /** Who bats first, as a save has read it. */
  KEEP_HALF: (s, { latter, gameId }: Pick<LoadedScore, 'latter' | 'gameId'>) =>
    s.data?.gameId !== gameId || s.data.latter === latter ? s : set(s, { data: { ...s.data, latter } }),
  UPDATE_STATS_SUCCESS: (s, { data }: { data: BoxScores }) => patch(s, { stats: loadStats(data) }),
  UPDATE_FAIL: storeError({ loading: false, saved: undefined }),
  KEEP_SAVED: (s, { saved }: Pick<ScoreState, 'saved'>) => set(s, { saved: withEarlier(saved, s.saved) }),
  DELETE: begin,
  /** The record goes, so that the game can't be opened with the deleted score. */
  DELETE_SUCCESS: initial,
  DELETE_FAIL: storeError({ loading: false }),
  CHANGE_SCORE_LIKE_STATE: (s, like: Like) => (s.data ? set(s, { data: withLike(s.data, like) }) : s),
  CLEAR: initial,
});

/** Whether the score on show may lack what was saved. Not while it is loaded for the first time after that. */
const lacksSaved = ({ savedIn, subject, loaded, loading }: ScoreState) =>
  !!savedIn && savedIn === subject && !(loaded && loading);
/** What its pages say then, in place of the error. */
export const textIfLacking = ({ score }: { score: ScoreState }) =>
  lacksSaved(score) ? t('label.savedNotShown') : undefined;
