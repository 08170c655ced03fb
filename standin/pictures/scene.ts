// Draws a game or practice scene from a seed.
import { createRandom, type Random } from '../kit/random.ts';

/**
 * An x, y pair in SVG units. The y axis points down, so parts above the ground have negative y.
 */
type Point = [number, number];
/** Joints of a player 100 high standing at 0, 0: head, neck, hip, both elbows with hands, both knees with feet. */
interface Pose {
  /**
   * drawPlayer reads these by index: 1-5-6 is the far arm, 1-3-4 the near one, 2-9-10 and 2-7-8
   * are the legs. A pose therefore needs all eleven points in this order.
   */
  joints: Point[];
  /**
   * The object is drawn at joint 4, the hand of the near arm.
   */
  holds?: 'bat' | 'ball';
}
const poses = {
  run: {
    joints: [
      [8, -90],
      [6, -76],
      [0, -44],
      [20, -66],
      [28, -78],
      [-10, -62],
      [-18, -48],
      [16, -30],
      [12, -8],
      [-10, -24],
      [-30, -20],
    ],
  },
  bat: {
    joints: [
      [2, -90],
      [0, -76],
      [-4, -46],
      [-16, -74],
      [-12, -86],
      [-8, -66],
      [-12, -84],
      [8, -26],
      [12, 0],
      [-16, -26],
      [-20, 0],
    ],
    holds: 'bat',
  },
  pitch: {
    joints: [
      [10, -84],
      [6, -72],
      [-4, -44],
      [26, -78],
      [40, -92],
      [-14, -66],
      [-22, -54],
      [18, -30],
      [34, -4],
      [-16, -26],
      [-36, -12],
    ],
    holds: 'ball',
  },
  kick: {
    joints: [
      [-6, -90],
      [-4, -76],
      [0, -44],
      [-22, -70],
      [-34, -58],
      [16, -74],
      [30, -68],
      [18, -34],
      [36, -24],
      [-4, -22],
      [-6, 0],
    ],
  },
  jump: {
    joints: [
      [4, -108],
      [2, -94],
      [-2, -62],
      [16, -106],
      [24, -124],
      [-16, -84],
      [-26, -72],
      [8, -42],
      [-8, -28],
      [-12, -40],
      [-28, -44],
    ],
    holds: 'ball',
  },
  cheer: {
    joints: [
      [0, -90],
      [0, -76],
      [0, -44],
      [16, -86],
      [18, -106],
      [-16, -86],
      [-18, -106],
      [7, -22],
      [8, 0],
      [-7, -22],
      [-8, 0],
    ],
  },
  stand: {
    joints: [
      [0, -90],
      [0, -76],
      [0, -44],
      [12, -60],
      [8, -46],
      [-12, -60],
      [-8, -46],
      [7, -22],
      [8, 0],
      [-7, -22],
      [-8, 0],
    ],
  },
} satisfies Record<string, Pose>;
/**
 * `satisfies` checks each pose yet keeps the literal keys, so this is a union of the pose names
 * and a misspelt one in posesByScene doesn't compile.
 */
type PoseName = keyof typeof poses;

const skins = ['#f2caa6', '#dba27c', '#b97a53', '#8a5535'];
/**
 * Shirt first, then trousers. drawPlayer compares the trousers with the literal '#f4f4f0' to
 * colour the cap, so a change of that shade has to be made in both places.
 */
const kits: [string, string][] = [
  ['#f4f4f0', '#23456b'],
  ['#b8402f', '#f4f4f0'],
  ['#e0a126', '#2b3a4a'],
  ['#2f7a5c', '#f4f4f0'],
  ['#3c8fb5', '#23456b'],
];

/**
 * Returns the markup of one player whose feet stand around x, y and who is about `size` units
 * high. It uses the caller's `random` for the direction and then the skin, so another draw in here
 * would shift everything that a seed yields afterwards.
 */
