// Paths: combining them, and measuring their contours.
import CanvasKitInit from 'canvaskit-wasm';

/**
 * The await holds back the modules that import this one until the WebAssembly is ready, so they
 * can unpack skia at their top level.
 */
export const skia = await CanvasKitInit();
const { Path, PathBuilder, PathOp, Matrix } = skia;

export const STROKE_PRECISION = 16;

export const empty = () => new PathBuilder().detach();
/**
 * Builds a new path and leaves the given one as it was, which matters because outline() hands out
 * cached paths.
 */
export const move = (path, m) => new PathBuilder(path).transform(m).detach();

// The path operations give up on some edges that coincide; a tiny shift gets them through.
function combine(a, b, operation) {
  // The exact position comes first, and only b is shifted, by at most 0.008 along x. A failed
  // operation gives null and leads to the next try.
  for (const nudge of [0, 0.002, -0.003, 0.005, -0.008]) {
    const result = Path.MakeFromOp(a, nudge ? move(b, Matrix.translated(nudge, nudge * 0.7)) : b, operation);
    if (result) return result;
  }
  throw new Error('outlines cannot be combined');
}
export const join = (a, b) => combine(a, b, PathOp.Union);
export const cut = (a, b) => combine(a, b, PathOp.Difference);

// Halves a conic until plain quadratic curves follow it to within half a unit.
function quadratics(from, control, to, weight) {
  const bulge = Math.hypot(control[0] - (from[0] + to[0]) / 2, control[1] - (from[1] + to[1]) / 2);
  // Compares the middles of the two curves, which lie 0.5 and weight / (1 + weight) of the bulge
  // away from the chord's middle. A quarter circle has weight 0.707: at radius 8 the gap is 5.66 *
  // 0.086 = 0.49 and one curve will do, at radius 10 it is 0.61 and the arc is halved.
  if (bulge * Math.abs(0.5 - weight / (1 + weight)) < 0.5) return [[control, to]];
  const mix = (a, b, share) => [0, 1].map((i) => (a[i] + b[i] * share) / (1 + share));
  const first = mix(from, control, weight);
  const last = mix(to, control, weight);
  const middle = mix(first, last, 1);
  // The weight of the halves moves towards 1, where a conic is a plain quadratic, so the recursion
  // ends: 0.707 becomes 0.924.
  const half = Math.sqrt((1 + weight) / 2);
  return [...quadratics(from, first, middle, half), ...quadratics(middle, last, to, half)];
}

// A path's contours, each a start point and its segments (lists of one, two or three points).
export function contours(path) {
  const list = [];
  const commands = path.toCmds();
  const arity = {
    [skia.MOVE_VERB]: 2,
    [skia.LINE_VERB]: 2,
    [skia.QUAD_VERB]: 4,
    [skia.CONIC_VERB]: 5,
    [skia.CUBIC_VERB]: 6,
    [skia.CLOSE_VERB]: 0,
  };
  for (let i = 0; i < commands.length; ) {
    const verb = commands[i];
    const v = [...commands.slice(i + 1, i + 1 + arity[verb])];
    i += 1 + v.length;
    // Pairs up the coordinates. A conic's fifth value is its weight, not an x, so it is left out
    // here and passed to quadratics() separately.
    const points = v.flatMap((x, k) => (k % 2 || (k === 4 && verb === skia.CONIC_VERB) ? [] : [[x, v[k + 1]]]));
    if (verb === skia.MOVE_VERB) list.push({ start: points[0], segments: [] });
    else if (verb === skia.CONIC_VERB) {
      const { start, segments } = list.at(-1);
      segments.push(...quadratics(segments.at(-1)?.at(-1) ?? start, ...points, v[4]));
    } else if (verb !== skia.CLOSE_VERB) list.at(-1).segments.push(points);
  }
  return list.filter(({ segments }) => segments.length > 1);
}

// Points along a contour, curves sampled.
export function ring({ start, segments }) {
  const out = [start];
  for (const segment of segments) {
    const from = out.at(-1);
    const steps = segment.length === 1 ? 1 : 8;
    for (let i = 1; i <= steps; i++) {
      let points = [from, ...segment];
      // Each pass puts one point between every two neighbours, i / steps of the way along, until a
      // single point on the curve is left.
      while (points.length > 1) {
        points = points
          .slice(1)
          .map(([x, y], k) => [
            points[k][0] + ((x - points[k][0]) * i) / steps,
            points[k][1] + ((y - points[k][1]) * i) / steps,
          ]);
      }
      out.push(points[0]);
    }
  }
  return out;
}

export const data = ({ start, segments }, digits = 4) =>
  `${[[start], ...segments]
    .map(
      (points, i) =>
        'MLQC'[i && points.length] +
        points
          .flat()
          .map((n) => +n.toFixed(digits))
          .join(' '),
    )
    .join('')}Z`;

/**
 * The sign tells the direction, which write() relies on: (0,0), (2,0), (2,2), (0,2) give (0 + 4 +
 * 4 + 0) / 2 = 4, and the reverse order gives -4.
 */
export const signedArea = (points) =>
  points.reduce((sum, [x, y], i) => {
    const [nextX, nextY] = points[(i + 1) % points.length];
    return sum + x * nextY - nextX * y;
  }, 0) / 2;

/**
 * Counts the edges to the right of the point; an odd number means inside. Level edges fail the
 * first test, so the division by by - ay never meets a zero.
 */
export const inside = ([x, y], points) =>
  points.reduce((odd, [ax, ay], i) => {
    const [bx, by] = points[(i + 1) % points.length];
    return ay > y !== by > y && x < ((bx - ax) * (y - ay)) / (by - ay) + ax ? !odd : odd;
  }, false);

export function hull(points) {
  const sorted = [...points].sort((a, b) => a[0] - b[0] || a[1] - b[1]);
  const half = (list) => {
    const out = [];
    for (const p of list) {
      while (out.length > 1) {
        const [a, b] = out.slice(-2);
        // Only a strict turn to one side keeps b. Points on a straight line and repeats are
        // dropped: for (0,0), (1,1), (2,2) the product is 0.
        if ((b[0] - a[0]) * (p[1] - a[1]) - (b[1] - a[1]) * (p[0] - a[0]) > 0) break;
        out.pop();
      }
      out.push(p);
    }
    return out.slice(0, -1);
  };
  return [...half(sorted), ...half(sorted.reverse())];
}

/**
 * Here x and y are the centre, not a corner. place() and glyph() shift by them to bring a shape to
 * the origin before scaling it.
 */
export function box(path) {
  const [left, top, right, bottom] = path.computeTightBounds();
  return { x: (left + right) / 2, y: (top + bottom) / 2, width: right - left, height: bottom - top };
}
