// Serves the app, and opens it in the browser once it can be reached. Options are passed on: `npm start -- --port 8082`.
import { spawn } from 'node:child_process';
import { realpathSync } from 'node:fs';
import { setTimeout as wait } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { parseArgs } from 'node:util';

const options = process.argv.slice(2);
const { port = '8081' } = parseArgs({
  args: options,
  strict: false,
  options: { port: { type: 'string', short: 'p' } },
}).values;
const address = `http://localhost:${port}`;
const root = encodeURI(realpathSync(fileURLToPath(new URL('..', import.meta.url))));

/** Another program may have the port, which ends this one. */
const isServed = () =>
  fetch(`${address}/status`).then(
    ({ headers }) => headers.get('x-react-native-project-root') === root,
    () => false,
  );

function openBrowser() {
  const command = { darwin: 'open', win32: 'explorer' }[process.platform] ?? 'xdg-open';
  const browser = spawn(command, [address], { stdio: 'ignore', detached: true });
  browser.on('error', () => {}); // the address in the terminal is enough
  browser.unref();
}

async function announce() {
  while (!(await isServed())) await wait(200);
  const isAttended = process.stdout.isTTY && !process.env.CI;
  console.log(`
The app is at ${address}${isAttended ? ', which opens in your browser now' : ''}.
It is built when it is first opened. That can take a minute or two the first time, and later a few seconds.
Press Ctrl+C to stop.
`);
  if (isAttended) openBrowser();
}

console.log('Starting the app. This takes some seconds…');
void announce();
// Without this Expo shows how to open the app in Expo Go, which lacks some of its native modules.
process.env.EXPO_UNSTABLE_HEADLESS = '1';
process.env.EXPO_NO_WEB_SETUP = '0';
process.env.EXPO_NO_TELEMETRY = '1';
process.argv.splice(2, Infinity, 'start', '--web', ...options);
await import('../node_modules/expo/bin/cli');
