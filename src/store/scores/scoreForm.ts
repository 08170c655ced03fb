import type { NullInt64, NullString, ScorePair } from '@/api/records';
import { periodListOf, sportFamily } from '@/sports/families';
import { shortId } from '@/utils/ids';
import { commonParseInt } from '@/utils/numbers';
import type { FormSliceTraits } from '../kit/catalogueEntries';
import { isSame, isSameAsStored, isSameInput, mergeValue } from '../kit/merge';
import { withoutRepeatedLines } from '../kit/notes';
import type { Fields } from '../kit/recordForm';
import { set, slice } from '../kit/slice';
import type { RootState } from '../kit/types';
import { hasRuns, type Runs, withHalvesSwapped, withKeptRuns } from '../shared/keptRuns';
import {
  findRivalFigures,
  loadStats,
  parseFigure,
  statsTypes,
  type TypedFigure,
  typedFigures,
  typedParts,
  withRemovedPlayers,
  withStatsInDoubt,
  withTypedStats,
} from './boxScoreRows';
import type { LoadedScore } from './scoreSlice';

export const resultPlayerSlots = ['win', 'loss', 'save', 'gameWinningRBI'] as const;
export type ResultPlayerSlot = (typeof resultPlayerSlots)[number];
/** `Int64` is a lineup entry's id: 0 if nobody was chosen, -1 if the choice was taken back. */
export type ResultPlayer = NullInt64 & { playerName?: string; playerProfileImage?: NullString };
type ResultPlayers = Record<ResultPlayerSlot, ResultPlayer>;

/** Counts that an input has written are texts of digits. The lists are empty in sports that don't edit them. */
type ScoreFormData = Partial<LoadedScore> & { scores: ScorePair[]; boxScores: ScorePair[] };

/** The editable copy of a score. It names the game that its writes go to: `data.gameId`. */
export interface ScoreForm {
  /** Tells it from the forms that were opened before it. */
  key: string;
  /** What the form was last filled from. */
  record?: LoadedScore;
  data: ScoreFormData;
  /**
   * `data` as it was filled. A field that differs from it has been edited. After a save without a reply, it has all recaps of
   * which one may be stored, and no longer knows the other values that were sent.
   */
  original: Omit<ScoreFormData, 'recap'> & { recap?: string | readonly string[] };
  /** `data` as it was when the form was opened. Its user may not have seen what the game has had since. */
  opened: ScoreFormData;
  /** The periods that somebody else has saved otherwise since they were edited here. */
  rivals: readonly number[];
  /** The same for the players' stats, by the figures' parts: what somebody else has entered. */
  rivalFigures?: Readonly<Record<string, number>>;
  /** All periods as they were stored when its user was asked about the `rivals`, and chose to replace them. */
  confirmed?: readonly ScorePair[];
  /** Those that this or an earlier form has sent. If the game has them now, nobody else has saved them. */
  sentPeriods?: readonly (readonly ScorePair[])[];
  /** The results that it has sent since it was last loaded, and got no reply to. The server may have stored them. */
  lost?: readonly SentResult[];
  keptRuns?: Runs;
  forcusingInning: number;
  forcusingSet: number;
  baseballResultPlayer: ResultPlayers;
}

const shootoutFields = ['penaltyShootout', 'usPenaltyShootout', 'opponentPenaltyShootout'] as const;

export const totalsFields = ['us', 'opponent', ...shootoutFields, 'extraTime', 'recap'] as const;
/** What was typed in a count as a number. */
export const toCount = (field: string, value: unknown) => (/^us|^opponent/.test(field) ? commonParseInt(value) : value);

type Shootout = Partial<Pick<LoadedScore, (typeof shootoutFields)[number]>>;
/** The fields of a score's shoot-out, as far as they are known. */
export const shootoutOf = (record: Shootout): Shootout =>
  Object.fromEntries(shootoutFields.flatMap((it) => (record[it] === undefined ? [] : [[it, record[it]]])));

type SentResult = Pick<ScoreFormData, 'scores' | 'boxScores'> & Shootout;

type Side = 0 | 1;
const zeroPair = (): ScorePair => [0, 0];
const notPlayed = (): ScorePair => [null, null];

