/*
 * Builds the entry kind for one stats criterion of a net sport by taking the shared statKind and
 * putting its own routes, request body, form rows and card over it. The form's rows depend on the
 * criterion's flags and on whether the game is individual, while the card picks its side from the
 * saved stat.
 */
import type { GameStat, StatsCriterion } from '@/api/records';
import type { EntryKind, EntryParams, Game } from '@/screens/shared/scoreEntries/entryKind';
import { nameOr, pictureOf } from '@/screens/shared/scoreEntries/entryTexts';
import { opponentRow, playerRow } from '../entries/generalEntry';
import { countAttributes, type StatForm, statBody, statKind, unitOf } from '../entries/statKind';

/**
 * Matches by name, so the result is undefined when the game has no criteria or no name fits.
 */
export const criterionOf = ({ scoreSetting }: Game, { row }: EntryParams) =>
  scoreSetting.statsCriteria?.find(({ name }) => name === row?.name);

/** A game of an individual sport needs no opposing team, so the player alone can mark the side. */
export const isOpponentStat = ({ opponentId, opponentPlayerId }: GameStat) =>
  opponentId.Valid || opponentPlayerId.Valid;
export const statPlayerName = (stat: GameStat) => nameOr(isOpponentStat(stat) ? stat.opponentPlayer : stat.playerName);

function teamPlayerRow(form: StatForm) {
  const row = playerRow(form);
  return row.type === 'member' && !form.id ? { ...row, title: 'selectPlayer' as const } : row;
}

function gamePlayerRow({ opponent }: StatForm) {
  const field = opponent ? 'opponentPlayer' : 'player';
  return { type: field, field, label: 'player' } as const;
}

/** The entries of one stats criterion in a net sport: they have neither period nor time. */
export function netStatKind(game: Game, criterion: StatsCriterion): EntryKind<GameStat, StatForm> {
  const { bulkEdit, failure, player } = criterion;
  return {
    ...statKind(game, criterion),
    routes: {
      detail: 'generalNetSportsDetailView',
      add: 'addGeneralNetSportsGameStats',
      edit: 'editGeneralNetSportsGameStats',
    },
    toBody(form) {
      // In an individual game a plain string in opponentPlayer is dropped, so statBody gets no
      // opponent player from it.
      const isUnlisted = game.isIndividual && typeof form.opponentPlayer === 'string';
      return statBody(isUnlisted ? { ...form, opponentPlayer: undefined } : form, criterion);
    },
    // Without bulkEdit there is a player row and no counts; with it, the player row needs the
    // player flag. For example, bulkEdit and failure without player give the opponent, success and
    // failure rows.
    rows: (form) => [
      opponentRow,
      (player || !bulkEdit) && (game.isIndividual ? gamePlayerRow(form) : teamPlayerRow(form)),
      bulkEdit && { type: 'count', field: 'success', label: failure ? 'success' : { text: unitOf(criterion) } },
      bulkEdit && failure && { type: 'count', field: 'failure', label: 'failure' },
    ],
    card: (stat) => ({
      profile: {
        imgURL: pictureOf(isOpponentStat(stat) ? stat.opponentPlayerProfileImage : stat.playerProfileImage),
        primaryText: statPlayerName(stat),
      },
      attributes: countAttributes(stat, criterion),
    }),
  };
}
