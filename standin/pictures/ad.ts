// Draws the little posters of the demo's shops.

/** Drawn around 0, 0, about 100 wide. */
const products = {
  shirt: `<path d="M-18-42Q0-28 18-42L44-30 56-2 36 8 31-4V46H-31V-4L-36 8-56-2-44-30Z" fill="#f7f3e8"/>
    <path d="M-18-42Q0-28 18-42L23-40Q0-20-23-40Z M36 8 31-4V-14L50-16 56-2Z M-36 8-31-4V-14L-50-16-56-2Z" fill="#e0a12e"/>
    <path d="M-12 0H12L-1 32" fill="none" stroke="#1f4a7a" stroke-width="8"/>`,
  balls: `<circle cx="24" cy="-20" r="26" fill="#d9782d"/>
    <path d="M-2-20H50M24-46V6M7-40Q24-20 7-1M41-40Q24-20 41-1" fill="none" stroke="#6b3510" stroke-width="2.5"/>
    <circle cx="-14" cy="14" r="34" fill="#fdfaf2"/>
    <path d="M-38-10Q-16 14-38 38M10-10Q-12 14 10 38" fill="none" stroke="#c8372d" stroke-width="3"/>
    <path d="M-35-2l8-4M-31 8l9-2M-31 20l9 2M-35 30l8 4M7-2l-8-4M3 8l-9-2M3 20l-9 2M7 30l-8 4" stroke="#c8372d" stroke-width="3"/>
    <circle cx="36" cy="30" r="17" fill="#cfe04a"/><path d="M24 18Q38 28 30 46" fill="none" stroke="#fff" stroke-width="3"/>`,
  tape: `<g transform="rotate(-45)"><rect x="-54" y="-16" width="108" height="32" rx="16" fill="#f0bd94"/>
    <rect x="-18" y="-16" width="36" height="32" fill="#fbe6d4"/></g>
    <g transform="rotate(45)"><rect x="-54" y="-16" width="108" height="32" rx="16" fill="#e8a878"/>
    <rect x="-18" y="-16" width="36" height="32" fill="#fbe6d4"/></g>
    <path d="M-4-14H4V-4H14V4H4V14H-4V4H-14V-4H-4Z" fill="#c8372d"/>`,
  cap: `<path d="M-44 14Q-46-38 0-40 44-38 42 14Z" fill="#c8372d"/><path d="M-14-38Q-24-10-20 14M14-38Q22-10 18 14" fill="none" stroke="#8f211b" stroke-width="2.5"/>
    <path d="M-44 14H42Q62 18 66 32 20 20-44 26Z" fill="#8f211b"/><circle cy="-41" r="5" fill="#8f211b"/>
    <path d="M-9-16H9M0-16V6" stroke="#fff" stroke-width="7"/>`,
  camera: `<path d="M-50-22H-24L-14-38H14L24-22H50V38H-50Z" fill="#2b3440"/><path d="M-50-8H50V4H-50Z" fill="#47566a"/>
    <circle cy="8" r="25" fill="#f7f3e8"/><circle cy="8" r="18" fill="#1f6fb2"/><circle cx="-6" cy="2" r="6" fill="#a8d4f5"/>
    <circle cx="38" cy="-15" r="4" fill="#e0a12e"/>`,
  bun: `<ellipse cy="26" rx="50" ry="12" fill="#8a5a2b"/><path d="M-50 22Q-48-34 0-34T50 22Q0 36-50 22Z" fill="#c98238"/>
    <path d="M-36 2Q-28-20-6-24" fill="none" stroke="#eebd7c" stroke-width="7" stroke-linecap="round"/>
    <path d="M-6-14l3 5M8-18l-2 5M18-8l3 5M4-4l-4 4M-14-2l3 4" stroke="#3b2410" stroke-width="3"/>`,
  bottle: `<path d="M-9-50H9V-34Q22-26 22-12V44Q22 50 16 50H-16Q-22 50-22 44V-12Q-22-26-9-34Z" fill="#bfe3f2"/>
    <path d="M-22-4H22V28H-22Z" fill="#2374ab"/><path d="M-11-54H11V-40H-11Z" fill="#f7f3e8"/>
    <path d="M-12 20Q0-6 12 4" fill="none" stroke="#fff" stroke-width="6"/>`,
  pouch: `<path d="M-30-44H30L34 46H-34Z" fill="#f2d64b"/><path d="M-30-44H30L31-32H-31Z" fill="#c9a91f"/>
    <circle cy="6" r="20" fill="#fff6c7"/><path d="M0-14V26M-20 6H20M-14-8 14 20M14-8-14 20" stroke="#e0b92a" stroke-width="3"/>`,
  towel: `<path d="M-46-20H46V40H-46Z" fill="#5db6c9"/><path d="M-46-20Q-46-36-30-36H46V-20Z" fill="#8fd3e0"/>
    <path d="M-46 18H46M-46 26H46" stroke="#f7f3e8" stroke-width="4"/>`,
};
/**
 * Derived from the drawings, so a new drawing extends the type by itself. A poster for it is
 * optional.
 */
export type Product = keyof typeof products;

type PosterTexts = { shop: string; title: string; price: string };
/**
 * The first colour fills the whole picture, the second the circle behind the product. A poster
 * needs its texts in both languages.
 */
