// Sends a push message to the app that runs in a browser from `npm start`:
//   npm run push -- events                about the newest event in the team of whoever has signed in last
//   npm run push -- coupons               types without a record
//   npm run push -- posts --title 'New post' --body 'Ann: Great win!'
//   npm run push -- posts 402 --team 103  about this record. The command prints the ids of what it has sent.
// The types are those of src/navigation/linkTargets.ts. A tap on the message opens what it names.
import { readFileSync } from 'node:fs';
import { parseArgs } from 'node:util';

const PATH = '/push-messages';

/**
 * Middleware for the development server: open pages listen at `PATH`, and a message posted there goes to all of them.
 * `findTarget` completes what the message is about.
 */
export function pushMessages(findTarget) {
  const pages = new Set();
  function send({ type, id, team, title = 'Kolvane', body }) {
    const target = findTarget(type, team);
    const data = { ...target, id: id ?? target.id };
    const name = [type, data.id].filter(Boolean).join(' ');
    for (const page of pages) page.write(`data: ${JSON.stringify({ title, body: body ?? name, data })}\n\n`);
    return pages.size ? `Sent: ${name}, team ${data.teamId}.` : 'Not sent: no browser has the app open.';
  }
  return (request, response, next) => {
    if (request.url !== PATH) return next();
    if (request.method === 'GET') {
      response.writeHead(200, { 'content-type': 'text/event-stream', 'cache-control': 'no-store' });
      response.write('\n');
      pages.add(response);
      return request.on('close', () => pages.delete(response));
    }
    let message = '';
    request.on('data', (part) => {
      message += part;
    });
    request.on('end', () => {
      try {
        response.end(send(JSON.parse(message)));
      } catch (error) {
        response.writeHead(400).end(error.message);
      }
    });
  };
}

/** Where `npm start` has noted that the app runs. */
function readAddress() {
  try {
    return readFileSync(new URL('../.standin/address', import.meta.url), 'utf8');
  } catch {
    return 'http://localhost:8081';
  }
}

async function send() {
  const text = { type: 'string' };
  const { values, positionals } = parseArgs({
    allowPositionals: true,
    options: { team: text, title: text, body: text },
  });
  const [type = '', id] = positionals;
  const address = readAddress();
  const reply = await fetch(address + PATH, { method: 'POST', body: JSON.stringify({ ...values, type, id }) }).catch(
    () => undefined,
  );
  console.log(reply ? await reply.text() : `Nothing runs at ${address}: start the app with npm start.`);
  if (!reply?.ok) process.exitCode = 1;
}
if (import.meta.main) void send();
