/*
 * Draws a person from thick, round-capped lines, with a filled shirt and head. The pose supplies
 * the lines for limbs and clothes, who picks skin and hair, and the shirt takes the given colour
 * or the brand's. The boots stand on y = 0, so x and y give the spot on the ground, and scaling a
 * player keeps the feet there.
 */
import { Circle, G, Path, Text } from 'react-native-svg';
import { useInk } from '../ink';
import { lookOf } from './people';
import { type Place, placed } from './place';

/** The limbs and their clothed parts, as lines. The boots are at y = 0 and the top of the hair at -101. */
const still = {
  arms: 'M-11 -71L-18 -58L-15 -45M11 -71L18 -58L15 -45',
  sleeves: 'M-11 -71L-15 -64M11 -71L15 -64',
  legs: 'M-5 -42L-7 -22L-7 -3M5 -42L7 -22L7 -3',
  shorts: 'M-5 -42L-6.5 -30M5 -42L6.5 -30',
  socks: 'M-7 -15L-7 -5M7 -15L7 -5',
  boots: 'M-7 -3L-10 -3M7 -3L10 -3',
};
/**
 * Clothes have to follow their limb. In cheering, an arm goes from (11, -71) to (23, -79) and its
 * sleeve stops at (18, -75.5), just over halfway along, so a changed limb needs its clothing line
 * changed too.
 */
const poses = {
  still,
  waving: {
    ...still,
    arms: 'M-11 -71L-18 -58L-15 -45M11 -71L23 -77L26 -93',
    sleeves: 'M-11 -71L-15 -64M11 -71L18 -74.5',
  },
  cheering: {
    arms: 'M-11 -71L-23 -79L-21 -97M11 -71L23 -79L21 -97',
    sleeves: 'M-11 -71L-18 -75.5M11 -71L18 -75.5',
    legs: 'M-5 -42L-11 -22L-13 -3M5 -42L11 -22L13 -3',
    shorts: 'M-5 -42L-9 -30M5 -42L9 -30',
    socks: 'M-12 -15L-13 -5M12 -15L13 -5',
    boots: 'M-13 -3L-16 -3M13 -3L16 -3',
  },
  kicking: {
    arms: 'M-11 -71L-25 -66L-34 -55M11 -71L22 -61L34 -66',
    sleeves: 'M-11 -71L-19 -68M11 -71L18 -65',
    legs: 'M-4 -42L-10 -23L-5 -3M4 -42L21 -33L36 -19',
    shorts: 'M-4 -42L-7.5 -31M4 -42L15 -36',
    socks: 'M-8 -15L-5.5 -5M27.5 -27L34 -21',
    boots: 'M-5 -3L-1 -3M36 -19L39 -23',
  },
};

interface PlayerProps extends Place {
  pose?: keyof typeof poses;
  /** The shirt's colour. */
  color?: string;
  number?: number;
  /**
   * Wraps round the list of four looks, so 4 gives the same person as 0.
   */
  who?: number;
}

export function Player({ pose = 'still', color, number, who = 0, ...place }: PlayerProps) {
  const ink = useInk();
  const { skin, hair } = lookOf(who);
  const { arms, sleeves, legs, shorts, socks, boots } = poses[pose];
  const shirt = color ?? ink.brand;
  const line = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  // Order matters: shorts cover the tops of the legs, and the shirt comes after shorts and sleeves
  // to hide where they start. Testing the number against undefined lets a 0 be drawn.
  return (
    <G transform={placed(place)}>
      <Path {...line} d={legs} stroke={skin} strokeWidth={7} />
      <Path {...line} d={socks} stroke={ink.white} strokeWidth={7.5} />
      <Path {...line} d={boots} stroke={ink.dark} strokeWidth={7.5} />
      <Path {...line} d={shorts} stroke={ink.dark} strokeWidth={11.5} />
      <Path {...line} d={arms} stroke={skin} strokeWidth={6} />
      <Path {...line} d={sleeves} stroke={shirt} strokeWidth={9.5} />
      <Path d="M0 -80V-70" stroke={skin} strokeWidth={8} />
      <Path d="M-15 -70Q-14 -77 -6 -77H6Q14 -77 15 -70L11 -41Q0 -38 -11 -41Z" fill={shirt} />
      <Circle cx={0} cy={-89} r={10.5} fill={skin} />
      <Path d="M-11 -88Q-12 -101 0 -101Q12 -101 11 -88Q8 -94 0 -94.5Q-8 -94 -11 -88Z" fill={hair} />
      {number !== undefined && (
        <Text x={0} y={-54} fontSize={15} fontWeight="700" textAnchor="middle" fill={ink.white}>
          {number}
        </Text>
      )}
    </G>
  );
}
