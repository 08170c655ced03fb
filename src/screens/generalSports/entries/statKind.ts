/*
 * Builds the entry kind for one stats criterion and the pieces of it that others share, such as
 * the request body without time and period. A criterion falls into one of three shapes: a single
 * event that counts as 1, a count in bulk with or without failures, or a goalie's saves. Saves are
 * the special case throughout, because the form works with shots on target while the record holds
 * goals conceded. `statBody` subtracts the saves on the way out and `toForm` adds them again on
 * the way in, so the two must change together.
 */
import type { GameStat, StatsCriterion } from '@/api/records';
import { t, translateDynamic } from '@/i18n/t';
import type { EntryKind, Game } from '@/screens/shared/scoreEntries/entryKind';
import { failureAttribute, successAttribute } from '@/screens/shared/scoreEntries/entryTexts';
import { periodRow } from '@/screens/shared/scoreEntries/periodRow';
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

export interface StatForm extends GeneralForm {
  /** For a goalie's saves these are the saves and the shots on target; the server stores the goals conceded. */
  success: string;
  /**
   * For other criteria, the number of failed tries.
   */
  failure: string;
}
type StatKind = EntryKind<GameStat, StatForm>;

/**
 * Saves are recognised by the criterion's name alone, so the name decides how `failure` is read
 * and written.
 */
export const isSaves = ({ name }: StatsCriterion) => name === 'save';
/**
 * A criterion with an empty unit is labelled with the translation of "count".
 */
export const unitOf = ({ unit }: StatsCriterion) => translateDynamic(unit || 'count');

/** A stat's request without its period and time, which net sports don't have. */
export function statBody(form: StatForm, criterion: StatsCriterion) {
  // An empty field counts as 0.
  const [success, failure] = [countOf(form.success), countOf(form.failure)];
  // The opponent's player may be plain text or a chosen player. Only the object form adds its name
  // here; text is left to `playerBody`.
  const { opponent, opponentPlayer } = form;
  return {
    ...playerBody(form),
    ...(opponent && typeof opponentPlayer === 'object' && { opponentPlayer: opponentPlayer.playerName }),
    success: criterion.bulkEdit ? success : 1,
    failure: isSaves(criterion) ? Math.max(failure - success, 0) : criterion.bulkEdit ? failure : undefined,
    criterion: criterion.id,
    description: form.description,
  };
}

/**
 * Saves are tested first, so they show their number whatever `bulkEdit` says. Another single entry
 * has no count worth showing, as it is always sent as 1.
 */
export function countAttributes({ success, failure }: GameStat, criterion: StatsCriterion) {
  if (isSaves(criterion)) return [successAttribute(`${t('successSave')}: ${success.Int64}`)];
  if (!criterion.bulkEdit) return [];
  if (!criterion.failure) return [successAttribute(`${unitOf(criterion)}: ${success.Int64}`)];
  return [
    successAttribute(`${t('successCount')}: ${success.Int64}`),
    failureAttribute(`${t('failureCount')}: ${failure.Int64}`),
  ];
}

/**
 * The rows follow what `statBody` sends: a criterion outside bulk gets a time and no counts, while
 * one in bulk gets counts and no time.
 */
const rowsOf =
  (game: Game, criterion: StatsCriterion): StatKind['rows'] =>
  (form) => {
    if (!criterion.bulkEdit) return [opponentRow, playerRow(form), periodRow(game), timeRow];
    if (isSaves(criterion)) {
      // Shots on target can't be fewer than the saves, so the saves typed so far become the
      // minimum and placeholder of that field. Should a smaller number get through, `statBody`
      // stops the goals conceded at 0.
      const least = countOf(form.success);
      return [
        opponentRow,
        criterion.player &&
          !form.opponent && { type: 'member', field: 'player', label: 'goalie', title: 'selectGoalie' },
        periodRow(game),
        { type: 'count', field: 'success', label: 'successSave' },
        { type: 'count', field: 'failure', label: 'shotsOnTarget', placeholder: String(least), least },
      ];
    }
    return [
      opponentRow,
      criterion.player && playerRow(form),
      periodRow(game),
      { type: 'count', field: 'success', label: criterion.failure ? 'success' : { text: unitOf(criterion) } },
      criterion.failure && { type: 'count', field: 'failure', label: 'failure' },
    ];
  };

/** The entries of one stats criterion. */
export const statKind = (game: Game, criterion: StatsCriterion): StatKind => ({
  ...rowFields({ type: 'statsCriteria', name: criterion.name }),
  resource: 'stats',
  entries: (score) => score.gameStatsViews?.[criterion.name],
  newForm: (period, opponent) => ({ period, opponent, description: '', success: '0', failure: '0' }),
  // Reverses `statBody`: a save record with 3 saves and 2 goals conceded opens with 5 shots on
  // target. A listed player of the opponent is restored as an object with id and name, which is
  // the form `statBody` needs to send the name again.
  toForm: ({ success, failure, opponentPlayerId, ...stat }) => ({
    ...toGeneralForm({ ...stat, success, failure, opponentPlayerId }),
    ...(opponentPlayerId.Valid && {
      opponent: true,
      opponentPlayer: { playerId: opponentPlayerId.Int64, playerName: stat.opponentPlayer.String },
    }),
    success: String(success.Int64),
    failure: String(failure.Int64 + (isSaves(criterion) ? success.Int64 : 0)),
  }),
  toBody: (form) => ({
    ...statBody(form, criterion),
    time: parseTime(form.minutes, form.seconds),
    period: form.period,
  }),
  rows: rowsOf(game, criterion),
  // `bulkEdit` is passed on to `whenAttribute`, since entries in bulk are not given a time in the
  // form.
  card: (stat) => ({
    profile: profileOf(stat),
    attributes: [whenAttribute(game, stat, criterion.bulkEdit), ...countAttributes(stat, criterion)],
  }),
});