type Poster = { colors: [string, string]; en: PosterTexts; ja: PosterTexts };
/**
 * The bun, bottle, pouch and towel have no entry and get the default colours and no texts. The
 * texts go into the SVG as they stand, so a "&" or "<" in one has to be written as an entity.
 */
const posters: Partial<Record<Product, Poster>> = {
  shirt: {
    colors: ['#1f4a7a', '#2f639c'],
    en: { shop: 'Riverside Sports', title: 'Team shirts', price: 'from $24' },
    ja: { shop: 'ペムドスポーツ', title: 'チームユニフォーム', price: '3,900円から' },
  },
  balls: {
    colors: ['#1f6b4c', '#2c8561'],
    en: { shop: 'Riverside Sports', title: 'Game balls', price: '10% off' },
    ja: { shop: 'ペムドスポーツ', title: '試合球・練習球', price: '10% OFF' },
  },
  tape: {
    colors: ['#245b66', '#31767f'],
    en: { shop: 'Corner Physio', title: 'First check-up', price: 'free' },
    ja: { shop: 'まちかど整体院', title: 'スポーツ整体', price: '初回半額' },
  },
  cap: {
    colors: ['#e9c25a', '#f3d98f'],
    en: { shop: 'Team shop', title: 'Team caps', price: '$15' },
    ja: { shop: 'チームショップ', title: 'オリジナルキャップ', price: '2,200円' },
  },
  camera: {
    colors: ['#7d3550', '#98486a'],
    en: { shop: 'Photo contest', title: 'Your season', price: 'win 20 balls' },
    ja: { shop: 'フォトコンテスト', title: '今シーズンの一枚', price: '賞品あり' },
  },
};

/** Width, height, the product's centre and scale, then left edge, baseline and size of the shop, the title and the price. */
type Layout = [number, number, [number, number, number], ...[number, number, number][]];
/**
 * The circle behind the product has a radius of 72 times the scale. On the card that is 144 around
 * 494, 176, which reaches from 350 to 638 and just fits the width of 640. On the icon, box and
 * banner it is larger than the space around its centre, and the edge of the picture cuts it off.
 * The texts must come in the order shop, title, price, because drawAd matches them by index.
 */
const layouts: Record<string, Layout> = {
  icon: [100, 100, [50, 50, 0.72]],
  photo: [640, 640, [320, 320, 3.2]],
  card: [640, 360, [494, 176, 2], [36, 76, 26], [36, 146, 32], [36, 240, 44]],
  box: [300, 250, [214, 92, 1.35], [20, 38, 16], [20, 186, 25], [20, 226, 23]],
  banner: [320, 50, [32, 25, 0.42], [66, 17, 9], [66, 36, 15], [228, 32, 15]],
};

/** `layout`: "icon" and "photo" show the product, "card", "box" and "banner" are posters with texts. */
export function drawAd(layout: string, name: string, language = 'en') {
  // A name without a drawing shows the shirt, together with the shirt's poster, so callers get a
  // picture for an unknown product too.
  const product = (name in products ? name : 'shirt') as Product;
  const poster = posters[product];
  const [background, light] = poster?.colors ?? ['#4a6478', '#64809a'];
  // The rest pattern collects what follows the product's position: nothing for "icon" and "photo",
  // three entries for the posters. An unknown layout is drawn as "box", which therefore has to
  // stay in the table.
  const [width, height, [x, y, scale], ...lines] = layouts[layout] ?? layouts.box!;
  // The cap's poster has a light yellow background, on which white text and a yellow price would
  // hardly be readable. It gets dark brown text and a dark red price. Another poster with a light
  // background has to be added to this condition.
  const isBright = product === 'cap';
  // Any language other than "ja" gets the English texts. Without a poster the texts are empty, and
  // the text elements are still drawn but show nothing.
  const { shop, title, price } = poster?.[language === 'ja' ? 'ja' : 'en'] ?? { shop: '', title: '', price: '' };
  // One style per line, in the same order as the texts. The price has its own fill, which
  // overrides the one it would inherit from the group; the shop and the title take the group's
  // colour.
  const styles = ['opacity=".85"', 'font-weight="700"', `font-weight="700" fill="${isBright ? '#8f211b' : '#ffd54f'}"`];
  // Each entry of the layout becomes one line of text. For "card" the title, at index 1, starts at
  // x 36 on the baseline 146 with size 32.
  const texts = lines.map(
    ([left, base, size], i) =>
      `<text x="${left}" y="${base}" font-size="${size}" ${styles[i]}>${[shop, title, price][i]}</text>`,
  );
  // Later shapes cover earlier ones: background, circle, product, texts. The drawing is scaled
  // around its own centre first and then moved, so x and y count in units of the picture. On the
  // card, the shirt's point -18, -42 lands at 494 - 36 = 458 and 176 - 84 = 92. Without a width
  // and height of its own, the SVG takes the size its container gives it.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">
    <path d="M0 0h${width}v${height}H0z" fill="${background}"/><circle cx="${x}" cy="${y}" r="${scale * 72}" fill="${light}"/>
    <g transform="translate(${x} ${y}) scale(${scale})">${products[product]}</g>
    <g font-family="Noto Sans JP" fill="${isBright ? '#3b2a05' : '#ffffff'}">${texts.join('')}</g></svg>`;
}
