// What can be done with a player during a game, on the field and in the lineups.
import type { BaseballLineup } from '@/api/records';
import { showActionSheet } from '@/components/dialogs/dialogs';
import { type TextKey, t } from '@/i18n/t';
import type { Navigator } from '@/navigation/screen';
import type { LineupSide } from '@/store/baseball/lineups';

/** Why a player comes in, as the server codes it. */
export const substitutionTypes = {
  pinchHitter: 1,
  pinchRunner: 2,
  reliefPitcher: 3,
  defensiveSubstitution: 4,
} as const;

export interface PlayerActions {
  /** How the player can be replaced. */
  substitution?: keyof typeof substitutionTypes;
  /** Can swap positions with another fielder. */
  changesPosition?: boolean;
  /** Came in to bat or run, and takes the field now. */
  needsPosition?: boolean;
}

export const fielderActions = (position: number): PlayerActions => ({
  substitution: position === 1 ? 'reliefPitcher' : 'defensiveSubstitution',
  changesPosition: true,
});

interface OpenPlayerActions extends PlayerActions {
  navigator: Navigator;
  gameId: number;
  side: LineupSide;
  player: BaseballLineup;
  /** Opens the form of name and number. */
  edit: () => void;
}

export function openPlayerActions({ navigator, gameId, side, player, edit, ...offered }: OpenPlayerActions) {
  const { substitution, changesPosition, needsPosition } = offered;
  const choice = (text: TextKey, run: () => unknown) => ({ text: t(text), run });
  const choices = [
    substitution &&
      choice(substitution, () =>
        navigator.push('baseballAddSubstitution', {
          gameId,
          side,
          out: player.id,
          type: substitutionTypes[substitution],
        }),
      ),
    changesPosition &&
      choice('baseballChangePosition', () =>
        navigator.push('baseballChangePosition', { gameId, side, out: player.id }),
      ),
    needsPosition &&
      choice('baseballSelectPosition', () =>
        navigator.push('baseballSelectPosition', { gameId, side, playerId: player.id }),
      ),
    choice('editPlayer', edit),
  ].filter((it) => !!it);
  if (choices.length === 1) return edit();
  showActionSheet(player.playerName, choices);
}
