import { Path } from 'react-native-svg';
import { useInk } from '../ink';

/** A dotted way from one thing to the next. */
export function Trail({ d }: { d: string }) {
  const { brand } = useInk();
  return <Path d={d} fill="none" stroke={brand} strokeWidth={4} strokeDasharray="1 9" strokeLinecap="round" />;
}
