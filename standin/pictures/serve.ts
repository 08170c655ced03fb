// The image service: serves generated and uploaded pictures in the size and shape that the URL requests.
import { readFileSync } from 'node:fs';
import { initWasm, Resvg } from '@resvg/resvg-wasm';
import type { Uploads } from '../kit/uploads.ts';
import { drawAd } from './ad.ts';
import { drawCrest } from './crest.ts';
import { drawPage } from './page.ts';
import { drawPortrait } from './portrait.ts';
import { drawScene } from './scene.ts';

/** "person-female-3", "field-hall-2", "crest-comet", "ad-card-balls-ja" */
function draw(name: string) {
  // The extension goes first, then the dashes split the name: "ad-card-balls-ja" gives `what`
  // "ad", `kind` "card" and `rest` "balls" and "ja".
  const [what, kind = '', ...rest] = name.replace(/\.\w+$/, '').split('-');
  if (what === 'person') return drawPortrait(kind, rest.join('-'));
  if (what === 'crest') return drawCrest(kind);
  if (what === 'ad') return drawAd(kind, rest[0] ?? '', rest[1]);
  // `name` still has its extension, which was removed only for the split.
  if (name.endsWith('.pdf')) return drawPage();
  // Any other first word ends up here, so "field-hall-2" draws the kind "hall" with seed "2".
  return drawScene(kind, rest.join('-'));
}

/**
 * Wraps an uploaded picture so that it passes through applyTransformations like a drawing. The
 * fragment relies on the outer SVG there to declare the `xlink` prefix.
 */
const photo = (type: string, body: Uint8Array) =>
  `<svg viewBox="0 0 100 100"><image width="100" height="100" preserveAspectRatio="xMidYMid slice"
    xlink:href="data:${type};base64,${Buffer.from(body).toString('base64')}"/></svg>`;

/** Applies the transformations in the URL segment after /image/upload/, such as "w_200,h_200,c_thumb,r_max". */
function applyTransformations(drawing: string, path: string) {
  const transformations = /\/image\/upload\/((?:[a-z]_[^/]+,?)+)\//.exec(path)?.[1]?.split(',') ?? [];
  // A missing letter gives Number(undefined), which is NaN, so the `||` defaults below apply; they
  // also replace a 0.
  const side = (letter: string) =>
    Number(transformations.find((transformation) => transformation.startsWith(`${letter}_`))?.slice(2));
  // The drawing's viewBox supplies the proportions: 640 by 480 with just w_200 becomes 200 by 150.
  const [width = 1, height = 1] = /viewBox="0 0 (\d+) (\d+)"/.exec(drawing)?.slice(1).map(Number) ?? [];
  const w = side('w') || Math.max(width, 400);
  const h = side('h') || Math.round((w * height) / width);
  const size = `width="${w}" height="${h}"`;
  const round = transformations.includes('r_max') ? ' clip-path="url(#round)"' : '';
  // The drawing is nested in a new SVG. `replace` changes only the first `<svg `, giving it the
  // target size, and `slice` crops to fill that box instead of stretching.
  return `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" ${size}>
    <defs><clipPath id="round"><rect ${size} rx="${w / 2}"/></clipPath></defs>
    <g${round}>${drawing.replace('<svg ', `<svg ${size} preserveAspectRatio="xMidYMid slice" `)}
    ${transformations.includes('b_black') ? `<rect ${size} fill-opacity=".5"/>` : ''}</g></svg>`;
}

let started: Promise<void> | undefined;
/**
 * Keeps the promise rather than its result, so requests that arrive during loading wait for the
 * same one; initWasm rejects a second call.
 */
function start() {
  started ??= initWasm(readFileSync('node_modules/@resvg/resvg-wasm/index_bg.wasm'));
  return started;
}
let loadedFonts: Uint8Array[] | undefined;
function fonts() {
  const folder = 'node_modules/@expo-google-fonts/noto-sans-jp';
  loadedFonts ??= ['400Regular', '700Bold'].map((weight) =>
    readFileSync(`${folder}/${weight}/NotoSansJP_${weight}.ttf`),
  );
  return loadedFonts;
}
const pngCache = new Map<string, Uint8Array>();

/**
 * `drawing` is a function so that a cache hit skips the drawing as well as the rendering. The key
 * is the whole path, so each size and shape has its own entry.
 */
async function png(path: string, drawing: () => string) {
  const old = pngCache.get(path);
  if (old) return old;
  await start();
  const svg = applyTransformations(drawing(), path);
  // The fonts are read from disk only once a picture contains text.
  const body = new Resvg(svg, svg.includes('<text') ? { font: { fontBuffers: fonts() } } : {}).render().asPng();
  // A Map iterates in order of insertion, so this drops the entry stored longest ago; a hit
  // doesn't renew it.
  if (pngCache.size > 500) pngCache.delete(pngCache.keys().next().value!);
  pngCache.set(path, body);
  return body;
}

/** Supports range requests ("bytes=0-1023"), which video players need. */
function reply(body: Uint8Array, type: string, range: string | null) {
  const headers = { 'content-type': type, 'cache-control': 'max-age=86400', 'accept-ranges': 'bytes' };
  // The end is inclusive: "bytes=0-1023" sends 1024 bytes, and "bytes=100-" runs to the last one.
  // Other forms don't match and get the whole body with status 200.
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(range ?? '') ?? [];
  if (from === undefined) return new Response(new Uint8Array(body), { headers });
  const end = Math.min(to ? Number(to) : body.length - 1, body.length - 1);
  const content = { 'content-range': `bytes ${from}-${end}/${body.length}` };
  return new Response(new Uint8Array(body.slice(Number(from), end + 1)), {
    status: 206,
    headers: { ...headers, ...content },
  });
}

export const createPictures = (uploads: Uploads) => async (path: string, range: string | null) => {
  const id = Number(/\/media\/(\d+)\//.exec(path)?.[1]);
  if (path.endsWith('/drawn/clip.mp4')) return reply(readFileSync('standin/pictures/clip.mp4'), 'video/mp4', range);
  // With /image/upload/ in the path the same name goes on to `draw`, whose .pdf case yields a page
  // as PNG.
  if (path.endsWith('/drawn/packing-list.pdf') && !path.includes('/image/upload/'))
    return reply(readFileSync('standin/pictures/packing-list.pdf'), 'application/pdf', range);
  if (!id) return reply(await png(path, () => draw(decodeURIComponent(path.split('/').pop()!))), 'image/png', range);
  const upload = uploads.read(id);
  if (!upload) return new Response('', { status: 404 });
  if (upload.type === 'application/pdf' && path.includes('/image/upload/'))
    return reply(await png(path, drawPage), 'image/png', range);
  // Only rounding or darkening re-renders an uploaded picture; a path with just a width or height
  // gets the stored bytes.
  const isChanged = /r_max|b_black/.test(path) && /^image\/(png|jpeg|gif)$/.test(upload.type);
  return isChanged
    ? reply(await png(path, () => photo(upload.type, upload.body)), 'image/png', range)
    : reply(upload.body, upload.type, range);
};