function drawPlayer(
  random: Random,
  name: PoseName,
  x: number,
  y: number,
  size: number,
  [shirt, trousers]: [string, string],
) {
  // The cast widens the union of literal types: some poses have no `holds`, and destructuring it
  // from the bare union wouldn't compile.
  const { joints, holds } = poses[name] as Pose;
  // With -1 the x scale below turns negative, which mirrors the figure, so each pose is needed
  // facing one way only.
  const direction = random.chance(0.5) ? 1 : -1;
  const joint = (i: number) => joints[i]!.join(' ');
  const skin = random.pick(skins);
  // A limb of two segments that bends at `over`. The call with 3, 3, 4 repeats the elbow, so the
  // first segment has no length and just the forearm shows skin; the upper arm is a sleeve in the
  // shirt's colour.
  const line = (from: number, over: number, to: number, colour: string, width: number) =>
    `<path d="M${joint(from)}L${joint(over)}L${joint(to)}" stroke="${colour}" stroke-width="${width}"/>`;
  const hand = joints[4]!;
  // SVG paints in document order, so the far arm and the legs come first and the trunk, near arm,
  // head and cap cover them. The shadow stays outside the group because its radii are already in
  // scene units. At size 150 and y 430 the scale is 1.5, and a head at -90 lands at 430 - 135 =
  // 295.
  return `<ellipse cx="${x}" cy="${y}" rx="${size * 0.3}" ry="${size * 0.045}" fill-opacity=".2"/>
  <g transform="translate(${x} ${y}) scale(${(direction * size) / 100} ${size / 100})" fill="none" stroke-linecap="round" stroke-linejoin="round">
    ${line(1, 5, 6, skin, 6.5)}${line(2, 9, 10, trousers, 9)}${line(2, 7, 8, trousers, 9)}
    <path d="M${joint(1)}L${joint(2)}" stroke="${shirt}" stroke-width="18"/>
    <path d="M${joint(1)}L${joint(3)}" stroke="${shirt}" stroke-width="9"/>${line(3, 3, 4, skin, 6.5)}
    ${holds === 'bat' ? `<path d="M${hand[0]} ${hand[1]}l-14-34" stroke="#c79a5e" stroke-width="5"/>` : ''}
    <circle cx="${joints[0]![0]}" cy="${joints[0]![1]}" r="8.500" fill="${skin}"/>
    <path d="M${joints[0]![0] - 8.5} ${joints[0]![1] - 1}a8.500 8.500 0 0 1 17 0z" fill="${trousers === '#f4f4f0' ? shirt : trousers}"/>
    ${holds === 'ball' ? `<circle cx="${hand[0] + 4}" cy="${hand[1] - 6}" r="4.500" fill="#fffdf5" stroke="#c94f3d"/>` : ''}
  </g>`;
}

/** Colours: top of the sky, bottom of the sky, sun, grass, hills. */
const palettes = [
  ['#7fc0e8', '#e8f6fb', '#fff6cf', '#6fae58', '#8fb9a0'],
  ['#f2a65a', '#ffe3b0', '#fff1c9', '#7f9c4b', '#a9785a'],
  ['#5b7db8', '#f6c6a8', '#ffdcae', '#5d9457', '#7c7fa3'],
  ['#16264a', '#3f5f8f', '#f4f3e0', '#3f7d52', '#22345c'],
  ['#a9bccb', '#e6ebee', '#ffffff', '#78a866', '#9db0ab'],
];

/**
 * Baseball and football paint from y 250 down, over the outdoor backdrop. `hall` fills the whole
 * frame, so drawScene leaves the backdrop out for it.
 */
