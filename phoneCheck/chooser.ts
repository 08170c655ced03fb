import { createRandom } from './random.ts';
import type { Control, Screen } from './screen.ts';

/** How much a press counts against similar controls. Without it, list rows and the tab bar would take every step. */
const SIMILAR_WEIGHT = 0.25;

/** Chooses what the walk does next. The choices follow from the seed, so that a failure can be replayed. */
export function createChooser(seed: number) {
  const random = createRandom(seed);
  const pressCounts = new Map<string, number>();
  const countOf = (key: string) => pressCounts.get(key) ?? 0;

  return {
    pickOne: <Item>(items: Item[]): Item | undefined => items[Math.floor(random() * items.length)],

    /** Prefers the controls that were pressed least. */
    pickControl({ title, controls }: Screen): Control | undefined {
      const candidates = controls.map((control) => {
        const ownKey = `${title} ${control.kind} ${control.label}`;
        const similarKeys = [`${title} ${control.kind}`, control.label];
        const score = similarKeys.reduce((sum, key) => sum + countOf(key) * SIMILAR_WEIGHT, countOf(ownKey) + random());
        return { control, score, keys: [ownKey, ...similarKeys] };
      });
      const [chosen] = candidates.sort((a, b) => a.score - b.score);
      for (const key of chosen?.keys ?? []) pressCounts.set(key, countOf(key) + 1);
      return chosen?.control;
    },
  };
}
