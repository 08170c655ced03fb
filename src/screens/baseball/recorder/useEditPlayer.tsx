/*
 * Keeps the player being edited, with the lineup side, as one value that decides whether the name
 * sheet is open. The returned function sets it, closing clears it, and submitting passes it on
 * with the typed values to the lineup update.
 */
import type { ReactNode } from 'react';
import type { BaseballLineup } from '@/api/records';
import { useInput } from '@/navigation/useInput';
import type { LineupSide } from '@/store/baseball/lineups';
import { useAppStore } from '@/store/kit/hooks';
import { NameSheet } from '../lineups/NameSheet';

interface Edited {
  player: BaseballLineup;
  /**
   * Kept with the player because the update needs both.
   */
  side: LineupSide;
}

/** The form of a player's name and number on this tab of the recorder, and the function that opens it. */
export function useEditPlayer(
  tab: string,
  gameId: number,
): [ReactNode, (player: BaseballLineup, side: LineupSide) => void] {
  const { actions } = useAppStore();
  // The key includes the tab, so each tab's edit has its own name.
  const [edited, setEdited] = useInput<Edited | undefined>(`${tab} player`, undefined);
  const form = (
    <NameSheet
      title="editPlayer"
      isOpen={!!edited}
      player={edited && { name: edited.player.playerName, number: edited.player.number }}
      onClose={() => setEdited(undefined)}
      onSubmit={(typed) => edited && actions.updateBaseballSingleLineup(edited.side, gameId, edited.player, typed)}
    />
  );
  return [form, (player, side) => setEdited({ player, side })];
}
