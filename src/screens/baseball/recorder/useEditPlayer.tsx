import { type ReactNode, useState } from 'react';
import type { BaseballLineup } from '@/api/records';
import { useAppStore } from '@/store/kit/hooks';
import { NameSheet } from '../lineups/NameSheet';

/** The form of a player's name and number, and the function that opens it. */
export function useEditPlayer(gameId: number): [ReactNode, (player: BaseballLineup) => void] {
  const { actions } = useAppStore();
  const [player, setPlayer] = useState<BaseballLineup>();
  const [isOpen, setOpen] = useState(false);
  const edit = (next: BaseballLineup) => {
    setPlayer(next);
    setOpen(true);
  };
  const form = player && (
    <NameSheet
      title="editPlayer"
      isOpen={isOpen}
      player={{ name: player.playerName, number: player.number }}
      onClose={() => setOpen(false)}
      onSubmit={(changed) => actions.updateBaseballSingleLineup(gameId, player.id, changed)}
    />
  );
  return [form, edit];
}
