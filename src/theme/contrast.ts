// WCAG contrast ratios, and adjusting colours to meet them.

/** The WCAG AA minimum ratios for text and for icons. */
export const TEXT_CONTRAST = 4.5;
const ICON_CONTRAST = 3;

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

/** Alpha-blends `over` onto an opaque background. */
const blend = (over: Rgba, background: Rgba, share = over[3]): Rgba => [
  ...([0, 1, 2].map((i) => over[i]! * share + background[i]! * (1 - share)) as [number, number, number]),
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

export function contrastRatio(color: string, background: string) {
  const base = parse(background);
  return ratio(blend(parse(color), base), base);
}

/**
 * Returns `color` if it is readable as text on all of the backgrounds. Otherwise darkens or lightens it until it is,
 * and falls back to black or white.
 */
export const readableTextColor = (color: string, ...backgrounds: string[]) =>
  withContrast(TEXT_CONTRAST, color, backgrounds);

/** The same for icons, which need less contrast. */
export const readableIconColor = (color: string, ...backgrounds: string[]) =>
  withContrast(ICON_CONTRAST, color, backgrounds);

function withContrast(minRatio: number, color: string, backgrounds: readonly string[]) {
  if (backgrounds.every((background) => contrastRatio(color, background) >= minRatio)) return color;
  const base = backgrounds.map(parse);
  const own = blend(parse(color), base[0]!);
  const end = luminance(own) > luminance(base[0]!) ? WHITE : BLACK;
  for (let share = 0.05; share <= 1; share += 0.05) {
    const [r, g, b] = blend(end, own, share).map(Math.round) as [number, number, number];
    if (base.every((background) => ratio([r, g, b, 1], background) >= minRatio)) return `rgb(${r}, ${g}, ${b})`;
  }
  return end === WHITE ? 'rgba(0, 0, 0, 0.87)' : '#ffffff';
}
