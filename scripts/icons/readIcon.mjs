// Reads an icon of one of the sets, or a drawing of our own, as a single filled outline.
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { XMLParser } from 'fast-xml-parser';
import { cut, empty, join, STROKE_PRECISION, skia } from './paths.mjs';

const require = createRequire(import.meta.url);
const { Matrix, Path, PathBuilder } = skia;

/**
 * preserveOrder keeps siblings in document order, which the painting in flatten() depends on. Each
 * node is then an object with its tag as one key and its attributes under ":@".
 */
const parser = new XMLParser({ preserveOrder: true, ignoreAttributes: false, attributeNamePrefix: '' });
/**
 * Numbers may run together: "1-2.5.5" gives 1, -2.5 and 0.5. A missing text gives an empty list.
 */
const numbers = (text) => (text ?? '').match(/-?(\d*\.\d+|\d+)(e-?\d+)?/gi)?.map(Number) ?? [];

function shape(tag, a) {
  const n = (key) => Number.parseFloat(a[key] ?? 0);
  const b = new PathBuilder();
  switch (tag) {
    case 'path':
      return Path.MakeFromSVGString(a.d);
    case 'circle':
      return b.addCircle(n('cx'), n('cy'), n('r')).detach();
    case 'ellipse':
      return b.addOval(skia.XYWHRect(n('cx') - n('rx'), n('cy') - n('ry'), 2 * n('rx'), 2 * n('ry'))).detach();
    case 'rect': {
      const r = Number.parseFloat(a.rx ?? a.ry ?? 0);
      return b.addRRect(skia.RRectXY(skia.XYWHRect(n('x'), n('y'), n('width'), n('height')), r, r)).detach();
    }
    case 'line':
      return b.moveTo(n('x1'), n('y1')).lineTo(n('x2'), n('y2')).detach();
    case 'polyline':
    case 'polygon':
      // A polygon is closed and a polyline left open, which shows when they are stroked.
      return b.addPolygon(numbers(a.points), tag === 'polygon').detach();
    default:
      throw new Error(`<${tag}> is not supported`);
  }
}

function matrix(text) {
  let m = Matrix.identity();
  for (const [, kind, args] of (text ?? '').matchAll(/(\w+)\s*\(([^)]*)\)/g)) {
    const v = numbers(args);
    const step = {
      translate: () => Matrix.translated(v[0], v[1] ?? 0),
      scale: () => Matrix.scaled(v[0], v[1] ?? v[0]),
      rotate: () => Matrix.rotated((v[0] * Math.PI) / 180, v[1] ?? 0, v[2] ?? 0),
      // SVG lists a matrix by columns, while Skia takes it by rows.
      matrix: () => [v[0], v[2], v[4], v[1], v[3], v[5], 0, 0, 1],
    }[kind];
    if (!step) throw new Error(`transform ${kind} is not supported`);
    // The transform listed last reaches the points first: "translate(2 3) scale(2)" takes (1, 1)
    // to (2, 2) and then to (4, 5).
    m = Matrix.multiply(m, step());
  }
  return m;
}

const filled = (path, rule) =>
  new PathBuilder(path).setFillType(rule === 'evenodd' ? skia.FillType.EvenOdd : skia.FillType.Winding).detach();

// Paints in document order: any colour adds to the outline, white takes away from it.
function flatten(svg) {
  let ink = empty();
  const paint = (path, colour) => {
    // Cutting touches only the ink painted so far: a black disc under a smaller white one leaves a
    // ring, and a later shape can fill the hole again.
    ink = /^(#fff(fff)?|white)$/i.test(colour) ? cut(ink, path) : join(ink, path);
  };
  const visit = (nodes, inherited, m) => {
    for (const node of nodes) {
      const tag = Object.keys(node).find((key) => key !== ':@');
      if (tag === '#text' || tag === 'title') continue;
      const own = node[':@'] ?? {};
      const a = { ...inherited, ...own };
      // The transform is read from the element itself, not from the merged attributes: m already
      // holds those of the parents, and an inherited one would count twice.
      const at = own.transform ? Matrix.multiply(m, matrix(own.transform)) : m;
      if (tag === 'svg' || tag === 'g') {
        visit(node[tag], a, at);
        continue;
      }
      const line = shape(tag, own);
      if ((a.fill ?? 'black') !== 'none')
        paint(new PathBuilder(filled(line, a['fill-rule'])).transform(at).detach(), a.fill ?? 'black');
      if ((a.stroke ?? 'none') !== 'none') {
        // The stroke is outlined before the transform, so its width scales along: a width of 2
        // under scale(2) becomes 4.
        const stroke = line.makeStroked({
          width: Number.parseFloat(a['stroke-width'] ?? 1),
          cap:
            { round: skia.StrokeCap.Round, square: skia.StrokeCap.Square }[a['stroke-linecap']] ?? skia.StrokeCap.Butt,
          join:
            { round: skia.StrokeJoin.Round, bevel: skia.StrokeJoin.Bevel }[a['stroke-linejoin']] ??
            skia.StrokeJoin.Miter,
          precision: STROKE_PRECISION,
        });
        paint(new PathBuilder(stroke).transform(at).detach(), a.stroke);
      }
    }
  };
  visit(parser.parse(svg), {}, Matrix.identity());
  return ink;
}

const sets = new Map();
function iconify(set, name) {
  if (!sets.has(set))
    sets.set(set, JSON.parse(readFileSync(require.resolve(`@iconify-json/${set}/icons.json`), 'utf8')));
  const { icons, aliases } = sets.get(set);
  // An alias is followed one step, to the drawing of its parent.
  const icon = icons[name] ?? icons[aliases?.[name]?.parent];
  if (!icon) throw new Error(`no icon ${set}:${name}`);
  // The body may hold several elements, and the group gives them a single root.
  return `<g>${icon.body}</g>`;
}

/**
 * Each source is read and flattened once. Later calls get the same path object, so callers must
 * not change it in place.
 */
const outlines = new Map();
/** `source` is "set:icon", or "own:name" for a file in own/. */
export function outline(source) {
  if (!outlines.has(source)) {
    const [set, name] = source.split(':');
    const svg = set === 'own' ? readFileSync(new URL(`own/${name}.svg`, import.meta.url), 'utf8') : iconify(set, name);
    outlines.set(source, flatten(svg));
  }
  return outlines.get(source);
}
