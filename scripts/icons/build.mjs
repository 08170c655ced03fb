// Builds the app's icon font from glyphs.json, the names and codes that the app reads, and a glyph table that icon
// editors open.
import { readFileSync, writeFileSync } from 'node:fs';
import svg2ttf from 'svg2ttf';
import { glyph, UNITS } from './glyph.mjs';

const here = (name) => new URL(name, import.meta.url);
const app = (name) => new URL(`../../src/img/icons/${name}`, import.meta.url);
const FAMILY = 'Kolvane';
const BASELINE = 6.25; // per cent of the em below the baseline
/**
 * With 1024 units and 6.25 per cent under the baseline, 64 units hang below it and the ascent is
 * 960.
 */
const ascent = UNITS - (UNITS * BASELINE) / 100;

const rows = JSON.parse(readFileSync(here('glyphs.json'), 'utf8'));
// A row that isn't the first with its value is a repeat. Two rows with one name would leave only
// the last code in the app's map.
for (const key of ['name', 'code']) {
  const twice = rows.find((row, i) => rows.findIndex((other) => other[key] === row[key]) !== i);
  if (twice) throw new Error(`${key} ${twice[key]} is used twice`);
}
/**
 * The negated test also catches a row without a code, since both comparisons with undefined are
 * false.
 */
const stray = rows.find(({ code }) => !(code >= 0xe900 && code <= 0xf8ff));
if (stray) throw new Error(`${stray.name}: ${stray.code} lies outside the private use area`);

/**
 * The width is that of the cell in font units, square by default. The source "own" is short: with
 * the name "bat" it becomes "own:bat".
 */
const glyphs = rows.map(({ name, code, source, width = UNITS }) => ({
  name,
  code,
  width,
  path: glyph(source === 'own' ? `own:${name}` : source, width),
}));

writeFileSync(here('iconFontGlyphs.json'), selectionTable());
writeFileSync(
  app('glyphs.json'),
  `${JSON.stringify(Object.fromEntries(rows.map(({ name, code }) => [name, code])), null, 2)}\n`,
);
const font = signed(ttf());
writeFileSync(app(`${FAMILY}.ttf`), font);
console.log(`${glyphs.length} glyphs, ${font.length} bytes`);

/** The table in the "selection" format, one glyph a line. */
function selectionTable() {
  const icons = glyphs.map(({ name, code, width, path }, i) => ({
    icon: { paths: [path], width, attrs: [{}], isMulticolor: false, isMulticolor2: false, grid: 0, tags: [name] },
    attrs: [{}],
    properties: { order: i + 1, id: i, name, prevSize: 32, code },
    setIdx: 0,
    setId: 1,
    iconIdx: i,
  }));
  const rest = {
    height: UNITS,
    metadata: { name: FAMILY },
    preferences: {
      showGlyphs: true,
      showQuickUse: true,
      showQuickUse2: true,
      showSVGs: true,
      fontPref: {
        prefix: 'icon-',
        metadata: { fontFamily: FAMILY, majorVersion: 1, minorVersion: 0 },
        metrics: { emSize: UNITS, baseline: BASELINE, whitespace: 50 },
        embed: false,
      },
      imagePref: { prefix: 'icon-', png: true, useClassSelector: true, color: 0, bgColor: 16777215 },
      historySize: 50,
      showCodes: true,
      gridSize: 16,
    },
  };
  const lines = icons.map((icon) => JSON.stringify(icon)).join(',\n');
  // slice(1) takes off the opening brace of the second object, so its members carry on the first
  // one and its last brace closes both.
  return `{"IcoMoonType":"selection","icons":[\n${lines}\n],\n${JSON.stringify(rest).slice(1)}\n`;
}

/**
 * raise() needs whole numbers in pairs parted by one space, as glyph() writes them. It turns a
 * distance from the top into a height over the baseline: 0 becomes 960 and 1024 becomes -64.
 */
function ttf() {
  // Font outlines run upwards from the baseline.
  const raise = (path) => path.replace(/(-?\d+) (-?\d+)/g, (_, x, y) => `${x} ${ascent - y}`);
  const outlines = glyphs.map(
    ({ name, code, width, path }) =>
      `<glyph glyph-name="${name}" unicode="&#${code};" horiz-adv-x="${width}" d="${raise(path)}"/>`,
  );
  const svg = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="${FAMILY}" horiz-adv-x="${UNITS}">
<font-face font-family="${FAMILY}" units-per-em="${UNITS}" ascent="${ascent}" descent="${ascent - UNITS}"/>
<missing-glyph horiz-adv-x="${UNITS}" d=""/>
<glyph glyph-name="space" unicode=" " horiz-adv-x="${UNITS / 2}" d=""/>
${outlines.join('\n')}
</font></defs></svg>`;
  // Without a fixed time stamp, the font's bytes would change from build to build even if no glyph
  // did.
  const { buffer } = svg2ttf(svg, {
    version: '1.0',
    ts: 0,
    url: 'https://www.kolvane.example',
    description: 'Icons of the Kolvane app',
    copyright:
      'Parts from Material Design Icons and Material Symbols (Apache License 2.0), Phosphor (MIT License) and Temaki (CC0)',
  });
  return Buffer.from(buffer);
}

/** Writes our own vendor mark in place of the font tool's, and the sums that guard the file. */
function signed(font) {
  const tables = Array.from({ length: font.readUInt16BE(4) }, (_, i) => {
    const entry = 12 + i * 16;
    const [start, length] = [font.readUInt32BE(entry + 8), font.readUInt32BE(entry + 12)];
    return { tag: font.toString('latin1', entry, entry + 4), entry, start, length };
  });
  // Adds up 32-bit words and wraps the total with >>> 0. A length of 78 takes 20 words, so the
  // padding up to the next multiple of four is read too and must exist.
  const sum = (start, length) => {
    let total = 0;
    for (let at = start; at < start + length; at += 4) total = (total + font.readUInt32BE(at)) >>> 0;
    return total;
  };
  const os2 = tables.find(({ tag }) => tag === 'OS/2');
  font.write('KLVN', os2.start + 58, 'latin1');
  // The vendor mark changed this table, so its sum in the directory is renewed. This comes before
  // the sum over the whole file, which covers the directory too.
  font.writeUInt32BE(sum(os2.start, os2.length), os2.entry + 4);
  const guard = tables.find(({ tag }) => tag === 'head').start + 8;
  // The field must be zero while the file is summed, or its old value would count. The subtraction
  // below can go negative, and >>> 0 wraps it back into 32 bits.
  font.writeUInt32BE(0, guard);
  font.writeUInt32BE((0xb1b0afba - sum(0, font.length)) >>> 0, guard);
  return font;
}
