/**
 * How a write ended. `isStale`: it wasn't made, or its session or team is gone; the caller has nothing more to do.
 * `isSaved`: the server has accepted it all the same, and has sent this `data`.
 */
export type Outcome<Data> =
  { ok: true; data: Data } | { ok: false; error: unknown; isStale?: true; isSaved?: true; data?: Data };

/** Whether the server has accepted it, also if the session or the team has changed since. */
export const isStored = (outcome: Outcome<unknown>) => outcome.ok || !!outcome.isSaved;

/** The result of anything that was dispatched in a scope that has ended. */
export const STALE = { ok: false, isStale: true, error: undefined } as const;
