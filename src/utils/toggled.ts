/** Takes an item out of a list of ticked ones, or adds it. */
export const toggled = <T>(items: readonly T[], item: T): readonly T[] =>
  items.includes(item) ? items.filter((it) => it !== item) : [...items, item];
