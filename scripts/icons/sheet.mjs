// Draws sheet.png from the built font: every glyph at 24 and 48 points on a light and on a dark ground.
import { readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { skia } from './paths.mjs';

const here = (name) => new URL(name, import.meta.url);
const require = createRequire(import.meta.url);
const face = (file) => {
  const bytes = readFileSync(file);
  // Node can hand out a buffer that is a view into a larger shared block, so only the file's own
  // range is copied out. The whole `bytes.buffer` could start with foreign bytes.
  return skia.Typeface.MakeTypefaceFromData(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.length));
};
const icons = face(new URL('../../src/img/icons/Kolvane.ttf', import.meta.url));
const label = new skia.Font(face(require.resolve('@expo-google-fonts/roboto/400Regular/Roboto_400Regular.ttf')), 11);
const sizes = [24, 48].map((size) => ({ size, font: new skia.Font(icons, size) }));

const COLUMNS = 9;
const CELL = { width: 180, height: 72 };
const LIGHT = skia.Color(255, 255, 255);
const DARK = skia.Color(24, 24, 24);

let slot = 0;
const cells = JSON.parse(readFileSync(here('iconFontGlyphs.json'), 'utf8')).icons.map(({ icon, properties }) => {
  const span = icon.width > 1024 ? 2 : 1;
  // A double-width icon is not split over two rows. At slot 8 of 9 a span of 2 does not fit, so it
  // moves to slot 9, the start of the next row, and one cell stays blank.
  if ((slot % COLUMNS) + span > COLUMNS) slot += 1;
  const cell = {
    name: properties.name,
    text: String.fromCodePoint(properties.code),
    em: icon.width / 1024,
    x: (slot % COLUMNS) * CELL.width,
    y: Math.floor(slot / COLUMNS) * CELL.height,
    width: span * CELL.width,
  };
  slot += span;
  return cell;
});

/**
 * By now `slot` counts the skipped cells too, so 19 slots give 3 rows and a height of 216.
 */
const surface = skia.MakeSurface(COLUMNS * CELL.width, Math.ceil(slot / COLUMNS) * CELL.height);
const canvas = surface.getCanvas();
canvas.clear(LIGHT);
const paint = new skia.Paint();
paint.setAntiAlias(true);
for (const { name, text, em, x, y, width } of cells) {
  [
    [LIGHT, DARK],
    [DARK, LIGHT],
  ].forEach(([ground, ink], side) => {
    const left = x + (side * width) / 2;
    paint.setColor(ground);
    canvas.drawRect(skia.XYWHRect(left, y, width / 2, 54), paint);
    paint.setColor(ink);
    let pen = left + 5;
    for (const { size, font } of sizes) {
      // Text is placed by its baseline, 960/1024 of the size below the top of the em box. Centring
      // that box on y + 27 puts the baseline at y + 37.5 for size 24 and y + 48 for size 48.
      canvas.drawText(text, pen, y + 27 - size / 2 + (size * 960) / 1024, paint, font);
      pen += size * em + 6;
    }
  });
  paint.setColor(DARK);
  canvas.drawText(name, x + 5, y + 66, paint, label);
}
surface.flush();
writeFileSync(here('sheet.png'), surface.makeImageSnapshot().encodeToBytes());
