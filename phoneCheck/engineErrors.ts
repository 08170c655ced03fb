import { Session } from 'node:inspector';

/** The engine's own messages, which mean a fault in the code wherever they are caught. */
const ENGINE_ERROR = /^\w+Error: .*(is not (a function|a constructor|defined|iterable)|Cannot (read|set) propert)/;

/** Functions of packages that cause such errors on purpose, and catch them. */
const EXPECTED_IN = [
  'DetermineComponentFrameRoot', // to print a component stack, React calls components without props
  'reduceReconnectDelayIfAdminCredential_', // at sign-out the chat's SDK tries to decode the token that has gone
];

/**
 * Reports such errors as they are thrown. The app catches whatever a request or a picker throws and shows a general
 * message or nothing, so a missing built-in in that code would never reach the error log. Returns a function to stop.
 */
export function watchEngineErrors(onError: (stack: string) => void) {
  const session = new Session();
  session.connect();
  session.on('Debugger.paused', ({ params }) => {
    const stack = (params.data as { description?: string } | undefined)?.description ?? '';
    if (ENGINE_ERROR.test(stack) && !EXPECTED_IN.some((name) => stack.includes(name))) onError(stack);
    session.post('Debugger.resume');
  });
  session.post('Debugger.enable');
  session.post('Debugger.setPauseOnExceptions', { state: 'all' });
  return () => session.disconnect();
}
