import { Path } from 'react-native-svg';
import { useInk } from '../ink';

/** A dotted line between two things. */
export function Trail({ d }: { d: string }) {
  const { brand } = useInk();
  return <Path d={d} fill="none" stroke={brand} strokeWidth={4} strokeDasharray="1 9" strokeLinecap="round" />;
}
