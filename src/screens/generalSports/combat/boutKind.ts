import type { CombatScoreFields, CombatSportsMatchup, GamePlayer, GeneralScore, MatchupEntry } from '@/api/records';
import { t } from '@/i18n/t';
import type { BaseForm, EntryKind, Game } from '@/screens/shared/scoreEntries/entryKind';
import { boutCount, combatSportPosition, regularBoutCount } from '@/sports/periods';

interface BoutForm extends BaseForm {
  player?: GamePlayer;
  opponentPlayer?: GamePlayer;
}

/**
 * The two who fight a bout, as far as they are still among the game's players. The only player of a side fights the single
 * bout, also if somebody else was entered there before. In a team match the others may just not be listed.
 */
function fightersOf({ players, opponentPlayers, gameSettings }: Game, bout?: CombatSportsMatchup) {
  const isSingle = gameSettings.competition === 'individual';
  const pick = (side: readonly GamePlayer[], id: number | undefined) =>
    side.find(({ playerId }) => playerId === id) ?? (isSingle && side.length === 1 ? side[0] : undefined);
  return { player: pick(players, bout?.player), opponentPlayer: pick(opponentPlayers, bout?.opponentPlayer) };
}
/** The same for the bout with this number. */
export const boutPlayers = (game: Game, period: number) =>
  fightersOf(
    game,
    game.score.matchups?.find((bout) => bout.period === period),
  );

/** Our points in that bout, and the opponent's. Those are marked as theirs also in a game without an opposing team. */
export function boutPoints(
  { scoreViewsByPeriods }: Partial<CombatScoreFields>,
  period: number,
): [GeneralScore[], GeneralScore[]] {
  const { us, opponent } = scoreViewsByPeriods?.[period] ?? {};
  return [us ?? [], (opponent ?? []).map((point) => ({ ...point, opponentId: { ...point.opponentId, Valid: true } }))];
}

/** A bout pairs one of our players with one of the opponent's. Its points are entries of their own. */
export const boutKind = (game: Game): EntryKind<CombatSportsMatchup, BoutForm> => ({
  resource: 'matchups',
  name: t('matchup'),
  lastPeriod: boutCount(game.gameSettings),
  hasNoNotes: true,
  routes: {
    detail: 'combatSportsGeneralView',
    add: 'addGeneralCombatSportsMatchup',
    edit: 'editGeneralCombatSportsMatchup',
  },
  entries: (score) => score.matchups,
  newForm: (period) => ({ period, description: '', ...fightersOf(game) }),
  toForm: (bout) => ({ id: bout.id, period: bout.period, description: '', ...fightersOf(game, bout) }),
  toBody({ id, period, player, opponentPlayer }): MatchupEntry {
    const { gameSettings } = game;
    const extraPeriod = gameSettings.extraPeriod && period === regularBoutCount(gameSettings) + 1;
    return {
      ...(id ? { id } : { period, extraPeriod }),
      player: player?.playerId,
      opponentPlayer: opponentPlayer?.playerId,
    };
  },
  heading: ({ period }) => combatSportPosition(period, game.gameSettings),
  rows: () => [
    { type: 'player', field: 'player', label: 'player' },
    { type: 'opponentPlayer', field: 'opponentPlayer', label: 'opponent' },
  ],
  // A bout can't be deleted, and its detail screen is the list of its points.
  card: () => ({}),
  deleteConfirmation: '',
});
