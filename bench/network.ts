// The network between the browser and the server. It delays on the server's side, so that a waiting request occupies
// one of the browser's six connections, as it does on a real network.
import type { IncomingMessage } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';

const LATENCY_MS = 150;

/** A call by the app's code, as opposed to a script, font or picture that the browser loads. */
const isApiCall = ({ headers }: IncomingMessage) => headers['sec-fetch-dest'] === 'empty';

export function createNetwork() {
  let held: (() => void)[] | undefined;
  return {
    delay(request: IncomingMessage): Promise<unknown> {
      if (!held) return wait(LATENCY_MS);
      return new Promise<void>((answer) => (isApiCall(request) ? held?.push(answer) : answer()));
    },
    /** Until `resume`, API calls wait for `release`, and files are served at once. */
    hold() {
      held = [];
    },
    heldCount: () => held?.length ?? 0,
    release() {
      for (const answer of held?.splice(0) ?? []) answer();
    },
    resume() {
      this.release();
      held = undefined;
    },
  };
}

export type Network = ReturnType<typeof createNetwork>;