function toFormData(record: LoadedScore): ScoreFormData {
  const lists: readonly string[] = sportFamily(record).periodLists;
  const pairsOf = (list: 'scores' | 'boxScores') => {
    if (!lists.includes(list)) return [];
    const [whole = zeroPair(), first = zeroPair(), ...rest] = record[list] ?? [];
    return [whole, first, ...rest];
  };
  return { ...record, scores: pairsOf('scores'), boxScores: pairsOf('boxScores') };
}

/** The credited players of a score, each with the name and picture that the record has in other fields. */
export function resultPlayersOf(record: Partial<LoadedScore>): ResultPlayers {
  const slot = (name: ResultPlayerSlot, playerProfileImage?: NullString): ResultPlayer => ({
    ...(record[name] ?? { Valid: false, Int64: 0 }),
    playerName: record[`${name}Name`],
    playerProfileImage,
  });
  return {
    win: slot('win', record.winProfilelImage),
    loss: slot('loss', record.lossProfileImage),
    save: slot('save', record.saveProfileImage),
    gameWinningRBI: slot('gameWinningRBI', record.gameWinningRBIProfileImage),
  };
}

const formOf = (data: ScoreFormData): ScoreForm => ({
  key: shortId(),
  data,
  original: data,
  opened: data,
  rivals: [],
  forcusingInning: 1,
  forcusingSet: 1,
  baseballResultPlayer: resultPlayersOf(data),
});
const initial = () => formOf({ scores: [zeroPair(), zeroPair()], boxScores: [zeroPair(), zeroPair()] });

const editedFields = <T extends object>(edited: T, original: { [K in keyof T]?: unknown }) =>
  Object.fromEntries(
    Object.entries(edited).filter(([key, value]) => value !== undefined && value !== original[key as keyof T]),
  ) as Partial<T>;

/**
 * A shoot-out counts whole: nobody has seen what half of two results would make. There is none yet while only its switch was
 * turned on.
 */
function withWholeShootout(fields: Partial<ScoreFormData>, data: ScoreFormData) {
  const isEntered = 'usPenaltyShootout' in fields || 'opponentPenaltyShootout' in fields;
  return isEntered || fields.penaltyShootout === false ? { ...fields, ...shootoutOf(data) } : fields;
}

/** The fields and result players that differ from the record that the form was filled from. */
export const scoreEdits = ({ data, original, baseballResultPlayer }: ScoreForm) => ({
  fields: withWholeShootout(editedFields(data, original), data),
  resultPlayers: Object.fromEntries(
    resultPlayerSlots
      .filter((slot) => baseballResultPlayer[slot].Int64 !== (original[slot]?.Int64 ?? 0))
      .map((slot) => [slot, baseballResultPlayer[slot]]),
  ) as Partial<ResultPlayers>,
});

function isUnedited(s: ScoreForm) {
  const [data, original]: [Fields, Fields] = [s.data, s.original];
  const isSameField = s.data.new ? isSameInput : isSameAsStored;
  return (
    !s.lost &&
    !s.keptRuns && // the server may have dropped them
    Object.keys({ ...original, ...data }).every((it) => it === 'stats' || isSameField(data[it], original[it])) &&
    !typedParts(statsTypes, s.data.stats, s.original.stats).length &&
    !Object.keys(scoreEdits(s).resultPlayers).length
  );
}
export const scoreFormTraits: FormSliceTraits<ScoreForm> = {
  isUnedited,
  isAsBefore: (s, { original }) => isUnedited({ ...s, original, lost: undefined, keptRuns: undefined }),
};

const countOf = (pair: ScorePair | undefined, side: Side) => commonParseInt(pair?.[side]);

/** Whether a side's points of a period were edited. Typing those of a new period makes the other side's 0, which is no edit. */
function arePointsEdited(edited: readonly ScorePair[], original: readonly ScorePair[], i: number, side: Side) {
  const [before, after] = [countOf(original[i], side), countOf(edited[i], side)];
  return after === null ? before !== null : after !== (before ?? 0);
}

type PeriodList = ReturnType<typeof periodListOf>;

