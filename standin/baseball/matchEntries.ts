import type { LineupEntry } from './situation.ts';

export type LineupInput = Pick<LineupEntry, 'player' | 'playerName' | 'number' | 'battingOrder' | 'position'>;

/** Members go by their id. Guests and placeholders are all player 0, and go by name and number. */
const isSamePlayer = (entry: LineupEntry, { player, playerName, number }: LineupInput) =>
  entry.player === player && (player > 0 || (entry.playerName === playerName && entry.number === number));

/** The app sends a lineup without its entries' ids. Returns the stored entry that each sent one continues, if any. */
export function matchEntries(stored: readonly LineupEntry[], sent: readonly LineupInput[]) {
  const free = new Set(stored);
  return sent.map((input) => {
    const match = [...free].find((entry) => isSamePlayer(entry, input));
    if (match) free.delete(match);
    return match;
  });
}
