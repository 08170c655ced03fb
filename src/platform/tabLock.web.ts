const ownLocks = new Set<string>();

/** Tells the app's other tabs that this one is at work on something. Returns the function that ends it. */
export function holdLock(name: string): () => void {
  ownLocks.add(name);
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  void navigator.locks?.request(name, () => released);
  return release;
}

/** False once that tab was closed or reloaded. */
export async function isHeldByOtherTab(name: string): Promise<boolean> {
  if (ownLocks.has(name)) return false;
  const { held = [] } = (await navigator.locks?.query()) ?? {};
  return held.some((lock) => lock.name === name);
}

/** Runs `change` while no other tab runs one under this name. */
export async function exclusively<T>(name: string, change: () => Promise<T>): Promise<T> {
  return navigator.locks ? navigator.locks.request(name, change) : change();
}
