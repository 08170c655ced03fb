// Whether a colour can be read on another, and what to draw with when it can't.

/** Text has to stand out from its ground by this much to be read in the sun, and a sign by that much to be seen. */
export const READABLE = 4.5;
const SEEN = 3;

type Rgba = readonly [red: number, green: number, blue: number, alpha: number];
const WHITE: Rgba = [255, 255, 255, 1];
const BLACK: Rgba = [0, 0, 0, 1];

function parse(color: string): Rgba {
  if (color === 'white') return WHITE;
  if (color === 'black') return BLACK;
  if (color === 'transparent') return [0, 0, 0, 0];
  if (color.startsWith('#')) {
    const [r, g, b] = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));
    return [r!, g!, b!, 1];
  }
  const [r, g, b, a = 1] = (color.match(/[\d.]+/g) ?? []).map(Number);
  return [r!, g!, b!, a];
}

/** `over` as it looks on an opaque ground. */
const blend = (over: Rgba, ground: Rgba, share = over[3]): Rgba => [
  ...([0, 1, 2].map((i) => over[i]! * share + ground[i]! * (1 - share)) as [number, number, number]),
  1,
];

function luminance(color: Rgba) {
  const [r, g, b] = color.slice(0, 3).map((part) => {
    const share = part / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * r! + 0.7152 * g! + 0.0722 * b!;
}

function ratio(a: Rgba, b: Rgba) {
  const [dark, bright] = [luminance(a), luminance(b)].sort((one, other) => one - other);
  return (bright! + 0.05) / (dark! + 0.05);
}

export function contrast(color: string, ground: string) {
  const under = parse(ground);
  return ratio(blend(parse(color), under), under);
}

/**
 * The colour itself where it can be read on all of the grounds. Else it goes as far as it must towards black or white,
 * keeping its hue, and where that isn't enough the text turns black or white.
 */
export const legible = (color: string, ...grounds: string[]) => standingOut(READABLE, color, grounds);

/** The same for icons, which need less. */
export const visible = (color: string, ...grounds: string[]) => standingOut(SEEN, color, grounds);

function standingOut(least: number, color: string, grounds: readonly string[]) {
  if (grounds.every((ground) => contrast(color, ground) >= least)) return color;
  const under = grounds.map(parse);
  const own = blend(parse(color), under[0]!);
  const end = luminance(own) > luminance(under[0]!) ? WHITE : BLACK;
  for (let share = 0.05; share <= 1; share += 0.05) {
    const [r, g, b] = blend(end, own, share).map(Math.round) as [number, number, number];
    if (under.every((ground) => ratio([r, g, b, 1], ground) >= least)) return `rgb(${r}, ${g}, ${b})`;
  }
  return end === WHITE ? 'rgba(0, 0, 0, 0.87)' : '#ffffff';
}