const grounds: Record<string, (random: Random, grass: string) => string> = {
  baseball: (random, grass) => {
    // Diamond, mound and lines are all placed from this x and so shift together. The lines meet at
    // y 520, below the visible 480.
    const x = random.between(250, 390);
    // The stripes widen towards the viewer: for i = 2 the top edge runs from 300 to 370, the
    // bottom edge from 300 to 430.
    return `<path d="M0 250h640v230H0z" fill="${grass}"/>
      ${[0, 1, 2, 3].map((i) => `<path d="M${i * 170 - 40} 250h70L${i * 230 - 30} 480h-130z" fill="#fff" fill-opacity=".07"/>`).join('')}
      <path d="M${x} 275L${x + 300} 380 ${x} 520 ${x - 300} 380z" fill="#c98f5f"/><path d="M${x} 300l215 80-215 92-215-92z" fill="${grass}"/>
      <ellipse cx="${x}" cy="375" rx="42" ry="13" fill="#c98f5f"/>
      <path d="M${x - 620} 250L${x} 520 ${x + 620} 250" stroke="#fff" stroke-width="3" fill="none" stroke-opacity=".85"/>`;
  },
  // The squared term makes the bands grow with nearness: they cover y 250 to 266, 302 to 336 and
  // 410 to 462. The net's eleven upright lines run from x 210 to 430, exactly the width of the
  // goal.
  football: (_, grass) => `<path d="M0 250h640v230H0z" fill="${grass}"/>
      ${[0, 2, 4].map((i) => `<path d="M0 ${250 + i * i * 7 + i * 12}h640v${16 + i * 9}H0z" fill="#fff" fill-opacity=".08"/>`).join('')}
      <g fill="none" stroke="#fff" stroke-width="4" stroke-opacity=".9"><path d="M0 272h640M120 272L60 370h520L520 272"/><path d="M210 272v-62h220v62" stroke-width="6"/></g>
      <path d="${Array.from({ length: 11 }, (_, i) => `M${210 + i * 22} 210v62`).join('')}M210 230h220M210 250h220" stroke="#fff" stroke-opacity=".45"/>`,
  // The goal frame is drawn twice: red dashes of 18 with gaps of 14, then white dashes of 14 with
  // gaps of 18, shifted by 18. Both patterns repeat after 32, so white fills just the gaps in the
  // red.
  hall: () => `<path d="M0 0h640v270H0z" fill="#e9dcc3"/><path d="M0 60h640v70H0z" fill="#fff" fill-opacity=".6"/>
      <path d="M0 235h640v35H0z" fill="#2f6a8f"/><path d="M0 265h640v215H0z" fill="#d79a55"/>
      ${Array.from({ length: 9 }, (_, i) => `<path d="M0 ${270 + i * i * 3}h640" stroke="#b97c3b" stroke-opacity=".35"/>`).join('')}
      <path d="M60 480Q120 300 320 300T580 480" fill="#3f86a8" fill-opacity=".75" stroke="#fff" stroke-width="4"/>
      <path d="M230 285v-95h180v95" fill="none" stroke="#c9392c" stroke-width="9" stroke-dasharray="18 14"/>
      <path d="M230 285v-95h180v95" fill="none" stroke="#fff" stroke-width="9" stroke-dasharray="14 18" stroke-dashoffset="-18"/>`,
};
/**
 * The first pose goes to the nearest player. The others are picked from the whole list, where a
 * name that stands twice takes two of the five places.
 */
const posesByScene: Record<string, PoseName[]> = {
  baseball: ['bat', 'pitch', 'run', 'stand', 'cheer'],
  football: ['kick', 'run', 'run', 'cheer', 'stand'],
  hall: ['jump', 'run', 'stand', 'cheer', 'jump'],
};

/**
 * The gap in the destructuring skips the grass colour, which drawScene hands to the ground
 * instead.
 */
