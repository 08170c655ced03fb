/*
 * Describes how the points of bouts are listed, entered, edited and shown, for the entry screens
 * that work with an EntryKind. Forms carry the whole method, and the conversion to and from a
 * stored point is left to pointKind, which is created for that method. The fighters of the bout,
 * looked up by boutPlayers, are the scorers that a form suggests.
 */
import type { GeneralScore, ScoreMethod } from '@/api/records';
import { CountButtons } from '@/components/fields';
import { t, translateDynamic } from '@/i18n/t';
import type { EntryKind, Game } from '@/screens/shared/scoreEntries/entryKind';
import { pictureOf, successAttribute } from '@/screens/shared/scoreEntries/entryTexts';
import { periodRow } from '@/screens/shared/scoreEntries/periodRow';
import { combatSportPosition, combatSportScoreMethodName } from '@/sports/periods';
import { opponentRow, playerNameOf } from '../entries/generalEntry';
import { type PointForm, pointKind } from '../entries/pointKind';
import { boutPlayers, boutPoints } from './boutKind';

interface BoutPointForm extends PointForm {
  /** Missing only if the team's score setting has no methods. */
  method?: ScoreMethod;
}

/**
 * Used if the score setting has no methods at all. It has no id, hence the cast.
 */
const noMethod = { name: '', point: 0 } as ScoreMethod;

/** The entry's own fields stand in for a method that the score setting no longer has. */
const methodOf = ({ scoreSetting }: Game, entry: GeneralScore): ScoreMethod =>
  scoreSetting.scoreMethods?.find(({ id }) => id === entry.scoreMethodId) ?? {
    ...noMethod,
    id: entry.scoreMethodId,
    name: entry.scoreMethodName,
    point: entry.point,
  };

/**
 * Our player is reshaped to the two fields that a form's player has here, while the opponent's is
 * passed on as it is. A side without a known fighter stays undefined.
 */
function boutScorers(game: Game, period: number) {
  const { player, opponentPlayer } = boutPlayers(game, period);
  return { player: player && { teamMemberId: player.playerId, userName: player.playerName }, opponentPlayer };
}

/** A saved point has only the name of the opponent's scorer. Of two with that name it is the one who fought the bout. */
function opponentScorer(game: Game, { period, opponentPlayer: { String: name } }: GeneralScore) {
  // The fighter comes first because find stops at the first match. That the same player appears
  // again in the list does no harm.
  const candidates = [boutPlayers(game, period).opponentPlayer, ...game.opponentPlayers];
  // A name that no listed player has is kept as plain text, so the scorer isn't lost. An empty
  // name gives no scorer.
  return name ? (candidates.find((it) => it?.playerName === name) ?? name) : undefined;
}

function toForm(game: Game, entry: GeneralScore): BoutPointForm {
  const method = methodOf(game, entry);
  return { ...pointKind(game, method).toForm(entry), method, opponentPlayer: opponentScorer(game, entry) };
}

/** The points of all bouts. */
export function boutPointKind(game: Game): EntryKind<GeneralScore, BoutPointForm> {
  const { score, scoreSetting, gameSettings } = game;
  const methods = scoreSetting.scoreMethods ?? [];
  return {
    resource: 'points',
    name: t('score'),
    closesDetailAfterEdit: true,
    needsBout: true,
    routes: {
      detail: 'scoreDetail',
      add: 'addGeneralCombatSportsScore',
      edit: 'editGeneralCombatSportsScore',
    },
    // The keys are strings and have to become numbers for boutPoints. Its two lists are flattened
    // into one, ours before the opponent's within each bout.
    entries: (stored) =>
      Object.keys(stored.scoreViewsByPeriods ?? {}).flatMap((period) => boutPoints(stored, Number(period)).flat()),
    // Both fighters are filled in, whichever side scores, so that switching the side in the form
    // finds the right one already there.
    newForm: (period, opponent) => ({
      period,
      opponent,
      ...boutScorers(game, period),
      method: methods[0],
      count: 1,
      attempts: '0',
      success: true,
      description: '',
    }),
    toForm: (entry) => toForm(game, entry),
    toEditForm(entry) {
      // Only gaps are filled: a scorer who isn't the bout's fighter stays. A point of ours has no
      // opponent's scorer, so the fighter is suggested if the point is given to the other side.
      const form = toForm(game, entry);
      const { player, opponentPlayer } = boutScorers(game, entry.period);
      return { ...form, player: form.player ?? player, opponentPlayer: form.opponentPlayer ?? opponentPlayer };
    },
    isOpponent: (form) => form.opponent,
    toBody: (form) => pointKind(game, form.method ?? noMethod).toBody(form),
    // The scorer's row follows the side, and a single bout has no row for its position. The count
    // is offered for bulk methods, and goes down to 0 for a method with success set, otherwise to
    // 1.
    rows: ({ opponent, method, count }, change) => [
      opponentRow,
      opponent
        ? { type: 'opponentPlayer', field: 'opponentPlayer', label: 'player' }
        : { type: 'player', field: 'player', label: 'player' },
      gameSettings.competition === 'team' && periodRow(game),
      {
        type: 'picker',
        field: 'method',
        label: 'scoreMethod',
        value: method && combatSportScoreMethodName(score.sportId, method.name),
        open: (navigator) => navigator.push('selectScoreMethod', { gameId: score.gameId }),
      },
      !!method?.bulkEdit && {
        type: 'custom',
        field: 'count',
        element: (
          <CountButtons
            label="generalScorePoints"
            value={count}
            onLess={() => change({ count: Math.max(count - 1, method.success ? 0 : 1) })}
            onMore={() => change({ count: count + 1 })}
          />
        ),
      },
    ],
    // The side is read from opponentId.Valid, which boutPoints sets on the opponent's points.
    // Without it they would get the picture of our player.
    card: (entry) => ({
      profile: {
        imgURL: pictureOf(entry.opponentId.Valid ? entry.opponentPlayerProfileImage : entry.playerProfileImage),
        primaryText: playerNameOf(entry),
        secondaryText: combatSportPosition(entry.period, gameSettings),
      },
      attributes: [successAttribute(`${translateDynamic(entry.scoreMethodName)}: ${entry.point}`)],
    }),
    deleteConfirmation: t('deleteGeneralConfirmation', { name: t('score') }),
  };
}
