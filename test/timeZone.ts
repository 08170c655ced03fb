import { runInThisContext } from 'node:vm';

/** Runs a check in another time zone. Jest's `process` is a copy, so TZ is set on the real one. */
export function inZone(zone: string, check: () => void) {
  const former = runInThisContext('process.env.TZ') as string | undefined;
  const set = (value: string | undefined) =>
    runInThisContext(value === undefined ? 'delete process.env.TZ' : `process.env.TZ = ${JSON.stringify(value)}`);
  set(zone);
  try {
    check();
  } finally {
    set(former);
  }
}
