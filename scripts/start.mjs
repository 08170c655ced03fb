// Serves the app, and opens it in the browser once it can be reached. Options are passed on: `npm start -- --port 8082`.
import { spawn } from 'node:child_process';
import { subscribe } from 'node:diagnostics_channel';
import { mkdirSync, readFileSync, realpathSync, writeFileSync } from 'node:fs';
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
const folder = realpathSync(fileURLToPath(new URL('..', import.meta.url)));
const isAttended = process.stdout.isTTY && !process.env.CI;

/** Another program may have the port. */
const isServed = (address) =>
  fetch(`${address}/status`).then(
    ({ headers }) => headers.get('x-react-native-project-root') === encodeURI(folder),
    () => false,
  );

function open(text, address) {
  console.log(`${text} ${address}${isAttended ? ', which opens in your browser now' : ''}.`);
  if (!isAttended) return;
  const command = { darwin: 'open', win32: 'explorer' }[process.platform] ?? 'xdg-open';
  const browser = spawn(command, [address], { stdio: 'ignore', detached: true });
  browser.on('error', () => {}); // the address in the terminal is enough
  browser.unref();
}

// A second server would overwrite what the first one keeps in `.standin`. So each notes there where it is.
const standInFolder = `${folder}/.standin`;
const addressFile = `${standInFolder}/address`;
function noteAddress() {
  mkdirSync(standInFolder, { recursive: true });
  writeFileSync(addressFile, address);
}
function readAddress() {
  try {
    return readFileSync(addressFile, 'utf8');
  } catch {
    return address;
  }
}
function leaveToOther(address) {
  open('The app is running already, at', address);
  process.exit();
}

/** Begins at once, so that whoever opens the page waits less. */
async function build() {
  const page = await fetch(address).then((reply) => reply.text());
  const script = /src="([^"]+\.bundle[^"]*)"/.exec(page)?.[1];
  if (script) await fetch(new URL(script, address)).then((reply) => reply.body?.cancel());
}

let isServing = false;
subscribe('net.server.socket', () => {
  isServing = true;
});

async function announce() {
  while (!(await isServed(address))) await wait(200);
  if (!isServing) leaveToOther(address); // it was started at the same time
  noteAddress();
  console.log();
  open('The app is at', address);
  build().catch(() => {}); // the page tells what is wrong
  console.log(`It is being built now. That can take a minute or two the first time, and later a few seconds.
Press Ctrl+C to stop.
`);
}

for (const other of [address, readAddress()]) if (await isServed(other)) leaveToOther(other);
console.log('Starting the app. This takes some seconds…');
void announce();
// Without this Expo shows how to open the app in Expo Go, which lacks some of its native modules.
process.env.EXPO_UNSTABLE_HEADLESS = '1';
process.env.EXPO_NO_WEB_SETUP = '0';
process.env.EXPO_NO_TELEMETRY = '1';
// The page gets all code at once. So each screen opens at its first tap, and also without a connection.
process.env.EXPO_NO_METRO_LAZY = '1';
// Expo takes another port by itself unless one is asked for.
process.argv.splice(2, Infinity, 'start', '--web', ...options, '--port', port);
await import('../node_modules/expo/bin/cli');
