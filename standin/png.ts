/** Draws the demo's pictures: no files, no network, any size. */
import { crc32, deflateSync } from 'node:zlib';

type Paint = (x: number, y: number) => [number, number, number];
/**
 * Builds one PNG chunk: length, type, data, checksum. The length counts the data alone, while the
 * CRC covers type and data, so the empty IEND takes 12 bytes.
 */
const chunk = (type: string, data: Buffer) => {
  const body = Buffer.concat([Buffer.from(type), data]);
  const out = Buffer.alloc(body.length + 8);
  out.writeUInt32BE(data.length);
  body.copy(out, 4);
  out.writeUInt32BE(crc32(body), body.length + 4);
  return out;
};
export function png(width: number, height: number, paint: Paint) {
  const head = Buffer.alloc(13);
  head.writeUInt32BE(width);
  head.writeUInt32BE(height, 4);
  // Eight bits per channel in RGB, which has to agree with the three bytes per pixel in `rows`.
  head.set([8, 2, 0, 0, 0], 8);
  // Each row starts with a filter byte. `alloc` leaves it 0, meaning unfiltered, and the lone
  // `i++` steps over it. A 2 by 2 picture takes (6 + 1) * 2 = 14 bytes.
  const rows = Buffer.alloc((width * 3 + 1) * height);
  for (let y = 0, i = 0; y < height; y++) {
    i++;
    for (let x = 0; x < width; x++) for (const part of paint(x / width, y / height)) rows[i++] = part;
  }
  return Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'),
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(rows, { level: 1 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}
/**
 * Converts HSL to RGB, with `h` in degrees and `s` and `l` from 0 to 1. The remainder wraps angles
 * past 360, so callers may add freely. hue(0, 1, 0.5) gives 255, 0, 0.
 */
const hue = (h: number, s: number, l: number): [number, number, number] =>
  [0, 8, 4].map((n) => {
    const k = (n + h / 30) % 12;
    return Math.round(255 * (l - s * Math.min(l, 1 - l) * Math.max(-1, Math.min(k - 3, 9 - k, 1))));
  }) as any;
/** "person-3" a head and shoulders, "photo-2" a field under the sky, anything else a disc. */
export function picture(name: string, width: number, height: number) {
  const [kind, n] = name.split('-');
  // Neighbouring numbers lie 47 degrees apart; a name without a number counts as 0.
  const h = (parseInt(n) || 0) * 47;
  // `r` is a fraction of the width. Scaling the vertical distance by height / width keeps discs
  // round in oblong pictures.
  const near = (x: number, y: number, r: number, u: number, v: number) =>
    (u - x) ** 2 + (((v - y) * height) / width) ** 2 < r * r;
  const paint: Paint =
    kind === 'person'
      ? (u, v) =>
          near(0.5, 0.4, 0.18, u, v)
            ? [240, 205, 175]
            : near(0.5, 1.05, 0.38, u, v)
              ? hue(h + 180, 0.5, 0.45)
              : hue(h, 0.45, 0.75)
      : kind === 'photo'
        ? (u, v) =>
            near(0.2 + (h % 60) / 100, 0.2, 0.06, u, v)
              ? [255, 240, 180]
              : v < 0.5
                ? hue(200 + (h % 30), 0.6, 0.6 + v * 0.5)
                : near(0.5, 0.75, 0.16, u, v)
                  ? [200, 150, 100]
                  : hue(110, 0.4, Math.floor(((u - 0.5) / (v - 0.3)) * 6) % 2 ? 0.38 : 0.42)
        : (u, v) => (near(0.5, 0.5, 0.4, u, v) ? [255, 255, 255] : hue(h, 0.6, 0.4));
  return png(width, height, paint);
}