/** The names of what the form has removed: all periods that it has deleted, and each one that it has emptied. */
export function removedPeriodParts({ data, original }: ScoreForm, list: PeriodList) {
  const [edited, before] = [data[list], original[list]];
  const pointsOf = (i: number) => [`periods/${i}/0`, `periods/${i}/1`];
  const isEmpty = (pair: ScorePair | undefined) => countOf(pair, 0) === null && countOf(pair, 1) === null;
  const emptied = edited.flatMap((pair, i) => (isEmpty(pair) && !isEmpty(before[i]) ? [pointsOf(i)] : []));
  const deleted = before.slice(edited.length).flatMap((_, i) => pointsOf(edited.length + i));
  return deleted.length ? [['periods/length', ...deleted], ...emptied] : emptied;
}

/** Names what the form has changed about its periods: how many there are, and each side's points. */
export function editedPeriodParts(s: ScoreForm, list: PeriodList) {
  const [edited, before] = [s.data[list], s.original[list]];
  const points = edited.flatMap((_, i) =>
    ([0, 1] as const).filter((side) => arePointsEdited(edited, before, i, side)).map((side) => `periods/${i}/${side}`),
  );
  const hasAdded = s.data.new || edited.length > before.length; // a new score is saved without points too
  return [...(hasAdded ? ['periods/length'] : []), ...removedPeriodParts(s, list).flat(), ...points];
}

/** How many periods there are, and each side's points, by the names that `editedPeriodParts` gives them. */
export const pointsIn = (periods: readonly ScorePair[]): Fields => ({
  'periods/length': periods.length,
  ...Object.fromEntries(
    periods.flatMap((pair, i) => ([0, 1] as const).map((side) => [`periods/${i}/${side}`, countOf(pair, side) ?? 0])),
  ),
});

/** The form without the parts that a later save has replaced. */
export function withoutReplaced(s: ScoreForm, list: PeriodList, isOwn: (part: string) => boolean): ScoreForm {
  const [edited, before] = [s.data[list], s.original[list]];
  const replaced = editedPeriodParts(s, list).filter((part) => !isOwn(part));
  if (!replaced.length) return s;
  const periods = replaced.includes('periods/length') ? [...edited, ...before.slice(edited.length)] : edited;
  const pointsOf = (i: number, side: Side) =>
    (replaced.includes(`periods/${i}/${side}`) ? before : periods)[i]?.[side] ?? null;
  return set(s, { data: { ...s.data, [list]: periods.map((_, i): ScorePair => [pointsOf(i, 0), pointsOf(i, 1)]) } });
}

/** The stored periods with the points that were edited in the form, because another scorer may have entered the others. */
export function withEditedPeriods(
  stored: readonly ScorePair[],
  edited: readonly ScorePair[],
  original: readonly ScorePair[],
) {
  const hasDeleted = edited.length < original.length;
  const isOwn = (i: number) =>
    i < 2 || // each form has the total and a first period
    i >= original.length ||
    ([0, 1] as const).some((side) => arePointsEdited(edited, original, i, side));
  // Somebody else may have deleted the last ones. If all are gone, another scorer is saving who bats first, and puts them back.
  const ownLength = stored.length > 1 ? edited.findLastIndex((_, i) => isOwn(i)) + 1 : edited.length;
  const length = hasDeleted ? edited.length : Math.max(stored.length, ownLength);
  const pointsOf = (i: number, side: Side) => {
    const isEdited = !!edited[i] && arePointsEdited(edited, original, i, side);
    return (isEdited ? undefined : stored[i]?.[side]) ?? edited[i]?.[side] ?? null;
  };
  const isUntouched = (i: number) =>
    countOf(edited[i], 0) === countOf(original[i], 0) && countOf(edited[i], 1) === countOf(original[i], 1);
  // Somebody else may have emptied it.
  const pairOf = (i: number): ScorePair => (isUntouched(i) && stored[i]) || [pointsOf(i, 0), pointsOf(i, 1)];
  return Array.from({ length }, (_, i) => pairOf(i));
}

/** The stored recap with what was written in the form, because two people may write it. */
export const withEditedRecap = (stored: string | undefined, { data, original }: ScoreForm) =>
  mergeValue('recap', { stored, original: original.recap, edited: data.recap }) as string;

/** What the form began with, if the server may have stored its recap. */
const withSentRecap = ({ data: { recap = '' }, original }: ScoreForm): ScoreForm['original'] =>
  recap === (original.recap ?? '') ? original : { ...original, recap: [original.recap ?? '', recap].flat() };

