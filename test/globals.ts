import { inProcess } from '../standin/inProcess';
import { club } from './club';

declare global {
  /** The server of this test. */
  var standIn: ReturnType<typeof inProcess>;
}

// Before any module captures them: fetch and WebSocket reach a server inside the test's own process.
globalThis.standIn = inProcess({ seed: club });

/** What the app has planned for later, as the end of a message, doesn't keep the process after the last test. */
const { setTimeout: plan } = globalThis;
globalThis.setTimeout = Object.assign((...args: Parameters<typeof plan>) => plan(...args).unref(), plan);
