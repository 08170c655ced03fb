import { runInThisContext } from 'node:vm';

/** Runs a check as on a phone in another time zone. Jest's own `process` is a copy that changes nothing. */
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
