import { installStandIn } from '../standin/inProcess';
import { testTeam } from './testTeam';

declare global {
  /** The stand-in server. It is reset before each test. */
  var standIn: ReturnType<typeof installStandIn>;
}

// Points fetch and WebSocket at the stand-in, before any module captures them.
globalThis.standIn = installStandIn({ seed: testTeam });

/** The app's pending timers, such as a toast's, must not keep the process alive after the last test. */
const { setTimeout: realSetTimeout } = globalThis;
globalThis.setTimeout = Object.assign(
  (...args: Parameters<typeof realSetTimeout>) => realSetTimeout(...args).unref(),
  realSetTimeout,
);

// React Native's own mock records every call, and the app makes tens of thousands in a test.
performance.now = Date.now;