/** Without the first pair: the form's total isn't that of its innings. */
const countDifferences = (a: readonly ScorePair[], b: readonly ScorePair[] = []) =>
  a.flatMap((pair, i) => pair.filter((runs, half) => i > 0 && (runs ?? 0) !== (b[i]?.[half] ?? 0))).length;

/**
 * The form, turned round if another scorer has swapped a baseball game's halves since: each team keeps the runs that were
 * entered for it. Those of the form stay in their halves if the other scorer has left all others there, or if its own user
 * has chosen who bats first.
 */
export function inHalvesOf(
  { latter, scores: stored }: Pick<LoadedScore, 'latter' | 'scores'>,
  s: ScoreForm,
): ScoreForm {
  const { data, original } = s;
  const hasSwapped = !!s.keptRuns; // its own save, which has failed since
  if (hasSwapped || latter === data.latter || latter === original.latter) return s;
  const scores = withHalvesSwapped(original.scores);
  const known = [original, ...(s.lost ?? [])].map((it) => it.scores); // the game may have had any of these
  const differences = (lists: ScorePair[][]) => Math.min(...lists.map((it) => countDifferences(it, stored)));
  if (differences(known) < differences(known.map(withHalvesSwapped))) return s;
  return set(s, {
    lost: s.lost?.map((sent) => ({ ...sent, scores: withHalvesSwapped(sent.scores) })),
    original: { ...original, latter, scores },
    data: { ...data, latter, scores: data.scores === original.scores ? scores : withHalvesSwapped(data.scores) },
  });
}

function findRivals(older: ScoreForm, { data, original }: Pick<ScoreForm, 'data' | 'original'>) {
  const list = periodListOf(data);
  const [own, now, before] = [data[list], original[list], older.original[list]];
  const isRival = (i: number, side: Side) => {
    const isDeleted = own.length < before.length && i >= own.length;
    const haveBothChanged =
      (isDeleted || arePointsEdited(own, before, i, side)) && arePointsEdited(now, before, i, side);
    const isSent = older.sentPeriods?.some((sent) => countOf(now[i], side) === countOf(sent[i], side));
    const isNew = haveBothChanged && !isSent && before[i]?.[side] !== UNKNOWN_POINTS;
    return arePointsEdited(own, now, i, side) && (isNew || older.rivals.includes(i));
  };
  const periods = Array.from({ length: Math.max(own.length, now.length) }, (_, i) => i);
  return periods.filter((i) => i > 0 && (isRival(i, 0) || isRival(i, 1))); // the first pair is the total
}

/** What somebody else has saved of the periods that are edited here. Saving the form replaces it. */
export function savedMeanwhile(form: ScoreForm, older = form) {
  const list = periodListOf(form.data);
  const [own, pairs] = [form.data[list], form.original[list]];
  return findRivals(older, form)
    .map((period) => ({ period, pair: pairs[period], isDeleted: !own[period] }))
    .filter(({ pair }) => pair?.some((points) => points !== null)); // it may have been emptied again
}

/** The same for a save that finds these periods `stored`. */
export function findReplaced(form: ScoreForm, stored: readonly ScorePair[]) {
  const sentPeriods = [...(form.sentPeriods ?? []), stored.map(zeroPair)]; // 0 is nobody's
  const original = { ...form.original, [periodListOf(form.data)]: stored };
  return savedMeanwhile({ ...form, original }, { ...form, sentPeriods });
}

/** While another scorer saves who bats first, the game has no runs for a moment. */
const areRunsDropped = ({ original, keptRuns }: ScoreForm, record: LoadedScore) =>
  !keptRuns && // else it is the form's own save that was cut off
  original.id === record.id &&
  !original.latter !== !record.latter &&
  hasRuns(original) &&
  !hasRuns(record);

