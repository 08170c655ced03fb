import { useState } from 'react';
import { Text } from 'react-native';
import type { FittedTextProps } from './FittedText';

const unbroken = { whiteSpace: 'pre' } as object;

/** Browsers don't shrink a text by themselves, and some enlarge texts alone: so it is measured, and drawn smaller. */
export function FittedText({ width, style, children }: FittedTextProps) {
  const [wholeWidth, setWholeWidth] = useState(Infinity); // nothing shows until it is measured
  const scale = Math.min(1, width / wholeWidth);
  return (
    <Text
      onLayout={({ nativeEvent }) => setWholeWidth(nativeEvent.layout.width)}
      style={[
        style,
        unbroken,
        { alignSelf: 'center', minWidth: width, transformOrigin: 'top', transform: [{ scale }] },
      ]}
    >
      {children}
    </Text>
  );
}
