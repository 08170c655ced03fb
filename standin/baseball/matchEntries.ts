import type { LineupEntry } from './situation.ts';

export type LineupInput = Pick<LineupEntry, 'player' | 'playerName' | 'number' | 'battingOrder' | 'position'>;

/**
 * What identifies an entry that has no member: guests and placeholders, all of them player 0. The first keys need most
 * to be equal, so that of two entries with the same name each finds its own. The last ones find a renamed entry by its
 * place. An undefined key identifies nothing.
 */
const guestKeys: ((entry: LineupInput) => unknown[] | undefined)[] = [
  ({ playerName, number, battingOrder, position }) => [playerName, number, battingOrder, position],
  // Moving in the batting order keeps the position.
  ({ playerName, number, position }) => (position ? [playerName, number, position] : undefined),
  ({ playerName, number, battingOrder }) => (battingOrder ? [playerName, number, battingOrder] : undefined),
  ({ playerName, number }) => [playerName, number],
  ({ playerName }) => [playerName],
  ({ battingOrder, position }) => [battingOrder, position],
  ({ position }) => (position ? [position] : undefined),
  ({ battingOrder }) => (battingOrder ? [battingOrder] : undefined),
];

/** The app sends a lineup without its entries' ids. Returns the stored entry that each sent one continues, if any. */
export function matchEntries(stored: readonly LineupEntry[], sent: readonly LineupInput[]) {
  const matches = new Map<LineupInput, LineupEntry>();
  const free = new Set(stored);
  const match = (isSame: (entry: LineupEntry, input: LineupInput) => boolean) => {
    for (const input of sent) {
      const entry = matches.has(input) ? undefined : [...free].find((it) => isSame(it, input));
      if (!entry) continue;
      matches.set(input, entry);
      free.delete(entry);
    }
  };
  match((entry, input) => !!input.player && entry.player === input.player);
  for (const keyOf of guestKeys)
    match((entry, input) => {
      const key = !input.player && !entry.player && keyOf(input);
      return !!key && JSON.stringify(key) === JSON.stringify(keyOf(entry));
    });
  return sent.map((input) => matches.get(input));
}
