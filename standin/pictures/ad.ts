// Draws placeholder images for ads.
const palettes = [
  ['#23456b', '#e8b33f'],
  ['#2f7a5c', '#f3efe2'],
  ['#b8402f', '#fbe0cb'],
];
const icons = [
  '<path d="M-22-14l12-8q10 8 20 0l12 8-8 12-6-4v30h-16v-30l-6 4z"/>',
  '<path d="M-7-24h14v17h17v14h-17v17h-14v-17h-17v-14h17z"/>',
  '<path d="M-24-14h12l5-8h14l5 8h12v32h-48z"/><circle cx="0" cy="2" r="9" fill="#fff"/>',
];
const sizes: Record<string, [number, number]> = {
  icon: [100, 100],
  card: [640, 360],
  box: [300, 250],
  banner: [320, 50],
};

/** `kind`: "icon", "card", "box" or "banner". */
export function drawAd(kind: string, i: number) {
  const [width, height] = sizes[kind] ?? sizes.box!;
  const [background, foreground] = palettes[i % palettes.length]!;
  const scale = height / 110;
  const dots = Array.from(
    { length: 14 },
    (_, n) =>
      `<circle cx="${(n * 97 + i * 40) % width}" cy="${(n * 61) % height}" r="${height * (0.06 + (n % 4) * 0.05)}"/>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}"><path d="M0 0h${width}v${height}H0z" fill="${background}"/>
    <g fill="${foreground}" opacity=".13">${dots.join('')}</g>
    <g fill="${foreground}" transform="translate(${width / 2} ${height / 2}) scale(${scale})">${icons[i % icons.length]}</g></svg>`;
}
