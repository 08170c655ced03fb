// Team crests: a shield with an emblem.
interface Crest {
  /**
   * Fills the inside of the shield, behind the emblem.
   */
  field: string;
  border: string;
  /**
   * SVG markup in the coordinates of the whole 100 by 100 picture. Whatever reaches beyond the
   * inner shield is cut off.
   */
  emblem: string;
}
/**
 * Gives path data for ten points 36 degrees apart, starting at the top. Odd points lie at 0.42 of
 * the radius and form the notches. For star(64, 38, 19) the first point is 64.0 19.0 and the
 * second 68.7 31.5.
 */
const star = (x: number, y: number, r: number) =>
  `M${Array.from({ length: 10 }, (_, i) => {
    const [a, s] = [(i * Math.PI) / 5 - Math.PI / 2, i % 2 ? r * 0.42 : r];
    return `${(x + Math.cos(a) * s).toFixed(1)} ${(y + Math.sin(a) * s).toFixed(1)}`;
  }).join('L')}z`;
/**
 * Draws one petal upwards from the origin and repeats it every 72 degrees. Each is rotated around
 * the origin before it is moved to x, y. The tip lies at 1.5 times r, so with r 15 the flower
 * reaches 22.5 from its centre. The petals have no fill of their own and need a group that sets
 * one.
 */
const petals = (x: number, y: number, r: number) =>
  [0, 72, 144, 216, 288]
    .map(
      (a) =>
        `<path d="M0 0C-${r} -${r * 0.8} -${r * 0.5} -${r * 1.7} 0 -${r * 1.5} ${r * 0.5} -${r * 1.7} ${r} -${r * 0.8} 0 0" transform="translate(${x} ${y}) rotate(${a})"/>`,
    )
    .join('');

/**
 * The keys are the names drawCrest accepts. "oak" has to stay, as it replaces unknown names.
 */
const crests: Record<string, Crest> = {
  comet: {
    field: '#1f3a5f',
    border: '#e8b33f',
    emblem: `<g fill="none" stroke="#e8b33f" stroke-linecap="round" stroke-width="5"><path d="M24 72Q34 52 52 44M34 80Q44 62 60 52M44 84Q52 70 66 60"/></g><path d="${star(64, 38, 19)}" fill="#fff"/>`,
  },
  rovers: {
    field: '#9c2f2f',
    border: '#f3efe2',
    emblem: `<path d="M50 22v52M36 34h28M28 58q4 20 22 20t22-20" fill="none" stroke="#f3efe2" stroke-width="7" stroke-linecap="round"/><circle cx="50" cy="22" r="6" fill="none" stroke="#f3efe2" stroke-width="4"/>`,
  },
  fox: {
    field: '#1e6f68',
    border: '#f6a13c',
    emblem: `<path d="M26 28l16 12h16l16-12q4 30-24 50Q22 58 26 28z" fill="#f08c2e"/><path d="M32 54q10-2 18 24 8-26 18-24-6 16-18 24-12-8-18-24z" fill="#fff"/><g fill="#22313a"><circle cx="42" cy="50" r="2.800"/><circle cx="58" cy="50" r="2.800"/><path d="M46 71h8l-4 6z"/></g>`,
  },
  sakura: {
    field: '#f7f3ee',
    border: '#c64b6e',
    emblem: `<g fill="#e88ba5">${petals(50, 50, 15)}</g><circle cx="50" cy="50" r="5" fill="#c64b6e"/>`,
  },
  wave: {
    field: '#f4f7f8',
    border: '#23689b',
    emblem: `<path d="M18 66q8-34 34-36 16 0 20 14-12-6-18 2-6 10 6 14 12 2 22-6v22q-32 12-64 0z" fill="#2f86bd"/><circle cx="66" cy="28" r="7" fill="#d8452e"/>`,
  },
  oak: {
    field: '#315c38',
    border: '#dfc98a',
    emblem: `<path d="M46 56h8v24h-8z" fill="#8b5e34"/><g fill="#8cbf5c"><circle cx="50" cy="36" r="16"/><circle cx="36" cy="46" r="12"/><circle cx="64" cy="46" r="12"/></g>`,
  },
  bolt: {
    field: '#2b2d42',
    border: '#f0d04a',
    emblem: '<path d="M56 18L32 54h14l-6 28 28-38H52z" fill="#f0d04a"/>',
  },
  peak: {
    field: '#6aa0c4',
    border: '#f8f8f4',
    emblem:
      '<path d="M18 74l22-38 12 18 8-12 22 32z" fill="#3c4f63"/><path d="M40 36l-9 15 9-3 6 5 2-5z" fill="#fff"/>',
  },
};

export function drawCrest(name: string) {
  const { field, border, emblem } = crests[name] ?? crests.oak!;
  // The outline is used twice: at full size for the border and at 0.9 to clip field and emblem.
  // The shift by 5 keeps the small one centred, since 50 * 0.9 + 5 = 50. Its top moves from 5 to
  // 9.5 and its lower end from 95 to 90.5, which leaves a rim of 4.5 there.
  const shield = 'M50 5q20 9 38 8 2 56-38 82Q10 69 12 13q18 1 38-8z';
  // The id is the same in each crest, and so is the clip shape, so several crests set into one
  // page still clip correctly.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><path d="M0 0h100v100H0z" fill="#eef1f3"/>
    <defs><clipPath id="shield"><path d="${shield}" transform="translate(5 5) scale(.9)"/></clipPath></defs>
    <path d="${shield}" fill="${border}"/><g clip-path="url(#shield)"><path d="M0 0h100v100H0z" fill="${field}"/>${emblem}</g></svg>`;
}
