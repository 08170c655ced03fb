// Composes a glyph of one or several icons, on a 24-unit grid.
import {
  box,
  contours,
  cut,
  data,
  empty,
  hull,
  inside,
  join,
  move,
  ring,
  STROKE_PRECISION,
  signedArea,
  skia,
} from './paths.mjs';
import { outline } from './readIcon.mjs';

const { Matrix, Path } = skia;

const GRID = 24;
export const UNITS = 1024; // the same square in font units
const GAP = 1.1; // clear line round a shape that lies over another
const KEYLINE = Math.PI * 10 ** 2; // hull area of the keyline circle, 20 across
const REACH = 22; // no glyph is wider or higher than this
const WIDE_HEIGHT = 18; // a wide glyph's greatest height
const MIN_AREA = 0.3; // loose bits and holes smaller than this are dropped

// "at" is the centre, the larger side and the turn in degrees; a negative size mirrors.
function place(path, [x, y, size, turn = 0]) {
  const turned = move(path, Matrix.multiply(Matrix.scaled(Math.sign(size), 1), Matrix.rotated((turn * Math.PI) / 180)));
  const b = box(turned);
  const s = Math.abs(size) / Math.max(b.width, b.height);
  return move(turned, Matrix.multiply(Matrix.translated(x, y), Matrix.scaled(s, s), Matrix.translated(-b.x, -b.y)));
}

// The shape without its holes, grown by the gap.
function clearance(path) {
  const solid = contours(path).reduce((sum, contour) => join(sum, Path.MakeFromSVGString(data(contour))), empty());
  return join(
    solid,
    solid.makeStroked({
      width: 2 * GAP,
      join: skia.StrokeJoin.Round,
      cap: skia.StrokeCap.Round,
      precision: STROKE_PRECISION,
    }),
  );
}

// source: "set:icon", or several placed ones: "a@x,y,size + b@x,y,size,turn".
// "+" lays the next shape over the others with a clear line round it, "|" adds it as it is, "-" cuts it out.
function compose(source) {
  let ink = empty();
  let operator = '|';
  for (const word of source.split(/\s+/)) {
    if (/^[+|-]$/.test(word)) {
      operator = word;
      continue;
    }
    const [name, at] = word.split('@');
    const next = at ? place(outline(name), at.split(',').map(Number)) : outline(name);
    if (operator === '-') ink = cut(ink, next);
    else ink = join(operator === '+' ? cut(ink, clearance(next)) : ink, next);
  }
  return ink;
}

// Contours as SVG path data on whole units: outer ones one way round, holes the other, tiny pieces left out.
function write(list) {
  const rings = list.map(ring);
  return list
    .map(({ start, segments }, i) => {
      const size = signedArea(rings[i]);
      if (Math.abs(size) < MIN_AREA * (UNITS / GRID) ** 2) return '';
      const depth = rings.filter(
        (other, k) => k !== i && rings[i].filter((p) => inside(p, other)).length > rings[i].length / 2,
      ).length;
      if (size > 0 === depth % 2 > 0) {
        const ends = [start, ...segments.map((points) => points.at(-1))];
        return data(
          {
            start: ends.at(-1),
            segments: segments.map((points, k) => [...points.slice(0, -1).reverse(), ends[k]]).reverse(),
          },
          0,
        );
      }
      return data({ start, segments }, 0);
    })
    .join('');
}

// The glyph as path data on the 1024-unit grid: one optical size, centred in its cell.
export function glyph(source, width = UNITS) {
  const ink = compose(source);
  const b = box(ink);
  const cell = (width * GRID) / UNITS;
  const wide = width > UNITS;
  const optical = wide ? Infinity : Math.sqrt(KEYLINE / Math.abs(signedArea(hull(contours(ink).flatMap(ring)))));
  const s =
    (Math.min(optical, (cell - GRID + REACH) / b.width, (wide ? WIDE_HEIGHT : REACH) / b.height) * UNITS) / GRID;
  return write(
    contours(
      move(
        ink,
        Matrix.multiply(Matrix.translated(width / 2, UNITS / 2), Matrix.scaled(s, s), Matrix.translated(-b.x, -b.y)),
      ),
    ),
  );
}