function drawOutdoors(random: Random, [skyTop, skyBottom, sun, , hills]: string[]) {
  const crowd = random.chance(0.5);
  // A larger `height` means a smaller y: 100 puts the first control point at 150, the middle at
  // 205 and the right end at 190. `T` mirrors the control point, so the two halves join smoothly.
  const hill = (height: number) =>
    `M0 260Q${random.between(60, 180)} ${250 - height} 320 ${235 - height * 0.3}T640 ${240 - height * 0.5}V260z`;
  // These numbers are drawn even when the crowd replaces the trees, so sun, clouds and hills come
  // at the same place in the random sequence either way.
  const trees = Array.from(
    { length: 14 },
    (_, i) => [i * 48 + random.between(-12, 12), random.between(14, 30)] as const,
  );
  // The sky reaches down to y 260 while the grounds start at 250 and are painted later, so no seam
  // shows. Crowd heads form two rows of 45; a tree's centre at 252 - r makes it stand on y 252
  // whatever its radius.
  return `<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="${skyTop}"/><stop offset="1" stop-color="${skyBottom}"/></linearGradient></defs>
    <path d="M0 0h640v260H0z" fill="url(#sky)"/><circle cx="${random.between(80, 560)}" cy="${random.between(40, 110)}" r="${random.between(20, 34)}" fill="${sun}" fill-opacity=".9"/>
    ${[0, 1, 2].map(() => `<ellipse cx="${random.between(0, 640)}" cy="${random.between(40, 150)}" rx="${random.between(40, 90)}" ry="9" fill="#fff" fill-opacity=".35"/>`).join('')}
    <path d="${hill(random.between(40, 110))}" fill="${hills}" fill-opacity=".6"/><path d="${hill(random.between(10, 50))}" fill="${hills}"/>
    ${
      crowd
        ? `<path d="M0 205h640v50H0z" fill="#56616e"/>${Array.from({ length: 90 }, (_, i) => `<circle cx="${(i % 45) * 14.4 + 7}" cy="${i < 45 ? 216 : 232}" r="4.500" fill="${random.pick(['#e8b33f', '#c6503f', '#f3efe4', '#4a86ad', '#e6a98a'])}"/>`).join('')}`
        : trees
            .map(
              ([x, r]) =>
                `<circle cx="${x}" cy="${252 - r}" r="${r}" fill="#3d6b4a"/><circle cx="${x + 8}" cy="${246 - r}" r="${r * 0.7}" fill="#4f8459"/>`,
            )
            .join('')
    }`;
}

/** `kind`: "baseball", "football" or "hall". */
export function drawScene(kind: string, seed: string) {
  // The kind is part of the seed, so seed "2" gives unrelated pictures for football and hall. The
  // order of the draws below is part of the result too.
  const random = createRandom(`${kind}${seed}`);
  const drawGround = grounds[kind] ?? grounds.baseball!;
  const palette = random.pick(palettes);
  const [ours, theirs] = [random.pick(kits), random.pick(kits)];
  const isTeamPhoto = random.chance(0.25);
  const names = posesByScene[kind] ?? posesByScene.baseball!;
  // People are worked out before the backdrop though painted after it, so a change to the backdrop
  // leaves the players of a seed alone. In a team photo they stand at x 90 to 554, every second
  // one 14 lower.
  const people = isTeamPhoto
    ? Array.from({ length: 9 }, (_, i) =>
        drawPlayer(random, random.chance(0.3) ? 'cheer' : 'stand', 90 + i * 58, 430 + (i % 2) * 14, 150, ours),
      ).join('')
    : Array.from({ length: 5 }, (_, i) => {
        // Runs from 0 to 1, far to near. For i = 2 it is 0.5, which gives y 380 and size 126.
        // Nearer players come later in the markup and so cover farther ones.
        const nearness = i / 4;
        // Steps of 233 modulo 500 scatter the players: without the random part x would be 70, 303,
        // 536, 269 and 502.
        const x = 70 + ((i * 233 + random.next() * 90) % 500);
        return drawPlayer(
          random,
          i === 4 ? names[0]! : random.pick(names),
          x,
          305 + nearness * 150,
          62 + nearness * 128,
          i % 2 ? theirs : ours,
        );
      }).join('');
  // The template is evaluated from left to right, so the backdrop takes its random numbers before
  // the ground does.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 640 480">
    ${kind === 'hall' ? '' : drawOutdoors(random, palette)}${drawGround(random, palette[3]!)}${people}</svg>`;
}