function withNewerRecord(form: ScoreForm, record: LoadedScore): ScoreForm {
  if (form.data.gameId !== record.gameId) return { ...formOf(toFormData(record)), record };
  const original = toFormData(withKeptRuns(record, form.keptRuns));
  const s = withPutBack(inHalvesOf(record, form), original[periodListOf(original)]);
  const { fields, resultPlayers } = scoreEdits(s);
  const chosen = form.keptRuns && { latter: form.data.latter };
  const data = { ...original, ...fields, ...chosen, ...(isShootoutPutBack(form, original) && shootoutOf(form.data)) };
  for (const list of ['scores', 'boxScores'] as const) {
    const edited = fields[list];
    const periods = edited ? withEditedPeriods(original[list], edited, s.original[list]) : original[list];
    const isSaved = periods.slice(1).join() === original[list].slice(1).join(); // the first pair is the total
    data[list] = isSaved ? original[list] : periods;
  }
  data.stats = original.stats && withTypedStats(original.stats, s.data.stats, s.original.stats);
  const baseballResultPlayer = { ...resultPlayersOf(original), ...resultPlayers };
  // Its user may be typing, so it is only merged when it is saved.
  const { recap } = data.recap === record.recap ? original : s.original;
  const shootout = 'usPenaltyShootout' in fields && shootoutOf(s.original); // whoever replaces another one is told
  const rivals = findRivals(s, { data, original });
  const rivalFigures = { ...s.rivalFigures, ...(original.stats && findRivalFigures(original.stats, s)) };
  const newOriginal = { ...original, recap, ...shootout };
  return set(s, { record, data, original: newOriginal, rivals, rivalFigures, baseballResultPlayer, lost: undefined });
}

/**
 * An older form without those of the players' stats that were `sent` since, or with which the newer form began. Only stats are
 * edited there.
 */
export function restOfBoxScore(older: RootState, { scoreForm: sent }: RootState): RootState {
  const { data, original } = older.scoreForm;
  if (data.gameId !== sent.data.gameId || !original.stats) return older;
  const isBegunWith = ({ typed, stored }: TypedFigure) =>
    !Array.isArray(stored) && parseFigure(typed) === parseFigure(stored);
  const kept = typedFigures(sent.original.stats, data.stats, original.stats).filter(isBegunWith);
  const before = withTypedStats(original.stats, data.stats, original.stats, ({ part, typed }) =>
    kept.some((it) => it.part === part) ? typed : undefined,
  );
  const withSent = (stats = loadStats()) => withTypedStats(stats, sent.data.stats, sent.original.stats);
  const stats = withTypedStats(before, withSent(data.stats), withSent(before));
  const form = { data: { ...data, stats }, original: { ...original, stats: before }, lost: undefined };
  return { ...older, scoreForm: { ...older.scoreForm, ...form } };
}

/**
 * The older form without the points that were edited again since, or that the game had already when the newer form began. They
 * follow what was `sent`, else they would count as put back after a lost reply.
 */
function withRestOfPeriods(older: ScoreForm, sent: ScoreForm): ScoreForm {
  const list = periodListOf(older.data);
  const again = editedPeriodParts(sent, list);
  // Whoever has corrected a removed period since wants to keep it.
  const kept = removedPeriodParts(older, list).filter((parts) => parts.some((part) => again.includes(part)));
  const editedAgain = [...again, ...kept.flat()];
  const [typed, known] = [pointsIn(older.data[list]), pointsIn(sent.original[list])]; // the newer form began with these
  const isOwn = (part: string) => !editedAgain.includes(part) && typed[part] !== known[part];
  const pointsOf = (i: number, side: Side) =>
    (isOwn(`periods/${i}/${side}`) ? older.original : sent.data)[list][i]?.[side] ?? null;
  const { length } = isOwn('periods/length') ? older.original[list] : sent.data[list];
  const before = Array.from({ length }, (_, i): ScorePair => [pointsOf(i, 0), pointsOf(i, 1)]);
  const original = { ...older.original, [list]: before };
  const rest = withoutReplaced({ ...older, original }, list, isOwn);
  // Points that were put back after a lost reply count too.
  const isLeft = editedPeriodParts(withPutBack(rest, sent.data[list]), list).some(isOwn);
  return isLeft ? rest : { ...rest, data: { ...rest.data, [list]: before } };
}

