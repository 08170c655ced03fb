// Draws the app's icon, its Android foreground and notification icon, and the favicon from src/img/app/mark.svg:
//   node scripts/appIcon.mjs
import { readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { initWasm, Resvg } from '@resvg/resvg-wasm';

const folder = new URL('../src/img/app/', import.meta.url);
const mark = readFileSync(new URL('mark.svg', folder), 'utf8').replace(/<\/?svg[^>]*>/g, '');
await initWasm(readFileSync(createRequire(import.meta.url).resolve('@resvg/resvg-wasm/index_bg.wasm')));

function draw(name, size, content) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1024 1024">${content}</svg>`;
  writeFileSync(new URL(name, folder), new Resvg(svg, { fitTo: { mode: 'width', value: size } }).render().asPng());
}

const background =
  '<linearGradient id="g" x2="0" y2="1"><stop stop-color="#2f9e7d"/><stop offset="1" stop-color="#176650"/></linearGradient>' +
  '<rect width="1024" height="1024" fill="url(#g)"/>';
/** Android masks the foreground, so the mark must fit in the inner two thirds. */
const foreground = `<g transform="translate(204.8 204.8) scale(0.6)">${mark}</g>`;

draw('icon.png', 1024, background + mark);
draw('foreground.png', 1024, foreground);
draw('favicon.png', 64, background + mark);
// Android takes only the shape of a notification's icon, and wants it white.
draw('ic_notification.png', 96, mark.replaceAll(/#\w+/g, '#fff'));
