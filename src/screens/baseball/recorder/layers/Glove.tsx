/*
 * Draws a glove as a vector image with the position's label centred over it. The drawing scales
 * with the given size, but the label keeps its own size and ignores the system's font scaling.
 */
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { positionLabel } from '@/sports/baseball';

/** A fielder's glove with the position on it. */
export const Glove = ({ position, size }: { position: number; size: number }) => (
  <View style={s.glove}>
    <Svg width={size} height={size} viewBox="0 0 50 50">
      <Path d={GLOVE} fill="#A8642E" stroke="#5D3414" strokeWidth={1.5} strokeLinejoin="round" />
      <Path d={LACES} fill="none" stroke="#5D3414" strokeWidth={1.2} />
    </Svg>
    <View style={s.labelBox}>
      <Text allowFontScaling={false} style={s.label}>
        {positionLabel(position, false)}
      </Text>
    </View>
  </View>
);

/**
 * Both paths use the coordinates of the 50 by 50 view box, so they have to be changed together to
 * keep the laces on the glove.
 */
const GLOVE =
  'M14 46C8 42 5 34 4 26 3 20 5 17 8 17 10 17 11 19 12 22L10 9C10 5 15 4 17 8L19 18 20 5C20 1 26 1 27 5L27 17 31 6C32 2 38 3 37 8L34 20 39 13C41 9 47 11 46 16 44 28 41 40 36 46Z';
const LACES = 'M19 18L20 27M27 17V27M34 20L32 28M12 22L14 30';

/**
 * The label box is positioned absolutely but without offsets, so the centring of the glove's style
 * places it in the middle.
 */
const s = StyleSheet.create({
  glove: { alignItems: 'center', justifyContent: 'center' },
  labelBox: {
    position: 'absolute',
    minWidth: 30,
    paddingHorizontal: 4,
    borderRadius: 4,
    backgroundColor: 'rgba(0, 0, 0, 0.7)',
  },
  label: { fontSize: 17, lineHeight: 24, fontWeight: '700', textAlign: 'center', color: 'white' },
});
