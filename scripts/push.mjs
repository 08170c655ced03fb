// Sends a push message to the app that runs in a browser from `npm start`:
//   npm run push -- events 301            about this record of the first team
//   npm run push -- coupons               types without a record
//   npm run push -- posts 402 --team 103 --title 'New post' --body 'Ann: Great win!'
// The types are those of src/navigation/linkTargets.ts. A tap on the message opens what it names.
import { parseArgs } from 'node:util';

const PATH = '/push-messages';

/** Middleware for the development server: open pages listen at `PATH`, and a message posted there goes to all of them. */
export function pushMessages(firstTeam) {
  const pages = new Set();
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
      const { team = String(firstTeam()), type, id, ...notification } = JSON.parse(message);
      const data = JSON.stringify({ ...notification, data: { teamId: team, type, id } });
      for (const page of pages) page.write(`data: ${data}\n\n`);
      response.end(String(pages.size));
    });
  };
}

async function send() {
  const text = { type: 'string' };
  const { values, positionals } = parseArgs({
    allowPositionals: true,
    options: { team: text, title: text, body: text, port: { ...text, default: '8081' } },
  });
  const [type, id] = positionals;
  const { team, title = 'Kolvane', body = [type, id].filter(Boolean).join(' '), port } = values;
  const reply = await fetch(`http://localhost:${port}${PATH}`, {
    method: 'POST',
    body: JSON.stringify({ team, type, id, title, body }),
  });
  console.log(`Sent to ${await reply.text()} open page(s).`);
}
if (import.meta.main) void send();
