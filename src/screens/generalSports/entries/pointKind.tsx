/*
 * Builds the entry kind for one score method of a goal sport: how its entries are found, turned
 * into a form, edited in rows, sent back and shown on a card. The method's `bulkEdit` flag splits
 * the work in two. A single entry records one try with its scorer, helpers, time and outcome,
 * while an entry in bulk records how often the method scored and was tried. The stored record
 * keeps points and not the number of goals, so the count is divided out when a form opens and
 * multiplied back in when the request is built.
 */
import type { GeneralScore, ScoreMethod } from '@/api/records';
import { CountButtons } from '@/components/fields';
import { t } from '@/i18n/t';
import { type EntryKind, type Game, type MemberChoice, toMember } from '@/screens/shared/scoreEntries/entryKind';
import {
  assistsLine,
  goalieAttribute,
  outcomeAttribute,
  successAttribute,
} from '@/screens/shared/scoreEntries/entryTexts';
import { periodRow } from '@/screens/shared/scoreEntries/periodRow';
import { scorerRows } from '@/screens/shared/scoreEntries/scorerRows';
import { parseTime } from '@/utils/dates';
import {
  countOf,
  type GeneralForm,
  opponentRow,
  playerBody,
  playerRow,
  profileOf,
  rowFields,
  timeRow,
  toGeneralForm,
  whenAttribute,
} from './generalEntry';

export interface PointForm extends GeneralForm {
  assist1?: MemberChoice;
  assist2?: MemberChoice;
  /** Ours, for a point of the opponent. */
  goalie?: MemberChoice;
  /**
   * The opponent's helpers are plain names, unlike our own, which are member choices sent by their
   * id.
   */
  opponentAssist1?: string;
  opponentAssist2?: string;
  /** In bulk: how often the method scored, and was tried. */
  count: number;
  /**
   * Kept as the text in the field; `countOf` turns it into a number where one is needed.
   */
  attempts: string;
  success?: boolean;
  onTarget?: boolean;
  extraMan?: boolean;
}
type PointKind = EntryKind<GeneralScore, PointForm>;

/** How often an entry scored. A method that is worth nothing leaves no way to tell. */
const madeCount = ({ point, scoreMethodPoint }: GeneralScore) => (scoreMethodPoint ? point / scoreMethodPoint : 1);

/**
 * Which pair of names applies depends on `opponentId.Valid`, which marks a point of the opponent.
 */
export const assistsOf = (point: GeneralScore) =>
  point.opponentId.Valid
    ? assistsLine(point.opponentAssist1, point.opponentAssist2)
    : assistsLine(point.assist1Name, point.assist2Name);

/** "6 (3/5)": the points of an entry in bulk, with made and tried where the method counts them. */
export const bulkPointsText = (point: GeneralScore, method: ScoreMethod) =>
  method.success ? `${point.point} (${madeCount(point)}/${point.attempts})` : String(point.point);

/**
 * The side chosen in the form decides which helpers are sent. Assists entered for one side before
 * the switch to the other stay in the form but don't reach the request. The goalie goes along just
 * with a point of the opponent.
 */
function toBody(form: PointForm, { id, point, bulkEdit, success }: ScoreMethod) {
  const { opponent, period, description, count } = form;
  const helpers = opponent
    ? {
        opponentAssist1: form.opponentAssist1 || undefined,
        opponentAssist2: form.opponentAssist2 || undefined,
        goalie: form.goalie?.teamMemberId,
      }
    : { assist1: form.assist1?.teamMemberId, assist2: form.assist2?.teamMemberId };
  // In bulk the tries can't fall below the goals, nor below 1. With a method worth 2, a count of 3
  // and attempts "5" give 6 points and 5 attempts, and with attempts "1" they give 3 attempts. A
  // single entry sends the method's full worth even for a miss, which `success: false` tells
  // apart; a method that doesn't track success counts as scored.
  const outcome = bulkEdit
    ? {
        point: count * point,
        attempts: success ? Math.max(countOf(form.attempts), count, 1) : 0,
        success: true,
        onTarget: false,
      }
    : { point, attempts: 0, success: !success || form.success, onTarget: form.onTarget, extraMan: form.extraMan };
  const time = parseTime(form.minutes, form.seconds);
  return { ...playerBody(form), ...helpers, period, time, scoreMethod: id, ...outcome, description };
}

/**
 * The rows are computed from the form, so they change with the side and the outcome. `onAlso` ties
 * `onTarget: true` to a success, and the `onTarget` switch is disabled while `success` is on,
 * which keeps a goal from being marked as off target.
 */
