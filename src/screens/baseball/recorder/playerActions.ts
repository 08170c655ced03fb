// What can be done with a player during a game, on the field and in the lineups.
import type { BaseballLineup } from '@/api/records';
import { showActionSheet } from '@/components/dialogs/dialogs';
import { type TextKey, t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { PITCHER } from '@/sports/baseball';
import type { LineupSide } from '@/store/baseball/lineups';
import { substitutionTypes, toRecordedMoment } from '@/store/baseball/substitutions';

export interface PlayerActions {
  /** How the player can be replaced. */
  substitution?: keyof typeof substitutionTypes;
  /** Can swap positions with another fielder. */
  changesPosition?: boolean;
  /** Came in to bat or run, and takes the field now. */
  needsPosition?: boolean;
}

export const fielderSubstitution = (position: number) =>
  position === PITCHER ? 'reliefPitcher' : 'defensiveSubstitution';

export const fielderActions = (position: number): PlayerActions => ({
  substitution: fielderSubstitution(position),
  changesPosition: true,
});

interface OpenPlayerActions extends PlayerActions, Omit<ScreenContext, 'actions'> {
  gameId: number;
  side: LineupSide;
  player: BaseballLineup;
  /** Opens the form of name and number. */
  edit: () => void;
}

export function openPlayerActions(options: OpenPlayerActions) {
  const { navigator, getState, gameId, side, player, edit, ...offered } = options;
  const { substitution, changesPosition, needsPosition } = offered;
  const params = { gameId, side, out: player };
  const recorded = toRecordedMoment(getState());
  const choice = (text: TextKey, run: () => unknown) => ({ text: t(text), run });
  const choices = [
    substitution &&
      choice(substitution, () =>
        navigator.push('baseballAddSubstitution', {
          ...params,
          recorded: { ...recorded, substitutionType: substitutionTypes[substitution] },
        }),
      ),
    changesPosition &&
      choice('baseballChangePosition', () => navigator.push('baseballChangePosition', { ...params, recorded })),
    needsPosition &&
      choice('baseballSelectPosition', () =>
        navigator.push('baseballSelectPosition', { gameId, side, playerId: player.id }),
      ),
    choice('editPlayer', edit),
  ].filter((it) => !!it);
  if (choices.length === 1) return edit();
  showActionSheet(player.playerName, choices);
}
