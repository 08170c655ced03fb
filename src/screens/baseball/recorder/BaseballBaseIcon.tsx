/*
 * Draws three rotated squares in a box of the given size, with every measure a fraction of that
 * size, so the icon scales as a whole.
 */
import { View } from 'react-native';

interface BaseballBaseIconProps {
  /** Which bases are occupied. */
  base1?: boolean;
  base2?: boolean;
  base3?: boolean;
  size?: number;
  /** The fill of an occupied base. */
  color: string;
  outline: string;
}

/** The bases seen from above, filled where a runner stands. */
export function BaseballBaseIcon({ base1, base2, base3, size = 40, color, outline }: BaseballBaseIconProps) {
  // The edge of a square before its rotation. A size of 40 gives 11.2, and about 15.8 from corner
  // to corner once turned by 45 degrees.
  const side = size * 0.28;
  // Centres as fractions of the box. Half a side is subtracted below, so at size 40 first base
  // starts at 0.74 * 40 - 5.6 = 24 from the left. The left values double as React keys and must
  // differ.
  const places = [
    { isFilled: base1, left: 0.74, top: 0.58 },
    { isFilled: base2, left: 0.5, top: 0.32 },
    { isFilled: base3, left: 0.26, top: 0.58 },
  ];
  return (
    <View aria-hidden style={{ width: size, height: size }}>
      {places.map(({ isFilled, left, top }) => (
        <View
          key={left}
          style={{
            position: 'absolute',
            left: left * size - side / 2,
            top: top * size - side / 2,
            width: side,
            height: side,
            borderWidth: 1.5,
            borderColor: outline,
            backgroundColor: isFilled ? color : 'transparent',
            transform: [{ rotate: '45deg' }],
          }}
        />
      ))}
    </View>
  );
}