/** An older form without what its user has changed again in the one that was `sent` since; `unedited` if nothing is left. */
export function restOfScoreForm(older: RootState, { scoreForm: sent }: RootState, unedited = older): RootState {
  if (older.scoreForm.data.gameId !== sent.data.gameId) return older;
  const form = withRestOfPeriods(inHalvesOf(sent.original, older.scoreForm), sent);
  const { fields: edited, resultPlayers } = scoreEdits(sent);
  const { stats: _, ...fields } = edited; // the newer form doesn't edit these rows, but a load makes them anew
  const list = periodListOf(form.data);
  const original = { ...form.original, recap: [form.original.recap].flat()[0] };
  const { scores, boxScores } = original; // only one of them is edited
  const pick = <T extends object>(values: T, names: object) =>
    Object.fromEntries(Object.entries(values).filter(([name]) => name in names)) as Partial<T>;
  const typed = withoutRepeatedLines(
    { original: original.recap, edited: form.data.recap },
    { original: sent.original.recap, edited: sent.data.recap },
  );
  const recaps = { stored: typed, original: original.recap, edited: sent.data.recap };
  const recap = 'recap' in fields && { recap: mergeValue('recap', recaps) as string };
  const isRecapStored = form.data.recap === sent.data.recap; // the newer form began with it, or sent it
  const rest: ScoreForm = {
    ...form,
    data: { ...form.data, ...pick(original, fields), scores, boxScores, [list]: form.data[list], ...recap },
    original: recap || isRecapStored ? { ...original, recap: sent.data.recap } : form.original,
    baseballResultPlayer: { ...form.baseballResultPlayer, ...pick(resultPlayersOf(original), resultPlayers) },
  };
  const left = scoreEdits(rest);
  const isLeft =
    Object.keys({ ...left.fields, ...left.resultPlayers }).some((field) => field !== 'stats') ||
    typedParts(statsTypes, rest.data.stats, rest.original.stats).length > 0;
  return { ...older, scoreForm: isLeft ? rest : unedited.scoreForm };
}

const withData = (s: ScoreForm, fields: Partial<ScoreFormData>) => set(s, { data: { ...s.data, ...fields } });
const withPairAt = (pairs: ScorePair[], index: number) => (index < pairs.length ? pairs : [...pairs, zeroPair()]);

const withValue = (pairs: ScorePair[], index: number, side: Side, next: (value: number | null) => number | null) =>
  pairs.map((pair, i): ScorePair => (i !== index ? pair : side ? [pair[0], next(pair[1])] : [next(pair[0]), pair[1]]));

const countUp = (half: Side) => (s: ScoreForm) => {
  const innings = withPairAt(s.data.scores, s.forcusingInning);
  return withData(s, {
    scores: withValue(innings, s.forcusingInning, half, (runs) => (commonParseInt(runs) ?? 0) + 1),
  });
};
const countDown = (half: Side) => (s: ScoreForm) =>
  withData(s, {
    scores: withValue(s.data.scores, s.forcusingInning, half, (runs) => Math.max((commonParseInt(runs) ?? 0) - 1, 0)),
  });
/** Writes into the list that the sport saves. The record may have no pair for the focused period yet, or an empty one. */
function withFocusedPair(s: ScoreForm, change: (pair: ScorePair) => ScorePair) {
  const list = periodListOf(s.data);
  const length = Math.max(s.data[list].length, s.forcusingSet + 1);
  const pairs = Array.from({ length }, (_, i) => s.data[list][i] ?? notPlayed());
  return withData(s, { [list]: pairs.map((pair, i) => (i === s.forcusingSet ? change(pair) : pair)) });
}
const setPoints =
  (side: Side) =>
  (s: ScoreForm, { setScore }: { setScore: number }) =>
    withFocusedPair(s, ([us, opponent]) => (side ? [us ?? 0, setScore] : [setScore, opponent ?? 0]));

/** No count equals it. */
const UNKNOWN_POINTS = -1;
/** The periods that a form began with, without the points that are being saved: the server may have either. */
function withoutSent(original: readonly ScorePair[], sent: readonly ScorePair[]) {
  const pointsOf = (i: number, side: Side) => {
    const [before, after] = [original[i]?.[side], sent[i]?.[side]];
    return before !== undefined && commonParseInt(before) === commonParseInt(after) ? before : UNKNOWN_POINTS;
  };
  const length = Math.max(original.length, sent.length);
  return Array.from({ length }, (_, i): ScorePair => [pointsOf(i, 0), pointsOf(i, 1)]);
}

/**
 * The form, once the server may have stored what was `sent` of it. That then counts as edited, also if it is put back. Its
 * points and shoot-out are left out, as another scorer may enter them too: see `withPutBack` and `isShootoutPutBack`.
 */
