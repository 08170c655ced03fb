/** A sheet of paper with lines of text. It stands for the first page of any PDF. */
export function drawPage() {
  const lines = [220, 240, 200, 240, 230, 120, 240, 210, 235, 160].map(
    (width, i) => `<rect x="80" y="${90 + i * 20}" width="${width}" height="7" rx="3" fill="#b0bec5"/>`,
  );
  return `<svg viewBox="0 0 400 300"><rect width="400" height="300" fill="#cfd8dc"/>
    <rect x="56" y="20" width="288" height="280" fill="#ffffff"/>
    <rect x="80" y="50" width="140" height="14" rx="4" fill="#546e7a"/>${lines.join('')}</svg>`;
}
