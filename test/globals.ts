import { inProcess } from '../standin/inProcess';

// Before any module captures them: fetch and WebSocket reach a server inside the test's own process.
globalThis.standIn = inProcess();