function withDoubt(s: ScoreForm, sent: ScoreForm): ScoreForm {
  const { fields, resultPlayers } = scoreEdits(sent);
  const original = withSentRecap(s);
  const edited = [...Object.keys(resultPlayers), ...('extraTime' in fields ? ['extraTime'] : [])];
  return set(s, {
    original: {
      ...original,
      ...Object.fromEntries(edited.map((field) => [field, undefined])),
      stats: original.stats && withStatsInDoubt(original.stats, sent),
    },
  });
}

/** The same after a save that got no reply. */
export function withLostReply(s: ScoreForm, sent: ScoreForm): ScoreForm {
  const { scores, boxScores } = sent.data;
  const result = { scores, boxScores, ...shootoutOf(sent.data) };
  return set(withDoubt(s, sent), { lost: [...(s.lost ?? []), result] });
}

/**
 * The form after a save that has sent nothing. If it was opened again meanwhile, it no longer has to doubt what is stored.
 */
export function withoutDoubt(s: ScoreForm, sent: ScoreForm): ScoreForm {
  const { fields, resultPlayers } = scoreEdits(sent);
  const { latter, ...own } = fields; // who bats first has a save of its own
  const names = Object.keys({ ...own, ...resultPlayers }) as (keyof ScoreForm['original'])[];
  const pointsOf = (list: PeriodList) => withEditedPeriods(s.original[list], sent.original[list], sent.data[list]);
  const stats = s.original.stats && withTypedStats(s.original.stats, sent.original.stats, sent.data.stats);
  const before = Object.fromEntries(names.map((name) => [name, sent.original[name]]));
  const original = { ...s.original, ...before, scores: pointsOf('scores'), boxScores: pointsOf('boxScores'), stats };
  return set(s, { original });
}

/**
 * The form's periods, of which some were `sent` without a reply. If the game has these points now, and the user has put back
 * those of before, that counts as edited.
 */
export function withPutBack(s: ScoreForm, stored: readonly ScorePair[]): ScoreForm {
  if (!s.lost) return s;
  const list = periodListOf(s.data);
  const [edited, original] = [s.data[list], s.original[list]];
  const isPutBack = (i: number, side: Side) =>
    !!s.lost?.some((sent) => countOf(sent[list][i], side) === countOf(stored[i], side)) &&
    arePointsEdited(stored, original, i, side) &&
    !arePointsEdited(edited, original, i, side);
  const pointsOf = (i: number, side: Side) => (isPutBack(i, side) ? UNKNOWN_POINTS : (original[i]?.[side] ?? null));
  // The form may have added the period.
  const length = Math.max(original.length, edited.findLastIndex((_, i) => isPutBack(i, 0) || isPutBack(i, 1)) + 1);
  const periods = Array.from({ length }, (_, i): ScorePair => [pointsOf(i, 0), pointsOf(i, 1)]);
  return set(s, { original: { ...s.original, [list]: periods } });
}

/** The same for its shoot-out. */
export function isShootoutPutBack({ data, lost = [] }: ScoreForm, stored: Shootout) {
  const toText = ({ penaltyShootout, usPenaltyShootout, opponentPenaltyShootout }: Shootout) =>
    [!!penaltyShootout, commonParseInt(usPenaltyShootout), commonParseInt(opponentPenaltyShootout)].join();
  return toText(data) !== toText(stored) && lost.some((sent) => toText(sent) === toText(stored));
}

/** Whether all edits in the form are as they were `sent`. */
function isAsSent(s: ScoreForm, { key, data, baseballResultPlayer }: ScoreForm) {
  const { fields, resultPlayers } = scoreEdits(s);
  const players = { ...baseballResultPlayer, ...resultPlayers };
  return s.key === key && isSame({ ...data, ...fields }, data) && isSame(players, baseballResultPlayer);
}