const singleRows =
  (game: Game, method: ScoreMethod): PointKind['rows'] =>
  (form) => [
    opponentRow,
    ...scorerRows(form, {
      isOpponent: form.opponent,
      assistCount: method.assist,
      ours: 'player',
      theirs: 'opponentPlayer',
      label: 'player',
      title: 'selectMember',
    }),
    periodRow(game),
    timeRow,
    method.success && { type: 'switch', field: 'success', label: 'success', onAlso: { onTarget: true } },
    method.onTarget && { type: 'switch', field: 'onTarget', label: 'onTarget', disabled: form.success },
    form.opponent && method.goalie && { type: 'member', field: 'goalie', label: 'goalie', title: 'selectGoalie' },
    method.extraMan && { type: 'switch', field: 'extraMan', label: 'extraMan' },
  ];

const bulkRows =
  (game: Game, method: ScoreMethod): PointKind['rows'] =>
  (form, change) => {
    const { count, attempts } = form;
    // Where attempts are counted, an entry may hold only misses.
    const less = () => change({ count: Math.max(count - 1, method.success ? 0 : 1) });
    // Another goal lifts the attempts only when they would fall behind: 3 of 3 becomes 4 of 4, but
    // 3 of 5 becomes 4 of 5. `less` leaves the attempts alone, so a goal taken back turns into a
    // miss.
    const more = () => change({ count: count + 1, attempts: String(Math.max(countOf(attempts), count + 1)) });
    const counter = (
      <CountButtons label="generalScorePoints" value={count * method.point} onLess={less} onMore={more} />
    );
    // The same lower bound that `toBody` applies to the attempts, so the field's minimum agrees
    // with what is sent.
    const least = Math.max(count, 1);
    return [
      opponentRow,
      method.player && playerRow(form),
      periodRow(game),
      { type: 'custom', field: 'count', element: counter },
      method.success && {
        type: 'count',
        field: 'attempts',
        label: 'shotAttempts',
        placeholder: String(least),
        least,
      },
    ];
  };

/**
 * In bulk one line carries the whole result. A single entry lists the properties its method
 * tracks, and those that don't apply come out as false and are filtered away.
 */
function outcomeAttributes(point: GeneralScore, method: ScoreMethod) {
  if (method.bulkEdit) return [successAttribute(`${t('generalScorePoints')}: ${bulkPointsText(point, method)}`)];
  return [
    method.success && outcomeAttribute(point.success, 'made', 'missed'),
    method.onTarget && outcomeAttribute(point.onTarget, 'onTarget', 'notOnTarget'),
    method.extraMan && point.extraMan && successAttribute(t('extraMan')),
    method.goalie && point.opponentId.Valid && point.goalieName.Valid && goalieAttribute(point.goalieName),
  ].filter((attribute) => !!attribute);
}

/** The points of one score method. */
export const pointKind = (game: Game, method: ScoreMethod): PointKind => ({
  ...rowFields({ type: 'scoreMethods', name: method.name }),
  resource: 'points',
  // Views are keyed by the method's name, whereas the request refers to the method by its id.
  entries: (score) => score.scoreViews?.[method.name],
  // A method in bulk that counts attempts starts at 0 of 1, which is already a valid entry holding
  // one miss. Otherwise the count starts at 1, the lowest that `less` allows there. A single try
  // starts as a goal, with `onTarget` on to match.
  newForm: (period, opponent) => ({
    period,
    opponent,
    description: '',
    ...(method.success && method.bulkEdit ? { count: 0, attempts: '1' } : { count: 1, attempts: '0' }),
    ...(method.success && !method.bulkEdit && { success: true, onTarget: true }),
  }),
  toForm: (point) => ({
    ...toGeneralForm(point),
    assist1: toMember(point.assist1Id, point.assist1Name),
    assist2: toMember(point.assist2Id, point.assist2Name),
    goalie: toMember(point.goalieId, point.goalieName),
    opponentAssist1: point.opponentAssist1.String,
    opponentAssist2: point.opponentAssist2.String,
    count: madeCount(point),
    attempts: String(point.attempts),
    success: point.success,
    onTarget: point.onTarget,
    extraMan: point.extraMan,
  }),
  // Inside the arrow, `toBody` is the function above and not this property, so the call doesn't
  // recurse.
  toBody: (form) => toBody(form, method),
  rows: (method.bulkEdit ? bulkRows : singleRows)(game, method),
  // Shown while the count is 0, when all attempts of the entry are misses.
  footnote: ({ count }) => (method.bulkEdit && method.success && !count ? t('label.attemptsAreMissed') : undefined),
  card: (point) => ({
    profile: method.player ? { ...profileOf(point), secondaryText: assistsOf(point) } : undefined,
    attributes: [whenAttribute(game, point, method.bulkEdit), ...outcomeAttributes(point, method)],
  }),
});
