import { type ReactNode, useState } from 'react';
import type { BaseballLineup } from '@/api/records';
import type { LineupSide } from '@/store/baseball/lineups';
import { useAppStore } from '@/store/kit/hooks';
import { NameSheet } from '../lineups/NameSheet';

/** The form of a player's name and number, and the function that opens it. */
export function useEditPlayer(gameId: number): [ReactNode, (player: BaseballLineup, side: LineupSide) => void] {
  const { actions } = useAppStore();
  const [edited, setEdited] = useState<{ player: BaseballLineup; side: LineupSide }>();
  const [isOpen, setOpen] = useState(false);
  const edit = (player: BaseballLineup, side: LineupSide) => {
    setEdited({ player, side });
    setOpen(true);
  };
  const form = edited && (
    <NameSheet
      title="editPlayer"
      isOpen={isOpen}
      player={{ name: edited.player.playerName, number: edited.player.number }}
      onClose={() => setOpen(false)}
      onSubmit={(typed) => actions.updateBaseballSingleLineup(edited.side, gameId, edited.player, typed)}
    />
  );
  return [form, edit];
}
