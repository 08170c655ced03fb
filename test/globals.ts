import { inProcess } from '../standin/inProcess';
import { club } from './club';

declare global {
  /** The server of this test. */
  var standIn: ReturnType<typeof inProcess>;
}

// Before any module captures them: fetch and WebSocket reach a server inside the test's own process.
globalThis.standIn = inProcess({ seed: club });
