/*
 * Gathers the outcome of a walk in memory until `result` is asked for. The current trail of steps
 * is shared: `startTour` resets it, `addStep` extends it and `fail` quotes its end, so a step has
 * to be added before what it caused is reported. `addScreen` judges a screen too, and sends what
 * it finds through `fail`.
 */
import type { Screen } from './screen.ts';

/** Collects the screens that a walk has seen and its failures, each with the steps that first led to it. */
export function createReport(isVerbose: boolean) {
  const titles = new Set<string>();
  const failures = new Map<string, string>();
  let steps: string[] = [];

  function fail(error: unknown) {
    const lines = String((error as Error | undefined)?.stack ?? error).split('\n');
    // Two lines identify a failure, so the same error met after other steps is kept once, with its
    // first trail.
    const key = lines.slice(0, 2).join();
    const lastSteps = `    after ${steps.slice(-6).join(' > ')}`;
    if (!failures.has(key)) failures.set(key, [...lines.slice(0, 4), lastSteps].join('\n'));
  }

  return {
    fail,
    startTour() {
      steps = ['launch'];
    },
    addStep: (step: string) => void steps.push(step),
    addScreen({ title, texts, controls, cutTexts }: Screen) {
      if (isVerbose) console.log(`${steps.at(-1)} → ${title}: ${controls.map(({ label }) => label).join('; ')}`);
      if (texts.length || controls.length) titles.add(title);
      else fail('Nothing is drawn');
      for (const text of cutTexts) fail(`The screen's edge or a system bar cuts ${text}`);
    },
    result: () => ({ titles, failures: [...failures.values()] }),
  };
}
