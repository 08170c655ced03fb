// Sends a push message to the app that runs in a browser from `npm start`:
//   npm run push -- events 301            about this record of the demo team
//   npm run push -- coupons               types without a record
//   npm run push -- posts 402 --team 103 --title 'New post' --body 'Ann: Great win!'
// The types are those of src/screens/kit/targets.ts. A tap on the message opens what it names.
import { parseArgs } from 'node:util';

const PATH = '/push-messages';

/** For the development server: pages listen at this path, and what is posted to it goes to all of them. */
export function pushMessages() {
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
      for (const page of pages) page.write(`data: ${message}\n\n`);
      response.end(String(pages.size));
    });
  };
}

if (import.meta.main) {
  const text = { type: 'string' };
  const { values, positionals } = parseArgs({
    allowPositionals: true,
    options: { team: { ...text, default: '102' }, title: text, body: text, port: { ...text, default: '8081' } },
  });
  const [type, id] = positionals;
  const message = {
    title: values.title ?? 'Kolvane',
    body: values.body ?? [type, id].filter(Boolean).join(' '),
    data: { teamId: values.team, type, id },
  };
  // No await out here: metro.config.js requires this file.
  fetch(`http://localhost:${values.port}${PATH}`, { method: 'POST', body: JSON.stringify(message) })
    .then((reply) => reply.text())
    .then((pages) => console.log(`Sent to ${pages} open page(s).`));
}
