// Chance that always falls the same way for the same seed.
export function dice(seed: string) {
  let state = [...seed].reduce((sum, letter) => Math.imul(sum ^ letter.charCodeAt(0), 16777619), 2166136261);
  const next = () => {
    state = Math.imul(state ^ (state >>> 15), 2246822519) + 374761393;
    return ((state ^ (state >>> 13)) >>> 0) / 2 ** 32;
  };
  for (let i = 0; i < 4; i++) next();
  return {
    next,
    between: (from: number, to: number) => from + next() * (to - from),
    chance: (of: number) => next() < of,
    pick: <Item>(items: Item[]) => items[Math.floor(next() * items.length)]!,
  };
}
export type Dice = ReturnType<typeof dice>;

/** 0 to 1, always the same for one number. */
export function chance(seed: number) {
  const x = Math.sin(seed * 12.9898 + 78.233) * 43758.5453;
  return x - Math.floor(x);
}
