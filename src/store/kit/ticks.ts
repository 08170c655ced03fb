// Lists that are picked by ticking rows, and saved whole. Only what the user has ticked or unticked is kept, so that it
// can be put onto the list that is stored by then.

/**
 * A row that the user has ticked (`selected`) or unticked. `isPutBack`: it is as on show again, but an earlier tick of it was
 * sent without a reply, and may be stored.
 */
export type Tick<Row extends { id: number }> = Row & { selected?: boolean; isPutBack?: boolean };
export const isPutBack = (tick: unknown) => !!(tick as { isPutBack?: boolean } | undefined)?.isPutBack;

export function isTicked(ticks: readonly Tick<{ id: number }>[], id: number, isStored: boolean) {
  const tick = ticks.find((it) => it.id === id);
  return tick ? !!tick.selected : isStored;
}

/** The ticks after a tap on a row. `isStored`: the row is in the list that is on show. `isInDoubt`: see `isPutBack`. */
export function toggleTick<Row extends { id: number }>(
  ticks: readonly Tick<Row>[],
  row: Row,
  isStored: boolean,
  isInDoubt = false,
): Tick<Row>[] {
  const others = ticks.filter(({ id }) => id !== row.id);
  const selected = !isTicked(ticks, row.id, isStored);
  if (selected !== isStored) return [...others, { ...row, selected }];
  return isInDoubt ? [...others, { ...row, selected, isPutBack: true }] : others;
}

/** The stored rows with the ticks. Undefined if they change nothing. */
export function applyTicks<Row extends { id: number }>(stored: readonly Row[], ticks: readonly Tick<Row>[]) {
  const isStored = (id: number) => stored.some((row) => row.id === id);
  if (ticks.every(({ id, selected }) => !!selected === isStored(id))) return undefined;
  const kept = stored.filter(({ id }) => isTicked(ticks, id, true));
  return [...kept, ...ticks.filter(({ id, selected }) => selected && !isStored(id))];
}
