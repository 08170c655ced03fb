/*
 * Composes pictures of a member being added, linked by e-mail and, after leaving, still getting
 * posts. The scenes share one list row, a sheet with a face and two bars, which they place by its
 * centre. The row with who 2 is the new member and appears again in the linking picture, so
 * changing that number in one scene would make them look like two people.
 */
import { G, Path, Rect } from 'react-native-svg';
import { Face } from './figures/Face';
import { Mark } from './figures/Mark';
import { type Place, placed } from './figures/place';
import { Lines, Sheet } from './figures/Sheet';
import { Trail } from './figures/Trail';
import { useInk } from './ink';
import { Scene } from './Scene';

/** A member's row in a list, 180 × 52. */
const Member = ({ who, color, ...place }: Place & { who: number; color?: string }) => (
  <Sheet width={180} height={52} {...place}>
    <Face who={who} color={color} x={32} y={26} scale={0.9} />
    <Lines x={62} y={19} widths={[74, 48]} />
  </Sheet>
);

/** A member without an account being added. */
export function NewMember() {
  const { grey } = useInk();
  // The added row is drawn larger and 12 further right to stand out from the others. The plus
  // follows it so as to lie over its upper right corner.
  return (
    <Scene>
      <Member who={0} x={160} y={62} />
      <Member who={1} x={160} y={122} />
      <Member who={2} color={grey} x={172} y={184} scale={1.1} />
      <Mark sign="plus" x={268} y={160} scale={1.4} />
    </Scene>
  );
}

function Letter(place: Place) {
  const { paper, line, brand } = useInk();
  // The shadow is the envelope's own rectangle moved down by 3, and has to come first to show just
  // below it.
  return (
    <G transform={placed(place)}>
      <Rect x={-38} y={-23} width={76} height={52} rx={6} fill="#000000" fillOpacity={0.14} />
      <Rect x={-38} y={-26} width={76} height={52} rx={6} fill={paper} stroke={line} />
      <Path d="M-34 -21L0 6L34 -21" fill="none" stroke={brand} strokeWidth={4} strokeLinejoin="round" />
    </G>
  );
}

/** That member being linked by e-mail. */
export const LinkedMember = () => (
  <Scene>
    <Letter x={92} y={74} scale={1.3} turn={-8} />
    <Trail d="M150 76Q204 74 206 122" />
    <Member who={2} x={172} y={168} scale={1.2} />
    <Mark sign="yes" x={274} y={142} scale={1.4} />
  </Scene>
);

/** A former member still gets the team's posts. */
export const FormerMember = () => (
  <Scene>
    <Sheet width={130} height={96} x={112} y={92}>
      <Lines x={18} y={26} widths={[94, 72, 86, 48]} />
    </Sheet>
    <Trail d="M186 78Q236 80 236 140" />
    <Member who={1} x={190} y={182} />
    <Mark sign="yes" x={278} y={158} scale={1.2} />
  </Scene>
);