export const scoreForm = slice('scoreForm', initial, {
  SET_FORMDATA: ({ data, sentPeriods }, { record }: { record: LoadedScore }) => ({
    ...formOf(toFormData(record)),
    record,
    sentPeriods: data.gameId === record.gameId ? sentPeriods : undefined,
  }),
  SYNC_FORMDATA: (s, { record }: { record: LoadedScore }) =>
    s.record === record || areRunsDropped(s, record) ? s : withNewerRecord(s, record),
  /**
   * What was `sent` no longer counts as edited. The form shows what the server has made of it: the `record`, if that is the
   * game's. A form that was opened since doesn't hold it.
   */
  MARK_SAVED: (s, { key, sent, record }: { key: string; sent: Partial<ScoreFormData>; record?: LoadedScore }) => {
    if (s.key !== key) return s;
    const stats = sent.stats && withTypedStats(sent.stats, s.data.stats, s.original.stats); // the rest isn't typed
    const saved = set(s, { data: { ...s.data, ...(stats && { stats }) }, original: { ...s.original, ...sent } });
    return record?.gameId === s.data.gameId ? withNewerRecord(saved, record!) : saved;
  },
  GO_ON: (current, { sent }: { sent: ScoreForm }) => {
    const s = isAsSent(current, sent) ? current : sent; // it knows what is saved already
    const { fields } = scoreEdits(s);
    const lists = (['scores', 'boxScores'] as const).filter((list) => fields[list]);
    const { original } = withDoubt(s, s);
    return set(s, {
      original: {
        ...original,
        ...Object.fromEntries(shootoutFields.filter((field) => field in fields).map((field) => [field, undefined])),
        ...Object.fromEntries(lists.map((list) => [list, withoutSent(original[list], s.data[list])])),
      },
      rivals: [], // whoever has sent it wanted to replace them
      record: s.data.stats ? undefined : s.record, // stats follow the next one, also if it is the same
    });
  },
  /** While what was `sent` is under way, the form takes only the players' stats of a newer `record`. */
  SYNC_STATS: (s, { record: { gameId, stats: loaded }, sent }: { record: LoadedScore; sent: ScoreForm }) => {
    const { data, original } = s;
    if (!loaded || !original.stats || data.gameId !== gameId) return s;
    const stats = withRemovedPlayers(loaded, original.stats);
    return set(s, {
      data: { ...data, stats: withTypedStats(stats, data.stats, original.stats) },
      original: { ...original, stats: withStatsInDoubt(stats, sent) },
      rivalFigures: { ...s.rivalFigures, ...findRivalFigures(stats, s) },
    });
  },
  CONFIRM_RIVALS: (s) => set(s, { confirmed: s.original[periodListOf(s.data)] }),
  KEEP_SENT_PERIODS: (s) => set(s, { sentPeriods: [...(s.sentPeriods ?? []), s.data[periodListOf(s.data)]] }),
  COUNT_UP_FIRST_HALF: countUp(0),
  COUNT_DOWN_FIRST_HALF: countDown(0),
  COUNT_UP_SECOND_HALF: countUp(1),
  COUNT_DOWN_SECOND_HALF: countDown(1),
  FOCUS_PREVIOUS_INNING: (s) => set(s, { forcusingInning: Math.max(s.forcusingInning - 1, 1) }),
  FOCUS_FOLLOWING_INNING: (s) =>
    set(withData(s, { scores: withPairAt(s.data.scores, s.forcusingInning + 1) }), {
      forcusingInning: s.forcusingInning + 1,
    }),
  DELETE_INNING: (s) =>
    set(withData(s, { scores: s.data.scores.slice(0, -1) }), { forcusingInning: s.forcusingInning - 1 }),
  FOCUS_PREVIOUS_SET: (s) => set(s, { forcusingSet: Math.max(s.forcusingSet - 1, 1) }),
  FOCUS_FOLLOWING_SET: (s) =>
    set(withData(s, { boxScores: withPairAt(s.data.boxScores, s.forcusingSet + 1) }), {
      forcusingSet: s.forcusingSet + 1,
    }),
  SET_TEAM_SET_SCORE: setPoints(0),
  SET_OPPONENT_SET_SCORE: setPoints(1),
  EMPTY_SET: (s) => withFocusedPair(s, notPlayed),
  /** The last remaining period stays. */
  DELETE_SCORES_PERIOD: (s) => {
    const { boxScores } = s.data;
    const rest = boxScores.length > 2 ? boxScores.filter((_, i) => i !== s.forcusingSet) : boxScores;
    return set(withData(s, { boxScores: rest }), { forcusingSet: Math.max(s.forcusingSet - 1, 1) });
  },
  CLEAR: initial,
});
