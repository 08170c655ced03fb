import { type ReactNode, useMemo } from 'react';
import { G, Path, Text } from 'react-native-svg';
import { encode } from 'uqr';

interface QRCodeProps {
  value: string;
  x?: number;
  y?: number;
  size: number;
  /** A logo over the code's middle. It may cover a tenth of the area, which the error correction makes up for. */
  children?: ReactNode;
}

/** A QR code inside an `Svg`. Draw it on white, with a margin. A value that is too long to encode is shown as text. */
export function QRCode({ value, x = 0, y = 0, size, children }: QRCodeProps) {
  const code = useMemo(() => toPath(value), [value]);
  if (!code)
    return (
      <Text x={x} y={y + size / 2} fontSize={12} fill="#000000">
        {value}
      </Text>
    );
  return (
    <G>
      <Path transform={`translate(${x} ${y}) scale(${size / code.modules})`} d={code.path} fill="#000000" />
      {children}
    </G>
  );
}

/** The dark modules as one path of unit squares; separate shapes would show seams. */
function toPath(value: string) {
  try {
    // A smaller version has too few modules to lose those under a logo.
    const { data, size } = encode(value, { ecc: 'H', border: 0, minVersion: 4 });
    const squares = data.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : '')));
    return { path: squares.join(''), modules: size };
  } catch {
    return undefined;
  }
}
