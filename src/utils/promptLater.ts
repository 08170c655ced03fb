let waiting: ReturnType<typeof setTimeout> | undefined;

/** Runs something that asks for the user's attention a little later. A newer one takes its place: they never pile up. */
export function promptLater(milliseconds: number, run: () => unknown) {
  clearTimeout(waiting);
  waiting = setTimeout(run, milliseconds);
}
